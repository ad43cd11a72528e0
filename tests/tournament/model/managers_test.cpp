/*
 * Runs the tournament and spin-and-go managers in a client that plays against a sandbox server,
 * and checks what they store, what they show and how often they buy. A test typically scripts the
 * server with Scenario, calls a manager, lets time pass with Wait or Until, and counts the
 * requests that the sandbox received. Much of it is about money: playing again goes through a
 * price or ticket check to a buy-in, and a lost link or a missing reply on that way must not cost
 * the player a second game. The last fixture checks that a table's own window follows the lobby's
 * managers.
 */
#include <gmock/gmock.h>

#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "engine/store/preferences.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/user.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using namespace packets;
using testing::ElementsAre;

class ManagersTest : public harness::PlayTest {
protected:
    ManagersTest() { EnterLobby(); }

    static TournamentManager& Model() { return *TournamentManager::Instance(); }
    static SpinAndGoManager& Spins() { return *SpinAndGoManager::Instance(); }
    // The count is a running total for one packet type and doesn't start again after a step, so a
    // test with several purchases has to carry its expected number along.
    template <class Request>
    int Asked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    // Reads the sandbox's player, not the client's AccountManager. A test below lowers the
    // client's gold and still expects this amount unchanged.
    int64 Gold() { return Player().Has(_e_currency::gold).amount; }
    // Finds the option whose buy-in equals the value of the pick-and-go ticket, so that the same
    // game can be paid with gold or with that ticket. The sandbox has to offer such an option, as
    // the search result is used directly.
    int32 OptionOfTheTicket() {
        // The overload with two arguments requests the list; the one without arguments, used
        // below, reads what has arrived. The wait between them gives the reply its time.
        Spins().GetSpinAndGoList({}, {});
        Wait(0.5);
        const int64 value = sandbox::TicketKindOf(sandbox::kPickAndGoTicket)->value;
        return std::ranges::find(Spins().GetSpinAndGoList(), value, &_s_png_data::buyin)->png_option_no;
    }
};

TEST_F(ManagersTest, EntriesAreCountedThroughBustsAndCancellationsAndEndWithTheLink) {
    // The server's push alone registers the player: tournament 5, table 7, second entry.
    Scenario(
        R"(push CONN_TourList_INFO {"lists":[{"tour_no":5,"table_no":7,"last_entry_no":2,"re_entry_cnt":2}]})");
    Wait(0.5);
    EXPECT_TRUE(session::Registrations->IsRegistered(5));
    // After this update he is still on record for 5 but no longer plays, and may enter again.
    Model().UpdateRegistList(5, 2, 2, true);
    EXPECT_TRUE(!Model().IsPlayingTournament(5) && Model().IsPossibleReEntry(5));

    // A third entry makes him a player again. The table number 7 from the push has to survive it.
    Model().AddRegistList(5, 0, false, 3, 0);
    EXPECT_TRUE(Model().IsPlayingTournament(5) && !Model().IsPossibleReEntry(5));
    EXPECT_EQ(Model().GetRegistInfo(5)->table_no, 7);
    // Cancelling takes back one entry and not the whole registration: the last entry number falls
    // from 3 to 2, and 5 stays in the list.
    Model().RemoveRegistList(5);
    EXPECT_EQ(Model().GetRegistInfo(5)->last_entry_no, 2);

    // Tournament 6 has no earlier entry to fall back to, so the same cancellation removes it
    // altogether and leaves 5 as the single number in the list.
    Model().AddRegistList(6, 0, true, 0, 0);
    EXPECT_FALSE(Model().IsReEntryTournament(6));
    Model().RemoveRegistList(6);
    EXPECT_THAT(Model().GetRegistTourNoList(), ElementsAre(5));

    CutLink();
    Wait(0.5);
    EXPECT_FALSE(Model().IsRegistTournament(5));
}

