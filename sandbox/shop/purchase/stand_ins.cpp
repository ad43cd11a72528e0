// The companies behind the client's stand-ins: a phone's store, and an advertising network.
#include "net/packets/lobby/system/balance_and_profile.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/payments.h"
#include "sandbox/web/platform/calls.h"

namespace sandbox {
namespace {

// --- The store

Json Prices(const WebCall& call) {
    Json prices = Json::object();
    for (const MoneyProduct& product : MoneyProducts(call.world))
        prices[product.id] = fmt::format("{}.{:02}", product.price / 100, product.price % 100);
    return prices;
}

// As Google writes receipts: the purchase is a text, for whose letters the signature holds.
Json Sell(const WebCall& call) {
    Payments& payments = Payments::Of(call.world);
    const std::string number = std::to_string(payments.receipts.size() + 1);
    const std::string purchase = engine::JsonText(
        {{"orderId", "GPA." + number}, {"productId", call.Text("product")}, {"purchaseState", 0}});
    const std::string signature = MakeTicket(call.world, Ticket::provider, 0, "store " + purchase);
    payments.receipts["GPA." + number];
    const Json payload = {{"json", purchase}, {"signature", signature}};
    return {{"transaction", number},
            {"receipt", engine::JsonText({{"Store", "GooglePlay"},
                                          {"TransactionID", number},
                                          {"Payload", engine::JsonText(payload)}})}};
}

// A receipt is good for one order.
Json CheckReceipt(const SignIn& player, const WebCall& call) {
    const Json payload = call.fields.value("payload", Json());
    const std::string signature = call.Text("signature");
    Require(OwnerOf(call.world, Ticket::provider, signature) &&
                NoteOn(signature) == "store " + engine::JsonText(payload),
            ErrorCode::InvalidReceiptData);
    Payments& payments = Payments::Of(call.world);
    std::string& order_id = payments.receipts[engine::MemberText(payload, "orderId")];
    Require(order_id.empty(), ErrorCode::AlreadyUsed);
    Payments::Order* order = payments.Open(call.world, player.user, engine::MemberText(payload, "productId"));
    Require(order != nullptr, ErrorCode::InvalidReceiptData);
    order_id = order->id;
    order->state = Payments::Order::State::paid;
    return AsPurchase(*order);
}

// --- Adverts

constexpr int kMostAdverts = 20;
constexpr int64_t kReward = 50'000'000;

struct Adverts {
    std::map<std::string, int64_t> tokens;  // of adverts that nobody has seen yet, and whose they are
    std::map<int64_t, int> seen;
};

HttpReply NewToken(const WebCall& call) {
    const SignIn player = Bearer(call, Ticket::sdk);
    auto& tokens = call.world.parts.Get<Adverts>().tokens;
    const std::string token = MakeTicket(call.world, Ticket::provider, player.user, "advert");
    tokens[token] = player.user;
    return ToReply(Json{{"adToken", token}});
}

Json Allowance(const WebCall& call) {
    const auto& seen = call.world.parts.Get<Adverts>().seen;
    int left = kMostAdverts;
    for (const auto& [user, count] : seen)
        if (PlayerId(user) == call.parts[1]) left -= count;
    return {{"AdAvailable", left > 0}, {"ReasonCode", left > 0 ? 0 : 8001}, {"RemainingCount", left}};
}

Json Rules(const WebCall& call) {
    return {{"adUnit", call.parts[1]},
            {"maxWatchNumber", kMostAdverts},
            {"minRewardAmount", kReward},
            {"maxRewardAmount", kReward}};
}

// The network confirms that an advert was seen. Only that brings the reward.
HttpReply Seen(const WebCall& call) {
    Adverts& adverts = call.world.parts.Get<Adverts>();
    const auto token = adverts.tokens.extract(call.Text("adToken"));
    Require(!token.empty(), ErrorCode::InvalidToken);
    User& user = call.world.GetUser(token.mapped());
    ++adverts.seen[user.number];
    user.Add(packets::_e_currency::gold, kReward);
    packets::P_Balance_Update_Event_INFO changed;
    changed.updateCurrencyList = {uint8_t(packets::_e_currency::gold)};
    user.Send(changed);
    return {.status = 200};
}

const Routes stand_in_rows{
    Page("GET /standin/store", Prices),
    Page("POST /standin/store", Sell),
    PlayerCall("POST /solvane/Google/*/*/receipt", Ticket::access, CheckReceipt),
    Call("POST /standin/advert", Seen),
    Call("POST /Brennick/AD/*/AdMob/Token", NewToken),
    Page("GET /Brennick/AD/*/ADRewardInfo/*", Rules),
    Page("GET /Brennick/AD/*/*/*", Allowance),
};

}  // namespace
}  // namespace sandbox
