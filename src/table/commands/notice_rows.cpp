// What a table's server tells the player outside the hand.
#include "net/session/network_manager.h"
#include "table/commands/table_rows.h"
#include "table/model/table_window.h"
#include "table/view/program_popups.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_controller.h"

namespace table {
namespace {

using namespace packets;
using Box = ui::TableMessageBoxPopup;

constexpr int kSitOutSound = 22;
constexpr uint32 kTournamentStopped = 3, kTableBlocked = 4;  // why the player is sent away

// In a table window the request to close goes through the window, and the relay isn't touched
// here. Elsewhere the table's own relay connection is cut.
void LeaveAtOnce(int64 gcKey) {
    if (Window) return Window->Send_P_Close_REQ_PC(gcKey, true);
    session::NetworkManager::Instance()->tables.req_relay_disconnect(gcKey);
}

void KickOut(const Stage& stage, uint32 reason) {
    const auto popups = ui::PopupManager::Instance();
    // Behind the lobby, the pages are the lobby's.
    if (stage.view->IsInFront()) CloseProgramPopups(ui::PopupType::UserMessageDetail);
    if (reason == kTournamentStopped) {
        // The player stays at the table until he presses Ok. The lambda captures nothing and gets
        // the key as an argument, so it needs nothing of the stage, which may be gone by then.
        const auto leave = [](int button, int64 gcKey) {
            if (button == Box::Ok) LeaveAtOnce(gcKey);
        };
        stage.popups->ShowMessageBox(Box::E_MESSAGEBOX_TYPE::OK, leave,
                                     engine::Terms::Text("mtt_stop_notice"), stage.gcKey);
    } else if (reason == kTableBlocked && !stage.view->KeepsResult()) {
        // This way out asks nothing. A view that keeps its result stays open, so the player can
        // still see it.
        LeaveAtOnce(stage.gcKey);
        if (!Window)
            popups->ShowToastPopup(engine::Terms::Text("common_block_table"), 2.5, app::Toast::Icon::Info);
    }
}

void OnNotice(const Stage& stage, const P_NOTICE_INFO& info) {
    switch (info.noticeTy) {
        case P_NOTICE_INFO::_e_notice::notice_kick_out:
            return KickOut(stage, info.param1);
        case P_NOTICE_INFO::_e_notice::sitout_timeout:
            stage.popups->ShowMessageBox(Box::E_MESSAGEBOX_TYPE::OK, {},
                                         engine::Terms::Text("auto_sitout_msg"), stage.gcKey);
            return stage.PlaySoundIfShown(kSitOutSound);
        case P_NOTICE_INFO::_e_notice::standup_minPlayMoney:
            // The server's notice alone isn't enough: the box appears only if the player can't
            // afford the buy-in by the table's own figures.
            if (!TableCommonFuction::CanAffordBuyIn(*stage.table))
                TableCommonFuction::ShowNoMoneyBox(*stage.table);
            return;
        default:
            return;
    }
}

// A ticker doesn't count among the table's open popups. In a table window it lies with the program's.
bool ShowsTicker(const Stage& stage) {
    // Without a program controller, the search falls back to the table's own popups, even in a
    // table window.
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    const engine::Object& popups = Window && program ? program->GetObject() : stage.popups->GetObject();
    const auto ticker = popups.GetBelow<ui::IngameSystemMsgPopup>();
    // A ticker that is found but already closed doesn't count, otherwise the new text would be
    // left in the queue with nothing to show it.
    return ticker && !ticker->IsClose();
}

// An open ticker takes the next text from the queue by itself.
void ShowSystemMessage(const Stage& stage, const P_System_GS_Message_INFO& info) {
    // The queue belongs to the program and not to one table, so the text shown here may have come
    // in for another.
    auto& queue = app::DataManager::Instance()->queue_ingameSysMsg;
    // Adding before taking keeps the order of arrival and makes front() valid. With A waiting and
    // B new, A is shown and B stays queued.
    queue.push_back(info.message);
    if (ShowsTicker(stage)) return;
    // The text is moved out first, because pop_front destroys the element.
    const std::string oldest = std::move(queue.front());
    queue.pop_front();
    stage.popups->ShowSystemMessagePopup(0, oldest);
}

void CountViewers(const Stage& stage, const P_Watching_User_Cnt_INFO& info) {
    stage.view->UpdateUIViewerCount(info.watching_user_cnt);
}

// A notice in the lobby passes true, so an open tournament popup also requests its details anew.
const Rows notice_rows{
    For<P_NOTICE_INFO>().InLobby([] { UpdateTournamentInfoPopup(true); }).Does(AtTable(OnNotice)),
    For<P_System_GS_Message_INFO>().Does(AtTable(ShowSystemMessage)),
    For<P_Watching_User_Cnt_INFO>().Does(AtTable(CountViewers)),
};

}  // namespace
}  // namespace table
