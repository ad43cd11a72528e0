#pragma once

#include <algorithm>
#include <string>

#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace packets {
struct P_User_Data;
}

namespace table {

// The player in a seat.
struct UserInfo {
    static UserPtr From(const packets::P_User_Data& data);
    static UserPtr OfAccount();  // the signed-in player, without chips

    int64 _userNumber = 0;
    std::string _userID;
    std::string _nickName;
    int64 _chips = 0;  // the stack at this table
    int64 _bounty = 0;
    int16 _avatarIndex = 0;
    std::string _avatarImageName;
    std::string _country;
    int32 _frameIdx = 0;
    int32 _framelv = 0;
    packets::_e_client_label _userlabel{};

    bool _callTimeExcuted = false;
    bool _callTimeComplete = false;
    int64 _remainCallTime = 0;           // seconds, when it was set
    double _callTimeCountStartTime = 0;  // real time

    int64 _totalBuyIn = 0;
    int64 _winLoss = 0;
    bool _hideChips = false;
    int32 _clubNum = 0;
    int32 _tag = 0;
    bool _isHaveNote = false;

    // Playing statistics, in percent.
    int32 _vpip = 0, _pfr = 0, _cbet = 0, _3bet = 0, _wmsd = 0, _wtsd = 0, _allIn = 0, _ats = 0, _fold = 0,
          _fta = 0;

    void SetChip(int64 chips) { _chips = std::max<int64>(chips, 0); }
    void SetAddChip(int64 chips);  // a negative amount is ignored
    void SetRemainCallTime(int64 callTime);
    int32 GetCurrentCallTime() const;  // the seconds left now
    void Clear();                      // who it is and the stack; the rest stays
};

}  // namespace table
