/*
 * Fills a ticket's row and keeps its remaining time up to date. SetItemInfo stores the ticket and
 * calls Tick, which picks the text for the end date or starts the countdown routine. The buttons
 * pass the ticket's number or serial to the open box.
 */
#include "tournament/tickets/ticket_row.h"

#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "tournament/model/currencies.h"
#include "tournament/tickets/ticket_box_popup.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

void gridItem_TicketBox::SetItemInfo(const packets::P_Ticket_List_V2& info) {
    _info = info;
    const bool live = info._ticket_buyin == int(TournamentTicketBoxPopup::E_PANEL_TYPE::LiveEvent);
    _goNormal->SetActive(!live);
    _goTicketCount->SetActive(!live);
    _goLive->SetActive(live);
    _goLiveEventButton->SetActive(live);
    _textTicketName->Set(info._ticket_name);
    _textCount->Set(fmt::format("x {}", info._ticket_cnt));
    using enum packets::_e_currency;
    _imageTicket->Set(
        CurrencyOf(info._currency == poker_chip || info._currency == poker_chip_ticket).TicketIcon());
    Tick();
}

void gridItem_TicketBox::Tick() {
    // The row may have been given another ticket, and the former countdown would go on writing
    // over its text.
    mCorDoUpdateTime.Stop();
    if (_info._end_date.empty()) return _textExpireTime->SetTerm("clubgame_unlimited");
    _textExpireTime->Clear();
    // A date that can't be read starts no countdown and leaves the text blank.
    if (const auto end = engine::ReadDate(_info._end_date))
        mCorDoUpdateTime.Restart(*this, DoUpdateTime(*end));
}

engine::Routine gridItem_TicketBox::DoUpdateTime(engine::UtcTime end) {
    // The rest is worked out from the clock at each step, so late steps don't add up. An end that
    // has already passed skips the loop and shows the expired text at once.
    for (; app::GetCurrentUTCTime() <= end; co_await engine::Seconds(0.1))
        _textExpireTime->Set(app::TimeLeftText((end - app::GetCurrentUTCTime()).count()));
    _textExpireTime->SetTerm("common_expired");
}

void gridItem_TicketBox::OnClickEnterButton() {
    if (const auto box = ui::PopupManager::Instance()->Find<TournamentTicketBoxPopup>())
        box->ClickChannel(_info._ticket_buyin, _info._ticket_no);
}

void gridItem_TicketBox::OnClickTicketInfoButton() {
    if (const auto box = ui::PopupManager::Instance()->Find<TournamentTicketBoxPopup>())
        box->ShowTicketInfo(_info._ticket_serial);
}

}  // namespace tournament
