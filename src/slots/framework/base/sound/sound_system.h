#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/sound/audio_source.h"
#include "slots/framework/base/types.h"

namespace slots {

using SoundClip = std::shared_ptr<const engine::AudioClip>;

ENUM(SoundPlayType, int, Once = 0, Loop = 1)
FLAGS(SoundProofDepthType, int, None = 0, Bgm = 1, Sfx = 2)

struct SoundOptions {
    SoundPlayType type = SoundPlayType::Once;
    float delay = 0;  // seconds, as all times here
    int32 repeat = 1;
    float fadeIn = 0;
    float duration = 0;  // at most, of a loop or of each repetition. 0: no limit
    int32 depth = 0;     // only what is deeper turns it down
    bool isBgm = false;  // takes the place of the music that plays
    float volume = 1, pitch = 1;
    float freezing = 0;  // for so long, other requests with its key are dropped; always within its own frame
    float time = 0;      // where in the clip it starts
};

// Plays every sound of a machine, by a key that its sounds may share. SoundPlayer is the way to it for
// layouts.
//
// Music and effects each have a volume below a limit, which is 0 until SetOn. While something wants quiet, it
// turns all down that isn't as deep as itself.
class SoundSystem : public engine::Component {
public:
    static engine::Ref<SoundSystem> Get();  // nothing while the program quits
    // A clip by its name, which is also its key. No name is silent.
    static void PlayEffect(const std::string& clip, const SoundOptions& options = {});

    static SoundClip FindClip(const std::string& name);  // keeps what it has read

    // The machine's switch. What is on is as loud as the settings say of effects, also when they change.
    void SetOn(bool on);
    void SetBgmVolumeLimit(float limit) { SetLimit(true, limit); }
    void SetSfxVolumeLimit(float limit) { SetLimit(false, limit); }
    void SetBgmVolume(float volume) { ChangeMasterVolume(true, volume); }
    void SetSfxVolume(float volume) { ChangeMasterVolume(false, volume); }

    void Play(const std::string& key, const SoundClip& clip, const SoundOptions& options = {});
    // A clip of a minute is read beside the game, and what plays goes on until then. So does the same key. Of
    // several in a frame, only the last one is read.
    void PlayMusic(const std::string& key, const std::string& clip, SoundOptions options);
    bool IsInPlay(const std::string& key) const;  // or waits for its delay, or for its clip
    bool IsSilent() const { return !nextMusic && std::ranges::none_of(soundsInPlay, &Sound::started); }
    void Stop(const std::string& key, float fadeOut = 0);
    void StopBGM(float fadeOut);
    void ChangeBgmPitch(float pitch, float duration);
    void StopAll();
    void FadeOutWhenDestroyed(const std::string& key);  // where StopAll would cut it off
    void PauseAll();
    void ResumeAll();
    void DebugAll();  // into the log

    engine::Ref<engine::AudioSource> GetAudioSource(const std::string& key) const;  // of the newest
    void ChangeVolume(const std::string& key, float volume);                        // of the oldest
    void ChangePitch(const std::string& key, float pitch, float duration);          // of the oldest

    void TurnDownWholeVolume(int32 depth, float duration, float turnDownVolume, SoundProofDepthType type);
    void RestoreWholeVolume(int32 depth, float duration, float delay, SoundProofDepthType type);

    void OnFrame() override;

private:
    // From one value to another.
    struct Glide {
        double start = 0;
        float seconds = 0, from = 0, to = 0;
        float At(double now) const;
        bool IsOver(double now) const { return now >= start + seconds; }
    };
    struct Sound {
        std::string key;
        SoundOptions options;
        engine::Ref<engine::AudioSource> source;
        double requested = 0, played = 0;  // the second one: since the present repetition began
        bool started = false;
        std::optional<Glide> volume = {}, pitch = {};  // at most one of each: the newest holds
    };
    struct Music {
        std::string key, clip;
        SoundOptions options;
    };
    struct Quiet {
        int32 depth;
        SoundProofDepthType type;
        float volume;
    };
    struct Master {
        float limit = 0, volume = 0;
    };

    double Now() const;  // stands still during a pause
    void ReadMusic();
    void FollowSettings();
    float PlayersLimit(bool isBgm) const;
    void SetLimit(bool isBgm, float limit);
    void ChangeMasterVolume(bool isBgm, float volume);
    float FullVolume(const Sound& sound) const;
    float FilterSoundproof(const Sound& sound) const;
    void FadeWholeVolume(float duration, float delay, SoundProofDepthType type);
    Sound* Oldest(const std::string& key);
    bool Go(Sound& sound, double now);  // answers whether it still plays
    static void Move(Sound& sound, double now);
    void Leave(Sound& sound, float fadeOut);
    void Free(Sound& sound);

    std::vector<Sound> soundsInPlay, soundsLeaving;  // in the order of their requests
    std::optional<Music> nextMusic;                  // which is being read, or isn't there
    std::vector<engine::Ref<engine::AudioSource>> idle;
    std::map<std::string, SoundClip> clips;
    std::vector<Quiet> quiets;
    std::vector<std::string> fadeOutList;
    Master bgm, sfx;
    std::optional<bool> isOn;
    std::optional<double> pausedAt;
    double pausedFor = 0;
    EXPOSE(SoundSystem, StopAll, PauseAll, ResumeAll, DebugAll)
};

// Keeps sounds of that kind quiet that aren't as deep, at most as long as it lives.
class Hush {
public:
    Hush() = default;
    Hush(const Hush&) = delete;
    Hush& operator=(const Hush&) = delete;
    ~Hush() { Restore(0); }

    void TurnDown(int32 to_depth, float duration, float volume, SoundProofDepthType of_type);
    void Restore(float duration, float delay = 0);

private:
    int32 depth = 0;
    SoundProofDepthType type = SoundProofDepthType::None;  // None: it holds nothing
};

}  // namespace slots
