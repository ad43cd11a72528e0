#pragma once

#include "engine/core/event.h"
#include "net/packets/core/types.h"

namespace packets {
struct _s_slot_info;
}

// The list of slot machines. Everybody reads DataManager::SlotListInfo, and only this writes it.
namespace lobby {

inline engine::Event<const packets::List<packets::_s_slot_info>&> SlotListCame;
inline engine::Event<> SlotListFailed;

// For the home page. If that fails, there is none.
void LoadSlotList();
// The server has changed it, or the player asks again. If that fails, the old one stays.
void RefreshSlotList();

}  // namespace lobby
