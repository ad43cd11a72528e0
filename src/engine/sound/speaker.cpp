#include "engine/sound/speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <span>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/background.h"

namespace engine {
namespace {

std::mutex voices_mutex;
std::vector<std::shared_ptr<Voice>> voices;

std::vector<float> sum;  // the sound card's thread only

void Fill(void*, Uint8* stream, int bytes) {
    const size_t count = bytes / sizeof(int16_t);
    sum.assign(count, 0);
    {
        std::lock_guard lock(voices_mutex);
        std::erase_if(voices, [](const std::shared_ptr<Voice>& voice) {
            voice->leaves = voice.use_count() == 1;
            return !MixVoice(*voice, sum);
        });
    }
    auto* out = reinterpret_cast<int16_t*>(stream);
    for (size_t i = 0; i < count; ++i) out[i] = static_cast<int16_t>(std::clamp(sum[i], -32768.0f, 32767.0f));
}

// SDL_mixer decodes once it has had a device, and goes on without. The "dummy" one needs no sound card. What
// reads Vorbis is made ready here: later, two threads might do so at once.
bool CanDecode() {
    static const bool can_decode = [] {
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        const bool opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_Init(MIX_INIT_OGG) != 0 &&
                            Mix_OpenAudioDevice(AudioClip::kRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        return opened;
    }();
    return can_decode;
}

bool is_heard = false;  // the main thread only

// While SDL_mixer decodes, it locks whatever device has the number of its own one. That of SDL_OpenAudio has
// another, and so isn't silenced by music that is read.
bool OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::kRate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Fill;
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    if (SDL_OpenAudio(&wanted, nullptr) != 0) return false;
    SDL_PauseAudio(0);
    return true;
}

std::filesystem::path FileOf(std::string_view name) {
    for (const char* kind : {".ogg", ".wav"}) {
        std::filesystem::path file = ContentFolder() / "sound" / (std::string(name) + kind);
        std::error_code error;
        if (std::filesystem::is_regular_file(file, error)) return file;
    }
    return {};
}

std::filesystem::path WantedFile(std::string_view name) {
    std::filesystem::path file = FileOf(name);
    if (file.empty()) LogWarning("There is no sound {}", name);
    return file;
}

std::shared_ptr<const AudioClip> Decode(const std::string& name, const std::filesystem::path& file) {
    const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV(file.c_str()), Mix_FreeChunk);
    if (!chunk) {
        LogError("{}: {}", file.string(), Mix_GetError());
        return nullptr;
    }
    const auto* samples = reinterpret_cast<const int16_t*>(chunk->abuf);
    return std::make_shared<AudioClip>(
        name, std::vector<int16_t>(samples, samples + chunk->alen / sizeof(int16_t)));
}

// The last page of an Ogg file says how much there has been.
size_t FramesOf(const std::filesystem::path& file) {
    const std::string bytes = ReadFile(file).value_or("");
    const size_t page = bytes.rfind("OggS"), count = page + 6;
    uint64_t frames = 0;
    if (page != bytes.npos && count + sizeof frames <= bytes.size())
        std::memcpy(&frames, &bytes[count], sizeof frames);
    return frames;
}

}  // namespace

void SpeakerOn() {
    if (is_heard) return;
    is_heard = CanDecode() && OpenDevice();
    if (!is_heard) return LogWarning("no sound: {}", SDL_GetError());
    // Nobody else ends the sound card's thread where there is no window, and it uses what stands above.
    static const std::shared_ptr<void> at_the_end(nullptr, [](void*) { SDL_CloseAudio(); });
}

void SpeakerWatch::OnCreated() {
    if (!is_heard) return;
    driver_ = SDL_GetCurrentAudioDriver();
    const auto look = [this] { Look(); };
    Every(2, look, CallClock::Real);
}

void SpeakerWatch::OnDestroyed() {
    if (opening_.valid()) opening_.wait();
}

// Opening it may take a while, above all where the service is just starting. Only the same driver will do:
// another one might take the sound card from the service. Until that is back nobody listens, and what plays
// goes on.
void SpeakerWatch::Look() {
    if (opening_.valid() && opening_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    const char* driver = SDL_GetCurrentAudioDriver();
    if (driver && driver == driver_ && SDL_GetAudioStatus() != SDL_AUDIO_STOPPED) return;
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, (driver_ + ",dummy").c_str(), SDL_HINT_OVERRIDE);
    opening_ = std::async(std::launch::async, OpenDevice);
}

std::unique_lock<std::mutex> LockVoices() { return std::unique_lock(voices_mutex); }

void AddVoice(const std::shared_ptr<Voice>& voice) {
    if (!is_heard) return;
    std::lock_guard lock(voices_mutex);
    voices.push_back(voice);
}

void Loudness::Aim(float volume) {
    constexpr float kFrames = 0.005f * AudioClip::kRate;
    if (volume == aim_) return;
    if (now_ < 0) now_ = volume;
    step_ = (volume - now_) / kFrames;
    aim_ = volume;
}

float Loudness::Next() {
    now_ = std::abs(aim_ - now_) <= std::abs(step_) ? aim_ : now_ + step_;
    return now_;
}

bool MixVoice(Voice& voice, std::span<float> stereo) {
    const std::vector<int16_t>& samples = voice.clip->Samples();
    const size_t frames = samples.size() / 2;
    const bool fades_out = voice.paused || voice.leaves;
    voice.loudness.Aim(fades_out ? 0 : voice.volume);
    if (voice.pitch == 1) voice.frame = std::floor(voice.frame);  // between two frames it would sound dull
    for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
        if (fades_out && voice.loudness.IsSilent()) return !voice.leaves;
        if (voice.frame >= frames) {
            if (!voice.loop || frames == 0) return false;
            voice.frame = std::fmod(voice.frame, frames);
        }
        const auto frame = static_cast<size_t>(voice.frame);
        const size_t next = frame + 1 < frames ? frame + 1 : voice.loop ? 0 : frame;
        const auto part = static_cast<float>(voice.frame - static_cast<double>(frame));
        const float volume = voice.loudness.Next();
        for (const size_t side : {0, 1}) {
            const float from = samples[frame * 2 + side], to = samples[next * 2 + side];
            stereo[i + side] += (from + (to - from) * part) * volume;
        }
        voice.frame += voice.pitch;
    }
    return true;
}

std::shared_ptr<const AudioClip> AudioClip::Find(std::string_view name) {
    const std::filesystem::path file = WantedFile(name);
    return file.empty() || !CanDecode() ? nullptr : Decode(std::string(name), file);
}

void AudioClip::Load(std::string name, std::function<void(std::shared_ptr<const AudioClip>)> then) {
    const auto clip = std::make_shared<std::shared_ptr<const AudioClip>>();
    InBackground(
        [=, heard = is_heard, file = WantedFile(name)] {
            if (file.empty()) return;
            *clip = heard ? Decode(name, file) : std::make_shared<AudioClip>(name, FramesOf(file));
        },
        [=] { then(*clip); });
}

bool AudioClip::Exists(std::string_view name) { return !FileOf(name).empty(); }

}  // namespace engine
