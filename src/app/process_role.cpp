#include "app/process_role.h"

#include "engine/ui/layout.h"

namespace app {

using session::Role;

// The windows' types stand in the same order as the roles.
static_assert(int(Role::lobby) == int(MultiClientType::Lobby) + 1 &&
              int(Role::slot) == int(MultiClientType::Slot) + 1);

void ProcessRole::Set(Role role) {
    isMultiClient = role != Role::phone;
    isLobbyHorizontal = role == Role::lobby;
    multiClientType = isMultiClient ? MultiClientType(int(role) - 1) : MultiClientType::Lobby;
    // The other windows are upright, as a phone is.
    engine::Layouts::SetVariant(isLobbyHorizontal ? "pc" : "");
}

Role ProcessRole::Get() { return isMultiClient ? Role(int(multiClientType) + 1) : Role::phone; }

}  // namespace app
