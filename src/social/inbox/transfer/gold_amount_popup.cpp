/*
 * Turns what is typed into an amount that may be sent, and follows the transfer until it ends.
 * Conditions from the server and the current balance give the terms; the terms cap the field and
 * decide whether the next button works. A derived popup reads Amount and calls Send, and the
 * desk's end event then closes the popup or leaves it open for another try.
 */
#include "social/inbox/transfer/gold_amount_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "social/inbox/transfer/transfer_desk.h"
#include "ui/popup/popup_manager.h"

namespace social {

using packets::_e_currency;
using packets::int64;

void GoldAmountPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _inputGold->Changed.Add(this, [this](const std::string&) { OnValueChange(); });
    lobby::TransferAnswered.Add(this, &GoldAmountPopup::OnConditions);
    lobby::TransferEnded.Add(this, &GoldAmountPopup::OnTransferEnded);
    app::AccountManager::BalancesChanged.Add(this, &GoldAmountPopup::UpdateTerms);
    engine::Terms::Changed().Add(this, &GoldAmountPopup::ShowTexts);
}

bool GoldAmountPopup::ShowPopup() {
    ShowTexts();
    _goNextButton->SetInteractable(false);
    // A usable reply takes effect in OnConditions through the TransferAnswered event. The callback
    // given here handles the cases in which the popup has to close.
    lobby::AskTransferConditions(0, _e_currency::gold, ui::Answer(this, &GoldAmountPopup::OnAnswer));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

// Others ask too. Only the answer to its own question closes it.
void GoldAmountPopup::OnConditions(const lobby::TransferQuestion& question,
                                   const lobby::TransferConditions& reply) {
    // The terms stay as they are while a transfer is under way, since Send converts the amount
    // with them.
    if (question.currency != _e_currency::gold || !reply || WhyClosed(*reply) || sending_) return;
    conditions_ = reply;
    UpdateTerms();
    OnValueChange();
}

void GoldAmountPopup::OnAnswer(const lobby::TransferConditions& reply, bool replied) {
    const char* closed = reply ? WhyClosed(*reply) : nullptr;
    // With a usable reply there is nothing to close for. A popup that is already closed, or
    // waiting for its transfer, is left alone too.
    if (IsClose() || sending_ || (reply && !closed)) return;
    ClosePopup();
    if (!replied) return commands::TellTerm("network_delay_error");
    if (closed) reply->view ? lobby::TellOfMaintenance(*reply) : commands::TellTerm(closed);
}

// Also runs when the balance changes. If the typed amount no longer fits the new terms, amount_
// becomes 0 while the text in the field stays.
void GoldAmountPopup::UpdateTerms() {
    if (conditions_)
        terms_ = TransferTerms::Of(_e_currency::gold, *conditions_,
                                   app::AccountManager::Instance()->GetCurrency(_e_currency::gold));
    ShowTexts();
    UpdateAmount();
}

void GoldAmountPopup::ShowTexts() {
    const int64 gold = app::AccountManager::Instance()->GetCurrency(_e_currency::gold);
    _textMyGold->Set(app::DisplayChipText(gold, app::MoneyType::Gold));
    _textMinMax->Clear();
    _textTodayLeftGold->Clear();
    if (!conditions_) return;
    if (!terms_.MaySend()) return _textMinMax->Set(ObstacleText(terms_, *conditions_));
    const std::string most = app::GetChipsUnit(terms_.most);
    _textMinMax->Set(app::FillTerm("transfer_sendgold_info", app::GetChipsUnit(terms_.least), most));
    _textTodayLeftGold->Set(app::FillTerm("transfer_Amount_left_today", most));
}

// More than is allowed becomes what is allowed; less is still being typed.
void GoldAmountPopup::OnValueChange() {
    // With a most of 500, a typed 800 becomes 500 in the field. UpdateAmount reads the field
    // afterwards and so gets 500.
    if (terms_.MaySend() && _inputGold->Amount().value_or(0) > terms_.most)
        _inputGold->SetSilent(std::to_string(terms_.most));
    UpdateAmount();
}

void GoldAmountPopup::UpdateAmount() {
    const int64 typed = _inputGold->Amount().value_or(0);
    // With a least of 100 and a most of 500, a typed 250 counts as 250, while 50 gives 0 and turns
    // the button off.
    amount_ = terms_.MaySend() && typed >= terms_.least && typed <= terms_.most ? typed : 0;
    _goNextButton->SetInteractable(amount_ > 0);
}

void GoldAmountPopup::Send(int64 receiver, int64 amount) {
    // The desk returns false while it is busy. Or-ing keeps sending_ true after a second press, so
    // the end of the first transfer is still recognised.
    sending_ |= TransferDesk::Instance()->Send(receiver, terms_.Stored(amount), _e_currency::gold);
}

void GoldAmountPopup::OnTransferEnded(const packets::P_Gold_Transfer_RES& reply) {
    // The event is raised for transfers of other senders too; sending_ tells whether this popup
    // waits for one.
    if (!std::exchange(sending_, false)) return;
    // sending_ is already false here, so the popup stays open and ready for another try.
    if (!Succeeded(reply.errCd) && MayTryAgain(reply.errCd)) return;
    if (Succeeded(reply.errCd)) {
        OnSent();
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("transfer_done_title"), 2.5,
                                                     app::Toast::Icon::Check);
    }
    ClosePopup();
}

}  // namespace social
