#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/top_ui.h"
#include "tests/slots/bar/bar_test.h"

namespace slots {
namespace {

class BarTest : public testing::Test, protected TestCabinet {};

TEST_F(BarTest, BetsGoUpAndDownAndSayWhereTheyEnd) {
    Enter();
    std::string ends;
    bar->OnFailedChangeTotalBet.Add(machine, [&](TotalBetErrorType end) { ends += packets::ToText(end) + ' '; });
    const auto press = [&](const char* button) {
        Press(button);
        world.StepFor(0.2);
    };
    const SlotMachineInfo& info = machine->Info();
    press("betUpButton");
    EXPECT_EQ(asked, std::vector<int64>{info.GetTotalBet(info.ConvertTotalBetIndex(kBet) + 1)});
    EXPECT_EQ(TextOf("totalBetText"), StringUtils::ToComma(asked.back()));
    while (!machine->IsFirstTotalBet()) press("betDownButton");
    EXPECT_FALSE(Find("betDownButton").Get<engine::Button>()->Interactable());
    bar->OnBetDownButtonClick();
    press("maxBetButton");
    EXPECT_EQ(machine->GetCurrentTotalBet(), machine->GetMaxTotalBet());
    const size_t before = asked.size();
    bar->OnBetMaxButtonClick();  // there already
    bar->OnBetUpButtonClick();
    EXPECT_EQ(asked.size(), before);
    EXPECT_EQ(ends, "Under Over ");
}

// The spin button's place in each state, as one letter: spin, SPIN that can't be pressed, stop, auto stop.
TEST_F(BarTest, TheSpinButtonFollowsTheMachine) {
    Enter();
    std::map<std::string, std::string> seen;
    const auto note = [&] {
        const engine::Ref<engine::Button> spin = bar->GetSpinButton(), stop = bar->GetStopButton();
        const std::string look = stop->GetObject().ActiveInTree()   ? "stop"
                                 : !spin->GetObject().ActiveInTree() ? "auto"
                                 : spin->Interactable()              ? "spin"
                                                                     : "off";
        seen[machine->CurrentState()] = look;
    };
    machine->OnStateChange.Add(machine, [&](const std::string&) { note(); });
    note();
    EXPECT_EQ(seen["IdleState"], "spin");
    cheat = "win";
    Press("spinButton");
    StepTo("SpinStopState");
    EXPECT_FALSE(Find("maxBetButton").Get<engine::Button>()->Interactable());
    StepTo("IdleState");
    EXPECT_EQ(seen["SpinStartState"], "off");
    EXPECT_EQ(seen["SpinStopState"], "stop");
    EXPECT_EQ(seen["IdleState"], "spin");
    world.StepFor(2);
    EXPECT_EQ(TextOf("totalWinCoins"), StringUtils::ToComma(machine->Info().TotalWinCoins));
    EXPECT_NE(TextOf("summaryText"), "Good luck!");

    cheat = "loss";
    Press("spinButton");
    StepTo("SpinStopState");
    EXPECT_EQ(TextOf("summaryText"), "Good luck!");
    Press("stopButton");  // the reels hurry
    world.Step(1 / 60.0);
    EXPECT_FALSE(Find("spinButton").Get<engine::Button>()->Interactable());
    StepTo("IdleState");
    world.StepFor(2);
    EXPECT_EQ(TextOf("totalWinCoins"), "0");
}

TEST_F(BarTest, AutoPlaySpinsAsOftenAsItIsTold) {
    Enter();
    cheat = "loss";
    int spins = 0;
    machine->OnStateChange.Add(machine, [&](const std::string& state) { spins += state == "SpinStartState"; });
    Press("autoModeButton");
    world.StepFor(0.5);
    EXPECT_TRUE(bar->IsSettingOpen());
    EXPECT_FALSE(Find("startButton").Get<engine::Button>()->Interactable());
    Press("spinConditionUI/upButton");
    Press("spinConditionUI/upButton");
    world.StepFor(0.1);
    Press("startButton");
    world.StepFor(0.5);
    EXPECT_FALSE(bar->IsSettingOpen());
    EXPECT_TRUE(Shows("autoStopButton"));
    world.StepFor(40);
    EXPECT_EQ(spins, 3);
    EXPECT_TRUE(Shows("spinButton"));

    // An endless one, until the player stops it.
    Press("autoModeButton");
    world.StepFor(0.5);
    Press("∞");
    world.StepFor(0.1);
    Press("startButton");
    world.StepFor(20);
    EXPECT_EQ(TextOf("autoSpinCountText"), "∞");
    EXPECT_GT(spins, 6);
    Press("autoStopButton");
    StepTo("IdleState");
    const int stopped = spins;
    world.StepFor(5);
    EXPECT_EQ(spins, stopped);
    // Touching the spin button beside the open settings closes them and spins.
    Press("autoModeButton");
    world.StepFor(0.5);
    bar->CloseSetting();
    Press("spinButton");
    world.StepFor(0.1);
    EXPECT_EQ(spins, stopped + 1);
}

TEST_F(BarTest, ABoughtFeatureRunsNext) {
    Enter(9001, "title='Prairie' buy='free'", "");
    const engine::Ref<BuyFeatureUI> buy = machine->GetObject().GetBelow<BuyFeatureUI>(true);
    int64 price = 0;
    bool says = false;
    buy->askPlayer = [&](const BuyFeatureOptions&, int64 coins, std::function<void(bool)> answer) {
        price = coins;
        answer(says);
    };
    Press("purchaseButton");
    EXPECT_EQ(price, buy->GetBuyFeatureInfo()->BuyFeaturePrice);
    EXPECT_FALSE(machine->Info().IsAnyBuyFeaturePurchased());
    says = true;
    const int64 before = play->coins;
    Press("purchaseButton");
    StepTo("SpinStopState");
    EXPECT_TRUE(play->IsInFeature());
    EXPECT_EQ(before - price + machine->Info().GetSpinResult().earn, play->coins);
    price = 0;
    buy->Click();  // busy: it only shakes
    EXPECT_EQ(price, 0);
    for (int i = 0; i < 36000 && (machine->CurrentState() != "IdleState" || play->IsInFeature()); ++i)
        world.Step(1 / 60.0);
    EXPECT_TRUE(Shows("purchaseButton"));
}

// SHEET=sheet.png shows it: at rest, as it spins, with the settings of auto play, and after a win.
TEST_F(BarTest, LooksAsItShould) {
    Enter();
    ASSERT_TRUE(bar);
    engine::Picture sheet(2880, 1280);
    sheet.Paste(Shot(), 0, 0);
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
    engine::Picture sheet(3600, 2560);
    int x = 0;
    for (const engine::Language& language : engine::Terms::kLanguages) {
        engine::Terms::SetLanguage(language.name);
        Enter(9001, "title='Prairie' hero='🦬' sky='amber' gauge='slot_bar_spins' buy='free'",
              "ground='slot-reel-amber'");
        machine->GetObject().GetBelow<Cabinet>()->SetGauge(7, 10);
        world.StepFor(0.2);
        sheet.Paste(Shot(), x, 0);
        Press("autoModeButton");
        world.StepFor(1);
        sheet.Paste(Shot(), x, 1280);
        x += 720;
    }
    engine::Terms::SetLanguage("EN");
    if (const char* file = std::getenv("SHEET2")) sheet.SavePng(file);
}

TEST_F(BarTest, FreeSpinsTakeThePlaceOfTheBets) {
    Enter();
    engine::Picture sheet(2880, 1280);
    cheat = "free";
    Press("spinButton");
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
    if (const char* file = std::getenv("SHEET3")) sheet.SavePng(file);
}

// SHEET4=sheet.png shows windows of other shapes, with the bar above.
TEST(BarShapesTest, FitsOtherScreens) {
    engine::Picture sheet(3300, 1600);
    int x = 0;
    for (const engine::Vec2 size : {engine::Vec2{1320, 850}, {720, 1600}, {900, 1200}}) {
        TestCabinet screen(size);
        screen.Enter();
        const engine::Ref<KRVSlotTopUI> top = engine::Layouts::Build<KRVSlotTopUI>(screen.canvas);
        top->OnCoinsChanged(screen.play->coins);
        screen.world.StepFor(1);
        sheet.Paste(screen.Shot(), x, 0);
        x += int(size.x) + 10;
        EXPECT_TRUE(screen.Shows("spinButton"));
    }
    if (const char* file = std::getenv("SHEET4")) sheet.SavePng(file);
}

}  // namespace
}  // namespace slots
