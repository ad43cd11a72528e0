/*
 * Plays clips from a small set of animations through each of the players and checks positions,
 * calls and end callbacks frame by frame. The set is parsed from text and registered by name, and
 * a player gets it through the "animations" setting of its object. Stepping the world moves the
 * clips, which change the child called panel and call operations on the object's Stage. Other
 * tests feed the parser wrong files and read those that ship with the program.
 */
#include <gmock/gmock.h>

#include "engine/anim/animation_controller.h"
#include "engine/anim/animator_controller.h"
#include "engine/anim/figure.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using Notes = std::vector<std::string>;

// What clips call, and what figures dress.
class Stage : public Component {
public:
    Notes notes;
    std::string sprite_;
    std::function<void()> on_hit;

    // Calls back while the clip is still in the middle of its frame, so a test can hide the object
    // at that very moment.
    void Hit(int64_t strength) {
        notes.push_back("hit " + std::to_string(strength));
        if (on_hit) on_hit();
    }
    void Say(std::string text) { notes.push_back(std::move(text)); }
    // Empties the list too, so each check sees only what came since the last one.
    Notes Take() { return std::exchange(notes, {}); }
    // The clips call Hit and Say by these names, and skins and slots write to sprite_.
    EXPOSE(Stage, sprite_, Hit, Say)
};

// Open moves the panel from 0 to 40 in 0.4 seconds. Turn gives no length, so its last key makes it
// 0.2. Quiet has end="false", which keeps its end from being reported. Last is a second state that
// plays the clip Open.
constexpr const char* kClips = R"(
<animations>
  <clip name="Open" length="0.4">
    <node name="panel" x="0: 0, 0.4: 40" active="0: false, 0.2: true"/>
    <call at="0.1" operation="Hit" value="1"/>
    <call at="0.3" operation="Say" value="late"/>
  </clip>
  <clip name="Turn" loop="true">
    <node name="panel" rotation="0: 0, 0.2: 90"/>
    <call at="0" operation="Hit" value="0"/>
    <call at="0.2" operation="Hit" value="2"/>
  </clip>
  <clip name="Quiet" length="0.1" end="false"/>
  <states start="0" Go="trigger" Many="false" Count="0" Part="0.5">
    <state name="Idle" clip="">
      <next state="Open" when="Go"/>
      <next state="Turn" when="Count > 2, !Many"/>
    </state>
    <state name="Open"><next state="Turn"/></state>
    <state name="Turn" speed="2"/>
    <state name="Quiet"/>
    <state name="Last" clip="Open"/>
    <any><next state="Quiet" when="Count = -1"/></any>
  </states>
  <skin node="panel" to="cards/*"/>
  <slot name="back_A back_B" node="panel" like="back/*" to="backs/*"/>
</animations>)";

class ClipTest : public testing::Test {
protected:
    // The set is registered before a player asks for it by name. The Stage on the object takes the
    // calls.
    ClipTest() {
        AnimationSet::Add("test", AnimationSet::Parse(kClips, "test.xml"));
        object.Add<Stage>();
        panel.Add<Stage>();
    }
    template <class T>
    T& AddPlayer() {
        // The component is added before the setting, so a player is already shown when its
        // animations arrive. An Animator therefore needs a Rebind.
        T& player = object.Add<T>();
        SetTextSetting(object, "animations", "test");
        return player;
    }
    void Frames(int tenths) {
        for (int i = 0; i < tenths; ++i) world.Step(0.1);
    }
    Notes Take() { return object.Get<Stage>()->Take(); }
    float X() const { return panel.AnchoredPosition().x; }

    World world;
    // Each reference is made from the one before it, so the order of these members matters.
    Object& top = world.ServiceRoot().AddChild("top");
    Object& object = top.AddChild("object");
    Object& panel = object.AddChild("panel");
};

