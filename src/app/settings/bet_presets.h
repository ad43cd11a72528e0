#pragma once

#include <array>
#include <string>
#include <string_view>

#include "net/packets/core/enumeration.h"

namespace app {

ENUM(PreFlopBetType, int, Min, BigBlind, Pot, Max)
ENUM(PostFlopBetType, int, Min, PotOneThird, PotOneSecond, PotTwoThird, PotThreeFourth, PercentOfPot, Pot,
     Max)
ENUM(BetSlideUnit, int, BigBlind, SmallBlind)

// What one quick-bet button proposes. The amount counts for one type only: big blinds for BigBlind, percent
// for PercentOfPot.
template <class Type>
struct BetPreset {
    Type type{};
    float amount = 0;
    friend bool operator==(const BetPreset&, const BetPreset&) = default;
};
using PreFlopBet = BetPreset<PreFlopBetType>;
using PostFlopBet = BetPreset<PostFlopBetType>;

// The four buttons of a kind of table, before and after the flop.
struct BetPresets {
    std::array<PreFlopBet, 4> pre_flop;
    std::array<PostFlopBet, 4> post_flop;
    friend bool operator==(const BetPresets&, const BetPresets&) = default;
};

// As the settings document has them: "Pot", "BigBlind:2.5", "PercentOfPot:50".
std::string GetPreFlopBetData(PreFlopBet bet);
std::string GetPostFlopBetData(PostFlopBet bet);
// False, with the preset as it was, when the text can't be understood.
bool LoadPreFlopBet(std::string_view text, PreFlopBet& bet);
bool LoadPostFlopBet(std::string_view text, PostFlopBet& bet, float most_percent);

}  // namespace app
