// The phone's popups about a league that is over: its tournaments, and one of them.
#pragma once

#include "engine/lists/swipe_pager.h"
#include "tournament/live/history/history_pages.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

// The tournament record is held by value in _listinfo, so a row doesn't depend on how long the
// record given to Set_Info lives.
class Item_LiveEventHistoryList : public engine::Component {
public:
    // Prize and winner may be null.
    void Set_Info(const packets::EVENTHISTORY_TOURLIST& listinfo_,
                  const packets::EVENTHISTORY_PRIZELIST* prizeinfo_,
                  const packets::EVENTHISTORY_USERLIST* userinfo_);
    void OnClickInformation();

private:
    // The winner may be missing here too, since Set_Info accepts a null user record. The second
    // tournament in the sample for this list has neither prize nor winner.
    void Set_Result(const packets::EVENTHISTORY_USERLIST* winner);

    engine::Ref<Item_LiveEventInfoImage> _img_customBG;
    engine::Ref<engine::Text> _text_title, _text_player_count, _text_buyin_value, _text_totalPrize_value,
        _text_EndDate, _textNickname, _text_EndDay;
    engine::Ref<engine::Image> _img_prizeticket_icon;
    engine::Ref<engine::Object> _obj_ResultRoot;
    engine::Ref<ui::PlayerPortrait> _playerPortrate_WinnerPic;
    packets::EVENTHISTORY_TOURLIST _listinfo;
    int64_t prize_ = 0;
    EXPOSE(Item_LiveEventHistoryList, _img_customBG, _text_title, _text_player_count, _text_buyin_value,
           _text_totalPrize_value, _text_EndDate, _textNickname, _text_EndDay, _img_prizeticket_icon,
           _obj_ResultRoot, _playerPortrate_WinnerPic, OnClickInformation)
};

class LiveEvent_ListHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void CheckFillter(bool isOn);  // on: only those that the player was in

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::Text> _title;
    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<ui::ListStatus> _empty;
    // Shared with whoever opened the popup and const, so narrowing the list can't remove anything
    // from it.
    std::shared_ptr<const packets::KRV_EVENTHISTORY_LIST_RES> HistoryList;
    // Holds copies of its records, apart from the reply, so it can be emptied and refilled without
    // touching HistoryList.
    packets::List<packets::EVENTHISTORY_TOURLIST> HistoryFiller_List;
    bool only_own_ = false;
    EXPOSE(LiveEvent_ListHistoryPopup, _title, _loopListView, _empty, CheckFillter)
};

class LiveEvent_InfoHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    // Read from the popup's parameters at each call and not kept in a member, so "tno" has to be
    // among the parameters before anyone asks.
    int32_t TournamentID() const { return GetParam().GetInt("tno"); }
    void OnCreated() override;

private:
    engine::Ref<engine::Text> _text_tournament_no_value, _text_tournament_title_value;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    // Held as plain objects. A page's own component, such as EventHistory_InfoPage_Info, has to be
    // looked up below the popup.
    std::vector<engine::Ref<engine::Object>> _pages;
    EXPOSE(LiveEvent_InfoHistoryPopup, _text_tournament_no_value, _text_tournament_title_value,
           _screenSwipe_Main, _pages)
};

}  // namespace tournament
