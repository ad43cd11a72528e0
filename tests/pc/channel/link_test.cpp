/*
 * Connects LinkServer and LinkClient over real sockets within one process, and checks delivery,
 * admission by token, closing and loss. The fixture's Until drives both ends by polling the server
 * and then each client, so a test sends first and sees the effect in the next wait. Connect gives
 * a client that is connected but not yet known to the server as a process; Admit also sends a
 * greeting and waits for it, after which Id finds the connection.
 */
#include <arpa/inet.h>
#include <enet/enet.h>
#include <unistd.h>

#include "link_fixture.h"
#include "tests/harness/log/errors.h"

namespace pc {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

// The token of process N is 32 bytes of N. Those of 1 to 9 are good.
std::string TokenOf(ProcessId process) { return std::string(kLaunchTokenSize, static_cast<char>(process)); }

class Link : public LinkFixture {
protected:
    Link()
        : LinkFixture([](std::string_view token) -> std::optional<ProcessId> {
              // The first byte names the process, but the whole token is compared: 31 bytes of 1
              // also begin with 1 and must be refused.
              if (token[0] < 1 || token[0] > 9 || token != TokenOf(token[0])) return std::nullopt;
              return token[0];
          }) {}

    // The greeting stays in heard, so later counts for this process include it unless a test
    // clears them.
    TestClient& Admit(ProcessId process) {
        TestClient& client = Connect(TokenOf(process));
        client.Send(Saying(1, "hello"));
        EXPECT_THAT(HeardFrom(process, 1), ElementsAre(Heard{1, "hello"}));
        return client;
    }
    ConnectionId Id(ProcessId process) { return server.ConnectionOf(process).value(); }
};

TEST_F(Link, MessagesOfEverySizeArriveWholeAndInOrderBothWays) {
    TestClient& client = Admit(1);
    heard.clear();
    // An empty body, then one far larger than a datagram, which has to be split and put together
    // again. The small messages that follow must not overtake it. Their bodies grow from 0 to 1797
    // bytes in steps of 3.
    std::vector<Heard> sent{{0, ""}, {0xFEDCBA98, engine::RandomBytes(300'000)}};
    for (uint32_t type = 0; type < 600; ++type) sent.push_back({type, engine::RandomBytes(type * 3)});
    for (const Heard& message : sent) {
        ASSERT_TRUE(client.Send(Saying(message.type, message.body)));
        ASSERT_TRUE(server.Send(Id(1), Saying(message.type, message.body)));
    }
    // Compared inside EXPECT_TRUE, so that a failure doesn't print hundreds of thousands of random
    // bytes.
    EXPECT_TRUE(HeardFrom(1, sent.size()) == sent);
    ASSERT_TRUE(Until([&] { return client.heard.size() >= sent.size(); }));
    EXPECT_TRUE(client.heard == sent);

    harness::ExpectError("too long");
    EXPECT_FALSE(client.Send(Saying(1, std::string(kLargestLinkBody + 1, 'x'))));
}

TEST_F(Link, StrangersAreSentNothingAndNothingOfThemIsReported) {
    TestClient& first = Admit(1);
    TestClient& second = Admit(2);
    // Its token is good, but it never sends a message, and so it must not get the broadcasts
    // either.
    TestClient& silent = Connect(TokenOf(3));
    // A number outside 1 to 9, a token that is one byte short, and none.
    for (const std::string& token : {TokenOf(77), TokenOf(1).substr(1), std::string()}) {
        TestClient& stranger = Connect(token);
        stranger.Send(Saying(9, "let me in"));
        stranger.Send(Saying(0x01010101, TokenOf(1)));  // a second try on one connection
        server.Broadcast(Saying(2, "all"));
        ASSERT_TRUE(Until([&] { return stranger.losses == 1; }));
        EXPECT_TRUE(stranger.heard.empty());
    }
    server.Send(Id(2), Saying(3, "hole cards"));
    // There is one broadcast for each of the three strangers, so the first client hears 3
    // messages, and the second 4 with the one sent to it alone.
    ASSERT_TRUE(Until([&] { return first.heard.size() >= 3 && second.heard.size() >= 4; }));
    EXPECT_EQ(first.heard.size(), 3u);
    EXPECT_EQ(second.heard.back(), (Heard{3, "hole cards"}));
    EXPECT_TRUE(silent.heard.empty());
    EXPECT_EQ(heard.size(), 2u);
    EXPECT_EQ(heard[Id(1)].size(), 1u);
    EXPECT_TRUE(lost.empty());
}

TEST_F(Link, SilentStrangersCannotUseUpThePlaces) {
    TestClient& early = Admit(1);
    // Each failed Connect waits 20 seconds, so the loop stops at the first failure instead of
    // repeating it up to 140 times.
    for (int count = 0; count < 140 && !HasFailure(); ++count) Connect("");
    Admit(2);
    EXPECT_TRUE(early.IsConnected());
}

TEST_F(Link, LastMessagesArriveBeforeTheEndWhoeverCloses) {
    TestClient& leaving = Admit(1);
    TestClient& closed = Admit(2);
    TestClient& stopped = Admit(3);

    // Taken while the process still has a connection; what it said is looked up by this id after
    // it has left.
    const ConnectionId id = Id(1);
    leaving.Send(Saying(2, "bye"));
    leaving.Close();
    ASSERT_TRUE(Until([&] { return !lost.empty(); }));
    EXPECT_EQ(heard[id].back(), (Heard{2, "bye"}));
    EXPECT_FALSE(server.Send(id, Saying(2, "late")));

    const std::string long_text(200'000, 'x');
    server.Send(Id(2), Saying(2, long_text));
    // Closed right after the send, with no poll between, so most of the long text is still waiting
    // to go out.
    server.Close(Id(2));
    ASSERT_TRUE(Until([&] { return closed.losses > 0; }));
    EXPECT_TRUE((closed.heard == std::vector<Heard>{{2, long_text}}));

    server.Broadcast(Saying(2, "bye"));
    server.Stop();
    ASSERT_TRUE(Until([&] { return stopped.losses > 0; }));
    EXPECT_THAT(stopped.heard, ElementsAre(Heard{2, "bye"}));
    // The server reports just the client that left by itself, not those that it closed or stopped.
    // In the same way, a client that closes isn't told of a loss.
    EXPECT_THAT(lost, ElementsAre(1));
    EXPECT_EQ(leaving.losses, 0);
}

TEST_F(Link, AnEndBehindABacklogIsStillHeard) {
    TestClient& client = Admit(1);
    // What is asked for is the end alone; whether the long message arrives whole is left open.
    client.Send(Saying(2, std::string(500'000, 'x')));
    client.Close();
    EXPECT_TRUE(Until([&] { return !lost.empty(); }));
}

TEST_F(Link, ALostClientStaysLostWhenTheServerIsBack) {
    TestClient& client = Admit(1);
    const ConnectionId old_id = Id(1);
    const uint16_t port = server.Port();
    // Listening again on the same port drops the connections so far, as a restart would.
    ASSERT_TRUE(server.Listen(port, 0xFFFF));
    ASSERT_TRUE(Until([&] { return client.losses > 0; }));
    Admit(2);
    // A new id, so that one kept from before the restart can't reach somebody else's window.
    EXPECT_NE(Id(2), old_id);
    EXPECT_FALSE(client.Send(Saying(1, "again")));
    EXPECT_FALSE(server.ConnectionOf(1));
    EXPECT_EQ(client.losses, 1);
}

TEST_F(Link, AClientGivesUpOnAServerThatNeverAnswers) {
    // Until polls the fixture's own server and not this one, which therefore never answers. That
    // is also why Connect can't be used here: it would wait for a connection.
    LinkServer deaf(nullptr);
    ASSERT_TRUE(deaf.Listen(0, 0));
    TestClient& client = clients.emplace_back(deaf.Port(), TokenOf(1), 100ms);
    EXPECT_TRUE(Until([&] { return client.losses == 1; }));
}

// The message was still on its way when the computer was closed.
TEST_F(Link, ASleepingComputerLosesNobody) {
    TestClient& client = Admit(1);
    client.Send(Saying(2, "before"));
    for (const int32_t jump : {60'000, -60'000}) {
        // Moves ENet's clock a minute ahead, then back again. The cast makes -60,000 a huge
        // unsigned number, and the sum wraps around to the earlier time. Neither jump may make the
        // unanswered message look like a lost connection.
        enet_time_set(enet_time_get() + enet_uint32(jump));
        client.Poll();
        client.Send(Saying(3, "after"));
    }
    // The greeting, "before", and "after" twice.
    EXPECT_TRUE(Until([&] { return heard[Id(1)].size() == 4; })) << "with its greeting";
    EXPECT_EQ(client.losses, 0);
}

TEST_F(Link, ATakenPortIsPassedOver) {
    LinkServer second(nullptr);
    // A range of one port, which is taken. The next call may go on to higher ones.
    EXPECT_FALSE(second.Listen(server.Port(), server.Port()));
    ASSERT_TRUE(second.Listen(server.Port(), 0xFFFF));
    EXPECT_GT(second.Port(), server.Port());
}

// A server that listened on every address would have taken the port on this one too.
TEST_F(Link, ItListensOnLoopbackOnly) {
    const auto is_free = [&](const char* host) {
        const sockaddr_in address{AF_INET, htons(server.Port()), {inet_addr(host)}};
        const int probe = socket(AF_INET, SOCK_DGRAM, 0);
        const bool bound = bind(probe, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
        close(probe);
        return bound;
    };
    EXPECT_FALSE(is_free("127.0.0.1"));
    EXPECT_TRUE(is_free("127.0.0.2"));
}

TEST_F(Link, AHandlerMayThrowOrStopTheServer) {
    TestClient& client = Admit(1);
    std::vector<std::string> bodies;
    // Replaced after Admit, which needs the fixture's handler to see the greeting.
    server.on_message = [&](ConnectionId, LinkMessage message) {
        if (message.type == 2) throw std::runtime_error("bad handler");
        server.Stop();
        // The body is read after Stop, so the message has to outlive the server's stopping while
        // its handler runs.
        bodies.emplace_back(engine::Chars(message.body));
    };
    harness::ExpectError("bad handler");
    client.Send(Saying(2, "throw"));
    client.Send(Saying(3, "stop"));
    // Already sent when the handler stops the server, and yet it must not be handed over.
    client.Send(Saying(3, "too late"));
    ASSERT_TRUE(Until([&] { return client.losses > 0; }));
    EXPECT_THAT(bodies, ElementsAre("stop"));
}

}  // namespace
}  // namespace pc
