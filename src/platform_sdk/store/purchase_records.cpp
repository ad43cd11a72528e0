/*
 * Turns the JSON of the payment service and of Google receipts into the records that the rest of
 * the store code passes around.
 */
#include "platform_sdk/store/purchase_records.h"

namespace orvane {

SolvaneItemData ReadItem(const engine::Json& entry) {
    SolvaneItemData item;
    item.OrderId = engine::MemberText(entry, "orderId");
    item.ProductId = engine::MemberText(entry, "productId");
    item.Currency = engine::MemberText(entry, "currency");
    engine::TakeMember(entry, "timeStamp", item.TimeStamp);
    engine::TakeMember(entry, "amount", item.Amount);
    engine::TakeMember(entry, "price", item.Price);
    return item;
}

GooglePurchaseData GooglePurchaseData::FromJson(const std::string& receipt) {
    const engine::Json outer = engine::ReadJson(receipt);
    // Payload is itself JSON written as text, so it takes a reading of its own.
    const engine::Json payload = engine::ReadJson(engine::MemberText(outer, "Payload"));
    GooglePurchaseData data;
    data.Store = engine::MemberText(outer, "Store");
    data.TransactionID = engine::MemberText(outer, "TransactionID");
    data.json = engine::MemberText(payload, "json");
    data.signature = engine::MemberText(payload, "signature");
    // Read from the copy in data.json, which stays untouched beside it for the signature.
    data.JsonData = engine::ReadJson(data.json);
    return data;
}

}  // namespace orvane
