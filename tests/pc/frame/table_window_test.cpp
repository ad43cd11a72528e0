/*
 * Plays with table windows beside the lobby and checks where they open, which one gets the
 * keyboard and the highlight, and when they close. Window(n)->Ask and InTable run code inside the
 * n-th window, while Table(n) is its record on the desktop, which a test may also write to.
 * InTable builds its function anew from the type, so the lambdas given to it can't capture
 * anything. Numbers count the windows now open: when one closes, those behind it move up.
 */
#include "app/hot_keys.h"
#include "app/settings/change_setting.h"
#include "app/streaming_mode.h"
#include "engine/draw/picture.h"
#include "pc/desktop/sorted_places.h"
#include "pc/window/frame/table_caption_bar.h"
#include "pc/window/frame/table_helpers.h"
#include "sandbox/server/user.h"
#include "sandbox/table/truth.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "tests/pc/frame/frame_fixture.h"

namespace pc {
namespace {

class TableWindowTest : public FrameTest {
protected:
    void SetUp() override {
        EnterLobby();
        OpenTable();
    }

    // Turns to the lobby first, as the window that commands went to is about to vanish.
    bool Closes() {
        GoToLobby();
        return Until([&] { return WindowCount() == 0; }, 10);
    }
};

TEST_F(TableWindowTest, TheFirstIsCentredAndTheNextOpensBesideWhereTheLastWasLeft) {
    EXPECT_EQ(Table(1).frame, WindowFrame::NoCaption);
    EXPECT_NEAR(Table(1).rect.Left + Table(1).rect.Width() / 2, 960, 1);
    EXPECT_NEAR(Table(1).rect.Height(), 1040, 1);
    EXPECT_TRUE(Table(1).title.starts_with("[Hold'em] ")) << Table(1).title;
    EXPECT_TRUE(Sees("btnAddTable") && !Sees("btnTile"));
    // The table already fills the 1040 rows, so the bar must not push the window's lower edge off
    // the screen.
    InTable(1, [](PCTableWindow& window) { window.ShowStreamingBar(true); });
    EXPECT_LE(Table(1).rect.Bottom, 1041) << "the bar at its bottom has the player's cards";
    InTable(1, [](PCTableWindow& window) { window.ShowStreamingBar(false); });

    const RECT place = RECT::At({40, 60}, {448, 800});
    // Writing the rectangle stands for a move by the user; the message for the end of a move is
    // how the table hears of it. The next table then opens 60 columns further right, at 100, in
    // the same size.
    Table(1).rect = place;
    InTable(1, [](PCTableWindow& window) { window.WndProc(WindowMessage::ExitSizeMove); });
    OpenTable();
    EXPECT_EQ(Table(2).rect, RECT::At({100, 60}, place.Size()));
    EXPECT_TRUE(!Sees("btnAddTable") && Sees("btnTile"));

    InTable(2, [](PCTableWindow& window) { window.ShowStreamingBar(true); });
    EXPECT_EQ(Table(2).rect.Size(), (PixelSize{448, 829}));
    InTable(2, [](PCTableWindow&) {
        app::HotKeyManager::Instance()->Pressed.Raise(app::HotKeyType::DefaultWindowSize);
    });
    EXPECT_EQ(Table(2).rect, RECT::At({100, 60}, {583, 1040}));

    Desk().monitors = {{{0, 0, 1366, 768}, {0, 0, 1366, 768}, MONITORINFOEX::kPrimary}};
    OpenTable();
    EXPECT_EQ(Table(3).rect.Top, 0) << "its buttons are at the bottom";
    EXPECT_LE(Table(3).rect.Bottom, 768);
}

TEST_F(TableWindowTest, NewWindowsTakeTheFreedTilesOneEach) {
    OpenTable();
    OpenTable();
    Press("btnTile");
    Wait(1);
    const RECT first = Table(1).rect, second = Table(2).rect, third = Table(3).rect;
    ASSERT_LT(first.Left, second.Left);
    const auto close = [&](int number) {
        GoToWindow(number);
        Do("close window");
        GoToLobby();
        ASSERT_TRUE(Until([&] { return WindowCount() == 2; }));
        Wait(3);
    };
    // The tiles by number are now first, second, third. Closing 1 makes second and third the
    // numbers 1 and 2, and the new window, number 3, takes first.
    close(1);
    OpenTable();
    EXPECT_EQ(Table(3).rect, first);
    // The lobby frees this place without undoing the claim that the other process has just made.
    close(1);
    OpenTable();
    // Before this close the order was second, third, first, so second was freed and third has
    // moved up to number 1.
    EXPECT_EQ(Table(3).rect, second);
    EXPECT_EQ(Table(1).rect, third);
    // With three windows on three tiles nothing is left to claim.
    EXPECT_EQ(SortedPlaces::Claim(99, false), std::nullopt);
}

TEST_F(TableWindowTest, AWaitingTableTakesKeyboardAndPlaceOnlyFromOneThatIsntNeeded) {
    OpenTable();
    app::RequestSettingChange("auto_switch_table", 1);
    Wait(1);
    // Stands for the moment the player is asked to act, and kEnd below for the moment he has
    // answered.
    constexpr auto kBegin = [](PCTableWindow&) {
        GlobalFunctionPC::GetTableView()->_inputController->SetControls(table::InputController::Action);
    };
    constexpr auto kEnd = [](PCTableWindow&) {
        GlobalFunctionPC::GetTableView()->_inputController->SetControls(table::InputController::None);
    };
    const auto is_in_front = [&](int number) {
        return Desk().foreground == Window(number)->handle && Desk().stack.back() == Window(number)->handle;
    };
    GoToWindow(1);
    InTable(1, kBegin);
    InTable(2, kBegin);
    EXPECT_TRUE(is_in_front(1)) << "the player is deciding there";
    // The second has been waiting since its own kBegin, and gets keyboard and place once the first
    // is done.
    InTable(1, kEnd);
    EXPECT_TRUE(is_in_front(2));
    const auto tell_jackpot = [&] {
        Scenario("push RingGame_Jackpot_Winner_Prize_INFO {\"nickname\": \"Foxglove\", \"prize\": 5000}");
        Wait(0.5);
        return Desk().stack.back();
    };
    EXPECT_EQ(tell_jackpot(), Window(2)->handle) << "the player is deciding there";
    InTable(2, kEnd);
    EXPECT_EQ(tell_jackpot(), Window(2)->handle) << "others' news raise no window";
    InTable(1, kBegin);
    EXPECT_TRUE(is_in_front(1));

    GoToLobby();
    InTable(1, kEnd);
    InTable(2, kBegin);
    EXPECT_EQ(Desk().stack.back(), Window(2)->handle);
    InTable(1, kBegin);
    EXPECT_EQ(Desk().stack.back(), Window(2)->handle) << "the player may be about to decide there";
    Wait(1);
    GoToLobby();
    // The player has gone back to the lobby, so letting the button go there allows the waiting
    // first table to come to the top.
    SendWindowMessage(WindowMessage::LeftButtonUp);
    Wait(0.2);
    EXPECT_EQ(Desk().stack.back(), Window(1)->handle) << "the other one was left for the lobby";
}

TEST_F(TableWindowTest, TheHighlightFollowsTheCursor) {
    Table(1).rect = RECT::At({0, 0}, {448, 800});
    GoToLobby();
    for (const Point cursor : {Point{0, 100}, Point{1, 100}}) {  // slowly, over the outermost pixel
        Desk().cursor = cursor;
        InTable(1, [](PCTableWindow& window) { window.WndProc(WindowMessage::PointerMove); });
    }
    Wait(1);
    const auto lit = [&] {
        return Window(1)->Ask([] { return bool(engine::World::Get().Find("_goHighLight")); });
    };
    EXPECT_TRUE(lit());
    EXPECT_EQ(Desk().foreground, Window(1)->handle);
    const auto [edge, middle] = Window(1)->Ask([] {
        // Drawn by itself, so that the pixels are the highlight's own: column 1 of row 200 is
        // coloured, column 200 is empty.
        engine::Picture frame = engine::Ui::DrawAlone(*engine::World::Get().Find("_goHighLight"));
        return std::pair(frame.Row(200)[1], frame.Row(200)[200]);
    });
    EXPECT_TRUE(edge != 0 && middle == 0) << "it is a frame, and hides nothing";
    Desk().cursor = {448, 100};
    Wait(0.2);
    EXPECT_FALSE(lit());
    InTable(1, [](PCTableWindow& window) { window.ShowHighlight(true, false, true, false); });
    EXPECT_TRUE(lit()) << "the lobby has asked for one that stays";
}

TEST_F(TableWindowTest, OfSeveralTheOneWithTheKeyboardIsHighlighted) {
    OpenTable();
    Table(1).rect = RECT::At({0, 0}, {448, 800});
    Table(2).rect = RECT::At({500, 0}, {448, 800});
    const auto lit = [&] {
        Wait(0.2);
        std::vector<bool> lit;
        for (int number : {1, 2})
            lit.push_back(
                Window(number)->Ask([] { return bool(engine::World::Get().Find("_goHighLight")); }));
        return lit;
    };
    const auto point_at_second = [&] {
        Desk().cursor = {600, 100};
        InTable(2, [](PCTableWindow& window) { window.WndProc(WindowMessage::PointerMove); });
        return Desk().foreground == Window(2)->handle;
    };
    using Lit = std::vector<bool>;
    GoToWindow(1);
    EXPECT_EQ(lit(), (Lit{true, false}));
    InTable(1, [](PCTableWindow&) {
        GlobalFunctionPC::GetTableView()->_inputController->SetControls(table::InputController::Action);
    });
    EXPECT_FALSE(point_at_second()) << "the player is deciding at the first";
    EXPECT_EQ(lit(), (Lit{true, false}));

    // Off both windows before the turn ends, so that the second gets the keyboard by being pointed
    // at again and not by a cursor that still rests on it.
    Desk().cursor = {1900, 100};
    InTable(1, [](PCTableWindow&) {
        GlobalFunctionPC::GetTableView()->_inputController->SetControls(table::InputController::None);
    });
    EXPECT_TRUE(point_at_second());
    EXPECT_EQ(lit(), (Lit{false, true}));
}

TEST_F(TableWindowTest, APlayerInAHandIsAskedOnce) {
    SitDown();
    // Two requests, one question: after a single press of the left button its text must be gone.
    Do("close window\nclose window\nexpect text @table_leave\npress btn_DualType_Left\nexpect no text "
       "@table_leave");
    Wait(2);
    ASSERT_EQ(WindowCount(), 1);
    Do("close window\npress btn_DualType_Right");
    EXPECT_TRUE(Closes());
}

TEST_F(TableWindowTest, TheSystemsWayToCloseItGivesTheSeatBack) {
    SitDown();
    // Asked for while the window still exists; the seat itself is read from the sandbox, which
    // goes on after the window is gone.
    const int32_t number = Window(1)->Ask([] { return int32_t(GlobalFunctionPC::GetTableInfo()->mNumber); });
    const auto seat = [&] { return sandbox::TruthOf(Sandbox(), number, Player().number).own_seat; };
    Do("press fold/_actionBtns\nwait 1");
    ASSERT_GE(seat(), 0);
    Do("close window");
    EXPECT_TRUE(Closes());
    EXPECT_LT(seat(), 0) << "his chips would stay there";
}

TEST_F(TableWindowTest, TheCardsBelowAStreamedTableGoWithTheirBar) {
    InTable(1, [](PCTableWindow&) {
        app::StreamingMode::Instance()->ShowStreamingBar(true);
        app::StreamingMode::Instance()->SetStreamingMode(true);
    });
    const auto in_sight = [&] {
        return Window(1)->Ask([] { return engine::World::Get().Find("streamedCards")->InSight(); });
    };
    EXPECT_TRUE(Until([&] { return in_sight(); }, 3));
    InTable(1, [](PCTableWindow& window) { window.ShowStreamingBar(false); });
    EXPECT_FALSE(in_sight()) << "a window that is higher than its table would show a part of them";
}

TEST_F(TableWindowTest, ALeftQuestionGoesWithItsTable) {
    SitDown();
    const std::string title = Table(1).title;
    InTable(1, [](PCTableWindow&) {
        table::TableCommonFuction::Send_RingGame_Table_Move_GS_Info_REQ(
            GlobalFunctionPC::GetTableInfo()->mGCKey);
    });
    Do("close window\nexpect text @table_leave");
    // A new title is the sign that the move to another table has happened, and the open question
    // belonged to the old one.
    ASSERT_TRUE(Until([&] { return Table(1).title != title; }, 120));
    Do("expect no text @table_leave");
}

TEST_F(TableWindowTest, TakingBackTheWishToLeaveClosesNothing) {
    // The first argument is the wish itself: false takes it back, while true further down lets the
    // window close, as a watcher is in no hand.
    InTable(1, [](PCTableWindow& window) { window.ProcessExitAfterHandEnd(false, true); });
    Wait(5);
    ASSERT_EQ(WindowCount(), 1);
    GoToLobby();
    InTable(1, [](PCTableWindow& window) { window.ProcessExitAfterHandEnd(true, false); });
    EXPECT_TRUE(Closes());
}

TEST_F(TableWindowTest, WhoLeavesAfterTheHandSeesItsShowdown) {
    SitDown();
    InTable(1, [](PCTableWindow& window) {
        auto& state = GlobalFunctionPC::GetTableInfo()->mState;
        // The state says showdown just for the duration of the call, then the former one returns.
        // The wish must not close the window while the showdown is still to be seen.
        const auto before = std::exchange(state, packets::_e_table_state_t::CO_STATE_SHOW);
        window.ProcessExitAfterHandEnd(true, false);
        state = before;
    });
    Wait(3);
    EXPECT_EQ(WindowCount(), 1);
}

TEST_F(TableWindowTest, AskingTwiceToSitOutKeepsTheWish) {
    SitDown();
    // A toggle would undo the wish in the second round, hence the check in both.
    for (int time = 0; time < 2; ++time) {
        InTable(1, [](PCTableWindow& window) { window.ProcessSitout(true, false); });
        Wait(1);
        EXPECT_TRUE(Window(1)->Ask([] {
            const int64_t gcKey = GlobalFunctionPC::GetTableInfo()->mGCKey;
            return table::TableCommonFuction::GetInputController(gcKey)->IsCheckedSitout();
        }));
    }
}

TEST_F(TableWindowTest, OnThePlayersTurnItComesToTheTopAndTakesNoKeyboardFromWhoWrites) {
    // Like SitDown, but without waiting for the action buttons, because the turn's arrival is what
    // the test watches.
    Do("patience 120\nuntil _btnOK\ntry _btnEmptyState\nwait 0.5\nend\npress _btnOK");
    const WindowHandle lobby = PCLobbyWindow::Instance()->GetHandle();
    Desk().Raise(lobby, true);
    app::HotKeyManager::Instance()->mIsSetting = true;  // as good as a field
    // The turn raises the table, yet the keyboard stays with the lobby while mIsSetting is on; it
    // must have followed 1.5 seconds after the flag goes off.
    ASSERT_TRUE(Until([&] { return Desk().stack.back() == Window(1)->handle; }, 120));
    Wait(1);
    EXPECT_EQ(Desk().foreground, lobby);
    app::HotKeyManager::Instance()->mIsSetting = false;
    Wait(1.5);
    EXPECT_EQ(Desk().foreground, Window(1)->handle);
    Do("patience 2\nexpect widget fold/_actionBtns");
}

TEST_F(TableWindowTest, ItsViewIsBuiltAnewInMidHandAndTheBarKnowsTheSeat) {
    const auto can_sit_out = [&] {
        return Window(1)->Ask(
            [] { return engine::World::Get().Find("_btnSitout")->Get<engine::Button>()->Interactable(); });
    };
    EXPECT_FALSE(can_sit_out());
    SitDown();
    // Rebuilds the view while the player is in a hand. The action buttons must work again
    // afterwards, and the bar must still know that he has a seat.
    InTable(1, [](PCTableWindow& window) { window.SetTableType(false, 0); });
    EXPECT_TRUE(Sees("_goLoading"));
    Do("expect no widget _goLoading\npress fold/_actionBtns");
    EXPECT_TRUE(can_sit_out());
}

class TableTitles : public FrameTest {};

TEST_F(TableTitles, NameTheGame) {
    using packets::tour::_e_tour_type;
    Wait(1);
    const auto table = std::make_shared<table::TableInfo>();
    table->mName = "Harbour";
    table->mTourName = "Sunday";
    table->mGameType = packets::_e_game_limit::pot_limit;
    // Amounts are held in hundredths: 800'00 shows as 800.
    table->mMinBuyinValue = 800'00, table->mSBValue = 10'00, table->mBBValue = 20'00;
    table->mTourBuyinValue = 90'00, table->mTourFeeValue = 9'00, table->mMaxPlayer = 6;
    EXPECT_EQ(GlobalFunctionPC::GetTableTitleName(table, true), "[Omaha]Harbour");
    for (const auto& [type, title] : {std::pair{_e_tour_type::none, "[Omaha] 800, 10/20 - Harbour"},
                                      {_e_tour_type::sng_game, "[Sit & Go] 6 players, 90 + 9 Gold"},
                                      {_e_tour_type::mtt_game_poker_chip, "[Tournament] Sunday"},
                                      {_e_tour_type(77), ""}}) {
        // A type without a known title, such as 77, gives an empty one.
        table->mTourType = type;
        EXPECT_EQ(GlobalFunctionPC::GetTableTitleName(table, false), title);
    }
}

TEST_F(TableTitles, AreCutByCharactersInTheBar) {
    const auto bar = engine::Layouts::Build<TableCaptionBar>(Client().Detached());
    // Up to 14 characters are shown whole; of 15 the first 13 stay, followed by three dots.
    // Counting bytes would cut far sooner, since each of these Korean letters takes three in
    // UTF-8. The blank name is ignored and leaves the Harbour of the row before, so the order of
    // the rows matters.
    for (const auto& [name, shown] :
         {std::pair{"가나다라마바사아자차카타파하", "가나다라마바사아자차카타파하"},
          {"가나다라마바사아자차카타파하거", "가나다라마바사아자차카타파..."},
          {"Harbour", "Harbour"},
          {" ", "Harbour"}}) {
        bar->SetTableName(name);
        EXPECT_EQ(bar->GetTableName(), shown);
    }
}

}  // namespace
}  // namespace pc
