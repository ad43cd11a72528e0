#pragma once

#include "studio/hook.h"

namespace session {

// Whether the store in use is the web shop or OneStore. The check of the purchase limit tells the server.
inline studio::Hook<bool()> IsBPPurchase{"IAPManager.IsBPPurchase"};

}  // namespace session
