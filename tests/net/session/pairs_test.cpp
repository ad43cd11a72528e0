#include "net/session/join_request.h"
#include "tests/net/session/session_test.h"

namespace session {
namespace {

// At a table where he has paid for his seat, one thing happens, and the next one before the first is
// answered.
class PairsTest : public SessionTest {
protected:
    static constexpr int64 kKey = 1;

    struct Event {
        const char* name;
        std::function<void()> begins;
        std::array<std::function<void()>, 3> answers;  // yes, no, none
    };

    PairsTest() {
        EXPECT_TRUE(Connected());
        host.on_command = [this](const Arrival& arrival) {
            if (arrival.receipt.packet == P_Connect_RES::kPid) Arrive();
        };
        // What ends a window ends its session.
        host.on_window_closed = [this] {
            if (!std::exchange(host.has_window, false)) return;
            Tables().RemoveTableDataInfo(kKey);
            if (Tables().IsConnectedGSKey(kKey)) Tables().req_relay_disconnect(kKey);
        };
    }

    RelaySessions& Tables() { return network.tables; }
    bool IsOnPc() const { return host.GetRole() == Role::lobby; }

    void Arrive() {
        Tables().NoteArrival(kKey);
        Show(kKey);
        host.has_window = IsOnPc();
        is_on_screen = true;
        host.Take();
        asked = 0;
    }

    void Leave() {
        if (!Tables().IsConnectedGSKey(kKey)) return;
        SendTo(kKey, P_Close_REQ());
        if (!IsOnPc()) TableInfoManager::Instance()->RemoveTableInfo(kKey);
    }
    void LetGo() {
        if (!Tables().IsLeaving(kKey)) return;  // the answer came too late
        has_seat = false;
        Tables().req_relay_disconnect(kKey);
    }
    // It offers nothing.
    void PutOut() {
        if (!servers->relays.contains(kKey)) return;
        has_seat = false;
        is_out = true;
        Tables().req_relay_disconnect(kKey);
    }
    // First he stands up.
    void Change() {
        if (!servers->relays.contains(kKey)) return;
        P_Seat_INFO stands_up;
        stands_up._uint_actSeatState = _e_seat_state_t::SD_SITDOWN;
        stands_up._userData.userNo = host.facts.user_number;
        servers->Send(stands_up, servers->relays[kKey]);
        for (int i = 0; i < 4; ++i) Frame();
        has_seat = false;
        Tables().SetTableDataInfo(kKey, {._connectGameType = _e_si_no::HO_NORMAL, ._isTableMove = true});
    }
    void Grant() {
        TableDataInfo* next = Tables().GetTableDataInfo(kKey);
        if (!next || !next->_isTableMove || !next->_ip.empty()) return;
        next->_ip = "127.0.0.1";
        next->_port = 5000;
        next->_tableNumber = 71;
        Tables().req_relay_disconnect(kKey);
    }
    void EnterAgain() {
        Tables().EnterAgain(kKey, {.game_server = 9, .game = _e_si_no::HO_TOURNEY, .tournament = 30});
        has_paid_again = true;
    }
    void LoseSession() {
        if (servers->relays.contains(kKey)) servers->link.CloseRelay(*servers->relays[kKey]);
    }
    void LoseLink() {
        servers->link.Drop();
        EXPECT_TRUE(Until([&] { return !network.IsLsConnected() && !servers; }));
        TableInfoManager::Instance()->ClearTableInfo();
        host.has_window = false;
        EXPECT_TRUE(Connected());
        way_back.OnSignedIn();
        signed_in_anew = true;
    }

    // The window answers when it is asked, after a while.
    void Pass(double seconds, double step = 0.5) {
        for (; seconds > 0; seconds -= step) {
            for (int i = 0; i < 8; ++i) Frame();
            Frame(step);
            if (host.Count("ask window 1") > asked && ++waited > patience) {
                asked = host.Count("ask window 1");
                waited = 0;
                Tables().ProcessRelayDisconnected(kKey, false);
            }
        }
    }

    std::string News() {
        for (const std::string& line : host.story)
            for (const char* start : {"slow", "toast", "way back", "seat kept", "not let go", "unheard"})
                if (line.starts_with(start)) return line;
        return "";
    }

    void Play(std::vector<const Event*> events, int way) {
        const auto one_of = [&](int count) { return std::exchange(way, way / count) % count; };
        host.Take();
        asked = waited = 0;
        signed_in_anew = is_out = has_paid_again = is_on_screen = false;
        has_seat = true;
        Open(kKey, {._connectGameType = _e_si_no::HO_NORMAL, ._tableNumber = 70, .has_seat = true});
        ASSERT_TRUE(Until([&] { return is_on_screen; }));
        for (const Event* event : events) {
            event->begins();
            if (one_of(2)) Pass(0.5);
        }
        for (const Event* event : events) {
            if (const auto& answer = event->answers[size_t(one_of(3))]) answer();
            if (one_of(2)) Pass(1);
        }
        Pass(3);
        Pass(60, 10);

        has_seat |= has_paid_again;
        const bool is_open = Tables().IsConnectedGSKey(kKey);
        EXPECT_EQ(is_open, servers->relays.contains(kKey)) << "client and server";
        EXPECT_EQ(Tables().GetTableDataInfo(kKey), nullptr);
        EXPECT_EQ(Tables().Coming(kKey), nullptr);
        EXPECT_TRUE(TableInfoManager::Instance()->GetReserveTableIndexList().empty());
        if (is_open) {
            EXPECT_EQ(News(), "");
            EXPECT_EQ(host.Count("close table 1"), 0) << "the new one, too";
        } else if (!signed_in_anew) {
            if (has_seat && !is_out) EXPECT_NE(News(), "");
            if (!has_seat) EXPECT_FALSE(News().starts_with("seat kept"));
        }
        if (IsOnPc()) EXPECT_EQ(host.has_window, is_open);
        if (testing::Test::HasFailure()) ADD_FAILURE() << testing::PrintToString(host.story);
        Tables().req_relay_disconnect(kKey);
        Pass(2);
        TableInfoManager::Instance()->ClearTableInfo();
    }

    bool is_out = false, has_seat = false, has_paid_again = false, signed_in_anew = false,
         is_on_screen = false;
    int asked = 0, waited = 0, patience = 0;
};

TEST_F(PairsTest, ClientAndServerAgreeInTheEnd) {
    const Event events[] = {
        {"leaves", [&] { Leave(); }, {[&] { LetGo(); }, [&] { Tables().NoteStaying(kKey); }}},
        {"changes", [&] { Change(); }, {[&] { Grant(); }, [&] { Tables().OnRefused(kKey); }}},
        {"enters again",
         [&] { EnterAgain(); },
         {[&] { ConnectOnce(Tables(), "127.0.0.1", 5000, kKey); }, [&] { Tables().OnRefused(kKey); }}},
        {"session ends", [&] { LoseSession(); }},
        {"link ends", [&] { LoseLink(); }},
        {"is put out", [&] { PutOut(); }},
    };
    for (const Role role : {Role::phone, Role::lobby}) {
        SetRole(role);
        for (const int wait : {0, 3}) {
            patience = wait;
            for (const Event& first : events)
                for (const Event& second : events)
                    // One in seven: they mix the answers, and the pauses between all this.
                    for (int way = 0; way < 144; way += 7) {
                        SCOPED_TRACE(fmt::format("{}: {}, {}, way {}, window {}", int(role), first.name,
                                                 second.name, way, wait));
                        Play({&first, &second}, way);
                        if (HasFailure()) return;
                    }
        }
    }
}

}  // namespace
}  // namespace session
