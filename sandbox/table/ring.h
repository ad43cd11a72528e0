#pragma once

#include <cstdint>
#include <vector>

#include "net/packets/game/table_state.h"
#include "sandbox/server/clock.h"

namespace sandbox {

struct HousePlayer;
class User;
class Watcher;

struct Seat {
    int8_t index = 0;
    User* user = nullptr;                // none: the seat is free
    const HousePlayer* house = nullptr;  // who plays without a client
    int64_t chips = 0;                   // less those in the pot
    int64_t bought = 0;                  // since the player sat down
    int64_t settled = 0;                 // taken off the table since then
    int64_t adds = 0;                    // bought during a hand, to come after it
    int64_t care = 0;                    // bad-beat care, paid with the result
    bool plays = false;                  // in the running hand
    bool folded = false;                 // in that hand: free to sit out at once
    bool left = false;                   // stood up during the hand. What is at stake stays until its end
    bool sits_out = false;
    bool sits_out_next = false;
    bool owes_blind = false;           // came in between the blinds
    bool waits_for_big_blind = false;  // instead of posting one
    Clock::Duration out_since{0};
    Timer buy_in_time;  // of a player without chips
    Timer away_time;    // of one whose link is lost

    int64_t Gain() const { return chips + settled - bought; }
    packets::_e_seat_state_t State() const;
    packets::P_User_Data Data() const;  // with the chips at the table
};

// The seats of a table and the clients that look at it: who is told what.
class Ring {
public:
    struct Client {
        Watcher* watcher;
        bool in_front = true;  // not while its program is in the background
    };

    explicit Ring(int seat_count);

    std::vector<Seat> seats;
    std::vector<Client> clients;

    void Remove(const Watcher& watcher);
    // Null when the player doesn't sit, or stood up a moment ago.
    Seat* SeatOf(const User& user);
    // A player's link may be lost while the seat is kept.
    bool IsHere(const Seat& seat) const;
    bool IsInFront(const Watcher& watcher) const;

    void ToAll(const packets::Packet& packet) const;
    void ToPlayer(const Seat& seat, const packets::Packet& packet) const;
    // The seat has taken on that state, or lost it. The bounty on its player is a tournament's.
    void Tell(const Seat& seat, bool adds, packets::_e_seat_state_t state, int64_t bounty = 0) const;
};

}  // namespace sandbox
