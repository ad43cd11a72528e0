// Makes sources heard. Without it they run silently, as in tests.
#pragma once
#include <memory>
#include <mutex>

#include "engine/sound/audio_clip.h"

namespace engine {

// Once, when the program has a player in front of it. No sound card is no error.
void SpeakerOn();

// A clip being heard. Change it only while holding the lock: the sound card asks from its own thread.
struct Voice {
    std::shared_ptr<const AudioClip> clip;
    double frame = 0;  // where in the clip
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool paused = false;
};

std::unique_lock<std::mutex> LockVoices();
// Heard until its end, or until the owner lets go of it. Call without the lock.
void AddVoice(const std::shared_ptr<Voice>& voice);

// Adds the voice to stereo samples, and answers false at the clip's end.
bool MixVoice(Voice& voice, std::span<float> stereo);

}  // namespace engine
