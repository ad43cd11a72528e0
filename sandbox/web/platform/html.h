#pragma once

#include "sandbox/web/routes.h"

// Pages for a person with a browser.
namespace sandbox {

// Any text, to stand between tags or in double quotes.
std::string Escaped(std::string_view text);

// In the frame that all pages share. The title is text, the content HTML.
HttpReply HtmlPage(std::string_view title, std::string_view content, int status = 200);

// A page that tells the game something. It doesn't open with a "returnUrl" that leads away from this machine.
Route ReturningPage(std::string_view method_and_path, HttpReply (*function)(const WebCall&));
// Where such a page goes to say "orvane://success" or the like: to its "returnUrl", or straight there in a
// browser of the game's own.
std::string WayBack(const WebCall& call, std::string_view said);
// The same for what holds tokens. A browser would keep the address, so they go as a form.
HttpReply GoBackWith(const WebCall& call, std::string_view secrets);
// What the addresses of further pages have to hold for all this: "returnUrl=...&lang=ja".
std::string Onward(const WebCall& call);

}  // namespace sandbox
