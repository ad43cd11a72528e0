/*
 * Checks when a press, click or key counts for a widget, depending on how long the widget has been
 * in sight at its place and on what the player did just before. Tests put buttons on the canvas
 * through Add, let world time pass with StepFor and feed events into ui.input. Clicks land by name
 * in one shared list, which Taps returns and empties. The order of adding, hiding, stepping and
 * tapping matters, since shifting a step changes the ages that are compared.
 */
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "engine/ui/toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = PointerEvent::Kind;

// A player who presses places, not widgets.
class SightTest : public testing::Test, protected TestScreen {
protected:
    static constexpr Vec2 kHere{200, 300}, kElsewhere{500, 900};

    // Pixels count from the top left of a 720 by 1280 screen, anchored positions from its middle
    // with y upwards, so kHere (200, 300) becomes (-160, 340). A later button lies over an earlier
    // one, which several tests need.
    Button& Add(const std::string& name, Vec2 pixel, Vec2 size = {160, 80}) {
        Object& object = canvas.AddChild(name);
        object.SetSize(size);
        object.SetAnchoredPosition({pixel.x - 360, 640 - pixel.y});
        auto& button = object.Add<Button>();
        button.Clicked.Add(&button, [this, name] { clicked.push_back(name); });
        return button;
    }
    void Feed(Kind kind, Vec2 pixel) { ui.input.Feed(PointerEvent{kind, pixel}); }
    // A whole tap takes 0.02 s of world time, which goes into the sums of the tests below.
    void Tap(Vec2 pixel) {
        Feed(Kind::Press, pixel);
        Feed(Kind::Release, pixel);
        world.StepFor(0.02);
    }
    // Clicks left over from earlier taps come back as well.
    std::vector<std::string> Taps(Vec2 pixel) {
        Tap(pixel);
        return std::exchange(clicked, {});
    }
    std::vector<std::string> clicked;
};

// The limit lies between 0.35 s and 0.45 s after a button has come. Other tests take 0.45 s as
// enough for what nothing else speaks for or against.
TEST_F(SightTest, APressIsForWhatLayThere) {
    const struct {
        double seconds;
        bool counts;
    } cases[] = {{0.05, false}, {0.2, false}, {0.35, false}, {0.45, true}, {2, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.seconds);
        Button& old = Add("old", kHere);
        world.StepFor(2);
        old.Hide();
        Button& late = Add("late", kHere);
        world.StepFor(c.seconds);
        EXPECT_EQ(Taps(kHere).size(), c.counts ? 1u : 0u);

        // What was covered has come as well.
        world.StepFor(2);
        // Lies over "late", which is more than 2 s old by now. Once the cover goes, "late" starts
        // its time anew, as if just added.
        Button& cover = Add("cover", kHere);
        world.StepFor(1);
        cover.Hide();
        world.StepFor(c.seconds);
        EXPECT_EQ(Taps(kHere).size(), c.counts ? 1u : 0u);
        late.Hide();
    }
}

// Also where there was nothing to press for long, some way down.
TEST_F(SightTest, WhatComesDeepInsideIsSeen) {
    Object& part = canvas.AddChild("page").AddChild("part");
    world.StepFor(2);
    Button& button = Add("deep", kHere);
    button.GetObject().SetParent(part);
    // The first tap comes 0.2 s after the change and must miss. The second one follows 0.62 s
    // later, so that it stands for itself.
    const auto comes = [&](const char* how) {
        SCOPED_TRACE(how);
        world.StepFor(0.2);
        EXPECT_THAT(Taps(kHere), IsEmpty());
        world.StepFor(0.6);
        EXPECT_THAT(Taps(kHere), ElementsAre("deep"));
    };
    comes("added");
    button.Hide();
    world.StepFor(2);
    button.Show();
    comes("shown");
    // The part returns 2 s before the button turns solid, so only the solidity is new.
    part.SetActive(false);
    button.SetSolid(false);
    world.StepFor(2);
    part.SetActive(true);
    world.StepFor(2);
    button.SetSolid(true);
    comes("made solid");
}

