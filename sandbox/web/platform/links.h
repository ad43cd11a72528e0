#pragma once

#include "sandbox/web/platform/account_book.h"

// Further ways into an account.
namespace sandbox {

// Refuses an identity that is another account's, and a second one of the same provider.
void Link(World& world, const SignIn& linked);

}  // namespace sandbox
