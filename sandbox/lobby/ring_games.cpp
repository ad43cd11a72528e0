/*
 * Generates the ring game options from a few tables of games, sizes and stakes. An option's number
 * encodes its kind, size, ante and stake, and StakeOf, AnteOf and GroupName read the last two back
 * from it. MakeOption and these readers therefore have to change together.
 */
#include "sandbox/lobby/ring_games.h"

#include <algorithm>

namespace sandbox {

using namespace packets;

namespace {

constexpr int kSizes[] = {2, 3, 4, 6, 9};
constexpr uint32_t kWithAnte = 10'000;   // added to the option's number
constexpr uint32_t kPerStake = 100'000;  // the same, times the stake's place in kStakes

struct Stake {
    const char* name;
    int64_t small_blind;  // in whole coins or poker chips
};
constexpr Stake kStakes[] = {  // the usual one first
    {"Harbour", 100},
    {"Meadow", 10},
    {"Orchard", 50},
    {"Citadel", 500},
    {"Summit", 2'500}};

// Number 200,039 gives place 2, "Orchard". Numbers from 500,000 on would lie beyond the table.
const Stake& StakeOf(const P_Ring_Game_Option& option) { return kStakes[option._gameOptionNo / kPerStake]; }

P_Ring_Game_Option MakeOption(const RingGame& game, int seats, bool ante, uint32_t stake = 0) {
    P_Ring_Game_Option option;
    option._gameOptionNo = *OptionNumber(game, seats, ante) + stake * kPerStake;
    option._si_no = game.kind;
    option._gameLimitTy = game.limit;
    option._gameOptionTy = game.variant;
    // Gold is counted in hundredths. The first stake has blinds of 10,000 and 20,000 in gold, with
    // buy-ins from 800,000 to 2,000,000, or 160,000 to 200,000 in all in or fold.
    option._sb = kStakes[stake].small_blind * (game.currency == _e_currency::gold ? 100 : 1);
    option._bb = 2 * option._sb;
    option._minBuyinChip = (game.IsAllInOrFold() ? 8 : 40) * option._bb;
    option._maxBuyinChip = (game.IsAllInOrFold() ? 10 : 100) * option._bb;
    option._minPlayerCnt = 2;
    option._maxPlayerCnt = uint8(seats);
    return option;
}

}  // namespace

const std::vector<RingGame>& RingGames() {
    using enum _e_si_no;
    constexpr auto kNoLimit = _e_game_limit::no_limit, kPotLimit = _e_game_limit::pot_limit;
    constexpr auto kNormal = _e_game_option::normal, kAllIn = _e_game_option::allin_or_fold;
    constexpr auto kGold = _e_currency::gold, kChips = _e_currency::poker_chip;
    static const std::vector<RingGame> games{
        {HO_NORMAL, "holdem", kNoLimit, kNormal, kGold, 6},
        {OM_NORMAL, "omaha", kPotLimit, kNormal, kGold, 6},
        {HO_SECOND, "holdem-chips", kNoLimit, kNormal, kChips, 6},
        {HO_AOF, "aof", kNoLimit, kAllIn, kGold, 4},
        {HO_AOF_SECOND, "aof-chips", kNoLimit, kAllIn, kChips, 4},
        {OM_SECOND, "omaha-chips", kPotLimit, kNormal, kChips, 6},
    };
    return games;
}

// The kind has to be in RingGames, as the result of the search is used unchecked.
const RingGame& GameOf(_e_si_no kind) { return *std::ranges::find(RingGames(), kind, &RingGame::kind); }

std::optional<uint32_t> OptionNumber(const RingGame& game, int seats, bool ante) {
    if (std::ranges::count(kSizes, seats) == 0) return {};
    // The usual size is written as 0. For a kind of value 3, nine seats give 39, or 10,039 with an
    // ante.
    return uint32_t(game.kind) * 10 + uint32_t(seats == game.usual_seats ? 0 : seats) +
           (ante ? kWithAnte : 0);
}

// Gives 116 options: 6 usual tables, 54 other combinations of size and ante, and 56 at the higher
// places in kStakes.
std::vector<P_Ring_Game_Option> RingGameOptions() {
    std::vector<P_Ring_Game_Option> options;
    for (const RingGame& game : RingGames()) options.push_back(MakeOption(game, game.usual_seats, false));
    for (const RingGame& game : RingGames()) {
        for (const int seats : kSizes) {
            if (seats != game.usual_seats) options.push_back(MakeOption(game, seats, false));
            options.push_back(MakeOption(game, seats, true));
        }
    }
    for (uint32_t stake = 1; stake < std::size(kStakes); ++stake)
        for (const RingGame& game : RingGames())
            for (const int seats : ListedSizes(game))
                options.push_back(MakeOption(game, seats, false, stake));
    return options;
}

std::vector<int> ListedSizes(const RingGame& game) {
    if (game.IsAllInOrFold()) return {2, 4};
    return game.limit == _e_game_limit::pot_limit ? std::vector{6, 9} : std::vector{2, 6, 9};
}

// Counts the lower stakes, because kStakes isn't sorted: "Harbour" stands first but has rank 2.
int StakeRank(const P_Ring_Game_Option& option) {
    const int64_t blind = StakeOf(option).small_blind;
    return int(std::ranges::count_if(kStakes, [&](const Stake& other) { return other.small_blind < blind; }));
}

std::string GroupName(const P_Ring_Game_Option& option) {
    return StakeOf(option).name + std::string(AnteOf(option) > 0 ? " Ante" : "");
}

int64_t AnteOf(const P_Ring_Game_Option& option) {
    // At a big blind of 20,000 the ante is 5,000.
    return option._gameOptionNo % kPerStake > kWithAnte ? option._bb / 4 : 0;
}

}  // namespace sandbox
