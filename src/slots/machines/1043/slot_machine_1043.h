#pragma once

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/transition.h"
#include "slots/machines/1043/frame_piggies.h"
#include "slots/machines/1043/link_feature.h"
#include "slots/machines/1043/super_stack.h"

namespace slots::machine1043 {

// Piggies carry numbers and jackpots. A collector on the last reel pays them at once; six of them start
// respins.
//
// The server's wins say which: feature 1 is what was collected, feature 2 a jackpot out of nothing.
class SlotMachine1043 : public SlotMachine {
public:
    // What another machine with this game does otherwise.
    struct Rules {
        struct Stack {
            int32 count;
            std::vector<std::string> ids;
        };
        int32 stackColumns = 4;  // that a stack is looked for on
        std::vector<Stack> signals{{3, {SYMBOL_BELL, SYMBOL_SEVEN, SYMBOL_WILD}},
                                   {4, {SYMBOL_B1, SYMBOL_B2, SYMBOL_B3}}};  // stacks worth announcing
        bool waitsForPiggiesInAutoSpinOnly = false;
        std::string sfxScatterHit;  // as the respins are won
    };

    void StopSpin(const SpinData& spinData) override;
    void ForceStop() override;

protected:
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine LinkRespinScatterState() override;
    engine::Routine LinkRespinStartState() override;
    engine::Routine LinkRespinEndState() override;
    engine::Routine BaseCollectState();
    engine::Routine BaseJackpotState();
    bool ValidRepeatWinningLines() override;
    engine::Routine HitSymbols(float delayTime) override;
    engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win, PaylineIgnoreType ignore,
                                                           bool isSkip, float delay,
                                                           int32 hitVisualIndex) override;
    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;
    using SlotMachine::DispatchChangeJackpotCoins;
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) override;

    Rules rules;

private:
    // --- The result
    WinInfo* WinOf(int32 feature) const;  // null: nothing
    bool HasCollectPay() const { return WinOf(1); }
    bool StartsRespinsOrCollects() const;
    int64 ValueOfCell(int32 cell) const;
    void MarkCells(WinInfo& win, int64 cells) const;
    engine::Routine HitPiggy(bool hitSymbols);

    // --- Symbols
    void OnReelSlowsDown(int32 reelIndex, ReelState state, BaseReel& reel);
    void OnReelStops(int32 reelIndex, ReelState state, BaseReel& reel);
    void ShowCollectEffect(const Symbol& symbol);
    int64 ShowCollected();
    bool IsAnyPiggyAppearing() const;

    // --- Suspense (suspense.cpp)
    void FollowReelEffects();
    void OnReelEffectAppear(int32 presetIndex, int32 reelIndex, BaseReel& reel);
    bool JudgeEffectSuccess(const ActivatedEffect& effect) const;
    engine::Routine LongSpin();
    void StopLongSpin();
    bool HasGoodSignal() const;
    bool IsStackWorthASignal() const;
    bool GoodSignalForceStop() const;

    // --- Respins
    void LinkRespinStart();
    void LinkRespinEnd();

    float longSpinAfterDelay = 0.3f, spineLongSpinDurtaion = 0.583f;
    int32 forceStopLinkCount = 8;
    float forceStopAfterLinkGoodSignalProbability = 1;
    float collectMatchDelay = 0.5f, collectMatchDuration = 2, collectEffectDuration = 1.5f,
          collectJackpotDelay = 2;
    float linkHitStartDelayTime = 0.75f, jackpotHitStartDelayTime = 1;
    float linkFeatureEndDuration = 1.2f, linkFeatureHitDelay = 0.5f;
    std::string linkIntro, grandIntro;  // the popups that announce the respins; one has the grand jackpot
    std::string sfxPiggyAppeared, sfxCollectAppeared = "slot_win_more", sfxCollectMatched = "slot_win_more",
                                  sfxPiggyJackpotWin = "slot_free_spins", sfxUnlockJackpot = "slot_win_more",
                                  sfxLinkIntro = "slot_free_spins", sfxLinkIntroJackpot = "slot_big_win",
                                  sfxLinkOutro = "slot_spin", sfxLinkOutroSpring = "slot_1043_spring";
    engine::Ref<FramePiggies1043> framePiggies;
    engine::Ref<LinkFeature1043> linkFeature;
    engine::Ref<Transition> linkTransition;
    engine::Ref<ReelEffect> reelEffect;  // preset 0 waits for piggies, preset 1 for the last stack of sevens
    engine::Ref<engine::Object> collectEffectReference;

    SuperStackInfo superStackInfo;
    int32 linkSymbolCountInSyms = 0;  // piggies on the first four reels of the result
    int32 appearedPiggyCount = 0, appearedPiggyReelCount = 0;  // that have landed in this spin
    bool isSuperStackLongSpinning = false, wasGoodSignalOpened = false;
    engine::RoutineSlot longSpin;
    Hush hush;  // of the tune, in suspense
    EXPOSE(SlotMachine1043, longSpinAfterDelay, spineLongSpinDurtaion, forceStopLinkCount,
           forceStopAfterLinkGoodSignalProbability, collectMatchDelay, collectMatchDuration,
           collectEffectDuration, collectJackpotDelay, linkHitStartDelayTime, jackpotHitStartDelayTime,
           linkFeatureEndDuration, linkFeatureHitDelay, linkIntro, grandIntro, sfxPiggyAppeared,
           sfxCollectAppeared, sfxCollectMatched, sfxPiggyJackpotWin, sfxUnlockJackpot, sfxLinkIntro,
           sfxLinkIntroJackpot, sfxLinkOutro, sfxLinkOutroSpring, framePiggies, linkFeature, linkTransition,
           reelEffect, collectEffectReference, BaseCollectState, BaseJackpotState)
};

}  // namespace slots::machine1043
