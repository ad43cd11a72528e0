#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1009/dolphin_jump_settings.h"

namespace slots::machine1009 {

struct JumpAnimation {
    int32 Count;  // reels
    float Duration;
};

// Dolphins leap over the reels to the right, and leave wilds. In free spins they wait until the server lets
// them.
class SlotMachine1009 : public SlotMachine {
public:
    void StopSpin(const SpinData& spinData) override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinPreStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine FreespinEndState() override;

    engine::Routine MoveDolphin(std::vector<SymbolPosition> way);  // from its first cell
    JumpAnimation ReadJumpAnimation(SymbolPosition from, SymbolPosition to) const;
    void ClearPool();

private:
    engine::Routine Jump(engine::Vec2 positionFrom, engine::Vec2 positionTo, JumpAnimation jump);
    engine::Routine HitWild(int32 reel, int32 mainSymbolIndex, JumpAnimation jump);
    std::vector<std::vector<SymbolPosition>> HitDolphins();
    void WriteDolphinPos(const std::vector<int32>& syms);
    void HoldDolphins();
    void Splash(engine::Vec2 place);
    engine::Ref<Symbol> At(SymbolPosition cell) const;

    engine::Ref<DolphinJumpSettings> dolphinJumpSettings;
    engine::Ref<engine::Animator> teacher;  // above the reels
    engine::Ref<Flights> dolphins;
    engine::Ref<engine::Object> splashes, splashRef;
    engine::Ref<SoundPlayer> dolphinSound, splashSound;

    std::vector<engine::Ref<engine::Object>> activeSplashes;
    int64 dolphinPos = 0;       // cells, as the server counts them
    int64 stickyPosBefore = 0;  // held since their landing
    EXPOSE(SlotMachine1009, dolphinJumpSettings, teacher, dolphins, splashes, splashRef, dolphinSound,
           splashSound)
};

}  // namespace slots::machine1009
