#pragma once

#include "sandbox/web/platform/calls.h"

// Stand-ins for the other companies' sign-in: a page on which anybody may be whoever they like.
namespace sandbox {

// What the partner's page knows the game by.
constexpr std::string_view kPartnerClient = "sandbox";

// Whom the provider's page has given the call's "ProviderToken". Refuses all other tokens.
Identity CheckProviderToken(const WebCall& call, const std::string& provider);

}  // namespace sandbox
