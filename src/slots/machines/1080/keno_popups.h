#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/popups/big_win_popup.h"

namespace slots::machine1080 {

// One hit in the popup of a win.
class KenoWinPopupBall : public engine::Component {
public:
    void Initialize(const std::string& number, bool free);

private:
    std::vector<engine::Ref<engine::Text>> numbers;
    engine::Ref<engine::Object> hitBall, freeHitBall;
    EXPOSE(KenoWinPopupBall, numbers, hitBall, freeHitBall)
};

// A big win: the hits come one after the other, and it closes once all are seen.
class KenoWinPopup : public BigWinPopup {
public:
    using BigWinPopup::Initialize;
    void Initialize(int64 coins, const std::vector<int32>& hits, bool vibrate, bool skip);
    void Close() override;

private:
    engine::Routine ShowBall();
    engine::Routine CloseAfterBalls();

    std::vector<engine::Ref<KenoWinPopupBall>> balls;
    float ballShowTime = 0.18f, ballShowTimeRef = 0;
    size_t count = 0;
    bool isEndBallShow = false;
    engine::RoutineSlot show, closeCoroutine;
    EXPOSE(KenoWinPopup, balls, ballShowTime)
};

class KenoMultiplePopup : public PopupBehaviour {
public:
    void Initialize(int64 multiple);

private:
    engine::Ref<engine::Text> multipleText;
    std::string openSound;
    EXPOSE(KenoMultiplePopup, multipleText, openSound)
};

}  // namespace slots::machine1080
