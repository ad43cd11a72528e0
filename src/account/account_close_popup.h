#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace app {

// Closes the account for good: first it shows what will be lost, then the player has to type a word.
class AccountClosePopup : public ui::InstantiatePopup {
public:
    enum class E_PANEL_TYPE { Unknown = -1, CURRENCYCHECK, CONFIRM, MAX };

    bool ShowPopup() override;

private:
    void SetPage(E_PANEL_TYPE page);
    void ShowLosses();
    bool IsConfirmed() const;
    void OnValueChangeInput();
    void OnClickOK();
    void OnClickClose() { ClosePopup(); }

    engine::Ref<engine::Object> _goCurrency, _goConfirm;
    engine::Ref<engine::Text> _textTitle, _textNickname, _textCoin, _textDia, _textDailybonus,
        _textAllinguard;
    engine::Ref<engine::Object> _goDailybonus, _goAllinguard, _goConfirmBtn;
    engine::Ref<engine::InputField> _inputConfirmText;
    E_PANEL_TYPE _type = E_PANEL_TYPE::Unknown;
    EXPOSE(AccountClosePopup, _goCurrency, _goConfirm, _textTitle, _textNickname, _textCoin, _textDia,
           _textDailybonus, _textAllinguard, _goDailybonus, _goAllinguard, _goConfirmBtn, _inputConfirmText,
           OnValueChangeInput, OnClickOK, OnClickClose)
};

}  // namespace app
