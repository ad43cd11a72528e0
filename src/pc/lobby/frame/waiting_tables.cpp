/*
 * Decides which table's window comes to the front when several wait for the player. Reports from
 * the tables update the turn flags and start times in the records, and both a report and a click
 * into the lobby end in BringWaitingTable. That function chooses from these fields, so they must
 * be up to date before it is called.
 */
#include "pc/lobby/frame/waiting_tables.h"

#include "app/game_setting_manager.h"
#include "app/real_time.h"
#include "pc/desktop/window.h"
#include "pc/link/messages/desktop.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"

namespace pc {
namespace {

using Record = WindowRecords::Record;

Record TableWithKeyboard() {
    for (const Record& table : LobbyServer().records.GetTableProcessList())
        if (table->_connectComplete && Window::IsFocus(table->_windowHandle)) return table;
    return nullptr;
}

void Recv_P_Window_Turn_INFO(const P_Window_Turn_INFO_PC& info, ProcessInfo& from) {
    // Only the change to a turn sets the time. A repeated report within the same turn keeps it,
    // and with it the table's place in the queue.
    if (info._isTurn && !from._isTurn) from._turnStart = app::QNRealTime::time();
    // Once the turn is over the mark goes, so that the next turn can bring this table forward
    // again.
    if (!info._isTurn) from._wasInFront = false;
    from._isTurn = info._isTurn;
    from._keepsFront = info._keepsFront;
    BringWaitingTable();
}

const WindowHandlers turn_handlers{Recv<P_Window_Turn_INFO_PC>(Recv_P_Window_Turn_INFO)};

}  // namespace

WindowRecords::Record TableInUse() {
    const Record focused = TableWithKeyboard();
    for (const Record& table : LobbyServer().records.GetTableProcessList()) {
        // If a table has the keyboard, only that one counts as in front. Otherwise it is one
        // marked as seen and not covered by the lobby since.
        const bool in_front = focused ? table == focused : table->_wasInFront && !table->_isCovered;
        if (table->_keepsFront && in_front) return table;
    }
    return nullptr;
}

void BringWaitingTable() {
    if (!app::GameSettingManager::Instance()->IsAutoSwitchTable()) return;
    const Record focused = TableWithKeyboard();
    if (focused) {
        // Having the keyboard counts as seen only during a turn; a table that is merely focused
        // can still be brought forward later.
        focused->_wasInFront = focused->_isTurn;
        focused->_isCovered = false;
    }
    if (TableInUse()) return;

    Record next;
    for (const Record& table : LobbyServer().records.GetTableProcessList()) {
        if (!table->_isTurn || table->_wasInFront) continue;
        // The earliest start wins: of 100 and 130 it is 100. On a tie the first in the list stays.
        if (!next || table->_turnStart < next->_turnStart) next = table;
    }
    if (!next) return;
    // From now on the search above passes over this table, so further reports in the same turn
    // don't bring it again.
    next->_wasInFront = true;
    next->_isCovered = false;
    LobbyServer().Send_P_Table_Focus_REQ_PC(next->_tableGCKey);
    // The next key must not go to a table that is now hidden. The lobby and other programs keep the keyboard.
    if (focused) Window::BringWindowToTopWithFocus(next->_windowHandle, true);
}

void TurnToLobby() {
    // `_wasInFront` stays set, so tables already seen aren't brought back; they only stop holding
    // the others up.
    for (const auto& table : LobbyServer().records.GetTableProcessList()) table->_isCovered = true;
    BringWaitingTable();
}

}  // namespace pc
