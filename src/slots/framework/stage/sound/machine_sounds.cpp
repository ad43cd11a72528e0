#include "slots/framework/stage/sound/machine_sounds.h"

#include "slots/framework/core/machine_base.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

void MachineSounds::OnSlotMachineAwake() {
    machine = GetObject().GetAbove<MachineBase>();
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
    scatters = 0;
    if (spin) spin->Play();
}

void MachineSounds::SetFeatureTune(const std::string& clip, float volume) {
    featureVolume = volume;
    if (std::exchange(featureTune, clip) != clip) ChooseTune();
}

void MachineSounds::SetTunePitch(float pitch) {
    constexpr float kGlide = 0.5f;
    if (std::exchange(tunePitch, pitch) == pitch) return;
    if (const auto sounds = SoundSystem::Get()) sounds->ChangeBgmPitch(pitch, kGlide);
}

bool MachineSounds::InFeature() const {
    const ReelMode mode = machine->CurrentReelMode();
    return !featureTune.empty() || mode == ReelMode::Free || mode == ReelMode::RespinOnFree ||
           mode == ReelMode::LinkRespin;
}

const std::string& MachineSounds::Tune() const {
    if (!featureTune.empty()) return featureTune;
    if (InFeature() && !machine->freeMusic.empty()) return machine->freeMusic;
    static const std::string kBorrowed = "slot_1008";  // of a machine that has none yet
    return machine->music.empty() ? kBorrowed : machine->music;
}

// Whoever builds a machine may change its mind about the tune.
void MachineSounds::ChooseTune() {
    CancelCalls("tune");
    After(
        0, [this] { PlayTune(); }, engine::CallClock::Real, "tune");
}

// The one that plays already goes on. One that a feature or a result has ended goes on where it stopped; but
// the next feature begins anew.
void MachineSounds::PlayTune() {
    constexpr float kVolume = 0.5f, kFeatureVolume = 0.6f;
    const engine::Ref<SoundSystem> system = SoundSystem::Get();
    if (!system) return;
    const std::string& tune = Tune();
    if (!InFeature()) std::erase_if(heard, [&](const auto& other) { return other.first != tune; });
    system->PlayMusic(tune, tune,
                      {.type = SoundPlayType::Loop,
                       .fadeIn = 0.5f,
                       .volume = !featureTune.empty() ? featureVolume
                                 : InFeature()        ? kFeatureVolume
                                                      : kVolume,
                       .pitch = tunePitch,
                       .time = float(heard[tune])});
}

void MachineSounds::OnFrame() {
    const engine::Ref<SoundSystem> system = SoundSystem::Get();
    for (auto& [tune, time] : heard)
        if (const auto source = system ? system->GetAudioSource(tune) : nullptr) time = source->Time();
}

void MachineSounds::OnReelStateStart(int32, ReelState state, BaseReel&) {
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
        scatter->PlayWithPitch(1 + 0.2f * float(std::min(scatters++, kHighest)));
        return;
    }
}

}  // namespace slots
