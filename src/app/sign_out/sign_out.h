#pragma once

namespace app {

// Out of every account that the player may have signed in with.
void LogoutAll();

}  // namespace app
