#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace app {

// The daily loss limit has been reached: what was lost in each kind of game.
class UsageRestrictionsPopup_KRV : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickConfirm() { ClosePopup(); }

    engine::Ref<engine::Text> _textContent, _textNLHMoney, _textMTTMoney, _textPNGMoney, _textAofMoney,
        _textPloMoney;
    engine::Ref<engine::Object> _objPNGMoney, _objAofMoney;
    EXPOSE(UsageRestrictionsPopup_KRV, _textContent, _textNLHMoney, _textMTTMoney, _textPNGMoney,
           _textAofMoney, _textPloMoney, _objPNGMoney, _objAofMoney, OnClickConfirm)
};

}  // namespace app
