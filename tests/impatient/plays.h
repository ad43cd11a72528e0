#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace impatient {

class Player;

struct Options {
    int jobs = 1;
    bool pc = false;
    bool keep = false;  // the steps of all plays, not only of those that fail
};

struct Play {
    std::string name;
    uint64_t seed = 1;
    std::function<std::string(Player& player)> act;  // what it answers is for whoever has ordered the play
};

struct Result {
    std::string fault;  // empty: none
    std::string answer;
};

// Each in a process of its own. Those that fail are printed as they end.
std::vector<Result> RunPlays(const std::vector<Play>& plays, const Options& options);
int64_t CountFailed(const std::vector<Result>& results);

}  // namespace impatient
