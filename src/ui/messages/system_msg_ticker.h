#pragma once

#include <deque>

#include "engine/core/event.h"
#include "ui/widgets/texts/marquee.h"

namespace ui {

// The servers' messages, which run through a bar across the screen, each twice. The bar grows open first.
class SystemMsgTicker : public engine::Component {
public:
    // Begins anew. What comes next is taken from the queue, which outlives this.
    void Run(const std::string& message, std::deque<std::string>& queue);

    engine::Event<> Ended;  // nothing waits any more

    void OnSuspended() override { GiveUp(); }

private:
    void WaitShowBack();
    void ShowMarqueeEnd();
    void GiveUp();  // with all that waits

    engine::Ref<engine::Object> _goBack;
    engine::Ref<engine::Object> _goMessageUI;
    engine::Ref<SystemMsgMarqueeText> _marqueeText;

    std::deque<std::string>* queue_ = nullptr;
    int _repeatcount = 0;
    EXPOSE(SystemMsgTicker, _goBack, _goMessageUI, _marqueeText)
};

}  // namespace ui
