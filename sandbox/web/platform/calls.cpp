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

SignIn Bearer(const WebCall& call, Ticket kind) {
    constexpr std::string_view kBearer = "Bearer ";
    const std::string header = call.Header("authorization");
    Require(header.starts_with(kBearer), ErrorCode::InvalidToken);
    const auto sign_in =
        AccountBook::Of(call.world).ReadTicket(call.world, kind, header.substr(kBearer.size()));
    Require(sign_in.has_value(), ErrorCode::InvalidToken);
    return *sign_in;
}

Json Tickets(const World& world, const SignIn& sign_in, bool is_new) {
    return {{"pid", PlayerId(sign_in.user)},
            {"accessToken", AccountBook::WriteTicket(world, Ticket::access, sign_in)},
            {"orvaneAccessToken", AccountBook::WriteTicket(world, Ticket::sdk, sign_in)},
            {"refreshToken", AccountBook::WriteTicket(world, Ticket::refresh, sign_in)},
            {"signType", is_new ? "signup" : "signin"}};
}

}  // namespace sandbox
