/*
 * Runs a sandbox server and its clients on one io_context inside the test's own thread. Nothing
 * moves unless a test turns the loop, which Until does; Next, Connect and what builds on them wait
 * through it. Ask sends a request and waits for its reply, while Step moves the world's clock
 * apart from real time.
 */
#pragma once

#include <gtest/gtest.h>

#include "net/packets/lobby/system/login.h"
#include "net/transport/aes256_cbc.h"
#include "sandbox/client/light_client.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/server.h"

namespace sandbox {

// A sandbox whose clock the test steps, and clients of it, all on the test's own thread.
class ServerTest : public testing::Test {
protected:
    // Runs what there is to do until the condition holds. The limit only ends a test that fails.
    template <class Condition>
    testing::AssertionResult Until(Condition condition) {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(2);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > limit)
                return testing::AssertionFailure() << "never happened";
            // poll() runs what is ready without waiting. Only when it ran nothing does the loop
            // sleep, for up to 10 ms, so it doesn't spin while the network is quiet.
            if (io.poll() == 0) io.run_one_for(std::chrono::milliseconds(10));
        }
        return testing::AssertionSuccess();
    }
    // The next packet of this kind.
    template <class Packet>
    Packet Next(LightClient& client, int64_t table_key = 0) {
        std::optional<Packet> packet;
        // A closed link ends the wait at once. Take is tried first, so a packet that came before
        // the end is still handed over.
        EXPECT_TRUE(Until([&] { return (packet = client.Take<Packet>(table_key)) || client.ended; }));
        EXPECT_TRUE(packet) << "the link has ended";
        return packet.value_or(Packet());
    }
    template <class Reply, class Request>
    Reply Ask(LightClient& client, const Request& request) {
        client.Send(request);
        return Next<Reply>(client);
    }

    void Step(double seconds) { world.clock.Step(Clock::Duration(int(seconds * 1000))); }
    void Scenario(std::string_view text) { RunScenario(world, text, "test"); }

    std::unique_ptr<LightClient> Connect() {
        auto client = std::make_unique<LightClient>(io, server.links.port(), cipher);
        EXPECT_TRUE(Until([&] { return client->connected; }));
        return client;
    }
    packets::P_CONN_Login_REQ LoginOf(int64_t user) {
        packets::P_CONN_Login_REQ request;
        request.playfab_id = PlayerId(user);
        request.sessionTicket = MakeTicket(world, Ticket::sdk, user);
        return request;
    }
    std::unique_ptr<LightClient> LogIn(int64_t user = 1001) {
        auto client = Connect();
        EXPECT_TRUE(packets::Succeeded(Ask<packets::P_CONN_Login_RES>(*client, LoginOf(user)).errCd));
        return client;
    }

    // The order counts: server is built on io, world refers into server, and cipher is made from
    // world. Destruction runs the other way round.
    asio::io_context io;
    Server server{io, {.start_utc = 1'700'000'000}};
    World& world = server.world;
    LightClient::Cipher cipher = LinkCipher(world);
};

}  // namespace sandbox
