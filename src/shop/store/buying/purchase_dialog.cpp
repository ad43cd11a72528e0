/*
 * Runs a purchase popup as a chain of steps on one sheet. Begin notes the order whose answer is
 * awaited and hides the sheet; End clears that mark and answers whether this dialog was still
 * waiting. Results of purchases made elsewhere queue up in deliveries_ while the popup is open,
 * and GoOn shows the next one or closes. Show and ClosePopup both reset order_, so an answer that
 * comes after them no longer steers the dialog.
 */
#include "shop/store/buying/purchase_dialog.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "engine/ui/ui.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_host.h"

namespace shop {

void PurchaseDialog::OnCreated() {
    InstantiatePopup::OnCreated();
    // Closing the sheet leads to GoOn and not straight to ClosePopup, which would drop the
    // deliveries still queued.
    _sheet->Closes.Add(this, &PurchaseDialog::GoOn);
}

bool PurchaseDialog::ShowPopup() {
    DimLobbyOnly(objDontTouch);
    // The sound plays once for each opening: the flag stays set until ClosePopup clears it.
    if (!std::exchange(is_open_, true)) PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void PurchaseDialog::OfferHelp(PurchaseStep& step) {
    step.cancel = app::Say("shop_contact_us");
    step.on_cancel = [this] {
        ClosePopup();
        ContactShop();
    };
}

void ContactShop() {
    ui::ShowContactUsPopup(ui::ContactUsCategory_KRV::Billing, ui::ContactUsType::Shop,
                           app::AccountManager::Instance()->userName, 0);
}

void SetBalances(
    std::initializer_list<std::tuple<packets::_e_currency, packets::int64, packets::int32>> balances) {
    for (const auto& [currency, amount, sequence] : balances)
        app::AccountManager::Instance()->SetCurrency(currency, amount, sequence);
    app::SignalManager::Instance()->EmitUpdateGold();
}

void DimLobbyOnly(engine::Ref<engine::Object> ground) {
    if (!ground) return;
    const bool lobby = ui::Host().Scene() == ui::SceneType::Lobby;
    ground->Get<engine::Surface>()->SetStyle(lobby ? "shade" : "shop-clear");
}

void PurchaseDialog::Show(PurchaseStep step) {
    order_ = {};
    _sheet->GetObject().SetActive(true);
    _sheet->Show(std::move(step));
    engine::Ui::Get().input.Renew(&_sheet->GetObject());  // its buttons stay, and mean something else
}

void PurchaseDialog::ShowResult(PurchaseStep step) {
    step.on_confirm = [this] {
        GoOn();
        app::SoundManager::Instance()->PlaySound(17);
    };
    Show(std::move(step));
}

void PurchaseDialog::ShowDelivered(PurchaseStep step) {
    is_open_ ? deliveries_.push_back(std::move(step)) : ShowResult(std::move(step));
}

void PurchaseDialog::GoOn() {
    if (deliveries_.empty()) return ClosePopup();
    PurchaseStep next = std::move(deliveries_.front());
    deliveries_.pop_front();
    ShowResult(std::move(next));
}

void PurchaseDialog::ClosePopup() {
    is_open_ = false;
    order_ = {};
    deliveries_.clear();
    // The callback is taken out before it runs, so it runs once even if it leads back here. By
    // then the dialog already counts as closed.
    if (const auto callback = std::exchange(_confirmCallback, {})) callback();
    InstantiatePopup::ClosePopup();
}

// The answer says what comes next.
void PurchaseDialog::OnBackKey() {
    if (!Waits()) GoOn();
}

// Most answers come at once. Any other reply takes the waiting overlay away.
bool PurchaseDialog::Begin(const session::Wish& order) {
    constexpr double kSilence = 1, kLongest = 60;  // seconds
    if (!session::NetworkManager::Instance()->under_way.Begin(order, kLongest)) {
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_goods_callback"));
        return false;
    }
    order_ = order;
    _sheet->GetObject().SetActive(false);
    // Waits() is asked when the second is over, not now, so an answer that came sooner leaves the
    // overlay hidden.
    After(
        kSilence, [this] { _goWaiting->Show(Waits()); }, engine::CallClock::Real);
    return true;
}

bool PurchaseDialog::End(const engine::Ref<PurchaseDialog>& dialog, const session::Wish& order) {
    // This comes before the check because the order is over even when its dialog has gone or moved
    // on. Otherwise it would still count as under way, and Begin could refuse the same order
    // again.
    session::NetworkManager::Instance()->under_way.End(order);
    if (!dialog || dialog->order_ != order) return false;
    dialog->order_ = {};
    dialog->_goWaiting->Hide();
    return true;
}

void PurchaseDialog::TellOutcome(packets::_e_lcs_err_t code) {
    if (!packets::Succeeded(code))
        return commands::Tell(app::Say("shop_fail_msg1", int(code)), {}, app::Say("shop_fail_title"));
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("shop_success_title"), 2.5,
                                                 app::Toast::Icon::Check);
}

void PurchaseDialog::TellThatNobodyKnows() {
    session::SendQuietly(packets::P_Get_Balance_REQ{});
    // With a lambda, or a waiting overlay would take the notice away.
    commands::TellTerm("shop_order_unknown", [] {});
}

}  // namespace shop
