/*
 * Plays a start effect, a flight and an end effect in turn. Play chooses the preset, keeps the
 * callback and starts Run, which goes through the delays and awaits the CurveMovement. Run
 * finishes through Stop, the same way out that an interrupted play takes, so completion is
 * reported in both cases. currentPreset marks a play under way: Play refuses while it is set, and
 * Stop clears it.
 */
#include "slots/framework/effects/flights/movable_effect.h"

#include "engine/base/log.h"

namespace slots {
namespace {

void ShowAt(engine::Ref<engine::Object> object, engine::Vec2 place, bool local) {
    if (!object) return;
    object->SetActive(true);
    if (local)
        object->SetLocalPosition(place);
    else
        object->SetWorldPosition(place);
}

}  // namespace

void MovableEffectPreset::ShowAll(bool shown) {
    if (startEffect) startEffect->SetActive(shown);
    if (endEffect) endEffect->SetActive(shown);
    // Unlike the two effects around it, the flying part is required.
    movableEffect->GetObject().SetActive(shown);
}

void MovableEffect::OnFilled() {
    presets = GetObject().GetAllBelow<MovableEffectPreset>(true);
    for (const auto& preset : presets) preset->ShowAll(false);
}

void MovableEffect::AddPreset(engine::Ref<MovableEffectPreset> preset) {
    if (std::find(presets.begin(), presets.end(), preset) == presets.end()) presets.push_back(preset);
}

engine::Ref<MovableEffectPreset> MovableEffect::GetPreset(int32 index) const {
    // A negative index becomes a huge size_t and is refused as well.
    if (size_t(index) < presets.size()) return presets[size_t(index)];
    engine::LogInfo("presetIndex가 presets 길이를 벗어남.");
    return {};
}

void MovableEffect::SetMovementSpeed(float timeScale, bool autoReset) {
    for (const auto& preset : presets) {
        // Also affects a flight under way, which reads timeScale every frame: at 2, a flight of
        // 0.6 seconds takes 0.3.
        preset->movableEffect->timeScale = timeScale;
        preset->movableEffect->resetTimeScaleOnComplete = autoReset;
    }
}

bool MovableEffect::Play(const Way& way, OnComplete onComplete, OnStateChange onStateChange) {
    if (currentPreset) {
        engine::LogInfo("이미 플레이 중입니다.");
        return false;
    }
    const engine::Ref<MovableEffectPreset> preset = GetPreset(way.presetIndex);
    if (!preset || !IsActive()) return false;
    complete = std::move(onComplete);
    currentPreset = preset;
    Way full = way;
    // Filled in here because Run reads from without checking it.
    if (!full.from)
        full.from = way.isLocalPosition ? GetObject().LocalPosition() : GetObject().WorldPosition();
    Start(Run(full, std::move(onStateChange)));
    return true;
}

// Ends at once when the play is refused.
engine::Routine MovableEffect::WaitForPlayComplete(Way way, OnStateChange onStateChange) {
    // Shared with the callback, which can outlive this routine if the routine is stopped first.
    const auto done = std::make_shared<bool>(false);
    const OnComplete onComplete = [done] { *done = true; };
    if (!Play(way, onComplete, onStateChange)) co_return;
    while (!*done) co_await engine::NextFrame();
}

engine::Routine MovableEffect::Run(Way way, OnStateChange onStateChange) {
    const auto tell = [&](State state) {
        if (onStateChange) onStateChange(state);
    };
    MovableEffectPreset& preset = *currentPreset;
    CurveMovement& flight = *preset.movableEffect;
    preset.ShowAll(false);
    if (preset.startDelay > 0) co_await engine::Seconds(preset.startDelay);

    tell(State::StartEffect);
    ShowAt(preset.startEffect, *way.from, way.isLocalPosition);
    if (preset.moveDelay > 0) co_await engine::Seconds(preset.moveDelay);

    if (preset.startEffectAutoDisable && preset.startEffect) preset.startEffect->SetActive(false);
    tell(State::Move);
    // The object has to be active before the move, or CurveMovement would leave it where it is.
    ShowAt(flight.GetObject(), *way.from, way.isLocalPosition);
    if (way.isLocalPosition)
        co_await flight.WaitForLocalMoveComplete(way.to);
    else
        co_await flight.WaitForMoveComplete(way.to);

    if (preset.movableEffectAutoDisable) flight.GetObject().SetActive(false);
    tell(State::EndEffect);
    ShowAt(preset.endEffect, way.to, way.isLocalPosition);
    if (preset.endDuration > 0) co_await engine::Seconds(preset.endDuration);
    Stop();
}

void MovableEffect::Stop(bool ignoreEffectActivationReset) {
    // Cleared first, so that a further Stop, from the callback or on hiding, finds nothing to do.
    const engine::Ref<MovableEffectPreset> preset = std::exchange(currentPreset, nullptr);
    if (!preset) return;
    preset->movableEffect->Stop();
    if (!ignoreEffectActivationReset) preset->ShowAll(false);
    const OnComplete report = std::exchange(complete, nullptr);
    StopAllRoutines();
    // Comes last, so that a Play from the callback isn't refused and its new routine isn't stopped
    // by the line above.
    if (report) report();
}

}  // namespace slots
