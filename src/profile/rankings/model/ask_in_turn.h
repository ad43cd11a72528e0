#pragma once

#include <memory>

#include "app/real_time.h"
#include "engine/core/routine.h"
#include "net/session/send.h"
#include "ui/popup/popup_manager.h"

namespace rankings {

// The way to one kind of reply. It is free again when the reply is there, or after ten seconds.
struct Turn {
    static constexpr double kPatience = 10, kLatest = 60;

    bool IsTaken() const { return unanswered && taken_until > app::QNRealTime::time(); }
    // A reply that was given up may still come, and would be taken for the next one.
    bool OwesOne() const { return owes_until > app::QNRealTime::time(); }

    bool unanswered = false;
    double taken_until = 0, owes_until = 0;
};

template <class Reply>
Turn& TurnOf() {
    static Turn turn;
    return turn;
}

// Asks the lobby server something whose reply doesn't say what it answers: the rows of a ranking come without
// its number, the rankings without their kind. So only one such question is under way at a time. `take` gets
// null when no readable reply has come in ten seconds. It is a routine of the screen that asks:
//
//     loading_.Restart(*this, AskInTurn(request, [this](const P_X_RES* reply) { ... }));
template <class Request, class Call>
engine::Routine AskInTurn(Request request, Call take) {
    using Reply = typename session::ReplyOf<Call>::Type;
    static Turn& turn = TurnOf<Reply>();
    struct Answer {
        bool came = false;
        std::shared_ptr<const Reply> reply;
    };
    const ui::WaitGuard overlay(Turn::kPatience);
    std::shared_ptr<Answer> answer;
    co_await engine::Until([] { return !turn.IsTaken(); });
    if (turn.unanswered) turn.owes_until = app::QNRealTime::time() + Turn::kLatest;
    // After a lost reply the first one may be the old one: the question is asked again behind it.
    for (int replies = turn.OwesOne() ? 2 : 1; replies > 0; --replies) {
        co_await engine::Until([] { return !turn.IsTaken(); });
        turn.taken_until = app::QNRealTime::time() + Turn::kPatience;
        turn.unanswered = true;
        answer = std::make_shared<Answer>();
        session::Send(request, ui::PopupManager::Instance().Get(), [answer](const Reply* reply) {
            if (!turn.IsTaken()) turn.owes_until = 0;
            turn.unanswered = false;
            answer->came = true;
            if (reply) answer->reply = std::make_shared<const Reply>(*reply);
        });
        co_await engine::Until([&answer] { return answer->came || !turn.IsTaken(); });
        if (!answer->came) break;
    }
    take(answer->reply.get());
}

}  // namespace rankings
