#pragma once

namespace app {

// Out of the account that the player has signed in with. Who plays as a guest finds the same account again.
void Logout();
// Out of every account that the player may have signed in with.
void LogoutAll();

}  // namespace app
