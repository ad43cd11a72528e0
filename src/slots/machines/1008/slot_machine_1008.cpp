/*
 * Runs a machine whose free spins carry a multiplier, together with the lights, shaking and inner
 * reels that accompany a spin. SpinStartState sets the effects going, and the reels' state events
 * end them as the reels slow down. When the server reports another multiplier, SpinEndState makes
 * a detour through MultipleState, which counts it up and then runs the base's SpinEndState. The
 * current multiplier is kept here and handed to the display.
 */
#include "slots/machines/1008/slot_machine_1008.h"

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1008 {

using engine::Routine;
using engine::Tween;

// Where the server sends no multiplier, it reads as 1.
constexpr Extra kMultiplier{.index = 0, .missing = 1};
constexpr int32 kMiddleRow = 1;

// --- States

Routine SlotMachine1008::EnterState() {
    // One slot for each light, made before a spin can start the cycles.
    lightCycles.resize(reelBottomLights.size());
    SetInnerReelSpeed(0);
    SetFreeReelAtMultiply(1);
    reelEffect = GetObject().GetBelow<ReelEffect>(true);
    reelGroup->OnStateStart.Add(this, &SlotMachine1008::OnStateStartHandler);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1008::OnStateEndHandler);
    // The value of free spins that are over doesn't count for the next ones.
    if (Info().IsFreespin) {
        currentMultipleValue = ExtrasReader(Info().extras).Get(kMultiplier);
        // Switching on resets the display to X1, so the value is set afterwards.
        multipleHUD->SetOn(true);
        multipleHUD->SetCount(currentMultipleValue);
    }
    co_await SlotMachine::EnterState();
}

// Only a free spin is held back for its third bonus symbol.
Routine SlotMachine1008::IdleState() {
    using Type = ReelEffect::ReelEffectType;
    reelEffect->SetType(Info().IsFreespin ? Type::GENERAL : Type::NONE);
    co_await SlotMachine::IdleState();
}

