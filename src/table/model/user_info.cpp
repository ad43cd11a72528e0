/*
 * Fills the record of a seated player from a server packet or from the signed-in account, and
 * keeps the stack and the call time within their limits. The call time is stored as an amount and
 * the moment it was set, and what is left is worked out when asked.
 */
#include "table/model/user_info.h"

#include <limits>

#include "app/account/account_manager.h"
#include "app/real_time.h"
#include "net/packets/game/records.h"

namespace table {

UserPtr UserInfo::From(const packets::P_User_Data& data) {
    auto user = std::make_shared<UserInfo>();
    user->_userNumber = data.userNo;
    user->_userID = data.userID;
    user->_nickName = data.nickName;
    user->_country = data.flag;
    // Goes through the setter, which turns a negative stack into 0.
    user->SetChip(data.userChip);
    user->_bounty = data.player_title_bounty_chip;
    user->_avatarImageName = data.img_name;
    user->_userlabel = data.label;
    user->_clubNum = data.clubNo;
    user->_frameIdx = data.frame_idx;
    user->_framelv = data.frame_lv;
    return user;
}

UserPtr UserInfo::OfAccount() {
    const auto account = app::AccountManager::Instance();
    auto user = std::make_shared<UserInfo>();
    user->_userNumber = account->userNumber;
    user->_nickName = account->userName;
    user->_country = account->nationalFlag;
    user->_avatarImageName = account->avatarImageName;
    user->_userlabel = account->userlabel;
    user->_frameIdx = account->frame_idx;
    user->_framelv = account->frame_lv;
    return user;
}

void UserInfo::SetAddChip(int64 chips) {
    // The upper limit is the room left above the stack, so the sum can't overflow: with 5 left to
    // the maximum, adding 10 adds 5.
    _chips += std::clamp<int64>(chips, 0, std::numeric_limits<int64>::max() - _chips);
}

void UserInfo::SetRemainCallTime(int64 callTime) {
    _remainCallTime = callTime;
    _callTimeCountStartTime = app::QNRealTime::time();
}

int32 UserInfo::GetCurrentCallTime() const {
    // Whole seconds that have passed are taken off: 30 set 12.7 seconds ago leave 30 - 12 = 18. It
    // stops at 0.
    return std::max(0, int32(_remainCallTime) - int32(app::QNRealTime::time() - _callTimeCountStartTime));
}

// The bounty, label and tag go as well; the frame, club and call time stay.
void UserInfo::Clear() {
    for (std::string* text : {&_userID, &_nickName, &_avatarImageName, &_country}) text->clear();
    _userNumber = _chips = _bounty = 0;
    _avatarIndex = 0;
    _userlabel = {};
    _tag = 0;
    _hideChips = false;
}

}  // namespace table
