#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1080/keno_manager.h"

namespace slots::machine1080 {

// A machine that draws numbers. Before a paid draw the server learns the player's picks, if they have
// changed.
class Keno : public SlotMachine {
public:
    void StartSpin() override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine KenoPickState();
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitState() override;
    engine::Routine HitNormalState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

protected:
    // What the result has drawn: marks it on the board.
    virtual engine::Routine ShowResult() = 0;
    virtual std::vector<int32> StoredPicks() const = 0;
    virtual void OnHitCountUpdate(int32 /*count*/) {}
    virtual void OnMarkCountUpdate(int32 /*count*/) {}

    void SetupPopups() override;
    void RemovePopups() override;
    void SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                 SlotOrientationType orientation) override;
    void OnStartButtonClicked() override;
    void DispatchChangeAutoSpin(bool isOn) override;
    void DispatchKenoSpecialRequest(const std::vector<int32>& extras) override;
    void HitScatterSymbols() override;
    engine::Routine HitSymbols(float delayTime) override;
    void ShowDimPanel() override {}  // the board dims its numbers itself
    void HideDimPanel() override {}

    engine::Ref<KenoManager> kenoManager;

private:
    engine::Routine OpenMultiplierPopup(int64 multiple);
    engine::Routine OpenWinPopup(int64 winCoins);

    bool IsPickWaiting = false;
    EXPOSE(Keno, kenoManager, KenoPickState)
};

// Eighty Eggs.
class SlotMachine1080 : public Keno {
public:
    engine::Routine SpinStartState() override;

protected:
    engine::Routine ShowResult() override;
    std::vector<int32> StoredPicks() const override;
    void OnHitCountUpdate(int32) override { ShowHits(); }
    void OnMarkCountUpdate(int32) override { ShowHits(); }

private:
    void ShowHits();  // of the picks

    engine::Ref<engine::Text> hitCountText, goldenNumber;
    engine::Ref<engine::Animator> goldenEgg;
    float drawInterval = 0.09f, goldenDelay = 0.6f;  // seconds between the eggs, and before the last one
    EXPOSE(SlotMachine1080, hitCountText, goldenNumber, goldenEgg, drawInterval, goldenDelay)
};

}  // namespace slots::machine1080
