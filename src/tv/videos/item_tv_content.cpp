/*
 * Fills one row of a video list and passes its clicks on: one opens the video through the list, by
 * index, the other opens its link as a web page.
 */
#include "tv/videos/item_tv_content.h"

#include "app/web_page.h"
#include "tv/model/reply_service.h"
#include "tv/model/video_links.h"

namespace tv {

void ItemTVContent::Set(int index, VideoList::Info record, VideoList& list) {
    index_ = index;
    record_ = std::move(record);
    list_ = &list;
    // Hidden first, in case the row showed another video's numbers before.
    _community->GetObject().SetActive(false);
    if (list.ShowsNumbers(record_->vno)) SetCommunity();
    _title->Set(ShortTitle(record_->title));
    // Cleared before the early return, so that a link without an id doesn't keep an earlier
    // picture.
    _imageLoader->Clear();
    const std::string id = VideoIdOf(record_->link);
    if (id.empty()) return;
    _imageLoader->Set(ThumbnailOf(id),
                      [this](const engine::Sprite& picture) { _imageLoader->Set(WithoutBars(picture)); });
}

void ItemTVContent::SetCommunity() {
    _community->GetObject().SetActive(true);
    // The callback has its own copies of kind and number, whatever record the row holds later.
    _community->Show(Counts(record_), [kind = list_->Kind(), vno = record_->vno] {
        VideoReports::Instance()->LikeVideo(kind, vno);
    });
}

void ItemTVContent::OnClickOpen() {
    if (list_) list_->Open(index_);
}

void ItemTVContent::OnClickPlay() {
    VideoReports::Instance()->Watched(list_->Kind());
    app::OpenWebPage(record_->link);
}

}  // namespace tv
