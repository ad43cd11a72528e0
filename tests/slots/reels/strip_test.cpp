/*
 * Checks the circular strip of symbol ids and the search for the place where a wanted result can
 * be shown. A strip counts from the lowest row upwards while a result is listed from the top down,
 * so matches are made in reverse. If a result isn't on the strip, the helper adds it at the end,
 * and ForgetResults takes such additions off again.
 */
#include "engine/base/log.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/reel_strip_helper.h"

namespace slots {
namespace {

ReelStrip StripOf(const std::vector<std::string>& ids) {
    ReelStrip strip;
    strip.Setup(ids);
    return strip;
}

TEST(ReelStrip, IsACircle) {
    const ReelStrip strip = StripOf({"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"});
    // Negative indexes count back from the end. -10 is the edge case: it must give 0 and not 10,
    // which would lie outside.
    for (const auto& [index, valid] : std::map<int32, int32>{{10, 0}, {23, 3}, {-1, 9}, {-10, 0}, {-11, 9}})
        EXPECT_EQ(strip.GetValidIndex(index), valid) << index;
    EXPECT_EQ(ReelStrip().GetID(5), "");
}

TEST(ReelStrip, TakesTheNextStripWhenTold) {
    ReelStrip strip = StripOf({"1", "", "2"});
    strip.SetValue(0, "500");
    strip.SetNextData({"7", "8", "9"});
    // The empty id was dropped by Setup, and the waiting strip doesn't show yet.
    EXPECT_EQ(strip.GetStripString(), "1, 2");
    strip.ConsumeNextData();
    EXPECT_EQ(strip.GetStripString(), "7, 8, 9");
    // Values belong to the strip they were set on and go with it.
    EXPECT_EQ(strip.GetValue(0), "");
    EXPECT_FALSE(strip.HasNextData());
    EXPECT_EQ(strip.ChangedCount(), 1);
}

TEST(ReelStripHelper, FindsResultsFromTheTopDown) {
    struct Case {
        std::vector<std::string> strip, result;
        std::set<int32> places;
    };
    const Case cases[] = {
        {{"1", "2", "3", "1", "2", "3"}, {"3", "2"}, {1, 4}},
        {{"5", "1", "2", "4"}, {"5", "4"}, {3}},    // across the end
        {{"6", "6", "6", "1"}, {"6", "6"}, {0}},    // matches don't overlap
        {{"1", "1", "2", "5"}, {"2", "1"}, {1}},    // after a match that broke off
        {{"1", "2", "11", "3"}, {"12", "2"}, {1}},  // by a replacement
    };
    for (const Case& c : cases) {
        ReelStripHelper helper;
        helper.AddConvertReplaceID("12", "11");
        ReelStrip strip = StripOf(c.strip);
        std::set<int32> found;
        // Where several places fit, the choice varies from call to call, so repeated searches are
        // needed to gather them all.
        for (int i = 0; i < 40; ++i)
            found.insert(strip.GetValidIndex(helper.FindStopIndexOnReelStrip(strip, c.result)));
        EXPECT_EQ(found, c.places) << strip.GetStripString();
    }
}

TEST(ReelStripHelper, MakesRoomForWhatTheStripLacksAndStaysBounded) {
    ReelStripHelper helper;
    ReelStrip strip = StripOf(std::vector<std::string>(20, "1"));
    EXPECT_EQ(helper.FindStopIndexOnReelStrip(strip, {"9", "8", "7"}), 20);
    // The three missing ids are added behind the 20 items, lowest row first, which turns 9, 8, 7
    // into 7, 8, 9.
    EXPECT_EQ(strip.GetID(20) + strip.GetID(21) + strip.GetID(22), "789");
    engine::SetLogWritten(false);
    for (int i = 0; i < 10'000; ++i) {
        // No strip here has an x, so each round has to add its result anew.
        const std::vector<std::string> result{std::to_string(i), "x", std::to_string(i + 1)};
        strip.ForgetResults();  // as each start does
        const int32 place = helper.FindStopIndexOnReelStrip(strip, result);
        ASSERT_EQ(strip.GetID(place), result[2]);
        ASSERT_EQ(strip.GetID(place + 2), result[0]);
    }
    engine::SetLogWritten(true);
    // 20 items and the latest result; without forgetting, the strip would have grown by three each
    // round.
    EXPECT_EQ(strip.Length(), 23);
    strip.ForgetResults();
    EXPECT_EQ(strip.Length(), 20);
    ReelStrip empty;
    EXPECT_EQ(empty.GetID(helper.FindStopIndexOnReelStrip(empty, {"2", "1"})), "1");
}

}  // namespace
}  // namespace slots
