// What pages say to the game. They do so by going to addresses that aren't on the web: "orvane://close".
#pragma once
#include "engine/data/json.h"
#include "platform_sdk/webview/page.h"

namespace orvane {

// A message for OrvaneGameObject::Callback, but for the number of its receiver.
engine::Json PageMessage(WebState state, const std::string& location);
std::string DefaultLocation(WebViewMode mode);  // "PCWeb_Notice"

// What nobody understands, and what a page of this purpose has no right to say, reads as its end.
engine::Json ReadPageMessage(const std::string& said, PagePurpose purpose, WebViewMode mode);

// The value of the last parameter of that name in an address. Values stay encoded.
std::string Parameter(std::string_view address, std::string_view name);

// A page that sends the form as soon as it is loaded.
std::string GetOrvaneHTML(const std::string& url, const PageForm& form);

}  // namespace orvane
