/*
 * Shows who sits at one table of a tournament and leads from there to watching that table. Set
 * stores the tournament and table and fills the head from the list's figures; showing the panel
 * then has Begin ask the server for the table's detail. Pushes arrive through slot_OnUpdateList,
 * which replaces the players and recomputes the head, and the list view draws its rows from that
 * data. Begin, Req_End and the push filter all read the same stored tournament and table number,
 * so those may change only while no stream runs.
 */
#include "tournament/info/panels/mtt_player_info_table.h"

#include <algorithm>

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/term.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "pc/link/messages/lifetime.h"
#include "tournament/info/rows/item_player_info_table.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/pc_hooks.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

void MTT_PlayerInfo_Table::OnCreated() {
    StreamView::OnCreated();
    _looplist_Players->Init(0, this, &MTT_PlayerInfo_Table::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentTableDetailUpdate, this,
                                                &MTT_PlayerInfo_Table::slot_OnUpdateList);
}

void MTT_PlayerInfo_Table::Set(const InfoSubject& subject, const packets::P_MTT_Table_Change& table,
                               int64 bigBlind) {
    // This must come before the fields change: Req_End names the table by subject_ and
    // _tableNumber, and with the new values it would end the wrong one.
    OnClickTableInfo();  // ends the former table's stream
    subject_ = subject;
    _tableNumber = table.table_no;
    // ShowHead and the rows express stacks by this value, so it is stored before either is filled.
    _currentBigBlind = bigBlind;
    _listUserInfo.clear();
    _looplist_Players->SetCount(0);
    _textTableNumber->Set(app::FillTerm("tinfo_table_number", _tableNumber));
    ShowHead(table.user_cnt, table.min_stack, table.max_stack);
    // The button is hidden only for the table the player is already looking at. With at_table set
    // and shown_table 4, table 4 has no button while table 5 has one.
    _btn_enter->Show(!subject.at_table || table.table_no != subject.shown_table);
    _img_bountyBg->Show(subject.bounty);
    // Activation comes last, so that the stream begins with the new tournament and table.
    GetObject().SetActive(true);
}

// Reads _currentBigBlind for both stacks, so callers set that first.
void MTT_PlayerInfo_Table::ShowHead(int32 players, int64 smallest, int64 largest) {
    _textPlayerCount->SetNumber(players);
    _textSmallestStack->Set(StackText(smallest, _currentBigBlind));
    _textLargestStack->Set(StackText(largest, _currentBigBlind));
}

// Returning false means that nothing was requested, as happens without a tournament number.
// Clearing the guard lets the button work again for the newly shown table.
bool MTT_PlayerInfo_Table::Begin() {
    if (subject_.tournament <= 0) return false;
    guard_.Clear();
    packets::P_MTT_InGame_Tables_Detail_REQ request;
    request.tour_no = subject_.tournament;
    request.table_no = _tableNumber;
    session::Send(request);
    return true;
}

void MTT_PlayerInfo_Table::Req_End() {
    packets::P_MTT_InGame_Tables_Detail_End_REQ request;
    request.tour_no = subject_.tournament;
    request.table_no = _tableNumber;
    session::SendQuietly(request);
}

void MTT_PlayerInfo_Table::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push =
        RecordOf<packets::P_MTT_InGame_Tables_Detail_Change_INFO>(bag, "change_Info", subject_.tournament);
    // The signal is shared, so pushes for another tournament or table are dropped before they
    // touch any state.
    if (!push || push->table_no != _tableNumber) return;
    Came();
    _currentBigBlind = push->cur_bb;
    _listUserInfo = push->datas;
    // An empty table needs its own branch, because minmax has no defined result for an empty
    // range.
    if (_listUserInfo.empty()) {
        ShowHead(0, 0, 0);
    } else {
        // Compares by stack but yields whole player records. Stacks of 1200, 5000 and 800 give
        // least.stack 800, most.stack 5000 and a count of 3.
        const auto [least, most] = std::ranges::minmax(_listUserInfo, {}, &packets::P_Table_user_info::stack);
        ShowHead(int32(_listUserInfo.size()), least.stack, most.stack);
    }
    _looplist_Players->SetCount(int(_listUserInfo.size()), false, true);
}

engine::Ref<engine::Object> MTT_PlayerInfo_Table::OnGetItemByIndex(engine::ListView& list, int index) {
    // An index past the end gets an empty reference, which yields no row.
    if (index >= std::ssize(_listUserInfo)) return {};
    const auto row = NewInfoRow<Item_PlayerInfo_Table>(list, index);
    row->Set(_listUserInfo[size_t(index)], _currentBigBlind);
    return row->GetObject();
}

// Judges by the players of the last push, so it is false between Set, which clears them, and the
// first push.
bool MTT_PlayerInfo_Table::IsMyTable() const {
    return std::ranges::count(_listUserInfo, app::AccountManager::Instance()->userName,
                              &packets::P_Table_user_info::user_name) > 0;
}

void MTT_PlayerInfo_Table::OnClickOpenTable() {
    if (!guard_.Take()) return;
    // The older popup leads to the player's own table too.
    if (!subject_.older && IsMyTable())
        return ui::PopupManager::Instance()->ShowToastPopup(app::FillTerm("common_open_table_error"), 2,
                                                            app::Toast::Icon::Fail);
    // A child process opens no table itself. It hands the numbers to the lobby process and
    // returns, leaving this panel as it is.
    if (app::ProcessRole::IsChild())
        return Send_P_MTT_Open_Table_REQ_PC(
            {session::LobbyProcess->WindowKey(), 0, subject_.game, _tableNumber, subject_.tournament, 0});

    const TournamentTable table{.game = subject_.game,
                                .game_server = subject_.game_server,
                                .tournament = subject_.tournament,
                                .table = _tableNumber,
                                .club = subject_.club};
    // Who sits in the tournament may watch another of its tables.
    const bool has_one = subject_.at_table || (!subject_.older && IsTableOpen(subject_.tournament));
    // If the table can't be opened, the panel stays up with its stream running.
    if (!(has_one ? GoToOtherTable(table) : GoToTable(table))) return;
    OnClickTableInfo();
    if (subject_.older) GetObject().GetAbove<ui::InstantiatePopup>()->ClosePopup();
}

}  // namespace tournament
