#pragma once

#include "studio/hook.h"

// What commands ask of the popups about the settings and the account. Each does nothing while it is closed.
namespace commands {

// The account's e-mail address is another one, or it is known whether the player belongs to a venue.
inline studio::Hook<void()> RefreshAccountTab{"GameSettingPopup.RefreshAccountTab"};
// The server has answered a change of the settings. What it took is in force already.
inline studio::Hook<void(bool taken)> SettingsAnswered{"GameSettingPopup.CompareModifiedSetting"};
// The player's application to a venue was taken, or refused.
inline studio::Hook<void()> SuccessJoinPub{"GameSettingPopup.SuccessJoinPub"};
inline studio::Hook<void()> RejectJoinPub{"GameSettingPopup.RejectJoinPub"};
// The coupon or the recommendation that the player has typed has worked.
inline studio::Hook<void()> CodeTaken{"GameSettingPopup.OnCodeTaken"};
// The settings were saved. Answers whether that was because the player quits, which he then does.
inline studio::Hook<bool()> EndGame{"GameEndPopup.OnClick_EndGame"};

}  // namespace commands
