/*
 * Plays sounds by key through a pool of audio sources and moves them on frame by frame. A request
 * enters Play, directly or by way of PlayMusic and ReadMusic, and becomes an entry of
 * soundsInPlay, which Go starts, fades, repeats and ends. A stopped sound that still fades waits
 * in soundsLeaving, and sources return to idle through Free. Loudness comes from a sound's own
 * volume, the master volume of its kind and the quiets, which Hush adds and ends in pairs. Delays
 * and fades are timed by Now, which leaves pauses out.
 */
#include "slots/framework/base/sound/sound_system.h"

#include <algorithm>

#include "app/game_setting_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/core/service.h"

namespace slots {
namespace {

SoundProofDepthType TypeOf(const SoundOptions& options) {
    return options.isBgm ? SoundProofDepthType::Bgm : SoundProofDepthType::Sfx;
}

}  // namespace

engine::Ref<SoundSystem> SoundSystem::Get() { return engine::Service<SoundSystem>::Get(); }

void SoundSystem::PlayEffect(const std::string& clip, const SoundOptions& options) {
    const auto sounds = Get();
    if (!sounds || clip.empty()) return;
    if (options.isBgm) return sounds->PlayMusic(clip, clip, options);
    sounds->Play(clip, FindClip(clip), options);
}

// To read a file takes longer than a frame has time.
SoundClip SoundSystem::FindClip(const std::string& name) {
    const auto sounds = Get();
    if (!sounds || name.empty()) return {};
    constexpr size_t kMostClips = 100;  // more than a machine has
    // At the limit the whole cache goes, except for a name it already holds, which needs no new
    // room.
    if (sounds->clips.size() >= kMostClips && !sounds->clips.contains(name)) sounds->clips.clear();
    const auto [known, isNew] = sounds->clips.try_emplace(name);
    // Whatever Find answers is kept, even null, so a name without a clip isn't looked up again
    // until the cache is cleared.
    if (isNew) known->second = engine::AudioClip::Find(name);
    return known->second;
}

double SoundSystem::Now() const {
    return pausedAt.value_or(engine::World::Get().clock.GameTime()) - pausedFor;
}

// --- Playing

void SoundSystem::Play(const std::string& key, const SoundClip& clip, const SoundOptions& options) {
    const double now = Now();
    // The new request's freezing counts, not that of the sound in play: with 0.2 and an earlier
    // request at 5.0, the key is refused up to 5.2. Sounds that are fading out don't block their
    // key.
    const bool frozen = std::ranges::any_of(soundsInPlay, [&](const Sound& sound) {
        return sound.key == key && now <= sound.requested + double(options.freezing);
    });
    if (!clip || frozen) return;
    // This comes after the check above, so a refused request leaves the present music alone. At
    // most one music is in soundsInPlay, which StopBGM and ChangeBgmPitch rely on.
    if (options.isBgm) {
        nextMusic.reset();
        const auto music = std::ranges::find_if(soundsInPlay, [](const Sound& s) { return s.options.isBgm; });
        if (music != soundsInPlay.end()) {
            Free(*music);
            soundsInPlay.erase(music);
        }
    }

    // Sources are reused and never removed, so there are as many as ever sounded at once.
    if (idle.empty()) idle.emplace_back(&GetObject().Add<engine::AudioSource>());
    const engine::Ref<engine::AudioSource> source = idle.back();
    idle.pop_back();
    source->SetClip(clip);
    source->SetTime(options.time);
    source->SetLoop(options.type == SoundPlayType::Loop);
    source->SetPitch(options.pitch);
    Sound& sound = soundsInPlay.emplace_back(Sound{key, options, source, now});
    // Starts a sound without delay right now instead of in the next frame. One with nothing to
    // play, such as a repeat of 0, gives its source back here.
    if (Go(sound, now)) return;
    Free(sound);
    soundsInPlay.pop_back();
}

void SoundSystem::PlayMusic(const std::string& key, const std::string& clip, SoundOptions options) {
    if (nextMusic && nextMusic->key == key) return;
    // Another music that waits is dropped even if the wanted one already plays: with A playing and
    // B waiting, a request for A keeps A and forgets B.
    nextMusic.reset();
    if (IsInPlay(key)) return;
    options.isBgm = true;
    nextMusic = Music{key, clip, options};
    // Leaves a single pending call, which reads whatever nextMusic holds by then.
    CancelCalls("read music");
    After(
        0, [this] { ReadMusic(); }, engine::CallClock::Real, "read music");
}

void SoundSystem::ReadMusic() {
    if (!nextMusic) return;
    const std::string& clip = nextMusic->clip;
    engine::AudioClip::Load(clip, [self = engine::Ref(this), clip](const SoundClip& read) {
        // The clip may arrive after another request or a stop, so its name is compared with what
        // is wanted now. If it can't be read, nextMusic stays, and PlayMusic ignores further
        // requests with that key until something resets it.
        if (!read || !self || !self->nextMusic || self->nextMusic->clip != clip) return;
        // Taken out as a copy first, because Play resets nextMusic.
        const Music music = *std::exchange(self->nextMusic, {});
        self->Play(music.key, read, music.options);
    });
}

bool SoundSystem::Go(Sound& sound, double now) {
    SoundOptions& options = sound.options;
    if (!sound.started) {
        // A waiting sound counts as in play and already holds its source.
        if (now < sound.requested + double(options.delay)) return true;
        sound.started = true;
        sound.played = now;
        // Read at the start and not at the request, so quiets and volumes that changed during the
        // delay count.
        const float volume = FilterSoundproof(sound);
        const float fade = options.duration > 0 ? std::min(options.fadeIn, options.duration) : options.fadeIn;
        if (fade > 0) sound.volume = Glide{now, fade, 0, volume};
        sound.source->SetVolume(fade > 0 ? 0 : volume);
        sound.source->Play();
    }
    Move(sound, now);
    // Measured from the start of this repetition: repeat 2 with a duration of 1 second restarts
    // after 1 second and ends after 2.
    const bool late = options.duration > 0 && now - sound.played > double(options.duration);
    if (options.type == SoundPlayType::Loop) return !late;
    if (options.repeat < 1) return false;
    if (!late && sound.source->IsPlaying()) return true;
    // The count includes the run that just ended: 3 goes to 2 and 1 with a restart each, then to
    // 0, which ends it.
    if (--options.repeat < 1) return false;
    sound.played = now;
    sound.source->Stop();
    sound.source->Play();
    return true;
}

void SoundSystem::OnFrame() {
    // Runs before the check for a pause, so a changed setting also takes effect while paused.
    FollowSettings();
    if (pausedAt) return;
    const double now = Now();
    const auto free = [this](Sound& sound) {
        Free(sound);
        return true;
    };
    // Free is reached only when Go answers false, and the same test erases the entry, so no source
    // gets into idle twice.
    std::erase_if(soundsInPlay, [&](Sound& sound) { return !Go(sound, now) && free(sound); });
    std::erase_if(soundsLeaving, [&](Sound& sound) {
        Move(sound, now);
        // Move clears the glide once it is over, which is the sign that the sound has faded out.
        return !sound.volume && free(sound);
    });
}

void SoundSystem::Move(Sound& sound, double now) {
    // The value is written before a finished glide is cleared below, so the exact end value
    // reaches the source.
    if (sound.volume) sound.source->SetVolume(sound.volume->At(now));
    if (sound.pitch) sound.source->SetPitch(sound.pitch->At(now));
    for (std::optional<Glide>* glide : {&sound.volume, &sound.pitch})
        if (*glide && (*glide)->IsOver(now)) glide->reset();
}

float SoundSystem::Glide::At(double now) const {
    // Also keeps a glide of 0 seconds from dividing by zero. One that starts later holds its first
    // value: from 0.2 to 1, start 5 and 2 seconds give 0.2 at 4, 0.6 at 6 and 1 from 7 on.
    if (IsOver(now)) return to;
    return from + (to - from) * float(std::max(now - start, 0.0) / double(seconds));
}

// --- Stopping

void SoundSystem::Free(Sound& sound) {
    // The caller has to drop its entry afterwards, or two sounds would share the source.
    sound.source->SetClip(nullptr);
    idle.push_back(sound.source);
}

void SoundSystem::Leave(Sound& sound, float fadeOut) {
    // What hasn't begun has nothing to fade. The caller removes the entry from soundsInPlay in
    // either case, so the key is free again while the old sound still fades.
    if (!sound.started || fadeOut <= 0) return Free(sound);
    sound.volume = Glide{Now(), fadeOut, FilterSoundproof(sound), 0};
    soundsLeaving.push_back(sound);
}

void SoundSystem::Stop(const std::string& key, float fadeOut) {
    if (nextMusic && nextMusic->key == key) nextMusic.reset();
    std::erase_if(soundsInPlay, [&](Sound& sound) {
        if (sound.key != key) return false;
        Leave(sound, fadeOut);
        return true;
    });
}

void SoundSystem::StopBGM(float fadeOut) {
    nextMusic.reset();
    // The key is copied because Stop erases the sound that owns it.
    for (const Sound& sound : soundsInPlay)
        if (sound.options.isBgm) return Stop(std::string(sound.key), fadeOut);
}

void SoundSystem::ChangeBgmPitch(float pitch, float duration) {
    if (nextMusic) nextMusic->options.pitch = pitch;
    for (const Sound& sound : soundsInPlay)
        if (sound.options.isBgm) return ChangePitch(std::string(sound.key), pitch, duration);
}

void SoundSystem::StopAll() {
    constexpr float kFadeOut = 0.4f;
    nextMusic.reset();
    for (Sound& sound : soundsInPlay) Leave(sound, std::ranges::count(fadeOutList, sound.key) ? kFadeOut : 0);
    soundsInPlay.clear();
}

void SoundSystem::FadeOutWhenDestroyed(const std::string& key) {
    if (!std::ranges::count(fadeOutList, key)) fadeOutList.push_back(key);
}

void SoundSystem::PauseAll() {
    // A second pause must not move pausedAt, or the time since the first would be lost.
    if (pausedAt) return;
    pausedAt = engine::World::Get().clock.GameTime();
    for (const Sound& sound : soundsInPlay) sound.source->Pause();
    for (Sound& sound : soundsLeaving) Free(sound);  // they would hold their last tone
    soundsLeaving.clear();
}

void SoundSystem::ResumeAll() {
    if (!pausedAt) return;
    // Paused at 10 and resumed at 14, Now goes on from 10. A sound requested at 9 with a delay of
    // 3 then starts at game time 16.
    pausedFor += engine::World::Get().clock.GameTime() - *pausedAt;
    pausedAt.reset();
    for (const Sound& sound : soundsInPlay) sound.source->Resume();
}

void SoundSystem::DebugAll() {
    for (const Sound& sound : soundsInPlay) {
        const engine::AudioSource& source = *sound.source;
        engine::LogInfo("==== DebugSoundInfo {}\nvolume : {}\npitch : {}\npriority : {}\ntime : {}",
                        sound.key, source.Volume(), source.Pitch(), source.priority, source.Time());
    }
}

// --- Single sounds

bool SoundSystem::IsInPlay(const std::string& key) const {
    return GetAudioSource(key) || (nextMusic && nextMusic->key == key);
}

engine::Ref<engine::AudioSource> SoundSystem::GetAudioSource(const std::string& key) const {
    // Entries are in the order of requests, so the search runs from the end. The source passes to
    // another sound once this one ends, so callers shouldn't keep it.
    const auto newest = std::find_if(soundsInPlay.rbegin(), soundsInPlay.rend(),
                                     [&](const Sound& sound) { return sound.key == key; });
    return newest == soundsInPlay.rend() ? nullptr : newest->source;
}

// The pointer holds only until soundsInPlay changes.
SoundSystem::Sound* SoundSystem::Oldest(const std::string& key) {
    const auto found = std::ranges::find(soundsInPlay, key, &Sound::key);
    return found == soundsInPlay.end() ? nullptr : &*found;
}

void SoundSystem::ChangeVolume(const std::string& key, float volume) {
    Sound* const sound = Oldest(key);
    if (!sound) return;
    sound->options.volume = volume;
    // A running fade would overwrite the new volume in the next frame.
    sound->volume.reset();
    sound->source->SetVolume(FilterSoundproof(*sound));
}

void SoundSystem::ChangePitch(const std::string& key, float pitch, float duration) {
    if (Sound* const sound = Oldest(key))
        sound->pitch = Glide{Now(), duration, sound->source->Pitch(), pitch};
}

// --- All of a kind

void SoundSystem::SetOn(bool on) {
    isOn = on;
    for (const bool isBgm : {true, false}) SetLimit(isBgm, PlayersLimit(isBgm));
}

// In a window of the PC program they may come late, and change while it plays.
void SoundSystem::FollowSettings() {
    if (!isOn) return;
    for (const bool isBgm : {true, false}) {
        const float limit = PlayersLimit(isBgm);
        // Only a changed limit is passed on, since SetLimit also sets the volume to it and would
        // undo a lower one each frame.
        if (limit != (isBgm ? bgm : sfx).limit) SetLimit(isBgm, limit);
    }
}

// The settings' music is the lobby's: a machine's own switch alone decides about its tune. That stays as loud
// as its effects were when the player switches those off.
float SoundSystem::PlayersLimit(bool isBgm) const {
    // Needs isOn to be set, which both callers see to.
    const bool is_heard = *isOn && (isBgm || app::GameSettingManager::Instance()->IsSoundEffect());
    return is_heard ? app::SoundManager::Instance()->VolumeWithEffectsOn() : 0;
}

void SoundSystem::SetLimit(bool isBgm, float limit) {
    (isBgm ? bgm : sfx).limit = limit;
    ChangeMasterVolume(isBgm, limit);
}

void SoundSystem::ChangeMasterVolume(bool isBgm, float volume) {
    Master& master = isBgm ? bgm : sfx;
    // The inner max keeps the upper bound from falling below 0, which clamp doesn't allow. With a
    // limit of 0.5, a request for 0.8 gives 0.5.
    volume = std::clamp(volume, 0.f, std::max(master.limit, 0.f));
    if (volume == master.volume) return;
    master.volume = volume;
    for (Sound& sound : soundsInPlay) {
        if (sound.options.isBgm != isBgm) continue;
        sound.volume.reset();
        sound.source->SetVolume(FilterSoundproof(sound));
    }
    // These keep their fade, and only its first value is lowered, never raised. Each has a glide,
    // as Leave sets one and OnFrame frees the sound when it is over.
    for (Sound& sound : soundsLeaving)
        if (sound.options.isBgm == isBgm)
            sound.volume->from = std::min(sound.volume->from, FullVolume(sound));
}

// --- Quiet

float SoundSystem::FullVolume(const Sound& sound) const {
    return sound.options.volume * (sound.options.isBgm ? bgm : sfx).volume;
}

// Each quiet for its kind that is deeper than the sound turns it down, also one that begins meanwhile.
float SoundSystem::FilterSoundproof(const Sound& sound) const {
    // A quiet is a ceiling and not a factor: 0.6 at a master volume of 0.5 is 0.3, which a quiet
    // of 0.2 lowers to 0.2 and one of 0.4 leaves alone.
    float volume = FullVolume(sound);
    for (const Quiet& quiet : quiets)
        if (Has(quiet.type, TypeOf(sound.options)) && quiet.depth > sound.options.depth)
            volume = std::min(volume, quiet.volume);
    return volume;
}

void SoundSystem::TurnDownWholeVolume(int32 depth, float duration, float turnDownVolume,
                                      SoundProofDepthType type) {
    // Has to be added before the fade, which takes its targets from quiets.
    quiets.push_back({depth, type, turnDownVolume});
    FadeWholeVolume(duration, 0, type);
}

// Of several alike, the newest ends: a popup's, and not that of what lies below it.
void SoundSystem::RestoreWholeVolume(int32 depth, float duration, float delay, SoundProofDepthType type) {
    const auto found = std::find_if(quiets.rbegin(), quiets.rend(), [&](const Quiet& quiet) {
        return quiet.depth == depth && quiet.type == type;
    });
    // A reverse iterator's base is the element after it, hence the step by one. Older quiets stay
    // and may still hold sounds down.
    if (found != quiets.rend()) quiets.erase(std::next(found).base());
    FadeWholeVolume(duration, delay, type);
}

void SoundSystem::FadeWholeVolume(float duration, float delay, SoundProofDepthType type) {
    for (Sound& sound : soundsInPlay) {
        // Sounds that wait for their delay need no glide, since Go reads the quiets when they
        // start.
        if (!sound.started || !Has(type, TypeOf(sound.options))) continue;
        const float now = sound.source->Volume(), target = FilterSoundproof(sound);
        // Compared with where the sound is heading, so one that this quiet doesn't affect keeps
        // its present fade.
        if (target != (sound.volume ? sound.volume->to : now))
            sound.volume = Glide{Now() + double(delay), duration, now, target};
    }
}

void Hush::TurnDown(int32 to_depth, float duration, float volume, SoundProofDepthType of_type) {
    const auto sounds = SoundSystem::Get();
    // While it holds one quiet, further calls are ignored, so depth and type still match what
    // Restore has to end.
    if (!sounds || type != SoundProofDepthType::None) return;
    depth = to_depth;
    type = of_type;
    sounds->TurnDownWholeVolume(depth, duration, volume, type);
}

void Hush::Restore(float duration, float delay) {
    // Cleared first, so a second call, such as the destructor's, does nothing.
    const SoundProofDepthType held = std::exchange(type, SoundProofDepthType::None);
    if (held == SoundProofDepthType::None) return;
    if (const auto sounds = SoundSystem::Get()) sounds->RestoreWholeVolume(depth, duration, delay, held);
}

}  // namespace slots
