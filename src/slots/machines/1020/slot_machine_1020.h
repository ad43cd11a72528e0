#pragma once

#include "engine/anim/animator.h"
#include "slots/kit/coin_link_machine.h"

namespace slots::machine1020 {

// A coin link behind a gate. In free spins three beetles fly in, where some coins lie. What they reach
// becomes a coin, too.
class SlotMachine1020 : public CoinLinkMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    std::string GetStateBeforeEnd() override;
    engine::Routine BeetleState();

protected:
    void ReadCoins() override;
    engine::Routine OpenLink() override;
    void SetLinkLook(bool on) override;
    // What a link has won is shown in full, in turbo play too.
    bool IsWinPopupSkip() const override {
        return CurrentState() != "LinkFeatureEndState" && SlotMachine::IsWinPopupSkip();
    }

private:
    engine::Routine WaitForFeatureStart();
    void OnFeatureStartTrigger() { featureStartTrigger = true; }

    bool IsBeetleTrigger() const;
    void FlyIn(engine::Object& beetle, int32 number);
    void FlyTo(engine::Object& beetle, int32 cell);
    void FlyAway(engine::Object& beetle);
    void TurnToCoin(int32 cell);

    engine::Ref<engine::Object> featureStartButton;
    bool featureStartTrigger = false;
    float introDuration = 1.3f, gateCloseDuration = 0.85f, gateOpenDuration = 0.5f;  // seconds, as all here
    float rootFeatureAutoStartDelay = 5, rootFeatureMoveDuration = 2;
    float rootFeatureScale = 0.92f, rootFeatureY = 16;  // in the link. Its title stays clear of the jackpots

    engine::Ref<engine::Animator> beetleLightSkeleton;  // where they come from
    std::vector<engine::Ref<engine::Object>> beetles;
    std::vector<int32> beetlePosList;  // their cells, without those that get lost
    float beetleStateStartDelay = 0.5f, beetleAppearInterval = 0.4f, beetleChoiceDelay = 0.9f;
    float beetleMoveDuration = 1.6f, beetleResultInterval = 0.2f, beetleResultMoveDuration = 0.3f;
    float beetleShakeDuration = 0.3f, beetleStateEndDelay = 0.6f;
    EXPOSE(SlotMachine1020, featureStartButton, introDuration, gateCloseDuration, gateOpenDuration,
           rootFeatureAutoStartDelay, rootFeatureMoveDuration, rootFeatureScale, rootFeatureY,
           beetleLightSkeleton, beetles, beetleStateStartDelay, beetleAppearInterval, beetleChoiceDelay,
           beetleMoveDuration, beetleResultInterval, beetleResultMoveDuration, beetleShakeDuration,
           beetleStateEndDelay, BeetleState, OnFeatureStartTrigger)
};

}  // namespace slots::machine1020
