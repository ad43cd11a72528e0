#pragma once

#include <functional>

#include "slots/kit/link_grid.h"
#include "slots/kit/respin_counter.h"

namespace slots {

// A link that came whole, in one result: spins the grid until no respin is left or nothing is open. `landing`
// says what each respin brings, from 1 on; what is held gives all respins back. `between` runs after each
// one, with how much has landed. isComplete may end it before.
//
//     co_await PlayRespins(*grid, *respins, [this](int32 respin) { return coins.LandIn(respin); });
engine::Routine PlayRespins(LinkGrid& grid, RespinCounter& respins,
                            std::function<LinkGrid::Landing(int32 respin)> landing,
                            std::function<engine::Routine(int32 landed)> between = {},
                            std::function<bool()> isComplete = {});

}  // namespace slots
