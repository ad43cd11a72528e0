// What the home view's bookmarks and carousel both say about a tournament.
#pragma once

#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "net/packets/shared/enums.h"

namespace pc {

struct StartTime {
    bool passed = false;
    std::string distance;  // to the start, or since

    static StartTime Of(int32_t unix_seconds) {
        const auto left = engine::FromUnixSeconds(unix_seconds) - app::GetCurrentUTCTime();
        const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(std::chrono::abs(left));
        return {left.count() <= 0, app::GetTimeStringDayHourMinSeconds_Digit(int32_t(seconds.count()))};
    }
};

// Null unless it is over, for good or for the day.
inline const char* TermOfEnded(packets::tour::_e_state state) {
    using State = packets::tour::_e_state;
    if (state == State::end || state == State::stop) return "common_tournament_finished";
    return state == State::pause ? "mtt_multiday_tryout_clear" : nullptr;
}

}  // namespace pc
