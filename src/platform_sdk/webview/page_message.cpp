#include "platform_sdk/webview/page_message.h"

#include <fmt/format.h>

#include "engine/data/text.h"

namespace orvane {
namespace {

using engine::Json;

constexpr std::string_view kScheme = "orvane://";

Json Purchase(WebState state, const std::string& order = {}) {
    Json message = PageMessage(state, "PCWebStore");
    if (!order.empty()) message["OptString"] = order;
    return message;
}

Json SignIn(WebState state, const char* location, std::string_view tokens) {
    Json message = PageMessage(state, location);
    message["IDToken"] = Parameter(tokens, "it");
    message["AccessToken"] = Parameter(tokens, "at");
    message["RefreshToken"] = Parameter(tokens, "rt");
    return message;
}

Json Success(WebViewMode mode, const std::string& folded) {
    Json message = PageMessage(WebState::Success, DefaultLocation(mode));
    if (mode != WebViewMode::TermsInfo) return message;
    const auto says = [&](const char* word) { return folded.find(word) != folded.npos ? "true" : "false"; };
    message["requiredCheck"] = "true";
    message["marketingAgreement"] = says("marketingagree");
    message["smsAgreement"] = says("smsagree");
    message["pushAgreement"] = says("pushagree");
    message["nightPushAgreement"] = says("pushnight");
    return message;
}

Json Survey(const std::string& said) {
    const bool halted = said.find("reqHaltUppSurvey") != said.npos;
    Json message =
        PageMessage(halted ? WebState::Fail : WebState::Success, DefaultLocation(WebViewMode::None));
    if (!halted && said.find("reqCompleteUppSurvey") == said.npos) message["OptString"] = said;
    return message;
}

// A string in a script within a page: nothing in it can end the string or the script.
std::string ScriptString(const std::string& text) {
    std::string quoted = Json(text).dump(-1, ' ', true, Json::error_handler_t::replace);
    for (size_t at = quoted.find('<'); at != quoted.npos; at = quoted.find('<', at))
        quoted.replace(at, 1, "\\u003c");
    return quoted;
}

}  // namespace

Json PageMessage(WebState state, const std::string& location) {
    return {{"WebViewState", std::to_string(std::int32_t(state))}, {"WebLocation", location}};
}

std::string DefaultLocation(WebViewMode mode) {
    return mode == WebViewMode::None ? "PCWeb" : "PCWeb_" + packets::ToText(mode);
}

Json ReadPageMessage(const std::string& said, PagePurpose purpose, WebViewMode mode) {
    const std::string folded = engine::FoldCase(said);
    const auto begins = [&](const char* text) { return folded.starts_with(text); };

    if (purpose == PagePurpose::SignIn) {
        if (begins("orvane://at="))
            return SignIn(WebState::OrvaneAuthWebSocialLogin, "PCWeb_SocialLogin",
                          std::string_view(said).substr(kScheme.size()));
        if (begins("lumbra://login?")) return SignIn(WebState::LumBraLogin, "PCWeb_LumbraLogin", said);
    }
    if (begins("orvane://success")) return Success(mode, folded);
    if (begins("orvane://fail")) return PageMessage(WebState::Fail, DefaultLocation(mode));
    if (begins("uniwebview")) return Survey(said);
    if (purpose == PagePurpose::Shop) {
        if (begins("orvane://purchasesuccess"))
            return Purchase(WebState::WebPurchaseSuccess, Parameter(folded, "orderid"));
        // Payment providers return with a status, and know nothing of our scheme.
        const std::string status = begins("orvane") ? "" : Parameter(said, "status");
        if (status == "done") return Purchase(WebState::WebPurchaseSuccess);
        if (status == "troubled") return Purchase(WebState::WebPurchaseFail);
    }
    return PageMessage(WebState::Close, DefaultLocation(mode));
}

std::string Parameter(std::string_view address, std::string_view name) {
    std::string value;
    while (!address.empty()) {
        const std::string_view piece = address.substr(0, address.find_first_of("?&"));
        address.remove_prefix(std::min(address.size(), piece.size() + 1));
        const size_t sign = piece.find('=');
        if (sign != piece.npos && engine::EqualIgnoringCase(piece.substr(0, sign), name))
            value = piece.substr(sign + 1);
    }
    return value;
}

std::string GetOrvaneHTML(const std::string& url, const PageForm& form) {
    std::string inputs;
    for (size_t n = 0; n < form.fields.size(); ++n) {
        inputs += fmt::format(R"(            var elem{0} = document.createElement("input");
            elem{0}.type = "hidden";
            elem{0}.name = {1};
            elem{0}.value = {2};
            form.appendChild(elem{0});
)",
                              n, ScriptString(form.fields[n].first), ScriptString(form.fields[n].second));
    }
    return fmt::format(R"(<!DOCTYPE html>
<html lang="en">
<head><meta charset="utf-8"></head>
<body>
    <script>
        function submitData() {{
            var form = document.createElement("form");
            form.method = {};
            form.action = {};
{}            document.body.appendChild(form);
            form.submit();
        }}
        submitData();
    </script>
</body>
</html>
)",
                       ScriptString(form.method), ScriptString(url), inputs);
}

}  // namespace orvane
