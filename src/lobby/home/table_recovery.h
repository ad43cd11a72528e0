#pragma once

#include "studio/hook.h"

namespace lobby {

// After a lost link, the PC lobby closes all table windows, ends the link to them and waits for new ones.
inline studio::Hook<void()> StartWindowsAnew{"PCLobbyNetworkManager.SetupServer"};

// Rejoins the tables at which the player was still sitting when they logged in, and opens those that they
// only watched when the link was lost. More than can be open at once, the player chooses from. Each list is
// used once.
void RejoinTables();
bool HasTablesToRejoin();

}  // namespace lobby
