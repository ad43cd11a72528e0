// What orders that are paid with the game's own money bring. The popups show how they went.
#include "app/data_manager.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/settings_calls.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "shop/model/card_decks.h"
#include "shop/model/shop_lists.h"
#include "shop/model/vip_grades.h"
#include "shop/store/buying/purchase_popup_krv.h"
#include "studio/debug.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using namespace packets;
using commands::For;

// A deck, and what comes with other goods, lies in the inbox.
void AskForDeliveries() {
    session::SendQuietly(P_InBox_Cnt_REQ_V2{});
    AskForCardDecks();
}

// --- Card decks

void OnCardDeck(const P_Card_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::gold, data.after_gold_cnt, data.gold_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    AskForDeliveries();
}

// Paid with the partner's cash, which has a limit for each month.
void OnPartnerCardDeck(const P_Card_Shop_Order_Lumbra_RES& reply) {
    const auto popup = ui::PopupManager::Instance()->Find<PurchasePopup_KRV>();
    if (reply.errCd == _e_lcs_err_t::lumbra_fail_limitexceeded) {
        if (popup) popup->GoldPurchaseFail(reply.amtLimit, reply.amtBuyPay);
    } else if (!Succeeded(reply.errCd)) {
        if (popup) popup->Refuse(reply.errCd);
    } else {
        SetBalances({{_e_currency::gold, reply.data.after_gold_cnt, reply.data.gold_seq}});
        const Item deck = app::DataManager::Instance()->PurchaseItemInfo;
        if (popup && deck) popup->CardDeckPurchaseSuccess(*deck, reply.data.vip_coupon_bonus_gold);
        session::SendQuietly(P_Get_Lumbra_Balance_REQ{});
    }
}

// --- Chips

void OnPokerChips(const P_Poker_Chip_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::poker_chip, data.after_poker_chip_cnt, data.poker_chip_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    AskForDeliveries();
}

void OnTimeChips(const P_Time_Chip_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::time_chip, data.after_time_chip_cnt, data.time_chip_seq},
                 {_e_currency::gold, data.gold_cnt, data.gold_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    AskForDeliveries();
}

// --- Rows

// The popup that waits for the answer tells what is refused.
template <class Reply>
commands::Row OrderOf(void (*deliver)(const Reply&)) {
    return For<Reply>().First([](const Reply& reply) { return !Succeeded(reply.errCd); }).Does(deliver);
}

// Of a code that the player has typed.
void OnCoupon() {
    commands::CodeTaken();
    commands::TellTerm("coupon_receive", [] { session::SendQuietly(P_InBox_Cnt_REQ_V2{}); });
}

void OnNewOffer(const P_Add_User_Special_Product_NTF& offer) {
    studio::QNDebug::Log("P_Add_User_Special_Product_NTF", "product_num : {}  expire_date : {}",
                         offer.product_num_, offer.expire_date_);
    const auto data = app::DataManager::Instance();
    if (ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SharkRoadOfferPopup))
        data->SharkroadOffer = {offer.product_num_, offer.expire_date_};  // shown when that closes
    else
        ui::ShowSharkRoadOfferPopup(offer.product_num_, offer.expire_date_);
}

const commands::Rows order_rows{
    // The coupon may be used, or have run out.
    For<P_Card_Shop_Order_RES>()
        .First([](const P_Card_Shop_Order_RES& reply) {
            AskForCoupons();
            return !Succeeded(reply.errCd);
        })
        .Does(OnCardDeck),
    For<P_Card_Shop_Order_Lumbra_RES>().IgnoresErrors().Does(OnPartnerCardDeck).Does(AskForCoupons),
    OrderOf(OnPokerChips),
    OrderOf(OnTimeChips),
    For<P_SYS_Coupon_RES>()
        .On(_e_lcs_err_t::coupon_count_hour_over, [] { commands::TellTerm("-5611"); })
        .Does(OnCoupon),
    For<P_Add_User_Special_Product_NTF>().Does(OnNewOffer),
};

}  // namespace
}  // namespace shop
