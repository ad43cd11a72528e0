/*
 * Logs clients in to the sandbox server and checks what they are told, who is kept out and what an
 * account remembers. Connect gives a client that hasn't logged in, LogIn one that has. Ask sends a
 * request and gives its reply, while Next gives a packet that comes without being asked for. Time
 * moves by Step, and world is the server's own state, which the tests also read and change
 * directly. What has to outlast a link is checked by logging in again on a new one.
 */
#include "net/packets/core/declarations.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/recommendations.h"
#include "sandbox/server/replies.h"
#include "tests/harness/log/errors.h"
#include "tests/sandbox/server/server_test.h"

namespace sandbox {
namespace {

using namespace packets;

TEST_F(ServerTest, AClientLogsIn) {
    const auto client = Connect();
    P_Server_Time_REQ time;
    time.mcRelay_data = 77;
    // The clock is moved before the question, so the reply has to show these 60 seconds on top of
    // 1'700'000'000.
    Step(60);
    const auto time_reply = Ask<P_Server_Time_RES>(*client, time);
    EXPECT_EQ(time_reply.mcRelay_data, 77);
    EXPECT_EQ(time_reply.serverTime, 1'700'000'060);
    EXPECT_TRUE(Succeeded(Ask<P_Check_Version_RES>(*client, P_Check_Version_REQ()).errCd));
    EXPECT_FALSE(Ask<P_Make_TK_RES>(*client, P_Make_TK_REQ()).transaction_key.empty());
    EXPECT_EQ(Ask<P_Get_Config_RES>(*client, P_Get_Config_REQ()).value_1, 1);

    const auto login = Ask<P_CONN_Login_RES>(*client, LoginOf(1001));
    EXPECT_EQ(login.errCd, _e_lcs_err_t::no_error);
    EXPECT_EQ(login.userNo, 1001);
    EXPECT_EQ(login.userGold, 100'000'000);
    EXPECT_EQ(login.gold_seq, 1);
    EXPECT_LT(login.low_value, login.high_value);
    EXPECT_FALSE(login.loginSessionKey.empty());

    // These packets follow the login without a request.
    EXPECT_EQ(Next<P_Setting_Data_INFO>(*client).uid, "1001");
    const auto games = Next<P_RingGame_Recommend_Config_INFO>(*client).recoDataList;
    ASSERT_EQ(games.size(), 7u);
    // The first section reaches higher than the gold that a new account starts with.
    EXPECT_GT(games[0].sectionDataList.at(0).range_max_chip, login.userGold);
    EXPECT_EQ(Next<P_Game_Option_List_INFO>(*client)._gameOptionList.size(), world.options.size());
    EXPECT_TRUE(Next<P_Achievement_Data_INFO>(*client).last);
}

TEST_F(ServerTest, TooManyRecommendationsDoNotFailTheLogin) {
    // The hook is a global that builds part of the login's news. The usual one is kept here and
    // put back after the login, or later tests would get the 500 sections too.
    const auto usual = std::exchange(describe_single_tables, [](RecommendedSections& sections) {
        sections.resize(500, {.group_name = "One more sit-and-go"});
    });
    const auto client = Connect();
    Ask<P_CONN_Login_RES>(*client, LoginOf(1001));
    describe_single_tables = usual;
    const auto games = Next<P_RingGame_Recommend_Config_INFO>(*client).recoDataList;
    ASSERT_EQ(games.size(), 7u);
    // However much the one list is swollen, each of the seven games must keep something to show.
    for (const auto& game : games) EXPECT_FALSE(game.sectionDataList.empty());
}

TEST_F(ServerTest, OnlyTheOwnerOfAnAccountGetsIn) {
    const auto client = Connect();
    // The same request succeeds after a login, so it is the missing login that is refused here.
    EXPECT_EQ(Ask<P_Get_Balance_RES>(*client, P_Get_Balance_REQ()).errCd, _e_lcs_err_t::not_login);

    P_CONN_Login_REQ login = LoginOf(1001);
    // The ticket is still that of 1001, but the player id belongs to another account.
    login.playfab_id = PlayerId(1002);
    EXPECT_EQ(Ask<P_CONN_Login_RES>(*client, login).errCd, _e_lcs_err_t::login_fail_orvane);
    login = LoginOf(1001);
    // Here the account is right, but the ticket is of another kind than a login takes.
    login.sessionTicket = MakeTicket(world, Ticket::refresh, 1001);
    EXPECT_EQ(Ask<P_CONN_Login_RES>(*client, login).errCd, _e_lcs_err_t::login_fail_orvane);
}

TEST_F(ServerTest, ALoginElsewhereEndsTheFirstOne) {
    // Both log in to the same account. The first is told the reason before its link ends, and the
    // second must go on working.
    const auto first = LogIn();
    const auto second = LogIn();
    EXPECT_EQ(Next<P_Error_INFO>(*first)._errCd, _e_lcs_err_t::login_multi_login);
    Step(1);
    EXPECT_TRUE(Until([&] { return first->ended; }));
    EXPECT_TRUE(Succeeded(Ask<P_Get_Balance_RES>(*second, P_Get_Balance_REQ()).errCd));
}

TEST_F(ServerTest, CoinsLeftInAMachineAreBackAtTheNextLogin) {
    // Every call logs in on a new link. That is also what cuts off the client at the machine,
    // which never cashes out.
    const auto chips = [this] { return Ask<P_CONN_Login_RES>(*Connect(), LoginOf(1001)).userPokerchip; };
    world.GetUser(1001).Add(_e_currency::poker_chip, 500);
    const auto before = chips();
    // The first round only buys in and gets its 300 chips back, so the balance from before still
    // holds for the second. There a spin has been played with free spins won, and the 300 are not
    // back in the balance at the login.
    for (const bool wins_free_spins : {false, true}) {
        const auto client = LogIn();
        P_SLOT_ENTER_REQ enter;
        enter.slot_id = 1008;
        P_SLOT_BUYIN_REQ buy;
        buy.slot_id = enter.slot_id;
        // The id from entering has to go with the later requests to the machine.
        buy.uuid = Ask<P_SLOT_ENTER_RES>(*client, enter).uuid;
        buy.deposit_pokerchip = 300;
        EXPECT_TRUE(Succeeded(Ask<P_SLOT_BUYIN_RES>(*client, buy).err));
        if (wins_free_spins) {
            Scenario("slot free");
            P_SLOT_BET_REQ bet;
            // The machine counts in smaller units, a thousand to the chip, so the 300 chips are
            // 300'000 here.
            bet.slot_id = buy.slot_id, bet.uuid = buy.uuid, bet.inplay_bit = 300'000, bet.bet_bit = 1'000;
            Ask<P_SLOT_BET_RES>(*client, bet);
            P_SLOT_SPIN_REQ spin;
            spin.slot_id = buy.slot_id, spin.uuid = buy.uuid, spin.inplay_bit = 300'000, spin.bet_bit = 1'000;
            EXPECT_TRUE(Succeeded(Ask<P_SLOT_SPIN_RES>(*client, spin).err));
        }
        EXPECT_EQ(chips(), before - (wins_free_spins ? 300 : 0));
    }
}

TEST_F(ServerTest, AnAccountKeepsWhatIsStoredInIt) {
    auto client = LogIn();
    P_Setting_Change_REQ change;
    change.settingData = R"({"language":3})";
    EXPECT_EQ(Ask<P_Setting_Change_RES>(*client, change).settingData, change.settingData);

    Scenario("give gold -2500");
    EXPECT_EQ(Next<P_Balance_Update_Event_INFO>(*client).updateCurrencyList, List<uint8>{11});
    P_Get_Balance_REQ request;
    request.club_no = 4;
    const auto balance = Ask<P_Get_Balance_RES>(*client, request);
    // This is 100'000'000 - 2'500. The sequence number was 1 at the first login and goes up with
    // the change.
    EXPECT_EQ(balance.data.gold, 99'997'500);
    EXPECT_EQ(balance.data.gold_seq, 2);
    EXPECT_EQ(balance.club_no, 4);

    // A new link and a new login show that the gold and the setting belong to the account and not
    // to the connection.
    client = Connect();
    EXPECT_EQ(Ask<P_CONN_Login_RES>(*client, LoginOf(1001)).userGold, 99'997'500);
    EXPECT_EQ(Next<P_Setting_Data_INFO>(*client).settingData, change.settingData);
}

// Also those that nobody has written an answer for: a client waits for each.
TEST_F(ServerTest, EveryRequestIsAnsweredInOrder) {
    harness::ExpectError("The sandbox has no answer");
    const auto client = LogIn();
    // Waiting for it keeps the login's own news out of the replies that are gathered below.
    Next<P_Lobby_Recommend_Tour_INFO>(*client);  // the last thing that a login brings
    std::vector<uint32> expected;
    for (const Declaration& declaration : Declarations()) {
        // Only requests that can be made and whose id has 100 or more in its upper half are sent.
        // The login is left out, as the client is already logged in.
        if (declaration.kind != Kind::request || !declaration.make || declaration.pid >> 16 < 100) continue;
        if (declaration.pid == P_CONN_Login_REQ::kPid) continue;
        const std::unique_ptr<packets::Packet> request(declaration.make());
        client->Send(*request);
        // A request without a reply gives 0 and isn't waited for.
        if (const uint32 reply = ReplyTo(declaration.pid)) expected.push_back(reply);
    }
    ASSERT_GT(expected.size(), 150u);
    // The time request goes last, so its reply marks the end of the answers.
    client->Send(P_Server_Time_REQ());
    expected.push_back(P_Server_Time_RES::kPid);

    std::vector<uint32> answered;
    EXPECT_TRUE(Until(
        [&] { return !client->arrived.empty() && client->arrived.back().pid == P_Server_Time_RES::kPid; }));
    for (const auto& arrival : client->arrived)  // some requests also bring news
        if (std::ranges::count(expected, arrival.pid) > 0) answered.push_back(arrival.pid);
    // A reply missing in between moves up those behind it, so the first pair of names that differ
    // shows where the order broke.
    for (size_t i = 0; i < std::min(expected.size(), answered.size()); ++i)
        ASSERT_EQ(EntryName(answered[i], false), EntryName(expected[i], false));
}

}  // namespace
}  // namespace sandbox
