/*
 * Plays the bar as a thumb would and compares its texts, buttons and bet requests with the machine
 * behind it. Enter() sets up the cabinet, so what shapes it, such as preset or around, is set
 * before. After that a test picks the next result with cheat, presses a button and steps the
 * world, as states and animations move on only with its frames. Some tests also paste shots into a
 * sheet, which is saved only where an environment variable names a file; their checks run either
 * way.
 */
#include "tests/slots/bar/bar_test.h"
#include "engine/content/terms.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/jackpots/benefit_jackpot_hud.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/popups/popup_system.h"
#include "tests/harness/two_thumbs.h"

namespace slots {
namespace {

class BarTest : public testing::Test, protected TestCabinet {};

TEST_F(BarTest, BetsGoUpAndDownAndSayWhereTheyEnd) {
    Enter();
    // Each refused change adds its name and a space, so the text shows both how many there were
    // and their order.
    std::string ends;
    bar->OnFailedChangeTotalBet.Add(machine,
                                    [&](TotalBetErrorType end) { ends += packets::ToText(end) + ' '; });
    const auto press = [&](const char* button) {
        Press(button);
        world.StepFor(0.2);
    };
    const SlotMachineInfo& info = machine->Info();
    press("betUpButton");
    // The list is compared as a whole: one press asks once, for the bet one step up.
    EXPECT_EQ(asked, std::vector<int64>{info.GetTotalBet(info.ConvertTotalBetIndex(kBet) + 1)});
    EXPECT_EQ(TextOf("totalBetText"), StringUtils::ToComma(asked.back()));
    while (!machine->IsFirstTotalBet()) press("betDownButton");
    EXPECT_FALSE(Find("betDownButton").Get<engine::Button>()->Interactable());
    // The button can't be pressed any more, so its handler is called directly to hear what it says
    // at the lowest bet.
    bar->OnBetDownButtonClick();
    press("maxBetButton");
    EXPECT_EQ(machine->GetCurrentTotalBet(), machine->GetMaxTotalBet());
    const size_t before = asked.size();
    bar->OnBetMaxButtonClick();  // there already
    // Two calls at the highest bet, but "Over" may stand in the text only once, and no bet may be
    // asked for.
    bar->OnBetUpButtonClick();
    EXPECT_EQ(asked.size(), before);
    EXPECT_EQ(ends, "Under Over ");
    // With fewer coins than the bet, "Max" leads down to what they cover.
    const int64 lower = info.GetTotalBet(2);
    // Exactly the price of the third bet, so a bet that takes the last coin still counts as
    // covered.
    machine->SetCoins(lower);
    press("maxBetButton");
    EXPECT_EQ(machine->GetCurrentTotalBet(), lower);
}

// Each spin costs what stood there as a thumb came down on its button.
TEST_F(BarTest, TwoThumbsPayNothingThatNoPressHasNamed) {
    Enter();
    // Act() presses at random moments and leaves in named the bet that stood there, which the
    // handler below compares with each spin.
    harness::TwoThumbs thumbs(*this);
    int spins = 0;
    int64 named = 0;
    machine->OnStateChange.Add(machine, [&](const std::string& state) {
        // Spins of auto play have no press of their own, so there is nothing to compare them with.
        if (state != "SpinStartState" || machine->AutoSpin()) return;
        ++spins;
        EXPECT_EQ(machine->GetCurrentTotalBet(), named);
    });
    for (int i = 0; i < 3000; ++i) {
        // Refilled each round to twice the highest bet, so that no spin fails for want of coins.
        // The machine takes it over only at rest, when no win is being counted.
        play->coins = machine->GetMaxTotalBet() * 2;
        if (machine->CurrentState() == "IdleState") machine->SetCoins(play->coins);
        thumbs.Act([&] { return machine->GetCurrentTotalBet(); }, named);
        // The thumbs can start auto play as well. Left on, it would fill the rounds with spins
        // that aren't checked.
        if (machine->AutoSpin()) machine->SetAutoSpin(false);
        world.StepFor(thumbs.Pause());
    }
    // The comparison sits in a handler, and would pass unnoticed if nothing had spun.
    EXPECT_GT(spins, 5);
}

// The spin button's place in each state, as one letter: spin, SPIN that can't be pressed, stop, auto stop.
TEST_F(BarTest, TheSpinButtonFollowsTheMachine) {
    Enter();
    std::map<std::string, std::string> seen;
    const auto note = [&] {
        const engine::Ref<engine::Button> spin = bar->GetSpinButton(), stop = bar->GetStopButton();
        // The stop button is asked first. If neither it nor the spin button is in sight, auto play
        // has the place. A state that comes again overwrites its earlier entry.
        const std::string look = stop->GetObject().ActiveInTree()    ? "stop"
                                 : !spin->GetObject().ActiveInTree() ? "auto"
                                 : spin->Interactable()              ? "spin"
                                                                     : "off";
        seen[machine->CurrentState()] = look;
    };
    machine->OnStateChange.Add(machine, [&](const std::string&) { note(); });
    // The machine was idle before the handler was added, so the first look is noted by hand.
    note();
    EXPECT_EQ(seen["IdleState"], "spin");
    cheat = "win";
    Press("spinButton");
    StepTo("SpinStopState");
    for (const char* button : {"maxBetButton", "autoModeButton"})  // they do nothing now
        EXPECT_FALSE(Find(button).Get<engine::Button>()->Interactable()) << button;
    StepTo("IdleState");
    EXPECT_TRUE(Find("autoModeButton").Get<engine::Button>()->Interactable());
    EXPECT_EQ(seen["SpinStartState"], "off");
    EXPECT_EQ(seen["SpinStopState"], "stop");
    EXPECT_EQ(seen["HitState"], "off") << "it can last, and nothing cuts it short";
    EXPECT_EQ(seen["HitNormalState"], "spin");
    EXPECT_EQ(seen["IdleState"], "spin");
    // The win counts up on the screen, and the text is compared once that has ended.
    world.StepFor(2);
    EXPECT_EQ(TextOf("totalWinCoins"), StringUtils::ToComma(machine->Info().TotalWinCoins));
    const std::string line = TextOf("summaryText");  // that has won
    EXPECT_NE(line, "Good luck!");
    // The line must be made anew in the other language and return word for word, so the bar has to
    // keep what it says and not just the finished text. English is put back for the tests that
    // follow as well.
    engine::Terms::SetLanguage("KO");
    EXPECT_NE(TextOf("summaryText"), line);
    engine::Terms::SetLanguage("EN");
    EXPECT_EQ(TextOf("summaryText"), line);

    cheat = "loss";
    Press("spinButton");
    StepTo("SpinStopState");
    EXPECT_EQ(TextOf("summaryText"), "Good luck!");
    Press("stopButton");  // the reels hurry
    world.Step(1 / 60.0);
    // The spin button must not wake as soon as the reels are told to hurry, or a second tap on the
    // same place could start another spin.
    EXPECT_FALSE(Find("spinButton").Get<engine::Button>()->Interactable());
    StepTo("IdleState");
    world.StepFor(2);
    // The win of the spin before must not stay beside a loss.
    EXPECT_EQ(TextOf("totalWinCoins"), "0");
}

TEST_F(BarTest, AutoPlaySpinsAsOftenAsItIsTold) {
    Enter();
    cheat = "loss";
    int spins = 0;
    machine->OnStateChange.Add(machine,
                               [&](const std::string& state) { spins += state == "SpinStartState"; });
    Press("autoModeButton");
    world.StepFor(0.5);
    EXPECT_TRUE(bar->IsSettingOpen());
    // Without a condition there is nothing to start. The two presses below set one, and it stands
    // for three spins.
    EXPECT_FALSE(Find("startButton").Get<engine::Button>()->Interactable());
    Press("spinConditionUI/upButton");
    Press("spinConditionUI/upButton");
    world.StepFor(0.1);
    Press("startButton");
    world.StepFor(0.5);
    EXPECT_FALSE(bar->IsSettingOpen());
    EXPECT_TRUE(Shows("autoStopButton"));
    // Far longer than three spins take, so that a fourth would be counted.
    world.StepFor(40);
    EXPECT_EQ(spins, 3);
    EXPECT_TRUE(Shows("spinButton"));

    // What is typed replaces what stood there. Only its digits count, and no more than the limit.
    Press("autoModeButton");
    world.StepFor(0.5);
    const AutoPlayInfo& play_info = machine->Info().AutoPlay();
    Type("3", "spinConditionUI/inputField");
    // Without a name the typing goes on in the same field, so 3 and 0 make 30. Pressing the other
    // field ends it.
    Type("0");
    Press("coinUpConditionUI/inputField");
    EXPECT_EQ(play_info.spinCountCondition.EditValue().value, 30);
    // One key at a time, and more than 32 bits with a sign can hold, which end at 2,147,483,647.
    for (const char digit : std::string("2567890123")) Type({&digit, 1});
    // Six digits are left, 999,999, which the limit brings down to 10,000.
    Type("a9x9,9999", "spinConditionUI/inputField");
    EXPECT_EQ(play_info.coinUpCondition.EditValue().value, 2'567'890'123);
    Press("playModeUI/turboToggle");
    world.StepFor(0.1);
    // Nobody has switched the condition on: typing a count does that.
    EXPECT_TRUE(play_info.spinCountCondition.EditValue().isOn);
    EXPECT_EQ(play_info.spinCountCondition.EditValue().value, 10000);
    EXPECT_EQ(play_info.playModeCondition.GetPlayMode(false), PlayMode::Turbo);
    Press("playModeUI/turboToggle");
    EXPECT_EQ(play_info.playModeCondition.GetPlayMode(false), PlayMode::Normal);
    Type("70", "spinConditionUI/inputField");
    // Closing is no start, so the 70 typed before must not leave the condition on.
    bar->CloseSetting();
    world.StepFor(0.5);
    EXPECT_FALSE(play_info.spinCountCondition.EditValue().isOn) << "nothing was started";

    // An endless one, until the player stops it.
    Press("autoModeButton");
    world.StepFor(0.5);
    Press("∞");
    world.StepFor(0.1);
    EXPECT_EQ(Find("spinConditionUI/inputField").Get<engine::InputField>()->Get(), "∞");
    // A field that is entered and left again must keep its sign, as the count shows once the spins
    // run.
    Press("spinConditionUI/inputField");  // looks at it, and types nothing
    Press("startButton");
    world.StepFor(20);
    EXPECT_EQ(TextOf("autoSpinCountText"), "∞");
    // The count still holds the three spins from before, so more than three new ones are needed.
    EXPECT_GT(spins, 6);
    Press("autoStopButton");
    StepTo("IdleState");
    // Taken once the last spin is over, as the one that was running when the button was pressed
    // may still finish.
    const int stopped = spins;
    world.StepFor(5);
    EXPECT_EQ(spins, stopped);
    // Touching the spin button beside the open settings closes them and spins.
    Press("autoModeButton");
    world.StepFor(0.5);
    // A tap away from the spin button closes the settings and does no more; the count of spins
    // stays.
    Tap({360, 200});
    EXPECT_FALSE(bar->IsSettingOpen());
    EXPECT_EQ(spins, stopped);
    world.StepFor(0.5);
    Press("autoModeButton");
    world.StepFor(0.5);
    // The same closing, but on the spin button, where the one tap has to spin as well.
    Tap({360, 1185});
    world.StepFor(0.1);
    EXPECT_FALSE(bar->IsSettingOpen());
    EXPECT_EQ(spins, stopped + 1);
}

TEST_F(BarTest, ABoughtFeatureRunsNext) {
    Enter(9001, "title='Prairie' buy='free'", "");
    const engine::Ref<BuyFeatureUI> buy = machine->GetObject().GetBelow<BuyFeatureUI>(true);
    // Both are noted before anything is bought, as the account below starts from them.
    const int64 price = buy->GetBuyFeatureInfo()->BuyFeaturePrice, before = play->coins;
    const auto answer = [&](const char* key) {
        Press("purchaseButton");
        world.StepFor(1);
        // This leaves only the lambda when it fails, so the popup isn't used unless it is open.
        ASSERT_TRUE(PopupSystem::Get()->IsOpen("BuyFeaturePopup"));
        PopupSystem::Get()->GetCachedPopup("BuyFeaturePopup")->Perform(key);
        world.StepFor(0.1);
    };
    answer("Cancel");
    world.StepFor(1);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    answer("Purchase");
    // No spin button is pressed here: the purchase itself sets the reels going.
    StepTo("SpinStopState");
    EXPECT_TRUE(play->IsInFeature());
    // The price takes the place of the bet. From 1,000,000 coins, a price of 50,000 and a spin
    // that earns 2,000 leave 952,000.
    EXPECT_EQ(before - price + machine->Info().GetSpinResult().earn, play->coins);
    buy->Click();  // busy: it only shakes
    world.StepFor(0.5);
    EXPECT_FALSE(PopupSystem::Get()->IsOpen("BuyFeaturePopup"));
    // Idle alone doesn't mean the end, since the machine can rest between free spins; the server
    // must have left the feature too. The limit is 36,000 frames, ten minutes of play.
    for (int i = 0; i < 36000 && (machine->CurrentState() != "IdleState" || play->IsInFeature()); ++i)
        world.Step(1 / 60.0);
    EXPECT_TRUE(Shows("purchaseButton"));
}

TEST_F(BarTest, KenoHasKeysOfItsOwn) {
    SlotPreset keno;
    keno.machineUiType = MachineUiType::Keno;
    keno.orientation = SlotOrientationType::Portrait;
    // The preset decides which keys the bar gets, so it has to be there before Enter().
    preset = std::make_shared<SlotPreset>(keno);
    Enter();
    std::string pressed;
    bar->OnQuickPick.Add(machine, [&] { pressed += 'q'; });
    bar->OnErase.Add(machine, [&] { pressed += 'e'; });
    Press("quickPickButton");
    Press("eraseButton");
    // One letter for each call, so a key that fires twice or raises the other's event shows up.
    EXPECT_EQ(pressed, "qe");
    Press("spinButton");
    StepTo("SpinStopState");
    EXPECT_FALSE(Find("eraseButton").Get<engine::Button>()->Interactable());
}

TEST_F(BarTest, HigherBetsOpenTheJackpots) {
    Enter();
    const engine::Ref<BenefitJackpotHUD> hud = machine->GetObject().GetBelow<BenefitJackpotHUD>();
    const auto open = [&] {
        std::string items;
        for (int32 i = 0; i < 4; ++i) items += hud->IsOn(i) ? '+' : '-';
        return items;
    };
    EXPECT_EQ(open(), "++++");
    SlotMachineInfo& info = machine->Info();
    // Three bets for four jackpots: the last needs none, and the one before it the first of the
    // list. At the current bet that opens items 2 and 3; item 1 is one step away and item 0 two.
    info.benefitRangeList = {info.TotalBetIndex, info.TotalBetIndex + 1, info.TotalBetIndex + 2};
    // The list was changed without the HUD hearing of it, and this event makes it look again.
    machine->OnTotalBetChange.Raise(kBet);
    EXPECT_EQ(open(), "--++");
    world.StepFor(0.1);
    EXPECT_TRUE(Shows("nextTooltip"));
    // A locked jackpot asks for the lowest bet that opens it. For item 0 that is the last of the
    // list, which opens all the others too.
    hud->OnButtonClick(0);
    world.StepFor(0.3);
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(info.ConvertTotalBetIndex(asked[0]), info.benefitRangeList[2]);
    EXPECT_EQ(open(), "++++");
    hud->OnButtonClick(2);  // a lower bet would do, so nothing is asked for
    EXPECT_EQ(asked.size(), 1u);
}

// SHEET5=sheet.png shows a small win as it counts, auto play, locked jackpots, and the menu.
TEST_F(BarTest, MovesWithTheGame) {
    Enter();
    // Room for four shots side by side, each 720 wide.
    engine::Picture sheet(2880, 1280);
    const engine::Ref<KRVSlotTopUI> top = engine::Layouts::Build<KRVSlotTopUI>(canvas);
    top->OnCoinsChanged(1'284'500);
    cheat = "mini";
    Press("spinButton");
    StepTo("HitNormalState");
    // Early enough that the sum is still counting, and late enough that it is above 0.
    world.StepFor(0.75);
    EXPECT_GT(GetNumber(*Find("totalWinCoins").Get<engine::Text>()), 0);
    sheet.Paste(Shot(), 0, 0);
    StepTo("IdleState");
    cheat = "loss";
    // Set directly, without the settings panel, whose own way is tested with auto play.
    machine->Info().AutoPlay().spinCountCondition.Edit(true, 25);
    machine->SetAutoSpin(true);
    world.StepFor(4);
    sheet.Paste(Shot(), 720, 0);
    machine->SetAutoSpin(false);
    // The spin under way has to end before the bets of the jackpots change.
    StepTo("IdleState");
    SlotMachineInfo& info = machine->Info();
    info.benefitRangeList = {info.TotalBetIndex, info.TotalBetIndex + 1, info.TotalBetIndex + 2};
    machine->OnTotalBetChange.Raise(kBet);
    world.StepFor(0.1);
    sheet.Paste(Shot(), 1440, 0);
    top->Perform("OnClickMenu");
    world.StepFor(4);
    sheet.Paste(Shot(), 2160, 0);
    if (const char* file = std::getenv("SHEET5")) sheet.SavePng(file);
}

// SHEET=sheet.png shows it: at rest, as it spins, with the settings of auto play, and after a win.
TEST_F(BarTest, LooksAsItShould) {
    Enter();
    ASSERT_TRUE(bar);
    engine::Picture sheet(2880, 1280);
    const engine::Picture idle = Shot();
    // One spot each in the sky, at the left edge of the frame and at the bottom of the screen.
    // They are compared by color, so a part that isn't drawn is noticed without a stored picture.
    const engine::Color sky = idle.Pixel(360, 440), frame = idle.Pixel(18, 700),
                        ground = idle.Pixel(700, 1270);
    EXPECT_GT(sky.r, 2 * sky.g);
    EXPECT_GT(frame.g, 2 * sky.g);
    EXPECT_LT(ground.r, 30);
    sheet.Paste(idle, 0, 0);
    cheat = "big";
    Press("spinButton");
    StepTo("SpinStopState");
    world.StepFor(0.1);
    sheet.Paste(Shot(), 720, 0);
    StepTo("IdleState");
    world.StepFor(1);
    sheet.Paste(Shot(), 1440, 0);
    Press("autoModeButton");
    world.StepFor(1);
    sheet.Paste(Shot(), 2160, 0);
    if (const char* file = std::getenv("SHEET")) sheet.SavePng(file);
}

// SHEET2=sheet.png: a machine with a gauge and a bought feature, in all languages and shapes of screen.
TEST_F(BarTest, FitsAllLanguages) {
    // One column for each language, with room for five, and two rows: the bar at rest and the open
    // settings.
    engine::Picture sheet(3600, 2560);
    int x = 0;
    for (const engine::Language& language : engine::Terms::kLanguages) {
        // Chosen before Enter(), so the whole cabinet is built in this language.
        engine::Terms::SetLanguage(language.name);
        Enter(9001, "title='Prairie' hero='🦬' sky='amber' gauge='slot_bar_spins' buy='free'",
              "ground='slot-reel-amber'");
        machine->GetObject().GetBelow<Cabinet>()->SetGauge(7, 10, true);
        world.StepFor(0.2);
        sheet.Paste(Shot(), x, 0);
        Press("autoModeButton");
        world.StepFor(1);
        EXPECT_EQ(TextOf("summaryText"), engine::Terms::Text("GOOD LUCK"));
        EXPECT_TRUE(Shows("startButton"));
        sheet.Paste(Shot(), x, 1280);
        x += 720;
    }
    // The language belongs to all tests and not to this fixture, so it is put back.
    engine::Terms::SetLanguage("EN");
    if (const char* file = std::getenv("SHEET2")) sheet.SavePng(file);
}

TEST_F(BarTest, FreeSpinsTakeThePlaceOfTheBets) {
    Enter();
    engine::Picture sheet(2880, 1280);
    cheat = "free";
    Press("spinButton");
    // Waits for a free spin after the second whose reels can be stopped, for 3,600 frames at most.
    // By then the bar must have changed over.
    for (int i = 0; i < 3600 && !(machine->Info().IsFreespin && machine->CurrentState() == "SpinStopState" &&
                                  machine->Info().FreespinCurrentCount > 2);
         ++i)
        world.Step(1 / 60.0);
    EXPECT_FALSE(Shows("betRoot"));
    EXPECT_TRUE(Shows("FreeSpinText"));
    EXPECT_TRUE(Shows("stopButton"));
    sheet.Paste(Shot(), 0, 0);
    for (int i = 0; i < 36000 && (machine->CurrentState() != "IdleState" || play->IsInFeature()); ++i)
        world.Step(1 / 60.0);
    EXPECT_TRUE(Shows("betRoot"));
    EXPECT_TRUE(Shows("spinButton"));
    sheet.Paste(Shot(), 720, 0);
    world.StepFor(3);
    EXPECT_TRUE(Shows("totalWinImage"));   // not what the last free spin has won
    EXPECT_EQ(TextOf("summaryText"), "");  // nobody is wished luck beside a win
    EXPECT_FALSE(Shows("currentWinCoins"));
    sheet.Paste(Shot(), 1440, 0);
    if (const char* file = std::getenv("SHEET3")) sheet.SavePng(file);
}

// SHEET6=sheet.png: amounts of 15 digits, in both cabinets, and the settings of auto play.
TEST(BarShapesTest, TheLongestAmountsFit) {
    constexpr int64 kMost = 999'999'999'999'999;
    const struct {
        const char* text;
        // A long amount may shrink this far. At 15/26, a text that is 260 wide at its usual size
        // needs 150, and its box must be at least that wide.
        float smallest;  // part of its usual size
    } amounts[] = {{"myCoin", 15.f / 26}, {"totalWinCoins", 28.f / 50}, {"totalBetText", 15.f / 29}};
    engine::Picture sheet(2560, 2000);
    // First a screen that stands, then one that lies, which needs the other cabinet.
    for (const bool lies : {false, true}) {
        TestCabinet screen(lies ? engine::Vec2{1280, 720} : engine::Vec2{720, 1280});
        if (lies) screen.around = "WideCabinet";
        screen.Enter(9001, "title='Prairie' hero='🦬' jackpots='5' buy='free'");
        const engine::Ref<KRVSlotTopUI> top = engine::Layouts::Build<KRVSlotTopUI>(screen.canvas);
        top->OnCoinsChanged(kMost);
        screen.machine->SetCoins(kMost);
        screen.bar->SetTotalWinCoins(kMost, 0);
        screen.bar->SetTotalBet(kMost);
        screen.world.StepFor(1);
        for (const auto& [name, smallest] : amounts) {
            const engine::Ref<engine::Text> text = screen.Find(name).Get<engine::Text>();
            EXPECT_LE(text->PreferredSize().x * smallest, text->GetObject().Size().x) << name;
        }
        // The shots of the standing screen fill the upper 1,280 rows, and those of the lying one
        // the 720 below.
        const int y = lies ? 1280 : 0;
        sheet.Paste(screen.Shot(), 0, y);
        screen.Press("autoModeButton");
        screen.world.StepFor(1);
        sheet.Paste(screen.Shot(), 1280, y);
        if (!lies) continue;
        screen.Find("settingPanel").SetActive(false);  // of another layout, which leaves the reels in sight
        engine::Ui::Get().input.SeeAll();
        // The tap lands on the reels. Here it closes the settings and also spins, while on the
        // standing screen a tap beside the panel only closes them.
        screen.Tap({640, 300});
        EXPECT_FALSE(screen.bar->IsSettingOpen());
        screen.StepTo("SpinStopState");
    }
    if (const char* file = std::getenv("SHEET6")) sheet.SavePng(file);
}

TEST(BarShapesTest, AMachineWithoutACabinetHasABar) {
    TestCabinet screen;
    // A plain node in place of the cabinet: the bar must come from somewhere else, and must work.
    screen.around = "Node";
    screen.Enter(1008, "");
    ASSERT_TRUE(screen.bar);
    screen.Press("spinButton");
    screen.StepTo("SpinStopState");
}

// SHEET4=sheet.png shows windows of other shapes, with the bar above.
TEST(BarShapesTest, FitsOtherScreens) {
    engine::Picture sheet(3300, 2420);
    int x = 0;
    for (const engine::Vec2 size : {engine::Vec2{1320, 850}, {720, 1600}, {900, 1200}}) {
        TestCabinet screen;
        screen.Enter(1008, "title='Triple Bell' hero='🔔' scenery='1009' jackpots='4'");
        screen.world.StepFor(0.1);
        // Changed after Enter(), so the layout has to follow a window that gets another size.
        screen.world.SetScreenSize(size);
        const engine::Ref<KRVSlotTopUI> top = engine::Layouts::Build<KRVSlotTopUI>(screen.canvas);
        top->OnCoinsChanged(screen.play->coins);
        screen.world.StepFor(1);
        sheet.Paste(screen.Shot(), x, 0);
        // Ten pixels between the shots, which puts them at 0, 1,330 and 2,060.
        x += int(size.x) + 10;
        EXPECT_TRUE(screen.Shows("spinButton"));
        // The frame ends above the line of text.
        const engine::Object &frame = screen.Find("frame"), &line = screen.Find("summaryText");
        // World coordinates grow upwards from the middle of the screen, and Area().y is the lower
        // edge, so "greater" means higher up.
        EXPECT_GT(frame.ToWorld().Apply({0, frame.Area().y}).y, line.WorldPosition().y) << size.y;
        // The scenery ends behind it, and at no side.
        const engine::Object& scenery = screen.Find("scenery");
        const engine::Vec2 corner = scenery.ToWorld().Apply({scenery.Area().x, scenery.Area().y});
        // The scenery must reach below the upper edge of the frame, or a gap would open between
        // them.
        EXPECT_LT(corner.y, frame.ToWorld().Apply({0, frame.Area().y + frame.Area().h}).y) << size.y;
        // The left edge of the screen lies at minus half its width, and one unit is allowed for
        // rounding: -359 or less on a screen 720 wide.
        EXPECT_LE(corner.x, 1 - size.x / 2);
    }
    // A notch above, and a bar of the phone's own below.
    TestCabinet phone;
    phone.world.SetScreenSize({720, 1560});
    // Of 1,560 rows this leaves 68 free at the bottom and 88 at the top. It is set before Enter().
    engine::SafeArea::Set({0, 68, 720, 1404});
    phone.Enter();
    phone.world.StepFor(0.2);
    const engine::Picture picture = phone.Shot();
    EXPECT_GT(picture.Pixel(360, 5).r, 2 * picture.Pixel(360, 5).g);  // the sky goes on above
    const engine::Object &spin = phone.Find("spinButton"), &machine = phone.machine->GetObject();
    // The bottom of the screen is at -780, so the lower edge of the button must stay above -712.
    EXPECT_GT(spin.WorldPosition().y - spin.Size().y / 2, 68 - 780);
    const engine::Object &title = machine.GetBelow<GoldText>()->GetObject(),
                         &jackpots = machine.GetBelow<BenefitJackpotHUD>()->GetObject();
    EXPECT_GT(title.WorldPosition().y - title.Size().y / 2,
              jackpots.WorldPosition().y + jackpots.Size().y / 2);
    // Fits below the first shot, which is 850 high, and ends at 2,420, the height of the sheet.
    sheet.Paste(picture, 0, 860);
    // Shared by all screens, like the language, so the next test must not inherit it.
    engine::SafeArea::Set({});
    if (const char* file = std::getenv("SHEET4")) sheet.SavePng(file);
}

}  // namespace
}  // namespace slots
