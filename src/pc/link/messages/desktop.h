#pragma once

#include "pc/link/fields.h"

// A process can move only its own window. So the lobby asks, and goes by what each window last reported.
namespace pc {

// At the start, after each change, and after each request below.
struct P_Window_State_INFO_PC {
    int32 _left{}, _top{}, _width{}, _height{};
    bool _isMinimized{};
    bool _isFocus{};
    bool _isWriting{};  // he writes there, and the keyboard must stay
    TO_LOBBY(_left, _top, _width, _height, _isMinimized, _isFocus, _isWriting)
};

// From a table, whenever it changes: what it wants from the player.
struct P_Window_Want_INFO_PC {
    int32 _kind{};    // a table::Want::Kind
    float32 _left{};  // seconds, or kNoClock
    bool _plays{};    // his all-in is played out
    TO_LOBBY(_kind, _left, _plays)

    static constexpr float32 kNoClock = 1e6f;  // infinity doesn't go over the link
};

// To every table and machine, whenever it changes: what else the player is doing.
struct P_Player_Wanted_INFO_PC {
    bool _isWanted{};   // any table calls him
    bool _isWriting{};  // in another window
    bool _isBehind{};   // this one has the keyboard only because he writes there: another one lies in front
    int32 _windowsGone{};  // so many times others were closed or put away, and have uncovered what lay below
    TO_WINDOW(_isWanted, _isWriting, _isBehind, _windowsGone)
    friend bool operator==(const P_Player_Wanted_INFO_PC&, const P_Player_Wanted_INFO_PC&) = default;
};

// From a window that lies behind with the keyboard: he has clicked into it.
struct P_Window_Used_INFO_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

// What the player has put off until a hand is over. A table says so at each change; the next window of a
// table that a lost link has taken hears it from the lobby.
struct P_Table_Wishes_INFO_PC {
    int32 _tableNumber{};
    bool _isMoving{};
    bool _isLeaving{};
    bool _takesOffExcess{};
    bool _isLeavingEverywhere{};
    BOTH_WAYS(_tableNumber, _isMoving, _isLeaving, _takesOffExcess, _isLeavingEverywhere)
};

struct P_Window_Move_REQ_PC {
    int32 _left{}, _top{}, _width{}, _height{};
    TO_WINDOW(_left, _top, _width, _height)
};

struct P_Window_Show_REQ_PC {
    bool _isMinimized{};
    TO_WINDOW(_isMinimized)
};

struct P_Window_Raise_REQ_PC {
    bool _withFocus{};
    TO_WINDOW(_withFocus)
};

// From a window that has come to the front without the keyboard, as it was told to: on a busy machine, that
// may be long ago.
struct P_Window_Raised_INFO_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

}  // namespace pc
