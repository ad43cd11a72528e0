#pragma once

#include "slots/kit/lamp_row.h"
#include "slots/kit/step_meter.h"
#include "slots/kit/transition.h"
#include "slots/machines/1042/link_feature_1042.h"

namespace slots::machine1042 {

// Six piñatas start a link, in which they join. Each link lights a lamp, and the tenth is a super link.
class SlotMachine1042 : public SlotMachine {
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine LinkRespinScatterState() override;
    engine::Routine LinkRespinStartState() override;
    engine::Routine LinkRespinEndState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) override;
    void UpdateJackpotCoins() override;
    void GlintJackpots();

    // --- Pot and gauge, as the server says
    void SetBonus();
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    void UpdatePotCoin();
    engine::Routine OnPotLink(int32 bonusCount);
    engine::Routine GaugeUIRecharging();

    void OnScatterTrail();
    void LinkStart(bool begins);
    void LinkEnd();
    void OnDispatchGetCoinToLinkResult(int64 winCoin);

    float wildTrailDelayTime = 0.5f, playStartDelayTime = 0.6f, linkEndAfterTime = 1.8f,
          gaugeResetEachTime = 0.15f, freespinEndDelayTime = 1.5f, idleLoopDuration = 5;
    engine::Ref<LinkFeature1042> linkFeature;
    engine::Ref<StepMeter> pot;
    engine::Ref<LampRow> bonusGauge;
    engine::Ref<Transition> linkTransition;
    engine::Ref<Flights> wildTrails, scatterTrails;
    bool isSuperBonus = false;    // from a link's beginning to its end
    int64 linkTotalWinCoins = 0;  // that its piñatas have paid so far
    EXPOSE(SlotMachine1042, wildTrailDelayTime, playStartDelayTime, linkEndAfterTime, gaugeResetEachTime,
           freespinEndDelayTime, idleLoopDuration, pot, bonusGauge, linkTransition, wildTrails, scatterTrails)
};

}  // namespace slots::machine1042
