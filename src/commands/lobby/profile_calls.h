#pragma once

#include <string>

#include "commands/screen_call.h"
#include "net/packets/lobby/shared/account.h"

// What commands ask of the screens about players. Where several can do the same, each adds its operation.
namespace commands {

using UserImages = packets::List<packets::_s_user_img_data>;

// The player's own picture and flag.
inline ScreenCall<const std::string&, const std::string&> UpdateUserPortrait{
    "ProfilePopup.UpdateUserPortrait, HeroProfilePopup.UpdateUserPortrait"};
inline ScreenCall<> UpdatePlayerPortrait{"LobbyBase.UpdatePlayerPortrait"};
inline ScreenCall<const std::string&> UpdateUserName{
    "ProfilePopup.UpdateUserName, HeroProfilePopup.UpdateUserName, PC_LobbyProfile.UpdateUserName"};
inline ScreenCall<> SetLimitCount{
    "ProfilePopup.SetLimitCount, HeroProfilePopup.UpdateLimitCount, PC_LobbyProfile.SetLimitCount"};
inline ScreenCall<> WebCall_GetUserInfos{"PCLobbyMain.WebCall_GetUserInfos"};
inline ScreenCall<> SetProfilePage{"ChangeProfilePage.SetProfilePage"};

inline ScreenCall<> CloseChangeImage{"ProfileChangeImagePopup.ClosePopup"};
inline ScreenCall<> CloseChangeNickname{"ProfileChangeNicknamePopup.ClosePopupImmediate"};
inline ScreenCall<packets::int32> SetDiaCount{"ProfileChangeNicknamePopup.SetDiaCount"};
inline ScreenCall<packets::_e_lcs_err_t> SetErrorMessage{"ProfileChangeNicknamePopup.SetErrorMessage"};

// Each screen takes the portraits of its own players, whoever asked for them.
inline ScreenCall<const UserImages&> SetUserImage_RES{
    "HandSheet.SetUserImage_RES, JackpotHandView.SetUserImage_RES"};

}  // namespace commands
