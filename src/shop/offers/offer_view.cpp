#include "shop/offers/offer_view.h"

#include "app/data_manager.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using app::FillTerm;

constexpr int64_t kTicks = 10'000'000;                   // of a second
constexpr const char* kExpired = "the offer has ended";  // names a delayed call

void ShowText(engine::Ref<engine::Text> text, const std::string& content) {
    text->Set(content);
    text->Show(!content.empty());
}

// Offers to one player have a time of their own. That of the others is when they can be bought again.
bool Ends(const ListItemInfo& offer) {
    using enum packets::_e_special_product_type;
    return !offer._special_expire_dt.empty() &&
           (offer._special_product_type == allin_offer || offer._special_product_type == shark_road_mission);
}

}  // namespace

void OfferView::OnCreated() {
    engine::Terms::Changed().Add(this, [this] {
        if (_iteminfo) UpdateInfo(_iteminfo);
    });
}

void OfferView::UpdateInfo(Item offer) {
    _iteminfo = std::move(offer);
    guard_.Clear();
    CancelCalls(kExpired);
    const ListItemInfo& info = *_iteminfo;
    const bool can_buy = info._special_buy_enable == 1;
    const bool runs = !can_buy && ComesAgain(info) && !info._special_expire_dt.empty();

    const OfferLines lines = LinesOf(info);
    if (_picture) _picture->Set(info);
    _text_Title->Set(OfferName(info));
    _text_rate->Set(fmt::format("+{}%", info._special_bonus_rate));
    _image_rate->Show(can_buy && info._special_bonus_rate > 0);
    _text_day->Set(FillTerm("common_date_days", int(info._special_card_validity)));
    ShowText(_text_coin, lines.gold);
    ShowText(_text_bonus, lines.bonus);
    ShowText(_text_Explain, lines.note);
    ShowText(_text_limit, lines.limit);
    _text_price->Set(DollarText(info._price));
    _text_Guide->Set(OfferGuide(info));
    _goBuy->Show(can_buy);
    _goBought->Show(runs);
    _goSoldOut->Show(!can_buy && !runs);
    _goTime->Show(can_buy && Ends(info));

    if (!runs && !Ends(info)) return countdown_.Stop();
    const auto at_zero = [this] {
        OnExpired();
        ShopLists::Instance()->AskForStandings();
    };
    countdown_.Until(
        info._special_expire_dt, [this](int seconds) { DrawTime(seconds); }, at_zero);
    if (can_buy && !countdown_.Running())
        After(
            0.1, [this] { OnExpired(); }, engine::CallClock::Game, kExpired);
}

void OfferView::DrawTime(int seconds) {
    _text_time->Set(app::GetLeftTimeStringByUTCTimeString(_iteminfo->_special_expire_dt));
    _text_repurchase->Set(FillTerm("sop_repurchase", app::GetRemainTimeString(seconds * kTicks)));
}

void OfferView::OnExpired() { _goBuy->Show(false); }

void OfferView::OnClickSpecialPurchase() {
    if (!_iteminfo || _iteminfo->_special_buy_enable == 0 || !guard_.Take()) return;
    app::DataManager::Instance()->SpecialPurchaseItemInfo = _iteminfo;
    ui::ShowAskSpecialPurchasePopup(ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE::ASK_SPECIAL_PURCHASE,
                                    _iteminfo, IsInShop());
}

}  // namespace shop
