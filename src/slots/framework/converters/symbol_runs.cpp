/*
 * Measures how far the run at the top of a reel falls short of whole, and shifts the strip's next
 * cell so that what comes in completes that run instead of cutting it.
 */
#include "slots/framework/converters/symbol_runs.h"

#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

int32 SymbolRuns::RunAtTop(const BaseReel& reel) const {
    const auto& all = reel.Symbols();
    const int32 group = all.empty() ? -1 : groupOf(all.back()->symbolID);
    const auto other = std::find_if(all.rbegin(), all.rend(),
                                    [&](const auto& symbol) { return groupOf(symbol->symbolID) != group; });
    return group < 0 ? 0 : int32(other - all.rbegin());
}

int32 SymbolRuns::NeededAtTop(const BaseReel& reel) const {
    const int32 run = RunAtTop(reel);
    if (run == 0) return 0;
    const int32 length = std::max(lengthOf(groupOf(reel.Symbols().back()->symbolID)), 1);
    // Five cells with a length of 3 are one whole run and 2 cells of the next, so 1 is needed.
    return (length - run % length) % length;
}

bool SymbolRuns::KeepWhole(const BaseReel& reel, int32 neededAtTop, int32& next) const {
    const ReelStrip& strip = reel.Strip();
    const int32 coming = groupOf(strip.GetID(next));
    if (coming >= 0) {
        int32 there = 0;
        for (int32 i = 0; i < lengthOf(coming); ++i) there += groupOf(strip.GetID(next + i)) == coming;
        // With a length of 3, 1 cell needed and 3 there, the strip moves on by 2, to the run's
        // last cell.
        next -= neededAtTop - there;
        return true;
    }
    if (neededAtTop == 0) return false;
    const int32 group = groupOf(reel.Symbols().back()->symbolID);
    for (int32 i = 1; i < strip.Length(); ++i) {
        if (groupOf(strip.GetID(next + i)) != group) continue;
        // The first match is where a run starts. With i = 4, a length of 3 and 1 needed, the strip
        // moves on by 6, again to the run's last cell.
        next += i + lengthOf(group) - neededAtTop;
        return true;
    }
    return false;
}

}  // namespace slots
