/*
 * Calls the static tracking methods and compares the names of the attribution events that come
 * out, in their order. The fixture starts the SDK without signing in and drops the events of the
 * start, so a test begins with an empty list. Asking for the events also empties the list, so a
 * later question in the same test covers only the calls since then.
 */
#include "platform_sdk/services/tracking_manager.h"
#include "tests/net/session/recording_host.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Tracking = TrackingManager;

class TrackingTest : public SdkTest {
protected:
    TrackingTest() {
        Start();
        attribution.events.clear();
    }
    // The events since the last question.
    std::vector<std::string> Events() { return std::exchange(attribution.events, {}); }
    // The log of the last event.
    std::string Log() {
        // The log request may still be on its way, so time passes first. back() needs at least one
        // request to that address.
        world.StepFor(1);
        return Requests("/log/game").back().body;
    }

    session::RecordingHost host;
};

TEST_F(TrackingTest, RegistrationsCountOnceAndEach) {
    Tracking::Tracking_Complete_Registration("GUEST - 1");
    Tracking::Tracking_Complete_Registration("GUEST - 2");
    // The first call gives three names, the second only "Registration_" again.
    EXPECT_THAT(Events(), ElementsAre("fb_mobile_complete_registration", "Complete_Registration",
                                      "Registration_", "Registration_"));
    EXPECT_THAT(Log(), HasSubstr("GUEST - 2"));
}

TEST_F(TrackingTest, EachPlayerHasAFirstTime) {
    Tracking::Traking_ring_game_first();
    Tracking::Traking_ring_game_first();
    Tracking::Tracking_first_allin_or_allin();
    Tracking::Tracking_first_allin_or_allin();
    EXPECT_THAT(Events(), ElementsAre("ring_game_first", "first_allin", "allin_"));
    // A new number makes the first time count again. This one doesn't fit into 32 bits, so the log
    // below also shows that it isn't cut.
    host.facts.user_number = 8'000'000'000;
    Tracking::Traking_ring_game_first();
    EXPECT_THAT(Events(), ElementsAre("ring_game_first"));
    EXPECT_THAT(Log(), HasSubstr(R"(\"user_id\":8000000000)"));
}

TEST_F(TrackingTest, TheThirdTimeCounts) {
    for (int i = 0; i < 2; ++i) Tracking::Tracking_Ringgame_play3("");
    Tracking::Tracking_Freeroll_play3();
    EXPECT_THAT(Events(), IsEmpty());
    // Two ring games and one freeroll are three calls but no event, so the two kinds are counted
    // apart. These five are the third to the seventh ring game, and only the third is reported.
    for (int i = 0; i < 5; ++i) Tracking::Tracking_Ringgame_play3("");
    EXPECT_THAT(Events(), ElementsAre("ringgame_play3"));
}

TEST_F(TrackingTest, OnlySomeLevelsAreNews) {
    // Levels 25 and 30 are passed as well and give nothing.
    for (int level = 0; level <= 30; ++level) Tracking::Tracking_levelup(level);
    EXPECT_THAT(Events(), ElementsAre("level_5", "level_10", "level_15", "level_20"));
}

}  // namespace
}  // namespace orvane
