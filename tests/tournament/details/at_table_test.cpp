// The information behind a table's ranking button, on a phone and in a PC window. Most tables here are a ring
// game's, told that they belong to one of the sandbox's tournaments.
#include "app/text/server_time.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/tournament/lists.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/screen/game_table.h"
#include "table/screen/table_lookups.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/tournament/details/details_fixture.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using namespace packets;
using table::TableCommonFuction::GetGameTable;
using TourType = tour::_e_tour_type;
using Kind = sandbox::Schedule::Kind;
using Streams = std::vector<std::string>;

// Runs in the process that has the table.
void BecomeTournamentTable(int32 number, int32 table_number, int type) {
    // Needs an open table, whose info and screen are changed in place. Level 3 and its 600 seconds
    // go both into the table's info and into the TournamentManager, so that the two agree.
    table::TableInfo& table = *table::TableInfoManager::Instance()->GetTableInfo();
    table.mTourIndex = number;
    table.mTourType = TourType(type);
    table.mNumber = uint32(table_number);
    table.mTourCurrLevel = 3;
    table.mTourCurrBlindsTime = 600;
    TournamentManager::Instance()->SetTournamentInfo(
        {{.tournamentID = number,
          .type = TourType(type),
          .currentLevel = 3,
          .currentBlindsTime = 600,
          .smallBlind = 100,
          .bigBlind = 200,
          .nextSmallBlind = 150,
          .nextBigBlind = 300,
          .blindCountingStartTime = engine::TicksSinceYear1(app::GetCurrentUTCTime())}});
    GetGameTable(table.mGCKey)->GetObject().GetBelow<table::TounamentRankingButton>(true)->Show(true, false);
}

// Runs each test below once on a phone and once with a PC window, where the table lives in a
// process of its own.
class DetailsAtTable : public testing::TestWithParam<harness::Device>, public harness::Playthrough {
protected:
    DetailsAtTable()
        : Playthrough(GetParam() == harness::Device::kPc ? "details-pc" : "details-phone", 1, GetParam()) {}

    // Leaves the test at an open table with the scenario's features off. Open relies on this, as
    // it converts that table and doesn't enter another.
    void SetUp() override {
        EnterLobby();
        Scenario("features off");
        Do(IsPc() ? "press _btnTableList_holdem\npress _btn_enterGroup\nwindow 1" : "press enterGameButton",
           "entering", 30);
        Do("expect widget _btnEmptyState\nwait 2", "entering", 30);
    }
    void Open(const sandbox::Tournament& game, TourType type) {
        // A single-table tournament has its own table number in the sandbox; for a larger one,
        // table 1 stands for the player's.
        const int32 table = game.terms.IsSingleTable() ? sandbox::TableNumberOf(game) : 1;
        if (IsPc()) {
            // On a PC the lobby's record of the table process and the table's own info are
            // separate, so both must be told.
            const auto record = pc::PCLobbyNetworkManager::Instance()->records.GetTableProcessList().front();
            record->_tournamentID = game.number;
            record->_tableNo = uint32(table);
            // The lambda runs in the window's process, where a captured variable of this one would
            // mean nothing. That is why it captures nothing and gets plain numbers.
            Window(1)->Ask([](int32 n, int32 t, int y) { BecomeTournamentTable(n, t, y); }, game.number,
                           table, int(type));
        } else {
            BecomeTournamentTable(game.number, table, int(type));
        }
        Do("press btn_ranking\nwait 1");
    }
    sandbox::Tournament& Truth(int32 number) { return *sandbox::Schedule::Of(Sandbox()).Find(number); }
    Streams Subscribed() { return sandbox::Views::StillOpen(Sandbox()); }
    template <class Request>
    int TimesAsked() {
        // Counts from the start of the test and not from the last popup, so expectations further
        // down a test include the earlier requests.
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
};

TEST_P(DetailsAtTable, ATournamentsFivePages) {
    Open(Truth(9004), TourType::mtt_game);
    Do("expect in _textTitle Deep Stack\nexpect in _textLRTime 00:44:\nexpect in _textAverageStack BB)\n"
       "expect in _textLevel 3");
    EXPECT_EQ(Subscribed(), Streams{"MTT_InGame_Change_INFO 9004"});
    Shot("01-standing");
    // The tab, the name of its rows, and how many streams are open while it shows. The blinds page
    // needs none beyond the tournament's own; the other three add one.
    const std::tuple<std::string, std::string, size_t> pages[] = {
        {"entrants", "Entry", 2}, {"prizes", "Prize", 2}, {"blinds", "Blind", 1}, {"tables", "Table", 2}};
    for (const auto& [tab, row, streams] : pages) {
        Do("press tab_" + tab + "\nexpect widget Item_mtt_InfoPopup_" + row + "_0\nwait 3");
        EXPECT_EQ(Subscribed().size(), streams) << tab;
        Shot("02-" + tab);
    }
    Do("press Item_mtt_InfoPopup_Table_1\nexpect widget Item_PlayerInfo_Table_0\npress btn_closeInfo\nwait "
       "1");
    // Closing the popup must end the streams of all pages it has shown.
    EXPECT_EQ(Subscribed(), Streams{});
    // Going through five pages has asked for the info and the ranking once each; the pages share
    // what was received.
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Info_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Ranking_REQ>(), 1);

