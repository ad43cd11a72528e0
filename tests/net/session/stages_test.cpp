/*
 * Brings a table to a stage of its session, lets something go wrong there, and checks what the
 * player is told and what is left behind. Reach leads the table to the stage, Refuse makes the
 * refusal that fits it, and Told picks the player's messages out of the story. Further tests cover
 * a leave that is refused, a return under a second key, a move between tables and a paid re-entry.
 * The rounds of a test share one link, so each has to end its relays and clear what it noted
 * before the next one counts on it.
 */
#include "tests/net/session/session_test.h"

namespace session {
namespace {

class StagesTest : public SessionTest {
protected:
    static constexpr int64 kKey = 1;

    // EXPECT and not ASSERT, as the ASSERT macros cannot be used in a constructor.
    StagesTest() { EXPECT_TRUE(Connected()); }

    RelaySessions& Tables() { return network.tables; }

    // Each stage is built on the ones before it, and the early returns stop at the one asked for.
    // The host's seat is set by the key, 1, while 70 is the table's number that shows up in the
    // messages.
    void Reach(Stage stage, bool has_seat) {
        host.has_window = host.GetRole() == Role::lobby;
        host.seat_at = has_seat ? std::optional(int32(kKey)) : std::nullopt;
        Tables().SetTableDataInfo(
            kKey, {._connectGameType = _e_si_no::HO_NORMAL, ._tableNumber = 70, .has_seat = has_seat});
        if (stage == Stage::asked) return;
        Tables().RelayConnect("127.0.0.1", 5000, kKey);
        // No frame has run since RelayConnect, so the client has not heard an answer yet.
        if (stage == Stage::connecting) return;
        // A failure here returns from Reach only; the test that called it goes on.
        ASSERT_TRUE(Tells("command P_Connect_RES of 1"));
        if (stage == Stage::entering) return;
        Tables().NoteArrival(kKey);
        Show(kKey);
        // The sandbox does not answer this request, so the table stays in the leaving stage.
        if (stage == Stage::leaving) SendTo(kKey, P_Close_REQ());
    }

    // Being refused is a different call in each stage. Connecting and there have none, and no case
    // below asks for one.
    void Refuse(Stage stage) {
        if (stage == Stage::asked) Tables().OnRefused(kKey);
        if (stage == Stage::entering) Tables().EndRefused(kKey);
        if (stage == Stage::leaving) stays = Tables().NoteStaying(kKey);
    }

    bool stays = false;

