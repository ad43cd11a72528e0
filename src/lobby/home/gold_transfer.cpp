/*
 * Asks the server on what terms gold or chips may be sent to a user, and remembers the last answer
 * for each pair of receiver and currency. An answer is first stored, then announced to listeners,
 * and last handed to whoever asked. OpenTransfer builds on this: it either explains why nothing
 * can be sent or opens the transfer popup with the conditions.
 */
#include "lobby/home/gold_transfer.h"

#include <map>

#include "app/config/game_config.h"
#include "app/lives.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "engine/data/dates.h"
#include "login/maintenance_popup.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "studio/singleton.h"
#include "ui/openers/people.h"

namespace lobby {
namespace {

using packets::_e_currency;
using packets::P_Gold_Transfer_Before_RES;

// The last answer to each question.
class TransferAnswers : public studio::QNMonoSingleton<TransferAnswers> {
public:
    void OnCreated() override {
        // The answers belong to one player, so they mustn't stay for the next.
        app::PlayerGone.Add(this, [this] { last.clear(); });
    }
    std::map<TransferQuestion, TransferConditions> last;
};

void KeepGoldLimits(const P_Gold_Transfer_Before_RES& reply) {
    app::GameConfig::Current().transferGoldMinCount = reply.transfer_min;
    app::GameConfig::Current().transferGoldMaxCount = reply.transfer_balance;
    TransferConditionsCame.Raise(reply);
}

// Null after an error or without a reply.
TransferConditions Take(const TransferQuestion& question, const P_Gold_Transfer_Before_RES* reply) {
    const bool failed = !reply || !Succeeded(reply->errCd);
    const auto conditions = failed ? nullptr : std::make_shared<const P_Gold_Transfer_Before_RES>(*reply);
    // A failure is stored as null over an earlier answer, so that LastConditions doesn't return
    // outdated terms.
    TransferAnswers::Instance()->last[question] = conditions;
    // The limits in the configuration are those for gold, which an answer about chips must not
    // overwrite.
    if (conditions && question.currency != _e_currency::poker_chip) KeepGoldLimits(*conditions);
    TransferAnswered.Raise(question, conditions);
    return conditions;
}

// Errors are kept silent here because AskTransferConditions shows them itself, and only when
// somebody waits for the answer.
const commands::Rows gold_transfer_rows{commands::For<P_Gold_Transfer_Before_RES>().SilentErrors()};

}  // namespace

// Whoever has asked may be gone when the answer comes; others listen too.
void AskTransferConditions(packets::int64 receiver, _e_currency currency, TransferTaker then) {
    packets::P_Gold_Transfer_Before_REQ request;
    request.recv_user_no = receiver;
    request.currency_type = currency;
    // Read before the move below, which may leave `then` empty.
    const bool quiet = !then;
    const auto take = [question = TransferQuestion{receiver, currency},
                       then = std::move(then)](const P_Gold_Transfer_Before_RES* reply) {
        const TransferConditions now = Take(question, reply);
        if (!then) return;
        if (reply) app::ShowError(reply->errCd, "Cmd_P_Gold_Transfer_Before_RES");
        then(now, reply);
    };
    session::NetworkManager::Instance()->Start(session::AskInTurn(request, take, {.quiet = quiet}));
}

TransferConditions LastConditions(const TransferQuestion& question) {
    // Looks up with find, since the index operator would add an entry. Null means either never
    // asked or failed.
    const auto& last = TransferAnswers::Instance()->last;
    const auto answer = last.find(question);
    return answer == last.end() ? nullptr : answer->second;
}

void TellOfMaintenance(const P_Gold_Transfer_Before_RES& reply) {
    const auto& [from, until] = std::tie(reply.maintenance_start_date, reply.maintenance_end_date);
    // The popup needs both dates. If either can't be read, a general notice takes its place.
    if (!engine::ReadDate(from) || !engine::ReadDate(until))
        return commands::TellTerm("c_con_maintanance_guide");
    app::ShowCoinTransferMaintenancePopup(from, until, reply.maintenance_content);
}

void OpenTransfer(packets::int64 receiver, const std::string& nickname) {
    // The order of the tests matters: without a reply there is nothing to read, and null
    // conditions after a reply mean an error that has been shown already. The captures are copies,
    // because the answer comes after this call has returned.
    AskTransferConditions(receiver, _e_currency::gold, [=](const TransferConditions& now, bool replied) {
        if (!replied) return commands::TellTerm("network_delay_error");
        if (!now) return;
        if (!now->view) return commands::TellTerm("c_coin_disable_status");
        if (now->maintenance) return TellOfMaintenance(*now);
        if (now->recv_user_kr) return commands::TellTerm("krv_location_cant_coinsend");
        ui::ShowCoinTransferPopup(now, receiver, nickname);
    });
}

}  // namespace lobby
