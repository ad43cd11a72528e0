/*
 * Shows a map of steps, one stretch at a time, and moves the player's piece over it. `step` is
 * where the piece stands and `stretch` is what is seen; the two part when the player looks around.
 * Open and WalkTo set the step and, where the view has to change, leave it to Look, which the
 * arrows and swipes use as well.
 */
#include "slots/kit/step_map.h"

#include "engine/anim/tween.h"
#include "engine/ui/container.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots {

void StepMap::Open(int32 reachedStep, bool byPlayer) {
    // A fade-out may still be running; its pending call would switch off the map that has just
    // been opened again.
    CancelCall(std::exchange(hiding, 0));
    opened = true;
    openedByPlayer = byPlayer;
    // With 10 steps a reached step of 12 becomes 9; with no steps it is 0.
    step = std::clamp(reachedStep, 0, std::max(Count() - 1, 0));
    GetObject().SetActive(true);
    Animate(*this, engine::Tween::Fade(1), {});
    // Dressed before Look, which lays the map out and then reads the place of the piece.
    for (int32 i = 0; dress && i < Count(); ++i) dress(*steps[size_t(i)], i);
    if (close) close->SetActive(byPlayer);
    Look(StretchOf(step));
}

engine::Routine StepMap::WalkTo(int32 nextStep) {
    // After the last of 10 steps, 10 becomes 0 and the way begins anew.
    const int32 target = Count() == 0 ? 0 : nextStep % Count();
    const int32 before = std::exchange(step, target);
    if (Count() == 0 || before == target) co_return;
    const bool hops = piece && StretchOf(before) == StretchOf(target);
    // `step` is the target already, so Look puts the piece there without a hop. The time of a hop
    // is still waited below, to keep the pace.
    if (!hops) Look(StretchOf(target));
    SoundSystem::PlayEffect(stepSound);
    if (hops) co_await Animate(*piece, engine::Tween::Jump(PlaceOf(target), height), {.seconds = stepTime});
    if (!hops) co_await engine::Seconds(stepTime);
    // Both change their look only after the piece has arrived: the step it left and the one it
    // reached.
    for (const int32 changed : {before, target})
        if (dress) dress(*steps[size_t(changed)], changed);
}

void StepMap::Close(bool immediately) {
    // `opened` falls before the fade begins, so a swipe is no longer taken while the map fades,
    // and a second call does nothing.
    if (!std::exchange(opened, false)) return;
    const auto hide = [this] {
        hiding = 0;
        GetObject().SetActive(false);
    };
    if (immediately) return hide();
    constexpr double kFade = 0.25;
    Animate(*this, engine::Tween::Fade(0), {.seconds = kFade});
    hiding = After(kFade, hide);
}

bool StepMap::CloseByPlayer() {
    if (!IsByPlayer()) return false;
    Close(false);
    return true;
}

bool StepMap::Takes(engine::Gesture::Kind kind) const {
    return kind == engine::Gesture::Kind::Drag && IsByPlayer();
}

void StepMap::OnGesture(const engine::Gesture& gesture) {
    constexpr float kLeastDistance = 50;  // in less, a press on the other arrow has slipped
    const engine::Vec2 way = gesture.position - gesture.pressed_at;
    // A drag by (-80, 30) leads to the next stretch; (-40, 0) is too short and (60, -70) too
    // steep.
    if (gesture.kind != engine::Gesture::Kind::DragEnd ||
        std::abs(way.x) <= std::max(kLeastDistance, std::abs(way.y)))
        return;
    way.x < 0 ? OnNext() : OnPrevious();
}

void StepMap::Look(int32 at) {
    // Past either end the view stays where it is, so the arrows need no check of their own.
    stretch = std::clamp(at, 0, std::max(int32(stretches.size()) - 1, 0));
    for (int32 i = 0; i < int32(stretches.size()); ++i) stretches[size_t(i)]->SetActive(i == stretch);
    if (previous) previous->SetActive(openedByPlayer && stretch > 0);
    if (next) next->SetActive(openedByPlayer && stretch + 1 < int32(stretches.size()));
    for (size_t i = 0; i < layers.size(); ++i) {
        constexpr float kSlide = 45;
        // At stretch 2 the first layer stands at -90 and the second at -180: the nearer the
        // scenery, the faster it slides.
        Animate(*layers[i], engine::Tween::X(-kSlide * float(stretch) * float(i + 1)),
                {.seconds = 0.6, .ease = engine::Ease::OutCubic});
    }
    if (!piece) return;
    const bool isHere = Count() > 0 && (stretches.empty() || StretchOf(step) == stretch);
    piece->SetActive(isHere);
    if (!isHere) return;
    // The stretch may have been switched on just now, so it is laid out before the place of a step
    // is read from it.
    engine::LayOut(GetObject());
    piece->SetWorldPosition(PlaceOf(step));
}

int32 StepMap::StretchOf(int32 ofStep) const {
    // Climbs from the step through its parents until one is a stretch, so steps may lie at any
    // depth. A step outside all stretches counts as in the first.
    for (int32 i = 0; i < int32(stretches.size()); ++i)
        for (const engine::Object* at = steps[size_t(ofStep)].Get(); at; at = at->Parent())
            if (at == stretches[size_t(i)].Get()) return i;
    return 0;
}

engine::Vec2 StepMap::PlaceOf(int32 ofStep) const {
    const engine::Object& item = *steps[size_t(ofStep)];
    return item.ToWorld().Apply(item.Area().Centre());
}

}  // namespace slots
