/*
 * Checks how tweens carry an object's settings from their present values to a target, starting
 * with the bare curves and ending with sequences and coroutines. The ease tests call the curves
 * directly; the others share a fixture whose world moves only when a test steps it, so time passes
 * without waiting. A test starts tweens with Animate, steps the world, then reads the object back
 * or compares the text that done callbacks left behind. Tweens belong to the object they were
 * started on, and stopping, finishing, destroying or pooling that object decides their fate.
 */
#include "engine/anim/tween.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace engine {
namespace {

TEST(EaseTest, KnowsItsWaysByNameAndNumber) {
    // The loop relies on Punch having the highest number: an ease declared after it would go
    // unchecked.
    for (int i = 0; i <= static_cast<int>(Ease::Punch); ++i) {
        const auto ease = static_cast<Ease>(i);
        Ease read{};
        EXPECT_TRUE(ParseSetting(PrintSetting(ease), read) && read == ease) << i;
        EXPECT_EQ(EaseAt(ease, 0), 0) << i;
        // Punch swings out and returns, so it ends at 0 where the other eases end at 1.
        EXPECT_EQ(EaseAt(ease, 1), ease == Ease::Punch ? 0 : 1) << i;
        EXPECT_EQ(EaseAt(ease, std::nanf("")), 0) << i;
        // No way jumps.
        for (float t = 0; t < 1; t += 0.001f)
            EXPECT_NEAR(EaseAt(ease, t), EaseAt(ease, t + 0.001f), 0.05f) << i;
    }
    struct Case {
        const char* text;
        Ease ease;
        float quarter;  // done after a quarter of the time
    };
    // Names are accepted bare, with an "Ease" prefix, in lower case with dashes, or as the number
    // of the enum. The quarter values tell similar curves apart: OutCubic gives 1 - 0.75^3 =
    // 0.578, and the Back curves start or pass below zero or run ahead.
    for (const Case& c : std::initializer_list<Case>{{"Linear", Ease::Linear, 0.25f},
                                                     {"9", Ease::OutCubic, 0.578f},
                                                     {"26", Ease::InBack, -0.064f},
                                                     {"27", Ease::OutBack, 0.817f},
                                                     {"EaseInOutBack", Ease::InOutBack, -0.1f},
                                                     {"ease-out-sine", Ease::OutSine, 0.383f},
                                                     {"InCirc", Ease::InCirc, 0.032f},
                                                     {"OutBounce", Ease::OutBounce, 0.473f},
                                                     {"InExpo", Ease::InExpo, 0.0055f}}) {
        Ease read{};
        EXPECT_TRUE(ParseSetting(c.text, read) && read == c.ease) << c.text;
        EXPECT_NEAR(EaseAt(c.ease, 0.25f), c.quarter, 0.001f) << c.text;
    }
    // A refused text must leave the output as it was, so it starts with a value that a stray write
    // would be likely to change.
    Ease same = Ease::InBack;
    EXPECT_FALSE(ParseSetting("99", same) || ParseSetting("OutNothing", same) || ParseSetting("", same));
    EXPECT_EQ(same, Ease::InBack);
}

TEST(EaseTest, CurvesClampAndNeedNotRunFromZeroToOne) {
    Easing curve;
    // Each key is "time: value", with an optional ease. Before the first key and for NaN the first
    // value holds, and after the last key the last one. At 0.8, halfway from 3 at 0.6 to -1 at 1,
    // the result is 3 - 4 * 0.5 = 1.
    ASSERT_TRUE(ParseSetting("0.2: 0.5, 0.6: 2 OutSine, 0.6: 3, 1: -1", curve));
    EXPECT_EQ(curve.At(-5), 0.5f);
    EXPECT_EQ(curve.At(std::nanf("")), 0.5f);
    EXPECT_EQ(curve.At(9), -1);
    EXPECT_NEAR(curve.At(0.8f), 1, 1e-5f);
    EXPECT_EQ(curve.At(0.6f), 3) << "two keys at one time make a jump";
    Easing copy;
    EXPECT_TRUE(ParseSetting(PrintSetting(curve), copy));
    EXPECT_EQ(copy.At(0.8f), curve.At(0.8f));
    // Refused are times that run backwards, a missing value, a time that is no number, an unknown
    // ease and too many numbers. The bare "1" passes whichever way the parser answers.
    for (const char* bad : {"0.5: 1, 0.2: 2", "0:", "x: 1", "0: 1 Wobble", "0: 1 2 3 4 5", "1"})
        EXPECT_FALSE(ParseSetting(bad, copy) && std::string(bad) != "1") << bad;
}

class Panel : public Component {
public:
    // Fade and Tint find these two through the names exposed below, so renaming a field here cuts
    // the tween off from it.
    float opacity_ = 1;
    Color tint_{0, 0, 0, 255};
    EXPOSE(Panel, opacity_, tint_)
};

class TweenTest : public testing::Test {
protected:
    // The world must stay declared first: the references below are initialised from it in order of
    // declaration.
    World world;
    Object& parent = world.ServiceRoot().AddChild("parent");
    Object& object = parent.AddChild("object");
    Panel& panel = object.Add<Panel>();
    std::string order;
    // The text is copied into the callback, which may run many frames later; the fixture itself
    // outlives the world's steps.
    std::function<void()> Note(std::string text) {
        return [this, text] { order += text; };
    }
    // Takes steps of 0.1 seconds, so Frames(5) is half of a one-second tween.
    void Frames(int tenths) {
        for (int i = 0; i < tenths; ++i) world.Step(0.1);
    }
};

TEST_F(TweenTest, ChangesWhatItIsTold) {
    // Unused places of Numbers are zero, so a reader that yields two values is also compared with
    // zeros in the last two.
    struct Case {
        const char* name;
        Tween tween;
        std::function<Numbers()> read;
        Numbers half, end;
    };
    const auto two = [](Vec2 v) { return Numbers{v.x, v.y}; };
    // The parent's scale of 2 separates world from local units: a world target 20 to the right is
    // 10 in the object's own position. Without it the two kinds of tween would give the same
    // numbers.
    parent.SetPlace({.position = {100, 0}, .size = {100, 100}, .scale = {2, 2}});
    const Vec2 before = object.WorldPosition();
    // Halfway is measured by distance on a path: the first point is where the object already
    // stands, the two legs are 20 each, and half of 40 lands on the corner. A rotation of 720
    // makes two full turns rather than taking the shortest way, so its half is 360.
    const std::vector<Case> cases{
        {"position",
         Tween::Position({10, 20}),
         [&] { return two(object.AnchoredPosition()); },
         {5, 10},
         {10, 20}},
        {"x", Tween::X(-10), [&] { return two(object.AnchoredPosition()); }, {-5, 0}, {-10, 0}},
        {"added", Tween::Y(4).Added(), [&] { return two(object.AnchoredPosition()); }, {0, 2}, {0, 4}},
        {"world",
         Tween::World(before + Vec2{20, 0}),
         [&] { return two(object.AnchoredPosition()); },
         {5},
         {10}},
        {"path",
         Tween::Path({before, before + Vec2{20, 0}, before + Vec2{20, 20}}),
         [&] { return two(object.WorldPosition() - before); },
         {20, 0},
         {20, 20}},
        {"smooth path",
         Tween::Path({before + Vec2{10, 10}, before + Vec2{20, 0}}, true),
         [&] { return two(object.WorldPosition() - before); },
         {10, 10},
         {20, 0}},
        {"jump",
         Tween::Jump(before + Vec2{20, 0}, 50),
         [&] { return two(object.WorldPosition() - before); },
         {10, 50},
         {20, 0}},
        {"rotation", Tween::Rotation(720), [&] { return Numbers{object.Place().rotation}; }, {360}, {720}},
        {"scale", Tween::Scale(3), [&] { return two(object.Scale()); }, {2, 2}, {3, 3}},
        {"size", Tween::Size({200, 100}), [&] { return two(object.Size()); }, {150, 100}, {200, 100}},
        {"fade", Tween::Fade(0), [&] { return Numbers{panel.opacity_}; }, {0.5f}, {0}},
        {"tint",
         Tween::Tint({100, 200, 0, 55}),
         [&] {
             return Numbers{float(panel.tint_.r), float(panel.tint_.g), 0, float(panel.tint_.a)};
         },
         {50, 100, 0, 155},
         {100, 200, 0, 55}},
    };
    for (const Case& c : cases) {
        // Each case starts from the default place and full opacity, because a tween sets out from
        // whatever value it finds. The tint needs no reset, as a single case changes it.
        object.SetPlace({});
        panel.opacity_ = 1;
        Animate(object, c.tween, {.seconds = 1, .ease = Ease::Linear});
        Frames(5);
        for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(c.read()[i], c.half[i], 0.1f) << c.name << i;
        Frames(5);
        for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(c.read()[i], c.end[i], 0.001f) << c.name << i;
    }
    // The value travels as a double: a float can't hold 1e15 + 1. The callback gets the starting
    // value inside Animate, before a frame has passed.
    double number = 0;
    Animate(object, Tween::Number(10, 1e15 + 1, [&](double n) { number = n; }), {.seconds = 0.2});
    EXPECT_EQ(number, 10);
    Frames(2);
    EXPECT_EQ(number, 1e15 + 1);
}

TEST_F(TweenTest, WandersSmoothlyAndComesBack) {
    object.SetAnchoredPosition({30, 0});
    // Six turns share 1.2 seconds, so one takes 0.2 seconds, or 20 of the frames below. The 480
    // frames cover four whole loops and therefore the joints between them.
    Animate(object, Tween::Wander({10, 0}, 6),
            {.seconds = 1.2, .ease = Ease::Linear, .loops = TweenOptions::kEndless});
    float least = 30, most = 30;
    for (int frame = 1; frame <= 480; ++frame) {
        const float before = object.AnchoredPosition().x;
        world.Step(0.01);
        const float x = object.AnchoredPosition().x;
        EXPECT_LT(std::abs(x - before), 2) << "it never jumps, nor where loops join";
        if (frame % 20 == 0) EXPECT_NEAR(x, 30, 0.02f) << "each turn begins where it was";
        least = std::min(least, x);
        most = std::max(most, x);
    }
    EXPECT_EQ(object.AnchoredPosition().y, 0);
    EXPECT_GE(least, 20);
    EXPECT_LE(most, 40);
    // Without this lower bound an object that stood still would pass the checks above.
    EXPECT_GT(most - least, 4);
}

TEST_F(TweenTest, ObeysItsOptions) {
    struct Case {
        const char* name;
        TweenOptions options;
        std::vector<float> x;  // in each tenth of a second
        float scale = 1;
    };
    constexpr float kTurn = -1;  // between two loops, at the end of one or the start of the next
    // With a delay of 0.2 the first two tenths show 0 and the third shows 5. A speed of 50 over a
    // distance of 10 gives 0.2 seconds. Going back and forth, each loop is one way, so two loops
    // end at 0. A clock scale of 0 holds the game clock but not the real one.
    const std::vector<Case> cases{
        {"delay", {.seconds = 0.2, .delay = 0.2}, {0, 0, 5, 10, 10}},
        {"speed", {.speed = 50}, {5, 10, 10}},
        {"loops", {.seconds = 0.2, .loops = 2}, {5, kTurn, 5, 10, 10}},
        {"back and forth", {.seconds = 0.2, .loops = 2, .back_and_forth = true}, {5, 10, 5, 0, 0}},
        {"endless", {.seconds = 0.2, .loops = TweenOptions::kEndless}, {5, kTurn, 5, kTurn, 5}},
        {"game clock", {.seconds = 0.2}, {0, 0, 0}, 0},
        {"real clock", {.seconds = 0.2, .clock = CallClock::Real}, {5, 10, 10}, 0},
        {"punch", {.seconds = 0.2, .ease = Ease::Punch}, {1.625f, 0, 0}},
    };
    // The case is copied because its options get an ease and a callback of their own.
    for (Case c : cases) {
        object.SetPlace({});
        world.clock.SetScale(c.scale);
        if (std::string(c.name) != "punch") c.options.ease = Ease::Linear;
        int ends = 0;
        c.options.done = [&] { ends++; };
        const TweenHandle handle = Animate(object, Tween::X(10), c.options);
        for (const float x : c.x) {
            world.Step(0.1);
            if (x == kTurn) continue;
            EXPECT_NEAR(object.AnchoredPosition().x, x, 0.01f) << c.name;
        }
        // A tween still runs if it is endless or if its clock stands still. The last x tells the
        // two cases with scale 0 apart: 0 on the game clock, 10 on the real one.
        const bool goes_on = c.options.loops == TweenOptions::kEndless || (c.scale == 0 && c.x.back() == 0);
        EXPECT_EQ(ends, goes_on ? 0 : 1) << c.name;
        EXPECT_EQ(handle.Running(), goes_on) << c.name;
        // An endless tween would otherwise keep moving x during the next case and hold a callback
        // to a counter that is gone.
        Tween::StopAll(object);
    }
}

TEST_F(TweenTest, EndsExactlyOnceOrSilently) {
    // No duration is given, so the tween completes before Animate returns.
    Animate(object, Tween::X(5), {.done = Note("zero ")});
    EXPECT_EQ(order, "zero ") << "inside the call";
    EXPECT_EQ(object.AnchoredPosition().x, 5);

    Animate(object, Tween::X(50), {.seconds = 1, .done = Note("replaced ")});
    Animate(object, Tween::Y(50), {.seconds = 0.2, .done = Note("y ")});
    // Position covers both axes and so displaces the X and Y tweens, whose callbacks stay silent.
    // One step of 5 seconds passes all three end times at once; Y would have ended at 0.2, after
    // Position began at 0.1.
    Animate(object, Tween::Position({7, 7}), {.seconds = 0.1, .delay = 0.1, .done = Note("position ")});
    world.Step(5);
    EXPECT_EQ(order, "zero position ");
    EXPECT_EQ(object.AnchoredPosition(), (Vec2{7, 7}));

    order.clear();
    Animate(object, Tween::Scale(3), {.seconds = 1, .done = Note("stopped")});
    Animate(object, Tween::Rotation(9), {.seconds = 1, .delay = 9, .done = Note("stopped")});
    Frames(5);
    // Stopping leaves the scale where it was halfway and calls no done, also for the rotation
    // still in its delay. The order isn't cleared afterwards, so the comparison with "ab" would
    // reveal a late "stopped".
    Tween::StopAll(object);
    const Vec2 there = object.Scale();
    EXPECT_GT(there.x, 1);
    Frames(9);
    EXPECT_EQ(object.Scale(), there);

    Animate(object, Tween::Scale(3), {.seconds = 1, .done = Note("a")});
    Animate(object, Tween::Rotation(9), {.seconds = 1, .delay = 9, .done = [&] {
                                             order += "b";
                                             Animate(object, Tween::Rotation(0),
                                                     {.seconds = 1, .done = Note("c")});
                                         }});
    // Finishing jumps to the end values, even of a tween still waiting out its delay. The tween
    // that callback b starts is not finished along with them: "c" comes only after its own second.
    Tween::FinishAll(object);
    EXPECT_EQ(order, "ab");
    EXPECT_EQ(object.Scale(), (Vec2{3, 3}));
    object.SetActive(false);
    Frames(10);
    EXPECT_EQ(order, "abc") << "it goes on while its object is hidden";
    // Both tweens are due in the same step of 0.1, X at 0.05 and Scale at 0.1. Once the first
    // callback destroys the object, the second one is dropped.
    Animate(object, Tween::X(1), {.seconds = 0.05, .done = [&] { object.Destroy(); }});
    Animate(object, Tween::Scale(1), {.seconds = 0.1, .done = Note("never")});
    Frames(3);
    EXPECT_EQ(order, "abc");
}

TEST_F(TweenTest, NoneIsLeftOnACopyThatReturnsToItsPool) {
    object.AddChild("inner");
    Object& copy = world.pools.Take(object, parent);
    for (Object* moved : {&copy, copy.Find("inner").Get(), &object})
        Animate(*moved, Tween::Jump({10, 0}, 1, 1), {.seconds = 0.2, .done = Note(moved->Name())});
    // Returning the copy silences the tweens on it and on its child, while the original goes on.
    // Otherwise a later user of the pooled object could inherit their movement.
    world.pools.Return(copy);
    Frames(3);
    EXPECT_EQ(order, "object");
}

TEST_F(TweenTest, SequencesKeepTimeInLongFrames) {
    Object& other = parent.AddChild("other");
    // One pass lasts 0.5 seconds: X to 10 until 0.2, with Y beside it until 0.1, then 4 more until
    // 0.4, the call, and a wait of 0.1. At 0.3 x is therefore 10 + 4 / 2 = 12.
    const Sequence dance =
        std::move(Sequence()
                      .Then(object, Tween::X(10), {.seconds = 0.2, .ease = Ease::Linear})
                      .With(other, Tween::Y(10), {.seconds = 0.1, .done = Note("joined ")})
                      .Then(object, Tween::X(4).Added(), {.seconds = 0.2, .ease = Ease::Linear})
                      .Call(Note("called "))
                      .Wait(0.1));
    const TweenHandle first = dance.Start(parent, {.done = Note("end")});
    world.Step(0.3);
    EXPECT_NEAR(object.AnchoredPosition().x, 12, 0.001f);
    EXPECT_EQ(order, "joined ");
    world.Step(0.1);
    EXPECT_EQ(order, "joined called ");
    EXPECT_TRUE(first.Running());
    world.Step(0.1);
    EXPECT_EQ(order, "joined called end");
    EXPECT_FALSE(first.Running());

    order.clear();
    dance.Start(parent, {.loops = 2, .done = Note("end")});
    // A single step crosses into the second pass, which began at 0.5. There X returns from 14 to
    // 10 by 0.7, and the added 4 is half done at 0.8. The added amount counts from where its own
    // step begins.
    world.Step(0.8);
    EXPECT_NEAR(object.AnchoredPosition().x, 12, 0.001f) << "in the second loop";
    // The sequence belongs to the parent it was started on, though it moves other objects.
    // Finishing it makes the calls still outstanding, in order.
    Tween::FinishAll(parent);
    EXPECT_EQ(order, "joined called joined called end");

    order.clear();
    const TweenHandle endless = dance.Start(parent, {.loops = TweenOptions::kEndless, .done = Note("never")});
    Tween::StopAll(parent);
    EXPECT_FALSE(endless.Running());
    world.Step(1);
    EXPECT_EQ(order, "");
}

TEST_F(TweenTest, RoutinesWaitForThem) {
    // The panel and the text are parameters, not captures: the lambda is a temporary, and its
    // captures would be gone when the coroutine resumes.
    panel.Start([](Panel& p, std::string& notes) -> Routine {
        co_await Animate(p, Tween::Fade(0), {.seconds = 0.2});
        notes += "faded";
        co_await Animate(p, Tween::Fade(1), {});
        notes += " and back";
    }(panel, order));
    Frames(2);
    EXPECT_EQ(order, "");
    // The third frame carries the routine past both awaits, because a tween without a duration is
    // already over and costs no frame.
    Frames(1);
    EXPECT_EQ(order, "faded and back");
}

}  // namespace
}  // namespace engine
