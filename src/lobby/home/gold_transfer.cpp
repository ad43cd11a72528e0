#include "lobby/home/gold_transfer.h"

#include "app/config/game_config.h"
#include "app/game_ui_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "lobby/home/lobby_base.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/ask_in_turn.h"

namespace lobby {
namespace {

using packets::P_Gold_Transfer_Before_RES;

void KeepGoldConditions(const TransferConditions& reply) {
    app::GameConfig::Current().transferGoldMinCount = reply->transfer_min;
    app::GameConfig::Current().transferGoldMaxCount = reply->transfer_balance;
    TransferConditionsCame.Raise(*reply);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>()) lobby->TransferInfo = reply;
}

void Answer(const TransferQuestion& question, const P_Gold_Transfer_Before_RES* reply) {
    if (!reply || commands::IsError(reply->errCd, "Cmd_P_Gold_Transfer_Before_RES"))
        return TransferAnswered.Raise(question, nullptr);
    const auto conditions = std::make_shared<const P_Gold_Transfer_Before_RES>(*reply);
    if (question.currency != packets::_e_currency::poker_chip) KeepGoldConditions(conditions);
    TransferAnswered.Raise(question, conditions);
}

const commands::Rows gold_transfer_rows{commands::For<P_Gold_Transfer_Before_RES>()};

}  // namespace

void AskTransferConditions(packets::int64 receiver, packets::_e_currency currency) {
    packets::P_Gold_Transfer_Before_REQ request;
    request.recv_user_no = receiver;
    request.currency_type = currency;
    // Whoever has asked may be gone when the answer comes; others listen too.
    session::NetworkManager::Instance()->Start(session::AskInTurn(
        request, [question = TransferQuestion{receiver, currency}](const P_Gold_Transfer_Before_RES* reply) {
            Answer(question, reply);
        }));
}

}  // namespace lobby