TEST_F(SightTest, OwnPressBringsWhatCountsAtOnceExceptInItsPlace) {
    Button& raise = Add("raise", kHere);
    world.StepFor(1);
    // Joins the handler from Add, which still notes the name. Both new buttons come by this press,
    // but only "bet" lies where it was made.
    raise.Clicked.Add(&raise, [&] {
        raise.Hide();
        Add("bet", kHere);
        Add("preset", kElsewhere);
    });
    Tap(kHere);
    world.StepFor(0.1);
    EXPECT_THAT(Taps(kHere), ElementsAre("raise"));
    EXPECT_THAT(Taps(kElsewhere), ElementsAre("preset"));
    world.StepFor(0.45);
    EXPECT_THAT(Taps(kHere), ElementsAre("bet"));
}

TEST_F(SightTest, QuickPressesInARowAreMeantForWhatTheFirstOneMet) {
    Button& insure = Add("insure", kHere);
    Add("behind", kHere).GetObject().SetAsFirst();
    world.StepFor(1);
    insure.Clicked.Add(&insure, [&] { insure.Hide(); });
    // The presses fall at 0, 0.32, 0.64 and 0.96 s. By the third one "behind" has lain open for
    // longer than 0.45 s, but each follows the one before so closely that it is still meant for
    // "insure".
    for (int i = 0; i < 4; ++i) {
        Tap(kHere);
        world.StepFor(0.3);
    }
    EXPECT_THAT(std::exchange(clicked, {}), ElementsAre("insure"));
    // But nobody hammers for a second on what he hasn't seen.
    world.StepFor(0.01);
    // Falls at 1.29 s, again only 0.33 s after the last press, but the row has gone on too long to
    // be carried further.
    EXPECT_THAT(Taps(kHere), ElementsAre("behind"));
    // What comes and goes between two of them, as "stop" between two spins, changes nothing.
    for (int i = 0; i < 3; ++i) {
        Button& stop = Add("stop", kHere);
        world.StepFor(0.1);
        stop.Hide();
        world.StepFor(0.05);
        EXPECT_THAT(Taps(kHere), ElementsAre("behind"));
    }
}

// What he meant may have gone just before the first half.
TEST_F(SightTest, BothHalvesOfADoubleTapAreForTheSameThing) {
    // With {0.39, 0.1} the second tap falls at 0.49 s, late enough by itself, but is lost with the
    // first. With {0.3, 0.15} and {0.2, 0.25} it falls at 0.45 s both times: a pause of 0.15 s
    // still makes a double tap, one of 0.25 s doesn't.
    const struct {
        double came, pause;  // before the first one, and between the two
        size_t counts;
    } cases[] = {{0.05, 0.15, 0}, {0.3, 0.15, 0}, {0.39, 0.1, 0}, {0.45, 0.15, 2}, {0.2, 0.25, 1}};
    for (const auto& c : cases) {
        SCOPED_TRACE(fmt::format("{} s, {} s", c.came, c.pause));
        Button& ok = Add("ok", kHere);
        world.StepFor(2);
        ok.Hide();
        Button& all_in = Add("all-in", kHere);
        world.StepFor(c.came);
        Tap(kHere);
        // The first tap has already used 0.02 s of the pause.
        world.StepFor(c.pause - 0.02);
        Tap(kHere);
        EXPECT_EQ(std::exchange(clicked, {}).size(), c.counts);
        world.StepFor(0.45);
        EXPECT_THAT(Taps(kHere), ElementsAre("all-in"));
        all_in.Hide();
    }
}

