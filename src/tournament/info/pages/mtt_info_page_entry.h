/*
 * Declares the ranking page, which joins a list view to a windowed store of entrants. The store
 * calls AskFor when it needs rows, and the page hands it the rows that pushes bring.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "lobby/model/windowed_list.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/pages/info_page.h"

namespace tournament {

// The entrants by rank, with their stacks or prizes.
class MTT_InfoPage_Entry : public InfoPage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    void Req_End() override;
    // Goes through the window and not through Req_info, so the groups on show aren't hidden first.
    void Resume() override { rankinglists.AskAgain(); }
    void AskFor(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Widget> group_noEntry, group_Entrielist, group_stacks, _goAbnormally,
        obj_bountyHeadLine;
    engine::Ref<engine::Text> _textTotal, _textLargest, _textAverage, _textSmallest;

    // The lambda keeps a bare pointer to this page, so the window has to stay a member and end
    // with it.
    lobby::WindowedList<packets::P_MTT_InGame_Rank_Change> rankinglists{
        *this, {.size = 60, .step = 15, .rest = 0.5}, [this](int start, int end) { AskFor(start, end); }};
    // Big blind of the latest push, by which stacks are worded.
    int64 currentBigBlind = 0;
    EXPOSE(MTT_InfoPage_Entry, _looplist_Main, group_noEntry, group_Entrielist, group_stacks, _goAbnormally,
           obj_bountyHeadLine, _textTotal, _textLargest, _textAverage, _textSmallest)
};

}  // namespace tournament
