#pragma once

#include "net/session/send.h"
#include "net/session/turns.h"

namespace session {

template <class Reply>
Turns& TurnsOf() {
    static Turns turns(Reply::kPid);
    return turns;
}

// Asks the lobby server something whose reply doesn't say what it answers. So only one question of a kind is
// under way at a time. `take` gets null when no readable reply has come in ten seconds, or the link was lost.
// What came too late is taken for no other question. While the player is on the way back, it waits for his
// sign-in. It is a routine of whoever asks, and ends with it:
//
//     loading_.Restart(*this, AskInTurn(request, [this](const P_X_RES* reply) { ... }));
template <class Request, class Call>
engine::Routine AskInTurn(Request request, Call take, Manner manner = {}) {
    using Reply = typename ReplyOf<Call>::Type;
    static_cast<void>(&declared_way<Reply, WayToWait::InTurn>);
    return TurnsOf<Reply>().Ask(
        std::make_shared<Request>(std::move(request)), Request::kPid,
        [take = std::move(take)](const packets::Packet* reply) { take(static_cast<const Reply*>(reply)); },
        manner);
}

}  // namespace session
