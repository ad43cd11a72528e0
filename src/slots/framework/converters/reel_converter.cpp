/*
 * Keeps runs whole on the reels in reelIndexes, be they long symbols, stacks or ids of one set,
 * and can also make blanks alternate with symbols on the whole group. Apart from the entry, the
 * machine's states concern long symbols only: strips, stops and visuals. A strip change in
 * mid-spin picks the place where the new strip goes on. A slowdown first clears an unfinished run
 * from the reel's top and then writes the beginning of the run that the stop's window cuts.
 */
#include "slots/framework/converters/reel_converter.h"

#include "engine/data/random.h"
#include "slots/framework/play/machine_item.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

void ReelConverter::OnCreated() {
    reelGroup = GetObject().Get<ReelGroup>();
    slotMachine = GetObject().GetAbove<MachineWins>();
    if (!reelGroup || !slotMachine) return Destroy();
    symbols = {.longID = longSymbolID,
               .emptyID = emptySymbolID,
               .height = count,
               .reels = reelIndexes,
               .substitutes = substituteVisualInfos,
               .useDelegates = useVisualDelegate};
    slotMachine->OnStateChange.Add(this, &ReelConverter::OnMachineState);
    slotMachine->OnJumpReelStripChange.Add(this, &ReelConverter::OnJumpReelStrip);
    reelGroup->OnStateStart.Add(this, &ReelConverter::OnReelState);
}

// The helper is null until EnterState fetches it, so that state calls this method again to make up
// for an earlier call without effect.
void ReelConverter::OnShown() {
    if (IsLong() && reelStripHelper) reelStripHelper->AddConvertReplaceID(longSymbolID, emptySymbolID);
}

void ReelConverter::OnHidden() {
    if (IsLong() && reelStripHelper && slotMachine) reelStripHelper->ClearConvertReplacetID();
}

void ReelConverter::SetCustomDelegateTrigger() {
    if (IsLong()) symbols.GiveVisuals(*reelGroup, LongSymbolCondition);
}

int32 ReelConverter::GroupOf(const std::string& id) const {
    switch (convertType) {
        case ConvertType::Long:
            return symbols.IsMember(id) ? 0 : -1;
        case ConvertType::Stack:
            return id == stackSymbolID ? 0 : -1;
        case ConvertType::Group:
            return groupingSymbolIDs.IndexOf(id);
        case ConvertType::None:
            break;
    }
    return -1;
}

// A head alone is never the end of a run.
int32 ReelConverter::NeededAtTop(const BaseReel& reel) const {
    // Reads the topmost symbol, so the reel must not be empty. With a count of 3, a head on top
    // needs 2 more cells.
    const bool head = IsLong() && reel.Symbols().back()->symbolID == longSymbolID;
    return head ? count - 1 : runs.NeededAtTop(reel);
}

void ReelConverter::ReplaceWithRandom(BaseReel& reel, int32 index) const {
    if (randomIds.empty() || index < 0 || size_t(index) >= reel.Symbols().size()) return;
    reel.ChangeSymbol(index, randomIds[size_t(engine::RandomInteger(0, int64(randomIds.size())))]);
}

// --- The machine's states

void ReelConverter::ConvertStrips() {
    // Without inserting, the strip keeps its length: with a count of 3, only long ids in the two
    // cells after a head become empty.
    for (const int32 index : reelIndexes)
        if (const auto reel = reelGroup->GetReel(index); reel && IsLong())
            symbols.ConvertStrip(reel->Strip(), false);
}

void ReelConverter::OnMachineState(const std::string& state) {
    if (IsFrozen()) return;
    if (state == "EnterState") {
        if (IsLong() && !isInitialized && initializeWhenEnter) {
            for (const int32 index : reelIndexes)
                if (const auto reel = reelGroup->GetReel(index)) symbols.ConvertSymbols(*reel);
            isInitialized = true;
        }
        reelStripHelper = &slotMachine->MainMachine().StripHelper();
        OnShown();
        ConvertStrips();
    }
    if (!IsLong()) return;
    if (state == "SpinStartState") symbols.TakeVisuals();
    if (state == "SpinStopState" && reelStripHelper)
        symbols.ConvertResult(*slotMachine, *reelGroup, *reelStripHelper);
    if (state == "SpinEndState") symbols.GiveVisuals(*reelGroup);
}

// --- Another strip in the middle of a spin

void ReelConverter::OnJumpReelStrip(BaseReel& reel) {
    const int32 index = reelGroup->GetReelIndex(reel);
    if (IsFrozen() || index < 0 || reel.Symbols().empty()) return;
    ReelStrip& strip = reel.Strip();
    // Comes first, as the ids read below must be those of the converted strip.
    if (IsLong()) symbols.ConvertStrip(strip, false);
    int32 next = reel.GetNewSymbolIndex(strip.CurrentIndex() + 1);
    const bool changed = reelIndexes.Contains(index) && runs.KeepWhole(reel, NeededAtTop(reel), next);
    if (isBlank) {
        const bool blank = IsBlankID(reel.Symbols().back()->symbolID);
        // Two blanks in a row are wrong in any case. Two symbols are accepted if KeepWhole has
        // changed something, as they may then belong to one run.
        const bool wrong = blank == IsBlankID(strip.GetID(next)) && (blank || !changed);
        for (int32 i = 0; wrong && i < strip.Length() && IsBlankID(strip.GetID(next)) == blank; ++i) ++next;
    }
    strip.Jump(next - reel.SubSymbolsHalfLength() - reel.mainSymbolsLength);
}

