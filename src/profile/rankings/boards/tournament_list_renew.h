#pragma once

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "net/packets/lobby/ranking/general.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// The rankings of one kind, those that run and those around them.
class Tournament_List_renew : public engine::Component {
public:
    using Board = packets::_s_general_ranking_info;
    using Boards = packets::List<Board>;

    void Show(packets::_e_ranking_rank_type type);
    // Asks again for what is shown, which stays where it is.
    void Refresh_List();
    void ShowBoards(Boards boards);  // also for samples

    // With a listener the cards are selected instead of opened, and so is the first one. Null without any.
    engine::Event<const Board*> BoardSelected;

    static void Sort(Boards& boards, packets::_e_ranking_rank_type type, bool refreshed);

    void OnCreated() override;

private:
    void Ask(bool refresh);
    void Select(size_t index);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _boards;
    packets::_e_ranking_rank_type gametap{};
    Boards rankingInfoList;
    size_t isCheck_PubRanking = 0;  // the selected card
    engine::RoutineSlot loading_;
    EXPOSE(Tournament_List_renew, _boards)
};

}  // namespace rankings
