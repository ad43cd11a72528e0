/*
 * Gives FindPaytableRow three symbol ids at a time and compares the row it finds, where -1 means
 * that no row fits.
 */
#include <gtest/gtest.h>

#include "slots/machines/1051/mini_slot_feature_1051.h"

namespace slots::machine1051 {
namespace {

TEST(RoomsTest, FindTheLineOfThePayTable) {
    // Two 29s find row 4 beside a 30, but row 5 around a 0.
    const struct {
        std::vector<std::string> ids;
        int32 row;
    } cases[] = {
        {{"26", "0", "27"}, 0},  {{"26", "26", "0"}, 1}, {{"0", "0", "0"}, 7},
        {{"29", "29", "30"}, 4}, {{"29", "0", "29"}, 5}, {{"26", "29", "26"}, -1},
    };
    for (const auto& row : cases)
        EXPECT_EQ(MiniSlotFeature1051::FindPaytableRow(row.ids), row.row) << row.ids[0] << row.ids[1];
}

}  // namespace
}  // namespace slots::machine1051
