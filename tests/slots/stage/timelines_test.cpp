/*
 * Builds small animated layouts from clip and layout text, steps a simulated world by exact times
 * and compares node positions and playing states with values worked out from the clips. The
 * timeline cases go through one fixture, which registers the clips before it builds the layout
 * that names them. The two resolution cases need no clips: one sorts screen sizes into shapes, the
 * other moves an object as the screen changes shape.
 */
#include "engine/anim/animation_set.h"
#include "engine/anim/property.h"
#include "slots/framework/stage/screen/resolution.h"
#include "slots/framework/stage/timelines/skeleton_player.h"
#include "slots/framework/stage/timelines/timeline_player.h"
#include "tests/slots/stage/stage_test.h"

namespace slots {

// The names are also the names of the clips, and the one between Base and Free is found as
// BaseFree. The test gives FreeBase no clip.
ENUM(ActState, int, Base = 0, BaseFree = 1, Free = 2, FreeBase = 3)

class ActTimeline : public TimelinePlayer<ActState> {
    EXPOSE(ActTimeline)
};

namespace {

class TimelinesTest : public testing::Test, protected engine::TestScreen {
protected:
    // The clips are registered first because the layout refers to them as stage_test. Each layout
    // is written under the same name, Acts, so Forget stands between writing and building. The
    // root of the layout must carry a T, as the result of Get is dereferenced.
    template <class T>
    T& Make(const std::string& clips, const std::string& layout) {
        engine::AnimationSet::Add("stage_test", engine::AnimationSet::Parse(
                                                    "<animations>" + clips + "</animations>", "stage_test"));
        engine::WriteFile(folder.Path() / "Acts.xml", layout);
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();
        return *engine::Layouts::Build("Acts", canvas)->Get<T>();
    }
    float X(const char* name) { return Find(name).AnchoredPosition().x; }

