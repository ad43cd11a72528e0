/*
 * Drives the lobby's hand history popup against the sandbox and reads what its lists and buttons
 * show. The fixture enters the lobby, the popup tests call Open, and the helpers then find the
 * list of games or of hands. Faults and settings are put in place before the step that meets them.
 * The last test needs no popup and checks the result text of a game.
 */
#include "app/config/game_config.h"
#include "handhistory/lobby/lobby_hand_history_popup.h"
#include "sandbox/server/world.h"
#include "sandbox/table/history/played_games.h"
#include "tests/harness/play_test.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"

namespace handhistory {
namespace {

class HistoryTest : public harness::PlayTest {
protected:
    HistoryTest() { EnterLobby(); }
    void Open() {
        ui::ShowLobbyHandHistoryPopup();
        Wait(1);
    }
    engine::Object& Popup() {
        return ui::PopupManager::Instance()->Find<LobbyHandHistoryPopup>()->GetObject();
    }
    engine::ListView& Games() { return Popup().GetBelow<ui::PagedList>()->View(); }
    // Needs a game to have been pressed first, since the hands live in a popup of their own.
    engine::ListView& Hands() {
        return Popup().GetBelow<HandHistoryListPopup>()->GetObject().GetBelow<ui::PagedList>()->View();
    }
    void LoadMore(engine::ListView& list) {
        list.MoveTo(list.Count());
        Wait(0.2);
        Press("_btnMore");
        Wait(0.5);
    }
    void Swipe(float right) {
        Games().DragEnded.Raise({.kind = engine::Gesture::Kind::DragEnd, .position = {right, 0}});
        Wait(0.3);
    }
};

TEST_F(HistoryTest, APageOfHandsThatFailedIsAskedForAgain) {
    const int all = sandbox::EarlierGames(Player()).front().record.hand_cnt;
    // More than 20 hands, so that both loads after the failed one have something to add to the
    // first 10.
    ASSERT_GT(all, 20);
    Open();
    Press("item_handhistory_0");
    Wait(1);
    EXPECT_EQ(Hands().Count(), 10);
    Scenario(R"(web /handhistory {"result":1})");
    LoadMore(Hands());
    EXPECT_EQ(Hands().Count(), 10);
    LoadMore(Hands());
    LoadMore(Hands());
    EXPECT_EQ(Hands().Count(), all);
    Hands().MoveTo(all);
    Wait(0.2);
    EXPECT_FALSE(Sees("_btnMore"));
}

TEST_F(HistoryTest, APullOrTheWheelAtTheEndBringsTheNextPage) {
    Open();
    Press("item_handhistory_0");
    Wait(1);
    Hands().MoveTo(10);
    // A drag of 40 is too short to ask for a page; the one of 500 below is enough.
    Do("wait 0.5\ndrag _hands/_loopListView 0 40\nwait 1");
    EXPECT_EQ(Hands().Count(), 10);
    Do("drag _hands/_loopListView 0 500\nwait 1");
    EXPECT_EQ(Hands().Count(), 20);
    Hands().MoveTo(20);
    Wait(0.5);
    // The notch of 1 goes first and must leave the 20 hands as they are; only the notch of -1 may
    // bring more.
    for (const float notches : {1, -1}) {
        Hands().WheelTurned.Raise({.kind = engine::Gesture::Kind::Wheel, .move = {0, notches}});
        Wait(1);
        EXPECT_EQ(Hands().Count() > 20, notches < 0);
    }
}

TEST_F(HistoryTest, GamesThatNeverCameAreAskedForAgain) {
    Scenario("reply Game_History_Depth_1 never");
    Open();
    // The reply is held back, so the list can fill only once _btnRetry has been pressed.
    Wait(11);
    Do("try btn_OneType\nwait 1");
    Press("_btnRetry");
    Wait(1);
    EXPECT_GT(Games().Count(), 0);
}

TEST_F(HistoryTest, ABrokenHandSaysSoAndTheOthersShow) {
    sandbox::PlayedGame& game = sandbox::EarlierGames(Player()).front();
    game.loses_a_log = true;
    Open();
    Press("item_handhistory_0");
    Wait(1);
    EXPECT_TRUE(Sees("item_handhistory_summary0/_textNoHand"));
    EXPECT_TRUE(Sees("item_handhistory_summary1/_handCard"));
    EXPECT_FALSE(Sees("item_handhistory_summary1/_textNoHand"));
}

TEST_F(HistoryTest, SwipesPassOverAHiddenTabAndStopAtTheEnds) {
    app::GameConfig::Current().isShowAOF = false;
    Open();
    const auto tab = [&] {
        const auto group = Popup().GetBelow<engine::ToggleGroup>();
        return group->Selected()->GetObject().SiblingIndex();
    };
    std::vector<int> visited;
    // The first swipe pulls back at tab 0 and stays there. The next five give 1, 2, 3, 5 and 6,
    // passing the hidden tab 4. One more stays at 6, and the last move, 5, is too short to count.
    for (const float way : {50, -50, -50, -50, -50, -50, -50, 5}) {
        Swipe(way);
        visited.push_back(int(tab()));
    }
    EXPECT_EQ(visited, std::vector({0, 1, 2, 3, 5, 6, 6, 6}));
}

// The first Escape may close only the list of days, and the second closes the page.
TEST_F(HistoryTest, TheBackKeyClosesTheListOfDaysBeforeThePage) {
    Open();
    Press("_btnDate");
    Do("key Escape\nwait 1");
    EXPECT_TRUE(Sees("_btnDate") && !Sees("_goDate"));
    Do("key Escape\nwait 1");
    EXPECT_FALSE(Sees("_btnDate"));
}

TEST_F(HistoryTest, WhatAGameBrought) {
    using enum packets::_e_currency;
    // Gold amounts are in hundredths, so a prize of 500 shows as 5 and bounties of 300 bring the
    // total to 8. The poker chip game adds its jackpot prize undivided: -500 + 200 = -300.
    const std::tuple<GameRecord, const char*, const char*> kCases[] = {
        {{.game_type = 101, .winloss = 99, .currency = gold}, "0", ""},
        {{.game_type = 102, .winloss = -99, .currency = gold}, "-", ""},
        {{.game_type = 103, .winloss = -500, .currency = poker_chip, .bad_beat_jackpot_prize = 200},
         "-300",
         ""},
        {{.game_type = 2, .winloss = 700, .str_info = "Ticket", .currency = ticket}, "Ticket + 7 gold", ""},
        {{.game_type = 2, .currency = gold, .bounty_winloss = 300, .is_bounty_tour = true},
         "3",
         "Prize 0 + bounties 3"},
        {{.game_type = 2, .winloss = 500, .currency = gold, .bounty_winloss = 300, .is_bounty_tour = true},
         "8",
         "Prize 5 + bounties 3"},
    };
    for (const auto& [game, text, bounty] : kCases) {
        EXPECT_EQ(ResultOf(game).text, text);
        EXPECT_EQ(ResultOf(game).bounty, bounty);
    }
}

}  // namespace
}  // namespace handhistory
