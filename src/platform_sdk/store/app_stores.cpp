/*
 * Takes a purchase from the start of the store to the service's verdict on the receipt. The
 * product list comes first, because the store is started with the ids in it. One order is kept
 * while the store works, and the store's answer is matched to it by product. The receipt then goes
 * to the service, and only a verdict from there confirms the transaction. A purchase that matches
 * no order takes the same way, but without a callback from a player's order. Callbacks hold a
 * shared pointer to the object, so it lives until they are done.
 */
#include "platform_sdk/store/app_stores.h"

#include "engine/data/numbers.h"
#include "engine/platform/partners.h"
#include "platform_sdk/core/rest.h"

namespace orvane {
namespace {

using engine::Json;
using engine::StorePurchase;
using Store = engine::Store;

constexpr RestCall kReceipt{.method = "POST",
                            .path = "/solvane/{0}/{title}/{pid}/receipt",
                            .token = Token::Service,
                            .needs = "orderId"};

// The service has judged this very receipt, so asking again would change nothing. An outage or a refused
// player says nothing about it.
bool IsJudged(const RestReply& reply) {
    if (reply.Result.IsSuccess()) return true;
    switch (ErrorCode(reply.Result.errorCode)) {
        case ErrorCode::InvalidReceiptData:
        case ErrorCode::AlreadyUsed:
        case ErrorCode::AlreadyConsumed:
        case ErrorCode::AlreadyExists:
            // A refusal with one of these codes counts only if the reply has a status; with 0 the
            // purchase stays unconfirmed.
            return reply.status != 0;
        default:
            return false;
    }
}

double PriceOf(const engine::StoreProduct& product) {
    // A price that can't be read as a number counts as 0.
    return engine::ReadNumber<double>(product.price).value_or(0);
}

}  // namespace

// --- The start

void BaseEngineIAP::InitializePurchase(Done done) {
    if (Platform == StorePlatform::MicrosoftStore) {  // it has no list of its own
        // These two ids take the place of the fetched list, so the store can be started at once.
        storeProductList = {{.Store = GetStorePlatformName(), .ItemId = "orvane.platform.test100"},
                            {.Store = GetStorePlatformName(), .ItemId = "orvane.platform.test200"}};
        return StartStore(std::move(done));
    }
    UpdateProductList([self = shared_from_this(), this, done = std::move(done)](const IAPResult& listed) {
        // Without a list the store isn't started, and the caller gets the list's own error.
        if (!listed.IsSuccess()) return Answer(done, listed);
        StartStore(done);
    });
}

void BaseEngineIAP::StartStore(Done done) {
    std::vector<std::string> products;
    for (const StoreProduct& product : storeProductList) products.push_back(product.ItemId);
    // The cast is needed because shared_from_this gives a pointer to a base type. Each handler
    // below holds the object, since the store may call it long after this method has returned.
    const auto self = std::static_pointer_cast<BaseEngineIAP>(shared_from_this());
    engine::Platform<Store>().Start(
        products,
        {.purchased = [self](const StorePurchase& purchase) { self->ProcessPurchase(purchase); },
         .failed = [self](Text product, Store::Failure reason,
                          Text message) { self->OnPurchaseFailed(product, reason, message); }},
        [self, done = std::move(done)](const std::string& error) {
            // Set before the answer, so that the callback already finds the new state.
            self->started_ = error.empty();
            Answer(done, error.empty() ? IAPResult() : self->Failure(ErrorCode::InitializeFailed, error));
        });
}

// --- Buying

void BaseEngineIAP::BuyProductID(Text productId, Done done, Text guid) {
    const engine::StoreProduct* product = engine::Platform<Store>().Find(productId);
    // An unknown product is answered right away and leaves order_ as it was.
    if (!product) return Answer(done, Failure(ErrorCode::PurchaseFail, "Product Not Found"));
    // Receipt and transaction are still empty, so this entry has a receiptLength of 0.
    LogPurchase("request", {*product, "", ""});
    // The order has to be in place before Buy, because both a purchase and a failure are matched
    // against it.
    order_ = Order{productId, std::move(done), guid};
    engine::Platform<Store>().Buy(productId);
}

void BaseEngineIAP::OnPurchaseFailed(Text product, Store::Failure reason, Text message) {
    const bool cancelled = reason == Store::Failure::Cancelled;
    Log(cancelled ? "cancel" : "response", {{"success", 0}, {"item_id", product}, {"msg", message}});
    // Each failure has been logged by now, but only one for the product on order may end the
    // order.
    if (!order_ || order_->product != product) return;
    const Done done = std::move(order_->done);
    // Emptied before the answer, because the callback may start another purchase, and a reset
    // after it would wipe out that new order.
    order_.reset();
    Answer(done, Failure(cancelled ? ErrorCode::PurchaseCancel : ErrorCode::PurchaseFail, message));
}

void BaseEngineIAP::ProcessPurchase(const StorePurchase& purchase) {
    Order order;
    const bool from_player = order_ && order_->product == purchase.product.id;
    if (from_player) {
        order = std::move(*order_);
        order_.reset();
        // Only a purchase that matches the order is reported to advertisers; others just get the
        // log entry below.
        engine::Platform<engine::Attribution>().Report(
            "purchase", {{"currency", purchase.product.currency}, {"amount", purchase.product.price}});
    }
    LogPurchase(from_player ? "response" : "EngineIAP_remainTransaction", purchase, {{"success", 1}});

    const auto self = std::static_pointer_cast<BaseEngineIAP>(shared_from_this());
    // The purchase is copied into the lambda, since the reply comes when the reference may no
    // longer be valid.
    const auto on_reply = [self, purchase, done = order.done](const RestReply& reply) {
        // A judged refusal is confirmed as well: a receipt answered with AlreadyUsed would get the
        // same answer next time. After an outage the transaction stays unconfirmed, so the receipt
        // can still be sent again.
        if (IsJudged(reply)) engine::Platform<Store>().Confirm(purchase.transaction);
        const bool accepted = reply.Result.IsSuccess();
        self->LogPurchase(accepted ? "solvaneReceipt_Sucess" : "solvaneReceipt_Fail", purchase,
                          {{"success", int(accepted)},
                           {"solvaneOrderId", engine::MemberText(reply.json, "orderId")},
                           {"solvaneFailReason", reply.Result.message}});
        IAPResult result = FailureAs<IAPResult>(reply.Result);
        // Acceptance replaces the whole result, so the store and the item have to be filled in
        // after this line.
        if (accepted) result = IAPResult();
        result.Store = self->Platform;
        // The item is set either way. On a failure it is made from the store's product, with "0"
        // as the order's id.
        result.SolvaneItemData = accepted ? ReadItem(reply.json)
                                          : SolvaneItemData{.OrderId = "0",
                                                            .ProductId = purchase.product.id,
                                                            .Currency = ROVIZ::Settings().currencyCode,
                                                            .Price = PriceOf(purchase.product)};
        if (accepted)
            self->LogPurchase("consume", purchase,
                              {{"success", 1}, {"solvaneOrderId", result.SolvaneItemData->OrderId}});
        Answer(done, result);
    };
    Send(kReceipt,
         {.path_parts = {GetStorePlatformName()}, .text = GetSolvaneReceiptData(purchase, order.guid)},
         on_reply);
}

std::string BaseEngineIAP::GetSolvaneReceiptData(const StorePurchase& purchase, Text guid) const {
    if (Platform == StorePlatform::GooglePlayStore) {
        // The signature holds for the letters of the purchase as Google wrote them: they go on unchanged.
        const auto receipt = GooglePurchaseData::FromJson(purchase.receipt);
        // If the receipt holds no object, the word null keeps the body valid JSON. The payload
        // goes in without quotes, as an object, while JsonText quotes and escapes the signature
        // and the guid.
        const std::string payload = receipt.JsonData.is_object() ? receipt.json : "null";
        return fmt::format(R"({{"payload": {}, "signature": {}, "guid": {}}})", payload,
                           engine::JsonText(receipt.signature), engine::JsonText(guid));
    }
    // Here the receipt is one value among others, and the country, price and currency go along,
    // which the form above leaves out.
    return engine::JsonText({{"country", ROVIZ::Settings().countryCode},
                             {"payload", purchase.receipt},
                             {"price", purchase.product.price},
                             {"currency", purchase.product.currency},
                             {"guid", guid}});
}

// Never the receipt itself.
void BaseEngineIAP::LogPurchase(Text detail, const StorePurchase& purchase, Json fields) const {
    // The fields come by value, so the caller's own are not touched. An entry that the caller gave
    // under one of these names would be overwritten.
    fields["item_id"] = purchase.product.id;
    fields["amount"] = purchase.product.price_text;
    fields["currency"] = purchase.product.currency;
    fields["receiptLength"] = purchase.receipt.size();
    fields["tid"] = purchase.transaction;
    Log(detail, std::move(fields));
}

}  // namespace orvane
