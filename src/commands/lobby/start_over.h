#pragma once

namespace commands {

// The intro's ways to sign in, if it is there.
void ShowLoginUI();
// The same, after signing out everywhere.
void StartOver();

}  // namespace commands
