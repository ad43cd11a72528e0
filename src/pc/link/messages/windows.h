#pragma once

#include "pc/link/fields.h"

// The windows' names, numbers, places and focus.
namespace pc {

struct P_Table_Name_REQ_PC {
    int64 _gcKey{};
    LinkText _name;
    TO_LOBBY(_gcKey, _name)
};

struct P_Table_Name_RES_PC {
    int64 _gcKey{};
    LinkText _name;
    TO_WINDOW(_gcKey, _name)
};

struct P_Table_Count_INFO_PC {
    int32 _count{};
    TO_WINDOW(_count)
};

struct P_Table_Display_Number_INFO_PC {
    int64 _gcKey{};
    int32 _displayNumber{};
    TO_WINDOW(_gcKey, _displayNumber)
};

enum class Table_Sort_Type : uint8 { MainLobby, Tile, Cascade };

struct P_Table_Sort_REQ_PC {
    int64 _gcKey{};
    uint8 _type{};  // a Table_Sort_Type
    TO_LOBBY(_gcKey, _type)
};

struct P_Table_Custom_Layout_REQ_TableToLobby_PC {
    int64 _gcKey{};
    int32 _layoutIndex{};
    TO_LOBBY(_gcKey, _layoutIndex)
};

struct P_Table_Custom_Layout_REQ_PC {
    int32 _layoutIndex{};
    TO_WINDOW(_layoutIndex)
};

struct P_Toggle_Table_Mode_REQ_PC {
    bool _isHorizontalMode{};
    TO_WINDOW(_isHorizontalMode)
};

struct P_Table_Focus_Change_REQ_PC {
    int64 _gcKey{};
    bool _isNext{};
    TO_LOBBY(_gcKey, _isNext)
};

struct P_Table_Focus_REQ_PC {
    int64 _gcKey{};
    bool _isAsked{};  // by a key at another table. Else it comes by itself
    TO_WINDOW(_gcKey, _isAsked)
};

struct P_Table_Highlight_REQ_PC {
    int64 _gcKey{};
    bool _isHighlight{};
    bool _stayHighlight{};
    TO_LOBBY(_gcKey, _isHighlight, _stayHighlight)
};

// Goes to every window: those that it doesn't name lose their highlight.
struct P_Table_Highlight_RES_PC {
    int64 _highlightGCKey{};
    bool _isHighlight{};
    bool _stayHighlight{};
    bool _inputFocus{};
    TO_WINDOW(_highlightGCKey, _isHighlight, _stayHighlight, _inputFocus)
};

}  // namespace pc
