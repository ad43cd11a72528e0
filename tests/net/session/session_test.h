/*
 * Runs the session against a sandbox server on one thread, over links inside the process. Frame
 * moves what is pending between the two ends and then steps the world, and Until repeats frames
 * until a condition holds. Each link gets its own Servers, which notes the packets it receives,
 * answers the few that open a session or a table, and cuts the link when the fixture's count says
 * so. A test usually calls Connected, then Open for a table, then Tells to wait for a line in the
 * recording host's story. Fields such as refusal and drop_at are read when a packet arrives, so
 * they must be set before it does.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/data/encoding.h"
#include "net/packets/core/wire.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/transport/aes256_cbc.h"
#include "net/transport/in_process_links.h"
#include "sandbox/link/link_server.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/net/session/recording_host.h"

namespace session {

using namespace packets;
using table::TableInfoManager;

// Commands wait for these in the client.
template <class... Packets>
bool Expect() {
    // The fold calls ExpectPacket for each type in turn. The true at its end gives the variable
    // below a value to be initialized with, which is what makes the calls happen.
    return (ExpectPacket(On<Packets>()), ..., true);
}
// Inline makes this one variable for all the test files that include the header, so the packets
// are registered once in a program.
inline const bool are_expected = Expect<P_RingGame_GS_Info_RES, P_Table_Data_INFO, P_Seat_INFO, P_Seat_RES,
                                        P_Buyin_CMD, P_Buyin_RES, P_Buyin_INFO>();

// The session with the sandbox at the other end of its link. The test's thread runs both.
//
// The sandbox answers logins and openings of tables, and takes whoever comes to a table.
class SessionTest : public testing::Test {
protected:
    struct Servers : sandbox::Client {
        Servers(SessionTest& test, sandbox::Link& link_) : test_(test), link(link_) { test_.servers = this; }
        ~Servers() override {
            // A newer link may have put its own object there already, and that one must stay.
            if (test_.servers == this) test_.servers = nullptr;
        }
        void OnPacket(const sandbox::Packet& packet) override {
            const std::string name = EntryName(Pid(packet.segment, packet.offset), true);
            // A packet that came through a relay is noted with the client's key, as in "Close_REQ
            // of 1", any other by name alone, as in "GS_Info_REQ".
            received.push_back(packet.relay ? fmt::format("{} of {}", name, packet.relay->client_key) : name);
            // Counts over all links. With drop_at at 3 the third packet cuts the link without an
            // answer, or after its answer if answers_first is set. A drop_at of 0 cuts nothing,
            // since the count is raised before it is compared.
            if (++test_.received == test_.drop_at && !test_.answers_first) return link.Drop();
            Answer(packet);
            if (test_.received == test_.drop_at) link.Drop();
        }
        void OnRelayOpened(const sandbox::Relay& relay) override { relays[relay.client_key] = &relay; }
        void OnRelayClosed(const sandbox::Relay& relay) override {
            // If the key has been opened again in the meantime, the entry belongs to the newer
            // relay and is kept.
            if (relays[relay.client_key] == &relay) relays.erase(relay.client_key);
        }

        template <class Reply>
        void Send(Reply reply, const sandbox::Relay* relay = nullptr) {
            relay ? link.Send(*relay, OtherEnd(reply)) : link.Send(OtherEnd(reply));
        }

        SessionTest& test_;
        sandbox::Link& link;
        Story received;
        std::map<int64, const sandbox::Relay*> relays;  // that are open, by the client's key

    private:
        void Answer(const sandbox::Packet& packet) {
            // Packets without a case are noted but get no answer. Tests rely on this for silence:
            // a Close_REQ, for one, stays open until the client gives up or the test acts.
            switch (Pid(packet.segment, packet.offset)) {
                case P_CONN_Login_REQ::kPid:
                    return Send(P_CONN_Login_RES());
                case P_RingGame_GS_Info_REQ::kPid: {
                    P_RingGame_GS_Info_REQ request;
                    OtherEnd(request).read(packet.data);
                    P_RingGame_GS_Info_RES reply;
                    reply.errCd = test_.refusal;
                    reply.ip = "127.0.0.1";
                    reply.port = 5000;
                    // The client's key goes back as it came, so the answer names the table that
                    // was asked for.
                    reply.relay_client_key = request.relay_client_key;
                    return Send(reply);
                }
                case P_Connect_REQ::kPid: {
                    // Kept so that a test can see how the client came, for example whether it said
                    // that it was moving tables.
                    OtherEnd(test_.last_connect).read_relay(packet.data);
                    return Send(P_Connect_RES(), packet.relay);
                }
            }
        }
    };

    SessionTest() {
        SetRole(Role::phone);
        // Set before Initialize, so that what is stored under the data folder lands in the
        // temporary one.
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        // KeyText(32) is the base64 form of 64 digits '7'. Read as pairs of hex digits these are
        // 32 bytes of 0x77, which is the key the server below is built with. The two ends must
        // agree, so change them together.
        EXPECT_TRUE(network.Initialize(KeyText(32), KeyText(16)));
    }
    // Quits while the server, the links and the host still exist, as members are destroyed only
    // after this body.
    ~SessionTest() override { world.Quit(); }

    // The role is held in two places, the process and the recording host, and both have to say the
    // same.
    void SetRole(Role role) {
        app::ProcessRole::Set(role);
        host.SetRole(role);
    }

    // As the account platform's SDK hands them out.
    static std::string KeyText(size_t size) { return engine::ToBase64(std::string(size * 2, '7')); }

    // What is sent in one has arrived before the next.
    void Frame(double seconds = 0) {
        while (io.poll() + links.Poll() > 0) continue;
        // Reached only when neither side has anything left to do, so an answer sent at once
        // arrives in the same frame as its request.
        world.Step(seconds);
    }
    // Runs frames until the condition holds. The limit only ends a test that fails.
    template <class Condition>
    testing::AssertionResult Until(Condition condition) {
        constexpr int kMostFrames = 10'000;
        for (int frame = 0; frame < kMostFrames; ++frame) {
            if (condition()) return testing::AssertionSuccess();
            const bool idle = !network.IsLsConnected() && !network.IsConnecting();
            // Time passes only while there is no link and no attempt at one. Otherwise the frames
            // take 0 seconds, so no timeout runs out while a test waits for an answer. With
            // idle_seconds at 5, three idle frames make 15 seconds.
            Frame(idle ? idle_seconds : 0);
        }
        return testing::AssertionFailure() << "never happened\n" << testing::PrintToString(host.story);
    }
    testing::AssertionResult Tells(const std::string& line) {
        // Looks at everything since the last Take, so a line from before this call counts as well.
        return Until([&] { return host.Count(line) > 0; });
    }

    void Connect() { network.Connect("127.0.0.1", server.port(), false); }
    testing::AssertionResult Connected() {
        Connect();
        // Both ends must be ready, since tests go on to use servers without checking it for null.
        return Until([&] { return network.IsLsConnected() && servers; });
    }
    // As the command of the lobby server's answer does.
    void Open(int64 gc_key, TableDataInfo info = {._connectGameType = _e_si_no::HO_NORMAL}) {
        // RelayConnect is given only an address and a key, so the kind of game must be stored
        // under that key first.
        network.tables.SetTableDataInfo(gc_key, std::move(info));
        network.tables.RelayConnect("127.0.0.1", 5000, gc_key);
    }
    void Show(int32 index) {
        const auto table = std::make_shared<table::TableInfo>();
        table->mIndex = index;
        // The index serves as the key too, so a table shown at index 1 belongs to the session with
        // key 1.
        table->mGCKey = index;
        TableInfoManager::Instance()->AddTableInfo(table);
        TableInfoManager::Instance()->RemoveReserveTableIndex(index);
    }

    engine::TempFolder folder;
    Servers* servers = nullptr;  // of the latest link that is ready
    int received = 0;            // packets, over all links
    double idle_seconds = 0;     // that pass in each frame of Until without a link
    int drop_at = 0;             // the link is cut when so many have been received
    bool answers_first = false;
    _e_lcs_err_t refusal{};
    P_Connect_REQ last_connect;

    // This and the list below are used by the server and therefore declared before it, so that
    // they are destroyed after it.
    asio::io_context io;
    // Tasks that the server wants to run later. The fixture drops the delay and never runs them by
    // itself.
    std::vector<std::function<void()>> delayed;
    sandbox::LinkServer server{
        io,
        {.aes = std::make_shared<const transport::aes256_cbc>(transport::ByteList(32, 0x77),
                                                              transport::ByteList(16, 0x77)),
         .new_client = [this](sandbox::Link& link) { return std::make_unique<Servers>(*this, link); },
         .after = [this](auto, auto task) { delayed.push_back(std::move(task)); }}};
    transport::InProcessLinks links{
        [this](int port) { return port == server.port() ? server.ConnectInProcess() : -1; }};
    engine::World world;
    RecordingHost host;
    NetworkManager& network = *NetworkManager::Instance();
    WayBack& way_back = *WayBack::Instance();
    const decltype(TakeUpAgain)::Double taken_up_ = TakeUpAgain.Replace([] { return true; });
};

}  // namespace session
