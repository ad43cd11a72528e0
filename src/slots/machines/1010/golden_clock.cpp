/*
 * Shows the golden time as digits, a minute hand and a gauge, and moves a golden frame to the reel
 * that is to be lit. The dial keeps no time of its own: its caller passes in the time or an angle,
 * and the dial remembers only what it last showed. ManualMove gives the hand to a running push,
 * and until that ends ordinary updates of hand and gauge are ignored. The frame is used in pairs,
 * LightIn before its reel stops and LightOut as it lands.
 */
#include "slots/machines/1010/golden_clock.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots::machine1010 {

using engine::Tween;

constexpr char tickingTimeSFX[] = "slot_1010_tick", coverResumeSFX[] = "slot_1010_tick",
               scatterTimeAddSFX[] = "slot_held", goldenSFX[] = "slot_1010_shimmer",
               superGoldenSFX[] = "slot_1010_great_chime";

void GoldenClock1010::DisplayTime(const GoldenTime1010& time) {
    timeText->Set(time.GetTimeString());
    Tick(time);
}

// The last seconds of a golden time can be heard.
void GoldenClock1010::Tick(const GoldenTime1010& time) {
    constexpr float TICKING_TIME_BOMB = 5000;
    const auto phase = time.GetModeTimeInfo();
    // Normal time comes as mode None and stays silent. In super golden time the sound starts at
    // 3,595,000, when 5000 milliseconds are left.
    const bool ends = phase.mode != GoldenMode::None && phase.GetRemainTime() <= TICKING_TIME_BOMB;
    if (ends && !isPause) SoundSystem::PlayEffect(tickingTimeSFX);
}

// --- The gauge of a golden time

void GoldenClock1010::UpdateMode(const GoldenTime1010& time) {
    constexpr int64 kSecondAhead = 1000;
    const GoldenMode mode = time.GetCurrentMode();
    const engine::Ref<engine::Object> gauge = mode == GoldenMode::Golden  ? gaugeGolden
                                              : mode == GoldenMode::Super ? gaugeSuperGolden
                                                                          : engine::Ref<engine::Object>();
    // Without a change the gauge must not be emptied and run up again.
    if (gauge == currentGauge) return;
    currentGauge = gauge;
    for (const auto& each : {gaugeGolden, gaugeSuperGolden}) each->SetActive(each == currentGauge);
    lastProgress = 0;
    if (!currentGauge) return;
    FillGauge(0, 0);
    // The gauge runs up from empty within a second, so it aims at what will be left by then. At
    // the start of golden time that is 1 - 1000 / 600,000, almost full.
    FillGauge(1 - time.GetModeTimeInfo(kSecondAhead).GetProgress(), 1);
}

// It never fills up again, also when the server sets the time back.
void GoldenClock1010::DisplayGauge(const GoldenTime1010& time) {
    const float progress = time.GetModeTimeInfo().GetProgress();
    // lastProgress starts again at 0 with each new gauge, so the rule holds within one golden time
    // only.
    if (!currentGauge || ManualMove || progress < lastProgress) return;
    lastProgress = progress;
    FillGauge(1 - progress, 0.3f);
}

void GoldenClock1010::FillGauge(float part, float seconds) {
    // Widths are shares of the parent's: a quarter left in a room of 300 is 75. Callers make sure
    // that there is a current gauge.
    const engine::Vec2 room = currentGauge->Parent()->Size();
    Animate(*currentGauge, Tween::Size({part * room.x, room.y}),
            {.seconds = seconds, .ease = engine::Ease::InOutQuad});
}

// --- The hand

constexpr float kDim = 0.45f;

// isPause is left alone: it starts as true, so the first Resume still counts as a change, and the
// ticking stays mute until then.
void GoldenClock1010::Enter(bool inFreespins) { Animate(*timeText, Tween::Fade(inFreespins ? kDim : 1), {}); }

void GoldenClock1010::ShowRunning(bool runs) {
    // Repeated calls with the same state end here, so the sound and the fade come once per change.
    if (std::exchange(isPause, !runs) == !runs) return;
    SoundSystem::PlayEffect(coverResumeSFX);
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
    SoundSystem::PlayEffect(scatterTimeAddSFX);
    // Angles fall as time passes, so a target above the present angle lies beyond the full hour.
    // From 20 to 340 the hand goes to -20, which is 40 degrees onward instead of 320 back.
    const float from = shownAngle, to = angle > from ? angle - 360 : angle;
    const auto turn = [this](double now) {
        // Kept up to date during the turn, so a further push starts from where the hand really is.
        shownAngle = float(now);
        minuteHand->SetRotation(shownAngle);
    };
    Animate(*minuteHand, Tween::Number(from, to, turn),
            {.seconds = scatterEffectMinuteDuration, .done = [this, angle] {
                 // Cleared first, or UpdateMinuteHand would return at once. That call also brings
                 // an angle like -20 back to 340.
                 ManualMove = false;
                 UpdateMinuteHand(angle);
             }});
}

engine::Routine GoldenReelEffect1010::LightIn(GoldenMode mode, int32 reelIndex, bool turbo) {
    const ReelGroup& reels = *GetObject().GetAbove<SlotMachine>()->MainReelGroup();
    if (reelIndex < 0 || reelIndex >= reels.Column()) co_return;
    const float x = reels.GetSymbolPos(reelIndex, 1).x;
    Tween::StopAll(*this);
    // A LightOut that was cut short may have left the frame enlarged.
    GetObject().SetScale(1);
    SoundSystem::PlayEffect(mode == GoldenMode::Super ? superGoldenSFX : goldenSFX);
    Animate(*light, Tween::Fade(1), {.seconds = 0.15});
    // The frame moves to a new reel, but on the reel where it already stands it shakes instead, so
    // that the player still notices it.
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
    // Out to the left in 0.2 seconds, over to the right in 0.1 and back in 0.1, the same in turbo
    // mode.
    constexpr float kStep = 0.1f, kLeft = 22, kRight = 14;
    co_await MoveTo(x - kLeft, 2 * kStep);
    co_await MoveTo(x + kRight, kStep);
    co_await MoveTo(x, kStep);
}

// With a shot, as its reel lands.
void GoldenReelEffect1010::LightOut(bool turbo) {
    const float seconds = turbo ? stopDurationForTurboMode : stopDuration;
    SoundSystem::PlayEffect(stackWildShotSFX);
    // A quarter of the time to swell and the rest to shrink while the light fades: 0.7 seconds
    // split into 0.175 and 0.525. Nobody waits for it here.
    engine::Sequence()
        .Then(*this, Tween::Scale({1.5f, 1.05f}), {.seconds = seconds / 4, .ease = engine::Ease::OutQuad})
        .Then(*this, Tween::Scale(1), {.seconds = seconds * 3 / 4, .ease = engine::Ease::InOutQuad})
        .With(*light, Tween::Fade(0), {.seconds = seconds * 3 / 4})
        .Start(*this);
}

void GoldenReelEffect1010::ShowFrame(float opacity) {
    Animate(*frame, Tween::Fade(opacity), {.seconds = 0.4});
}

}  // namespace slots::machine1010
