#pragma once

#include <vector>

#include "net/packets/lobby/slot/slots.h"

namespace slots {

using Machines = packets::List<packets::_s_slot_info>;

// A row of the list of machines: one large poster, or up to six small ones.
struct SlotListData {
    bool isSmallType = false;
    Machines slot_Infos;
};

// Large posters by their kind, the latest first, with a row of small ones after each kind. `tags` are the
// kinds to show, as the list's filter counts them; none means all.
std::vector<SlotListData> ArrangeMachines(const Machines& machines, const std::vector<int32_t>& tags = {});

// Lists and machines follow the season.
void UpdateEventUI();

// The place in the filter of a tag that a link names: "new", "featured", "hot", "normal"; else -1.
int TagIndex(std::string_view tag);

}  // namespace slots
