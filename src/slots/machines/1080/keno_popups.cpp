/*
 * Shows a win in a popup whose balls appear one by one, and delays its closing until the last has
 * come. Initialize resets the state for each use, ShowBall starts the row once, and Close speeds
 * it up and then waits for isEndBallShow. Confirming only sets a flag and leaves the rest to the
 * base class. A smaller popup for the multiplier follows.
 */
#include "slots/machines/1080/keno_popups.h"

#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1080 {

using engine::Routine;

// --- The balls

void KenoWinPopupBall::Initialize(const std::string& number, bool free) {
    for (const auto& text : numbers) text->Set(number);
    hitBall->SetActive(!free);
    freeHitBall->SetActive(free);
}

void KenoWinPopupBall::Play() { SoundSystem::PlayEffect("slot_1080_cheep", {.depth = 1}); }

// --- The win

void KenoWinPopup::OnCreated() {
    BigWinPopup::OnCreated();
    // Kept because Initialize overwrites winSound for a jackpot; a later ordinary win takes it
    // back from here.
    winSoundOriginBuffer = winSound;
}

void KenoWinPopup::Initialize(int64 coins, WinType winType, Balls referenceBalls, bool vibrate, bool skip) {
    const std::string& jackpotSound = winType == WinType::JACKPOT_GRAND   ? grandJackpotSound
                                      : winType == WinType::JACKPOT_MAJOR ? majorJackpotSound
                                      : winType == WinType::JACKPOT_MINOR ? minorJackpotSound
                                                                          : winSoundOriginBuffer;
    if (!jackpotSound.empty()) winSound = jackpotSound;
    BigWinPopup::Initialize(coins, true, {}, vibrate, skip);
    ShowDisplays(winType);
    ballList = std::move(referenceBalls);
    isEndBallShow = onBtnClicked = false;
    ballShowTimeRef = ballShowTime;
    // A routine left from an earlier use must not resume on the new list.
    ballShow.Stop();
    closeCoroutine.Stop();
}

void KenoWinPopup::ShowDisplays(WinType winType) {
    // Relies on the three jackpot values being consecutive, 15 to 17.
    const bool isJackpot = winType >= WinType::JACKPOT_MINOR && winType <= WinType::JACKPOT_GRAND;
    for (const auto& object : commonHitDisplay) object->SetActive(!isJackpot);
    for (const auto& object : commonJackpotDisplay) object->SetActive(isJackpot);
    for (const auto& display : winDisplayList) display->GetObject().SetActive(display->winType == winType);
}

void KenoWinPopup::ShowBall() {
    // Both the opening animation and Close may ask for the balls; whichever comes first starts
    // them, and they don't run twice.
    if (!isEndBallShow && !ballShow.Running()) ballShow.Restart(*this, ShowBalls());
}

Routine KenoWinPopup::ShowBalls() {
    for (const auto& ball : ballList) {
        ball->GetObject().SetParent(*ballRoot, engine::Keep::LocalPlace);
        ball->GetObject().SetActive(true);
        ball->Play();
        // Read anew for each ball, so when Close sets it to 0 the remaining balls no longer wait.
        co_await engine::Seconds(ballShowTimeRef);
    }
    isEndBallShow = true;
}

void KenoWinPopup::OnConfirm() {
    // Only the first press since Initialize counts.
    if (std::exchange(onBtnClicked, true)) return;
    BigWinPopup::OnConfirm();
}

void KenoWinPopup::Close() {
    ballShowTimeRef = 0;  // the others follow at once
    // Without this, closing before the animation has called OnAnimatorOpen would wait forever, as
    // only ShowBalls sets isEndBallShow.
    ShowBall();           // also if the popup is still opening
    if (!closeCoroutine.Running()) closeCoroutine.Restart(*this, CloseAfterBalls());
}

Routine KenoWinPopup::CloseAfterBalls() {
    co_await engine::Until([this] { return isEndBallShow; });
    if (onBtnClicked) co_await engine::Seconds(closeDelayTime);
    BigWinPopup::Close();
}

// --- The multiplier

void KenoMultiplePopup::Initialize(int64 multiple) {
    PlaySound(openSound);
    multipleText->Set(fmt::format("{}X", multiple));
}

}  // namespace slots::machine1080
