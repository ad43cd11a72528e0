/*
 * Keeps each player's consents and serves the pages on terms and help. The consents are a map in
 * the parts of the user, and the handlers reach it through Given, which hands out a reference, so
 * what they write stays. The pages change nothing here: the two links on the terms page only carry
 * the answer back to the game.
 */
#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/phrases.h"

// The terms of service, and what each player has agreed to.
namespace sandbox {
namespace {

// The names listed here are the only ones there are. Handlers look names up in this map and don't
// add any, so a new kind of consent has to be entered here first.
struct Consents {
    std::map<std::string, bool> given{{"requiredCheck", false},      {"marketingAgreement", false},
                                      {"smsAgreement", false},       {"pushAgreement", false},
                                      {"nightPushAgreement", false}, {"gamePushAgreement", false}};
};

std::map<std::string, bool>& Given(const SignIn& player, const WebCall& call) {
    return call.world.GetUser(player.user).parts.Get<Consents>().given;
}

HttpReply Store(const SignIn& player, const WebCall& call) {
    // Goes through the known names and not through the fields, so unknown fields are ignored and a
    // consent that the call leaves out keeps its value. A field with a text other than "true"
    // withdraws the consent.
    for (auto& [name, given] : Given(player, call)) {
        if (call.fields.contains(name)) given = call.Text(name) == "true";
    }
    return {.status = 204};
}

// The player has agreed at a time when only the device kept that.
HttpReply Migrate(const SignIn& player, const WebCall& call) {
    // Only the required consent is set. The optional ones stay as they are.
    Given(player, call)["requiredCheck"] = true;
    return {.status = 204};
}

Json All(const SignIn& player, const WebCall& call) { return Given(player, call); }

Json One(const SignIn& player, const WebCall& call) {
    const std::string& name = call.parts[2];
    // Has to come before the lookup by brackets, which would add an unknown name to the player's
    // map.
    Require(Given(player, call).contains(name), ErrorCode::InvalidParameters);
    return {{name, Given(player, call)[name]}};
}

HttpReply Terms(const WebCall& call) {
    return HtmlPage(
        Say(call, "Terms of service"),
        fmt::format(R"(<p>{}</p><a id="agree" class="next" href="{}">{}</a><a id="decline" href="{}">{}</a>)",
                    Say(call, "This is a test server. Nothing here is worth anything."),
                    Escaped(WayBack(call, "orvane://success")), Say(call, "I agree"),
                    Escaped(WayBack(call, "orvane://fail")), Say(call, "I don't agree")));
}

// What the card room's site has to say. The words don't matter, that every link leads somewhere does.
HttpReply Site(const WebCall& call) {
    const bool helps = call.request.path == "/help";
    const bool news = call.request.path.starts_with("/News");
    // Only the title differs. Paths such as "/policy/..." and "/TermsOfService" fall through to
    // "Card room".
    return HtmlPage(Say(call, helps  ? "Help"
                              : news ? "Earlier news"
                                     : "Card room"),
                    "<p>" + Say(call, "This is a test server. Nothing here is worth anything.") + "</p>");
}

const Routes terms_rows{
    ReturningPage("GET /help", Site),
    ReturningPage("GET /", Site),
    ReturningPage("GET /News*", Site),
    ReturningPage("GET /policy/*", Site),
    ReturningPage("GET /TermsOfService", Site),
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, Store),
    PlayerCall("PUT /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, Store),
    PlayerCall("POST /Brennick/*/PlayerData/*/v2/TermsMigration", Ticket::access, Migrate),
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTermsInfo", Ticket::access, All),
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTermsInfo/*", Ticket::access, One),
    ReturningPage("GET /terms", Terms),
};

}  // namespace
}  // namespace sandbox
