// The controls on the whole client, against the sandbox.
#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "app/settings/change_setting.h"
#include "engine/platform/scripted.h"
#include "engine/ui/driver.h"
#include "sandbox/server/world.h"
#include "sandbox/table/refusals.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using enum packets::_e_select_flag;

// Sits a player down at a sandbox table and keeps hold of that table and its panel. The tests play
// hands as they come, so what they wait for may take several of them, and hence the long limits.
class PlayingTest : public harness::PlayTest {
protected:
    void SetUp() override { SitDown("features off"); }
    void SitDown(const char* scenario) {
        EnterLobby();
        Scenario(scenario);
        Press("enterGameButton");
        ASSERT_TRUE(Until([&] { return Sees("_btnEmptyState") || Sees("_btnOK"); }));
        // Either an empty seat or the buy-in question may come first. The question gets 2 more to
        // appear by itself before a seat is pressed for it.
        if (!Until([&] { return Sees("_btnOK"); }, 2)) Press("_btnEmptyState");
        Press("_btnOK");
        table = TableInfoManager::Instance()->GetTableInfo();
        panel = TableCommonFuction::GetInputController(table->mGCKey);
    }
    void TearDown() override {
        // A request that went out twice, or for a turn that was over, shows up here even where the
        // test itself expects nothing about it. Replies scripted with an error code don't count.
        const auto& refusals = Sandbox().parts.Get<sandbox::Refusals>();
        EXPECT_EQ(refusals.count, 0) << refusals.last;
        PlayTest::TearDown();
    }

    bool IsMyTurn() { return panel->_actionControls->IsShowButtons(); }
    bool AwaitTurn() {
        return Until(
            [&] {
                Do("try _btnOK");  // a player who has lost all buys in again
                return IsMyTurn();
            },
            300);
    }
    // Faster than the overlay that waits for the answer.
    void Hammer(engine::Object& button) {
        // All three clicks come without a frame between them, and only one may send; a surplus
        // request is left for TearDown to catch. mIsActionComplete then tells that the panel has
        // given its answer.
        for (int i = 0; i < 3; ++i) button.Get<engine::Button>()->Click();
        EXPECT_TRUE(Until([&] { return panel->mIsActionComplete; }, 1));
    }
    engine::Object& Passive() {
        // The order goes from what costs nothing to what gives up the hand, so he folds only where
        // none of the others is offered.
        for (const auto flag : {CO_BTN_CHECK, CO_BTN_CALL, CO_BTN_ALLIN, CO_BTN_FOLD})
            if (const auto button = panel->_actionControls->GetActionButton(flag)) return button->GetObject();
        throw std::runtime_error("no action is offered");
    }

    TablePtr table;
    engine::Ref<NHPLOInputController> panel;
};

class BuyInTest : public harness::PlayTest {};

TEST_F(BuyInTest, CancellingLeavesSeatAndMoneyAloneHoweverLateItComes) {
    EnterLobby();
    Do("sandbox house quick\nsandbox table holdem 6");
    // With auto_rebuy on, the server may fill up a stack by itself. The player leaves the question
    // open until the result of a hand has passed and then cancels; neither seat nor gold may have
    // been taken meanwhile.
    app::RequestSettingChange("auto_rebuy", 1);
    Press("enterGameButton");
    Press("_btnEmptyState");
    ASSERT_TRUE(Until([&] { return Sees("_btnOK"); }));
    const TablePtr table = TableInfoManager::Instance()->GetTableInfo();
    const auto gold = [] { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold); };
    const int64 before = gold();
    // The result of a hand is when the server fills up stacks.
    ASSERT_TRUE(Until([&] { return table->mIsResultState; }, 28));
    ASSERT_TRUE(Until([&] { return !table->mIsResultState; }, 10) || Sees("_btnCancel"));
    Press("_btnCancel");
    Wait(3);
    EXPECT_FALSE(table->IsMyPlayerInTable());
    EXPECT_EQ(gold(), before);
    Do("expect balance");
}

