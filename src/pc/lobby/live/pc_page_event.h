#pragma once

#include "lobby/older/history/history_lists.h"
#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/tournaments/mtt_sub_popup.h"
#include "tournament/live/events/league_browser.h"

namespace pc {

// The leagues on the left, the selected event on the right. Satellites and a past league cover the page.
class PCPage_Event : public BasePage {
public:
    void Show_Event_Page();
    engine::Ref<tournament::MainEventPane> Get_LiveInfo() const { return _pc_livemainEventInfo; }

    void OnCreated() override;
    void OnShown() override;

private:
    engine::Ref<tournament::LeagueBrowser> _browser;
    engine::Ref<tournament::MainEventPane> _pc_livemainEventInfo;
    engine::Ref<MTT_SubPopup> _Mttsub_popup;
    engine::Ref<lobby::MTT_History_SubPopup> _history_subPopup;
    EXPOSE(PCPage_Event, _browser, _pc_livemainEventInfo, _Mttsub_popup, _history_subPopup)
};

}  // namespace pc
