#pragma once

#include "platform_sdk/core/result.h"
#include "sandbox/web/platform/account_book.h"
#include "sandbox/web/routes.h"

// What the platform's calls have in common.
namespace sandbox {

using orvane::ErrorCode;

// Thrown at any depth of a call, and answered as the service's "error".
struct Refusal {
    ErrorCode code;
};
HttpReply ToReply(Refusal refusal);

inline void Require(bool holds, ErrorCode otherwise) {
    if (!holds) throw Refusal{otherwise};
}
// A field that may not be empty.
std::string Required(const WebCall& call, std::string_view field);
// Who has sent the call, by the ticket in its header.
SignIn Bearer(const WebCall& call, Ticket kind, bool may_have_expired = false);

// The reply to a sign-in, a sign-up and a link.
Json Tickets(World& world, const SignIn& sign_in, bool is_new);

// A route whose function may refuse.
template <class Function>
Route Call(std::string_view method_and_path, Function function) {
    return Page(method_and_path, [function](const WebCall& call) {
        try {
            return ToReply(function(call));
        } catch (const Refusal& refusal) {
            return ToReply(refusal);
        }
    });
}

// The same about one player, whose id is the second * of the path and who alone may ask.
template <class Function>
Route PlayerCall(std::string_view method_and_path, Ticket kind, Function function) {
    return Call(method_and_path, [kind, function](const WebCall& call) {
        const SignIn player = Bearer(call, kind);
        Require(PlayerId(player.user) == call.parts[1], ErrorCode::InvalidToken);
        return function(player, call);
    });
}

}  // namespace sandbox
