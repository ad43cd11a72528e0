/*
 * Decides which special offers a player sees and can buy, answers the shop's questions about them
 * and hands out what was bought. All of it rests on the player's OfferBook, which keeps purchases,
 * the ends of personal offers and offers set aside, each under the product number. The listing,
 * the purchase check and the greeting share one test, IsOnSale. Personal offers must first be
 * opened, by the scenario word or by OfferComeback; DeliverOffer then records the purchase that
 * later tests go by.
 */
#include "sandbox/shop/purchase/offers.h"

#include "engine/data/dates.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "sandbox/lobby/greetings.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/money_goods.h"
#include "sandbox/social/inbox/card_decks.h"
#include "sandbox/social/inbox/mailbox.h"

namespace sandbox {
namespace {

using namespace packets;
using Kind = _e_special_product_type;
using Offer = _s_shop_special_product_info;

constexpr int64_t kDay = 86'400;
constexpr int64_t kOfferTime = 2 * 3'600;  // of an offer to one player
constexpr int kOffersDeck = 502;           // comes with each, and isn't sold alone

std::string DateOf(int64_t unix_seconds) {
    return engine::DateText(engine::FromUnixSeconds(unix_seconds), "yyyy-MM-dd HH:mm:ss");
}

// "1^English|2^...": the ticket box knows tickets by that.
std::string_view EnglishOf(std::string_view names) { return names.substr(2, names.find('|') - 2); }

OfferBook& BookOf(User& user) { return user.parts.Get<OfferBook>(); }

// These stay hidden until they are opened for a player, and then only until their end time, unless
// a purchase is still running.
bool IsPersonal(const Offer& offer) {
    return offer.product_type == Kind::allin_offer || offer.product_type == Kind::shark_road_mission;
}

// Until then what was bought goes on, and can't be bought again. 0: it doesn't run.
int64_t RunsUntil(User& user, const Offer& offer) {
    const auto bought = BookOf(user).bought.find(offer.product_num);
    if (bought == BookOf(user).bought.end() || offer.benefit_day == 0) return 0;
    // Counts from the latest purchase. With 7 days the end is 604,800 seconds after it, and at
    // that very second the offer no longer runs and can be bought again.
    const int64_t end = bought->second.since + offer.benefit_day * kDay;
    return end > user.world.clock.Utc() ? end : 0;
}

// Only for offers without a benefit_day. A package with a limit of 3 is sold out after the third
// purchase; a daily offer never is, and is held back by RunsUntil instead.
bool IsSoldOut(User& user, const Offer& offer) {
    const auto bought = BookOf(user).bought.find(offer.product_num);
    return offer.benefit_day == 0 && bought != BookOf(user).bought.end() &&
           bought->second.count >= offer.buy_limit;
}

bool IsShown(User& user, const Offer& offer) {
    if (IsPersonal(offer)) {
        const auto ends = BookOf(user).personal.find(offer.product_num);
        // A running purchase keeps the offer in view after its two hours are over, so the player
        // can still follow the daily payments.
        return RunsUntil(user, offer) > 0 ||
               (ends != BookOf(user).personal.end() && ends->second > user.world.clock.Utc());
    }
    // Of the starter offers only the first that isn't sold out is shown: starter_2 appears once
    // starter_1 is bought. The loop compares addresses, so the offer passed in must be an element
    // of SpecialOffers; a copy would never match.
    if (offer.product_type != Kind::first_purchase) return true;
    // One step after the other.
    for (const Offer& step : SpecialOffers(user.world))
        if (step.product_type == Kind::first_purchase && !IsSoldOut(user, step)) return &step == &offer;
    // Every step is bought, so none is left to show.
    return false;
}

// "1|1|" for the two days that were paid so far.
std::string Calendar(User& user, const Offer& offer) {
    std::string days;
    const int64_t since = BookOf(user).bought[offer.product_num].since;
    // The day of purchase counts at once: an hour after it the text is "1|", and exactly one day
    // after it "1|1|". This keeps step with the payments that DeliverOffer makes. Standings asks
    // only while the offer runs, so there are never more entries than days.
    for (int64_t day = since; day <= user.world.clock.Utc(); day += kDay) days += "1|";
    return days;
}

P_Get_Shop_Special_UserInfo_List_RES Standings(User& user, const P_Get_Shop_Special_UserInfo_List_REQ&) {
    P_Get_Shop_Special_UserInfo_List_RES reply;
    for (const Offer& offer : SpecialOffers(user.world)) {
        if (!IsShown(user, offer)) continue;
        auto& standing = reply.list_data_user_special.emplace_back();
        standing.product_num = offer.product_num;
        standing.product_type = offer.product_type;
        standing.type_order = int8_t(offer.type_order);
        standing.show_enable = 1;
        standing.buy_enable = IsOnSale(user, offer);
        // The brackets add an entry for an offer that was never bought, so being in the map
        // doesn't prove a purchase; the count does.
        standing.buy_count = BookOf(user).bought[offer.product_num].count;
        // One date field serves two purposes: the end of a running purchase if there is one,
        // otherwise the moment a personal offer closes. In the second case IsShown has already
        // made sure that an end time exists.
        if (const int64_t end = RunsUntil(user, offer)) {
            standing.expire_dt = DateOf(end);
            standing.reward_str = Calendar(user, offer);
        } else if (IsPersonal(offer)) {
            standing.expire_dt = DateOf(BookOf(user).personal[offer.product_num]);
        }
    }
    return reply;
}

P_Special_Shop_Check_Purchase_RES Check(User& user, const P_Special_Shop_Check_Purchase_REQ& request) {
    P_Special_Shop_Check_Purchase_RES reply;
    const auto& offers = SpecialOffers(user.world);
    const auto offer = std::ranges::find(offers, request.product_num, &Offer::product_num);
    if (offer == offers.end()) {
        reply.errCd = _e_lcs_err_t::product_id_none;
        return reply;
    }
    // Turned round: 0 means that the offer can be bought, 1 that it can't.
    reply.status = !IsOnSale(user, *offer);
    // Flag 0 takes the mark off even if the offer is no longer on sale; any other flag sets it
    // only while it is.
    if (request.flag == 0)
        BookOf(user).set_aside.erase(offer->product_num);
    else if (reply.status == 0)
        BookOf(user).set_aside.insert(offer->product_num);
    return reply;
}

// What the lobby greets with: an offer that the player was made, or that a scenario wants to be seen.
struct Greeted {
    // Product numbers, kept for the whole world, so the mark counts for each player who enters.
    std::set<int32> offers;
};

const Greeting offers_greeting([](User& user, Greeting::List& list) {
    // Offers of a type without a row here, such as allin_offer and sale_event, are never part of
    // the greeting.
    constexpr std::pair<Kind, popuplist> kTypes[] = {
        {Kind::first_purchase, popuplist::first_purchase},
        {Kind::allin_guard, popuplist::allin_guard},
        {Kind::daily_money, popuplist::daily_money},
        {Kind::premium_daily_reward, popuplist::premium_daily_reward},
        {Kind::package_event, popuplist::package_event},
        {Kind::shark_road_mission, popuplist::shark_road_special_product}};
    for (const Offer& offer : SpecialOffers(user.world)) {
        const auto type = std::ranges::find(kTypes, offer.product_type, &std::pair<Kind, popuplist>::first);
        // The scenario's mark alone isn't enough: the offer must also have a popup and be on sale
        // to this player. A marked starter_2 stays out until starter_1 has been bought.
        if (!user.world.parts.Get<Greeted>().offers.contains(offer.product_num) || type == std::end(kTypes) ||
            !IsOnSale(user, offer))
            continue;
        auto& entry = list.emplace_back();
        entry.type = type->second;
        entry.balance = offer.product_num;
        if (IsPersonal(offer)) entry.tmp_1 = DateOf(BookOf(user).personal[offer.product_num]);
    }
});

const Offer& ReadOffer(World& world, const std::string& id) {
    if (const Offer* offer = FindOffer(world, id)) return *offer;
    throw ScenarioError(fmt::format("there is no offer '{}'", id));
}

// Answers when it ends.
std::string OpenFor(User& user, const Offer& offer) {
    const int64_t end = user.world.clock.Utc() + kOfferTime;
    // Opening an offer again overwrites its end, so the two hours start afresh.
    BookOf(user).personal[offer.product_num] = end;
    return DateOf(end);
}

void MakeOffer(User& user, const Offer& offer) {
    P_Add_User_Special_Product_NTF push;
    push.product_num_ = offer.product_num;
    // Opens the offer before anything is sent, so it is already on sale when the client reacts to
    // the push.
    push.expire_date_ = OpenFor(user, offer);
    user.Send(push);
}

const Words offer_words{{"offer", "PRODUCT [on entry]", [](Arguments& arguments) -> Action {
                             const std::string id = arguments.Word();
                             const bool on_entry = arguments.Take("on") && arguments.Take("entry");
                             // Runs later than the line is read, so it holds copies of the
                             // arguments, and a wrong product name is reported only now.
                             return [=](World& world) {
                                 const Offer& offer = ReadOffer(world, id);
                                 // With "on entry" the offer is only marked for later greetings,
                                 // and nobody is sent anything now. Without it, each client in the
                                 // lobby gets the push, except those that haven't logged in and so
                                 // have no user.
                                 if (on_entry) world.parts.Get<Greeted>().offers.insert(offer.product_num);
                                 for (Visitor* visitor : world.visitors)
                                     if (User* user = visitor->user(); user && !on_entry)
                                         MakeOffer(*user, offer);
                             };
                         }}};

const Answers<User> offer_rows{
    Answer<P_Get_Shop_Special_List_REQ>([](User& user, const P_Get_Shop_Special_List_REQ&) {
        P_Get_Shop_Special_List_RES reply;
        // The same list for everyone; what applies to this player comes separately, from
        // Standings.
        reply.list_data_special = SpecialOffers(user.world);
        return reply;
    }),
    Answer<P_Get_Shop_Special_UserInfo_List_REQ>(Standings),
    Answer<P_Special_Shop_Check_Purchase_REQ>(Check),
};

}  // namespace

bool IsOnSale(User& user, const Offer& offer) {
    // Being shown isn't enough: a bought shark_daily stays in view for its 14 days but can't be
    // bought again until they are over.
    return IsShown(user, offer) && !IsSoldOut(user, offer) && RunsUntil(user, offer) == 0;
}

std::pair<int32, string> OfferComeback(User& user) {
    const Offer& offer = *FindOffer(user.world, "revenge_1");
    // Once bought, it isn't offered again: the caller gets number 0 and no date. Otherwise each
    // call opens it for another two hours.
    if (IsSoldOut(user, offer)) return {};
    return {offer.product_num, OpenFor(user, offer)};
}

// Doesn't ask whether the offer is on sale; that has to be settled before the call.
void DeliverOffer(User& user, const Offer& offer) {
    auto& bought = BookOf(user).bought[offer.product_num];
    ++bought.count;
    // Starts the period that RunsUntil and Calendar count from.
    bought.since = user.world.clock.Utc();
    // Offers without jewels add 0 here, which Add accepts.
    user.Add(_e_currency::jewel, offer.jewel_quantity);
    if (offer.ticket_quantity > 0)
        TicketDesk::Get().give(user, EnglishOf(offer.ticket_name), offer.ticket_quantity);
    if (offer.card_validity > 0) GiveCardDeck(user, kOffersDeck, offer.card_validity * kDay);
    // The all-in guard has a benefit_day too, but its gold is paid in one go.
    const bool daily = offer.product_type != Kind::allin_guard && offer.benefit_day > 0;
    // A daily offer pays its first share now and leaves out bonus_gold, which is only the sum of
    // the shares. Others pay everything at once: starter_1 gives 3,000,000 + 6,000,000 gold.
    user.Add(_e_currency::gold, offer.gold_quantity + (daily ? 0 : offer.bonus_gold));
    // Starts at 1 because today's share is already paid: for 7 days it sets six timers, one to six
    // days from now. They hold the user by reference, which works because users stay in place in
    // the world's map, and the gold by value.
    for (int day = 1; daily && day < offer.benefit_day; ++day)
        user.world.clock.After(std::chrono::seconds(day * kDay), [&user, gold = offer.gold_quantity] {
            user.Add(_e_currency::gold, gold);
            P_Balance_Update_Event_INFO changed;
            // Names the currency that changed, without the new amount.
            changed.updateCurrencyList = {uint8_t(_e_currency::gold)};
            user.Send(changed);
        });
}

}  // namespace sandbox
