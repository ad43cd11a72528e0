#pragma once

#include "table/model/table_info.h"
#include "table/samples/seat_samples.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

#include <gtest/gtest.h>

#include "engine/ui/testing.h"

namespace table {

// A table's screen without a server. The first `taken` real seats have a player.
class SampleTableTest : public testing::Test, protected engine::TestScreen {
protected:
    void Open(packets::_e_si_no game, int32 places, int32 taken) {
        view = ShowSampleRing(canvas, game, places, taken, true);
        record = view->GetTableInfo();
        Pass(0.5);  // a new table draws itself once more
    }
    void Pass(double seconds) {
        for (int frame = 0; frame < std::lround(seconds * 20); ++frame) world.Step(0.05);
    }
    SeatInfo& Other(size_t index = 0) {
        std::vector<SeatPtr> others = record->mSeatInfoList;
        std::erase(others, record->GetMySeatInfo());
        return *others.at(index);
    }
    PlayerSeat& ViewOf(const SeatInfo& seat) {
        return *view->_seatRing->GetPlayerSeat(seat.mDisplaySeatIndex);
    }

    engine::Ref<HoldemGameTable> view;
    TablePtr record;
};

}  // namespace table