    // What the player is told.
    std::string Told() {
        // Takes the whole story, so any other check on it has to come first. Several messages are
        // joined, as in "slow, seat kept at 70", so one too many fails the comparison as well.
        std::string told;
        for (const std::string& line : host.Take())
            for (const char* start : {"slow", "toast", "way back", "seat kept", "not let go", "unheard"})
                if (line.starts_with(start)) told += told.empty() ? line : ", " + line;
        return told;
    }
};

// Each event is named by the member of StageRule that belongs to it. The test below only compares
// these pointers, to choose what it does to the table.
constexpr auto kSilent = &StageRule::silent, kRefused = &StageRule::refused, kEnded = &StageRule::ended,
               kPutOut = &StageRule::put_out;

// Runs each case first without a seat and then with one. Silence while entering, for instance,
// must give "way back to 70" to a player without a seat and "seat kept at 70" to one who has it.
TEST_F(StagesTest, WhateverFailsHeKnowsWhereHeIsAndIsOfferedWhatIsHis) {
    struct Case {
        Stage from;
        Stage StageRule::*event;
        const char *told, *told_with_seat;
    };
    const Case cases[] = {
        {Stage::asked, kSilent, "slow", "seat kept at 70"},
        {Stage::asked, kRefused, "", "seat kept at 70"},
        {Stage::asked, kPutOut, "", ""},
        {Stage::connecting, kSilent, "way back to 70", "seat kept at 70"},
        {Stage::entering, kSilent, "way back to 70", "seat kept at 70"},
        {Stage::entering, kRefused, "", "seat kept at 70"},
        {Stage::entering, kEnded, "way back to 70", "seat kept at 70"},
        {Stage::entering, kPutOut, "", ""},
        {Stage::there, kEnded, "toast about 70", "seat kept at 70"},
        {Stage::there, kPutOut, "", ""},
        {Stage::leaving, kSilent, "", "unheard of 70"},
        {Stage::leaving, kRefused, "", "not let go of 70"},
        {Stage::leaving, kEnded, "", "unheard of 70"},
        {Stage::leaving, kPutOut, "", ""},
    };
    for (const auto& [from, event, told, told_with_seat] : cases) {
        for (const bool has_seat : {false, true}) {
            SCOPED_TRACE(fmt::format("stage {}, told '{}', seat {}", int(from), told, has_seat));
            Reach(from, has_seat);
            // Removed before the event, so that the end of the session finds no table on show.
            if (from == Stage::leaving) TableInfoManager::Instance()->RemoveTableInfo(kKey);
            // One step of 21 seconds is long enough for every silent stage in the list to be given
            // up.
            if (event == kSilent) Frame(21);
            if (event == kRefused) Refuse(from);
            // The server's end closes the relay here, while in the next line it is the client that
            // hangs up.
            if (event == kEnded) servers->link.CloseRelay(*servers->relays[kKey]);
            if (event == kPutOut) Tables().req_relay_disconnect(kKey);
            // Both ends must have let go before the checks, or the next round would start with a
            // relay still open.
            EXPECT_TRUE(Until([&] { return !Tables().IsConnectedGSKey(kKey) && servers->relays.empty(); }));
            EXPECT_EQ(Told(), has_seat ? told_with_seat : told);
            EXPECT_EQ(Tables().Coming(kKey), nullptr);
            EXPECT_TRUE(TableInfoManager::Instance()->GetReserveTableIndexList().empty());
            // The way back outlives the session: the table's number is still known after
            // everything else has been cleared.
            EXPECT_EQ(Tables().WayTo(kKey)._tableNumber, 70);
            TableInfoManager::Instance()->ClearTableInfo();
        }
    }
}

// A refused leave depends on the seat. Without one the relay is closed all the same; with one the
// table stays connected, and no message is shown in either case.
TEST_F(StagesTest, WhoMayNotLeaveOrChangeStaysWhereHeIs) {
    for (const Role role : {Role::phone, Role::lobby}) {
        SetRole(role);
        Reach(Stage::leaving, false);
        Refuse(Stage::leaving);
        EXPECT_TRUE(Until([&] { return servers->relays.empty(); })) << "he only watched";
        EXPECT_EQ(Told(), "");
        TableInfoManager::Instance()->ClearTableInfo();

        Reach(Stage::leaving, true);
        Refuse(Stage::leaving);
        EXPECT_TRUE(stays) << "he reads it at his table";
        EXPECT_TRUE(Tables().NoteStaying(kKey)) << "he has asked twice";
        EXPECT_EQ(Told(), "");
        // The same 21 seconds that end an unanswered leave in the test above must change nothing
        // once the leave has been refused.
        Frame(21);
        EXPECT_TRUE(Tables().IsConnectedGSKey(kKey));
        for (const bool answered : {true, false}) {
            // A move is now noted for the table where he sits, and is either refused at once or
            // left unanswered for 31 seconds. Either way he stays connected and the note of the
            // move has to go.
            Tables().SetTableDataInfo(kKey, {._isTableMove = true});
            if (answered) Tables().OnRefused(kKey);
            Frame(31);
            EXPECT_TRUE(Tables().IsConnectedGSKey(kKey));
            EXPECT_EQ(Tables().GetTableDataInfo(kKey), nullptr) << "the session's end would be taken for it";
        }
        EXPECT_EQ(Told(), "");
        Tables().req_relay_disconnect(kKey);
        EXPECT_TRUE(Until([&] { return servers->relays.empty(); }));
        TableInfoManager::Instance()->ClearTableInfo();
    }
}

// To ask there again would cost him the seat that he has taken up once more.
TEST_F(StagesTest, WhoComesBackBeforeHeIsLetGoStays) {
    for (const int32 tournament : {0, 30}) {
        const TableDataInfo way{._connectGameType = _e_si_no::HO_NORMAL,
                                ._tournamentNumber = tournament,
                                ._tableNumber = 70,
                                .has_seat = true};
        // Key 1 enters table 70 and asks to leave. Before that is answered, key 2 enters the same
        // table.
        for (const int64 key : {1, 2}) {
            Open(key, way);
            ASSERT_TRUE(Tells(fmt::format("command P_Connect_RES of {}", key)));
            Tables().NoteArrival(key);
            if (key == 1) SendTo(key, P_Close_REQ());
        }
        // The relay that is left is that of key 2, as the check further down shows.
        EXPECT_TRUE(Until([&] { return servers->relays.size() == 1; }));
        // Together 22 seconds, more than an unanswered leave is given, and still no second
        // Close_REQ may go out for key 1.
        Frame(11);
        Frame(11);
        EXPECT_EQ(std::ranges::count(servers->received, "Close_REQ of 1"), 1);
        EXPECT_EQ(Told(), "");
        EXPECT_TRUE(Tables().IsConnectedGSKey(2));
        Tables().req_relay_disconnect(2);
        EXPECT_TRUE(Until([&] { return servers->relays.empty(); }));
        // The count of exactly one Close_REQ would be wrong in the second round without this.
        servers->received.clear();
    }
}

// The next table may have its address already.
TEST_F(StagesTest, BetweenTwoTablesTheWayLeadsToTheFirst) {
    harness::ExpectError("except_domain_to_ip_fail");
    // The next table has no address yet, one that leads nowhere, or one that can be reached.
    for (const char* next : {"", "nowhere", "127.0.0.1"}) {
        SCOPED_TRACE(next);
        Reach(Stage::there, false);
        const TableDataInfo way{
            ._connectGameType = _e_si_no::HO_NORMAL, ._tableNumber = 71, ._ip = next, ._isTableMove = true};
        Tables().SetTableDataInfo(kKey, way);
        host.Take();
        // With an address the client hangs up to go on to the next table. Without one the server
        // closes the old relay while the move is still open.
        if (*next)
            Tables().req_relay_disconnect(kKey);
        else
            servers->link.CloseRelay(*servers->relays[kKey]);
        // Here he does reach table 71 and is refused there. Even so the way back must name 70, the
        // last table where he really was.
        if (way._ip == "127.0.0.1") {
            EXPECT_TRUE(Tells("command P_Connect_RES of 1"));
            EXPECT_TRUE(last_connect.is_move_table);
            Tables().EndRefused(kKey);
        }
        EXPECT_TRUE(Until([&] { return !Tables().IsConnectedGSKey(kKey) && servers->relays.empty(); }));
        EXPECT_EQ(Told(), "way back to 70");
        TableInfoManager::Instance()->ClearTableInfo();
    }
}

// Once he has entered again, a refusal and 21 seconds of silence both end in "seat kept at 0". The
// seat counts although no table number is known yet, hence the 0.
TEST_F(StagesTest, APaidReEntryIsASeatFromTheFirstMoment) {
    const ReEntry entry{.game_server = 9, .game = _e_si_no::HO_TOURNEY, .tournament = 30};
    for (const bool refused : {true, false}) {
        Reach(Stage::there, false);
        Tables().EnterAgain(kKey, entry);
        // Reach connects without sending this request, so the single one comes from EnterAgain.
        // The list is cleared after each round to keep the count true.
        EXPECT_TRUE(Until([&] { return std::ranges::count(servers->received, "GS_Info_REQ") == 1; }));
        host.Take();
        refused ? Tables().OnRefused(kKey) : Frame(21);
        // Has to come before Told, which empties the story.
        EXPECT_EQ(host.Count("close table 1"), 1) << "nothing of the old one is left";
        EXPECT_EQ(Told(), "seat kept at 0");
        servers->received.clear();
    }
}

}  // namespace
}  // namespace session
