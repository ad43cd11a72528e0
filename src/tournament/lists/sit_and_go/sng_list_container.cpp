/*
 * Joins the open sit-and-goes and the player's own into one page with shared sorting, and passes
 * on the events of both lists. OnPage can ask for a certain game, which must be set before the
 * list is shown, since showing it starts the loading.
 */
#include "tournament/lists/sit_and_go/sng_list_container.h"

#include "app/data_manager.h"

namespace tournament {
namespace {

const lobby::MultiTablePageClass<SNG_ListContainer> sit_and_go_page_row(lobby::ListPage::SitAndGo);

// A bookmark names the game that was filling at the login. 0 for any other.
int64 RecommendedBuyIn(int32 tournament) {
    // The first matching section that isn't marked is_png gives the buy-in. A result of 0 means
    // that no buy-in is sought.
    for (const auto& offered : app::DataManager::Instance()->RecommendOptions)
        for (const auto& section : offered.sectionDataList)
            if (!section.is_png && section.sng_tour_no == tournament) return section.min_buyin;
    return 0;
}

}  // namespace

void SNG_ListContainer::OnCreated() {
    TwoTabBlock::OnCreated();
    // Only the list on display is sorted, though ForgetSort resets both.
    _sorting->Sorted.Add(this, [this](SortKey key, bool descending) { ShownList().Sort(key, descending); });
    for (const bool mine : {false, true}) {
        SNG_List& list = ListOf(mine);
        list.Selected.Add(this, [this](const packets::_s_list_info* game) { Selected.Raise(game); });
        list.BookmarkChanged.Add(this, [this](bool on) { BookmarkChanged.Raise(on); });
    }
}

SNG_List& SNG_ListContainer::ListOf(bool mine) const {
    if (mine) return *myList;
    return *normalList;
}

void SNG_ListContainer::ForgetSort() {
    _sorting->Reset();
    normalList->ForgetSort();
    myList->ForgetSort();
}

void SNG_ListContainer::OnPage(int32 focusedTourNo) {
    if (focusedTourNo != 0) {
        normalList->GetObject().SetActive(false);  // the selection is made when the list comes
        normalList->SetFocusedTourID(focusedTourNo);
        // This also overwrites a buy-in left from an earlier opening.
        normalList->SetFocusedBuyIn(RecommendedBuyIn(focusedTourNo));
    }
    ShowOffers();
}

void SNG_ListContainer::UpdateList() {
    if (!IsActive()) return;
    // Switching it off and on runs OnShown, which calls Load.
    ShownList().GetObject().SetActive(false);
    ShownList().GetObject().SetActive(true);
}

}  // namespace tournament
