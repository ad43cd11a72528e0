// The player's picture and name, other players' pictures, achievements.
#include "net/packets/lobby/system/profile.h"
#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/profile_calls.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/state.h"

namespace commands {
namespace {

using namespace packets;
using app::AccountManager;
using app::DataManager;
using app::SignalManager;

// A reply that names the picture already held ends here, so no screen is refreshed and the box for
// changing it isn't closed. Otherwise the account is written first, because the portrait call
// below reads the picture from it.
void OnAvatar(const P_Edit_Avatar_RES& reply) {
    const auto account = AccountManager::Instance();
    if (reply.change_img_name == account->avatarImageName) return;
    account->avatarImageName = reply.change_img_name;
    SignalManager::Instance()->EmitUpdateUserImage();

    WebCall_GetUserInfos();
    SetProfilePage();
    UpdateUserPortrait(account->avatarImageName, account->nationalFlag);
    UpdatePlayerPortrait();
    CloseChangeImage();
}

// The row ignores errors, so each result code arrives here and is sorted by hand. Two of them mean
// success, no_error and kPaid; any other goes to the open box as a message and leaves the name as
// it was.
void OnNickname(const P_Edit_NickName_RES& reply) {
    constexpr auto kPaid = _e_lcs_err_t::no_error_value_1;
    if (reply.errCd != _e_lcs_err_t::no_error && reply.errCd != kPaid) return SetErrorMessage(reply.errCd);
    // The new balance isn't taken from this reply, so it is asked for separately.
    if (reply.errCd == kPaid) session::Send(P_Get_Balance_REQ{});

    AccountManager::Instance()->userName = reply.nick_name;
    WebCall_GetUserInfos();
    UpdateUserName(reply.nick_name);
    SetProfilePage();
    SignalManager::Instance()->EmitUpdateNickname();
    TellTerm("nickname_change_complete");
    CloseChangeNickname();
    if (PcWindows* windows = PcWindows::OfLobby()) windows->SendAccount();
}

// For whoever asked: a table's window, a table, or the lobby.
void OnUserImages(const P_User_Img_RES& reply) {
    PcWindows* windows = PcWindows::OfLobby();
    // A key other than 0 sends the pictures to that one window and nowhere else. With key 0, or
    // without windows, they go to the screens of this process.
    if (windows && reply.gc_key != 0) return windows->Send(reply, reply.gc_key);

    SetUserImage_RES(reply.datas);
    if (app::ProcessRole::isLobbyHorizontal) SignalManager::Instance()->EmitGetUserImg(reply.datas);
}

// Unlike the portraits, a key above 0 here adds listeners and doesn't replace them: the lobby is
// signalled in either case, then all windows get the reply.
void OnAchievements(const P_User_Achievement_RES& reply) {
    SignalManager::Instance()->EmitUpdateUserAchievement();
    PcWindows* windows = PcWindows::OfLobby();
    if (windows && reply.gc_key > 0) windows->Send(reply, kAllWindows);
}

// These lists come in parts.
template <class Push, class Kept>
RowOf<Push> Appends(Kept DataManager::*place) {
    // Parts are added at the end and nothing is cleared or compared here: parts of 50 and 20
    // entries leave 70. A successful login empties these lists beforehand; without that, a second
    // login would leave 140.
    return For<Push>().AtOnce([=](const Push& info) {
        auto& list = (*DataManager::Instance()).*place;
        list.insert(list.end(), info.list_data.begin(), info.list_data.end());
    });
}

const Rows profile_rows{
    For<P_Edit_Avatar_RES>().Does(OnAvatar),
    For<P_Edit_NickName_Before_RES>().SilentErrors().Refreshes(SetDiaCount,
                                                               &P_Edit_NickName_Before_RES::jewel_cnt),
    For<P_Edit_NickName_RES>().IgnoresErrors().Does(OnNickname),
    For<P_User_Img_RES>().Does(OnUserImages),

    For<P_User_Achievement_RES>()
        .Stores(&P_User_Achievement_RES::list_data, &DataManager::list_userAchievementsData)
        .Does(OnAchievements),
    For<P_Schedule_Rank_Achievement_Data_INFO>().Stores(&P_Schedule_Rank_Achievement_Data_INFO::list_data,
                                                        &DataManager::list_schedule_Rank_achievementData),
    Appends<P_User_Achievement_INFO>(&DataManager::list_userAchievementsData),
    Appends<P_Achievement_Data_INFO>(&DataManager::list_achievementsData),
    Appends<P_Achievement_Condition_DataINFO>(&DataManager::list_achievements_condition_data),

    For<P_Frame_Mounting_RES>().IgnoresErrors(),
    For<P_Frame_Select_Mounting_RES>().IgnoresErrors(),
};

}  // namespace
}  // namespace commands
