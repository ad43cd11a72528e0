#pragma once

#include "commands/screen_call.h"

// What commands ask of the popups about settings, signing up, the account's e-mail and limits.
namespace commands {

// The account's e-mail address is another one, or it is known whether the player belongs to a venue.
inline studio::Hook<void()> RefreshAccountTab{"GameSettingPopup.RefreshAccountTab"};
// The server has answered a change of the settings. What it took is in force already.
inline studio::Hook<void(bool taken)> SettingsAnswered{"GameSettingPopup.CompareModifiedSetting"};
// The player's application to a venue was taken, or refused.
inline studio::Hook<void()> SuccessJoinPub{"GameSettingPopup.SuccessJoinPub"};
inline studio::Hook<void()> RejectJoinPub{"GameSettingPopup.RejectJoinPub"};
// The settings were saved because the player quits.
inline ScreenCall<> EndGame{"GameEndPopup.OnClick_EndGame"};

inline ScreenCall<> OnAuthorizedSignUp{"SignUpPopup.OnAuthorizedSignUp"};
inline ScreenCall<> LoginAfterSignUp{"SignUpPopup.Login"};
// A message is on its way to the address.
inline ScreenCall<> EmailSent{"EmailVerificationPopup.SetSendEmail"};
inline ScreenCall<> CloseForgotPassword{"ForgotPasswordPopup.ClosePopup"};
inline ScreenCall<> CloseUppPopup{"UppPopup_KRV.ClosePopup"};

}  // namespace commands
