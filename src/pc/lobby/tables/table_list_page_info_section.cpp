/*
 * Turns a received list of tables into rows, with a group's card and the buttons for entering.
 * Both forms of UpdateSection note which table is open, call Reset, build _list_infos, derive
 * _showList_infos in the wanted order, mark the open table with Expand and end in Draw. The list
 * view then gets its rows from OnGetItemByIndex, which reads _showList_infos, so a change there
 * has to be followed by Draw or a refresh of the shown rows. ShowNotice governs the words that
 * stand in for missing rows, and both entering buttons share one click guard.
 */
#include "pc/lobby/tables/table_list_page_info_section.h"

#include "app/sound/sound_manager.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/model/sorting.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "table/jackpots/winner_detail_popups.h"
#include "table/screen/popup_kinds.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace pc {
namespace {

using lobby::Group;
using lobby::TableOrder;

constexpr int kEnterSound = 87;

// An unset reference is skipped, so callers needn't test the parts they switch.
void Show(engine::Ref<engine::Object> object, bool shown) {
    if (object) object->SetActive(shown);
}

// In the colour of the game's felt.
void FillCard(lobby::RingRow& card, const Group& group) {
    const lobby::Felt felt = lobby::ServiceOf(group.si_no).felt;
    card.UpdateInfo(group, {});
    card.GetObject().Get<engine::Surface>()->SetStyle(felt == lobby::Felt::Omaha         ? "pc-card-blue"
                                                      : felt == lobby::Felt::AllInOrFold ? "pc-card-red"
                                                                                         : "pc-card-green");
}

// The tables that still take players come first, the fullest at the top. While all do, they keep their order.
std::vector<TableListInfo> PickAndGoOrder(std::vector<TableListInfo> tables) {
    const auto registers = [](const TableListInfo& table) {
        return table.state == packets::tour::_e_state::reg;
    };
    if (std::ranges::all_of(tables, registers)) return tables;
    // Tables that no longer register get the key -1, below any count of players. Registering
    // tables with 2 and 4 players and a running one with 5 have the keys 2, 4 and -1, and come out
    // as 4, 2, 5.
    lobby::SortBy(
        tables, [&](const TableListInfo& table) { return registers(table) ? table.remain_players : -1; },
        true);
    return tables;
}

}  // namespace

void TableListPage_InfoSection::OnCreated() {
    _loopListView->Init(0, this, &TableListPage_InfoSection::OnGetItemByIndex);
    // The order is copied into each handler, which outlives the loop and its pair.
    for (const auto& [head, order] : {std::pair{toggle_tableNo, TableOrder::Name},
                                      {toggle_player, TableOrder::Players},
                                      {toggle_watcher, TableOrder::Watchers},
                                      {toggle_time, TableOrder::Time}})
        header_.Add(this, head, [this, order = order](bool descending) { Sort(order, descending); });
    if (_btn_randEnter) ui::BusyCover::Attach(_btn_randEnter->GetObject(), [this] { return IsComing(); });
}

void TableListPage_InfoSection::OnShown() { guard_.Clear(); }

// --- What it shows

void TableListPage_InfoSection::Reset(SECTION_TYPE type, const Group* group, bool onStay) {
    // Leaves the panel with no rows and doesn't redraw the list, so callers go on to Draw. It also
    // drops the open mark along with the rows: whoever wants to keep a table open has to read
    // OpenTable before this.
    _curType = type;
    _group_view_data = group ? std::optional(*group) : std::nullopt;
    curInProgressInfo.reset();
    _list_infos.clear();
    _showList_infos.clear();
    // A refresh in place keeps the player's order, and the header that shows it. Both go together,
    // or the header would point to an order that the rows don't have.
    if (!onStay) {
        sort_.reset();
        header_.Reset();
    }
    if (_groupCard) {
        _groupCard->GetObject().SetActive(group);
        if (group) FillCard(*_groupCard, *group);
    }
    Show(_container_Buttons, group || type == SECTION_TYPE::PNG);
    _btn_randEnter->SetInteractable(group || type == SECTION_TYPE::PNG);
    Show(obj_ChannelButtons, type != SECTION_TYPE::SNG);
    // Only a pick and go list that is narrowed to one table turns these on again, after this call.
    Show(obj_InProgressButtons, false);
}

void TableListPage_InfoSection::ShowGroup(const Group& group) {
    // The same group again brings only newer figures for the card. Its tables, the notice and a
    // click in progress are left alone.
    if (_group_view_data && _group_view_data->game_option_No == group.game_option_No) {
        _group_view_data = group;
        if (_groupCard) FillCard(*_groupCard, group);
        return;
    }
    guard_.Clear();
    Reset(SECTION_TYPE::NLH, &group);
    Draw(false);
    // Draw has just set the Empty notice, as there are no rows yet, so the right one has to be set
    // after it. ShowNothing relies on the same order.
    ShowNotice(Notice::Loading);
}

