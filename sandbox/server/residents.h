#pragma once

#include <cstdint>

namespace sandbox {

class User;
class World;

// A player of the house, who plays, writes and is followed like any other, without a client.
struct Resident {
    int64_t user_number;
    const char* name;
    const char* country;
};

inline constexpr Resident kResidents[] = {{1, "Granite", "KR"},  {2, "Juniper", "US"}, {3, "Pebble", "JP"},
                                          {4, "Foxglove", "GB"}, {5, "Marlow", "CA"},  {6, "Tansy", "BR"},
                                          {7, "Saffron", "IN"},  {8, "Birch", "SE"}};

// Their accounts hold more than they can lose.
User& AccountOf(World& world, const Resident& player);

}  // namespace sandbox
