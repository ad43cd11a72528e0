/*
 * Sixteen clients open 10,000 links in all, and each link is cut by the server after a random
 * number of bytes or by the client after a random number of frames. Each link must end with
 * exactly one "disconnected" and leave no open file behind. The players share one thread and one
 * server, and a player starts its next link as soon as its last has ended.
 */
#include <filesystem>
#include <random>

#include "tests/net/transport/link_fixture.h"

namespace transport {
namespace {

// The iterator's own descriptor is counted too, but in both counts alike, so they can be compared.
size_t OpenFiles() {
    const std::filesystem::directory_iterator files("/proc/self/fd");
    return size_t(std::distance(begin(files), end(files)));
}

// One of several clients that connect again and again, and lose the link in the middle of something.
struct Player {
    App app;
    Networker net{app, false, TestCipher()};
    int frames_left = 0;

    void Connect(int port, int frames) {
        frames_left = frames;
        net.ls_create("127.0.0.1", port);
        net.ls_connect();
    }
    void Frame() {
        net.Update(0.01f);
        net.PopPacket();
        if (!app.story.empty() && app.story.back() == "connected") {
            net.session_create(1, "10.0.0.1", 9000);
            net.session_connect(1);
            app.story.emplace_back("opening a session");
        }
        // The count runs on below zero, so this happens once for each Connect.
        if (--frames_left == 0) net.ls_disconnect();
    }
};

TEST_F(LinkTest, ManyLinksAreCutAtAnyStep) {
    const int kLinks = 10'000;
    std::mt19937 random(5);
    std::vector<std::unique_ptr<Player>> players(16);
    int started = 0, ended = 0, ended_early = 0;
    const auto start = [&](Player& player) {
        player.app.story.clear();
        // The story stays empty from here on, so this player isn't counted again.
        if (started == kLinks) return;
        ++started;
        // One handshake reply takes about 70 bytes, an opened relay session about 50 more.
        server.faults.drop_after = random() % 2 ? std::optional<size_t>(random() % 130) : std::nullopt;
        player.Connect(server.port(), 1 + int(random() % 60));
    };
    for (auto& player : players) start(*(player = std::make_unique<Player>()));
    const size_t files = OpenFiles();

    ASSERT_TRUE(Until(
        [&] {
            for (const auto& player : players) {
                player->Frame();
                Story& story = player->app.story;
                const auto end = std::find(story.begin(), story.end(), "disconnected");
                if (end == story.end()) continue;
                EXPECT_EQ(end, story.end() - 1);
                ++ended;
                // A story of "disconnected" alone means that the link was lost before it was
                // connected.
                ended_early += story.size() == 1;
                start(*player);
            }
            return ended == kLinks;
        },
        120));
    // Rounds after the last end, in which a late or second event would show up.
    for (int i = 0; i < 100; ++i) {
        for (const auto& player : players) player->Frame();
    }
    for (const auto& player : players) EXPECT_TRUE(player->app.story.empty());
    EXPECT_EQ(ended, started);
    EXPECT_GT(ended_early, kLinks / 10);  // else the cuts come too late to show anything
    EXPECT_LT(ended_early, kLinks * 9 / 10);
    EXPECT_TRUE(Until([&] { return OpenFiles() <= files; }));
}

}  // namespace
}  // namespace transport
