#include "tests/net/session/session_test.h"

namespace session {
namespace {

constexpr int8 kSeat = 4;
constexpr int64 kKey = 1, kMe = 7, kOther = 8;

// At a table that he has entered to watch.
class OwnSeatTest : public SessionTest {
protected:
    OwnSeatTest() { EXPECT_TRUE(Connected()); }

    template <class P>
    void Tells(P packet) {
        host.Take();
        servers->Send(packet, servers->relays[kKey]);
        EXPECT_TRUE(SessionTest::Tells("command"));
    }

    void Seat(bool adds, int64 user = kMe) {
        P_Seat_INFO info;
        info._byte_isAddAction = adds;
        info._byte_seatIdx = kSeat;
        info._uint_actSeatState = _e_seat_state_t::SD_SITDOWN;
        info._userData.userNo = user;
        Tells(info);
    }
    void Pays() {
        Seat(true);
        P_Buyin_RES answer;
        answer._long_userChip = 20'000;
        Tells(answer);
    }
    void ShowChips(int8 seat) {
        P_Buyin_INFO info;
        info.seat = seat;
        info.userChip = 20'000;
        Tells(info);
    }
    void ComesBack(int64 chips, bool plays) {
        P_Table_Data_INFO table;
        auto& seat = table.seatDataList.emplace_back();
        seat.byte_seatIdx = kSeat;
        seat.userData.userNo = kMe;
        seat.userData.userChip = chips;
        seat.isParticipate = plays;
        Tells(table);
    }
    void AsksTo(bool sit) {
        P_Seat_REQ request;
        request._byte_isAdd = sit;
        request._byte_seatIdx = kSeat;
        request._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
        SendTo(kKey, request);
    }
    void Refused() {
        P_Seat_RES refusal;
        refusal._enum_errCd = _e_gcs_err_t::common_server;
        Tells(refusal);
    }

    // What he reads when the session breaks.
    std::string News() {
        host.Take();
        servers->link.CloseRelay(*servers->relays[kKey]);
        EXPECT_TRUE(SessionTest::Tells(host.GetRole() == Role::lobby ? "ask window" : "no commands"));
        network.tables.ProcessRelayDisconnected(kKey, false);
        for (const std::string& line : host.Take())
            if (line.ends_with(" 70")) return line;
        return "";
    }
};

// Whatever his table shows by then.
TEST_F(OwnSeatTest, IsKeptOnceItIsPaidAndUntilHeStandsUp) {
    const struct {
        const char* name;
        std::function<void()> happens;
        const char* news;
    } cases[] = {
        {"he watches", [&] { Seat(true, kOther); }, "toast about 70"},
        {"he may have a seat", [&] { AsksTo(true); }, "way back to 70"},
        {"he may not sit down", [&] { AsksTo(true), Refused(); }, "toast about 70"},
        {"he has yet to pay", [&] { Seat(true); }, "way back to 70"},
        {"he has paid", [&] { Pays(); }, "seat kept at 70"},
        {"the answer got lost", [&] { Seat(true), ShowChips(kSeat); }, "seat kept at 70"},
        {"another one has paid", [&] { Seat(true), ShowChips(1); }, "way back to 70"},
        {"he has lost all", [&] { Pays(), Tells(P_Buyin_CMD()); }, "way back to 70"},
        {"he has stood up", [&] { Pays(), Seat(false); }, "toast about 70"},
        {"he sits again", [&] { Pays(), Seat(false), Seat(true); }, "way back to 70"},
        {"another one stands up", [&] { Pays(), Seat(false, kOther); }, "seat kept at 70"},
        {"nobody knows", [&] { Pays(), AsksTo(false); }, "way back to 70"},
        {"he may not stand up", [&] { Pays(), AsksTo(false), Refused(); }, "seat kept at 70"},
        {"he is all-in", [&] { ComesBack(0, true); }, "seat kept at 70"},
        {"he is back", [&] { ComesBack(20'000, false); }, "seat kept at 70"},
        {"his seat has gone", [&] { Pays(), Tells(P_Table_Data_INFO()); }, "toast about 70"},
    };
    for (const Role role : {Role::phone, Role::lobby}) {
        SetRole(role);
        host.has_window = role == Role::lobby;
        for (const auto& [name, happens, news] : cases) {
            SCOPED_TRACE(name);
            Open(kKey, {._connectGameType = _e_si_no::HO_NORMAL, ._tableNumber = 70});
            ASSERT_TRUE(SessionTest::Tells("command P_Connect_RES of 1"));
            network.tables.NoteArrival(kKey);
            happens();
            EXPECT_EQ(News(), news);
        }
    }
}

}  // namespace
}  // namespace session
