#pragma once

#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/page_tabs.h"
#include "profile/rankings/boards/tournament_list_renew.h"
#include "profile/rankings/history/history_standings.h"
#include "profile/rankings/history/rank_history_list.h"
#include "profile/rankings/standings/board_standings.h"
#include "profile/rankings/venues/venue_boards.h"

namespace pc {

// The PC lobby's rankings: on the left those of one kind, or its finished periods, on the right the standings
// of the selected one. Those of venues open over the page.
class PCPage_Ranking : public BasePage {
public:
    enum class PCRANK_TOGGLE_TYPE {
        NONE = -1,
        Lake,
        Event,
        TOURNAMENT,
        RINGGAME,
        PLACE,
        EventHistory,
        Omaha
    };

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    enum Period { kNow, kWeekly, kMonthly };

    void Show_Rank_Page();
    void ChangeTab();
    void ChangePanel();

    engine::Ref<PageTabs> _tabs, _periods;
    engine::Ref<rankings::Tournament_List_renew> _boards;
    engine::Ref<rankings::RankHistoryList> _history, _venueHistory;
    engine::Ref<rankings::BoardStandings> _ranklist_info;
    engine::Ref<rankings::HistoryStandings> _info;
    engine::Ref<rankings::VenueBoards> _venues;
    EXPOSE(PCPage_Ranking, _tabs, _periods, _boards, _history, _venueHistory, _ranklist_info, _info, _venues)
};

}  // namespace pc
