/*
 * Tests a client's way to a table: log in, ask for a table, open a relay under a key, then connect
 * with the session key from the login. A fake table stands in for a real game and writes what it
 * hears into a Story kept in the world, where the tests read it back. The cases cover a full visit
 * with refusals on the way, links that break in the middle of it, and a client that never logged
 * in.
 */
#include "net/packets/game/seating.h"
#include "net/packets/lobby/ring/joining.h"
#include "tests/sandbox/server/server_test.h"

namespace sandbox {
namespace {

using namespace packets;

struct Story {
    std::vector<std::string> lines;
};

// A table that writes down what it hears, and knows one request.
class FakeTable : public Table {
public:
    // The table holds a reference to the list in the world's parts, not a copy, so a test that
    // reads or clears the Story works on the same lines.
    explicit FakeTable(World& world) : story_(world.parts.Get<Story>().lines) {}

    void OnEnter(Watcher& watcher, const P_Connect_REQ&) override { Write("enters", watcher); }
    void OnLeave(Watcher& watcher) override { Write("leaves", watcher); }
    void OnLost(Watcher& watcher) override { Write("is lost", watcher); }
    Outcome OnPacket(Watcher& watcher, const sandbox::Packet& packet) override {
        return Answers<FakeTable, Watcher>::Run(packet, *this, watcher);
    }
    void Write(const std::string& what, const Watcher& watcher) {
        story_.push_back(std::to_string(watcher.user.number) + ' ' + what);
    }

private:
    std::vector<std::string>& story_;
};

const TableKinds kinds({_e_si_no::HO_NORMAL}, [](World& world, int32, const Tables::Option&) {
    return std::make_unique<FakeTable>(world);
});
// OnPacket runs packets through the Answers of this same type, so this row is what makes a seat
// request known to the table. What the lambda returns is the reply the tests wait for.
const Answers<FakeTable, Watcher> rows{
    Answer<P_Seat_REQ>([](FakeTable& table, Watcher& watcher, const auto&) {
        table.Write("sits down", watcher);
        return P_Seat_RES();
    }),
};

class TableVisitTest : public ServerTest {
protected:
    static constexpr int32 kKey = 3;

    P_RingGame_GS_Info_RES Find(LightClient& client, List<int32> not_these = {}) {
        P_RingGame_GS_Info_REQ request;
        request.gameOptinNo = int32(world.options.front()._gameOptionNo);
        request.relay_client_key = kKey;
        request.table_list = std::move(not_these);
        return Ask<P_RingGame_GS_Info_RES>(client, request);
    }
    void Open(LightClient& client) {
        client.OpenTable(kKey);
        EXPECT_TRUE(Until([&] { return client.IsOpen(kKey); }));
    }
    // Hides ServerTest::Connect, which is why the last test has to name that one in full. The user
    // is fixed to 1001, the default of LogIn.
    _e_gcs_err_t Connect(LightClient& client, int32 table, const std::string& session_key) {
        P_Connect_REQ request;
        request.userNo = 1001;
        request.tableNo = table;
        request.loginSessionKey = session_key;
        client.Send(kKey, request);
        return Next<P_Connect_RES>(client, kKey)._errCd;
    }
    const std::vector<std::string>& TheStory() { return world.parts.Get<Story>().lines; }
};

TEST_F(TableVisitTest, AClientFindsATableAndIsLetIn) {
    const auto client = LogIn();
    const auto found = Find(*client);
    EXPECT_EQ(found.relay_client_key, kKey);
    EXPECT_EQ(found.ip, "127.0.0.1");
    ASSERT_NE(found.table_no, 0);
    // Asking again gives the same table, as nothing is ruled out. Naming that table in the list
    // must lead to a different one.
    EXPECT_EQ(Find(*client).table_no, found.table_no);
    EXPECT_NE(Find(*client, {found.table_no}).table_no, found.table_no);

    Open(*client);
    const std::string key = world.GetUser(1001).session_key;
    EXPECT_EQ(Connect(*client, found.table_no, "guessed"), _e_gcs_err_t::login_token_dif);
    EXPECT_EQ(Connect(*client, 5, key), _e_gcs_err_t::not_exist_table);
    EXPECT_EQ(Connect(*client, found.table_no, key), _e_gcs_err_t::no_error);
    EXPECT_EQ(Next<P_Login_INFO>(*client, kKey)._userData.userNo, 1001);

    client->Send(kKey, P_Seat_REQ());
    Next<P_Seat_RES>(*client, kKey);
    client->Send(kKey, P_Close_REQ());
    Next<P_Close_RES>(*client, kKey);
    // The two refused attempts above left no line here: a wrong key or table number must not reach
    // OnEnter.
    EXPECT_EQ(TheStory(), (std::vector<std::string>{"1001 enters", "1001 sits down", "1001 leaves"}));

    // Closing the visit leaves the relay open, so the request still gets an answer, but the user
    // no longer counts as logged in at the table.
    client->Send(kKey, P_Seat_REQ());
    EXPECT_EQ(Next<P_Seat_RES>(*client, kKey)._enum_errCd, _e_gcs_err_t::not_login);
}

TEST_F(TableVisitTest, ATableHearsOfBrokenLinks) {
    for (const char* fault : {"when Seat drop relays", "drop links"}) {
        SCOPED_TRACE(fault);
        // Both rounds share one world, so the lines of the first would otherwise still be there in
        // the second.
        world.parts.Get<Story>().lines.clear();
        const auto client = LogIn();
        const int32 table = Find(*client).table_no;
        Open(*client);
        Connect(*client, table, world.GetUser(1001).session_key);
        // The fault is set only now, so that login, search and connecting go through undisturbed.
        Scenario(fault);
        client->Send(kKey, P_Seat_REQ());
        // One fault takes the relay and the other the whole link, so either sign of a break will
        // do.
        EXPECT_TRUE(Until([&] { return !client->IsOpen(kKey) || client->ended; }));
        EXPECT_TRUE(Until([&] { return TheStory().back() == "1001 is lost"; }));
    }
}

TEST_F(TableVisitTest, NobodyGetsToATableWithoutALogin) {
    const auto client = ServerTest::Connect();
    client->OpenTable(kKey);
    // That a relay stays closed can't be waited for. The answer to a request sent after OpenTable
    // shows that the server has been at work since, so the check doesn't come too early.
    client->Send(P_Server_Time_REQ());
    Next<P_Server_Time_RES>(*client);
    EXPECT_FALSE(client->IsOpen(kKey));
}

}  // namespace
}  // namespace sandbox
