/*
 * Connects the league browser with the panes that show what is picked in it. OnCreated wires the
 * events once, and each showing hides the panes and opens the browser afresh a frame later.
 */
#include "pc/lobby/live/pc_page_event.h"

#include "engine/content/terms.h"

namespace pc {

static const PageClass<PCPage_Event> event_page(E_PCLOBBY_TYPE::LIVEEVENT);

void PCPage_Event::OnCreated() {
    using engine::Terms;
    _browser->EventSelected.Add(this, [this](const tournament::LiveEventMainInfo& event) {
        const tournament::LiveEventLanguageInfo texts = event.Texts();
        _pc_livemainEventInfo->Show(event._liveEventNo, texts._title, texts._period, event._tag,
                                    event._state);
    });
    _browser->HistoryOpened.Add(
        this, [this](const packets::KRV_EVENTHISTORY_LIST_RES& reply, const std::string& title) {
            // The popup gets a pointer to the browser's reply, which this page neither copies nor
            // owns.
            _history_subPopup->UpdateInfo(&reply, title + " " + Terms::Text("common_history"));
        });
    _pc_livemainEventInfo->SatellitesWanted.Add(this, [this](const std::string& tag,
                                                             const std::string& title) {
        _Mttsub_popup->UpdateInfo(tag, CurrencyType::COIN, false, title + " " + Terms::Text("krv_scheul"));
    });
}

// The browser below the page is set up after this call, so it is opened in the next frame.
void PCPage_Event::OnShown() {
    // Panes left open on an earlier visit are hidden before the browser opens.
    _Mttsub_popup->GetObject().SetActive(false);
    _history_subPopup->GetObject().SetActive(false);
    _pc_livemainEventInfo->GetObject().SetActive(false);
    After(
        0, [this] { Show_Event_Page(); }, engine::CallClock::Real);
}

void PCPage_Event::Show_Event_Page() {
    // The page may have been hidden between the showing and this call; then the browser stays
    // unopened.
    if (IsActive()) _browser->Open();
}

}  // namespace pc
