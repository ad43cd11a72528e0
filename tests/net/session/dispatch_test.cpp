#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "net/packets/core/wire.h"
#include "net/session/network_manager.h"
#include "tests/harness/log/errors.h"
#include "tests/net/session/recording_host.h"

namespace packets {

template <uint16 segment, uint16 offset>
struct TestReply : Reply<segment, offset> {
    int32 number{};
    FIELDS(number)
};
template <uint16 segment, uint16 offset>
struct TestRequest : Request<segment, offset> {
    int32 number{};
    FIELDS(number)
};

// One packet for each way that a row can take.
struct Plain : TestReply<100, 60000> {};
struct Kept : TestReply<100, 60001> {};
struct Followed : TestReply<100, 60002> {};
struct OnlyFollowed : TestReply<100, 60003> {};
struct Unasked : TestReply<100, 60004> {};
struct Listed : TestReply<100, 60005> {};
struct Ignored : TestReply<100, 60006> {};
struct Elsewhere : TestReply<100, 60007> {};
struct OfGame : TestReply<21, 60008> {};

struct Ask : TestRequest<100, 60100> {};
struct AskFollowed : TestRequest<100, 60101> {};
struct AskUnasked : TestRequest<100, 60102> {};
struct AskBoth : TestRequest<100, 60103> {};
struct AskSlowly : TestRequest<100, 60104> {};
struct AskPhone : TestRequest<100, 60105> {};
struct AskAsSlot : TestRequest<100, 60106> {};
struct AskGame : TestRequest<21, 60107> {};

const Register declared{Declare<Plain>(),        Declare<Kept>(),      Declare<Followed>(),
                        Declare<OnlyFollowed>(), Declare<Unasked>(),   Declare<Listed>(),
                        Declare<Ignored>(),      Declare<Elsewhere>(), Declare<OfGame>()};

}  // namespace packets

namespace session {
namespace {

using namespace packets;

const Receipts receipts{
    On<Plain>(),
    On<Kept>().KeepsOverlay().Label("{} "),
    On<Followed>().ThenHandler(),
    On<OnlyFollowed>().Drop().ThenHandler(),
    On<Unasked>().Empty(),
    On<Listed>().List(),
    Never<Ignored>(),
    On<Elsewhere>().At(60017).Command("Cmd_Other"),
    On<OfGame>(),
};

const RequestRules rules{
    By<Ask>("ask").Reply<Plain>(),
    By<AskFollowed>("ask followed").Reply<Followed>(),
    By<AskUnasked>("ask unasked").NoWait().Reply<Unasked>(),
    By<AskBoth>("ask both").NoWait().Relayed(kPopup).Restores<Plain>(),
    By<AskBoth>("ask both").Reply<Plain>(),
    By<AskSlowly>("ask slowly").Waits20().Unless([](const AskSlowly& r) { return r.number == 0; }),
    By<AskPhone>("ask phone").WaitsOnPhones().Relayed(kAnyWindow).Fills([](AskPhone& r) { r.number = 5; }),
    By<AskAsSlot>("ask as slot").NoWait().Relayed(kSlot).KeyIn<&AskAsSlot::number>(),
    By<AskGame>("ask game").Then([](const AskGame&, int64 gc_key) { TableViews->OnFolded(gc_key); }),
};

template <class Packet>
transport::PacketObject Arriving(Packet packet, uint16 offset = 0, int64 gc_key = kLobby) {
    if (offset) packet.low = offset;
    OtherEnd sender(packet);
    transport::ByteList bytes;
    gc_key == kLobby ? sender.write(bytes, nullptr) : sender.relay_write(gc_key, bytes, nullptr);
    return transport::PacketObject::Received(bytes, nullptr);
}

struct Screen : engine::Tracked {
    Story& story;
    explicit Screen(Story& story_) : story(story_) {}
    void OnPlain(const Plain& reply) { story.push_back("screen " + std::to_string(reply.number)); }
};

class DispatchTest : public testing::Test {
protected:
    template <class Packet>
    Story Receive(const Packet& packet, uint16 offset = 0) {
        network.dispatcher.Dispatch(kLobby, 100, offset ? offset : packet.low, Arriving(packet, offset));
        return host.Take();
    }
    template <class Reply>
    auto Noting() {
        return
            [this](const Reply& reply) { host.story.push_back("handler " + std::to_string(reply.number)); };
    }

