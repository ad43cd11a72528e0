/*
 * Fills two popups from the parameters they were opened with before handing over to the base
 * ShowPopup.
 */
#include "tournament/live/events/main_event_popups.h"

#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<LiveMainEventInfo> main_event_info_row(ui::PopupType::LiveEventInfo);
static const ui::PopupClass<MainEventSatellitePopup> main_event_satellite_row(
    ui::PopupType::LiveEvent_Satellite);

void LiveMainEventInfo::OnCreated() {
    InstantiatePopup::OnCreated();
    // Hooked up at creation and not in ShowPopup, so that showing the popup again adds no second
    // handler.
    _pane->SatellitesWanted.Add(
        this, [](const std::string& tag, const std::string&) { ui::ShowTournamentListPopup(tag, false, 0); });
}

bool LiveMainEventInfo::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    _pane->Show(bag.GetInt("eventNo"), bag.GetString("title"), bag.GetString("period"), bag.GetString("tag"),
                bag.GetInt("state"));
    return InstantiatePopup::ShowPopup();
}

bool MainEventSatellitePopup::ShowPopup() {
    _textTitle->Set(GetParam().GetString("title"));
    // A hidden tab just stores the tags and subscribes once shown; a visible one restarts with
    // them.
    _satelliteTab->SetTagListNo(GetParam().GetString("tag"));
    return InstantiatePopup::ShowPopup();
}

}  // namespace tournament
