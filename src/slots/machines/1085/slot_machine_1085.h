#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1085/pick_game_1085.h"
#include "slots/machines/1085/quick_hit_hud_1085.h"

namespace slots::machine1085 {

// Nine reels of one cell, which stop in another order each time. A symbol pays wherever it stands, and three
// cards open a game in which the player turns cards until three are of a kind.
class SlotMachine1085 : public SlotMachine {
public:
    SlotMachineInfo1085& PickInfo() const;
    // Opens a card of the board. What it shows is PickInfo().LatestCard() afterwards, or nothing if the
    // answer made no sense; then the host leads out.
    engine::Routine RequestPick(int32 cardIndex);
    engine::Routine OpenPickGameResultPopup();  // until it starts to close

    void ForceStop() override;
    // Whether the last reel could complete a row of different symbols.
    bool CheckLongSpinChance() const;

protected:
    std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                           SlotOrientationType orientation,
                                                           JackpotWinType jackpotWinType) override;
    void PostInitialize(const EnterData& enterData) override;
    void SetupPopups() override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine PickGameState();
    engine::Routine HitSymbols(float delayTime) override;
    void LoadSymbols() override;
    std::string GetStateAfterEnd() override;

private:
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    void TellBrokenPickGame();  // the host leads out

    float stopDelayOfFirstReel = 1;  // seconds, as all of these
    float pickGamePlayDelay = 1, pickGameEndDelay = 1;
    float pickGameResultDim = 0.85f;
    std::string introSFX, pickGameSymbolAppearSFX, pickGameIntroSFX;
    engine::Ref<SoundPlayerGroup> spinStartSequenceSFX;  // one for each spin, in turn
    engine::Ref<SoundPlayer> pickGameBGM;
    engine::Ref<ReelEffect> reelEffect;
    engine::Ref<QuickHitHUD1085> quickHitHUD;
    engine::Ref<JackpotHUD> jackpotHUD;
    engine::Ref<PickGame1085> pickGame;

    bool isPickGameTrigger = false;         // by the spin that runs
    bool isPickGameTriggerOnEnter = false;  // it was open when the player came
    EXPOSE(SlotMachine1085, stopDelayOfFirstReel, pickGamePlayDelay, pickGameEndDelay, pickGameResultDim,
           introSFX, pickGameSymbolAppearSFX, pickGameIntroSFX, spinStartSequenceSFX, pickGameBGM, reelEffect,
           quickHitHUD, pickGame, PickGameState)
};

}  // namespace slots::machine1085