TEST_F(BuyInTest, WhoseBuyInIsRefusedIsAskedAgain) {
    EnterLobby();
    Do("sandbox table holdem 6");
    Press("enterGameButton");
    Press("_btnEmptyState");
    // Set before the first _btnOK, so the first buy-in is the one refused. btn_single closes the
    // message about it, and the second _btnOK must find the question there again.
    Scenario("reply Buyin code -5000");
    Press("_btnOK");
    Press("btn_single");
    Press("_btnOK");
    const TablePtr table = TableInfoManager::Instance()->GetTableInfo();
    EXPECT_TRUE(Until([&] { return table->GetMySeatInfo()->mUserInfo->_chips > 0; }, 5));
}

TEST_F(BuyInTest, WhoHasPaidIsNotAskedAgainWhileTheChipsAreLate) {
    EnterLobby();
    Do("sandbox table holdem 6");
    Press("enterGameButton");
    Press("_btnEmptyState");
    Scenario("reply Buyin late 9");
    Press("_btnOK");
    // One short of the 9 after which the reply comes: he still waits for his chips, and that alone
    // must not bring the question back.
    Wait(8);
    EXPECT_FALSE(Sees("_btnOK")) << "he would pay twice";
}

TEST_F(BuyInTest, OnASlowNetworkASeatMayBePressedAgain) {
    EnterLobby();
    Do("sandbox table holdem 6");
    Press("enterGameButton");
    ASSERT_TRUE(Until([&] { return Sees("_btnEmptyState"); }));
    Scenario("link late 2");
    Press("_btnEmptyState");
    // With a delay of 2 nothing has answered the first press yet, so he presses again. The wait of
    // 4 further down leaves time for a complaint about the second press to arrive.
    Wait(1.2);
    Press("_btnEmptyState");
    ASSERT_TRUE(Until([&] { return Sees("_btnOK"); }));
    Wait(4);
    EXPECT_FALSE(Sees("btn_single")) << "he sits, and is told that something went wrong";
}

// After a network's silence all comes at once, for all tables, and is read one a frame.
TEST_F(PlayingTest, AChoiceAheadAnswersNoTurnWhoseEndLiesBehindOtherNews) {
    ASSERT_TRUE(AwaitTurn());
    Hammer(Passive());
    Do("patience 60\npress _toggleFoldToAnyBet\nsandbox link late 30");
    // Twelve other messages take a frame each, so there can be frames in which a turn looks open
    // although its end has already arrived behind them. A choice that answered it then would be
    // refused.
    for (int i = 0; i < 12; ++i) Scenario("after 14 push RingGame_Group_Change_INFO");
    Do("wait 1.5\nsandbox link normal\nwait 32");  // TearDown: the server has refused nothing
}

TEST_F(PlayingTest, WhoseChoiceAheadIsRefusedIsCalledToHisTurn) {
    ASSERT_TRUE(AwaitTurn());
    Hammer(Passive());
    Do("patience 60\npress _toggleFoldToAnyBet\nsandbox reply Select code -5000");
    const auto& phone = dynamic_cast<engine::ScriptedDevice&>(engine::Platform<engine::Device>());
    // The reserved fold answers first and the scripted reply turns it down; only then do the
    // buttons appear. He had no reason to watch for them, so the phone has to vibrate, and the
    // count is taken beforehand to compare.
    const int before = phone.vibrated;
    ASSERT_TRUE(AwaitTurn());
    EXPECT_GT(phone.vibrated, before);
}

TEST_F(PlayingTest, EveryWayToActIsTakenByTheServer) {
    // Ways to set the amount before it is confirmed. The empty one sends what stands there
    // already, and 9 with B has to come down to what the turn allows.
    const char* const amounts[] = {
        "", "try _betShortBtns", "press _stackPlusBtn", "drag _stackSlider -150 0",
        "press _bettingNumericBtn\npress _numericBtn9\npress _numericBtnB\npress _numericBtnClose"};
    size_t bets = 0;
    // Each way is used twice, which makes ten bets. Turns 4, 9, 14 and so on fold, the other odd
    // ones are passive, and the rest bet where that is offered. Ten bets therefore take at least
    // 23 turns: 0, 2, 6, 8, 10, 12, 16, 18, 20 and 22.
    for (int turn = 0; bets < 2 * std::size(amounts); ++turn) {
        ASSERT_TRUE(turn < 100 && AwaitTurn());
        const auto raise = panel->_actionControls->GetBetOrRaiseButton();
        if (turn % 5 == 4) {
            Hammer(panel->_actionControls->GetActionButton(CO_BTN_FOLD)->GetObject());
        } else if (turn % 2 || !raise) {
            Hammer(Passive());
        } else {
            raise->OnClick();
            Frame();
            Do(amounts[bets++ % std::size(amounts)]);
            Hammer(Screen().Find("_confirmBtn"));
        }
    }
}

