#pragma once

#include <deque>

#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "shop/store/buying/purchase_sheet.h"
#include "ui/popup/base_popup.h"

namespace shop {

// What the popups of a purchase share: they show one step after another on the same sheet, and dim the lobby,
// but never a table.
class PurchaseDialog : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void OnBackKey() override;

    void OnCreated() override;

protected:
    void Show(PurchaseStep step);  // an order that is under way is no longer waited for here
    // To the step that says how it went, with its sound on the way out.
    void ShowResult(PurchaseStep step);
    // The same for what was paid for elsewhere and arrives at any time: after what the player is asked or
    // told here.
    void ShowDelivered(PurchaseStep step);
    void GoOn();  // to the next of these, or away

    // The second button leads to the support.
    void OfferHelp(PurchaseStep& step);

    // Makes an order, and its reply decides what comes next. Until then there are no buttons, and whoever
    // asks for the same elsewhere is told that it is on its way. Without a reply the popup closes, and the
    // player is told to look at the balance: the order may have arrived. The rows of the replies keep the
    // balances, also when one comes late.
    template <class Order, class Answered>
    void Place(Order order, Answered answered) {
        using Reply = typename session::ReplyOf<Answered>::Type;
        const session::Wish wish = session::Wish::Order(int64_t{Order::kPid} << 32 | order.product_num);
        if (!Begin(wish)) return;
        const auto take = [self = engine::Ref(this), wish, answered](const Reply* reply) {
            const bool waits = End(self, wish);
            if (waits && reply) return answered(*reply);
            if (waits) self->GoOn();
            reply ? TellOutcome(reply->errCd) : TellThatNobodyKnows();
        };
        // It outlives the popup.
        session::NetworkManager::Instance()->Start(
            session::AskInTurn(std::move(order), take, {.acts = true}));
    }

    engine::Ref<PurchaseSheet> _sheet;
    std::function<void()> _confirmCallback;  // once, when it closes

private:
    bool Begin(const session::Wish& order);  // false, and the player is told, where it is under way already
    // Answers whether the dialog still waits for it.
    static bool End(const engine::Ref<PurchaseDialog>& dialog, const session::Wish& order);
    static void TellOutcome(packets::_e_lcs_err_t code);  // of an order whose dialog has gone
    static void TellThatNobodyKnows();
    bool Waits() const { return order_ != session::Wish(); }

    engine::Ref<engine::Widget> _goWaiting;
    session::Wish order_;  // whose answer comes next
    bool is_open_ = false;
    std::deque<PurchaseStep> deliveries_;
    EXPOSE(PurchaseDialog, _sheet, _goWaiting)
};

void ContactShop();  // the support's form, about a purchase

// What an order has left the player with: the currency, its amount and number. Comes first, so that whatever
// opens next shows it.
void SetBalances(
    std::initializer_list<std::tuple<packets::_e_currency, packets::int64, packets::int32>> balances);

// The ground behind a popup. Over a table it is clear: play goes on.
void DimLobbyOnly(engine::Ref<engine::Object> ground);

}  // namespace shop
