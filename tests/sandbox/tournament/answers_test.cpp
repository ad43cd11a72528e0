/*
 * Drives the tournament part of the lobby through a logged-in client: the tests send requests,
 * compare the replies with expected values and check that gold, tickets and chips add up. Between
 * requests a test changes the world with a line of scenario text or by letting seconds pass, then
 * looks at what was pushed to the client or at the server's own state. The fixture holds the
 * client, its user and the schedule, so a test can compare what the client is told with what the
 * server keeps. Balances are read before and after, which makes the order of entries, scenarios
 * and snapshots matter.
 */
#include "sandbox/server/answers.h"
#include "net/packets/core/declarations.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/server/replies.h"
#include "sandbox/tournament/answers/views.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/sandbox/server/server_test.h"

namespace sandbox {
namespace {

using namespace packets;
using Code = _e_lcs_err_t;

// The scenario texts below spell these numbers out, as in "tournament 9004 bust" for kLate, so a
// number changed here has to be changed there too.
constexpr int32 kNightly = 9001, kTurbo = 9002, kLate = 9004, kRunning = 9005, kOver = 9006, kSoon = 9007,
                kMajor = 9008, kCup = 9010, kPub = 9011, kFree = 9012, kHighRoller = 9013, kChipTurbo = 9015,
                kFinal = 9020;

class TournamentAnswers : public ServerTest {
protected:
    // Hands back the reply unchecked, so it serves accepted and refused entries alike. By default
    // it asks for one buy-in without a ticket.
    P_MTT_Registration_RES Register(int32 number, int32 buy_ins = 1, bool ticket = false) {
        P_MTT_Registration_REQ request;
        request.tournament_id = number, request._cnt = buy_ins, request._ticket = ticket;
        return Ask<P_MTT_Registration_RES>(*client, request);
    }
    P_MTT_Registration_Cancel_RES Withdraw(int32 number) {
        P_MTT_Registration_Cancel_REQ request;
        request._tournament_id = number;
        return Ask<P_MTT_Registration_Cancel_RES>(*client, request);
    }
    // Fits requests that name their tournament in tour_no. Registration and withdrawal use other
    // field names and are therefore built by hand above.
    template <class Request>
    static Request About(int32 number) {
        Request request;
        request.tour_no = number;
        return request;
    }
    // Gold and tickets, as the client is told them.
    std::pair<int64, int64> Owned() {
        const _s_balance has = Ask<P_Get_Balance_RES>(*client, P_Get_Balance_REQ()).data;
        return {has.gold, has.ticket_cnt};
    }
    // Whether one comes before the reply to a request that is sent now.
    template <class Push>
    bool HasPushed() {
        // The balance request is a fence: a packet that was pushed earlier is in arrived by the
        // time its reply is there. Nothing has to wait for a push that may never come, which is
        // what lets a test check for false.
        client->Send(P_Get_Balance_REQ());
        const auto has = [&](uint32 pid) {
            return std::ranges::count(client->arrived, pid, &LightClient::Arrival::pid);
        };
        EXPECT_TRUE(Until([&] { return has(P_Get_Balance_RES::kPid); }));
        const bool pushed = has(Push::kPid);
        // Drops everything that came, not just the two kinds counted, so packets a test still
        // wants must be taken before this call.
        client->arrived.clear();
        return pushed;
    }

