#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1021/golden_collect_1021.h"

namespace slots::machine1021 {

// A herd runs in with the free spins. Golden bison that land in them are collected, and turn more and more
// animals into bison.
class SlotMachine1021 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

private:
    void OnReelModeChanged(ReelMode mode) override;

    // --- The start and the end of free spins
    engine::Routine FreeBuffaloIntro();
    void RestoreSymbols();
    void RestoreFreeSpin();

    // --- In each of them
    engine::Routine GoldenBuffaloEntrance();
    engine::Routine AnnouncePanel();
    engine::Routine ChangeBuffaloSymbol();
    void OnPaylineDrawAllEvent();

    std::string goldenBuffaloSymbolID, buffaloSymbolID, subSymbolID;
    IdList collectedChangeSymbols{"10", "9", "8", "7"};  // by panel
    engine::Ref<engine::Object> reelStage, freeBuffaloIntro;
    engine::Ref<GoldenCollect1021> goldenCollect;
    engine::Ref<Flights> lineTrail;
    engine::Ref<engine::Animator> collectFeaturePopup;
    std::vector<engine::Ref<engine::Object>> turningAnimals;  // on it, by panel
    // Seconds
    float freeReelMoveUpTime = 0.5f, freeReelMoveDownTime = 0.4f, freeBuffaloIntroTime = 1.3f,
          changeGoldenSymbolTime = 0.16f, freeIntroWaitingTime = 0.5f, freespinEndDelayTime = 0.5f;
    float lineTrailDelayTime = 0.3f, featureShowingTime = 1.6f, enchantTime = 0.4f, buffaloTranceTime = 0.3f;
    // From a reel's slowing down to its sound.
    float spinStopDelayNormal = 0.35f, spinStopDelayFree = 0.4f;
    float freeReelMovePosY = 760;  // so far up are the reels while the herd runs

    std::vector<std::string> restoreSymbols;  // of all reels, with their hidden rows
    bool hitBuffaloSoundPlay = false;         // in this spin
    EXPOSE(SlotMachine1021, goldenBuffaloSymbolID, buffaloSymbolID, subSymbolID, collectedChangeSymbols,
           reelStage, freeBuffaloIntro, goldenCollect, lineTrail, collectFeaturePopup, turningAnimals,
           freeReelMoveUpTime, freeReelMoveDownTime, freeBuffaloIntroTime, changeGoldenSymbolTime,
           freeIntroWaitingTime, freespinEndDelayTime, lineTrailDelayTime, featureShowingTime, enchantTime,
           buffaloTranceTime, spinStopDelayNormal, spinStopDelayFree, freeReelMovePosY)
};

}  // namespace slots::machine1021
