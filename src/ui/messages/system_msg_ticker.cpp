/*
 * Runs messages one after another through a bar. Run resets the state and starts two timers: one
 * opens the bar, the other gives up if the text isn't visible in time. Each end of the marquee
 * then comes to ShowMarqueeEnd, which lets the text repeat, takes the next message from the queue
 * or raises Ended.
 */
#include "ui/messages/system_msg_ticker.h"

#include "engine/anim/tween.h"
#include "ui/popup/popup_host.h"

namespace ui {
namespace {

constexpr int kMaxRepeatCount = 2;
constexpr float kClosedWidth = 45;
constexpr float kTextHeight = 35;
const std::string kOpening = "opening";  // the name of the delayed calls

}  // namespace

void SystemMsgTicker::Run(const std::string& message, std::deque<std::string>& queue) {
    queue_ = &queue;
    _repeatcount = 0;
    _marqueeText->Set(message);
    _goMessageUI->SetActive(false);
    _goBack->SetSize({kClosedWidth, _goBack->Size().y});
    engine::Tween::StopAll(*_goBack);
    CancelCalls(kOpening);
    After(
        0.2, [this] { WaitShowBack(); }, engine::CallClock::Game, kOpening);
    // While game time stands still, messages must not pile up.
    After(
        2,
        [this] {
            // Normally the text is visible after 0.2 + 0.5 = 0.7 seconds, well before this check.
            if (!_goMessageUI->Active()) GiveUp();
        },
        engine::CallClock::Real, kOpening);
}

void SystemMsgTicker::WaitShowBack() {
    const float room = GetObject().Size().x;
    const float width = Host().Scene() == SceneType::Slot ? room / 1.9f : room - 4;
    _marqueeText->GetObject().SetSize({width - 10, kTextHeight});
    _marqueeText->SetEndCallBack([this] { ShowMarqueeEnd(); });
    Animate(
        *_goBack, engine::Tween::Size({width, _goBack->Size().y}),
        {.seconds = 0.5, .ease = engine::Ease::OutSine, .done = [this] { _goMessageUI->SetActive(true); }});
}

void SystemMsgTicker::ShowMarqueeEnd() {
    // With a limit of 2, the first end counts 1 and changes nothing, and the second goes on to the
    // queue.
    if (++_repeatcount < kMaxRepeatCount) return;
    if (queue_->empty()) return Ended.Raise();
    _repeatcount = 0;
    const std::string next = std::move(queue_->front());
    queue_->pop_front();
    _marqueeText->SetText(next);
}

void SystemMsgTicker::GiveUp() {
    // A suspension can come before the first Run, when there is no queue yet.
    if (queue_) queue_->clear();
    Ended.Raise();
}

}  // namespace ui
