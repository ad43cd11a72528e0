// Ring games: the way to a table, and those that the service recommends.
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/join_request.h"
#include "net/session/network_manager.h"
#include "ui/openers/games.h"

namespace commands {
namespace {

using namespace packets;

void OpenRingTable(const P_RingGame_GS_Info_RES& reply) {
    session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    auto* info = tables.GetTableDataInfo(reply.relay_client_key);
    if (!info) return;  // its session stands already, or nobody waits for it any more
    // The reply is so late that the player has chosen another game or a certain table for this key.
    const bool chosen = info->_gameOption != 0 || info->_tableNumber != 0 || info->_tournamentNumber != 0;
    if (chosen && reply.gameOptinNo != 0 && info->_gameOption != uint32(reply.gameOptinNo)) return;
    info->_tableNumber = reply.table_no;
    ui::ClosePopupIntoGameRoom();
    session::ConnectOnce(tables, reply.ip, reply.port, reply.relay_client_key);
}

const Rows ring_rows{
    For<P_RingGame_GS_Info_RES>().Does(OpenRingTable),
};

}  // namespace
}  // namespace commands
