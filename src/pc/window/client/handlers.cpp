/*
 * Keeps one table from message types to functions and runs the right function for a message.
 * Handlers constants fill the table at program start, and Handle looks the message up through
 * Find, which falls back to RunCommand for a game server's packets.
 */
#include "pc/window/client/handlers.h"

#include <map>

#include "commands/boxes.h"
#include "commands/command.h"
#include "engine/base/log.h"
#include "net/session/receipt.h"
#include "pc/window/client/pc_table_network_manager.h"

namespace pc::client {
namespace {

using Call = std::function<void(Message&)>;

std::map<std::pair<const packets::Type*, uint32>, Call>& All() {
    // Local to the function, so it is built on first use and exists for constants in other files,
    // whatever their order of initialization.
    static std::map<std::pair<const packets::Type*, uint32>, Call> calls;
    return calls;
}

const Call* Find(const Row& row) {
    static const Call command = RunCommand;
    if (const auto own = All().find({row.record, row.pid}); own != All().end()) return &own->second;
    // The upper 16 bits of the number are the segment: 0x00030012 gives 3. Messages with a record
    // of their own never fall back.
    const bool of_game_server = !row.record && (row.pid >> 16) < session::kFirstLobbySegment;
    return of_game_server ? &command : nullptr;
}

}  // namespace

Handlers::Handlers(std::initializer_list<Handler> rows) {
    for (const Handler& row : rows)
        if (!All().emplace(std::pair(row.record, row.pid), row.call).second)
            throw std::logic_error("two handlers for one message of the link");
}

int64 OwnKey() { return PCTableNetworkManager::GCKey; }

bool HasHandler(const Row& row) { return Find(row) != nullptr; }

void Handle(Message& message) {
    const Row& row = *message.row;
    const Call* call = Find(row);
    if (!call) return engine::LogError("A window has no handler for {}", row.name);
    if (row.traits.hides_cover) commands::HideWait();
    // The guard is given the row's name along with the call.
    engine::RunGuarded(row.name, [&] { (*call)(message); });
}

// Not through a queue: the lobby process has let the packet wait its turn.
void RunCommand(Message& copy) { commands::Command(std::move(copy.packet), copy.gcKey).RunCommand(); }

}  // namespace pc::client
