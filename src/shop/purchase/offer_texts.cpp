/*
 * Turns the data of a special offer into the words, picture and ground that describe it. A table
 * of kinds gives the fixed part through RowOf, and small helpers each build one phrase of the
 * goods, empty where the offer has none, which Join strings together. OfferReward tells the goods
 * in one line, while LinesOf spreads them over the lines of a card. Nothing is kept from one call
 * to the next.
 */
#include "shop/purchase/offer_texts.h"

#include "app/text/amounts.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/text/texts.h"

namespace shop {
namespace {

using app::FillTerm;
using engine::Terms;
using Kind = packets::_e_special_product_type;

constexpr const char* kPlus = " + ";

// One kind of offer. Order 0 stands for all others of the kind.
struct OfferRow {
    Kind kind;
    int order;
    const char *picture, *ground, *guide;
    const char *note, *note_bought;  // while it can be bought, and while it can't
};
// RowOf takes the first row that fits, so the row with order 0 must stay last of its kind. An
// offer of first_purchase with order 3 gets starter3; one with order 7 passes the four numbered
// rows and gets starter5.
constexpr OfferRow kOfferRows[] = {
    {Kind::first_purchase, 1, "starter1", "offer-green", "sgp_1", "sop_10008", ""},
    {Kind::first_purchase, 2, "starter2", "offer-blue", "sgp_1", "sop_10008", ""},
    {Kind::first_purchase, 3, "starter3", "offer-violet", "sgp_1", "sop_10008", ""},
    {Kind::first_purchase, 4, "starter4", "offer-red", "sgp_1", "sop_10008", ""},
    {Kind::first_purchase, 0, "starter5", "offer-brass", "sgp_1", "sop_10008", ""},
    {Kind::allin_offer, 1, "revenge1", "offer-red", "sgp_4", "", ""},
    {Kind::allin_offer, 2, "revenge2", "offer-violet", "sgp_4", "", ""},
    {Kind::allin_offer, 3, "revenge3", "offer-blue", "sgp_4", "", ""},
    {Kind::allin_offer, 4, "revenge4", "offer-brass", "sgp_4", "", ""},
    {Kind::allin_offer, 0, "revenge5", "offer-brass", "sgp_4", "", ""},
    {Kind::allin_guard, 0, "allinguard", "offer-blue", "sgp_7", "sop_30005", "sop_30006"},
    {Kind::daily_money, 0, "daily1", "offer-green", "sgp_8", "sop_20006", "sop_20007"},
    {Kind::premium_daily_reward, 0, "daily2", "offer-violet", "sgp_14", "sop_20006", "sop_20007"},
    {Kind::sale_event, 0, "series", "offer-red", "sop_50005", "sop_50003", "sop_50003"},
    {Kind::package_event, 1, "liveseries1", "offer-brass", "sgp_package", "shop_special_notice_counts", ""},
    {Kind::package_event, 2, "liveseries2", "offer-blue", "sgp_package", "shop_special_notice_counts", ""},
    {Kind::package_event, 0, "liveseries3", "offer-violet", "sgp_package", "shop_special_notice_counts", ""},
    {Kind::shark_road_mission, 2, "sharkroad2", "offer-blue", "sgp_shark_diamonds", "", ""},
    {Kind::shark_road_mission, 0, "sharkroad1", "offer-green", "sgp_8", "", "sop_20007"}};

const OfferRow& RowOf(const ListItemInfo& offer) {
    // Static, because a reference to it is returned. A kind without a row still gets a picture and
    // a ground, and its empty terms leave the guide and the note empty.
    static constexpr OfferRow kNone{Kind::none, 0, "starter1", "offer-green", "", "", ""};
    const auto row = std::ranges::find_if(kOfferRows, [&](const OfferRow& r) {
        return r.kind == offer._special_product_type &&
               (r.order == 0 || r.order == offer._special_type_order);
    });
    return row == std::end(kOfferRows) ? kNone : *row;
}

bool IsDiamonds(const ListItemInfo& offer) {
    return offer._special_product_type == Kind::shark_road_mission && offer._special_type_order == 2;
}

std::string Diamonds(const ListItemInfo& offer) {
    return FillTerm("common_int_diamond",
                    app::DisplayChipText(offer._special_jewel_quantity, app::MoneyType::Jewel));
}
std::string CardDeck(const ListItemInfo& offer) {
    return offer._special_card_validity == 0 ? ""
                                             : FillTerm("sop_card_title", int(offer._special_card_validity));
}
std::string Ticket(const ListItemInfo& offer) {
    if (offer._special_ticket_quantity < 1) return {};
    return FillTerm("sop_ticket_bonus", app::GetParseLocalizeText(offer._special_ticket_name),
                    offer._special_ticket_quantity);
}
// The largest all-in offer does with one unit, where a language has units of its own.
std::string GoldText(const ListItemInfo& offer, int64_t gold) {
    // GetMoneyString counts whole coins, so the hundredths are divided away first: 1,234,500
    // becomes 12,345 and reads as 1.2 of the unit for 10,000. The qualified name is needed, since
    // this GoldText with two parameters hides the other one here.
    const bool largest = offer._special_product_type == Kind::allin_offer && offer._special_type_order == 5;
    return largest && Terms::Current().name != "EN" ? GetMoneyString(gold / 100) : shop::GoldText(gold);
}
std::string Gold(const ListItemInfo& offer, int64_t gold) {
    return gold <= 0 ? "" : FillTerm("common_int_coin", GoldText(offer, gold));
}

// Empty parts are skipped before a separator is added, so no plus stands at an end or twice: an
// empty text, A and B give "A + B".
std::string Join(std::initializer_list<std::string> parts) {
    std::string joined;
    for (const std::string& part : parts)
        if (!part.empty()) joined += (joined.empty() ? "" : kPlus) + part;
    return joined;
}

// The gold that comes on top, or the ticket that takes its place.
std::string BonusLine(const ListItemInfo& offer) {
    // A ticket wins even when there is a bonus in gold, which this line then leaves out;
    // OfferReward still counts it.
    if (const std::string ticket = Ticket(offer); !ticket.empty()) return "+ " + ticket;
    return offer._bonus > 0 ? FillTerm("common_int_coin_bonus", GoldText(offer, offer._bonus)) : "";
}

std::string NoteOf(const ListItemInfo& offer) {
    const OfferRow& row = RowOf(offer);
    const std::string_view term = offer._special_buy_enable == 1 ? row.note : row.note_bought;
    // Some kinds have no note for one of the two states, so an empty term ends here, before
    // FillTerm sees it.
    if (term.empty()) return {};
    if (offer._special_product_type == Kind::package_event)
        return FillTerm(term, offer._special_buy_limit - offer._special_buy_count, offer._special_buy_limit);
    if (offer._special_product_type != Kind::sale_event) return Terms::Text(term);
    // Without a readable end there is no note, and the conversion below isn't reached.
    if (!engine::ReadDate(offer._special_sale_end_dt)) return {};
    const app::LocalTime end = app::ConvertUTCToLocalTime_DateTime(offer._special_sale_end_dt);
    // The day is cut from local time: 20:00 UTC on 31 May is already 1 June for a player nine
    // hours ahead.
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(end));
    return FillTerm(term, unsigned(day.month()), unsigned(day.day()));
}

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
        case Kind::sale_event:
        case Kind::package_event:
            return "shop_tab_special";
        // Offers for a first purchase come here, and with them the kinds without a row, which get
        // a starter's picture too.
        default:
            return "offer_starter_kicker";
    }
}

}  // namespace

