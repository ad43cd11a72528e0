/*
 * Keeps the one store in use and its settings, and passes purchases on to it after checking what
 * the call needs. Initialize stores the settings, makes the store through BaseIAP::Make and starts
 * it; the other calls build on that state. Requests for unfinished orders go past the store object
 * straight to one of two services, chosen by IsCheckedBySolvane from the settings. Refusals and
 * replies alike reach the caller through the callback.
 */
#include "platform_sdk/store/roviz.h"

#include "engine/data/numbers.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/log/default_log_data.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/store/base_iap.h"

namespace orvane {
namespace {

using engine::Json;

// Some stores have their purchases checked by the payment service itself, the others by the billing platform.
bool IsCheckedBySolvane(StorePlatform store) {
    // This choice decides which pending list is asked, how its reply is read and whether
    // ConsumeTestItem works. OneStore, KRVWeb and MicrosoftStore fall to the billing platform, and
    // so does None, or a store added to the enumeration but not here.
    switch (store) {
        case StorePlatform::GooglePlayStore:
        case StorePlatform::AppleInAppStore:
        case StorePlatform::Xsolla:
        case StorePlatform::OneStoreSDK:
        case StorePlatform::RazerGold:
        case StorePlatform::Cocos:
            return true;
        default:
            return false;
    }
}

constexpr RestCall kPending{
    .method = "GET", .path = "/solvane/{title}/{pid}/payment", .token = Token::Service};
constexpr RestCall kPendingBilled{
    .method = "POST", .path = "/api/GetNonVerifyOrderIdList", .needs = "ResultCode"};
constexpr RestCall kConsume{
    .method = "POST", .path = "/solvane/{title}/{pid}/payment/{0}/consume", .token = Token::Service};

// The lists stand in members such as "purchases" and "webPurchases".
void ReadPending(const Json& reply, std::vector<SolvaneItemData>& pending) {
    // A reply that isn't an object counts as nothing pending, not as a failure.
    if (!reply.is_object()) return;
    for (const auto& member : reply.items()) {
        if (member.key().find("purchases") == std::string::npos || !member.value().is_array()) continue;
        for (const Json& entry : member.value()) pending.push_back(ReadItem(entry));
    }
}

void ReadBilled(const Json& reply, SolvaneRemainTransaction& remain) {
    const std::string code = engine::MemberText(reply, "ResultCode");
    // The request can succeed while the service refuses, so its own code is checked too. A code of
    // "500" gives Fail with the message "ResultCode 500".
    if (code != "200" && code != "201") {
        remain.ResultCode = ResultCode::Fail;
        remain.ErrorMessage = "ResultCode " + code;
        return;
    }
    const auto list = reply.find("ResultMsg");
    // With a good code, a missing list is a success with nothing pending.
    if (list == reply.end() || !list->is_array()) return;
    // This service's entries use other member names than ReadItem expects. Amount and currency are
    // set here, TimeStamp stays 0, and the price is read from text: "4900" becomes 4900, an
    // unreadable one 0.
    for (const Json& entry : *list)
        remain.RemainTransactionList.push_back(
            {.OrderId = engine::MemberText(entry, "orderId"),
             .ProductId = engine::MemberText(entry, "itemCD"),
             .Amount = 1,
             .Currency = "KRW",
             .Price = engine::ReadNumber<double>(engine::MemberText(entry, "amtPay")).value_or(0)});
}

}  // namespace

std::string IAPSettings::GetLocaleCode() const {
    return OVLocale::ConvertLocaleCode(languageCode, countryCode);
}

// Returned by reference because Initialize puts the new store in through it.
std::shared_ptr<BaseIAP>& ROVIZ::Instance() { return Kept<std::shared_ptr<BaseIAP>>(); }
const IAPSettings& ROVIZ::Settings() { return Kept<IAPSettings>(); }
// A web shop keeps BaseIAP's IsIAPInitialized, so it counts as initialized once it exists, even
// while its products are still loading. A store of a phone counts only when it says that it has
// started.
bool ROVIZ::IsInitialized() { return Instance() && Instance()->IsIAPInitialized(); }

void ROVIZ::Initialize(IAPSettings settings, Done done) {
    // Copied out first, since settings is moved away below while the store is still needed.
    // Refusing None here, before anything is changed, leaves an earlier store and its settings in
    // use.
    const StorePlatform store = settings.storePlatform;
    if (store == StorePlatform::None)
        return Answer(done, FrontFailure(ErrorCode::InitializeFailed, "Not Found StorePlatform"));
    OrvaneDefaultLogData::SetPaymentPlatform(store);
    // Must come before InitializePurchase: UpdateProductList reads currency and locale from here.
    Kept<IAPSettings>() = std::move(settings);
    OVUtils::OrvaneDebug("IAPClassName :: Orvane.IAP.Impl.IAP" + packets::ToText(store));
    // This lets go of the earlier store even when the new one can't be made. The front then has no
    // store, and IsInitialized is false, though Settings already holds the new values.
    Instance() = BaseIAP::Make(store);
    if (!Instance()) {
        OVUtils::OrvaneError("NotSupportOnTargetPlatform: " + packets::ToText(store));
        return Answer(done, FrontFailure(ErrorCode::ThisAPINotSupportOnTargetPlatform));
    }
    OVLog::SendKitLog("Core_IAPKit", OVUtils::kVersion, {{"store", packets::ToText(store)}});
    // Logged for success and failure alike, then the store's result goes on to the caller
    // unchanged.
    Instance()->InitializePurchase([done = std::move(done), store](const IAPResult& result) {
        OVLog::SendOrvaneLog("orvane_buy", result.IsSuccess() ? "init" : "init_fail",
                             {{"isSuccess", result.IsSuccess()},
                              {"errorCode", result.errorCode},
                              {"message", result.message},
                              {"languageCode", Settings().languageCode},
                              {"countryCode", Settings().countryCode},
                              {"localeCode", Settings().GetLocaleCode()},
                              {"currencyCode", Settings().currencyCode},
                              {"marketStore", std::int32_t(store)},
                              {"gamecode", OVUtils::OrvaneSettings().TitleId}});
        Answer(done, result);
    });
}

std::vector<StoreProduct> ROVIZ::GetStoreProductList() {
    if (IsInitialized()) return Instance()->GetStoreProductList();
    OVUtils::OrvaneWarning("Call Initialize First");
    return {};
}

void ROVIZ::BuyProductID(Text productId, Done done, Text guid) {
    // Login is tested first, so a player who isn't logged in gets LoginBeforeCallThisFunction even
    // when no store is initialized.
    if (!OV::IsLoggedIn()) return Answer(done, FrontFailure(ErrorCode::LoginBeforeCallThisFunction));
    if (!IsInitialized()) return Answer(done, FrontFailure(ErrorCode::NotInitialized));
    Instance()->BuyProductID(productId, std::move(done), guid);
}

void ROVIZ::OpenWebShop(Text productId, std::int32_t productPrice, const WebViewSettings& settings,
                        Done done) {
    // Only the store's existence is checked here. A store without a page refuses in
    // BaseIAP::BuyOnPage, after the "open" entry has been logged.
    if (!Instance()) return Answer(done, FrontFailure(ErrorCode::ThisAPINotSupportOnTargetPlatform));
    OVLog::SendOrvaneLog("orvane_buy", "open",
                         {{"store", packets::ToText(Settings().storePlatform)},
                          {"productID", productId},
                          {"ProductPrice", productPrice}});
    Instance()->BuyOnPage(productId, productPrice, settings, std::move(done));
}

void ROVIZ::BuyProductWithVC(const WebViewSettings&, Done done) {
    // Both ways end in a failure; the login only decides which one.
    Answer(done, FrontFailure(OV::IsLoggedIn() ? ErrorCode::ThisAPINotSupportOnTargetPlatform
                                               : ErrorCode::LoginBeforeCallThisFunction));
}

bool ROVIZ::ShareList(StorePlatform one, StorePlatform other) {
    // Xsolla and GooglePlayStore share a list, and so do OneStore and KRVWeb, but Xsolla and
    // OneStore don't.
    return IsCheckedBySolvane(one) == IsCheckedBySolvane(other);
}

void ROVIZ::GetRemainTransactions(Callback<SolvaneRemainTransaction> done) {
    SolvaneRemainTransaction remain;
    if (!IsInitialized()) {
        remain.ResultCode = ResultCode::Fail;
        remain.ErrorMessage = "NotInitialized";
        return Answer(done, remain);
    }
    // Decided once and captured below, so the reply is read in the format of the service that was
    // asked, even if Initialize has changed the store meanwhile.
    const bool by_solvane = IsCheckedBySolvane(Settings().storePlatform);
    RestArguments arguments;
    if (!by_solvane)
        arguments.body = {{"TitleID", OVUtils::OrvaneSettings().TitleId},
                          {"PID", OV::IsLoggedIn() ? OV::Instance().UserInfo->pid : ""},
                          {"Platform", "Mobile"}};
    // The callback is mutable because it fills its own copy of remain, which starts as an empty
    // success.
    Send(by_solvane ? kPending : kPendingBilled, std::move(arguments),
         [by_solvane, done = std::move(done), remain](const RestReply& reply) mutable {
             if (!reply.Result.IsSuccess()) {
                 remain.ResultCode = ResultCode::Fail;
                 remain.ErrorMessage = reply.Result.message;
             } else if (by_solvane) {
                 ReadPending(reply.json, remain.RemainTransactionList);
             } else {
                 ReadBilled(reply.json, remain);
             }
             // A failure is logged as well, with an empty list of orders. For the billing platform
             // its name is "Solvane_remainTransaction_fail_BP".
             Json orders = Json::array();
             for (const SolvaneItemData& item : remain.RemainTransactionList) orders.push_back(item.OrderId);
             OVLog::SendOrvaneLog("orvane_buy",
                                  fmt::format("Solvane_remainTransaction{}{}",
                                              remain.IsSuccess() ? "" : "_fail", by_solvane ? "" : "_BP"),
                                  {{"success", int(remain.IsSuccess())},
                                   {"remainTransactionIDList", std::move(orders)},
                                   {"solvaneFailReason", remain.ErrorMessage}});
             Answer(done, remain);
         });
}

void ROVIZ::ConsumeTestItem(Text orderId, Done done) {
    // Before the first Initialize the store in the settings is None, which is refused here too.
    if (!IsCheckedBySolvane(Settings().storePlatform))
        return Answer(done, FrontFailure(ErrorCode::ThisAPINotSupportOnTargetPlatform));
    Send(kConsume, {.path_parts = {orderId}}, [done = std::move(done)](const RestReply& reply) {
        // The caller gets ConsumeFail whatever error the request ended with.
        Answer(done, reply.Result.IsSuccess() ? IAPResult() : FrontFailure(ErrorCode::ConsumeFail));
    });
}

}  // namespace orvane