    // The table uses the same popup again, for a ranking that fits into one window.
    Scenario("tournament 9007 starts 1");
    Wait(3);
    Open(Truth(9007), TourType::mtt_game);
    Do("expect in _textTitle Hyper Dash\nexpect widget _textMyPosition");
    EXPECT_EQ(Subscribed(), Streams{"MTT_InGame_Change_INFO 9007"});
    // Still the one request from the first tournament: opening the popup anew doesn't ask for the
    // tables before their tab is pressed.
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Tables_REQ>(), 1);
    Do("press tab_entrants\nwait 10");
    // One from the first tournament and one from this. Ten seconds on the page bring no further
    // request, since the whole ranking came with the first.
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Ranking_REQ>(), 2);
}

TEST_P(DetailsAtTable, ALostRequestIsRepeatedAndARefusedOneIsNot) {
    Scenario("reply MTT_InGame_Info never");
    Open(Truth(9004), TourType::mtt_game);
    Do("expect in _textTitle Deep Stack\nwait 3\npress btn_closeInfo\nwait 1", "script", 15);
    // The first request got no answer, and the second one filled the title.
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Info_REQ>(), 2);

    Scenario("reply MTT_InGame_Info always code -1");
    Open(Truth(9004), TourType::mtt_game);
    Wait(5);
    // Two from before and one that was refused. The five seconds leave time for a repetition,
    // which must not come.
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Info_REQ>(), 3);
}

TEST_P(DetailsAtTable, SitAndGoAndPickAndGoUseTheirOwnPackets) {
    // The prefix is that of the streams' names, so the loop shows that neither kind subscribes to
    // the other's packets.
    const std::tuple<Kind, TourType, std::string> twins[] = {{Kind::SitAndGo, TourType::sng_game, "SNG"},
                                                             {Kind::PickAndGo, TourType::png_game, "PNG"}};
    for (const auto& [kind, type, prefix] : twins) {
        const sandbox::Tournament& game = RunningGame(Sandbox(), kind);
        const std::string of_game = "_Change_INFO " + std::to_string(game.number);
        Open(game, type);
        Do("expect in _textTitle " + game.terms.name +
           "\nexpect in _textPlayTime @common_progresstime\nexpect widget _textPrize");
        // Sorted, as the order of subscribing doesn't matter; the expected names must stand in
        // alphabetical order for this.
        EXPECT_EQ(Sorted(Subscribed()), (Streams{prefix + "_Detail" + of_game, prefix + "_Prize" + of_game}));
        EXPECT_EQ(Sees("_obj_AnteGroup"), kind == Kind::SitAndGo);
        Shot("03-" + prefix);
        Do("press tab_entrants\nexpect in Item_mtt_InfoPopup_Entry_0 BB)\nwait 1");
        // The entrants add a third stream to those for the detail and the prizes.
        EXPECT_EQ(Subscribed().size(), 3u);
        Shot("04-" + prefix);
        Do("press tab_blinds\nexpect widget Item_mtt_InfoPopup_Blind_2\nwait 1");
        Shot("05-" + prefix);
        Do("press btn_closeInfo\nwait 1");
        // Must hold before the next kind is opened, or its list of streams would contain
        // leftovers.
        EXPECT_EQ(Subscribed(), Streams{});
    }
}

TEST_P(DetailsAtTable, ThePrizesOfAFirstDayLeadToTheFinal) {
    Open(Truth(9019), TourType::mtt_game);
    Do("press tab_prizes\nwait 1\npress _goTargetTourny\nwait 1");
    // Looks in the test's own process, which on a PC is the lobby's. The link pressed in the
    // table's window must therefore have reached the lobby.
    const auto shown = ui::PopupManager::Instance()->Find<MTT_InfoPopup>();
    ASSERT_TRUE(shown) << "on a PC, in the lobby";
    EXPECT_EQ(shown->Pane().TournamentID(), 9020);
    // A phone has no second process to hand the reply to, so its part ends here.
    if (!IsPc()) return;

    // Handed to the window, it shows what the entry says, and asks for nothing that can't come.
    P_MTT_Tour_Struct_Info_RES reply;
    // Built by hand from the sandbox's own row for the final, and then sent to the table's process
    // under that table's key.
    reply.tour_no = 9020;
    reply.list_info = sandbox::GeneralRow(Truth(9020), Player());
    const auto lobby = pc::PCLobbyNetworkManager::Instance();
    lobby->SendClient(lobby->records.GetTableProcessList().front()->_tableGCKey, reply);
    const Streams before = Subscribed();
    Do("window 1\nexpect in btn_regist @multiday_mtt_btn_invitational\nexpect in _textTime :\nwait 1");
    // The same streams as before the window showed the final, so showing it subscribed to nothing.
    EXPECT_EQ(Subscribed(), before);
    Shot("06-final-day");
    Do("press btn_regist\nexpect no widget btn_regist", "closing", 1);
}