// A mouse on its way passes many edges, also those of what is about to go.
TEST_F(SightTest, APointerThatPassesBringsNothing) {
    const auto move = [this](Vec2 pixel) {
        Feed(Kind::Move, pixel);
        world.StepFor(0.016);
    };
    for (const double after : {0.02, 0.05, 0.2}) {
        Button &slider = Add("slider", {360, 700}, {600, 60}), &raise = Add("raise", kElsewhere);
        world.StepFor(1);
        for (float y = 700; y < 740; y += 10) move({400, y});
        // The slider ends at y = 730, so this move leaves it. No time passes before it is hidden,
        // and that must not look like a deed of his that brought "all-in".
        Feed(Kind::Move, {410, 750});  // he leaves it as it goes
        slider.Hide();
        raise.Hide();
        Button& all_in = Add("all-in", kElsewhere);
        for (float y = 820; y <= 900; y += 40) move({500, y});
        world.StepFor(after);
        EXPECT_THAT(Taps(kElsewhere), IsEmpty());
        all_in.Hide();
    }
}

// He taps elsewhere, and his turn comes where nothing lay.
TEST_F(SightTest, WhatComesByItselfIsntHisDoing) {
    Button& emoticon = Add("emoticon", kElsewhere);
    emoticon.Clicked.Add(&emoticon, [&] { Add("bubble", {500, 500}); });
    for (const bool by_itself : {false, true}) {
        world.StepFor(2);
        Taps(kElsewhere);
        world.StepFor(0.2);
        // Without this, "call" is put down to his tap 0.22 s before and counts 0.1 s after it
        // came. With it, "call" has to wait like anything that comes by itself.
        if (by_itself) ui.input.ForgetDeeds();
        Button& call = Add("call", kHere);
        world.StepFor(0.1);
        EXPECT_EQ(Taps(kHere).size(), by_itself ? 0 : 1);
        world.StepFor(0.45);
        EXPECT_THAT(Taps(kHere), ElementsAre("call"));
        call.Hide();
    }
}

// On the PC it may have lain over this one.
TEST_F(SightTest, ASecondClickOnAWindowThatHasGoneMeansNothingHere) {
    Button& fold = Add("fold", kHere);
    world.StepFor(1);
    // "fold" is a second old, but after this a click 0.15 s later is not yet for it, while a key
    // is.
    ui.input.NoteUncovered();
    world.StepFor(0.15);
    EXPECT_THAT(Taps(kHere), IsEmpty());
    EXPECT_TRUE(ui.input.Ready(fold.GetObject(), Key::Z)) << "he goes on typing";
    world.StepFor(0.45);
    EXPECT_THAT(Taps(kHere), ElementsAre("fold"));
}

// The presses at kHere fall at 0, 0.34 and 0.68 s. Those at kElsewhere in between must not break
// that row, which would give "behind" a click, nor get lost in it.
TEST_F(SightTest, TwoFingersEachMeanTheirOwn) {
    Button& insure = Add("insure", kHere);
    Add("more", kElsewhere);
    Add("behind", kHere).GetObject().SetAsFirst();
    world.StepFor(1);
    insure.Clicked.Add(&insure, [&] { insure.Hide(); });
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(Taps(kHere).size(), i == 0 ? 1u : 0u);
        world.StepFor(0.15);
        EXPECT_THAT(Taps(kElsewhere), ElementsAre("more"));
        world.StepFor(0.15);
    }
}

TEST_F(SightTest, WhatBlinksHasNeverGone) {
    Button& row = Add("row", kHere);
    world.StepFor(1);
    row.Hide();
    world.StepFor(0.06);
    row.Show();
    world.StepFor(0.1);
    EXPECT_THAT(Taps(kHere), ElementsAre("row"));
    world.StepFor(1);
    row.Hide();
    world.StepFor(0.2);
    row.Show();
    world.StepFor(0.1);
    EXPECT_THAT(Taps(kHere), IsEmpty());
}

