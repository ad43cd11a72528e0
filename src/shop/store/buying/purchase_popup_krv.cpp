/*
 * Takes a purchase from question to result on the sheet of the base dialog. ShowPopup reads
 * popupType and builds a PurchaseStep from the parameters; confirming diamonds goes to the store,
 * while the other goods send an order whose reply leads to a success step or to Refuse. The order
 * uses the parameters, but its success step uses the DataManager's PurchaseItemInfo, which
 * therefore has to name the same product before the popup opens. Coupon state lives in members,
 * since it can change between question and confirmation.
 */
#include "shop/store/buying/purchase_popup_krv.h"

#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "shop/model/shop_lists.h"
#include "shop/model/vip_grades.h"
#include "shop/purchase/iap_manager.h"
#include "shop/purchase/offer_texts.h"
#include "shop/store/goods/buy.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<PurchasePopup_KRV> purchase_class(ui::PopupType::Purchase);

using app::Say;
using engine::Terms;
using packets::_e_currency;
using packets::_e_lcs_err_t;

app::Words NameOf(const ListItemInfo& item) {
    // The lambda owns a copy of the name, because it can run after the item is gone, as when the
    // sheet sets its texts again.
    return app::Words([name = item._itemName] { return app::GetParseLocalizeText(name); });
}

// What most questions have in common.
PurchaseStep Question(const ListItemInfo& item) {
    // Name, picture, price and icon all come from the item, so callers fill it completely first.
    // Confirm stays empty, since the button shows the price instead.
    PurchaseStep step;
    step.title = Say("shop_buy_confirm_title");
    step.name = NameOf(item);
    step.picture = item;
    step.price = PriceText(item);
    step.price_icon = PriceIcon(item);
    step.cancel = Say("common_cancel");
    return step;
}

PurchaseStep Success(const ListItemInfo& item) {
    PurchaseStep step;
    step.title = Say("shop_success_title");
    step.picture = item;
    step.confirm = Say("common_ok");
    return step;
}

template <class Order>
Order OrderOf(int32_t product) {
    Order order;
    order.product_num = product;
    order.platform = app::GetPlatform();
    return order;
}

// The product that the player is asked about.
ListItemInfo Asked() {
    const Item item = app::DataManager::Instance()->PurchaseItemInfo;
    // This is a copy, so a later change of PurchaseItemInfo doesn't reach it. With nothing
    // remembered, callers get an empty ListItemInfo and need no null test.
    return item ? *item : ListItemInfo();
}

// Some codes say more than their number does.
app::Words RefusalText(_e_lcs_err_t code) {
    constexpr auto kTimeChipLimit = _e_lcs_err_t(-9014);
    if (code == _e_lcs_err_t::order_card_vip_coupon_expire) return Say("vip_buy_error");
    if (code == kTimeChipLimit) return Say("chip_buy_limitover_main");
    if (code == _e_lcs_err_t::poker_chip_vip_level) return Say("poker_chip_vip_level");
    return Say("shop_fail_msg1", int32_t(code));
}

}  // namespace

void PurchasePopup_KRV::OnCreated() {
    PurchaseDialog::OnCreated();
    _sheet->CouponPicked().Add(this, &PurchasePopup_KRV::OnCouponPicked);
}

bool PurchasePopup_KRV::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    // Each handled case puts a step on the sheet first; only then does the base dialog open. An
    // unhandled type returns false before anything is shown.
    switch (E_POPUP_TYPE(bag.GetInt("popupType"))) {
        case E_POPUP_TYPE::ASK_DIAMOND_PURCHASE:
            AskJewelPurchase();
            break;
        case E_POPUP_TYPE::DIAMOND_PURCHASE_SUCCESS:
            if (const auto* callback = bag.GetObject<ui::OnConfirm>("callBack")) _confirmCallback = *callback;
            DiamondPurchaseSuccess(bag.GetString("productID"), bag.GetInt("DiaCount"));
            break;
        case E_POPUP_TYPE::DIAMOND_PURCHASE_FAIL:
            DiamondPurchaseFail();
            break;
        case E_POPUP_TYPE::ASK_CARDDECK_PURCHASE:
            AskCardDeckPurchase();
            break;
        case E_POPUP_TYPE::ASK_ITEM_PURCHASE:
            AskItemPurchase();
            break;
        case E_POPUP_TYPE::ASK_POKERCHIP_PURCHASE:
            AskPokerChipPurchase();
            break;
        default:  // the other panels need what only a reply brings
            return false;
    }
    return PurchaseDialog::ShowPopup();
}

// --- Questions

