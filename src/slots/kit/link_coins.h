#pragma once

#include <string>
#include <vector>

#include "slots/kit/link_grid.h"

namespace slots {

class SlotMachineInfo;

// One coin of a link.
struct LinkCoin {
    int32 respin = 0;    // that brings it; 0: the spin that starts the link, -1: the grand jackpot
    int32 cell = 0;      // the grand jackpot has none
    int64 coins = 0;     // what it is worth
    int32 jackpot = -1;  // 0 grand, 1 major, 2 minor, 3 mini
    std::string text;    // what it shows

    bool IsJackpot() const { return jackpot >= 0; }
};

// The coins of a result, for machines whose server sends a whole link with the spin that starts it: four
// extras for each coin, which are its respin, its cell, its value in total bets, and its jackpot or -1. A
// jackpot's value is in coins. An empty item ends the list.
class LinkCoins {
public:
    void Read(const SlotMachineInfo& info);
    void Clear() { coins.clear(); }
    void Move(int32 from, int32 to);  // a coin that the grid has elsewhere

    const std::vector<LinkCoin>& All() const { return coins; }
    const LinkCoin* On(int64 cell) const;  // null: none
    const LinkCoin* Grand() const;
    bool HasJackpot() const;
    bool HasRespins() const;                       // else a grand jackpot is won at once
    LinkGrid::Landing LandIn(int32 respin) const;  // for the grid

    // --- On strips, coins show any value. Those that stop keep theirs, also for a player who comes back.
    void Decorate(ReelGroup& group, int64 totalBet) const;
    void SetStopValues(ReelGroup& group, const SlotMachineInfo& info) const;
    void SetStandingValues(ReelGroup& group, const SlotMachineInfo& info) const;  // of reels at rest
    std::string AnyText(int64 totalBet) const;

    struct Chance {
        int32 weight;
        std::string value;  // total bets, or a jackpot's name
    };
    std::vector<Chance> chances{{10, "major"}, {20, "minor"}, {30, "mini"}, {40, "5"},
                                {45, "4"},     {50, "3"},     {50, "2"},    {55, "1"}};
    std::string symbol = "10";
    int32 firstExtra = 0;

private:
    std::string TextFor(int64 roll, int64 totalBet) const;
    void SetValues(ReelGroup& group, const SlotMachineInfo& info,
                   const std::function<int32(int32 reel)>& stopOf) const;

    std::vector<LinkCoin> coins;
};

}  // namespace slots
