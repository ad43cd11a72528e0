// The life of a table's session with its game server.
#include "net/packets/game/connection.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "net/session/table_info_manager.h"

namespace commands {
namespace {

using namespace packets;

const Rows rows{
    // Its own command already needs the queues.
    For<P_Connect_RES>()
        .NotForWindow()
        .AtOnce([](const P_Connect_RES&, int64 gc_key) {
            CommandManager::Instance()->AddGSCommandContainer(gc_key);
        })
        .OnError([](const P_Connect_RES&, int64 gc_key) {
            session::TableInfoManager::Instance()->RemoveReserveTableIndex(int32(gc_key));
        }),
};

}  // namespace
}  // namespace commands
