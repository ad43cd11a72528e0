// What the link server needs of the features that stand beside it.
#pragma once

#include "net/packets/core/packet.h"
#include "studio/hook.h"

namespace packets {
struct P_Get_Shop_Special_List_RES;
}

namespace pc {

// Sends a slot window's request to the server, and its reply back to the window with that key.
inline studio::Hook<void(packets::Packet& request, int64_t gcKey)> RelaySlotRequest{
    "PCLobbyNetworkManager.Recv_P_SLOT"};

// The special offers as the server last listed them, or null.
inline studio::Hook<const packets::P_Get_Shop_Special_List_RES*()> SpecialShopList{
    "IAPManager.shopSpecialListInfo"};

}  // namespace pc
