#include "shop/offers/special_offer_panel.h"

#include "engine/content/terms.h"
#include "shop/model/shop_lists.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using Kind = packets::_e_special_product_type;

const studio::Receiver fill_revenge(ui::FillRevenge, [](engine::Object& panel, int32_t number,
                                                        const std::string& expire_date) {
    if (const auto revenge = panel.Get<Revenge>()) revenge->Show(number, expire_date);
});

const char* KickerOf(Kind kind) {
    switch (kind) {
        case Kind::allin_offer:
            return "offer_revenge_kicker";
        case Kind::allin_guard:
            return "offer_guard_kicker";
        case Kind::daily_money:
        case Kind::premium_daily_reward:
            return "offer_daily_kicker";
        case Kind::shark_road_mission:
            return "offer_shark_kicker";
        default:
            return "offer_starter_kicker";
    }
}

}  // namespace

bool SpecialOfferPanel::Show(int32_t number, const std::string& expire_date) {
    const Item offer = ShopLists::Instance()->FindOffer(number);
    GetObject().SetActive(offer != nullptr);
    if (!offer) return false;
    ListItemInfo shown = *offer;
    if (!expire_date.empty()) shown._special_expire_dt = expire_date;
    UpdateInfo(std::make_shared<const ListItemInfo>(std::move(shown)));
    return true;
}

void SpecialOfferPanel::UpdateInfo(Item offer) {
    OfferView::UpdateInfo(std::move(offer));
    _textKicker->Set(engine::Terms::Text(KickerOf(Offer()->_special_product_type)));
}

void SpecialOfferPanel::OnExpired() {
    GetObject().SetActive(false);
    Expired.Raise();
}

}  // namespace shop
