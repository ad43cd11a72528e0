/*
 * Shows the player's time and length on a bar and as text, and turns moves of the bar into seeks.
 * The player is looked up above this object at each use, so the bar works only below one.
 */
#include "tv/player/video_player_progress.h"

#include "tv/player/youtube_video_player.h"

namespace tv {

std::string FilmTime(double seconds) {
    constexpr int64_t kDay = 86'400;
    const auto whole = int64_t(std::max(seconds, 0.0));
    // 90061 seconds are 1 day and 3661 seconds, which gives "1.01:01:01".
    const std::string time =
        fmt::format("{:02}:{:02}:{:02}", whole % kDay / 3600, whole % 3600 / 60, whole % 60);
    return whole < kDay ? time : fmt::format("{}.{}", whole / kDay, time);
}

YoutubeVideoPlayer& VideoPlayerProgress::Player() const {
    return *GetObject().GetAbove<YoutubeVideoPlayer>();
}

void VideoPlayerProgress::OnCreated() {
    _slider->Changed.Add(this, [this](double part) {
        if (SeekingEnabled) Player().SeekTo(part);
    });
    _slider->Pressed.Add(this, [this](const engine::Gesture&) { Held.Raise(true); });
    _slider->Released.Add(this, [this](const engine::Gesture&) { Held.Raise(false); });
}

void VideoPlayerProgress::OnFrame() {
    const double time = Player().VideoTime(), length = Player().VideoLength();
    _slider->SetTakesInput(SeekingEnabled && Film().CanSeek());
    // Silent, so that following the film doesn't seek it. Without a length the bar stays at 0.
    _slider->SetSilent(length > 0 ? time / length : 0);
    _currentTime->Set(FilmTime(time));
    _totalTime->Set(FilmTime(length));
}

}  // namespace tv
