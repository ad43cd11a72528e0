/*
 * Does the work behind the news screens: it sorts a fresh list, loads single articles, logs clicks
 * and builds the addresses of pictures. What has been seen is kept in the shared NewsManager, so
 * TakeNews does more than sort: it changes that record and the lobby's mark as well.
 */
#include "tv/news/news_service.h"

#include <algorithm>

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/game_ui_manager.h"
#include "engine/content/terms.h"
#include "lobby/home/reddots.h"
#include "net/packets/web/news_seen.h"
#include "net/session/web_requests.h"
#include "platform_sdk/log/ov_log.h"
#include "ui/popup/popup_manager.h"

namespace tv {

packets::List<packets::KRV_NEWS_Info> TakeNews(packets::List<packets::KRV_NEWS_Info> news) {
    packets::NewsManager& seen = packets::NewsManager::Instance();
    packets::List<packets::int32> numbers;
    for (const auto& item : news) numbers.push_back(item.nno);
    for (const packets::int32 number : numbers) seen.AddNewInvenList(number);
    const bool unseen = seen.CheckNewInventList(std::move(numbers));
    // With no lobby, or none that has these marks, only the mark is left out; the news are still
    // recorded and returned.
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby())
        if (const auto dots = lobby->GetObject().GetBelow<lobby::LobbyReddotController>(true))
            dots->SetNewsReddot(unseen);
    // The sort is stable, so news with equal order keep the sequence of the reply: of orders 2, 1,
    // 1 the two ones come first, as they stood.
    std::ranges::stable_sort(news, {}, &packets::KRV_NEWS_Info::order);
    return news;
}

engine::Routine LoadArticle(packets::int32 nno, std::function<void(const Article&)> show) {
    // Lives as long as the routine, so the wait ends on both ways out, with an article or without.
    const ui::WaitGuard wait;
    packets::KRV_NEWS_INFO_REQ request;
    request.newsNo = nno;
    bool came = false;
    // The flag may be captured by reference because the routine, which holds it, is waiting for
    // this request.
    co_await session::SendNewsPacketWebReq(request, [&came, show](const Article& article) {
        came = true;
        show(article);
    });
    if (!came) ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tv_news_failed"));
}

void NoteClick(const char* where, packets::int32 nno) {
    orvane::OVLog::SendGameLog(
        "option", where, orvane::EventLevel::VeryLow,
        {{"user_id", std::to_string(app::AccountManager::Instance()->userNumber)}, {"news_no", nno}});
}

std::string NewsPicture(const std::string& path) {
    // The two parts are joined as they are, so one of them has to bring the slash between them.
    return app::GameConfig::Current().Images(app::ImageStore::news) + path;
}

}  // namespace tv