    engine::TempFolder folder;
};

TEST_F(TimelinesTest, ATransitionPlaysBeforeTheNewState) {
    // The three clips move the node through ranges that don't overlap, 0 to 100, 200 to 300 and
    // 400 to 600, so x alone tells which clip is playing and how far it is.
    ActTimeline& acts = Make<ActTimeline>(
        "<clip name='Base' length='1' loop='true'><node name='a' x='0: 0, 1: 100 Linear'/></clip>"
        "<clip name='BaseFree' length='1'><node name='a' x='0: 200, 1: 300 Linear'/></clip>"
        "<clip name='Free' length='2'><node name='a' x='0: 400, 2: 600 Linear'/></clip>",
        "<Node class='ActTimeline' animations='stage_test' size='10'><Node name='a' size='10'/></Node>");
    std::string told;
    acts.OnPlayed.Add(&acts, [&](const std::string& state) { told += "+" + state + ' '; });
    acts.OnStopped.Add(&acts, [&](const std::string& state) { told += "-" + state + ' '; });

    acts.TransitionNextState("", "Base");
    // Two and a half rounds of a one-second loop end in the middle of the third, at x = 50.
    world.StepFor(2.5);
    EXPECT_TRUE(acts.IsPlayingState(ActState::Base));  // it loops
    EXPECT_NEAR(X("a"), 50, 5);
    acts.TransitionNextState("Base", "Free");
    // Half of BaseFree: 200 + 0.5 * 100 = 250.
    world.StepFor(0.5);
    EXPECT_NEAR(X("a"), 250, 5);
    // The first half second ends BaseFree, the second is a quarter of Free: 400 + 0.25 * 200 =
    // 450.
    world.StepFor(1);
    EXPECT_NEAR(X("a"), 450, 8);
    EXPECT_TRUE(acts.IsPlayingTimeState(ActState::Free, 1));
    // Free is at 0.5 seconds, so a skip to 0.1 must change nothing, and the later one to 1.5 must
    // take effect.
    acts.SkipTime(ActState::Free, 0.1f);  // not backwards
    EXPECT_FALSE(acts.IsOverTime(ActState::Free, 1));
    acts.SkipTime(ActState::Free, 1.5f);
    EXPECT_TRUE(acts.IsOverTime(ActState::Free, 1.5f));
    world.StepFor(2);
    EXPECT_FALSE(acts.IsPlayingStates({ActState::Base, ActState::Free}));
    // A looping state is told once, not for each round, and a state is told as stopped before the
    // next one is told as played.
    EXPECT_EQ(told, "+Base -Base +BaseFree -BaseFree +Free -Free ");

    acts.Play(ActState::FreeBase);  // has no clip
    // Free lasts 2 seconds and ended by itself above. Played with true it must still run after 5.
    acts.Play(ActState::Free, true);
    world.StepFor(5);
    EXPECT_TRUE(acts.IsPlayingState(ActState::Free));
}

TEST_F(TimelinesTest, APopupIsIdleBetweenItsOpeningAndItsEnd) {
    PopupTimeline& timeline = Make<PopupTimeline>(
        "<clip name='Start' length='0.5'/><clip name='Idle' length='1' loop='true'/><clip name='End' "
        "length='0.5'/>",
        "<Node class='PopupTimeline' animations='stage_test' size='10'/>");
    timeline.OnStart();
    world.StepFor(0.3);
    EXPECT_FALSE(timeline.IsPlayingState(PopupTimelineState::Idle));
    // The opening of 0.5 seconds is long over, and Idle loops, so it holds however long the popup
    // stays.
    world.StepFor(3);
    EXPECT_TRUE(timeline.IsPlayingState(PopupTimelineState::Idle));
    // Idle must be left at once, before the world steps. The handle runs as long as the End clip:
    // still at 0.4 seconds, no more at 0.6.
    const engine::RoutineHandle closing = timeline.Start(timeline.OnEnd());
    EXPECT_FALSE(timeline.IsPlayingState(PopupTimelineState::Idle));
    world.StepFor(0.4);
    EXPECT_TRUE(closing.Running());
    world.StepFor(0.2);
    EXPECT_FALSE(closing.Running());
}

TEST_F(TimelinesTest, AFigurePausesBetweenItsRounds) {
    engine::Figure& figure =
        Make<engine::Figure>("<clip name='Wave' length='1'><node name='a' x='0: 0, 1: 100 Linear'/></clip>",
                             "<Node class='SkeletonPlayer Figure' animations='stage_test' "
                             "animationName='Wave' loop='true' loopInterval='0.5' "
                             "size='10'><Node name='a' size='10'/></Node>");
    // A round takes 1.5 seconds, one of movement and a pause of 0.5. At 1.2 the figure rests at
    // the clip's last position, 100, and at 2 it is half a second into its second round, at 50
    // again.
    for (const auto& [seconds, x] :
         {std::pair{0.5, 50.f}, {0.7, 100.f}, {0.8, 50.f}}) {  // at 0.5, 1.2 and 2 seconds
        world.StepFor(seconds);
        EXPECT_NEAR(X("a"), x, 6);
    }
    // An empty name ends the playing and leaves no current clip.
    figure.GetObject().Get<SkeletonPlayer>()->Play("");
    world.StepFor(0.1);
    EXPECT_EQ(figure.CurrentClip(), "");
}

TEST(Resolution, ScreensHaveANamedShape) {
    // 1334 x 750 is almost 16:9 (1.779 against 1.778) and still has its own shape. A square counts
    // as landscape, and a side of zero gives UNKNOWN.
    const std::pair<engine::Vec2, ResolutionType> screens[] = {
        {{1920, 1080}, ResolutionType::L_16_9},     {{1334, 750}, ResolutionType::L_IPHONE},
        {{2400, 1080}, ResolutionType::L_IPHONE_X}, {{1024, 768}, ResolutionType::L_4_3},
        {{1280, 1024}, ResolutionType::L_6_5},      {{1000, 1000}, ResolutionType::L_6_5},
        {{1080, 1920}, ResolutionType::P_16_9},     {{1080, 2340}, ResolutionType::P_IPHONE_X},
        {{1200, 1600}, ResolutionType::P_4_3},      {{1000, 1100}, ResolutionType::P_6_5},
        {{0, 1100}, ResolutionType::UNKNOWN},
    };
    for (const auto& [size, type] : screens)
        EXPECT_EQ(packets::ToText(GetResolutionType(size)), packets::ToText(type))
            << size.x << " x " << size.y;
}

TEST(Resolution, ThingsMoveTowardsThePresetOfTheNearestShape) {
    // The ratio 1.5 lies between 16:9, where the object keeps its own y of 10, and 4:3. The way
    // covered is (1.778 - 1.5) / (1.778 - 1.333) = 0.625, so y = 10 + 80 * 0.625 = 60.
    engine::TestScreen lying({1500, 1000});
    engine::Object& object = lying.canvas.AddChild("object", false);
    object.SetAnchoredPosition({0, 10});
    ResolutionTransform& transform = object.Add<ResolutionTransform>();
    engine::SetTextSetting(object, "referenceResolution", "L_16_9");
    engine::SetTextSetting(object, "useInterpolation", "true");
    engine::SetTextSetting(object, "presets", "Less L_4_3 0 90 0.5; Equal L_4_3 0 50 0.8");
    object.SetActive(true);
    EXPECT_NEAR(object.AnchoredPosition().y, 10 + 80 * 0.625, 0.1);
    // Exactly 4:3, so the Equal preset applies whole: y 50 and scale 0.8.
    lying.world.SetScreenSize({4000, 3000});
    lying.world.Step(0.1);
    EXPECT_FLOAT_EQ(object.AnchoredPosition().y, 50);
    EXPECT_FLOAT_EQ(object.Scale().x, 0.8f);
    // Another update must not build on the last one, which would make the scale 0.8 * 0.8 = 0.64.
    transform.UpdateElement();
    EXPECT_FLOAT_EQ(object.Scale().x, 0.8f);
    engine::SetTextSetting(object, "useLocalScale", "false");
    // The ratio 1.25 is less than 4:3, so y becomes 90. The scale of 0.5 in that preset is left
    // out, because useLocalScale is now false.
    lying.world.SetScreenSize({4000, 3200});
    lying.world.Step(0.1);
    EXPECT_FLOAT_EQ(object.AnchoredPosition().y, 90);
    EXPECT_FLOAT_EQ(object.Scale().x, 0.8f);
}

}  // namespace
}  // namespace slots
