#pragma once

#include "engine/ui/text.h"
#include "missions/model/mission_texts.h"
#include "ui/widgets/parts/countdown.h"

namespace missions {

// The time that is left of a period. `whole` is hidden while there is no end.
class PeriodClock {
public:
    PeriodClock(engine::Component& owner, const engine::Ref<engine::Widget>& whole,
                const engine::Ref<engine::Text>& left)
        : countdown_(owner), whole_(whole), left_(left) {}

    // In seconds since 1970; 0 for none. Each refresh may tell it again: the same end goes on. `at_zero`
    // comes again while the server still names an end that has passed.
    void RunTo(packets::int64 end, ui::Countdown::Action at_zero = {});
    // Nothing more is called, and the next end counts as a new one.
    void Stop();

private:
    ui::Countdown countdown_;
    const engine::Ref<engine::Widget>& whole_;
    const engine::Ref<engine::Text>& left_;
    packets::int64 end_ = -1;
};

}  // namespace missions