    // Tests that log in again replace this client, while user and schedule stay the same
    // server-side objects.
    std::unique_ptr<LightClient> client = LogIn();
    User& user = world.GetUser(1001);
    Schedule& schedule = Schedule::Of(world);
};

TEST_F(TournamentAnswers, AnEntryIsChargedOnceAndGivenBackOnce) {
    // The gold and tickets columns are what the whole entry takes. Two buy-ins of kNightly cost
    // 10'000'000; with a ticket, one is covered and 5'000'000 remain to be paid. For kPub the same
    // request takes two tickets and no gold.
    constexpr struct {
        int32 number, buy_ins;
        bool ticket;
        int64 gold, tickets;
    } kCases[] = {
        {kNightly, 1, false, 5'000'000, 0},
        {kNightly, 2, false, 10'000'000, 0},
        {kNightly, 1, true, 0, 1},
        {kNightly, 2, true, 5'000'000, 1},
        {kCup, 1, true, 0, 1},
        {kPub, 2, true, 0, 2},
        {kFree, 1, false, 0, 0},
    };
    // Each round must end at this balance, which keeps the rows independent of each other.
    const auto before = Owned();
    // Without tickets at the start, the rows that pay with them could not be entered.
    EXPECT_GT(before.second, 0);
    for (const auto& entry : kCases) {
        // The distance from the start of the table is the row's index. This needs entry to be a
        // reference, since a copy would lie outside the array.
        SCOPED_TRACE(&entry - kCases);
        const auto reply = Register(entry.number, entry.buy_ins, entry.ticket);
        EXPECT_EQ(reply.errCd, Code::no_error);
        EXPECT_EQ(reply.changeCurreny, entry.gold);
        // The refused repeat comes before the balance check, so the check also shows that it took
        // nothing.
        EXPECT_EQ(Register(entry.number, entry.buy_ins, entry.ticket).errCd, Code::already_buyin);
        EXPECT_EQ(Owned(), std::pair(before.first - entry.gold, before.second - entry.tickets));
        EXPECT_EQ(Withdraw(entry.number).balance, before.first);
        // The second withdrawal is likewise followed by a balance check, which would show a second
        // refund.
        EXPECT_EQ(Withdraw(entry.number).errCd, Code::no_buyin_cancel);
        EXPECT_EQ(Owned(), before);
    }

    // This entry is paid in poker chips: two cost 20'000, which leaves 980'000 of 1'000'000.
    P_MTT_Registration_Poker_Chip_REQ for_chips;
    for_chips.tournament_id = kChipTurbo, for_chips.cnt = 2;
    EXPECT_EQ(Ask<P_MTT_Registration_Poker_Chip_RES>(*client, for_chips).balance, 980'000);
    Scenario("tournament 9015 cancelled");
    // The list is empty because every earlier entry was withdrawn and this one has just been
    // cancelled.
    EXPECT_TRUE(Next<P_CONN_TourList_INFO>(*client).lists.empty());
    EXPECT_EQ(Next<P_MTT_Crash_INFO>(*client).tour_no, kChipTurbo);
    // Owned() covers gold and tickets only, so the returned chips are read from the user directly.
    EXPECT_EQ(user.Has(_e_currency::poker_chip).amount, 1'000'000);
    EXPECT_EQ(Owned(), before);
}

TEST_F(TournamentAnswers, ARefusalCostsNothing) {
    // Each row breaks one rule and names the error for it. Some need the scenario below: without
    // it kSoon would not be full, and the last row could be paid.
    constexpr struct {
        int32 number, buy_ins;
        bool ticket;
        Code code;
    } kCases[] = {
        {77, 1, false, Code::invalid_tour_no},
        {kNightly, -1, false, Code::common_invalid_parameter},
        {kChipTurbo, 1, false, Code::poker_chip_mtt_gold},
        {kTurbo, 2, false, Code::off_doublebuyin_option},
        {kTurbo, 1, true, Code::can_not_buyin_ticket},
        {kMajor, 1, true, Code::not_have_satellite_ticket},
        {kFinal, 1, false, Code::not_have_satellite_ticket},
        {kRunning, 1, false, Code::end_rate_registation},
        {kOver, 1, false, Code::stop_End_tournaments},
        {kSoon, 1, false, Code::maximum_member_tournaments},
        {kHighRoller, 1, false, Code::not_time_buyin},
        {kNightly, 2, true, Code::lack_gold_tournaments},
    };
    // Leaves less than the 5'000'000 in gold that the last row needs for its second buy-in, the
    // first being covered by a ticket.
    Scenario("tournament 9007 entrants 36\ngive gold -96000000");
    // Taken after the scenario, so that the gold removed there doesn't count as a cost of the
    // refusals.
    const auto before = Owned();
    for (const auto& entry : kCases)
        EXPECT_EQ(Register(entry.number, entry.buy_ins, entry.ticket).errCd, entry.code) << &entry - kCases;
    EXPECT_EQ(Owned(), before);

    // The entry has to succeed first, or the refusal below would be about a missing entry and not
    // about the time. It must also be affordable with the gold that is left.
    ASSERT_EQ(Register(kTurbo).errCd, Code::no_error);
    // 59 seconds is just inside the last minute, in which an entry can no longer be withdrawn.
    Scenario("tournament 9002 starts 59");
    EXPECT_EQ(Withdraw(kTurbo).errCd, Code::tour_start_1minute);
}

TEST_F(TournamentAnswers, ReEntriesAreCountedAndOutliveTheLink) {
    // Each round enters and busts, since the next entry is a re-entry only once the last one is
    // out. The replies count 1, 2, 3, and the fourth attempt is refused.
    for (int entry = 1; entry <= 3; ++entry) {
        EXPECT_EQ(Register(kLate).entry_no, entry);
        Scenario("tournament 9004 bust");
    }
    EXPECT_EQ(Register(kLate).errCd, Code::tour_no_moe_re_entry);
    // The new login is complete before the old client is destroyed, because the assignment happens
    // after LogIn() returns.
    client = LogIn();
    const auto held = Next<P_CONN_TourList_INFO>(*client).lists;
    // Stops the test here if the list is empty, as held[0] is read next.
    ASSERT_EQ(held.size(), 1u);
    // Still 3, so the refused fourth attempt was not counted.
    EXPECT_EQ(held[0].last_entry_no, 3);
    EXPECT_TRUE(held[0].is_bust_out);
}

TEST_F(TournamentAnswers, NamesNotesAndTicketsSpeakThePlayersLanguage) {
    // Set before anything is asked for, because the texts below are expected in Korean from the
    // first message on.
    user.parts.Get<Settings>().document = R"({"language":4})";
    ASSERT_EQ(Register(kLate).errCd, Code::no_error);
    Scenario("tournament 9004 bust");
    EXPECT_EQ(Next<P_System_Message_INFO>(*client).message, "딥 스택: 탈락했습니다.");
    const auto detail = [&](int32 number) {
        return Ask<P_MTT_KRV_Detail_Info_RES>(*client, About<P_MTT_KRV_Detail_Info_REQ>(number)).data;
    };
    EXPECT_EQ(detail(kFree).tournament_name, "웰컴 프리롤");
    EXPECT_EQ(detail(kFree).tournament_memo, "무료로 참가할 수 있습니다.");
    const auto tickets = Ask<P_TicketBox_RES_V2>(*client, P_TicketBox_REQ_V2()).ticket_list;
    // The ticket name in a tournament's details must match exactly one ticket in the box. That
    // holds only if both replies take the name from the same language.
    for (const int32 number : {kNightly, kCup, kPub})
        EXPECT_EQ(
            std::ranges::count(tickets, detail(number).buyin_ticket_name, &P_Ticket_List_V2::_ticket_name), 1)
            << number;
}

TEST_F(TournamentAnswers, WhoIsEnteredHasASeatAndAResultEvenWithoutComing) {
    const auto before = Owned();
    ASSERT_EQ(Register(kSoon).errCd, Code::no_error);
    ASSERT_EQ(Register(schedule.All(Schedule::Kind::SitAndGo).front()->number).errCd, Code::no_error);
    P_PNG_Buyin_REQ spins;
    // Four spins with tickets are one more than can be paid. The refusal must leave nothing
    // behind, because the sums below count only the three that follow.
    spins.png_option_no = 2, spins.cnt = 4, spins.is_insurance = spins.is_ticket = true;
    EXPECT_EQ(Ask<P_PNG_Buyin_RES>(*client, spins).errCd, Code::not_have_satellite_ticket);
    spins.cnt = 3;
    EXPECT_EQ(Ask<P_PNG_Buyin_RES>(*client, spins).errCd, Code::no_error);
    // The gold is the two entries without tickets, 100'000 and 5'500 together, plus 3'000'000 for
    // insuring three spins. The spins' buy-ins are paid with three tickets.
    EXPECT_EQ(Owned(), std::pair(before.first - 100'000 - 5'500 - 3'000'000, before.second - 3));
    P_PNG_MY_List_REQ games;
    // No numbers asked for, no rows back: the reply covers the games named in the request, not all
    // that the user has entered.
    EXPECT_TRUE(Ask<P_PNG_MY_List_RES>(*client, games).datas.empty());
    // Names all five entries, of which only the three spins may come back.
    for (const Tournament* one : schedule.EnteredBy(user)) games.png_list.push_back(one->number);
    EXPECT_EQ(Ask<P_PNG_MY_List_RES>(*client, games).datas.size(), 3u);
    // Taken after all payments and before time passes, so later differences are prizes alone.
    const auto paid = Owned();
    Step(15);
    // Nobody connected to a table, yet each of the five entries holds a seat.
    EXPECT_EQ(user.held_seats.size(), 5u);

    std::map<int32, int64> won;
    // Results are stored by tournament number, so one that is found over in several minutes still
    // counts once. A spin with a multiple of 2 adds its buy-in to the prize money, as the
    // insurance pays that on top.
    for (int minute = 0; minute < 45; ++minute) {
        Step(60);
        for (const Tournament* one : schedule.EnteredBy(user))
            if (one->IsOver())
                won[one->number] = one->LastEntryOf(user)->prize.money +
                                   (one->terms.multiple == 2 ? one->terms.buy_in : 0);  // the insurance
    }
    // Entries that won nothing are in the map too, with 0, so its size tells that all five have
    // ended.
    ASSERT_EQ(won.size(), 5u);
    EXPECT_TRUE(user.held_seats.empty());
    // One message is taken for each finished tournament, whether or not it paid.
    for (size_t told = 0; told < won.size(); ++told) Next<P_System_Message_INFO>(*client);
    int64 prizes = 0;
    for (const auto& [number, prize] : won) prizes += prize;
    // The ticket count must stay put: everything won here is gold.
    EXPECT_EQ(Owned(), std::pair(paid.first + prizes, paid.second));
}

TEST_F(TournamentAnswers, WindowsComeAsAskedUntilTheirEnd) {
    auto ranking = About<P_MTT_InGame_Ranking_REQ>(kLate);
    // The end is exclusive and there are 100 rows: 75 to 135 gives 25, 120 to 180 gives none, and
    // 0 to 9999 is cut to 80, the most one reply carries here. The reply repeats the bounds as
    // they were asked, even past the total.
    for (const auto [first, end, rows] :
         {std::array{0, 60, 60}, {75, 135, 25}, {120, 180, 0}, {0, 9999, 80}}) {
        ranking.s_idx = first, ranking.e_idx = end;
        const auto window = Ask<P_MTT_InGame_Ranking_Change_INFO>(*client, ranking);
        EXPECT_EQ(std::tuple(window.s_idx, window.e_idx, window.total_cnt), std::tuple(first, end, 100));
        EXPECT_EQ(std::ssize(window._Ranking_Detail_Info._detail_ranking), rows);
    }
    P_SNG_List_Start_REQ list;
    list.s_idx = 10, list.e_idx = 9999;
    EXPECT_EQ(Ask<P_SNG_List_Change_INFO>(*client, list).total_cnt, 100);
    // Four ranking requests leave a single open window, since a new one for the same tournament
    // replaces the last.
    EXPECT_EQ(Views::StillOpen(world),
              (std::vector<std::string>{"MTT_InGame_Ranking_Change_INFO 9004", "SNG_List_Change_INFO"}));

    // An open window is sent again as time passes, without being asked for. After its end the same
    // wait must bring nothing.
    Step(10);
    EXPECT_TRUE(HasPushed<P_MTT_InGame_Ranking_Change_INFO>());
    Ask<P_MTT_InGame_Ranking_End_RES>(*client, About<P_MTT_InGame_Ranking_End_REQ>(kLate));
    Step(10);
    EXPECT_FALSE(HasPushed<P_MTT_InGame_Ranking_Change_INFO>());

    // The list window was never ended by request. Logging in anew must close it, or it would be
    // pushed to a client that didn't ask.
    client = LogIn();
    Step(120);
    EXPECT_FALSE(HasPushed<P_SNG_List_Change_INFO>());
    EXPECT_TRUE(Views::StillOpen(world).empty());
}

// An end has a higher id than its start, so in that order nothing may stay open.
TEST_F(TournamentAnswers, EveryRequestHasItsReplyInEveryStateAndEveryStartItsEnd) {
    // A set is walked in ascending order, which is what puts every start before its end.
    std::set<uint32> requests;
    for (const Declaration& declared : Declarations())
        if (declared.kind == packets::Kind::request && declared.pid >> 16 == 101 && HasAnswer(declared.pid))
            requests.insert(declared.pid);
    // Guards against a filter that matches almost nothing, with which the loops below would pass
    // without testing much.
    ASSERT_GT(requests.size(), 60u);
    const auto games = schedule.All(Schedule::Kind::SitAndGo),
               spins = schedule.All(Schedule::Kind::PickAndGo);
    // Covers a number that doesn't exist, tournaments in different states and games of the other
    // two kinds. An unknown number must get a reply as well.
    for (const int32 number : {77, kNightly, kLate, kRunning, kOver, kHighRoller, 9014, 9018, kFinal,
                               games.front()->number, games.back()->number, spins.back()->number}) {
        size_t most_open = 0;
        for (const uint32 pid : requests) {
            const auto request = MakePacket(pid, true);
            // The same values go into every request. The wide e_idx asks for a window with rows in
            // it, not an empty one.
            SetFields(*request,
                      {{"tour_no", number}, {"tour_struct_no", number}, {"table_no", 1}, {"e_idx", 999}});
            client->arrived.clear();
            client->Send(*request);
            // Only the arrival of the reply counts here, not its error code, since many of these
            // requests make no sense for the tournament they name.
            ASSERT_TRUE(Until([&] {
                return std::ranges::count(client->arrived, ReplyTo(pid), &LightClient::Arrival::pid);
            })) << EntryName(pid, true)
                << " about " << number;
            // Remembers that something was open along the way. Otherwise the empty list at the end
            // would also pass if no start had opened anything.
            most_open = std::max(most_open, Views::StillOpen(world).size());
        }
        EXPECT_GT(most_open, 0u);
        EXPECT_EQ(Views::StillOpen(world), std::vector<std::string>()) << number;
    }
}

TEST_F(TournamentAnswers, ListAndPrizePagesAgreeOnEveryPool) {
    const auto first = Ask<P_MTT_KRV_Lists_Start_RES>(*client, P_MTT_KRV_Lists_Start_REQ());
    // The second part comes without another request; last is set on it alone.
    const auto second = Next<P_MTT_KRV_Lists_Start_RES>(*client);
    EXPECT_TRUE(!first.last && second.last);
    for (const auto& part : {first, second}) {
        for (const _s_mtt_list_info& row : part.datas) {
            SCOPED_TRACE(row.data.name);
            auto request = About<P_MTT_Prize_Start_REQ>(row.data.tournament_id);
            // The sum below needs every paid place on this one page.
            request.e_idx = 70;
            const auto page = Ask<P_MTT_Prize_Change_INFO>(*client, request);
            EXPECT_EQ(page.prize_pool + page.bounty_prize_pool, row.data.total_prize);
            int64 sum = 0;
            for (const _s_prize_info& prize : page.datas) {
                // A ticket prize counts with the value of its ticket, so that it can be added to
                // prizes in money.
                const int64 each =
                    prize.curreny_1 == _e_currency::ticket ? TicketKindOf(kMajorTicket)->value : 1;
                // Both ends of a range are paid: places 4 to 6 at 100 each add (6 - 4 + 1) * 100 =
                // 300.
                sum += (prize.ranking_end - prize.ranking + 1) * prize.curreny_1_Cnt * each;
            }
            // Where the page names a target tournament, the listed prizes must add up to 0 instead
            // of the pool.
            EXPECT_EQ(sum, page.target_tour_no ? 0 : page.prize_pool);
        }
    }
}

TEST_F(TournamentAnswers, ATimeAttackPaysOnce) {
    P_PNG_Time_Attack_Start_REQ start;
    P_PNG_Time_Attack_Reward_REQ reward;
    start.time_attack_unique_no = reward.time_attack_unique_no = 1;
    EXPECT_EQ(Ask<P_PNG_Time_Attack_Start_RES>(*client, start).time_attack_info.state, 1);
    // The first one is still running, so a second can't be started beside it.
    start.time_attack_unique_no = 2;
    EXPECT_EQ(Ask<P_PNG_Time_Attack_Start_RES>(*client, start).errCd, Code::time_attack_using);
    // Refused until the points are there; the scenario below supplies them.
    EXPECT_EQ(Ask<P_PNG_Time_Attack_Reward_RES>(*client, reward).errCd, Code::time_attack_no_data);
    Scenario("points 10");
    EXPECT_EQ(Ask<P_PNG_Time_Attack_Reward_RES>(*client, reward).cur_gold, 100'500'000);
    // The same balance as before: asking again is answered without paying again.
    EXPECT_EQ(Ask<P_PNG_Time_Attack_Reward_RES>(*client, reward).cur_gold, 100'500'000);
}

TEST_F(TournamentAnswers, TopSpinnersEndWithAnEmptyPage) {
    const auto lobby = Ask<P_PNG_Lists_Start_RES>(*client, P_PNG_Lists_Start_REQ());
    // The last weekly period closes on a Sunday and the last monthly one on the final day of its
    // month, both a second before midnight.
    EXPECT_EQ(lobby.weekly.back().end_time, "2023-11-19 23:59:59");
    EXPECT_EQ(lobby.monthly.back().end_time, "2023-11-30 23:59:59");
    P_PNG_Top_Spiner_REQ request;
    request.type = 1, request.schedul_no = lobby.weekly.back().schedul_no, request.progress = 1;
    // The page is raised before each request. 30 rows in pages of 20 give 20, then 10, and the
    // empty page after them tells the client to stop.
    for (const size_t rows : {20u, 10u, 0u}) {
        ++request.page;
        EXPECT_EQ(Ask<P_PNG_Top_Spiner_END_INFO>(*client, request).datas.size(), rows);
    }
}

}  // namespace
}  // namespace sandbox
