// The screens that show what the packets about money and mail bring. Each does nothing while it is closed.
#pragma once

#include "studio/hook.h"

namespace commands {

inline studio::Hook<void()> RefreshMessageCount{"LobbyBase.RefreshMessageCount"};
inline studio::Hook<void()> SetProfileCurrency{"LobbyProfilePopup.SetCurrency"};
inline studio::Hook<void()> UpdateAdrewardBtn{"SlotListPopup.UpdateAdrewardBtn"};

}  // namespace commands
