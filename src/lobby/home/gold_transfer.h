// Gold and poker chips that players send one another: what the server says about it. The screens are in
// social/inbox.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "net/packets/shared/enums.h"

namespace packets {
struct P_Gold_Transfer_Before_RES;
struct P_Gold_Transfer_RES;
}  // namespace packets

namespace lobby {

struct TransferQuestion {
    packets::int64 receiver = 0;  // 0: nobody in particular
    packets::_e_currency currency = packets::_e_currency::gold;
    auto operator<=>(const TransferQuestion&) const = default;
};
using TransferConditions = std::shared_ptr<const packets::P_Gold_Transfer_Before_RES>;

// Asks what may be sent to that player now. It is always answered, also after a lost link. Where the player
// has asked, `then` takes the answer to just this question, and a refusal is told.
using TransferTaker = std::function<void(const TransferConditions& now, bool replied)>;
void AskTransferConditions(packets::int64 receiver, packets::_e_currency currency, TransferTaker then = {});
// The last answer to just that question, or null. Limits and fees change: whoever sends asks anew.
TransferConditions LastConditions(const TransferQuestion& question = {});
// Asks anew, and then opens the popup that sends to that player, or says why nothing can be sent.
void OpenTransfer(packets::int64 receiver, const std::string& nickname);
// Why nothing can be sent. Not every server says until when.
void TellOfMaintenance(const packets::P_Gold_Transfer_Before_RES& reply);

// The answer, together with what was asked. Null after an error or without a reply.
inline engine::Event<const TransferQuestion&, const TransferConditions&> TransferAnswered;
// The same for gold alone.
inline engine::Event<const packets::P_Gold_Transfer_Before_RES&> TransferConditionsCame;

// The server has made a transfer of the player's, or refused it: see its code.
inline engine::Event<const packets::P_Gold_Transfer_RES&> TransferEnded;

}  // namespace lobby