TEST_F(ClipTest, FilesSayWhereTheyAreWrong) {
    // Declares the errors as wanted; otherwise an error in the log fails the test.
    harness::ExpectError("f.xml:");
    Notes errors;
    const auto listening = ListenToLog([&](const LogEvent& event) { errors.push_back(event.text); });
    const struct {
        const char* xml;
        const char* error;
    } cases[] = {
        {"<animations>\n<clip name='a'", "f.xml:2: "},
        {"<animations>\n<clip name='a'/>\n<clip name='a'/></animations>", "f.xml:3: there is another clip"},
        {"<animations><clip name='a'>\n\n<node x='oops'/></clip></animations>", "f.xml:3: x=\"oops\""},
        {"<animations><clip name='a' lenght='1'/></animations>", "f.xml:1: <clip> has no lenght"},
        {"<animations><clip name='a'><call at='1'/></clip></animations>", "a call needs an operation"},
        {"<animations><states>\n<state name='a'/></states></animations>", "f.xml:2: there is no clip \"a\""},
        {"<animations><states><state name='a' clip=''>\n<next state='b'/></state></states></animations>",
         "f.xml:2: this should be <next"},
        {"<animations><states><state name='a' clip=''>\n<next state='a' "
         "when='X'/></state></states></animations>",
         "f.xml:2: when=\"X\""},
        {"<animations><wings/></animations>", "<wings> is not known"},
    };
    for (const auto& c : cases) {
        // Each text must give exactly one error. The line breaks inside the texts are there to
        // make the reported line differ from 1.
        errors.clear();
        EXPECT_FALSE(AnimationSet::Parse(c.xml, "f.xml")->good) << c.xml;
        EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr(c.error))) << c.xml;
    }
}

TEST_F(ClipTest, OurOwnFilesAreSound) {
    for (const auto& entry : std::filesystem::directory_iterator(ContentFolder() / "animations")) {
        const std::filesystem::path file = entry.path();
        if (file.extension() != ".xml") continue;
        // A file that can't be read throws here, which fails the test too.
        const auto set = AnimationSet::Parse(ReadFile(file).value(), file.filename().string());
        EXPECT_TRUE(set->good && !set->clips.empty()) << file;
    }
    const auto board = AnimationSet::Find("communitycard");
    EXPECT_NEAR(board->FindClip("01_CardOpen/03_River_NoMoving")->length, 1.1333, 1e-4);
}

TEST_F(ClipTest, AClipPlaysBothWaysAndCallsBackOnce) {
    harness::ExpectError("AnimationController ");
    AddPlayer<ClipPlayer>();
    AnimationController& controller = object.Add<AnimationController>();
    int ends = 0;
    const auto end = [&](AnimationController&) { ends++; };

    controller.PlayForward("Open", end);
    // Playing puts the first frame on at once, before the world moves.
    EXPECT_EQ(X(), 0);
    Frames(2);
    // Half of 0.4 seconds is half of the way to 40. The panel turns active at 0.2, and of the two
    // calls only the one at 0.1 has been passed.
    EXPECT_NEAR(X(), 20, 0.01f);
    EXPECT_TRUE(panel.Active());
    EXPECT_EQ(Take(), Notes{"hit 1"});
    Frames(2);
    EXPECT_EQ(ends, 1) << "in the frame in which it ends";
    EXPECT_NEAR(X(), 40, 0.01f);
    // Rewinds without reporting an end a second time.
    controller.Reset();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(X(), 0);

    Take();
    controller.PlayReverse("Open", end);
    EXPECT_NEAR(X(), 40, 0.01f);
    // One step far longer than the clip still passes both calls, going back from 0.3 to 0.1.
    world.Step(5);
    EXPECT_EQ(Take(), (Notes{"late", "hit 1"})) << "in order, also in one long frame";
    EXPECT_EQ(ends, 2);

    // Starting the same clip again drops the first callback: the two plays add one end in all.
    controller.PlayForward("Open", end);
    controller.PlayForward("Open", end);
    world.clock.SetScale(0);
    Frames(9);
    EXPECT_EQ(ends, 2);
    world.clock.SetScale(1);
    object.SetActive(false);
    Frames(9);
    EXPECT_EQ(ends, 2) << "a hidden object reports no end";
    object.SetActive(true);
    // A single frame of 0.1 is enough although the clip lasts 0.4, so the end is reported as soon
    // as the object is shown again.
    Frames(1);
    EXPECT_EQ(ends, 3);

    controller.PlayReverse("Open", end);
    // Stopping reports the end inside the call and puts the panel back to where it was at the
    // start, though the reverse play had set it to 40.
    controller.Stop();
    EXPECT_EQ(ends, 4);
    EXPECT_EQ(X(), 0);
    controller.PlayForward("Nothing", end);
    EXPECT_EQ(ends, 5) << "a missing clip ends inside the call";
    // This controller sits on the parent, which has no player; the one on its child doesn't count.
    AnimationController& bare = top.Add<AnimationController>();
    bare.PlayForward("Open", end);
    EXPECT_EQ(ends, 6) << "and so does a missing player";
    Frames(9);
    EXPECT_EQ(ends, 6);
}

