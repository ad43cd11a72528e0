#pragma once

#include "tournament/live/events/league_browser.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// The phone lobby's page of live events.
class LiveEventPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    void OnClickBack();

    engine::Ref<LeagueBrowser> _browser;
    EXPOSE(LiveEventPopup, _browser, OnClickBack)
};

}  // namespace tournament
