#pragma once

#include "sandbox/web/routes.h"

// Pages speak the player's language, which the client names in their addresses.
namespace sandbox {

// The phrase that stands for an English one. One that nobody has translated stays English.
std::string Say(const WebCall& call, std::string_view english);
// Of a name that holds all languages: "1^Starter pack|2^新手禮包".
std::string NameFor(const WebCall& call, std::string_view names);
const char* LanguageOf(const WebCall& call);  // its code
int LanguageNumberOf(const WebCall& call);    // as app::Language

}  // namespace sandbox
