/*
 * Answers the HTTP calls with which a client signs in and then reads or stores what belongs to its
 * player. The first step finds or opens an account, by a refresh ticket, a guest's key or a
 * provider's identity, and ends in GiveCode; GiveTickets then trades the code for tickets. Calls
 * about one player go through PlayerPage, which reads such a ticket before the wrapped function
 * runs. Sign-ins are kept in the world's parts and consents in the user's.
 */
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

// The sign-in platform: addresses, keys, accounts and consents.
namespace sandbox {
namespace {

constexpr int kInvalidToken = -6003, kUnknownGuest = -5203, kInvalidRequest = -9002;

HttpReply Refuse(int code, std::string_view message) {
    return {.status = 400, .body = engine::JsonText({{"error", {{"code", code}, {"message", message}}}})};
}

// --- Signing in, in two steps: a code for whoever knows a secret, then tickets for whoever asked for that
// code.

struct SignIns {
    struct Open {
        int64_t user;
        bool is_new;
        std::string challenge;
    };
    std::map<std::string, Open> open;          // by their code, which works once
    std::map<std::string, int64_t> users;      // by provider and what it knows them by
    std::map<int64_t, std::string> providers;  // of those users
    int64_t last_user = 1000;
};

SignIns& Of(const WebCall& call) { return call.world.parts.Get<SignIns>(); }

int64_t NewUser(const WebCall& call) {
    SignIns& sign_ins = Of(call);
    // Numbers that already have a user are skipped: the counter starts at 1000 with a new SignIns,
    // while the world may hold users that it didn't number.
    while (call.world.FindUser(++sign_ins.last_user)) {
    }
    return call.world.GetUser(sign_ins.last_user).number;
}

HttpReply GiveCode(const WebCall& call, int64_t user, bool is_new) {
    // Without a challenge GiveTickets would have nothing to compare the verifier with, so no code
    // is given out.
    if (call.Text("CodeChallenge").empty()) return Refuse(kInvalidRequest, "no challenge");
    std::string code = engine::ToHex(engine::RandomBytes(16));
    Of(call).open[code] = {user, is_new, call.Text("CodeChallenge")};
    return ToReply(Json{{"authorizationCode", code}});
}

HttpReply Refresh(const WebCall& call) {
    const auto user = OwnerOf(call.world, Ticket::refresh, call.Text("RefreshToken"));
    return user ? GiveCode(call, *user, false) : Refuse(kInvalidToken, "InvalidToken");
}

// A guest is known by the key that came with the first sign-in.
HttpReply AuthorizeGuest(const WebCall& call) {
    const std::string key = call.Text("GuestKey");
    // No key means a first visit, and each such call opens another account. The refresh ticket
    // that GiveTickets hands out later works as the key, since it is read as one below.
    if (key.empty()) return GiveCode(call, NewUser(call), true);
    const auto user = OwnerOf(call.world, Ticket::refresh, key);
    return user ? GiveCode(call, *user, false) : Refuse(kUnknownGuest, "InvalidGuestUserKey");
}

// All others are whoever their provider says.
HttpReply Authorize(const WebCall& call) {
    const std::string& provider = call.parts[1];
    Json identity = call.fields;
    // What is left of the fields is part of the key in users, so whatever differs from one sign-in
    // to the next has to go; a field that changed would lead to a new account.
    for (const char* changing : {"CodeChallenge", "Password"}) identity.erase(changing);
    const auto [entry, is_new] = Of(call).users.try_emplace(provider + engine::JsonText(identity));
    if (is_new) {
        entry->second = NewUser(call);
        Of(call).providers[entry->second] = provider;
    }
    return GiveCode(call, entry->second, is_new);
}

HttpReply GiveTickets(const WebCall& call) {
    // extract takes the code out of the map before anything is compared, so a wrong verifier uses
    // it up as well and the client has to start over.
    const auto sign_in = Of(call).open.extract(call.Text("AuthorizationCode"));
    // The client sent this digest in the first step and shows the verifier itself only now, so a
    // code alone isn't enough.
    const std::string challenge = engine::ToBase64Url(engine::Sha256(call.Text("CodeVerifier")));
    if (!sign_in || sign_in.mapped().challenge != challenge) return Refuse(kInvalidToken, "InvalidToken");
    const int64_t user = sign_in.mapped().user;
    return ToReply(Json{{"pid", PlayerId(user)},
                        {"accessToken", MakeTicket(call.world, Ticket::access, user)},
                        {"orvaneAccessToken", MakeTicket(call.world, Ticket::sdk, user)},
                        {"refreshToken", MakeTicket(call.world, Ticket::refresh, user)},
                        {"signType", sign_in.mapped().is_new ? "signup" : "signin"}});
}

// --- What belongs to a player: asked for with a ticket, and under the player's id.

constexpr std::string_view kBearer = "Bearer ";

template <class Function>
Route PlayerPage(std::string_view method_and_path, Ticket kind, Function function) {
    return Page(method_and_path, [kind, function](const WebCall& call) {
        const auto header = call.request.headers.find("authorization");
        const std::string bearer = header == call.request.headers.end() ? "" : header->second;
        // substr throws when it starts past the end, so the seven characters of the prefix are
        // capped at the header's length; a missing or short header gives an empty ticket.
        const auto user = OwnerOf(call.world, kind, bearer.substr(std::min(kBearer.size(), bearer.size())));
        // A ticket opens only its own player's pages: the second * of the path has to be that
        // player's id.
        if (!user || PlayerId(*user) != call.parts[1]) return Refuse(kInvalidToken, "InvalidToken");
        return ToReply(function(call.world.GetUser(*user), call));
    });
}

Json LinkedProviders(User& user, const WebCall& call) {
    Json list = Json::array();
    // Authorize fills in providers but AuthorizeGuest doesn't, so a guest gets an empty list.
    const auto provider = Of(call).providers.find(user.number);
    if (provider != Of(call).providers.end()) {
        list.push_back({{"provider", provider->second},
                        {"providerId", std::to_string(user.number)},
                        {"os", "android"},
                        {"regDate", "2024-01-01 00:00:00"}});
    }
    return {{"linkedInfo", list}};
}

struct Consents {
    std::map<std::string, bool> given{{"requiredCheck", false},      {"marketingAgreement", false},
                                      {"smsAgreement", false},       {"pushAgreement", false},
                                      {"nightPushAgreement", false}, {"gamePushAgreement", false}};
};

HttpReply StoreConsents(User& user, const WebCall& call) {
    // Going by the known names leaves out fields that aren't consents. A consent that the call
    // doesn't mention keeps its value, and one that is sent becomes true only for the text "true".
    for (auto& [name, given] : user.parts.Get<Consents>().given) {
        if (call.fields.contains(name)) given = call.Text(name) == "true";
    }
    return {.status = 204};
}

Json StoredConsents(User& user, const WebCall&) { return user.parts.Get<Consents>().given; }

// --- For everybody

Json Addresses(const WebCall& call) {
    return {{"tovrinURL", call.root},
            {"orvaneFerrowURL", call.root + "/log"},
            {"projectFerrowURL", call.root + "/log"},
            {"ferrowLogKey", "sandbox"},
            {"azureAppInsightsInstrumentationKey", "sandbox"},
            {"terms", call.root + "/terms"}};
}

Json LinkKeys(const WebCall& call) {
    // Base64 is put over the hex digits and not over the bytes: 16 bytes make 32 digits and then
    // 44 characters. A client has to undo both steps.
    const auto encode = [](const std::string& bytes) { return engine::ToBase64(engine::ToHex(bytes)); };
    return {{"EncKey", encode(LinkKey(call.world))}, {"IVKey", encode(LinkStart(call.world))}};
}

HttpReply Terms(const WebCall&) {
    return {.kind = "text/html; charset=utf-8",
            .body =
                "<!doctype html><title>Terms</title><h1>Terms of service</h1>"
                "<p>This is a test server. Nothing here is worth anything.</p>"
                "<p><a id=\"agree\" href=\"orvane://success\">I agree</a></p>"
                // A browser that isn't the game's own leads back to it.
                "<script>const back = new URLSearchParams(location.search).get('returnUrl');"
                "if (back) agree.href = back + '?to=' + encodeURIComponent(agree.href)</script>"};
}

Json Success(const WebCall&) { return {{"success", true}}; }

// guest and RefreshToken also fit the Authorize row with two stars, which stands after theirs.
const Routes rows{
    Page("GET /orvane-client-config-url-list/*/Urlist", Addresses),
    Page("GET /Brennick/Utility/CountryInfo",
         [](const WebCall&) -> Json {
             return {{"IP", "127.0.0.1"}, {"CountryCode", "KR"}};
         }),
    Page("POST /Brennick/Utility/SecretKey", LinkKeys),
    Page("POST /Auth/v3/Authorize/*/RefreshToken", Refresh),
    Page("POST /Auth/v3/Authorize/*/guest", AuthorizeGuest),
    Page("POST /Auth/v3/Authorize/*/*", Authorize),
    Page("POST /Auth/v3/Token/*", GiveTickets),
    PlayerPage("GET /Auth/v3/LinkAccounts/*/*", Ticket::sdk, LinkedProviders),
    PlayerPage("POST /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, StoreConsents),
    PlayerPage("PUT /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, StoreConsents),
    PlayerPage("POST /Brennick/*/PlayerData/*/DeviceTermsInfo", Ticket::access, StoredConsents),
    Page("GET /terms", Terms),
    Page("POST /log", Success),
    Page("POST /v2/track", Success),
};

}  // namespace
}  // namespace sandbox
