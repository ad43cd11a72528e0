// The screens that show what the packets about money and mail bring. Each does nothing while it is closed.
#pragma once

#include "net/packets/core/types.h"
#include "studio/hook.h"

namespace commands {

inline studio::Hook<void()> RefreshMessageCount{"LobbyBase.RefreshMessageCount"};
inline studio::Hook<void()> CheckLobbyPopupList{"LobbyBase.CheckLobbyPopupList"};
inline studio::Hook<void()> SetProfileCurrency{"LobbyProfilePopup.SetCurrency"};
inline studio::Hook<void()> UpdateAdrewardBtn{"SlotListPopup.UpdateAdrewardBtn"};

// True when the chat that is shown is the one with the sender.
inline studio::Hook<bool(packets::int64 from, packets::int64 to)> GetChatNotify{
    "FriendChatPopup.GetChatNotify"};
inline studio::Hook<void()> RefreshFriendTab{"FriendListPopup.RefreshTab"};

}  // namespace commands
