/*
 * Asks for platform services through Platform and checks what they do, in several tests with a
 * scripted double in the place of the real service. A double takes over that lookup for as long as
 * it lives, so a test declares it first, uses the service as usual and then reads what the double
 * has recorded. Later answers come through the main queue or the world's clock, which the tests
 * move on by hand.
 */
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/core/world.h"
#include "engine/platform/linux_device.h"
#include "engine/platform/scripted.h"

namespace engine {
namespace {

using testing::ElementsAre;

TEST(PlatformTest, ADoubleStandsInUntilItGoes) {
    Platform<Clipboard>().SetText("real");
    {
        ScriptedClipboard outer;
        Platform<Clipboard>().SetText("outer");
        {
            ScriptedClipboard inner;
            Platform<Clipboard>().SetText("inner");
        }
        // The inner double has gone and the outer one is in force again, with its text untouched
        // by what was set meanwhile.
        EXPECT_EQ(outer.text, "outer");
    }
    EXPECT_EQ(Platform<Clipboard>().Text(), "real");
}

TEST(PlatformTest, TheFirstNetworkCardIsARealOneWithACable) {
    const TempFolder cards;
    // Builds a folder like those the kernel shows for network cards. The type is the same for all,
    // so the subfolders make the difference. Making them also makes the card's own folder, so at
    // least one part is needed for the files to have a place.
    const auto add = [&](const char* name, const char* address, std::initializer_list<const char*> parts) {
        for (const char* part : parts) create_directories(cards.Path() / name / part);
        WriteFile(cards.Path() / name / "type", "1\n");
        WriteFile(cards.Path() / name / "address", address);
    };
    add("bridge", "02:00:00:00:00:01\n", {"bridge"});
    // A bridge has an address but no "device" folder, so it isn't taken even when there is nothing
    // else.
    EXPECT_EQ(FirstHardwareAddress(cards.Path()), "");
    add("air", "02:00:00:00:00:02\n", {"device", "wireless"});
    add("cable", "0a:1b:2c:3d:4e:5f\n", {"device"});
    // "air" comes before "cable" by name and in time, yet the card without "wireless" wins. The
    // address loses its colons and gets capital letters.
    EXPECT_EQ(FirstHardwareAddress(cards.Path()), "0A1B2C3D4E5F");
}

TEST(PlatformTest, TheBrowserOpensWebAddressesOnly) {
    ScriptedProcesses processes;
    EXPECT_TRUE(Platform<Browser>().Open("https://example.com/?q=a;b"));
    EXPECT_FALSE(Platform<Browser>().Open("file:///etc/passwd"));
    EXPECT_FALSE(Platform<Browser>().Open("--help"));
    // The two refused addresses have started nothing. The accepted one is a single argument, so
    // its semicolon can't split a command.
    ASSERT_EQ(processes.running.size(), 1u);
    EXPECT_THAT(processes.running.begin()->second, ElementsAre("xdg-open", "https://example.com/?q=a;b"));
}

TEST(PlatformTest, ChildProcessesAreKnownByOurOwnNumbers) {
    // No double is declared here, so these are real child processes.
    Processes& processes = Platform<Processes>();
    const int sleeper = processes.Start({"sleep", "100"});
    EXPECT_TRUE(processes.Alive(sleeper));
    EXPECT_FALSE(processes.Alive(sleeper + 1));
    // A program that can't be started gives 0 instead of a number.
    EXPECT_EQ(processes.Start({"no-such-program-here"}), 0);
    processes.End(sleeper);
    // This one limit of 10 seconds also covers the waits in the loop below.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (processes.Alive(sleeper) && std::chrono::steady_clock::now() < limit) std::this_thread::yield();
    EXPECT_FALSE(processes.Alive(sleeper));

    for (const std::string program : {"true", "false"}) {
        const int child = processes.Start({program});
        while (processes.Alive(child) && std::chrono::steady_clock::now() < limit) std::this_thread::yield();
        // A child that has ended can still be asked how: "true" exits with 0 and "false" with 1.
        EXPECT_EQ(processes.Failed(child), program == "false");
    }
    // End may come again for a child that is long gone.
    processes.End(sleeper);
}

TEST(PlatformTest, RemindersAppearWhenDueUnlessCancelled) {
    World world;
    ScriptedProcesses processes;
    Notifications& notifications = Platform<Notifications>();
    // Both reminders have the number 7, so the second takes the place of the first. That is why
    // nothing appears by second 9, although this one was due at 8.
    notifications.Schedule({"Replaced", "", "news", 7}, 8);
    EXPECT_EQ(notifications.Schedule({"Soon", "--text", "news", 7}, 10), 7);
    const int cancelled = notifications.Schedule({"Never", "", "news"}, 5);
    notifications.Cancel(cancelled);
    world.StepFor(9);
    EXPECT_TRUE(processes.running.empty());
    // Second 11 is past the 10 of the reminder that is left.
    world.StepFor(2);
    ASSERT_EQ(processes.running.size(), 1u);
    // The "--" ends the options, so a text that begins with dashes is shown and not read as one.
    EXPECT_THAT(processes.running.begin()->second, ElementsAre("notify-send", "--", "Soon", "--text"));
}

TEST(PlatformTest, WhatIsPaidIsDeliveredAgainUntilConfirmed) {
    ScriptedStore store;
    store.products = {{"d100", "$1.99", "1.99", "USD"}};
    std::vector<std::string> log;
    const Store::Listener listener{
        [&](const StorePurchase& purchase) { log.push_back(purchase.transaction); },
        [&](const std::string& product, Store::Failure, const std::string&) {
            log.push_back("no " + product);
        }};
    Platform<Store>().Start({"d100"}, listener, [&](const std::string&) { log.push_back("ready"); });
    Platform<Store>().Buy("d100");
    Platform<Store>().Buy("unknown");
    // A purchase and a refusal both wait for the queue, so the caller isn't entered again from
    // within Buy.
    EXPECT_TRUE(log.empty()) << "answers never come inside the call";
    DrainMainQueue();
    EXPECT_THAT(log, ElementsAre("ready", "transaction-1", "no unknown"));

    // A new start without a confirmation hands over the same transaction again. Confirming takes
    // it off the pending ones.
    Platform<Store>().Start({"d100"}, listener, [](const std::string&) {});
    DrainMainQueue();
    EXPECT_EQ(log.back(), "transaction-1");
    Platform<Store>().Confirm("transaction-1");
    EXPECT_TRUE(store.pending.empty());
}

TEST(PlatformTest, VideosRunByTheClock) {
    World world;
    ScriptedVideo video;
    bool prepared = false;
    int seeks = 0;
    video.Open("https://example.com/v", {[&] { prepared = true; }, [&] { ++seeks; }, {}, {}});
    DrainMainQueue();
    EXPECT_TRUE(prepared);
    video.Seek(50);
    video.Play();
    world.StepFor(5);
    EXPECT_NEAR(video.Time(), 55, 0.05);
    // 50 and 25 seconds would make 75, but the video stops at its end, 60. Reaching that counts as
    // no seek, so there is still one.
    world.StepFor(20);
    EXPECT_FALSE(video.Playing());
    EXPECT_EQ(video.Time(), 60);
    EXPECT_EQ(seeks, 1);
}

}  // namespace
}  // namespace engine
