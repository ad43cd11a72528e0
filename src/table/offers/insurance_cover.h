#pragma once

#include <vector>

#include "net/packets/game/insurance.h"
#include "table/model/types.h"

namespace table {

// What one insured out pays for each chip of premium, in tenths: 35 is 3.5 to 1.
int32 GetOddsInfo(packets::_e_si_no siNumber, int32 outsCount);

// The player's choice for one pot: which outs are insured, and for what premium.
class InsuranceCover {
public:
    using Pot = packets::P_AII_Propose_CMD::InsuranceData;

    // All outs are insured, for the player's share of the highest premium.
    InsuranceCover(const Pot& pot, packets::_e_si_no siNumber);

    struct Out {
        uint16 card;
        bool splits;  // else it loses the pot
        bool ticked = true;
    };
    const std::vector<Out>& Outs() const { return outs_; }  // those that lose come first
    // With so many outs, they can only be insured together.
    bool IsLocked() const { return outs_.size() >= 20; }
    void Toggle(size_t out);
    int32 TickedCount() const;
    std::vector<uint16> TickedCards() const;

    // Each is 0 while no out is ticked.
    int32 Odds() const;
    int64 Premium() const;
    int64 Payout() const { return Premium() * Odds() / 10; }
    // The payout never exceeds the pot.
    int64 HighestPremium() const;
    void SetPremium(int64 premium);

private:
    packets::_e_si_no game_;
    int64 pot_, allowed_premium_;
    std::vector<Out> outs_;
    int64 premium_ = 0;
};

}  // namespace table