std::string GoldText(int64_t gold) { return app::DisplayChipText(gold, app::MoneyType::Gold); }

std::string GetMoneyString(int64_t chip) {
    using enum app::NumberUnit;
    // The size of the first unit in the list. Each later unit is 10,000 times smaller, so the list
    // must run from the largest down to 10,000.
    int64_t size = 10'000'000'000'000'000;
    for (const app::NumberUnit unit : {kyung, jo, euk, man}) {
        if (chip >= size) {
            // Dividing by a tenth of the unit cuts the rest off and avoids chip * 10, which could
            // overflow. 12,345,678 over 1,000 gives 12,345 tenths, written as 1234.5; 20,000 gives
            // 20 and no fraction.
            const int64_t tenths = chip / (size / 10);
            const std::string fraction = tenths % 10 ? fmt::format(".{}", tenths % 10) : "";
            return fmt::format("{}{}{}", tenths / 10, fraction, app::GetUnitString(unit));
        }
        size /= 10'000;
    }
    // Amounts below 10,000, zero and negative ones among them, reach no unit and are written in
    // full.
    return std::to_string(chip);
}

std::string OfferName(const ListItemInfo& offer) { return app::GetParseLocalizeText(offer._itemName); }

std::string OfferGuide(const ListItemInfo& offer) {
    const std::string_view term = RowOf(offer).guide;
    return term.empty() ? "" : Terms::Text(term);
}

