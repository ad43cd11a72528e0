// The pool of tables and a table's screen, on the whole client against the sandbox.
#include "app/text/server_time.h"
#include "engine/ui/driver.h"
#include "login/scene_manager.h"
#include "net/packets/game/players.h"
#include "net/packets/game/run_it_twice.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "table/view/blinds_panel.h"
#include "table/view/pot_display.h"
#include "table/view/table_felt.h"
#include "tests/harness/play_test.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

namespace Kind = ui::PopupType;

// Starts with one table that the player only watches, and drives the pool through the client's own
// buttons and drags. Open goes by way of the lobby and leaves the new table in front without
// popups; Close and Swipe wait for their movement to end, so that a test can ask for the result at
// once. Slots count from 1 and keep their number when another table closes. Tests that need a turn
// or a seat button take a seat first.
class PoolTest : public harness::PlayTest {
protected:
    void SetUp() override {
        EnterLobby();
        Scenario("features off");
        pool = GameTableController::Current();
        Open();
    }

    static HoldemGameTable& View(int slot) { return *TableCommonFuction::GetHoldemGameTable(slot); }
    static bool InLobby() {
        return app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::Lobby;
    }

    void GoToLobbyByMenu() { Do("press _btnMenu\npress Lobby"); }

    // One more table, only watched.
    void Open() {
        const int before = pool->GetOpenedTableCount();
        // enterGameButton is in the lobby, so a shown table has to be left first.
        if (pool->IsShow()) GoToLobbyByMenu();
        Press("enterGameButton");
        ASSERT_TRUE(Until([&] { return pool->GetOpenedTableCount() > before; }, 5));
        Wait(1);
        // Popups that come with a new table would cover the buttons that the tests press.
        pool->GetActiveTable()->_tablePopupController->CloseAllPopup();
        Wait(1);
    }
    void Close(int slot) {
        View(slot).CloseTable(false);
        Wait(1);
    }
    // A negative way leads to the next higher slot, a positive one to the next lower. Returns the
    // slot in front after the slide.
    int Swipe(float by) {
        Screen().Drag("cloth_", {by, 0});
        Wait(0.5);
        return pool->GetShowTableIndex();
    }

    engine::Ref<GameTableController> pool;
};

TEST_F(PoolTest, FourTablesAreSwitchedAndPlayOnBehind) {
    // With the table from SetUp this makes four, and the button for one more is gone.
    for (int more = 0; more < 3; ++more) Open();
    EXPECT_FALSE(Sees("addTable"));
    EXPECT_EQ(Swipe(-120), 4) << "there is none beyond the last";
    // This direction would lead to table 3, but 20 is too short to count as a swipe.
    EXPECT_EQ(Swipe(20), 4);
    EXPECT_EQ(Swipe(300), 3) << "one step, however long the drag";
    Press("table1");
    EXPECT_EQ(pool->GetShowTableIndex(), 1);

    // Table 1 is in front now, so a higher number proves that a hidden table goes on to its next
    // hand.
    const int64 hand = View(4).GetTableInfo()->mHandNumber;
    EXPECT_TRUE(Until([&] { return View(4).GetTableInfo()->mHandNumber > hand; }, 200));

    Close(2);
    EXPECT_EQ(pool->GetShowTableIndex(), 1) << "the player stays where they are";
    // Slot 2 is empty, so the step from 1 leads to 3.
    EXPECT_EQ(Swipe(-120), 3) << "over the gap";
    Close(3);
    EXPECT_EQ(pool->GetShowTableIndex(), 1) << "back to where they came from";

    GoToLobbyByMenu();
    EXPECT_TRUE(InLobby());
    // In the lobby there is no active table, even though two are still open.
    EXPECT_FALSE(pool->GetActiveTable());
    Wait(1);
    Press("tiles/table4");
    EXPECT_FALSE(InLobby());
    EXPECT_EQ(pool->GetShowTableIndex(), 4);

    Close(4);
    Close(1);
    EXPECT_TRUE(InLobby());
    EXPECT_FALSE(Sees("tiles"));
    EXPECT_EQ(TableInfoManager::Instance()->GetTableCount(), 0);
}

TEST_F(PoolTest, AReusedScreenKeepsNothingOfItsLastTable) {
    HoldemGameTable& view = View(1);
    const std::string cloth = view._felt->ShownCloth();
    // Waits for cards on the cloth, or there would be nothing for the closing to clear away.
    ASSERT_TRUE(Until([&] { return !view._cardDealingController->ShownCards().empty(); }, 300));
    view.SetTableColor(app::TableType::Gray, true);
    view._tablePopupController->ShowCommunityPopup(1);
    // Held weakly, so that the test doesn't keep the record alive: it expires only when the last
    // owner has let go.
    const std::weak_ptr<TableInfo> record = view.GetTableInfo();
    Close(1);

    EXPECT_TRUE(record.expired());
    EXPECT_TRUE(view._cardDealingController->ShownCards().empty());
    // Two texts joined: the sum is empty only if both are.
    EXPECT_EQ(view._pots->ShownTotal() + view._blinds->ShownBlinds(), "");
    EXPECT_FALSE(view.IsPopupOpened());
    EXPECT_TRUE(view._fxController->IsResting());
    Open();
    // The same address shows that the screen was reused, without which the check of the cloth
    // would prove nothing.
    EXPECT_EQ(&View(1), &view);
    EXPECT_EQ(view._felt->ShownCloth(), cloth);
}

