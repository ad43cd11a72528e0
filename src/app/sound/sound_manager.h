#pragma once

#include <array>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "app/sound_infos.h"
#include "engine/sound/audio_source.h"
#include "studio/singleton.h"

namespace app {

enum class E_SOUND_TYPE { Unknown = -1, Bgm, Sfx, Voice, Max };  // each has its own volume

// Plays the clips of content/DB/sounds/ by their numbers, as loud as the player wants:
//
//     SoundManager::Instance()->PlaySound(37);
//
// One piece of music, five effects and four loops sound at a time. When all five are taken, a more important
// effect takes the place of the oldest. Whatever can't be played now answers -1.
class SoundManager : public studio::QNMonoSingleton<SoundManager> {
public:
    // The program calls this once; until then nothing sounds. Buttons click through it from then on.
    void Load();

    // --- The answer is the source, from 0.
    int PlayBgm(int index);  // fades in after what played before; the same music just goes on
    int PlaySound(int index);
    int PlayVoice(int index);
    int PlayVoice(int index, float volume);
    int PlaySound(const SoundInfo& info, float volume);
    int PlayLoop(int index, int slot);  // the slot counts from 1, as tables do

    void Stop(E_SOUND_CHANNEL channel, int index);
    void StopAll(E_SOUND_CHANNEL channel);
    void StopBgm();  // fades out
    // As long as what is on the screen has been turned off, buttons and popups keep quiet, too.
    void SetPressesSilent(bool silent) { presses_silent_ = silent; }
    // To a slot machine in a window of its own, which has its own tune. Then the lobby's comes back.
    void GiveWay(bool to_machine);
    void SetLoopVolume(int index, float volume);
    void SetAllLoopVolumeOff();
    void SetAllLoopVolumeOn();  // of those that don't play

    static float GetDefaultVolume(E_SOUND_TYPE type);
    // How loud effects are, or were before they were switched off: that sets their volume to 0.
    float VolumeWithEffectsOn() const { return float(effects_volume_) / 100; }

    void OnCreated() override;
    void OnHidden() override { change_.Stop(); }

private:
    using Clip = std::shared_ptr<const engine::AudioClip>;
    using Source = engine::Ref<engine::AudioSource>;

    void NoteVolume();
    std::span<Source> Sources(E_SOUND_CHANNEL channel);
    int FindSlot(const SoundInfo& info);
    const SoundInfo* Effect(int index) const;
    Clip GetOrLoadAudioClip(const std::string& name);
    engine::Routine CorChangeSound(std::string clip);  // none: silence
    engine::Routine Fade(float from, float to, double seconds);

    std::array<Source, 1> music_;
    std::array<Source, 5> effects_;
    std::array<Source, 4> loops_;
    bool loaded_ = false;
    std::optional<int> lobby_tune_;  // the last one wanted, if none has stopped it
    bool gives_way_ = false;
    bool presses_silent_ = false;
    engine::RoutineSlot change_;  // of the music
    std::string next_music_;      // until it has been read
    float music_volume_ = 0;
    int effects_volume_ = 0;

    struct Cached {
        std::string name;
        Clip clip;  // null: there is none
    };
    std::deque<Cached> cache_;  // the first loaded first
};

}  // namespace app
