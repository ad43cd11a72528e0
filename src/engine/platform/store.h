#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/platform/platform.h"

namespace engine {

struct StoreProduct {
    std::string id;
    std::string price_text;  // in the player's currency and language
    std::string price;       // the same as a decimal number
    std::string currency;    // "KRW"
};

struct StorePurchase {
    StoreProduct product;
    std::string receipt;
    std::string transaction;
};

// The system's shop. What was paid stays pending, and is delivered again at every start, until it is
// confirmed.
class Store {
public:
    enum class Failure { Cancelled, Unavailable, Other };
    struct Listener {
        std::function<void(const StorePurchase&)> purchased;
        std::function<void(const std::string& product, Failure, const std::string& message)> failed;
    };

    static Store& Native();
    virtual ~Store() = default;
    // `ready` gets an error text, empty when all went well.
    virtual void Start(const std::vector<std::string>& products, Listener listener,
                       std::function<void(const std::string& error)> ready) = 0;
    virtual const StoreProduct* Find(const std::string& product) = 0;
    virtual void Buy(const std::string& product) = 0;
    virtual void Confirm(const std::string& transaction) = 0;
    // The store's own box that asks for a review.
    virtual void AskForReview() = 0;
};

}  // namespace engine
