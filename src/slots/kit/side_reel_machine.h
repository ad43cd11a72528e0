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
    virtual engine::Routine OnPotFired() { co_return; }
    virtual void OnExtraReelTurns(bool /*on*/) {}
    int64 Value(const Extra& extra) const;

    engine::Ref<MiniReels> extraReel;
    engine::Ref<StepMeter> pot;

private:
    IdList ExtraReelIds() const;
    std::string MultipleId() const;  // "9": none
    Symbol& Centre() const;
    float LongSpin() const;
    engine::Routine StopExtraReel();
    void LightWinners();
    void OnPotCoin();
    bool IsValidEventReelSymbol(const std::string& symbolID) const;
    engine::Routine EventReelControl();

    const Extra potLevel;
    engine::Ref<Flights> potCoins;
    engine::Ref<SoundPlayer> extraReelStopSound, longspinSound, extraSymbolHitSound, freeExtraDelSound;
    int32 rateNudgeUp = 25, rateNudgeDown = 25;  // percent of the winning free spins
    EXPOSE(SideReelMachine, extraReel, pot, potCoins, extraReelStopSound, longspinSound, extraSymbolHitSound,
           freeExtraDelSound, rateNudgeUp, rateNudgeDown)
};

}  // namespace slots
