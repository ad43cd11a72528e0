/*
 * Holds the plain records that are nested in link messages, such as the hotkeys, the tournament
 * list and the user handed to a chat popup. They declare FIELDS without a direction, because the
 * message around them decides which way they go.
 */
#pragma once

#include "net/packets/shared/enums.h"
#include "pc/link/fields.h"

// What travels of records that belong to the layers above. Members have those records' names.
namespace pc {

struct LinkHotkey {
    uint32 firstKey{};
    uint32 secondKey{};
    FIELDS(firstKey, secondKey)
};

// Also serves as its own dictionary entry: the message sends a bare list, and the receiver takes
// tournamentID as the key. tableNumber is unsigned here but a signed int32 in the popup requests,
// so copying between them converts.
struct LinkTournamentInfo {
    int32 tournamentID{};
    int64 tableGCKey{};
    int32 tableClubNumber{};
    packets::_e_si_no siNumber{};
    packets::tour::_e_tour_type type{};
    int32 clubNumber{};
    int8 entryNo{};
    uint32 tableNumber{};
    int32 mySeatTableNumber{};
    int32 currentLevel{};
    int64 currentBlindsTime{};
    int64 blindsTime{};
    int64 smallBlind{};
    int64 bigBlind{};
    int64 ante{};
    int32 nextLevel{};
    int64 nextBlindsTime{};
    int64 nextSmallBlind{};
    int64 nextBigBlind{};
    int64 nextAnte{};
    bool isBreakTime{};
    bool isTournamentEnd{};
    bool isNextBreakTime{};
    int64 blindCountingStartTime{};
    int64 tounamentStartTime{};
    int64 tounamentEndTime{};
    FIELDS(tournamentID, tableGCKey, tableClubNumber, siNumber, type, clubNumber, entryNo, tableNumber,
           mySeatTableNumber, currentLevel, currentBlindsTime, blindsTime, smallBlind, bigBlind, ante,
           nextLevel, nextBlindsTime, nextSmallBlind, nextBigBlind, nextAnte, isBreakTime, isTournamentEnd,
           isNextBreakTime, blindCountingStartTime, tounamentStartTime, tounamentEndTime)
};

// _userNo is an int32, while the profile popup and the account data hold user numbers as int64, so
// a number above 2147483647 doesn't fit here. _isOnline is an integer too, not a bool.
struct LinkUserListInfo {
    int32 _userNo{};
    int32 _level{};
    LinkText _userNick;
    LinkText _countrycode;
    LinkText _imagePic;
    int32 _relation{};
    int32 _isOnline{};
    int32 _playCount{};
    LinkText _uid;
    int32 _st{};
    int32 _newCount{};
    LinkText _lastLoginTime;
    int32 _frame_id{};
    int32 _frame_lv{};
    bool _isDelete{};
    FIELDS(_userNo, _level, _userNick, _countrycode, _imagePic, _relation, _isOnline, _playCount, _uid, _st,
           _newCount, _lastLoginTime, _frame_id, _frame_lv, _isDelete)
};

}  // namespace pc
