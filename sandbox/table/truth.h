#pragma once

#include <cstdint>
#include <map>
#include <vector>

namespace sandbox {

class World;

// A table as one user may see it, for tests that compare a screen with the server.
struct TableTruth {
    struct Player {
        int64_t user = 0;
        int64_t stack = 0;
        int64_t bet = 0;   // in this betting round
        int64_t care = 0;  // bad-beat care, which lies at the seat until the result
        bool plays = false;
        bool folded = false;
        std::vector<int> cards;  // 52 for one that the user may not see; none when not dealt in
    };

    std::map<int, Player> seats;  // those that are taken
    int own_seat = -1;
    bool is_watched = false;               // by the user's client, now
    int64_t hand = 0;                      // its number; 0 without one
    int64_t total_pot = 0;                 // bets included; 0 after the result
    std::vector<int64_t> pots;             // as gathered, the main pot first
    std::vector<std::vector<int>> boards;  // one, or one for each run
    int dealer = -1;
    int turn = -1;
    double turn_left = 0;  // seconds, without time chips
    bool posting = false;  // stacks, bets and pot count blinds that clients haven't been told yet
    bool over = false;     // the result has been sent, and the stacks hold the winnings
};

// Empty when there is no such table.
TableTruth TruthOf(World& world, int32_t table_number, int64_t user_number);

}  // namespace sandbox
