/*
 * Sends a shock wave over the reels after each landing. OnTurned starts the saucer's flight and a
 * delayed wave, and the wave pushes each loose symbol away from the landing and back. The handles
 * of waiting waves and running pushes are kept, so that a new spin can end both before the base
 * starts it.
 */
#include "slots/machines/1004/slot_machine_1004.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1004 {

using engine::Routine;
using engine::Tween;
using engine::Vec2;

constexpr float kUnit = 100;  // of distance, on the screen

Routine SlotMachine1004::SpinStartState() {
    // Waiting waves are stopped first, so that none begins once the reels have started to spin.
    for (const engine::RoutineHandle& wait : std::exchange(swWaits, {})) wait.Stop();
    StopShokWave();
    co_await StickyScatterMachine::SpinStartState();
}

// The saucer leaves its pilot behind, and goes back to the large one.
void SlotMachine1004::OnTurned(int32 reel, int32 row) {
    ShakeHelper::Shake("landing");
    const engine::Object& home = mothership->GetObject();
    saucers->Fly(reelGroup->GetSymbolPos(reel, row), home.ToWorld().Apply(home.Area().Centre()),
                 [this] { mothership->Play("Catch"); });
    // Several landings can wait at the same time, each with its own handle.
    swWaits.push_back(Start(PlayShockWave(swStartDelay, reel, row)));
}

Routine SlotMachine1004::PlayShockWave(float delay, int32 targetReelIndex, int32 targetMainSymbolIndex) {
    co_await engine::Seconds(delay);
    // This calls the overload without a delay, which is a plain function and does the work at
    // once.
    PlayShockWave(targetReelIndex, targetMainSymbolIndex);
}

void SlotMachine1004::PlayShockWave(int32 targetReelIndex, int32 targetMainSymbolIndex) {
    // Push takes the present position of a symbol as its rest. Symbols still on their way from an
    // earlier wave have to be put back first, or they would settle in the wrong place.
    StopShokWave();
    SoundSystem::PlayEffect("slot_1004_ring");
    const Vec2 centre = reelGroup->GetSymbolPos(targetReelIndex, targetMainSymbolIndex);
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            const BaseReel& reel = *reelGroup->GetReel(column);
            const bool isTarget = column == targetReelIndex && row == targetMainSymbolIndex;
            if (!isTarget && !reel.IsStickyMainSymbol(row)) Push(*reel.GetMainSymbol(row), centre);
        }
}

void SlotMachine1004::Push(Symbol& symbol, Vec2 centre) {
    const Vec2 rest = symbol.GetObject().WorldPosition(), away = rest - centre;
    // A symbol 200 away has distance 2. With the default ratios it waits 0.03 seconds, moves 20
    // further out in 0.1 and returns in 0.2. One nearer than a unit starts without a wait.
    const float distance = away.Length() / kUnit;
    swSequenceList.push_back(
        engine::Sequence()
            .Wait(distance < 1 ? 0 : distance * swDelayRatio)
            .Then(symbol, Tween::World(rest + away * swKnockbackDistanceRatio),
                  {.seconds = distance * swStartDurationRatio, .ease = swStartEase})
            .Then(symbol, Tween::World(rest), {.seconds = distance * swEndDurationRatio, .ease = swEndEase})
            .Start(symbol));
}

void SlotMachine1004::StopShokWave() {
    // Finished rather than stopped, because the last step of each sequence ends at the symbol's
    // rest.
    for (const engine::TweenHandle& sequence : std::exchange(swSequenceList, {})) sequence.Finish();
}

}  // namespace slots::machine1004
