// Special offers to look at: ./run --screen SpecialOfferPopup
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/layout.h"
#include "net/packets/lobby/shared/account.h"
#include "shop/model/shop_lists.h"
#include "shop/offers/special_offer_card.h"
#include "shop/offers/special_offer_popup.h"
#include "shop/purchase/special_purchase_success.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace shop {
namespace {

using namespace packets;
using Kind = _e_special_product_type;
using ui::OfferPopupType;

// The UTC time that far ahead, as text. It is worked out when a sample opens, so a countdown of 95
// minutes starts at about 1 hour 35 on each opening.
std::string In(std::chrono::minutes time) {
    return engine::DateText(app::GetCurrentUTCTime() + time, "yyyy-MM-dd HH:mm:ss");
}

// One offer of each kind. The last digit of a number is the offer's order; those from 100 on are bought
// already.
void FillShop() {
    // Gold is counted in hundredths, so this is one million of it.
    constexpr int64 kMillion = 100'000'000;
    commands::ClientHost::Instance();  // screens ask a server, which isn't there
    const auto offers = std::make_shared<P_Get_Shop_Special_List_RES>();
    const auto standings = std::make_shared<P_Get_Shop_Special_UserInfo_List_RES>();
    const auto add = [&](Kind kind, uint8 order, const char* name, int32 price, bool bought = false) {
        // A kind with the value 1 and order 2 gives 12, or 112 when bought. Without the 100, the
        // two daily gold offers below would share a number, and a search by number would return
        // the first for both.
        const int32 number = 10 * int32(kind) + order + 100 * bought;
        // The comparison in ticket_quantity yields 1 or 0: a ticket for sale events and for offers
        // of order 2 and up, none for the rest. The sale lasts 200 hours and so outlives the
        // player's own dates of 95 minutes or 150 hours.
        offers->list_data_special.push_back(
            {.name = name,
             .price = price,
             .product_id = std::to_string(number),
             .product_type = kind,
             .type_order = order,
             .product_num = number,
             .gold_quantity = 3 * kMillion,
             .bonus_gold = 6 * kMillion,
             .bonus_rate = 200,
             .jewel_quantity = 500,
             .card_validity = 7,
             .free_gold = kMillion,
             .free_limit = 5,
             .ticket_name = "1^Sunday ticket|4^일요일 티켓|5^サンデーチケット",
             .ticket_quantity = kind == Kind::sale_event || order > 1,
             .benefit_day = 14,
             .buy_limit = 3,
             .sale_end_dt = In(std::chrono::hours(200))});
        // A bought offer needs a date, since SaleOf can call it a pause only with one; 9'000
        // minutes are 6 days and 6 hours. Kinds not named here get no date until they are bought.
        const bool ends = bought || kind == Kind::allin_offer || kind == Kind::shark_road_mission;
        // These values carry no field names, so their order must follow the struct. The days of a
        // bought offer read collected, collected, missed, collected; the rest of the 14 are not
        // yet said.
        standings->list_data_user_special.push_back(
            {number, kind, int8(order), 1, !bought, ends ? In(std::chrono::minutes(bought ? 9'000 : 95)) : "",
             bought ? "1|1|0|1|" : "", 1});
    };
    add(Kind::first_purchase, 1, "1^Starter pack|4^스타터 팩|5^スターターパック", 499);
    add(Kind::first_purchase, 2, "1^Second step|4^스타터 팩 2단계|5^スターターパック2", 999);
    add(Kind::allin_offer, 1, "1^Comeback|4^리벤지 패키지|5^リベンジパック", 299);
    add(Kind::allin_guard, 1, "1^All-in guard|4^올인 가드|5^オールインガード", 799);
    add(Kind::daily_money, 1, "1^Daily gold|4^데일리 골드|5^デイリーゴールド", 499);
    // Same kind and order as the line above, to have a bought offer beside one that is still for
    // sale.
    add(Kind::daily_money, 1, "1^Daily gold|4^데일리 골드|5^デイリーゴールド", 499, true);
    add(Kind::premium_daily_reward, 1, "1^Royal daily gold|4^로열 데일리 골드|5^ロイヤルデイリーゴールド",
        2999);
    add(Kind::sale_event, 1, "1^Series package|4^시리즈 패키지|5^シリーズパック", 1499);
    add(Kind::package_event, 3, "1^Gold live package|4^골드 라이브 패키지|5^ゴールドライブパック", 9999);
    add(Kind::shark_road_mission, 1, "1^Beginners' allowance|4^초보자 데일리|5^ビギナーズデイリー", 999);
    add(Kind::shark_road_mission, 2, "1^Beginners' diamonds|4^초보자 다이아|5^ビギナーズダイヤ", 499);
    // Both calls raise OffersChanged; after the second, products and standings fit together.
    ShopLists::Instance()->Set(std::shared_ptr<const P_Get_Shop_Special_List_RES>(offers));
    ShopLists::Instance()->Set(std::shared_ptr<const P_Get_Shop_Special_UserInfo_List_RES>(standings));
}

// Captures by copy, because the lambda runs after this function has returned. The shop is filled
// before the popup opens, so that the number can be found in its lists.
ui::PopupSample OfferSample(const char* screen, OfferPopupType type, int32 number) {
    return {screen, [=] {
                FillShop();
                ui::ShowSpecialOfferPopup(type, {.balance = number});
            }};
}

template <class Card>
void ShowCards() {
    FillShop();
    engine::Object& place = ui::PopupManager::Instance()->GetPopupController()->GetObject();
    const auto list = engine::Layouts::Build("OfferSampleList", place)->Find("list");
    // Cards come in the order of FillShop, not in that of the shop's tab. FindOffer can't return
    // null here, as each standing was added together with its product.
    for (const auto& standing : ShopLists::Instance()->SpecialShopUserInfo()->list_data_user_special)
        engine::Layouts::Build<Card>(*list)->UpdateInfo(
            ShopLists::Instance()->FindOffer(standing.product_num));
}

// The numbers have to be among those that FillShop makes: 81 is order 1 of the kind with the value
// 8. The package sample passes 0, which none of its products has.
const ui::PopupSample offer_samples[] = {
    OfferSample("SpecialOfferPopup", OfferPopupType::Starter, 11),
    OfferSample("SpecialOfferPopup_Step2", OfferPopupType::Starter, 12),
    OfferSample("SpecialOfferPopup_Daily", OfferPopupType::DailyBonus2, 61),
    OfferSample("SpecialOfferPopup_Guard", OfferPopupType::AllinGuard, 31),
    OfferSample("SpecialOfferPopup_Package", OfferPopupType::PackageEvent, 0),
    {"SharkRoadOfferPopup",
     [] {
         FillShop();
         ui::ShowSharkRoadOfferPopup(81, In(std::chrono::minutes(95)));
     }},
    {"AllinMoneyPopup_Offer",
     [] {
         FillShop();
         ui::ShowAllinMoneyPopup(std::make_shared<const _s_popuplist_info>(
             _s_popuplist_info{.type = popuplist::allin_reward_info,
                               .balance = 1'000'000,
                               .nickname = "1/3",
                               .allin_cnt = "21",
                               .tmp_1 = In(std::chrono::minutes(95))}));
     }},
    {"Item_SpecialOffer", ShowCards<Item_SpecialOffer>},
    {"Item_SpecialOffer_pc", ShowCards<Item_SpecialOffer_pc>},
};

}  // namespace
}  // namespace shop
