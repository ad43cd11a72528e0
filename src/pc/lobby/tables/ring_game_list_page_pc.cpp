/*
 * Shows the groups of one ring game, keeps one selected and has the information section follow it.
 * A new list runs through OnListChanged, which sorts it, settles the selection, draws the rows and
 * ends in FollowSelection. That compares the selected group with in_section_, the copy the section
 * last got, and asks for the tables at once, after a wait or not at all. SetInfoSection has to
 * come before the page opens, since FollowSelection uses the section unchecked.
 */
#include "pc/lobby/tables/ring_game_list_page_pc.h"

#include "lobby/model/sorting.h"
#include "lobby/model/table_entry.h"
#include "pc/lobby/tables/item_ring_game_list_pc.h"
#include "pc/lobby/tables/table_list_page_info_section.h"

namespace pc {
namespace {

using lobby::Group;
using lobby::RingGameType;

// Seconds from a change of the group's players to the request of its tables.
constexpr double kTablesFollowAfter = 1.5;

const char* NameOf(RingGameType game) {
    return game == RingGameType::NLH ? "NLH" : game == RingGameType::PLO ? "PLO" : "AOF";
}

}  // namespace

void RingGameListPage_PC::OnCreated() {
    RingPage::OnCreated();
    header_.Add(this, toggle_playerCount, [this](bool down) { SortListByPlayerCount(down); });
    header_.Add(this, toggle_channel, [this](bool down) { SortListByChannel(down); });
    header_.Add(this, toggle_blind, [this](bool down) { SortListByBlind(down); });
    header_.Add(this, toggle_buyin, [this](bool down) { SortListByBuyIn(down); });
}

void RingGameListPage_PC::SetInfoSection(engine::Ref<TableListPage_InfoSection> section) {
    _infoSection = section;
    section->RetryWanted.Add(this, [this] {
        // With no earlier group to compare, FollowSelection asks for the tables at once, although
        // the selection is the same.
        in_section_.reset();
        FollowSelection();
    });
}

void RingGameListPage_PC::OnPage(GameType selectedGameType, const ListFocus& focus) {
    _selector->SetKey(std::string("_PC_") + NameOf(selectedGameType));
    if (focus.currency != CurrencyType::NONE) _selector->ManualChangeType(focus.currency);
    // Stored after the currency is switched, because OnCurrencyChanged sets it back to 0.
    _focusedOptionNo = focus.number;
    sorts_.clear();
    header_.Reset();
    Open(selectedGameType, -1);
}

void RingGameListPage_PC::OnHidden() {
    RingPage::OnHidden();
    // Stopped before in_section_ is emptied, because the answer to the request dereferences it.
    tables_request_.Stop();
    in_section_.reset();
    _focusedOptionNo = 0;
    if (_infoSection) _infoSection->CloseAllSubPopup();
}

// The window of hold'em and Omaha is one longer every other time: no request equals the one before it.
int RingGameListPage_PC::OnRequest(int end) {
    // Marks the coming list as renewed, so FollowSelection asks for the tables again even if the
    // number of players stayed the same.
    isUpdate = false;
    // The flag returns its old value and flips: an end of 20 is sent as 20, 21, 20, 21.
    const int more = std::exchange(update_flag, 1 - update_flag);
    return GetService().IsAllInOrFold() ? end : end + more;
}

void RingGameListPage_PC::OnCurrencyChanged() {
    _focusedOptionNo = 0;
    _infoSection->CloseAllSubPopup();
}

// --- The rows

void RingGameListPage_PC::OnListChanged() {
    // The order matters: the first recommended group depends on the sorting, and the rows compare
    // themselves with the selection while they are filled.
    ApplySorts();
    if (GetState() == State::Shown) ChooseFirstSelection();
    _loopListView->SetCount(int(Groups().size()), _loopListView->Count() != int(Groups().size()), true);
    FollowSelection();
}

engine::Ref<engine::Object> RingGameListPage_PC::OnGetTableByGameType(engine::ListView& list, int index) {
    const Group* group = GroupAt(index);
    const engine::Ref<engine::Object> row =
        group ? list.NewRow("Item_RingGameList_PC", group->game_option_No) : nullptr;
    if (!row) return {};
    // The fourth Omaha row, at index 3, is named "Item_RingGameList_PC_PLOTable3".
    row->SetName(std::string("Item_RingGameList_PC_") + NameOf(*GetService().game) + "Table" +
                 std::to_string(index));
    row->Get<Item_RingGameList_PC>()->UpdateInfo(*group, OptionsOf(*group), group == Selected(),
                                                 [this](const Group& chosen) { Select(chosen); });
    return row;
}

void RingGameListPage_PC::SortListByPlayerCount(bool idDescending) { Sort(Column::Seats, idDescending); }
void RingGameListPage_PC::SortListByBuyIn(bool idDescending) { Sort(Column::BuyIn, idDescending); }
void RingGameListPage_PC::SortListByChannel(bool idDescending) { Sort(Column::Channel, idDescending); }
void RingGameListPage_PC::SortListByBlind(bool idDescending) { Sort(Column::Blind, idDescending); }

void RingGameListPage_PC::Sort(Column column, bool descending) {
    // Each column is kept once, and choosing it again moves it to the end, where it weighs most.
    std::erase_if(sorts_, [column](const auto& sort) { return sort.first == column; });
    sorts_.emplace_back(column, descending);
    ApplySorts();
    _loopListView->SetCount(int(Groups().size()), true, true);
}

// Runs from the oldest sort to the latest, so the earlier ones settle ties. Blind and then Seats,
// descending, puts tables of nine first and keeps them in the order of their blinds. The groups
// move in place, so a pointer to one taken before must not be used afterwards.
void RingGameListPage_PC::ApplySorts() {
    for (const auto& [column, descending] : sorts_) {
        switch (column) {
            case Column::Seats:
                lobby::SortBy(_show_grouplists, &Group::max_seat, descending);
                break;
            case Column::BuyIn:
                lobby::SortBy(_show_grouplists, &Group::min_buyin, descending);
                break;
            case Column::Channel:
                // The channel column goes by sort_datetime, not by the group's name.
                lobby::SortBy(_show_grouplists, &Group::sort_datetime, descending);
                break;
            case Column::Blind:
                lobby::SortBy(_show_grouplists, &Group::bb, descending);
                break;
        }
    }
}

// --- The selection

const Group* RingGameListPage_PC::Find(int32_t option) const {
    const auto found = std::ranges::find(Groups(), option, &Group::game_option_No);
    return found == Groups().end() ? nullptr : &*found;
}

// The number stays in selected_ while its group isn't listed, so the group is selected again once
// it returns.
const Group* RingGameListPage_PC::Selected() const {
    const auto selected = selected_.find(GetSi_No());
    return selected == selected_.end() ? nullptr : Find(selected->second);
}

bool RingGameListPage_PC::ComesIntoSight(const Group& group) const {
    return Selected() ? &group == Selected() : RingPage::ComesIntoSight(group);
}

void RingGameListPage_PC::ChooseFirstSelection() {
    const int32_t focused = std::exchange(_focusedOptionNo, 0);
    // A focus that is listed replaces an earlier selection; one that isn't is dropped.
    if (focused != 0 && Find(focused)) selected_[GetSi_No()] = focused;
    const auto recommended = std::ranges::find_if(Groups(), lobby::IsRecommended);
    // try_emplace fills in only where this service has no selection yet. An earlier one stays,
    // even if its group isn't listed at the moment.
    if (recommended != Groups().end()) selected_.try_emplace(GetSi_No(), recommended->game_option_No);
}

void RingGameListPage_PC::Select(const Group& group) {
    if (Selected() && Selected()->game_option_No == group.game_option_No) return;
    selected_[GetSi_No()] = group.game_option_No;
    _loopListView->RefreshShown();
    FollowSelection();
    _infoSection->CloseAllSubPopup();
}

// It selects the group too: the button below the tables must enter the group that they belong to.
void RingGameListPage_PC::OnClickGroupItem(const Group& group) {
    // Clicking the group that is selected already must ask for its tables too. Select then returns
    // early, and the FollowSelection below finds in_section_ empty and asks. For another group
    // Select has asked already, and the second call finds nothing changed.
    in_section_.reset();
    Select(group);
    FollowSelection();
    _infoSection->CloseAllSubPopup();
}

void RingGameListPage_PC::EnterCurrentSelectedRoom() {
    if (const Group* group = Selected()) lobby::EnterRingGame(group->si_no, group->game_option_No);
}

// --- The information section

void RingGameListPage_PC::FollowSelection() {
    const Group* group = Selected();
    // A copy, because the list may move or change its groups before the next comparison.
    const std::optional<Group> before =
        std::exchange(in_section_, group ? std::optional(*group) : std::nullopt);
    SelectionChanged.Raise(group != nullptr);
    if (!group) {
        tables_request_.Stop();
        _infoSection->ShowNothing(GetState() == State::Shown);
        _infoSection->EmptyObj(GetState() == State::Empty);
        return;
    }
    _infoSection->ShowGroup(*group);
    // True once after each OnRequest. The return above leaves the flag alone, so a renewal isn't
    // used up while nothing is selected.
    const bool is_renewed = !std::exchange(isUpdate, true);
    if (!before || before->game_option_No != group->game_option_No) {
        tables_request_.Restart(*this, OnFocuseInfoSection(*group, false));
    } else if ((is_renewed || before->group_user_cnt != group->group_user_cnt) &&
               !tables_request_.Running()) {
        // A wait that runs is left alone, or the tables of a busy group would never be asked for.
        tables_request_.Restart(*this, OnFocuseInfoSection(*group, true));
    }
}

// The group is taken by value, because the routine outlives the call and the list may change while
// it waits.
engine::Routine RingGameListPage_PC::OnFocuseInfoSection(Group group, bool onStay) {
    if (onStay) co_await engine::Seconds(kTablesFollowAfter);
    co_await lobby::AskForTables(group, [this, onStay](const lobby::TableInfos* tables) {
        // The section gets the newest copy of the group, not the one the request began with. So
        // whoever empties in_section_ has to stop this request or fill it again at once.
        if (tables)
            _infoSection->UpdateSection(*tables, lobby::SECTION_TYPE::NLH, &*in_section_, 0, onStay);
        else
            _infoSection->ShowFailure();
    });
}

void RingGameListPage_PC::onClick_bbjBannerUserListBtn() {
    if (const auto winners = _infoSection->GetBBJJackPotUserList()) winners->ShowPopup(GetSi_No());
}

void RingGameListPage_PC::onClick_aofJackpotUserListBtn() {
    if (const auto winners = _infoSection->GetJackpotUserListPopup()) winners->ShowPopup(GetSi_No());
}

}  // namespace pc
