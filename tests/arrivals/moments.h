#pragma once

#include <string>
#include <vector>

namespace arrivals {

// What the player is doing. All of it are lines of a tour.
struct Moment {
    std::string name;
    std::string way;     // there, from the lobby
    std::string button;  // what he is about to press. Empty: he is watching, and nothing may cover that
    std::string act;     // he goes on
    bool types = false;  // he has just typed something, and it is still there afterwards
    bool pages = false;  // he is in the lobby, where news may cover what he does, but not end it
};

std::vector<Moment> AllMoments(bool pc);

}  // namespace arrivals
