#include "lobby/home/gold_transfer.h"

#include "app/config/game_config.h"
#include "app/game_ui_manager.h"
#include "commands/command_row.h"
#include "lobby/home/lobby_base.h"
#include "net/packets/lobby/system/limits.h"

namespace lobby {
namespace {

using packets::P_Gold_Transfer_Before_RES;

session::TransferQuestion TakeQuestion() {
    auto& waiting = session::TransferQuestions;
    if (waiting.empty()) return {};
    const session::TransferQuestion question = waiting.front();
    waiting.pop_front();
    return question;
}

void KeepGoldConditions(const TransferConditions& reply) {
    app::GameConfig::Current().transferGoldMinCount = reply->transfer_min;
    app::GameConfig::Current().transferGoldMaxCount = reply->transfer_balance;
    TransferConditionsCame.Raise(*reply);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>()) lobby->TransferInfo = reply;
}

const commands::Rows gold_transfer_rows{commands::For<P_Gold_Transfer_Before_RES>().First(
    [](std::shared_ptr<const P_Gold_Transfer_Before_RES> reply) {
        const session::TransferQuestion question = TakeQuestion();
        if (!Succeeded(reply->errCd)) return TransferAnswered.Raise(question, nullptr);
        if (question.currency != packets::_e_currency::poker_chip) KeepGoldConditions(reply);
        TransferAnswered.Raise(question, reply);
    })};

}  // namespace

void AskTransferConditions(packets::int64 receiver, packets::_e_currency currency) {
    packets::P_Gold_Transfer_Before_REQ request;
    request.recv_user_no = receiver;
    request.currency_type = currency;
    session::Send(request);
}

}  // namespace lobby