TEST_F(ClipTest, LoopsCallOnceInEachPass) {
    ClipPlayer& player = AddPlayer<ClipPlayer>();
    player.Play("Turn");
    // Passes of 0.2 begin at 0, 0.2 and 0.4, so half a second sees three starts and two ends. It
    // stops 0.1 into the third pass, halfway to 90 degrees.
    world.Step(0.5);
    EXPECT_EQ(Take(), (Notes{"hit 0", "hit 2", "hit 0", "hit 2", "hit 0"}));
    EXPECT_NEAR(panel.Rotation(), 45, 0.01f);
    EXPECT_TRUE(player.Playing());
    // The next call is due at 0.6. It hides the object, and the rest of the step makes no more
    // calls.
    object.Get<Stage>()->on_hit = [&] { object.SetActive(false); };
    world.Step(0.5);
    EXPECT_EQ(Take(), Notes{"hit 2"}) << "hidden by its own call, it makes no more";
}

TEST_F(ClipTest, AnAnimatorFollowsItsParametersAtTheEndOfTheFrame) {
    Animator& animator = AddPlayer<Animator>();
    // Set while there are no states yet, the trigger is lost; otherwise Rebind would be followed
    // by a move to Open.
    animator.SetTrigger("Go");
    EXPECT_EQ(animator.State(), "") << "it was shown before it had its animations";
    animator.Rebind();
    EXPECT_EQ(animator.State(), "Idle");

    std::string at_end_of_frame;
    // The routine gets what it needs as parameters instead of captures, because the lambda is gone
    // when this statement ends while the routine still runs.
    animator.Start([](Animator& a, std::string& seen) -> Routine {
        co_await EndOfFrame();
        seen = a.State();
    }(animator, at_end_of_frame));
    // Runs late in every frame, not just once. That is why Go is used up after the first frame and
    // set again after the second.
    world.In(Phase::Late, [&] { animator.SetTrigger("Go"); });
    Frames(1);
    EXPECT_EQ(at_end_of_frame, "Open");
    EXPECT_EQ(animator.Get("Go"), 0) << "used up";
    EXPECT_EQ(animator.StateTime(), 0);
    Frames(1);
    // State time counts in lengths of the clip: 0.1 of 0.4 seconds is 0.25.
    EXPECT_NEAR(animator.StateTime(), 0.25f, 1e-4f);
    EXPECT_EQ(animator.Get("Go"), 1) << "kept until something uses it";
    EXPECT_NEAR(X(), 10, 0.01f);
    // Four frames after entering Open its 0.4 seconds are over, and the step to Turn, which has no
    // condition, is taken.
    Frames(3);
    EXPECT_EQ(animator.State(), "Turn") << "after the clip's end";
    EXPECT_EQ(X(), 0) << "what the new clip leaves alone is as at the start";
    Frames(3);
    // Three frames at speed 2 make 0.6 seconds, which is three passes of 0.2.
    EXPECT_NEAR(animator.StateTime(), 3, 1e-4f) << "twice as fast, counting its loops";

    animator.SetEnabled(false);
    Frames(1);
    animator.SetEnabled(true);
    EXPECT_NEAR(animator.StateTime(), 3, 1e-4f) << "disabling keeps the state";
    animator.SetInteger("Count", 5);
    object.SetActive(false);
    // Either value would lead from Idle to Turn if it were kept.
    animator.SetInteger("Count", 7);
    object.SetActive(true);
    EXPECT_EQ(animator.State(), "Idle");
    EXPECT_EQ(animator.Get("Count"), 0) << "hiding starts anew, and what is set meanwhile is dropped";
    animator.ResetTriggers();

    animator.Play("Last", 0.5f);
    animator.SetInteger("Count", -1);
    // Play only marks the state; the change waits for the next frame. There Last is entered first
    // and the rule for any state then leads on to Quiet.
    EXPECT_EQ(animator.NextState(), "Last");
    Frames(1);
    EXPECT_EQ(animator.State(), "Quiet") << "it sees what was set after Play";
    EXPECT_EQ(animator.NextState(), "");
    EXPECT_TRUE(animator.HasParameter("Many") && !animator.HasParameter("Few"));
}

