// The two information popups that lists open.
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/session/network_manager.h"
#include "tests/tournament/details/details_fixture.h"
#include "tournament/details/single_table/tournament_sng_information_popup.h"
#include "tournament/details/tournament/tournament_information_popup.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using namespace packets;
using app::SignalManager;

// Opens the two details popups from list rows that are built out of the sandbox's own tournaments,
// so that what the client shows can be compared with Truth(). Show leads to the tournament popup
// and ShowSitAndGo to the other; both wait before they return, since the tests read widgets and
// streams right afterwards.
class DetailsInLobby : public InfoPopupTest {
protected:
    // Each call builds a new row from the schedule as it is at that moment. A test may therefore
    // falsify its row to play an old list without changing what the server knows.
    std::shared_ptr<_s_list_info> Row(int32 number) {
        return std::make_shared<_s_list_info>(sandbox::GeneralRow(Truth(number), Player()));
    }
    void Show(int32 number, Panel panel = Panel::Info) {
        ui::ShowMTTInformationPopup(ui::TournamentEntry(Row(number)), panel);
        Wait(1.2);
    }
    engine::Ref<Tournament_InformationPopup> Shown() {
        return ui::PopupManager::Instance()->Find<Tournament_InformationPopup>();
    }
    // Which game is running isn't fixed, so the number is returned for the caller to build the
    // expected stream names and to look up Truth().
    int32 ShowSitAndGo() {
        const int32 number = RunningGame(Sandbox(), sandbox::Schedule::Kind::SitAndGo).number;
        ui::ShowSNGInformationPopup(ui::TournamentEntry(Row(number)));
        Wait(1);
        return number;
    }
};

TEST_F(DetailsInLobby, OnlyTheShownPageIsSubscribedAndEachAsksOnce) {
    Show(kBounty);
    EXPECT_EQ(Subscribed(), Streams{"MTT_Detail_Change_INFO 9005"});
    EXPECT_EQ(TextOf("_textTitle"), "9005 - Bounty Hunter");
    EXPECT_EQ(TextOf("_textBuyIn"), "22K");
    Shot("01-info");
    // Each entry is the complete list of open streams after the turn. The detail stream of the
    // first page is missing from all four, so leaving that page must close it, and the blinds page
    // opens none.
    const std::pair<const char*, Streams> pages[] = {{"blinds", {}},
                                                     {"entrants", {"MTT_InGame_Ranking_Change_INFO 9005"}},
                                                     {"prizes", {"MTT_Prize_Change_INFO 9005"}},
                                                     {"tables", {"MTT_InGame_Tables_Change_INFO 9005"}}};
    for (const auto& [tab, streams] : pages) {
        Turn(tab);
        // Long enough for a page that asks repeatedly to be caught by the counts after the loop.
        Wait(4);
        EXPECT_EQ(Subscribed(), streams) << tab;
        EXPECT_GT(List().Count(), 0) << tab;
    }
    EXPECT_EQ(TimesAsked<P_MTT_Detail_Info_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Ranking_REQ>(), 1);
    // The popup is closed from within a table's player list; the streams of that list and of the
    // page below must both end.
    Do("press Item_mtt_InfoPopup_Table_0\nexpect widget Item_PlayerInfo_Table_0\npress btn_closeInfo\nwait "
       "1");
    EXPECT_EQ(Subscribed(), Streams{});
}

// The list may be old. Meanwhile the start was moved, and somebody has left.
TEST_F(DetailsInLobby, TheQuestionKnowsWhatTheServerHasSaidSince) {
    // The row is made to claim a start one day earlier (86,400 s) and a full field. Registration
    // judged by the row would be refused; the confirmation appears because the popup goes by the
    // detail that it received after opening.
    const auto row = Row(kOpen);
    row->time_start -= 86'400;
    row->reg_players = row->max_players;
    ui::ShowMTTInformationPopup(ui::TournamentEntry(row), Panel::Info);
    Do("wait 1\npress btn_regist\nexpect widget _goOKButton");
}

