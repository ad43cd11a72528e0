/*
 * Checks what a call has to carry, writes the tickets it is answered with and turns a Refusal into
 * an error reply. Required and Bearer fail by throwing, so they need a route made by Call around
 * them to catch it.
 */
#include "sandbox/web/platform/calls.h"

namespace sandbox {

HttpReply ToReply(Refusal refusal) {
    const Json error{{"code", int(refusal.code)}, {"message", packets::ToText(refusal.code)}};
    return {.status = 400, .body = engine::JsonText({{"error", error}})};
}

std::string Required(const WebCall& call, std::string_view field) {
    std::string text = call.Text(field);
    Require(!text.empty(), ErrorCode::InvalidParameters);
    return text;
}

SignIn Bearer(const WebCall& call, Ticket kind, bool may_have_expired) {
    constexpr std::string_view kBearer = "Bearer ";
    const std::string header = call.Header("authorization");
    Require(header.starts_with(kBearer), ErrorCode::InvalidToken);
    const std::string ticket = header.substr(kBearer.size());
    AccountBook& book = AccountBook::Of(call.world);
    const auto sign_in = book.ReadTicket(call.world, kind, ticket);
    Require(sign_in.has_value(), ErrorCode::InvalidToken);
    // Asked after ReadTicket, so a false ticket is refused as InvalidToken and not as expired. A
    // caller that passes may_have_expired still needs a ticket that ReadTicket accepts.
    Require(may_have_expired || !book.HasExpired(ticket), ErrorCode::TokenExpired);
    return *sign_in;
}

Json Tickets(World& world, const SignIn& sign_in, bool is_new) {
    return {{"pid", PlayerId(sign_in.user)},
            {"accessToken", AccountBook::WriteTicket(world, Ticket::access, sign_in)},
            {"orvaneAccessToken", AccountBook::WriteTicket(world, Ticket::sdk, sign_in)},
            {"refreshToken", AccountBook::WriteTicket(world, Ticket::refresh, sign_in)},
            {"signType", is_new ? "signup" : "signin"}};
}

}  // namespace sandbox
