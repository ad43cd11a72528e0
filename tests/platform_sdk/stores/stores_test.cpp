// Buying through the SDK: phones' stores, web shops, and the payment service's list.
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/store/roviz.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::HasSubstr;
using testing::Not;

// Its letters and their order count, for the signature.
constexpr const char* kPurchase =
    R"({"productId": "gems_aos",  "orderId":"GPA.1","purchaseToken":"secret-token"})";

class StoreTest : public SdkTest {
protected:
    StoreTest() {
        store.products = {{"gems_aos", "$4.99", "4.99", "USD"}};
        http.Answer("/products", R"({"products":[{"productId":"gems_aos","price":4.99}]})");
        http.Answer("/receipt", R"({"orderId":"7001","productId":"gems_aos","price":4.99,"currency":"USD"})");
        http.Answer("/purchase", "<html>");
        StartAndSignIn();
    }
    int Use(StorePlatform platform) {
        Heard<IAPResult> heard;
        ROVIZ::Initialize({.storePlatform = platform}, heard.Listen());
        Wait();
        return heard.Only().errorCode;
    }
    IAPResult Buy(const std::string& product = "gems_aos") {
        Heard<IAPResult> heard;
        ROVIZ::BuyProductID(product, heard.Listen(), "limit-1");
        Wait();
        return heard.Only();
    }
    // As Google hands it over.
    void Redeliver() {
        const Json payload = {{"json", kPurchase}, {"signature", "sign-1"}};
        store.pending["t-1"] = {store.products[0],
                                Json({{"Store", "GooglePlay"}, {"Payload", payload.dump()}}).dump(), "t-1"};
        EXPECT_EQ(Use(StorePlatform::GooglePlayStore), 0);
    }

    engine::ScriptedStore store;
};

TEST_F(StoreTest, WhichStoresThereAre) {
    EXPECT_EQ(Use(StorePlatform::None), 11990008);
    EXPECT_FALSE(ROVIZ::IsInitialized());
    for (const StorePlatform platform :
         {StorePlatform::GooglePlayStore, StorePlatform::MicrosoftStore, StorePlatform::OneStore,
          StorePlatform::KRVWeb, StorePlatform::Xsolla}) {
        EXPECT_EQ(Use(platform), 0) << packets::ToText(platform);
        EXPECT_TRUE(ROVIZ::IsInitialized());
    }
    EXPECT_EQ(Buy().errorCode, 11991012) << "a web shop has pages";
    harness::ExpectError("NotSupportOnTargetPlatform");
    EXPECT_EQ(Use(StorePlatform::Cocos), 11991012);
    EXPECT_FALSE(ROVIZ::IsInitialized());
}

TEST_F(StoreTest, APurchaseIsClosedOnceItsReceiptIsJudged) {
    struct Row {
        int status;
        const char* reply;
        int error;
        bool closed;
    };
    const Row rows[] = {{200, R"({"orderId":"7001","productId":"gems_aos","price":4.99})", 0, true},
                        {500, R"({"error":{"code":"AlreadyUsed","message":"again"}})", 4024, true},
                        {400, R"({"error":{"code":"InvalidReceiptData","message":""}})", 4023, true},
                        {401, R"({"error":{"code":"TokenExpired","message":""}})", -6002, false},
                        {503, "<html>", 3, false},
                        {200, "{}", 3, false},
                        {0, "", 3, false}};
    EXPECT_EQ(Use(StorePlatform::GooglePlayStore), 0);
    for (const Row& row : rows) {
        SCOPED_TRACE(row.reply);
        store.pending.clear();
        http.Answer("/receipt", [&](const auto&) { return ScriptedHttp::Status(row.status, row.reply); });
        const IAPResult result = Buy();
        EXPECT_EQ(result.errorCode, row.error);
        EXPECT_EQ(result.SolvaneItemData->OrderId, row.error == 0 ? "7001" : "0");
        EXPECT_EQ(store.pending.empty(), row.closed);
    }
    EXPECT_EQ(Buy("unknown").errorCode, 11004005);
    store.failure = engine::Store::Failure::Cancelled;
    EXPECT_EQ(Buy().errorCode, 11004017);
}

