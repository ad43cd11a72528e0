/*
 * Adds each list's own column heads to the buy-in and prize heads that the base class sets up.
 */
#include "tournament/lists/parts/list_sorting.h"

namespace tournament {

void MTT_Sorting::OnCreated() {
    ListSorting::OnCreated();
    Add(toggle_state, SortKey::State);
    Add(toggle_date, SortKey::Time);
}

void SNG_Sorting::OnCreated() {
    ListSorting::OnCreated();
    Add(toggle_playerCount, SortKey::PlayerCount);
}

}  // namespace tournament
