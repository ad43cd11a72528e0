/*
 * Checks how network.under_way remembers what a player has asked for, so that the same wish is not
 * begun twice. Some tests call Begin and End themselves, others let a wish travel in a table's
 * record through request, answer, connect and arrival. A wish ends by success, refusal, silence or
 * a lost link, and Frame with a number of seconds makes the silence pass at once.
 */
#include "net/session/join_request.h"
#include "net/session/request_rule.h"
#include "tests/net/session/session_test.h"

namespace session {
namespace {

class UnderWayTest : public SessionTest {
protected:
    UnderWayTest() { EXPECT_TRUE(Connected()); }

    static constexpr auto kGame = _e_si_no::HO_NORMAL;
    const Wish any_seat = Wish::AnySeat(kGame, 5);

    // As a tile of the lobby does, and the answer's command after it.
    void Ask(int32 gc_key) {
        // The record is stored before the request goes out, because the wish is in the record and
        // the request names only the key.
        network.tables.SetTableDataInfo(gc_key,
                                        {._connectGameType = kGame, ._gameOption = 5, .wish = any_seat});
        P_RingGame_GS_Info_REQ request;
        request.relay_client_key = gc_key;
        Send(request);
    }
    void Answer(int32 gc_key, int32 table) {
        // Needs the record that Ask has stored for the same key.
        network.tables.GetTableDataInfo(gc_key)->_tableNumber = table;
        ConnectOnce(network.tables, "127.0.0.1", 5000, gc_key);
    }
    static List<int32> NotThese(int32 gc_key) {
        P_RingGame_GS_Info_REQ request;
        request.relay_client_key = gc_key;
        // Only fills in the request and never sends it, so the excluded tables can be read without
        // a server.
        FindRequestRule(P_RingGame_GS_Info_REQ::kPid, false).fill(request);
        return request.table_list;
    }

    UnderWay& under_way = network.under_way;
};

TEST_F(UnderWayTest, AWishLastsUntilItsEndOrASilentServerOrALostLink) {
    const Wish order = Wish::Order(7);
    EXPECT_TRUE(under_way.Begin(order));
    EXPECT_FALSE(under_way.Begin(order));
    // The same number under another kind is another wish, so Machine 7 may begin while Order 7 is
    // under way.
    EXPECT_TRUE(under_way.Begin(Wish::Machine(7)));
    under_way.End(order);
    EXPECT_TRUE(under_way.Begin(order, 30));
    // 21 seconds are more than a wish gets by default, but less than the 30 given to the order, so
    // only the machine's wish runs out.
    Frame(21);
    EXPECT_FALSE(under_way.Has(Wish::Machine(7)));
    EXPECT_EQ(host.Count("slow"), 1) << "the player may ask again, and is told why";
    EXPECT_TRUE(under_way.Has(order));
    servers->link.Drop();
    EXPECT_TRUE(Tells("reconnect"));
    EXPECT_FALSE(under_way.Has(order));
    under_way.Begin(order);
    EXPECT_TRUE(Connected());
    EXPECT_FALSE(under_way.Has(order)) << "it has reached nobody";
}

TEST_F(UnderWayTest, ATableIsOnItsWayFromTheQuestionUntilItIsThere) {
    for (const bool on_pc : {false, true}) {
        SetRole(on_pc ? Role::lobby : Role::phone);
        Ask(1);
        EXPECT_TRUE(under_way.Has(any_seat));
        Answer(1, 70);
        EXPECT_TRUE(Tells("command P_Connect_RES of 1"));
        EXPECT_TRUE(under_way.Has(any_seat));
        // Once the server has named table 70, the wish for any seat and the wish for that table
        // are both under way.
        EXPECT_TRUE(under_way.Has(Wish::Table(kGame, 70)));
        EXPECT_EQ(NotThese(2), List<int32>{70}) << "or the server could name it once more";
        network.tables.NoteArrival(1);
        EXPECT_EQ(under_way.Has(any_seat), on_pc) << "its window is still to come";
        host.has_window = true;
        EXPECT_FALSE(under_way.Has(any_seat));

        Ask(2);
        Answer(2, 70);
        // Table 70 is already open under key 1, so the second answer leads the host there and its
        // wish is over at once.
        EXPECT_EQ(host.Count("go to table 1"), 1);
        EXPECT_FALSE(under_way.Has(any_seat));
        host.has_window = false;
        network.tables.req_relay_disconnect(1);
        EXPECT_TRUE(Until([&] { return !network.tables.IsConnectedGSKey(1); }));
        host.Take();
    }
}

TEST_F(UnderWayTest, ARefusedOrForgottenTableMayBeAskedForAgain) {
    refusal = _e_lcs_err_t::no_error_value_1;
    Ask(1);
    EXPECT_TRUE(Until([&] { return !under_way.Has(any_seat); }));
    // A record with a wish but no request behind it: no answer can come, so only the passing time
    // ends the wish.
    network.tables.SetTableDataInfo(1, {._connectGameType = kGame, .wish = any_seat});
    Frame(21);
    EXPECT_FALSE(under_way.Has(any_seat));
    EXPECT_EQ(host.Count("slow"), 1);
    Ask(1);
    Answer(1, 70);
    EXPECT_TRUE(Tells("command P_Connect_RES of 1"));
    Frame(21);  // its own server says no more
    EXPECT_FALSE(under_way.Has(any_seat));
    // The connection stands but brings nothing more. The wish ends here too, and the host hears of
    // a way back.
    EXPECT_EQ(host.Count("way back"), 1);
}

// The server names the table, but not the group for which "Play" would ask.
TEST_F(UnderWayTest, ASeatThatComesBackAfterALostLinkIsStillWhatHadLedThere) {
    Ask(1);
    Answer(1, 70);
    EXPECT_TRUE(Tells("command P_Connect_RES of 1"));
    network.tables.NoteArrival(1);
    servers->link.Drop();
    EXPECT_TRUE(Tells("reconnect"));
    EXPECT_TRUE(Connected());
    EXPECT_FALSE(under_way.Has(any_seat));
    // Its game may be another one than "Play" has named.
    network.tables.SetTableDataInfo(
        3, {._connectGameType = _e_si_no::OM_NORMAL, ._tableNumber = 70, .has_seat = true});
    // Key and game differ from those of the first record. Table 70 is what ties this seat to the
    // wish that had led there.
    EXPECT_TRUE(under_way.Has(any_seat));
}

}  // namespace
}  // namespace session
