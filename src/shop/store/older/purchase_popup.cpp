/*
 * Leads the player through buying gold for diamonds or goods for reward points, one step after
 * another. ShowPopup reads the parameters and prepares the first question. Each question carries a
 * callback that shows the next step or places the order, and the reply then brings a success step
 * or a refusal. Merchandise needs two more steps, to enter an email address and to confirm it.
 * Balances are updated apart from the popup, by command rows for the same replies.
 */
#include "shop/store/older/purchase_popup.h"

#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "login/login_controller.h"
#include "login/login_manager.h"
#include "net/packets/core/enumeration.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "platform_sdk/services/tracking_manager.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<PurchasePopup> currency_purchase_class(ui::PopupType::Purchase,
                                                            "Shop/popup_instantiate_layer_Purchase_Currency");

using namespace packets;
using app::Say;

// The parts that the questions share; callers add the text and callbacks and may replace a label,
// as ConfirmEmail does with cancel.
PurchaseStep Question() {
    PurchaseStep step;
    step.title = Say("shop_buy_confirm_title");
    step.confirm = Say("common_ok");
    step.cancel = Say("common_cancel");
    return step;
}

PurchaseStep Success(_e_currency bought) {
    PurchaseStep step;
    step.title = Say("shop_success_title");
    step.sign = CurrencyIcon(bought);
    step.confirm = Say("common_ok");
    return step;
}

}  // namespace

bool PurchasePopup::ShowPopup() {
    const auto type = E_POPUP_TYPE(GetParam().GetInt("popupType"));
    // Kept in a member because the order is placed only after one or more further steps.
    _itemNum = GetParam().GetInt("itemNum");
    if (type == E_POPUP_TYPE::ASK_GOLD_PURCHASE)
        AskGoldPurchase();
    else if (type == E_POPUP_TYPE::ASK_RP_PURCHASE || type == E_POPUP_TYPE::ASK_TICKET_PURCHASE)
        AskRewardPurchase();
    else
        return false;  // the other panels follow from these
    // The first question has been set by now; a type that starts no purchase has already returned
    // false without showing anything.
    return PurchaseDialog::ShowPopup();
}

// --- Gold for diamonds

void PurchasePopup::AskGoldPurchase() {
    const std::string gold = GoldText(GetParam().GetLong("gold"));
    const int32_t diamonds = GetParam().GetInt("diamond");
    PurchaseStep step = Question();
    step.sign = CurrencyIcon(_e_currency::gold);
    step.name = Say("common_int_coin", gold);
    step.text = Say("shop_gold_question", engine::NumberText(diamonds, "#,0"), gold);
    step.on_confirm = [this] {
        P_Gold_Shop_REQ order;
        order.product_num = _itemNum;
        Place(order, [this](const P_Gold_Shop_RES& reply) {
            if (Succeeded(reply.errCd)) return GoldPurchaseSuccess(reply.data.gold_cnt);
            // A refusal may mean that the shop's data is out of date, so it is asked for again
            // before the failure is shown.
            ShopLists::Instance()->Ask();
            PurchaseFail(int32_t(reply.errCd));
        });
    };
    Show(std::move(step));
}

// For a gold order the amount comes from the server's reply, for a reward order from the quantity
// the popup was opened with.
void PurchasePopup::GoldPurchaseSuccess(int64_t gold) {
    PurchaseStep step = Success(_e_currency::gold);
    step.name = Say("common_int_coin", GoldText(gold));
    step.text = Say("sop_end_coin");
    ShowResult(std::move(step));
}

// --- Anything for reward points, which travel in hundredths

void PurchasePopup::AskRewardPurchase() {
    const studio::QNVariant& bag = GetParam();
    _name = app::GetParseLocalizeText(bag.GetString("itemName"));
    _quantity = bag.GetInt("quantity");
    // Merchandise alone needs an address; other goods are ordered at once with an empty email.
    const bool merchandise = _e_currency(bag.GetInt("currency")) == _e_currency::merchandise;
    PurchaseStep step = Question();
    step.sign = engine::Sprites::Find("icons", "gift");
    step.name = _name;
    // The parameter is in hundredths, so 123400 is shown as 1,234.
    step.text = Say("shop_email_msg0", engine::NumberText(bag.GetInt("rp") / 100, "#,0"), _name);
    step.note = app::GetParseLocalizeText(bag.GetString("desc"));
    step.on_confirm = [this, merchandise] { merchandise ? InputEmail() : SendRewardOrder({}); };
    Show(std::move(step));
}

