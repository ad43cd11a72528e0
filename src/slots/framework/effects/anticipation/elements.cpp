/*
 * Gives a ReelEffect its motion and sound, and passes on what its counting found. The element is
 * called when its object is shown and hidden, and drives either a figure or an animator. The sound
 * player and the symbol trigger instead subscribe to events on their first run, and do nothing if
 * they find no ReelEffect.
 */
#include "slots/framework/effects/anticipation/elements.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/base_reel.h"

namespace slots {

void ReelEffectElement::OnShowEffect(engine::Object&, int32 presetIndex, int32 reelIndex) {
    // An ending leaves its additional objects switched on, so both lists are cleared before the
    // next showing.
    for (const Objects* list : {&spineAdditionalSuccess, &spineAdditionalFailure})
        for (const auto& object : *list) object->SetActive(false);
    if (!animator) animator = GetObject().Get<engine::Animator>();
    if (animator && !animatorPresetIndexInt.empty())
        animator->SetInteger(animatorPresetIndexInt, presetIndex);
    if (animator && !animatorReelIndexInt.empty()) animator->SetInteger(animatorReelIndexInt, reelIndex);
    for (const auto& particles : loopParticles) {
        particles->SetActive(true);
        particles->Perform("Play");
    }
}

void ReelEffectElement::OnHideEffect(engine::Object&, float /*duration*/, bool isSuccess) {
    const std::string& sound = isSuccess ? sfxSuccess : sfxFailure;
    if (skeletonAnimation) {
        const std::string& clip = isSuccess ? spineSuccess : spineFailure;
        // Without a clip the sound is left out too, but the additional objects still appear.
        if (!clip.empty()) {
            skeletonAnimation->SetClip(0, clip, false);
            SoundSystem::PlayEffect(sound);
        }
        for (const auto& object : isSuccess ? spineAdditionalSuccess : spineAdditionalFailure)
            object->SetActive(true);
    } else if (animator && !animatorSuccessTrigger.empty() && !animatorFailureTrigger.empty()) {
        // Needs both trigger names: with only one set, neither ending gets a trigger or a sound.
        animator->SetTrigger(isSuccess ? animatorSuccessTrigger : animatorFailureTrigger);
        SoundSystem::PlayEffect(sound);
    }
    for (const auto& particles : loopParticles) particles->Perform("Stop");
}

void ReelEffectSoundPlayer::OnFirstRun() {
    const engine::Ref<ReelEffect> effect = GetObject().GetAbove<ReelEffect>();
    if (!effect) return;
    // The length comes by an event of its own, so it is kept here until a looped sound needs it.
    effect->onReelEffectOccured.Add(this, [this](float duration) { lastestDuration = duration; });
    effect->onReelEffecAppear.Add(this, [this](int32 preset, int32, BaseReel&) {
        if (targetPresetIndex >= 0 && preset != targetPresetIndex) return;
        if (useDuration)
            SoundSystem::PlayEffect(sound, {.type = SoundPlayType::Loop, .duration = lastestDuration});
        else
            SoundSystem::PlayEffect(sound);
    });
    // The player may have stopped the reels before.
    effect->onReelEffecDisappear.Add(this, [this] {
        // Only the looped sound is stopped here; one played without a duration runs to its own
        // end.
        if (const engine::Ref<SoundSystem> sounds = SoundSystem::Get(); useDuration && sounds)
            sounds->Stop(sound, 0.2f);
    });
}

void ReelEffectSymbolTrigger::OnFirstRun() {
    if (!reelEffect) reelEffect = FindInMachine<ReelEffect>(*this);
    if (reelEffect && reelEffect->GetReelGroup())
        reelEffect->GetReelGroup()->OnStateEnd.Add(this, &ReelEffectSymbolTrigger::OnStateEnd);
}

void ReelEffectSymbolTrigger::OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    // ReelEffect counts a reel when its Slowdown starts, so at the end of that state the lists
    // asked for below are ready.
    if (state != ReelState::Slowdown) return;
    const auto triggered = reelEffect->GetTriggeredSymbols(reelIndex);
    for (const ReelEffect::TriggeredInfo& info : triggered) {
        if (!id.empty() && info.symbolInfo.id != id) continue;
        if (ignoreSticky && reel.IsStickyMainSymbol(info.symbolInfo.row)) continue;
        onSymbolAppeared.Raise(info);
    }
    // Looks at the unfiltered list: a reel whose symbols were all skipped by id or as sticky
    // raises neither event. The canceled ones are asked for only here because asking marks them as
    // reported.
    if (triggered.empty()) onSymbolCanceled.Raise(reelEffect->GetCanceledSymbols(reelIndex));
}

}  // namespace slots
