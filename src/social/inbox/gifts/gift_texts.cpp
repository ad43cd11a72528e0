/*
 * Turns a gift's code, amount and texts into the title, body, currency, sender and end date that
 * the inbox shows, and picks its icon. TextOf looks the code up in kCodes; Fill then takes the
 * wording from PatternOf and the values from ValueOf, one for each sign in the table. A gift with
 * code 0 brings its own body and gets its title from GetGiftTitle, which also serves the history
 * of received gifts.
 */
#include "social/inbox/gifts/gift_texts.h"

#include <algorithm>

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "ui/content/atlas_manager.h"
#include "ui/widgets/rewards/reward_view.h"

namespace social {
namespace {

using enum packets::_e_currency;
using packets::_e_currency;
using packets::int64;
using Gift = packets::_s_inbox_gitf_info;

// A code's texts are terms or patterns. Their values, in order:
//   1 2  the gift's own texts            t  the first of them, which is a term
//   g c  its amount as gold, as chips    n  its plain number
//   G C  the words "gold" and "poker chips"
struct Code {
    // Matched against the gift's notification. 0 can't stand here, since TextOf deals with it
    // before the lookup.
    int code;
    // If empty, the title comes from GetGiftTitle with the gift's own currency, and title_values
    // goes unread.
    const char* title;
    const char* title_values;
    const char* body;
    const char* body_values;
    // With none, the currency that the gift came with stays.
    _e_currency currency;
    // TextOf then clears the end date, which the inbox takes as no limit.
    bool unlimited = false;
};

// PatternOf compares these by content, so a term with the key "gold" or "chips" can't be used as a
// text in the table.
constexpr const char* kGold = "gold";  // stand for titles that are put together
constexpr const char* kChips = "chips";
constexpr const char* kTickets = "{0} x {1}";

// Each code may stand here once, as the lookup takes the first match. A list of values holds up to
// three signs, in the order of the placeholders: "2n" for kTickets puts the gift's second text at
// {0} and its plain amount at {1}.
constexpr Code kCodes[] = {
    {4001, "common_int_diamond", "1", "4001", "1", jewel, true},
    {4002, "common_int_coin", "1", "4002", "1", gold, true},
    {4003, "common_int_rewardpoint", "1", "4003", "1", reword_point, true},
    {4004, kTickets, "12", "4004", "12", ticket},
    {4005, "4005_title", "1", "4005", "1", poker_chip},
    {4011, "common_int_diamond", "1", "mtt_leaderboard_inbox_main3", "1", jewel},
    {4012, "common_int_coin", "1", "mtt_leaderboard_inbox_main4", "1", gold},
    {4013, "common_int_rewardpoint", "1", "mtt_leaderboard_inbox_main5", "1", reword_point},
    {4014, kTickets, "12", "mtt_leaderboard_inbox_main6", "12", ticket},
    {4021, "common_int_diamond", "1", "rankingboard_inbox_diamond", "1", jewel},
    {4022, kGold, "g", "rankingboard_inbox_gold", "g", gold},
    {4023, "common_int_rewardpoint", "1", "rankingboard_inbox_reward", "1", reword_point},
    {4024, kTickets, "12", "rankingboard_inbox_ticket", "12", ticket},
    {4031, "common_int_diamond", "1", "rankingboard_inbox_diamond", "1", jewel},
    {4032, kGold, "g", "rankingboard_inbox_gold", "g", gold},
    {4033, "common_int_rewardpoint", "1", "rankingboard_inbox_reward", "1", reword_point},
    {4034, kTickets, "12", "rankingboard_inbox_ticket", "12", ticket},
    {4035, "holdempub_inbox_title_monthly_coin", "1", "holdempub_inbox_monthly_coin", "1", gold},
    {4036, "holdempub_inbox_title_weekly_coin", "1", "holdempub_inbox_weekly_coin", "1", gold},
    {4037, "holdempubplayer_inbox_title_monthly_ticket", "1", "holdempubplayer_inbox_monthly_ticket", "12",
     ticket},
    {4038, "holdempubplayer_inbox_title_weekly_ticket", "1", "holdempubplayer_inbox_weekly_ticket", "12",
     ticket},
    {4041, kGold, "g", "krv_video_mailbox_text_coin", "g", gold},
    {4042, kChips, "c", "krv_video_mailbox_text_poker_chip", "c", poker_chip},
    {4043, kGold, "g", "rewardpop_aof_jackpot_coin", "g", gold},
    {4044, kChips, "c", "rewardpop_aof_jackpot_poker", "c", poker_chip},
    {4045, kGold, "g", "rewardpop_aof_bingo_coin", "g", gold},
    {4046, kChips, "c", "rewardpop_aof_bingo_poker", "c", poker_chip},
    {4047, kGold, "g", "krv_video_mailbox_text_coin", "g", gold},
    {4048, "", "", "c_coin_inbox", "1", none},
    {4049, kGold, "g", "bbjackpot_inbox_reward_title", "1G", gold},
    {4050, kChips, "c", "bbjackpot_inbox_reward_title", "1C", poker_chip},
    {4056, kGold, "g", "sharkroad_inbox_easy_coin", "1g", gold},
    {4057, kTickets, "2n", "sharkroad_inbox_easy_ticket", "12n", ticket},
    {4058, kGold, "g", "sharkroad_inbox_hard_coin", "1g", gold},
    {4059, kTickets, "2n", "sharkroad_inbox_hard_ticket", "12n", ticket},
    {4060, kGold, "g", "sharkroad_inbox_hardcomplete_coin", "1g", gold},
    {4061, kGold, "g", "sharkroad_inbox_login_coin_text", "1g", gold},
    {4062, kTickets, "2n", "sharkroad_inbox_login_ticket_text", "12n", ticket},
    {4063, kTickets, "2n", "sharkroad_inbox_hardcomplete_text", "1", ticket},
    {5001, kTickets, "12", "5001", "12", ticket, true},
    {5002, kTickets, "12", "5002", "12", ticket, true},
    {5003, kTickets, "12", "5003", "12", ticket, true},
    {5004, kTickets, "12", "5004", "12", ticket},
    {5005, kTickets, "12", "5005", "12", ticket},
    {5006, kGold, "1", "5006", "12", gold},
    {5007, kTickets, "12", "5007", "12", ticket},
    {5008, kGold, "g", "5008", "1", gold},
    {5009, "", "", "-5009", "1", none},
    {5010, kGold, "g", "5010", "1", gold},
    {5011, kGold, "g", "5011", "1", gold},
    {5014, kGold, "g", "5014", "t", gold},
    {5015, kGold, "g", "5015", "t", gold},
    {5016, kGold, "g", "5016", "1", gold},
};
// For this code automail_2 holds the number of the player who sent the gift, which TextOf reads as
// the sender.
constexpr int kFromPlayer = 4048;

std::string GoldText(int64 count) { return app::DisplayChipText(count, app::MoneyType::Gold); }
std::string ChipsText(int64 count) { return app::DisplayChipText(count, app::MoneyType::Poker_Chip); }

std::string ValueOf(const Gift& gift, char sign) {
    switch (sign) {
        case '1':
            return gift.automail_1;
        case '2':
            return gift.automail_2;
        case 't':
            return engine::Terms::Text(gift.automail_1);
        case 'g':
            return GoldText(gift.cnt);
        case 'c':
            return ChipsText(gift.cnt);
        case 'G':
            return engine::Terms::Text("tootip_coin_title");
        case 'C':
            return engine::Terms::Text("tootip_chip_title");
        // Reached by 'n', and by a sign that has no case above.
        default:
            return std::to_string(gift.cnt);
    }
}

std::string PatternOf(std::string_view text) {
    // The amount's place stays open for Fill. With the sign 'g' the amount as gold lands in front
    // of the word; 5006 puts the gift's first text there instead.
    if (text == kGold) return "{0} " + engine::Terms::Text("common_gold");
    if (text == kChips) return "{0} " + engine::Terms::Text("tootip_chip_title");
    return engine::Terms::Text(text);
}

std::string Fill(std::string_view text, std::string_view signs, const Gift& gift) {
    std::array<std::string, 3> values;
    // A fourth sign makes at() throw instead of writing past the array. For "1G", values[0] is the
    // gift's first text, values[1] the word for gold, and values[2] stays empty.
    for (size_t i = 0; i < signs.size(); ++i) values.at(i) = ValueOf(gift, signs[i]);
    return engine::FillText(PatternOf(text), values[0], values[1], values[2]);
}

}  // namespace

// Builds a title from the currency alone, without a code. The name counts only for tickets and
// merchandise, and merchandise leaves out the count. A currency that has no case here gets an
// empty title.
std::string GetGiftTitle(_e_currency currency, const std::string& name, int64 count) {
    switch (currency) {
        case gold:
            return engine::FillText(PatternOf(kGold), GoldText(count));
        case poker_chip:
            return engine::FillText(PatternOf(kChips), ChipsText(count));
        case ticket:
        case poker_chip_ticket:
            return engine::FillText(kTickets, name, count);
        case merchandise:
            return name;
        case jewel:
            return app::FillTerm("common_int_diamond", engine::NumberText(count, "#,0"));
        case reword_point:
            // Reward points come in hundredths: 1250 reads as 12.5. The division is done in double
            // because whole numbers would drop the half.
            return app::FillTerm("common_int_rewardpoint", engine::NumberText(double(count) / 100, "#,0.#"));
        case coupon:
            return app::FillTerm("vip_inbox_coupon", count);
        default:
            return {};
    }
}

// Starts from the gift's own currency and end date, and lets the code override them where the
// table says so.
GiftText TextOf(const Gift& gift) {
    GiftText text{.currency = gift.currency, .end_date = gift.end_date};
    if (gift.notification == 0) {
        text.title = GetGiftTitle(gift.currency, gift.tick_name, gift.cnt);
        text.body = gift.notification_body;
        return text;
    }
    const auto code = std::ranges::find(kCodes, gift.notification, &Code::code);
    // A code that isn't in the table leaves title and body empty, while currency and end date stay
    // the gift's own.
    if (code == std::end(kCodes)) return text;
    if (code->currency != none) text.currency = code->currency;
    if (code->unlimited) text.end_date.clear();
    // The test is for an empty string, not a null pointer, so each entry needs a title, if only
    // "".
    text.title = *code->title ? Fill(code->title, code->title_values, gift)
                              : GetGiftTitle(gift.currency, gift.tick_name, gift.cnt);
    text.body = Fill(code->body, code->body_values, gift);
    if (gift.notification == kFromPlayer) text.sender = engine::NumberOr0<int64>(gift.automail_2);
    return text;
}

// For merchandise the name is that of the picture itself. For the other currencies it isn't used,
// and the count matters only for coupons.
engine::Sprite GiftIcon(_e_currency currency, const std::string& name, int64 count) {
    const auto sprite = [](app::AtlasType atlas, const std::string& picture) {
        return app::AtlasManager::Instance()->GetSprite(atlas, picture);
    };
    if (currency == merchandise) return sprite(app::AtlasType::KRV_06_inbox, name);
    if (currency != coupon) return ui::RewardIcon(currency);
    // A coupon of 30 looks for cupon_30 and falls back to cupon_0 when the atlas has no such
    // picture.
    const engine::Sprite own = sprite(app::AtlasType::KRV_08_shop, fmt::format("cupon_{}", count));
    return own.Empty() ? sprite(app::AtlasType::KRV_08_shop, "cupon_0") : own;
}

}  // namespace social
