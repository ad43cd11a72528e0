/*
 * Registers a sample of the article popup with a long title and twelve paragraphs, so that it can
 * be looked at without a request to the service.
 */
#include "tv/news/news_service.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_sample.h"

namespace tv {

static const ui::PopupSample article_sample("NewsInfoPopup", [] {
    Article article;
    article.p_type = 1;
    // Shown as running, since 2 is Running in NewsWhen.
    article.p_status = 2;
    article.p_date = "2026-01-05~2026-02-01";
    article.title =
        "Harbour Festival: three days of live poker by the sea, with a main event for 400 players";
    for (int paragraph = 0; paragraph < 12; ++paragraph)
        article.content +=
            "Tickets that you won online are valid at the entrance. Players who come by train find "
            "the hall five minutes from the station.\n\n";
    // The type of the live events, within the range for which HasButton shows a button.
    article.button_type = 4;
    article.button_text = "To the live events";
    ui::ShowNewsInfoPopup(std::make_shared<const Article>(article));
});

}  // namespace tv
