/*
 * Declares the live event popup, its three pages and the row for a league. The popup decides which
 * page is visible, while the pages hold their own data and ask for it when shown. A league row
 * reaches the popup through the objects above it and not through a stored pointer.
 */
#pragma once

#include "engine/ui/toggle.h"
#include "tournament/live/events/live_parts.h"
#include "tournament/live/events/satellite_tab.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// A league, by its banner.
class Item_LiveEventGroup : public engine::Component {
public:
    void UpdateInfo(const packets::_s_live_event_info& info);

private:
    void OnClickGroupItem();

    engine::Ref<engine::Text> _textTitle;
    engine::Ref<Item_LiveEventInfoImage> _imageGroupBack;
    // Kept from the last UpdateInfo so that a click can tell the popup which league this row
    // shows.
    int group_ = 0;
    EXPOSE(Item_LiveEventGroup, _textTitle, _imageGroupBack, OnClickGroupItem)
};

// Each of the three pages asks anew when it is shown. This one has the leagues.
class Panel_LiveEventGroup : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override { Ask(); }

private:
    void Ask();
    void OnGroups(const studio::QNVariant& bag);

    engine::Ref<engine::ListView> _mLoopListView;
    engine::Ref<ui::ListStatus> _status;
    // Rows are built from this by index, so it must be replaced before the row count changes.
    packets::List<packets::_s_live_event_info> _eventlist;
    EXPOSE(Panel_LiveEventGroup, _mLoopListView, _status)
};

// The events of one league.
class Panel_LiveEventMain : public engine::Component {
public:
    void UpdateInfo(int groupNo);

    void OnCreated() override;
    void OnShown() override { Ask(); }

private:
    void Ask();
    void Take(std::vector<LiveEventMainInfo> events);

    engine::Ref<engine::ListView> _mLoopListView;
    engine::Ref<ui::ListStatus> _status;
    std::vector<LiveEventMainInfo> _mainEventlist;
    // Outlives hiding the page, so going back from an event asks for the same league again.
    int _groupNo = 0;
    engine::RoutineSlot mCorDoGetMainEventList;
    EXPOSE(Panel_LiveEventMain, _mLoopListView, _status)
};

// One event: its description, or its satellites.
class Panel_LiveEventInfo : public engine::Component {
public:
    void UpdateInfo(int groupNo, std::string_view tag);
    void OnClickInfo() { ShowTab(false); }
    void OnClickList() { ShowTab(true); }

private:
    // Exactly one of the two tabs is switched on; hiding the satellite tab also ends its
    // subscription.
    void ShowTab(bool satellites);

    engine::Ref<LiveEvent_InfoTab> _infoTab;
    engine::Ref<LiveEvent_SatelliteTab> _satelliteTab;
    engine::Ref<engine::Toggle> _toggleInfoTab;
    EXPOSE(Panel_LiveEventInfo, _infoTab, _satelliteTab, _toggleInfoTab, OnClickInfo, OnClickList)
};

// Live events from a table or the older lobby: leagues, then a league's events, then one event.
class TournamentLiveEventPopup : public ui::InstantiatePopup {
public:
    // The values are indexes into the array in ShowPage, and going back subtracts one, so their
    // order matters. Unknown means no page.
    enum class E_PAGE_TYPE { Unknown = -1, LiveEvent_Group, LiveEvent_Main, LiveEvent_Info, MAX };

    bool ShowPopup() override;
    void ShowEventMain(int group_no);
    void ShowEventInfo(int groupNo, std::string tag);  // the number is an event's
    void OnClickBack();

private:
    void ShowPage(E_PAGE_TYPE page);
    void OnClickTooltip() { _goToolTip->SetActive(!_goToolTip->Active()); }
    void OnClickInformaiton();

    engine::Ref<Panel_LiveEventGroup> _liveEventGroup;
    engine::Ref<Panel_LiveEventMain> _liveEventMain;
    engine::Ref<Panel_LiveEventInfo> _liveEventInfo;
    engine::Ref<engine::Object> _goToolTip, _btnLeaguePage;
    // ShowEventMain and ShowEventInfo pass Unknown to ShowPage first and then store the real page
    // here, so that going back still works.
    E_PAGE_TYPE _pageType = E_PAGE_TYPE::Unknown;
    std::string _url;
    EXPOSE(TournamentLiveEventPopup, _liveEventGroup, _liveEventMain, _liveEventInfo, _goToolTip,
           _btnLeaguePage, OnClickBack, OnClickTooltip, OnClickInformaiton)
};

}  // namespace tournament
