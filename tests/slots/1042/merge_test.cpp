// What extras may say of joined piñatas beyond what this server sends.
#include <gtest/gtest.h>

#include "slots/machines/1042/link_merge_1042.h"

namespace slots::machine1042 {
namespace {

TEST(LinkMerge1042Test, OnlyRectanglesJoin) {
    const struct {
        std::vector<int32> cells;
        std::optional<MergeSymbolInfo> info;
    } rows[] = {
        {{}, {}},
        {{3}, MergeSymbolInfo{3, 0, 1, 1}},
        {{1, 2, 6, 7}, MergeSymbolInfo{1, 0, 2, 2}},
        {{3, 4, 8, 9, 13, 14}, MergeSymbolInfo{3, 0, 2, 3}},
        {{0, 1}, MergeSymbolInfo{0, 0, 2, 1}},
        {{0, 1, 2, 3}, {}},
        {{0, 6}, {}},  // corner to corner
        {{0, 1, 5, 6, 10}, {}},
    };
    for (const auto& row : rows)
        EXPECT_EQ(LinkMerge1042::GetMergeSymbol(row.cells), row.info) << testing::PrintToString(row.cells);
    EXPECT_EQ(LinkMerge1042::GetMergeSymbolPos({5, 3}).size(), 0u);
    EXPECT_EQ(LinkMerge1042::GetMergeSymbolPos({5, 3, 198, 65, 1 << 20}).size(), 1u);
}

TEST(LinkMerge1042Test, ReadsPrizesAndSmallWinsInEitherOrder) {
    const std::vector<SymbolInfo> prizes{{21, 300}, {15, 10'000}};
    const auto small_first =
        LinkMerge1042::SetResultMerge({1, 2, 8, 19, 500, 198, 0, 2, 21, 300, 15, 10'000});
    ASSERT_EQ(small_first.size(), 2u);
    EXPECT_EQ(small_first[0].pos, std::vector<int32>{3});
    EXPECT_EQ(small_first[0].value, 500);
    EXPECT_EQ(small_first[1].symbolList, prizes);

    // The first one's look is all of theirs, and the small one is paid before them all the same.
    const auto large_first =
        LinkMerge1042::SetResultMerge({1, 2, 99, 1, 1, 21, 300, 396, 0, 1, 21, 50, 16, 19, 70});
    ASSERT_EQ(large_first.size(), 3u);
    EXPECT_EQ(large_first[0].value, 70);
    EXPECT_EQ(large_first[1].visualIndex, 1);
    EXPECT_EQ(large_first[2].visualIndex, 1);

    EXPECT_TRUE(LinkMerge1042::SetResultMerge({1, 2}).empty());
    EXPECT_EQ(LinkMerge1042::SetResultMerge({1, 2, 198, 0, 1'000, 21, 300}).size(), 1u);  // it breaks off
    EXPECT_EQ(LinkMerge1042::GetJackpotGrade(15), 1);
    EXPECT_EQ(LinkMerge1042::GetJackpotGrade(13), -1);
    EXPECT_EQ(LinkMerge1042::GetAvailableJackpots(4), 5);
    EXPECT_EQ(LinkMerge1042::GetAvailableJackpots(15), 9);
}

}  // namespace
}  // namespace slots::machine1042
