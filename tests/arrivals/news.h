#pragma once

#include <string>
#include <vector>

namespace arrivals {

// Something that the server tells by itself.
struct News {
    std::string name;
    std::string lines;  // of a scenario
    std::string text;   // that the player must see, now or later; empty: whatever opens
    bool common = false;
};

std::vector<News> AllNews();

}  // namespace arrivals
