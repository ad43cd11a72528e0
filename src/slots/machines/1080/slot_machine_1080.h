#pragma once

#include "engine/anim/animator.h"
#include "slots/machines/1080/keno.h"

namespace slots::machine1080 {

// Eighty Eggs. The last egg is golden, and may wear the crown of a jackpot.
class SlotMachine1080 : public Keno {
public:
    engine::Routine SpinStartState() override;
    engine::Routine HitNormalState() override;

protected:
    engine::Routine ShowResult() override;
    void ShowLastResult() override;
    void OnHitCountUpdate(int32) override;
    void OnMarkCountUpdate(int32 count) override;
    void OnHitState(int32) override;
    void OnSpecialBallHit(int32) override;
    void OnUserPickBlock() override;
    void OnNormalMatch() override;
    void OnFreeMatch() override;
    void OnServerPickBlock() override;

private:
    void ShowHits();  // of the picks
    void ShowNests();
    void ShowGoldenEgg(int64 number, int32 crown, const char* state);

    engine::Ref<engine::Text> hitCountText, goldenNumber;
    engine::Ref<engine::Animator> goldenEgg;
    std::vector<engine::Ref<engine::Object>> crowns;  // of each jackpot, from the grand one down
    // Seconds between the eggs, and before the last one.
    float drawInterval = 0.09f, goldenDelay = 0.6f, crownDelay = 1.4f;
    EXPOSE(SlotMachine1080, hitCountText, goldenNumber, goldenEgg, crowns, drawInterval, goldenDelay,
           crownDelay)
};

}  // namespace slots::machine1080