// The phone is locked, or the link lost, while he types, or the server refuses the bet. The next turn begins
// anew.
TEST_F(PlayingTest, AnAmountIsStillThereWhenTheTurnGoesOn) {
    BettingControls& betting = *panel->_bettingControls;
    // The app is put aside, the links drop, or the bet is confirmed, refused and the message
    // closed. After each of these the same turn goes on.
    for (const char* pause : {"pause\nwait 1\nresume\nwait 2", "sandbox drop links\nwait 4",
                              "sandbox reply Select code -5000\npress _confirmBtn\npress btn_single"}) {
        while (AwaitTurn() && !panel->_actionControls->GetBetOrRaiseButton()) Hammer(Passive());
        panel->_actionControls->GetBetOrRaiseButton()->OnClick();
        Frame();
        // Two steps above the least, because an amount that was lost would come back as the least
        // and couldn't be told apart.
        betting.SetSliderValueByDelta(2);
        const auto amount = betting.BettingValue();
        ASSERT_GT(amount, betting.Range().min);
        Do(pause);
        EXPECT_TRUE(betting.IsShow()) << pause;
        EXPECT_EQ(betting.BettingValue(), amount) << pause;
        Hammer(Passive());
        ASSERT_TRUE(AwaitTurn());
        EXPECT_FALSE(betting.IsShow());
    }
}

TEST_F(PlayingTest, AnAmountDoesntPassToAnotherTurnThatAllowsTheSame) {
    while (AwaitTurn() && !panel->_actionControls->GetBetOrRaiseButton()) Hammer(Passive());
    panel->_actionControls->GetBetOrRaiseButton()->OnClick();
    Frame();
    // A copy, so that Reset can't change it. It stays the same below while only the hand number
    // moves: the offer alone doesn't say which turn it is.
    const packets::P_Select_CMD turn = *panel->_actionControls->GetInfo();
    panel->Reset();
    EXPECT_TRUE(panel->_bettingControls->GoesOn(turn));
    ++table->mHandNumber;
    EXPECT_FALSE(panel->_bettingControls->GoesOn(turn));
}

TEST_F(PlayingTest, WhoAnswersAndLeavesAtOnceIsNotLedBack) {
    ASSERT_TRUE(AwaitTurn());
    const auto tables = GameTableController::Current();
    Scenario("link late 1");
    Wait(0.5);
    Passive().Get<engine::Button>()->Click();
    tables->ShowLobby();
    bool came_back = false;
    // Looks on for 0.9, which ends before the link's delay of 1 can have let a confirmation
    // through.
    Until([&] { return came_back |= tables->IsShow(); }, 0.9);
    EXPECT_FALSE(came_back) << "the server hasn't confirmed it yet";
}

TEST_F(PlayingTest, ReservedActionsAnswerTheTurnByThemselves) {
    for (const char* choice : {"_toggleFoldToAnyBet", "_toggleAllin"}) {
        // A hand may end before the turn comes, and the choice with it.
        bool answered = false;
        // A choice that came to nothing because its hand ended is made again, up to 20 times.
        // answered becomes true only if the panel has given an answer.
        for (int tries = 0; !answered; ++tries) {
            const auto offered = [&] {
                if (IsMyTurn()) Hammer(Passive());
                Do("try _btnOK");
                return Sees(choice);
            };
            ASSERT_TRUE(tries < 20 && Until(offered, 300));
            Press(choice);
            // Ends when the choice is used or dropped, or when the buttons appear; the last would
            // mean that the turn came and the choice didn't answer it.
            Until([&] { return !panel->_reserveControls->IsReserveAction() || IsMyTurn(); });
            ASSERT_FALSE(IsMyTurn()) << choice;
            answered = Until([&] { return panel->mIsActionComplete; }, 0.5);
        }
    }
}

