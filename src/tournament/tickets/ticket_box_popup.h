/*
 * Declares a popup with a tab for each kind of ticket, a detail panel and a view of a ticket's
 * serial. The rows look up the open popup and call ClickChannel or ShowTicketInfo on it, while the
 * tab handlers lead to ShowTab.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "tournament/tickets/ticket_box_detail_panel.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

// The player's tickets by their kind, and behind each the tournaments that it pays for.
class TournamentTicketBoxPopup : public ui::InstantiatePopup {
public:
    // Normal, Satellite and LiveEvent are 0, 1 and 2 and are compared with numbers from the
    // server, so their order must not change.
    enum class E_PANEL_TYPE { Unknown = -1, Normal, Satellite, LiveEvent, MAX };  // as _ticket_buyin

    bool ShowPopup() override;
    void ShowTicketInfo(std::string_view serial);
    // `buyIntype` is a value of E_PANEL_TYPE as a number.
    void ClickChannel(int buyIntype, int32_t ticketNo);
    // ShowPopup calls this too, so it must work when no detail is open.
    void CloseDetail();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnClickNormal() { ShowTab(E_PANEL_TYPE::Normal); }
    void OnClickSatellite() { ShowTab(E_PANEL_TYPE::Satellite); }
    void OnClickLiveEvent() { ShowTab(E_PANEL_TYPE::LiveEvent); }
    void OnClickCloseTicketInfo() { _goTicketInfo->SetActive(false); }
    void ShowTab(E_PANEL_TYPE tab);
    void Ask();
    void OnTickets(const studio::QNVariant& bag);
    void Redraw();
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<engine::Object> _goPanel, _goTicketInfo, _goNoTicketText;
    engine::Ref<ui::ListStatus> _status;
    engine::Ref<engine::Toggle> _goSelectNormal;
    engine::Ref<engine::Text> _textTicketSerial;
    // Takes turns with _goPanel: ClickChannel and CloseDetail hide the one and show the other.
    engine::Ref<TournamentTicketBoxDetailPanel> _detailPanel;

    // The first is the whole last reply, the second its part for the current tab, rebuilt by each
    // Redraw.
    packets::List<packets::P_Ticket_List_V2> _ticket_list, shown_;
    E_PANEL_TYPE _panelType = E_PANEL_TYPE::Unknown;
    EXPOSE(TournamentTicketBoxPopup, _scroll, _goPanel, _goTicketInfo, _goNoTicketText, _status,
           _goSelectNormal, _textTicketSerial, _detailPanel, OnClickNormal, OnClickSatellite,
           OnClickLiveEvent, OnClickCloseTicketInfo, CloseDetail)
};

}  // namespace tournament
