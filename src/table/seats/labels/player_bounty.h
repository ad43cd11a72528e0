#pragma once

#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The prize on a player's head, shortened. A tap shows the exact amount for a while.
class PlayerBounty : public engine::Component {
public:
    void SetGCKey(int64 gcKey) { mGCKey = gcKey; }
    void DisplayBounty(int64 bountyValue);
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void ShowDetail(bool isShow);
    bool IsShowDetail() const { return hide_.Running(); }
    void OnClick();

    void OnShown() override { ShowDetail(false); }

private:
    engine::Routine HideDetailLater();

    engine::Ref<engine::Object> _goBadge, _goDetail;
    engine::Ref<engine::Text> _textBadge, _textDetail;
    int64 mGCKey = -1;
    engine::RoutineSlot hide_;
    EXPOSE(PlayerBounty, _goBadge, _goDetail, _textBadge, _textDetail, OnClick)
};

}  // namespace table