TEST_F(PlayingTest, APlayerSitsOutAfterTheHandAndComesBack) {
    ASSERT_TRUE(AwaitTurn());
    Do("press _btnMenu\npress Sitout");
    EXPECT_TRUE(Until([&] { return panel->IsCheckedSitout(); }, 2));
    Hammer(panel->_actionControls->GetActionButton(CO_BTN_FOLD)->GetObject());
    Press("_btnComeback", 120);
    EXPECT_TRUE(AwaitTurn());
}

TEST_F(PlayingTest, TheWinnerShowsACardAndThenChangesTable) {
    Scenario("features on\nhouse refuses");
    // He goes all-in whenever he can raise, until he wins a hand and _btn1st offers to show a
    // card. Otherwise he plays on passively, and buys in again if he has lost all.
    const auto has_won = [&] {
        Do("try _btnOK");
        if (IsMyTurn() && panel->_actionControls->GetBetOrRaiseButton()) {
            panel->SetControls(InputController::Betting);
            panel->_bettingControls->SetBettingAllIn();
            Hammer(Screen().Find("_confirmBtn"));
        }
        if (IsMyTurn()) Hammer(Passive());
        return Sees("_btn1st");
    };
    ASSERT_TRUE(Until(has_won, 600));
    Press("_btn1st");
    Wait(0.3);
    EXPECT_TRUE(panel->IsShowShowCardButton()) << "it was meant for \"Check / Fold\", which lay there";
    Wait(1);
    Press("_btn1st");
    Wait(1);
    EXPECT_FALSE(panel->IsShowShowCardButton());

    Press("_btnRabbitHunt");

    const uint32 first = table->mNumber;
    Do("press _btnMenu\npress MoveTable");
    EXPECT_TRUE(Until(
        [&] {
            // The panel may go with its table, and there may be no table for a moment, so both are
            // checked. Until the move he still has to answer his turns.
            if (panel && IsMyTurn()) Hammer(Passive());
            const TablePtr now = TableInfoManager::Instance()->GetTableInfo();
            return now && now->mNumber != first;
        },
        180));
}

class PlayingWithOffersTest : public PlayingTest {
    void SetUp() override { SitDown("features on"); }
};

TEST_F(PlayingWithOffersTest, TimeChipsAreUsedInTheTurnAndTheirPopupGoesWithTheResult) {
    const auto popups = TableCommonFuction::GetTablePopupController(table->mGCKey);
    ASSERT_TRUE(AwaitTurn());
    const int32 usable = table->mTimeChipInfo.mCurCount;
    popups->ShowTimeChipPopup(table->mGCKey);
    // The first use is still on its way, with a delay of 1, as the popup is opened again and used
    // once more. After the replies have had time to come, only one chip may be gone.
    Do("sandbox link late 1\npress _btnUse\nwait 0.5\npress _btnTimeChipShortCut\nwait 0.5\ntry "
       "_btnUse\nwait 3");
    EXPECT_EQ(table->mTimeChipInfo.mCurCount, usable - 1) << "the second press was for the same one";
    Do("sandbox link normal\ntry _btnClose");

    Hammer(panel->_actionControls->GetActionButton(CO_BTN_FOLD)->GetObject());
    popups->ShowTimeChipPopup(table->mGCKey);
    ASSERT_TRUE(popups->IsShowPopup(ui::PopupType::TimeChip));
    ASSERT_TRUE(Until([&] { return table->mIsResultState; }, 300));
    EXPECT_FALSE(popups->IsShowPopup(ui::PopupType::TimeChip));
}

TEST_F(PlayingWithOffersTest, TheStraddleToggleShowsWhatTheServerConfirms) {
    app::RequestSettingChange("stradle", 1);
    for (const bool wanted : {true, false}) {
        Press("_btnToggle", 60);
        EXPECT_TRUE(Until([&] { return table->GetMySeatInfo()->mIsStraddleOn == wanted; }, 2));
        EXPECT_EQ(Screen().Shows("_btnToggle/_goOn"), wanted);
    }
}

