/*
 * Defines the messages that open and close popups across the link between the lobby process and
 * its windows. A window sends a TO_LOBBY request, and the lobby passes the same data to the
 * popup's window in a TO_WINDOW record, which either repeats the fields or wraps the whole
 * request. The gc key travels as an ordinary field in these records, so sender and receiver have
 * to fill and read it themselves.
 */
#pragma once

#include "net/packets/game/hand_history.h"
#include "net/packets/shared/enums.h"
#include "pc/link/fields.h"
#include "pc/link/records.h"

// Popups in windows of their own. The lobby keeps a request until that window connects, and hands it on.
namespace pc {

struct P_Show_Tournament_Info_Popup_REQ_PC {
    int64 _gcKey{};
    int32 _tournamentIndex{};
    TO_LOBBY(_gcKey, _tournamentIndex)
};

struct P_Show_Tournament_Info_Popup_RES_PC {
    int64 _gcKey{};
    int32 _tournamentIndex{};
    TO_WINDOW(_gcKey, _tournamentIndex)
};

struct P_Show_SitAndGo_Info_Popup_REQ_PC {
    int64 _gcKey{};
    int32 _tournamentIndex{};
    int32 _tableNo{};
    packets::tour::_e_tour_type _tourType{};
    TO_LOBBY(_gcKey, _tournamentIndex, _tableNo, _tourType)
};

struct P_Show_SitAndGo_Info_Popup_RES_PC {
    int64 _gcKey{};
    int32 _tournamentIndex{};
    int32 _tableNo{};
    packets::tour::_e_tour_type _tourType{};
    TO_WINDOW(_gcKey, _tournamentIndex, _tableNo, _tourType)
};

struct P_Popup_Tournament_Info_REQ_PC {
    int64 _tableGCKey{};
    int32 _tournamentIndex{};
    int32 _tableNumber{};
    int32 _mySeatTableNumber{};
    packets::tour::_e_tour_type _tourType{};
    int32 _clubNumber{};
    bool _is2ndCurrencyTour{};
    TO_LOBBY(_tableGCKey, _tournamentIndex, _tableNumber, _mySeatTableNumber, _tourType, _clubNumber,
             _is2ndCurrencyTour)
};

// Wraps the request whole, so a field added there, in the struct and in its list, reaches the
// popup without a change here. The table's gc key comes along inside _packet.
struct P_Popup_Tournament_Info_INFO_PC {
    P_Popup_Tournament_Info_REQ_PC _packet;
    TO_WINDOW(_packet)
};

struct P_Popup_SNG_Info_REQ_PC {
    int64 _tableGCKey{};
    int32 _tournamentIndex{};
    int32 _tableNumber{};
    packets::tour::_e_tour_type _tourType{};
    int32 _clubNumber{};
    LinkText _myNickName;
    int64 _bigBlind{};
    TO_LOBBY(_tableGCKey, _tournamentIndex, _tableNumber, _tourType, _clubNumber, _myNickName, _bigBlind)
};

struct P_Popup_SNG_Info_INFO_PC {
    P_Popup_SNG_Info_REQ_PC _packet;
    TO_WINDOW(_packet)
};

struct P_Popup_Chatting_InGame_REQ_PC {
    int64 _gcKey{};
    LinkUserListInfo _userInfo;
    TO_LOBBY(_userInfo, _gcKey)
};

// Carries the same two values as the request, but its key is called _tableGCKey instead of _gcKey
// and stands first in the list, so the two records aren't interchangeable.
struct P_Popup_Chatting_InGame_INFO_PC {
    int64 _tableGCKey{};
    LinkUserListInfo _userInfo;
    TO_WINDOW(_tableGCKey, _userInfo)
};

// Goes to a window in spite of its REQ name, and has no gc key, so the user number is all that the
// receiver learns.
struct P_Popup_Profile_Lobby_REQ_PC {
    int64 _userNumber{};
    TO_WINDOW(_userNumber)
};

struct P_HandHistory_INFO_PC {
    List<packets::P_Hnd_Hst_Data> _handHstList;
    packets::_e_si_no _siNumber{};
    int32 _tournamentID{};
    int64 _gcKey{};
    TO_WINDOW(_handHstList, _siNumber, _tournamentID, _gcKey)
};

struct P_Popup_Close_REQ_PC {
    int64 _gcKey{};
    int32 _popupType{};
    TO_LOBBY(_gcKey, _popupType)
};

}  // namespace pc
