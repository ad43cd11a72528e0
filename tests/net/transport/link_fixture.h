#pragma once

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "net/transport/aes256_cbc.h"
#include "net/transport/networker.h"
#include "sandbox/link/link_server.h"

namespace transport {

// A packet with one text.
struct Note : pk_encoder {
    std::string text;

    explicit Note(uint16_t segment = 100, uint16_t offset = 1, std::string text_ = "")
        : text(std::move(text_)) {
        set(segment, offset);
    }
    bool ReadContent(Bytes buff, size_t& index) override { return read_wstring(text, buff, index); }
    bool WriteContent(ByteList& buffer) const override { return write_wstring(buffer, text); }
};

inline std::shared_ptr<const aes256_cbc> TestCipher() {
    static const auto cipher = std::make_shared<const aes256_cbc>(ByteList(32, 7), ByteList(16, 9));
    return cipher;
}

using Story = std::vector<std::string>;

// An application that writes down what it hears.
struct App : callback_app {
    Story story;
    Story errors;

    void OnConnected() override { story.push_back("connected"); }
    void OnDisconnected() override { story.push_back("disconnected"); }
    bool OnRecved(uint16_t hv, uint16_t lv, const PacketObject& data) override {
        Note note;
        story.push_back(fmt::format("{}/{} {}", hv, lv, note.read(data) ? note.text : "?"));
        return true;
    }
    bool OnRelayConnected(int64_t key) override {
        story.push_back(fmt::format("relay {} connected", key));
        return true;
    }
    bool OnRelayRecved(int64_t key, uint16_t hv, uint16_t lv, const PacketObject& data) override {
        Note note;
        story.push_back(
            fmt::format("relay {} {}/{} {}", key, hv, lv, note.read_relay(data) ? note.text : "?"));
        return true;
    }
    bool OnRelayDisconnected(int64_t key, bool with_link) override {
        story.push_back(fmt::format("relay {} disconnected{}", key, with_link ? " with the link" : ""));
        return true;
    }
    void OnErrorLog(const std::string& text) override { errors.push_back(text); }
    void OnPacketLog(const std::string&) override {}
};

// A client and the sandbox's end of its link. The test's own thread is the client's main thread and also runs
// the sandbox.
class LinkTest : public testing::Test {
protected:
    // The sandbox's side of one link; answers every packet with the same text, one offset further.
    struct Echo : sandbox::Client {
        Echo(LinkTest& test, sandbox::Link& link_) : test_(test), link(link_) { test_.echo = this; }
        ~Echo() override {
            if (test_.echo == this) test_.echo = nullptr;
        }
        void OnPacket(const sandbox::Packet& packet) override {
            ++test_.packets;
            Note note;
            if (packet.relay) {
                test_.reached = packet.relay->ip;
                EXPECT_TRUE(note.read_relay(packet.data));
                ++note.low;
                link.Send(*packet.relay, note);
            } else {
                EXPECT_TRUE(note.read(packet.data));
                ++note.low;
                link.Send(note);
            }
        }
        void OnRelayOpened(const sandbox::Relay& relay) override { relays.push_back(&relay); }
        void OnRelayClosed(const sandbox::Relay& relay) override { std::erase(relays, &relay); }

        LinkTest& test_;
        sandbox::Link& link;
        std::vector<const sandbox::Relay*> relays;
    };

    void Frame(float seconds = 0) {
        io.poll();
        net.Update(seconds);
        net.PopPacket();
    }

    // Runs frames until the condition holds. The limit is only there to end a test that fails.
    template <class Condition>
    testing::AssertionResult Until(Condition condition, int seconds = 60) {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > limit)
                return testing::AssertionFailure() << "never happened";
            Frame();
            std::this_thread::yield();
        }
        return testing::AssertionSuccess();
    }
    // Waits until the application has heard so many things.
    testing::AssertionResult Hears(const Story& story) {
        const auto result = Until([&] { return app.story.size() >= story.size(); });
        if (result && app.story == story) return result;
        return testing::AssertionFailure() << testing::PrintToString(app.story);
    }

    void Connect() {
        net.ls_create("127.0.0.1", server.port());
        net.ls_connect();
    }
    // Until both sides are ready.
    testing::AssertionResult Connected() {
        app.story.clear();
        Connect();
        return Until([&] { return echo && !app.story.empty(); });
    }

    Echo* echo = nullptr;  // of the latest link that is ready
    int packets = 0;       // that arrived at the sandbox
    std::string reached;   // the game server that got the latest one
    asio::io_context io;
    std::vector<std::function<void()>> delayed;
    sandbox::LinkServer server{
        io,
        {.aes = TestCipher(),
         .new_client = [this](sandbox::Link& link) { return std::make_unique<Echo>(*this, link); },
         .after = [this](auto, auto task) { delayed.push_back(std::move(task)); }}};
    App app;
    Networker net{app, false, TestCipher()};
};

}  // namespace transport
