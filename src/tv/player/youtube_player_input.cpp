#include "tv/player/youtube_player_input.h"

#include "engine/store/preferences.h"
#include "tv/player/youtube_video_player.h"

namespace tv {
namespace {

constexpr const char* kVolumeKey = "YoutubeVolume";

}  // namespace

YoutubeVideoPlayer& YoutubePlayerInput::Player() const { return *GetObject().GetAbove<YoutubeVideoPlayer>(); }

void YoutubePlayerInput::OnCreated() {
    _tap->Changed.Add(this, &YoutubePlayerInput::OnTap);
    _mute->Changed.Add(this, &YoutubePlayerInput::OnMute);
    _volume->Changed.Add(this, &YoutubePlayerInput::OnVolume);
    _progress->Held.Add(this, &YoutubePlayerInput::OnHeld);
}

void YoutubePlayerInput::OnShown() {
    _volume->SetSilent(engine::StoredPreferences().GetFraction(kVolumeKey, 1));
    OnVolume(_volume->Value());
}

void YoutubePlayerInput::OnHidden() { Reset(); }

void YoutubePlayerInput::Init(bool has_others) {
    _btnPrev->Show(has_others);
    _btnNext->Show(has_others);
}

void YoutubePlayerInput::Reset() {
    engine::StoredPreferences().SetFraction(kVolumeKey, _volume->Value());
    _progress->Reset();
    ShowPaused(false);
}

void YoutubePlayerInput::ShowPaused(bool paused) {
    _btnPlay->Show(paused);
    _btnPause->Show(!paused);
    ShowOverlay(paused);
}

void YoutubePlayerInput::ShowOverlay(bool shown) {
    StopAutoDisableController();
    _tap->SetSilent(shown);
    _overlay->Show(shown);
}

void YoutubePlayerInput::StartAutoDisableController() {
    StopAutoDisableController();
    hiding_ = After(3, [this] {
        if (IsPlay()) ShowOverlay(false);
    });
}

void YoutubePlayerInput::StopAutoDisableController() { CancelCall(std::exchange(hiding_, 0)); }

void YoutubePlayerInput::OnTap(bool on) {
    if (!IsPlay()) return _tap->SetSilent(!on);
    ShowOverlay(on);
    if (on) StartAutoDisableController();
}

void YoutubePlayerInput::OnPause() {
    Film().Pause();
    ShowPaused(true);
}

void YoutubePlayerInput::OnPlay() {
    Player().Continue();
    _btnPlay->Hide();
    _btnPause->Show();
    StartAutoDisableController();
}

// The film waits while its bar is moved.
void YoutubePlayerInput::OnHeld(bool held) {
    StopAutoDisableController();
    if (held) return Film().Pause();
    if (!IsPlay()) return;
    Film().Play();
    StartAutoDisableController();
}

void YoutubePlayerInput::OnFullScreen(bool on) { Player().OnFullScreen(on); }

void YoutubePlayerInput::OnOther(int step) {
    StopAutoDisableController();
    Player().OtherWanted.Raise(step);
}

// --- Volume

void YoutubePlayerInput::OnVolume(double volume) {
    Film().SetVolume(float(volume));
    if (volume > 0) currentVolume = volume;
    ShowVolume();
    if (IsPlay() && _overlay->GetObject().Active()) StartAutoDisableController();
}

void YoutubePlayerInput::OnMute(bool on) { _volume->Set(on ? currentVolume : 0); }

void YoutubePlayerInput::ShowVolume() {
    constexpr double kLoud = 0.7;
    const double volume = _volume->Value();
    _mute->SetSilent(volume > 0);
    _volumeIcon->Set(volume > 0 && volume <= kLoud ? "tv" : "icons", volume > kLoud ? "sound"
                                                                     : volume > 0   ? "sound-low"
                                                                                    : "sound-off");
}

}  // namespace tv
