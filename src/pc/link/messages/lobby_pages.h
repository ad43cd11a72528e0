#pragma once

#include "pc/link/fields.h"

// What a window has the lobby window show.
namespace pc {

struct P_Table_ADD_REQ_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

struct P_Lobby_Setting_Page_REQ_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

struct P_Lobby_Layout_Page_REQ_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

struct P_Shop_Open_REQ_PC {
    int64 _gcKey{};
    int32 _tabType{};  // a ShopPopup::E_TAB_TYPE
    TO_LOBBY(_gcKey, _tabType)
};

struct P_Mission_List_REQ_PC {
    TO_LOBBY()
};

struct P_Live_Event_Popup_REQ_PC {
    TO_LOBBY()
};

// The player has read messages of others, which the lobby counts.
struct P_Messages_Read_INFO_PC {
    TO_LOBBY()
};

struct P_TimeAttack_REQ_PC {
    TO_LOBBY()
};

struct P_AchievementsInfo_REQ_PC {
    int64 _targetAchievementNo{};
    TO_LOBBY(_targetAchievementNo)
};

struct P_Auto_Settle_TO_LOBBY_INFO_PC {
    int64 _gcKey{};
    int64 _settleChip{};
    TO_LOBBY(_gcKey, _settleChip)
};

}  // namespace pc
