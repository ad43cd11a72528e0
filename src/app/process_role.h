#pragma once

#include "net/session/role.h"

namespace app {

enum class MultiClientType { None = -1, Lobby, Table, Popup, Slot };
enum class TableLayoutType { Vertical, Horizontal };

// What this process is: the client of a phone, or one of the PC program's processes, of which the lobby holds
// the connection and the others show one window each. Set once, at start, before anything asks.
class ProcessRole {
public:
    static void Set(session::Role role);
    static session::Role Get();

    static bool IsLobby() { return isMultiClient && multiClientType == MultiClientType::Lobby; }
    static bool IsTable() { return isMultiClient && multiClientType == MultiClientType::Table; }
    static bool IsPopup() { return isMultiClient && multiClientType == MultiClientType::Popup; }
    static bool IsSlot() { return isMultiClient && multiClientType == MultiClientType::Slot; }
    // One of the windows that speak to the server through the lobby process.
    static bool IsChild() { return isMultiClient && multiClientType != MultiClientType::Lobby; }

    // Only Set writes these.
    inline static bool isMultiClient = true;  // a process of the PC program
    inline static bool isLobbyHorizontal = false;
    inline static MultiClientType multiClientType = MultiClientType::Lobby;
    static constexpr TableLayoutType tableType = TableLayoutType::Vertical;
    static constexpr bool isRenewalPlayerCardAni = true;
};

}  // namespace app
