#pragma once

#include <string>

namespace commands {

// After a refused login: the intro's ways to sign in. A player who was only on the way back stays signed in
// at the account platform, and the intro tries once more with that account.
void ShowLoginUI();
// The same, but whom the intro has just signed in is signed out everywhere.
void StartOver();
// Nothing goes on before the player has read that his account is blocked, and for how long.
void EndBlocked(int days, const std::string& until);

}  // namespace commands
