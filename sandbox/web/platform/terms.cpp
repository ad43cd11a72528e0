#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/html.h"

// The terms of service, and what each player has agreed to.
namespace sandbox {
namespace {

struct Consents {
    std::map<std::string, bool> given{{"requiredCheck", false},      {"marketingAgreement", false},
                                      {"smsAgreement", false},       {"pushAgreement", false},
                                      {"nightPushAgreement", false}, {"gamePushAgreement", false}};
};

std::map<std::string, bool>& Given(const SignIn& player, const WebCall& call) {
    return call.world.GetUser(player.user).parts.Get<Consents>().given;
}

HttpReply Store(const SignIn& player, const WebCall& call) {
    for (auto& [name, given] : Given(player, call)) {
        if (call.fields.contains(name)) given = call.Text(name) == "true";
    }
    return {.status = 204};
}

// The player has agreed at a time when only the device kept that.
HttpReply Migrate(const SignIn& player, const WebCall& call) {
    Given(player, call)["requiredCheck"] = true;
    return {.status = 204};
}

Json All(const SignIn& player, const WebCall& call) { return Given(player, call); }

Json One(const SignIn& player, const WebCall& call) {
    const std::string& name = call.parts[2];
    Require(Given(player, call).contains(name), ErrorCode::InvalidParameters);
    return {{name, Given(player, call)[name]}};
}

HttpReply Terms(const WebCall& call) {
    return HtmlPage("Terms of service",
                    fmt::format("<p>This is a test server. Nothing here is worth anything.</p>"
                                R"(<a id="agree" class="next" href="{}">I agree</a>)",
                                Escaped(WayBack(call, "orvane://success"))));
}

const Routes terms_rows{
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, Store),
    PlayerCall("PUT /Brennick/*/PlayerData/*/DeviceTerms", Ticket::access, Store),
    PlayerCall("POST /Brennick/*/PlayerData/*/v2/TermsMigration", Ticket::access, Migrate),
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTermsInfo", Ticket::access, All),
    PlayerCall("POST /Brennick/*/PlayerData/*/DeviceTermsInfo/*", Ticket::access, One),
    ReturningPage("GET /terms", Terms),
};

}  // namespace
}  // namespace sandbox
