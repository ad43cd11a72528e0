/*
 * Checks a typed word, sends the deletion of a ticket and shows how it went. Update_infos sets the
 * ticket and opens the input part, OnClickConfirm checks and sends, and the reply leads to
 * OnDeleted or OnUnanswered. Both reach the detail popup and the ticket list through InboxPages,
 * so that these follow the outcome.
 */
#include "social/inbox/tickets/ticket_input_code.h"

#include "app/text/term.h"
#include "commands/boxes.h"
#include "net/session/ask_in_turn.h"
#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/tickets/inbox_page_ticket_box.h"
#include "social/inbox/tickets/ticket_detail_popup.h"
#include "ui/popup/popup_manager.h"

namespace social {

void TicketPage_InputCode::OnCreated() {
    engine::Terms::Changed().Add(this, &TicketPage_InputCode::ShowTexts);
}

// Runs on opening and again when the terms change, so it builds the texts from the stored
// serial_no, which Update_infos must set first.
void TicketPage_InputCode::ShowTexts() {
    _textQuestion->Set(app::FillTerm("storagebox_clubgame_question", serial_no));
    _textWord->Set(
        app::FillTerm("storagebox_clubgame_type", engine::Terms::Text("storagebox_clubgame_ticketdelete")));
    _textDone->Set(app::FillTerm("storagebox_clubgame_ticketgone", serial_no));
}

void TicketPage_InputCode::Update_infos(int32_t number, const std::string& serialNo) {
    ticketNo = number;
    serial_no = serialNo;
    ShowTexts();
    _input->Set("");
    _goInput->SetActive(true);
    _goDone->SetActive(false);
    _goError->SetActive(false);
    GetObject().SetActive(true);
}

void TicketPage_InputCode::OnClickConfirm() {
    const std::string& typed = _input->Get();
    // The word may stand anywhere in the text: if it were "delete", "please delete" would pass and
    // "Delete" would not. The whole text is sent as del_memo.
    if (typed.find(engine::Terms::Text("storagebox_clubgame_ticketdelete")) == typed.npos)
        return ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_common_wronginput"), 2,
                                                            app::Toast::Icon::Fail);
    _goError->SetActive(false);
    packets::P_Ticket_Del_REQ request;
    request.ticket_no = ticketNo;
    request.del_memo = typed;
    request.serial_num = serial_no;
    const auto on_reply = [this](const packets::P_Ticket_Del_RES* reply) {
        // A null reply means that no answer came. A refusal is a reply too, and OnDeleted tells it
        // by errCd.
        reply ? OnDeleted(*reply) : OnUnanswered();
    };
    deleting_.Restart(*this, session::AskInTurn(request, on_reply, {.acts = true}));
}

// The ticket may be gone. The list knows.
void TicketPage_InputCode::OnUnanswered() {
    OnClickClose();
    commands::TellTerm("ticket_unsure");
    const auto inbox = GetObject().GetAbove<InboxPages>();
    if (!inbox) return;
    if (const auto detail = inbox->Get<TicketPage_DetailInfoPopup>()) detail->DisablePopup();
    if (const auto box = inbox->Get<InBoxPage_TicketBox>()) box->Refresh();
}

void TicketPage_InputCode::OnDeleted(const packets::P_Ticket_Del_RES& reply) {
    // After a refusal the input part stays open for another try, and the detail popup and the list
    // are left as they were.
    if (!Succeeded(reply.errCd)) return _goError->SetActive(true);
    _goInput->SetActive(false);
    _goDone->SetActive(true);
    const auto inbox = GetObject().GetAbove<InboxPages>();
    if (!inbox) return;
    if (const auto detail = inbox->Get<TicketPage_DetailInfoPopup>()) detail->UpdateState_Delete();
    if (const auto box = inbox->Get<InBoxPage_TicketBox>()) box->Refresh();
}

}  // namespace social