TEST_F(DetailsInLobby, EachStateHasItsButtonAndItsClock) {
    // The clock texts are given without their seconds, as these run on while the popup loads.
    const std::tuple<int32, State, const char*, const char*> cases[] = {
        {kAnnounced, State::Announced, "Starts in", "(Registration opens : "},
        {kOpen, State::Register, "Starts in", "/"},
        {kFinalDay, State::Invitational, "Starts in", "/"},
        {kLate, State::Late_Reg, "Time played", "(Entry closes in 00:44:"},
        {kBounty, State::Observe, "Time played", "(Late entry has closed)"},
        {9018, State::Pause, "Ended", ""},
        {kOver, State::Finish, "Ended", ""}};
    for (const auto& [number, state, caption, note] : cases) {
        Show(number);
        EXPECT_EQ(Shown()->TournyState(), state) << number;
        EXPECT_EQ(TextOf("_textPrefixTime"), caption) << number;
        // The note is searched for as a part of the text. An empty note is found in any text, so
        // the two ended cases check nothing here.
        EXPECT_NE(TextOf("_textSuffixTime").find(note), std::string::npos) << TextOf("_textSuffixTime");
        // No popup is closed between the cases, so a single stream also shows that the former
        // tournament's has ended.
        EXPECT_EQ(Subscribed(), Streams{"MTT_Detail_Change_INFO " + std::to_string(number)});
        Shot("state-" + std::to_string(number));
    }
    // The popup still shows the last case, the finished tournament, where the button just closes
    // it.
    Do("press btn_regist\nwait 1");
    EXPECT_FALSE(Shown());
}

TEST_F(DetailsInLobby, RegistersAndCancelsInEitherCurrency) {
    // The two tournaments differ in what they are paid with; ForPokerChips() picks the currency
    // whose balance is followed.
    for (const int32 number : {kTurbo, 9015}) {
        const Currency& money = CurrencyOf(Truth(number).terms.ForPokerChips());
        const int64 before = money.Balance();
        Show(number);
        Do("press btn_regist\npress _goOKButton\npress _btnDone\nwait 1");
        EXPECT_TRUE(Truth(number).LastEntryOf(Player())) << number;
        EXPECT_EQ(money.Balance(), before - Row(number)->buyin - Row(number)->fee);
        Show(number);
        // What was paid is the buy-in plus the fee, and the popup shows that sum as one amount.
        EXPECT_EQ(TextOf("_textBuyIn"), money.Text(before - money.Balance()));
        EXPECT_EQ(Shown()->TournyState(), State::Unregister);
        Do("press btn_regist\npress _btnUnregister\npress _btnDone\nwait 1");
        EXPECT_FALSE(Truth(number).LastEntryOf(Player())) << number;
        // The fee comes back along with the buy-in, so the balance is exactly the first one again.
        EXPECT_EQ(money.Balance(), before);
    }
    EXPECT_EQ(Subscribed(), Streams{});
}

