// What the stores and the payment service answer.
#pragma once
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "platform_sdk/core/result.h"
#include "platform_sdk/store/store_platform.h"

namespace orvane {

// One purchase as the client sees it.
struct SolvaneItemData {
    // The payment service's number for it. The receipt of "0" was refused; a page may report none.
    std::string OrderId;
    double TimeStamp = 0;
    std::string ProductId;
    std::int32_t Amount = 0;
    std::string Currency;
    double Price = 0;

    bool IsPaid() const { return !OrderId.empty() && OrderId != "0"; }
};

SolvaneItemData ReadItem(const engine::Json& entry);  // as the payment service writes it

struct IAPResult : Result {
    using Result::Result;
    std::optional<orvane::SolvaneItemData> SolvaneItemData;
    StorePlatform Store = StorePlatform::None;
};

// What was paid and verified, but not yet credited in the game.
struct SolvaneRemainTransaction {
    std::vector<SolvaneItemData> RemainTransactionList;
    std::string ErrorMessage;
    orvane::ResultCode ResultCode = orvane::ResultCode::Success;

    bool IsSuccess() const { return ResultCode == orvane::ResultCode::Success; }
};

struct StoreProduct {
    std::string Store;
    std::string ItemId;  // by which the stores sell it
    std::string Despcription;
    double PurchasePrice = 0;
    std::string ImageUrl;
};

// A receipt of Google Play: JSON in a text in JSON in a text in JSON.
struct GooglePurchaseData {
    std::string Store, TransactionID;
    std::string json;  // the purchase's own text. Its signature holds for exactly these letters
    std::string signature;
    engine::Json JsonData = nullptr;  // that text, read: "orderId", "productId" and so on

    static GooglePurchaseData FromJson(const std::string& receipt);
};

}  // namespace orvane
