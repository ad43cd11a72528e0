#pragma once
#include "platform_sdk/store/base_iap.h"

namespace orvane {

// The player pays on a page: OneStore, KRVWeb and Xsolla.
bool IsWebShop(StorePlatform store);

class WebShopIAP : public BaseIAP {
public:
    using BaseIAP::BaseIAP;
    void InitializePurchase(Done done) override;
    void BuyOnPage(Text productId, std::int32_t productPrice, const WebViewSettings& settings,
                   Done done) override;
};

}  // namespace orvane
