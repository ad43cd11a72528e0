/*
 * Holds the catalogue of what is sold for money: diamonds, which are the same in every world, and
 * special offers, which are built once per world because some of their dates depend on its clock.
 * MoneyProducts joins both into one plain list, while FindOffer looks through the special offers
 * alone. The code that sells and delivers offers works with references into these lists, so they
 * must not change once built.
 */
#include "sandbox/shop/purchase/money_goods.h"

#include "engine/data/dates.h"
#include "engine/data/text_pattern.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;
using Kind = _e_special_product_type;

// One million gold: 1,000,000 times 100. So 3 * kMillion is 3,000,000 gold, and kMillion / 2 is
// 500,000.
constexpr int64 kMillion = 100'000'000;  // gold travels in hundredths

// Tickets in all languages. They take the place of bonus gold, which isn't shown beside them.
constexpr const char* kNightly =
    "1^Nightly Special ticket|2^每晚特別賽門票|3^每晚特别赛门票|4^나이틀리 스페셜 "
    "티켓|5^ナイトリースペシャルチケット";
constexpr const char* kMajor =
    "1^Weekend Major seat|2^週末大賽席位|3^周末大赛席位|4^위켄드 메이저 좌석|5^週末メジャー参加権";

// The start of a UTC day, counted from the world's present day: 0 is the midnight just past, 1 the
// next. The integer division cuts off the time of day. At second 100,000 with days = 1: 100,000 /
// 86,400 gives 1, plus 1 is 2, times 86,400 is 172,800, which is 1970-01-03 00:00:00.
std::string Midnight(const World& world, int days) {
    return engine::DateText(engine::FromUnixSeconds((world.clock.Utc() / 86'400 + days) * 86'400),
                            "yyyy-MM-dd HH:mm:ss");
}

// Rules for a new row: product_id must be unique, as FindOffer takes the first match, and so must
// product_num, under which each player's purchases are kept. The first_purchase rows must stand in
// the order of their steps, because the shop walks this list and doesn't look at type_order.
// "revenge_1" has to stay, since OfferComeback takes it without a test. English comes first in
// ticket names, because the ticket desk is given the first entry.
List<_s_shop_special_product_info> MakeOffers(const World& world) {
    // Where gold is paid daily, gold_quantity is one day's share and bonus_gold the sum of all
    // days, not an extra: daily_money pays 500,000 on each of 7 days, which makes its 3,500,000,
    // and daily_royal 3,000,000 on each of 30, which makes 90,000,000. In the other rows
    // bonus_gold is paid on top, at once.
    List<_s_shop_special_product_info> offers{
        {.name = "1^Starter pack|2^新手禮包|3^新手礼包|4^스타터 팩|5^スターターパック",
         .price = 499,
         .product_id = "starter_1",
         .product_type = Kind::first_purchase,
         .type_order = 1,
         .product_num = 101,
         .gold_quantity = 3 * kMillion,
         .bonus_gold = 6 * kMillion,
         .bonus_rate = 200,
         .card_validity = 7},
        {.name = "1^Beginners' allowance|2^新手津貼|3^新手津贴|4^초보자 데일리|5^ビギナーズデイリー",
         .price = 999,
         .product_id = "shark_daily",
         .product_type = Kind::shark_road_mission,
         .type_order = 1,
         .product_num = 102,
         .gold_quantity = kMillion / 2,
         .bonus_gold = 7 * kMillion,
         .bonus_rate = 150,
         .card_validity = 14,
         .benefit_day = 14,
         .sale_end_dt = Midnight(world, 1)},
        {.name = "1^Second step|2^第二階段禮包|3^第二阶段礼包|4^스타터 팩 2단계|5^スターターパック2",
         .price = 999,
         .product_id = "starter_2",
         .product_type = Kind::first_purchase,
         .type_order = 2,
         .product_num = 103,
         .gold_quantity = 17 * kMillion,
         .bonus_rate = 150,
         .card_validity = 14,
         .ticket_name = kNightly,
         .ticket_quantity = 1},
        {.name = "1^Third step|2^第三階段禮包|3^第三阶段礼包|4^스타터 팩 3단계|5^スターターパック3",
         .price = 1999,
         .product_id = "starter_3",
         .product_type = Kind::first_purchase,
         .type_order = 3,
         .product_num = 104,
         .gold_quantity = 32 * kMillion,
         .bonus_rate = 100,
         .card_validity = 30,
         .ticket_name = kNightly,
         .ticket_quantity = 2},
        {.name = "1^Daily gold|2^每日金幣|3^每日金币|4^데일리 골드|5^デイリーゴールド",
         .price = 499,
         .product_id = "daily_money",
         .product_type = Kind::daily_money,
         .type_order = 1,
         .product_num = 105,
         .gold_quantity = kMillion / 2,
         .bonus_gold = 7 * kMillion / 2,
         .bonus_rate = 120,
         .card_validity = 7,
         .benefit_day = 7},
        {.name =
             "1^Royal daily gold|2^尊爵每日金幣|3^尊爵每日金币|4^로열 데일리 골드|5^ロイヤルデイリーゴールド",
         .price = 2999,
         .product_id = "daily_royal",
         .product_type = Kind::premium_daily_reward,
         .type_order = 1,
         .product_num = 106,
         .gold_quantity = 3 * kMillion,
         .bonus_gold = 90 * kMillion,
         .bonus_rate = 250,
         .card_validity = 30,
         .benefit_day = 30},
        {.name = "1^All-in guard|2^全下保護|3^全下保护|4^올인 가드|5^オールインガード",
         .price = 799,
         .product_id = "allin_guard",
         .product_type = Kind::allin_guard,
         .type_order = 1,
         .product_num = 107,
         .gold_quantity = 4 * kMillion,
         .bonus_rate = 100,
         .card_validity = 7,
         .free_gold = kMillion,
         .free_limit = 5,
         .benefit_day = 7},
        {.name = "1^Series package|2^系列賽組合|3^系列赛组合|4^시리즈 패키지|5^シリーズパック",
         .price = 1499,
         .product_id = "series_sale",
         .product_type = Kind::sale_event,
         .type_order = 1,
         .product_num = 108,
         .gold_quantity = 16 * kMillion,
         .bonus_rate = 80,
         .card_validity = 14,
         .ticket_name = kMajor,
         .ticket_quantity = 1,
         .sale_end_dt = Midnight(world, 9)},
        {.name = "1^Bronze live package|2^銅級現場禮包|3^铜级现场礼包|4^브론즈 라이브 "
                 "패키지|5^ブロンズライブパック",
         .price = 2499,
         .product_id = "live_bronze",
         .product_type = Kind::package_event,
         .type_order = 1,
         .product_num = 109,
         .gold_quantity = 20 * kMillion,
         .bonus_rate = 0,
         .card_validity = 30,
         .ticket_name = kMajor,
         .ticket_quantity = 1},
        {.name = "1^Comeback|2^逆轉優惠|3^逆转优惠|4^리벤지 패키지|5^リベンジパック",
         .price = 299,
         .product_id = "revenge_1",
         .product_type = Kind::allin_offer,
         .type_order = 1,
         .product_num = 110,
         .gold_quantity = 3 * kMillion,
         .bonus_gold = 3 * kMillion,
         .bonus_rate = 100,
         .card_validity = 3},
        {.name = "1^Beginners' diamonds|2^新手鑽石|3^新手钻石|4^초보자 다이아|5^ビギナーズダイヤ",
         .price = 499,
         .product_id = "shark_diamonds",
         .product_type = Kind::shark_road_mission,
         .type_order = 2,
         .product_num = 111,
         .bonus_rate = 150,
         .jewel_quantity = 500}};
    for (auto& offer : offers) {
        offer.onsale = 1;
        // A package can be bought three times, the rest once. The limit has no effect on offers
        // with a benefit_day: those can be bought again as soon as the last purchase has run out.
        offer.buy_limit = offer.product_type == Kind::package_event ? 3 : 1;
    }
    return offers;
}

// Kept in the world's parts, so that two worlds with different clocks don't share sale dates.
struct Catalogue {
    List<_s_shop_special_product_info> offers;
};

}  // namespace

