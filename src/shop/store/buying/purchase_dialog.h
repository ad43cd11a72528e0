#pragma once

#include "shop/store/buying/purchase_sheet.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_manager.h"

namespace shop {

// What the popups of a purchase share: they show one step after another on the same sheet, and dim the lobby,
// but never a table.
class PurchaseDialog : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    void OnCreated() override;

    bool IsWaiting() const { return waiting_; }
    void StopWaiting() { waiting_ = false; }

protected:
    void Show(PurchaseStep step);  // which ends the waiting
    // To the step that says how it went, with its sound on the way out.
    void ShowResult(PurchaseStep step);

    // The second button leads to the support.
    void OfferHelp(PurchaseStep& step);

    // The server has an order, and its answer decides what comes next. Until then nothing is shown, so that
    // nobody orders a second time. If no answer comes, the popup closes, and the player is told to look at
    // the balance: the order may have arrived.
    void WaitForAnswer();

    engine::Ref<PurchaseSheet> _sheet;
    std::function<void()> _confirmCallback;  // once, when it closes

private:
    void OnNoAnswer();

    bool waiting_ = false;
    EXPOSE(PurchaseDialog, _sheet)
};

// The popup of that class that waits for the server's answer. When an answer comes too late, the popup may be
// asking about something else.
template <class Popup>
engine::Ref<Popup> FindWaiting() {
    const auto popup = ui::PopupManager::Instance()->Find<Popup>();
    return popup && popup->IsWaiting() ? popup : engine::Ref<Popup>();
}

void ContactShop();  // the support's form, about a purchase

// What an order has left the player with: the currency, its amount and number. Comes first, so that whatever
// opens next shows it.
void SetBalances(
    std::initializer_list<std::tuple<packets::_e_currency, packets::int64, packets::int32>> balances);

// The ground behind a popup. Over a table it is clear: play goes on.
void DimLobbyOnly(engine::Ref<engine::Object> ground);

}  // namespace shop
