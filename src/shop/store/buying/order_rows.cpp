// What the lobby server says to orders that are paid with the game's own money.
#include "app/data_manager.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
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

engine::Ref<PurchasePopup_KRV> Popup() { return FindWaiting<PurchasePopup_KRV>(); }

// The product that the player was asked about. Nothing, after a new start.
Item Bought() {
    const Item item = app::DataManager::Instance()->PurchaseItemInfo;
    return item ? item : std::make_shared<const ListItemInfo>();
}

// A deck, and what comes with other goods, lies in the inbox.
void AskForDeliveries() {
    session::SendQuietly(P_InBox_Cnt_REQ_V2{});
    AskForCardDecks();
}

// Some codes say more than their number does.
std::string RefusalText(_e_lcs_err_t code) {
    constexpr auto kTimeChipLimit = _e_lcs_err_t(-9014);
    if (code == _e_lcs_err_t::order_card_vip_coupon_expire) return engine::Terms::Text("vip_buy_error");
    if (code == kTimeChipLimit) return engine::Terms::Text("chip_buy_limitover_main");
    if (code == _e_lcs_err_t::poker_chip_vip_level) return engine::Terms::Text("poker_chip_vip_level");
    return app::FillTerm("shop_fail_msg1", int32(code));
}

// The goods may have changed, so the lists are asked for again. The popup stays until the player has read
// why.
void Refuse(_e_lcs_err_t code) {
    ShopLists::Instance()->Ask();
    const auto popup = Popup();
    if (popup) popup->StopWaiting();
    const auto close = [popup] {
        if (popup) popup->ClosePopup();
    };
    commands::Tell(RefusalText(code), close, engine::Terms::Text("shop_fail_title"));
}

// --- Card decks

void OnCardDeck(const P_Card_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::gold, data.after_gold_cnt, data.gold_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    if (const auto popup = Popup()) popup->CardDeckPurchaseSuccess(*Bought(), data.vip_coupon_bonus_gold);
    AskForDeliveries();
}

// Paid with the partner's cash, which has a limit for each month.
void OnPartnerCardDeck(const P_Card_Shop_Order_Lumbra_RES& reply) {
    if (reply.errCd == _e_lcs_err_t::lumbra_fail_limitexceeded) {
        if (const auto popup = Popup()) popup->GoldPurchaseFail(reply.amtLimit, reply.amtBuyPay);
    } else if (!Succeeded(reply.errCd)) {
        Refuse(reply.errCd);
    } else {
        SetBalances({{_e_currency::gold, reply.data.after_gold_cnt, reply.data.gold_seq}});
        if (const auto popup = Popup())
            popup->CardDeckPurchaseSuccess(*Bought(), reply.data.vip_coupon_bonus_gold);
        session::SendQuietly(P_Get_Lumbra_Balance_REQ{});
    }
}

// --- Chips

void OnPokerChips(const P_Poker_Chip_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::poker_chip, data.after_poker_chip_cnt, data.poker_chip_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    if (const auto popup = Popup()) popup->ItemPurchaseSuccess(*Bought());
    AskForDeliveries();
}

void OnTimeChips(const P_Time_Chip_Shop_Order_RES& reply) {
    const auto& data = reply.data;
    SetBalances({{_e_currency::time_chip, data.after_time_chip_cnt, data.time_chip_seq},
                 {_e_currency::gold, data.gold_cnt, data.gold_seq},
                 {_e_currency::jewel, data.jewel_cnt, data.jewel_seq}});
    if (const auto popup = Popup()) popup->ItemPurchaseSuccess(*Bought());
    AskForDeliveries();
}

// --- Rows

// Successes go on to `deliver`; every other code is told.
template <class Reply>
commands::Row OrderOf(void (*deliver)(const Reply&)) {
    return For<Reply>()
        .First([](const Reply& reply) {
            if (Succeeded(reply.errCd)) return false;
            Refuse(reply.errCd);
            return true;
        })
        .Does(deliver);
}

// Of a code that the player has typed.
void OnCoupon() {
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
            if (!Succeeded(reply.errCd)) Refuse(reply.errCd);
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