TEST_F(ManagersTest, TicketsPayByValueOrByName) {
    // The counts are powers of two, so a sum tells exactly which tickets were counted: 10 can only
    // be 2 + 8, the first and the third.
    const TournamentManager::Tickets tickets{
        {._ticket_cnt = 2, ._ticket_buyin_value = 500},
        {._ticket_cnt = 4, ._ticket_buyin_value = 500, ._ticket_use = 1},
        {._ticket_cnt = 8, ._ticket_buyin = 4, ._ticket_buyin_value = 500},
        {._ticket_name = "Pub", ._ticket_cnt = 16, ._ticket_buyin = 3, ._ticket_use = 1},
        {._ticket_name = "Pub", ._ticket_cnt = 32},
        {._ticket_cnt = 64,
         ._ticket_buyin_value = 500,
         ._currency = packets::_e_currency::poker_chip_ticket}};
    // The signal hands the tickets to the model. The overload without a list counts these, the
    // other one counts the list that it is given.
    app::SignalManager::Instance()->EmitUpdateTicket(tickets);
    EXPECT_EQ(Model().AbleTicketCount(500, false, "", false), 10);
    // With a list passed in, the ticket whose _ticket_buyin is 4 drops out, so 2 remains of the 10
    // above.
    EXPECT_EQ(Model().AbleTicketCount(500, tickets, false, "", false), 2);
    // By name it is the "Pub" ticket with _ticket_use set that counts, although it has no value of
    // 500. The other "Pub" ticket, which would make it 48, doesn't.
    EXPECT_EQ(Model().AbleTicketCount(500, true, "Pub", false), 16);
    EXPECT_EQ(Model().AbleTicketCount(0, false, "", false), 0);
    // The last argument switches to poker chip tickets. They are left out of the sums above, and
    // here nothing else is counted.
    EXPECT_EQ(Model().AbleTicketCount(500, false, "", true), 64);
    EXPECT_EQ(Model().AbleTicketCount(500, tickets, false, "", true), 64);
}

TEST_F(ManagersTest, TicketsAreNamedInThePlayersLanguageAtOnce) {
    TournamentManager::REQ_TicketList();
    Wait(0.5);
    const std::string name = Model().TicketList().at(0)._ticket_name;
    // The test doesn't request the tickets again, so the new name has to come from the change of
    // language itself.
    Do("language JP");
    Wait(0.5);
    EXPECT_NE(Model().TicketList().at(0)._ticket_name, name);
}

TEST_F(ManagersTest, LiveEventsRunFromStartToEndAndStaySeen) {
    const int64 now = engine::UnixSeconds(app::GetCurrentUTCTime());
    // Start and end touch the present second on purpose. Event 10 ends now and is over, event 11
    // starts now and runs, and event 20 starts one second later and doesn't run yet.
    Model().SetLiveEventList({{1, 10, now - 9, now}, {1, 11, now, now + 9}, {2, 20, now + 1, now + 9}});
    EXPECT_EQ(Model().GetExistLeaderBoardEventNo(), 11);
    EXPECT_FALSE(Model().IsExistLiveEvent() || Model().IsExistRakeRace());

    // 19 was seen in an earlier session. Showing the list has to add to the stored numbers and not
    // replace them, or 19 would count as new again.
    engine::StoredPreferences().SetText("LiveSeenList", R"({"_list":[19]})");
    Model().ShowLiveNewInvenList();
    // 20 is seen although it hasn't begun, so {19, 20} holds nothing new, while 21 makes the
    // second list new.
    EXPECT_FALSE(Model().CheckLiveNewInventList({19, 20}));
    EXPECT_TRUE(Model().CheckLiveNewInventList({20, 21}));
}

