/*
 * Plays clips on a fixed set of audio sources, grouped by channel, which Load creates; until then
 * the groups are empty and every start answers -1. Effects and loops start within the call, from a
 * small cache of clips. Music changes through the routine in change_, which fades the old piece
 * out, waits until the new one has been read and fades it in. The player's switches are asked at
 * each start, and the noted lobby tune lets GiveWay bring the music back.
 */
#include "app/sound/sound_manager.h"

#include "app/data_manager.h"
#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/player_keys.h"
#include "app/real_time.h"
#include "engine/store/preferences.h"
#include "engine/ui/button.h"

namespace app {
namespace {

constexpr size_t kMostCachedClips = 50;
constexpr double kFadeOut = 0.2, kFadeIn = 0.4;  // seconds

// What answers a press. Everything else tells of something that the player may be waiting for.
bool IsOfPress(const std::string& clip) { return clip.starts_with("click") || clip == "popup"; }

bool MayPlay(E_SOUND_CHANNEL channel) {
    const auto settings = GameSettingManager::Instance();
    return channel == E_SOUND_CHANNEL::Bgm ? settings->IsBGM_New() : settings->IsSoundEffect();
}

}  // namespace

void SoundManager::OnCreated() {
    DelegateManager::Instance()->AddListener(eDelegateEnum::UpdateGameSetting, this,
                                             &SoundManager::NoteVolume);
    NoteVolume();
}

void SoundManager::Load() {
    // This has to set loaded_ before the loop below: Sources answers an empty span until then, and
    // no source would be created.
    if (std::exchange(loaded_, true)) return;
    for (const auto channel : {E_SOUND_CHANNEL::Bgm, E_SOUND_CHANNEL::Sfx, E_SOUND_CHANNEL::Loop}) {
        for (Source& source : Sources(channel)) {
            source = &GetObject().Add<engine::AudioSource>();
            source->SetLoop(channel != E_SOUND_CHANNEL::Sfx);
        }
    }
    // The function outlives this call, so it holds a Ref and asks whether the manager still
    // exists. It asks presses_silent_ itself, since a button's clip may have a name that IsOfPress
    // doesn't know.
    engine::Button::SetClickSound([self = engine::Ref(this)](const std::string& clip) {
        if (self && !self->presses_silent_)
            self->PlaySound({0, clip, E_SOUND_CHANNEL::Sfx}, GetDefaultVolume(E_SOUND_TYPE::Sfx));
    });
}

// --- Playing

int SoundManager::PlayBgm(int index) {
    // Noted before anything can refuse it: while the lobby gives way, this call only leaves the
    // number for GiveWay(false).
    lobby_tune_ = index;
    if (gives_way_) return -1;
    const SoundInfo* info = loaded_ ? DataManager::Instance()->Sounds().GetBgm(index) : nullptr;
    return info ? PlaySound(*info, GetDefaultVolume(E_SOUND_TYPE::Bgm)) : -1;
}

int SoundManager::PlaySound(int index) {
    const SoundInfo* info = Effect(index);
    return info ? PlaySound(*info, GetDefaultVolume(E_SOUND_TYPE::Sfx)) : -1;
}

int SoundManager::PlayVoice(int index) { return PlayVoice(index, GetDefaultVolume(E_SOUND_TYPE::Voice)); }

int SoundManager::PlayVoice(int index, float volume) {
    const SoundInfo* info = Effect(index);
    // PlaySound still asks the switch of the clip's channel, so a voice among the effects needs
    // both switches on.
    return info && GameSettingManager::Instance()->IsVoice() ? PlaySound(*info, volume) : -1;
}

int SoundManager::PlaySound(const SoundInfo& info, float volume) {
    const int slot = FindSlot(info);
    if (slot < 0 || !MayPlay(info.Channel) || (presses_silent_ && IsOfPress(info.ClipName))) return -1;
    engine::AudioSource& source = *Sources(info.Channel)[size_t(slot)];
    if (info.Channel == E_SOUND_CHANNEL::Bgm) {
        // Asked before the change starts, so the old music goes on if the new clip is missing.
        if (!engine::AudioClip::Exists(info.ClipName)) return -1;
        source.priority = info.Priority;
        music_volume_ = volume;
        // A change that still waits for this very clip goes on, and takes the new music_volume_
        // when it fades in. Running is asked too, as a change stopped halfway leaves its name in
        // next_music_.
        if (!change_.Running() || next_music_ != info.ClipName)
            change_.Restart(*this, CorChangeSound(info.ClipName));
        return slot;
    }
    const Clip clip = GetOrLoadAudioClip(info.ClipName);
    if (!clip) return -1;
    source.priority = info.Priority;
    source.SetClip(clip);
    source.SetVolume(volume);
    source.Play();
    return slot;
}

int SoundManager::PlayLoop(int index, int slot) {
    const SoundInfo* info = Effect(index);
    if (!info || !MayPlay(E_SOUND_CHANNEL::Loop) || slot < 1 || size_t(slot) > loops_.size()) return -1;
    const Clip clip = GetOrLoadAudioClip(info->ClipName);
    if (!clip) return -1;
    // Takes the source whatever it is playing, without comparing priorities. Slot 1 is loops_[0]
    // and the answer is 0, the index that Stop and SetLoopVolume expect.
    engine::AudioSource& source = *loops_[size_t(slot - 1)];
    source.SetClip(clip);
    source.priority = info->Priority;
    source.SetVolume(GetDefaultVolume(E_SOUND_TYPE::Sfx));
    source.Play();
    return slot - 1;
}

// --- Music

// One slot holds every change, also the fading out of StopBgm: so music that is wanted again isn't ended by
// the stop before it.
engine::Routine SoundManager::CorChangeSound(std::string clip) {
    const Source source = music_[0];
    next_music_.clear();
    // The wanted piece still plays, perhaps half faded out by the change that this one replaced:
    // it goes on from where it is, at full volume at once.
    if (source->IsPlaying() && source->Clip()->Name() == clip) {
        source->SetVolume(music_volume_);
        co_return;
    }
    next_music_ = clip;
    // Shared with the callback, which may come after this routine has been ended. The optional
    // tells a clip that hasn't been read yet from one that came back null.
    const auto read = std::make_shared<std::optional<Clip>>();
    if (!clip.empty()) engine::AudioClip::Load(clip, [read](Clip whole) { *read = std::move(whole); });
    // Starts from the present volume, so that a fade cut short doesn't jump. The reading goes on
    // meanwhile.
    if (source->IsPlaying()) co_await Fade(source->Volume(), 0, kFadeOut);
    source->SetClip(nullptr);
    source->SetVolume(0);
    if (clip.empty()) co_return;
    co_await engine::Until([&] { return read->has_value(); });
    next_music_.clear();
    source->SetClip(**read);
    source->Play();
    co_await Fade(0, music_volume_, kFadeIn);
}

// In real time: the game may stand still.
engine::Routine SoundManager::Fade(float from, float to, double seconds) {
    const double start = QNRealTime::time();
    for (double part = 0; part < 1;) {
        // The cap at 1 makes the last step land on the target. From 0 to 0.8 in 0.4 seconds, 0.1
        // seconds give part 0.25 and volume 0.2.
        part = std::min(1.0, (QNRealTime::time() - start) / seconds);
        music_[0]->SetVolume(float(from + (to - from) * part));
        if (part < 1) co_await engine::EndOfFrame();
    }
}

// --- Stopping

void SoundManager::Stop(E_SOUND_CHANNEL channel, int index) {
    const auto sources = Sources(channel);
    // A negative index becomes a huge size_t, so the -1 of a failed start stops nothing.
    if (size_t(index) < sources.size()) sources[size_t(index)]->Stop();
}

void SoundManager::StopAll(E_SOUND_CHANNEL channel) {
    for (Source& source : Sources(channel)) source->Stop();
}

void SoundManager::StopBgm() {
    lobby_tune_.reset();
    if (loaded_) change_.Restart(*this, CorChangeSound(""));
}

void SoundManager::GiveWay(bool to_machine) {
    if (std::exchange(gives_way_, to_machine) == to_machine) return;
    // Copied first, since StopBgm forgets the tune. With gives_way_ already set, PlayBgm then only
    // notes it again.
    const std::optional<int> tune = lobby_tune_;
    if (to_machine) StopBgm();
    if (tune) PlayBgm(*tune);  // or notes it for later
}

void SoundManager::SetLoopVolume(int index, float volume) {
    if (loaded_ && size_t(index) < loops_.size()) loops_[size_t(index)]->SetVolume(volume);
}

void SoundManager::SetAllLoopVolumeOff() {
    for (int i = 0; size_t(i) < loops_.size(); ++i) SetLoopVolume(i, 0);
}

void SoundManager::SetAllLoopVolumeOn() {
    for (Source& source : Sources(E_SOUND_CHANNEL::Loop))
        if (!source->IsPlaying()) source->SetVolume(GetDefaultVolume(E_SOUND_TYPE::Sfx));
}

// --- What is there

float SoundManager::GetDefaultVolume(E_SOUND_TYPE type) {
    const auto settings = GameSettingManager::Instance();
    switch (type) {
        case E_SOUND_TYPE::Bgm:
            return float(settings->GetsoundBgmSliderValue()) / 100;
        case E_SOUND_TYPE::Sfx:
            return float(settings->GetsoundEffectSliderValue()) / 100;
        case E_SOUND_TYPE::Voice:
            return float(settings->GetsoundVoiceSliderValue()) / 100;
        default:
            return 1;
    }
}

// Each login brings the player's settings.
void SoundManager::NoteVolume() {
    constexpr int kFirst = 30;
    const auto settings = GameSettingManager::Instance();
    engine::Preferences& stored = engine::StoredPreferences();
    const std::string key = "SoundEffectVolume" + PlayerKeys::userID;
    const int before = stored.GetInteger(key, kFirst);
    // While effects are off, the stored value stands in for the slider: after 70 it stays 70, and
    // a player with nothing stored gets 30.
    effects_volume_ = settings->IsSoundEffect() ? settings->GetsoundEffectSliderValue() : before;
    if (effects_volume_ != before) stored.SetInteger(key, effects_volume_);
}

std::span<SoundManager::Source> SoundManager::Sources(E_SOUND_CHANNEL channel) {
    if (!loaded_) return {};
    switch (channel) {
        case E_SOUND_CHANNEL::Bgm:
            return music_;
        case E_SOUND_CHANNEL::Sfx:
            return effects_;
        case E_SOUND_CHANNEL::Loop:
            return loops_;
        default:
            return {};
    }
}

int SoundManager::FindSlot(const SoundInfo& info) {
    const auto sources = Sources(info.Channel);
    int slot = -1;
    for (int i = 0; size_t(i) < sources.size(); ++i) {
        const engine::AudioSource& source = *sources[size_t(i)];
        if (!source.IsPlaying()) return i;
        // Only a less important effect, one with a higher number, makes way, and of those the one
        // furthest into its clip. If three 128s and two 200s play, a 150 replaces the older 200,
        // while another 200 finds no place.
        const bool may_go = info.Channel == E_SOUND_CHANNEL::Bgm || info.Priority < source.priority;
        if (may_go && (slot < 0 || source.Time() > sources[size_t(slot)]->Time())) slot = i;
    }
    return slot;
}

const SoundInfo* SoundManager::Effect(int index) const {
    return loaded_ ? DataManager::Instance()->Sounds().GetEffect(index) : nullptr;
}

SoundManager::Clip SoundManager::GetOrLoadAudioClip(const std::string& name) {
    const auto known =
        std::find_if(cache_.begin(), cache_.end(), [&](const Cached& cached) { return cached.name == name; });
    // A null clip counts as known, too, so a missing name is looked up just once while it stays in
    // the cache.
    if (known != cache_.end()) return known->clip;
    if (cache_.size() >= kMostCachedClips) cache_.pop_front();
    return cache_.emplace_back(Cached{name, name.empty() ? nullptr : engine::AudioClip::Find(name)}).clip;
}

}  // namespace app
