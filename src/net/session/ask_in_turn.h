#pragma once

#include <memory>

#include "engine/core/routine.h"
#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"

namespace session {

// The way to one kind of reply. It is free again when the reply is there, after ten seconds, and on a new
// link; sooner, if whoever asked has gone.
struct Turn {
    static constexpr double kPatience = 10, kPatienceForNobody = 2, kLatest = 60;
    static double Now() { return engine::World::Get().clock.RealTime(); }

    bool IsTaken() const {
        return unanswered && asked_at + (left ? kPatienceForNobody : kPatience) > Now() && link == links;
    }
    bool OwesOne() const { return owes_until > Now() && link == links; }

    inline static int links = 0;  // NetworkManager::OnConnected counts them
    int link = 0;
    bool unanswered = false;
    bool left = false;
    const void* asker = nullptr;  // of the last question: only that one may end the turn
    double asked_at = 0, owes_until = 0;
};
template <class Reply>
Turn& TurnOf() {
    static Turn turn;
    return turn;
}

// Replies about a product name it, mostly also when they refuse: what came too late for another one is passed
// over.
template <class Request, class Reply>
constexpr bool kNamesProduct = requires(Request request, Reply reply) {
    request.product_num == reply.product_num;
};
template <class Request, class Reply>
bool MayAnswer(const Request& request, const Reply& reply, bool owes_another) {
    if constexpr (kNamesProduct<Request, Reply>)
        return reply.product_num == request.product_num || (reply.product_num == 0 && !owes_another);
    return true;
}

struct Manner {
    bool acts = false;   // it changes something at the server: never sent twice
    bool quiet = false;  // without the overlay
};

// Asks the lobby server something whose reply doesn't say what it answers. So only one question of a kind is
// under way at a time. `take` gets null when no readable reply has come in ten seconds, or the link was lost.
// What came too late is taken for no other question. It is a routine of whoever asks, and ends with it:
//
//     loading_.Restart(*this, AskInTurn(request, [this](const P_X_RES* reply) { ... }));
template <class Request, class Call>
engine::Routine AskInTurn(Request request, Call take, Manner manner = {}) {
    using Reply = typename ReplyOf<Call>::Type;
    static Turn& turn = TurnOf<Reply>();
    struct Answer {
        int came = 0;
        std::shared_ptr<const Reply> reply;
    };
    struct Asker {
        bool waits = false;
        bool IsLast() const { return turn.asker == this; }
        ~Asker() {
            if (waits && IsLast()) turn.left = true;
        }
    } asker;
    const auto answer = std::make_shared<Answer>();
    const Handler handler =
        HandlerOf(NetworkManager::Instance().Get(), [answer, request](const Reply* reply) {
            if (reply && !MayAnswer(request, *reply, turn.OwesOne())) return;
            if (!turn.IsTaken()) turn.owes_until = 0;
            turn.unanswered = false;
            ++answer->came;
            answer->reply = reply ? std::make_shared<const Reply>(*reply) : nullptr;
        });
    co_await engine::Until([] { return !turn.IsTaken(); });
    if (turn.link != Turn::links) turn = {};  // an old link owes nothing
    if (turn.unanswered) turn.owes_until = Turn::Now() + Turn::kLatest;
    // After a lost reply the first one may be the old one: another is waited for behind it.
    const int wanted = turn.OwesOne() && !kNamesProduct<Request, Reply> ? 2 : 1;
    for (int next = 1; next <= wanted && answer->came == next - 1; ++next) {
        co_await engine::Until([] { return !turn.IsTaken(); });
        turn.link = Turn::links;
        turn.asked_at = Turn::Now();
        turn.unanswered = true;
        turn.left = false;
        turn.asker = &asker;
        asker.waits = !manner.acts;
        if (next == 1 || !manner.acts) SendRequest(kLobby, request, Request::kPid, &handler, manner.quiet);
        co_await engine::Until([&] { return answer->came >= next || !turn.IsTaken(); });
        asker.waits = false;
    }
    // What is sent once and answered once was answered: the old reply is lost for good.
    const bool answered = answer->came == wanted || (manner.acts && answer->came > 0);
    if (answered && asker.IsLast()) turn.unanswered = false;
    take(answered ? answer->reply.get() : nullptr);
}

}  // namespace session
