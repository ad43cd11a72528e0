/*
 * Declares the ranking page of a single table, which keeps the last ranking received and builds
 * its rows from it.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "tournament/details/single_table/single_table_page.h"

namespace tournament {

// The players of a single table by rank, with their stacks or prizes.
class SNG_EntriesPanel : public SingleTablePage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    // Ends what Req_info started with StartRanking. Game() must still name the same game here,
    // which is why the base class closes the page before changing it.
    void Req_End() override { Game().EndRanking(); }
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Widget> group_noEntry, group_Entrielist;
    packets::List<packets::P_MTT_InGame_Rank_Change> _detail_ranking;
    EXPOSE(SNG_EntriesPanel, _looplist_Main, group_noEntry, group_Entrielist)
};
using SNGPopupRankingTap = SNG_EntriesPanel;

}  // namespace tournament