TEST_F(PoolTest, OnATallPhoneAScreenOfTheTableKeepsItsHeadBesideTheTableButtons) {
    // Much taller than wide: 1600 / 720 is about 2.2.
    Client().SetScreenSize({720, 1600});
    const auto table = pool->GetActiveTable();
    table->_tablePopupController->ShowHandHistoryPopup(table->mGCKey);
    Wait(1);
    // Compares places in pixels of the screen, since the two parts belong to different branches of
    // the interface.
    const auto height = [](const char* name) { return client::PixelOf(*client::FindInSight(name)).y; };
    EXPECT_NEAR(height("_buttonClose"), height("table1"), 10);
}

TEST_F(PoolTest, ATurnBringsItsTableBackFromBehindTheLobby) {
    Press("_btnEmptyState");
    Press("_btnOK");
    Wait(0.5);
    GoToLobbyByMenu();
    ASSERT_TRUE(InLobby());
    // The hand has to reach the player by itself while he is in the lobby; nothing is set by hand
    // here.
    ASSERT_TRUE(Until([&] { return View(1).IsAction(); }, 400));
    Wait(1);
    EXPECT_FALSE(InLobby());
    EXPECT_TRUE(Sees("_actionBtns"));
    EXPECT_TRUE(Sees("_goTurn")) << "on its button";
}

TEST_F(PoolTest, AButtonIsNeverBlankAndItsTurnEndsWithTheTimers) {
    Press("_btnEmptyState");
    Press("_btnOK");
    Wait(0.5);
    MultiTableButton& button = *pool->GetMultiTableButton(1);
    // An empty hand of cards must still leave a sign on the button.
    button.SetCard({});
    EXPECT_TRUE(Sees("_goIconWait")) << "seated, without cards";
    button.SetTime(10, 0);
    ASSERT_TRUE(Sees("_goTurn"));
    // Stopping the clocks of the table must also reach its button, which isn't part of the table's
    // own screen.
    View(1).StopAllTimeGauge();
    EXPECT_FALSE(Sees("_goTurn"));
}

TEST_F(PoolTest, AnOfferThatWaitsForTheResultDoesntEndWithItsTable) {
    const auto offer = [] {
        // Only the record is filled in. The offer is shown once the result of the hand is over.
        View(1).GetTableInfo()->IngameAllinMoneyInfo = std::make_shared<packets::P_Allin_Reward_Info>();
    };
    offer();
    Do("pause\nresume");  // which skips the result
    EXPECT_TRUE(Until([&] { return Sees("_btnAllinShop"); }, 3));
    // Closed through the popup manager of the whole client, not the table's controller, as it
    // doesn't belong to one table.
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::AllinMoney);
    Wait(1);
    // This time the table closes at once, before the offer has been shown, and the offer must come
    // up over the lobby.
    offer();
    Close(1);
    EXPECT_TRUE(InLobby());
    EXPECT_TRUE(Until([&] { return Sees("_btnAllinShop"); }, 3));
}

TEST_F(PoolTest, NoScreenOutlivesALostLink) {
    Open();
    CutLink();
    ASSERT_TRUE(Until([&] { return InLobby() && Sees("enterGameButton"); }));
    EXPECT_EQ(pool->GetOpenedTableCount(), 0);
    // Time for anything the old tables had still planned to happen, before a new one is opened in
    // their place.
    Wait(3);
    // Open carries the check itself: it fails if the count doesn't grow.
    Open();
}

TEST_F(PoolTest, NoPopupIsLostToAnotherOfItsKind) {
    TablePopupController& popups = *View(1)._tablePopupController;
    popups.ShowCommunityPopup(1);
    Wait(0.5);
    popups.ClosePopup(Kind::Community);
    popups.ShowCommunityPopup(1);  // while the first one closes
    Wait(0.5);
    ASSERT_TRUE(popups.IsShowPopup(Kind::Community));

    // Keeps the object of the popup, since after the closing the controller can't be asked for it.
    const auto popup = popups.GetLastPopup();
    popups.OnAOSBack(1, {});
    Wait(0.5);
    EXPECT_FALSE(popup->InSight()) << "a closing one isn't brought back";

    std::string answered;
    // Both boxes are asked for without a frame between. `question` is captured by value, because
    // each box answers later, when the loop is over.
    for (const char* question : {"a", "b"})
        popups.ShowMessageBox(
            ui::TableMessageBoxPopup::E_MESSAGEBOX_TYPE::OK,
            [&, question](int, int64) { answered += question; }, question, 1);
    // Each round answers the box that is up and gives the next one half a second to appear. "ab"
    // then shows that none was lost and that they came in the order of asking.
    for (int box = 0; box < 2; ++box) {
        Wait(0.5);
        popups.GetLastPopup()->Perform("OnClickOk");
    }
    Wait(0.5);
    EXPECT_EQ(answered, "ab");
    EXPECT_FALSE(popups.IsShowPopup());
}

