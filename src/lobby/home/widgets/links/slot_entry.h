#pragma once

#include "engine/core/component.h"
#include "net/packets/core/types.h"
#include "studio/hook.h"

namespace packets {
struct _s_slot_info;
}

namespace lobby {

// Leaves for a slot machine, once it is clear that its content is there and that the player may go on losing.
// Otherwise the list of machines opens, and says why. All of that only while the owner is shown.
void EnterSlot(engine::Component& owner, packets::uint32 slot);

// In the PC program each machine has a window of its own.
inline studio::Hook<void(const packets::_s_slot_info&)> OpenSlotWindow{"SlotEntry.OpenWindow"};

}  // namespace lobby
