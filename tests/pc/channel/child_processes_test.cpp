/*
 * Starts link_child as real processes and checks how they are admitted, kept apart from this one,
 * reported when they end, and killed. The fixture's server passes the token that a connection
 * shows to ChildProcesses::Redeem, whose answer says which process it belongs to. From then on a
 * test finds a child's messages by its process id, through HeardFrom, which also keeps the server
 * polling. Exits come separately, from TakeExits, and Lives asks the system itself, so that
 * neither side's bookkeeping is taken on trust.
 */
#include "pc/channel/child_processes.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "link_fixture.h"

namespace pc {
namespace {

using testing::ElementsAre;

std::filesystem::path ChildProgram() { return OwnProgram().replace_filename("link_child"); }

// A process that is gone has no such file, and the result is then empty, which Lives relies on.
std::string SystemFile(ProcessId process, std::string_view name) {
    std::ifstream file(fmt::format("/proc/{}/{}", process, name));
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

// By the system's word. A process that has ended and waits to be collected doesn't count.
bool Lives(ProcessId process) {
    const std::string state = SystemFile(process, "stat");
    // The state letter follows the program's name in brackets, as in "42 (link_child) Z 1".
    return !state.empty() && state.find(") Z ") == std::string::npos;
}

class Children : public LinkFixture {
protected:
    // The base is built before children and tokens, so the lambda may hold this but must not run
    // until both exist. It doesn't: the base's constructor listens without polling.
    Children()
        : LinkFixture([this](std::string_view token) {
              tokens.emplace_back(token);
              return children.Redeem(token);
          }) {}

    ProcessId Start(const char* role, std::vector<std::string> words = {"hello"}) {
        // The child gets its role, the port and then the words. A lobby ignores the words.
        words.insert(words.begin(), {role, std::to_string(server.Port())});
        return children.Start(ChildProgram(), words);
    }

    ChildExit NextExit() {
        std::vector<ChildExit> exits;
        // The exits are kept from the very call that ends the wait, since a second call wouldn't
        // report them again.
        EXPECT_TRUE(Until([&] { return !(exits = children.TakeExits()).empty(); }));
        EXPECT_EQ(exits.size(), 1u);
        return exits.at(0);
    }

    ChildProcesses children;
    std::vector<std::string> tokens;  // all that were shown
};

TEST_F(Children, EightWindowsProveWhoTheyAreAndOneThatDiesDisturbsNoOther) {
    std::vector<ProcessId> windows;
    // Each window says its own number, so a token bound to the wrong process would show up as the
    // wrong word.
    for (int key = 0; key < 8; ++key) windows.push_back(Start("window", {std::to_string(key)}));
    for (int key = 0; key < 8; ++key)
        ASSERT_THAT(HeardFrom(windows[key], 1), ElementsAre(Heard{1, std::to_string(key)}));

    kill(windows[3], SIGKILL);
    const ChildExit exit = NextExit();
    EXPECT_EQ(exit.process, windows[3]);
    EXPECT_EQ(exit.signal, SIGKILL);
    // A killed process says no goodbye, so its connection is closed here by hand.
    server.Close(server.ConnectionOf(exit.process).value());

    windows[3] = Start("window");
    // The new window has to be admitted before the broadcast, or it would miss it. The windows
    // echo what they hear, which makes the broadcast their second message.
    HeardFrom(windows[3], 1);
    server.Broadcast(Saying(2, "still there?"));
    for (ProcessId window : windows)
        EXPECT_THAT(HeardFrom(window, 2), testing::Contains(Heard{2, "still there?"}));
}

TEST_F(Children, ArgumentsArriveAsTheyAreAndTheTokenIsNotAmongThem) {
    // A shell would run or split these, and the empty word at the end is easily dropped.
    const std::vector<std::string> words{"two words", "; exit 1", "$(id) `id` *", "\"'\\", ""};
    const ProcessId window = Start("window", words);
    std::vector<std::string> said;
    for (const Heard& message : HeardFrom(window, words.size())) said.push_back(message.body);
    EXPECT_EQ(said, words);

    const std::string readable = SystemFile(window, "cmdline") + SystemFile(window, "environ");
    // Shows that something was really read; otherwise the token's absence below would prove
    // nothing.
    ASSERT_THAT(readable, testing::HasSubstr("two words"));
    EXPECT_EQ(readable.find(tokens.at(0)), std::string::npos);
}

TEST_F(Children, AChildInheritsNoneOfOurFiles) {
    const int file = open(ChildProgram().c_str(), O_RDONLY);
    // F_DUPFD leaves close-on-exec unset, so the copy would pass to a child by default. A number
    // from 500 up is one that the child hardly opens for itself.
    const int high = fcntl(file, F_DUPFD, 500);
    const ProcessId window = Start("window");
    HeardFrom(window, 1);
    EXPECT_TRUE(std::filesystem::is_symlink(fmt::format("/proc/{}/fd/{}", getpid(), high)));
    EXPECT_FALSE(std::filesystem::is_symlink(fmt::format("/proc/{}/fd/{}", window, high)));
    close(high);
    close(file);
}

TEST_F(Children, AStolenOrGuessedTokenRebindsNothingAndHasNothingKilled) {
    const ProcessId window = Start("window");
    const ProcessId starting = children.Start(ChildProgram(), {"hang"});  // its token is still good
    HeardFrom(window, 1);
    const ConnectionId bound = server.ConnectionOf(window).value();

    // The first token was good but has been used by the window; the second has the right length
    // and was never given out.
    for (const std::string& token : {tokens.at(0), engine::RandomBytes(kLaunchTokenSize)}) {
        TestClient& stranger = Connect(token);
        stranger.Send(Saying(1, "hello"));
        ASSERT_TRUE(Until([&] { return stranger.losses == 1; }));
    }
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_EQ(server.ProcessOf(bound), window);
    EXPECT_TRUE(Lives(starting));
    // The window's echo proves that its connection still works in both directions.
    server.Send(bound, Saying(2, "hole cards"));
    EXPECT_THAT(HeardFrom(window, 2), testing::Contains(Heard{2, "hole cards"}));
}

TEST_F(Children, OnlyOurOwnAreKilled) {
    ProcessId foreign = 0;
    {
        // The inner block ends the life of others, whose destructor has to end its child. The
        // check after the block doesn't wait, so the child must be gone by the time the destructor
        // returns.
        ChildProcesses others;
        foreign = others.Start(ChildProgram(), {"hang"});
        const ProcessId own = children.Start(ChildProgram(), {"hang"});
        EXPECT_FALSE(children.Kill(foreign));
        EXPECT_FALSE(children.Kill(getpid()));
        children.KillAll();
        EXPECT_EQ(NextExit().process, own);
        EXPECT_FALSE(children.Kill(own));  // the id may be anybody's by now
        EXPECT_TRUE(Lives(foreign));
    }
    EXPECT_FALSE(Lives(foreign));
}

TEST_F(Children, AnExitIsReportedOnceAndAFailedStartThrows) {
    const ProcessId child = children.Start(ChildProgram(), {"exit", "7"});
    const ChildExit exit = NextExit();
    EXPECT_EQ(std::tie(exit.process, exit.code, exit.signal), std::tuple(child, 7, 0));
    // The failure comes out of Start itself, and leaves no exit to collect afterwards.
    EXPECT_THROW(children.Start(ChildProgram().replace_filename("missing"), {}), std::system_error);
    EXPECT_TRUE(children.TakeExits().empty());
}

TEST_F(Children, AWindowHearsThatTheServerHasStopped) {
    HeardFrom(Start("window"), 1);
    // The child's loop ends when its client reports the loss, and it then returns 0, so a crash or
    // a kill would be told apart here.
    server.Stop();
    const ChildExit exit = NextExit();
    EXPECT_EQ(std::tie(exit.code, exit.signal), std::tuple(0, 0));
}

TEST_F(Children, WhenTheLobbyIsKilledEvenWindowsThatHangEndWithinFiveSeconds) {
    const ProcessId lobby = Start("lobby");
    std::vector<ProcessId> windows;
    // The windows are children of the lobby process, and children here knows nothing of them.
    // Their ids are known from what the lobby says.
    for (const Heard& message : HeardFrom(lobby, 2)) windows.push_back(std::stoi(message.body));
    ASSERT_EQ(std::ranges::count_if(windows, Lives), 2);
    // A stopped process runs no code of its own, so it can't notice the lobby's death; something
    // outside it has to end it.
    kill(windows[0], SIGSTOP);

    ASSERT_TRUE(children.Kill(lobby));
    EXPECT_TRUE(Until([&] { return std::ranges::none_of(windows, Lives); }, std::chrono::seconds(5)));
}

}  // namespace
}  // namespace pc
