#pragma once

#include "engine/core/event.h"
#include "studio/hook.h"

namespace packets {
struct P_Gold_Transfer_Before_RES;
}

namespace lobby {

// The conditions for sending gold have come. An open transfer popup takes them, or closes with the reason.
inline studio::Hook<void(const packets::P_Gold_Transfer_Before_RES&)> UpdateGoldTransferInfo{
    "CoinTransferPopup.UpdateGoldTransferInfo"};

// The same, for the lobby of the PC program.
inline engine::Event<const packets::P_Gold_Transfer_Before_RES&> TransferConditionsCame;

}  // namespace lobby
