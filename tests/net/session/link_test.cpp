#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "tests/harness/log/errors.h"
#include "tests/net/session/session_test.h"

namespace session {
namespace {

using LinkTest = SessionTest;

TEST_F(LinkTest, OnePacketPerFrame) {
    ASSERT_TRUE(Connected());
    host.Take();
    servers->link.faults.merge = 3;  // they arrive together
    for (int i = 0; i < 3; ++i) servers->Send(P_RingGame_GS_Info_RES());
    int before = 0;
    EXPECT_TRUE(Until([&] {
        const int now = host.Count("command");
        EXPECT_LE(now, before + 1);
        before = now;
        return now == 3;
    }));
}

TEST_F(LinkTest, WithoutAUsableKeyNothingConnects) {
    harness::ExpectError("NetworkManager.Initialize");
    EXPECT_FALSE(network.Initialize("", KeyText(16)));
    network.Connect("127.0.0.1", server.port(), true);
    network.Logout(false);
    EXPECT_EQ(host.Take(), (Story{"forget account"}));
}

TEST_F(LinkTest, TheReasonOfALossDecidesWhatFollows) {
    ASSERT_TRUE(Connected());
    host.Take();
    servers->link.Drop();
    EXPECT_TRUE(Tells("reconnect"));
    EXPECT_EQ(host.Take(), (Story{"hide", "no commands of tables", "reconnect"}));
    EXPECT_TRUE(network._relogin);

    ASSERT_TRUE(Connected());
    network.Logout(true);
    EXPECT_TRUE(Tells("intro"));
    EXPECT_FALSE(network._relogin);
    EXPECT_EQ(engine::StoredPreferences().GetText("LoginType"), "None");
}

// Whatever ends the link then, nothing is tried until the player has read why the session has ended. The next
// one knows nothing of it.
TEST_F(LinkTest, AnEndedSessionWaitsForItsReader) {
    for (const bool signs_out : {false, true}) {
        ASSERT_TRUE(Connected());
        host.Take();
        int told = 0;
        way_back.End(WayBack::Why::elsewhere, [&] { ++told; });
        signs_out ? network.Logout(false) : servers->link.Drop();
        EXPECT_TRUE(Tells("no commands"));
        for (int i = 0; i < 20; ++i) Frame(1);
        EXPECT_GE(told, 20);
        EXPECT_EQ(host.Count("reconnect") + host.Count("intro"), 0);
        EXPECT_TRUE(network._multiLogin);
        Connect();  // a try that was under way
        ASSERT_TRUE(Until([&] { return !network.IsConnecting(); }));
        ASSERT_TRUE(Until([&] { return !network.IsLsConnected(); }));
        EXPECT_EQ(host.Count("link up"), 0);
        way_back.OnRead();
        EXPECT_FALSE(network._multiLogin);

        ASSERT_TRUE(Connected());
        host.Take();
        servers->link.Drop();
        EXPECT_TRUE(Tells("reconnect"));
        way_back.OnSignedOut();
    }
}

// At 0, 5, 9 and 13 s, and then the player decides. A late answer changes nothing any more.
TEST_F(LinkTest, ALostLinkIsLookedForAWhile) {
    ASSERT_TRUE(Connected());
    way_back.OnSignedIn();
    std::vector<int> tries;
    double start = world.clock.RealTime();
    host.on_link_loss = [&] { tries.push_back(int(world.clock.RealTime() - start + 0.05)); };
    servers->link.Drop();
    ASSERT_TRUE(Tells("reconnect"));
    for (int i = 0; i < 300; ++i) Frame(0.1);
    EXPECT_EQ(std::exchange(tries, {}), (std::vector{0, 5, 9, 13}));
    EXPECT_EQ(way_back.GetState(), WayBack::State::given_up);

    start = world.clock.RealTime();
    way_back.TryAgain();
    for (int i = 0; i < 300; ++i) Frame(0.1);
    EXPECT_EQ(tries.size(), 4u);
    way_back.TryAgain();
    EXPECT_TRUE(Tells("intro")) << "twice in vain: the login begins anew";
    EXPECT_FALSE(network._relogin);
}

// Whatever is there ends first, and that end isn't taken for the new link's.
TEST_F(LinkTest, ANewLinkTakesTheOldOnesPlace) {
    const Story anew{"hide", "no commands of tables", "link up"};
    const auto connects_anew = [&] {
        host.Take();
        network.ConnectAnew("127.0.0.1", server.port());
        EXPECT_TRUE(network.IsConnecting());
        const bool up = Until([&] { return network.IsLsConnected() && !network.IsConnecting(); });
        for (int i = 0; i < 20; ++i) Frame();
        return up && network.IsLsConnected() ? host.Take() : Story();
    };
    EXPECT_EQ(connects_anew(), Story{"link up"});
    EXPECT_EQ(connects_anew(), anew);

    servers->link.Drop();
    ASSERT_TRUE(Until([&] { return !network.IsLsConnected(); }));
    server.faults.silent = true;
    Connect();
    for (int i = 0; i < 20; ++i) Frame();
    server.faults.silent = false;
    EXPECT_EQ(connects_anew(), anew);

    // Who signs out meanwhile wants none.
    network.ConnectAnew("127.0.0.1", server.port());
    network.Logout(false);
    ASSERT_TRUE(Tells("intro"));
    EXPECT_FALSE(network.IsConnecting());
}

// The PC program's reserved tables bear their own key. Another one's game server may have that number, too.
TEST_F(LinkTest, AReservedTableThatWasOnItsWayIsAskedForAgain) {
    ASSERT_TRUE(Connected());
    network.tables.SetTableDataInfo(1, {._tableNumber = 5001, ._gsNo = 1});
    network.tables.SetTableDataInfo(2, {._gameOption = 30, ._gsNo = 2});
    network.openings.Push_ReserveTableDataInfo({._gameOption = 30, ._gsNo = 3});
    way_back.OnLinkLost();  // so that it waits
    servers->link.Drop();
    EXPECT_TRUE(Until([&] { return !network.IsLsConnected(); }));
    std::vector<int32> waiting = network.openings.GetReserveTableGCKeyList();
    std::ranges::sort(waiting);
    EXPECT_EQ(waiting, (std::vector<int32>{2, 3}));
}

// Also without a link, whose end would lead there.
TEST_F(LinkTest, TheIntroCanBeReachedFromAnywhere) {
    for (const bool linked : {true, false}) {
        if (linked) ASSERT_TRUE(Connected());
        way_back.OnLinkLost();
        network.openings.Push_ReserveTableDataInfo({._gsNo = 1});
        host.Take();
        network.ReturnToIntro();
        EXPECT_TRUE(Tells("intro"));
        EXPECT_TRUE(network.openings.GetReserveTableGCKeyList().empty()) << "it was this player's";
        EXPECT_EQ(host.Count("intro"), 1);
        EXPECT_FALSE(network._relogin);
        EXPECT_FALSE(network._logout);
    }
}

TEST_F(LinkTest, TheLauncherIsOurOwnAndStartedWithoutAShell) {
    engine::ScriptedProcesses processes;
    network.ExcuteLauncher();
    ASSERT_EQ(processes.running.size(), 1u);
    std::vector<std::string> arguments = processes.running.begin()->second;
    const std::filesystem::path program = arguments[0];
    EXPECT_TRUE(std::filesystem::exists(program.parent_path() / "test_session")) << program;
    arguments.erase(arguments.begin());
    EXPECT_EQ(arguments, (Story{"-screen-width", "480", "-screen-height", "300", "-center_screen"}));
    EXPECT_TRUE(world.QuitRequested());
}

// The client logs in, asks for a table, opens its session and connects to it. Whatever the server had done
// when the link went, the client comes to its table, and says everything once on each link.
TEST_F(LinkTest, RecoversFromALossAtEveryStep) {
    host.on_link_up = [] { Send(P_CONN_Login_REQ()); };
    host.on_link_loss = [this] { Connect(); };
    idle_seconds = 0.1;
    host.on_command = [this](const Arrival& arrival) {
        if (arrival.receipt.packet == P_CONN_Login_RES::kPid) {
            way_back.OnSignedIn();
            network.tables.SetTableDataInfo(1, {._connectGameType = _e_si_no::HO_NORMAL});
            P_RingGame_GS_Info_REQ request;
            request.si_no = _e_si_no::HO_NORMAL;
            request.relay_client_key = 1;
            Send(request);
        } else if (arrival.receipt.packet == P_RingGame_GS_Info_RES::kPid) {
            network.tables.RelayConnect("127.0.0.1", 5000, 1);
        }
    };
    const Story all{"CONN_Login_REQ", "RingGame_GS_Info_REQ", "Connect_Version_REQ of 1", "Connect_REQ of 1"};
    Connect();
    for (const bool answers : {false, true}) {
        for (size_t step = 1; step <= all.size(); ++step) {
            SCOPED_TRACE(fmt::format("step {}{}", step, answers ? ", answered" : ""));
            answers_first = answers;
            received = 0;
            drop_at = int(step);
            if (servers) servers->link.Drop();
            ASSERT_TRUE(Until([&] { return received > drop_at; }));
            host.Take();
            ASSERT_TRUE(Tells("command P_Connect_RES of 1"));
            EXPECT_EQ(servers->received, all);
            EXPECT_EQ(servers->relays.size(), 1u);
            EXPECT_EQ(network.tables.GetConnectedGSKeyList(), std::vector<int64>{1});
        }
    }
}

TEST_F(LinkTest, RecoversFromALossDuringTheHandshake) {
    host.on_link_loss = [this] { Connect(); };
    idle_seconds = 0.1;
    for (const size_t bytes : {0, 1, 20, 60}) {
        SCOPED_TRACE(bytes);
        server.faults.drop_after = bytes;
        host.Take();
        Connect();
        ASSERT_TRUE(Tells("reconnect"));
        server.faults.drop_after.reset();
        ASSERT_TRUE(Until([&] { return network.IsLsConnected() && servers; }));
        host.on_link_loss = nullptr;
        servers->link.Drop();
        ASSERT_TRUE(Until([&] { return !network.IsLsConnected(); }));
        host.on_link_loss = [this] { Connect(); };
    }
}

}  // namespace
}  // namespace session
