// What a window hands on to features that stand above it.
#pragma once

#include "studio/hook.h"

namespace packets {
struct P_Get_Shop_Special_List_RES;
}

namespace pc {

class Message;
struct P_Popup_Chatting_InGame_INFO_PC;

namespace client {

// What the lobby process knows.
inline studio::Hook<void(const packets::P_Get_Shop_Special_List_RES&)> SetSpecialShopList{
    "IAPManager.specialshopListInfo"};

// Popups; each does nothing while it is closed. A relation is 1 for followed, 2 for blocked.
inline studio::Hook<void(int relation)> ShowProfileButton{"ProfilePopup.ShowButton"};
inline studio::Hook<void(int relation)> SetChatRelation{"FriendChatPopup.SetRelationButton"};

// The same, in a popup window.
inline studio::Hook<void(const P_Popup_Chatting_InGame_INFO_PC&)> SetChatPopup{"FriendChatPopup.Set"};

// In the slot window: each of the slot machine's replies and notices (P_SLOT_...), for its scene.
inline studio::Hook<void(const Message&)> ToSlotScene{"KRVSlotScene.Response"};

}  // namespace client
}  // namespace pc
