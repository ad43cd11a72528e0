#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A sound in memory. Shared by whoever plays it.
class AudioClip {
public:
    // content/sound/<name>.ogg or .wav, read anew each time. Nothing when there is none.
    static std::shared_ptr<const AudioClip> Find(std::string_view name);
    // The same beside the main thread, where `then` follows. For music: a minute of it takes 0.1 s and 10 MB. Where
    // nobody listens, it has only its length.
    static void Load(std::string name, std::function<void(std::shared_ptr<const AudioClip>)> then);
    static bool Exists(std::string_view name);

    AudioClip(std::string name, std::vector<int16_t> samples)
        : name_(std::move(name)), samples_(std::move(samples)), frames_(samples_.size() / 2) {}
    AudioClip(std::string name, size_t frames) : name_(std::move(name)), frames_(frames) {}

    const std::string& Name() const { return name_; }
    double Length() const { return static_cast<double>(Frames()) / kRate; }  // seconds

    static constexpr int kRate = 44100;
    // Left and right in turn.
    const std::vector<int16_t>& Samples() const { return samples_; }
    size_t Frames() const { return frames_; }

private:
    std::string name_;
    std::vector<int16_t> samples_;
    size_t frames_;
};

}  // namespace engine
