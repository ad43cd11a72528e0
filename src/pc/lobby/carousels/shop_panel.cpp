/*
 * Shows one shop product and, for some offers, counts down to its end. Set stores the record and
 * starts Run, which calls SetData once a second until the shop's lists know the product, then
 * rewrites the time as long as ends_ is set. SetData branches to ShowOffer or ShowCardDeck, and
 * ShowOffer takes its look from kLooks. When the time is over, the panel reports it to the
 * PCLobbyShop above it, which decides on a reload. A change of the offers restarts the whole run.
 */
#include "pc/lobby/carousels/shop_panel.h"

#include "app/sound/sound_manager.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "engine/data/numbers.h"
#include "pc/lobby/carousels/carousels.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"

namespace pc {
namespace {

using app::FillTerm;
using Product = packets::_e_special_product_type;

enum ShopType { kSpecial = 1, kDiamonds, kCardDeck };
constexpr const char* kAtlas = "008.shop";

// How a special offer is advertised. The first row that fits counts; order 0 fits all.
struct OfferLook {
    Product product;
    int order;
    // A null picture, text or time is skipped by ShowOffer.
    const char *picture, *text, *time;
    const char* title = "krv_pc_main_ui_goods";
};
// Within a product, the row of order 0 must come last, as it would hide those after it. A
// first_purchase offer of type_order 3 gets sop_10007_pc, and one of 9 falls through to the row
// without a text.
constexpr OfferLook kLooks[] = {
    {Product::first_purchase, 1, "shortcut_starter", "sop_10004_pc", "sop_10008"},
    {Product::first_purchase, 2, "shortcut_starter", "sop_10005_pc", "sop_10008"},
    {Product::first_purchase, 3, "shortcut_starter", "sop_10007_pc", "sop_10008"},
    {Product::first_purchase, 4, "shortcut_starter", "sop_10008_pc", "sop_10008"},
    {Product::first_purchase, 5, "shortcut_starter", "sop_10006_pc", "sop_10008"},
    {Product::first_purchase, 0, "shortcut_starter", nullptr, "sop_10008"},
    {Product::allin_offer, 0, "shortcut_revenge", "sop_40004_pc", nullptr, "sop_40005"},
    {Product::allin_guard, 0, "shortcut_allinguard", "sop_30002_pc", "sop_30003_pc"},
    {Product::daily_money, 0, "shortcut_dailybonus", "sop_20002_pc", "sop_20003_pc"},
    {Product::sale_event, 0, "shortcut_carddeck", "sop_50004_pc", "sop_50006_pc"},
    {Product::premium_daily_reward, 0, "shortcut_dailybonus2", "sop_20002_pc", "sop_20004_pc"},
    {Product::package_event, 1, "shortcut_bronze_ticket", "shop_lobby_pc_title_text", nullptr,
     "shop_lobby_pc_subtitle_text"},
    {Product::package_event, 2, "shortcut_silver_ticket", "shop_lobby_pc_title_text", nullptr,
     "shop_lobby_pc_subtitle_text"},
    {Product::package_event, 3, "shortcut_gold_ticket", "shop_lobby_pc_title_text", nullptr,
     "shop_lobby_pc_subtitle_text"},
    {Product::package_event, 0, nullptr, "shop_lobby_pc_title_text", nullptr, "shop_lobby_pc_subtitle_text"},
    {Product::shark_road_mission, 1, "shortcut_sharkroaddaily", "sop_20002_pc", nullptr,
     "sharkroad_lobby_bm_subtitle"},
    {Product::shark_road_mission, 2, "shortcut_sharkroaddia", "sharkroad_lobby_bm_title", nullptr,
     "sharkroad_lobby_bm_subtitle"},
    {Product::shark_road_mission, 0, nullptr, nullptr, nullptr, "sharkroad_lobby_bm_subtitle"}};

// What fills the term depends on the product: the bonus rate, the days of benefit, or for a sale
// the month and day of its end.
std::string OfferText(const char* term, const packets::_s_shop_special_product_info& offer) {
    if (offer.product_type == Product::first_purchase) return FillTerm(term, offer.bonus_rate);
    if (offer.product_type != Product::sale_event) return FillTerm(term, int(offer.benefit_day));
    const auto end = app::ConvertUTCToLocalTime_DateTime(offer.sale_end_dt);
    // The day is taken after the change to local time, as it can differ from the UTC one.
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(end));
    return FillTerm(term, int(unsigned(day.month())), int(unsigned(day.day())));
}

}  // namespace