// The names go by position: index 0 is the phone. A change in the order of the values must be made
// in the names too.
INSTANTIATE_TEST_SUITE_P(On, DetailsAtTable, testing::Values(harness::Device::kPhone, harness::Device::kPc),
                         [](const auto& info) { return info.index == 0 ? "Phone" : "Pc"; });

using DetailsAtATournamentTable = InfoPopupTest;

TEST_F(DetailsAtATournamentTable, TwoWatchedTablesShareTheirStreams) {
    Open(kBounty);
    Do("press btn_regist\nexpect widget btn_ranking\nwait 2");
    EXPECT_FALSE(Popup());
    Do("press btn_ranking\nwait 1\npress tab_tables\nwait 1\npress Item_mtt_InfoPopup_Table_2\nwait 1\n"
       "press _btn_enter\nwait 4");
    // Entering table 2 from the popup has opened a second table beside the first, both of the same
    // tournament.
    ASSERT_EQ(table::TableInfoManager::Instance()->GetTableCount(), 2);
    const Streams of_the_first = Subscribed();
    EXPECT_EQ(of_the_first.size(), 2u);
    // The back key closes the sheet and not the page under it.
    Do("press btn_ranking\nwait 1\npress tab_tables\nwait 1\npress Item_mtt_InfoPopup_Table_2\nwait 1\n"
       "key Escape\nwait 1\npress tab_tables\nwait 1\npress btn_closeInfo\nwait 1");
    // The second popup used the same tournament's streams. Closing it must not end them for the
    // first table.
    EXPECT_EQ(Subscribed(), of_the_first);
}

TEST_F(DetailsAtATournamentTable, TheLevelIsCountedFromItsMiddleAndRisesWithoutTheLobby) {
    Truth(kBounty);  // the schedule begins, and with it a level of ten minutes
    Wait(130);
    Open(kBounty);
    Do("press btn_regist\nexpect widget btn_ranking\nwait 2\npress btn_ranking\nwait 1");
    // Of 600 seconds, 130 and the few of the script are gone: about 467 are left, or 7:47. A level
    // counted from the opening would show 9 minutes.
    EXPECT_EQ(TextOf("_textLeftTime").substr(0, 4), "07 :");

    // Ends the lobby's stream of changes, so the new level below can only come from the table's
    // notification.
    sandbox::Views::EndAll<P_MTT_InGame_Change_INFO>(Player());
    Wait(0.5);
    P_TGM_Level_NOTI next;
    next._levelInfo = {._curLevel = 20, ._curSB = 400, ._curBB = 800, ._curInterval = 90};
    const int64 key = table::TableInfoManager::Instance()->GetGCKeyByTourNumber(kBounty);
    // Hands the notification to the manager directly, with the key that ties it to the open table
    // of this tournament.
    TournamentManager::Instance()->AddTournamentInfo(kBounty, key, next);
    Wait(0.5);
    EXPECT_EQ(TextOf("_textLevel"), "Level 20");
    EXPECT_EQ(TextOf("_textCurrentBlinds"), "400 / 800");
}

using DetailsInAWindow = InfoPopupTest;

TEST_F(DetailsInAWindow, BothAreFilledByTheLobbysMessage) {
    // The window is shown first and filled by the message after it; the title proves that the
    // message arrived.
    ui::ShowTournamentInfoSeperatePopup();
    SetTournamentInfoPopup({{._tournamentIndex = kLate}});
    Do("expect in _textTitle Deep Stack\npress btn_closeInfo\nwait 1");

    const sandbox::Tournament& game = RunningGame(Sandbox(), Kind::PickAndGo);
    ui::ShowSitAndGoInfoSeperatePopup();
    // Unlike the call above, this one also names the table and the type, since the same window
    // serves both Sit and Go and Pick and Go.
    SetSitAndGoInfoPopup({{._tournamentIndex = game.number,
                           ._tableNumber = sandbox::TableNumberOf(game),
                           ._tourType = TourType::png_game}});
    Do("expect in _textTitle " + game.terms.name + "\npress btn_closeInfo\nwait 1");
    // Checked once for both windows: neither may leave a stream behind.
    EXPECT_EQ(Subscribed(), Streams{});
}

}  // namespace
}  // namespace tournament
