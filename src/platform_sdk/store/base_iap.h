#pragma once
#include <memory>

#include "platform_sdk/store/roviz.h"

namespace orvane {

// One store. It outlives its place at the front while something is still being bought.
class BaseIAP : public std::enable_shared_from_this<BaseIAP> {
public:
    using Text = const std::string&;
    using Done = Callback<IAPResult>;

    explicit BaseIAP(StorePlatform platform) : Platform(platform) {}
    virtual ~BaseIAP() = default;
    // Null when there is no such store here.
    static std::shared_ptr<BaseIAP> Make(StorePlatform platform);

    const StorePlatform Platform;
    const std::vector<StoreProduct>& GetStoreProductList() const { return storeProductList; }
    std::string GetStorePlatformName() const;  // in addresses

    virtual void InitializePurchase(Done done) { Answer(done, IAPResult()); }
    virtual bool IsIAPInitialized() const { return true; }
    // Each store has one of these two.
    virtual void BuyProductID(Text, Done done, Text) { RefuseCall(done); }
    virtual void BuyOnPage(Text, std::int32_t, const WebViewSettings&, Done done) { RefuseCall(done); }

protected:
    IAPResult Failure(ErrorCode error, std::string message = {}) const {
        return {ErrorCode::ERROR_ORVANE_CLIENT_IAP, std::int32_t(Platform), error, std::move(message)};
    }
    void UpdateProductList(Done done);
    void Log(Text detail, engine::Json fields) const;

    std::vector<StoreProduct> storeProductList;

private:
    static void RefuseCall(const Done& done);
};

// What the front itself refuses.
IAPResult FrontFailure(ErrorCode error, std::string message = {});

}  // namespace orvane
