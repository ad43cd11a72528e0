#pragma once

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

// What a layout leaves to be found: the nearest one above, or else the first one of the same grid, or of the
// machine.
template <class T>
engine::Ref<T> FindInMachine(const engine::Component& by) {
    if (const engine::Ref<T> above = by.GetObject().GetAbove<T>()) return above;
    const engine::Ref<MachineItem> item = by.GetObject().GetAbove<MachineItem>();
    if (const engine::Ref<T> near = item ? item->GetObject().GetBelow<T>(true) : nullptr) return near;
    const engine::Ref<SlotMachine> machine = by.GetObject().GetAbove<SlotMachine>();
    return machine ? machine->GetObject().GetBelow<T>(true) : nullptr;
}

}  // namespace slots
