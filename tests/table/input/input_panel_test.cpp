/*
 * Drives an input panel through turns and compares the requests that it sends. Turn brings a turn,
 * OthersAct the time between turns, and Sent hands over the requests since it was last asked and
 * forgets them. Many cases depend on time: a press that comes soon after a change on the screen
 * belongs to what lay there before, so the length of a Wait is part of the case. Amounts are in
 * hundredths of a chip, hence the separator in 200'00.
 */
#include "app/key_bindings.h"
#include "client/command_line/sight.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/wheel_listener.h"
#include "tests/harness/two_thumbs.h"
#include "tests/table/input/table_window_test.h"

namespace table {
namespace {

using enum packets::_e_select_flag;
using enum packets::RevBtn_t;
using app::HotKeyType;

// One panel lives through a whole test, so a test that loops over turns also checks what one turn
// leaves to the next.
class InputPanelTest : public TableWindowTest {
protected:
    InputPanelTest() { panel->SetGCKey(table->mGCKey); }

    // As the sequencer does it.
    void Turn(packets::P_Select offer, double waited = 0) {
        const auto turn = std::make_shared<packets::P_Select_CMD>();
        turn->_long_userChip = 5'000'00;
        turn->calc_bet_pot_chip = 3'000'00;
        turn->_rSelect = offer;
        // The reserved choice comes before the buttons: if it answers the turn, there must be
        // nothing left for them to send.
        panel->_reserveControls->RunSelectReq(table->mGCKey, turn, waited);
        panel->_actionControls->Set(table->mGCKey, turn);
        panel->SetControls(InputController::Action);
    }
    void OthersAct() {
        panel->SetControls(InputController::Reserve);
        panel->_reserveControls->Set(RevBtn_FoldToAnyBet | RevBtn_Call, true);
    }
    // Raises the key without SeeAll, so the panel may still take it as meant for what was shown
    // before. Keys is for presses that are meant for the present screen.
    void HastyKey(HotKeyType key) {
        Wait(0.02);
        app::HotKeyManager::Instance()->Pressed.Raise(key);
    }
    void HastyTap(const char* name) {
        const engine::Vec2 pixel = client::PixelOf(Find(name));
        for (const auto kind : {engine::PointerEvent::Kind::Press, engine::PointerEvent::Kind::Release})
            engine::Ui::Get().input.Feed(engine::PointerEvent{kind, pixel});
    }
    void Keys(std::initializer_list<HotKeyType> keys) {
        for (const HotKeyType key : keys) {
            engine::Ui::Get().input.SeeAll();
            HastyKey(key);
        }
    }

