/*
 * Chooses the music of a machine and plays the sounds of its reels. State and mode changes ask for
 * a tune, which is picked a little later from what holds by then: a feature's tune first, then
 * that of free spins, then the base one. Reel events play the stop sound and a scatter sound that
 * rises within one spin.
 */
#include "slots/framework/base/sound/machine_sounds.h"

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

void MachineSounds::OnSlotMachineAwake() {
    machine = GetObject().GetAbove<SlotMachine>();
    if (!machine) return;
    machine->OnStateChange.Add(this, &MachineSounds::OnState);
    machine->OnChangeReelMode.Add(this, [this](ReelMode) { ChooseTune(); });
    machine->MainReelGroup()->OnStateStart.Add(this, &MachineSounds::OnReelStateStart);
    machine->MainReelGroup()->OnStateEnd.Add(this, &MachineSounds::OnReelStateEnd);
}

void MachineSounds::OnDestroyed() {
    Component::OnDestroyed();
    // Stops everything in the sound system, not just what was started here.
    if (const auto sounds = SoundSystem::Get()) sounds->StopAll();
}

void MachineSounds::OnState(const std::string& state) {
    if (state == "IdleState" || state == "SpinStartState") ChooseTune();
    if (state != "SpinStartState") return;
    // The count of scatter sounds starts over with each spin, and so does their pitch.
    scatters = 0;
    if (spin) spin->Play();
}

void MachineSounds::SetFeatureTune(const std::string& clip, float volume) {
    featureVolume = volume;
    // A new volume for the same clip is only stored; it does not touch the tune in play.
    if (std::exchange(featureTune, clip) != clip) ChooseTune();
}

void MachineSounds::SetTunePitch(float pitch) {
    constexpr float kGlide = 0.5f;
    // The pitch is kept as well, so tunes started later begin with it.
    if (std::exchange(tunePitch, pitch) == pitch) return;
    if (const auto sounds = SoundSystem::Get()) sounds->ChangeBgmPitch(pitch, kGlide);
}

// To read a tune takes longer than a frame has time. The one that builds a machine has enough to do, and may
// change its mind about the tune.
void MachineSounds::ChooseTune() {
    // Drops a request still waiting, so several in a row end in a single PlayTune.
    CancelCalls("tune");
    After(
        0, [this] { PlayTune(); }, engine::CallClock::Real, "tune");
}

// The one that plays already goes on.
void MachineSounds::PlayTune() {
    if (!featureTune.empty()) {
        const engine::Ref<SoundSystem> system = SoundSystem::Get();
        if (!system || system->IsInPlay(featureTune)) return;
        // The clip's name serves as its key, which is what the check above asks for.
        system->Play(featureTune, SoundSystem::FindClip(featureTune),
                     {.type = SoundPlayType::Loop,
                      .fadeIn = 0.5f,
                      .isBgm = true,
                      .volume = featureVolume,
                      .pitch = tunePitch});
        return;
    }
    const ReelMode mode = machine->CurrentReelMode();
    const bool free =
        mode == ReelMode::Free || mode == ReelMode::RespinOnFree || mode == ReelMode::LinkRespin;
    // Without a tune for free spins the base tune goes on through them.
    const engine::Ref<SoundPlayer>& tune = free && freeTune ? freeTune : baseTune;
    if (tune && !tune->IsInPlay()) tune->PlayWithPitch(tunePitch);
}

void MachineSounds::OnReelStateStart(int32, ReelState state, BaseReel&) {
    // With a delay set, the stop sound is timed from the start of the slowdown; without one it
    // plays when the slowdown ends.
    if (state == ReelState::Slowdown && reelStop && reelStopDelay && !quietReels)
        reelStop->PlayWithDelay(*reelStopDelay);
}

void MachineSounds::OnReelStateEnd(int32, ReelState state, BaseReel& reel) {
    constexpr int32 kHighest = 4;  // some machines have nine reels
    if (state != ReelState::Slowdown) return;
    if (reelStop && !reelStopDelay && !quietReels) reelStop->Play();
    for (int32 row = 0; scatter && row < reel.mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = reel.GetMainSymbol(row);
        if (!symbol || !symbol->Kind() || !symbol->Kind()->scatter) continue;
        // The first scatter sounds at pitch 1, the second at 1.2, the fifth and later ones at 1.8.
        scatter->PlayWithPitch(1 + 0.2f * float(std::min(scatters++, kHighest)));
        // One sound per reel, however many scatters it holds.
        return;
    }
}

}  // namespace slots
