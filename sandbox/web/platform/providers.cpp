/*
 * Plays the sign-in pages of several providers and later checks the tokens that they gave out. A
 * page without a name offers some; choosing one loads the same page with that name, which makes
 * three tokens and sends the browser back to the game with them. The name travels in the note on
 * each token, and CheckProviderToken reads it from there as the player's id at that provider.
 * Nothing else is stored here, so the format of the note is the one agreement between the two
 * halves.
 */
#include "sandbox/web/platform/providers.h"

#include <fmt/format.h>

#include "engine/data/text.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/phrases.h"

namespace sandbox {
namespace {

constexpr size_t kLongestName = 40;  // characters

struct Provider {
    std::string_view name, title;
    std::string_view proof;               // which of its three tokens signs in: "at" or "it"
    std::string_view says = "orvane://";  // in front of the tokens
};

// It stands apart because PartnerPage needs it directly, and is in the list below too, so that its
// tokens can be checked like the others.
constexpr Provider kPartner{"lumbra", "Lumbra", "at", "lumbra://login?"};
constexpr Provider kProviders[] = {{"google", "Google", "it"},     {"apple", "Apple", "it"},
                                   {"facebook", "Facebook", "at"}, {"linebiz", "LINE", "at"},
                                   {"twitter", "Twitter", "at"},   kPartner};

const Provider* FindProvider(std::string_view name) {
    const auto found = std::ranges::find(kProviders, name, &Provider::name);
    return found == std::end(kProviders) ? nullptr : found;
}

// The note on a token is this, and then the player's name.
std::string NoteStart(const Provider& provider, std::string_view kind) {
    return fmt::format("{} {} ", provider.name, kind);
}

HttpReply LeadBack(const WebCall& call, const Provider& provider, const std::string& name) {
    const auto token = [&](std::string_view kind) {
        return MakeTicket(call.world, Ticket::provider, 0, NoteStart(provider, kind) + name);
    };
    const std::string said =
        fmt::format("{}at={}&it={}&rt={}", provider.says, token("at"), token("it"), token("rt"));
    return GoBackWith(call, said);
}

// Leads to the same page again, with a name.
std::string Form(const WebCall& call, std::string_view controls) {
    std::string form = fmt::format(R"(<form action="{}">)", Escaped(call.root + call.request.path));
    // A form sent with GET replaces the query of its address. Without these hidden fields the next
    // page would lose its language and the way back, and PartnerPage would refuse it for want of a
    // client id.
    for (const char* kept : {"returnUrl", "lang", "client_id"}) {
        if (const std::string value = call.Parameter(kept); !value.empty())
            form += fmt::format(R"(<input type="hidden" name="{}" value="{}">)", kept, Escaped(value));
    }
    return fmt::format("{}{}</form>", form, controls);
}

HttpReply SignInPage(const WebCall& call, const Provider& provider) {
    // Trimmed before it is cut, so a name of blanks counts as none and shows the page again.
    const std::string name = engine::CutCharacters(engine::Trim(call.Parameter("name")), kLongestName);
    if (!name.empty()) return LeadBack(call, provider, name);

    std::string names;
    for (const char* offered : {"Ada", "Ben", "Cleo"})
        names += fmt::format(R"(<button name="name" value="{0}">{0}</button>)", offered);
    const std::string own_name = fmt::format(
        R"(<input name="name" placeholder="{0}" aria-label="{0}" required autofocus><button class="next">{1}</button>)",
        Say(call, "Or any other name"), Say(call, "Sign in"));
    return HtmlPage(
        fmt::format(fmt::runtime(Say(call, "Sign in with {}")), provider.title),
        fmt::format(
            R"(<p>{}</p>{}{}<a id="cancel" href="{}">{}</a>)",
            Say(call, "This is a test server: be whoever you like. The same name is the same account."),
            Form(call, names), Form(call, own_name), Escaped(WayBack(call, "orvane://close")),
            Say(call, "Cancel")));
}

HttpReply ProviderPage(const WebCall& call) {
    // The second star of the path: "/Auth/v3/Platform/Login/Google" has the parts "v3" and
    // "Google". Case is folded because the table is in lower case.
    const Provider* provider = FindProvider(engine::FoldCase(call.parts[1]));
    if (provider) return SignInPage(call, *provider);
    return HtmlPage("No such provider",
                    fmt::format("<p>Nobody signs in with {} here.</p>", Escaped(call.parts[1])), 404);
}

HttpReply PartnerPage(const WebCall& call) {
    if (call.Parameter("client_id") == kPartnerClient) return SignInPage(call, kPartner);
    return HtmlPage("Unknown game", "<p>The address lacks the game's client id.</p>", 400);
}

const Routes providers_rows{
    ReturningPage("GET /Auth/*/Platform/Login/*", ProviderPage),
    ReturningPage("GET /partner/login", PartnerPage),
};

}  // namespace

// The provider must be spelt as in the table, in lower case, or it is refused as an invalid
// parameter. Only the kind of token named as its proof counts: at Google "google it Ada" gives the
// id "Ada", while the "at" token of the same sign-in is refused.
Identity CheckProviderToken(const WebCall& call, const std::string& provider) {
    const Provider* known = FindProvider(provider);
    Require(known != nullptr, ErrorCode::InvalidParameters);
    const std::string token = call.Text("ProviderToken");
    const std::string note = NoteOn(token), start = NoteStart(*known, known->proof);
    // The note was read before this check, but nothing is taken from it until the token has proved
    // to be one of the world's provider tickets.
    Require(OwnerOf(call.world, Ticket::provider, token) && note.starts_with(start),
            ErrorCode::InvalidSocialToken);
    return {provider, note.substr(start.size())};
}

}  // namespace sandbox