TEST_F(DetailsInLobby, LateRegistrationCountsWholeDaysAndEndsByTheClock) {
    Show(kLate);
    P_MTT_Detail_Info_RES reply;
    reply.tour_no = kLate;
    // Late entry is counted from the start. Begun 60 s ago with 25 * 3600 + 270 s allowed, it has
    // 90,210 s left, which is 25:03:30. The hours must run past 24 instead of losing a day, and
    // the 30 s leave room for a slow run.
    reply.detailData = {.time_start = int32(Truth(kLate).now()) - 60,
                        .lr_type = tour::_e_lr_state::time,
                        .lr_time = 25 * 3600 + 270};
    reply.detail_updateData = {.Blinds_up = 90, .state = tour::_e_state::play};
    // The reply is handed to the client's own signal, past the server, because no tournament of
    // the schedule has these values.
    SignalManager::Instance()->EmitGetTournamentDetailUpdate(reply);
    EXPECT_TRUE(TextOf("_textSuffixTime").starts_with("(Entry closes in 25:03:"))
        << TextOf("_textSuffixTime");
    EXPECT_EQ(TextOf("_textBlindUp"), "Every 1 min 30 s");
    EXPECT_TRUE(Sees("_textBuyInFreeroll"));

    // Now 63 - 60 = 3 s are left. After a wait of 4 s the state has to change by the popup's
    // clock, as no further message announces it.
    reply.detailData.lr_time = 63;
    SignalManager::Instance()->EmitGetTournamentDetailUpdate(reply);
    EXPECT_EQ(Shown()->TournyState(), State::Late_Reg);
    Wait(4);
    EXPECT_EQ(Shown()->TournyState(), State::Observe);
}

TEST_F(DetailsInLobby, TheButtonAndATablesPlayersLeadToTheTable) {
    // The question for the table stays open, so the client doesn't move on to a table and the
    // lobby can still be examined.
    Scenario("reply GS_Info never");
    // Returns a copy of what the client noted for the table at this place when it asked.
    const auto asked_for = [](int32 place) {
        return *session::NetworkManager::Instance()->tables.GetTableDataInfo(place);
    };
    Show(kBounty, Panel::Tables);
    Do("press Item_mtt_InfoPopup_Table_0\nexpect widget Item_PlayerInfo_Table_0");
    // Read before the button is pressed, because entering closes the popup and its widgets go with
    // it.
    const std::string chosen = TextOf("_textTableNumber");
    Do("press _btn_enter\nwait 1");
    EXPECT_FALSE(Shown());
    EXPECT_EQ(TimesAsked<P_GS_Info_REQ>(), 1);
    EXPECT_EQ("Table " + std::to_string(asked_for(1)._tableNumber), chosen);
    EXPECT_EQ(Subscribed(), Streams{});

    Wait(21);  // that one never comes, and isn't under way any more
    ui::PopupManager::Instance()->HideLoadingUI();
    Show(kBounty);
    // Two clicks without a frame between them. The popup has to outlive the first one for the
    // second to find it, yet the count rises just from 1 to 2.
    Shown()->OnClickRegist();
    Shown()->OnClickRegist();
    Wait(1);
    EXPECT_FALSE(Shown());
    EXPECT_EQ(TimesAsked<P_GS_Info_REQ>(), 2);
}

TEST_F(DetailsInLobby, TicketsAndTheHostsApproval) {
    // An entry that still waits for the host is put straight into the client's model; the notice
    // seen below belongs to it.
    TournamentManager::Instance()->AddRegistList({.tour_no = kOpen, .author = 1});
    Show(kOpen);
    EXPECT_EQ(TextOf("_textTicketCount"), "Usable tickets x2");
    // This ticket is for another tournament, so the count shown must stay at two.
    SignalManager::Instance()->Emit(app::ESignal::GetTicketBuyin, "result", 7, "tour_no", kTurbo);
    EXPECT_EQ(TextOf("_textTicketCount"), "Usable tickets x2");
    EXPECT_TRUE(Sees("_goNoticeBack"));

    P_Tour_Apply_INFO decision;
    decision.tour_no = kOpen;
    decision.type = tour::_e_apply::reject;
    // Sent by the server, unlike the signal above, so the decision takes the whole way through the
    // client. A rejection removes the notice and leaves the player free to register again.
    Player().Send(decision);
    Wait(1);
    EXPECT_FALSE(Sees("_goNoticeBack"));
    EXPECT_EQ(Shown()->TournyState(), State::Register);
}

