#pragma once

#include <map>

#include "net/packets/game/records.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "sandbox/server/parts.h"
#include "sandbox/server/receiver.h"

namespace sandbox {

class World;

// Gold travels in hundredths, all other money in whole units.
struct Balance {
    int64_t amount = 0;
    int32_t sequence = 1;  // clients ignore an amount whose number isn't higher than the last one's
};

// An account: what the lobby, the tables and the web know of one player.
class User {
public:
    User(World& world, int64_t number);

    World& world;
    const int64_t number;
    packets::wstring nickname;
    packets::string country = "KR";
    packets::string picture;
    int32_t frame = 0, frame_level = 0;  // around the picture
    int level = 1;
    packets::string session_key;  // of the present login; game servers and web requests are shown it
    // The tables where the user still sits. A login names them, so that the client goes back there.
    std::map<int32_t, packets::P_CONN_LockList> held_seats;
    Parts parts;  // everything that only one feature needs

    packets::_s_balance Balances() const;
    const Balance& Has(packets::_e_currency currency) const { return balances_.at(currency); }
    // False, and no change, when there isn't enough.
    bool Add(packets::_e_currency currency, int64_t amount);

    packets::P_User_Data Data() const;  // as other players see it, with the gold as chips

    Receiver* lobby = nullptr;  // of the user's client; none while logged out
    // To the lobby, if there is one.
    void Send(const packets::Packet& packet) {
        if (lobby) lobby->Send(packet);
    }

private:
    std::map<packets::_e_currency, Balance> balances_;
};

}  // namespace sandbox
