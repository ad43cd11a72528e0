/*
 * Runs a Networker against test servers on loopback and checks which events and errors its App is
 * told of. A test starts something with the ls_ or session_ calls, then waits with Hears or Until
 * for the expected story. Many of them use the fixture's echoing server and set faults on it or on
 * its link, while RawServer takes its place where the exact frames and their order matter. Time
 * limits are reached by passing made-up seconds to Frame or Update, except for the dead network,
 * which takes real time.
 */
#include <linux/filter.h>

#include <asio/read.hpp>
#include <asio/write.hpp>

#include <random>

#include "net/transport/control_packets.h"
#include "tests/net/transport/link_fixture.h"

namespace transport {
namespace {

TEST_F(LinkTest, ConnectsAndTalks) {
    EXPECT_EQ(net.ls_send(Note()), _e_error::not_connected);
    Connect();
    // Starting to connect isn't enough: sending is refused until the handshake is through, which
    // shows as "connected".
    EXPECT_EQ(net.ls_send(Note()), _e_error::not_connected);
    ASSERT_TRUE(Hears({"connected"}));

    // The server sends each note back with its second number raised by one, so 9011 is heard as
    // 9012. The empty text shows that a note without any text is delivered too.
    for (const char* text : {"one", "two", ""})
        EXPECT_EQ(net.ls_send(Note(100, 9011, text)), _e_error::no_error);
    EXPECT_TRUE(Hears({"connected", "100/9012 one", "100/9012 two", "100/9012 "}));

    // A second connect on a running link only reports an error; the link must stay usable for the
    // note that follows.
    net.ls_connect();
    EXPECT_EQ(app.errors, (Story{"already connect call."}));
    net.ls_send(Note(100, 9011, "bye"));
    net.ls_disconnect();
    net.ls_disconnect();
    EXPECT_TRUE(Hears({"connected", "100/9012 one", "100/9012 two", "100/9012 ", "disconnected"}));
    // Three notes were echoed before, so the fourth packet is "bye". It must still go out although
    // the disconnect follows at once, and its echo is not heard.
    EXPECT_TRUE(Until([&] { return packets == 4; }));  // also the last one

    // The same object connects again, from the start.
    app.story.clear();
    Connect();
    EXPECT_TRUE(Hears({"connected"}));
    // The one error is still "already connect call." from above, as only the story was cleared;
    // connecting again adds none.
    EXPECT_EQ(app.errors.size(), 1u);
}

TEST_F(LinkTest, FindsServersByName) {
    // The length of 11 keeps two zero bytes behind the nine letters, so a name padded with zeros
    // must be found as well.
    net.ls_create(std::string("localhost\0\0", 11), server.port());
    net.ls_connect();
    EXPECT_TRUE(Hears({"connected"}));
}

TEST_F(LinkTest, DeliversOneEventPerFrame) {
    ASSERT_TRUE(Connected());
    echo->link.faults.merge = 3;  // so that all are there before the first is delivered
    for (int i = 0; i < 3; ++i) echo->link.Send(Note(100, 1, "push"));
    // Starts at 1 for "connected". The story may grow by one at most between two checks, so the
    // three frames that came together need three rounds.
    size_t heard = 1;
    EXPECT_TRUE(Until([&] {
        EXPECT_LE(app.story.size(), heard + 1);
        heard = app.story.size();
        return heard == 4;
    }));
}

TEST_F(LinkTest, FramesMayArriveSplitOrTogether) {
    for (const sandbox::Faults& faults : {sandbox::Faults{.split = 1}, sandbox::Faults{.split = 7}}) {
        server.faults = faults;
        ASSERT_TRUE(Connected());
        net.ls_send(Note(100, 1, "split"));
        ASSERT_TRUE(Hears({"connected", "100/2 split"}));

        // Setting the whole struct also takes back the split, and merge then holds the replies
        // until all three can leave together.
        echo->link.faults = {.merge = 3};
        net.ls_send(Note(100, 1, "a"));
        net.ls_send(Note(100, 3, "b"));
        net.ls_send(Note(100, 5, "c"));
        EXPECT_TRUE(Hears({"connected", "100/2 split", "100/2 a", "100/4 b", "100/6 c"}));
        net.ls_disconnect();
        // The server's side must be gone before the next round, or echo could still be the old
        // connection.
        EXPECT_TRUE(Until([&] { return !echo; }));
    }
}

// A server that does exactly what a test says, byte by byte.
struct RawServer {
    explicit RawServer(asio::io_context& io)
        : acceptor(io, {asio::ip::address_v4::loopback(), 0}), socket(io) {}

