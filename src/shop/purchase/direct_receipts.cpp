/*
 * Sends a phone store's receipt to the lobby server, as a special offer or as a jewel purchase
 * depending on whether ShopLists knows the product as an offer. Google's receipt goes out in one
 * request together with its signature. Apple's payload is cut into pieces that go out in order,
 * each with a state that marks its place.
 */
#include "shop/purchase/direct_receipts.h"

#include "engine/data/numbers.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/send.h"
#include "platform_sdk/store/purchase_records.h"
#include "shop/model/shop_lists.h"

namespace shop {
namespace {

using namespace packets;

constexpr size_t kLongestPiece = 4'000;

// The price text is taken in hundredths whatever the currency: "4.99" gives 499. Text that can't
// be read as a number gives 0.
int32 CentsOf(const engine::StoreProduct& product) {
    const auto price = engine::ReadNumber<double>(product.price);
    return int32(std::llround(price.value_or(0) * 100));
}

// Special offers have requests of their own, with the same fields.
template <class Special, class Jewel, class Fill>
void SendEither(const std::string& product, const Fill& fill) {
    const auto send = [&](auto request) {
        request.product_id = product;
        fill(request);
        session::Send(request);
    };
    ShopLists::Instance()->GetOfferItemInfo(product) ? send(Special()) : send(Jewel());
}

}  // namespace

void ProductPaymentReq_AOS(const engine::StorePurchase& purchase) {
    const auto receipt = orvane::GooglePurchaseData::FromJson(purchase.receipt);
    SendEither<P_Special_Shop_AOS_REQ, P_Jewel_Shop_AOS_REQ>(
        engine::MemberText(receipt.JsonData, "productId"), [&](auto& request) {
            request.price = CentsOf(purchase.product);
            request.platform = _e_platform::android;
            // Google's signature covers the exact text, so the receipt goes out as text and not
            // rebuilt from the parsed JsonData.
            request.receipt = receipt.json;
            request.signature = receipt.signature;
            request.currencyCode = purchase.product.currency;
            request.order_id = engine::MemberText(receipt.JsonData, "orderId");
            request.tid = purchase.transaction;
        });
}

void ProductPaymentReq_iOS(const engine::StorePurchase& purchase) {
    using State = P_Jewel_Shop_IOS_REQ::_e_state;
    const std::string receipt = engine::MemberText(engine::ReadJson(purchase.receipt), "Payload");
    // The index of the last piece: 9,000 characters give 2, so start, proceeding and end with
    // 4,000, 4,000 and 1,000. Below 4,000 there is a single start_end piece, even for an empty
    // receipt. At exactly 8,000 the end piece is empty, which substr allows at the string's end.
    const size_t last = receipt.size() / kLongestPiece;
    for (size_t piece = 0; piece <= last; ++piece)
        SendEither<P_Special_Shop_IOS_REQ, P_Jewel_Shop_IOS_REQ>(purchase.product.id, [&](auto& request) {
            request.price = CentsOf(purchase.product);
            request.platform = _e_platform::ios;
            request.receipt = receipt.substr(piece * kLongestPiece, kLongestPiece);
            request.currencyCode = purchase.product.currency;
            request.order_id = purchase.transaction;
            request.state = last == 0       ? State::start_end
                            : piece == 0    ? State::start
                            : piece == last ? State::end
                                            : State::proceeding;
        });
}

}  // namespace shop
