/*
 * Loads the news and shows them as banners and as rows. Load waits for the reply, and Show notes
 * what is unread, keeps the sorted news and builds both views from them. All entries share
 * unread_, so reading an article from its banner also takes the mark from its row.
 */
#include "tv/news/news_list.h"

#include "net/packets/web/news_seen.h"
#include "net/session/web_requests.h"

namespace tv {

void NewsListPopup::OnCreated() {
    // The list starts without rows; Show gives it their number once the news are here.
    _list->View().Init(0, this, &NewsListPopup::OnGetItemByIndex);
    _list->PageWanted.Add(this, [this] { loading_.Restart(*this, Load()); });
    _mainBanner->Hide();
}

void NewsListPopup::OnShown() {
    // A list that isn't loading any more keeps its rows, so coming back to it sends no new
    // request.
    if (!_list->IsLoading()) return;
    _list->Restart();
    loading_.Restart(*this, Load());
}

engine::Routine NewsListPopup::Load() {
    bool arrived = false;
    co_await session::SendNewsPacketWebReq(packets::KRV_NEWS_LIST_REQ(), [&](const packets::KRV_NEWS_RES& r) {
        arrived = true;
        Show(r);
    });
    // The callback runs only with a reply. If the flag is still false after the wait, the request
    // has failed.
    if (!arrived) _list->ShowFailure();
}

void NewsListPopup::Show(const packets::KRV_NEWS_RES& reply) {
    // This has to come before TakeNews, after which all of these numbers count as seen and no news
    // would get a mark.
    for (const auto& news : reply.list)
        if (!packets::NewsManager::Instance().IsCotainNews(news.nno)) unread_.insert(news.nno);
    newsInfoList = TakeNews(reply.list);
    ShowBanners();
    _list->ShowRows(newsInfoList.size(), false);
}

void NewsListPopup::ShowBanners() {
    int banners = 0;
    for (const auto& news : newsInfoList) {
        // News without a banner picture appear only in the list; those with one appear in both.
        if (news.top_img.empty()) continue;
        engine::Object& banner = _simpleScroll->Append(*_itemNews);
        banner.SetName("banner_" + std::to_string(banners++));
        banner.Get<ItemNews>()->Set(news, true, unread_);
    }
    _mainBanner->Show(banners > 0);
    // A single banner stands still, as there is no other to move to.
    _simpleScroll->SetTakesInput(banners > 1);
    _simpleScroll->SetAutoAdvance(banners > 1);
}

engine::Ref<engine::Object> NewsListPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(newsInfoList)) return {};
    const auto& news = newsInfoList[size_t(index)];
    // News without a picture use a template of their own.
    const auto row = list.NewRow(news.img.empty() ? "ItemNews_Noimg" : "ItemNews_left");
    row->SetName("news_" + std::to_string(index));
    row->Get<ItemNews>()->Set(news, false, unread_);
    return row;
}

}  // namespace tv
