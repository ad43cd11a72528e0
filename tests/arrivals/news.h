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
    bool written = true;  // here, and not only sent with empty fields
};

std::vector<News> AllNews();

}  // namespace arrivals
