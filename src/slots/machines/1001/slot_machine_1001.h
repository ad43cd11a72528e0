/*
 * Declares a slot machine that adds towers, a win counter and flags to the base's states. The
 * overridden states drive the private helpers, which share the counter and the effect's object.
 * The effect is hidden at the start, shown by the first tower of a spin, and hidden again when the
 * result ends.
 */
#pragma once

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "engine/ui/text.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots::machine1001 {

// Reels that the server filled with bricks turn into towers, one after the other, and each lifts the
// multiplier of all wins by one.
class SlotMachine1001 : public SlotMachine {
public:
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultEndState() override;
    void LoadSymbols() override;

    // Raised once for each tower, after it is built and before its Appear visual is set.
    engine::Event<> onStackedWildHit;

    void OnSlotMachineStart() { HideAllWinsMultiply(); }

private:
    void OnReelModeChanged(ReelMode mode) override;
    void SetFlagTimeScale(float timeScale);

    engine::Routine TransformStackedWildSymbols();
    bool IsFull(const BaseReel& reel) const;
    void BuildTower(BaseReel& reel);

    bool IsAllWinsMultiplay() const;
    void ShowAllWinsMultiply() { allWinsEffect->GetObject().SetActive(true); }
    void HideAllWinsMultiply() { allWinsEffect->GetObject().SetActive(false); }
    void NextAllWinsMultiply();
    void EndAllWinsMyltiply() { allWinsEffect->SetTrigger("End"); }

    // The first is the symbol a tower is made of, the second the one that has to fill a reel.
    std::string stackedWildSymbolID, stackedWildSymbolTargetID;
    engine::Ref<engine::Animator> allWinsEffect;
    engine::Ref<engine::Text> multiplierText;
    std::vector<engine::Ref<engine::Figure>> flagSkeletons;
    float flagRegularTimeScale = 0.3f, flagFreeTimeScale = 1;
    // Set back to 1 before the reels are searched, not when the effect is hidden.
    int32 multiplier = 1;  // shown so far
    EXPOSE(SlotMachine1001, stackedWildSymbolID, stackedWildSymbolTargetID, allWinsEffect, multiplierText,
           flagSkeletons, flagRegularTimeScale, flagFreeTimeScale, OnSlotMachineStart)
};

}  // namespace slots::machine1001
