#pragma once

#include <algorithm>
#include <map>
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
        return unanswered && asked_at + (left ? kPatienceForNobody : patience) > Now() && link == links;
    }
    bool Owes(int about) const {
        const auto found = owed.find(about);
        return link == links && found != owed.end() && found->second > Now();
    }
    // A reply that came too late for a question about another product. Who refuses may name none.
    bool IsOld(int named, int asked) {
        const auto is_other = [&](const auto& one) { return one.first != asked && Owes(one.first); };
        const bool old = named != asked && (named != 0 || std::ranges::any_of(owed, is_other));
        if (old) owed.erase(named);
        return old;
    }

    inline static int links = 0;  // NetworkManager::OnConnected counts them
    int link = 0;
    bool unanswered = false;
    bool left = false;
    double patience = kPatience;
    const void* asker = nullptr;  // of the last question: only that one may end the turn
    double asked_at = 0;
    int product = 0;             // of the last question
    std::map<int, double> owed;  // products about which a reply is still to come, and until when it may
};
template <class Reply>
Turn& TurnOf() {
    static Turn turn;
    return turn;
}

// The product that a question is about, and that its reply names, mostly also when it refuses. 0: none.
template <class Other, class Message>
int ProductOf(const Message& message) {
    if constexpr (requires(Other other) { message.product_num == other.product_num; })
        return message.product_num;
    return 0;
}

struct Manner {
    bool acts = false;   // it changes something at the server: never sent twice
    bool quiet = false;  // without the overlay
    double patience = Turn::kPatience;
};

// Asks the lobby server something whose reply doesn't say what it answers. So only one question of a kind is
// under way at a time. `take` gets null when no readable reply has come in ten seconds, or the link was lost.
// What came too late is taken for no other question. While the player is on the way back, it waits for his
// sign-in: before that, the server refuses everything. It is a routine of whoever asks, and ends with it:
//
//     loading_.Restart(*this, AskInTurn(request, [this](const P_X_RES* reply) { ... }));
template <class Request, class Call>
engine::Routine AskInTurn(Request request, Call take, Manner manner = {}) {
    using Reply = typename ReplyOf<Call>::Type;
    static_cast<void>(&declared_way<Reply, WayToWait::InTurn>);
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
    const int product = ProductOf<Reply>(request);
    const Handler handler =
        HandlerOf(NetworkManager::Instance().Get(), [answer, product](const Reply* reply) {
            if (reply && turn.IsOld(ProductOf<Request>(*reply), product)) return;
            if (!turn.IsTaken()) turn.owed.erase(product);
            turn.unanswered = false;
            ++answer->came;
            answer->reply = reply ? std::make_shared<const Reply>(*reply) : nullptr;
        });
    const auto is_free = [] {
        return !turn.IsTaken() && !(WayBack::Exists() && WayBack::Instance()->IsTrying());
    };
    co_await engine::Until(is_free);
    if (turn.link != Turn::links) turn = {};  // an old link owes nothing
    if (turn.unanswered) turn.owed[turn.product] = Turn::Now() + Turn::kLatest;
    // After a lost reply the first one may be the old one: another is waited for behind it.
    const int wanted = turn.Owes(product) ? 2 : 1;
    int link = 0;
    for (int next = 1; next <= wanted && answer->came == next - 1; ++next) {
        co_await engine::Until(is_free);
        link = turn.link = Turn::links;
        turn.product = product;
        turn.asked_at = Turn::Now();
        turn.unanswered = true;
        turn.left = false;
        turn.patience = manner.patience;
        turn.asker = &asker;
        asker.waits = !manner.acts;
        if (next == 1 || !manner.acts) SendRequest(kLobby, request, Request::kPid, &handler, manner.quiet);
        co_await engine::Until([&] { return answer->came >= next || !turn.IsTaken(); });
        asker.waits = false;
    }
    // What is sent once and answered once was answered: the old reply is lost for good. But if the link was
    // lost meanwhile, it may have been the old one.
    const bool alone = manner.acts && answer->came > 0 && link == Turn::links;
    const bool answered = answer->came == wanted || alone;
    if (answered && asker.IsLast()) {
        turn.unanswered = false;
        if (manner.acts && wanted == 2) turn.owed.erase(product);
    }
    take(answered ? answer->reply.get() : nullptr);
}

}  // namespace session
