#pragma once

#include <optional>

#include "engine/effects/particles.h"
#include "engine/ui/button.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// A big win, counted up. It closes by itself, or when the player confirms. One that another popup has just
// counted stands there at once, and goes after a moment: nobody has to press twice for it.
class BigWinPopup : public PopupBehaviour {
public:
    // `skip` shows the amount at once, and only for a moment.
    void Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare, bool vibrate,
                    bool skip);
    void Close() override;

protected:
    virtual void OnConfirm() { End(false); }

    std::string winSound, skipSound;  // clips

private:
    void Land();
    void OnShare();
    void End(bool fromAutoClose);

    engine::Ref<SetNumberPlayer> coinsText;
    engine::Ref<engine::Particles> landing;  // as the count ends
    engine::Ref<engine::Button> share, confirm;
    float buttonActivationDelay = 0.4f;  // seconds before the buttons react
    float autoCloseTime = 8, skipCloseTime = 1, repeatCloseTime = 2.5f;

    std::function<void()> shareAction;
    std::optional<float> countingTime;  // the counter's own
    EXPOSE(BigWinPopup, coinsText, landing, share, confirm, buttonActivationDelay, autoCloseTime,
           skipCloseTime, repeatCloseTime, winSound, skipSound, OnConfirm, OnShare)
};

class JackpotPopup : public BigWinPopup {
    EXPOSE(JackpotPopup)
};

}  // namespace slots
