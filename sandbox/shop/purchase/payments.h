#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "sandbox/shop/purchase/money_goods.h"

namespace sandbox {

// The payment service. No money moves: whoever presses "Pay" has paid.
//
// An order is opened with its page, paid there or in a phone's store, and closed when the lobby has delivered
// it. Until then the service lists it.
class Payments {
public:
    struct Order {
        enum class State { open, paid, delivered };
        std::string id;
        int64_t user = 0;
        MoneyProduct product;
        State state = State::open;
        int64_t time = 0;
    };

    static Payments& Of(World& world);

    // Null when there is no such product.
    Order* Open(World& world, int64_t user, const std::string& product);
    Order* Find(const std::string& id);
    // Whether the player may buy it now. What was paid but not delivered yet counts as bought.
    bool Sells(World& world, int64_t user, const std::string& product) const;
    std::vector<const Order*> Undelivered(int64_t user) const;
    const std::map<std::string, Order>& orders() const { return orders_; }
    // The receipts of phones' stores, and the order that each has brought; none yet: empty.
    std::map<std::string, std::string> receipts;
    // Who has come into the web shop from the game. The keys stand in the addresses of its pages, in place of
    // the player's ticket.
    std::map<std::string, int64_t> visits;
    std::map<std::string, std::string> checkouts;  // the order of each visit and product

private:
    std::map<std::string, Order> orders_;
};

engine::Json AsPurchase(const Payments::Order& order);  // for the client

}  // namespace sandbox
