#pragma once
#include "engine/core/component.h"
#include "engine/sound/audio_clip.h"

namespace engine {

struct Voice;

// Plays one clip. Whether it plays, and where in the clip it is, follow the game's clock and not the sound
// card.
class AudioSource : public Component {
public:
    ~AudioSource() override;

    void SetClip(std::shared_ptr<const AudioClip> clip);  // stops the one before
    const std::shared_ptr<const AudioClip>& Clip() const { return clip_; }

    void Play();  // from the start, or from where SetTime put it
    void Stop();  // goes back to the start
    void Pause();
    void Resume();
    bool IsPlaying() const;

    double Time() const;  // seconds into the clip
    void SetTime(double seconds);

    float Volume() const { return volume_; }
    void SetVolume(float volume);
    float Pitch() const { return pitch_; }
    void SetPitch(float pitch);
    bool Loop() const { return loop_; }
    void SetLoop(bool loop);
    // Kept for whoever shares sources out: 0 is the most important, 255 the least.
    int priority = 128;

    void OnHidden() override;

private:
    void Settle();  // takes the time up to now into `time_`
    void ChangeVoice();

    std::shared_ptr<const AudioClip> clip_;
    std::shared_ptr<Voice> voice_;
    double time_ = 0;
    double since_ = 0;  // game time at which time_ held
    float volume_ = 1;
    float pitch_ = 1;
    bool loop_ = false;
    bool running_ = false;

    EXPOSE(AudioSource, priority, Play, Stop)
};

}  // namespace engine
