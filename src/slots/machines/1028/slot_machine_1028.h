#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/step_meter.h"
#include "slots/kit/transition.h"
#include "slots/machines/1028/link_feature_1028.h"
#include "slots/machines/1028/pot_bonus_1028.h"
#include "slots/machines/1028/spin_extras_1028.h"
#include "slots/machines/1028/wild_collector_1028.h"

namespace slots::machine1028 {

// Wilds fill a pot, whose bowls hide a jackpot. Tall wilds move into sight, others spread over their reel,
// and six coins start a link of lanterns.
class SlotMachine1028 : public SlotMachine {
public:
    void StartSpin() override;  // during the link it hurries the respin
    void StopSpin(const SpinData& spinData) override;

private:
    void ReelStripJumpToStartIndex(const EnterData& enterData) override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine ResultEndState() override;
    std::string GetStateBeforeEnd() override;
    void HitScatterSymbols() override { HitScatters(AppearedScatterCount()); }
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;
    bool IsJackpot(const SpinResult&, int32) const override { return false; }  // the bowls show it
    // What a link has won is shown in full, in turbo play too.
    bool IsWinPopupSkip() const override {
        return CurrentState() != "LinkFeatureEndState" && SlotMachine::IsWinPopupSkip();
    }
    engine::Routine PotBonusState();
    engine::Routine LinkFeatureStartState();
    engine::Routine LinkFeatureEndState();

    // Of bowls: the reels that have one, from the left without a gap.
    int32 AppearedScatterCount() const;
    void HitScatters(int32 reels);

    // --- Wilds that move (wilds.cpp)
    void OnReelStateEndHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    engine::Routine AddWildsToFreeSpinCoroutine();
    void NudgeLongWilds();
    void ExpandWilds();
    engine::Routine ExpandWild(int32 column, int32 row);
    engine::Routine WaitNudgeAndExpand();
    engine::Routine CollectExpandedOrNudgeWilds();
    void Collect(Symbol& symbol, int32 column, int32 row);
    void OnWildArrived();

    void HitAllLinkSymbols();

    float delayBeforeLink = 0.3f, delayNudgeBigwin = 0.3f, potEndDelay = 0.5f;
    float longSpinAfterDelay = 0.3f, delayFreeSpinEnd = 1.5f;
    float linkFeatureStartDelayWithoutHit = 0.3f, linkFeatureHitDuration = 2, linkFeatureInitDuration = 1;
    float linkFeatureEndDelay = 1.5f;
    float nudgeDuration = 0.5f, expandAimDuration = 0.6f, expandMoveDuration = 0.5f,
          expandMoveInterval = 0.25f;
    float collectWildPreDelay = 0.1f;
    float addWilsSpinDelay = 0.5f, addWilsAnimDuration = 1.3f, addWilsSpinTimeRateDuration = 1;

    engine::Ref<LinkFeature1028> linkFeature;
    engine::Ref<WildCollector1028> wildCollector;
    engine::Ref<PotBonus1028> potBonus;
    engine::Ref<StepMeter> pot;
    engine::Ref<Transition> linkTransition;
    engine::Ref<Flights> spreads;
    engine::Ref<engine::Object> addWilsAnim;
    engine::Ref<ReelEffect> reelEffect;
    engine::Ref<SoundPlayer> sndLinkBell, sndNudgeLaugh, sndWildExpand, sndAddWilds;
    SpinExtras1028 features;
    std::vector<int32> nudgedReels;                 // of this spin
    std::vector<engine::RoutineHandle> expansions;  // likewise
    bool isAddigWild = false, wasLongSpin = false;
    int32 savedAppearedScatterCount = 0;  // of the spin that started the free spins
    EXPOSE(SlotMachine1028, delayBeforeLink, delayNudgeBigwin, potEndDelay, longSpinAfterDelay,
           delayFreeSpinEnd, addWilsSpinDelay, addWilsSpinTimeRateDuration, reelEffect,
           linkFeatureStartDelayWithoutHit, linkFeatureHitDuration, linkFeatureInitDuration,
           linkFeatureEndDelay, nudgeDuration, expandAimDuration, expandMoveDuration, expandMoveInterval,
           collectWildPreDelay, addWilsAnimDuration, wildCollector, potBonus, pot, linkTransition, spreads,
           addWilsAnim, sndLinkBell, sndNudgeLaugh, sndWildExpand, sndAddWilds, PotBonusState,
           LinkFeatureStartState, LinkFeatureEndState)
};

}  // namespace slots::machine1028
