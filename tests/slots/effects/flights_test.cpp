/*
 * Builds moving effects from small XML layouts, steps a simulated clock and checks where things
 * are and how often their callbacks came. Time passes only through StepFor and Step, so the
 * moments to look at follow from the durations in the layouts. The staged effect and the wheel are
 * also switched off midway, and must still tell whoever waits for them.
 */
#include "slots/framework/effects/flights/flights.h"
#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/effects/flights/movable_effect.h"
#include "slots/framework/effects/flights/transform_moving.h"
#include "slots/framework/effects/wheel/wheel.h"
#include "slots/framework/effects/wheel/zoom_effector.h"

namespace slots {
namespace {

using engine::Vec2;

class MovingEffectsTest : public testing::Test, protected engine::TestScreen {
protected:
    // The root element of xml has to carry a T, as the pointer found is dereferenced at once. Each
    // call writes the same file, so earlier layouts are forgotten before the new one is built.
    template <class T>
    T& Build(const std::string& xml) {
        engine::WriteFile(folder.Path() / "TestMoving.xml", xml);
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();
        return *engine::Layouts::Build("TestMoving", canvas)->Get<T>();
    }
    engine::TempFolder folder;
};

TEST_F(MovingEffectsTest, AFlightArrivesInTimeAndAtItsPlace) {
    CurveMovement& coin = Build<CurveMovement>(
        "<CurveMovement size='20' duration='0.6' timeScale='2' resetTimeScaleOnComplete='true'/>");
    const Vec2 from = coin.GetObject().WorldPosition(), to = from + Vec2{300, 100};
    int arrived = 0;
    coin.Move(to, [&] { arrived++; });
    // At timeScale 2 the 0.6 seconds take 0.3, so this is half time. The distance from the middle
    // of the straight way shows how far the path bends. The next 0.2 seconds go past the end,
    // where the time scale returns to 1.
    world.StepFor(0.15);
    const Vec2 half = coin.GetObject().WorldPosition() - (from + to) * 0.5f;
    EXPECT_GT(half.Length(), 5);  // in an arc
    EXPECT_LT(half.Length(), 200);
    world.StepFor(0.2);
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(coin.timeScale, 1);
    EXPECT_LT((coin.GetObject().WorldPosition() - to).Length(), 0.5f);
}

TEST_F(MovingEffectsTest, ManyFlyAtOnce) {
    Flights& coins =
        Build<Flights>("<Flights><CurveMovement name='prefab' size='20' duration='0.5'/></Flights>");
    int arrived = 0;
    for (int round = 0; round < 3; ++round) {
        for (int i = 0; i < 4; ++i) coins.Fly({0, 0}, {100, float(i)}, [&] { arrived++; });
        // Each round's 0.5 second flights are over within the 0.7 seconds stepped, so the count is
        // 4 again and doesn't add up to 8 or 12.
        EXPECT_EQ(coins.InTheAir(), 4);
        world.StepFor(0.7);
    }
    EXPECT_EQ(arrived, 12);
    EXPECT_EQ(coins.InTheAir(), 0);
    coins.Fly({0, 0}, {100, 0}, [&] { arrived++; });
    coins.GetObject().SetActive(false);
    // Checked without a step in between: switching the object off ends its flights at once.
    EXPECT_EQ(coins.InTheAir(), 0);
}

TEST_F(MovingEffectsTest, AnEffectStartsFliesAndEnds) {
    MovableEffect& effect = Build<MovableEffect>(
        "<MovableEffect><MovableEffectPreset startDelay='0.2' moveDelay='0.1' endDuration='0.5'>"
        "<CurveMovement name='movableEffect' duration='0.6'/><Node "
        "name='endEffect'/></MovableEffectPreset></MovableEffect>");
    effect.SetMovementSpeed(2, true);
    EXPECT_NEAR(effect.GetPreset()->TotalDuration(), 1.2f, 0.001f);
    std::vector<MovableEffect::State> states;
    int complete = 0;
    const auto play = [&] {
        return effect.Play(
            {.to = {50, 50}}, [&] { complete++; }, [&](MovableEffect::State s) { states.push_back(s); });
    };
    EXPECT_TRUE(play());
    // A second Play is refused while the first one runs, and its callbacks are not taken on:
    // complete is only 1 at the end.
    EXPECT_FALSE(play());
    // One second into a total of 1.2, the end effect is showing but completion is still to come.
    // The next 0.25 seconds go past it.
    world.StepFor(1);
    EXPECT_EQ(complete, 0);
    EXPECT_EQ(states.size(), 3u);
    EXPECT_TRUE(effect.GetPreset()->endEffect->Active());
    world.StepFor(0.25);
    EXPECT_EQ(complete, 1);
    EXPECT_FALSE(effect.GetPreset()->endEffect->Active());
    EXPECT_TRUE(play());
    effect.GetObject().SetActive(false);  // reports completion as well
    EXPECT_EQ(complete, 2);
}

TEST_F(MovingEffectsTest, TheWheelStopsOnItsSector) {
    for (const char* direction : {"Left", "Right"}) {
        slots::Wheel& wheel = Build<slots::Wheel>("<Wheel size='400' items='0.5,3,1,1' direction='" +
                                                  std::string(direction) + "'/>");
        EXPECT_NEAR(wheel.Items()[0].startAngle, -120, 0.01f);
        // The 0.5 counts as a whole part: 3 of 1 + 3 + 1 + 1 parts is 180 degrees, whereas 3 of
        // 5.5 would be about 196.
        EXPECT_NEAR(wheel.Items()[1].endAngle - wheel.Items()[1].startAngle, 180, 0.01f);
        EXPECT_NEAR(wheel.PointerAngle(0), 360, 0.01f);
        // There are four sectors, so 9 stands for one out of range and must end on the last, 3.
        // The wheel isn't rebuilt in between, so each spin starts from where the one before it
        // stopped.
        for (const int32 sector : {2, 0, 9}) {
            int stopped = 0;
            wheel.Spin(2);
            world.StepFor(2);
            EXPECT_NEAR(wheel.CurrentSpeed(), 800, 0.1f);
            wheel.Stop(sector, [&] { stopped++; });
            wheel.Spin(0.1f);               // too late
            for (int i = 0; i < 60; ++i) {  // slows down without a halt before its last turns
                const float before = wheel.GetObject().Rotation();
                world.Step(1.0 / 60);
                EXPECT_GT(std::abs(wheel.GetObject().Rotation() - before), 2) << i;
            }
            world.StepFor(3);
            EXPECT_EQ(stopped, 1);
            // The remainder drops whole turns and lies between -180 and 180, so a wheel at 1080
            // matches a pointer angle of 360.
            const float off =
                std::remainder(wheel.GetObject().Rotation() - wheel.PointerAngle(std::min(sector, 3)), 360.f);
            EXPECT_NEAR(off, 0, 0.1f) << direction << " " << sector;
        }
        bool stopped = false;
        wheel.Spin(1);
        world.StepFor(0.2);
        wheel.Stop(2, [&] { stopped = true; });
        // No time is stepped after this: the callback must have come and the wheel must stand on
        // sector 2 right away.
        wheel.GetObject().SetActive(false);  // whoever waits for it goes on
        EXPECT_TRUE(stopped);
        EXPECT_NEAR(std::remainder(wheel.GetObject().Rotation() - wheel.PointerAngle(2), 360.f), 0, 0.1f);
    }
}

TEST_F(MovingEffectsTest, TheSceneComesCloserAndGoesBack) {
    // The targets take part by their ratios: aiming 100 to the right moves the front one by 100
    // and the back one by 50, and they grow by 0.2 and 0.1. No target has index 7, and the zoom
    // must work all the same.
    ZoomEffector& zoom = Build<ZoomEffector>(
        "<ZoomEffector zoomInDuration='0.2' zoomOutDuration='0.2' ratios='1,0.5' baseIndex='7'>"
        "<Node name='targets'/><Node name='targets'/></ZoomEffector>");
    world.StepFor(0.1);
    engine::Object &front = zoom.GetObject().Child(0), &back = zoom.GetObject().Child(1);
    const Vec2 middle = front.WorldPosition();
    zoom.Play(middle + Vec2{100, 0});
    world.StepFor(0.3);
    EXPECT_NEAR(front.WorldPosition().x, middle.x - 100, 0.5f);
    EXPECT_NEAR(back.WorldPosition().x, middle.x - 50, 0.5f);
    EXPECT_NEAR(front.Scale().x, 1.2f, 0.01f);
    EXPECT_NEAR(back.Scale().x, 1.1f, 0.01f);
    zoom.Stop();
    world.StepFor(0.3);
    EXPECT_NEAR(front.WorldPosition().x, middle.x, 0.5f);
    EXPECT_NEAR(front.Scale().x, 1, 0.01f);

    TransformMoving& moving = Build<TransformMoving>(
        "<TransformMoving><CameraMoveInfo triggerID='In' movePos='30 40' moveDuration='0.1' scaleTo='2' "
        "scaleDuration='0.1'/>"
        "</TransformMoving>");
    // No entry has this trigger, so it must do nothing and not get in the way of "In".
    moving.Play("Out");
    moving.Play("In");
    world.StepFor(0.2);
    EXPECT_EQ(moving.GetObject().LocalPosition(), (Vec2{30, 40}));
    EXPECT_EQ(moving.GetObject().Scale(), (Vec2{2, 2}));
}

}  // namespace
}  // namespace slots
