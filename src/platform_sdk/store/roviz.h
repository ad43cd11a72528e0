// Buying for money: the front of all stores. One store at a time is in use.
//
//     ROVIZ::Initialize({.storePlatform = StorePlatform::Xsolla}, [](const IAPResult& started) { ... });
//     ROVIZ::OpenWebShop("diamonds_100", 499, {}, [](const IAPResult& bought) { ... });
//
// A purchase has two halves. Here the player pays, and the payment service keeps the order. The game's own
// server then gets the order's number, delivers the goods and closes the order. What was paid but not
// delivered stays on the service's list: see GetRemainTransactions.
#pragma once
#include <memory>

#include "platform_sdk/store/purchase_records.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

struct IAPSettings {
    StorePlatform storePlatform = StorePlatform::None;
    std::string languageCode = "ko", countryCode = "KR", currencyCode = "KRW";
    std::string GetLocaleCode() const;
};

class BaseIAP;

class ROVIZ {
public:
    using Text = const std::string&;
    using Done = Callback<IAPResult>;

    // In place of the store before. A store that this system hasn't got answers with a failure.
    static void Initialize(IAPSettings settings, Done done);
    static bool IsInitialized();
    static const IAPSettings& Settings();  // of the last store
    static std::vector<StoreProduct> GetStoreProductList();

    // In the store of a phone. `guid` is what the purchase limit was checked under.
    static void BuyProductID(Text productId, Done done, Text guid = {});
    // On a page. Without a product the whole shop opens.
    static void OpenWebShop(Text productId, std::int32_t productPrice, const WebViewSettings& settings,
                            Done done);
    // With credit of the partner, which no store here takes.
    static void BuyProductWithVC(const WebViewSettings& settings, Done done);

    // Whether what was paid in both stores stands on the same list.
    static bool ShareList(StorePlatform one, StorePlatform other);
    static void GetRemainTransactions(Callback<SolvaneRemainTransaction> done);
    // Closes an order without delivering anything, for tests.
    static void ConsumeTestItem(Text orderId, Done done);

private:
    static std::shared_ptr<BaseIAP>& Instance();
};

}  // namespace orvane
