#include "sandbox/shop/store/goods.h"

#include "net/packets/lobby/system/orders_and_rewards.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/user.h"
#include "sandbox/shop/purchase/money_goods.h"

namespace sandbox {
namespace {

using namespace packets;

const Answers<User> goods_rows{
    Answer<P_Get_Shop_List_REQ>([](User&, const auto&) {
        P_Get_Shop_List_RES reply;
        reply.list_data_jewel = Diamonds();
        reply.list_data_card = CardDecksOnSale();
        reply.list_data_time_chip = TimeChipsOnSale();
        reply.list_data_poker_chip = PokerChipsOnSale();
        return reply;
    }),
    Answer<P_Get_Time_Chip_Shop_List_REQ>([](User&, const auto&) {
        P_Get_Time_Chip_Shop_List_RES reply;
        reply.list_data = TimeChipsOnSale();
        return reply;
    }),
    Answer<P_Get_Poker_Chip_Shop_List_REQ>([](User&, const auto&) {
        P_Get_Poker_Chip_Shop_List_RES reply;
        reply.list_data = PokerChipsOnSale();
        return reply;
    }),
};

}  // namespace

const List<_s_shop_card_product_info>& CardDecksOnSale() {
    constexpr int32 kForALimitedTime = 208;  // is told by the picture
    static const List<_s_shop_card_product_info> decks = [] {
        const auto row = [](const char* id, int32 number, int32 card, const char* name, int32 price,
                            int64 gold, int64 bonus, int32 pile) {
            return _s_shop_card_product_info{pile, card, number == 204, name, price, gold, id, number, bonus};
        };
        return List<_s_shop_card_product_info>{
            row("deck_ruby", 205, 500, "1^Ruby deck|2^紅寶石牌組|3^红宝石牌组|4^루비 덱|5^ルビーデッキ", 60,
                30'000'000, 0, 1),
            row("deck_ocean", 202, 501, "1^Ocean deck|2^海洋牌組|3^海洋牌组|4^오션 덱|5^オーシャンデッキ",
                150, 80'000'000, 0, 2),
            row("deck_midnight", 201, 504,
                "1^Midnight deck|2^午夜牌組|3^午夜牌组|4^미드나잇 덱|5^ミッドナイトデッキ", 300, 200'000'000,
                10'000'000, 3),
            row("deck_amethyst", 204, 503,
                "1^Amethyst deck|2^紫水晶牌組|3^紫水晶牌组|4^자수정 덱|5^アメジストデッキ", 700, 500'000'000,
                60'000'000, 4),
            row("deck_golden", 203, 505, "1^Golden deck|2^黃金牌組|3^黄金牌组|4^골든 덱|5^ゴールデンデッキ",
                1'500, 1'200'000'000, 200'000'000, kForALimitedTime)};
    }();
    return decks;
}

const List<_s_shop_time_chip_product_info>& TimeChipsOnSale() {
    static const List<_s_shop_time_chip_product_info> chips = [] {
        const auto row = [](int32 number, _e_currency paid_with, int32 price, int32 count) {
            return _s_shop_time_chip_product_info{
                count == 30,
                fmt::format(
                    "1^{0} time chips|2^{0} 個時間籌碼|3^{0} 个时间筹码|4^타임칩 {0}개|5^タイムチップ{0}枚",
                    count),
                paid_with,
                price,
                _e_currency::time_chip,
                count,
                number};
        };
        return List<_s_shop_time_chip_product_info>{
            row(401, _e_currency::gold, 20'000, 5), row(402, _e_currency::gold, 75'000, 20),
            row(403, _e_currency::jewel, 20, 10), row(404, _e_currency::jewel, 50, 30)};
    }();
    return chips;
}

const List<_s_shop_poker_chip_product_info>& PokerChipsOnSale() {
    static const List<_s_shop_poker_chip_product_info> chips = [] {
        const auto row = [](int32 number, int32 price, const char* count, int64 quantity, int32 pile,
                            int32 vip) {
            return _s_shop_poker_chip_product_info{
                pile == 3, fmt::format("1^{0} chips|2^{0} 籌碼|3^{0} 筹码|4^포커칩 {0}|5^{0}チップ", count),
                price,     quantity,
                number,    pile,
                vip};
        };
        return List<_s_shop_poker_chip_product_info>{
            row(501, 50, "100,000", 100'000, 1, 0), row(502, 120, "250,000", 250'000, 2, 0),
            row(503, 450, "1,000,000", 1'000'000, 3, 0), row(504, 1'000, "2,500,000", 2'500'000, 4, 0),
            row(505, 1'800, "5,000,000", 5'000'000, 5, 5)};
    }();
    return chips;
}

}  // namespace sandbox
