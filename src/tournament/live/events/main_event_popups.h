// Two popups about one event of a league.
#pragma once

#include "tournament/live/events/live_parts.h"
#include "tournament/live/events/satellite_tab.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// The pane reports a wish for satellites through its SatellitesWanted event, which OnCreated
// answers.
class LiveMainEventInfo : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    engine::Ref<MainEventPane> _pane;
    EXPOSE(LiveMainEventInfo, _pane)
};

// This popup only supplies the title and the tags; the tab subscribes and unsubscribes by itself
// as it is shown and hidden.
class MainEventSatellitePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _textTitle;
    engine::Ref<LiveEvent_SatelliteTab> _satelliteTab;
    EXPOSE(MainEventSatellitePopup, _textTitle, _satelliteTab)
};

}  // namespace tournament
