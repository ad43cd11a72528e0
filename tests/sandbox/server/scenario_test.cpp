/*
 * Gives the server scenario commands as text and checks that replies, links and news then change
 * as told. A command may hold once, until it is taken back, after some time or when a certain
 * request comes. The tests use one connection or more to the same server, and time passes only by
 * Step. Where nothing should arrive, they first let io run until it has no work left, because a
 * missing packet proves nothing before that.
 */
#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/server/refusal_code.h"
#include "sandbox/server/replies.h"
#include "sandbox/web/notices.h"
#include "tests/sandbox/server/server_test.h"

namespace sandbox {
namespace {

using namespace packets;

TEST_F(ServerTest, RepliesAreChangedOnceOrAlways) {
    const auto client = LogIn();
    // Each call sends a new request, so it uses up a change that is meant for one reply.
    const auto code = [&] { return int32(Ask<P_Get_Balance_RES>(*client, P_Get_Balance_REQ()).errCd); };
    Scenario("reply Get_Balance code -2003");
    EXPECT_EQ(code(), -2003);
    EXPECT_EQ(code(), 0);
    Scenario("reply P_Get_Balance_RES always code -2001");
    EXPECT_EQ(code(), -2001);
    // A change for one reply goes before the standing one, which is back at the next request:
    // -2000, then -2001.
    Scenario("reply Get_Balance code -2000");
    EXPECT_EQ(code(), -2000);
    EXPECT_EQ(code(), -2001);
    Scenario("reply Get_Balance normal");
    EXPECT_EQ(code(), 0);

    // The JSON fills further fields of the refusal, here how long the account is blocked.
    Scenario(R"(reply CONN_Login code -5501 {"block_time": 3})");
    const auto login = Ask<P_CONN_Login_RES>(*client, LoginOf(1002));
    EXPECT_EQ(login.errCd, _e_lcs_err_t::blacklist);
    EXPECT_EQ(login.block_time, 3);
    // A login would have made the user, so its absence shows that the request was turned away
    // before it had any effect.
    EXPECT_EQ(world.FindUser(1002), nullptr) << "what is refused isn't done";
}

// Whatever a reply is called, and whichever id it is sent with.
TEST_F(ServerTest, AnyRequestMayBeRefused) {
    const auto client = LogIn();
    int refused = 0;
    for (const Declaration& declaration : Declarations()) {
        const bool to_lobby = declaration.pid >> 16 >= 100;
        if (declaration.kind != Kind::request || !declaration.make || !to_lobby) continue;
        const std::string name = EntryName(declaration.pid, true);
        SCOPED_TRACE(name);
        // Requests without a code for refusal can't be refused, so they are passed over.
        if (RefusalCode(declaration.pid) == 0) continue;
        Scenario("refuse " + name);
        client->Send(*std::unique_ptr<packets::Packet>(declaration.make()));
        const uint32 reply = ReplyTo(declaration.pid);
        // It searches anew at each call, since arrived grows while the test waits and an old
        // iterator might no longer hold.
        const auto arrival = [&] {
            return std::ranges::find(client->arrived, reply, &LightClient::Arrival::pid);
        };
        ASSERT_TRUE(Until([&] { return arrival() != client->arrived.end(); }));
        const auto told = EmptyPacket(reply);
        ASSERT_TRUE(told->read(arrival()->data));
        // Setting the expected code on the packet must change nothing. Comparing the text before
        // and after works for any packet, wherever it keeps its code.
        const std::string as_sent = ToJsonText(*told);
        SetCode(*told, RefusalCode(declaration.pid));
        EXPECT_EQ(as_sent, ToJsonText(*told)) << "it has another code";
        // Otherwise a later round could find a packet from this one and take it for its own reply.
        client->arrived.clear();
        ++refused;
    }
    EXPECT_GT(refused, 150);
}

TEST_F(ServerTest, ALateReplyHoldsUpWhatComesBehindIt) {
    const auto client = LogIn();
    Scenario("reply Get_Balance late 12\nreply App_Front never");
    client->Send(P_Get_Balance_REQ());
    client->Send(P_App_Front_REQ());
    client->Send(P_App_BackGround_REQ());
    // The server must have read the requests before the clock moves, or the 12 seconds would begin
    // too late.
    EXPECT_TRUE(Until([&] { return io.poll() == 0; }));
    // At 11.9 seconds the reply behind is still held back; the last 0.1 makes it 12 and lets both
    // go.
    Step(11.9);
    EXPECT_TRUE(Until([&] { return io.poll() == 0; }));
    EXPECT_FALSE(client->Take<P_App_BackGround_RES>());
    Step(0.1);
    Next<P_Get_Balance_RES>(*client);
    EXPECT_TRUE(Until([&] { return !client->arrived.empty(); }));
    // The reply that never comes holds up nothing: the next to arrive is the one behind it.
    EXPECT_EQ(client->arrived.front().pid, P_App_BackGround_RES::kPid);
}

TEST_F(ServerTest, ThingsHappenWhenTheyAreToldTo) {
    const auto client = LogIn();
    // Blank lines, indents and lines with # are allowed. The first command waits for the clock,
    // the second for a request.
    Scenario(R"(
        # in a minute, and as soon as somebody looks
        after 60 push System_Message_INFO {"message": "한 번 더"}
        when Get_Balance maintenance now 90 3600
    )");
    Step(60);
    EXPECT_EQ(Next<P_System_Message_INFO>(*client).message, "한 번 더");
    // The reply itself doesn't matter here. The request is only sent to set off the maintenance.
    client->Send(P_Get_Balance_REQ());
    EXPECT_EQ(Next<P_Maintenance_INFO>(*client).maintenance_no, 1);
}

TEST_F(ServerTest, LinksFailAsTheyAreToldTo) {
    const auto client = LogIn();
    Scenario("link split 3");
    // However the bytes are cut up, the client has to put the packet together again.
    EXPECT_TRUE(Succeeded(Ask<P_Get_Balance_RES>(*client, P_Get_Balance_REQ()).errCd));
    // Going back to normal first ends the splitting, so only the silence is tested.
    Scenario("link normal\nlink silent");
    // A link opened during the silence doesn't get as far as being connected, and the one from
    // before gets no more replies.
    LightClient nobody_answers(io, server.links.port(), cipher);
    client->Send(P_Get_Balance_REQ());
    EXPECT_TRUE(Until([&] { return io.poll() == 0; }));
    EXPECT_FALSE(nobody_answers.connected);
    EXPECT_FALSE(client->Take<P_Get_Balance_RES>());
}

TEST_F(ServerTest, AScenarioWithAMistakeDoesNothing) {
    struct Case {
        const char* line;
        const char* error;
    };
    for (const Case& c :
         {Case{"drp links", "'drp' means nothing"},
          {"reply Get_Blance late 5", "there is no packet 'Get_Blance'"},
          {"reply Get_Balance late soon", "'soon' is no number"},
          {"reply Get_Balance {\"errCd\": \"x\"}", "a field of Get_Balance_RES has the wrong type"},
          {"after 5", "something is missing at the end"},
          {"drop links now", "too much: 'now'"}}) {
        SCOPED_TRACE(c.line);
        try {
            Scenario(std::string("update forced 9.0.0\n\n") + c.line);
            ADD_FAILURE() << "not refused";
        } catch (const ScenarioError& error) {
            EXPECT_STREQ(error.what(), (std::string("test:3: ") + c.error).c_str());
        }
    }
    // The good first line must have had no effect either: the text is carried out as a whole or
    // not at all.
    EXPECT_EQ(world.parts.Get<Notices>().forced_update, Notices().forced_update);
}

}  // namespace
}  // namespace sandbox
