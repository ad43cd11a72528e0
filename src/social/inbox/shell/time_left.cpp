/*
 * Writes the time left until a date into a text and keeps it current through a countdown.
 */
#include "social/inbox/shell/time_left.h"

#include "app/text/durations.h"
#include "engine/data/dates.h"

namespace social {

void ShowTimeLeft(ui::Countdown& countdown, engine::Ref<engine::Text> text, const std::string& end) {
    // Must come first: a reused countdown would otherwise write over the "unlimited" text.
    countdown.Stop();
    if (end.empty()) return text->SetTerm("clubgame_unlimited");
    const auto show = [text](int seconds) {
        if (seconds > 0)
            text->Set(app::TimeLeftText(engine::Ticks(std::chrono::seconds(seconds)).count()));
        else
            text->SetTerm("common_expired");
    };
    countdown.Until(end, show, {});
}

}  // namespace social
