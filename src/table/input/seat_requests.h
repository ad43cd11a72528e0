// What a seated player can ask about the seat, from the panel and from the table's menu.
#pragma once

#include "table/model/types.h"

namespace table {

void RequestSitout(int64 gcKey, const SeatInfo& seat);  // at once, not after the hand
void RequestComeback(int64 gcKey, const SeatInfo& seat);
void RequestStandUp(int64 gcKey, const SeatInfo& seat);

}  // namespace table
