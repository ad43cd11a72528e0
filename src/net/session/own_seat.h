#pragma once

#include "net/packets/core/packet.h"

namespace session {

struct Arrival;

// The player's seat at a ring game's table, as far as its server has said. The screen shows it later, and may
// be gone by then.
class OwnSeat {
public:
    void OnRequest(const packets::Packet& request);
    // False if it says nothing about the seat.
    bool OnArrival(const Arrival& arrival);

    bool MayBeTaken() const { return is_taken_ || asks_ == Asks::to_sit; }
    // Until then the server frees it when the session breaks.
    bool IsPaid() const { return is_taken_ && is_paid_; }
    bool MayBeGone() const { return asks_ == Asks::to_stand_up; }

private:
    // Without an answer, nobody knows whether it has reached the server.
    enum class Asks : packets::uint8 { nothing, to_sit, to_stand_up };

    packets::int8 number_ = 0;
    bool is_taken_ = false, is_paid_ = false;
    Asks asks_ = Asks::nothing;
};

}  // namespace session