// The store takes over. Its result opens this popup again.
void PurchasePopup_KRV::AskJewelPurchase() {
    const studio::QNVariant& bag = GetParam();
    ListItemInfo item{.type = ShopTab::DIAMOND, ._imageIndex = bag.GetInt("diaimg")};
    item._itemName = bag.GetString("name");
    item._price = bag.GetInt("price");
    item._itemId = bag.GetString("itemid");
    PurchaseStep step = Question(item);
    step.text = Say("shop_diamond_question");
    step.note = Say("shop_widerrufsrecht");
    // Confirming happens after this function has returned, so the lambda keeps its own copy of the
    // item.
    step.on_confirm = [this, item] {
        GoOn();
        IAPManager::Instance()->Purchase(item._itemId, item._price, item._itemName);
    };
    Show(std::move(step));
}

void PurchasePopup_KRV::AskCardDeckPurchase() {
    const studio::QNVariant& bag = GetParam();
    ListItemInfo deck{.type = ShopTab::CARDDECK, ._imageIndex = bag.GetInt("goldimg")};
    deck._card_imageIndex = bag.GetInt("cardimg");
    deck._itemName = bag.GetString("name");
    deck._price = bag.GetInt("diamond");
    deck._itemId = bag.GetString("itemid");
    deck._itemNum = bag.GetInt("itemNum");
    _coin = bag.GetLong("gold");
    // The first coupon is taken at once, so that confirming without a pick sends the one that the
    // list shows as chosen. Number 0 stands for no coupon.
    _useable_VipCoupon = UnusedCoupons();
    _coupon_No = _useable_VipCoupon.empty() ? 0 : _useable_VipCoupon.front().no;

    PurchaseStep step = Question(deck);
    step.text = Say("common_int_coin_bonus", GoldText(_coin));
    if (const bool* limited = bag.GetObject<bool>("isSpecial"); limited && *limited)
        step.note = Say("shop_buy_timesale");
    // The entries keep the order of _useable_VipCoupon, so a picked index fits both. With two
    // coupons, 0 and 1 name them and 2 is the entry for none, added below.
    for (const auto& coupon : _useable_VipCoupon)
        step.coupons.push_back(app::GetParseLocalizeText(coupon.coupon_name));
    step.coupons.push_back(
        Terms::Text(_useable_VipCoupon.empty() ? "shop_vipcoupon_none" : "common_not_selected"));
    step.coupon_bonus = CouponBonus(0);
    step.on_confirm = [this, deck] {
        // _coupon_No is read here, at confirmation, so the last pick counts. Asked() is copied
        // while sending, so the reply reports this product even if PurchaseItemInfo has changed by
        // then.
        auto order = OrderOf<packets::P_Card_Shop_Order_REQ>(deck._itemNum);
        order.product_id = deck._itemId;
        order.vip_coupon_no = _coupon_No;
        Place(order, [this, asked = Asked()](const packets::P_Card_Shop_Order_RES& reply) {
            if (!Succeeded(reply.errCd)) return Refuse(reply.errCd);
            CardDeckPurchaseSuccess(asked, reply.data.vip_coupon_bonus_gold);
        });
    };
    Show(std::move(step));
}

void PurchasePopup_KRV::OnCouponPicked(int index) {
    // The sign is tested before the cast, because -1 as size_t would become a huge number. The
    // last entry of the list has the index size() and so means none as well.
    const bool none = index < 0 || size_t(index) >= _useable_VipCoupon.size();
    _coupon_No = none ? 0 : _useable_VipCoupon[size_t(index)].no;
    _sheet->SetCouponBonus(CouponBonus(index));
}

// A percentage of the deck's whole gold.
std::string PurchasePopup_KRV::CouponBonus(int index) const {
    // A dash says that there was nothing to choose; with coupons but none picked, the bonus is 0
    // percent.
    if (_useable_VipCoupon.empty()) return "-";
    const bool none = index < 0 || size_t(index) >= _useable_VipCoupon.size();
    const int64_t percent = none ? 0 : _useable_VipCoupon[size_t(index)].percent_value;
    // Dividing first drops what is below one whole gold, and the product is in hundredths again. A
    // deck of 12345 hundredths with 10 percent gives 123 * 10 = 1230 hundredths, which is 12.3
    // gold.
    return app::FillTerm("common_int_coin_bonus", GoldText(_coin / 100 * percent));
}

void PurchasePopup_KRV::AskItemPurchase() {
    const studio::QNVariant& bag = GetParam();
    ListItemInfo item{.type = ShopTab::ITEM};
    item._itemName = bag.GetString("name");
    item._price = int32_t(bag.GetLong("price"));
    item._itemNum = bag.GetInt("itemNum");
    item._purchase_currency = _e_currency(bag.GetInt("purchasecurrencyType"));
    PurchaseStep step = Question(item);
    const bool gold = item._purchase_currency == _e_currency::gold;
    step.text = Say(gold ? "timechip_coin_desc" : "timechip_dia_desc");
    step.note = Say("timechip_refund_txt");
    step.on_confirm = [this, number = item._itemNum] {
        Place(OrderOf<packets::P_Time_Chip_Shop_Order_REQ>(number),
              [this, asked = Asked()](const packets::P_Time_Chip_Shop_Order_RES& reply) {
                  Succeeded(reply.errCd) ? ItemPurchaseSuccess(asked) : Refuse(reply.errCd);
              });
    };
    Show(std::move(step));
}

