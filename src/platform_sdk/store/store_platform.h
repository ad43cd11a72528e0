/*
 * Numbers the stores; these numbers also go into failure results and the start log, so changing
 * one changes what those report.
 */
#pragma once
#include "net/packets/core/enumeration.h"

namespace orvane {

ENUM(StorePlatform, std::int32_t, GooglePlayStore = 0, AppleInAppStore = 1, OneStore = 2, Xsolla = 3,
     LumBra = 5, PCCasino = 6, KRVWeb = 7, OneStoreSDK = 8, MicrosoftStore = 9, RazerGold = 10, Cocos = 11,
     None = 99)

}  // namespace orvane
