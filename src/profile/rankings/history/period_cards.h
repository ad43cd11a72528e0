#pragma once

#include "engine/core/routine.h"
#include "engine/ui/surface.h"
#include "net/packets/web/rankings.h"
#include "profile/rankings/standings/selectable_card.h"
#include "ui/widgets/portraits/player_portrait.h"
#include "ui/widgets/portraits/pub_portrait.h"

namespace rankings {

// A finished period of a ranking with its best three, who are players or venues. It opens the final
// standings.
class PeriodCard : public SelectableCard {
public:
    using Period = packets::HISTORYLIST_Info;
    using Finishers = packets::List<packets::HISTORYUSER_Info>;

    // `dtype` is 1 for a week, 2 for a month, else 0. With `choose` the card is one of a list in which one is
    // selected.
    void Set(const Period& info, const Finishers& best, int dtype, std::function<void()> choose = {},
             bool selected = false);

private:
    bool IsOfVenues() const { return !_venues.empty(); }
    void ShowKind();
    void ShowDates();
    void ShowBest(const Finishers& best);
    void OnClickNextBtn();
    void OnClickProfileBtn(int place);

    engine::Ref<engine::Surface> _ground, _kindLabel;
    engine::Ref<engine::Text> _title, _channel, _rank, _date, _year, _kind;
    engine::Ref<engine::Image> _art;
    // By place.
    std::vector<engine::Ref<engine::Object>> _places;
    std::vector<engine::Ref<ui::PlayerPortrait>> _players;
    std::vector<engine::Ref<ui::PubPortrait>> _venues;
    std::vector<engine::Ref<engine::Image>> _badges;
    bool pc = false;

    Period info;
    int dtype_ = 0;
    packets::int64 _user_no[3]{};
    engine::RoutineSlot mCorKRV_RANKING_DETAIL_HISTORYLIST_REQ;
    EXPOSE(PeriodCard, _ground, _kindLabel, _title, _channel, _rank, _date, _year, _kind, _art, _places,
           _players, _venues, _badges, pc, OnClickNextBtn, OnClickProfileBtn)
};

}  // namespace rankings