TEST_F(SightTest, WhatIsHastyTakesThemAtOnce) {
    TempFolder folder;
    WriteFile(folder.Path() / "Stop.xml", "<Button hasty='true' size='160 80'/>");
    Layouts::AddFolder(folder.Path());
    Add("spin", {360, 640}).Hide();
    world.StepFor(1);
    const Ref<Button> stop = Layouts::Build("Stop", canvas)->Get<Button>();
    // Not made by Add, so it needs a handler of its own to get into the list.
    stop->Clicked.Add(&*stop, [&] { clicked.push_back("stop"); });
    world.StepFor(0.05);
    EXPECT_THAT(Taps({360, 640}), ElementsAre("stop"));
    // Who pressed "stop" as it went by itself wants no spin.
    stop->Hide();
    canvas.Find("spin")->SetActive(true);
    world.StepFor(0.3);
    EXPECT_THAT(Taps({360, 640}), IsEmpty());
}

TEST_F(SightTest, WhatSlidesInCountsFromItsFirstAppearance) {
    // One comes from outside, the other one has lain elsewhere.
    for (const bool is_new : {true, false}) {
        Button& button = Add("slides", is_new ? Vec2{-200, 300} : Vec2{120, 300});
        world.StepFor(1.5);
        for (int i = 0; i < 18; ++i) {  // most of the way at first, as with all that slides in
            const Vec2 at = button.GetObject().AnchoredPosition();
            // Each step takes 30 % of what remains. From -200 the first one goes 210 to x = 10,
            // where part of the button shows already; after 18 steps about 1 pixel of 700 is left.
            button.GetObject().SetAnchoredPosition({at.x + (500 - 360 - at.x) * 0.3f, at.y});
            world.StepFor(0.016);
        }
        world.StepFor(0.15);
        // The tap comes 0.44 s after the start, but only 0.15 s after the sliding. That is enough
        // for the new one, whose time runs from the edge of the screen, and not for the one that
        // was in sight before and only changed its place.
        EXPECT_EQ(Taps({500, 300}).size(), is_new ? 1u : 0u);
        button.Hide();
    }
}

// As the content of a page, which comes when a server has answered.
TEST_F(SightTest, WhatHisPressBringsLaterCountsWhereThereWasNothingElseToPress) {
    constexpr Vec2 kOther{600, 300};
    // Only the first case counts: 0.4 s after the press, at a place that was empty. At kHere he
    // had pressed himself, at kOther another button lay until just then, and after 1.6 s his press
    // is too long ago.
    const struct {
        Vec2 at;
        double seconds;
        size_t counts;
    } cases[] = {{kElsewhere, 0.3, 1}, {kHere, 0.3, 0}, {kOther, 0.3, 0}, {kElsewhere, 1.5, 0}};
    for (const auto& c : cases) {
        Button &menu = Add("menu", kHere), &other = Add("other", kOther);
        world.StepFor(1.5);
        for (const Kind kind : {Kind::Press, Kind::Release}) Feed(kind, kHere);
        menu.Hide();
        world.StepFor(c.seconds);
        other.Hide();
        Button& late = Add("late", c.at);
        world.StepFor(0.1);
        clicked.clear();
        EXPECT_EQ(Taps(c.at).size(), c.counts) << c.at.x << " after " << c.seconds;
        late.Hide();
    }
}

TEST_F(SightTest, WhatHisPressSetsInMotionCountsAtOnce) {
    Add("menu", kHere);
    // One page is made outside and slides in, the other one has lain in sight.
    for (const Vec2 from : {Vec2{1100, 900}, Vec2{650, 900}}) {
        Button& page = Add("page", from);
        page.GetObject().SetActive(from.x < 720);
        world.StepFor(1.5);
        for (const Kind kind : {Kind::Press, Kind::Release}) Feed(kind, kHere);
        page.Show();
        for (int i = 0; i < 10; ++i) {
            const Vec2 at = page.GetObject().AnchoredPosition();
            // Ten steps of 40 % leave less than 4 of 600 pixels, in 0.16 s. So young a page counts
            // only because his press came right before it.
            page.GetObject().SetAnchoredPosition({at.x + (kElsewhere.x - 360 - at.x) * 0.4f, at.y});
            world.StepFor(0.016);
        }
        clicked.clear();
        EXPECT_THAT(Taps(kElsewhere), ElementsAre("page"));
        page.Hide();
    }
}

