#pragma once

namespace settings {

// The account platform keeps the player's consent to notifications, and every login takes the setting from
// there. So whoever saves the settings tells the platform when that one has changed.
class PushConsent {
public:
    // When the screen is shown.
    void Begin();
    // When there are new settings.
    void Follow();

private:
    bool was_ = true;
};

}  // namespace settings
