#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/kit/respin_counter.h"

namespace slots::machine1043 {

class SlotMachine1043;

// What stands below the reels during respins: how many are left, and the sum that the next gold piggy takes.
class SlotUI1043 : public engine::Component {
public:
    bool HasGrandJackpotChance() const;  // at this bet

    // --- The sum, in total bets
    void LinkStart();
    void LinkEnd() { nextWins->GetObject().SetActive(false); }
    void SetNextWins(int64 value);
    void AddNextWis(int64 value) { SetNextWins(nextWinValue + value); }
    int64 GetNexgtWins() const { return nextWinValue; }
    engine::Vec2 NextWinsPos() const { return nextWinsText->GetObject().WorldPosition(); }
    void AnimCollect() { nextWins->SetTrigger("Collect"); }  // a number has arrived
    void AnimToBlue() { nextWins->SetTrigger("ToBlue"); }    // it is about to leave
    void AnimToBlueLaunch() { nextWins->SetTrigger("ToBlueLaunch"); }

    // --- Respins
    void SetLinkSpinImmediately(int32 count) { remain->Open(count); }
    void LinkSpinStart() { remain->Use(); }
    void RecoveryReaminCount() { remain->Refill(); }
    void LinkComplete() { remain->Close(); }

private:
    engine::Ref<RespinCounter> remain;
    engine::Ref<engine::Animator> nextWins;
    engine::Ref<engine::Text> nextWinsText;
    int64 nextWinValue = 0;
    EXPOSE(SlotUI1043, remain, nextWins, nextWinsText)
};

}  // namespace slots::machine1043
