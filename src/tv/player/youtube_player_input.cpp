/*
 * Turns presses on the controls into calls on the player above, and reads back in each frame
 * whether it plays, to choose the buttons. The tap toggle also holds whether the controls are
 * wanted: one delayed call switches it off, and each new reason to show them starts that wait
 * again. Volume goes through the slider, whose handler passes it to the film, so muting only has
 * to move the slider.
 */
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
    // The silent set doesn't reach the handler, so it is called here to give the film the stored
    // volume.
    OnVolume(_volume->Value());
    OnFrame();
}

void YoutubePlayerInput::OnFrame() {
    const bool plays = Player().IsPlay();
    _btnPlay->Show(!plays);
    _btnPause->Show(plays);
    _btnPrev->Show(Player().HasOthers());
    _btnNext->Show(Player().HasOthers());
    _overlay->Show(!plays || _tap->On());
}

void YoutubePlayerInput::Reset() {
    engine::StoredPreferences().SetFraction(kVolumeKey, _volume->Value());
    StopAutoDisableController();
    _tap->SetSilent(false);
}

void YoutubePlayerInput::ShowForAMoment() {
    _tap->SetSilent(true);
    StartAutoDisableController();
}

void YoutubePlayerInput::StartAutoDisableController() {
    StopAutoDisableController();
    hiding_ = After(3, [this] { _tap->SetSilent(false); });
}

void YoutubePlayerInput::StopAutoDisableController() { CancelCall(std::exchange(hiding_, 0)); }

void YoutubePlayerInput::OnTap(bool on) { on ? ShowForAMoment() : StopAutoDisableController(); }

void YoutubePlayerInput::OnPause() { Player().Pause(); }

void YoutubePlayerInput::OnPlay() {
    Player().Continue();
    ShowForAMoment();
}

void YoutubePlayerInput::OnHeld(bool held) {
    Player().Hold(held);
    ShowForAMoment();
    // ShowForAMoment has just started the 3 seconds. While the bar is held they must not run, or
    // it would vanish under the finger; letting go starts them.
    if (held) StopAutoDisableController();
}

void YoutubePlayerInput::OnFullScreen(bool on) { Player().OnFullScreen(on); }

void YoutubePlayerInput::OnOther(int step) {
    Reset();
    Player().OtherWanted.Raise(step);
}

// --- Volume

void YoutubePlayerInput::OnVolume(double volume) {
    Film().SetVolume(float(volume));
    // Muting sets the slider to 0, which must not replace the volume to come back to: muted at
    // 0.4, the film returns to 0.4.
    if (volume > 0) currentVolume = volume;
    ShowVolume();
    if (_tap->On()) StartAutoDisableController();
}

void YoutubePlayerInput::OnMute(bool on) { _volume->Set(on ? currentVolume : 0); }

void YoutubePlayerInput::ShowVolume() {
    constexpr double kLoud = 0.7;
    const double volume = _volume->Value();
    _mute->SetSilent(volume > 0);
    // Exactly 0.7 is still "sound-low" from "tv"; anything above is "sound" and 0 is "sound-off",
    // both from "icons".
    _volumeIcon->Set(volume > 0 && volume <= kLoud ? "tv" : "icons", volume > kLoud ? "sound"
                                                                     : volume > 0   ? "sound-low"
                                                                                    : "sound-off");
}

}  // namespace tv
