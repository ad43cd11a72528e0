// The life of a table's session with its game server.
#include "net/packets/game/connection.h"
#include "commands/boxes.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "net/packets/game/seating.h"
#include "net/session/network_manager.h"

namespace commands {
namespace {

using namespace packets;

// Its place is free for another one.
template <class P>
void EndSession(const P&, int64 gc_key) {
    session::NetworkManager::Instance()->tables.req_relay_disconnect(gc_key);
}

const Rows rows{
    // Its own command already needs the queues.
    For<P_Connect_RES>()
        .NotForWindow()
        .AtOnce([](const P_Connect_RES&, int64 gc_key) {
            CommandManager::Instance()->AddGSCommandContainer(gc_key);
        })
        .OnError(EndSession<P_Connect_RES>),
    For<P_Login_INFO>().NotForWindow().OnError(EndSession<P_Login_INFO>),

    // The tables' screens aren't built yet.
    For<P_Table_Enter_Start_INFO>().NotForWindow().Does(
        [](const P_Table_Enter_Start_INFO& info, int64 gc_key) {
            EndSession(info, gc_key);
            TellTerm("popup_placeholder_table");
        }),
};

}  // namespace
}  // namespace commands
