/*
 * Shows what the account still holds, asks for a typed word and then has the server close the
 * account. ShowPopup starts on the first page, OnClickOK moves to the second, and a second OK with
 * the right word sends the request. SetPage keeps _type and the visible panels in step, and
 * OnClickOK goes by _type. After a successful reply the player is told, and the message box gets
 * the logout as its follow-up.
 */
#include "account/account_close_popup.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_manager.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"

namespace app {
namespace {

using orvane::AuthPlatform;
using packets::_e_lcs_err_t;

const ui::PopupClass<AccountClosePopup> account_close_popup_row(ui::PopupType::AccountClose);
// Compared as it stands, so case counts: "krvpoker" does not pass.
constexpr const char* kConfirmation = "KRVPoker";

// Types without a case here, UserID among them, give None, and OnConfirmLogout then revokes no
// token.
AuthPlatform ProviderOf(AccountType type) {
    switch (type) {
        case AccountType::Guest:
            return AuthPlatform::Guest;
        case AccountType::Facebook:
            return AuthPlatform::Facebook;
        case AccountType::Google:
            return AuthPlatform::Google;
        case AccountType::APPLE:
            return AuthPlatform::Apple;
        case AccountType::Line:
            return AuthPlatform::LineBiz;
        default:
            return AuthPlatform::None;
    }
}

void OnConfirmLogout() {
    const AuthPlatform provider = ProviderOf(AccountManager::Instance()->accountType);
    if (provider != AuthPlatform::None) orvane::OVAuth::RevokeAuthToken(provider);
    session::NetworkManager::Instance()->Logout(true);
    if (provider == AuthPlatform::Guest)
        orvane::LoginKeyStore::RemoveGuestKey();  // it leads to a closed account
}

// The failure with its own text is picked out before the general error check.
void OnClosed(const packets::P_Set_EndUser_RES& reply) {
    if (reply.errCd == _e_lcs_err_t::end_user_fail_orvane)
        return commands::TellTerm("dormant_request_failed");
    if (!commands::IsError(reply.errCd, "P_Set_EndUser_RES"))
        commands::TellTerm("withdrawal_complete", OnConfirmLogout);
}

// The player has to hear how it went, also when the popup has gone meanwhile: the account is closed then.
void DoAccountClose() {
    // The command manager is passed in place of the popup and the lambda captures nothing, so
    // handling the reply needs no popup.
    session::Send(packets::P_Set_EndUser_REQ{}, commands::CommandManager::Instance().Get(),
                  [](const packets::P_Set_EndUser_RES& reply) { OnClosed(reply); });
}

// An empty end time means there is nothing to lose: the panel is hidden and the text stays as
// ShowLosses cleared it.
void ShowTimeLeft(engine::Ref<engine::Object> panel, engine::Ref<engine::Text> text,
                  const std::string& utc_end) {
    if (panel) panel->SetActive(!utc_end.empty());
    if (!utc_end.empty()) text->Set(GetLeftTimeStringByUTCTimeString(utc_end));
}

}  // namespace

bool AccountClosePopup::ShowPopup() {
    SetPage(E_PANEL_TYPE::CURRENCYCHECK);
    _textNickname->Set(FillTerm("withdrawal_pop_player", AccountManager::Instance()->userName));
    ShowLosses();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void AccountClosePopup::SetPage(E_PANEL_TYPE page) {
    _type = page;
    const bool first = page == E_PANEL_TYPE::CURRENCYCHECK;
    if (_goCurrency) _goCurrency->SetActive(first);
    if (_goConfirm) _goConfirm->SetActive(!first);
    // On the second page the button stays hidden until OnValueChangeInput finds the right word.
    if (_goConfirmBtn) _goConfirmBtn->SetActive(first);
    _textTitle->SetTerm(first ? "common_withdrawal" : "withdrawal_agree_title");
}

void AccountClosePopup::ShowLosses() {
    // Cleared first, so that without data from the server no amounts of an earlier showing remain.
    for (const auto& text : {_textCoin, _textDia, _textDailybonus, _textAllinguard}) text->Clear();
    const auto losses = DataManager::Instance()->CheckEnduser;
    if (!losses) return;
    _textCoin->Set(DisplayChipText(losses->gold, MoneyType::Gold));
    _textDia->Set(DisplayChipText(losses->jewel, MoneyType::Jewel));
    ShowTimeLeft(_goDailybonus, _textDailybonus, losses->daily_bonus_expire_date);
    ShowTimeLeft(_goAllinguard, _textAllinguard, losses->allin_guard_expire_date);
}

bool AccountClosePopup::IsConfirmed() const { return _inputConfirmText->Get() == kConfirmation; }

void AccountClosePopup::OnValueChangeInput() {
    if (_goConfirmBtn) _goConfirmBtn->SetActive(IsConfirmed());
}

void AccountClosePopup::OnClickOK() {
    if (_type == E_PANEL_TYPE::CURRENCYCHECK) return SetPage(E_PANEL_TYPE::CONFIRM);
    // The word is checked again at the click; with any other text nothing is sent.
    if (IsConfirmed()) DoAccountClose();
}

}  // namespace app
