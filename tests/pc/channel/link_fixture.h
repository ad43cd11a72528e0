#pragma once
#include <gmock/gmock.h>

#include <list>
#include <thread>

#include "engine/base/crypto.h"
#include "pc/channel/link_client.h"
#include "pc/channel/link_server.h"

namespace pc {

inline LinkMessage Saying(uint32_t type, std::string_view text) {
    return {type, {reinterpret_cast<const uint8_t*>(text.data()), text.size()}};
}

struct Heard {
    uint32_t type;
    std::string body;
    bool operator==(const Heard&) const = default;
};

// A client inside the test's process, which keeps what happens to it.
struct TestClient : LinkClient {
    TestClient(uint16_t port, std::string token, std::chrono::milliseconds patience)
        : LinkClient(port, std::move(token), patience) {
        on_message = [this](LinkMessage m) { heard.push_back({m.type, std::string(engine::Chars(m.body))}); };
        on_lost = [this] { ++losses; };
    }

    std::vector<Heard> heard;
    int losses = 0;
};

// Sockets and processes run on the system's clock, so these tests wait: always for a condition, and with a
// limit that only a fault reaches.
class LinkFixture : public testing::Test {
protected:
    explicit LinkFixture(LinkServer::Doorkeeper doorkeeper) : server(std::move(doorkeeper)) {
        server.on_message = [this](ConnectionId from, LinkMessage m) {
            heard[from].push_back({m.type, std::string(engine::Chars(m.body))});
        };
        server.on_lost = [this](ConnectionId, ProcessId process) { lost.push_back(process); };
        EXPECT_TRUE(server.Listen(0, 0));
    }

    [[nodiscard]] bool Until(const std::function<bool()>& done,
                             std::chrono::seconds limit = std::chrono::seconds(20)) {
        const auto end = std::chrono::steady_clock::now() + limit;
        while (!done()) {
            if (std::chrono::steady_clock::now() > end) return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            server.Poll();
            for (TestClient& client : clients) client.Poll();
        }
        return true;
    }

    TestClient& Connect(std::string token) {
        TestClient& client = clients.emplace_back(server.Port(), std::move(token), kLinkPatience);
        EXPECT_TRUE(Until([&] { return client.IsConnected(); }));
        return client;
    }

    // Waits until so many messages have come from the process, and answers them all.
    std::vector<Heard> HeardFrom(ProcessId process, size_t count) {
        ConnectionId id = 0;
        EXPECT_TRUE(Until([&] {
            id = server.ConnectionOf(process).value_or(id);
            return id != 0 && heard[id].size() >= count;
        }));
        return id != 0 ? heard[id] : std::vector<Heard>();
    }

    LinkServer server;
    std::list<TestClient> clients;
    std::map<ConnectionId, std::vector<Heard>> heard;
    std::vector<ProcessId> lost;
};

}  // namespace pc
