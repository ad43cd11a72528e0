#pragma once

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "net/packets/core/types.h"

namespace slots {

using packets::int32;
using packets::int64;

// Who plays which machine, and with what balance. There is one play at a time.
class KRVSlotMyInfo {
public:
    inline static engine::Event<int64> OnCoinsChanged;

    inline static int64 USERNUMBER = 0;
    inline static std::string UUID;      // of the play; every request carries it
    inline static int64 serverCoin = 0;  // the balance as the server reported it last
    inline static std::string slotid;
    static int32 SlotNumber() { return slotid.empty() ? 0 : std::stoi(slotid); }

    // The balance that the player sees: it falls with every bet and rises with every win.
    static int64 Coin() { return coin; }
    static void SetCoin(int64 value) {
        if (std::exchange(coin, value) != value) OnCoinsChanged.Raise(value);
    }
    static void SetBothCoins(packets::uint64 value) {
        serverCoin = int64(value);
        SetCoin(serverCoin);
    }
    // While the server is asked for more coins. A spin must wait: it names the balance that it starts from.
    inline static bool isBuyingIn = false;
    // The player has been told that the play can't go on. The machine may stand in the middle of a feature.
    inline static bool isOver = false;

private:
    inline static int64 coin = 0;
};

// What a developer wants the next result to be. Only test builds send it.
struct CheatInfo {
    inline static int32 cheatkey = 0;
    inline static std::vector<packets::uint32> symbols;
};

}  // namespace slots