OfferLook LookOf(const ListItemInfo& offer) {
    const OfferRow& row = RowOf(offer);
    return {engine::Sprites::Find("shop-offers", row.picture), row.ground};
}

bool IsDaily(const ListItemInfo& offer) {
    const Kind kind = offer._special_product_type;
    return kind == Kind::daily_money || kind == Kind::premium_daily_reward ||
           (kind == Kind::shark_road_mission && !IsDiamonds(offer));
}

bool ComesAgain(const ListItemInfo& offer) {
    return IsDaily(offer) || offer._special_product_type == Kind::allin_guard;
}

bool Ends(const ListItemInfo& offer) {
    return !offer._special_expire_dt.empty() && (offer._special_product_type == Kind::allin_offer ||
                                                 offer._special_product_type == Kind::shark_road_mission);
}

bool HasEnded(const ListItemInfo& offer) {
    return Ends(offer) && app::GetLeftSecondByUTCTimeString(offer._special_expire_dt) < 0;
}

std::string OfferKicker(const ListItemInfo& offer) {
    return engine::Terms::Text(KickerOf(offer._special_product_type));
}

std::string OfferReward(const ListItemInfo& offer) {
    if (IsDiamonds(offer)) return Diamonds(offer);
    // Here the bonus is part of the sum: 100,000 and 20,000 are told as one amount of 1,200 coins,
    // while LinesOf keeps them apart.
    const std::string gold = Gold(offer, offer._quantity + offer._bonus);
    if (offer._special_product_type == Kind::package_event)
        return Join({gold, CardDeck(offer), Ticket(offer)});
    const bool guards = offer._special_product_type == Kind::allin_guard;
    std::string reward = Join({CardDeck(offer), gold, Ticket(offer),
                               guards ? Terms::Text("sop_allin_guard_effect") : std::string()});
    // Just a to z is raised, by the fixed distance between the cases, so a digit or the first byte
    // of a multi-byte letter stays as it is.
    if (!reward.empty() && reward[0] >= 'a' && reward[0] <= 'z') reward[0] += 'A' - 'a';
    return reward;
}

OfferLines LinesOf(const ListItemInfo& offer) {
    OfferLines lines{.note = NoteOf(offer)};
    const int left = offer._special_buy_limit - offer._special_buy_count;
    switch (offer._special_product_type) {
        case Kind::first_purchase:
        case Kind::allin_offer:
        case Kind::sale_event:
            lines.gold = Join({Gold(offer, offer._quantity), CardDeck(offer)});
            lines.bonus = BonusLine(offer);
            if (offer._special_buy_enable == 1 && left > 0) lines.limit = FillTerm("shop_pc_limit_buy", left);
            break;
        // No limit line here, because the note already tells how many are left.
        case Kind::package_event:
            lines.gold = Join({Gold(offer, offer._quantity), CardDeck(offer)});
            lines.bonus = BonusLine(offer);
            break;
        // For this kind _special_free_gold and its limit fill the first line, and _quantity counts
        // as what comes on top.
        case Kind::allin_guard:
            lines.gold = Join({FillTerm("sop_allinguard_goods", GoldText(offer._special_free_gold),
                                        int(offer._special_free_limit)),
                               CardDeck(offer)});
            lines.bonus = FillTerm("common_int_coin_bonus", GoldText(offer._quantity));
            break;
        default:
            if (IsDiamonds(offer)) {
                lines.bonus = Diamonds(offer);
            } else if (IsDaily(offer)) {
                const int days = offer._special_benefit_day;
                lines.gold = Join({FillTerm("sop_20003", GoldText(offer._quantity), days), CardDeck(offer)});
                // _quantity is the gold of one day: 500,000 for 7 days makes 3,500,000, which is
                // 35,000 coins.
                lines.bonus = FillTerm("sop_20004", GoldText(offer._quantity * days));
            }
    }
    return lines;
}

}  // namespace shop