void PurchasePopup_KRV::AskPokerChipPurchase() {
    const studio::QNVariant& bag = GetParam();
    ListItemInfo item{.type = ShopTab::POKERCHIP, ._imageIndex = bag.GetInt("cardimg")};
    item._itemName = bag.GetString("name");
    item._price = int32_t(bag.GetLong("price"));
    item._itemNum = bag.GetInt("itemNum");
    PurchaseStep step = Question(item);
    step.text = Say("poker_shop_guide");
    step.note = Say("shop_widerrufsrecht");
    step.on_confirm = [this, number = item._itemNum] {
        Place(OrderOf<packets::P_Poker_Chip_Shop_Order_REQ>(number),
              [this, asked = Asked()](const packets::P_Poker_Chip_Shop_Order_RES& reply) {
                  Succeeded(reply.errCd) ? ItemPurchaseSuccess(asked) : Refuse(reply.errCd);
              });
    };
    Show(std::move(step));
}

// --- How it went

void PurchasePopup_KRV::DiamondPurchaseSuccess(const std::string& productId, int32_t count) {
    // This stands in when the product isn't in the loaded list, so the result can be shown anyway.
    // Only the picture depends on the search; the amount comes from count. If two goods shared the
    // id, the last would win.
    ListItemInfo diamonds{.type = ShopTab::DIAMOND, ._imageIndex = 1};
    for (const Item& item : ShopLists::Instance()->Goods(ShopTab::DIAMOND))
        if (item->_itemId == productId) diamonds = *item;
    PurchaseStep step = Success(diamonds);
    step.name = Say("common_int_diamond", engine::NumberText(count, "#,0"));
    step.text = Say("common_bm_notice_mob");
    ShowDelivered(std::move(step));
}

void PurchasePopup_KRV::CardDeckPurchaseSuccess(const ListItemInfo& deck, int64_t vip_bonus) {
    PurchaseStep step = Success(deck);
    step.name = NameOf(deck);
    // The question shows the coupon's bonus apart, but here it is part of the sum: 10000 for the
    // deck, 2000 extra and 1230 from the coupon make 13230 hundredths. The coupon's share is the
    // server's figure, not CouponBonus.
    step.text = Say("common_int_coin_bonus", GoldText(vip_bonus + deck._quantity + deck._bonus));
    step.note = Say("shop_deck_arrived");
    ShowResult(std::move(step));
}

void PurchasePopup_KRV::ItemPurchaseSuccess(const ListItemInfo& item) {
    PurchaseStep step = Success(item);
    step.name = NameOf(item);
    // Time chips and poker chips share this step, so the type has to be right in the remembered
    // product.
    step.text = Say(item.type == ShopTab::POKERCHIP ? "shop_chips_arrived" : "shop_time_arrived");
    ShowResult(std::move(step));
}

void PurchasePopup_KRV::DiamondPurchaseFail() {
    PurchaseStep step;
    step.title = Say("shop_fail_title");
    step.sign = CurrencyIcon(_e_currency::jewel);
    step.text = Say("shop_diamond_fail");
    step.confirm = Say("shop_go_diamonds");
    step.cancel = Say("common_cancel");
    step.on_confirm = [this] {
        GoToShopTab(ShopTab::DIAMOND);
        ClosePopup();
    };
    Show(std::move(step));
}

void PurchasePopup_KRV::GoldPurchaseFail(int64_t monthMaxMoney, int64_t enableMoney) {
    // What is used is derived here: a limit of 500000 with 120000 left gives 380000 used. If
    // -100000 is left, 600000 has been used, more than the limit.
    PurchaseStep step = LimitStep(monthMaxMoney, enableMoney, monthMaxMoney - enableMoney);
    OfferHelp(step);
    Show(std::move(step));
}

// The goods may have changed, so the lists are asked for again. The popup stays until the player has read
// why.
void PurchasePopup_KRV::Refuse(_e_lcs_err_t code) {
    ShopLists::Instance()->Ask();
    commands::Tell(RefusalText(code), ui::Answer(this, [this] { GoOn(); }), Say("shop_fail_title"));
}

std::string LimitText(int64_t amount) {
    // The text is made from the absolute amount and the minus goes in front afterwards, so a
    // negative amount is written just like a positive one.
    const std::string text = app::DisplayChipText(std::abs(amount), app::MoneyType::None);
    return amount < 0 ? "-" + text : text;
}

PurchaseStep LimitStep(int64_t all, int64_t left, int64_t used) {
    PurchaseStep step;
    step.title = Say("shop_limit_title");
    step.text = Say("shop_limit_month");
    // The sheet fills its fields by position: all, used, left. The parameters come in another
    // order, all, left, used, so mind which is which when calling.
    step.limits = {LimitText(all), LimitText(used), LimitText(left)};
    step.confirm = Say("common_ok");
    return step;
}

}  // namespace shop
