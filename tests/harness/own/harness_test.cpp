/*
 * Checks the harness itself: a logged error fails a test unless it is expected, the same seed and
 * steps give the same run, and the way to the home page logs no warning.
 */
#include <gtest/gtest-spi.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "sandbox/server/world.h"
#include "tests/harness/play_test.h"

namespace harness {
namespace {

TEST(Log, AnErrorFailsTheTestUnlessItIsExpected) {
    EXPECT_NONFATAL_FAILURE(engine::RunGuarded("a handler", [] { throw std::runtime_error("swallowed"); }),
                            "swallowed");
    ExpectError("announced");
    engine::LogError("this one is announced");
    EXPECT_NONFATAL_FAILURE(engine::LogError("this one isn't"), "this one isn't");
}

// In which frame the link was up, and what the screen looks like in the end.
std::pair<std::string, std::string> TroubledVisit() {
    Playthrough play("harness", 5);
    std::string frames;
    play.EnterLobby();
    // Set only after EnterLobby, since Player() throws until somebody has logged in. Wait(40) then
    // adds 2400 digits, one for each frame.
    play.after_each_frame = [&] { frames += play.Player().lobby ? '1' : '0'; };
    play.Scenario("link late 0.3\ndrop links\nafter 20 link normal\nafter 25 drop links");
    play.Wait(40);
    return {frames, engine::ReadFile(play.Shot("troubled")).value()};
}

TEST(Playthrough, RepeatsExactly) {
    const auto first = TroubledVisit(), second = TroubledVisit();
    // Two visits that never got their link back would match as well and prove little.
    EXPECT_NE(first.first.find("01"), std::string::npos) << "the link never came back";
    EXPECT_EQ(first.first, second.first);
    // Compared outside EXPECT_EQ, so that a failure doesn't print the bytes of two PNG files.
    EXPECT_TRUE(first.second == second.second) << "the pictures differ";
}

class Start : public PlayTest {};

TEST_F(Start, WarnsOfNothing) {
    const auto listening = engine::ListenToLog([](const engine::LogEvent& event) {
        if (event.kind == engine::LogKind::Warning) ADD_FAILURE() << event.text;
    });
    EnterLobby();
}

}  // namespace
}  // namespace harness
