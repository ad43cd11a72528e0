#pragma once

#include "engine/ui/text.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"

namespace ui {
inline const Opener ShowUsageRestrictionsOverPopup{PopupType::UsageRestrictionsOverPopup,
                                                   "Limit/UsageRestrictionsOverPopup", key::Long("money"),
                                                   key::Text("date")};
}  // namespace ui

namespace app {

// More was lost than the limit allows: when the player may go on. "money" is gold, "date" that moment.
class UsageRestrictionsOverPopup_KRV : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickConfirm() { ClosePopup(); }

    engine::Ref<engine::Text> _textContent, _textTime;
    EXPOSE(UsageRestrictionsOverPopup_KRV, _textContent, _textTime, OnClickConfirm)
};

}  // namespace app
