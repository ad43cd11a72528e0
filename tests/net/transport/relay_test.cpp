/*
 * Checks the sessions that are relayed over one link: opening, sending, closing, and what becomes
 * of them when the link ends. SetUp connects the link and clears the story, so each test starts
 * with session events alone. Tests tell sessions apart by key on the client's side, and by address
 * in echo->relays on the server's. Much here is about a key that is used again while packets or
 * answers for its earlier session are still on their way.
 */
#include "tests/net/transport/link_fixture.h"

namespace transport {
namespace {

class RelayTest : public LinkTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(Connected());
        app.story.clear();
    }
    // Connects only if creating worked, and returns the error of the step that failed.
    _e_error Open(int64_t key, const char* ip = "10.0.0.1") {
        const _e_error created = net.session_create(key, ip, 9000);
        return created == _e_error::no_error ? net.session_connect(key) : created;
    }
    void Close(int64_t key) {
        net.session_disconnect(key);
        EXPECT_TRUE(net.session_erase(key));
    }
};

TEST_F(RelayTest, CarriesPacketsOfSeveralSessions) {
    EXPECT_EQ(net.session_connect(1), _e_error::relay_no_gc);
    EXPECT_EQ(net.session_send(1, Note()), _e_error::relay_no_gc);
    EXPECT_EQ(Open(1), _e_error::no_error);
    EXPECT_EQ(net.session_create(1, "10.0.0.1", 9000), _e_error::relay_already_created);
    // A session counts as taken from the moment it is asked for, but can't send before "connected"
    // has been heard.
    EXPECT_EQ(net.session_connect(1), _e_error::relay_already_connected);
    EXPECT_EQ(net.session_send(1, Note()), _e_error::relay_no_connected);
    ASSERT_TRUE(Hears({"relay 1 connected"}));
    EXPECT_EQ(Open(2, "192.168.7.250"), _e_error::no_error);
    ASSERT_TRUE(Hears({"relay 1 connected", "relay 2 connected"}));
    ASSERT_EQ(echo->relays.size(), 2u);
    EXPECT_EQ(echo->relays[0]->ip, "10.0.0.1");
    EXPECT_EQ(echo->relays[1]->ip, "192.168.7.250");
    EXPECT_EQ(echo->relays[1]->port, 9000);

    app.story.clear();
    // Sent in the reverse order of opening: the echoes must come in the order of sending, each
    // under its own key.
    net.session_send(2, Note(11, 1101, "second"));
    net.session_send(1, Note(11, 1101, "first"));
    ASSERT_TRUE(Hears({"relay 2 11/1102 second", "relay 1 11/1102 first"}));

    app.story.clear();
    Close(1);
    // One session is closed by the client and one by the server; both are heard the same way.
    echo->link.CloseRelay(*echo->relays[1]);
    ASSERT_TRUE(Hears({"relay 1 disconnected", "relay 2 disconnected"}));
    EXPECT_TRUE(Until([&] { return echo->relays.empty(); }));
    EXPECT_FALSE(net.session_erase(1));
}

TEST_F(RelayTest, AddressMustBeALiteral) {
    for (const char* ip : {"localhost", "", "::1", "1.2.3"}) {
        EXPECT_EQ(Open(1, ip), _e_error::except_domain_to_ip_fail) << ip;
    }
}

TEST_F(RelayTest, LosingTheLinkEndsEachSessionOnce) {
    // Opened out of numerical order on purpose: the ends below come in the order of opening, 3
    // before 1, not by key.
    for (const int64_t key : {3, 1, 2, 4}) Open(key);
    ASSERT_TRUE(Hears({"relay 3 connected", "relay 1 connected", "relay 2 connected", "relay 4 connected"}));
    app.story.clear();
    Close(4);  // not delivered yet when the link goes
    net.session_disconnect(2);
    net.ls_disconnect();
    // Session 3 is already gone for callers, though its end hasn't been delivered yet.
    EXPECT_EQ(net.session_connect(3), _e_error::relay_no_gc);
    // Sessions that were closed before the link went keep their plain ending and come first. Only
    // those still open end "with the link", and the link's own end is last.
    EXPECT_TRUE(Hears({"relay 4 disconnected", "relay 2 disconnected", "relay 3 disconnected with the link",
                       "relay 1 disconnected with the link", "disconnected"}));

    app.story.clear();
    EXPECT_EQ(Open(1), _e_error::not_connected);
    EXPECT_TRUE(Hears({"relay 1 disconnected"}));
}

