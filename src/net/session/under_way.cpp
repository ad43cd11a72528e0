/*
 * Keeps a list of the wishes that await an answer, each with a timer on the owner. Begin adds both
 * and End removes both; a timer that runs out ends its wish before it tells the player.
 */
#include "net/session/under_way.h"

#include "net/session/relay_sessions.h"
#include "net/session/reserved_openings.h"
#include "net/session/session_host.h"

namespace session {

// All fields that Wish compares go into the name, so End finds exactly its own timer:
// Wish::Order(7) gives "wish 9 7 0".
static std::string TimerOf(const Wish& wish) {
    return fmt::format("wish {} {} {}", int(wish.kind), wish.what, wish.how);
}

bool UnderWay::Has(const Wish& wish) const {
    return IsAsked(wish) || tables_.ComingKey(wish) || openings_.Has(wish);
}

bool UnderWay::IsAsked(const Wish& wish) const { return std::ranges::count(asked_, wish) > 0; }

bool UnderWay::Begin(const Wish& wish, double patience, std::function<void()> silent) {
    if (Has(wish)) return false;
    asked_.push_back(wish);
    const auto give_up = [this, wish, silent = std::move(silent)] {
        const auto tell = silent;  // the end of the wish takes this call along
        End(wish);
        tell ? tell() : Notices->ShowSlow();
    };
    owner_.After(patience, give_up, engine::CallClock::Real, TimerOf(wish));
    return true;
}

void UnderWay::End(const Wish& wish) {
    std::erase(asked_, wish);
    owner_.CancelCalls(TimerOf(wish));
}

void UnderWay::EndAll(Wish::Kind kind) {
    // Loops over a copy, because End erases from `asked_`.
    for (const Wish& wish : std::vector(asked_))
        if (wish.kind == kind) End(wish);
}

void UnderWay::OnLinkDown() {
    for (const Wish& wish : std::vector(asked_)) End(wish);
}

}  // namespace session
