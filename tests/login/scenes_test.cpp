/*
 * Drives the scene manager through the running game: a guest sign-in leads to the lobby, and from
 * there the tests ask for scenes, suspend the game or fade the screen. The scene manager is a
 * singleton, so requests made by a test and those made by the game meet in the same object.
 */
#include "login/scene_manager.h"

#include "app/account/account_manager.h"
#include "net/session/network_manager.h"
#include "tests/login/login_test.h"

namespace app {
namespace {

using ui::SceneType;

TEST_F(LoginTest, OneChangeOfScenesAtATime) {
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    const auto scenes = SceneManager::Instance();
    std::vector<int> machines;
    scenes->SlotOpened.Add(scenes.Get(), [&](int machine) { machines.push_back(machine); });
    // The three requests come without a frame between them, so the first is still under way when
    // the others arrive. Both are dropped, not queued: machine 7 alone is opened.
    scenes->ChangeSlotScene(7, 1);
    scenes->ChangeSlotScene(8, 0);
    scenes->ChangeScene(SceneType::Lobby);
    EXPECT_TRUE(run->ComesTo(SceneType::Slot));
    run->Wait(1);
    EXPECT_EQ(run->world.SceneName(), "SlotScene");
    EXPECT_THAT(machines, testing::ElementsAre(7));
    EXPECT_EQ(scenes->mSlotId, 7);

    scenes->ChangeScene(SceneType::Lobby);
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));

    scenes->ChangeSlotScene(9, 0);
    scenes->ChangeScene(SceneType::Intro);
    EXPECT_TRUE(run->ComesTo(SceneType::Intro)) << "who is signed out on the way there";
}

// After more than five minutes in the background the player logs in anew, also if the link was lost
// meanwhile.
TEST_F(LoginTest, ALongPauseEndsInTheIntro) {
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    const auto pause = [&](int seconds) {
        run->world.Suspend();
        // A tick is 100 nanoseconds, so 300 seconds are 3'000'000'000 ticks, more than a 32-bit
        // int holds; hence the ll.
        run->world.clock.SetUtcTicks(run->world.clock.UtcTicks() + seconds * 10'000'000ll);
        run->world.Resume();
        run->Wait(0.3);
    };
    pause(300);
    EXPECT_EQ(SceneManager::Instance()->GetCurrentSceneType(), SceneType::Lobby);
    pause(301);
    EXPECT_EQ(SceneManager::Instance()->GetCurrentSceneType(), SceneType::Intro);
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));

    run->world.Suspend();
    Scenario("drop links");
    for (int i = 0; i < 60; ++i) run->Frame();  // time stands still for the game
    run->world.clock.SetUtcTicks(run->world.clock.UtcTicks() + 400 * 10'000'000ll);
    run->world.Resume();
    EXPECT_TRUE(run->ComesTo(SceneType::Intro));
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));
}

TEST_F(LoginTest, TheScreenFadesToBlackAndBack) {
    const auto scenes = SceneManager::Instance();
    int done = 0;
    // The fade out ends between 1.1 and 1.3 seconds, the fade in within 0.6.
    scenes->FadeOut([&] { ++done; });
    run->Wait(1.1);
    EXPECT_EQ(done, 0);
    run->Wait(0.2);
    EXPECT_EQ(done, 1);
    scenes->FadeIn([&] { ++done; });
    run->Wait(0.6);
    EXPECT_EQ(done, 2);
}

}  // namespace
}  // namespace app
