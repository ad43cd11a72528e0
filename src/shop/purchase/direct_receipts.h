#pragma once

#include "engine/platform/store.h"

// A phone's receipt straight to the lobby server, which then checks it by itself. Purchases take the payment
// service's road now; see IAPManager.
namespace shop {

void ProductPaymentReq_AOS(const engine::StorePurchase& purchase);
void ProductPaymentReq_iOS(const engine::StorePurchase& purchase);

}  // namespace shop
