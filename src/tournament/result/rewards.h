// What a reward notice means, apart from how it is drawn.
#pragma once

#include <vector>

#include "engine/draw/sprite.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/tournament.h"

namespace tournament {

using packets::int32;
using packets::int64;

struct ResultReward {
    // In the order in which they are presented. Goods and coupons come with the tickets.
    enum class RewardPhase { None, Coin, Ticket, Frame, Achievement };

    RewardPhase phase{};
    std::string atlas, picture;
    std::string text;
};

struct ResultRewards {
    ResultRewards(const packets::P_TGM_Reward_NOTI& notice, bool isBounty);

    bool isMoneyIn = false;  // a place was paid; bounties alone don't count
    std::vector<ResultReward> list;
    // The money of the list is the sum of these two.
    int64 placePrize = 0;
    int64 bountyPrize = 0;
    bool inPokerChips = false;

    std::string MoneyText(int64 amount) const;  // "1,500 gold"
};

// How a change of place in a ranking is told.
struct RankMove {
    std::string text;
    engine::Color color;
    const char* arrow = nullptr;
};
RankMove MoveOf(int64 oldRank, int64 newRank);

}  // namespace tournament
