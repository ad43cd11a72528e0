#pragma once

#include "tv/news/news_service.h"

namespace tv {

// Where an article's button leads. False where it has none.
bool HasButton(const Article& article);
void FollowButton(const Article& article);

}  // namespace tv