void TableListPage_InfoSection::ShowNothing(bool ask_to_choose) {
    Reset(SECTION_TYPE::NLH, nullptr);
    Draw(false);
    ShowNotice(ask_to_choose ? Notice::Choose : Notice::None);
}

void TableListPage_InfoSection::ShowFailure() {
    if (_showList_infos.empty()) ShowNotice(Notice::Failed);
}

void TableListPage_InfoSection::EmptyObj(bool isActive) {
    // Switching off removes the Empty notice alone. One that says Loading, Choose or Failed stays.
    if (isActive || notice_ == Notice::Empty) ShowNotice(isActive ? Notice::Empty : Notice::None);
}

void TableListPage_InfoSection::ShowNotice(Notice notice) {
    // Indexed by the value of Notice, so the terms have to keep the order of that enum: Failed is
    // 3 and takes "pc_tables_failed".
    constexpr const char* kTerms[] = {"", "pc_tables_choose", "common_data_loading", "pc_tables_failed",
                                      "no_activate_table"};
    notice_ = notice;
    Show(_obj_emptyPanel, notice != Notice::None);
    if (notice != Notice::None) _text_notice->SetTerm(kTerms[int(notice)]);
    _btn_retryTables->Show(notice == Notice::Failed);
}

void TableListPage_InfoSection::OnClickRetry() {
    // Set before the event is raised, so that it can't cover a notice which a listener sets while
    // handling it.
    ShowNotice(Notice::Loading);
    RetryWanted.Raise();
}

void TableListPage_InfoSection::UpdateSection(const lobby::TableInfos& list_info, SECTION_TYPE type,
                                              const Group* group_view_data, int32_t focused_table_no,
                                              bool onStay) {
    // The open table is known by its number, since its place changes with the players.
    onStay = onStay && !_showList_infos.empty();
    const int32_t open_table = OpenTable();

    Reset(type, group_view_data, onStay);
    _list_infos = lobby::MakeTableDatas(list_info, group_view_data ? group_view_data->game_option_No : 0);
    _showList_infos =
        group_view_data ? lobby::SortDefaultList(_list_infos, group_view_data->max_seat) : _list_infos;
    // Sorts what was received, and so replaces the default order above. After a Reset that wasn't
    // in place sort_ is empty, and the default stands.
    if (sort_) _showList_infos = lobby::SortTables(_list_infos, sort_->first, sort_->second);
    // Expand marks _showList_infos only, so it has to follow the sorting, which makes that list
    // anew. In place, a table that has left the list matches no row and all are closed. The
    // focused table comes last and so wins over the one that was open.
    if (onStay || (!group_view_data && Lists(open_table))) Expand(open_table);
    if (Lists(focused_table_no)) Expand(focused_table_no);
    Draw(onStay);
}

void TableListPage_InfoSection::UpdateSection(const lobby::TableInfos& list_info, int64_t buyIn,
                                              int32_t pngNumber, int32_t inProgressTableNo,
                                              const std::vector<packets::_s_list_info>* showList) {
    // Compared before Reset and the assignments below overwrite the old type and channel. The same
    // channel counts as a refresh, while a view of one table is drawn as new each time.
    const bool onStay = _curType == SECTION_TYPE::PNG && pngNumber == _pngNumber && inProgressTableNo == 0 &&
                        !_showList_infos.empty();
    const int32_t open_table = OpenTable();

    Reset(SECTION_TYPE::PNG, nullptr, onStay);
    _buyIn = buyIn;
    _pngNumber = pngNumber;
    _list_infos = lobby::MakeTableDatas(list_info, 0);
    if (inProgressTableNo != 0) {
        Show(obj_ChannelButtons, false);
        Show(obj_InProgressButtons, true);
        // Leaves at most the one table, which the code below then opens as the first row.
        std::erase_if(_list_infos,
                      [&](const TableListInfo& table) { return table.table_no != inProgressTableNo; });
        // Without a matching entry in showList curInProgressInfo stays empty, and
        // OnClickInProgressEnter enters nothing.
        if (showList)
            for (const packets::_s_list_info& game : *showList)
                if (game.table_no == inProgressTableNo)
                    curInProgressInfo = {packets::_e_si_no::HO_TOURNEY, game.gs_no, game.tournament_id,
                                         game.table_no};
    }
    _showList_infos =
        sort_ ? lobby::SortTables(_list_infos, sort_->first, sort_->second) : PickAndGoOrder(_list_infos);
    // Unlike a group, a channel with tables has one open after each update: the one from before if
    // it is still listed, otherwise the first.
    if (!_showList_infos.empty())
        Expand(onStay && Lists(open_table) ? open_table : _showList_infos.front().table_no);
    Draw(onStay);
}

