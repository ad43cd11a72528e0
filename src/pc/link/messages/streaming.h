#pragma once

#include "pc/link/fields.h"

// The streaming mode, which covers the player's cards at the tables and shows them in one list.
namespace pc {

// To a window it switches the streaming mode. To the lobby it reports the toggle of the hand's cover.
struct P_Streaming_OnOff_INFO_PC {
    int64 _gcKey{};
    bool _isOn{};
    BOTH_WAYS(_gcKey, _isOn)
};

struct P_Hand_OnOff_INFO_LobbyToTable_PC {
    int64 _gcKey{};
    bool _isOn{};
    TO_WINDOW(_gcKey, _isOn)
};

struct P_Streaming_Bar_Toggle_TableToLobby_REQ_PC {
    int64 _gcKey{};
    bool _on{};
    TO_LOBBY(_gcKey, _on)
};

struct P_Streaming_Bar_Toggle_REQ_PC {
    bool _on{};
    TO_WINDOW(_on)
};

struct P_Streaming_State_INFO_PC {
    int64 _gcKey{};
    int32 _state{};  // a LiveHandState
    bool _addAction{};
    TO_LOBBY(_gcKey, _state, _addAction)
};

struct P_Streaming_Card_INFO_PC {
    int64 _gcKey{};
    int64 _stageNumber{};
    List<uint16> _cardValList;
    TO_WINDOW(_gcKey, _stageNumber, _cardValList)
};

struct P_Streaming_Table_INFO_PC {
    int64 _gcKey{};  // always 0
    List<int64> _tableGCKeyList;
    TO_WINDOW(_gcKey, _tableGCKeyList)
};

}  // namespace pc
