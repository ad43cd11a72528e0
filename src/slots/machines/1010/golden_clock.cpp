#include "slots/machines/1010/golden_clock.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots::machine1010 {

using engine::Tween;

void GoldenClock1010::DisplayTime(const GoldenTime1010& time) {
    timeText->Set(time.GetTimeString());
    Tick(time);
}

// The last seconds of a golden time can be heard.
void GoldenClock1010::Tick(const GoldenTime1010& time) {
    constexpr float TICKING_TIME_BOMB = 5000;
    const auto phase = time.GetModeTimeInfo();
    const bool ends = phase.mode != GoldenMode::None && phase.GetRemainTime() <= TICKING_TIME_BOMB;
    if (ends && !isPause) SoundSystem::PlayEffect("slot_1010_tick");
}

void GoldenClock1010::ShowRunning(bool runs) {
    constexpr float kDim = 0.45f;
    if (std::exchange(isPause, !runs) == !runs) return;
    SoundSystem::PlayEffect("slot_1010_tick");
    Animate(*timeText, Tween::Fade(runs ? 1 : kDim), {.seconds = 0.3});
}

void GoldenClock1010::UpdateMinuteHand(float angle) {
    if (ManualMove) return;
    shownAngle = angle;
    minuteHand->SetRotation(angle);
}

// Always clockwise.
void GoldenClock1010::ManualMoveStart(float angle) {
    ManualMove = true;
    GetObject().Get<engine::Animator>()->Play("Move");
    SoundSystem::PlayEffect("slot_held");
    const float from = shownAngle, to = angle > from ? angle - 360 : angle;
    const auto turn = [this](double now) {
        shownAngle = float(now);
        minuteHand->SetRotation(shownAngle);
    };
    Animate(*minuteHand, Tween::Number(from, to, turn),
            {.seconds = scatterEffectMinuteDuration, .done = [this, angle] {
                 ManualMove = false;
                 UpdateMinuteHand(angle);
             }});
}

engine::Routine GoldenReelEffect1010::LightIn(GoldenMode mode, int32 reelIndex, bool turbo) {
    const ReelGroup& reels = *GetObject().GetAbove<SlotMachine>()->MainReelGroup();
    if (reelIndex < 0 || reelIndex >= reels.Column()) co_return;
    const float x = reels.GetSymbolPos(reelIndex, 1).x;
    SoundSystem::PlayEffect(mode == GoldenMode::Super ? "slot_1010_great_chime" : "slot_1010_shimmer");
    Animate(*this, Tween::Fade(1), {.seconds = 0.15});
    if (std::exchange(currentReelIndex, reelIndex) == reelIndex)
        co_await ShakeAt(x);
    else
        co_await MoveTo(x, turbo ? moveDurationForTurboMode : moveDuration);
    co_await engine::Seconds(turbo ? effectDurationForTurboMode : effectDuration);
}

engine::Routine GoldenReelEffect1010::MoveTo(float x, float seconds) {
    co_await Animate(*this, Tween::World({x, GetObject().WorldPosition().y}),
                     {.seconds = seconds, .ease = engine::Ease::OutBack});
}

// It stands there already.
engine::Routine GoldenReelEffect1010::ShakeAt(float x) {
    constexpr float kStep = 0.1f, kLeft = 22, kRight = 14;
    co_await MoveTo(x - kLeft, 2 * kStep);
    co_await MoveTo(x + kRight, kStep);
    co_await MoveTo(x, kStep);
}

void GoldenReelEffect1010::LightOut() { Animate(*this, Tween::Fade(0), {.seconds = 0.4}); }

}  // namespace slots::machine1010
