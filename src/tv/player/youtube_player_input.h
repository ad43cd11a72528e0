#pragma once

#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "tv/player/video_player_progress.h"

namespace tv {

// The controls over a film, inside its page or on the whole screen. They show how it stands with the player,
// and keep only the volume themselves. A tap shows them, and 3 seconds later they go again; while the film
// pauses they stay.
class YoutubePlayerInput : public engine::Component {
public:
    void ShowForAMoment();
    void Reset();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { Reset(); }
    void OnFrame() override;

private:
    YoutubeVideoPlayer& Player() const;
    void StartAutoDisableController();
    void StopAutoDisableController();
    void OnTap(bool on);
    void OnPause();
    void OnPlay();
    void OnHeld(bool held);
    void OnFullScreen(bool on);
    void OnOther(int step);
    void OnVolume(double volume);
    void OnMute(bool on);
    void ShowVolume();

    engine::Ref<engine::Widget> _overlay, _btnPrev, _btnNext, _btnPause, _btnPlay;
    engine::Ref<engine::Toggle> _tap, _mute;  // _tap is on while a playing film has its controls
    engine::Ref<engine::Slider> _volume;
    engine::Ref<engine::Image> _volumeIcon;
    engine::Ref<VideoPlayerProgress> _progress;
    double currentVolume = 0.5;  // the last one that could be heard
    engine::CallId hiding_ = 0;
    EXPOSE(YoutubePlayerInput, _overlay, _btnPrev, _btnNext, _btnPause, _btnPlay, _tap, _mute, _volume,
           _volumeIcon, _progress, OnPause, OnPlay, OnFullScreen, OnOther)
};

}  // namespace tv
