// After a login, the player goes back to the tables where a seat is still held.
#include <gmock/gmock.h>

#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "tests/sandbox/table/table_client.h"

namespace lobby {
namespace {

using namespace packets;

// Another device of the player's sits down at so many tables, and loses its link.
void SitElsewhere(harness::Playthrough& play, size_t tables) {
    sandbox::World& world = play.Sandbox();
    // Enough gold for the smallest buy-in at each table he sits down at.
    play.Player().Add(_e_currency::gold, 10'000'000'000);
    for (const auto& group : sandbox::GroupsOf(world, _e_si_no::HO_NORMAL))
        for (sandbox::PokerTable* table : sandbox::TablesOf(world, group.game_option_No)) {
            const auto& seats = table->ring().seats;
            // The first seat without a user; seats.end() means that the table is full.
            const auto free = std::ranges::find(seats, nullptr, &sandbox::Seat::user);
            // Passes over full tables and, once enough seats are held, over the remaining ones:
            // with tables = 5, the sixth free table is left alone.
            if (free == seats.end() || play.Player().held_seats.size() == tables) continue;
            sandbox::TableClient device(world, play.Player().number, table->number());
            P_Seat_REQ sit;
            sit._byte_isAdd = true;
            sit._byte_seatIdx = free->index;
            sit._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
            device.Ask(sit);
            P_Buyin_REQ buy;
            buy._byte_buyinTy = _e_buyin_t::buyin;
            buy._long_buyinCurrency = table->option()._minBuyinChip;
            device.Ask(buy);
            // The link is closed without a request to stand up, so the seat stays held, which the
            // count below relies on.
            device.Close();
        }
    // Guards against too few free tables. A failed ASSERT leaves this function but not the test
    // that called it.
    ASSERT_EQ(play.Player().held_seats.size(), tables);
}

constexpr const char* kSignIn =
    "press _goGuestButton\npress btn_DualType_Right";  // a phone does it by itself
// Tries btn_single until the list of held tables is up, then ticks the rows 0 and 2, so two tables
// are expected back.
constexpr const char* kChooseTwoTables = R"(
patience 30
until _textRecoveryCount
  try btn_single
  wait 0.5
end
wait 1
press Item_Recovery0
press Item_Recovery2
shot chosen
press _goConfirm
wait 1
shot asked
press btn_DualType_Right
wait 8
shot back
)";

class ArrivalTest : public harness::PlayTest {};
class PcArrivalTest : public harness::PcPlayTest {};

// The seats are taken by another device and the client is started afresh, so it can learn of them
// only from the server.
TEST_F(ArrivalTest, OfFiveHeldTablesThePlayerReturnsToThoseTicked) {
    EnterLobby();
    SitElsewhere(*this, 5);
    Restart();
    Do(kChooseTwoTables);
    EXPECT_EQ(table::TableInfoManager::Instance()->GetTableNumberList().size(), 2u);
    EXPECT_TRUE(Sees("_btnMenu"));
}

// With five held tables no row is ticked and nothing is confirmed; the sign-in alone must bring
// the windows.
TEST_F(PcArrivalTest, FiveHeldTablesGetTheirWindowsWithoutAQuestion) {
    EnterLobby();
    SitElsewhere(*this, 5);
    Restart();
    Do(kSignIn);
    EXPECT_TRUE(Until([&] { return WindowCount() == 5; }));
    Wait(3);
    ShotOfDesktop("five");
}

// Unlike with five, the list has to come up here: kChooseTwoTables waits for its counter and ticks
// two of the nine.
TEST_F(PcArrivalTest, OfNineHeldTablesThoseTickedGetWindows) {
    EnterLobby();
    SitElsewhere(*this, 9);
    Restart();
    Do(kSignIn);
    Do(kChooseTwoTables);
    EXPECT_EQ(WindowCount(), 2);
}

}  // namespace
}  // namespace lobby