std::string RemainingTimeText(double seconds) {
    if (seconds < 0) return "0 sec";
    const auto whole = int64_t(seconds);
    // 104,400 seconds give 1 day and 29 % 24 = 5 hours, and 7,384 give 02:03:04. The last fraction
    // of a second shows as 00:00:00.
    const int64_t days = whole / 86'400, hours = whole / 3'600 % 24;
    if (days > 0) return FillTerm("common_date_days", days) + " " + FillTerm("common_time_hour", hours);
    return fmt::format("{:02}:{:02}:{:02}", hours, whole / 60 % 60, whole % 60);
}

void ItemPCbottomShop::Set(const packets::_s_user_shop_pc_info& info) {
    _info = info;
    Restart();
    // A daily offer may have been bought since.
    shop::ShopLists::Instance()->OffersChanged.Add(this, &ItemPCbottomShop::Restart);
}

engine::Routine ItemPCbottomShop::Run() {
    while (!SetData()) co_await engine::Seconds(1);
    // With an empty ends_ the routine finishes, and the time text from SetData stays.
    while (!ends_.empty()) {
        const double left = app::GetLeftSecondByUTCTimeString(ends_);
        _Text_time->Set(RemainingTimeText(left));
        co_await engine::Seconds(0.1);
        // The loop goes on reporting ten times a second, and PCLobbyShop holds the repeats back.
        // The end is part of the name that it gets, so an offer with a new end counts as another
        // one.
        if (const auto carousel = GetObject().GetAbove<PCLobbyShop>(); carousel && left < 0)
            carousel->OnOfferExpired(_info.product_id + ends_);
    }
}

bool ItemPCbottomShop::SetData() {
    // A panel may be restarted while it counts down, and would otherwise keep the old end.
    ends_.clear();
    _img_back->Clear();
    _goDiaIcon->Hide();
    if (_info.shop_type == kSpecial) return ShowOffer();
    // Other types count as known, or Run would try again without end.
    if (_info.shop_type != kDiamonds && _info.shop_type != kCardDeck) return true;
    _Text_title->SetTerm("krv_pc_main_ui_goods2");
    _Text_time->SetTerm("sop_70003_pc");
    return _info.shop_type == kDiamonds || ShowCardDeck();
}

bool ItemPCbottomShop::ShowCardDeck() {
    _img_back->Set(kAtlas, "shortcut_carddeck");
    _Text_ItemDesc->SetTerm("sop_70002_pc");
    const auto* deck = shop::ShopLists::Instance()->FindCardDeck(_info.product_id);
    // The picture and description are already up while the name and price wait for the list.
    if (!deck) return false;
    _Text_Itemname->Set(app::GetParseLocalizeText(deck->name));
    _goDiaIcon->Show();
    _Text_price->Set(std::to_string(deck->price));
    return true;
}

bool ItemPCbottomShop::ShowOffer() {
    const auto* offer = shop::ShopLists::Instance()->GetOfferItemInfo(_info.product_id);
    if (!offer) return false;
    _Text_Itemname->Set(app::GetParseLocalizeText(offer->name));
    _Text_price->Set(shop::DollarText(offer->price));
    const auto look = std::ranges::find_if(kLooks, [&](const OfferLook& row) {
        return row.product == offer->product_type && (row.order == 0 || row.order == offer->type_order);
    });
    // An offer without a row still has its name and price, and counts as known.
    if (look == std::end(kLooks)) return _Text_title->SetTerm("krv_pc_main_ui_goods"), true;
    _Text_title->SetTerm(look->title);
    if (look->picture) _img_back->Set(kAtlas, look->picture);
    if (look->text) _Text_ItemDesc->Set(OfferText(look->text, *offer));
    if (look->time) _Text_time->SetTerm(look->time);
    // A daily offer that can't be bought now loses its price. This must follow the look, whose
    // time text it replaces.
    if (const shop::Item own = shop::ShopLists::Instance()->FindOffer(offer->product_num);
        own && shop::IsDaily(*own) && own->_special_buy_enable != 1) {
        _Text_price->Clear();
        _Text_time->SetTerm("sop_20007");
    }
    // Only these two products count down, and Run then writes over the time text.
    if (offer->product_type == Product::allin_offer) ends_ = _info.expire_dt;
    if (offer->product_type == Product::shark_road_mission) ends_ = offer->sale_end_dt;
    return true;
}

void ItemPCbottomShop::OnClickShop() {
    app::SoundManager::Instance()->PlaySound(37);
    // The types start at 1, so kCardDeck, which is 3, gives the tab of value 2.
    if (const auto lobby = PCLobbyMain::Current())
        lobby->ShowShopByType(PCLobbyMain::ShopTab(_info.shop_type - 1));
}

}  // namespace pc
