/*
 * Checks moving widgets by letting the world's time run in set amounts and reading where things
 * stand. The tests build a widget from a layout, start it, and often stop just before and just
 * after an expected moment, so that ending early fails as well as ending late. Places, rotations,
 * tints, opacity and callbacks are the evidence. The curl and the ring need no time and are read
 * straight after a value is set.
 */
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/motion/coin_acquire_effect.h"
#include "ui/widgets/motion/loading_indicator.h"
#include "ui/widgets/motion/spin_wheel.h"
#include "ui/widgets/motion/sprite_animation.h"
#include "ui/widgets/motion/tween_action.h"
#include "ui/widgets/motion/ui_curl.h"
#include "ui/widgets/motion/ui_sequence.h"
#include "ui/widgets/motion/ui_tweener.h"
#include "ui/widgets/parts/radial_slider.h"
#include "ui/widgets/tutorial/spotlight.h"
#include "ui/widgets/tutorial/tutorial_action_controller.h"

namespace ui {
namespace {

using engine::Object;
using engine::Ref;
using engine::Vec2;

class MotionTest : public WidgetTest {};

TEST_F(MotionTest, SequenceRunsStepsInTurn) {
    const Ref<UISequencePlayer> player = Build<UISequencePlayer>(
        "<UISequencePlayer><UISequence time='0.5'/><UISequence/><UISequence time='1'/></UISequencePlayer>");
    int begun = 0;
    for (const Ref<UISequence>& step : player->GetObject().GetAllBelow<UISequence>())
        step->OnUISequence.Add(&canvas, [&] { ++begun; });
    player->Play();
    EXPECT_EQ(begun, 1);
    // The steps begin at 0, 0.5 and 0.5 seconds, since the second has no time and passes at once.
    // At 0.6 seconds all three have begun, and the last one runs until about 1.5.
    world.StepFor(0.4);
    EXPECT_EQ(begun, 1);
    world.StepFor(0.2);
    EXPECT_EQ(begun, 3);
    EXPECT_TRUE(player->IsPlay());
    world.StepFor(1);
    EXPECT_FALSE(player->IsPlay());
    player->Play();
    // The Play before this begins the first step, the fourth in all. Once the player is inactive,
    // neither the rest of that run nor another Play may begin a step.
    player->GetObject().SetActive(false);
    player->Play();
    world.StepFor(2);
    EXPECT_EQ(begun, 4);
}

TEST_F(MotionTest, WheelEndsOnItsSlice) {
    // The same stop reached in opposite directions: 360 - 90 = 270.
    for (const auto& [direction, degrees] : {std::pair{"0", 90}, {"1", 270}}) {
        const Ref<SpinWheel> wheel = Build<SpinWheel>("<Node class='SpinWheel' itemNumber='2' _direction='" +
                                                      std::string(direction) + "'/>");
        int ended = -1;
        wheel->StartWheel(7, [&](int index) { ended = index; });
        // The turn takes about three seconds: not over at 2.9, over at 3.1. The 7 is handed back
        // to the callback as it was given.
        world.StepFor(2.9);
        EXPECT_EQ(ended, -1);
        world.StepFor(0.2);
        EXPECT_EQ(ended, 7);
        EXPECT_NEAR(wheel->GetObject().Rotation(), degrees, 0.1);
    }
}

TEST_F(MotionTest, PicturesChangeAtTheirRate) {
    const std::string frames = "frames='icons/arrow icons/back icons/bell'";
    const Ref<engine::Image> once = Build<engine::Image>("<Image class='SpriteAnimation' " + frames + "/>");
    const Ref<engine::Image> again =
        Build<engine::Image>("<Image class='SpriteAnimation' isrepeat='true' " + frames + "/>");
    std::string seen;
    // The names are read before each step, so the first pair is the starting picture. After three
    // pictures the one stays on the last, while the repeating one goes back to the first.
    for (int i = 0; i < 5; ++i, world.Step(1 / 15.0))
        seen += once->SpriteName() + "|" + again->SpriteName() + " ";
    const auto name = [](const char* icon) { return engine::Sprites::Find("icons", icon).Name(); };
    const std::string a = name("arrow"), b = name("back"), c = name("bell");
    EXPECT_EQ(seen, a + "|" + a + " " + b + "|" + b + " " + c + "|" + c + " " + c + "|" + a + " " + c + "|" +
                        b + " ");
}

TEST_F(MotionTest, SlidesIntoItsPlaceEachTime) {
    const Ref<UITweener> tweener = Build<UITweener>("<Node class='UITweener' size='50' _value='100'/>");
    Object& object = tweener->GetObject();
    const auto x = [&] { return object.AnchoredPosition().x; };
    // It stands at its offset before any time has passed, so it isn't seen in its final place
    // first.
    EXPECT_EQ(x(), 100);
    world.StepFor(0.2);
    EXPECT_LT(x(), 50);
    object.SetActive(false);
    // Switched off half way, it goes to its place at once; otherwise the next start could take the
    // half-way spot for its home.
    EXPECT_EQ(x(), 0);
    object.SetActive(true);
    EXPECT_EQ(x(), 100);
    world.StepFor(0.6);
    EXPECT_EQ(x(), 0);
}

TEST_F(MotionTest, CoinFliesAndIsGone) {
    const Ref<CoinAcquireEffect> effect = Build<CoinAcquireEffect>(
        "<CoinAcquireEffect><Node name='_path' size='1' at='-100 0'/><Node name='_path' size='1' at='100 "
        "50'/>"
        "<Node name='coin' size='20' active='false'/></CoinAcquireEffect>");
    const Object& coin = *effect->GetObject().Find("coin");
    // The second flight must begin at the first _path again, with the coin visible once more
    // though the first flight hid it.
    for (int time = 0; time < 2; ++time) {
        effect->Play();
        EXPECT_EQ(coin.WorldPosition(), (Vec2{-100, 0}));
        // At 2.52 seconds the coin has arrived but is still there; 0.6 seconds later it is gone.
        world.StepFor(2.52);
        EXPECT_NEAR(coin.WorldPosition().x, 100, 1);
        EXPECT_TRUE(coin.Active());
        world.StepFor(0.6);
        EXPECT_FALSE(coin.Active());
    }
}

TEST_F(MotionTest, DotsLightUpInTurn) {
    const Ref<LoadingIndicator> indicator = Build<LoadingIndicator>();
    std::vector<const Object*> dots;
    // Several objects share the name, so they are gathered by a walk. The comma expression notes
    // the object and still gives false, so the walk goes on to the next.
    indicator->GetObject().Walk(
        [&](Object& object) { return object.Name() == "dots" && (dots.push_back(&object), false); });
    std::string lit;
    for (int beat = 0; beat < 4; ++beat, world.StepFor(0.2))
        for (size_t i = 0; i < dots.size(); ++i)
            if (dots[i]->Active()) lit += std::to_string(i);
    // Three lights in four beats of 0.2 seconds: no dot is found lit twice, and at least one beat
    // is dark.
    EXPECT_EQ(lit, "012");
    // At about 0.9 seconds the round has begun again with the first dot.
    world.StepFor(0.1);
    EXPECT_TRUE(dots[0]->Active());
}

TEST_F(MotionTest, CurlBendsWithTheCornersAndWithWhatItLiesOn) {
    const Ref<UICurl> card = Build<UICurl>("<UICurl size='100 40'/>");
    const Vec2 inside{0.3f, 0.8f};
    const auto near = [](Vec2 a, Vec2 b) { return (a - b).Length() < 1e-3f; };
    // With its curves untouched the card is flat, and a point stays where it is.
    EXPECT_TRUE(near(card->GetBCurveSandwichSpacePoint(inside), inside));
    UICurl::Curve down = card->Down();
    // The last point of the lower curve is the card's lower right corner, so {1, 0} must land
    // exactly on it.
    down[3] = {0.8f, 0.4f};
    card->Set(card->Up(), down);
    EXPECT_TRUE(near(card->GetBCurveSandwichSpacePoint({1, 0}), {0.8f, 0.4f}));

    // A sign that fills the right half of the card.
    const Ref<UICurl> sign = Build<UICurl>("<UICurl size='50 40' at='25 0'/>");
    sign->ReferenceCUIForBCurves(*card);
    for (const float x : {0.f, 0.25f, 0.75f, 1.f}) {
        const Vec2 on_sign = sign->GetBCurveSandwichSpacePoint({x, 0});
        // The sign's x from 0 to 1 covers the card's 0.5 to 1, so 0.25 on the sign is 0.625 on the
        // card. The sign's own result is turned into the card's measure in the same way before the
        // two are compared.
        const Vec2 on_card = card->GetBCurveSandwichSpacePoint({0.5f + x / 2, 0});
        EXPECT_TRUE(near({0.5f + on_sign.x / 2, on_sign.y}, on_card)) << x;
    }
}

TEST_F(MotionTest, TurnRingShowsWhatIsLeft) {
    const Ref<RadialSlider> ring = Build<RadialSlider>();
    const Object& end = *ring->GetObject().Find("_effectParent");
    const Ref<engine::Image> light = ring->GetObject().Find("_effect")->Get<engine::Image>();
    std::set<int> colours;
    for (const float value : {0.43f, 0.2f, 0.1f}) {
        ring->SetValue(value);
        // The end turns with the value: 0.43 of 360 degrees is 154.8.
        EXPECT_NEAR(end.Rotation(), value * 360, 0.01);
        colours.insert(light->Tint().g);
    }
    // A set drops repeats, so a size of three means that each value had its own green.
    EXPECT_EQ(colours.size(), 3u);
    ring->SetValue(0);
    EXPECT_FALSE(end.Active());
}

TEST_F(MotionTest, NewActionsTakeTheOldOnesPlace) {
    engine::AlphaGroup& group = canvas.AddChild("group").Add<engine::AlphaGroup>();
    std::string told;
    TweenAction::FadeAction(group, 1, 0, 0.2, engine::Ease::Linear, [&] { told += "first"; });
    // Acts on the same group before the first has moved, so the first is dropped together with its
    // callback and only "second" is told.
    TweenAction::FadeAction(group, 0, 1, 0.2, engine::Ease::Linear, [&] { told += "second"; });
    world.StepFor(0.1);
    EXPECT_NEAR(group.Opacity(), 0.5, 0.05);
    world.StepFor(0.2);
    EXPECT_EQ(told, "second");
    TweenAction::LocalMoveAction(group, 10, 20, 0.1, 0.1, engine::Ease::Linear);
    // The first move has to be over before the next one starts, as that adds to where the group
    // stands: {10 + 5, 20 + 5} is {15, 25}.
    world.StepFor(0.3);
    TweenAction::MoveAmountAction(group, 5, 5, 0.1, 0, engine::Ease::Linear);
    world.StepFor(0.2);
    EXPECT_EQ(group.GetObject().LocalPosition(), (Vec2{15, 25}));
}

TEST_F(MotionTest, TourLightsUpAPageAndSpeaksBesideIt) {
    const Ref<TutorialActionController> tour = Build<TutorialActionController>(
        "<Node><TutorialActionController name='tour'>"
        "<Spotlight name='spotlightArea' class='AlphaGroup' opacity='0' size='1'/>"
        "<SnapTextBox name='snapTextBox_ActionTarget'/><SnapTextBox name='snapTextBox_ActionTarget'/>"
        "</TutorialActionController>"
        "<TutorialPageTemplate active='false'><Node name='spotlightArea' anchor='right top' size='200 80'/>"
        "<SnapTextBox name='snapTextbox' isTemplete='true' arrowType='5' contextID='Here' at='50 60'/>"
        "</TutorialPageTemplate></Node>");
    // The page is an inactive template beside the tour, so the search starts from their common
    // parent and includes inactive objects.
    const Ref<TutorialPageTemplate> page = tour->GetObject().Parent()->GetBelow<TutorialPageTemplate>(true);
    const auto boxes = tour->GetObject().GetAllBelow<SnapTextBox>(true);
    const Ref<Spotlight> light = tour->GetObject().GetBelow<Spotlight>();
    tour->EnableControll_LeftButton(false);
    tour->SetOpen(*page, 0, true);
    world.StepFor(1);
    // The light began as a point of size 1 and has to end on the page's spotlightArea, with its
    // place and size.
    EXPECT_EQ(light->GetObject().WorldPosition(), (Vec2{260, 600}));
    EXPECT_EQ(light->GetObject().Size(), (Vec2{200, 80}));
    // The page has one text, so one of the two boxes speaks and the other stays hidden. The
    // speaking box takes over the template's place, and its arrowType gives it the pivot.
    EXPECT_FALSE(boxes[0]->GetObject().Active());
    EXPECT_TRUE(boxes[1]->Shown());
    EXPECT_EQ(boxes[1]->GetObject().LocalPosition(), (Vec2{50, 60}));
    EXPECT_EQ(boxes[1]->GetObject().Place().pivot, (Vec2{1, 0}));
    EXPECT_FALSE(boxes[1]->GetObject().Find("rect_Bottom")->Active());

    std::string told;
    tour->ActionHide([&](const std::string& result) { told = result; });
    // The callback waits until the hiding is done: nothing at 0.7 seconds, "Success" by 0.9, when
    // the box is inactive too.
    world.StepFor(0.7);
    EXPECT_EQ(told, "");
    world.StepFor(0.2);
    EXPECT_EQ(told, "Success");
    EXPECT_FALSE(boxes[1]->GetObject().Active());
}

}  // namespace
}  // namespace ui
