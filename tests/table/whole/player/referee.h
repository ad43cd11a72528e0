#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace sandbox {
class World;
struct TableTruth;
}  // namespace sandbox

namespace table {

struct TableLook;

// Watches all open tables, and reports a screen that differs from the sandbox while its sequencer rests, a
// step or a table that stands still, and a request that was refused.
class Referee {
public:
    using Report = std::function<void(const std::string& fault)>;

    Referee(sandbox::World& sandbox, int64_t user, Report report);

    void AfterFrame();

    // At first those of comparison.h, for this process's screens. The PC program has them elsewhere.
    std::function<std::vector<TableLook>()> look;
    std::function<std::string(int32_t table_number, const sandbox::TableTruth&)> compare;

    bool compares = true;  // off while the client can't know the truth
    bool minds_refusals = true;
    int grace = 30;  // frames in which a screen may be wrong: a request is on its way, or a card still turns
    int agreements = 0;  // how often a resting screen was found right
    int hands = 0;       // in which the player had cards
    int results = 0;     // shown to their end
    // Refusals that no client can avoid, and that it has an answer for: the request has crossed the news.
    std::map<std::string, int> crossings;
    std::vector<std::string> also_crossing;  // beyond those of every run
    size_t most_pots = 0;

private:
    // Times are in frames.
    struct Watched {
        int64_t hand = 0, played_hand = 0;
        int same_hand = 0, busy = 0, wrong = 0;
        bool pays = false;
    };

    void Count(const TableLook& screen, const sandbox::TableTruth& truth, Watched& table);
    void Judge(const TableLook& screen, const sandbox::TableTruth& truth, Watched& table);

    sandbox::World& sandbox_;
    const int64_t user_;
    const Report report_;
    int64_t sent_, unread_ = 0;          // packets: the client may take only one in a frame
    std::map<int64_t, Watched> tables_;  // by number
    int frames_ = 0, refusals_ = 0;
};

}  // namespace table
