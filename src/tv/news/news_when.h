#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/core/types.h"

namespace tv {

// When something in the news takes place, and whether it is over. Its date in a list or an article.
class NewsWhen : public engine::Component {
public:
    // A list shows when registration is open in place of the status; an article only where there is no
    // status.
    template <class News>
    void ShowInList(const News& news) {
        ShowStatus(news.p_type, news.p_date, news.p_status);
        ShowRegistDate(news.p_type, news.reg_date);
        // Empty, it would only push the title down.
        GetObject().SetActive(_status->GetObject().Active() || !_date->Get().empty());
    }
    template <class News>
    void ShowInArticle(const News& news) {
        GetObject().SetActive(true);
        if (!ShowStatus(news.p_type, news.p_date, news.p_status)) ShowRegistDate(news.p_type, news.reg_date);
    }

private:
    enum Mark { None, Upcoming, Running, Ended, Registered };
    bool ShowStatus(int type, const std::string& period, int status);
    void ShowRegistDate(int type, const std::string& regDate);
    void SetMark(Mark mark);

    engine::Ref<engine::Text> _date, _mark;
    engine::Ref<engine::Surface> _status;
    bool pc_ = false;
    EXPOSE(NewsWhen, _date, _mark, _status, pc_)
};

}  // namespace tv
