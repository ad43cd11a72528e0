/*
 * Plays effects for chosen symbols when a reel ends its slowdown. The state handler first drops
 * the reels that should stay silent, then walks the landed rows and hands each id to PlayFor,
 * which picks the entry of sounds. The running count of symbols spans the reels of a spin and goes
 * back to 1 when the machine is idle.
 */
#include "slots/framework/triggers/reel_sound_player.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/tumbling_reel_controller.h"

namespace slots {

void ReelSoundPlayer::OnFirstRun() {
    if (!reelEffect) reelEffect = FindInMachine<ReelEffect>(*this);
    if (!reelGroup) reelGroup = reelEffect ? reelEffect->GetReelGroup() : FindInMachine<ReelGroup>(*this);
    if (reelGroup) reelGroup->OnStateEnd.Add(this, &ReelSoundPlayer::OnStateEnd);
    if (const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>())
        machine->OnStateChange.Add(this, [this](const std::string& state) {
            if (state == "IdleState") symbolAppearCount = 1;
        });
}

void ReelSoundPlayer::OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown || soundTriggerType == SoundTriggerType::None || !IsActive()) return;
    for (const std::string& id : exceptionSymbols)
        if (reel.ContainsMainSymbol(id, false)) return;
    const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    const auto tumbling = machine ? machine->GetTumblingReelGroups(*reelGroup) : nullptr;
    if (tumbling && tumbling->GetTumbling()) return;
    if (allowReelEffectTrigger && reelEffect) {
        const auto counted = reelEffect->GetTriggeredSymbols(reelIndex);
        // Only the preset is compared, not the symbol: one entry of this preset for the reel lets
        // all its rows through.
        if (std::none_of(counted.begin(), counted.end(), [&](const ReelEffect::TriggeredInfo& info) {
                return info.presetIndex == presetIndex;
            }))
            return;
    }
    // A row without a sound does not end the walk, so with playOnceByReel the first row that can
    // play wins.
    for (int32 row = 0; row < reel.ResultRows(); ++row)
        if (PlayFor(reel.GetMainSymbol(row)->symbolID, reelIndex) &&
            (playOnceByReel || soundTriggerType == SoundTriggerType::ReelIndex))
            return;
}

bool ReelSoundPlayer::PlayFor(const std::string& id, int32 reelIndex) {
    const auto found = std::find(symbolID.begin(), symbolID.end(), id);
    if (found == symbolID.end()) return false;
    size_t sound = size_t(found - symbolID.begin());
    // The count starts at 1, the list at 0: the third symbol plays sounds[2]. With three sounds a
    // fourth stays silent and the count rests at 4.
    if (soundTriggerType == SoundTriggerType::SymbolCount) sound = size_t(symbolAppearCount - 1);
    if (soundTriggerType == SoundTriggerType::ReelIndex) sound = size_t(reelIndex);
    if (sound >= sounds.size()) return false;
    if (soundTriggerType == SoundTriggerType::SymbolCount) ++symbolAppearCount;
    SoundSystem::PlayEffect(sounds[sound]);
    return true;
}

}  // namespace slots