// Tables use the lowest free key, so a key is soon in use again.
TEST_F(RelayTest, SuccessorsHearNothingOfEarlierSessions) {
    Open(1);
    ASSERT_TRUE(Hears({"relay 1 connected"}));
    app.story.clear();

    // Packets of the first session are waiting when the second one opens.
    echo->link.faults.merge = 2;
    for (const char* text : {"old", "old"}) echo->link.Send(*echo->relays[0], Note(12, 1, text));
    // Both packets have arrived together, but only one has been delivered. The second must vanish
    // with its session and not be heard by the next one.
    ASSERT_TRUE(Hears({"relay 1 12/1 old"}));
    echo->link.faults.merge = 0;
    Close(1);
    Open(1, "10.0.0.2");
    ASSERT_TRUE(Hears({"relay 1 12/1 old", "relay 1 disconnected", "relay 1 connected"}));

    // A session closed before the server has answered: the answer isn't taken for that of the next.
    app.story.clear();
    Close(1);
    Open(1, "10.0.0.3");
    Close(1);
    Open(1, "10.0.0.4");
    ASSERT_TRUE(Hears({"relay 1 disconnected", "relay 1 disconnected", "relay 1 connected"}));
    EXPECT_TRUE(Until([&] { return echo->relays.size() == 1; }));
    EXPECT_EQ(echo->relays[0]->ip, "10.0.0.4");
    net.session_send(1, Note(12, 1, "new"));
    EXPECT_TRUE(
        Hears({"relay 1 disconnected", "relay 1 disconnected", "relay 1 connected", "relay 1 12/2 new"}));
}

// Nothing in an answer says which opening it means, and the first one may come late or never.
TEST_F(RelayTest, TheServerIsAskedForOneSessionWithAKeyAtATime) {
    enum Answer { late, very_late, lost };
    for (const Answer answer : {late, very_late, lost}) {
        SCOPED_TRACE(answer);
        const char* next = answer == very_late ? "10.0.0.1" : "10.0.0.2";
        echo->link.faults.silent = answer == lost;
        echo->link.faults.merge = 2;  // it leaves with the next packet
        Open(1, "10.0.0.1");
        ASSERT_TRUE(Until([&] { return echo->relays.size() == 1; }));
        Close(1);
        Open(1, next);
        // These 8 seconds aren't enough to give up on the first answer. The 3 more below make 11,
        // after which the second session is asked for without it.
        for (int i = 0; i < 20; ++i) Frame(0.4f);
        EXPECT_EQ(echo->relays.size(), 1u) << "the first one may still be answered";

        // This is the second packet that merge waits for, so the held answer leaves along with it.
        if (answer == late) echo->link.Send(Note());
        if (answer != very_late) echo->link.faults = {};
        if (answer != late) Frame(3);
        EXPECT_TRUE(Until([&] { return std::ranges::count(app.story, "relay 1 connected") == 1; }));
        echo->link.faults = {};
        net.session_send(1, Note(12, 1, "new"));
        EXPECT_TRUE(Until([&] { return app.story.back() == "relay 1 12/2 new"; }));
        EXPECT_EQ(reached, next);
        Close(1);
        // When the answer was lost, the client never learned of the first session and can't close
        // it, so the server keeps that one.
        const size_t unheard = answer == lost ? 1 : 0;
        EXPECT_TRUE(Until([&] { return echo->relays.size() == unheard; }));
        app.story.clear();
    }
}

}  // namespace
}  // namespace transport
