#pragma once

#include "slots/framework/base/sound/sound_player.h"

namespace slots {

class MachineBase;

// The sound of a normal win, and how long the win counts up.
struct WinSoundInfo {
    float multiple = 0;  // from this many times the total bet on
    float duration = 1;
    bool useFadeOut = false;  // turns the music down, to fadeOutVol
    float fadeOutVol = 0;
    engine::Ref<SoundPlayer> sound, stopSound;  // the second one at its end
};

// One of them in a layout:
//
//     <WinSound multiple="5" duration="2" clip="slot_count" playType="Loop" stopClip="slot_count_end"/>
class WinSound : public SoundPlayer {
public:
    void OnCreated() override;
    const std::shared_ptr<const WinSoundInfo>& Info() const { return info; }

private:
    float multiple = 0, duration = 1, fadeOutVol = 0;
    bool useFadeOut = false;
    std::string stopClip;
    std::shared_ptr<const WinSoundInfo> info;
    EXPOSE(WinSound, multiple, duration, fadeOutVol, useFadeOut, stopClip)
};

// Its win sounds are those below it, from the lowest multiple up.
class WinSoundJukebox : public engine::Component {
    EXPOSE(WinSoundJukebox)
};

// Accompanies normal wins, while the machine counts them up. Each juke box below it is for a mood of the
// machine; the first one holds until another is selected.
class WinSoundPlayer : public engine::Component {
public:
    void SelectJukeBox(int32 index);  // the nearest there is

    using Info = std::shared_ptr<const WinSoundInfo>;
    Info GetInfo(int64 winCoins, int64 totalbet) const;
    Info GetInfo(float multiple) const;
    Info GetInfo(int32 index) const;                                   // the last one at most
    virtual Info GetJackpotInfo(int32 /*grade*/) const { return {}; }  // for machines that have some

    void Play(const Info& info);
    void Stop();

    void OnFirstRun() override;

private:
    using Jukebox = std::vector<Info>;
    const std::vector<Jukebox>& Jukeboxes() const;
    const Jukebox& CurrentJukebox() const;
    void RestoreMusic(float duration);

    mutable std::vector<Jukebox> jukeboxes;  // gathered on first use
    int32 jukeboxIndex = 0;
    float bgmFadeOutDuration = 0.1f;
    float bgmFadeInBlendingRatio = 0.1f;  // the part of the sound in which the music comes back
    Info latestSoundInfo;
    double latestPlayTime = 0;
    Hush hush;
    EXPOSE(WinSoundPlayer, bgmFadeOutDuration, bgmFadeInBlendingRatio, Stop)
};

}  // namespace slots
