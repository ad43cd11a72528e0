#pragma once

#include <deque>

#include "engine/lists/list_view.h"
#include "engine/ui/toggle.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/web/event_history.h"
#include "studio/variant.h"
#include "tournament/live/events/live_parts.h"

namespace tournament {

struct LeagueItemData {
    packets::_s_live_event_info _eventInfo;
    bool _isExpand = false;
    std::optional<std::vector<LiveEventMainInfo>> _mainEventlist;  // once they have come
    bool failed_ = false;                                          // to load them
    engine::RoutineSlot mCorDoGetMainEventList;
};

// Stands in place of a league's events that couldn't be loaded.
class LeagueFailure : public engine::Component {
public:
    void SetRetry(std::function<void()> retry) { retry_ = std::move(retry); }

private:
    void OnClickRetry() {
        if (const auto retry = retry_) retry();
    }

    std::function<void()> retry_;
    EXPOSE(LeagueFailure, OnClickRetry)
};

// A league's own row. Its events are the rows that follow it.
class Item_League : public engine::Component {
public:
    void SetItemData(const LeagueItemData& leagueItemData, std::function<void()> toggle);

private:
    void OnExpandBtnClicked() {
        if (const auto toggle = toggle_) toggle();
    }

    engine::Ref<Item_LiveEventInfoImage> _img_logo;
    engine::Ref<engine::Text> _text_name, _text_period, _text_memo;
    engine::Ref<engine::Image> _img_arrow;
    std::function<void()> toggle_;
    EXPOSE(Item_League, _img_logo, _text_name, _text_period, _text_memo, _img_arrow, OnExpandBtnClicked)
};

// A league that is over.
class Item_LeaguesHistory : public engine::Component {
public:
    void SetItemData(const packets::EVENTHISTORY_GROUPLIST& groupitem, std::function<void()> open);

private:
    void OnClickOpen() {
        if (const auto open = open_) open();
    }

    engine::Ref<Item_LiveEventInfoImage> _img_logo;
    engine::Ref<engine::Text> _text_name, _text_period, _text_price, _text_entry, _text_eventcnt;
    std::function<void()> open_;
    EXPOSE(Item_LeaguesHistory, _img_logo, _text_name, _text_period, _text_price, _text_entry, _text_eventcnt,
           OnClickOpen)
};

// The running leagues with their events, and on a second tab the past ones. The phone's popup and the PC
// lobby's page each have one.
class LeagueBrowser : public engine::Component {
public:
    void Open();  // on its first tab
    void OnClickEvent();
    void OnClickHistory();
    void ShowEvents(size_t league, std::vector<LiveEventMainInfo> events);

    // With a listener, events are selected instead of opened, and so is the first of a league that unfolds.
    engine::Event<const LiveEventMainInfo&> EventSelected;
    engine::Event<const packets::KRV_EVENTHISTORY_LIST_RES&, const std::string& /*title*/> HistoryOpened;

    void OnCreated() override;

private:
    enum class EVENT_TOGGLE_TYPE { Event, History };
    static constexpr int kHead = -1, kNoEvents = -2, kFailure = -3;
    struct Line {
        size_t league;
        int event;  // its place in the league, or one of those above
    };

    void ChangePanel(EVENT_TOGGLE_TYPE type);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    void Toggle(size_t league);
    engine::Routine Load(size_t league);
    void Select(LiveEventMainInfo event);
    void Redraw();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    engine::Ref<engine::Object> OnGetHistotyItemByIndex(engine::ListView& list, int index);
    engine::Routine OpenHistory(packets::EVENTHISTORY_GROUPLIST group);

    engine::Ref<engine::Toggle> _toggleEvents;
    std::vector<engine::Ref<engine::Object>> _toggle_Obj;
    engine::Ref<engine::ListView> _listView_league, _listView_history;
    engine::Ref<ui::ListStatus> _goEmptyEvent, _goEmptyhistory;

    EVENT_TOGGLE_TYPE _nowToggleType{};
    std::deque<LeagueItemData> _eventlist;
    std::vector<Line> lines_;
    std::optional<int> selected_;  // an event's number
    packets::List<packets::EVENTHISTORY_GROUPLIST> _group_list;
    engine::RoutineSlot mCorHistoryGroupList;
    EXPOSE(LeagueBrowser, _toggleEvents, _toggle_Obj, _listView_league, _listView_history, _goEmptyEvent,
           _goEmptyhistory, OnClickEvent, OnClickHistory)
};

}  // namespace tournament
