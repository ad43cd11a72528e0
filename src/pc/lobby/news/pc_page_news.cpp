/*
 * Switches the lobby's news page between the news list and the videos. What opened the page is
 * read from its parameters one frame after it is shown; opening a tab then leads through the
 * Opened event to ChangePanel, which refreshes the chosen panel.
 */
#include "app/config/game_config.h"
#include "app/sound/sound_manager.h"
#include "app/web_page.h"
#include "pc/lobby/news/news_list.h"
#include "pc/lobby/news/page_tv.h"
#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/page_tabs.h"

namespace pc {

// News and videos.
class PCPage_News : public BasePage {
public:
    void OnCreated() override { _tabs->Opened.Add(this, &PCPage_News::ChangePanel); }
    // What the page holds is made after it, so it is opened in the next frame.
    void OnShown() override {
        After(
            0, [this] { Show_News_Page(); }, engine::CallClock::Real);
    }
    void OnHidden() override { _tabs->Reset(); }

private:
    // The values are tab positions, and also what the "type" parameter carries: 0 for news, 1 for
    // videos.
    enum PCNEWS_TOGGLE_TYPE { News, TV };

    void Show_News_Page() {
        // The page may have been left again during the frame of waiting.
        if (!IsActive()) return;
        // Without the key the earlier index stays: after a link with news 4, a plain opening
        // refreshes with 4 again. It must be set before the tab opens, because ChangePanel passes
        // it on.
        if (GetParam().IsExistKey("news")) _news_index = GetParam().GetInt("news");
        _tabs->Open(GetParam().GetInt("type"));
    }
    void ChangePanel(int tab) {
        if (tab == TV)
            _page_tv->OnPage();
        else
            _newslist->RefreshNewsByIndex(_news_index);
    }
    void OnClickNewsHistory() {
        app::SoundManager::Instance()->PlaySound(0);
        app::OpenWebPage(app::GameConfig::Current().beforenewsURL);
    }

    engine::Ref<PageTabs> _tabs;
    engine::Ref<newslist> _newslist;
    engine::Ref<Page_TV> _page_tv;
    int32 _news_index = -1;  // what a link has named last
    EXPOSE(PCPage_News, _tabs, _newslist, _page_tv, OnClickNewsHistory)
};

static const PageClass<PCPage_News> news_page(E_PCLOBBY_TYPE::NEWSTV);

}  // namespace pc
