/*
 * Runs a whole slot machine from a small layout and checks the panels, triggers, signals and
 * shaking around it. Enter builds the machine and also plays the server: it listens for state
 * changes and answers a spin shortly after it starts, using the fixture's win and coins. A test
 * therefore sets win before the spin, then uses StepTo to move the world on to the state it wants
 * to look at.
 */
#include "tests/slots/stage/stage_test.h"

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "slots/framework/stage/shake.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots {

// The parts are placed inside the cabinet, after the reels. On return the machine has reached
// IdleState and had a moment to settle.
void StageTest::Enter(const std::string& parts) {
    engine::WriteFile(
        folder.Path() / "StageMachine.xml",
        "<StageMachine><Cabinet title='Stage'><ReelGroup columns='3' rows='3' symbols='9001'/>" + parts +
            "</Cabinet></StageMachine>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    machine = engine::Layouts::Build<StageMachine>(canvas).Get();
    machine->OnStateChange.Add(machine, [this](const std::string& state) {
        if (state == "IdleState") machine->SetCoins(coins);
        if (state != "SpinStartState") return;
        // The answer comes 0.1 seconds later, so there is a span in which the machine spins
        // without a result. The win is read at that moment, not when the spin starts.
        machine->After(0.1, [this] {
            SpinData result;
            result.syms = {1, 2, 3, 1, 1, 1, 3, 1, 2};
            result.earn = win;
            // Moves the balance and reports it in one go: a win of 300 at a bet of 100 adds 200, a
            // lost spin takes 100.
            result.coin = coins += win - 100;
            if (win > 0) {
                Pay& pay = result.pays.emplace_back();
                pay.line = 1;
                // Bits 3 to 5 mark the middle three symbols of the result, which are the three 1s.
                pay.pos = 0b000111000;
                pay.ori = pay.pay = win;
            }
            machine->StopSpin(result);
        });
    });
    MachineStart start;
    start.enterData.slotid = "stage";
    start.enterData.bets = {100};
    start.enterData.reels = {3, "1,2,3,1,2,1,1,3"};
    start.enterData.syms = {1, 2, 3, 2, 3, 1, 3, 1, 2};
    start.betData.bet = 100;
    machine->Initialize(start);
    machine->SetCoins(coins);
    StepTo("IdleState");
    world.StepFor(0.2);
}

// Looks before it steps, so it returns at once if the machine is already in that state. After 3600
// frames, a minute of world time, it records a failure, but the calling test goes on.
void StageTest::StepTo(const std::string& state) {
    for (int frame = 0; frame < 3600; ++frame) {
        if (machine->CurrentState() == state) return;
        world.Step(1 / 60.0);
    }
    ADD_FAILURE() << "still in " << machine->CurrentState() << ", not in " << state;
}

namespace {

// --- Panels

TEST_F(StageTest, ATapOnTheReelsIsOneOnTheSpinButton) {
    Enter("<SpinPanel name='panel'/>");
    Press("panel");
    world.Step(1 / 60.0);
    EXPECT_EQ(machine->CurrentState(), "SpinStartState");
    // This tap must be swallowed and not saved up, or a second spin would begin once the machine
    // is idle again.
    Press("panel");  // the server hasn't answered
    StepTo("SpinStopState");
    StepTo("IdleState");
    world.StepFor(0.2);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    Press("panel");
    StepTo("SpinStartState");
}

TEST_F(StageTest, TheReelsAreDarkenedWhileAWinShows) {
    Enter("<DimPanel><Surface name='targetList' style='shade' opacity='0.6' solid='false'/></DimPanel>");
    EXPECT_FALSE(Shows("targetList"));
    win = 300;
    machine->StartSpin();
    StepTo("HitNormalState");
    world.StepFor(0.3);
    ASSERT_TRUE(Shows("targetList"));
    // The fade ends at the opacity given in the layout, not at full strength.
    EXPECT_FLOAT_EQ(Find("targetList").Get<engine::AlphaGroup>()->Opacity(), 0.6f);
    StepTo("IdleState");
    // By the time the next spin is under way, the shade has to be gone.
    machine->StartSpin();
    world.StepFor(0.3);
    EXPECT_FALSE(Shows("targetList"));
}

TEST_F(StageTest, TapsPlayTheirEffectsInTurn) {
    Enter(
        "<TouchEffectPanel name='panel' effectMode='Sequence'>"
        "<TouchEffectInfo><Node name='touchEffectRefrence' class='Text' text='first' size='50 50' "
        "active='false'/></TouchEffectInfo>"
        "<TouchEffectInfo><Node name='touchEffectRefrence' class='Text' text='second' size='50 50' "
        "active='false'/></TouchEffectInfo>"
        "</TouchEffectPanel>");
    // With two effects in sequence, the third tap starts over with the first.
    for (const char* shown : {"first", "second", "first"}) {
        SCOPED_TRACE(shown);
        Press("panel");
        world.StepFor(0.1);
        EXPECT_TRUE(ShowsText(shown));
        world.StepFor(0.3);
        EXPECT_FALSE(ShowsText(shown));
    }
}

TEST_F(StageTest, AFadeToggleFadesWhenItIsSwitched) {
    engine::WriteFile(folder.Path() / "Fading.xml", "<Node class='MultiObjectColorToggle' duration='1'/>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Object& object = *engine::Layouts::Build("Fading", canvas);
    const auto opacity = [&] { return object.Get<engine::AlphaGroup>()->Opacity(); };
    world.StepFor(0.5);
    // Halfway through its one second, the fade is at about half.
    EXPECT_NEAR(opacity(), 0.5, 0.05);
    world.StepFor(0.6);
    EXPECT_FLOAT_EQ(opacity(), 1);
    // Switching the component off starts the fade back, which has to keep running although the
    // component itself is disabled.
    object.Components().front()->SetEnabled(false);
    world.StepFor(1.1);
    EXPECT_FLOAT_EQ(opacity(), 0);
}

// --- Triggers

TEST_F(StageTest, LayoutsHearOfStatesWinsAndJackpots) {
    Enter(
        "<SlotMachineStateMatchTrigger targetState='SpinEndState' onMatched=\"Note('end')\"/>"
        "<Node active='false'><SlotMachineStateMatchTrigger targetState='SpinEndState' "
        "onMatched=\"Note('hidden')\"/></Node>"
        "<JackpotTrigger onJackpotBegin=\"Note('jackpot')\" onJackpotEnd=\"Note('over')\"/>"
        "<WinCoinsTrigger onWinCoinsOccured='Note'/>"
        "<BgmChangingTrigger name='bgm' onBgmChanging='Note'/>");
    // Taking the notes also empties them, so what was noted while entering doesn't count below.
    machine->TakeNotes();
    machine->StartSpin();
    StepTo("IdleState");
    // The trigger inside the inactive node stays silent: its note is missing.
    EXPECT_EQ(machine->TakeNotes(), "0 end ");  // first the last win is cleared

    // The states are raised by hand, without the machine going through them. Each jackpot state is
    // announced, but the end comes once, although two other states follow.
    for (const char* state : {"HitJackpotState", "HitJackpotState", "ResultEndState", "IdleState"})
        machine->OnStateChange.Raise(state);
    EXPECT_EQ(machine->TakeNotes(), "jackpot jackpot over ");

    // The second value says whether the trigger should report that grade; Mini is the one it
    // leaves out.
    const std::pair<WinGrade, bool> grades[] = {
        {WinGrade::None, true}, {WinGrade::Normal, true}, {WinGrade::Mini, false}, {WinGrade::Huge, true}};
    for (const auto& [grade, told] : grades) {
        machine->OnWinCoins.Raise(100, 2, grade, false);
        EXPECT_EQ(!machine->TakeNotes().empty(), told) << packets::ToText(grade);
    }
    machine->OnJackpotWinCoins.Raise(100, 3);
    EXPECT_FALSE(machine->TakeNotes().empty());

    // Two calls, one with false and one with true, leave a single note.
    Find("bgm").Perform("OnFree", false);
    Find("bgm").Perform("OnFree", true);
    EXPECT_EQ(machine->TakeNotes(), "free ");
}

// --- Signals

TEST_F(StageTest, TheMachineWaitsForItsSignal) {
    Enter(
        "<SignalEffect>"
        "<SpinSignalItem name='never' conditions='EpicWin'/>"
        "<SpinSignalItem name='teaser' conditions='Bigwin' delay='0.5' duration='1' lifeTime='2' "
        "OnSignalStart=\"Note('start')\" OnSignalEnd=\"Note('gone')\">"
        "<SoundPlayer name='sound' clip='slot_big_win'/></SpinSignalItem>"
        "</SignalEffect>");
    EXPECT_FALSE(Shows("teaser"));
    // 30 times the bet is enough for Bigwin but not for EpicWin, so one item plays and the other
    // stays hidden.
    win = 3000;
    machine->StartSpin();
    StepTo("SpinPreStopState");
    const double since = world.clock.GameTime();
    // The delay is 0.5 seconds: at 0.3 the item is still hidden, at 0.7 it shows.
    world.StepFor(0.3);
    EXPECT_FALSE(Shows("teaser"));
    world.StepFor(0.4);
    EXPECT_TRUE(Shows("teaser"));
    EXPECT_FALSE(Shows("never"));
    SoundPlayer& sound = *Find("teaser").GetBelow<SoundPlayer>();
    EXPECT_TRUE(sound.IsInPlay());
    StepTo("SpinStopState");
    EXPECT_FALSE(Shows("teaser"));
    EXPECT_FALSE(sound.IsInPlay());
    // The machine is held for the delay plus the lifeTime, 0.5 + 2 seconds; the shorter duration
    // doesn't let it go early.
    EXPECT_NEAR(world.clock.GameTime() - since, 2.5, 0.1);
    EXPECT_EQ(machine->TakeNotes(), "start gone ");
}

TEST_F(StageTest, ASignalAsksItsConditions) {
    Enter("<SignalEffect><SpinSignalItem conditions='MegaWin, FreeGame 0'/></SignalEffect>");
    SignalEffect& effect = *machine->GetObject().GetBelow<SignalEffect>();
    SpinSignalItem& item = *machine->GetObject().GetBelow<SpinSignalItem>(true);
    SlotMachineInfo& info = machine->Info();
    // Huge doesn't meet MegaWin, and the free game condition has a chance of 0, so neither lets
    // the item play.
    info.GetSpinResult().WinGrade = WinGrade::Huge;
    info.IsFreespinStart = true;  // which never has a chance
    EXPECT_FALSE(item.IsValid(*machine));
    // Forcing gets the item past its conditions once. The first question uses it up, so the second
    // gets the ordinary answer.
    effect.ForcePlayOnce(SignalPosition::Spin, 0);
    EXPECT_TRUE(item.IsValid(*machine));
    EXPECT_FALSE(item.IsValid(*machine));
    effect.ForcePlayOnce(SignalPosition::Spin, 5);  // there is none

    bool agrees = true;
    // A custom check stands beside the built-in one, and either is enough: with Huge the answer
    // depends on agrees, while Epic passes even when the check fails.
    item.conditions[0].customConditions = {[&](CustomConditionStatus& status) {
        if (!agrees) status.Failure();
    }};
    EXPECT_TRUE(item.IsValid(*machine));
    agrees = false;
    EXPECT_FALSE(item.IsValid(*machine));
    info.GetSpinResult().WinGrade = WinGrade::Epic;
    EXPECT_TRUE(item.IsValid(*machine));
}

// --- Shaking

TEST_F(StageTest, WhatShakesComesToRestWhereItWas) {
    // Builds an object that shakes under the given id and rests at 40, 50. The file name is
    // reused, so the old layout is dropped before each build.
    const auto make = [&](const char* id) -> engine::Object& {
        engine::WriteFile(
            folder.Path() / "Shaken.xml",
            fmt::format("<Node class='ShakeHelper' id='{}' duration='0.5' strength='30'/>", id));
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();
        engine::Object& object = *engine::Layouts::Build("Shaken", canvas);
        object.SetAnchoredPosition({40, 50});
        return object;
    };
    engine::Object &hit = make("hit"), &other = make("other");
    const engine::Vec2 rest{40, 50};
    const auto away = [&](const engine::Object& object) {
        const engine::Vec2 by = object.AnchoredPosition() - rest;
        return std::hypot(by.x, by.y);
    };
    // An id that no object has must simply do nothing.
    ShakeHelper::Shake("nobody");
    ShakeHelper::Shake("hit");
    ShakeHelper::Shake("hit");  // both at once
    float furthest = 0;
    // 36 frames are 0.6 seconds, a little more than the duration of 0.5, so both shakes have ended
    // after the loop.
    for (int frame = 0; frame < 36; ++frame) {
        world.Step(1 / 60.0);
        furthest = std::max(furthest, away(hit));
        EXPECT_EQ(away(other), 0);
    }
    EXPECT_GT(furthest, 1);  // by chance they go against each other
    // Two shakes of strength 30 may add up to 60, with a little room for rounding.
    EXPECT_LE(furthest, 60.1);
    EXPECT_NEAR(away(hit), 0, 0.01);

    ShakeHelper::Shake("hit");
    world.StepFor(0.1);
    // This one starts while the object is already displaced. It mustn't take that spot for the
    // resting place, or the object would end up beside it.
    ShakeHelper::Shake("hit");
    world.StepFor(0.1);
    ShakeHelper::Stop("hit");
    // Stop ends both shakes and puts the object back at once, without another frame.
    EXPECT_NEAR(away(hit), 0, 0.01);
    hit.Destroy();
    // The id outlives its object here. Nothing is compared afterwards: the test passes if the call
    // and the following frames get by without the destroyed object.
    ShakeHelper::StopAndShake("hit");
    world.StepFor(0.1);
}

}  // namespace
}  // namespace slots
