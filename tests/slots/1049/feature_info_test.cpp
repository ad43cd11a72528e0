#include "slots/machines/1049/feature_info.h"

#include <gtest/gtest.h>

namespace slots::machine1049 {
namespace {

constexpr size_t kNudge = 93, kPrizes = 99;

// The wilds are those of the tall reels: the first one's place on the strip decides the way.
TEST(FeatureInfoTest, ReadsHowFarAReelIsNudged) {
    const struct {
        const char* strip;
        int32 stop, nudge;
    } cases[] = {
        {"41,41,41,41,1,2,3,4", 6, 2},    // across the strip's end
        {"41,41,41,1,2,3,4,5", 0, -3},    // they begin in the top row
        {"41,41,41,41,41,41,1,2", 0, 0},  // all are seen already
        {"1,2,3,4,5,6,7,8", 0, 6},       {"", 0, 0}, {"1,41", -5, 0},
    };
    for (const auto& row : cases) {
        SpinData spin;
        spin.reels = {row.strip};
        spin.reel_stops = {row.stop};
        spin.extras.resize(kPrizes + 1);
        spin.extras[kNudge] = 1;
        SlotMachineInfo info(5, 4, {}, {});
        info.SetData(spin, 1, 5, FeatureInfo1049::TALL_ROWS, false);
        FeatureInfo1049 feature;
        feature.Update(info);
        EXPECT_EQ(feature.GetNudgeCount(0), row.nudge) << row.strip;
        EXPECT_EQ(feature.GetNudgeCount(9), 0);
    }
}

TEST(FeatureInfoTest, ReadsWhatSafesHold) {
    const struct {
        VaultBonusType type;
        int64 value;
        const char* text;
        int64 origin;
    } cases[] = {
        {VaultBonusType::Grand, 4, "G", 0},      {VaultBonusType::Grand, 0, "D", 4},
        {VaultBonusType::Mini, 0, "I", 3},       {VaultBonusType::Mini, 4, "", 0},  // it has four letters
        {VaultBonusType::ExtraSpin, 3, "+3", 3},
    };
    SlotMachineInfo info(5, 4, {}, {});
    info.extras.resize(kPrizes + 1);
    for (const auto& row : cases) info.extras.insert(info.extras.end(), {int64(row.type), row.value});
    info.extras[kPrizes] = 1'000;  // more than there are
    FeatureInfo1049 feature;
    feature.Update(info);
    ASSERT_EQ(feature.bonusVaultSymbolInfoList.size(), std::size(cases));
    for (size_t i = 0; i < std::size(cases); ++i) {
        EXPECT_EQ(feature.bonusVaultSymbolInfoList[i].value, cases[i].text);
        EXPECT_EQ(feature.bonusVaultSymbolInfoList[i].origin, cases[i].origin);
    }
}

}  // namespace
}  // namespace slots::machine1049
