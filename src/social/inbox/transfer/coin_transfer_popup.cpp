/*
 * Leads the player through a transfer: amount and receiver, a last look, the result. ShowPopup
 * starts from conditions handed in as a parameter; together with the balance they become terms_,
 * which bounds the slider, the field and the amount. SetState shows one panel and fills it from
 * those members, so they must be set before it is called. Sending goes through TransferDesk, and
 * the outcome comes back by the TransferEnded event. Other code's questions raise TransferAnswered
 * too, so the handlers check that an answer still concerns this popup.
 */
#include "social/inbox/transfer/coin_transfer_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "engine/draw/styles.h"
#include "engine/ui/ui.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "social/inbox/transfer/transfer_desk.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

using enum packets::_e_currency;
using State = CoinTransferPopup::E_TRANSFER_STATE;
using packets::int64;

const ui::PopupClass<CoinTransferPopup> coin_transfer_row(ui::PopupType::CoinTransferPopup);

std::string NumberOf(int64 amount) { return engine::NumberText(amount, "#,0"); }

// 255 is 2.55 %.
std::string PercentOf(int rate) {
    // Shows no more decimals than needed: 250 gives 2.5 and 300 gives 3.
    return engine::NumberText(double(rate) / 100, rate % 10 ? "#,0.00" : rate % 100 ? "#,0.0" : "#,0");
}

}  // namespace

// --- Life

void CoinTransferPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    lobby::TransferAnswered.Add(this, &CoinTransferPopup::OnAnyConditions);
    lobby::TransferEnded.Add(this, &CoinTransferPopup::OnTransferEnded);
    // Only the amount panel is rewritten when the terms change; the others get their texts when
    // they are entered.
    engine::Terms::Changed().Add(this, [this] {
        if (_state == State::CoinTransfer) ShowGuide();
    });
    app::AccountManager::BalancesChanged.Add(this, &CoinTransferPopup::OnBalance);
    _slider->Changed.Add(this, &CoinTransferPopup::UpdateSlider);
    _input->Changed.Add(this, [this](const std::string&) { UpdateInput(); });
    _input->Ended.Add(this, [this](const std::string&) { UpdateEndInput(); });
}

bool CoinTransferPopup::ShowPopup() {
    const auto* info = GetParam().GetObject<lobby::TransferConditions>("goldTransferInfo");
    // Without conditions there are no terms to show, so the popup doesn't open.
    if (!info || !*info) return false;
    _receiverUserNo = GetParam().GetLong("userno");
    _receiverNickname = GetParam().GetString("nickname");
    _isLobby = _receiverUserNo == 0 && _receiverNickname.empty();

    // Drops a question from an earlier opening, so that its late answer can't replace these
    // conditions.
    asked_.reset();
    UpdateGoldTransferInfo(gold, *info);
    return InstantiatePopup::ShowPopup();
}

void CoinTransferPopup::ClosePopup() {
    // A second close must not ask for conditions again.
    if (IsClose()) return;
    InstantiatePopup::ClosePopup();
    if (_isPacketCall) lobby::AskTransferConditions(_receiverUserNo, gold);
}

void CoinTransferPopup::SetState(State state) {
    _state = state;
    // The panels stand in the order of the enum. Unknown is -1 and matches none, so it would hide
    // them all.
    for (size_t i = 0; i < _objCoinTransfer.size(); ++i) _objCoinTransfer[i]->SetActive(int(i) == int(state));
    if (state == State::CoinTransfer) ShowGuide();
    if (state == State::ConfirmTransfer || state == State::CompletedTransfer) ShowSummary();
}

// --- Conditions

void CoinTransferPopup::AskConditions(packets::_e_currency currency) {
    // Noted before asking, since OnConditions compares the answer with it.
    asked_ = currency;
    const auto take = [=, this](const lobby::TransferConditions& reply, bool) {
        OnConditions(currency, reply);
    };
    lobby::AskTransferConditions(_receiverUserNo, currency, ui::Answer(this, take));
}

// Others ask too.
void CoinTransferPopup::OnAnyConditions(const lobby::TransferQuestion&,
                                        const lobby::TransferConditions& reply) {
    // During a transfer an answer must not close the popup, for its result is still to be shown.
    if (IsClose() || TransferDesk::Instance()->IsBusy()) return;
    if (const char* closed = reply ? WhyClosed(*reply) : nullptr) {
        // Switched off before closing, or ClosePopup would ask at once for what has just been
        // answered.
        _isPacketCall = false;
        ClosePopup();
        commands::TellTerm(closed);
    }
}

