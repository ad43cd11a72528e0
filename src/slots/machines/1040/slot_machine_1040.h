/*
 * Adds light shows, star reels and held-back sevens to the states of SlotMachine. The overrides do
 * their own work around a call of the base version, and the private routines are steps that those
 * states await in turn. What one state must tell a later one of the same spin goes through the
 * fields at the end, such as the star reels and the preset a reel is held back for.
 */
#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1040/light_show.h"

namespace slots::machine1040 {

// Light shows before some stops. In free spins, reels with a star spin again and land three wilds.
class SlotMachine1040 : public SlotMachine {
public:
    void ForceStop() override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine FreespinStartState() override;

private:
    // Cast straight from a number in the extras, so the order of the values matters.
    enum class ReelStopType { None, AtOnce, Fast };

    bool ValidRepeatWinningLines() override;
    engine::Routine ReadyToFreeSpin();
    void FindStarChance();
    engine::Routine PreSeqeunce();
    std::optional<LightShow1040::Type> ChooseShow() const;
    void ApplyStopType();
    engine::Routine StarBonus();
    engine::Routine SpinStarReels();
    void OnStateStartHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    void CheckSevenReelEffect(int32 reelIndex);
    // True if the first so many reels of the result hold nothing but this seven and wilds.
    bool HasOnlySevens(int32 reels, const std::string& seven) const;
    void ReelEffectStarted(int32 presetIndex, int32 reelIndex, BaseReel& reel);

    engine::Ref<LightShow1040> lightShow;
    engine::Ref<ReelEffect> reelEffect;
    float localPreEffectProbability = 0.2f, preForceStopDelay = 1, freeSpinStartDelay = 1,
          sevenReelEffectDuration = 2, starEffectDelay = 0.5f, starShakeDuration = 1,
          starEffectDuration = 0.5f, starReelSpinDuration = 0.75f, starReelSpinTimeRate = 1.5f,
          starEffectCompleteDelay = 0.5f;
    // Both must be reached for a show in free spins: so many star reels, and a win of so many
    // times the bet.
    int32 typeFreeStarCound = 3, typeFreeMinMultiplier = 10;

    // Reel numbers in rising order, found anew at each stop; empty outside free spins.
    std::vector<int32> starReelIndexList;
    // Set once a show is chosen, cleared in IdleState.
    bool usePreSequence = false;
    int32 waitingReelEffectPresetIndex = -1;  // what the last reels of this spin are held back for
    // In game time. ForceStop adds preForceStopDelay to it.
    double presequenceStartTime = -1;
    std::string currentSigSFX;  // of the last show
    Hush hush;
    EXPOSE(SlotMachine1040, lightShow, reelEffect, localPreEffectProbability, preForceStopDelay,
           freeSpinStartDelay, sevenReelEffectDuration, starEffectDelay, starShakeDuration,
           starEffectDuration, starReelSpinDuration, starReelSpinTimeRate, starEffectCompleteDelay,
           typeFreeStarCound, typeFreeMinMultiplier)
};

}  // namespace slots::machine1040
