/*
 * Asks about a special offer, and in a later opening shows what it has brought; ShowPopup turns on
 * one of the two panels. A click on purchase first asks the server, and OnChecked then hands the
 * offer to the store, explains a limit, or gives up an offer that is gone. The number question_
 * ties a reply to its click: a new offer, a new click and hiding the panel each raise it, so an
 * older reply no longer matches and is dropped.
 */
#include "shop/store/buying/special_purchase_popup.h"

#include "app/text/term.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/shop.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "shop/purchase/offer_texts.h"
#include "shop/store/buying/purchase_dialog.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<PurchasePopup_Special_KRV> special_class(ui::PopupType::Purchase_Special);

using engine::Terms;
using packets::_e_lcs_err_t;
using Kind = packets::_e_special_product_type;

// What to know before buying. Order 0 stands for all others of the kind.
struct NoticeRow {
    Kind kind;
    int order;
    const char* term;
    bool no_withdrawal = false;  // the goods begin at once, which ends the right to give them back
};
// The first matching row wins, so rows with an order of their own must stand before the row with
// order 0. A first_purchase of order 3 gets sop_10010, one of order 5 falls through to sop_10009.
// A package_event of order 4 matches no row and gets no notice.
constexpr NoticeRow kNotices[] = {{Kind::first_purchase, 2, "sop_10010"},
                                  {Kind::first_purchase, 3, "sop_10010"},
                                  {Kind::first_purchase, 0, "sop_10009"},
                                  {Kind::allin_offer, 0, "sop_40007"},
                                  {Kind::allin_guard, 0, "sop_30007", true},
                                  {Kind::daily_money, 0, "sop_20008", true},
                                  {Kind::sale_event, 0, "sop_50005"},
                                  {Kind::premium_daily_reward, 0, "sop_20011", true},
                                  {Kind::package_event, 1, "shop_speical_notice_buy_notice_bronz"},
                                  {Kind::package_event, 2, "shop_speical_notice_buy_notice_sliver"},
                                  {Kind::package_event, 3, "shop_speical_notice_buy_notice_gold"},
                                  {Kind::shark_road_mission, 2, "sharkroad_shop_shark_dia_sub_texts"},
                                  {Kind::shark_road_mission, 0, "sop_20008", true}};

const NoticeRow* NoticeOf(const ListItemInfo& offer) {
    const auto row = std::ranges::find_if(kNotices, [&](const NoticeRow& r) {
        return r.kind == offer._special_product_type &&
               (r.order == 0 || r.order == offer._special_type_order);
    });
    return row == std::end(kNotices) ? nullptr : &*row;
}

// The offer isn't sold any more, or not to this player.
bool IsGone(_e_lcs_err_t code) {
    return code == _e_lcs_err_t::end_of_sale || int(code) == -9011 || int(code) == -9012;
}

}  // namespace

// --- The question

void AskSpecialPurchase_KRV::UpdateInfo(Item offer) {
    // The offer must not be null, as it is dereferenced right away; ShowPopup checks that before
    // calling.
    _info = std::move(offer);
    guard_.Clear();
    ++question_;
    _picture->Set(*_info);
    _textItemname1->Set(OfferName(*_info));
    _textItemname2->Set(IsDaily(*_info) ? LinesOf(*_info).gold : OfferReward(*_info));
    const NoticeRow* notice = NoticeOf(*_info);
    _textPurchaseString->Set(notice ? Terms::Text(notice->term) : "");
    _textSubPurchaseString->SetTerm(notice && notice->no_withdrawal ? "shop_withdrawal_block"
                                                                    : "shop_widerrufsrecht");
    const bool limited = _info->_special_product_type == Kind::package_event;
    _textLimit->GetObject().SetActive(limited);
    // The first number is what may still be bought: with a limit of 3 and 1 bought, the text gets
    // 2 and 3.
    _textLimit->Set(app::FillTerm("shop_special_notice_counts",
                                  _info->_special_buy_limit - _info->_special_buy_count,
                                  _info->_special_buy_limit));
    _textPriceString->Set(PriceText(*_info));
}

