#pragma once

#include <optional>
#include <vector>

#include "net/packets/lobby/shared/ring_lists.h"

// The ring games that the sandbox offers: every kind in every size, with and without an ante, and the
// common sizes at four more stakes.
namespace sandbox {

struct RingGame {
    packets::_e_si_no kind;
    const char* name;  // in scenarios
    packets::_e_game_limit limit;
    packets::_e_game_option variant;
    packets::_e_currency currency;
    int usual_seats;

    bool IsAllInOrFold() const { return variant == packets::_e_game_option::allin_or_fold; }
};

const std::vector<RingGame>& RingGames();
const RingGame& GameOf(packets::_e_si_no kind);

// The usual table of each kind comes first, in the order of RingGames.
std::vector<packets::P_Ring_Game_Option> RingGameOptions();
// Nothing for a size that no table has.
std::optional<uint32_t> OptionNumber(const RingGame& game, int seats, bool ante);
// Options have no field for it.
int64_t AnteOf(const packets::P_Ring_Game_Option& option);

// The sizes that the lobby always lists.
std::vector<int> ListedSizes(const RingGame& game);
int StakeRank(const packets::P_Ring_Game_Option& option);  // 0 is the lowest
std::string GroupName(const packets::P_Ring_Game_Option& option);

// Of the world: the option that the next "Play" opens, whatever it asks for.
struct NextTable {
    std::optional<uint32_t> option;
};

}  // namespace sandbox
