#include "net/session/own_seat.h"

#include "net/packets/game/seating.h"
#include "net/session/receipt.h"
#include "net/session/session_host.h"

namespace session {

using namespace packets;

static bool IsOwn(const P_User_Data& user) { return user.userNo == Host().Facts().user_number; }

template <class P>
static const P* As(const Arrival& arrival) {
    return arrival.receipt.packet == P::kPid ? static_cast<const P*>(arrival.packet.get()) : nullptr;
}

void OwnSeat::OnRequest(const packets::Packet& request) {
    const auto* seat = dynamic_cast<const P_Seat_REQ*>(&request);
    if (seat && Has(seat->_byte_actSeatState, _e_seat_state_t::SD_SITDOWN))
        asks_ = seat->_byte_isAdd ? Asks::to_sit : Asks::to_stand_up;
}

bool OwnSeat::OnArrival(const Arrival& arrival) {
    if (const auto* table = As<P_Table_Data_INFO>(arrival)) {
        *this = {};
        for (const auto& seat : table->seatDataList) {
            if (!IsOwn(seat.userData)) continue;
            number_ = int8(seat.byte_seatIdx);
            is_taken_ = true;
            is_paid_ = seat.userData.userChip > 0 || seat.isParticipate;
        }
    } else if (const auto* seat = As<P_Seat_INFO>(arrival)) {
        const bool is_about_sitting = Has(seat->_uint_actSeatState, _e_seat_state_t::SD_SITDOWN);
        if (!is_about_sitting || !IsOwn(seat->_userData)) return false;
        *this = {};
        number_ = seat->_byte_seatIdx;
        is_taken_ = seat->_byte_isAddAction;
        is_paid_ = seat->_userData.userChip > 0;
    } else if (As<P_Seat_RES>(arrival)) {
        asks_ = Asks::nothing;  // P_Seat_INFO follows if the server has agreed
    } else if (As<P_Buyin_CMD>(arrival)) {
        is_paid_ = false;
    } else if (const auto* answer = As<P_Buyin_RES>(arrival)) {
        is_paid_ |= Succeeded(answer->_enum_errCd) && answer->_long_userChip > 0;
    } else if (const auto* chips = As<P_Buyin_INFO>(arrival)) {  // the answer may have got lost
        is_paid_ |= chips->seat == number_ && Succeeded(chips->errCd) && chips->userChip > 0;
    } else {
        return false;
    }
    return true;
}

}  // namespace session
