#pragma once

#include <memory>
#include <set>
#include <string>

#include "net/packets/core/packet.h"

namespace table {

// Makes copies of real packets with one impossible seat, card, place or amount. It finds those by the types
// and names of the fields, and tries each field once with a value too low and once with one too high.
class Spoiler {
public:
    // Null when all of this packet's cases have been tried.
    std::unique_ptr<packets::Packet> Spoil(const packets::Packet& real, int seat_count);

    std::string last;  // "Select_INFO.rSelect._long_betChip low"
    std::set<std::string> tried;
};

}  // namespace table
