/*
 * Corrects the places where two blanks or two symbols would meet on a reel. After a strip change
 * it moves the strip to a fitting cell, and at slowdown it lengthens or shortens the passage to
 * the stop by one cell.
 */
#include "slots/framework/converters/blank_converter.h"

#include "engine/base/log.h"
#include "slots/framework/converters/long_symbol_converter.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

void BlankConverter::OnCreated() {
    reelGroup = GetObject().Get<ReelGroup>();
    const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    if (!reelGroup || !machine) return Destroy();
    machine->OnJumpReelStripChange.Add(this, &BlankConverter::OnJumpReelStrip);
    // A long symbol decides first how much the reel passes.
    if (const auto longSymbols = GetObject().Get<LongSymbolConverter>())
        longSymbols->OnStateEnd.Add(this, &BlankConverter::OnSlowdown);
    else
        reelGroup->OnStateStart.Add(this, [this](int32, ReelState state, BaseReel& reel) {
            if (state == ReelState::Slowdown) OnSlowdown(reel);
        });
}

void BlankConverter::OnJumpReelStrip(BaseReel& reel) {
    if (reelGroup->GetReelIndex(reel) < 0 || reel.Symbols().empty()) return;
    ReelStrip& strip = reel.Strip();
    int32 next = reel.GetNewSymbolIndex(strip.CurrentIndex() + 1);
    const bool blank = IsBlank(reel.Symbols().back()->symbolID);
    const bool wrong = blank == IsBlank(strip.GetID(next));
    runs.KeepWhole(reel, runs.NeededAtTop(reel), next);
    // Skips cells of the same kind as the topmost one: after a blank, the ids blank, blank, A move
    // next on by two. The bound on i ends the search on a strip that has only one kind.
    for (int32 i = 0; wrong && i < strip.Length() && IsBlank(strip.GetID(next)) == blank; ++i) ++next;
    strip.Jump(next - reel.SubSymbolsHalfLength() - reel.mainSymbolsLength);
}

void BlankConverter::OnSlowdown(BaseReel& reel) {
    ReelStrip& strip = reel.Strip();
    // The strip is a circle, so two symbols at its ends would be neighbours.
    if (!IsBlank(strip.GetID(0)) && !IsBlank(strip.GetID(-1))) strip.AddID(blankSymbolID);
    const std::string last = strip.GetID(reel.GetNewSymbolIndex(strip.CurrentIndex()));
    const std::string coming = strip.GetID(reel.StopIndexOnReelStrip() + reel.NudgeCount -
                                           reel.PassStripCount - reel.SubSymbolsHalfLength());
    const int32 group = groupingSymbolIDs.IndexOf(last);
    if (group >= 0 && groupingSymbolIDs[size_t(group)].Contains(coming)) return;
    // One cell more or less shifts where the window is entered. If it would begin at place 9, two
    // symbols in a row make it begin at 8, and two blanks at 10.
    if (IsBlank(last) == IsBlank(coming)) reel.PassStripCount += IsBlank(last) ? -1 : 1;
}

}  // namespace slots