// Only the answer to this popup's last question may change what the player has typed.
void CoinTransferPopup::OnConditions(packets::_e_currency currency, const lobby::TransferConditions& reply) {
    // If the player taps gold and then chips, asked_ holds poker_chip and the answer for gold is
    // dropped here.
    if (IsClose() || TransferDesk::Instance()->IsBusy() || asked_ != currency) return;
    asked_.reset();
    // Without new conditions the old currency and its conditions are put back, which also returns
    // the toggle to the old tab.
    if (reply)
        UpdateGoldTransferInfo(currency, reply);
    else
        UpdateGoldTransferInfo(terms_.currency, _goldTransferInfo);
}

// The order matters: SetAmount fits the amount to the new terms, and SetState then draws the panel
// from both.
void CoinTransferPopup::UpdateGoldTransferInfo(packets::_e_currency currency,
                                               const lobby::TransferConditions& reply) {
    _goldTransferInfo = reply;
    UpdateTerms(currency);
    // After OnClickAgain the receiver is forgotten once, and only if the player had picked one. A
    // receiver given by a profile stays.
    if (std::exchange(_isAgain, false) && _isLobby) {
        _receiverUserNo = 0;
        _receiverNickname.clear();
    }
    for (const auto& icon : _currencyIcons)
        icon->Set("100.currency_icons", terms_.IsGold() ? "icon_coin" : "icon_pokerchip");
    SetAmount(terms_.least);
    SetState(State::CoinTransfer);
}

// Needs _goldTransferInfo to be filled. ShowPopup refuses to open without it, and OnBalance checks
// it.
void CoinTransferPopup::UpdateTerms(packets::_e_currency currency) {
    const int64 balance = app::AccountManager::Instance()->GetCurrency(currency);
    terms_ = TransferTerms::Of(currency, *_goldTransferInfo, balance);
    _textBalance->Set(NumberOf(terms_.balance));
    _input->SetMost(terms_.most);
}

void CoinTransferPopup::OnClickCurrencyToggleTab() {
    const packets::_e_currency wanted = _toggleGold->On() ? gold : poker_chip;
    // The terms keep their old currency until the answer comes.
    if (wanted != terms_.currency) return AskConditions(wanted);
    asked_.reset();  // the other tab's
}

// --- The amount. What is typed counts at once, but only whole steps are sent.

// On PCs the player may buy in at a table meanwhile. What he has typed stays.
void CoinTransferPopup::OnBalance() {
    // The balance can change before the popup has ever been opened.
    if (!_goldTransferInfo) return;
    UpdateTerms(terms_.currency);
    if (_state == State::CoinTransfer) ShowGuide();
}

// Also rewrites the field, silently, so that UpdateInput isn't called for it. While typing goes
// on, TakeAmount is used alone, or the text would change under the player's hands.
void CoinTransferPopup::SetAmount(int64 amount) {
    TakeAmount(amount);
    _input->SetSilent(terms_.MaySend() ? NumberOf(amount_) : "");
}

void CoinTransferPopup::TakeAmount(int64 amount) {
    amount_ = terms_.Fit(amount);
    const auto steps = double(terms_.Steps(amount_));
    _slider->SetSilent(steps);  // or a smaller range would move it, as if he had done so
    // The slider counts steps of the least amount. The upper end is held at 1 or more, so the
    // range stays valid when nothing can be sent.
    _slider->SetRange(1, std::max<double>(1, double(terms_.Steps(terms_.most))));
    // Set once more, because the old range may have held back a larger step.
    _slider->SetSilent(steps);
    _textTotal->Set(terms_.MaySend() ? NumberOf(terms_.Total(amount_)) : "-");
}

// With a least amount of 1,000, step 3 stands for 3,000.
void CoinTransferPopup::UpdateSlider(double step) { SetAmount(int64(step) * terms_.least); }

void CoinTransferPopup::UpdateInput() {
    // An empty field counts as the least amount, the same one that its hint shows.
    const int64 typed = _input->Amount().value_or(terms_.least);
    TakeAmount(typed);
    OfferNext(typed == amount_);
}

// Of another amount, the press that leaves the field shows what can be sent, even if it lies on the button.
// Only the next one goes on.
void CoinTransferPopup::UpdateEndInput() {
    const int64 typed = _input->Amount().value_or(terms_.least);
    SetAmount(typed);
    OfferNext(typed == amount_);
    // The button stays off until the player has had time to see the corrected amount. The field is
    // read again then, because it may have changed meanwhile.
    if (typed != amount_)
        After(engine::UiInput::kTimeToSee,
              [this] { OfferNext(_input->Amount().value_or(amount_) == amount_); });
}

