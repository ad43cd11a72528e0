/*
 * Shows a special offer, found by its number, in a panel that hides itself when there is no such
 * product or when the offer's time is up.
 */
#include "shop/offers/special_offer_panel.h"

#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

const studio::Receiver fill_revenge(ui::FillRevenge, [](engine::Object& panel, int32_t number,
                                                        const std::string& expire_date) {
    if (const auto revenge = panel.Get<Revenge>()) revenge->Show(number, expire_date);
});

}  // namespace

// Returns false, with the panel hidden, if the product list lacks the number or hasn't come yet.
bool SpecialOfferPanel::Show(int32_t number, const std::string& expire_date) {
    const auto shop = ShopLists::Instance();
    const auto* product = shop->GetOfferItemInfo(number);
    GetObject().SetActive(product != nullptr);
    if (!product) return false;
    if (expire_date.empty()) {
        UpdateInfo(shop->FindOffer(number));
    } else {
        // It has just been made, maybe again: what the list says of the player is older.
        ListItemInfo offer = *MakeItem(*product);
        // Items are shared as const, so the date goes into a separate copy before that is shared
        // in turn.
        offer._special_expire_dt = expire_date;
        UpdateInfo(std::make_shared<const ListItemInfo>(std::move(offer)));
        shop->AskForStandings();
    }
    return true;
}

void SpecialOfferPanel::UpdateInfo(Item offer) {
    OfferView::UpdateInfo(std::move(offer));
    _textKicker->Set(OfferKicker(*Offer()));
}

void SpecialOfferPanel::OnExpired() {
    // Hidden first, so that listeners to Expired already find the panel gone; the base would hide
    // just the buy button.
    GetObject().SetActive(false);
    Expired.Raise();
}

}  // namespace shop