TEST_F(PlayingTest, TheTablesOwnSettingsShowAtOnceAndAreThereAgain) {
    const auto popups = TableCommonFuction::GetTablePopupController(table->mGCKey);
    const auto open = [&] {
        popups->CloseAllPopup();
        popups->ShowInGameTableSettingPopup(table->mGCKey, app::TableType::None);
        Wait(0.5);
    };
    const auto red = [&] { return Screen().Find("_goColor").GetAllBelow<engine::Toggle>()[1]; };
    open();
    Press("_toggleDisplayBB");
    red()->Set(true);
    Screen().Find("_goHud").GetAllBelow<engine::Toggle>()[1]->Set(true);
    EXPECT_TRUE(Screen().ShowsText("100BB"));
    open();
    EXPECT_TRUE(red()->On());
}

TEST_F(PlayingTest, EnterAsksFirstAndNoKeyActsBehindAPopup) {
    using engine::Key;
    const auto key = [&](Key pressed) {
        engine::Ui::Get().input.Feed(engine::KeyEvent{pressed, true});
        Frame();
        engine::Ui::Get().input.Feed(engine::KeyEvent{pressed, false});
        Wait(0.4);
    };
    while (AwaitTurn() && !panel->_actionControls->GetBetOrRaiseButton()) Hammer(Passive());
    app::ProcessRole::isMultiClient = true;  // the keyboard is heard, and the session stays a phone's
    app::HotKeyManager::Instance()->Load();
    panel->SetGCKey(table->mGCKey);
    panel->SetControls(InputController::Action);

    Press("_btnMenu");
    // Neither behind the menu nor, further down, behind the settings may X answer the turn.
    key(Key::X);
    Press("Setting");
    Wait(0.4);
    key(Key::X);
    ASSERT_TRUE(IsMyTurn());
    const auto popups = ui::PopupManager::Instance();
    popups->CloseAllPopup();

    // What the player opens himself stays during his turn.
    engine::Ui::Get().input.Feed(engine::KeyEvent{Key::F1, true});
    popups->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, {}, "Leave?");
    key(Key::F1);
    ASSERT_TRUE(Sees("btn_DualType_Left"));
    key(Key::Escape);
    EXPECT_FALSE(Sees("btn_DualType_Left"));
    EXPECT_FALSE(panel->IsCovered()) << "a question keeps the menu away";

    const int64_t least = panel->_bettingControls->BettingValue();
    // The digit sets an amount, and Escape takes it back to the least instead of opening the menu.
    key(Key('1'));
    key(Key::Escape);
    EXPECT_FALSE(panel->IsCovered()) << "the menu opens only where nothing is being typed";
    EXPECT_EQ(panel->_bettingControls->BettingValue(), least);

    // "!!!!" belongs to a message.
    engine::Ui::Get().input.Feed(engine::KeyEvent{Key::LeftShift, true});
    for (int i = 0; i < 4; ++i) key(Key('1'));
    engine::Ui::Get().input.Feed(engine::KeyEvent{Key::LeftShift, false});
    key(Key::Return);
    EXPECT_EQ(panel->_bettingControls->BettingValue(), least);
    EXPECT_FALSE(panel->IsCovered());
    Wait(1.1);

    // Up raises the amount, and the first Return asks about it, which covers the panel. X does
    // nothing while it is covered, and the second Return confirms.
    key(Key::Up);
    key(Key::Return);
    EXPECT_TRUE(panel->IsCovered());
    key(Key::X);
    ASSERT_TRUE(IsMyTurn());
    key(Key::Return);
    EXPECT_FALSE(IsMyTurn()) << "the key that asked also answers";
    // The role belongs to the process, so it would carry over into the tests that follow.
    app::ProcessRole::isMultiClient = false;
}

TEST_F(PlayingTest, AQuestionGoesWithItsTable) {
    ASSERT_TRUE(AwaitTurn());
    // The question stands over a table that goes away with its relay, and must not be left on the
    // screen without it.
    Do("press _btnMenu\npress Exit\nexpect text @table_leave");
    Do("sandbox drop relays\nwait 1\nexpect no text @table_leave");
}

}  // namespace
}  // namespace table
