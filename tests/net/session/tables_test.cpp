/*
 * Runs the table sessions of network.tables against sandboxed servers and a recording host, from
 * opening through moves and re-entry to the end. A test opens a key, waits until the host's story
 * or some condition shows that a step has happened, and then compares the host's counts, the
 * servers' relays and packets, and the lists of keys and reserved tables. Ends arrive later than
 * they are asked for, so much of this is about an old session's end or answer meeting a key that
 * is in use again. TableInfoManager is one instance for the whole process and keeps its records
 * from one pass to the next.
 */
#include "tests/harness/log/errors.h"
#include "tests/net/session/session_test.h"

namespace session {
namespace {

class TablesTest : public SessionTest {
protected:
    TablesTest() { EXPECT_TRUE(Connected()); }

    // Waits for the host to hear the connect answer for this key; tests take that as the point
    // from which the session stands.
    testing::AssertionResult Seated(int64 gc_key) {
        return Tells(fmt::format("command P_Connect_RES of {}", gc_key));
    }
};

TEST_F(TablesTest, EightOpenAndCloseAtOnceAndTheirKeysAreUsedAgain) {
    SetRole(Role::lobby);
    for (int round = 0; round < 3; ++round) {
        // Both records start empty in each round, so the counts below are those of one round: two
        // packets for each of 8 keys make 16.
        host.Take();
        servers->received.clear();
        // From the second round on, the ends of the earlier sessions are still to come.
        for (int64 key = 1; key <= 8; ++key) Open(key);
        for (int64 key = 1; key <= 8; ++key) EXPECT_TRUE(Seated(key));
        EXPECT_EQ(servers->relays.size(), 8u);
        EXPECT_EQ(servers->received.size(), 16u) << "version and connect, once for each";
        EXPECT_EQ(network.tables.GetConnectedGSKeyList().size(), 8u);
        EXPECT_EQ(TableInfoManager::Instance()->GetReserveTableIndexList().size(), 8u);
        // The late ends of the previous round must not close windows, since the same keys now
        // belong to new sessions.
        EXPECT_EQ(host.Count("close window"), 0);
        for (int64 key = 1; key <= 8; ++key) network.tables.req_relay_disconnect(key);
    }
    // Three rounds asked for 24 ends, but only the last eight find their keys not taken again, so
    // eight windows close.
    EXPECT_TRUE(Until([&] { return host.Count("close window") == 8 && servers->relays.empty(); }));
    EXPECT_TRUE(network.tables.GetConnectedGSKeyList().empty());
    EXPECT_TRUE(TableInfoManager::Instance()->GetReserveTableIndexList().empty());
}

TEST_F(TablesTest, ASessionWithoutARecordIsClosed) {
    harness::ExpectError("GetTableDataInfo is null");
    // RelayConnect is called without a stored TableDataInfo. The session then has nothing to
    // introduce itself with, so it closes its relay before a single packet is sent.
    network.tables.RelayConnect("127.0.0.1", 5000, 1);
    EXPECT_TRUE(Until([&] { return !network.tables.IsConnectedGSKey(1) && servers->relays.empty(); }));
    EXPECT_TRUE(servers->received.empty());
}

TEST_F(TablesTest, OpeningAKeyTwiceEndsItsSession) {
    harness::ExpectError("relay_already_created");
    Open(1);
    EXPECT_TRUE(Seated(1));
    // The second opening does not replace the session: the host hears that key 1 has no commands,
    // and then both the key and its relay go.
    Open(1);
    EXPECT_EQ(host.story.back(), "no commands of 1");
    EXPECT_TRUE(Until([&] { return !network.tables.IsConnectedGSKey(1) && servers->relays.empty(); }));
}

TEST_F(TablesTest, AMoveKeepsTheKeyAndAnUnwillingServerEndsIt) {
    harness::ExpectError("except_domain_to_ip_fail");
    Open(2);
    EXPECT_TRUE(Seated(2));
    Show(2);
    P_RingGame_Table_Move_GS_Info_REQ request;
    request.si_no = _e_si_no::HO_NORMAL;
    request.gameOptinNo = 4;
    request.relay_client_key = 2;
    Send(request);
    EXPECT_TRUE(host.Count("move 2"));

    // The disconnect below connects to whatever address the stored record holds, so the test
    // writes one into it through the reference.
    TableDataInfo& info = *network.tables.GetTableDataInfo(2);
    info._ip = "127.0.0.1";
    host.Take();
    // While a move is pending, a disconnect is not an end. The same key connects again, the new
    // connect is marked as a move and carries option 4 from the request, and no table is closed.
    network.tables.req_relay_disconnect(2);
    EXPECT_TRUE(Seated(2));
    EXPECT_TRUE(last_connect.is_move_table);
    EXPECT_EQ(last_connect.gameOptionNo, 4u);
    EXPECT_TRUE(TableInfoManager::Instance()->GetReserveTableIndexList().empty());
    EXPECT_EQ(host.Count("close table"), 0);

    network.tables.SetTableDataInfo(2, {._isTableMove = true});
    SendTo(2, P_Close_REQ());
    EXPECT_EQ(network.tables.GetTableDataInfo(2), nullptr) << "who leaves meanwhile wants no other table";

    // A name that can't be resolved gives the new connection no address. The expected error is
    // logged, the table is closed and its record is dropped.
    network.tables.SetTableDataInfo(2, {._ip = "nowhere", ._isTableMove = true});
    network.tables.req_relay_disconnect(2);
    EXPECT_TRUE(Tells("close table 2"));
    EXPECT_EQ(network.tables.GetTableDataInfo(2), nullptr);
}

// The window may be showing the result, and would keep its answer back.
TEST_F(TablesTest, AReEntryTakesTheTablesKeyWhateverThatShows) {
    SetRole(Role::lobby);
    host.has_window = true;
    const ReEntry entry{.game_server = 9, .game = _e_si_no::HO_TOURNEY, .tournament = 30};
    for (const bool has_ended : {false, true}) {
        Open(1);
        EXPECT_TRUE(Seated(1));
        Show(1);
        host.Take();
        host.result_shown_at = 1;
        // The second pass lets the server end the session first, so the window has been asked and
        // its answer is still owed when the re-entry comes.
        if (has_ended) {
            servers->link.CloseRelay(*servers->relays[1]);
            EXPECT_TRUE(Tells("ask window 1"));
        }
        // What the first session sent is dropped, so the one GS_Info_REQ counted below can only
        // come from the re-entry.
        servers->received.clear();
        network.tables.EnterAgain(1, entry);
        EXPECT_TRUE(Until([&] { return std::ranges::count(servers->received, "GS_Info_REQ") == 1; }));
        network.tables.ProcessRelayDisconnected(1, false);  // the window's late answer
        // The record under key 1 is already that of tournament 30. An answer of false ends a
        // session whose relay is gone, as the test of late answers shows, but here it must touch
        // nothing.
        EXPECT_EQ(network.tables.GetTableDataInfo(1)->_tournamentNumber, 30);
        EXPECT_EQ(host.Count("window 1: re-entry"), 1);
        EXPECT_EQ(host.Count("close window 1"), 0);
    }
}

TEST_F(TablesTest, WhoIsCalledToHisNewPlaceKeepsNoPictureOfTheOld) {
    for (const Role role : {Role::phone, Role::lobby}) {
        SetRole(role);
        for (const bool has_ended : {false, true}) {
            host.has_window = role == Role::lobby;
            Open(1);
            EXPECT_TRUE(Seated(1));
            Show(1);
            host.result_shown_at = 1;
            if (has_ended) {
                servers->link.CloseRelay(*servers->relays[1]);
                // Either sign will do: the session is kept as ended, or the host has been told to
                // ask the window.
                EXPECT_TRUE(Until([&] { return network.tables.HasEnded(1) || host.Count("ask window 1"); }));
            }
            // Result and window are both gone before the call, and the entry names no game server.
            // EnterAgain then closes what is left, a window in the lobby or a table on the phone,
            // and frees the key.
            host.result_shown_at.reset();
            host.has_window = false;
            host.Take();
            network.tables.EnterAgain(1, {.game = _e_si_no::HO_TOURNEY, .tournament = 30});
            EXPECT_TRUE(Tells(role == Role::lobby ? "close window 1" : "close table 1"));
            EXPECT_FALSE(network.tables.IsConnectedGSKey(1));
            // The manager outlives the pass, and the next one opens key 1 again, so its records
            // are cleared here.
            TableInfoManager::Instance()->ClearTableInfo();
        }
    }
}

TEST_F(TablesTest, ATableThatShowsAResultKeepsItsSessionUntilThatIsClosed) {
    Open(1);
    EXPECT_TRUE(Seated(1));
    Show(1);
    host.result_shown_at = 1;
    servers->link.CloseRelay(*servers->relays[1]);
    EXPECT_TRUE(Until([&] { return host.story.back() == "hide"; }));
    EXPECT_TRUE(network.tables.IsConnectedGSKey(1));
    network.tables.req_relay_disconnect(1);
    // Checked without waiting: the relay has long gone, so nothing is left that the disconnect
    // would have to wait for.
    EXPECT_FALSE(network.tables.IsConnectedGSKey(1));
    host.result_shown_at.reset();
    Open(1);
    EXPECT_TRUE(Seated(1));
}

TEST_F(TablesTest, ALateAnswerOfAWindowDoesNotEndTheNextSession) {
    SetRole(Role::lobby);
    host.has_window = true;
    Open(1);
    EXPECT_TRUE(Seated(1));
    servers->link.Drop();
    EXPECT_TRUE(Tells("windows: link lost"));
    EXPECT_EQ(host.Count("ask window 1"), 1);
    EXPECT_TRUE(Connected());
    host.Take();
    Open(1);
    EXPECT_TRUE(Seated(1));
    // This answer belongs to the session that fell with the link. The new one still has its relay,
    // so the key stays connected.
    network.tables.ProcessRelayDisconnected(1, true);
    EXPECT_TRUE(network.tables.IsConnectedGSKey(1));

    servers->link.CloseRelay(*servers->relays[1]);
    EXPECT_TRUE(Tells("ask window 1"));
    // Now the relay is closed and the window has been asked, so the answer counts: false frees the
    // key and closes the window.
    network.tables.ProcessRelayDisconnected(1, false);
    EXPECT_FALSE(network.tables.IsConnectedGSKey(1));
    EXPECT_EQ(host.Count("close window 1"), 1);
}

TEST_F(TablesTest, SomeTablesWantToKnowWhereThePlayerIs) {
    const TableDataInfo info{._connectGameType = _e_si_no::HO_NORMAL, ._isGPSRestriction = true};
    Open(1, info);
    // Without a position, and with none on its way, the relay is closed again before anything is
    // sent, and the reserved table is given back.
    EXPECT_TRUE(Tells("no position"));
    EXPECT_TRUE(Until([&] { return servers->relays.empty(); }));
    EXPECT_TRUE(servers->received.empty());
    EXPECT_TRUE(TableInfoManager::Instance()->GetReserveTableIndexList().empty());

    host.position.state = Position::State::loading;
    Open(1, info);
    Open(2, info);
    EXPECT_TRUE(Until([&] { return servers->relays.size() == 2; }));
    // For 25 seconds both relays stay open while not even the version is sent.
    for (int i = 0; i < 25; ++i) Frame(1);  // the player is being asked for it
    EXPECT_TRUE(servers->received.empty());
    host.position = {Position::State::known, 37.5, 127};
    // One more frame lets the waiting sessions see the position, and the connect carries it, with
    // 37.5 as the latitude.
    Frame(0.2);
    EXPECT_TRUE(Seated(1));
    EXPECT_TRUE(Seated(2));
    EXPECT_EQ(last_connect.gps.latitude, 37.5);
}

}  // namespace
}  // namespace session
