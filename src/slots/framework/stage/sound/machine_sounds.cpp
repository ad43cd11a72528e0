/*
 * Plays a machine's music and the sounds of its reels. OnSlotMachineAwake hooks into the machine
 * and its main reel group; from then on states and reel modes lead to ChooseTune, which starts
 * what CurrentTune names. OnFrame keeps noting in heard how far each tune has come, and ChooseTune
 * starts from there.
 */
#include "slots/framework/stage/sound/machine_sounds.h"

#include "slots/framework/core/machine_base.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

void MachineSounds::OnSlotMachineAwake() {
    machine = GetObject().GetAbove<MachineBase>();
    // Without a machine above it nothing is hooked up, and no state or reel will cause a sound.
    if (!machine) return;
    machine->OnStateChange.Add(this, &MachineSounds::OnState);
    machine->OnChangeReelMode.Add(this, [this](ReelMode) { ChooseTune(); });
    machine->MainReelGroup()->OnStateStart.Add(this, &MachineSounds::OnReelStateStart);
    machine->MainReelGroup()->OnStateEnd.Add(this, &MachineSounds::OnReelStateEnd);
}

void MachineSounds::OnDestroyed() {
    Component::OnDestroyed();
    if (const auto sounds = SoundSystem::Get()) sounds->StopAll();
}

void MachineSounds::OnState(const std::string& state) {
    if (state == "IdleState" || state == "SpinStartState") ChooseTune();
    if (state != "SpinStartState") return;
    // Starts the rising pitch of the scatter sounds afresh for each spin.
    scatters = 0;
    if (spin) spin->Play();
}

void MachineSounds::SetFeatureTune(const Tune& tune, float delay) {
    // Setting the same tune again changes nothing, so it isn't started anew. A tune with an empty
    // clip gives way to the machine's own music.
    if (std::exchange(featureTune, tune) != tune) ChooseTune(delay);
}

void MachineSounds::SetTunePitch(float pitch) {
    constexpr float kGlide = 0.5f;
    // The pitch is kept even with no sound system there, and ChooseTune passes it on to the next
    // tune.
    if (std::exchange(tunePitch, pitch) == pitch) return;
    if (const auto sounds = SoundSystem::Get()) sounds->ChangeBgmPitch(pitch, kGlide);
}

// A feature's tune goes before the free spin music, and that before the machine's. A machine
// without free spin music keeps its usual one in free spins.
MachineSounds::Tune MachineSounds::CurrentTune() const {
    constexpr float kVolume = 0.5f, kFreeVolume = 0.6f;
    const ReelMode mode = machine->CurrentReelMode();
    const bool isFree = mode == ReelMode::Free || mode == ReelMode::RespinOnFree;
    if (!featureTune.clip.empty()) return featureTune;
    if (isFree && !machine->freeMusic.empty()) return {machine->freeMusic, kFreeVolume};
    return {machine->music, kVolume};
}

// The one that plays already goes on. One that a feature or a result has ended goes on where it stopped; but
// the next feature begins anew.
void MachineSounds::ChooseTune(float delay) {
    constexpr float kFade = 0.5f;
    const engine::Ref<SoundSystem> system = SoundSystem::Get();
    const Tune tune = CurrentTune();
    if (!system) return;
    if (tune.clip.empty()) return system->StopBGM(kFade);
    // Back at the machine's own music, the places in all other tunes are forgotten.
    if (tune.clip == machine->music)
        std::erase_if(heard, [&](const auto& other) { return other.first != tune.clip; });
    // The clip's name is also its key, by which OnFrame finds the source. Reading heard here adds
    // a missing entry at 0, and only tunes with an entry are followed.
    system->PlayMusic(tune.clip, tune.clip,
                      {.type = SoundPlayType::Loop,
                       .delay = delay,
                       .fadeIn = kFade,
                       .volume = tune.volume,
                       .pitch = tunePitch,
                       .time = float(heard[tune.clip])});
}

void MachineSounds::OnFrame() {
    const engine::Ref<SoundSystem> system = SoundSystem::Get();
    // A tune without a source keeps its last time: one that stopped at 12 seconds goes on from
    // there.
    for (auto& [tune, time] : heard)
        if (const auto source = system ? system->GetAudioSource(tune) : nullptr) time = source->Time();
}

void MachineSounds::OnReelStateStart(int32, ReelState state, BaseReel&) {
    // With reelStopDelay set, the stop sound is timed from the start of the slowdown; otherwise
    // OnReelStateEnd plays it. The two conditions exclude each other, so a stop sounds once.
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
        // The pitch rises by 0.2 with each reel that shows a scatter: 1, 1.2, 1.4, 1.6, then 1.8
        // for the fifth and later ones. The return below lets a reel count once, however many
        // scatters it has.
        scatter->PlayWithPitch(1 + 0.2f * float(std::min(scatters++, kHighest)));
        return;
    }
}

}  // namespace slots
