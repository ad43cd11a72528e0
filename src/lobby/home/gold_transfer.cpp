#include "lobby/home/gold_transfer.h"

#include "app/config/game_config.h"
#include "app/game_ui_manager.h"
#include "commands/command_row.h"
#include "lobby/home/lobby_base.h"
#include "net/packets/lobby/system/limits.h"

namespace lobby {
namespace {

using packets::P_Gold_Transfer_Before_RES;

void KeepConditions(const P_Gold_Transfer_Before_RES& reply) {
    app::GameConfig::Current().transferGoldMinCount = reply.transfer_min;
    app::GameConfig::Current().transferGoldMaxCount = reply.transfer_balance;
    UpdateGoldTransferInfo(reply);
    TransferConditionsCame.Raise(reply);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>())
        lobby->TransferInfo = std::make_shared<P_Gold_Transfer_Before_RES>(reply);
}

const commands::Rows gold_transfer_rows{commands::For<P_Gold_Transfer_Before_RES>().Does(KeepConditions)};

}  // namespace
}  // namespace lobby
