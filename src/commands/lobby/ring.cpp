// Ring games: the way to a table, and those that the service recommends.
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/lobby_calls.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/network_manager.h"
#include "ui/openers/games.h"

namespace commands {
namespace {

using namespace packets;

void Open(const P_RingGame_GS_Info_RES& reply) {
    session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    if (auto* info = tables.GetTableDataInfo(reply.relay_client_key)) info->_tableNumber = reply.table_no;
    ui::ClosePopupIntoGameRoom();
    tables.RelayConnect(reply.ip, reply.port, reply.relay_client_key);
}

const Rows rows{
    For<P_RingGame_GS_Info_RES>().Does(Open),
    For<P_RingGame_Recommend_Config_INFO>()
        .Stores(&P_RingGame_Recommend_Config_INFO::recoDataList, &app::DataManager::RecommendOptions)
        .Refreshes(UpdateRecentGameButton)
        .Refreshes(UpdatePngShortCutInfo),
};

}  // namespace
}  // namespace commands
