#pragma once

#include <functional>

namespace commands {

// What the player has agreed to get, as the account platform knows it.
struct Consents {
    bool push = false;
    bool push_at_night = false;
    bool sms = false;
};

// Nothing comes when the platform doesn't answer.
void AskConsents(std::function<void(const Consents&)> answered);

// Has the lobby server keep the settings as they are now, with these consents.
void SaveSettings(const Consents& consents);

// When the player has seen the terms: the settings follow what was agreed there.
void FollowTerms();

}  // namespace commands