TEST_F(SightTest, TheSamePlaceMayMeanSomethingElse) {
    Button& call = Add("call", kHere);
    Add("fold", kElsewhere);
    world.StepFor(1);
    ui.input.Renew(&call.GetObject());
    EXPECT_THAT(Taps(kHere), IsEmpty());
    EXPECT_THAT(Taps(kElsewhere), ElementsAre("fold"));
    world.StepFor(0.5);
    Feed(Kind::Press, kHere);
    world.StepFor(0.1);
    // Comes between press and release, so a press that began under the old meaning makes no click.
    ui.input.Renew(&call.GetObject());
    Feed(Kind::Release, kHere);
    EXPECT_THAT(clicked, IsEmpty());

    // Also what was hidden just then, for no longer than a blink: a call has taken a check's place.
    world.StepFor(1);
    EXPECT_THAT(Taps(kHere), ElementsAre("call"));
    world.StepFor(0.1);
    // No time passes while the canvas is hidden. Such a blink alone would leave "call" its age,
    // and it must not undo the renewal either.
    canvas.SetActive(false);
    ui.input.Renew(&call.GetObject());
    canvas.SetActive(true);
    // The taps fall 0.02, 0.24 and 0.46 s after the renewal. The last would be late enough alone,
    // but follows the others too closely.
    for (const double later : {0.02, 0.2, 0.2}) {
        world.StepFor(later);
        EXPECT_THAT(Taps(kHere), IsEmpty());
    }

    // A choice that code takes back would be made again.
    auto& all_in = canvas.AddChild("all-in");
    all_in.SetSize({160, 80});
    auto& toggle = all_in.Add<Toggle>();
    world.StepFor(1);
    Tap({360, 640});
    EXPECT_TRUE(toggle.On());
    world.StepFor(0.5);
    // If the tap right after this counted, the toggle would be on again.
    toggle.SetSilent(false);
    Tap({360, 640});
    EXPECT_FALSE(toggle.On());
}

TEST_F(SightTest, KeysCountForWhatWasThereToo) {
    world.StepFor(1);
    Button& fold = Add("fold", kHere);
    world.StepFor(0.2);
    EXPECT_FALSE(ui.input.Ready(fold.GetObject(), Key::Z));
    world.StepFor(0.3);
    EXPECT_TRUE(ui.input.Ready(fold.GetObject(), Key::Z));

    // What a key brings counts at once for another one.
    PressKey(Key::Z);
    // For a key, its own place is the key itself: Z brought "bet", so Z has to wait while C
    // doesn't.
    Button& bet = Add("bet", kElsewhere);
    world.StepFor(0.1);
    EXPECT_FALSE(ui.input.Ready(bet.GetObject(), Key::Z));
    EXPECT_TRUE(ui.input.Ready(bet.GetObject(), Key::C));
}

TEST_F(SightTest, AWindowThatComesTakesNothingAtFirst) {
    Button& fold = Add("fold", kHere);
    world.StepFor(1);
    ui.input.Feed(KeyEvent{Key::Z});
    // Without an object the renewal is for the whole window. Z went down before it and stays held,
    // so its repeats are no new press, though 0.6 s pass.
    ui.input.Renew();
    const auto held_key_repeats = [&] { ui.input.Feed(KeyEvent{Key::Z, true, true}); };
    for (int i = 0; i < 20; ++i) {
        held_key_repeats();
        world.StepFor(0.03);
        EXPECT_FALSE(ui.input.WentDown(Key::Z));
    }
    EXPECT_THAT(Taps(kHere), ElementsAre("fold"));
    ui.input.Feed(KeyEvent{Key::Z, false});
    world.StepFor(0.2);
    EXPECT_TRUE(ui.input.Ready(fold.GetObject(), Key::Z));
    ui.input.Renew();
    EXPECT_THAT(Taps(kHere), IsEmpty());
}

