#pragma once

namespace settings {

// The account platform keeps the player's consent to notifications, and every login takes the settings from
// there. So whenever the player saves another one, the platform is told; if it refuses, the settings go back.
// The screen may be closed by the time of the answers.
void FollowConsent();             // call it just before saving
bool OnSaveAnswered(bool taken);  // true: the player was told already what came of it

}  // namespace settings
