#pragma once

#include "slots/framework/bar/cabinet.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/cells.h"
#include "slots/kit/transition.h"
#include "slots/machines/1082/athena_character.h"
#include "slots/machines/1082/free_total_multi.h"
#include "slots/machines/1082/tumble_stack.h"
#include "slots/machines/1082/win_labels.h"

namespace slots {
enum class TumblingState : int;
}

namespace slots::machine1082 {

class SlotMachineInfo1082;

// Winners vanish, what lies above them falls, and new symbols follow until nothing wins any more. Then the
// multipliers that have come fly to the win, one by one. In free games they add up.
//
// Each of these results is a respin to the framework; all of them together are a sequence.
class SlotMachine1082 : public SlotMachine {
public:
    SlotMachine1082() { repeatWinningLines = {}; }  // the winners are gone before the next spin

protected:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType jackpotWinType) override;
    void SetupPopups() override;
    void DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot,
                          bool ignorePlayMode) override;
    void DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) override;

    engine::Routine EnterState() override;
    engine::Routine PrepareTumblingState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine ResultStartState() override;
    engine::Routine HitState() override;
    engine::Routine HitBigwinState() override;
    engine::Routine HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    engine::Routine RespinEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;

private:
    // --- Reels (slot_machine_1082.cpp)
    void SetUpReels();
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    void OnSymbolDropEnd(BaseReel& reel, int32 row, TumblingState state);
    void AnnounceScatter(int32 reelIndex);
    static int32 NeededScatters(bool inFreeGame);
    std::vector<std::string> NewSymbols(int32 reelIndex) const;  // that the coming result brings
    bool BringsMultiplier() const;

    // --- The end of a sequence (sequence_end.cpp)
    int32 GetTotalMultiAtReel() const;
    bool HasShownScatterPay() const;
    void SetSymbolNotAppear();
    engine::Routine ShowScatterPay();
    engine::Routine MultiTrailRoutine();
    void SendTrail(engine::Vec2 from, int32 multi);
    engine::Routine SetTumbleWinRoutine();
    void ShowFreeTotalMulti();

    // --- Wins (wins.cpp)
    engine::Routine ShowWins(float duration, float delay, float animationSpeed);
    std::vector<TumbleStackInfo> StackOfWins() const;
    void PlayWinSound();
    void StopWinSound();

    // --- Free games (free_game.cpp)
    void SetFreeGame(bool on);
    void ShowFreeSpinsLeft(int32 justBegun);

    SlotMachineInfo1082* info1082 = nullptr;
    engine::Ref<TumbleWinHUD1082> tumbleWinHUD;
    engine::Ref<TumbleStackHUD1082> tumbleStackHUD;
    engine::Ref<WinLabels1082> winLabels;
    engine::Ref<AthenaCharacter1082> athenaCharacter;
    engine::Ref<Flights> multiTrail;
    engine::Ref<Cabinet> cabinet;
    engine::Ref<ReelEffect> reelEffect;
    engine::Ref<engine::Object> freeGameHUD;  // these two are in it
    engine::Ref<FreeTotalMulti1082> freeTotalMulti;
    engine::Ref<engine::Text> freeSpinText;
    engine::Ref<Transition> transition;

    // Seconds
    float tumbleInterval = 0.05f;  // between reels that are filled
    float symbolRemoveDelay = 0.1f;
    float beforeMultiTrailDelay = 0.15f, afterMultiTrailDelay = 0.4f, freeTrailDelay = 0.7f;
    float beforeApplyMultiDelay = 0.6f, applyMultiDelay = 1, multiPayEndSoundDelay = 0.3f;
    float beforeTransitionDelay = 0.5f, freeStartTransitionDelay = 1.3f, freeEndTransitionDelay = 1;
    float winIncreaseDuration = 0.6f, winIncreaseDurationOnTurboMode = 0.3f, winCoinsDelayOnTurboMode = 0.3f;
    float showSymbolWinTextSpeedOnTurboMode = 2;  // times as fast
    int32 sfxTumbleHit2SymbolNum = 10, sfxTumbleHit3SymbolNum = 14;

    int64 exTumbleSymbolPos = 0;  // the cells that the last result left to be cleared
    int32 scattterNum = 0;        // reels that have brought scatters in this sequence
    int32 soundReelIdx = 0;
    int32 prePaySoundIndex = -1;
    bool setFreeJukeBox = false;
    EXPOSE(SlotMachine1082, tumbleWinHUD, tumbleStackHUD, winLabels, athenaCharacter, multiTrail, cabinet,
           reelEffect, freeGameHUD, freeTotalMulti, freeSpinText, transition, tumbleInterval,
           symbolRemoveDelay, beforeMultiTrailDelay, afterMultiTrailDelay, freeTrailDelay,
           beforeApplyMultiDelay, applyMultiDelay, multiPayEndSoundDelay, beforeTransitionDelay,
           freeStartTransitionDelay, freeEndTransitionDelay, winIncreaseDuration,
           winIncreaseDurationOnTurboMode, winCoinsDelayOnTurboMode, showSymbolWinTextSpeedOnTurboMode,
           sfxTumbleHit2SymbolNum, sfxTumbleHit3SymbolNum)
};

}  // namespace slots::machine1082
