#pragma once

#include <string>

#include "net/packets/shared/enums.h"

namespace packets {
struct P_Gold_Transfer_Before_RES;
}

namespace social {

// What the player may send now. Amounts are those that players see: whole coins, whole chips.
struct TransferTerms {
    using int64 = packets::int64;

    packets::_e_currency currency = packets::_e_currency::gold;
    int64 balance = 0;
    int64 must_hold = 0;  // to send at all
    int64 least = 0;      // an amount is a multiple of it
    int64 most = 0;       // now
    int fee_rate = 0;     // in hundredths of a percent, on top of the amount
    bool allowed = true;  // takes a certain standing

    static TransferTerms Of(packets::_e_currency currency, const packets::P_Gold_Transfer_Before_RES& reply,
                            int64 stored_balance);

    bool IsGold() const { return currency != packets::_e_currency::poker_chip; }
    // Gold travels in hundredths.
    int64 Stored(int64 amount) const { return IsGold() ? amount * 100 : amount; }
    bool HasEnough() const { return balance >= must_hold; }
    bool MaySend() const { return allowed && HasEnough() && most > 0 && most >= least; }

    int64 Steps(int64 amount) const { return least > 0 ? amount / least : 0; }
    int64 Fit(int64 amount) const;    // the nearest one below that may be sent
    int64 Total(int64 amount) const;  // with the fee
};

// What keeps the player from sending anything, or nothing.
std::string ObstacleText(const TransferTerms& terms, const packets::P_Gold_Transfer_Before_RES& reply);
// The term that says why nobody can send at the moment, or null.
const char* WhyClosed(const packets::P_Gold_Transfer_Before_RES& reply);

}  // namespace social
