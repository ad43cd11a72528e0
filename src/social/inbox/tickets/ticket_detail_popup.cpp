/*
 * Shows a ticket's details, with its drawn form or the event's own picture, and offers what can
 * still be done with it. Show keeps both packets first, because the buttons, the picture and the
 * click handlers read them later. The handlers pass the ticket on to the InboxPages above and do
 * nothing if there is none. UpdateState_Delete redraws the open popup as used, without new data.
 */
#include "social/inbox/tickets/ticket_detail_popup.h"

#include "app/config/game_config.h"
#include "app/text/server_time.h"
#include "platform_sdk/services/web_load_texture_manager.h"
#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/tickets/ticket_look.h"

namespace social {
namespace {

// No end date means no limit, so nothing has passed. A date that can't be read counts as passed,
// which keeps _btn_UseOnline hidden.
bool HasPassed(const std::string& end_date) {
    if (end_date.empty()) return false;
    const auto end = engine::ReadDate(end_date);
    return !end || *end < app::GetCurrentUTCTime();
}

}  // namespace

void TicketPage_DetailInfoPopup::Show(const packets::P_MTT_Ticket_Detail_RES& detail,
                                      const packets::P_Ticket_List_V2& ticket) {
    _curInfo = detail;
    _listInfo = ticket;
    for (const auto& title : {_textTicketTitle, _textPictureTitle}) title->Set(detail.title_name);
    _textTicketDate->Set(TicketEndText(ticket._end_date));
    _textSerial->Set(detail.serial_no);
    _textContents->Set(detail.contents);
    _textEndDate->Set(TicketEndText(ticket._end_date));
    ShowButtons(detail.is_ticket_use);
    _bClosePopup = false;
    GetObject().SetActive(true);
    ShowPopup();
    LoadPicture();
}

void TicketPage_DetailInfoPopup::UpdateState_Delete() { ShowButtons(true); }

// A ticket can be handed in after its time too: the people at the door decide.
void TicketPage_DetailInfoPopup::ShowButtons(bool used) {
    _ticket->SetStyle(TicketStyle(used ? kUsedTicket : _listInfo._ticket_color));
    _btn_UseOnline->SetActive(!used && !HasPassed(_listInfo._end_date));
    _btn_Confirm->SetActive(!used);
    _btn_exprie->SetActive(used);
}

void TicketPage_DetailInfoPopup::LoadPicture() {
    load_ = {};
    const auto show_picture = [this](bool shown) {
        _picture->Show(shown);
        _textPictureTitle->Show(shown);
        _ticket->Show(!shown);
    };
    // The drawn ticket stands in until a picture arrives, and stays if ticket_name is empty or the
    // picture is.
    show_picture(false);
    if (_curInfo.ticket_name.empty()) return;
    const auto show = [=, this](const engine::Sprite& picture, const std::string& key) {
        // A picture may arrive after Show was called for another ticket, so its key must still
        // match the current ticket_name.
        if (picture.Empty() || key != _curInfo.ticket_name) return;
        _picture->Set(picture);
        show_picture(true);
    };
    load_ = orvane::WebLoadTextureManager::Instance()->LoadTextrueByKey(
        _curInfo.ticket_name, app::GameConfig::Current().Images(app::ImageStore::liveEventTicket), show);
}

void TicketPage_DetailInfoPopup::OnClickUseOnline() {
    if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->Open_UseAblePopup.Raise(_listInfo);
}

void TicketPage_DetailInfoPopup::OnClickConfirm() {
    if (const auto inbox = GetObject().GetAbove<InboxPages>())
        inbox->Open_inputCodePanel(_curInfo.serial_no, _curInfo.ticket_no);
}

}  // namespace social
