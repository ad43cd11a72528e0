// Windows that have the lobby show something, or repeat something to all of them.
#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/lobby/balance_hooks.h"
#include "net/packets/lobby/system/limits.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/drafts.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_pages.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "social/model/drafts.h"
#include "social/model/relations.h"
#include "tournament/model/time_attack.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/popup/boxes/timed_boxes.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using ui::PopupManager;
using SettingsTab = PCLobbyMain::PCSETTING_TOGGLE_TYPE;

// The lobby's window comes to the front first.
template <class Request, class Show>
WindowHandler Shows(Show show) {
    // The result is a handler that keeps its own copy of show. Which call is made is settled while
    // compiling: a callable that takes nothing, such as ShowLiveEvents, is called bare, and one
    // such as TellSettled gets the message.
    return Recv<Request>([show](const Request& request) {
        FocusLobby();
        if constexpr (std::is_invocable_v<Show>)
            show();
        else
            show(request);
    });
}

void ShowSettings(SettingsTab tab) {
    // Without a lobby screen nothing is opened, though Shows has already brought the window
    // forward.
    if (const auto lobby = PCLobbyMain::Current()) lobby->ShowSettingByType(tab);
}

void ShowLiveEvents() {
    // A second request while the popup exists opens no second one; it only brings the lobby
    // forward.
    if (!PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Tournament_LiveEvent))
        ui::ShowTournamentLiveEventPopup();
}

void ShowTableList() {
    PopupManager::Instance()->ClosePopup(ui::PopupType::MTT_InfoPopup);
    ui::ShowMultiTablePopup(0, 0, 0, 0, "");
}

void TellSettled(const P_Auto_Settle_TO_LOBBY_INFO_PC& info) {
    // The limits may be absent. The limit is then shown as 0 gold, while the settled amount still
    // comes from the message.
    const auto limit = app::DataManager::Instance()->BetLimitInfo;
    const auto gold = [](int64 chips) { return app::DisplayChipText(chips, app::MoneyType::Gold); };
    ui::ShowSystemMessage(app::FillTerm("krv_regulation_limit_wash_main", gold(limit ? limit->ring_gold : 0),
                                        gold(info._settleChip)),
                          3.f);
}

// PCLobbyNetworkManager::Receive looks here last: only for a message that carries no packet to
// relay, and only when its window has completed the handshake. Entries made with Shows move the
// lobby to the front, while those made with plain Recv leave that to what they call.
const WindowHandlers lobby_handlers{
    Shows<P_Live_Event_Popup_REQ_PC>(ShowLiveEvents),
    Shows<P_Table_ADD_REQ_PC>(ShowTableList),
    Shows<P_TimeAttack_REQ_PC>(tournament::ShowTimeAttack),
    Shows<P_Auto_Settle_TO_LOBBY_INFO_PC>(TellSettled),
    Shows<P_Lobby_Setting_Page_REQ_PC>([] { ShowSettings(SettingsTab::Normal); }),
    Shows<P_Lobby_Layout_Page_REQ_PC>([] { ShowSettings(SettingsTab::LayOut); }),
    Shows<P_AchievementsInfo_REQ_PC>([](const P_AchievementsInfo_REQ_PC& request) {
        ui::ShowAchievementsInfoPopup(request._targetAchievementNo);
    }),
    Shows<P_Mission_List_REQ_PC>([] {
        if (const auto lobby = PCLobbyMain::Current()) lobby->ShowMissionByType(PCLobbyMain::MissionTab::DAY);
    }),
    Recv<P_Shop_Open_REQ_PC>([](const P_Shop_Open_REQ_PC& request) {
        if (const auto window = PCLobbyWindow::Instance()) window->ShowShopPopup(request._tabType);
    }),

    Recv<P_Reconnect_REQ_PC>([] { ui::Host().Reconnect(); }),
    Recv<P_Draft_INFO_PC>([](const P_Draft_INFO_PC& message, ProcessInfo&) {
        social::Drafts::Instance()->Keep({social::Draft::Kind(message._kind), message._of, message._sent},
                                         message._text);
    }),
    Recv<P_Relation_INFO_PC>([](const P_Relation_INFO_PC& message, ProcessInfo&) {
        social::TellRelation(message._userNumber, message._relation);
    }),
    Recv<P_Messages_Read_INFO_PC>([] { commands::RefreshMessageCount(); }),
    Recv<P_Tag_Refresh_REQ_PC>([](const P_Tag_Refresh_REQ_PC& tag) {
        // The request of one window becomes a notice to them all, with its four fields unchanged.
        // LobbyPorts::RefreshTag sends the same notice for a change that doesn't come through this
        // message.
        LobbyServer().Broadcast(
            P_Tag_Refresh_NOTI_PC{tag._userNumber, tag._tag, tag._refreshNote, tag._isHaveNote});
    }),
    Recv<P_ExitAfterHandEnd_AllTable_REQ_PC>([](const P_ExitAfterHandEnd_AllTable_REQ_PC& request) {
        // The flag goes out as it came, so the same entry serves for ticking and for unticking.
        LobbyServer().Broadcast(P_ExitAfterHandEnd_AllTable_RES_PC{request._isCheck});
    }),
    Recv<P_Sitout_AllTable_REQ_PC>([](const P_Sitout_AllTable_REQ_PC& request) {
        LobbyServer().Broadcast(P_Sitout_AllTable_RES_PC{request._isCheck});
    }),
    Recv<P_Comeback_AllTable_REQ_PC>([] { LobbyServer().Broadcast(P_Comeback_AllTable_RES_PC{}); }),
    Recv<P_RIT_OFF_NOTI>([](const P_RIT_OFF_NOTI&, ProcessInfo& from) {
        // The message itself isn't read. The table is known by the record of the window that sent
        // it, so that window can't name another.
        LobbyServer().Broadcast_P_RIT_OFF(from._tableGCKey);
    }),
};

}  // namespace
}  // namespace pc
