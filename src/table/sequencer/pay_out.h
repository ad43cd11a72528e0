#pragma once

#include "net/packets/game/hand.h"
#include "table/sequencer/stage.h"

namespace table {

// Pays the pots of a hand one after the other, the main pot first: the winning cards light up, then the chips
// fly to their winners.
class PayOut {
public:
    PayOut(const Stage& stage, const packets::P_Result_INFO& result);

    engine::Routine Play();
    // How long the last pot's winner was shown.
    float DisplayTime() const { return display_time_; }

private:
    using Winners = std::vector<const packets::RESULT_DATA*>;

    bool IsPossible(const packets::POT_RETURN& pot) const;
    Winners WinnersOf(const packets::POT_RETURN& pot) const;
    engine::Routine ShowWinners(const Winners& winners, bool first_pot);
    float DisplayHandResult(const Winners& winners) const;
    void Distribute(const packets::POT_RETURN& pot, int32 index) const;

    const Stage& stage_;
    const packets::P_Result_INFO& result_;
    bool is_showdown_;
    int32 last_winner_ = -1;
    float display_time_ = 0;
};

}  // namespace table