const List<_s_shop_jewel_product_info>& Diamonds() {
    // The image index follows from the number, 301 giving 1 and 306 giving 6, so a number outside
    // this run would also ask for another image. Only 304 gets view_type 1. The pattern groups
    // thousands: 1900 becomes "1,900" in each language.
    const auto row = [](const char* id, int32 number, int32 price, int32 diamonds) {
        return _s_shop_jewel_product_info{
            .product_id = id,
            .product_num = number,
            .image_index = number - 300,
            .view_type = uint8(number == 304),
            .name = engine::FillText(
                "1^{0:#,0} diamonds|2^{0:#,0} 鑽石|3^{0:#,0} 钻石|4^다이아 {0:#,0}개|5^ダイヤ{0:#,0}個",
                diamonds),
            .price = price,
            .quantity = diamonds};
    };
    // Built on the first call and shared from then on; it can be static because nothing in it
    // depends on a world.
    static const List<_s_shop_jewel_product_info> all{
        row("diamonds_60", 301, 199, 60),       row("diamonds_160", 302, 499, 160),
        row("diamonds_340", 303, 999, 340),     row("diamonds_720", 304, 1999, 720),
        row("diamonds_1900", 305, 4999, 1'900), row("diamonds_4000", 306, 9999, 4'000)};
    return all;
}

const List<_s_shop_special_product_info>& SpecialOffers(World& world) {
    auto& offers = world.parts.Get<Catalogue>().offers;
    // Built when first asked for, so the sale ends count from that day and don't move as the clock
    // goes on. Later calls must return the same elements: the step-by-step starter offers are
    // recognized by their address, and a rebuilt list would leave old references dangling.
    if (offers.empty()) offers = MakeOffers(world);
    return offers;
}

std::vector<MoneyProduct> MoneyProducts(World& world) {
    // Copies, diamonds first, so the result doesn't depend on the lists it came from.
    std::vector<MoneyProduct> all;
    for (const auto& diamonds : Diamonds())
        all.push_back({diamonds.product_id, diamonds.name, diamonds.price});
    for (const auto& offer : SpecialOffers(world)) all.push_back({offer.product_id, offer.name, offer.price});
    return all;
}

// Null for an unknown id, and for the id of a diamond product too. The pointer leads into the
// world's own list and holds as long as the world does.
const _s_shop_special_product_info* FindOffer(World& world, std::string_view id) {
    const auto& offers = SpecialOffers(world);
    const auto found = std::ranges::find(offers, id, &_s_shop_special_product_info::product_id);
    return found == offers.end() ? nullptr : &*found;
}

}  // namespace sandbox