TEST_F(PoolTest, ATournamentCountsDownToItsNextBlinds) {
    const auto table = std::make_shared<TableInfo>();
    // The record keeps its default index, and the manager has to know that tournament as started.
    tournament::TournamentManager::Instance()->SetTournamentStart(table->mTourIndex);
    table->mTourIsStart = true;
    table->mSBValue = 50;
    table->mBBValue = table->mTourNextSBValue = 100;
    table->mTourNextBBValue = 200;
    table->mTourNextAnteValue = 25;
    table->mTourCurrBlindsTime = 3;
    // The countdown is 3 s from this moment in UTC, so it runs out 3 s later whatever the local
    // clock says.
    table->mTourBlindCountingStartTime = app::GetCurrentUTCTime();
    BlindsPanel& panel = *View(1)._blinds;
    const auto text = [&](const char* name) {
        return panel.GetObject().Find(name)->Get<engine::Text>()->Get();
    };

    panel.UpdateUITourGameInfo(table);
    EXPECT_EQ(panel.ShownBlinds(), "Blinds : 50 / 100");
    EXPECT_EQ(text("_txNextBlinds"), "Next : 100 / 200(25)");
    Wait(1);
    // In this notation the sign is reversed: -1 puts local time one hour ahead of UTC.
    setenv("TZ", "AHEAD-1", 1);         // the clocks change
    panel.UpdateUITourGameInfo(table);  // a change of language doesn't turn the clock back
    // 1 + 2.7 = 3.7 s have passed, so zero is reached but still stands. With 0.6 more it is 4.3 s,
    // past the second that zero stays. Had the update above started the count anew, only 3.3 s
    // would have passed by then and the text would still be counting.
    Wait(2.7);
    EXPECT_TRUE(text("_txBlindUpTime").starts_with("Blinds up : ")) << "zero stays for a second";
    Wait(0.6);
    EXPECT_EQ(text("_txBlindUpTime"), "Blinds go up next hand");
    unsetenv("TZ");
}

TEST_F(PoolTest, ThreeBoardsSharePotAndEndTheirStep) {
    // Frees slot 1 for a table made by hand, without a server that deals on it.
    Close(1);
    const auto table = std::make_shared<TableInfo>();
    table->mGCKey = table->mIndex = 1;
    table->mType = TableInfo::ETableType::NLH;
    table->mGameType = packets::_e_game_limit::no_limit;
    table->mSiNumber = packets::_e_si_no::HO_NORMAL;
    TableInfoManager::Instance()->AddTableInfo(table);
    pool->SetTable(table);
    const auto seat = std::make_shared<SeatInfo>();
    seat->mGCKey = 1;
    seat->mUserInfo = std::make_shared<UserInfo>();
    View(1).AddSeat(seat);

    auto result = std::make_shared<packets::P_RIT_Result_INFO>();
    // Nobody sits at 77: a seat that isn't there must not stop the step. Seat 0 is told 990,
    // though the boards pay it 334 + 333 + 333 = 1000.
    result->userDataList = {{.seatIdx = 0, .userChip = 990}, {.seatIdx = 77}};
    for (const int64 pot : {334, 333, 333})
        result->handDataList.push_back({.mainPotChip = pot,
                                        .resultList = {{.seatIdx = 0, .returnHiChip = pot}},
                                        .bCardList = {{4, 7}, {5, 20}}});
    View(1).ProcessRit(result);
    EXPECT_FALSE(View(1)._fxController->IsResting());
    std::vector<int64> left;
    ASSERT_TRUE(Until([&] {
        // Notes a value only when it differs from the last one, so that the frames between two
        // payments add nothing.
        if (left.empty() || left.back() != table->mRitMultiPotValue) left.push_back(table->mRitMultiPotValue);
        return View(1)._fxController->IsResting();
    }));
    // The last board is paid first: 1000 - 333 = 667, 667 - 333 = 334, 334 - 334 = 0.
    EXPECT_EQ(left, (std::vector<int64>{1000, 667, 334, 0}));
    EXPECT_EQ(seat->mUserInfo->_chips, 990) << "the server's word holds";

    // The same result again, stopped midway this time: the sequence must come to rest within a
    // second instead of playing to its end.
    View(1).ProcessRit(result);
    Wait(1);
    View(1).StopAnimationRit();
    EXPECT_TRUE(Until([&] { return View(1)._fxController->IsResting(); }, 1));
}

}  // namespace
}  // namespace table
