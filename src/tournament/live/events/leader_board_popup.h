/*
 * Declares a popup for a leader board and the component for one standing, which the popup also
 * holds once as the player's own fixed row. A derived popup can override Ask to get its board
 * elsewhere and Show to treat the result differently. The help, prize and end-of-event panels are
 * separate objects that the click handlers switch on and off without touching the board's data.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "tournament/live/events/live_parts.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// One player's standing, in any leader board.
class gridItem_LeaderBoardListItem : public engine::Component {
public:
    // `isMyRank`: it is the player's fixed row, which keeps its colours.
    void Set(const LeaderBoardInfo& info, bool isMyRank);

private:
    void SetCurrency(int currency, const std::string& value);

    engine::Ref<engine::Text> _textRank, _textNick, _textPoint, _textGold;
    engine::Ref<engine::Image> _imageFlag, _imageIcon;
    EXPOSE(gridItem_LeaderBoardListItem, _textRank, _textNick, _textPoint, _textGold, _imageFlag, _imageIcon)
};

class TournamentLeaderBoardPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    virtual void Show(LeaderBoard board);
    void OnCreated() override;

protected:
    // The board is handed over through `done`, not returned, because the caller can't have it
    // until the routine has waited for the reply.
    virtual engine::Routine Ask(std::function<void(LeaderBoard)> done);

private:
    void Fetch();
    void OnClickQuestionBtn() { _goHelp->SetActive(true); }
    void OnClickHelpClose() { _goHelp->SetActive(false); }
    void OnClickPrize() { _goPrizeTips->SetActive(true); }
    void OnClickPrizeClose() { _goPrizeTips->SetActive(false); }
    void OnClickEventEnd() { _goEndOfEvent->SetActive(false); }

    engine::Ref<engine::ListView> _mLoopListView;
    engine::Ref<engine::Object> _goEndOfEvent, _goHelp, _goPrizeTips;
    engine::Ref<engine::Text> _textPreiod, _textDataText;
    // Held by the popup itself, so it is filled apart from the rows of the list view.
    engine::Ref<gridItem_LeaderBoardListItem> _myLeaderBoardInfo;
    engine::Ref<ui::ListStatus> _status;
    std::vector<LeaderBoardInfo> _lbList;
    engine::RoutineSlot mCorDoGetLeaderBoardList;
    EXPOSE(TournamentLeaderBoardPopup, _mLoopListView, _goEndOfEvent, _goHelp, _goPrizeTips, _textPreiod,
           _textDataText, _myLeaderBoardInfo, _status, OnClickQuestionBtn, OnClickHelpClose, OnClickPrize,
           OnClickPrizeClose, OnClickEventEnd)
};

}  // namespace tournament
