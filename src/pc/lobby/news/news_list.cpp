/*
 * Shows a list of headlines with the selected article beside it. A refresh requests the list, the
 * reply replaces the rows and selects one, and the selection loads the article. List and article
 * load in slots of their own, so choosing another headline restarts only the article.
 */
#include "pc/lobby/news/news_list.h"

#include "app/sound/sound_manager.h"
#include "net/session/web_requests.h"

namespace pc {

void ItemNews_pc::Set(const packets::KRV_NEWS_Info& info, bool isSelect, std::function<void()> click) {
    nno_ = info.nno;
    _clickEvent = std::move(click);
    _title->Set(info.title);
    _summary->Set(info.summary);
    _when->ShowInList(info);
    _button->SetStyle(isSelect ? "pc-row-selected" : "pc-row");
}

void ItemNews_pc::OnClickItem() {
    app::SoundManager::Instance()->PlaySound(37);
    tv::NoteClick("news_click_pc", nno_);
    // Called without a check, so Set must have given the row its callback before it can be
    // clicked.
    _clickEvent();
}

void newslist::OnCreated() {
    _list->View().Init(0, this, &newslist::OnGetItemByIndex);
    // The event carries no news number, so the load looks for the one last asked for.
    _list->PageWanted.Add(this, [this] { loading_.Restart(*this, Load(wanted_)); });
    _detailPanel->GetObject().SetActive(false);
}

void newslist::RefreshNewsByIndex(int32 newsnum) {
    wanted_ = newsnum;
    // Headlines already on hand stay in view until the reply replaces them.
    if (newsInfoList.empty()) _list->Restart();
    loading_.Restart(*this, Load(newsnum));
}

engine::Routine newslist::Load(int32 newsnum) {
    bool arrived = false;
    co_await session::SendNewsPacketWebReq(packets::KRV_NEWS_LIST_REQ(),
                                           [&](const packets::KRV_NEWS_RES& reply) {
                                               arrived = true;
                                               newsInfoList = tv::TakeNews(reply.list);
                                               _list->ShowRows(newsInfoList.size(), false);
                                               // GetIndex gives -1 for an unknown number, which
                                               // becomes the first row. With news 12, 15 and 20,
                                               // asking for 15 selects row 1, and asking for 99
                                               // selects row 0.
                                               if (!newsInfoList.empty())
                                                   ShowNewsInfo(std::max(GetIndex(newsnum), 0));
                                           });
    // The callback sets the flag only when a reply comes; an empty list is still a reply and isn't
    // shown as a failure.
    if (!arrived) _list->ShowFailure();
}

int newslist::GetIndex(int32 news) const {
    const auto found = std::ranges::find(newsInfoList, news, &packets::KRV_NEWS_Info::nno);
    return found == newsInfoList.end() ? -1 : int(found - newsInfoList.begin());
}

void newslist::ShowNewsInfo(int index) {
    // Set before the rows are refreshed, since each row compares its index with it to be marked.
    // The index must lie within the list.
    _isCheckNews = index;
    // Hidden until the new article is there, so the previous one never stands beside the wrong
    // headline.
    _detailPanel->GetObject().SetActive(false);
    _list->View().RefreshShown();
    article_.Restart(*this,
                     tv::LoadArticle(newsInfoList[size_t(index)].nno, [this](const tv::Article& article) {
                         _detailPanel->GetObject().SetActive(true);
                         _detailPanel->SetNewsInfo(article);
                     }));
}

engine::Ref<engine::Object> newslist::OnGetItemByIndex(engine::ListView& list, int index) {
    // In a list of three, indices 0 to 2 give a row; others give an empty reference.
    if (index < 0 || index >= std::ssize(newsInfoList)) return {};
    const auto row = list.NewRow("ItemNews_pc");
    row->SetName("news_" + std::to_string(index));
    row->Get<ItemNews_pc>()->Set(newsInfoList[size_t(index)], index == _isCheckNews,
                                 [this, index] { ShowNewsInfo(index); });
    return row;
}

}  // namespace pc
