/*
 * Fills one entry of the news and opens its article on a click. The entry keeps a pointer to the
 * caller's set of unread numbers, which must therefore outlive it. The number is erased only once
 * the article has arrived, so a failed load leaves the mark.
 */
#include "tv/news/item_news.h"

#include "ui/openers/rewards.h"

namespace tv {

void ItemNews::Set(const packets::KRV_NEWS_Info& info, bool isMain, std::set<packets::int32>& unread) {
    nno_ = info.nno;
    _title->Set(info.title);
    _summary->Set(info.summary);
    if (_when) _when->ShowInList(info);
    unread_ = &unread;
    // Sets the mark now, so that an entry filled again doesn't show the old one until the next
    // frame.
    OnFrame();
    const std::string& picture = isMain ? info.top_img : info.img;
    if (_imageLoader && !picture.empty()) _imageLoader->Set(NewsPicture(picture));
}

void ItemNews::OnClickItem() {
    article_.Restart(*this, LoadArticle(nno_, [this](const Article& article) {
        unread_->erase(nno_);
        NoteClick("news_click_m", nno_);
        ui::ShowNewsInfoPopup(std::make_shared<const Article>(article));
    }));
}

}  // namespace tv