// A thing is sent by mail, so the player says where to.
void PurchasePopup::InputEmail() {
    PurchaseStep step = Question();
    step.text = Say("shop_email_msg1");
    step.asks_email = true;
    // The address is read when the player confirms, not when the step is made, as nothing has been
    // typed by then.
    step.on_confirm = [this] { ConfirmEmail(_sheet->Email()); };
    Show(std::move(step));
}

void PurchasePopup::ConfirmEmail(const std::string& email) {
    PurchaseStep step = Question();
    step.name = email;
    step.text = Say("shop_email_msg2");
    step.cancel = Say("shop_email_back");
    // The callback holds its own copy of the address, since the reference ends with this call and
    // the player answers later.
    step.on_confirm = [this, email] { SendRewardOrder(email); };
    step.on_cancel = [this] { InputEmail(); };
    Show(std::move(step));
}

void PurchasePopup::SendRewardOrder(const std::string& email) {
    // Remembered for the success message, which names the address again once the reply is here.
    _email = email;
    P_RP_Shop_REQ order;
    order.product_num = _itemNum;
    order.email = email;
    Place(order, [this](const P_RP_Shop_RES& reply) {
        if (Succeeded(reply.errCd)) return RewardPurchaseSuccess(reply.data.currency);
        // The end of a sale isn't shown as a failure step: the popup closes and a notice says that
        // the item is sold out. OnRewardOrder handles the same reply by passing on the list's
        // version.
        if (reply.errCd != _e_lcs_err_t::end_of_sale) return PurchaseFail(int32_t(reply.errCd));
        ClosePopup();
        commands::TellTerm("item_soldout");
    });
}

void PurchasePopup::RewardPurchaseSuccess(_e_currency bought) {
    // Gold shares the result step of the gold shop.
    if (bought == _e_currency::gold) return GoldPurchaseSuccess(_quantity);
    PurchaseStep step = Success(bought);
    // Diamonds are named by their amount, other goods by the name from the parameters. The name
    // must be set first, because the ticket text below is built from it.
    step.name = bought == _e_currency::jewel ? Say("common_int_diamond", _quantity) : _name;
    step.text = bought == _e_currency::merchandise ? Say("shop_email_msg4", _email)
                                                   : Say("shop_ticket_success", step.name.Text());
    ShowResult(std::move(step));
}

// --- Refusals

void PurchasePopup::PurchaseFail(int32_t error) {
    PurchaseStep step;
    step.title = Say("shop_fail_title");
    step.text = Say("shop_fail_msg1", error);
    step.note = Say("shop_fail_msg2");
    step.confirm = Say("common_ok");
    // Has to come before Show, which takes the step over by move.
    OfferHelp(step);
    Show(std::move(step));
}

// --- What the orders bring

namespace {

void OnGoldOrder(const P_Gold_Shop_RES& reply) {
    // A failed order changes no balance; telling the player is left to the callback given to
    // Place.
    if (!Succeeded(reply.errCd)) return;
    // One order changes two balances, more gold and fewer diamonds, and each is passed on with its
    // own sequence number.
    SetBalances({{_e_currency::gold, reply.data.after_gold_cnt, reply.data.gold_seq},
                 {_e_currency::jewel, reply.data.jewel_cnt, reply.data.jewel_seq}});
}

void OnRewardOrder(const P_RP_Shop_RES& reply) {
    if (reply.errCd == _e_lcs_err_t::end_of_sale) {
        // There may be no login controller, and then the version is not checked.
        if (const auto login = app::LoginManager::Instance()->GetLoginController())
            login->CheckRPShop(reply.data.rp_ver);
    } else if (Succeeded(reply.errCd)) {
        SetBalances({{reply.data.currency, reply.data.currency_cnt, reply.data.currency_seq}});
        // The reply holds the balance of what was bought but not of the points spent, so that one
        // is requested separately.
        P_Get_Balance_REQ balance;
        balance.currency = _e_currency::reword_point;
        session::SendQuietly(balance);
        orvane::TrackingManager::Tracking_Reward_Purchase(std::string(ToText(reply.data.currency)));
    }
}

// These rows don't use the popup: they keep the balances right, while the callbacks in
// PurchasePopup decide what the player sees.
const commands::Rows currency_order_rows{commands::For<P_Gold_Shop_RES>().IgnoresErrors().Does(OnGoldOrder),
                                         commands::For<P_RP_Shop_RES>().IgnoresErrors().Does(OnRewardOrder)};

}  // namespace
}  // namespace shop
