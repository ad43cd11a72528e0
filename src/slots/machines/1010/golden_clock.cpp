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
    if (ends) SoundSystem::PlayEffect("slot_1010_tick");
}

void GoldenClock1010::UpdateMinuteHand(float angle) {
    if (manualMove) return;
    shownAngle = angle;
    minuteHand->SetRotation(angle);
}

// Always clockwise.
void GoldenClock1010::PushMinuteHand(float angle) {
    manualMove = true;
    GetObject().Get<engine::Animator>()->Play("Move");
    SoundSystem::PlayEffect("slot_held");
    const float from = shownAngle, to = angle > from ? angle - 360 : angle;
    Animate(*minuteHand, Tween::Number(from, to, [this](double now) { minuteHand->SetRotation(float(now)); }),
            {.seconds = scatterEffectMinuteDuration, .done = [this, angle] {
                 manualMove = false;
                 UpdateMinuteHand(angle);
             }});
}

engine::Routine GoldenReelEffect1010::LightIn(GoldenMode mode, int32 reelIndex, bool turbo) {
    const ReelGroup& reels = *GetObject().GetAbove<SlotMachine>()->MainReelGroup();
    if (reelIndex < 0 || reelIndex >= reels.Column()) co_return;
    const float x = reels.GetSymbolPos(reelIndex, 1).x;
    SoundSystem::PlayEffect(mode == GoldenMode::Super ? "slot_1010_great_chime" : "slot_1010_shimmer");
    Animate(*this, Tween::Fade(1), {.seconds = 0.15});
    Animate(*this, Tween::World({x, GetObject().WorldPosition().y}),
            {.seconds = turbo ? moveDurationForTurboMode : moveDuration, .ease = engine::Ease::OutBack});
    co_await engine::Seconds(turbo ? stopDurationForTurboMode : stopDuration);
}

void GoldenReelEffect1010::LightOut() { Animate(*this, Tween::Fade(0), {.seconds = 0.4}); }

}  // namespace slots::machine1010
