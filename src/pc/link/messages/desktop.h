#pragma once

#include "pc/link/fields.h"

// A process can move only its own window. So the lobby asks, and goes by what each window last reported.
namespace pc {

// At the start, after each change, and after each request below.
struct P_Window_State_INFO_PC {
    int32 _left{}, _top{}, _width{}, _height{};
    bool _isMinimized{};
    bool _isFocus{};
    TO_LOBBY(_left, _top, _width, _height, _isMinimized, _isFocus)
};

// From a table, whenever it changes.
struct P_Window_Turn_INFO_PC {
    bool _isTurn{};      // it waits for the player
    bool _keepsFront{};  // he is deciding there, or filling in a box
    TO_LOBBY(_isTurn, _keepsFront)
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

}  // namespace pc
