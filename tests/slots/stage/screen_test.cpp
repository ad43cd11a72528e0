/*
 * Tests how a machine gets the screen orientation it needs and how layouts follow it. A scripted
 * phone records what is asked for and turns when a test says so, while a coroutine waits for
 * landscape and sets a flag when it gets through. The last test compares the orientation in the
 * machines' content with the one in the sandbox server's table.
 */
#include "engine/anim/property.h"
#include "engine/platform/scripted.h"
#include "engine/ui/testing.h"
#include "sandbox/slots/machine.h"
#include "slots/framework/stage/screen/screen_system.h"
#include "slots/host/play/slot_game_asset.h"

namespace slots {
namespace {

using Orientation = engine::Screen::Orientation;

class ScreenTest : public testing::Test, protected engine::TestScreen {
protected:
    // The flag is set after the wait ends, so it tells whether a machine would still be held up.
    engine::Routine Turn() {
        co_await ScreenSystem::SetLandscape();
        turned = true;
    }

    engine::ScriptedScreen phone;
    bool turned = false;
};

TEST_F(ScreenTest, AMachineWaitsForAPhoneThatTurnsLate) {
    canvas.Add<engine::Widget>().Start(Turn());
    world.StepFor(0.3);
    EXPECT_EQ(phone.wanted, Orientation::Landscape);
    EXPECT_FALSE(turned);
    // The request alone isn't enough: the wait ends once the phone really lies on its side.
    phone.held = Orientation::Landscape;
    world.StepFor(0.1);
    EXPECT_TRUE(turned);
    EXPECT_TRUE(ScreenSystem::IsLandscape());
}

TEST_F(ScreenTest, AMachineOpensOnAPhoneThatCantTurn) {
    canvas.Add<engine::Widget>().Start(Turn());
    // The phone never turns here, so the wait must run out by itself. It lasts longer than the 0.3
    // seconds of the test above and less than 1.2.
    world.StepFor(1.2);
    EXPECT_TRUE(turned);
}

TEST_F(ScreenTest, WhatStandsElsewhereOnLyingScreens) {
    // Created inactive, so the landscape position is set before the component first becomes
    // active.
    engine::Object& object = canvas.AddChild("object", false);
    object.SetAnchoredPosition({0, 10});
    object.Add<ScreenOrienationTransform>();
    engine::SetTextSetting(object, "anchoredPosL", "30 40");
    object.SetActive(true);
    // The order checks the way there and back, and a square screen counts as lying.
    for (const auto& [size, place] : {std::pair{engine::Vec2{1280, 720}, engine::Vec2{30, 40}},
                                      {{720, 1280}, {0, 10}}, {{900, 900}, {30, 40}}}) {
        world.SetScreenSize(size);
        world.Step(0.1);
        EXPECT_EQ(object.AnchoredPosition(), place) << size.x << " x " << size.y;
    }
}

// The server has the screen turned before the client reads the machine's content.
TEST(MachinesTest, ServerAndContentAgreeWhichMachinesLie) {
    for (const auto& [number, machine] : sandbox::slots::AllMachines()) {
        SlotGameAsset::Initialize(std::to_string(number));
        // Both sides are yes or no answers, so a machine that is upright on one side only fails
        // under its number.
        EXPECT_EQ(SlotGameAsset::slotPreset->orientation == SlotOrientationType::Portrait, machine.upright)
            << number;
    }
    SlotGameAsset::Release();
}

}  // namespace
}  // namespace slots
