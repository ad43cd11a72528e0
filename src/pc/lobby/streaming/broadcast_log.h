#pragma once

namespace pc {

enum class BroadcastSwitch { Mode = 1, Cover };

// Tells the game log that the player has turned one of these in the lobby.
void LogBroadcast(BroadcastSwitch which, bool on);

}  // namespace pc
