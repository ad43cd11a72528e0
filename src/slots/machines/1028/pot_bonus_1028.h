#pragma once

#include <deque>

#include "slots/kit/pick_board.h"

namespace slots::machine1028 {

// Bowls with lids. The player lifts them until three show the same jackpot, or the server's picks are used
// up. In automatic play all open at once where he lifts none.
class PotBonus1028 : public engine::Component {
public:
    engine::Routine Open(std::deque<int64> potBonusPickQueue, bool autoFreeGameAndFeature);
    engine::Routine ShowMatchingCoin(int32 jackpotGrade);
    void Close() { GetObject().SetActive(false); }

    void OnCreated() override;

private:
    engine::Routine Pick(int32 bowl);
    void OpenAll(int32 first);
    bool IsPickCompleted() const;

    float autoSelect = 10, coinFlipDuration = 0.7f, pickCompletedDelay = 1, madeDelay = 1.2f;  // seconds
    engine::Ref<PickBoard> board;
    std::deque<int64> picks;
    bool isPicked = false;  // by the player
    EXPOSE(PotBonus1028, autoSelect, coinFlipDuration, pickCompletedDelay, madeDelay, board)
};

}  // namespace slots::machine1028
