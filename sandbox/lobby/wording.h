#pragma once

#include <string>
#include <string_view>

#include "sandbox/server/world.h"

namespace sandbox {

// The language of that player's settings, as app::Language.
int LanguageOf(User& user);

// What the server's own text is in that player's language. One that nobody has translated stays English. (Web
// pages are told the language by their address: web/platform/phrases.h.)
std::string Say(User& user, std::string_view english);
std::string Say(int language, std::string_view english);  // as app::Language

}  // namespace sandbox