TEST_F(ManagersTest, NamesAndPointsAreCutAsTheyAreShown) {
    using enum TournamentInfo::MTT_BG_TYPE;
    // PC_INFO takes the third part between commas. The empty second part keeps its place: if it
    // were skipped, "d" would be the third. A text with too few parts gives an empty name.
    EXPECT_EQ(Model().Get_MTT_BGFileName_ByType("a,,c,d", PC_INFO), "c");
    EXPECT_EQ(Model().Get_MTT_BGFileName_ByType("a,,c", MOB_INFO), "");
    EXPECT_EQ(Model().Get_MTT_BGFileName_ByType("a,b", PC_INFO), "");
    // Points are kept in hundredths: 305 is 3.05 and 340 is 3.4 without the last zero. The sign
    // survives below one whole point, and thousands are grouped.
    for (const auto& [points, text] :
         {std::pair{300, "3"}, {340, "3.4"}, {305, "3.05"}, {-50, "-0.5"}, {123'456'700, "1,234,567"}})
        EXPECT_EQ(Spins().DisplayRankingPoint(points), text);
}

TEST_F(ManagersTest, AReEntryWithoutAFreePlaceBuysNothing) {
    // Reserves places 1 to 4, so that the re-entry finds none free and must not send a
    // registration that would cost him money.
    for (int place = 1; place <= 4; ++place) table::TableInfoManager::Instance()->AddReserveTableIndex(place);
    Model().ReserveReEntryInfo(1, _e_si_no::HO_TOURNEY, 9004, 0, false, 1);
    Wait(2);
    EXPECT_EQ(Asked<P_MTT_Registration_REQ>(), 0);

    table::TableInfoManager::Instance()->ClearReserveTableIndex();
    // With the places free again, the same re-entry is asked for twice in a row and has to go out
    // once. It is counted by the poker chip packet, not by the one checked above.
    for (int twice = 0; twice < 2; ++twice)
        Model().ReserveReEntryInfo(1, _e_si_no::OM_TOURNEY_SECOND, 9016, 0, false, 1);
    Wait(2);
    EXPECT_EQ(Asked<P_MTT_Registration_Poker_Chip_REQ>(), 1);
    EXPECT_TRUE(Model().IsPlayingTournament(9016));
}

TEST_F(ManagersTest, AllWhoAskForTheOptionsHearOnceAndASilentErrorIsNoAnswer) {
    int heard = 0;
    const auto ask = [&] {
        // Counts non-empty lists only, so a call with an empty list after an error would not show
        // in the number.
        Spins().GetSpinAndGoList(&Model(), [&](const auto& list) { heard += !list.empty(); });
    };
    // The reply carries an error code and a list. The code has to win: option 77 must not be
    // stored.
    Scenario(R"(reply PNG_Lists_Start code -2204 {"list_data":[{"png_option_no":77}]})");
    ask();
    Wait(0.5);
    EXPECT_TRUE(Spins().GetSpinAndGoList().empty());

    // The second call comes while the first request may still be out, and both callbacks have to
    // be served. A third call from the failed attempt would make it 3.
    ask(), ask();
    Wait(0.5);
    EXPECT_EQ(heard, 2);
    const int requests = Asked<P_PNG_Lists_Start_REQ>();
    // No wait follows, so the callback has to run within the call, from the stored list.
    ask();
    EXPECT_EQ(heard, 3);
    // A change of language makes the stored list stale. One more request in total also proves that
    // the call before it sent none.
    Do("language KO");
    ask();
    Wait(0.5);
    EXPECT_EQ(Asked<P_PNG_Lists_Start_REQ>(), requests + 1);
}

// The link is lost behind the order, and the login leads to the game. Until then nobody buys a second one.
TEST_F(ManagersTest, ABuyInThatIsUnderWayIsNotOfferedAgainAfterALostLink) {
    const int32 option = OptionOfTheTicket();
    ui::ShowSpinAndGoBuyinPopup(Spins().GetBuyin(option), option, false);
    Wait(1);
    // Without a reply the purchase stays under way, and the popup has to stay open until the link
    // is lost.
    Scenario("reply PNG_Buyin never");
    const auto popup = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SpinAndGoBuyin);
    Press("_goOKButton");
    Wait(0.2);
    ASSERT_FALSE(popup->IsClose());
    CutLink();
    // Short enough that the popup has to close with the loss itself and not after a new login.
    Wait(0.1);
    // The handle may be empty once the popup is gone, so it is tested before IsClose is called.
    EXPECT_TRUE(!popup || popup->IsClose());
}

