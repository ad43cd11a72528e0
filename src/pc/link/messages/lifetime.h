#pragma once

#include "net/packets/shared/enums.h"
#include "pc/link/fields.h"

// How a window is opened, is known to be alive, and ends.
namespace pc {

// Opens a window on a table that a broadcast names. The lobby chooses its key.
struct P_Table_Open_REQ_PC {
    packets::_e_si_no _siNumber{};
    int32 _gs_no{};
    int32 _tour_no{};
    int32 _table_no{};
    TO_LOBBY(_siNumber, _gs_no, _tour_no, _table_no)
};

struct P_MTT_Open_Table_REQ_PC {
    int64 _gcKey{};
    int32 _gsNumber{};
    packets::_e_si_no _sino{};
    int32 _tableNumber{};
    int32 _tournamentIndex{};
    int32 _clubNumber{};
    TO_LOBBY(_gcKey, _gsNumber, _sino, _tableNumber, _tournamentIndex, _clubNumber)
};

// The first message of every window.
struct Table_Connect_Complete_PC {
    int64 _gcKey{};
    int32 _processID{};
    int32 _tableWindowHandle{};
    TO_LOBBY(_gcKey, _processID, _tableWindowHandle)
};

struct P_Table_Open_Delay_INFO_PC {
    float32 _time{};  // seconds from the start of the process to its first message
    TO_WINDOW(_time)
};

// The server is silent, and the player wants to try again.
struct P_Reconnect_REQ_PC {
    TO_LOBBY()
};

// The lobby has lost the lobby server.
struct Table_Disconnect {
    TO_WINDOW()
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_TableToLobby_Connect_Check_REQ_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

struct P_TableToLobby_Connect_Check_RES_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

struct P_LobbyToTable_Connected_Check_REQ_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

struct P_LobbyToTable_Connected_Check_RES_PC {
    int64 _gcKey{};
    int32 _processID{};
    TO_LOBBY(_gcKey, _processID)
};

// The table's relay session has dropped. The window answers unless the player is reading a result.
struct P_RelayDisconnected_REQ_PC {
    int64 _gcKey{};
    bool _isSocketClose{};
    TO_WINDOW(_gcKey, _isSocketClose)
};

struct P_RelayDisconnected_RES_PC {
    int64 _gcKey{};
    bool _isSocketClose{};
    TO_LOBBY(_gcKey, _isSocketClose)
};

struct P_Close_REQ_PC {
    int64 _gcKey{};
    bool _isDirectClose{};  // the relay session is dropped without asking the game server
    int32 _clientType{};    // a MultiClientType
    int32 _processID{};
    TO_LOBBY(_gcKey, _isDirectClose, _clientType, _processID)
};

// Whether the game server has yet to answer that the player wants to leave.
struct P_Table_Leaving_INFO_PC {
    int64 _gcKey{};
    bool _isLeaving{};
    TO_WINDOW(_gcKey, _isLeaving)
};

struct P_Force_Table_Close_REQ_PC {
    int64 _gcKey{};
    int32 _processID{};
    TO_LOBBY(_gcKey, _processID)
};

struct P_Force_Table_Close_RES_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

// The lobby window is closing.
struct P_SAVE_TABLE_REQ_PC {
    TO_WINDOW()
};

struct P_SLOT_DisCon_INFO_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

struct P_SLOT_Close_INFO_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

}  // namespace pc
