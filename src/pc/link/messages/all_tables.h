#pragma once

#include "pc/link/fields.h"

// What one window asks for and the lobby repeats to all.
namespace pc {

struct P_ExitAfterHandEnd_AllTable_REQ_PC {
    bool _isCheck{};
    TO_LOBBY(_isCheck)
};

struct P_ExitAfterHandEnd_AllTable_RES_PC {
    bool _isCheck{};
    TO_WINDOW(_isCheck)
};

struct P_Sitout_AllTable_REQ_PC {
    bool _isCheck{};
    TO_LOBBY(_isCheck)
};

struct P_Sitout_AllTable_RES_PC {
    bool _isCheck{};
    TO_WINDOW(_isCheck)
};

struct P_AllTable_Sitout_INFO_PC {
    bool _isAllSitout{};
    TO_WINDOW(_isAllSitout)
};

struct P_Comeback_AllTable_REQ_PC {
    TO_LOBBY()
};

struct P_Comeback_AllTable_RES_PC {
    TO_WINDOW()
};

// Run-it-twice is switched off.
struct P_RIT_OFF_NOTI {
    int64 _gcKey{};
    BOTH_WAYS(_gcKey)
};

// The player follows or blocks another one, or no longer does. The lobby also tells what it changed itself.
struct P_Relation_INFO_PC {
    int64 _userNumber{};
    int32 _relation{};  // a social::Relation
    BOTH_WAYS(_userNumber, _relation)
};

struct P_Tag_Refresh_REQ_PC {
    int64 _userNumber{};
    int32 _tag{};
    bool _refreshNote{};
    bool _isHaveNote{};
    TO_LOBBY(_userNumber, _tag, _refreshNote, _isHaveNote)
};

struct P_Tag_Refresh_NOTI_PC {
    int64 _userNumber{};
    int32 _tag{};
    bool _refreshNote{};
    bool _isHaveNote{};
    TO_WINDOW(_userNumber, _tag, _refreshNote, _isHaveNote)
};

}  // namespace pc
