// The order of the PC lobby's list of tournaments. Which ones it holds says
// tournament/lists/source/list_rules.h.
#pragma once

#include "tournament/lists/parts/list_sorting.h"
#include "tournament/lists/source/list_entry.h"
#include "tournament/model/tournament_state.h"

namespace pc {

enum class E_STATE_ORDER {
    Unknown = -1,
    Late_Reg,
    Register,
    Unregister,
    Enter,
    Observe,
    Announced,
    BustOut,
    Finish,
    Pause,
    Invitational,
    Max
};
E_STATE_ORDER StateOrderOf(tournament::State state);

// Gives the entries of the open list the PC's pin, and the rank of their present state.
void SetOrderKeys(tournament::ListEntries& entries);

struct ListOrder {
    tournament::SortKey key = tournament::SortKey::Time;
    bool descending = false;
};
// The pinned ones stay on top, by their start. Equal ones keep their order.
void SortTournaments(tournament::ListEntries& entries, ListOrder order);

}  // namespace pc
