#pragma once

#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/views.h"
#include "sandbox/tournament/schedule/schedule.h"

// Rows for the requests that name one tournament.
namespace sandbox {

// The reply with what it shares with the request, and the tournament; without one, the reply is a refusal.
template <class Reply, class Request>
std::pair<Reply, Tournament*> ReplyAbout(User& user, const Request& request) {
    auto reply = Echo<Reply>(request);
    Tournament* tournament = Schedule::Of(user.world).Find(request.tour_no);
    if (!tournament) reply.errCd = packets::_e_lcs_err_t::invalid_tour_no;
    return {reply, tournament};
}

// fill(reply, tournament)
template <class Request, class Reply, class Fill>
auto AnswerAbout(Fill fill) {
    return Answer<Request>([fill](User& user, const Request& request) {
        auto [reply, tournament] = ReplyAbout<Reply>(user, request);
        if (tournament) fill(reply, *tournament);
        return reply;
    });
}

// fill(push, tournament, request, user), from now until the page's end.
template <class Push, class Request, class Fill>
void KeepPushing(User& user, const Request& request, Fill fill) {
    Views::Start<Push>(user, request.tour_no, [&user, request, fill, empty = Echo<Push>(request)] {
        std::optional<Push> push;
        if (const Tournament* tournament = Schedule::Of(user.world).Find(request.tour_no))
            fill(push.emplace(empty), *tournament, request, user);
        return push;
    });
}

// A page whose reply only confirms.
template <class Request, class Reply, class Push, class Fill>
auto StartOfPage(Fill fill) {
    return Answer<Request>([fill](User& user, const Request& request) {
        const auto [reply, tournament] = ReplyAbout<Reply>(user, request);
        user.Send(reply);
        if (tournament) KeepPushing<Push>(user, request, fill);
    });
}

template <class Request, class Reply, class Push>
auto EndOfPage() {
    return Answer<Request>([](User& user, const Request& request) {
        Views::End<Push>(user, request.tour_no);
        return Echo<Reply>(request);
    });
}

template <class Request, class Reply, class Push>
auto EndOfList() {
    return Answer<Request>([](User& user, const Request&) {
        Views::End<Push>(user);
        return Reply();
    });
}

}  // namespace sandbox
