// Orders that are paid with diamonds or gold. What can't be paid, or isn't sold, is refused and costs
// nothing.
#include "engine/data/dates.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/store/goods.h"
#include "sandbox/shop/store/vip.h"
#include "sandbox/social/inbox/card_decks.h"

namespace sandbox {
namespace {

using namespace packets;
using enum _e_currency;

constexpr int64_t kDeckLasts = 30 * 86'400;
constexpr int64_t kMostTimeChips = 100;
constexpr auto kTimeChipLimit = _e_lcs_err_t(-9014);

template <class Products>
auto* OnSale(const Products& products, int32 number) {
    const auto found = std::ranges::find_if(products, [&](const auto& p) { return p.product_num == number; });
    return found == products.end() ? nullptr : &*found;
}

P_Card_Shop_Order_RES BuyCardDeck(User& user, const P_Card_Shop_Order_REQ& order) {
    P_Card_Shop_Order_RES reply;
    reply.product_num = order.product_num;
    reply.product_id = order.product_id;
    const auto* deck = OnSale(CardDecksOnSale(), order.product_num);
    auto* coupon = Vip::Of(user).FindCoupon(order.vip_coupon_no);
    if (!deck)
        reply.errCd = _e_lcs_err_t::end_of_sale;
    else if (order.vip_coupon_no != 0 && !coupon)
        reply.errCd = _e_lcs_err_t::order_card_vip_coupon_expire;
    else if (!user.Add(jewel, -deck->price))
        reply.errCd = _e_lcs_err_t::out_of_jewel;
    if (!Succeeded(reply.errCd)) return reply;

    const int64 gold_bought = deck->quantity + deck->bonus_gold;
    if (coupon) {
        reply.data.vip_coupon_bonus_gold = gold_bought / 100 * coupon->percent_value;
        coupon->use_dt =
            engine::DateText(engine::FromUnixSeconds(user.world.clock.Utc()), "yyyy-MM-dd HH:mm:ss");
        coupon->use_product_name = deck->name;
    }
    user.Add(gold, gold_bought + reply.data.vip_coupon_bonus_gold);
    if (deck->card_image_index > 500) GiveCardDeck(user, deck->card_image_index, kDeckLasts);
    reply.data.gold_cnt = gold_bought;
    reply.data.after_gold_cnt = reply.data.total_gold = user.Has(gold).amount;
    reply.data.gold_seq = user.Has(gold).sequence;
    reply.data.jewel_cnt = user.Has(jewel).amount;
    reply.data.jewel_seq = user.Has(jewel).sequence;
    reply.data.card_number = deck->card_image_index;
    return reply;
}

P_Time_Chip_Shop_Order_RES BuyTimeChips(User& user, const P_Time_Chip_Shop_Order_REQ& order) {
    P_Time_Chip_Shop_Order_RES reply;
    reply.product_num = order.product_num;
    const auto* chips = OnSale(TimeChipsOnSale(), order.product_num);
    const int64_t price = !chips ? 0 : chips->purchase_currency == gold ? chips->price * 100 : chips->price;
    if (!chips)
        reply.errCd = _e_lcs_err_t::end_of_sale;
    else if (user.Has(time_chip).amount + chips->quantity > kMostTimeChips)
        reply.errCd = kTimeChipLimit;
    else if (!user.Add(chips->purchase_currency, -price))
        reply.errCd = _e_lcs_err_t::out_of_jewel;
    if (!Succeeded(reply.errCd)) return reply;

    user.Add(time_chip, chips->quantity);
    reply.data = {chips->quantity,         user.Has(time_chip).amount, user.Has(time_chip).sequence,
                  user.Has(jewel).amount,  user.Has(jewel).sequence,   user.Has(gold).amount,
                  user.Has(gold).sequence, user.Has(gold).amount};
    return reply;
}

P_Poker_Chip_Shop_Order_RES BuyPokerChips(User& user, const P_Poker_Chip_Shop_Order_REQ& order) {
    P_Poker_Chip_Shop_Order_RES reply;
    reply.product_num = order.product_num;
    const auto* chips = OnSale(PokerChipsOnSale(), order.product_num);
    if (!chips)
        reply.errCd = _e_lcs_err_t::end_of_sale;
    else if (chips->vip_level > VipGrade(user))
        reply.errCd = _e_lcs_err_t::poker_chip_vip_level;
    else if (!user.Add(jewel, -chips->price))
        reply.errCd = _e_lcs_err_t::out_of_jewel;
    if (!Succeeded(reply.errCd)) return reply;

    user.Add(poker_chip, chips->quantity);
    reply.data = {chips->quantity,        user.Has(poker_chip).amount, user.Has(poker_chip).sequence,
                  user.Has(jewel).amount, user.Has(jewel).sequence,    user.Has(poker_chip).amount};
    return reply;
}

// The older shop: a diamond is worth 5,000 gold, whatever the product.
P_Gold_Shop_RES BuyGold(User& user, const P_Gold_Shop_REQ& order) {
    P_Gold_Shop_RES reply;
    constexpr int64 kPrice = 100, kGold = kPrice * 500'000;
    if (order.product_num <= 0)
        reply.errCd = _e_lcs_err_t::end_of_sale;
    else if (!user.Add(jewel, -kPrice))
        reply.errCd = _e_lcs_err_t::out_of_jewel;
    if (!Succeeded(reply.errCd)) return reply;
    user.Add(gold, kGold);
    reply.data = {kGold, user.Has(gold).amount, user.Has(gold).sequence, user.Has(jewel).amount,
                  user.Has(jewel).sequence};
    return reply;
}

// The shop for reward points, which nobody earns yet. What is sent by mail is ordered with an address; all
// else is 50 diamonds.
struct RewardPoints {
    int64_t amount = 2'000'000;  // in hundredths
    int32_t sequence = 1;
    List<_s_shop_rp_history> orders{{"Card room cap", "12,000", "2026-11-30", "river@example.com", 2, 1}};
};

P_RP_Shop_RES BuyReward(User& user, const P_RP_Shop_REQ& order) {
    constexpr int64_t kPrice = 850'000;
    P_RP_Shop_RES reply;
    RewardPoints& points = user.parts.Get<RewardPoints>();
    if (order.product_num <= 0)
        reply.errCd = _e_lcs_err_t::end_of_sale;
    else if (points.amount < kPrice)
        reply.errCd = _e_lcs_err_t::out_of_rp;
    if (!Succeeded(reply.errCd)) return reply;
    points.amount -= kPrice;
    reply.data.rp_cnt = points.amount;
    reply.data.rp_seq = ++points.sequence;
    reply.data.currency = order.email.empty() ? jewel : merchandise;
    if (order.email.empty()) {
        user.Add(jewel, 50);
        reply.data.currency_cnt = user.Has(jewel).amount;
        reply.data.currency_seq = user.Has(jewel).sequence;
    } else {
        const auto today = engine::DateText(engine::FromUnixSeconds(user.world.clock.Utc()), "yyyy-MM-dd");
        points.orders.insert(points.orders.begin(), {"Travel mug", "8,500", today, order.email, 1, 2});
    }
    return reply;
}

const Answers<User> order_rows{
    Answer<P_Card_Shop_Order_REQ>(BuyCardDeck),
    Answer<P_Time_Chip_Shop_Order_REQ>(BuyTimeChips),
    Answer<P_Poker_Chip_Shop_Order_REQ>(BuyPokerChips),
    Answer<P_Gold_Shop_REQ>(BuyGold),
    Answer<P_RP_Shop_REQ>(BuyReward),
    Answer<P_RP_History_REQ>([](User& user, const auto&) {
        P_RP_History_RES reply;
        reply.list_data = user.parts.Get<RewardPoints>().orders;
        return reply;
    }),
};

}  // namespace
}  // namespace sandbox