// On the PC he may write in a window that another one hides for a while.
TEST_F(SightTest, WhoWritesInAWindowThatComesBackWritesOn) {
    Button& send = Add("send", kHere);
    InputField& note = canvas.AddChild("note").Add<InputField>();
    ui.input.SetFocus(&note);
    ui.input.lies_behind = true;
    world.StepFor(1);
    ui.input.Renew();
    ui.input.lies_behind = false;
    for (const char* letter : {"a", "b", "c"}) {
        ui.input.Feed(TextEvent{letter});
        world.StepFor(0.1);
    }
    EXPECT_EQ(note.Get(), "abc");
    // Only 0.3 s have passed since the renewal: the writing goes on, but a button still has to
    // wait.
    EXPECT_FALSE(ui.input.Ready(send.GetObject()));
    EXPECT_THAT(Taps(kHere), IsEmpty());
}

TEST_F(SightTest, WhoseFieldStepsAsideTypesOnForNobody) {
    Button& call = Add("call", kHere);
    Object& note = canvas.AddChild("note");
    ui.input.SetFocus(&note.Add<InputField>());
    const auto counts = [&](Key key) {
        ui.input.Feed(KeyEvent{key});
        const bool went_down = ui.input.WentDown(key);
        ui.input.Feed(KeyEvent{key, false});
        return went_down && ui.input.Ready(call.GetObject(), key);
    };
    ui.input.Feed(TextEvent{"a"});
    world.StepFor(1);
    note.SetOutOfSight(true);
    // Four keys, 0.6 s apart. They still belong to the typing, though the field is out of sight
    // and "call" has long been there.
    for (const Key key : {Key::Z, Key::C, Key::Z, Key::Return}) {
        world.StepFor(0.6);
        EXPECT_FALSE(counts(key));
    }
    // Unless he turns to another field: that is what he types for now.
    Object& place = canvas.AddChild("amount");
    place.SetSize({160, 80});
    place.SetAnchoredPosition({kElsewhere.x - 360, 640 - kElsewhere.y});
    InputField& amount = place.Add<InputField>();
    world.StepFor(0.6);
    counts(Key::X);
    world.StepFor(0.1);
    Tap(kElsewhere);
    ui.input.Feed(TextEvent{"5"});
    EXPECT_EQ(amount.Get(), "5");
    ui.input.SetFocus(nullptr);
    // A pause of 1.1 s ends the typing, where 0.6 s between keys did not.
    world.StepFor(1.1);
    EXPECT_TRUE(counts(Key::Z));
}

// As when Enter takes an amount, and the page closes by that.
TEST_F(SightTest, WhoEndsHisTypingPlaysOnAtOnce) {
    Button& call = Add("call", kHere);
    Object& page = canvas.AddChild("page");
    InputField& amount = page.AddChild("amount").Add<InputField>();
    AlphaGroup& group = page.Add<AlphaGroup>();
    amount.Submitted.Add(&group, [&](const std::string&) { group.SetTakesInput(false); });
    ui.input.SetFocus(&amount);
    world.StepFor(1);
    const auto counts = [&](Key key) {
        ui.input.Feed(KeyEvent{key});
        const bool does = ui.input.WentDown(key) && ui.input.Ready(call.GetObject(), key);
        ui.input.Feed(KeyEvent{key, false});
        world.StepFor(0.2);
        return does;
    };
    // Return went to the field, so it must not press "call" too. Z comes 0.2 s later and counts
    // already, as he ended the typing himself.
    EXPECT_FALSE(counts(Key::Return)) << "it has ended the typing";
    EXPECT_TRUE(counts(Key::Z));

    // Nor does anybody type in a button that Tab went to.
    group.SetTakesInput(true);
    Button& other = page.AddChild("other").Add<Button>();
    world.StepFor(1);
    // This time the focus lies on a button when its group stops taking input, so there is no
    // typing to wait for.
    ui.input.SetFocus(&other);
    group.SetTakesInput(false);
    ui.input.SetFocus(nullptr);
    EXPECT_TRUE(counts(Key::Z));
}

}  // namespace
}  // namespace engine
