// What a window hands on to features that stand above it.
#pragma once

#include "studio/hook.h"

namespace pc {

class Message;
struct P_Popup_Chatting_InGame_INFO_PC;

namespace client {

// The private chat in a popup window; nothing while it is closed.
inline studio::Hook<void(const P_Popup_Chatting_InGame_INFO_PC&)> SetChatPopup{"FriendChatPopup.Set"};

// In the slot window: each of the slot machine's replies and notices (P_SLOT_...), for its scene.
inline studio::Hook<void(const Message&)> ToSlotScene{"KRVSlotScene.Response"};

// The lobby or its link is lost: the window says so for some seconds, and ends.
inline studio::Hook<void()> SilenceSlot{"KRVSlotScene.FallSilent"};

}  // namespace client
}  // namespace pc
