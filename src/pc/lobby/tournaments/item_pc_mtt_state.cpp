/*
 * Turns a tournament's start into the short text that heads its row, a local time such as 09:05 or
 * the name of a weekday.
 */
#include "pc/lobby/tournaments/item_pc_mtt_state.h"

#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"

namespace pc {

std::string StartText(int32_t unix_seconds) {
    constexpr int64_t kDay = 24 * 3600;
    const engine::DateParts start = engine::PartsOf(engine::ToLocal(engine::FromUnixSeconds(unix_seconds)));
    // A start that has passed gives a negative difference, and so shows its time too.
    if (unix_seconds - engine::UnixSeconds(app::GetCurrentUTCTime()) < kDay)
        return fmt::format("{:02}:{:02}", start.hour, start.minute);
    return engine::Terms::Text(fmt::format("pc_mtt_weekday_{}", start.weekday));
}

}  // namespace pc
