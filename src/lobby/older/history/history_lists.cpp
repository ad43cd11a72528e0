/*
 * Shows a league's tournaments beside the details of the selected one. An answer goes from the
 * popup through the page to the list section, which joins the prizes to the tournaments and fills
 * the rows. A choice, by tap or by default, passes number, title and prize on to the info section,
 * which shows them after a short pause. The same path takes a null answer, which empties the list
 * and shows the loading text.
 */
#include "lobby/older/history/history_lists.h"

#include "lobby/model/sorting.h"
#include "lobby/tournament_rows/row_parts.h"
#include "tournament/live/history/history_pages.h"

namespace lobby {

void MTT_History_SubPopup::UpdateInfo(const packets::KRV_EVENTHISTORY_LIST_RES* info,
                                      const std::string& mainTitle) {
    if (!mainTitle.empty()) _textMainTitle->Set(mainTitle);
    GetObject().SetActive(true);
    ShowPopup();
    _page->OnPage(info);
}

void TableListPage_History_Tournament::OnPage(const packets::KRV_EVENTHISTORY_LIST_RES* info) {
    GetObject().SetActive(true);
    _listSection->UpdateInfo(info);
}

// --- The list

void MTT_History_ListSection::OnCreated() {
    _loopListView->Init(0, this, &MTT_History_ListSection::OnGetItemByIndex);
    header_.Add(this, toggle_state, [this](bool descending) { SortListByState(descending); });
    header_.Add(this, toggle_date, [this](bool descending) { SortListByTime(descending); });
    header_.Add(this, toggle_buyin, [this](bool descending) { SortListByBuyIn(descending); });
    header_.Add(this, toggle_prize, [this](bool descending) { SortListByPrize(descending); });
}

void MTT_History_ListSection::UpdateInfo(const packets::KRV_EVENTHISTORY_LIST_RES* info) {
    list_show.clear();
    for (size_t i = 0; info && i < info->tour_list.size(); ++i) {
        const auto& played = info->tour_list[i];
        // The prizes come in a list of their own, matched by tno. A tournament without an entry
        // there gets 0.
        const auto prize =
            std::ranges::find(info->prize_list, played.tno, &packets::EVENTHISTORY_PRIZELIST::tno);
        list_show.push_back({played, prize == info->prize_list.end() ? 0 : prize->total_value});
    }
    // The rows now stand in the order of the answer, no longer in that of an earlier sort.
    header_.Reset();
    _textNoList->SetTerm(info ? "storagebox_nonetournament" : "News_loading");
    _textNoList->Show(list_show.empty());
    info_section_->GetObject().SetActive(!list_show.empty());
    _loopListView->SetCount(int(list_show.size()), false, true);
    const auto is_selected = [this](const PlayedTournament& played) { return selected_ == played.tno; };
    // A choice that the new answer still contains stays, and its details aren't loaded again. An
    // empty selected_ equals no number, so then the first row is chosen.
    if (!list_show.empty() && std::ranges::none_of(list_show, is_selected)) Select(0);
}

engine::Ref<engine::Object> MTT_History_ListSection::OnGetItemByIndex(engine::ListView& list, int index) {
    const engine::Ref<engine::Object> row = list.NewRow("Item_MTT_NormalInfo_PC_History2");
    row->SetName("Item_MTT_NormalInfo_PC_History2" + std::to_string(index));
    const PlayedTournament& played = list_show.at(size_t(index));
    row->Get<Item_MTT_History_NormalInfo>()->Set_Info(played, index, selected_ == played.tno,
                                                      [this](int tapped) { Select(tapped); });
    return row;
}

void MTT_History_ListSection::Select(int index) {
    const PlayedTournament& played = list_show.at(size_t(index));
    // Rows built later, while scrolling, mark themselves by this number. Those already in sight
    // are told in the loop below.
    selected_ = played.tno;
    for (const auto& shown : _loopListView->ShownRows())
        shown.row->Get<Item_MTT_History_NormalInfo>()->SetSelected(index);
    info_section_->OnPage(played.tno, played.title, played.total_value);
}

void MTT_History_ListSection::SortListByTime(bool descending) {
    SortBy(list_show, &PlayedTournament::end_date, descending);
    ShowSorted();
}

void MTT_History_ListSection::SortListByBuyIn(bool descending) {
    SortBy(list_show, &PlayedTournament::buyin, descending);
    ShowSorted();
}

void MTT_History_ListSection::SortListByPrize(bool descending) {
    SortBy(list_show, &PlayedTournament::total_value, descending);
    ShowSorted();
}

// --- The selected tournament

void MTT_History_InfoSection::OnCreated() {
    // The incoming page is shown as soon as the move starts, or it would slide in empty. The end
    // of the move hides the others.
    _screenSwipe->MoveStarted.Add(this, [this](int page) { ShowPart(_pages.at(size_t(page)), true); });
    _screenSwipe->MoveEnded.Add(this, [this](int page) { ShowOnly(_pages, page); });
}

void MTT_History_InfoSection::OnPage(int32_t id, const std::string& title, int64_t prize) {
    // The restart drops an update that is still pausing: of rows clicked less than 0.2 seconds
    // apart, the last alone gets as far as showing a page.
    update_.Restart(*this, DoUpdate(id, title, prize));
}

// The pause spares the server a request for each row that the player clicks through.
engine::Routine MTT_History_InfoSection::DoUpdate(int32_t id, std::string title, int64_t prize) {
    ShowPart(_dim, true);
    // -1 is the position of no page, so they are all hidden during the pause.
    ShowOnly(_pages, -1);
    tournament::EventHistory_InfoPage::InitPages(GetObject(), id, title, prize);
    co_await engine::Seconds(0.2);
    _screenSwipe->GoTo(0);
    ShowOnly(_pages, 0);
    _textNumber->Set(std::to_string(id));
    _textName->SetText(title);
    tournamentID = id;
    ShowPart(_dim, false);
}

}  // namespace lobby