TEST_F(StoreTest, AReceiptGoesOnAsItCameAndIntoNoLog) {
    LogLines log;
    OVUtils::OrvaneSettings().VisibleOrvaneTraceLog = true;
    Redeliver();
    ASSERT_EQ(Requests("/receipt").size(), 1u);
    EXPECT_EQ(Requests("/receipt")[0].body,
              std::string(R"({"payload": )") + kPurchase + R"(, "signature": "sign-1", "guid": ""})");
    EXPECT_TRUE(store.pending.empty());
    for (const auto& request : http.Requests())
        if (request.url.find("/receipt") == std::string::npos) log.text += request.url + request.body + '\n';
    for (const char* secret : {"sign-1", "secret-token", "GPA.1"})
        EXPECT_THAT(log.text, Not(HasSubstr(secret)));
}

TEST_F(StoreTest, HowAWebShopEnds) {
    OVURLs::Set(Url::krvwebshopurl, "https://shop.test/buy?");
    struct Row {
        StorePlatform store;
        const char* said;
        int error;
    };
    const Row rows[] = {{StorePlatform::Xsolla, "orvane://purchasesuccess?orderid=7001", 0},
                        {StorePlatform::Xsolla, "orvane://close", 11034017},
                        {StorePlatform::Xsolla, "https://pay.test/?status=troubled", 11034017},
                        {StorePlatform::KRVWeb, "orvane://purchasesuccess?orderid=7001", 0},
                        {StorePlatform::KRVWeb, "orvane://fail", 11074005},
                        {StorePlatform::KRVWeb, "orvane://success", 11074017}};
    for (const Row& row : rows) {
        SCOPED_TRACE(row.said);
        EXPECT_EQ(Use(row.store), 0);
        Heard<IAPResult> heard;
        ROVIZ::OpenWebShop("gems", 499, {}, heard.Listen());
        Wait();
        web_view.Raise({engine::WebView::Event::Kind::Address, row.said});
        Wait();
        if (heard.all.empty()) OVWebView::CloseWebView(), Wait();  // a page within the shop's
        EXPECT_EQ(heard.Only().errorCode, row.error);
        if (row.error == 0) {
            EXPECT_EQ(heard.Only().SolvaneItemData->OrderId, "7001");
            EXPECT_EQ(heard.Only().SolvaneItemData->Price, 499);
        }
    }
}

TEST_F(StoreTest, WhatIsStillToBeDelivered) {
    const auto ask = [&] {
        Heard<SolvaneRemainTransaction> heard;
        ROVIZ::GetRemainTransactions([&](const auto& remain) { heard.all.push_back(remain); });
        Wait();
        return heard.all.empty() ? SolvaneRemainTransaction() : heard.all.back();
    };
    EXPECT_FALSE(ask().IsSuccess());
    Use(StorePlatform::Xsolla);
    http.Answer("/payment", R"({"purchases":[{"orderId":"7001","productId":"gems","price":4.99}]})");
    ASSERT_EQ(ask().RemainTransactionList.size(), 1u);
    EXPECT_EQ(ask().RemainTransactionList[0].Price, 4.99);
    http.Answer("/payment", "{}");
    EXPECT_TRUE(ask().IsSuccess());
    http.Answer("/payment", R"({"error":{"code":"InternalError","message":""}})");
    EXPECT_FALSE(ask().IsSuccess());

    Use(StorePlatform::OneStore);
    http.Answer("/GetNonVerifyOrderIdList",
                R"({"ResultCode":201,"ResultMsg":[{"orderId":"9","itemCD":"gems_one","amtPay":"3300"}]})");
    ASSERT_EQ(ask().RemainTransactionList.size(), 1u);
    EXPECT_EQ(ask().RemainTransactionList[0].Price, 3300);
}

}  // namespace
}  // namespace orvane
