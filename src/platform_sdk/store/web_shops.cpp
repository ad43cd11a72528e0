/*
 * Sells through web pages, with the differences between the shops kept in one table. BuyOnPage
 * looks up its row, builds the page's address and opens it in OVWebView. The web view later calls
 * on_end, which logs the outcome and answers with a failure or with a purchase made from the
 * arguments of the call. Only Xsolla loads a product list and opens its page by a plain address;
 * the others get a posted form.
 */
#include "platform_sdk/store/web_shops.h"

#include "engine/data/encoding.h"
#include "engine/platform/partners.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace orvane {
namespace {

struct WebShop {
    StorePlatform platform;
    Url address;            // of the page, up to the product; the service's own for Xsolla
    // Empty when the product follows the address directly. Null for Xsolla, whose branch in
    // BuyOnPage returns before this would be formatted.
    const char* parameter;  // that names the product
    const char* log;        // "buy_purchase_..._success"
    const char* store;      // for those who pay for players
    const char* currency;   // of the revenue; none: that of the settings
    // Exactly this state counts as a purchase. KRVWeb waits for WebPurchaseSuccess, so a plain
    // Success there is logged and answered as a cancel.
    WebState bought;        // what the page says then
    std::int32_t amount;
};
// A row here is also what makes IsWebShop true, and with it BaseIAP::Make choose WebShopIAP.
constexpr WebShop kShops[] = {
    {StorePlatform::OneStore, Url::oneStoreBPURL, "", "oneStore", "OneStore", "KRW", WebState::Success, 1},
    {StorePlatform::KRVWeb, Url::krvwebshopurl, "nositegood=", "krvpc", "KRVPC", "KRW",
     WebState::WebPurchaseSuccess, 1},
    {StorePlatform::Xsolla, Url::tovrinURL, nullptr, "xsolla", "Xsolla", nullptr,
     WebState::WebPurchaseSuccess, 0}};

const WebShop& ShopOf(StorePlatform platform) {
    // The result is read without a check for a missing row, so the platform must be in the table.
    // BaseIAP::Make sees to that by asking IsWebShop first.
    return *std::ranges::find(kShops, platform, &WebShop::platform);
}

constexpr RestCall kXsollaPage{.method = "GET",
                               .path =
                                   "/solvane/{0}/{title}/{pid}/purchase?product={1}&accessToken={2}"
                                   "&currency={3}&locale={4}"};

std::string AccessToken() { return OV::IsLoggedIn() ? OV::Instance().UserInfo->AccessToken : ""; }

// The revenue, for those who pay for players.
void ReportRevenue(const WebShop& shop, const SolvaneItemData& item) {
    // The row's currency goes before that of the item. OneStore reports KRW whatever the settings
    // say, while the result given to the caller keeps the currency of the settings.
    engine::Platform<engine::Attribution>().Report(
        "purchase", {{"currency", shop.currency ? shop.currency : item.Currency},
                     {"amount", std::to_string(item.Price)},
                     {"order", item.OrderId},
                     {"store", shop.store}});
}

}  // namespace

bool IsWebShop(StorePlatform store) { return std::ranges::count(kShops, store, &WebShop::platform) > 0; }

void WebShopIAP::InitializePurchase(Done done) {
    // The other shops answer at once, and their product list stays empty.
    if (Platform == StorePlatform::Xsolla) return UpdateProductList(std::move(done));
    Answer(done, IAPResult());
}

void WebShopIAP::BuyOnPage(Text productId, std::int32_t productPrice, const WebViewSettings& settings,
                           Done done) {
    // The callback may keep this reference, since the table lasts as long as the program.
    const WebShop& shop = ShopOf(Platform);
    // A page ends once, however it ends: what isn't a purchase is the player's leaving.
    const auto on_end = [self = shared_from_this(), this, &shop, productId, productPrice,
                         done = std::move(done)](WebState state, const std::string& order) {
        // Opening is reported through the same callback but ends nothing, so it must not be logged
        // or answered.
        if (state == WebState::Open) return;
        const bool failed = state == WebState::Fail || state == WebState::WebPurchaseFail;
        const char* outcome = state == shop.bought ? "success" : failed ? "fail" : "cancel";
        OVLog::SendOrvaneLog("orvane", fmt::format("buy_purchase_{}_{}", shop.log, outcome),
                             {{"pid", OV::IsLoggedIn() ? OV::Instance().UserInfo->pid : ""},
                              {"productid", productId},
                              {"productprice", productPrice},
                              {"orderID", order},
                              {"gamecode", OVUtils::ProjectName()}});
        if (state != shop.bought)
            return Answer(done, Failure(failed ? ErrorCode::PurchaseFail : ErrorCode::PurchaseCancel));
        IAPResult result;
        result.Store = Platform;
        // Only the order number comes from the page; product, price and currency are what was
        // asked for. An empty order still answers as success, but its IsPaid is false.
        result.SolvaneItemData = {.OrderId = order,
                                  .ProductId = productId,
                                  .Amount = shop.amount,
                                  .Currency = ROVIZ::Settings().currencyCode,
                                  .Price = double(productPrice)};
        ReportRevenue(shop, *result.SolvaneItemData);
        Answer(done, result);
    };

    if (Platform == StorePlatform::Xsolla) {
        const IAPSettings& locale = ROVIZ::Settings();
        return OVWebView::ShowWebView(
            AddressOf(kXsollaPage, {GetStorePlatformName(), productId, AccessToken(), locale.currencyCode,
                                    locale.GetLocaleCode()}),
            settings, on_end);
    }
    // For KRVWeb, product gems100 at 499 adds "nositegood=gems100&amtpay=499" to the address.
    // OneStore has no parameter name, so there it adds "gems100&amtpay=499".
    const std::string url = fmt::format("{}{}{}&amtpay={}", OVURLs::Get(shop.address), shop.parameter,
                                        engine::UrlEncode(productId), productPrice);
    OVWebView::PostData form{{"Content-type", "application/json"},
                             {"titleId", OVUtils::OrvaneSettings().TitleId},
                             {"sessionTicket", AccessToken()}};
    // OneStore's form carries the whole address again, product and price included.
    if (Platform == StorePlatform::OneStore) form.emplace_back("RedirectURL", url);
    OVWebView::ShowWebViewFromHTML("Post", url, form, settings, on_end);
}

}  // namespace orvane
