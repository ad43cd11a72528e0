/*
 * Turns three seat actions into one packet: a seat state to act on, and a flag that adds or
 * removes it. Sitting out adds SD_SITOUT, coming back removes it, and standing up removes
 * SD_SITDOWN. The local seat is only read.
 */
#include "table/input/seat_requests.h"

#include "net/packets/game/play.h"
#include "net/session/send.h"
#include "table/model/seat_info.h"

namespace table {

using enum packets::_e_seat_state_t;

static void Request(int64 gcKey, const SeatInfo& seat, bool add, packets::_e_seat_state_t state) {
    packets::P_Seat_REQ request;
    request._byte_isAdd = add;
    request._byte_seatIdx = packets::int8(seat.mRealSeatIndex);
    request._byte_actSeatState = state;
    session::SendTo(gcKey, request);
}

void RequestSitout(int64 gcKey, const SeatInfo& seat) { Request(gcKey, seat, true, SD_SITOUT); }
void RequestComeback(int64 gcKey, const SeatInfo& seat) { Request(gcKey, seat, false, SD_SITOUT); }
void RequestStandUp(int64 gcKey, const SeatInfo& seat) { Request(gcKey, seat, false, SD_SITDOWN); }

}  // namespace table