// Searched for at each call, and may be null, which CloseAllSubPopup tests.
engine::Ref<table::BBJJackPotUserDetailPopup_PC> TableListPage_InfoSection::GetBBJJackPotUserDetailPopup()
    const {
    return GetObject().GetBelow<table::BBJJackPotUserDetailPopup_PC>(true);
}

void TableListPage_InfoSection::CloseAllSubPopup() {
    if (const auto hand = GetBBJJackPotUserDetailPopup()) hand->ClosePopup();
    if (sub_BBJ_JackpotUserList) sub_BBJ_JackpotUserList->ClosePopup();
    if (sub_AOF_JackpotUserList) sub_AOF_JackpotUserList->ClosePopup();
    const auto popups = ui::PopupManager::Instance();
    if (!popups) return;  // the program ends
    popups->ClosePopup(ui::PopupType::AOFUserDetail);
    popups->ClosePopup(ui::PopupType::BBJUserDetail);
}

// --- The rows

void TableListPage_InfoSection::Draw(bool onStay) {
    // Stored before the count is set, since OnGetItemByIndex hands it on to the rows.
    on_stay_ = onStay;
    _loopListView->SetCount(int(_showList_infos.size()), !onStay, true);
    ShowNotice(_showList_infos.empty() ? Notice::Empty : Notice::None);
}

engine::Ref<engine::Object> TableListPage_InfoSection::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(_showList_infos)) return {};
    // The row is asked for by the table's number, which stays the same when sorting gives the
    // table another index. The toggle callback passes that number for the same reason.
    const engine::Ref<engine::Object> row =
        list.NewRow("item_pc_ver_table_list_info", _showList_infos[size_t(index)].table_no);
    if (!row) return {};
    row->SetName("table_list_info" + std::to_string(index));
    row->Get<item_pc_ver_table_list_info>()->UpdateInfo(
        _showList_infos[index], {_curType, _group_view_data ? &*_group_view_data : nullptr, on_stay_},
        [this](int32_t table_no) { OnToggled(table_no); });
    return row;
}

void TableListPage_InfoSection::Sort(TableOrder order, bool descending) {
    // With nothing to sort, the header goes back and sort_ is left as it was.
    if (_list_infos.empty()) return header_.Reset();
    sort_ = {order, descending};
    _showList_infos = lobby::SortTables(_list_infos, order, descending);
    Draw(false);
}

void TableListPage_InfoSection::Expand(int32_t table_no) {
    // At most the given table ends up open, as all others are closed in the same pass. 0 stands
    // for no table and closes them all, which matches what OpenTable returns when none is open.
    for (TableListInfo& table : _showList_infos) table.isExpand = table.table_no == table_no;
}

int32_t TableListPage_InfoSection::OpenTable() const {
    const auto found = std::ranges::find(_showList_infos, true, &TableListInfo::isExpand);
    return found == _showList_infos.end() ? 0 : found->table_no;
}

bool TableListPage_InfoSection::Lists(int32_t table_no) const {
    return std::ranges::count(_showList_infos, table_no, &TableListInfo::table_no) > 0;
}

void TableListPage_InfoSection::OnToggled(int32_t table_no) {
    const auto table = std::ranges::find(_showList_infos, table_no, &TableListInfo::table_no);
    if (table == _showList_infos.end()) return;
    // A click on the open table closes it. With 12 open, a click on 12 expands 0 and leaves none,
    // and a click on 15 opens 15 and closes 12.
    Expand(table->isExpand ? 0 : table_no);
    on_stay_ = false;
    _loopListView->RefreshShown();
    // Expand changes marks but neither adds nor moves entries, so the iterator still gives the
    // row's place.
    _loopListView->MoveTo(int(table - _showList_infos.begin()));
}

// --- Entering

bool TableListPage_InfoSection::IsComing() const {
    using session::Wish;
    // The wish has to name the same channel, or the same group, that this panel shows. One for
    // another group doesn't cover the button.
    if (_curType == SECTION_TYPE::PNG) return lobby::IsUnderWay(Wish::PickAndGo(_pngNumber));
    const auto& group = _group_view_data;
    return group && lobby::IsUnderWay(Wish::AnySeat(group->si_no, group->game_option_No));
}

void TableListPage_InfoSection::OnClickRandomEnter() {
    // Played ahead of the guard, so a click that the guard turns down is heard as well.
    app::SoundManager::Instance()->PlaySound(kEnterSound);
    if (!guard_.Take()) return;
    if (_curType == SECTION_TYPE::PNG) {
        // Channel number 0 opens nothing.
        if (_pngNumber != 0) ui::ShowSpinAndGoBuyinPopup(_buyIn, _pngNumber, false);
    } else if (_group_view_data && lobby::HasFreePlace()) {
        lobby::ShowOpenMultiTablePopup(*_group_view_data);
    }
}

void TableListPage_InfoSection::OnClickInProgressEnter() {
    if (guard_.Take() && curInProgressInfo) lobby::EnterTable(*curInProgressInfo);
}

}  // namespace pc
