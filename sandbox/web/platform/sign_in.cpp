/*
 * Turns a proof of identity into tickets. GiveCode picks the check by the way named in the path
 * and files the result under a random code, together with the caller's challenge. GiveTickets
 * takes it out again once the caller shows the verifier behind that challenge. The open codes and
 * the revoked refresh tickets are state of the world, and the accounts themselves are in its
 * AccountBook.
 */
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/world.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/email.h"
#include "sandbox/web/platform/providers.h"

// Signing in, in two steps: a code for whoever knows a secret, then tickets for whoever asked for that code.
namespace sandbox {
namespace {

struct Authorized {
    SignIn sign_in;
    bool is_new = false;
    // The GrantType that the second step has to name: "refresh_token" after a refresh ticket, this
    // one after any other way.
    std::string grant = "access_token";
    std::string challenge;
};

struct SignIns {
    std::map<std::string, Authorized> open;  // by their code, which works once
    std::set<std::string> revoked;           // refresh tickets
};

SignIns& Of(const WebCall& call) { return call.world.parts.Get<SignIns>(); }

// The first sign-in with an identity opens its account, and is_new carries that on to the tickets.
Authorized FindOrOpen(World& world, const Identity& identity) {
    AccountBook& book = AccountBook::Of(world);
    if (const auto* link = book.Find(identity)) return {{link->user, identity}};
    return {book.Open(world, identity), true};
}

// A guest's key is the refresh ticket of the first sign-in. It stays a key when it is revoked as a ticket:
// the guest has no other way in.
Authorized ByGuestKey(const WebCall& call) {
    const Identity guest{"guest", Required(call, "DeviceId")};
    const std::string key = call.Text("GuestKey");
    if (key.empty()) return FindOrOpen(call.world, guest);
    AccountBook& book = AccountBook::Of(call.world);
    const auto sign_in = book.ReadTicket(call.world, Ticket::refresh, key);
    // The order decides which error the client sees: first a key that is no guest's ticket, then
    // one from another device, then an account that the book no longer holds.
    Require(sign_in && sign_in->identity.IsGuest(), ErrorCode::InvalidGuestUserKey);
    Require(sign_in->identity == guest, ErrorCode::GuestDeviceInfoMismatch);
    Require(book.Holds(*sign_in), ErrorCode::GuestAccountNotFound);
    return {*sign_in};
}

// It counts only together with a bearer ticket of the same player.
SignIn ReadRefreshTicket(const WebCall& call) {
    const SignIn bearer = Bearer(call, Ticket::sdk, true);
    const auto sign_in =
        AccountBook::Of(call.world).ReadTicket(call.world, Ticket::refresh, call.Text("RefreshToken"));
    Require(sign_in && sign_in->user == bearer.user, ErrorCode::InvalidToken);
    return *sign_in;
}

Authorized ByRefreshTicket(const WebCall& call) {
    const SignIn sign_in = ReadRefreshTicket(call);
    // The ticket itself still reads well after Revoke, so the list of revoked ones has to be asked
    // separately.
    Require(!Of(call).revoked.contains(call.Text("RefreshToken")), ErrorCode::ExpiredRefreshToken);
    Require(AccountBook::Of(call.world).Holds(sign_in), ErrorCode::AutoLoginFailed);
    return {.sign_in = sign_in, .grant = "refresh_token"};
}

Authorized Authorize(const WebCall& call, const std::string& way) {
    if (way == "RefreshToken") return ByRefreshTicket(call);
    if (way == "guest") return ByGuestKey(call);
    if (way == "device") return FindOrOpen(call.world, {way, Required(call, "DeviceId")});
    if (way == "email") return {CheckPassword(call)};
    // Whatever isn't named above is taken for a provider, and CheckProviderToken refuses those
    // that it doesn't know.
    return FindOrOpen(call.world, CheckProviderToken(call, way));
}

Json GiveCode(const WebCall& call) {
    // Read ahead of Authorize, which may open an account.
    const std::string challenge = Required(call, "CodeChallenge");
    Authorized authorized = Authorize(call, call.parts[1]);
    authorized.challenge = challenge;
    const std::string code = engine::ToHex(engine::RandomBytes(16));
    Of(call).open[code] = std::move(authorized);
    return {{"authorizationCode", code}};
}

Json GiveTickets(const WebCall& call) {
    // Extracting removes the code before anything is checked, so a wrong verifier or grant uses it
    // up as well, and the client must start over with a new one.
    const auto open = Of(call).open.extract(call.Text("AuthorizationCode"));
    // The challenge from the first step has to be the SHA-256 of the verifier in Base64url, as in
    // PKCE. Only the hash was sent then, so knowing the code and the challenge isn't enough.
    const std::string challenge = engine::ToBase64Url(engine::Sha256(call.Text("CodeVerifier")));
    // For an unknown code the handle is empty and mapped() must not be called, hence the test in
    // front.
    Require(open && open.mapped().challenge == challenge, ErrorCode::InvalidToken);
    Require(open.mapped().grant == call.Text("GrantType"), ErrorCode::InvalidParameters);
    return Tickets(call.world, open.mapped().sign_in, open.mapped().is_new);
}

Json Revoke(const WebCall& call) {
    // Called for its checks alone: a player can revoke only a refresh ticket of their own.
    ReadRefreshTicket(call);
    Of(call).revoked.insert(call.Text("RefreshToken"));
    return Json::object();
}

const Routes sign_in_rows{
    Call("POST /Auth/v3/Authorize/*/*", GiveCode),
    Call("POST /Auth/v3/Token/*", GiveTickets),
    Call("DELETE /Auth/v3/Token/Revoke", Revoke),
};
const Words token_words{
    {"tokens", "expire    those of the account service", [](Arguments& arguments) -> Action {
         if (!arguments.Take("expire")) throw ScenarioError("what of them?");
         // The word after "tokens" is checked when the scenario is read, while the tickets expire
         // when this action runs.
         return [](World& world) { AccountBook::Of(world).ExpireTickets(); };
     }}};

}  // namespace
}  // namespace sandbox
