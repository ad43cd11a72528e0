/*
 * Draws one special offer and opens the popup that sells it. UpdateInfo takes the offer in and
 * draws it; SaleOf decides between the buy button, the pause and the sold-out mark. While there is
 * a date to wait for, a countdown renews the time texts, and at zero it calls OnExpired, which
 * derived views may override, and asks the server for the player's standing.
 */
#include "shop/offers/offer_view.h"

#include "app/data_manager.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using app::FillTerm;

constexpr int64_t kTicks = 10'000'000;  // of a second

void ShowText(engine::Ref<engine::Text> text, const std::string& content) {
    text->Set(content);
    text->Show(!content.empty());
}

// For one player. Popups know only what the list says of him, or that the offer has just been made to him.
enum class Sale { Open, Pauses, Over };

// The server's list may go on offering what has ended.
Sale SaleOf(const ListItemInfo& offer) {
    if (HasEnded(offer)) return Sale::Over;
    if (offer._special_buy_enable == 1) return Sale::Open;
    // A pause needs a date to count down to; without one the offer is over.
    return ComesAgain(offer) && !offer._special_expire_dt.empty() ? Sale::Pauses : Sale::Over;
}

}  // namespace

void OfferView::OnCreated() {
    engine::Terms::Changed().Add(this, [this] {
        // UpdateInfo is virtual, so derived views renew their own parts as well.
        if (_iteminfo) UpdateInfo(_iteminfo);
    });
}

void OfferView::UpdateInfo(Item offer) {
    _iteminfo = std::move(offer);
    guard_.Clear();
    DrawTexts();
    DrawSale();
}

void OfferView::DrawTexts() {
    const ListItemInfo& info = *_iteminfo;
    const OfferLines lines = LinesOf(info);
    if (_picture) _picture->Set(info);
    _text_Title->Set(OfferName(info));
    _text_rate->Set(fmt::format("+{}%", info._special_bonus_rate));
    _image_rate->Show(SaleOf(info) == Sale::Open && info._special_bonus_rate > 0);
    _text_day->Set(FillTerm("common_date_days", int(info._special_card_validity)));
    ShowText(_text_coin, lines.gold);
    ShowText(_text_bonus, lines.bonus);
    ShowText(_text_Explain, lines.note);
    ShowText(_text_limit, lines.limit);
    _text_price->Set(DollarText(info._price));
    _text_Guide->Set(OfferGuide(info));
}

void OfferView::DrawSale() {
    const ListItemInfo& info = *_iteminfo;
    const Sale sale = SaleOf(info);
    _goBuy->Show(sale == Sale::Open);
    _goBought->Show(sale == Sale::Pauses);
    _goSoldOut->Show(sale == Sale::Over);
    _goTime->Show(sale == Sale::Open && Ends(info));

    // One countdown serves both waits, for the end of a sale and for the end of a pause. With
    // neither it has to stop, as it may still run for the offer shown before.
    if (sale != Sale::Pauses && !Ends(info)) return countdown_.Stop();
    const auto at_zero = [this] {
        OnExpired();
        ShopLists::Instance()->AskForStandings();
    };
    countdown_.Until(
        info._special_expire_dt, [this](int seconds) { DrawTime(seconds); }, at_zero);
}

void OfferView::DrawTime(int seconds) {
    _text_time->Set(app::GetLeftTimeStringByUTCTimeString(_iteminfo->_special_expire_dt));
    // kTicks has 64 bits, so 300 seconds become 3,000,000,000 ticks without overflowing an int.
    _text_repurchase->Set(FillTerm("sop_repurchase", app::GetRemainTimeString(seconds * kTicks)));
}

void OfferView::OnExpired() { _goBuy->Show(false); }

void OfferView::OnClickSpecialPurchase() {
    // The state is checked anew, since the offer may have ended after it was drawn. The guard
    // comes last, so that a refused press doesn't take it.
    if (!_iteminfo || SaleOf(*_iteminfo) != Sale::Open || !guard_.Take()) return;
    app::DataManager::Instance()->SpecialPurchaseItemInfo = _iteminfo;
    ui::ShowAskSpecialPurchasePopup(ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE::ASK_SPECIAL_PURCHASE,
                                    _iteminfo, IsInShop());
}

}  // namespace shop
