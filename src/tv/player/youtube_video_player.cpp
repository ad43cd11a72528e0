/*
 * Takes a video from its link to a running film: details if they are missing, then the stream's
 * address, then opening, a seek to the remembered place, and the picture. These steps answer
 * later, so their callbacks carry the attempt they belong to; ClosePlayer and Fail count it up,
 * and late answers fall away. The state tells how far the film has come, while the pause is kept
 * apart from it, so the player can pause before anything shows. OnFrame copies the picture to both
 * screens, follows the time and gives up on a film that stands still.
 */
#include "tv/player/youtube_video_player.h"

#include "app/game_ui_manager.h"
#include "app/sound/sound_manager.h"
#include "app/web_page.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "lobby/home/lobby_entry.h"
#include "tv/model/video_links.h"
#include "tv/parts/back_key.h"

namespace tv {
namespace {

// Not at a table, where a film may end too: its page goes for the player's turn.
void PlayLobbyMusic() {
    const auto screens = app::GameUIManager::Instance();
    const auto lobby = screens ? screens->GetLobby() : nullptr;
    if (lobby && lobby->GetObject().Active()) lobby::LobbyEntry::PlayLobbyMusic();
}

// Servers choose the ids: in front of each stands what keeps it apart from our own keys.
std::string PlaceKey(const std::string& id) { return "video_" + id; }

}  // namespace

void KRVTVFullScreen::OnShown() {
    engine::Platform<engine::Screen>().Turn(engine::Screen::Orientation::Landscape);
}
void KRVTVFullScreen::OnHidden() {
    engine::Platform<engine::Screen>().Turn(engine::Screen::Orientation::Portrait);
}

void YoutubeVideoPlayer::OnCreated() {
    _fullScreen->GetObject().SetActive(false);
    _fullScreen->GetObject().Get<BackKey>()->Pressed.Add(this, [this] { OnFullScreen(false); });
}

// --- Starting

void YoutubeVideoPlayer::PlayVideo(const std::string& link, const std::string& title,
                                   const YoutubeVideoInfo& details, bool has_others) {
    // Comes first, while details_ still names the old video, under whose id its place is stored.
    ClosePlayer();
    link_ = link;
    title_ = title;
    details_ = details;
    has_others_ = has_others;
    state_ = State::Loading;
    paused_ = false;
    still_for_ = 0;
    _goFailed->Hide();
    _goLoading->SetActive(true);
    _loadingImage->GetObject().SetActive(true);
    const std::string id = VideoIdOf(link);
    if (id.empty())
        _loadingImage->Clear();
    else
        _loadingImage->Set(ThumbnailOf(id), [this](const engine::Sprite& picture) {
            _loadingImage->Set(WithoutBars(picture));
        });
    ShowDetails();
    // A caller that hands over a video must hand over its client too, since FindStream uses both
    // without a check.
    details_.video ? FindStream() : FindDetails();
}

void YoutubeVideoPlayer::ShowDetails() {
    const std::shared_ptr<const Video>& video = details_.video;
    _videoTitle->Set(video ? video->title : title_);
    _goDetails->Show(video != nullptr);
    if (!video) return;
    _views->SetNumber(video->views);
    const auto uploaded = engine::ReadWallTime(video->uploaded);
    _uploaded->Set(uploaded ? engine::DateText(*uploaded, "yyyy.M.d") : "");
    // Known before the film opens, so the bar already stands where it will go on.
    videoTime = engine::StoredPreferences().GetFraction(PlaceKey(video->id));
    videoLength = video->seconds;
}

void YoutubeVideoPlayer::FindDetails() {
    const std::string id = VideoIdOf(link_);
    if (id.empty()) return Fail("the link names no video");
    details_.youtubeClient = std::make_shared<VideoClient>();
    details_.youtubeClient->Find(id, ForThisVideo([this](const std::shared_ptr<const Video>& video) {
                                     if (!video) return Fail("nobody knows this video");
                                     details_.video = video;
                                     ShowDetails();
                                     FindStream();
                                 }));
}

void YoutubeVideoPlayer::FindStream() {
    details_.youtubeClient->FindStream(
        details_.video->id, ForThisVideo([this](const std::string& address) {
            if (address.empty())
                return Fail("No supported streams in youtube video '" + details_.video->id + "'");
            Open(address);
        }));
}

void YoutubeVideoPlayer::Open(const std::string& address) {
    Film().Open(address, {.prepared = ForThisVideo([this] { OnPrepared(); }),
                          .seek_done = ForThisVideo([this] { OnSeekDone(); }),
                          .ended = ForThisVideo([this] { OnEnded(); }),
                          .failed = ForThisVideo([this](const std::string& error) { Fail(error); })});
    Film().Play();
}

void YoutubeVideoPlayer::OnPrepared() {
    // The lobby's music plays on while the film loads. ClosePlayer brings it back if the lobby is
    // active.
    app::SoundManager::Instance()->StopBgm();
    const double place = engine::StoredPreferences().GetFraction(PlaceKey(details_.video->id));
    // With 42 stored, the film pauses, seeks to 42 and is shown by OnSeekDone; with 0 it is shown
    // at once.
    state_ = place > 0 ? State::Resuming : State::Open;
    if (state_ == State::Resuming) {
        Film().Pause();
        return Film().Seek(place);
    }
    ShowFilm();
}

void YoutubeVideoPlayer::OnSeekDone() {
    seeking = false;
    // A seek from the bar ends here. Only the one that resumes still has a film to uncover.
    if (state_ != State::Resuming) return;
    state_ = State::Open;
    ShowFilm();
}

// Meanwhile the player may have paused it.
void YoutubeVideoPlayer::ShowFilm() {
    paused_ ? Film().Pause() : Film().Play();
    _loadingImage->GetObject().SetActive(false);
    _goLoading->SetActive(false);
}

// --- While it plays

void YoutubeVideoPlayer::OnFrame() {
    if (state_ == State::Closed || state_ == State::Failed) return;
    if (!GetObject().InSight()) WaitForPlayer();
    if (const engine::Sprite frame = Film().Frame(); !frame.Empty()) {
        _screen->Set(frame);
        _fullScreen->_screen->Set(frame);
    }
    FollowFilm();
    WatchForStall();
}

void YoutubeVideoPlayer::FollowFilm() {
    // During a seek videoTime holds the place asked for, and the film's own time would throw the
    // bar back.
    if (state_ != State::Open || seeking || !Film().Playing()) return;
    videoTime = Film().Time();
    // Until the film knows its length, the one from the details stays.
    if (Film().Length() > 0) videoLength = Film().Length();
}

void YoutubeVideoPlayer::WatchForStall() {
    constexpr double kPatience = 10;  // for all that it takes until the film shows, and for each stop
    // The exchange stores the present time and hands back the one from the last frame, so they
    // differ when the film has gone on.
    const bool moves = std::exchange(last_time_, Film().Time()) != Film().Time();
    // Before the film is open all time counts as standing, even if the player has paused.
    // Afterwards only a film that claims to play without moving does, so a pause sets the sum back
    // to 0.
    const bool stands = state_ != State::Open || (Film().Playing() && !moves);
    still_for_ = stands ? still_for_ + engine::World::Get().clock.RealStep() : 0;
    if (still_for_ > kPatience) Fail("the video stands still");
}

void YoutubeVideoPlayer::OnEnded() {
    constexpr double kNearTheEnd = 3;
    // Of 100 seconds, an end at 96 is a failure and one at 97 a real end.
    if (Film().Time() < Film().Length() - kNearTheEnd) return Fail("the film breaks off");
    // An ended film counts as paused, so the controls stay and offer to play it, and Continue
    // starts it over.
    paused_ = true;
    videoTime = videoLength = Film().Length();
}

void YoutubeVideoPlayer::Pause() {
    paused_ = true;
    Film().Pause();
}

// A table that needs him has come over it. The film would go on unseen, and the screen lie on its side.
void YoutubeVideoPlayer::WaitForPlayer() {
    if (IsFullScreen()) OnFullScreen(false);
    if (IsPlay()) Pause();
}

void YoutubeVideoPlayer::Continue() {
    // Hiding the page has closed the film, so playing means loading it again, from the place
    // stored then.
    if (state_ == State::Closed) return Retry();
    constexpr double kAtTheEnd = 1;  // the last picture comes a little before the film's length
    if (Film().CanSeek() && Film().Time() > Film().Length() - kAtTheEnd) Film().Seek(0);
    paused_ = false;
    Film().Play();
}

void YoutubeVideoPlayer::SeekTo(double part) {
    if (!Film().CanSeek()) return;
    seeking = true;
    // Set at once, or the bar would spring back until the seek is done. A part of 0.25 in 200
    // seconds is 50.
    videoTime = videoLength * part;
    Film().Seek(videoTime);
}

void YoutubeVideoPlayer::Hold(bool held) {
    // paused_ stays untouched, so a film that was paused before the bar was taken stays paused
    // after it.
    if (held)
        Film().Pause();
    else if (!paused_)
        Film().Play();
}

// Its page was away for a while.
void YoutubeVideoPlayer::OnShown() {
    if (link_.empty()) return;
    _loadingImage->GetObject().SetActive(true);
    // OnHidden has cleared the film, so the controls must offer play, which leads through Continue
    // to Retry. PlayVideo sets this back itself.
    paused_ = true;
}

// The film would go on unseen, and be heard.
void YoutubeVideoPlayer::OnSuspended() {
    if (state_ == State::Open && Film().Playing()) Pause();
}

void YoutubeVideoPlayer::OnFullScreen(bool isOn) {
    // The controls that go store the volume, which the others then read.
    if (!isOn) _fullScreen->GetObject().SetActive(false);
    _input->GetObject().SetActive(!isOn);
    _fullScreen->GetObject().SetActive(isOn);
    (isOn ? _fullScreen->_input : _input)->ShowForAMoment();
}

// --- The end

void YoutubeVideoPlayer::ClosePlayer() {
    // Hiding the page closes the film, and so does the next PlayVideo. The second time nothing may
    // be stored, nor the music started again.
    if (state_ == State::Closed) return;
    // Has to come before Clear, while the film still has its time.
    if (state_ == State::Open && Film().Playing()) RememberPlace();
    ++attempt_;  // whatever is under way comes for nobody
    state_ = State::Closed;
    Film().Clear();
    videoTime = videoLength = 0;
    seeking = false;
    PlayLobbyMusic();
    _screen->Clear();
    if (_fullScreen) _fullScreen->_screen->Clear();
}

void YoutubeVideoPlayer::RememberPlace() {
    if (details_.video) engine::StoredPreferences().SetFraction(PlaceKey(details_.video->id), Film().Time());
}

// Another try goes on where the film was.
void YoutubeVideoPlayer::Fail(const std::string& error) {
    engine::LogWarning("Video: {}", error);
    // While loading or resuming, the film hasn't reached its place yet, and its time would
    // overwrite the stored one.
    if (state_ == State::Open) RememberPlace();
    ++attempt_;
    state_ = State::Failed;
    Film().Clear();
    // The full screen covers the page, where the failure is shown.
    if (IsFullScreen()) OnFullScreen(false);
    _goLoading->SetActive(false);
    _goFailed->Show();
}

void YoutubeVideoPlayer::Retry() {
    // Copies, since PlayVideo takes references and writes to these same members. Details found by
    // an earlier try go along, so this one starts with the stream.
    PlayVideo(std::string(link_), std::string(title_), YoutubeVideoInfo(details_), has_others_);
}
void YoutubeVideoPlayer::OpenPage() { app::OpenWebPage(link_); }

}  // namespace tv