// Its "yes" signs in anew, which has happened by then, and would cut the game that it leads to.
TEST_F(ManagersTest, TheQuestionAboutAGameThatNeverCallsEndsWithTheLink) {
    // The game is bought but its call to the table never comes, which in the end makes the client
    // ask the player what to do.
    Scenario("reply MTT_Tour_Enter_CMD never");
    Spins().SendBuyin(OptionOfTheTicket(), 1, false, false);
    ASSERT_TRUE(Until([&] { return Sees("btn_DualType_Right"); }, 65));
    CutLink();
    EXPECT_TRUE(Until([&] { return !Sees("btn_DualType_Right"); }, 3));
}

TEST_F(ManagersTest, PlayingAgainBuysOnceAlsoWhileAnotherTicketCheckIsOut) {
    const int32 option = OptionOfTheTicket();
    const int64 gold = Gold();
    // Holds back each answer, so the retry's ticket check starts while the first one is still
    // open.
    Scenario("reply PNG_Buyin_Ticket_Check always late 1.5");
    std::vector<int32> answers;
    Spins().CheckTicket(option, &Model(), [&](int32 tickets) { answers.push_back(tickets); });
    Spins().ReserveRetryInfo(option, false, true);
    Wait(7);
    // The first caller hears once, with the 3 tickets held before the purchase. Afterwards 2 are
    // left and the gold is untouched, so the retry paid with one ticket.
    EXPECT_THAT(answers, ElementsAre(3));
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 1);
    EXPECT_EQ(sandbox::TicketsHeld(Player(), sandbox::kPickAndGoTicket), 2);
    EXPECT_EQ(Gold(), gold);
}

TEST_F(ManagersTest, PlayingAgainAtTwoTablesBuysTwoGames) {
    const int32 option = OptionOfTheTicket();
    Spins().ReserveRetryInfo(option, false, false);
    Wait(0.5);
    // Half a second later the first retry is still on its way. The second must be kept as a game
    // of its own and not taken for a repeated press.
    Spins().ReserveRetryInfo(option, false, false);
    EXPECT_TRUE(Until([&] { return Asked<P_PNG_Buyin_REQ>() == 2; }, 30));
    Wait(20);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 2);
}

TEST_F(ManagersTest, PlayingAgainAtTwoTablesOutlivesALostLinkOrAsks) {
    const int32 option = OptionOfTheTicket();
    // Follows the running total over both passes: 1 and 2 in the first, where the second game is
    // bought after the link returns, then 3 in the second, where it stays.
    int bought = 0;
    for (const bool takes_long : {false, true}) {
        SCOPED_TRACE(takes_long);
        Spins().ReserveRetryInfo(option, false, false);
        Spins().ReserveRetryInfo(option, false, false);
        ++bought;
        ASSERT_TRUE(Until([&] { return Asked<P_PNG_Buyin_REQ>() == bought; }, 30));
        // In this pass the link doesn't come back by itself. After 35 seconds the player has to
        // press the button to try again, and by then the second game is offered in the popup
        // instead of being bought.
        if (takes_long) Scenario("link silent");
        CutLink();
        if (takes_long) Wait(35);
        Scenario("link normal");
        if (takes_long) Press("_textTry");
        if (!takes_long) ++bought;
        const ui::PopupKind& popup = ui::PopupType::SpinAndGoBuyin;
        EXPECT_TRUE(Until(
            [&] {
                return takes_long ? bool(ui::PopupManager::Instance()->GetInstantiatePopup(popup))
                                  : Asked<P_PNG_Buyin_REQ>() == bought;
            },
            60));
        // Leaves time for a purchase too many to show up.
        Wait(20);
        EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), bought);
    }
}

