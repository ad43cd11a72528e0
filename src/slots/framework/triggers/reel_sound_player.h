#pragma once

#include <string>

#include "slots/framework/effects/anticipation/reel_effect.h"

namespace slots {

// The sounds of special symbols as their reel lands:
//
//     <ReelSoundPlayer symbolID="8" soundTriggerType="SymbolCount" sounds="bonus_1,bonus_2,bonus_3"/>
class ReelSoundPlayer : public engine::Component {
public:
    // A sound for each symbol id, for the first, second, third one of a spin, or for each reel.
    NESTED_ENUM(SoundTriggerType, int, None = 0, Symbol = 1, SymbolCount = 2, ReelIndex = 3)

    void OnFirstRun() override;

private:
    void OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    bool PlayFor(const std::string& id, int32 reelIndex);

    engine::Ref<ReelGroup> reelGroup;
    engine::Ref<ReelEffect> reelEffect;
    SoundTriggerType soundTriggerType = SoundTriggerType::None;
    bool allowReelEffectTrigger = false;  // only symbols that a feature counts
    int32 presetIndex = 0;                // of the ReelEffect
    bool playOnceByReel = true;
    IdList exceptionSymbols;  // a reel that shows one is silent
    IdList symbolID, sounds;
    int32 symbolAppearCount = 1;
    EXPOSE(ReelSoundPlayer, reelGroup, reelEffect, soundTriggerType, allowReelEffectTrigger, presetIndex,
           playOnceByReel, exceptionSymbols, symbolID, sounds)
};

}  // namespace slots
