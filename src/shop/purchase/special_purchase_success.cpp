/*
 * Fills the panel that follows a bought special offer, and clears the screen when the player
 * confirms: UpdateInfo looks the offer up by its product id and takes the texts from the shared
 * offer helpers, and OnClickOk closes the offer popups along with the one that holds the panel.
 */
#include "shop/purchase/special_purchase_success.h"

#include "app/sound/sound_manager.h"
#include "engine/content/terms.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_manager.h"

namespace shop {
namespace {

using Kind = packets::_e_special_product_type;

// Where the goods are to be found.
const char* ArrivalTerm(const ListItemInfo& offer) {
    switch (offer._special_product_type) {
        case Kind::allin_guard:
            return "sop_end_allin";
        case Kind::shark_road_mission:
        case Kind::daily_money:
        case Kind::premium_daily_reward:
            // Just the shark road offer of diamonds fails this test; the two daily kinds always
            // pass it.
            return IsDaily(offer) ? "sop_end_daily" : "common_bm_notice_mob";
        default:
            return offer._special_ticket_quantity > 0 ? "sop_end_ticket" : "sop_end_coin";
    }
}

}  // namespace

void SpecialPurchaseSuccess_KRV::UpdateInfo(const std::string& productId) {
    const auto* const product = ShopLists::Instance()->GetOfferItemInfo(productId);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::IngameShop);  // the table is next
    // An id that ShopLists doesn't know leaves the panel as it was, but the shop above is closed
    // all the same.
    if (!product) return;
    const Item offer = MakeItem(*product);
    _picture->Set(*offer);
    _textName->Set(OfferName(*offer));
    // For a daily offer the gold line names the amount and the number of days, which OfferReward
    // doesn't.
    _textSubNamet->Set(IsDaily(*offer) ? LinesOf(*offer).gold : OfferReward(*offer));
    _textExplane1->Set(engine::Terms::Text(ArrivalTerm(*offer)));
}

void SpecialPurchaseSuccess_KRV::OnClickOk() {
    app::SoundManager::Instance()->PlaySound(17);
    const auto popups = ui::PopupManager::Instance();
    for (const ui::PopupKind* kind :
         {&ui::PopupType::SpecialOffer_Starter, &ui::PopupType::SpecialOffer_DailyBonus,
          &ui::PopupType::SpecialOffer_AllinGuard, &ui::PopupType::SpecialOffer_PackageEvent,
          &ui::PopupType::SharkRoadOfferPopup, &ui::PopupType::AllinMoney, &ui::PopupType::Purchase_Special})
        popups->ClosePopup(*kind);
}

}  // namespace shop