// The colour tells only whether the typed amount fits. The button also needs terms that let the
// player send, and a receiver.
void CoinTransferPopup::OfferNext(bool can_be_sent) {
    _textTotal->SetColor(engine::Styles::Color(can_be_sent ? "ivory" : "red"));
    _ButtonCoinTransferNext->SetInteractable(can_be_sent && terms_.MaySend() && _receiverUserNo > 0);
}

// --- What the player reads

void CoinTransferPopup::ShowGuide() {
    _textFee->Set(terms_.fee_rate < 1 ? engine::Terms::Text("c_coin_send_free")
                                      : app::FillTerm("c_coin_send_fee", PercentOf(terms_.fee_rate)));
    _textMin->Set(app::GetChipsUnit(terms_.least));
    _textMax->Set(app::GetChipsUnit(terms_.most));
    const bool may_send = terms_.MaySend();
    _textGuide->Set(may_send ? app::FillTerm(terms_.IsGold() ? "c_coin_guide_main" : "c_chip_guide_main",
                                             app::GetChipsUnit(terms_.must_hold))
                             : ObstacleText(terms_, *_goldTransferInfo));
    // Red marks an obstacle for a player who is allowed to send; one who isn't allowed reads the
    // reason in the soft colour.
    _textGuide->SetColor(engine::Styles::Color(may_send || !terms_.allowed ? "soft" : "red"));
    (terms_.IsGold() ? _toggleGold : _toggleChips)->SetSilent(true);
    for (const auto& button : {_ButtonMinCoin, _ButtonMaxCoin}) button->SetInteractable(may_send);
    _slider->SetInteractable(may_send);
    _input->SetInteractable(may_send);
    _input->SetHint(
        may_send ? NumberOf(terms_.least)  // what an empty field stands for
                 : engine::Terms::Text(terms_.HasEnough() ? "c_coin_error_minor" : "c_coin_error_inbox"));
    const bool has_receiver = _receiverUserNo > 0;
    _textReceiver->Set(has_receiver ? _receiverNickname : engine::Terms::Text("transfer_serach"));
    _textReceiver->SetColor(engine::Styles::Color(has_receiver ? "ivory" : "dim"));
    _ButtonSearch->SetTakesInput(_isLobby);
    _goPick->SetActive(_isLobby);
    // Comes last, to fit the typed amount to the current terms and to set the next button for the
    // current receiver.
    UpdateInput();
}

void CoinTransferPopup::ShowSummary() {
    const auto set = [](const auto& texts, const std::string& value) {
        for (const auto& text : texts) text->Set(value);
    };
    set(_textSender, app::AccountManager::Instance()->userName);
    set(_textTo, _receiverNickname);
    set(_textAmount, NumberOf(amount_));
    set(_textSum, NumberOf(terms_.Total(amount_)));
    // OnClickNext switches both off, so they must be switched on again for another try after a
    // failed transfer.
    _ButtonNext->SetInteractable(true);
    _ButtonCancel->SetInteractable(true);
}

// --- The way through

void CoinTransferPopup::OnClickSearchConfirm() {
    _receiverUserNo = _selectUser->UserNo();
    _receiverNickname = _selectUser->ReceiverNickname();
    SetState(State::CoinTransfer);
}

void CoinTransferPopup::OnClickCoinTransferNext() {
    // Fits the amount before the summary shows it, so the player confirms exactly what will be
    // sent.
    UpdateEndInput();
    SetState(State::ConfirmTransfer);
}

void CoinTransferPopup::OnClickNext() {
    // If the desk doesn't take the transfer, the buttons stay on. Otherwise they are locked until
    // the outcome, against a second press or a cancel on the way.
    if (!TransferDesk::Instance()->Send(_receiverUserNo, terms_.Stored(amount_), terms_.currency)) return;
    _ButtonNext->SetInteractable(false);
    _ButtonCancel->SetInteractable(false);
}

void CoinTransferPopup::OnClickCancle() { SetState(State::CoinTransfer); }

void CoinTransferPopup::OnTransferEnded(const packets::P_Gold_Transfer_RES& reply) {
    // Only the panel that waits for an outcome reacts to one.
    if (_state != State::ConfirmTransfer || IsClose()) return;
    if (Succeeded(reply.errCd)) return SetState(State::CompletedTransfer);
    // Some errors lead back to the amount, where the entries are kept; the others end the popup.
    MayTryAgain(reply.errCd) ? SetState(State::CoinTransfer) : ClosePopup();
}

void CoinTransferPopup::OnClickAgain() {
    // Only marks the wish. The receiver is cleared and the first panel shown when the answer is
    // taken, so the completed panel stays until then.
    _isAgain = true;
    AskConditions(terms_.currency);
}

}  // namespace social
