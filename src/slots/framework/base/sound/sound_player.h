#pragma once

#include "slots/framework/base/sound/sound_system.h"

namespace slots {

// A clip of a player: "slot_coin", or with a key: "win=slot_win".
struct AudioItem {
    std::string key, value;
};
bool ParseSetting(std::string_view text, AudioItem& item);
std::string PrintSetting(const AudioItem& item);

ENUM(AudioTriggerType, int, None = 0, WhenEnabled = 1, WhenDisabled = 2)

// A sound in a layout, played by code, by its trigger, or by what the layout binds to Play:
//
//     <SoundPlayer name="coinSound" clip="slot_coin" volume="0.6"/>
//
// What it plays goes on without it, unless stopWhenDisabled.
class SoundPlayer : public engine::Component {
public:
    virtual void Play();  // its first clip
    void PlayClip(const SoundClip& sound);
    void PlayWithDelay(float seconds);
    void PlayWithDuration(float seconds);  // 0 stops it
    void PlayWithPitch(float otherPitch);
    void PlayWithAudioKey(const std::string& key);  // in place of what plays
    void Stop();
    void Pause();
    void Resume();
    bool IsInPlay() const;

    void ChangeVolume(float value);
    void ChangeMasterVolume(float value);  // of all music, or of all effects
    void ChangePitch(float value, float duration);

    const SoundClip& AudioClip();
    void SetAudioClip(const std::string& name);
    const std::string& Key();

    void OnShown() override;
    void OnHidden() override;

    // Players that overwrite stop what plays under their key, and share it with all of their name.
    bool overlap = true, overwrite = false;

private:
    SoundOptions Options() const;
    void PlayOwn(const SoundOptions& options);  // its first clip
    bool MakeWay();  // answers whether it may play

    std::vector<AudioItem> clip;
    SoundClip loaded;  // the first of them
    std::string customKeyName, key;
    AudioTriggerType triggerType = AudioTriggerType::None;
    SoundPlayType playType = SoundPlayType::Once;
    int32 depth = 0, repeat = 1;
    bool isBgm = false, stopWhenDisabled = false;
    float delay = 0, fadeIn = 0, fadeOut = 0, volume = 1, pitch = 1, freezing = 0;
    double pauseTime = 0;
    EXPOSE(SoundPlayer, clip, customKeyName, triggerType, playType, depth, repeat, isBgm, stopWhenDisabled,
           overlap, overwrite, delay, fadeIn, fadeOut, volume, pitch, freezing, Play, PlayWithAudioKey, Stop,
           Pause, Resume)
};

// Keeps silent when a trigger or a group asks it.
class FakeSoundPlayer : public SoundPlayer {
public:
    void Play() override {}
    EXPOSE(FakeSoundPlayer)
};

// Several players, of which one or all are asked.
class SoundPlayerGroup : public engine::Component {
public:
    void PlayRandom(bool noRepeatSound);
    void PlayAll();
    void Play(int32 index);  // the nearest there is
    void PlayNext() { Step(1); }
    void PlayPrevious() { Step(-1); }
    void Stop();

    void OnCreated() override;

private:
    void Step(int32 by);

    std::vector<engine::Ref<SoundPlayer>> soundPlayers;  // and those below, if includeChildren
    bool includeChildren = true;
    int32 currentIndex = 0;  // of the last one
    EXPOSE(SoundPlayerGroup, soundPlayers, includeChildren, PlayRandom, PlayAll, Play, PlayNext, PlayPrevious,
           Stop)
};

// Turns all other sounds down while it is shown, or as long as its sound lasts.
class Soundproof : public engine::Component {
public:
    void EndWith(const SoundClip& sound);  // which begins now. None: it goes on
    void Restore();

    void OnShown() override;
    void OnHidden() override { Restore(); }

private:
    engine::Ref<SoundPlayer> targetSound;
    int32 depth = 1;
    float fadeOut = 0.1f, fadeIn = 0.35f, delayToRestore = 0.4f;
    float volume = 0;
    Hush hush;
    EXPOSE(Soundproof, targetSound, depth, fadeOut, fadeIn, delayToRestore, volume, Restore)
};

}  // namespace slots
