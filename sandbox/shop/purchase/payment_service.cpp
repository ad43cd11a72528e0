// The payment service's pages and calls.
#include <fmt/format.h>

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/text_pattern.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/payments.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/phrases.h"

namespace sandbox {
namespace {

using Order = Payments::Order;

std::string Dollars(packets::int32 cents) { return fmt::format("${}.{:02}", cents / 100, cents % 100); }

template <class... Values>
std::string Phrase(const WebCall& call, const char* english, const Values&... values) {
    return Escaped(fmt::format(fmt::runtime(Say(call, english)), values...));
}

// --- The way in

// The player's ticket stands in this address. So it only leads on, to one that may stay in a browser.
HttpReply Enter(const WebCall& call) {
    const auto player =
        AccountBook::Of(call.world).ReadTicket(call.world, Ticket::access, call.Parameter("accessToken"));
    if (!player || PlayerId(player->user) != call.parts[2])
        return HtmlPage(Say(call, "Please sign in"),
                        "<p>" + Phrase(call, "The shop doesn't know you. Open it from the game.") + "</p>",
                        403);
    const std::string visit = engine::ToHex(engine::RandomBytes(16));
    Payments::Of(call.world).visits[visit] = player->user;
    const std::string product = call.Parameter("product"), back = call.Parameter("returnUrl");
    return {.status = 303,
            .location = fmt::format("{}/shop/{}{}{}", call.root, visit, product.empty() ? "" : "/" + product,
                                    back.empty() ? "" : "?" + Onward(call))};
}

// --- The checkout

std::string Link(const WebCall& call, const Order& order, const char* action, const char* look,
                 const std::string& text) {
    return fmt::format(R"(<a id="{2}" class="{3}" href="{0}/pay/{1}/{2}?{5}&list={6}">{4}</a>)", call.root,
                       order.id, action, look, text, Onward(call), call.Parameter("list"));
}

std::string BackToGame(const WebCall& call) {
    return fmt::format(R"(<a id="back" href="{}">{}</a>)", Escaped(WayBack(call, "orvane://close")),
                       Phrase(call, "Back to the game"));
}

HttpReply Refused(const WebCall& call) {
    return HtmlPage(
        Say(call, "Not on sale"),
        fmt::format("<p>{}</p>{}",
                    Phrase(call, "You can't buy this now, or have it already. Nothing was charged."),
                    BackToGame(call)));
}

std::string PaidWord(const Order& order) { return "orvane://purchasesuccess?orderid=" + order.id; }

HttpReply PaidPage(const WebCall& call, const Order& order) {
    return HtmlPage(Say(call, "Paid"),
                    fmt::format(R"(<p>{}</p><a class="next" href="{}">{}</a>)",
                                Phrase(call, "This order is paid. It is charged once, whatever you press."),
                                Escaped(WayBack(call, PaidWord(order))), Phrase(call, "Back to the game")));
}

// One order for each visit and product, however often its page is loaded. In the whole shop, the same can be
// bought again once it has been delivered.
Order* OrderFor(const WebCall& call, int64_t user, const std::string& product) {
    Payments& payments = Payments::Of(call.world);
    std::string& number = payments.checkouts[call.parts[0] + "/" + product];
    const bool sells_again = !call.Parameter("list").empty();
    Order* known = payments.Find(number);
    if (known && (!sells_again || known->state != Order::State::delivered)) return known;
    Order* order = payments.Open(call.world, user, product);
    if (order) number = order->id;
    return order;
}

HttpReply PayPage(const WebCall& call) {
    Payments& payments = Payments::Of(call.world);
    const auto visit = payments.visits.find(call.parts[0]);
    if (visit == payments.visits.end()) return Refused(call);
    const Order* order = OrderFor(call, visit->second, call.parts[1]);
    if (!order) return Refused(call);
    if (order->state != Order::State::open) return PaidPage(call, *order);
    if (!payments.Sells(call.world, visit->second, order->product.id)) return Refused(call);
    const std::string price = Dollars(order->product.price);
    return HtmlPage(
        Say(call, "Checkout"),
        fmt::format("<b>{}</b><p>{}</p><p>{}</p>{}{}{}", Escaped(NameFor(call, order->product.name)), price,
                    Phrase(call, "This is a test server: no money moves, whatever you press."),
                    Link(call, *order, "pay", "next", Phrase(call, "Pay {}", price)),
                    Link(call, *order, "decline", "", Phrase(call, "Have the card declined")),
                    Link(call, *order, "cancel", "", Phrase(call, "Cancel"))));
}

// Pressing a button again, or loading its page again, changes nothing.
HttpReply OnButton(const WebCall& call) {
    Payments& payments = Payments::Of(call.world);
    Order* order = payments.Find(call.parts[0]);
    if (!order) return Refused(call);
    const std::string& action = call.parts[1];
    if (action == "pay" && order->state == Order::State::open) {
        if (!payments.Sells(call.world, order->user, order->product.id)) return Refused(call);
        order->state = Order::State::paid;
    }
    if (order->state != Order::State::open)
        return {.status = 303, .location = WayBack(call, PaidWord(*order))};
    const std::string list = call.Parameter("list");
    if (action == "cancel" && !list.empty())
        return {.status = 303, .location = fmt::format("{}/shop/{}?{}", call.root, list, Onward(call))};
    return {.status = 303,
            .location = WayBack(call, action == "decline" ? "orvane://fail" : "orvane://close")};
}

// --- The whole shop

std::string Contents(const WebCall& call, const packets::_s_shop_special_product_info& offer) {
    const auto gold = [](packets::int64 hundredths) { return engine::NumberText(hundredths / 100, "#,0"); };
    std::vector<std::string> parts;
    const bool daily = offer.benefit_day > 0 && offer.bonus_gold > 0;
    if (daily)
        parts.push_back(
            Phrase(call, "{} gold a day for {} days", gold(offer.gold_quantity), offer.benefit_day));
    else if (offer.gold_quantity > 0)
        parts.push_back(Phrase(call, "{} gold", gold(offer.gold_quantity + offer.bonus_gold)));
    if (offer.jewel_quantity > 0) parts.push_back(Phrase(call, "{} diamonds", offer.jewel_quantity));
    if (offer.card_validity > 0)
        parts.push_back(Phrase(call, "card deck for {} days", int(offer.card_validity)));
    if (offer.ticket_quantity > 0)
        parts.push_back(
            fmt::format("{} x{}", Escaped(NameFor(call, offer.ticket_name)), offer.ticket_quantity));
    if (offer.buy_limit == 1 && offer.benefit_day == 0)
        parts.push_back(Phrase(call, "Once for each account"));
    return fmt::format("{}", fmt::join(parts, " &middot; "));
}

HttpReply ShopPage(const WebCall& call) {
    Payments& payments = Payments::Of(call.world);
    const auto visit = payments.visits.find(call.parts[0]);
    if (visit == payments.visits.end()) return Refused(call);
    std::string offers, diamonds;
    for (const MoneyProduct& product : MoneyProducts(call.world)) {
        if (!payments.Sells(call.world, visit->second, product.id)) continue;
        const auto* offer = FindOffer(call.world, product.id);
        (offer ? offers : diamonds) += fmt::format(
            R"(<a class="card" id="{1}" href="{0}/shop/{2}/{1}?{3}&list={2}"><b>{4}</b><span>{5}</span><i>{6}</i></a>)",
            call.root, engine::UrlEncode(product.id), visit->first, Onward(call),
            Escaped(NameFor(call, product.name)), offer ? Contents(call, *offer) : "",
            Dollars(product.price));
    }
    return HtmlPage(Say(call, "Shop"),
                    fmt::format("<small>{}</small>{}<small>{}</small>{}{}", Phrase(call, "Offers"), offers,
                                Phrase(call, "Diamonds"), diamonds, BackToGame(call)));
}

// --- Calls

Json Products(const WebCall& call) {
    Json products = Json::array();
    for (const MoneyProduct& product : MoneyProducts(call.world))
        products.push_back({{"productId", product.id},
                            {"name", NameFor(call, product.name)},
                            {"description", ""},
                            {"price", product.price / 100.0},
                            {"imageUrl", ""}});
    return {{"products", products}};
}

Json Undelivered(const SignIn& player, const WebCall& call) {
    Json purchases = Json::array();
    for (const Order* order : Payments::Of(call.world).Undelivered(player.user))
        purchases.push_back(AsPurchase(*order));
    return {{"purchases", purchases}};
}

HttpReply Consume(const SignIn& player, const WebCall& call) {
    Order* order = Payments::Of(call.world).Find(call.parts[2]);
    Require(order && order->user == player.user, ErrorCode::InvalidOrderId);
    Require(order->state == Order::State::paid, ErrorCode::AlreadyConsumed);
    order->state = Order::State::delivered;
    return {.status = 200};
}

const Routes payment_rows{
    ReturningPage("GET /solvane/*/*/*/purchase", Enter),
    ReturningPage("GET /shop/*/*", PayPage),
    ReturningPage("GET /shop/*", ShopPage),
    ReturningPage("GET /pay/*/*", OnButton),
    Page("GET /solvane/*/*/products", Products),
    PlayerCall("GET /solvane/*/*/payment", Ticket::access, Undelivered),
    PlayerCall("POST /solvane/*/*/payment/*/consume", Ticket::access, Consume),
};

}  // namespace

Json AsPurchase(const Order& order) {
    return {{"orderId", order.id}, {"timeStamp", order.time}, {"productId", order.product.id},
            {"amount", 1},         {"currency", "USD"},       {"price", order.product.price / 100.0}};
}

}  // namespace sandbox
