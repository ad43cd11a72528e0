/*
 * Shows a preset's effect at a reel, holds that reel back meanwhile, and takes the effect down
 * again. Show picks the duration and ShowWithDuration starts Appear, which takes a copy from the
 * pool and records it in activatedEffects. HideAll empties that list and either returns a copy at
 * once or leaves it to HideLater, which keeps it in endingEffects until its delay is over.
 * activePrefabs holds the templates on show, so that a further copy of the same one stays
 * inactive.
 */
#include "engine/core/world.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {
namespace {

IReelEffectElement* ElementOf(engine::Object& object) {
    for (const auto& component : object.Components())
        if (const auto element = dynamic_cast<IReelEffectElement*>(component.get())) return element;
    return nullptr;
}

}  // namespace

void ReelEffect::Show(int32 presetIndex, int32 reelIndex) {
    if (reelGroup->ignoreInterval || presetIndex >= PresetCount()) return;
    const ReelEffectPreset& preset = GetPreset(presetIndex);
    float duration = preset.duration;
    switch (preset.durationType) {
        case ReelEffectDurationType::Default:
            break;
        case ReelEffectDurationType::Level:
            duration = preset.GetLevelDuration(GetLevelIndex(presetIndex));
            break;
        case ReelEffectDurationType::Step:
            duration = preset.GetStepDuration(GetStepIndex(presetIndex));
            break;
        case ReelEffectDurationType::Reel:
            duration = preset.GetReelDuration(reelIndex);
            break;
    }
    if (preset.oncePerSpin && showedCoroutines.size() > 1) return;
    showedCoroutines.push_back(ShowWithDuration(presetIndex, reelIndex, duration));
}

engine::RoutineHandle ReelEffect::ShowWithDuration(int32 presetIndex, int32 reelIndex, float duration) {
    if (duration <= 0) return {};
    // Only what the usual interval doesn't cover is added: a duration of 2.5 with an interval of
    // 0.5 gives 2, and a longer interval than duration gives 0.
    reelGroup->SetExtraStopDelayTime(reelIndex,
                                     std::max(0.f, duration - reelGroup->GetStopInterval(reelIndex)));
    return Start(Appear(presetIndex, reelIndex, duration));
}

engine::Routine ReelEffect::Appear(int32 presetIndex, int32 reelIndex, float duration) {
    const ReelEffectPreset& preset = GetPreset(presetIndex);
    const float delay = isFirstShowing ? preset.firstShowingDelay : preset.otherShowingDelay;
    co_await engine::Seconds(delay);  // at least a frame, in which the light of the reel before is given back
    // Cleared after the wait, so a routine that chose its delay in the meantime has also taken
    // firstShowingDelay.
    isFirstShowing = false;

    BaseReel& reel = *reelGroup->GetReel(reelIndex);
    engine::Object& original = preset.prefab ? *preset.prefab : *prefab;
    const bool onReel = preset.parent == ReelEffectParent::Reel;
    engine::Object& effect =
        engine::World::Get().pools.Take(original, onReel ? reel.GetObject() : GetObject());
    if (onReel) {
        if (preset.controlSibilingIndex) effect.SetSiblingIndex(size_t(preset.sibilingIndex));
    } else {
        const engine::Vec2 place = reel.GetObject().WorldPosition(), own = effect.WorldPosition();
        // An axis that isn't controlled keeps the copy's own coordinate.
        effect.SetWorldPosition(
            {preset.controlPositionX ? place.x : own.x, preset.controlPositionY ? place.y : own.y});
    }
    const bool isSeen =
        std::find(activePrefabs.begin(), activePrefabs.end(), &original) != activePrefabs.end();
    if (!isSeen) activePrefabs.push_back(original);
    effect.SetActive(!isSeen);
    if (IReelEffectElement* element = ElementOf(effect))
        element->OnShowEffect(effect, presetIndex, reelIndex);
    // Recorded even if the copy stayed inactive, as HideAll has to return it to the pool too.
    activatedEffects.push_back({presetIndex, effect, preset.hideDelay, reelIndex, original});
    if (!std::exchange(isPlaying, true)) onReelEffectStart.Raise();
    onReelEffectOccured.Raise(duration);
    onReelEffecAppear.Raise(presetIndex, reelIndex, reel);
}

void ReelEffect::StopAll() {
    for (const engine::RoutineHandle& routine : showedCoroutines) routine.Stop();
}

void ReelEffect::HideAll(bool immediately) {
    // Emptied first, so that a listener that shows or hides effects doesn't change the list under
    // this loop.
    const std::vector<ActivatedEffect> effects = std::exchange(activatedEffects, {});
    for (auto effect = effects.rbegin(); effect != effects.rend(); ++effect) {
        if (!effect->GameObject) continue;
        const engine::Ref<engine::Object> object = effect->GameObject;
        // Without a delay, or when no routine could be started, the copy goes back at once. The
        // reference above keeps the object for the event that follows.
        if (immediately || effect->HideDelay <= 0 || !Start(HideLater(*effect))) Hide(*effect);
        onReelEffecDisappearDetail.Raise(effect->PresetIndex, effect->ReelIndex, *object);
    }
    if (!effects.empty()) onReelEffecDisappear.Raise();
}

// A frame later the reel that ends it has been counted.
engine::Routine ReelEffect::HideLater(ActivatedEffect effect) {
    // Listed so that OnHidden can still return the copy if this routine ends early. The effect is
    // passed by value because the list in HideAll is gone when the routine resumes.
    endingEffects.push_back(effect);
    co_await engine::NextFrame();
    if (IReelEffectElement* element = ElementOf(*effect.GameObject))
        element->OnHideEffect(*effect.GameObject, effect.HideDelay, JudgeEffectSuccess(effect));
    // Given free before the delay, so that a new copy of the same template can be seen while this
    // one plays its end.
    std::erase(activePrefabs, effect.Prefab);
    co_await engine::Seconds(effect.HideDelay);
    Hide(effect);
    onReelEffecDisappearDetailAfterDelay.Raise(effect.PresetIndex, effect.ReelIndex, *effect.GameObject);
}

void ReelEffect::Hide(const ActivatedEffect& effect) {
    std::erase_if(endingEffects, [&](const ActivatedEffect& e) { return e.GameObject == effect.GameObject; });
    std::erase(activePrefabs, effect.Prefab);
    if (effect.GameObject) engine::World::Get().pools.Return(*effect.GameObject);
}

// The routines that would end them have ended.
void ReelEffect::OnHidden() {
    HideAll(true);
    // Goes through a copy of the list, because Hide erases from endingEffects.
    for (const ActivatedEffect& effect : std::vector(endingEffects)) Hide(effect);
}

bool ReelEffect::JudgeEffectSuccess(const ActivatedEffect& effect) const {
    if (externalJudge) return externalJudge(effect);
    const ReelEffectInfo& info = infos.at(size_t(effect.PresetIndex));
    // Reaching startCount isn't enough, the total must also be marked as increasing: with
    // startCount 3, a total of 3 succeeds only while isTotalCountIncreasing is set.
    return info.totalCount >= GetPreset(effect.PresetIndex).startCount && info.isTotalCountIncreasing;
}

bool ReelEffect::HasTriggerSymbol(const ActivatedEffect& effect) const {
    for (int32 row = 0; row < reelGroup->Row(); ++row)
        if (SymbolAt(size_t(effect.PresetIndex), effect.ReelIndex, row)) return true;
    return false;
}

}  // namespace slots
