/*
 * Works out a clip's position from the game clock and passes changes on to a Voice, which the
 * sound card's thread mixes. `time_` is the position at game time `since_`, so changes of pitch,
 * loop or position settle it first. Once a voice is added, both threads use it, and its fields are
 * written under LockVoices.
 */
#include "engine/sound/audio_source.h"

#include "engine/core/world.h"
#include "engine/sound/speaker.h"

namespace engine {

AudioSource::~AudioSource() = default;

void AudioSource::SetClip(std::shared_ptr<const AudioClip> clip) {
    Stop();
    clip_ = std::move(clip);
}

void AudioSource::Play() {
    if (!clip_ || !IsActive()) return;
    // `running_` stays true after a clip has run out, so playing it again starts at 0.
    if (running_) time_ = 0;
    running_ = true;
    since_ = World::Get().clock.GameTime();
    voice_ = std::make_shared<Voice>();
    voice_->clip = clip_;
    voice_->frame = time_ * AudioClip::kRate;
    ChangeVoice();
    AddVoice(voice_);
}

void AudioSource::Stop() {
    running_ = false;
    time_ = 0;
    // The mixer sees that it holds the last reference, fades the voice out and drops it.
    voice_ = nullptr;
}

void AudioSource::Pause() {
    if (!IsPlaying()) return;
    Settle();
    running_ = false;
    ChangeVoice();
}

void AudioSource::Resume() {
    // Stop drops the voice, so only a paused clip can go on.
    if (running_ || !voice_) return;
    running_ = true;
    since_ = World::Get().clock.GameTime();
    ChangeVoice();
}

bool AudioSource::IsPlaying() const { return running_ && (loop_ || Time() < clip_->Length()); }

double AudioSource::Time() const {
    if (!running_) return time_;
    const double time = time_ + (World::Get().clock.GameTime() - since_) * pitch_;
    const double length = clip_->Length();
    return loop_ && length > 0 ? std::fmod(time, length) : std::min(time, length);
}

void AudioSource::SetTime(double seconds) {
    Settle();
    time_ = std::max(0.0, seconds);
    if (!voice_) return;
    const auto lock = LockVoices();
    voice_->frame = time_ * AudioClip::kRate;
}

void AudioSource::SetVolume(float volume) {
    volume_ = std::clamp(volume, 0.0f, 1.0f);
    ChangeVoice();
}

void AudioSource::SetPitch(float pitch) {
    // Otherwise time already played would count at the new pitch: 2 s at pitch 1 would become 4 s
    // at pitch 2.
    Settle();
    pitch_ = std::max(0.0f, pitch);
    ChangeVoice();
}

void AudioSource::SetLoop(bool loop) {
    Settle();
    loop_ = loop;
    ChangeVoice();
}

void AudioSource::OnHidden() { Stop(); }

void AudioSource::Settle() {
    time_ = Time();
    since_ = World::Get().clock.GameTime();
}

void AudioSource::ChangeVoice() {
    if (!voice_) return;
    const auto lock = LockVoices();
    voice_->volume = volume_;
    voice_->pitch = pitch_;
    voice_->loop = loop_;
    voice_->paused = !running_;
}

}  // namespace engine
