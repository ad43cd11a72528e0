#pragma once

#include "engine/platform/video.h"
#include "tv/model/video_client.h"
#include "tv/player/youtube_player_input.h"
#include "ui/widgets/pictures/web_image_loader.h"

namespace tv {

inline engine::Video& Film() { return engine::Platform<engine::Video>(); }

// The whole screen for a film, which a phone is turned for.
class KRVTVFullScreen : public engine::Component {
public:
    void OnShown() override;
    void OnHidden() override;

    engine::Ref<engine::Image> _screen;
    engine::Ref<YoutubePlayerInput> _input;
    EXPOSE(KRVTVFullScreen, _screen, _input)
};

// Plays one video inside its page, from where the player left it. Belongs on the page's own object, since its
// full screen covers the page. How the film stands is kept here; both sets of controls ask for it.
class YoutubeVideoPlayer : public engine::Component {
public:
    // `link` is the video's page, `title` what our own service calls it. Until the film comes, its thumbnail
    // shows. If it doesn't come, or stops coming, the player says so and offers another try and the page.
    void PlayVideo(const std::string& link, const std::string& title, const YoutubeVideoInfo& details,
                   bool has_others);
    // Remembers the place, if the film is playing.
    void ClosePlayer();

    // --- For the controls
    bool IsPlay() const { return !paused_; }
    bool HasOthers() const { return has_others_; }
    // In seconds. While the film is still on its way there, the place that it was sent to.
    double VideoTime() const { return videoTime; }
    double VideoLength() const { return videoLength; }
    void Pause();
    // After a pause; at the end from the start again.
    void Continue();
    void SeekTo(double part);
    // The film waits while its bar is moved.
    void Hold(bool held);
    void OnFullScreen(bool isOn);

    engine::Event<int> OtherWanted;  // the previous (-1) or next (1) video

    void OnCreated() override;
    void OnFrame() override;
    void OnShown() override;
    void OnHidden() override { ClosePlayer(); }
    void OnSuspended() override;

private:
    bool IsFullScreen() const { return _fullScreen->GetObject().Active(); }
    void ShowDetails();
    void FindDetails();
    void FindStream();
    void Open(const std::string& address);
    void OnPrepared();
    void ShowFilm();
    void OnSeekDone();
    void OnEnded();
    void RememberPlace();
    void Fail(const std::string& error);
    void FollowFilm();
    void WatchForStall();
    void WaitForPlayer();
    void Retry();
    void OpenPage();
    // Does nothing any more once another video was started, or the player is gone.
    template <class Call>
    auto ForThisVideo(Call call) {
        return [self = engine::Ref(this), attempt = attempt_, call](const auto&... values) {
            if (self && self->attempt_ == attempt) call(values...);
        };
    }

    engine::Ref<engine::Text> _videoTitle, _views, _uploaded;
    engine::Ref<ui::WebImageLoader> _loadingImage;
    engine::Ref<engine::Image> _screen;
    engine::Ref<engine::Widget> _goDetails, _goFailed;
    engine::Ref<engine::Object> _goLoading;
    engine::Ref<YoutubePlayerInput> _input;
    engine::Ref<KRVTVFullScreen> _fullScreen;

    std::string link_, title_;
    YoutubeVideoInfo details_;
    bool has_others_ = false;
    int attempt_ = 0;
    enum class State { Closed, Loading, Resuming, Open, Failed } state_ = State::Closed;
    bool paused_ = false;  // by the player, or since its page was away
    double videoTime = 0, videoLength = 0;
    bool seeking = false;                   // until the film has got to `videoTime`
    double last_time_ = 0, still_for_ = 0;  // of the film; seconds since it last went on
    EXPOSE(YoutubeVideoPlayer, _videoTitle, _views, _uploaded, _loadingImage, _screen, _goDetails, _goLoading,
           _goFailed, _input, _fullScreen, Retry, OpenPage)
};

}  // namespace tv
