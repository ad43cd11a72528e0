/*
 * Builds the message about a reached loss limit from one term for the limit and a second one for
 * the end of the block.
 */
#include "app/text/loss_limit.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/dates.h"

namespace app {

std::string LossLimitReached(packets::int64 limit, const std::string& block_end) {
    constexpr int kHour = 6;  // when a new day's losses begin to count
    std::string text = FillTerm("krv_regulation_excess_main", DisplayChipText(limit, MoneyType::Gold), kHour);
    // An end that can't be read as a date leaves the first paragraph to stand alone.
    if (const auto end = engine::ReadWallTime(block_end)) {
        const engine::DateParts date = engine::PartsOf(*end);
        text += "\n\n" + FillTerm("krv_regulation_excess_main2", date.month, date.day,
                                  engine::DateText(*end, "HH:mm"));
    }
    return text;
}

}  // namespace app
