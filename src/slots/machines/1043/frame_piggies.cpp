/*
 * Moves two piggies at the frame and times the signal that comes before a great win. A loop in
 * autoRoutine lets one of them peep out at random intervals. PlayGoodSignal and PlayFakeGoodSignal
 * stop this loop first and don't start it again; that takes PlayAutoFramePiggy or DisappearAll.
 * Peeps and signals note their time in lastFrameAppearedTime, by which CanFakeGoodSignal keeps a
 * fake signal away from the last appearance.
 */
#include "slots/machines/1043/frame_piggies.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/stage/shake.h"
#include "slots/framework/stage/sound/machine_sounds.h"

namespace slots::machine1043 {

using engine::Routine;
using engine::Tween;

float MinMaxFloat::Pick() const { return float(engine::RandomFraction(x, y)); }

// --- One piggy

constexpr char ANIM_APPEAR[] = "Piggy_Frame_Ani_Appear", ANIM_DISAPPEAR[] = "Piggy_Frame_Ani_Disappear",
               ANIM_WIN[] = "Piggy_Frame_Ani_Win", ANIM_PREFIX[] = "Piggy_Frame_Ani_";

void PlayFramePiggy1043::Appear() {
    Piggy().SetClip(0, ANIM_APPEAR, false);
    // Queued behind the appearing clip. The number completes the name: 3 gives Piggy_Frame_Ani_3.
    Piggy().AddClip(0, ANIM_PREFIX + std::to_string(engine::RandomInteger(1, 6)), false);
}

void PlayFramePiggy1043::FakeAppear(float loopDuration) {
    Appear();
    // The way out is queued at once, so nobody has to call Disappear later.
    Piggy().AddClip(0, ANIM_DISAPPEAR, false, loopDuration);
}

void PlayFramePiggy1043::GoodSignal() { Piggy().SetClip(0, ANIM_APPEAR, false); }

void PlayFramePiggy1043::Win(float disappearDelay) {
    Piggy().SetClip(0, ANIM_WIN, false);
    Piggy().AddClip(0, ANIM_DISAPPEAR, false, disappearDelay);
}

void PlayFramePiggy1043::Disappear() {
    // A piggy that has played nothing, or is leaving already, is left alone; otherwise it would
    // play its exit without being there, or start it again.
    const std::string& now = Piggy().CurrentClip();
    if (!now.empty() && now != ANIM_DISAPPEAR) Piggy().SetClip(0, ANIM_DISAPPEAR, false);
}

// --- Both

void FramePiggies1043::OnCreated() {
    Component::OnCreated();
    machine = GetObject().GetAbove<SlotMachine>();
    // Creation counts as an appearance, so no fake signal comes right after the machine opens.
    lastFrameAppearedTime = engine::World::Get().clock.GameTime();
}

PlayFramePiggy1043& FramePiggies1043::AnyPiggy() const {
    return engine::RandomFraction() <= 0.5 ? *leftFramePiggy : *rightFramePiggy;
}

void FramePiggies1043::PlayAutoFramePiggy() {
    // A loop that runs is left as it is, so repeated calls don't put off the next peep.
    if (!autoRoutine.Running()) autoRoutine.Restart(*this, AutoFramePiggy());
}

void FramePiggies1043::DisappearAll() {
    leftFramePiggy->Disappear();
    rightFramePiggy->Disappear();
    // Starts the wait from the beginning, so with the default interval the loop sends no piggy for
    // at least 7 seconds.
    autoRoutine.Restart(*this, AutoFramePiggy());
}

Routine FramePiggies1043::AutoFramePiggy() {
    for (;;) {
        co_await engine::Seconds(autoFramePiggyInterval.Pick());
        // Holds the peep back while the machine is neither idle nor spinning, for example during a
        // popup, and looks again every 0.2 seconds.
        while (machine->CurrentState() != "IdleState" && !machine->MainReelGroup()->IsSpinning())
            co_await engine::Seconds(0.2);
        // The peep runs beside the loop, so the next interval counts from its beginning. The
        // shortest default interval, 7 seconds, is longer than the 3 seconds of a peep, so two
        // don't overlap.
        if (machine->CurrentReelMode() != ReelMode::LinkRespin) Start(Peep());
    }
}

Routine FramePiggies1043::Peep() {
    isFramePiggyPlaying = true;
    lastFrameAppearedTime = engine::World::Get().clock.GameTime();
    AnyPiggy().FakeAppear(piggyAppearDuration.Pick());
    co_await engine::Seconds(autoFramePiggyDuration);
    isFramePiggyPlaying = false;
}

// --- Signals

Routine FramePiggies1043::PlayGoodSignal(bool forced) {
    // With the default times the whole signal holds the reels for 6.4 to 7.3 seconds, and 0.75
    // longer when forced.
    StopAutoFramePiggy();
    co_await engine::Seconds(startDelay.Pick());
    PlayFramePiggy1043& first = AnyPiggy();
    // Whichever piggy was picked first, the other one follows.
    PlayFramePiggy1043& second = &first == leftFramePiggy.Get() ? *rightFramePiggy : *leftFramePiggy;
    first.Appear();
    co_await engine::Seconds(piggyAppearDuration.Pick());

    second.GoodSignal();
    if (const auto sounds = SoundSystem::Get()) sounds->StopBGM(0.3f);
    SoundSystem::PlayEffect(sfxGoodSignalPre);
    // This loop outlasts the routine; EndGoodSignal has to stop it.
    SoundSystem::PlayEffect(sfxGoodSignal, {.type = SoundPlayType::Loop});
    co_await engine::Seconds(piggyGoodSignalDuration);
    first.Win(piggyWinDelay);
    second.Win(piggyWinDelay);
    co_await engine::Seconds(piggyWinDelay);
    co_await Rush(forced);
    if (forced) StopAllReelsAtOnce();
    lastFrameAppearedTime = engine::World::Get().clock.GameTime();
}

// The reels turn ever faster, in one of two lights.
Routine FramePiggies1043::Rush(bool forced) {
    const float seconds = forced ? goodSignalOpenDurationF : goodSignalOpenDuration;
    SoundSystem::PlayEffect(sfxGoodSignalLight);
    goodSignal->GetObject().SetActive(true);
    goodSignal->SetInteger("Type", int(engine::RandomInteger(1, 3)));
    const auto hurry = [this](double rate) {
        machine->MainMachine().GroupHelper().SetTimeRateAll(float(rate));
    };
    // Raises the time rate of the main machine's reels from 1 to the target, over the same time
    // that is awaited below.
    const engine::TweenHandle faster =
        Animate(*this, Tween::Number(1, forced ? goodSignalReelSpeedF : goodSignalReelSpeed, hurry),
                {.seconds = seconds, .ease = forced ? goodSignalReelSpeedCurveF : goodSignalReelSpeedCurve});
    co_await engine::Seconds(seconds);
    faster.Finish();
    goodSignal->SetTrigger("Hide");
    // Not awaited, so the light can hide while the reels already come to their stop.
    After(goodSignalHideDuration, [this] { goodSignal->GetObject().SetActive(false); });
}

void FramePiggies1043::EndGoodSignal() {
    if (const auto sounds = SoundSystem::Get()) sounds->Stop(sfxGoodSignal, 0.3f);
    // Brings music back after PlayGoodSignal has stopped it.
    if (const auto sounds = machine->GetObject().GetBelow<MachineSounds>(true)) sounds->ChooseTune();
}

void FramePiggies1043::StopAllReelsAtOnce() {
    machine->MachineGroup().IgnoreInterval();
    // Rush has sped up the main machine only; here each machine of the group gets the rate, before
    // the stop is raised.
    machine->MachineGroup().ForEach(
        [this](MachineItem& item) { item.GroupHelper().SetTimeRateAll(goodSignalReelSpeed); });
    SoundSystem::PlayEffect(sfxGoodSignalForceStop);
    machine->OnForceStop.Raise();
    if (shakeTransform)
        Shake(*shakeTransform, {.duration = shakeDuration,
                                .strength = shakeStrength,
                                .vibrato = 16,
                                .ease = engine::Ease::OutQuint});
}

bool FramePiggies1043::CanFakeGoodSignal() const {
    const double since = engine::World::Get().clock.GameTime() - lastFrameAppearedTime;
    // With the default interval of 7 to 15 the average is 11, so more than 5.5 seconds must have
    // passed. After that the default chance is one in five.
    return since > autoFramePiggyInterval.Average() / 2 && engine::RandomFraction() <= goodSignalProbability;
}

Routine FramePiggies1043::PlayFakeGoodSignal() {
    StopAutoFramePiggy();
    co_await engine::Seconds(startDelay.Pick());
    // The piggy leaves by itself, so the routine waits only for a part of its visit and holds the
    // reels for 0.6 to 1.4 seconds by default.
    AnyPiggy().FakeAppear(piggyAppearDuration.Pick());
    co_await engine::Seconds(piggyFakeAppearDuration.Pick());
    lastFrameAppearedTime = engine::World::Get().clock.GameTime();
}

}  // namespace slots::machine1043
