#include "sandbox/table/ring.h"

#include <algorithm>

#include "net/packets/game/seating.h"
#include "sandbox/server/game_server.h"
#include "sandbox/server/user.h"

namespace sandbox {

using packets::_e_seat_state_t;

_e_seat_state_t Seat::State() const {
    if (!user || left) return _e_seat_state_t::SD_VIEWER;
    auto state = _e_seat_state_t::SD_SITDOWN;
    if (sits_out) state |= _e_seat_state_t::SD_SITOUT;
    if (plays) state |= _e_seat_state_t::SD_SITPLAY;
    return state;
}

packets::P_User_Data Seat::Data() const {
    packets::P_User_Data data = user->Data();
    data.userChip = chips;
    return data;
}

Ring::Ring(int seat_count) : seats(size_t(seat_count)) {
    for (size_t i = 0; i < seats.size(); ++i) seats[i].index = int8_t(i);
}

void Ring::Remove(const Watcher& watcher) {
    std::erase_if(clients, [&](const Client& client) { return client.watcher == &watcher; });
}

Seat* Ring::SeatOf(const User& user) {
    const auto seat = std::ranges::find_if(seats, [&](const Seat& s) { return s.user == &user && !s.left; });
    return seat == seats.end() ? nullptr : &*seat;
}

bool Ring::IsHere(const Seat& seat) const {
    return !seat.left && std::ranges::any_of(clients, [&](const Client& client) {
        return &client.watcher->user == seat.user;
    });
}

bool Ring::IsInFront(const Watcher& watcher) const {
    return std::ranges::any_of(
        clients, [&](const Client& client) { return client.watcher == &watcher && client.in_front; });
}

void Ring::ToAll(const packets::Packet& packet) const {
    for (const Client& client : clients) client.watcher->Send(packet);
}

void Ring::ToPlayer(const Seat& seat, const packets::Packet& packet) const {
    if (seat.left) return;
    for (const Client& client : clients)
        if (&client.watcher->user == seat.user) client.watcher->Send(packet);
}

void Ring::Tell(const Seat& seat, bool adds, _e_seat_state_t state, int64_t bounty) const {
    packets::P_Seat_INFO info;
    info._byte_isAddAction = adds;
    info._byte_seatIdx = seat.index;
    info._uint_actSeatState = state;
    info._uint_curSeatState = seat.State();
    info._userData = seat.Data();
    info._userData.player_title_bounty_chip = bounty;
    ToAll(info);
}

}  // namespace sandbox
