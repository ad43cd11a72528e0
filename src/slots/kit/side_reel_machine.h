#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/mini_reels.h"
#include "slots/kit/step_meter.h"

namespace slots {

// A reel stands beside the others, with multipliers. In the base game they go into a pot, which starts the
// free spins at some time; in those, they multiply what is won. Long free spins lose the lowest ones before
// they begin.
class SideReelMachine : public SlotMachine {
public:
    using SlotMachine::StartSpin;
    void StartSpin() override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine HitState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;

protected:
    explicit SideReelMachine(Extra pot) : potLevel(pot) {}
    void SetMachineGroupForSpin(PlayMode mode) override;
    void SaveSymbols(bool includeStickySymbol) override;
    void LoadSymbols() override;
    virtual engine::Routine OnPotFired() { co_return; }
    virtual void DressFreeReels() {}  // before the low multipliers go
    virtual void OnExtraReelTurns(bool /*on*/) {}
    int64 Value(const Extra& extra) const;

    engine::Ref<MiniReels> extraReel;
    engine::Ref<StepMeter> pot;

private:
    IdList ExtraReelIds() const;
    std::string MultipleId() const;  // "9": none
    int32 GetMultipleIndex() const;
    Symbol& Centre() const;

    // --- One spin
    float LongSpin() const;
    int32 GetNudgeCount() const;
    engine::Routine StopExtraReel();
    engine::Routine SpinLonger(float seconds);
    void LightWinners();
    void OnExtraReelStopped();
    void OnPotCoin();
    engine::Routine WaitForPotCoins();

    // --- Free spins begin
    engine::Routine FreespinIntroSiren();
    void Zoom(float scale);

    // --- The lowest ones go
    bool IsValidEventReelSymbol(const std::string& symbolID) const;
    engine::Routine EventReelControl();
    void SetFreeStrip();

    const Extra potLevel;
    std::vector<engine::Ref<Flights>> potCoins;  // in turn
    engine::Ref<engine::Object> extraFire;       // on the side reel while it is waited for
    engine::Ref<SoundPlayer> extraReelStopSound, longspinSound, extraSymbolHitSound, nudgeSound,
        freeExtraDelSound, sirenSound;
    int32 rateNudgeUp = 25, rateNudgeDown = 25;  // percent of the winning free spins
    float potMutiplyAnimationTIme = 0.8f;        // seconds that the multiplier is seen before the win
    bool waitForPotCoins = true;                 // before the next spin
    float freeSirenDelayTime = 0.6f, zoomInValue = 1.06f, zoomInTime = 0.5f;
    IdList shownBeforeFreeSpins;
    size_t nextPotCoin = 0;
    bool isSpinningLonger = false;
    EXPOSE(SideReelMachine, extraReel, pot, potCoins, extraFire, extraReelStopSound, longspinSound,
           extraSymbolHitSound, nudgeSound, freeExtraDelSound, sirenSound, rateNudgeUp, rateNudgeDown,
           potMutiplyAnimationTIme, waitForPotCoins, freeSirenDelayTime, zoomInValue, zoomInTime)
};

}  // namespace slots
