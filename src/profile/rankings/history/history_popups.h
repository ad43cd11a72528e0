#pragma once

#include "profile/rankings/history/history_standings.h"
#include "profile/rankings/history/rank_history_list.h"

namespace rankings {

// The finished periods of one ranking.
class RankHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _title;
    engine::Ref<RankHistoryList> _history;
    EXPOSE(RankHistoryPopup, _title, _history)
};

// The same of the rankings of venues, by the week or the month.
class PlaceHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _title;
    engine::Ref<RankHistoryList> _history;
    EXPOSE(PlaceHistoryPopup, _title, _history)
};

// How one period ended.
class RankHistoryInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<HistoryStandings> _standings;
    EXPOSE(RankHistoryInfoPopup, _standings)
};

}  // namespace rankings
