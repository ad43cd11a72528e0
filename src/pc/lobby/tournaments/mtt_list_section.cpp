/*
 * Loads the tournaments, filters and sorts them into rows, and keeps the pane beside them on the
 * selected one. OnPage or UpdateInfo close the old list and call Open, which asks the source. The
 * answer arrives in OnList, and ShowList then builds _list_show from the source's entries through
 * Listed, applies the player's sorting and updates the pane. Filter, sorting and registration
 * events go through ShowList as well, so a list already held can be redrawn without waiting for a
 * new one. The selection is kept as a tournament's number, since its index changes with every
 * sort.
 */
#include "pc/lobby/tournaments/mtt_list_section.h"

#include "app/bookmarks.h"
#include "engine/content/terms.h"
#include "pc/lobby/tournaments/item_pc_mtt_state.h"
#include "pc/lobby/tournaments/mtt_info_section.h"
#include "tournament/lists/rows/item_mtt_info.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_manager.h"

namespace pc {

using tournament::FilterRules;
using tournament::Item_MTT_TotalInfo;
using tournament::ListEntries;

void MTT_ListSection::OnCreated() {
    loopListView->Init(0, this, &MTT_ListSection::OnGetItemByGameType);
    _filter->onFilter.Add(this, [this](const auto&, const auto&) { OnFilter(); });
    // Only draws the held entries anew. Unlike onFilter, it keeps the selection and asks for no
    // fresh list.
    _filter->MeansChanged.Add(this, [this] {
        if (source_.HasList()) ShowList();
    });
    _selector->SetSelector([this](CurrencyType type) { OnCurrency(type); });
    _sorting->Sorted.Add(this, &MTT_ListSection::Sort);
    _status->RetryWanted.Add(this, &MTT_ListSection::Refresh);
    tournament::TournamentManager::Instance()->RegistrationsChanged.Add(this,
                                                                        &MTT_ListSection::OnRegistrations);
}

// ShowList and the rows use the pane without a test, so it has to be set before a list can arrive.
void MTT_ListSection::SetInfoSection(engine::Ref<MTT_InfoSection> infoSection_) {
    _infoSection = infoSection_;
    _infoSection->BookmarkChanged.Add(this, &MTT_ListSection::ShowBookmarks);
}

// --- Asking

void MTT_ListSection::OnPage(int32_t tournamentID) {
    // Close comes first because it zeroes both numbers. They part later: _selected_tournamentID is
    // used up by the first complete list, while unfiltered_ lasts until the filter changes or the
    // list closes.
    Close();
    _selected_tournamentID = unfiltered_ = tournamentID;
    Open(_selector->GetSelectedType() == CurrencyType::POKERCHIP);
}

void MTT_ListSection::UpdateInfo(const packets::P_Ticket_List_V2& ticket) {
    Close();
    // Stored after Close, which drops the ticket, and before Open, which hides the filter when
    // there is one.
    _ticketInfo = ticket;
    Open(tournament::IsForPokerChips(ticket));
}

void MTT_ListSection::Open(bool poker_chips) {
    isOn = true;
    _filter->GetObject().SetActive(!_ticketInfo);
    _sorting->Reset();
    _status->ShowLoading(0);
    source_.Load(tournament::ListType::Normal, poker_chips);
}

void MTT_ListSection::Refresh() {
    if (!isOn || source_.IsLoading()) return;
    // The loading notice is only for a page with nothing on it. A list that is held stays in sight
    // until the new one comes.
    if (!source_.HasList()) _status->ShowLoading(0);
    source_.Load(tournament::ListType::Normal, source_.ForPokerChips());
}

void MTT_ListSection::Close() {
    Forget();
    if (_infoSection) _infoSection->UpdateEmptyPanel(false);
}

void MTT_ListSection::Forget() {
    isOn = false;
    source_.Close();
    _ticketInfo.reset();
    _selected_tournamentID = unfiltered_ = 0;
    sorts_.clear();
    // OnList takes an empty _list_show as the sign of a first list, and then scrolls to the
    // selection.
    _list_show.clear();
    loopListView->SetCount(0);
}

void MTT_ListSection::OnList(bool complete) {
    if (!complete) {
        // A failed refresh leaves the held rows as they are.
        if (!source_.HasList()) _status->ShowFailure(0);
        return;
    }
    // Has to be read before ShowList fills the rows. Later lists don't scroll, so the player keeps
    // the place.
    const bool first = _list_show.empty();
    TakePreselection();
    ShowList();
    if (first) MoveToSelection();
}

// What is held is filtered at once, and again when the fresh list has come.
void MTT_ListSection::OnFilter() {
    if (!isOn) return;
    // The tournament the page was opened for now has to pass the filter like any other.
    _selected_tournamentID = unfiltered_ = 0;
    if (source_.HasList()) {
        // Passing false lets the pane leave a tournament that the filter drops.
        ShowList(false);
        MoveToSelection();
    }
    Refresh();
}

void MTT_ListSection::OnCurrency(CurrencyType selectType) {
    Close();
    _filter->Update_TagList(selectType);
    OnPage();
}

void MTT_ListSection::OnRegistrations() {
    if (source_.HasList()) ShowList();
    Refresh();
}

// --- The rows

ListEntries MTT_ListSection::Listed() const {
    const bool chips = source_.ForPokerChips();
    if (_ticketInfo) {
        // With a ticket, the player's filter isn't applied, which is why Open hides it.
        ListEntries listed = ForTicket(source_.Entries(), *_ticketInfo, FilterRules::Section);
        SortForList(listed, tournament::ListType::Normal);
        SetOrderKeys(listed);
        return listed;
    }
    ListEntries listed = Filtered(source_.Entries(), _filter->CurTournament_Filter(),
                                  _filter->CurTag_Filter(), FilterRules::Section, chips);
    const auto is_unfiltered = [this](const auto& entry) { return entry.data->tournament_id == unfiltered_; };
    // Adds the tournament the page was opened for if the filter has dropped it, and the test keeps
    // it from being listed twice.
    if (std::ranges::none_of(listed, is_unfiltered))
        std::ranges::copy_if(source_.Entries(), std::back_inserter(listed), is_unfiltered);
    // The pins have to be set before the sort, which reads them. The empty order means by start,
    // earliest first, and is the base on which the player's sorting builds.
    SetOrderKeys(listed);
    SortTournaments(listed, {});
    return listed;
}

// What the player is reading stays beside the list when it has left that.
void MTT_ListSection::ShowList(bool reads_on) {
    // True if the pane already shows the selected tournament. If that is 7 and the new list lacks
    // it, 7 stays selected and the pane isn't touched. Otherwise the first entry is selected, and
    // with an empty list the pane shows its empty panel.
    const bool stays = reads_on && !_list_show.empty() && _infoSection->TournamentID() == Selected();
    _list_show = Listed();
    if (!stays && IndexOf(Selected()) < 0 && !_list_show.empty())
        Selected() = _list_show.front().data->tournament_id;
    // Applied from the oldest choice to the newest, and equal entries keep their order, so the
    // last one decides. Buy-in and then prize gives an order by prize, with equal prizes by buy-in
    // and those equal in both by start.
    for (const ListOrder& order : sorts_) SortTournaments(_list_show, order);
    _status->ShowResult(_list_show.size());
    loopListView->SetCount(int(_list_show.size()), false, true);
    if (!stays || IndexOf(Selected()) >= 0) OnFocuseInfoSection();
}

void MTT_ListSection::Sort(tournament::SortKey key, bool idDescending) {
    // A key chosen again moves to the end with its new direction, so each is held once at most.
    std::erase_if(sorts_, [key](const ListOrder& order) { return order.key == key; });
    sorts_.push_back({key, idDescending});
    // The choice is kept in sorts_ and takes effect when a list comes.
    if (!source_.HasList()) return;
    ShowList();
    MoveToSelection();
}

engine::Ref<engine::Object> MTT_ListSection::OnGetItemByGameType(engine::ListView& listView, int index) {
    if (index < 0 || index >= std::ssize(_list_show)) return {};
    const tournament::mtt_list_totalInfo& entry = _list_show[size_t(index)];
    const engine::Ref<engine::Object> row = listView.NewRow("Item_MTT_TotalInfo", entry.data->tournament_id);
    if (!row) return {};
    // Selects the row before acting, because the action runs on the pane and concerns the
    // tournament shown there.
    const auto select_and = [this](void (tournament::MTT_InfoPane::*action)()) {
        return [this, action](int chosen) {
            Select(chosen);
            ((*_infoSection).*action)();
        };
    };
    row->SetName("Item_MTT_TotalInfo_" + std::to_string(index));
    row->GetBelow<Item_PC_MTT_State>(true)->SetTimeInfoText(StartText(entry.start_time));
    row->Get<Item_MTT_TotalInfo>()->Set_MTT_Info(
        entry, source_.ForPokerChips(),
        {.index = index,
         .selected = entry.data->tournament_id == Selected(),
         .on_selected = [this](int chosen) { Select(chosen); },
         .on_bookmark = [this](bool) { _infoSection->UpdateBookMark(); },
         .on_register = select_and(&tournament::MTT_InfoPane::ShowConfirmPopup),
         .on_structure = select_and(&tournament::MTT_InfoPane::OnClickMttStructureButton)});
    return row;
}

// Touches only the stars of the rows in sight, with no new filtering or sorting.
void MTT_ListSection::ShowBookmarks() {
    for (const auto& shown : loopListView->ShownRows())
        shown.row->Get<Item_MTT_TotalInfo>()->Shown().ShowBookmark();
}

engine::Ref<engine::Object> MTT_ListSection::GetListItemByTournamentID(int32_t tournamentID) const {
    return loopListView->RowAt(IndexOf(tournamentID));
}

// --- The selection

int MTT_ListSection::IndexOf(int32_t tournamentID) const {
    const auto found = std::ranges::find(_list_show, tournamentID,
                                         [](const auto& entry) { return entry.data->tournament_id; });
    return found == _list_show.end() ? -1 : int(found - _list_show.begin());
}

void MTT_ListSection::TakePreselection() {
    // Taken once, so that a later refresh doesn't pull the player back to this tournament.
    const int32_t wanted = std::exchange(_selected_tournamentID, 0);
    if (wanted == 0) return;
    Selected() = wanted;
    const auto is_wanted = [wanted](const auto& entry) { return entry.data->tournament_id == wanted; };
    // Looks through all the entries, not the filtered ones, so a tournament that the filter hides
    // isn't reported as gone. For one that is missing the toast appears, and ShowList then selects
    // the first entry.
    if (std::ranges::any_of(source_.Entries(), is_wanted)) return;
    app::Bookmarks::Instance()->_isRefreshBookmark = true;
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_mtt_list_pc_delete"), 2.5,
                                                 app::Toast::Icon::Info);
}

void MTT_ListSection::Select(int index) {
    if (index < 0 || index >= std::ssize(_list_show) || index == IndexOf(Selected())) return;
    Selected() = _list_show[size_t(index)].data->tournament_id;
    // Only rows in sight have to be told. Others get their mark in OnGetItemByGameType when they
    // are made.
    for (const auto& shown : loopListView->ShownRows())
        shown.row->Get<Item_MTT_TotalInfo>()->SetSelected(index);
    OnFocuseInfoSection();
}

void MTT_ListSection::OnFocuseInfoSection() {
    const int index = IndexOf(Selected());
    if (index < 0) return _infoSection->UpdateEmptyPanel(true);
    _infoSection->OnPage(_list_show[size_t(index)].Info(source_.ForPokerChips(), true, this));
}

void MTT_ListSection::MoveToSelection() { loopListView->MoveTo(IndexOf(Selected())); }

}  // namespace pc
