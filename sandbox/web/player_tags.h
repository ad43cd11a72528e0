#pragma once

#include <cstdint>
#include <map>

namespace sandbox {

// Of the world: the colour tags that users see on other players, by the player's number.
struct PlayerTags {
    std::map<int64_t, int> tags;
};

}  // namespace sandbox