    // The bytes of a frame depend on the state the sender is in, so that state has to be set
    // before the frame is made, not before it is sent.
    static ByteList Frame(VXSendBuffer& sender, const pk_encoder& packet) {
        ByteList bytes, frame;
        packet.write(bytes, TestCipher().get());
        sender.ScramblePacket(bytes, frame);
        return frame;
    }
    // Joins the frames into a single write, so that the client can find several of them in one
    // read.
    void Send(std::initializer_list<ByteList> frames) {
        ByteList all;
        for (const ByteList& frame : frames) all.insert(all.end(), frame.begin(), frame.end());
        asio::write(socket, asio::buffer(all));
    }
    PacketHead Receive() {
        // Takes one byte at a time, so nothing of the next frame is lost from the socket when this
        // one is complete. Blocks until then.
        while (!receiver.EndReadWaiting()) {
            uint8_t byte = 0;
            asio::read(socket, asio::buffer(&byte, 1));
            receiver.AddRecvData({&byte, 1});
        }
        return *PacketHead::Read(receiver.recvPacketData());
    }

    asio::ip::tcp::acceptor acceptor;
    asio::ip::tcp::socket socket;
    VXSendBuffer sender;
    VXRecvBuffer receiver;
};

TEST_F(LinkTest, TakesFramesRightBehindTheHandshake) {
    RawServer raw(io);
    net.ls_create("127.0.0.1", raw.acceptor.local_endpoint().port());
    net.ls_connect();
    raw.socket = raw.acceptor.accept();

    const ByteList reply = RawServer::Frame(raw.sender, MPSC_SecretNumRes());
    // The reply is framed in the sender's first state and all that follows in this one, so this
    // has to stand between the two. The client must change its own state at the same point, in the
    // middle of what it has read.
    raw.sender.SetState(0, 0, 0, 0);
    raw.Send({reply, RawServer::Frame(raw.sender, Note(100, 1, "early"))});
    EXPECT_TRUE(Hears({"connected", "100/1 early"}));

    // A second reply doesn't key the running link anew.
    const ByteList again = RawServer::Frame(raw.sender, MPSC_SecretNumRes());
    raw.Send({again, RawServer::Frame(raw.sender, Note(100, 1, "late"))});
    EXPECT_TRUE(Hears({"connected", "100/1 early", "100/1 late"}));
}

// As for a phone that slept when it said so.
TEST_F(LinkTest, TheLastWordOfAServerThatClosesIsHeard) {
    // Runs the server for 100 ms of real time but takes no events from net, so both packets are
    // still waiting when the link ends.
    const auto sleep = [this] {  // nobody takes what has come
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(100);
        while (std::chrono::steady_clock::now() < end) io.poll();
    };
    for (const bool server_closes : {true, false}) {
        ASSERT_TRUE(Connected());
        echo->link.Send(Note(100, 1, "a list"));
        echo->link.Send(Note(100, 2, "signed in elsewhere"));
        sleep();
        server_closes ? echo->link.Drop() : net.ls_disconnect();
        sleep();
        // If the server closes, the last waiting packet is still delivered, but not the one before
        // it. After a disconnect of our own, neither is.
        EXPECT_TRUE(Hears(server_closes ? Story{"connected", "100/2 signed in elsewhere", "disconnected"}
                                        : Story{"connected", "disconnected"}));
    }
}

TEST_F(LinkTest, PingsEvery27Seconds) {
    RawServer raw(io);
    net.ls_create("127.0.0.1", raw.acceptor.local_endpoint().port());
    net.ls_connect();
    raw.socket = raw.acceptor.accept();
    EXPECT_EQ(raw.Receive().low, MPCS_SecretNumReq::offset);
    raw.Send({RawServer::Frame(raw.sender, MPSC_SecretNumRes())});
    // The request came in the receiver's first state; the client's frames after the reply come in
    // this one.
    raw.receiver.SetState(0, 0, 0, 0);
    ASSERT_TRUE(Hears({"connected"}));
    EXPECT_EQ(raw.Receive().low, MPCS_SecretCLRPT::offset);

    // A round is 0.1 + 26.8 + 0.1 = 27 seconds. The note is sent after the 26.8 and must be read
    // right behind the ping, so a second ping that came too early would be read in its place.
    for (uint16_t round = 1000; round < 1003; ++round) {
        Frame(0.1f);  // sends a ping
        Frame(26.8f);
        net.ls_send(Note(100, round));
        EXPECT_EQ(raw.Receive().low, VXD_AlivePing::offset);
        EXPECT_EQ(raw.Receive().low, round);
        Frame(0.1f);
    }
    for (int i = 0; i < 10; ++i) Frame(30);  // silence is no reason to end this link
    EXPECT_EQ(app.story.size(), 1u);
}

TEST_F(LinkTest, BadFrameEndsTheLinkAtOnce) {
    ASSERT_TRUE(Connected());
    echo->link.faults.corrupt_digest = true;
    echo->link.Send(Note());
    EXPECT_TRUE(Hears({"connected", "disconnected"}));
    EXPECT_EQ(app.errors, (Story{"recv digest error !!"}));
    // The client doesn't just report the end, it closes the connection too, which the server
    // notices.
    EXPECT_TRUE(Until([&] { return !echo; }));
}

// Frames in order around packets that make no sense.
TEST_F(LinkTest, SurvivesAnyPacket) {
    ASSERT_TRUE(Connected());
    net.session_create(1, "10.0.0.1", 9000);
    net.session_connect(1);
    // Writes arbitrary bytes as its content, so they needn't fit the packet that the head names.
    struct Noise : Note {
        ByteList content;
        bool WriteContent(ByteList& buffer) const override { return write_bytes(buffer, content); }
    };
    // The fixed seed gives a build the same packets in each run, so a failure can be repeated.
    std::mt19937 random(3);
    const sandbox::Relay relay{.client_key = 1};
    for (int i = 0; i < 3000; ++i) {
        Noise noise;
        noise.set(std::array<uint16_t, 3>{kLinkSegment, kRelaySegment, 100}[random() % 3],
                  uint16_t(random() % 6));
        noise.content.resize(random() % 40);
        // Bytes of 0 to 2 make small numbers likely, among them 1, the key of the session opened
        // above.
        for (uint8_t& byte : noise.content) byte = uint8_t(random() % 3);
        random() % 2 ? echo->link.Send(noise) : echo->link.Send(relay, noise);
    }
    echo->link.Send(Note(100, 1, "still there"));
    EXPECT_TRUE(Until([&] { return app.story.back() == "100/1 still there"; }));
    EXPECT_TRUE(app.errors.empty());
}

TEST_F(LinkTest, EveryFailedAttemptIsReported) {
    struct Case {
        const char* name;
        const char* ip;
        sandbox::Faults faults;
        const char* error;
    };
    // Longer than a part of a name can be: refused without asking a name server.
    static const std::string impossible_name(70, 'a');
    // drop_after is the number of bytes the server sends before it drops the link: 0 leaves
    // nothing of the handshake reply, and 20 cuts it in the middle.
    const Case cases[] = {
        {"nobody there", "127.0.0.2", {}, "Networker::OnConnect Error"},
        {"no address",
         "no.such.host.invalid",
         {},
         "GetHostAddresses func error. domain:no.such.host.invalid"},
        {"dropped at once", "127.0.0.1", {.drop_after = 0}, "OnReceive Error"},
        {"dropped in the reply", "127.0.0.1", {.drop_after = 20}, "OnReceive Error"},
        {"bad reply", "127.0.0.1", {.corrupt_digest = true}, "recv digest error"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        app.story.clear();
        app.errors.clear();
        server.faults = c.faults;
        net.ls_create(c.ip, server.port());
        // Even a hopeless attempt starts without an error. Its failure comes later, as one error
        // and one "disconnected".
        EXPECT_EQ(net.ls_connect(), _e_error::no_error);
        EXPECT_TRUE(Hears({"disconnected"}));
        ASSERT_EQ(app.errors.size(), 1u);
        EXPECT_NE(app.errors[0].find(c.error), std::string::npos) << app.errors[0];
    }
}

TEST_F(LinkTest, ConnectingEndsAfter20Seconds) {
    // The server has accepted and read the request, but its answer is held back.
    server.faults.delay = std::chrono::seconds(12);
    Connect();
    ASSERT_TRUE(Until([&] { return delayed.size() == 1; }));
    // After 19.9 seconds the attempt is still open; the next 0.2 make it 20.1 and end it.
    Frame(19.9f);
    EXPECT_TRUE(app.story.empty());
    Frame(0.2f);
    EXPECT_TRUE(Hears({"disconnected"}));

    Connect();
    ASSERT_TRUE(Until([&] { return delayed.size() == 2; }));
    Frame(12);
    delayed[0]();  // the old link's answer changes nothing
    delayed[1]();
    EXPECT_TRUE(Hears({"disconnected", "connected"}));
    // This makes 36 seconds since the second attempt began, so the limit of 20 must no longer
    // count once the link is connected.
    Frame(12);
    Frame(12);
    EXPECT_EQ(app.story.size(), 2u);
}

// From now on the system drops all that comes for this socket, as a dead network would: nothing is even
// acknowledged.
void Silence(asio::ip::tcp::socket& socket) {
    // A filter returns how many bytes of a packet to keep. This single instruction returns 0, so
    // the kernel drops each packet before TCP can answer it.
    sock_filter drop = BPF_STMT(BPF_RET | BPF_K, 0);
    const sock_fprog program{.len = 1, .filter = &drop};
    ASSERT_EQ(setsockopt(socket.native_handle(), SOL_SOCKET, SO_ATTACH_FILTER, &program, sizeof program), 0);
}

// The system's clock can't be stepped, so this one takes its time: with and without something under way.
TEST_F(LinkTest, ADeadNetworkIsNoticedWithin40Seconds) {
    // Each side has a server and a client of its own, so both cases share one wait. The order of
    // the members matters: net refers to app and so must be destroyed before it.
    struct Side {
        explicit Side(asio::io_context& io) : raw(io) {
            net.ls_create("127.0.0.1", raw.acceptor.local_endpoint().port());
            net.ls_connect();
            raw.socket = raw.acceptor.accept();
            raw.Send({RawServer::Frame(raw.sender, MPSC_SecretNumRes())});
        }
        RawServer raw;
        App app;
        Networker net{app, false, TestCipher()};
    };
    Side idle(io), talking(io);
    // Makes 20 rounds a second, of 50 ms each. Every 20th round talking sends a note, which stays
    // unacknowledged after Silence, while idle has nothing under way.
    const auto until = [&](auto condition, int seconds) {
        for (int left = seconds * 20; left > 0 && !condition(); --left) {
            idle.net.PopPacket();
            talking.net.PopPacket();
            if (left % 20 == 0) talking.net.ls_send(Note());
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        }
        return condition();
    };
    ASSERT_TRUE(until([&] { return !idle.app.story.empty() && !talking.app.story.empty(); }, 10));
    Silence(idle.raw.socket);
    Silence(talking.raw.socket);
    const Story lost{"connected", "disconnected"};
    EXPECT_TRUE(until([&] { return idle.app.story == lost && talking.app.story == lost; }, 40));
}

TEST_F(LinkTest, TooLongAPacketEndsTheLink) {
    struct Case {
        size_t size;
        _e_error result;
    };
    // A size of 4351 still goes out, 4400 fails when it is scrambled, and 10300 fails earlier,
    // when the packet is made.
    for (const auto& [size, result] :
         {Case{4351, _e_error::no_error}, Case{4400, _e_error::send_scramble_fail},
          Case{10'300, _e_error::send_make}}) {
        ASSERT_TRUE(Connected());
        EXPECT_EQ(net.ls_send(Note(100, 1, std::string(size - 3, 'a'))), result);
        // A packet that was sent leaves the link up, so the test has to end it; a refused one must
        // end it without help.
        if (result == _e_error::no_error) net.ls_disconnect();
        EXPECT_TRUE(Hears({"connected", "disconnected"}));
    }
}

TEST_F(LinkTest, SilenceEndsTheLinkWhereThatIsWanted) {
    App strict_app;
    Networker strict(strict_app, true, TestCipher());
    strict.ls_create("127.0.0.1", server.port());
    strict.ls_connect();
    ASSERT_TRUE(Until([&] {
        strict.PopPacket();
        return !strict_app.story.empty();
    }));
    // 119 silent seconds are allowed; with the next 2 it is 121, and the link ends.
    strict.Update(119);
    strict.PopPacket();
    EXPECT_EQ(strict_app.story, (Story{"connected"}));
    strict.Update(2);
    strict.PopPacket();
    EXPECT_EQ(strict_app.story, (Story{"connected", "disconnected"}));
}

}  // namespace
}  // namespace transport