void AskSpecialPurchase_KRV::OnHidden() {
    guard_.Clear();
    ++question_;
}

void AskSpecialPurchase_KRV::OnClickPurchase() {
    // The guard comes last, because taking it uses up the click. A missing offer or a busy store
    // must not do that.
    if (!_info || IAPManager::Instance()->IsBusy(_info->_itemId) || !guard_.Take()) return;
    // The panel may be gone when the answer comes, so self is tested before question_ is read. The
    // result tells the caller whether the purchase goes on; a stale answer says no.
    const auto answered = [self = engine::Ref(this), question = ++question_](const auto* reply) {
        return self && self->question_ == question && self->OnChecked(reply);
    };
    IAPManager::Instance()->CheckOffer(_info->_itemNum, answered);
}

bool AskSpecialPurchase_KRV::OnChecked(const packets::P_Special_Shop_Check_Purchase_RES* reply) {
    if (!reply) return commands::TellTerm("network_delay_error"), false;
    // It may have run out while the player thought it over.
    const auto code = reply->status != 0 && HasEnded(*_info) ? _e_lcs_err_t::end_of_sale : reply->errCd;
    // A refused offer that has run out counts as end_of_sale here, so the player hears that
    // instead of a limit. A reply with status 0 keeps its own code, whatever HasEnded says.
    if (IsGone(code)) {
        ShopLists::Instance()->Ask();
        ShopLists::Instance()->AskForStandings();
        OnClickClose();
    }
    if (commands::IsError(code, "AskSpecialPurchase_KRV")) return false;
    // With no error left, status 0 allows the purchase and other values mean that a limit is
    // reached.
    if (reply->status == 0) return Buy(), true;
    const bool for_a_time = _info->_special_product_type == Kind::allin_guard ||
                            _info->_special_product_type == Kind::daily_money;
    commands::Tell(app::Say(for_a_time ? "shop_limit_period" : "shop_limit_offer"), {},
                   app::Say("shop_limit_title"));
    return false;
}

// The store takes over. Its result opens the popup again.
void AskSpecialPurchase_KRV::Buy() {
    // A copy of its own keeps the offer at hand after the popup has been closed below, which
    // happens before the purchase only for the web store.
    const Item offer = _info;
    if (IAPManager::CurrentStore() == IAPManager::Store::KRVWeb) OnClickClose();
    IAPManager::Instance()->Purchase(offer->_itemId, offer->_price, offer->_itemName);
}

void AskSpecialPurchase_KRV::OnClickClose() {
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Purchase_Special);
}

// --- The popup

bool PurchasePopup_Special_KRV::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    // Any other type leads to the success panel, which looks its offer up by productID.
    const bool asks = E_POPUP_TYPE(bag.GetInt("popupType")) == E_POPUP_TYPE::ASK_SPECIAL_PURCHASE;
    _askSpecialPurchase->GetObject().SetActive(asks);
    _specialpurchaseSuccess->GetObject().SetActive(!asks);
    DimLobbyOnly(objDontTouch);
    if (asks) {
        const auto* offer = bag.GetObject<Item>("iteminfo");
        if (!offer || !*offer) return false;
        _askSpecialPurchase->UpdateInfo(*offer);
    } else {
        if (const auto* callback = bag.GetObject<ui::OnConfirm>("callBack")) _confirmCallback = *callback;
        _specialpurchaseSuccess->UpdateInfo(bag.GetString("productID"));
    }
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void PurchasePopup_Special_KRV::ClosePopup() {
    // The member is emptied before the call, so a callback that closes this popup again doesn't
    // run a second time.
    if (const auto callback = std::exchange(_confirmCallback, {})) callback();
    InstantiatePopup::ClosePopup();
}

}  // namespace shop
