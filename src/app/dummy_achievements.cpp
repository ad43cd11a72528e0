/*
 * Draws random counts for three ranges of item numbers at the first call, and hands out that same
 * list from then on.
 */
#include "app/dummy_achievements.h"

#include "engine/data/random.h"
#include "studio/debug.h"

namespace app {

static packets::List<packets::ACHIEVEMENT_VIEW_ALL_Info> DrawCounts() {
    packets::List<packets::ACHIEVEMENT_VIEW_ALL_Info> items;
    for (const auto& [first, last] : {std::pair(1001, 1006), {2001, 2014}, {3001, 3017}}) {
        for (int number = first; number <= last; ++number) {
            const int count = engine::RandomInteger(0, 3) == 0 ? 0 : int(engine::RandomInteger(0, 20));
            // Items with a count of 0 are left out, so a number that is absent from the list means
            // none of it.
            if (count == 0) continue;
            items.push_back({.item_no = number, .cnt = count});
            studio::QNDebug::Log("DataManager_Dummy", "item_no : {} / item_cnt : {}", number, count);
        }
    }
    return items;
}

const packets::List<packets::ACHIEVEMENT_VIEW_ALL_Info>& Dummy_ACHIEVEMENT_VIEW_ALL_Info() {
    static const auto all_infos = DrawCounts();
    return all_infos;
}

}  // namespace app
