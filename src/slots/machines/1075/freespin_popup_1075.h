#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/kit/mini_reels.h"

namespace slots::machine1075 {

// The casting. Its outcome is known; the reel only reveals it. Without a press it starts by itself.
class FreespinPopup1075 : public FreeSpinPopup {
public:
    void Open(const std::string& resultSymbolID, int32 freeSpinCount, bool enableAutoClose, bool useVibrate,
              bool muteBgm);
    void ButtonClick();
    void OnTimesUp() override { ButtonClick(); }

private:
    engine::Routine Cast();

    engine::Ref<engine::Animator> animator;
    engine::Ref<MiniReels> reels;
    engine::Ref<engine::Object> start;
    engine::Ref<SoundPlayer> sfxButtonClickAndSpin, sfxExpect, sfxHitAndClose;
    float spinTime = 1.6f, resultTime = 1.6f;  // seconds until the reel slows down, and that the lead is seen
    std::string bonusSymbolID;
    bool isStart = false;
    EXPOSE(FreespinPopup1075, animator, reels, start, sfxButtonClickAndSpin, sfxExpect, sfxHitAndClose,
           spinTime, resultTime, ButtonClick)
};

}  // namespace slots::machine1075