    // A call of 200 chips, a least raise of 400 and a most of 5000. Where a bet is offered
    // instead, the 200 in the second place is the least bet, as the requests below show.
    const packets::P_Select facing_bet{CO_BTN_FOLD | CO_BTN_CALL | CO_BTN_RAISE, 200'00, 400'00, 5'000'00};
    const packets::P_Select unopened{CO_BTN_FOLD | CO_BTN_CHECK | CO_BTN_BET, 200'00, 0, 5'000'00};
    const packets::P_Select no_raise{CO_BTN_FOLD | CO_BTN_CALL, 200'00, 0, 5'000'00};
    const packets::P_Select short_stack{CO_BTN_FOLD | CO_BTN_ALLIN, 90'00, 0, 90'00};
    engine::Ref<NHPLOInputController> panel = engine::Layouts::Build<NHPLOInputController>(canvas);
};

TEST_F(InputPanelTest, ATurnHasOneRequestUntilTheServerRefusesIt) {
    Turn(facing_bet);
    // Four keys and a confirmation come in one turn, and the first one wins; the rest must not go
    // out as second answers.
    Keys({HotKeyType::CheckCall, HotKeyType::CheckCall, HotKeyType::Fold, HotKeyType::Raise});
    Press("_confirmBtn");
    EXPECT_EQ(Sent(), "Normal CO_BTN_CALL 20000;");
    const auto looks = panel->_actionControls->GetObject().Get<engine::AlphaGroup>();
    EXPECT_FALSE(looks->Shown()) << "the player sees that the press was heard";
    panel->SetControls(InputController::Action);  // as a press beside the amount does
    EXPECT_FALSE(looks->Shown()) << "and that there is nothing left to press";

    panel->OnSelectRefused();
    EXPECT_TRUE(looks->Shown());
    Keys({HotKeyType::Fold, HotKeyType::Raise});
    EXPECT_EQ(Sent(), "Normal CO_BTN_FOLD 0;");

    // With None the turn is over, and a refusal that arrives now finds nothing to open again.
    panel->SetControls(InputController::None);
    panel->OnSelectRefused();
    Keys({HotKeyType::CheckCall});
    EXPECT_EQ(Sent(), "") << "a late refusal must not bring the turn back";
}

// The next turn may come at once, as over a link that had stalled: a call lies where a check was, and a raise
// where a bet was.
TEST_F(InputPanelTest, APressForOneTurnAnswersNoOther) {
    const struct {
        const char* button;
        HotKeyType key;
        const char* request;
    } cases[] = {{"call/_actionBtns", HotKeyType::CheckCall, "Normal CO_BTN_CHECK 0;"},
                 {"_confirmBtn", HotKeyType::Raise, "Normal CO_BTN_BET 20000;"}};
    for (const auto& [button, key, request] : cases) {
        for (const bool by_key : {false, true}) {
            SCOPED_TRACE(request);
            const auto press = [&, button = button, key = key] { by_key ? HastyKey(key) : HastyTap(button); };
            Turn(unopened);
            Wait(1);
            press();
            EXPECT_EQ(Sent(), request);
            Wait(0.5);
            panel->SetControls(InputController::None);
            Turn(facing_bet);
            // Three presses right after the change are all lost, as those of a player who still
            // taps for the old turn. After half a second of quiet the same press counts.
            for (int i = 0; i < 3; ++i) {
                press();
                Wait(0.1);
            }
            EXPECT_EQ(Sent(), "");
            Wait(0.5);
            press();
            EXPECT_NE(Sent(), "");
        }
    }
}

TEST_F(InputPanelTest, AReservedActionTakesWhatTheTurnAllowsAndIsItsOnlyRequest) {
    // What a reserved choice turns into depends on the offer: the fold checks where that is
    // possible, and the raise key goes for all 5000 chips, falls back to a call of 200 where
    // raising isn't offered, and to all-in where only that and a fold are.
    const std::tuple<HotKeyType, packets::P_Select, const char*> cases[] = {
        {HotKeyType::Fold, unopened, "ReserveBtn CO_BTN_CHECK 0;"},
        {HotKeyType::Fold, facing_bet, "ReserveBtn CO_BTN_FOLD 0;"},
        {HotKeyType::Raise, unopened, "ReserveBtn CO_BTN_BET 500000;"},
        {HotKeyType::Raise, facing_bet, "ReserveBtn CO_BTN_RAISE 500000;"},
        {HotKeyType::Raise, no_raise, "ReserveBtn CO_BTN_CALL 20000;"},
        {HotKeyType::Raise, short_stack, "ReserveBtn CO_BTN_ALLIN 0;"}};
    for (const auto& [key, offer, request] : cases) {
        Wait(0.6);
        OthersAct();
        Keys({key == HotKeyType::Fold ? HotKeyType::Raise : HotKeyType::Fold, key});  // the later one holds
        panel->SetControls(InputController::None);                                    // hidden, but armed
        Wait(0.6);
        Turn(offer);
        Keys({HotKeyType::CheckCall, HotKeyType::Fold});
        EXPECT_EQ(Sent(), request);
        EXPECT_FALSE(panel->_reserveControls->IsReserveAction());
    }
}

TEST_F(InputPanelTest, AChoiceOfTheLastMomentWasMeantForTheTurn) {
    for (const double waited : {0.0, 0.6}) {  // as the sequencer does on a slow phone
        OthersAct();
        Keys({HotKeyType::Raise});
        // The choice counts as 0.4 old in both rounds: in the second one 1.0 has passed, but 0.6
        // of it is the waiting that Turn reports. That is too fresh for an all-in, so it is
        // dropped without a request and the turn stays open.
        Wait(0.4 + waited);
        Turn(facing_bet, waited);
        EXPECT_EQ(Sent(), "") << "the raise key would have gone all-in";
        EXPECT_FALSE(panel->_reserveControls->IsReserveAction());
    }
    Keys({HotKeyType::CheckCall});
    EXPECT_EQ(Sent(), "Normal CO_BTN_CALL 20000;");

    // To fold means the same there.
    Wait(1);
    OthersAct();
    Keys({HotKeyType::Fold});
    // At 0.05 this choice is fresher than the all-in that was dropped, so age alone doesn't
    // decide.
    Wait(0.05);
    Turn(facing_bet);
    EXPECT_EQ(Sent(), "ReserveBtn CO_BTN_FOLD 0;");
}

TEST_F(InputPanelTest, AChoiceAheadEndsWithItsHandAndAllInWithItsRound) {
    // The two flags tell whether a reserved fold and a reserved all-in outlive the event. Both
    // outlive a Reset within the same hand, a new betting round ends only the all-in, and a new
    // hand, another table or an answer of his own ends both.
    const struct {
        const char* then;
        std::function<void()> happens;
        bool folds, goes_all_in;
    } cases[] = {
        {"the table is sent anew", [this] { panel->Reset(); }, true, true},
        {"the next round begins", [this] { table->mState = packets::_e_table_state_t::CO_STATE_BET_LAST; },
         true, false},
        {"the next hand begins", [this] { ++table->mHandNumber; }, false, false},
        {"the view is used for another table", [this] { ++table->mNumber; }, false, false},
        {"he answers a turn himself",
         [this] {
             const auto turn = std::make_shared<packets::P_Select_CMD>();
             panel->SendSelect(turn, packets::_e_bet_action::Normal, CO_BTN_CHECK, 0);
             // Empties the record, or this request would pass for the answer to the turn below.
             Sent();
         },
         false, false},
    };
    for (const auto& [then, happens, folds, goes_all_in] : cases) {
        for (const auto& [key, lasts] :
             {std::pair(HotKeyType::Fold, folds), {HotKeyType::Raise, goes_all_in}}) {
            SCOPED_TRACE(then);
            table->mState = packets::_e_table_state_t::CO_STATE_BET_FIRST;
            OthersAct();
            Wait(0.6);
            Keys({key});
            ASSERT_TRUE(panel->_reserveControls->IsReserveAction());
            Wait(0.6);
            happens();
            OthersAct();
            const auto& choice = *panel->_reserveControls;
            EXPECT_EQ(choice.IsCheckedFoldToAnyBet() || choice.IsCheckedAllin(), lasts) << "what he sees";
            Turn(facing_bet);
            EXPECT_EQ(Sent() != "", lasts) << "what counts";
        }
    }
}

// Each raise is for the amount that stood there as its button was pressed.
TEST_F(InputPanelTest, TwoThumbsPayNothingThatNoPressHasNamed) {
    // Act gets a way to read the amount on the panel, and named to note it in; nothing else here
    // changes named. A fold or call ends the turn unchecked, while a raise or all-in must carry
    // the noted amount.
    harness::TwoThumbs thumbs(*this);
    int raises = 0;
    int64_t named = 0;
    for (int turn = 0; turn < 100; ++turn) {
        panel->SetControls(InputController::None);
        Turn(facing_bet);
        Wait(1);
        for (int i = 0; i < 60; ++i) {
            thumbs.Act([this] { return panel->_bettingControls->BettingValue(); }, named);
            const std::string sent = Sent();
            Wait(thumbs.Pause());
            if (sent.empty()) continue;
            if (sent.find("RAISE") == sent.npos && sent.find("ALLIN") == sent.npos) break;
            ++raises;
            ASSERT_THAT(sent, testing::HasSubstr(fmt::format(" {};", named))) << "turn " << turn;
            break;
        }
    }
    // Otherwise the test could pass without having checked a single raise.
    EXPECT_GT(raises, 5);
}

TEST_F(InputPanelTest, AKeyHeldIntoATurnWasMeantForWhatWasThereBefore) {
    engine::UiInput& input = engine::Ui::Get().input;
    const engine::Key key{'r'};
    OthersAct();
    for (const bool turn_comes : {false, true}) {
        input.Feed(engine::KeyEvent{key, true});
        Wait(0.1);
        // Without a turn the release counts, which shows that the arrival of the turn, and not the
        // length of the hold, makes it void.
        if (turn_comes) Turn(facing_bet);
        input.Feed(engine::KeyEvent{key, false});
        EXPECT_EQ(input.WentUp(key), !turn_comes);
        Wait(0.1);
    }
}

TEST_F(InputPanelTest, WhatIsMeantForTheTurnChoosesNothingAhead) {
    const auto chosen = [this] { return panel->_reserveControls->IsReserveAction(); };
    for (const bool by_key : {false, true}) {
        Turn(facing_bet);
        Wait(1);
        OthersAct();  // his time has run out
        // His thumb is still at the old buttons: these presses are lost, and the same one after a
        // further pause chooses.
        for (int i = 0; i < 3; ++i) {
            Wait(0.1);
            by_key ? HastyKey(HotKeyType::Raise) : HastyTap("_toggleAllin");
            EXPECT_FALSE(chosen());
        }
        Wait(0.5);
        by_key ? HastyKey(HotKeyType::Raise) : HastyTap("_toggleAllin");
        EXPECT_TRUE(chosen());
        panel->_reserveControls->Reset();
    }
}

TEST_F(InputPanelTest, WhoRaisesTwiceDoesntGoAllInNextTime) {
    const auto chosen = [this] { return panel->_reserveControls->IsReserveAction(); };
    Turn(facing_bet);
    Keys({HotKeyType::Raise});
    Wait(3);  // a slow network
    OthersAct();
    // Presses at 0.5 and at about 1.5 after his raise has left the screen are lost, and one at
    // about 2.5 counts. After a call, below, 0.7 is enough.
    for (const double wait : {0.5, 1.0}) {
        Wait(wait);
        Keys({HotKeyType::Raise});
        HastyTap("_toggleAllin");
        EXPECT_FALSE(chosen());
    }
    Wait(1);
    Keys({HotKeyType::Raise});
    EXPECT_TRUE(chosen());

    // Or who calls, and would rather have raised.
    Turn(facing_bet);
    Keys({HotKeyType::CheckCall});
    OthersAct();
    HastyTap("_toggleAllin");
    EXPECT_FALSE(chosen());
    Wait(0.7);
    HastyTap("_toggleAllin");
    EXPECT_TRUE(chosen());
}

TEST_F(InputPanelTest, AChoiceThatIsTakenBackTooLateIsntMadeAgain) {
    OthersAct();
    Keys({HotKeyType::Raise});
    Wait(0.6);
    Turn(facing_bet);
    EXPECT_EQ(Sent(), "ReserveBtn CO_BTN_RAISE 500000;");
    OthersAct();
    // He wants to take the all-in back, but it has been sent. The press finds no choice to undo
    // and must not make a new one.
    HastyKey(HotKeyType::Raise);
    EXPECT_FALSE(panel->_reserveControls->IsReserveAction());
    Wait(0.6);
    HastyKey(HotKeyType::Fold);
    EXPECT_TRUE(panel->_reserveControls->IsCheckedFoldToAnyBet());
}

TEST_F(InputPanelTest, TheRaiseKeySendsAnAllowedAmountOrNothing) {
    Turn(facing_bet);
    Press("_bettingNumericBtn");
    Press("_numericBtn3");
    // 3 chips are under the least raise of 400, so neither the button nor the first press of the
    // key sends. That press sets the amount to the least, and the second one sends it.
    Press("_confirmBtn");
    EXPECT_EQ(Sent(), "") << "below the minimum";
    Keys({HotKeyType::Raise});
    EXPECT_EQ(Sent(), "") << "he sees first what can be bet";
    Keys({HotKeyType::Raise});
    EXPECT_EQ(Sent(), "Normal CO_BTN_RAISE 40000;");

    Turn(unopened);
    EXPECT_TRUE(Shows("_numericPad")) << "it was left open";
    Press("_numericBtnClose");
    // Allin only sets the amount here, to 5000 chips; minus takes off one step of 200, and the
    // raise key sends the 4800.
    Keys({HotKeyType::Allin, HotKeyType::BettingMinus, HotKeyType::Raise});
    EXPECT_EQ(Sent(), "Normal CO_BTN_BET 480000;");

    // His 300 chips are below the least raise of 400. One press is enough, and the request names
    // the least raise, not his stack.
    Turn({CO_BTN_FOLD | CO_BTN_CALL | CO_BTN_RAISE, 200'00, 400'00, 300'00});
    Keys({HotKeyType::Raise});
    EXPECT_EQ(Sent(), "Normal CO_BTN_RAISE 40000;") << "he has less than the least raise";

    Turn(no_raise);
    Keys({HotKeyType::Raise, HotKeyType::InputFocus});
    panel->_actionControls->SendBettingValue();
    EXPECT_EQ(Sent(), "");
}

TEST_F(InputPanelTest, ARefusedBetLeavesItsAmountWhichTheNextDigitReplaces) {
    const auto type = [this](const char* digits) {
        for (; *digits; ++digits) Press(fmt::format("_numericBtn{}", *digits));
    };
    Turn(facing_bet);
    Press("_bettingNumericBtn");
    type("2000");
    // A refused amount can be confirmed again as it stands, however often that happens, and it
    // stays one that the next digit replaces.
    for (int i = 0; i < 2; ++i) {
        Press("_confirmBtn");
        EXPECT_EQ(Sent(), "Normal CO_BTN_RAISE 200000;");
        panel->OnSelectRefused();
    }
    type("3000");
    Press("_confirmBtn");
    EXPECT_EQ(Sent(), "Normal CO_BTN_RAISE 300000;") << "not 20003000, which is all he has";

    // It comes late, and he is typing another one already.
    type("40");
    panel->OnSelectRefused();
    type("00");
    Press("_confirmBtn");
    EXPECT_EQ(Sent(), "Normal CO_BTN_RAISE 400000;");

    panel->SetControls(InputController::None);
    panel->OnSelectRefused();
    Turn(facing_bet);
    EXPECT_EQ(panel->_bettingControls->BettingValue(), 400'00) << "another turn begins with the least";
    Press("_numericBtnClose");
}

TEST_F(InputPanelTest, AnAmountThatHeDoesntConfirmIsReplacedByTheNextOne) {
    Turn(facing_bet);
    Press("_bettingNumericBtn");
    for (const char digit : std::string_view("600")) Press(fmt::format("_numericBtn{}", digit));
    // Being asked turns the typed 600 into a chosen amount, so the 7 begins a new number instead
    // of being appended.
    Keys({HotKeyType::InputFocus});
    EXPECT_EQ(Sent(), "") << "he is asked first";
    for (const char digit : std::string_view("700")) Press(fmt::format("_numericBtn{}", digit));
    EXPECT_EQ(panel->_bettingControls->BettingValue(), 700'00) << "not 600700, which is all he has";
    Press("_numericBtnClose");
}

TEST_F(InputPanelTest, WhoSetsAnAmountAsHisTimeRunsOutDoesntGoAllInNextTime) {
    for (int i = 0; i < 2; ++i) {
        Turn(facing_bet);
        Wait(0.6);
        panel->SetControls(InputController::Betting);
        Wait(0.6);
        // He is still busy with the amount as the turn ends, so the all-in toggle must ignore him
        // 0.2 later, although the turn itself had been there for 1.2.
        HastyTap("_stackPlusBtn");
        OthersAct();
        Wait(0.2);
        HastyTap("_toggleAllin");
        EXPECT_FALSE(panel->_reserveControls->IsReserveAction());
        Wait(1);
    }
}

TEST_F(InputPanelTest, AWheelThatTurnsAsTheTurnComesSetsNoBet) {
    const engine::Vec2 pixel{360, 1090};
    const auto turn_wheel = [&](float notches, int times, double pause) {
        for (int i = 0; i < times; ++i) {
            engine::Ui::Get().input.Feed({engine::PointerEvent::Kind::Wheel, pixel, 0, {0, notches}});
            Wait(pause);
        }
        return panel->_bettingControls->BettingValue();
    };
    float scrolled = 0;
    const engine::Ref<WheelListener> list = canvas.AddChild("list").Add<WheelListener>();
    list->GetObject().SetPlace(engine::Placement::Fill());
    list->SetSolid(true);
    list->Turned.Add(list.Get(), [&](float notches) { scrolled += notches; });
    OthersAct();
    Wait(1);
    turn_wheel(1, 10, 0.1);
    EXPECT_EQ(scrolled, 10);
    list->GetObject().SetActive(false);  // it makes room for his turn
    Turn(facing_bet);
    // The wheel hasn't paused since it scrolled the list, so 30 more notches leave the least raise
    // alone. Only a pause makes the next notch a new movement.
    EXPECT_EQ(turn_wheel(1, 30, 0.1), 400'00);
    Wait(0.5);
    EXPECT_EQ(turn_wheel(1, 1, 0.1), 450'00) << "he means it";
    // 100 notches of 50 chips are more than the 91 from 450 up to 5000. The surplus isn't kept, so
    // two notches back give 4900 at once.
    EXPECT_EQ(turn_wheel(1, 100, 0.02), 5'000'00);
    EXPECT_EQ(turn_wheel(-1, 2, 0.02), 4'900'00) << "it begins at once at this end";
    EXPECT_EQ(turn_wheel(-1, 100, 0.02), 400'00);
    EXPECT_EQ(turn_wheel(1, 1, 0.02), 450'00) << "and at that one";

    // The next turn may come at once.
    panel->SetControls(InputController::None);
    Turn(facing_bet);
    EXPECT_EQ(turn_wheel(1, 10, 0.1), 400'00);
}

TEST_F(InputPanelTest, APresetBetsWhatItsCaptionSays) {
    const std::map<std::string, int> amounts{{"Max", 5'000}, {"Pot", 3'000}, {"2/3", 2'000}, {"1/2", 1'500}};
    for (const auto& [caption, amount] : amounts) {
        Turn(facing_bet);
        for (const auto& text : canvas.GetAllBelow<engine::Text>())
            if (text->Get() == caption) text->GetObject().GetAbove<engine::Button>()->Click();
        Press("_confirmBtn");
        EXPECT_EQ(Sent(), fmt::format("Normal CO_BTN_RAISE {};", amount * 100)) << caption;
    }
}

TEST_F(InputPanelTest, ADelayedCheckEndsWithTheTurn) {
    Turn(unopened);
    panel->_actionControls->GetActionButton(CO_BTN_CHECK)->Check(2.5);
    // The check is due at 2.5, the turn ends at 2, and the second wait goes well past that. If the
    // delay outlived its turn, a check would go out in one that faces a bet.
    Wait(2);
    panel->SetControls(InputController::None);
    Turn(facing_bet);
    Wait(2);
    EXPECT_EQ(Sent(), "");
}

TEST_F(InputPanelTest, TheJoinChoiceStaysWhileTheServerAsksForIt) {
    table->GetMySeatInfo()->mIsShowWaitForBBButton = true;
    panel->ShowWaitForBBButton(true, true);
    // Reset keeps the choice as long as the seat's flag asks for it; once the flag is cleared, the
    // Reset further down takes it away.
    panel->Reset();
    Press("_toggleDirectJoin");
    EXPECT_EQ(Sent(), "12/1701;");
    EXPECT_FALSE(Find("_toggleWaitForBB").Get<engine::Toggle>()->On());

    table->GetMySeatInfo()->mIsShowWaitForBBButton = false;
    panel->Reset();
    EXPECT_FALSE(Shows("_toggleDirectJoin"));
}

TEST_F(InputPanelTest, AJoinChoiceThatIsAnsweredInTheHandStaysAway) {
    // The answer to the choice may come late. It leaves the toggles on while the seat's flag is
    // set, and must not bring them back once they are hidden.
    const auto answer = [&] { panel->SetToggle(NHPLOInputController::ChangeType_t::WaitForBB, false); };
    table->GetMySeatInfo()->mIsShowWaitForBBButton = true;
    panel->ShowWaitForBBButton(true, true);
    answer();
    EXPECT_TRUE(Shows("_toggleDirectJoin"));
    table->GetMySeatInfo()->mIsShowWaitForBBButton = false;
    panel->ShowWaitForBBButton(false, false);
    Turn(facing_bet);
    answer();
    EXPECT_FALSE(Shows("_toggleDirectJoin")) << "it would lie over the buttons of his turn";
}

TEST_F(InputPanelTest, KnownCardsAreShownOnceInAHand) {
    table->GetMySeatInfo()->mHoleCardList[0] = Card();
    Turn({CO_BTN_SHOWCARDS | CO_BTN_YOUWONDONTSHOW});
    Press("_btn1st");
    Press("_btnAll");
    panel->OnClickShowCard(1);
    EXPECT_EQ(Sent(), "show 38;");
}

TEST_F(InputPanelTest, SavedBindingsComeBackAndBrokenOnesHaveTheirDefault) {
    using app::KeyBindings;
    auto bindings = KeyBindings::Defaults();
    // An action without a binding must come back without one. Load has to tell that from a broken
    // entry, which gets its default.
    bindings.erase(HotKeyType::Fold);
    bindings[HotKeyType::Exit] = {engine::Key::LeftAlt, engine::Key::X};
    KeyBindings::Save(bindings);
    EXPECT_EQ(KeyBindings::Load(), bindings);

    // Text that isn't JSON, JSON that isn't an object, and an object with wrong values and an
    // unknown name: each has to load as the full defaults.
    for (const char* broken : {"[", "[1]", R"({"Fold": ["a", 1], "Raise": 7, "Nothing": [0, 97]})"}) {
        engine::StoredPreferences().SetText("HotKeyBindings", broken);
        EXPECT_EQ(KeyBindings::Load(), KeyBindings::Defaults());
    }
}

}  // namespace
}  // namespace table