Routine SlotMachine1008::SpinStartState() {
    reelDotAnimator->SetTrigger("Spin");
    spinSoundList->Stop();
    spinSoundList->PlayNext();
    const bool multiplied = Info().IsFreespin && currentMultipleValue > 1;
    if (multiplied)
        SpinInnerReels(innerReelsMultipleSpeed, "Reel_bg_light_freespin");
    else
        SpinInnerReels(innerReelsNormalSpeed, "Reel_bg_light");
    // Each cycle runs until the slowdown of its own reel has ended.
    for (int32 i = 0; i < int32(lightCycles.size()); ++i) StartChangeBottomLight(i);
    if (Info().IsFreespin) SetFreeReelAtMultiply(currentMultipleValue);
    StartShake();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1008::SpinEndState() {
    reelDotAnimator->SetTrigger("Idle");
    const ExtrasReader extras(Info().extras);
    // Compared with the value already shown: 2 after 2 goes straight to the base, 3 after 2 is
    // counted first.
    if (extras.Has(kMultiplier) && Info().InFreespins() && extras.Get(kMultiplier) != currentMultipleValue) {
        currentMultipleValue = extras.Get(kMultiplier);
        // The base's SpinEndState is left out here because MultipleState calls it at its end.
        // Calling it in both places would run it twice for one spin.
        NextState("MultipleState");
        co_return;
    }
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1008::HitState() {
    co_await SlotMachine::HitState();
    // The lamps are triggered only after the base's state is over, and only for a win.
    if (Info().GetSpinResult().WinCoinsTotal > 0) reelDotAnimator->SetTrigger("Hit");
}

Routine SlotMachine1008::MultipleState() {
    for (int32 i = 0; i < reelGroup->Column(); ++i) {
        // Only scatters in the middle row play their hit before the count.
        const engine::Ref<Symbol> symbol = reelGroup->GetReel(i)->GetMainSymbol(kMiddleRow);
        if (symbol && symbol->isScatter) symbol->SetVisual(SymbolVisualType::Hit);
    }
    co_await engine::Seconds(0.5);
    co_await multipleHUD->CountAnimation(currentMultipleValue);
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1008::FreespinStartState() {
    SetFreeReelAtMultiply(currentMultipleValue);
    multipleHUD->SetOn(true);
    // Switched off and on, so that words which are still active are activated anew.
    freeWords->SetActive(false);
    freeWords->SetActive(true);
    SoundSystem::PlayEffect("slot_free_spins");
    co_await SlotMachine::FreespinStartState();
}

Routine SlotMachine1008::FreespinEndState() {
    // The display keeps its value until the base is done. Then all goes back to 1, with which the
    // next free spins are compared.
    co_await SlotMachine::FreespinEndState();
    multipleHUD->SetOn(false);
    currentMultipleValue = 1;
    SetFreeReelAtMultiply(1);
}

Routine SlotMachine1008::OpenFreespinPopup(std::string, std::optional<int32>) {
    co_await engine::NextFrame();
}
Routine SlotMachine1008::OpenResultLosePopup(std::string) { co_await engine::NextFrame(); }

Routine SlotMachine1008::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    return PresentJackpot(*this, jackpotGrade, winCoins);
}

// --- Reels

void SlotMachine1008::OnStateStartHandler(int32 reelIndex, ReelState state, BaseReel&) {
    // Only the last reel counts: with five columns, the one at index 4. The shaking and the inner
    // reels go on until it slows down.
    if (state != ReelState::Slowdown || reelIndex + 1 != Info().ReelColumn) return;
    StopShake();
    innerReelStop.Restart(*this, StopInnerReels());
}

void SlotMachine1008::OnStateEndHandler(int32 reelIndex, ReelState state, BaseReel&) {
    if (state == ReelState::Slowdown) StopChangeBottomLight(reelIndex);
}

void SlotMachine1008::SetFreeReelAtMultiply(int64 multiple) {
    // For whole numbers exactly one of the two conditions holds, so one background replaces the
    // other. Either object may be absent.
    if (freeReel0) freeReel0->SetActive(multiple < 2);
    if (freeReel1) freeReel1->SetActive(multiple > 1);
}

void SlotMachine1008::Shake(float seconds) {
    if (!shakeTarget) return;
    // The running shake is finished first, so that two never move the target at once. This is also
    // how StopShake cuts the long shake short: a brief one takes its place.
    shaking.Finish();
    shaking = slots::Shake(*shakeTarget, {.duration = seconds,
                                          .strength = shakeStrength,
                                          .vibrato = shakeVibrato,
                                          .randomness = shakeRandomness,
                                          .ease = engine::Ease::OutQuint});
}

// --- Lights

Routine SlotMachine1008::ChangeBottomLight(int32 reelIndex) {
    const auto& colors = reelBottomLightColors;
    if (colors.empty()) co_return;
    // The loop has no end of its own; stopping or restarting the slot ends it. The random start
    // lets the lights differ, and the remainder leads from the last colour back to the first.
    for (size_t next = size_t(engine::RandomInteger(0, int(colors.size()) - 1));; ++next) {
        Animate(*reelBottomLights[size_t(reelIndex)], Tween::Tint(colors[next % colors.size()]),
                {.seconds = 0.1});
        co_await engine::Seconds(0.1);
    }
}

void SlotMachine1008::StartChangeBottomLight(int32 reelIndex) {
    lightCycles[size_t(reelIndex)].Restart(*this, ChangeBottomLight(reelIndex));
}

void SlotMachine1008::StopChangeBottomLight(int32 reelIndex) {
    // A reel may have no light. A negative index becomes a huge one here and is turned away as
    // well.
    if (size_t(reelIndex) >= lightCycles.size()) return;
    lightCycles[size_t(reelIndex)].Stop();
    Animate(*reelBottomLights[size_t(reelIndex)], Tween::Tint({255, 255, 255, 255}), {.seconds = 0.1});
}

// --- Inner reels

void SlotMachine1008::SetInnerReelSpeed(float speed) {
    innerReelSpeed = speed;
    for (const engine::Ref<engine::Figure>& reel : innerReelSkeletons) reel->SetSpeed(speed);
}

void SlotMachine1008::SpinInnerReels(float speed, const std::string& skin) {
    // A slowdown still running from the last spin would go on braking the new speed.
    innerReelStop.Stop();
    SetInnerReelSpeed(speed);
    for (const engine::Ref<engine::Figure>& reel : innerReelSkeletons) reel->SetSkin(skin);
}

Routine SlotMachine1008::StopInnerReels() {
    while (innerReelSpeed > 0) {
        const float slower = innerReelSpeed * (1 - innerReelStopSpeed);
        // Taking away a share never reaches zero, so small speeds are cut to 0, which ends the
        // loop. With a share of 0.06, speed 1 becomes 0.94, then 0.8836, and stops after 75
        // frames. The time depends on the frame rate.
        SetInnerReelSpeed(slower < 0.01f ? 0 : slower);
        co_await engine::NextFrame();
    }
}

}  // namespace slots::machine1008
