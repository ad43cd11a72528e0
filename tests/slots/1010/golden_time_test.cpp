#include "slots/machines/1010/golden_time.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace slots::machine1010 {
namespace {

constexpr int64 kMinute = 60'000;

TEST(GoldenTimeTest, PhasesAndLimitsOfTheHour) {
    engine::World world;
    auto& time = world.ServiceRoot().AddChild("time").Add<GoldenTime1010>();
    struct {
        int64 at;
        GoldenMode mode;
        const char* text;
        int64 after;  // an alarm clock and then another one of the same spin
    } const cases[] = {
        {39 * kMinute + 30'000, GoldenMode::Normal, "39:30", 40 * kMinute},  // not into the next phase
        {40 * kMinute, GoldenMode::Golden, "40:00", 42 * kMinute},
        {49 * kMinute + 59'000, GoldenMode::Golden, "49:59", 50 * kMinute},
        {59 * kMinute + 30'000, GoldenMode::Super, "59:30", 90'000},  // into the next hour
        {60 * kMinute, GoldenMode::Normal, "00:00", 2 * kMinute},
    };
    for (const auto& row : cases) {
        time.Init(row.at, 0.1f);
        EXPECT_EQ(time.GetCurrentMode(), row.mode) << row.text;
        EXPECT_EQ(time.GetTimeString(), row.text);
        time.AddScatterTime(kMinute);
        EXPECT_EQ(time.MilliSeconds(), row.at) << "it is paused";
        time.Resume();
        time.AddScatterTime(kMinute);
        time.AddScatterTime(kMinute);
        EXPECT_EQ(time.MilliSeconds(), row.after) << row.text;
    }
    time.Init(0, 0.1f);
    time.Resume();
    for (int frame = 0; frame < 150; ++frame) world.Step(0.07);  // each wait takes two of them
    EXPECT_NEAR(double(time.MilliSeconds()), 10'500, 150);
}

}  // namespace
}  // namespace slots::machine1010
