/*
 * A thousand clients go through one server together: they connect, log in, open a link for a table
 * and watch until a hand has ended. The test waits for the whole crowd between these steps,
 * because a later request uses what an earlier one has set up. A client's place in the vector
 * gives both its account number and its table.
 */
#include <sys/resource.h>

#include "net/packets/game/hand.h"
#include "net/packets/game/table_state.h"
#include "tests/sandbox/server/server_test.h"

namespace sandbox {
namespace {

using namespace packets;

// Two sockets for each client, all in this process.
void AllowFiles(rlim_t count) {
    rlimit limit{};
    getrlimit(RLIMIT_NOFILE, &limit);
    // The soft limit is raised to the count, but not above the hard one, and a higher one is kept:
    // 2200 turns 1024 into 2200, or into 2000 if that is the hard limit.
    limit.rlim_cur = std::min(std::max(limit.rlim_cur, count), limit.rlim_max);
    setrlimit(RLIMIT_NOFILE, &limit);
}

class CrowdTest : public ServerTest {
protected:
    static constexpr int kClients = 1000, kTables = 50;
    static constexpr int64 kKey = 1;

    CrowdTest() { AllowFiles(kClients * 2 + 200); }

    // Until every client has seen something; time goes on by so much at each look.
    template <class Condition>
    testing::AssertionResult UntilAll(Condition condition, double seconds = 0) {
        // A client that has passed isn't asked again, so a condition that takes a packet away has
        // to hold only once.
        std::vector<bool> done(clients.size());
        return Until([&] {
            Step(seconds);
            for (size_t i = 0; i < clients.size(); ++i) done[i] = done[i] || condition(*clients[i]);
            return std::ranges::count(done, false) == 0;
        });
    }

    std::vector<std::unique_ptr<LightClient>> clients;
};

TEST_F(CrowdTest, AThousandClientsLogInAtOnceAndWatchTables) {
    for (int i = 0; i < kClients; ++i)
        clients.push_back(std::make_unique<LightClient>(io, server.links.port(), cipher));
    ASSERT_TRUE(UntilAll([](LightClient& client) { return client.connected; }));

    for (int i = 0; i < kClients; ++i) {
        clients[i]->Send(P_Server_Time_REQ());
        clients[i]->Send(P_Make_TK_REQ());
        clients[i]->Send(LoginOf(1001 + i));
    }
    ASSERT_TRUE(UntilAll([](LightClient& client) {
        const auto reply = client.Take<P_CONN_Login_RES>();
        return reply && Succeeded(reply->errCd);
    }));

    std::vector<int32> tables;
    while (tables.size() < kTables)
        tables.push_back(world.tables.Find(world.options.front()._gameOptionNo, tables));
    for (const auto& client : clients) client->OpenTable(kKey);
    ASSERT_TRUE(UntilAll([](LightClient& client) { return client.IsOpen(kKey); }));
    for (int i = 0; i < kClients; ++i) {
        P_Connect_REQ request;
        request.userNo = 1001 + i;
        // Twenty clients share a table: 0, 50, 100 and so on go to the first.
        request.tableNo = tables[size_t(i % kTables)];
        // The key comes from the world's own record of the user, so the login has to be finished
        // by now.
        request.loginSessionKey = world.GetUser(1001 + i).session_key;
        clients[i]->Send(kKey, request);
    }
    ASSERT_TRUE(
        UntilAll([](LightClient& client) { return client.Take<P_Table_Data_INFO>(kKey).has_value(); }));
    EXPECT_TRUE(
        UntilAll([&](LightClient& client) { return client.Take<P_Result_INFO>(kKey).has_value(); }, 1))
        << "everybody sees a hand to its end";
}

}  // namespace
}  // namespace sandbox
