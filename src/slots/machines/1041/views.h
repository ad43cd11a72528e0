/*
 * Holds the small views of the machine: a row of stars with its count and title, a panel that is
 * shown for a limited time, and a win popup with two opening sounds. The star count has no field
 * of its own, as the row of lamps is asked for it.
 */
#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/kit/lamp_row.h"

namespace slots::machine1041 {

// Ten stars make super free spins.
class SuperBonusHUD1041 : public engine::Component {
public:
    void SetCount(int32 count, bool useAnimation, bool playTitleAnimation);
    int32 GetCount() const { return starList->Lit(); }
    void Fold(bool isFolded, bool immediately);  // aside, for ordinary free spins

private:
    engine::Ref<LampRow> starList;
    engine::Ref<engine::Animator> title;
    engine::Ref<engine::Text> countText;
    float freeMoveDistance = 330, moveDuration = 0.5f;
    EXPOSE(SuperBonusHUD1041, starList, title, countText, freeMoveDistance, moveDuration)
};

// Seen for a while after each change of the bet.
class BetInfoView1041 : public engine::Component {
public:
    void Show();
    void Hide();
    // Turns false as soon as closing begins, while the object stays active for closeDuration more.
    bool IsShow() const { return timer != 0; }

private:
    float duration = 2.5f, closeDuration = 0.3f;
    engine::CallId timer = 0;
    EXPOSE(BetInfoView1041, duration, closeDuration)
};

// Differs from its base only in the sound it begins with.
class ResultWinPopup1041 : public ResultWinPopup {
public:
    using ResultWinPopup::Initialize;
    // The sound is chosen before the base's Initialize is called, so that it is in place by then.
    // The using line keeps that overload visible beside this one.
    void Initialize(int64 coins, bool isSuperFree, bool enableAutoClose, std::function<void()> onShare) {
        beginSound = isSuperFree ? superSound : normalSound;
        Initialize(coins, enableAutoClose, std::move(onShare));
    }

private:
    std::string normalSound, superSound;
    EXPOSE(ResultWinPopup1041, normalSound, superSound)
};

}  // namespace slots::machine1041
