#pragma once

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "net/packets/web/rankings.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// The finished periods of a ranking, each with its best players; or of the venues', with the best venues. Its
// cards are made from the layouts "ItemRankHistory" and "ItemPlaceHistory".
class RankHistoryList : public engine::Component {
public:
    using Period = packets::HISTORYLIST_Info;
    using Finishers = packets::List<packets::HISTORYUSER_Info>;
    static constexpr int kEvents = 3, kVenues = 99;  // kinds of rankings

    // With the kind of ranking, weekly (1) or monthly (2), and the channel.
    void Show(int type, int dtype, int ctype);
    void ShowEvents() { Show(kEvents, 0, 0); }
    void ShowVenues(int dtype) { Show(kVenues, dtype, 0); }
    void ShowPeriods(const packets::KRV_RANKING_HISTORYLIST_RES& reply);  // also for samples

    // With a listener the cards are selected instead of opened, and so is the first one. Null without any.
    engine::Event<const Period*> PeriodSelected;

    void OnCreated() override;

private:
    void Ask();
    void Select(size_t index);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _periods;
    int _rank_type = 0, _rank_dtype = 0, _rank_ctype = 0;
    packets::List<Period> HistoryList;
    Finishers History_RankInfoList;  // of all periods, mixed
    size_t isCheck_PubRanking = 0;   // the selected card
    engine::RoutineSlot mCorKRV_RANKING_HISTORYLIST_REQ;
    EXPOSE(RankHistoryList, _periods)
};

}  // namespace rankings
