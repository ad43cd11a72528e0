#pragma once

#include "slots/framework/popups/big_win_popup.h"
#include "slots/machines/1080/keno_block.h"

namespace slots::machine1080 {

// One hit in the popup of a win.
class KenoWinPopupBall : public engine::Component {
public:
    void Initialize(const std::string& number, bool free);
    void Play();  // as it comes

private:
    std::vector<engine::Ref<engine::Text>> numbers;
    engine::Ref<engine::Object> hitBall, freeHitBall;
    EXPOSE(KenoWinPopupBall, numbers, hitBall, freeHitBall)
};

// What a win shows, by its hits or its jackpot. More than nine hits have none.
ENUM(WinType, int, HIT_5 = 0, HIT_6 = 1, HIT_7 = 2, HIT_8 = 3, HIT_9 = 4, HIT_2 = 5, HIT_3 = 6, HIT_4 = 7,
     JACKPOT_MINOR = 15, JACKPOT_MAJOR = 16, JACKPOT_GRAND = 17, NONE = 18)

// What the popup shows for one of them only.
class WinDisplayInfo : public engine::Component {
public:
    WinType winType = WinType::NONE;
    EXPOSE(WinDisplayInfo, winType)
};

// A big win or a jackpot: the hits come one after the other, and it closes once all are seen.
class KenoWinPopup : public BigWinPopup {
public:
    using WinType = machine1080::WinType;
    using DisplayInfo = std::vector<engine::Ref<engine::Object>>;  // shown together
    using Balls = std::vector<engine::Ref<KenoWinPopupBall>>;

    using BigWinPopup::Initialize;
    // It borrows the balls.
    void Initialize(int64 coins, WinType winType, Balls referenceBalls, bool vibrate, bool skip);
    void Close() override;
    void OnCreated() override;

protected:
    void OnConfirm() override;

private:
    void OnAnimatorOpen() { ShowBall(); }
    void ShowBall();
    void ShowDisplays(WinType winType);
    engine::Routine ShowBalls();
    engine::Routine CloseAfterBalls();

    engine::Ref<engine::Object> ballRoot;
    float ballShowTime = 0.18f;    // seconds between two balls
    float closeDelayTime = 0.25f;  // seconds, after the player has confirmed
    DisplayInfo commonHitDisplay, commonJackpotDisplay;
    std::vector<engine::Ref<WinDisplayInfo>> winDisplayList;
    std::string minorJackpotSound, majorJackpotSound, grandJackpotSound, winSoundOriginBuffer;

    Balls ballList;
    float ballShowTimeRef = 0;
    bool isEndBallShow = false, onBtnClicked = false;
    engine::RoutineSlot ballShow, closeCoroutine;
    EXPOSE(KenoWinPopup, ballRoot, ballShowTime, closeDelayTime, commonHitDisplay, commonJackpotDisplay,
           winDisplayList, minorJackpotSound, majorJackpotSound, grandJackpotSound, OnAnimatorOpen)
};

// What the win is multiplied by.
class KenoMultiplePopup : public PopupBehaviour {
public:
    void Initialize(int64 multiple);

private:
    void OnConfirm() { Close(); }

    engine::Ref<engine::Text> multipleText;
    std::string openSound;
    EXPOSE(KenoMultiplePopup, multipleText, openSound, OnConfirm)
};

}  // namespace slots::machine1080
