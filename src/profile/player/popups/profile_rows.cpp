// What the servers answer to changes of the player's own profile, and where else profiles are told of news.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/state.h"
#include "profile/model/own_profile.h"
#include "profile/player/editing/editing_popups.h"
#include "profile/player/popups/profile_popup.h"
#include "social/model/seat_tags.h"
#include "table/commands/open_ends.h"
#include "table/model/pc_tables.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/table_lookups.h"

namespace profile {
namespace {

using namespace packets;
using app::AccountManager;
using app::DataManager;
using app::SignalManager;
using commands::For;

// Gives null when no such popup is open, so callers test the result before use.
template <class Popup>
engine::Ref<Popup> Open() {
    return ui::PopupManager::Instance()->Find<Popup>();
}

void OnAvatar(const P_Edit_Avatar_RES& reply) {
    const auto account = AccountManager::Instance();
    // Both comparisons are made before the account is changed. An empty field in the reply means
    // no change, and a value equal to the account's counts as none either.
    const bool new_flag = !reply.country_code.empty() && reply.country_code != account->nationalFlag;
    const bool new_picture =
        !reply.change_img_name.empty() && reply.change_img_name != account->avatarImageName;
    if (new_flag) account->nationalFlag = reply.country_code;
    if (new_picture) account->avatarImageName = reply.change_img_name;
    // A reply that changes nothing ends here: nobody is told, and no popup is closed.
    if (!new_flag && !new_picture) return;
    if (new_flag) SignalManager::Instance()->EmitUpdateFlag();
    TellOwnProfileChanged();
    // Only one popup is closed, and the picture goes first: a reply with both a new flag and a new
    // picture closes the avatar popup.
    ui::PopupManager::Instance()->ClosePopup(new_picture ? ui::PopupType::Profile_ChangeAvatar
                                                         : ui::PopupType::Profile_ChangeFlag);
}

void OnNickname(const P_Edit_NickName_RES& reply) {
    constexpr auto kPaid = _e_lcs_err_t::no_error_value_1;
    // Two codes mean success, and kPaid is one of them although it isn't no_error. Any other code
    // goes to the nickname popup as an error, if that is still open.
    if (reply.errCd == _e_lcs_err_t::no_error || reply.errCd == kPaid) {
        // The popup finds out what became of a name whose answer comes too late.
        if (reply.nick_name != AccountManager::Instance()->userName) TakeNewName(reply.nick_name);
        return;
    }
    if (const auto popup = Open<ProfileChangeNicknamePopup>()) popup->SetErrorMessage(reply.errCd);
}

// Ties each reply to its handling. OnNickname reads errCd itself, so its row must let errors
// through to it. The loss limit needs no function of its own: two fields are copied into
// DataManager, and then the profile is announced as changed.
const commands::Rows profile_rows{
    For<P_Edit_Avatar_RES>().Does(OnAvatar),
    For<P_Edit_NickName_Before_RES>(),
    For<P_Edit_NickName_RES>().IgnoresErrors().Does(OnNickname),
    For<P_Frame_Mounting_RES>().IgnoresErrors(),
    For<P_Frame_Select_Mounting_RES>().IgnoresErrors(),
    For<P_Setting_Day_Loss_Limit_RES>()
        .Stores(&P_Setting_Day_Loss_Limit_RES::cnt, &DataManager::_limitChangeCount)
        .Stores(&P_Setting_Day_Loss_Limit_RES::loss_std, &DataManager::_limitChangeMoney)
        .Does([] { TellOwnProfileChanged(); }),
};

// --- From the table

template <class Reply>
studio::Receiver ToPopup(studio::Hook<void(const Reply&)>& hook) {
    // Makes one receiver per reply type. The popup is looked up when the reply arrives, not here,
    // as these receivers are built at start-up; with no profile open, the reply is dropped.
    return {hook, [](const Reply& reply) {
                if (const auto popup = Open<ProfilePopup>()) popup->ShowTableReply(reply);
            }};
}
const studio::Receiver table_replies[] = {
    ToPopup(table::MyGameSetting_NHL), ToPopup(table::MyGameSetting_SNG), ToPopup(table::MyGameSetting_MTT),
    ToPopup(table::MyGameSetting_PNG), ToPopup(table::MyGameSetting_AOF)};

// --- To the table: what the player has marked somebody with

void ShowTagAtTables(int64 user, int32 tag, bool notes, bool has_note) {
    // Only a change of the tag itself redraws the popup. A saved note arrives with notes set, sent
    // by the popup's own memo, and would otherwise clear the tag's name and ask for the card
    // again.
    if (const auto popup = Open<ProfilePopup>(); popup && popup->UserNo() == user && !notes)
        popup->DisplayTag(tag);
    // The first target that exists takes the news and the rest are skipped: a table window, then
    // the PC lobby, then the game table controller. The popup above is updated in addition to
    // these.
    if (table::Window) return table::Window->Send_P_Tag_Refresh_REQ_PC(user, tag, notes, has_note);
    if (table::PcLobby) return table::PcLobby->RefreshTag(user, tag, notes, has_note);
    if (const auto tables = table::TableCommonFuction::GetGameTableController())
        tables->RefreshTag(user, tag, notes, has_note);
}
// Lets the memo announce a tag or note through the hook without knowing about tables.
const studio::Receiver seat_tags(social::RefreshTag, ShowTagAtTables);

}  // namespace
}  // namespace profile
