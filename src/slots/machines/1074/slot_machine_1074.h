/*
 * Holds the state that carries a bottle multiplier from the result to the symbols.
 * isMultipleFeatureOn says that the bottles are due, multipleFeatureState how far they have come,
 * and currentMultiply what they gave. The overridden hit routines consult upgradeWinInfoList to
 * give long lines more time and another visual. These fields live through several states of one
 * spin, so the states that set and clear them have to stay in step.
 */
#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1074/multiple_feature_1074.h"

namespace slots::machine1074 {

// A symbol whose long lines have a show of their own: "1 4".
struct SymbolHitInfo {
    std::string id;
    // The shortest line that gets the longer show; longer ones get it too.
    int32 startCountForAnimUpgrade = 4;
    // The order is id, then count, as in the text above.
    auto Settings() { return std::tie(id, startCountForAnimUpgrade); }
};

// After a win, a row of bottles may hold its multiplier. They crack one by one before the win is shown.
class SlotMachine1074 : public SlotMachine {
public:
    // SkipResult reads these. None leaves a skip to the base class, SelectBottle lasts while the
    // bottles crack, ReadyTrailBottle covers the short change to the trail, and StartTrailBottle
    // runs until the badges have been shown.
    enum class MultipleFeatureState { None, SelectBottle, ReadyTrailBottle, StartTrailBottle };

    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine HitState() override;
    engine::Routine ScatterState() override;
    void SkipResult() override;

    // This is 0 from the start of a spin until its bottle has opened.
    int32 GetCurrentMultiply() const { return currentMultiply; }

private:
    void OnReelModeChanged(ReelMode mode) override;
    void HitScatterSymbols() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine OpenExtraSpinPopup(std::string name) override;

    // --- Lines with a longer show
    void UpdateWinInfoForUpgrade(const SpinResult& result);
    void SetAllWinningLinesUpgradeSymbols(bool isOn);
    // The win comes by value, so the coroutine keeps its own copy while it is suspended.
    engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win, PaylineIgnoreType ignore,
                                                           bool isSkip, float delay,
                                                           int32 hitVisualIndex) override;
    // The result is only pointed to, so it must outlive the routine.
    engine::Routine HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                        PaylineIgnoreType ignore, float delay,
                                                        int32 hitVisualIndex) override;
    engine::Routine HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                         int32 hitVisualIndex) override;

    // --- Scatters jump only where they can still count
    bool IsValidScatterSymbolAppearAnimation() const;
    // It is static because the substitute applies to the symbol id everywhere and not to one
    // machine's reels.
    static void SetScatterSymbolAppearAnimation(bool isOn);

    // --- Bottles
    engine::Routine MultipleFeature(int32 targetMultiply);
    void SetMainAnim(const char* trigger);
    void LightWinners();
    engine::Vec2 FirstWinningSymbol() const;
    void DressHit(int32 column, Symbol& symbol, SymbolVisualType type, bool isOn);

    engine::Ref<engine::Animator> mainAnim;
    engine::Ref<MultipleFeature1074> multipleFeature;
    engine::Ref<Flights> bottleTrailEffect;
    engine::Ref<SoundPlayer> introSFX, featureStartSFX, bottleTrailSFX;
    std::vector<SymbolHitInfo> hitAnimationUpgradeSymbols;
    // While this is false, a skip during the bottles goes to the base class.
    bool multipleFeatureSkip = false;  // the player may skip the bottles
    // All in seconds. The first replaces the delay that the base class passes in, for long lines
    // only.
    float hitAnimationUpgradeTime = 2, startMultipleDelay = 0.2f, transformationMultipleTime = 1,
          symbolMultiplyDuration = 2, delayForReadyTrainBottleWhenSkip = 0.2f;
    float freeGameStartPopupDimmedValue = 0.7f, freeGameResultPopupDimmedValue = 0.7f,
          extraSpinPopupDimmedValue = 0.7f;

    MultipleFeatureState multipleFeatureState = MultipleFeatureState::None;
    // Set in ResultStartState, read in HitState, and cleared on entering and on idling.
    bool isMultipleFeatureOn = false;
    int32 currentMultiply = 0;              // on the winning symbols; 0: none
    // Payline indices and not pointers, so that a copied WinInfo can be looked up as well.
    std::vector<int32> upgradeWinInfoList;  // lines
    EXPOSE(SlotMachine1074, mainAnim, multipleFeature, bottleTrailEffect, introSFX, featureStartSFX,
           bottleTrailSFX, hitAnimationUpgradeSymbols, multipleFeatureSkip, hitAnimationUpgradeTime,
           startMultipleDelay, transformationMultipleTime, symbolMultiplyDuration,
           delayForReadyTrainBottleWhenSkip, freeGameStartPopupDimmedValue, freeGameResultPopupDimmedValue,
           extraSpinPopupDimmedValue)
};

}  // namespace slots::machine1074
