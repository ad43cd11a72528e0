#pragma once

#include "slots/framework/core/machine_base.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

// Below it lies one of the machine's grids, with all that belongs to that.
class GridRoot : public engine::Component {};

// What a layout leaves to be found: the nearest one above, or else the first one of the same grid, or of the
// machine.
template <class T>
engine::Ref<T> FindInMachine(const engine::Component& by) {
    if (const engine::Ref<T> above = by.GetObject().GetAbove<T>()) return above;
    const engine::Ref<GridRoot> grid = by.GetObject().GetAbove<GridRoot>();
    if (const engine::Ref<T> near = grid ? grid->GetObject().GetBelow<T>(true) : nullptr) return near;
    const engine::Ref<MachineBase> machine = by.GetObject().GetAbove<MachineBase>();
    return machine ? machine->GetObject().GetBelow<T>(true) : nullptr;
}

}  // namespace slots
