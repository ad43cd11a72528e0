#pragma once
#include <string>

#include "platform_sdk/webview/page.h"

namespace orvane {

// What the player's browser shows once a page has returned to the game, in the player's language: what has
// happened, and where to go on. `awaited`: the game has heard it.
std::string FarewellPage(const std::string& said, const Page& page, bool awaited);

}  // namespace orvane
