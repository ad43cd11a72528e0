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
    _sheet->Closes.Add(this, &PurchaseDialog::GoOn);
}

bool PurchaseDialog::ShowPopup() {
    DimLobbyOnly(objDontTouch);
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
    order_.Stop();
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
    deliveries_.clear();
    if (const auto callback = std::exchange(_confirmCallback, {})) callback();
    InstantiatePopup::ClosePopup();
}

// Most answers come at once. Any other reply takes the waiting overlay away.
void PurchaseDialog::ShowWaiting() {
    constexpr double kSilence = 1;  // seconds
    _sheet->GetObject().SetActive(false);
    After(
        kSilence, [this] { _goWaiting->Show(order_.Running()); }, engine::CallClock::Real);
}

void PurchaseDialog::OnNoAnswer() {
    GoOn();
    session::SendQuietly(packets::P_Get_Balance_REQ{});
    // With a lambda, or a waiting overlay would take the notice away.
    commands::TellTerm("shop_order_unknown", [] {});
}

}  // namespace shop