TEST_F(DetailsInLobby, AClubsTournamentAsksForTheLimitFirst) {
    const auto row = Row(kTurbo);
    // A club's list has its own kind of record, filled here from the general row so that both
    // describe the same tournament.
    const _s_club_list_info entry{.si_no = row->si_no,
                                  .tour_no = kTurbo,
                                  .time = row->time_start,
                                  .buyin = row->buyin,
                                  .state = row->state};
    ui::ShowMTTInformationPopup(12, std::make_shared<const _s_club_list_info>(entry), Panel::Info);
    Wait(1);
    EXPECT_FALSE(Sees("_goReEntry"));
    Do("press btn_regist\nexpect widget _goOKButton");
    // The limit is asked for once, and the confirmation still follows.
    EXPECT_EQ(TimesAsked<P_MTT_Registration_Limit_REQ>(), 1);
}

TEST_F(DetailsInLobby, ASitAndGosThreePagesAlsoAfterACutLink) {
    const int32 number = ShowSitAndGo();
    const std::string of_game = " " + std::to_string(number);
    EXPECT_EQ(TextOf("_textTitle"), Truth(number).terms.name);
    EXPECT_EQ(TextOf("_textPrizePool"), CurrencyOf(false).Text(Truth(number).Pool()));
    EXPECT_TRUE(Sees("Item_mtt_InfoPopup_Prize_0"));
    Shot("02-sit-and-go");
    CutLink();
    // The message has to come and go again before the streams are compared; until then the link
    // may still be under repair.
    Do("expect text @reconnect_done\nexpect no text @reconnect_done", "reconnect", 30);
    // The first page holds two streams at once. They are sorted because their order after a
    // reconnect isn't what matters.
    EXPECT_EQ(Sorted(Subscribed()),
              (Streams{"SNG_Detail_Change_INFO" + of_game, "SNG_Prize_Change_INFO" + of_game}));

    Turn("entrants");
    EXPECT_EQ(Subscribed(), Streams{"SNG_Ranking_Change_INFO" + of_game});
    // There is a row for each seat, not just for the players who remain.
    EXPECT_EQ(List().Count(), Truth(number).terms.seats);
    Shot("03-sit-and-go-players");
    Turn("blinds");
    EXPECT_EQ(Subscribed(), Streams{});
    P_SNG_Blinds_RES blinds;
    blinds.tour_no = number;
    // Five records give two rows: level 0 gets none, and the three records of level 2 come down to
    // one beside level 1.
    blinds.datas = {{.level = 0}, {.level = 1}, {.level = 2, .break_time = true}, {.level = 2}, {.level = 2}};
    SignalManager::Instance()->EmitGetTournamentBlindUpdate(blinds);
    EXPECT_EQ(List().Count(), 2);
    // An empty list for another game's number would clear the page if the number weren't compared.
    blinds.tour_no = number + 1;
    blinds.datas = {};
    SignalManager::Instance()->EmitGetTournamentBlindUpdate(blinds);
    EXPECT_EQ(List().Count(), 2);
}

TEST_F(DetailsInLobby, ASitAndGosButtonAsksForItsTableOnce) {
    Scenario("reply GS_Info never");
    const int32 number = ShowSitAndGo();
    const auto popup = ui::PopupManager::Instance()->Find<Tournament_SNG_InformationPopup>();
    // One click goes through the widget and one straight to the handler, yet a single question may
    // leave.
    Press("btn_regist");
    popup->OnClickRegist();
    Wait(1);
    EXPECT_EQ(TimesAsked<P_GS_Info_REQ>(), 1);
    EXPECT_EQ(session::NetworkManager::Instance()->tables.GetTableDataInfo(1)->_tournamentNumber, number);
    // The reference was taken before the clicks and would be empty had the popup been destroyed.
    // The tournament popup does close at this point, so here the test must close it itself to see
    // the streams end.
    ASSERT_TRUE(popup) << "in the lobby it stays";
    popup->ClosePopup();
    Wait(1);
    EXPECT_EQ(Subscribed(), Streams{});
}

}  // namespace
}  // namespace tournament
