#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "net/packets/lobby/slot/slots.h"
#include "net/packets/web/slots.h"

// The machines as the server knows them. A machine is its data, and rows for whatever it plays beyond lines,
// free spins and jackpots:
//
//     const RegisterMachine machine({
//         .id = 1008, .title = "Triple Bell", .columns = 3, .rows = 3, ...
//         .features = {{"respin", 201, 40, [](Spin& spin) { ... }}},
//     });
namespace sandbox::slots {

using namespace packets;

class Spin;

using Strip = std::vector<int32>;

// Something that a spin can bring. It comes by chance, as `slot NAME` in a scenario, and by its cheat_id.
struct Feature {
    std::string_view name;
    int32 cheat_id;
    int32 one_in;  // paid spins; 0: never by itself
    std::function<void(Spin&)> start;
};

// Respins that hold coins, as long as new ones come. The machine's extras have a value for each cell.
struct Link {
    int32 coin = -1, blank = -1;
    int32 coins = 6;                   // start it
    size_t first_value{};              // in the extras
    std::function<void(Spin&)> go_on;  // a respin, in place of the usual one
};

// What is in progress at a machine, as a player who comes back finds it.
struct State : EnterData {
    int32 respins_left{};
    std::vector<int32> won_jackpots;         // by an action: those start anew
    int64 idle{};                            // milliseconds since the last spin or entry
    std::map<int64, Extras> extras_of_bets;  // that the player has left

    bool IsInFeature() const {
        return free_remained > 0 || respins_left > 0 || link_respin > 0 || free_choice > 0;
    }
};

struct Machine {
    int32 id{};
    std::string title;
    int32 columns = 5, rows = 3;
    bool upright = true;
    bool is_listed = true;  // to players
    _e_slot_icon_type icon = _e_slot_icon_type::Normal;
    _e_slot_poster_type poster = _e_slot_poster_type::Basic;

    std::vector<Strip> strips;       // of each reel, from the top
    std::vector<Strip> free_strips;  // in free spins, if they differ
    // What 1, 2, 3 ... of a symbol in a row pay, in hundredths of the total bet.
    std::map<int32, std::vector<int64>> pays;
    std::vector<std::vector<int32>> lines;  // the row of each reel, 0 at the top; none: all ways pay
    bool pays_anywhere = false;             // so many of a symbol pay wherever they lie
    int32 wild = -1;
    int32 scatter = -1;
    std::vector<int32> free_spins;  // for 1, 2, 3 ... scatters
    int32 jackpot_symbol = -1;      // a whole line of it wins one, in a paid spin
    std::vector<int32> jackpots;    // total bets, from the grand one down
    List<int32> benefit_ranges;     // indices of the bets from which one more of them is open
    int64 highest_win = 5000;       // total bets; what exceeds it is cut off
    // Of all wins, which the machine can show. None: any that a forced win needs. On some the multiplier is a
    // feature of its own.
    std::vector<int32> multipliers;
    Extras extras;             // at the start; absent: the machine has no values of its own
    size_t fleeting_extras{};  // so many at the front belong to one result, and start at 0 again
    // Each bet has its own: from one place on, and before another.
    std::vector<std::pair<size_t, size_t>> extras_of_bet;
    DirectPayData direct_pays;  // of coins, in hundredths of the total bet
    Link link;
    std::vector<Feature> features;
    std::vector<std::pair<std::string, int32>> offers;  // features that can be bought, for so many total bets

    // After each draw, also one that is drawn again: what stays on its cell, written into the grid.
    std::function<void(Spin&)> hold;
    // After the grid has been drawn, before its wins are counted.
    std::function<void(Spin&)> shape;
    // Symbols that count as others, where wins are counted: a reel that turns wild. The grid itself stays.
    std::function<void(const Spin&, List<int32>& syms)> count_as;
    // What a win on those cells is multiplied by.
    std::function<int32(const Spin&, int64 cells)> multiply;
    // What somebody who comes back sees on the reels, where that isn't the last grid.
    std::function<List<int32>(const EnterData&)> board;
    // Before somebody enters: what has changed since the last result.
    std::function<void(State&)> enter;
    std::map<int32, int32> arrives_as;  // symbols that land as another one, and then turn
    // What the coin on that cell of the last grid is worth, in coins, or below 0 a jackpot: -1 is the grand
    // one. 0: anything.
    std::function<int64(const EnterData&, int32 cell)> coin_value;
    // What a spin in the middle of a feature is played at, where that isn't the player's bet; else 0.
    std::function<int64(const State&)> average_bet;
    // The player's actions. False refuses them.
    std::function<bool(State&, const P_SLOT_CHOICE_REQ&, ChoiceData&)> choose;
    std::function<bool(State&, const P_SLOT_SPECIAL_REQ&, SpecialData&)> act;
};

struct RegisterMachine {
    explicit RegisterMachine(Machine machine);
};

const std::vector<int64>& TotalBets();
const std::map<int32, Machine>& AllMachines();
const Machine* FindMachine(int64 id);
// Those of the machine, and those that all have.
const Feature* FindFeature(const Machine& machine, std::string_view name);
const Feature* FindFeature(const Machine& machine, int32 cheat_id);
const std::vector<Feature>& CommonFeatures();

Strip ReadStrip(std::string_view text);  // "1 7 3x3 5": a number, or so many of it
string StripText(const Strip& strip);

using Lines = std::vector<std::vector<int32>>;
Lines ReadLines(std::string_view text);  // "11111 00000 01210": the row of each reel, 0 at the top
// What most machines have.
inline constexpr char kLinesOfThreeReels[] = "111 000 222 012 210";
inline constexpr char kLinesOfThreeRows[] = "11111 00000 22222 01210 21012 00122 22100 10001 12221 10121";
inline constexpr char kLinesOfFourRows[] =
    "11111 22222 00000 33333 01210 32123 12321 21012 00122 33211 10121 23212";
inline constexpr char kTwentyLinesOfFourRows[] =
    "11111 22222 00000 33333 01210 32123 12321 21012 00122 33211 10121 23212 01110 32223 10001 23332 11233 "
    "22100 12121 21212";

}  // namespace sandbox::slots
