/*
 * Turns win sounds laid out below a player into shared, constant records, picks one by win
 * multiple or by index, and plays it with the music turned down. The machine's win event drives
 * Play and Stop. Play remembers the record and its start time, from which Stop tells whether the
 * sound is cut short. One named delayed call brings the music back, so a newer sound or a stop can
 * cancel it.
 */
#include "slots/framework/stage/sound/win_sound_player.h"

#include "engine/core/world.h"
#include "slots/framework/core/machine_base.h"

namespace slots {
namespace {

constexpr int32 kWinDepth = 1;
const std::string kRestore = "restore";  // the name of a delayed call
double GameTime() { return engine::World::Get().clock.GameTime(); }

}  // namespace

void WinSound::OnCreated() {
    SoundPlayer::OnCreated();
    WinSoundInfo made{multiple, duration, useFadeOut, fadeOutVol, engine::Ref<SoundPlayer>(this), {}};
    if (!stopClip.empty()) {
        made.stopSound = &GetObject().AddChild("stopSound").Add<SoundPlayer>();
        made.stopSound->SetAudioClip(stopClip);
    }
    // A snapshot: later changes to the fields don't reach it. It has to exist before the juke
    // boxes are gathered, as they keep copies of this pointer.
    info = std::make_shared<const WinSoundInfo>(std::move(made));
}

// --- Choosing

const std::vector<WinSoundPlayer::Jukebox>& WinSoundPlayer::Jukeboxes() const {
    if (!jukeboxes.empty()) return jukeboxes;
    for (const auto& box : GetObject().GetAllBelow<WinSoundJukebox>()) {
        Jukebox& sounds = jukeboxes.emplace_back();
        for (const auto& sound : box->GetObject().GetAllBelow<WinSound>()) sounds.push_back(sound->Info());
    }
    return jukeboxes;
}

void WinSoundPlayer::SelectJukeBox(int32 index) {
    // Without any juke box the upper bound would be -1; it is raised to 0, as std::clamp needs
    // bounds in order.
    jukeboxIndex = std::clamp(index, 0, std::max(int32(Jukeboxes().size()) - 1, 0));
}

WinSoundPlayer::Info WinSoundPlayer::GetInfo(int64 winCoins, int64 totalbet) const {
    return GetInfo(totalbet > 0 ? float(winCoins) / float(totalbet) : 0);
}

const WinSoundPlayer::Jukebox& WinSoundPlayer::CurrentJukebox() const {
    static const Jukebox kNone;
    // Jukeboxes() fills the member as it is asked, so the member can be read directly afterwards.
    return Jukeboxes().empty() ? kNone : jukeboxes[size_t(jukeboxIndex)];
}

// The last sound in the list that the multiple reaches, hence the ascending order. With 0, 2 and
// 5, a win of 3 times the bet gets the one for 2. Below the first multiple, the first one is still
// taken.
WinSoundPlayer::Info WinSoundPlayer::GetInfo(float multiple) const {
    const Jukebox& sounds = CurrentJukebox();
    Info best = sounds.empty() ? nullptr : sounds.front();
    for (const Info& info : sounds)
        if (info->multiple <= multiple) best = info;
    return best;
}

WinSoundPlayer::Info WinSoundPlayer::GetInfo(int32 index) const {
    const Jukebox& sounds = CurrentJukebox();
    // A negative index becomes a huge size_t and so gives the last sound too.
    return sounds.empty() ? nullptr : sounds[std::min(size_t(index), sounds.size() - 1)];
}

// --- Playing

void WinSoundPlayer::OnFirstRun() {
    const engine::Ref<MachineBase> machine = GetObject().GetAbove<MachineBase>();
    if (!machine) return;
    machine->OnWinCoins.Add(this, [this, machine](int64, float duration, WinGrade, bool) {
        if (duration > 0 && machine->CurrentWinSound())
            Play(machine->CurrentWinSound());
        else
            Stop();
    });
}

void WinSoundPlayer::Play(const Info& info) {
    if (info->sound) {
        info->sound->PlayWithDuration(info->duration);
        latestPlayTime = GameTime();
    }
    latestSoundInfo = info;
    if (info->useFadeOut) {
        hush.TurnDown(kWinDepth, bgmFadeOutDuration, info->fadeOutVol, SoundProofDepthType::Bgm);
        const float back = info->duration * bgmFadeInBlendingRatio;
        // A restore left from the sound before would bring the music back in the middle of this
        // one. With duration 2 and ratio 0.1, the new one begins after 1.8 seconds and takes 0.2.
        CancelCalls(kRestore);
        After(
            info->duration - back, [this, back] { RestoreMusic(back); }, engine::CallClock::Game, kRestore);
    }
    if (info->stopSound) info->stopSound->PlayWithDelay(info->duration);
}

void WinSoundPlayer::Stop() {
    // Forgotten at once, so that a second Stop does nothing.
    const Info info = std::exchange(latestSoundInfo, nullptr);
    if (!info || !info->sound) return;
    // Cut short, the sound gives way to its end clip now instead of after the full duration. Later
    // than that, the clip's own delay has already run out.
    if (GameTime() < latestPlayTime + double(info->duration)) {
        info->sound->Stop();
        if (info->stopSound) {
            info->stopSound->Stop();
            info->stopSound->PlayWithDelay(0);
        }
    }
    RestoreMusic(0);
}

void WinSoundPlayer::RestoreMusic(float duration) {
    CancelCalls(kRestore);
    hush.Restore(duration);
}

}  // namespace slots
