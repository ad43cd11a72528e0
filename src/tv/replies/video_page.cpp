/*
 * Shows one video above its replies, and opens that page from a popup or a panel; a final table
 * gets its replies alone. A step to another video asks the list for the neighbour, waits for the
 * answer and goes through the same Show as the first one, so index, video number, replies and
 * player move on together. Likes and replies made here go back to the list, which then shows
 * numbers in that video's row.
 */
#include "tv/replies/video_page.h"

#include "tv/videos/item_tv_content.h"
#include "tv/videos/krv_tv_list.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tv {

static const ui::PopupClass<KrvTvPopup> krv_tv_popup_row(ui::PopupType::KrvTvInfoPopup);
static const ui::PopupClass<FinalTVReplyPopup> final_reply_popup_row(ui::PopupType::FinalTVReplyPopup);

// --- A page

void VideoPage::OnCreated() {
    // vno_ is read when the event comes, so after a step the row of the newer video is refreshed.
    // A tutorial opened without a list has no row to tell.
    _replies->Changed.Add(this, [this] {
        if (list_) list_->ShowNumbers(vno_);
    });
    GetObject().Get<YoutubeVideoPlayer>()->OtherWanted.Add(this, &VideoPage::PlayOther);
}

void VideoPage::Show(const VideoList::Contents& contents, VideoKind kind, engine::Ref<VideoList> list) {
    kind_ = kind;
    list_ = list;
    index = contents.index;
    vno_ = contents.info->vno;
    VideoReports::Instance()->Watched(kind);
    _replies->Show(kind, Counts(contents.info));
    GetObject().Get<YoutubeVideoPlayer>()->PlayVideo(contents.info->link, contents.info->title,
                                                     contents.details, CanNext());
}

void VideoPage::PlayOther(int step) {
    if (list_) finding_.Restart(*this, FindOther(step));
}

engine::Routine VideoPage::FindOther(int step) {
    // Shared, because the callback holds it too and may outlast this routine. The optional tells
    // "no answer yet" from an answer whose info is empty.
    const auto contents = std::make_shared<std::optional<VideoList::Contents>>();
    const auto keep = [contents](const VideoList::Contents& found) { *contents = found; };
    {
        const ui::WaitGuard wait;
        step > 0 ? list_->GetNextContents(index, keep) : list_->GetPreContents(index, keep);
        co_await engine::Until([contents] { return contents->has_value(); });
    }
    // Empty info means there is no other video, and the page stays as it is.
    if ((*contents)->info) Show(**contents, kind_, list_);
}

// --- Where it is shown

bool KrvTvPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    const auto& bag = GetParam();
    const auto list = *bag.GetObject<engine::Ref<KrvTvList>>("list");
    // An empty list makes it a tutorial, and PlayOther then does nothing.
    _page->Show({*bag.GetObject<VideoList::Info>("info"),
                 {*bag.GetObject<std::shared_ptr<VideoClient>>("youtubeClient"),
                  *bag.GetObject<std::shared_ptr<const Video>>("video")},
                 bag.GetInt("index")},
                list ? VideoKind::Tv : VideoKind::Tutorial, list.Get());
    return true;
}

void KrvTvPanel::Show(const VideoList::Contents& contents, VideoList& list) {
    OpenPanel();
    _page->Show(contents, list.Kind(), &list);
}

bool FinalTVReplyPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    _replies->Show(VideoKind::Final,
                   Counts(*GetParam().GetObject<std::shared_ptr<packets::KRVTV_FINAL_Info>>("info")));
    return true;
}

}  // namespace tv
