#include "slots/machines/1080/keno_popups.h"

namespace slots::machine1080 {

using engine::Routine;

void KenoWinPopupBall::Initialize(const std::string& number, bool free) {
    for (const auto& text : numbers) text->Set(number);
    hitBall->SetActive(!free);
    freeHitBall->SetActive(free);
}

void KenoWinPopup::Initialize(int64 coins, const std::vector<int32>& hits, bool vibrate, bool skip) {
    BigWinPopup::Initialize(coins, true, {}, vibrate, skip);
    count = std::min(hits.size(), balls.size());
    for (size_t i = 0; i < balls.size(); ++i) {
        balls[i]->GetObject().SetActive(false);
        if (i < count) balls[i]->Initialize(std::to_string(hits[i]), false);
    }
    isEndBallShow = false;
    ballShowTimeRef = ballShowTime;
    closeCoroutine.Stop();
    show.Restart(*this, ShowBall());
}

Routine KenoWinPopup::ShowBall() {
    constexpr float kOpening = 0.6f;
    co_await engine::Seconds(kOpening);
    for (size_t i = 0; i < count; ++i) {
        balls[i]->GetObject().SetActive(true);
        PlaySound("slot_1080_cheep");
        co_await engine::Seconds(ballShowTimeRef);
    }
    isEndBallShow = true;
}

void KenoWinPopup::Close() {
    ballShowTimeRef = 0;  // the others follow at once
    if (!closeCoroutine.Running()) closeCoroutine.Restart(*this, CloseAfterBalls());
}

Routine KenoWinPopup::CloseAfterBalls() {
    co_await engine::Until([this] { return isEndBallShow; });
    BigWinPopup::Close();
}

void KenoMultiplePopup::Initialize(int64 multiple) {
    PlaySound(openSound);
    multipleText->Set(fmt::format("{}X", multiple));
}

}  // namespace slots::machine1080