// Whichever button he presses next.
TEST_F(ManagersTest, APaidGameWhoseTableRefusesHimIsntSoldTwice) {
    const int32 option = OptionOfTheTicket();
    // The buy-in is accepted, but the table's connection is refused, so he has paid for a game
    // that he can't reach.
    Scenario("refuse always Connect_REQ");
    Spins().SendBuyin(option, 1, false, false);
    Do("patience 30\nexpect widget _btnTakeSeat");
    Wait(45);
    Do("until _btnTakeSeat\n  try btn_single\n  wait 0.5\nend");
    Scenario("reply Connect_REQ normal");
    // The same call as before now has to lead him to the game he already owns: the table appears,
    // and the number of buy-ins stays at 1.
    Spins().SendBuyin(option, 1, false, false);
    EXPECT_TRUE(Until([&] { return Sees("_btnMenu"); }, 20));
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 1);
}

TEST_F(ManagersTest, ALostTicketCheckBuysNothingWhenTheNextIsAnswered) {
    const int32 option = OptionOfTheTicket();
    // Without "always" this swallows a single reply, so the check further down is answered.
    Scenario("reply PNG_Buyin_Ticket_Check never");
    Spins().ReserveRetryInfo(option, false, true);
    Wait(5);
    int32 answer = 0;
    // The retry has given up by now. The answer of 3 belongs to this caller and must not be taken
    // for the retry's own, which would buy a game.
    Spins().CheckTicket(option, &Model(), [&](int32 tickets) { answer = tickets; });
    Wait(1);
    EXPECT_EQ(answer, 3);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
}

TEST_F(ManagersTest, PlayingAgainWithoutTheTicketAsksThePlayer) {
    const int32 option = OptionOfTheTicket();
    Scenario("tickets 5 0");
    // The last argument asks to pay with a ticket. When none is left, the retry must not turn to
    // gold unasked but has to show the buy-in popup.
    Spins().ReserveRetryInfo(option, false, true);
    Wait(2);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
    EXPECT_TRUE(ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SpinAndGoBuyin));
}

// The app was started anew during the game.
TEST_F(ManagersTest, PlayingAgainKnowsThePriceBeforeItAsksOrBuys) {
    const int32 option = OptionOfTheTicket();
    const int64 price = Spins().GetBuyin(option), gold = Gold();
    const auto popup = [] {
        return ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SpinAndGoBuyin);
    };
    // An emptied list stands for the new start: the retry knows the option's number but has to
    // fetch its price first.
    Spins().SetSpinAndGoList({});
    // One short of the price, so a retry that skips the comparison would be caught buying.
    app::AccountManager::Instance()->SetCurrency(_e_currency::gold, price - 1);
    Spins().ReserveRetryInfo(option, false, false);
    Wait(2);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
    ASSERT_TRUE(popup());
    EXPECT_EQ(popup()->GetParam().GetLong("buyin"), price);
    EXPECT_EQ(Gold(), gold);

    popup()->ClosePopup();
    Wait(1);
    // No option has this number. With the list fetched, the retry has to end without a popup and
    // without a purchase.
    Spins().ReserveRetryInfo(77'777, false, false);
    Wait(2);
    EXPECT_FALSE(popup()) << "it isn't offered any more";
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
}

TEST_F(ManagersTest, PlayingAgainEndsWithTheLink) {
    Spins().ReserveRetryInfo(OptionOfTheTicket(), false, false);
    EXPECT_TRUE(Spins().IsRetrying());
    // Calls the handler while the connection stays up, so a purchase could still go out if the
    // handler left the retry alive.
    Spins().OnLinkLost();
    Wait(5);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
    EXPECT_FALSE(Spins().IsRetrying());
}

