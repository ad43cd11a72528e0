/*
 * Checks a window's first message against the record kept for its process, marks that record as
 * connected, and sends the window its starting state. Both refusals come before anything is
 * written into the record, and the record is filled in before the first send. Settings go to each
 * accepted window. After them a popup is handed to the lobby's popups, while any other window gets
 * one long greeting, which mixes messages for the newcomer alone with broadcasts that also reach
 * the windows already open.
 */
#include "pc/lobby/server/handshake.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/inbox_counters.h"
#include "app/streaming_mode.h"
#include "engine/base/log.h"
#include "net/packets/game/connection.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/drafts.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/open_ends.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/popup_windows.h"
#include "pc/lobby/server/window_link.h"
#include "pc/lobby/server/window_processes.h"
#include "shop/model/shop_lists.h"
#include "social/model/drafts.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/spin_and_go_manager.h"

namespace pc {
namespace {

using app::DataManager;

// Copies the texts of each category out of the data manager, so the message owns its strings. A
// category without texts still goes along, with an empty list.
P_Chat_Bubble_String_INFO_PC ChatBubbles(int64 gcKey) {
    P_Chat_Bubble_String_INFO_PC message{gcKey};
    for (const auto& [category, texts] : DataManager::Instance()->chatBubbleStrings)
        message._chatBubbleStrings.push_back({category, {texts.begin(), texts.end()}});
    return message;
}

// The wishes are looked up by the table's number, not by the window's key, and the number is
// narrowed to 32 bits for that. The return fills the message by position, so its values must stay
// in the order of the message's fields.
P_Table_Wishes_INFO_PC TakeWishes(const ProcessInfo& window) {
    const int32 number = int32(window._tableNo);
    const auto wishes = table::TableInfoManager::Instance()->TakeWishes(number);
    return {number, wishes.moves, wishes.leaves, wishes.takes_off_excess, wishes.leaves_everywhere};
}

// Some of it has changed for the other windows too, or always goes to all.
void Greet(PCLobbyNetworkManager& lobby, const ProcessInfo& window) {
    const int64 gcKey = window._tableGCKey;
    lobby.SendBalances(gcKey);
    lobby.SendClient(gcKey, TakeWishes(window));
    for (const auto& [draft, text] : social::Drafts::Instance()->texts)
        lobby.SendClient(gcKey, P_Draft_INFO_PC{int32(draft.kind), draft.of, draft.sent, text});
    // Both times must come from the real-time clock: a window started at 100.0 and greeted at
    // 102.5 is told 2.5 seconds.
    const double delay = engine::World::Get().clock.RealTime() - window._excuteTime;
    lobby.SendClient(gcKey, P_Table_Open_Delay_INFO_PC{float(delay)});
    lobby.Send_P_Account_Data_INFO_PC(gcKey);
    lobby.Send_P_Config_INFO_PC(gcKey);
    lobby.Send_P_HotKey_Data_INFO_PC(gcKey);
    if (const auto offers = shop::ShopLists::Instance()->SpecialShopListInfo())
        lobby.SendClient(gcKey, *offers);
    lobby.Send_P_Tournament_Data_INFO_PC();
    lobby.SendClient(gcKey, ChatBubbles(gcKey));
    if (const auto limit = DataManager::Instance()->BetLimitInfo) lobby.Broadcast(*limit);
    lobby.Send_P_Agent_Recommend_INFO_PC(gcKey);
    // The newcomer has changed the count, so the others need the new one as well.
    lobby.Broadcast(P_Table_Count_INFO_PC{lobby.GetOpenedTableCount()});
    TellWhetherAllRest(lobby);
    lobby.BroadCast_P_Get_Card_List_RES_PC(app::GetCurrentCardDeck());
    lobby.BroadCast_P_Table_Display_Number_INFO_PC();
    tournament::SpinAndGoManager::Instance()->BroadcastSpinAndGoInfo();

    const auto streaming = app::StreamingMode::Instance();
    // What follows is for streaming alone. Anything that each new table needs has to be sent above
    // this return.
    if (!streaming->IsStreamingMode()) return;
    lobby.Broadcast_P_Streaming_Bar_Toggle_REQ_PC(streaming->IsShowStreamingBar());
    lobby.BroadCast_P_Streaming_OnOff_INFO_PC(true, gcKey);
    lobby.RefreshStreamingPopup();
}

}  // namespace

void OnConnectedComplete(PCLobbyNetworkManager& lobby, ProcessInfo& window, ConnectionId connection,
                         const Table_Connect_Complete_PC& message) {
    const int64 gcKey = window._tableGCKey;
    // The key alone doesn't prove which process is calling, since a closed table's key is soon
    // given out again; the process ID must match too. On a mismatch the link is closed and its
    // loss reported under the record's process ID, not the one in the message.
    if (message._gcKey != gcKey || message._processID != window._processID) {
        engine::LogError("Process Info is Null !!!! GCKey[{}] processID[{}]", message._gcKey,
                         message._processID);
        lobby.Link().Close(window._processID);
        return lobby.Processes().OnLinkLost(window._processID);
    }
    // A window connects once. A second such message leaves the record as it is, and is answered
    // with a request to close.
    if (window._connectComplete) {
        engine::LogError("Process is Null !!!! GCKey[{}], Process ID [{}]", gcKey, window._processID);
        return session::SendTo(gcKey, packets::P_Close_REQ{});
    }
    lobby.Processes().lock.Clear();
    window._connnectID = connection;
    window._windowHandle = message._tableWindowHandle;
    // From here on a repeated first message is caught by the check above.
    window._connectComplete = true;
    // It has opened behind the window with the keyboard. If no table has that, it may cover the one in use.
    if (lobby.attention.InUse()) lobby.attention.RaiseAgain();

    const engine::Json settings = app::GameSettingManager::Instance()->GetSettingData();
    lobby.Send_P_Setting_Change_RES_PC(engine::JsonText(settings), gcKey);
    // A popup gets none of the greeting, only the settings and what its own handler does.
    if (window._clientType == app::MultiClientType::Popup)
        lobby.Popups().OnConnectedCompletePopup(window);
    else
        Greet(lobby, window);
}

}  // namespace pc
