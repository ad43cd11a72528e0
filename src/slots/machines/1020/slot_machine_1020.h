#pragma once

#include "slots/kit/coin_link_machine.h"

namespace slots::machine1020 {

// In free spins three beetles fly in, where some coins lie. What they reach becomes a coin, too.
class SlotMachine1020 : public CoinLinkMachine {
public:
    engine::Routine EnterState() override;
    std::string GetStateBeforeEnd() override;
    engine::Routine BeetleState();

protected:
    void ReadCoins() override;
    // What a link has won is shown in full, in turbo play too.
    bool IsWinPopupSkip() const override {
        return CurrentState() != "LinkFeatureEndState" && SlotMachine::IsWinPopupSkip();
    }

private:
    bool IsBeetleTrigger() const;
    void FlyIn(engine::Object& beetle, int32 number);
    void FlyTo(engine::Object& beetle, int32 cell);
    void FlyAway(engine::Object& beetle);
    void TurnToCoin(int32 cell);

    std::vector<engine::Ref<engine::Object>> beetles;
    std::vector<int32> beetlePosList;  // their cells, without those that get lost
    float beetleStateStartDelay = 0.5f, beetleAppearInterval = 0.4f, beetleChoiceDelay = 0.9f;  // seconds
    float beetleMoveDuration = 1.6f, beetleResultInterval = 0.2f, beetleResultMoveDuration = 0.3f;
    float beetleStateEndDelay = 0.6f;
    EXPOSE(SlotMachine1020, beetles, beetleStateStartDelay, beetleAppearInterval, beetleChoiceDelay,
           beetleMoveDuration, beetleResultInterval, beetleResultMoveDuration, beetleStateEndDelay,
           BeetleState)
};

}  // namespace slots::machine1020
