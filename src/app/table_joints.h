// Where the lobby and the tables meet. Neither includes the other.
#pragma once

#include "studio/hook.h"

namespace engine {
class Object;
}

namespace app {

// Puts the pool of table screens into a scene.
inline studio::Hook<void(engine::Object& parent)> BuildTablePool{"GameTableController.Build"};

// The player doesn't want to be asked any more whether to deal the board more than once.
inline studio::Hook<void()> CloseRunItOffers{"RunItMultiTimePopup.SetRitOff"};

// The shop has special offers other than those that the player saw last.
inline studio::Hook<bool()> HasOtherShopOffers{"LobbyReddotController.HasOtherOffers"};
inline studio::Hook<void()> RefreshShopReddot{"LobbyReddotController.SetShopReddot"};

}  // namespace app
