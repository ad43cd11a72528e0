/*
 * Makes the object that serves a store and holds what the stores share: their names in addresses,
 * failure results, log entries and the product list. Make picks the class; that class may then
 * call UpdateProductList, which asks the service and fills storeProductList before it answers.
 */
#include "platform_sdk/store/base_iap.h"

#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/store/app_stores.h"
#include "platform_sdk/store/web_shops.h"

namespace orvane {
namespace {

constexpr RestCall kProducts{
    .method = "GET", .path = "/solvane/{0}/{title}/products?currency={1}&locale={2}", .needs = "products"};

}  // namespace

// The second number is 99, the value of StorePlatform::None, where BaseIAP::Failure puts the
// number of the store itself.
IAPResult FrontFailure(ErrorCode error, std::string message) {
    constexpr std::int32_t kFront = 99;
    return {ErrorCode::ERROR_ORVANE_CLIENT_IAP, kFront, error, std::move(message)};
}

void BaseIAP::RefuseCall(const Done& done) {
    Answer(done, FrontFailure(ErrorCode::ThisAPINotSupportOnTargetPlatform));
}

// Null for a store such as AppleInAppStore, which ROVIZ::Initialize turns into a failure.
std::shared_ptr<BaseIAP> BaseIAP::Make(StorePlatform platform) {
    if (IsWebShop(platform)) return std::make_shared<WebShopIAP>(platform);
    if (platform == StorePlatform::GooglePlayStore || platform == StorePlatform::MicrosoftStore)
        return std::make_shared<BaseEngineIAP>(platform);
    return nullptr;
}

std::string BaseIAP::GetStorePlatformName() const {
    if (Platform == StorePlatform::GooglePlayStore) return "Google";
    if (Platform == StorePlatform::MicrosoftStore) return "msstore";
    return packets::ToText(Platform);
}

void BaseIAP::Log(Text detail, engine::Json fields) const {
    fields["market_id"] = packets::ToText(Platform);
    OVLog::SendOrvaneLog("orvane_buy", detail, fields);
}

void BaseIAP::UpdateProductList(Done done) {
    // Emptied before the request, so a failed reply leaves no products rather than those of an
    // earlier load.
    storeProductList.clear();
    const IAPSettings& settings = ROVIZ::Settings();
    // The callback holds the store by self, so the list it fills still exists if ROVIZ has changed
    // stores before the reply.
    Send(kProducts, {.path_parts = {GetStorePlatformName(), settings.currencyCode, settings.GetLocaleCode()}},
         [self = shared_from_this(), done = std::move(done)](const RestReply& reply) {
             if (!reply.Result.IsSuccess()) return Answer(done, FailureAs<IAPResult>(reply.Result));
             for (const engine::Json& product : reply.json["products"]) {
                 StoreProduct& listed = self->storeProductList.emplace_back();
                 listed.Store = self->GetStorePlatformName();
                 listed.ItemId = engine::MemberText(product, "productId");
                 listed.Despcription = engine::MemberText(product, "description");
                 listed.ImageUrl = engine::MemberText(product, "imageUrl");
                 engine::TakeMember(product, "price", listed.PurchasePrice);
             }
             Answer(done, IAPResult());
         });
}

}  // namespace orvane
