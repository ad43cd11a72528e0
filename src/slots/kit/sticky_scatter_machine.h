#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/kit/sticky_scatters.h"

namespace slots {

// A machine whose scatters turn into wilds, and stay until the free spins end.
class StickyScatterMachine : public SlotMachine {
public:
    void StopSpin(const SpinData& spinData) override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine ResultStartState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

protected:
    virtual void OnTurned(int32 /*reel*/, int32 /*row*/) {}
    void RestAllSymbols();

private:
    void SetSuspense(bool on);
    engine::Routine TurnScatters(engine::Ref<SoundPlayer> sound, float delay);

    engine::Ref<StickyScatters> scatters;
    engine::Ref<SoundPlayer> shurikenSfxPlayer1,
        shurikenSfxPlayer2;  // those that begin free spins, later ones
    EXPOSE(StickyScatterMachine, scatters, shurikenSfxPlayer1, shurikenSfxPlayer2)
};

}  // namespace slots
