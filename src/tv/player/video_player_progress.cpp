#include "tv/player/video_player_progress.h"

namespace tv {

std::string FilmTime(double seconds) {
    constexpr int64_t kDay = 86'400;
    const auto whole = int64_t(std::max(seconds, 0.0));
    const std::string time =
        fmt::format("{:02}:{:02}:{:02}", whole % kDay / 3600, whole % 3600 / 60, whole % 60);
    return whole < kDay ? time : fmt::format("{}.{}", whole / kDay, time);
}

void VideoPlayerProgress::OnCreated() {
    _slider->Changed.Add(this, &VideoPlayerProgress::SeekTo);
    _slider->Pressed.Add(this, [this](const engine::Gesture&) { Held.Raise(true); });
    _slider->Released.Add(this, [this](const engine::Gesture&) { Held.Raise(false); });
}

// While it was hidden, the film went on. If it pauses now, no frame would tell.
void VideoPlayerProgress::OnShown() {
    if (Film().Length() > 0) Seek(Film().Time(), Film().Length());
}

void VideoPlayerProgress::Reset() {
    videoLength = 0;
    seeking = false;
    ShowTime(0);
}

void VideoPlayerProgress::Seek(double time, double length) {
    videoLength = length;
    ShowTime(time);
}

void VideoPlayerProgress::SeekTo(double part) {
    if (!SeekingEnabled || !Film().CanSeek()) return;
    seeking = true;
    ShowTime(videoLength * part);
    Film().Seek(videoLength * part);
}

void VideoPlayerProgress::OnFrame() {
    _slider->SetTakesInput(SeekingEnabled && Film().CanSeek());
    if (seeking || !Film().Playing()) return;
    if (Film().Length() > 0) videoLength = Film().Length();
    ShowTime(Film().Time());
}

void VideoPlayerProgress::ShowTime(double time) {
    _slider->SetSilent(videoLength > 0 ? time / videoLength : 0);
    _currentTime->Set(FilmTime(time));
    _totalTime->Set(FilmTime(videoLength));
}

}  // namespace tv
