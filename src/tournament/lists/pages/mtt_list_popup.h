#pragma once

#include "engine/lists/swipe_pager.h"
#include "tournament/lists/pages/mtt_list_page.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// The phone's tournaments: the open ones, the player's own and the results, under one filter. It loads the
// page that is shown again each minute.
class MTT_ListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

    void UpdateList();         // goes to the open ones
    void UpdateCurrentPage();  // loads it again, and the player's tickets, in half a second
    void RefreshList();        // the open ones, if they are shown, in a second and a half
    MTT_ListPage& CurrentPage() const;

    void OnCreated() override;
    void OnShown() override;

private:
    void OnAfter_OpenAnimationPlayComlete() override;
    MTT_ListPage& PageAt(int page) const;
    void FollowLink(const studio::QNVariant& link);
    void OnPageStarted(int page);
    void OnPageEnded(int page);
    engine::Routine UpdateEachMinute();
    engine::Routine Reload();
    engine::Routine RefreshOpenOnes();

    engine::Ref<MTT_Filter> _filter;
    engine::Ref<lobby::CurrencyTypeSelector> _selector;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<engine::Object> tournamentTabs;  // the pager's
    engine::Ref<MTT_ListPage_Normal> _page_normal;
    engine::Ref<MTT_ListPage> _page_My, _page_Result;

    bool onBuyinAble = false;
    bool isFirst = true;
    int prvIndex = -1;  // the page that was opened last
    engine::RoutineSlot timer_, reload_, refresh_;
    EXPOSE(MTT_ListPopup, _filter, _selector, _screenSwipe_Main, tournamentTabs, _page_normal, _page_My,
           _page_Result)
};

}  // namespace tournament