TEST_F(ClipTest, TheAnimatorsControllerEndsOnce) {
    // The parent plays Turn but has no Stage, so its calls to Hit find nothing and are logged.
    harness::ExpectError("the operation Hit");
    harness::ExpectError("has no state");
    Animator& animator = AddPlayer<Animator>();
    AnimatorController& controller = object.Add<AnimatorController>();
    int ends = 0, ends_above = 0;
    top.Add<Animator>();
    SetTextSetting(top, "animations", "test");
    // Turn loops and never ends, so this count could rise only if an end from the child reached
    // the parent.
    top.Add<AnimatorController>().Play("Turn", [&] { ends_above++; });
    object.SetActive(false);
    // Playing shows the object first, because a hidden one would not move.
    controller.Play("Last", [&] { ends++; });
    EXPECT_TRUE(object.Active());
    Frames(5);
    EXPECT_EQ(ends, 1);
    // After the end the animator is switched off, which leaves the panel at the last frame.
    EXPECT_FALSE(animator.Enabled());
    EXPECT_NEAR(X(), 40, 0.01f);
    Frames(5);
    controller.Play("Quiet", [&] { ends++; });
    Frames(9);
    EXPECT_EQ(ends, 1) << "this clip keeps its end to itself";
    controller.Play("Missing", [&] { ends++; });
    EXPECT_EQ(ends, 2) << "a missing state has ended at once";
    animator.Destroy();
    // The parent's animator is still there, but it isn't used in place of the destroyed one.
    controller.Play("Last", [&] { ends++; });
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(ends_above, 0) << "only the object's own animator counts";
}

TEST_F(ClipTest, FiguresPlayQueueAndFreezeClips) {
    Object& hidden = top.AddChild("hidden", false);
    hidden.AddChild("panel").Add<Stage>();
    Figure& figure = hidden.Add<Figure>();
    Notes news;
    // The text is copied into the callback because the parameter is gone once this returns, while
    // the list is shared by all four events.
    const auto listen = [&](Figure::ClipEvent& event, std::string what) {
        event.Add(&figure, [&news, what](int, const std::string& clip) { news.push_back(what + clip); });
    };
    SetTextSetting(hidden, "animations", "test");
    // Asked for before the figure is shown, this must not fail.
    figure.SetSkin("too early");
    figure.Play("Open");
    EXPECT_EQ(figure.CurrentClip(), "") << "it only remembers what to start with";
    hidden.SetActive(true);
    // Open began before anyone listened, so its start is missing from the news below.
    EXPECT_EQ(figure.CurrentClip(), "Open");
    listen(figure.Started, "start ");
    listen(figure.Interrupted, "interrupt ");
    listen(figure.Completed, "complete ");
    listen(figure.Ended, "end ");

    const Object& panel_of_figure = hidden.Child(0);
    // Queued to begin 0.1 after Open ends. Open is complete at 0.4, and the fifth frame brings its
    // end and the start of Turn.
    figure.AddClip(0, "Turn", true, 0.1);
    Frames(4);
    EXPECT_TRUE(figure.Complete());
    Frames(1);
    EXPECT_EQ(figure.CurrentClip(), "Turn");
    EXPECT_EQ(std::exchange(news, {}), (Notes{"complete Open", "end Open", "start Turn"}));
    // Turn loops and is cut off, so it reports an interruption and an end but no completion.
    figure.ShowLastFrame("Open");
    EXPECT_EQ(std::exchange(news, {}), (Notes{"interrupt Turn", "end Turn", "start Open"}));
    EXPECT_NEAR(panel_of_figure.AnchoredPosition().x, 40, 0.01f) << "in the same call";
    Frames(9);
    // Asking again for the frozen clip, or for one that doesn't exist, changes nothing and sends
    // no event.
    figure.ShowLastFrame("Open");
    figure.Play("Missing");
    figure.ShowLastFrame("Missing");
    EXPECT_EQ(news, Notes()) << "frozen";
    EXPECT_EQ(figure.CurrentClip(), "Open");
    // With true the clip is shown again even though it is already frozen, and events are sent.
    figure.ShowLastFrame("Open", true);
    EXPECT_EQ(news.size(), 2u);
    figure.ClearTracks();
    EXPECT_EQ(figure.CurrentClip(), "");
    EXPECT_EQ(panel_of_figure.AnchoredPosition().x, 0);

    // A reference, so each check below reads the value as it is then.
    const std::string& shown = panel_of_figure.Get<Stage>()->sprite_;
    figure.SetSkin("front_0/0_heart_queen");
    EXPECT_EQ(shown, "cards/front_0/0_heart_queen");
    figure.SetAttachment("back_B", "back/card_deck_500");
    EXPECT_EQ(shown, "backs/card_deck_500");
    // No slot has this name, so the picture stays as it was.
    figure.SetAttachment("back_Z", "back/card_deck_501");
    EXPECT_EQ(shown, "backs/card_deck_500");
}

}  // namespace
}  // namespace engine
