// What the lobby server says to a purchase for money, one packet for each store.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/stores.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using namespace packets;
using commands::For;
using SpecialPanel = ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE;

void SetBalance(_e_currency currency, int64 amount, int32 sequence) {
    app::AccountManager::Instance()->SetCurrency(currency, amount, sequence);
    app::SignalManager::Instance()->EmitUpdateGold();
}

void AskForBalances() { session::SendQuietly(P_Get_Balance_REQ{}); }

template <class Reply>
void OnDiamonds(const Reply& reply) {
    ui::ShowDiaSuccessPurchasePopup(ui::enums::PurchasePopup_KRV::E_POPUP_TYPE::DIAMOND_PURCHASE_SUCCESS,
                                    reply.product_id, int32(reply.data.jewel_cnt), {});
    SetBalance(_e_currency::jewel, reply.data.after_jewel_cnt, reply.data.jewel_seq);
    IAPManager::Instance()->Delivered.Raise();
}

// An offer may bring more than gold, and changes which offers there are.
template <class Reply>
void OnOffer(const Reply& reply) {
    ui::ShowSpecialSuccessPurchasePopup(SpecialPanel::SPECIAL_PURCHASE_SUCCESS, reply.product_id, {}, true);
    SetBalance(_e_currency::gold, reply.data.after_gold_cnt, reply.data.gold_seq);
    AskForBalances();
    session::SendQuietly(P_InBox_Cnt_REQ_V2{});
    ShopLists::Instance()->AskForStandings();
    IAPManager::Instance()->Delivered.Raise();
}

// The server knows a receipt that it has delivered before. The player has the goods, but maybe not seen them
// yet. Other refusals don't take the goods from who has paid: why the server can't deliver now is no news.
template <class Reply>
commands::Row ResultOf(void (*deliver)(const Reply&)) {
    return For<Reply>()
        .First([](const Reply& reply) {
            const bool refused = !Succeeded(reply.errCd) && reply.errCd != _e_lcs_err_t::receipt_already_used;
            IAPManager::Instance()->OnAnswer(reply.product_id, refused);
            return refused;
        })
        .On(_e_lcs_err_t::receipt_already_used, AskForBalances)
        .Does(deliver);
}

// Paid with the partner's cash, in the popup that is still open.
void OnPartnerPurchase(const P_Special_Shop_Lumbra_RES& reply) {
    IAPManager::Instance()->ReleaseOffer(reply.product_num);
    const auto close = [] { ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Purchase_Special); };
    if (reply.errCd == _e_lcs_err_t::out_of_lumbra_balance) {
        commands::Ask(app::Say("shop_lumbracash_fail_direct"), [close](bool) { close(); });
    } else if (!Succeeded(reply.errCd)) {
        commands::Tell(app::Say("shop_fail_msg1", int32(reply.errCd)), close);
    } else {
        OnOffer(reply);
        session::SendQuietly(P_Get_Lumbra_Balance_REQ{});
        return;
    }
    ShopLists::Instance()->AskForStandings();
}

const commands::Rows purchase_result_rows{
    ResultOf(OnDiamonds<P_Jewel_Shop_AOS_RES>),
    ResultOf(OnDiamonds<P_Jewel_Shop_IOS_RES>),
    ResultOf(OnDiamonds<P_Jewel_Shop_OneStore_RES>),
    ResultOf(OnDiamonds<P_Jewel_Shop_Direct_PC_RES>),
    ResultOf(OnDiamonds<P_Jewel_Shop_Solvane_RES>),
    ResultOf(OnDiamonds<P_Jewel_Shop_Xsolla_RES>),
    ResultOf(OnOffer<P_Special_Shop_AOS_RES>),
    ResultOf(OnOffer<P_Special_Shop_IOS_RES>),
    ResultOf(OnOffer<P_Special_Shop_OneStore_RES>),
    ResultOf(OnOffer<P_Special_Shop_Direct_PC_RES>),
    ResultOf(OnOffer<P_Special_Shop_Solvane_RES>),
    For<P_Special_Shop_Lumbra_RES>().IgnoresErrors().Does(OnPartnerPurchase),
    For<P_Jewel_Shop_Fail_RES>().SilentErrors(),
    For<P_Special_Shop_Check_Purchase_RES>().SilentErrors(),  // the screen that asked tells the player
};

}  // namespace
}  // namespace shop
