#pragma once

#include "commands/screen_call.h"

// What commands ask of the popups about settings, signing up, the account's e-mail and limits.
namespace commands {

inline ScreenCall<> RefreshAccountTab{"GameSettingPopup.RefreshAccountTab"};
inline ScreenCall<> CompareModifiedSetting{"GameSettingPopup.CompareModifiedSetting"};
inline ScreenCall<> CompareModifiedSettingInGame{"InGameShortCutSettingPopup.CompareModifiedSetting"};
inline ScreenCall<> CheckNoti{"GameSettingPopup.CheckNoti"};
// The settings were saved because the player quits.
inline ScreenCall<> EndGame{"GameEndPopup.OnClick_EndGame"};

inline ScreenCall<> OnAuthorizedSignUp{"SignUpPopup.OnAuthorizedSignUp"};
inline ScreenCall<> LoginAfterSignUp{"SignUpPopup.Login"};
inline ScreenCall<> CloseForgotPassword{"ForgotPasswordPopup.ClosePopup"};
inline ScreenCall<> CloseUppPopup{"UppPopup_KRV.ClosePopup"};

}  // namespace commands
