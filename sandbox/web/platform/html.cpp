/*
 * Builds HTML replies and leads the player from a page back to the game. HtmlPage puts a title and
 * content into one frame, which is marked as English at first. ReturningPage checks returnUrl
 * before the page's function runs and marks the result with the caller's language. WayBack and
 * GoBackWith use returnUrl without a check of their own, so they rely on a route made by
 * ReturningPage. Onward passes returnUrl and the language to the next page.
 */
#include "sandbox/web/platform/html.h"

#include <fmt/format.h>

#include <regex>

#include "engine/data/encoding.h"
#include "sandbox/web/platform/phrases.h"

namespace sandbox {
namespace {

// The font follows the lang attribute that MarkedWithLanguage writes. The :lang rules weigh as
// much as :root, so they have to stay after it to win.
constexpr std::string_view kStyle = R"(
:root { color-scheme: dark; --letters: "Noto Sans CJK KR" }
:lang(zh-TW) { --letters: "Noto Sans CJK TC" }
:lang(zh-CN) { --letters: "Noto Sans CJK SC" }
:lang(ja) { --letters: "Noto Sans CJK JP"; word-break: auto-phrase }
:lang(ko) { word-break: keep-all }
* { box-sizing: border-box }
body { margin: 0; min-height: 100vh; padding: 24px; display: flex; place-content: center; align-items: center;
       background: #0d1312; color: #aebbb4; font: 17px/1.4 Lato, var(--letters), sans-serif }
main { flex: 0 1 460px; min-width: 0; padding: 32px; border: 1.5px solid #31423d; border-radius: 26px;
       background: linear-gradient(#1a2522, #121a18); box-shadow: 0 16px 48px #0008; overflow-wrap: anywhere }
small { color: #86968e; font-weight: 700; letter-spacing: .12em; text-transform: uppercase }
h1 { margin: 8px 0 18px; font-size: 30px; line-height: 1.1 }
h1, b { color: #f3eee2; font-weight: 900 }
b { display: block; font-size: 24px }
form { display: flex; gap: 14px; margin: 18px 0 }
a, button, input { flex: 1; min-width: 0; height: 56px; padding: 0 16px; border: 1.5px solid #31423d;
                   border-radius: 28px; background: #23312d; color: #f3eee2; font: inherit }
a, button { display: grid; place-content: center; white-space: nowrap; font-weight: 700;
            text-decoration: none; cursor: pointer }
input { flex: 2; background: #0d1312 }
::placeholder { color: #86968e }
a { border: 0; background: none; color: #aebbb4 }
.next { border: 0; background: linear-gradient(#e0bb6a, #cfa348); color: #0d1312 }
.card { display: grid; grid-template-columns: 1fr auto; place-content: unset; gap: 2px 16px; height: auto;
        margin: 12px 0; padding: 16px 20px; border: 1.5px solid #31423d; border-radius: 18px;
        background: #1d2926; white-space: normal; font-weight: 400 }
.card b { font-size: 19px }
.card span { grid-row: 2; font-size: 15px }
.card span:empty { display: none }
.card b:has(+ span:empty) { grid-row: 1 / 3; align-self: center }
.card i { grid-area: 1 / 2 / 3; align-self: center; padding: 8px 16px; border-radius: 20px; font-style: normal;
          font-weight: 700; background: linear-gradient(#e0bb6a, #cfa348); color: #0d1312 }
a:hover, button:hover { filter: brightness(1.15) }
:focus-visible { outline: 2px solid #e0bb6a; outline-offset: 2px }
)";

// Nothing in it can name another host, or end the header that it is written into.
bool IsLoopback(const std::string& address) {
    static const std::regex kLoopback(
        R"(http://(127\.0\.0\.1|localhost|\[::1\])(:\d{1,5})?(/[\w./~-]{0,200})?)");
    return std::regex_match(address, kLoopback);
}

constexpr std::string_view kEnglish = R"(<html lang="en">)";

HttpReply MarkedWithLanguage(HttpReply page, const WebCall& call) {
    // The frame and this search share kEnglish, so they can't drift apart. A reply without that
    // tag, such as a redirect, stays as it is.
    if (const size_t at = page.body.find(kEnglish); at != page.body.npos)
        page.body.replace(at, kEnglish.size(), fmt::format(R"(<html lang="{}">)", LanguageOf(call)));
    return page;
}

}  // namespace

std::string Escaped(std::string_view text) {
    constexpr std::string_view kMeaningful = "&<>\"'";
    std::string escaped;
    // Each of the five becomes a numeric reference, so '<', which is 60, turns into &#60;. With
    // both quotes among them, the result also fits into an attribute. Bytes of UTF-8 letters match
    // none and are copied.
    for (const char letter : text)
        escaped += kMeaningful.find(letter) == text.npos ? std::string(1, letter)
                                                         : fmt::format("&#{};", int(letter));
    return escaped;
}

HttpReply HtmlPage(std::string_view title, std::string_view content, int status) {
    // Only the frame is read as a format string. The style goes in as an argument because fmt
    // would take its braces for fields. The title is escaped here but the content isn't, so
    // callers escape any text they put into it.
    constexpr std::string_view kFrame = R"(<!doctype html>
{3}<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,"><title>{0}</title><style>{1}</style>
<main><small>Sandbox</small><h1>{0}</h1>{2}</main></html>
)";
    return {.status = status,
            .kind = "text/html; charset=utf-8",
            .body = fmt::format(kFrame, Escaped(title), kStyle, content, kEnglish)};
}

Route ReturningPage(std::string_view method_and_path, HttpReply (*function)(const WebCall&)) {
    return Page(method_and_path, [function](const WebCall& call) {
        const std::string back = call.Parameter("returnUrl");
        if (back.empty() || IsLoopback(back)) return MarkedWithLanguage(function(call), call);
        return HtmlPage("No way back", "<p>This page leads back only to a game on this machine.</p>", 400);
    });
}

std::string WayBack(const WebCall& call, std::string_view said) {
    const std::string back = call.Parameter("returnUrl");
    return back.empty() ? std::string(said) : back + "?to=" + engine::UrlEncode(said);
}

HttpReply GoBackWith(const WebCall& call, std::string_view secrets) {
    const std::string back = call.Parameter("returnUrl");
    if (back.empty()) return {.status = 303, .location = std::string(secrets)};
    // A form posts the secrets in the body, which keeps them out of the address and so out of the
    // browser's history. The script sends it at once; the button is there for when scripts don't
    // run.
    constexpr std::string_view kForm =
        R"(<form method="post" action="{}"><input type="hidden" name="to" value="{}">)"
        R"(<button class="next">{}</button></form><script>document.forms[0].submit()</script>)";
    return HtmlPage(Say(call, "Done"),
                    fmt::format(kForm, Escaped(back), Escaped(secrets), Say(call, "Back to the game")));
}

std::string Onward(const WebCall& call) {
    return fmt::format("returnUrl={}&lang={}", engine::UrlEncode(call.Parameter("returnUrl")),
                       LanguageOf(call));
}

}  // namespace sandbox
