#pragma once
#include <optional>

#include "engine/platform/store.h"
#include "platform_sdk/store/base_iap.h"

namespace orvane {

// The stores of phones and of Windows: GooglePlayStore and MicrosoftStore. The system's store takes the
// payment; we have its receipt checked, and only then close the purchase there. Until it is closed, the store
// delivers it again at each start.
class BaseEngineIAP : public BaseIAP {
public:
    using BaseIAP::BaseIAP;
    void InitializePurchase(Done done) override;
    bool IsIAPInitialized() const override { return started_; }
    void BuyProductID(Text productId, Done done, Text guid) override;

private:
    // What the player is buying now. Purchases from earlier belong to nobody.
    struct Order {
        std::string product;
        Done done;
        std::string guid;
    };
    void StartStore(Done done);
    void ProcessPurchase(const engine::StorePurchase& purchase);
    void OnPurchaseFailed(Text product, engine::Store::Failure reason, Text message);
    std::string GetSolvaneReceiptData(const engine::StorePurchase& purchase, Text guid) const;
    void LogPurchase(Text detail, const engine::StorePurchase& purchase, engine::Json fields = {}) const;

    bool started_ = false;
    std::optional<Order> order_;
};

}  // namespace orvane
