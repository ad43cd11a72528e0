#include "sandbox/shop/purchase/payments.h"

#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/offers.h"

namespace sandbox {

Payments& Payments::Of(World& world) { return world.parts.Get<Payments>(); }

Payments::Order* Payments::Open(World& world, int64_t user, const std::string& product) {
    const auto products = MoneyProducts(world);
    const auto found = std::ranges::find(products, product, &MoneyProduct::id);
    if (found == products.end()) return nullptr;
    const std::string id = std::to_string(7'000'001 + orders_.size());
    return &(orders_[id] = {.id = id, .user = user, .product = *found, .time = world.clock.Utc()});
}

Payments::Order* Payments::Find(const std::string& id) {
    const auto order = orders_.find(id);
    return order == orders_.end() ? nullptr : &order->second;
}

bool Payments::Sells(World& world, int64_t user, const std::string& product) const {
    const auto* offer = FindOffer(world, product);
    if (!offer) return true;
    const auto is_same = [&](const Order* order) { return order->product.id == product; };
    return IsOnSale(world.GetUser(user), *offer) && std::ranges::none_of(Undelivered(user), is_same);
}

std::vector<const Payments::Order*> Payments::Undelivered(int64_t user) const {
    std::vector<const Order*> orders;
    for (const auto& [id, order] : orders_)
        if (order.user == user && order.state == Order::State::paid) orders.push_back(&order);
    return orders;
}

}  // namespace sandbox
