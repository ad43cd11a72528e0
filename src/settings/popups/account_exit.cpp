/*
 * Handles signing out and closing an account. Signing out asks first, and on a yes ends the
 * session and closes the settings popup. Closing the account asks the server whether it may be
 * done, and only a reply without an error opens the popup for it. A second way to that popup leads
 * through a certification page on the web.
 */
#include "settings/popups/account_exit.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace settings {

void LeaveAccount(bool also_provider) {
    session::NetworkManager::Instance()->Logout(also_provider);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::GameSetting);
}

void AccountExit::OnClickLogoutButton() {
    app::SoundManager::Instance()->PlaySound(0);
    // With tables open, the question names their number; with none, it is the plain one.
    const int tables = ui::Host().OpenTables();
    commands::Ask(tables > 0 ? app::Say("setting_logout_playgame", tables) : app::Say("setting_logout_info"),
                  [](bool yes) {
                      if (yes) LeaveAccount(true);
                  });
}

static void OnMayClose(const packets::P_Check_EndUser_RES& reply) {
    // Comes before the checks, so the loading sign also goes away when the reply is an error.
    ui::PopupManager::Instance()->HideLoadingUI();
    constexpr auto kInGame = packets::_e_lcs_err_t(-6000);
    // This error has a message of its own, so it must be caught before the general check below
    // returns.
    if (reply.errCd == kInGame)
        return commands::Tell(app::Say("withdrawal_impossible"), {}, app::Say("krv_cant_fire"));
    if (commands::IsError(reply.errCd, "P_Check_EndUser_RES")) return;
    // The reply is only borrowed here, so a copy is kept, and it is in place before the popup
    // opens.
    app::DataManager::Instance()->CheckEnduser = std::make_shared<const packets::P_Check_EndUser_RES>(reply);
    ui::ShowAccountClosePopup();
}

void AccountExit::OnClickAccountCloseButton() {
    app::SoundManager::Instance()->PlaySound(0);
    session::Send(packets::P_Check_EndUser_REQ{}, this,
                  [](const packets::P_Check_EndUser_RES& reply) { OnMayClose(reply); });
}

void AccountExit::OnClickYes(int button) {
    if (button != ui::CommonPopup::Yes) return;
    // Closing the page and failing on it give the same notice, and a state other than these and
    // Success is passed over. The lambda holds no reference to this component.
    const auto done = [](orvane::WebState state) {
        if (state == orvane::WebState::Success) return ui::ShowAccountClosePopup();
        if (state == orvane::WebState::Close || state == orvane::WebState::Fail)
            commands::TellTerm("Identity_verification_failed");
    };
    orvane::OVWebView::ShowCertification(orvane::CertificationCallType::Unresist,
                                         app::AccountManager::Instance()->playfabID, done);
}

}  // namespace settings
