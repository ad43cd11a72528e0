// The payment service's pages and calls.
#include <fmt/format.h>

#include "engine/data/encoding.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/payments.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/html.h"

namespace sandbox {
namespace {

using Order = Payments::Order;

std::string InEnglish(const packets::wstring& name) {
    const size_t begin = name.find("1^");
    return begin == name.npos ? name : name.substr(begin + 2, name.find('|') - begin - 2);
}
std::string Dollars(packets::int32 cents) { return fmt::format("${}.{:02}", cents / 100, cents % 100); }

// --- The page

std::string Link(const WebCall& call, const Order& order, const char* action, const char* look,
                 const std::string& text) {
    return fmt::format(R"(<a id="{2}" class="{3}" href="{0}/pay/{1}/{2}?returnUrl={5}">{4}</a>)", call.root,
                       order.id, action, look, Escaped(text), engine::UrlEncode(call.Parameter("returnUrl")));
}

HttpReply PayPage(const WebCall& call, int64_t user, const std::string& product) {
    const Order* order = Payments::Of(call.world).Open(call.world, user, product);
    if (!order)
        return HtmlPage("Not on sale", fmt::format("<p>There is no {} here.</p>", Escaped(product)), 404);
    return HtmlPage(
        "Checkout",
        fmt::format("<b>{}</b><p>{}</p><p>This is a test server: no money moves, whatever you press.</p>"
                    "{}{}{}",
                    Escaped(InEnglish(order->product.name)), Dollars(order->product.price),
                    Link(call, *order, "pay", "next", "Pay " + Dollars(order->product.price)),
                    Link(call, *order, "decline", "", "Have the card declined"),
                    Link(call, *order, "cancel", "", "Cancel")));
}

// Without a product, the whole shop.
HttpReply ShopPage(const WebCall& call) {
    const auto player =
        AccountBook::Of(call.world).ReadTicket(call.world, Ticket::access, call.Parameter("accessToken"));
    if (!player || PlayerId(player->user) != call.parts[2])
        return HtmlPage("Please sign in", "<p>The shop doesn't know you. Open it from the game.</p>", 403);
    if (const std::string product = call.Parameter("product"); !product.empty())
        return PayPage(call, player->user, product);
    std::string shelves;
    for (const MoneyProduct& product : MoneyProducts(call.world))
        shelves += fmt::format(
            R"(<a href="{}{}?{}&product={}">{} &middot; {}</a>)", call.root, call.request.path,
            fmt::format("accessToken={}&returnUrl={}", engine::UrlEncode(call.Parameter("accessToken")),
                        engine::UrlEncode(call.Parameter("returnUrl"))),
            engine::UrlEncode(product.id), Escaped(InEnglish(product.name)), Dollars(product.price));
    return HtmlPage("Shop", shelves);
}

// Pressing a button again, or loading its page again, changes nothing.
HttpReply OnButton(const WebCall& call) {
    Order* order = Payments::Of(call.world).Find(call.parts[0]);
    if (!order) return HtmlPage("No such order", "", 404);
    const std::string& action = call.parts[1];
    if (action == "pay" && order->state == Order::State::open) order->state = Order::State::paid;
    const std::string said = action == "pay"       ? "orvane://purchasesuccess?orderid=" + order->id
                             : action == "decline" ? "orvane://fail"
                                                   : "orvane://close";
    return {.status = 303, .location = WayBack(call, said)};
}

// --- Calls

Json Products(const WebCall& call) {
    Json products = Json::array();
    for (const MoneyProduct& product : MoneyProducts(call.world))
        products.push_back({{"productId", product.id},
                            {"name", InEnglish(product.name)},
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
    ReturningPage("GET /solvane/*/*/*/purchase", ShopPage),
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