// --- Slowing down

void ReelConverter::OnReelState(int32 index, ReelState state, BaseReel& reel) {
    if (IsFrozen() || reel.Symbols().empty()) return;
    if (state == ReelState::Slowdown) OnSlowdown(index, reel);
    if (state != ReelState::Stop) return;
    const int32 last = int32(reel.Symbols().size()) - 1;
    // The topmost NudgeCount cells lose their run members: with 6 symbols and a count of 2, these
    // are cells 5 and 4.
    for (int32 i = 0; i < std::min(reel.NudgeCount, last + 1); ++i)
        if (GroupOf(reel.Symbols()[size_t(last - i)]->symbolID) >= 0) ReplaceWithRandom(reel, last - i);
}

void ReelConverter::OnSlowdown(int32 index, BaseReel& reel) {
    const int32 window = reel.StopIndexOnReelStrip() + reel.NudgeCount - reel.SubSymbolsHalfLength();
    int32 pass = 0;
    bool rewritten = false;
    if (reelIndexes.Contains(index) && convertType != ConvertType::None) {
        // The order matters: both steps write to the topmost cells, so clearing last would wipe
        // out the lead-in.
        ClearCutRun(reel);
        rewritten = LeadIn(reel, window, pass);
    }
    if (!isBlank) return;
    const bool blank = IsBlankID(reel.Symbols().back()->symbolID);
    // The top symbol is read after the rewriting, so it is the one that the window will follow.
    // Passing one more cell parts two of a kind, but symbols that LeadIn has just joined to the
    // window stay together.
    if (blank == IsBlankID(reel.Strip().GetID(window)) && (blank || !rewritten)) ++pass;
    reel.PassStripCount += pass;
}

// The run at the top won't be completed any more.
void ReelConverter::ClearCutRun(BaseReel& reel) const {
    const int32 run = runs.RunAtTop(reel), last = int32(reel.Symbols().size()) - 1;
    if (run == 0) return;
    const int32 from = std::max(last - run, 0);
    if (!isBlank) {
        for (int32 i = from + 1; i <= last; ++i) ReplaceWithRandom(reel, i);
        return;
    }
    // The cell below the rewritten part sets the rhythm. With 6 symbols and a run of 2, from is 3;
    // if cell 2 is blank, cell 3 gets a random symbol, cell 4 a blank and cell 5 a random symbol.
    bool blank = !IsBlankID(reel.GetSymbol(from - 1)->symbolID);
    for (int32 i = from; i <= last; ++i, blank = !blank) {
        if (blank)
            reel.ChangeSymbol(i, blankSymbolID);
        else
            ReplaceWithRandom(reel, i);
    }
}

// The stop's window begins inside a run: the cells before it come to the reel's top now. Answers whether they
// did.
bool ReelConverter::LeadIn(BaseReel& reel, int32 window, int32& pass) const {
    const ReelStrip& strip = reel.Strip();
    const std::string first = strip.GetID(window);
    // A long symbol whose head is the window's first cell begins there, so nothing has to lead
    // into it.
    if (GroupOf(first) < 0 || (IsLong() && first != emptySymbolID)) return false;
    int32 there = 0;
    while (there < count && GroupOf(strip.GetID(window + there)) >= 0 &&
           (!IsLong() || strip.GetID(window + there) == emptySymbolID))
        ++there;
    // With a count of 4 and two cells of the run in the window, two are needed. For a long symbol
    // the reel's last cell becomes empty and the one below it the head, so that head and empty
    // cells join up across the window's edge.
    int32 needed = count - there;
    const int32 last = int32(reel.Symbols().size()) - 1;
    // The run needs a blank below it. If there is none, it begins one cell higher, and a further
    // cell of the strip passes to make up for the one dropped. That pass counts even if nothing is
    // left to write.
    if (isBlank && needed > 0 && !IsBlankID(reel.GetSymbol(last - needed)->symbolID)) {
        ++pass;
        --needed;
    }
    if (needed <= 0) return false;
    int32 index = last;
    for (; index > last - needed && index >= 0; --index) {
        const bool head = index == last - needed + 1;
        reel.ChangeSymbol(index, IsLong() ? (head ? longSymbolID : emptySymbolID) : first);
    }
    // Members directly below would make the run longer than count, so they are replaced down to
    // the first cell outside a group.
    for (; index >= 0 && !randomIds.empty() && GroupOf(reel.Symbols()[size_t(index)]->symbolID) >= 0; --index)
        ReplaceWithRandom(reel, index);
    return true;
}

}  // namespace slots
