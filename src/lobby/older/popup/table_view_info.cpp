/*
 * Shows the players of one table, as seats and as a list, and keeps both in step with the server.
 * TableView_Info gives the seat panel its table and then shows it, and being shown is what starts
 * the subscription. Each push for that table redraws the seats and is passed on through
 * PlayersCame, from which the list is refilled. The number of the table must therefore be set
 * before the panel is shown.
 */
#include "lobby/older/popup/table_view_info.h"

#include "app/text/players.h"
#include "lobby/model/groups.h"
#include "lobby/model/table_entry.h"
#include "lobby/older/common/subscriptions.h"
#include "lobby/older/popup/table_list_popup.h"
#include "lobby/tournament_rows/row_parts.h"

namespace lobby {

void TableInfo_UserInfo::UpdateInfo(bool show, const std::string& flag, const std::string& nickname,
                                    int64_t chip) {
    // `show` is also the index: false picks _goEmpty and true picks _goSit. An empty seat returns
    // before the texts are set, so they keep their old values.
    ShowOnly({_goEmpty, _goSit}, show);
    GetObject().SetActive(true);
    if (!show) return;
    _imageFlag->Set(app::GetNationalSprite(flag));
    _textNickName->Set(nickname);
    _textChip->Set(GoldText(chip));
}

// --- The ring of seats

void TableInfo_UserPanel::Set(int32_t tableNumber, bool isMaxUser_9, const std::string& tableName,
                              const std::string& tableBlind) {
    // Comes before UpdateChangeInfo below, which drops a push whose table number differs from this
    // one.
    _tableNumber = tableNumber;
    _isMax9 = isMaxUser_9;
    ShowOnly({_goUserInfo_6, _goUserInfo_9}, _isMax9);
    _text_tableName->Set(tableName);
    _text_tableBlindInfo->Set(tableBlind);
    // A push without players empties each seat and, through PlayersCame, the list too. Otherwise
    // the former table's players would stay until the server answers.
    packets::P_RingGame_Table_detail_Change_INFO nobody;
    nobody.table_no = tableNumber;
    UpdateChangeInfo(nobody);
}

void TableInfo_UserPanel::UpdateChangeInfo(const packets::P_RingGame_Table_detail_Change_INFO& push) {
    if (push.table_no != _tableNumber) return;
    const auto& seats = _isMax9 ? _userInfo_9 : _userInfo_6;
    // A push carries the whole seating, not a difference: all seats are emptied first, and whoever
    // is missing from it has left.
    for (const auto& seat : seats) seat->UpdateInfo(false);
    // A seat number outside the ring is skipped, such as 7 in a ring of six, but that player still
    // reaches the list through PlayersCame.
    for (const auto& player : push.list)
        if (player.seat_idx >= 0 && player.seat_idx < int(seats.size()))
            seats[size_t(player.seat_idx)]->UpdateInfo(true, player.country_flag, player.userName,
                                                       player.chip);
    PlayersCame.Raise(push.list);
}

void TableInfo_UserPanel::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTableUserInfo, this,
                                                &TableInfo_UserPanel::slot_OnUpdateTableUserInfo);
    // Asks for the table again after a login while the panel is shown. A hidden panel needs
    // nothing, as it asks when it is next shown.
    AfterEachLogin(*this, [this] {
        if (IsActive()) OnShown();
    });
}

void TableInfo_UserPanel::OnShown() {
    packets::P_RingGame_Table_detail_Info_Start_REQ request;
    request.table_no = _tableNumber;
    session::Send(request);
}

void TableInfo_UserPanel::OnHidden() { SendEnd(packets::P_RingGame_Table_detail_Info_End_REQ()); }

void TableInfo_UserPanel::slot_OnUpdateTableUserInfo(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_RingGame_Table_detail_Change_INFO>("change_Info");
    // The signal isn't bound to one panel, so a hidden one ignores it; UpdateChangeInfo then
    // checks the table.
    if (push && IsActive()) UpdateChangeInfo(*push);
}

// --- The list

void gridItem_TableList_TableInfo::UpdateInfo(const packets::_s_table_view_user_data& user) {
    _textPlayers->Set(user.userName);
    _textChips->Set(GoldText(user.chip));
    // The same row class also shows a group's players with their table numbers, so the column is
    // emptied here.
    _textTable->Clear();
}

void gridItem_TableList_TableInfo::UpdateInfo(const packets::_s_group_view_user_data& user) {
    _textPlayers->Set(user.userName);
    _textChips->Set(GoldText(int64_t(user.chip)));
    _textTable->Set(std::to_string(user.table_no));
}

void gridItem_TableList_TableInfo::OnClickEnter() { TableListPopup::CloseIfThere(); }

void TableView_Info::OnCreated() {
    // The row builder reads _listdata by index, so the data has to be replaced before the count is
    // set, as the handler below does.
    _playerScroll->Init(0, [this](engine::ListView& list, int index) {
        const engine::Ref<engine::Object> row = list.NewRow("gridItem_TableList_TableInfo");
        row->Get<gridItem_TableList_TableInfo>()->UpdateInfo(_listdata.at(size_t(index)));
        return row;
    });
    _userPanel->PlayersCame.Add(this, [this](const packets::List<packets::_s_table_view_user_data>& players) {
        _listdata = players;
        _playerScroll->SetCount(int(_listdata.size()), false, true);
    });
}

// Hiding, setting and showing have to stay in this order. If the view stayed open, showing it
// would change nothing, and the panel would go on with the table it had asked for before.
void TableView_Info::UpdateInfo(const packets::_s_table_view_data& table) {
    OnClickBack();  // the panel asks for its table when it is shown
    _listInfo = table;
    // A table for six gets the ring of six; from seven places on it gets the ring of nine.
    _userPanel->Set(table.table_no, table.max_user_cnt > 6, TitleOf(table.table_name).text,
                    BlindsText(table.sb, table.bb, app::MoneyType::Gold));
    GetObject().SetActive(true);
}

void TableView_Info::OnClickOpenTable() {
    OnClickBack();
    TableListPopup::CloseIfThere();
    // Built from the copy kept in _listInfo, so it still names the table after the view and the
    // popup have closed.
    EnterTable({_listInfo.si_no, _listInfo.gs_no, 0, _listInfo.table_no});
}

}  // namespace lobby
