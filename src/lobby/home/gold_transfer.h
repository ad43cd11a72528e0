#pragma once

#include "studio/hook.h"

namespace packets {
struct P_Gold_Transfer_Before_RES;
}

namespace lobby {

// The conditions for sending gold have come. An open transfer popup takes them, or closes with the reason.
inline studio::Hook<void(const packets::P_Gold_Transfer_Before_RES&)> UpdateGoldTransferInfo{
    "CoinTransferPopup.UpdateGoldTransferInfo"};

}  // namespace lobby