// He no longer expects it, though he is the same player.
TEST_F(ManagersTest, PlayingAgainEndsInTheIntro) {
    const auto number = app::AccountManager::Instance()->userNumber;
    // The second pass loses the link once more while the intro is shown, which must not bring the
    // game back either.
    for (const bool is_lost_there : {false, true}) {
        SCOPED_TRACE(is_lost_there);
        Spins().ReserveRetryInfo(OptionOfTheTicket(), false, false);
        CutLink();
        ASSERT_TRUE(Until([&] { return !Spins().IsRetrying(); }, 0.5));
        session::NetworkManager::Instance()->ReturnToIntro();
        Wait(5);
        if (is_lost_there) CutLink();
        Wait(5);
        EnterLobby();
        // The number is the same as before, so it can't be a change of player that cleared the
        // games to come.
        EXPECT_EQ(app::AccountManager::Instance()->userNumber, number);
        EXPECT_EQ(Spins().GamesToCome(), 0);
        Wait(5);
        EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
    }
}

TEST_F(ManagersTest, PlayingAgainWithoutAPriceLeadsToTheListAndBuysNothingLater) {
    const int32 option = OptionOfTheTicket();
    Spins().SetSpinAndGoList({});
    // With no stored price and no reply, the retry has to give up within the five seconds and open
    // the table list.
    Scenario("reply PNG_Lists_Start never");
    Spins().ReserveRetryInfo(option, false, false);
    Wait(5);
    EXPECT_TRUE(ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MultiTablePopup));
    // Now the prices do arrive, and GetBuyin knows the option again. A retry that was merely
    // waiting would buy here.
    Spins().GetSpinAndGoList({}, {});
    Wait(2);
    EXPECT_GT(Spins().GetBuyin(option), 0);
    EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
}

TEST_F(ManagersTest, PlayingAgainWithoutATicketCheckLeadsToTheListAndBuysNothingLater) {
    const int32 option = OptionOfTheTicket();
    const auto list = [] {
        return ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MultiTablePopup);
    };
    // The late answer comes in the sixth second, after the list was opened at the latest in the
    // fifth. The waits of 5 and 4 seconds reach beyond it, so it can neither reopen the list nor
    // buy.
    for (const char* answer : {"never", "late 6"}) {
        SCOPED_TRACE(answer);
        Scenario(std::string("reply PNG_Buyin_Ticket_Check ") + answer);
        Spins().ReserveRetryInfo(option, false, true);
        Wait(5);
        ASSERT_TRUE(list());
        list()->ClosePopup();
        Wait(4);
        EXPECT_FALSE(list());
        EXPECT_EQ(Asked<P_PNG_Buyin_REQ>(), 0);
    }
}

// Here a table runs in a window of its own. Ask runs its function in that window, where Instance()
// gives the window's copy of a manager.
class WindowsCopyTest : public harness::PcPlayTest {};

TEST_F(WindowsCopyTest, FollowsEachChangeOfARegistration) {
    EnterLobby();
    lobby::EnterRingGame(
        _e_si_no::HO_NORMAL,
        app::DataManager::Instance()->RecommendOptions.at(0).sectionDataList.at(0).game_option_No);
    ASSERT_TRUE(Until([&] { return WindowCount() == 1; }));
    Wait(3);
    // Waits first, since a change in the lobby's model needs a moment to reach the window.
    const auto plays = [&] {
        Wait(0.5);
        return Window(1)->Ask([] { return TournamentManager::Instance()->IsPlayingTournament(5); });
    };
    const auto model = TournamentManager::Instance();
    // Goes through an entry, a bust and a second entry, because a copy that was made once at
    // opening would miss the later steps.
    model->AddRegistList(5, 0, false, 1, 2);
    EXPECT_TRUE(plays());
    model->UpdateRegistList(5, 1, 2, true);
    EXPECT_FALSE(plays());
    model->AddRegistList(5, 0, false, 2, 2);
    EXPECT_TRUE(plays());

    // The points are fetched in the lobby and read in the window, so the spin-and-go manager has
    // to pass on its changes too.
    Scenario(R"(reply PNG_Time_Attack_Info {"time_attack_info":{"cur_point":305}})");
    SpinAndGoManager::Instance()->NetworkProcessTimeAttackInfo();
    Wait(0.5);
    EXPECT_EQ(Window(1)->Ask([] { return SpinAndGoManager::Instance()->_currentPoint; }), 305);
}

}  // namespace
}  // namespace tournament
