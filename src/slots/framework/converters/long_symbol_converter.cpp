/*
 * Drives a LongSymbols helper from the events of the machine and the reels. Strips are converted
 * whenever they change and again around a spin, the stops are then searched on the converted
 * strips, and visuals are given at the spin's end and taken back at the next start. At slowdown it
 * works out how many empty cells a reel must still pass and announces the reel to its listeners.
 */
#include "slots/framework/converters/long_symbol_converter.h"

#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

void LongSymbolConverter::OnCreated() {
    reelGroup = GetObject().Get<ReelGroup>();
    slotMachine = GetObject().GetAbove<MachineWins>();
    if (!reelGroup || !slotMachine) return Destroy();
    symbols = {.longID = longSymbolID,
               .emptyID = emptySymbolID,
               .height = symbolHeight,
               .reels = reelIndexes,
               .substitutes = substituteVisualInfos,
               .useDelegates = useVisualDelegate};
    slotMachine->OnStateChange.Add(this, &LongSymbolConverter::OnMachineState);
    slotMachine->OnReelStripChanged.Add(this, &LongSymbolConverter::ConvertStrips);
    reelGroup->OnStateStart.Add(this, &LongSymbolConverter::OnReelStateStart);
    reelGroup->OnStateEnd.Add(this, &LongSymbolConverter::OnReelStateEnd);
}

void LongSymbolConverter::OnShown() { reelStripHelper.AddConvertReplaceID(longSymbolID, emptySymbolID); }

void LongSymbolConverter::ConvertStrips() {
    if (IsFrozen()) return;
    for (const int32 index : reelIndexes)
        if (const auto reel = reelGroup->GetReel(index)) symbols.ConvertStrip(reel->Strip(), true);
}

// The machine tells of a state before it does the state's work, so the reels hear of the converted stops.
void LongSymbolConverter::OnMachineState(const std::string& state) {
    if (IsFrozen()) return;
    if (state == "EnterState" && initializeWhenEnter) {
        for (const int32 index : reelIndexes)
            if (const auto reel = reelGroup->GetReel(index)) symbols.ConvertSymbols(*reel);
    } else if (state == "SpinStartState") {
        symbols.TakeVisuals();
        ConvertStrips();
    } else if (state == "SpinStopState") {
        // This comes before the jump and the search for stops, because inserted cells shift the
        // places on a strip. A strip that is already converted stays as it is.
        ConvertStrips();
        for (const int32 index : reelIndexes) {
            const engine::Ref<BaseReel> reel = reelGroup->GetReel(index);
            if (!reel) continue;
            ReelStrip& strip = reel->Strip();
            // A long symbol that would begin now is skipped whole: with height 3 and its head at
            // place 5, place 8 comes next.
            if (strip.GetID(reel->GetNewSymbolIndex(strip.CurrentIndex() + 1)) == longSymbolID)
                strip.Jump(strip.CurrentIndex() + symbolHeight);
        }
        symbols.ConvertResult(*slotMachine, *reelGroup, reelStripHelper);
    } else if (state == "SpinEndState") {
        symbols.GiveVisuals(*reelGroup);
    }
}

void LongSymbolConverter::OnReelStateStart(int32 index, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown || IsFrozen() || !reelIndexes.Contains(index)) return;
    ReelStrip& strip = reel.Strip();
    const int32 next = reel.GetNewSymbolIndex(strip.CurrentIndex() + 1);
    const int32 window = reel.StopIndexOnReelStrip() + reel.NudgeCount - reel.SubSymbolsHalfLength();
    // Counts the empty cells still due above a head that is already on the reel. With height 3 and
    // two of them due, a window that begins with one empty cell supplies that one, so a single
    // cell is left to pass.
    int32 count = 0;
    while (count < symbolHeight - 1 && strip.GetID(next + count) == emptySymbolID) ++count;
    // What the stop's own first cells complete needn't be passed.
    if (strip.GetID(window) == emptySymbolID)
        for (int32 i = 0; i < symbolHeight - 1 && strip.GetID(window + i) != longSymbolID; ++i)
            if (strip.GetID(window + i) == emptySymbolID) --count;
    // The window may supply more empty cells than are due, which would make the count negative.
    count = std::max(count, 0);
    for (int32 i = 1; i <= count; ++i) strip.SetID(window - i, emptySymbolID);
    needEmptyCount[index] = count;
    reel.PassStripCount = count;
    // Raised after PassStripCount is set, since a listener such as BlankConverter reads and
    // adjusts it.
    OnStateEnd.Raise(reel);
}

void LongSymbolConverter::OnReelStateEnd(int32 index, ReelState state, BaseReel& reel) {
    // Only a reel whose strip was given extra empty cells at the start of the slowdown is reset.
    if (state != ReelState::Slowdown || IsFrozen() || needEmptyCount[index] <= 0) return;
    reel.Strip().Reset();
    if (useVariableSymbols) ReelStripHelper::ApplyVariableSymbols(slotMachine->Info(), *reelGroup);
}

}  // namespace slots
