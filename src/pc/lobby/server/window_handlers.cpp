/*
 * Keeps the handlers of link messages in one map keyed by record type, filled by WindowHandlers
 * constants and read by FindWindowHandler.
 */
#include "pc/lobby/server/window_handlers.h"

#include <map>
#include <stdexcept>

#include "pc/lobby/server/pc_lobby_network_manager.h"

namespace pc {
namespace {

std::map<const packets::Type*, WindowHandler>& All() {
    // Built at the first call, because constants in other files may register rows before this
    // file's own globals exist.
    static std::map<const packets::Type*, WindowHandler> rows;
    return rows;
}

}  // namespace

WindowHandlers::WindowHandlers(std::initializer_list<WindowHandler> rows) {
    for (const WindowHandler& row : rows)
        if (!All().emplace(row.record, row).second) throw std::logic_error("two handlers for a link message");
}

PCLobbyNetworkManager& LobbyServer() { return *PCLobbyNetworkManager::Instance(); }

const WindowHandler* FindWindowHandler(const Row& row) {
    const auto found = All().find(row.record);
    return found == All().end() ? nullptr : &found->second;
}

}  // namespace pc
