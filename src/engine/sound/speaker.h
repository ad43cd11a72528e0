// Makes sources heard. Without it they run silently, as in tests.
#pragma once
#include <future>
#include <memory>
#include <mutex>
#include <string>

#include "engine/core/component.h"
#include "engine/sound/audio_clip.h"

namespace engine {

// Once, when the program has a player in front of it. No sound card is no error.
void SpeakerOn();

// Opens the device again when it has gone, as after a restart of the sound service. Add it once the speaker
// is on.
class SpeakerWatch : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;  // waits for what is under way: SDL ends after this

private:
    void Look();

    std::string driver_;  // of SDL
    std::future<bool> opening_;
    EXPOSE(SpeakerWatch)
};

// How loud a voice is at this moment. It takes 5 ms to another volume, and to silence: a jump would click.
class Loudness {
public:
    void Aim(float volume);
    float Next();  // one frame later
    bool IsSilent() const { return now_ == 0; }

private:
    float now_ = -1;  // less than 0 before the first frame
    float aim_ = -1, step_ = 0;
};

// A clip being heard. Change it only while holding the lock: the sound card asks from its own thread.
struct Voice {
    std::shared_ptr<const AudioClip> clip;
    double frame = 0;  // where in the clip
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool paused = false;
    bool leaves = false;  // its owner has let go of it
    Loudness loudness = {};
};

std::unique_lock<std::mutex> LockVoices();
// Heard until its end, or until the owner lets go of it. Call without the lock.
void AddVoice(const std::shared_ptr<Voice>& voice);

// Adds the voice to stereo samples, and answers false once nothing more comes of it.
bool MixVoice(Voice& voice, std::span<float> stereo);

}  // namespace engine
