#pragma once

#include <functional>

#include "engine/core/routine.h"

namespace packets {
struct P_GENERAL_Event_Ranking_Exists_View_Time_RES;
}

namespace lobby {

// Before the page of rankings opens, the server says which there are. Without its answer the player may try
// again. Whoever goes to another page stops this, so that a late answer doesn't take him away from there.
engine::Routine AskForRankings(
    std::function<void(const packets::P_GENERAL_Event_Ranking_Exists_View_Time_RES&)> show,
    std::function<void()> again);

}  // namespace lobby
