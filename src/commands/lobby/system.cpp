// What the server tells the client as a whole: errors, maintenance, messages, blocks.
#include "app/login_steps.h"
#include "app/text/dates.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/start_over.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/network_manager.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/general.h"
#include "ui/popup/lasting.h"
#include "ui/popup/popup_host.h"

namespace commands {
namespace {

using namespace packets;
using session::NetworkManager;

void TellElsewhere() {
    TellTerm("account_error_same", [] {
        session::WayBack::Instance()->OnRead();
        NetworkManager::Instance()->Logout(true);
        app::LoginSteps::Current().GoToIntro();
    });
}

// At once, and the link ends now, whether or not the server ends it: that may stand right behind this packet.
// Taken for a loss, it would lead to a login that throws out the newer one.
void OnLoginElsewhere(const P_Error_INFO& info) {
    if (info._errCd != _e_lcs_err_t::login_multi_login) return;
    ui::PopupManager::Instance()->CloseAllPopup();
    session::WayBack::Instance()->End(session::WayBack::Why::elsewhere,
                                      ui::Lasting(ui::PopupType::CommonPopup, TellElsewhere));
    NetworkManager::Instance()->_logout = false;
    NetworkManager::Instance()->ReconnectDisconnect();
    if (PcWindows* windows = PcWindows::OfLobby()) windows->CloseAllSlotTable();
}

void TellNumber(const P_Error_INFO& info) {
    Tell(app::GetErrorString(info._errCd));
    HideWait();
}

// One is shown at a time. Its popup takes the next one when it's done.
void ShowMessage(const P_System_Message_INFO& info) {
    if (PcWindows* windows = PcWindows::OfLobby()) {
        windows->Send(info, kAllWindows);
    } else if (const auto scene = ui::Host().Scene();
               scene != ui::SceneType::Lobby && scene != ui::SceneType::Slot) {
        return;
    }
    auto& waiting = app::DataManager::Instance()->queue_sysMsg;
    waiting.push_back(info.message);
    const auto open = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SystemMsg);
    if (open && !open->IsClose()) return;
    const std::string message = std::move(waiting.front());
    waiting.pop_front();
    ui::ShowSystemMessagePopup(message);
}

void OnBlocked(const P_SYS_Block_INFO& info) {
    const std::string end = app::GetTimeString(app::GetCurrentTime() + std::chrono::days(info.bolck_day));
    EndBlocked(info.bolck_day, end);
    NetworkManager::Instance()->Logout(true);
}

const Rows system_rows{
    For<P_Error_INFO>()
        .AtOnce(OnLoginElsewhere)
        .On(_e_lcs_err_t::login_multi_login)
        .On(_e_lcs_err_t::common_packet_parse, TellNumber)
        .On(_e_lcs_err_t::common_parse, TellNumber),
    For<P_Maintenance_INFO>().Does([](const P_Maintenance_INFO& info) {
        app::LoginSteps::Current().CheckWhiteList(info.maintenance_no);
    }),
    For<P_System_Message_INFO>().Does(ShowMessage),
    For<P_SYS_Block_INFO>().Does(OnBlocked),
    For<P_SYS_Release_Lock_INFO>().Does([] { session::SendQuietly(P_Get_Balance_REQ{}); }),
    For<P_App_BackGround_RES>().SilentErrors(),
    For<P_App_Front_RES>().SilentErrors(),
};

}  // namespace
}  // namespace commands
