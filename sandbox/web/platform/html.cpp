#include "sandbox/web/platform/html.h"

#include <fmt/format.h>

#include <regex>

#include "engine/data/encoding.h"

namespace sandbox {
namespace {

constexpr std::string_view kStyle = R"(
* { box-sizing: border-box }
body { margin: 0; min-height: 100vh; padding: 24px; display: flex; place-content: center; align-items: center;
       background: #0d1312; color: #aebbb4; font: 17px/1.4 Lato, "Noto Sans CJK KR", sans-serif }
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
a:hover, button:hover { filter: brightness(1.15) }
:focus-visible { outline: 2px solid #e0bb6a; outline-offset: 2px }
)";

// Nothing in it can name another host, or end the header that it is written into.
bool IsLoopback(const std::string& address) {
    static const std::regex kLoopback(
        R"(http://(127\.0\.0\.1|localhost|\[::1\])(:\d{1,5})?(/[\w./~-]{0,200})?)");
    return std::regex_match(address, kLoopback);
}

}  // namespace

std::string Escaped(std::string_view text) {
    constexpr std::string_view kMeaningful = "&<>\"'";
    std::string escaped;
    for (const char letter : text)
        escaped += kMeaningful.find(letter) == text.npos ? std::string(1, letter)
                                                         : fmt::format("&#{};", int(letter));
    return escaped;
}

HttpReply HtmlPage(std::string_view title, std::string_view content, int status) {
    constexpr std::string_view kFrame = R"(<!doctype html>
<html lang="en"><meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,"><title>{0}</title><style>{1}</style>
<main><small>Sandbox</small><h1>{0}</h1>{2}</main></html>
)";
    return {.status = status,
            .kind = "text/html; charset=utf-8",
            .body = fmt::format(kFrame, Escaped(title), kStyle, content)};
}

Route ReturningPage(std::string_view method_and_path, HttpReply (*function)(const WebCall&)) {
    return Page(method_and_path, [function](const WebCall& call) {
        const std::string back = call.Parameter("returnUrl");
        if (back.empty() || IsLoopback(back)) return function(call);
        return HtmlPage("No way back", "<p>This page leads back only to a game on this machine.</p>", 400);
    });
}

std::string WayBack(const WebCall& call, std::string_view said) {
    const std::string back = call.Parameter("returnUrl");
    return back.empty() ? std::string(said) : back + "?to=" + engine::UrlEncode(said);
}

}  // namespace sandbox