    engine::World world;
    RecordingHost host;
    NetworkManager& network = *NetworkManager::Instance();
    Screen screen{host.story};
};

TEST_F(DispatchTest, EachPacketGoesTheWayOfItsRow) {
    harness::ExpectError("Not matching");
    EXPECT_EQ(Receive(Plain()), (Story{"hide", "command Plain"}));
    EXPECT_EQ(Receive(Kept()), (Story{"command Kept"}));
    EXPECT_EQ(Receive(Followed()), (Story{"hide", "command Followed"}));
    EXPECT_EQ(Receive(OnlyFollowed()), (Story{"hide"}));
    EXPECT_EQ(Receive(Unasked()), Story());
    EXPECT_EQ(Receive(Listed()), (Story{"hide", "list Listed"}));
    EXPECT_EQ(Receive(Ignored()), Story());
    EXPECT_EQ(Receive(Elsewhere()), Story());
    EXPECT_EQ(Receive(Elsewhere(), 60017), (Story{"hide", "command Elsewhere"}));

    network.dispatcher.Dispatch(4, 21, 60008, Arriving(OfGame(), 0, 4));
    EXPECT_EQ(host.Take(), (Story{"command OfGame of 4"}));
    network.dispatcher.Dispatch(kLobby, 256 + 100, 60000, Arriving(Plain()));
    EXPECT_EQ(host.Take(), (Story{"hide", "command Plain"})) << "only the low byte is the segment";
    network.dispatcher.Dispatch(4, 100, 60000, Arriving(Plain(), 0, 4));
    EXPECT_EQ(host.Take(), Story()) << "a game server doesn't speak for the lobby";
}

TEST_F(DispatchTest, AHandlerStaysUntilAnotherTakesItsPlace) {
    Plain reply;
    reply.number = 8;
    Send(Ask(), &screen, &Screen::OnPlain);
    EXPECT_EQ(host.Take(), (Story{"wait 10 image"}));
    EXPECT_EQ(Receive(reply), (Story{"hide", "screen 8"}));
    EXPECT_EQ(Receive(reply), (Story{"hide", "screen 8"})) << "also a reply that nobody has asked for";

    Send(Ask(), &screen, Noting<Plain>());
    host.Take();
    EXPECT_EQ(Receive(reply), (Story{"hide", "handler 8"}));
    Send(Ask());
    host.Take();
    EXPECT_EQ(Receive(reply), (Story{"hide"})) << "a call without handler leaves none";

    Send(AskBoth());
    EXPECT_EQ(Receive(reply), (Story{"hide", "command Plain"})) << "back to its own way";
    Send(AskBoth(), &screen, &Screen::OnPlain);
    EXPECT_EQ(host.Take(), (Story{"wait 10 image"}));
    EXPECT_EQ(Receive(reply), (Story{"hide", "screen 8"}));
}

TEST_F(DispatchTest, SomeHandlersComeAfterTheCommandOrWithoutAWait) {
    Send(AskFollowed(), &screen, Noting<Followed>());
    host.Take();
    EXPECT_EQ(Receive(Followed()), (Story{"hide", "command Followed", "handler 0"}));
    Send(AskUnasked(), &screen, Noting<Unasked>());
    EXPECT_EQ(Receive(Unasked()), (Story{"handler 0"})) << "what another request shows stays";
    EXPECT_THROW(Send(Ask(), &screen, Noting<Followed>()), std::logic_error);
}

TEST_F(DispatchTest, AHandlerIsSkippedOnceItsOwnerIsGone) {
    {
        Screen closed(host.story);
        Send(Ask(), &closed, &Screen::OnPlain);
    }
    host.Take();
    EXPECT_EQ(Receive(Plain()), (Story{"hide"}));
}

TEST_F(DispatchTest, OneBadPacketOrHandlerLosesOnlyItself) {
    harness::ExpectError("Read data Error");
    harness::ExpectError("[broken]");
    Story log;
    const auto listening = engine::ListenToLog([&](const engine::LogEvent& event) {
        if (event.kind == engine::LogKind::Error) log.push_back(event.text);
    });
    transport::PacketObject cut = Arriving(Kept());
    cut._data.pop_back();
    network.dispatcher.Dispatch(kLobby, 100, 60001, cut);
    EXPECT_EQ(host.Take(), Story());
    EXPECT_EQ(log.back(), "Velmora_PacketCallback: Read data Error!!! [Kept ]");

    Send(AskFollowed(), &screen, [](const Followed&) { throw std::runtime_error("broken"); });
    host.Take();
    EXPECT_EQ(Receive(Followed()), (Story{"hide", "command Followed"}));
    EXPECT_EQ(log.back(), "packet_process_lcs_sys [Followed] [broken]");
    EXPECT_EQ(Receive(Plain()), (Story{"hide", "command Plain"}));

    bool heard = false;
    Send(Ask(), &screen, [&](const Plain* reply) { heard = !reply; });
    cut = Arriving(Plain());
    cut._data.pop_back();
    network.dispatcher.Dispatch(kLobby, 100, 60000, cut);
    EXPECT_TRUE(heard) << "a handler may want to know that its reply can't be read";
}

TEST_F(DispatchTest, ARequestWaitsAndIsRelayedAsItsRowSays) {
    struct Case {
        Role role;
        std::function<void()> send;
        Story told;
    };
    AskSlowly slowly;
    slowly.number = 1;
    AskAsSlot slot;
    slot.number = 9;
    const std::vector<Case> cases{
        {Role::phone, [&] { Send(slowly); }, {"wait 20"}},
        {Role::phone, [&] { SendQuietly(slowly); }, {}},
        {Role::phone, [] { Send(AskSlowly()); }, {}},
        {Role::phone, [] { Send(AskPhone()); }, {"wait 10 image"}},
        {Role::lobby, [] { Send(AskPhone()); }, {}},
        {Role::popup, [] { Send(AskPhone()); }, {"relay 100/60105 as 3"}},
        {Role::table, [&] { Send(slot); }, {}},
        {Role::slot, [&] { Send(slot); }, {"relay 100/60106 as 9"}},
        {Role::phone, [] { SendTo(4, AskGame()); }, {"folded 4", "wait 10"}},
        {Role::table, [] { SendTo(4, AskGame()); }, {"relay 21/60107 as 4", "folded 4", "wait 10"}},
        {Role::popup, [] { SendTo(4, AskGame()); }, {"folded 4", "wait 10"}},
    };
    for (const Case& one : cases) {
        host.SetRole(one.role);
        one.send();
        EXPECT_EQ(host.Take(), one.told) << "case " << &one - cases.data();
    }
}

TEST_F(DispatchTest, ARelayedRequestLeavesTheHandlerAlone) {
    Send(AskBoth(), &screen, &Screen::OnPlain);
    host.SetRole(Role::popup);
    Send(AskBoth());
    host.SetRole(Role::phone);
    host.Take();
    EXPECT_EQ(Receive(Plain()), (Story{"hide", "screen 0"}));
}

}  // namespace
}  // namespace session
