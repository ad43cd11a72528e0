/*
 * Writes a start time as a local clock time or as a weekday term.
 */
#include "pc/lobby/tournaments/start_label.h"

#include "app/text/server_time.h"
#include "engine/data/dates.h"

namespace pc {

void StartLabel::SetStart(int32_t unix_seconds) {
    constexpr int64_t kDay = 24 * 3600;
    const engine::DateParts start = engine::PartsOf(engine::ToLocal(engine::FromUnixSeconds(unix_seconds)));
    // A start in the past gives a negative difference and also shows its time, such as 09:05.
    // Exactly 24 hours ahead gives the weekday.
    if (unix_seconds - engine::UnixSeconds(app::GetCurrentUTCTime()) < kDay)
        return Set(fmt::format("{:02}:{:02}", start.hour, start.minute));
    SetTerm(fmt::format("pc_mtt_weekday_{}", start.weekday));
}

}  // namespace pc
