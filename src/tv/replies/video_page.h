#pragma once

#include "tv/player/youtube_video_player.h"
#include "tv/replies/reply_page.h"
#include "tv/videos/video_list.h"
#include "ui/popup/base_popup.h"

namespace tv {

class ItemTVContent;

// One video, which plays above its replies. From here the player goes on through the list that it was in.
// The player belongs on the same object.
class VideoPage : public engine::Component {
public:
    // Without a list it is a tutorial.
    void Show(const VideoList::Contents& contents, VideoKind kind, engine::Ref<VideoList> list);
    void PlayNextContents() { PlayOther(1); }
    void PlayPreContents() { PlayOther(-1); }
    bool CanNext() const { return list_ && list_->TvInfoListCount() > 1; }

    void OnCreated() override;

private:
    void PlayOther(int step);
    engine::Routine FindOther(int step);

    engine::Ref<ReplyPage> _replies;
    engine::Ref<VideoList> list_;
    VideoKind kind_ = VideoKind::Tv;
    int index = -1;
    int32 vno_ = 0;
    engine::RoutineSlot finding_;
    EXPOSE(VideoPage, _replies)
};

class KrvTvPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<VideoPage> _page;
    EXPOSE(KrvTvPopup, _page)
};

// The same in the PC's lobby, over the list.
class KrvTvPanel : public engine::Component {
public:
    void Show(const VideoList::Contents& contents, VideoList& list);
    void OpenPanel() { GetObject().SetActive(true); }
    void ClosePanel() { GetObject().SetActive(false); }

private:
    engine::Ref<VideoPage> _page;
    EXPOSE(KrvTvPanel, _page, ClosePanel)
};

// Where the PC's lobby has its videos.
class KRVTV : public engine::Component {
public:
    void OpenTVPanel() { _panel->OpenPanel(); }
    void CloseTVPanel() { _panel->ClosePanel(); }
    engine::Ref<KrvTvPanel> Panel() const { return _panel; }

private:
    engine::Ref<KrvTvPanel> _panel;
    EXPOSE(KRVTV, _panel, OpenTVPanel, CloseTVPanel)
};

class FinalTVReplyPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<ReplyPage> _replies;
    EXPOSE(FinalTVReplyPopup, _replies)
};

}  // namespace tv
