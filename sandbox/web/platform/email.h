#pragma once

#include "sandbox/web/platform/calls.h"

// Accounts by e-mail address and password. The mails with their codes go no further than the page /mail.
namespace sandbox {

// Whose "Email" and "Password" the call has. Refuses all others.
SignIn CheckPassword(const WebCall& call);

}  // namespace sandbox
