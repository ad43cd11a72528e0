#pragma once

#include <functional>
#include <string>

#include "engine/core/component.h"
#include "net/packets/web/news.h"

namespace tv {

using Article = packets::KRV_NEWS_INFO_RES;

// In the order of the list. All of them count as seen from now on, and the lobby's mark follows.
packets::List<packets::KRV_NEWS_Info> TakeNews(packets::List<packets::KRV_NEWS_Info> news);

// Opens an article that a player pressed on: the overlay shows until it is there, or has failed.
engine::Routine LoadArticle(packets::int32 nno, std::function<void(const Article&)> show);
// For the log: "news_click_m" and its kin.
void NoteClick(const char* where, packets::int32 nno);

std::string NewsPicture(const std::string& path);  // its address

}  // namespace tv
