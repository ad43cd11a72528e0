#pragma once

#include "engine/ui/text.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"

namespace table {

// A banner that goes by itself: a line of news, or the announcement that leads into a special step of the
// hand.
class TableNoticePopup : public TablePopupBase {
public:
    using E_NOTICE_TYPE = table::E_NOTICE_TYPE;

    // The insurance offer opens at the end of its announcement, and would be lost with it.
    bool IsUseOnAosBack() const override { return _type != E_NOTICE_TYPE::Notice_Insurance; }
    // Closes for the next notice. An offer that it was announcing opens at once, unless a newer one follows.
    void GiveWay(E_NOTICE_TYPE next);

private:
    bool Fill() override;
    void OnClosed() override;
    void OnAnimationEnd();
    // False when the player isn't the one who decides.
    bool OfferInsurance();

    std::vector<engine::Ref<engine::Object>> _goMessageType;
    engine::Ref<engine::Text> _textMsg;
    E_NOTICE_TYPE _type = E_NOTICE_TYPE::Unknown;
    bool offer_due_ = false;
    std::function<void()> _onPopupClose;
    EXPOSE(TableNoticePopup, _goMessageType, _textMsg)
};

}  // namespace table
