#pragma once

#include "engine/ui/toggle.h"
#include "handhistory/lobby/game_rows.h"
#include "handhistory/lobby/hand_history_list_popup.h"
#include "handhistory/model/day_search.h"
#include "ui/widgets/parts/back_key.h"
#include "ui/widgets/parts/paged_list.h"

namespace handhistory {

// The games of one day and one kind: all that the phone's popup and the PC's page have in common.
class GameBrowser : public engine::Component {
public:
    enum class E_TAB_TYPE { ALL, NLH, PLO, MTT, AOF, SpinAndGo, SNG };

    // Goes to the day on which the player last played, with all kinds.
    void Open();
    // For samples: shows these in place of the server's.
    void ShowSample(const packets::P_Game_History_Depth_1_RES& games);

    void OnCreated() override;
    void OnHidden() override;
    void OnLateFrame() override;

private:
    void OnLastPlayTime(const packets::P_User_Last_PlayTime_RES* reply);
    void SetDay(engine::LocalTime day);
    void OnClickDate(int index);
    void ShowDateUI();
    void HideDateUI();

    void SetTab(E_TAB_TYPE tab);
    void MarkTab(E_TAB_TYPE tab);
    void OnSwipe(const engine::Gesture& gesture);

    void ResetHandHistoryList();
    void AddHandHistoryList();
    void OnGames(const packets::P_Game_History_Depth_1_RES* reply);
    void AwaitReply(std::function<void()> give_up);
    bool EndWait();  // false where no reply was awaited

    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    engine::Ref<engine::Object> OnGetDateByIndex(engine::ListView& list, int index);

    std::vector<engine::Ref<engine::Toggle>> _togglelist;  // by tab
    engine::Ref<ui::PagedList> _games;
    engine::Ref<engine::ListView> _loopListView_Date;
    engine::Ref<engine::Text> _textDate;
    engine::Ref<engine::Widget> _goDate;
    engine::Ref<HandHistoryListPopup> _listPopup;
    std::string row_ = "Item_HandHistory";
    int _count = 10;  // games a page
    bool swipes_ = true;

    E_TAB_TYPE _tabType = E_TAB_TYPE::ALL;
    engine::LocalTime day_;
    std::vector<engine::LocalTime> _listDate;  // the oldest first
    DaySearch search_;
    engine::CallId wait_ = 0;
    ui::BackKey back_key_;  // taken while the list of days is open
    EXPOSE(GameBrowser, _togglelist, _games, _loopListView_Date, _textDate, _goDate, _listPopup, row_, _count,
           swipes_, ShowDateUI, HideDateUI)
};

}  // namespace handhistory
