// Extras of every length, and who draws in whom: the common test sees only what this server sends.
#include <gtest/gtest.h>

#include "slots/machines/1028/spin_extras_1028.h"

namespace slots::machine1028 {
namespace {

using Type = SpinExtras1028::FeatureType;

TEST(SpinExtras1028Test, ReadsWhatThereIs) {
    // The first number is the level, the third the type; an unknown type such as 7 gives None.
    // Nudges are pairs, one for each reel: (1, 2) on reel 1 gives -2 and (2, 1) on reel 2 gives
    // +1. With type 5 the picks follow after five such pairs. Link records have four numbers, and
    // an incomplete pair or record at the end is dropped.
    const struct {
        std::vector<int64> extras;
        int32 level;
        Type type;
        std::vector<NudgeData> nudges;
        std::deque<int64> picks;
        int32 coins;
    } rows[] = {
        {{}, 0, Type::None, {}, {}, 0},
        {{3, 1500, 1, 0, 0, 1, 2, 2, 1, 0, 0, 0, 0}, 3, Type::Nudge, {{1, -2}, {2, 1}}, {}, 0},
        {{2, 100, 7}, 2, Type::None, {}, {}, 0},
        {{6, 0, 4, 2, 0, 1, 2, 2}, 6, Type::PotBonus, {}, {2, 0, 1, 2, 2}, 0},
        {{6, 0, 5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3, 3, 1, 3}, 6, Type::NudgeAndPotBonus, {}, {3, 3, 1, 3}, 0},
        {{0, 0, 2, 0, 12, 7, 500, 1, 13, 3, 0}, 0, Type::Link, {}, {}, 2},
        {{0, 0, 1, 1, 1, 9}, 0, Type::Nudge, {{0, -1}}, {}, 0},
        {{0, 0, 2, 0, 12, 15, 500, 0, 11, 3, 1, 0, 12}, 0, Type::Link, {}, {}, 0},  // no cell, no coin, half
                                                                                    // a record
    };
    // New objects for each row, so nothing read from one row can show up in the next.
    for (const auto& row : rows) {
        SpinExtras1028 features;
        CoinManager1028 coins;
        features.ProcessingExtras(row.extras, 5, coins);
        SCOPED_TRACE(testing::PrintToString(row.extras));
        EXPECT_EQ(features.PotLevel, row.level);
        EXPECT_EQ(features.featureType, row.type);
        EXPECT_EQ(features.nudgeDataList, row.nudges);
        EXPECT_EQ(features.potBonusPickQueue, row.picks);
        EXPECT_EQ(coins.GetCount(), row.coins);
    }
}

// The coin at 14 is added last and goes to none of the lanterns. The one at 2 takes the BN1 and
// BN2 coins before it but not its BN3 neighbour at 9, which takes 2 in turn.
TEST(CoinManager1028Test, LanternsDrawInWhatTheirKindMay) {
    CoinManager1028 coins;
    coins.AddLinkData(0, BN1, 5, 100);
    coins.AddLinkData(0, BN1, 1, 200);
    coins.AddLinkData(1, BN2, 0, 300);
    coins.AddLinkData(2, BN3, 2, 600);
    coins.AddLinkData(2, BN3, 9, 1'200);
    coins.AddLinkData(3, BN1, 14, 50);
    // The cell must hold a coin, as the result of the lookup is dereferenced.
    const auto cells = [&](int32 lantern) {
        std::vector<int32> absorbed;
        for (const CoinInfo& info : coins.AbsorbedBy(*coins.GetCoinInfoByPos(lantern)))
            absorbed.push_back(info.pos);
        return absorbed;
    };
    EXPECT_EQ(cells(0), (std::vector<int32>{5, 1}));
    EXPECT_EQ(cells(2), (std::vector<int32>{5, 1, 0}));
    EXPECT_EQ(cells(9), (std::vector<int32>{5, 1, 0, 2}));
}

}  // namespace
}  // namespace slots::machine1028
