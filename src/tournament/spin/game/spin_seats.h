// The three seats of a pick-and-go table, as its popups show them: the player first, then the others.
#pragma once

#include <array>

#include "table/model/table_info.h"

namespace ui {
class PlayerPortrait;
}

namespace tournament {

constexpr size_t kSpinSeats = 3;

// The others stand in the order of their seats. Null where nobody sits.
std::array<table::SeatPtr, kSpinSeats> SpinSlotsOf(const table::TableInfo& table);
void ShowSpinPlayer(ui::PlayerPortrait& portrait, const table::UserInfo& user);
// Shows the multiple and the prize on the table itself.
void ShowSpinOnTable(int64_t gcKey, int multiple, int64_t prize);

}  // namespace tournament
