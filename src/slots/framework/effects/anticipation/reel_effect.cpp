/*
 * Decides, as the reels of a spin slow down, which spinning reel deserves suspense. The start of a
 * spin clears the counts; each stopping reel then adds its symbols to the triggers of every
 * enabled preset, gives up triggers that can no longer be completed, and lights the next spinning
 * reel if a preset is near enough to its goal. Presets and infos run in parallel by index, so
 * Setup has to fill both before a spin. The lists of triggered and canceled symbols are read from
 * the same triggers, after the reel has been counted.
 */
#include "slots/framework/effects/anticipation/reel_effect.h"

#include <algorithm>

#include "slots/framework/core/find.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"

// What has landed, and what the other reels can still bring. reel_effect_show.cpp shows it.
namespace slots {

using engine::Ref;

// Lines may come before or after the first run, so both call Setup, and whichever finds the reels
// first does the work.
void ReelEffect::SetPaylinesData(bool /*allWays*/, const std::vector<std::vector<int32>>& data) {
    paylineDatas = data;
    Setup();
}

Ref<ReelGroup> ReelEffect::GetReelGroup() {
    if (!reelGroup) reelGroup = FindInMachine<slots::ReelGroup>(*this);
    return reelGroup;
}

void ReelEffect::Setup() {
    // Filled infos mean that it has run; a second pass would subscribe to the reels twice. Without
    // a reel group nothing is kept, and a later call tries again.
    if (!infos.empty() || !GetReelGroup()) return;
    if (prefab) prefab->SetActive(false);
    presets = GetObject().GetAllBelow<ReelEffectPreset>(true);
    for (const Ref<ReelEffectPreset>& preset : presets) {
        if (preset->triggerSymbols.empty()) preset->triggerSymbols = Scatters();
        preset->FillIn(reelGroup->Column(), reelGroup->Row());
        // Comes last in the loop because it reads the trigger symbols and the enabled columns,
        // which the lines above may have filled in.
        infos.emplace_back().remainingCounts = RemainingCounts(*preset);
    }
    if (presets.empty()) return;
    if (const Ref<MachineBase> machine = GetObject().GetAbove<MachineBase>())
        machine->OnForceStop.Add(this, &ReelEffect::OnForceStop);
    reelGroup->OnStateStart.Add(this, &ReelEffect::OnReelState);
    reelGroup->OnSpinStateChange.Add(this, &ReelEffect::OnBusy);
}

// Takes the symbol table of reel 0 for the whole machine. The list stays empty if that reel, its
// pool or its table is missing.
TriggerSymbols ReelEffect::Scatters() const {
    TriggerSymbols scatters;
    const Ref<BaseReel> reel = reelGroup->GetReel(0);
    const SymbolTable* table = reel && reel->symbolPool ? reel->symbolPool->Table() : nullptr;
    if (!table) return scatters;
    for (const auto& kind : table->Kinds())
        if (kind->scatter)
            for (const std::string& id : kind->ids) scatters.push_back({id});
    return scatters;
}

// Sums from the last column back, so that each entry holds the most that its column and those
// after it can bring. Five columns of three enabled rows and a highest symbol count of 1 give 15,
// 12, 9, 6, 3, 0; with oncePerColumn they give 5, 4, 3, 2, 1, 0. The extra 0 at the end spares the
// last column a special case.
std::vector<int32> ReelEffect::RemainingCounts(const ReelEffectPreset& preset) const {
    int32 most = 0;
    for (const TriggerSymbol& symbol : preset.triggerSymbols) most = std::max(most, symbol.count);
    std::vector<int32> counts(preset.enabledColumns.size() + 1);
    for (int32 column = int32(preset.enabledColumns.size()) - 1; column >= 0; --column) {
        int32 cells = 0;
        for (int32 row = 0; row < preset.GetEnabledRowsCount(); ++row)
            cells += preset.GetEnabledRow(row, column);
        if (preset.overPaylineOnly || preset.oncePerColumn) cells = 1;
        // Has to follow the line above, which would otherwise give a disabled column one cell.
        if (!preset.IsColumnEnabled(column)) cells = 0;
        counts[size_t(column)] = counts[size_t(column) + 1] + most * cells;
    }
    return counts;
}

// Compares before it stores. An unchanged total ends the unbroken run for the rest of the spin:
// totals of 1, 2, 2, 3 leave isContinuousAppear false from the third on, though the last one
// rises.
void ReelEffect::ReelEffectInfo::SetTotalCount(int32 count) {
    isTotalCountIncreasing = totalCount < count;
    if (totalCount == count) isContinuousAppear = false;
    totalCount = count;
}

// --- A spin

void ReelEffect::OnBusy(bool busy) {
    if (!busy) {
        // The spin is over, so whatever is still lit goes out.
        if (type != ReelEffectType::NONE) HideAll(false);
        isFirstShowing = true;
        return;
    }
    isStarted = false;
    countedReels.clear();
    showedCoroutines.clear();
    // Clears only what belongs to one spin; enabled, the saved columns and the remaining counts
    // carry over to the next.
    for (ReelEffectInfo& info : infos) {
        info.triggers.clear();
        info.stickySymbols.clear();
        info.totalCount = info.stepIndex = 0;
        info.isContinuousAppear = true;
        info.isTotalCountIncreasing = false;
    }
}

void ReelEffect::OnForceStop() {
    // Waiting effects are stopped first, or one could still light a reel after HideAll.
    StopAll();
    HideAll(false);
}

void ReelEffect::OnReelState(int32 reelIndex, ReelState state, BaseReel&) {
    if (state == ReelState::Wind) OnFirstReel(reelIndex);
    // The symbols are counted at the start of the slowdown, while the next reel can still be held
    // back.
    if (state == ReelState::Slowdown) OnReelStops(reelIndex);
}

void ReelEffect::OnFirstReel(int32 reelIndex) {
    if (isStarted) return;
    // Narrows the range to reels that take part in this spin: if only 1 to 3 of five do, first is
    // 1 and last is 3.
    int32 first = 0, last = reelGroup->Column() - 1;
    while (first < last && !reelGroup->ContainsReelIndexOnSpin(first)) ++first;
    while (last >= 0 && !reelGroup->ContainsReelIndexOnSpin(last)) --last;
    if (reelIndex != first) return;
    isStarted = true;
    // With a single reel in the spin none stops before it, so it has to be lit as it starts.
    if (type == ReelEffectType::LAST && reelIndex == last) Show(0, reelIndex);
    if (type == ReelEffectType::LAST || type == ReelEffectType::NONE) return;
    // Nothing has landed yet, so without held symbols GENERAL has no count to judge and waits for
    // the first stop.
    if (type == ReelEffectType::GENERAL && !includeStickySymbols) return;
    for (size_t i = 0; i < infos.size(); ++i) {
        if (!infos[i].enabled) continue;
        // Must run before Holds, which reads the total: with a startCount of 3 and two held
        // symbols worth 1 each, the first reel is lit at once.
        if (type == ReelEffectType::GENERAL) CountSticky(i);
        if (presets[i]->IsColumnEnabled(reelIndex) && (type == ReelEffectType::ALWAYS || Holds(i)))
            Show(int32(i), reelIndex);
    }
}

// Held symbols count from the start.
void ReelEffect::CountSticky(size_t preset) {
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        const Ref<BaseReel> reel = reelGroup->GetReel(column);
        for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
            if (!presets[preset]->IsColumnEnabled(column) || !presets[preset]->GetEnabledRow(row, column) ||
                !reel->IsStickyMainSymbol(row))
                continue;
            const std::string id = reel->GetMainSymbol(row, true)->symbolID;
            const TriggerSymbol* symbol = presets[preset]->triggerSymbols.Find(id);
            if (!symbol || symbol->count < 1) continue;
            infos[preset].SetTotalCount(infos[preset].totalCount + symbol->count);
            // Remembered by place, so that TotalOf can leave the same symbol out when its reel is
            // counted later.
            infos[preset].stickySymbols.push_back({id, column, row, symbol->count});
        }
    }
}

// Follows the order of stopping, not the reel numbers, and skips reels that don't spin: in the
// order 0, 2, 1 with reel 2 held, the one after 0 is 1. Returns -1 after the last one, or for a
// reel without a place in the order.
int32 ReelEffect::NextSpinning(int32 reelIndex) const {
    const int32 order = reelGroup->GetStopOrderOfReelIndex(reelIndex);
    for (int32 i = order + 1; order >= 0 && i < reelGroup->GetReelStopOrderCount(); ++i) {
        const int32 next = reelGroup->GetReelIndexOfStopOrder(i);
        if (const Ref<BaseReel> reel = reelGroup->GetReel(next); reel && reel->IsSpinning()) return next;
    }
    return -1;
}

void ReelEffect::OnReelStops(int32 reelIndex) {
    // Reels that stop together are counted once, though each also follows another one.
    if (std::find(countedReels.begin(), countedReels.end(), reelIndex) != countedReels.end()) return;
    countedReels.push_back(reelIndex);
    // Puts out the light of the stopping reel before the code below may light the next.
    if (type != ReelEffectType::NONE) HideAll(false);
    const int32 next = NextSpinning(reelIndex);
    // The exchange lets the end be raised once, and only if isPlaying was set.
    if (next < 0 && std::exchange(isPlaying, false)) onReelEffectEnd.Raise();
    if (type == ReelEffectType::LAST || type == ReelEffectType::ALWAYS) {
        if (next < 0) return;
        // LAST waits until the next reel has no spinning one after it. Both types use preset 0,
        // whatever the others hold.
        if (type == ReelEffectType::ALWAYS || NextSpinning(next) < 0) Show(0, next);
    }
    if (type == ReelEffectType::GENERAL)
        for (size_t i = 0; i < infos.size(); ++i)
            if (infos[i].enabled) Count(i, reelIndex, next);

    // A reel that is held in this spin follows at once.
    const int32 order = reelGroup->GetStopOrderOfReelIndex(reelIndex);
    const int32 held = order < 0 ? -1 : reelGroup->GetReelIndexOfStopOrder(order + 1);
    // Calls itself along a run of such reels: with 1 and 2 held in the order 0 to 3, the stop of 0
    // also counts 1 and 2, each with 3 as the next. The check at the top ends it at a reel already
    // counted.
    if (const Ref<BaseReel> reel = reelGroup->GetReel(held); reel && !reel->IsSpinning()) OnReelStops(held);
}

// --- Counting

void ReelEffect::Count(size_t preset, int32 column, int32 next) {
    const ReelEffectPreset& rule = *presets[preset];
    ReelEffectInfo& info = infos[preset];
    if (rule.IsColumnEnabled(column)) {
        if (rule.overPaylineOnly)
            CountOnLines(preset, column, next);
        else
            CountCells(preset, column, next);
    }
    // Refreshed before Holds and the check for an unbroken run, which both depend on it.
    info.SetTotalCount(TotalOf(info));
    if (next >= 0 && rule.IsColumnEnabled(next) && Holds(preset) &&
        (!rule.disableWhenNotContinuous || info.isContinuousAppear))
        Show(int32(preset), next);
}

const TriggerSymbol* ReelEffect::SymbolAt(size_t preset, int32 column, int32 row) const {
    const BaseReel& reel = *reelGroup->GetReel(column);
    if (row < 0 || row >= reel.ResultRows() || !presets[preset]->GetEnabledRow(row, column)) return nullptr;
    // A sticky symbol covers what the strip would show, so its id comes from the reel itself; for
    // other cells the strip at the stop index already tells the result.
    const bool sticky = includeStickySymbols && reel.IsStickyMainSymbol(row);
    return presets[preset]->triggerSymbols.Find(sticky
                                                    ? reel.GetMainSymbol(row, true)->symbolID
                                                    : reel.Strip().GetID(row + reel.StopIndexOnReelStrip()));
}

// Hope for a line begins on the first reel that counts.
void ReelEffect::CountOnLines(size_t preset, int32 column, int32 next) {
    const ReelEffectPreset& rule = *presets[preset];
    ReelEffectInfo& info = infos[preset];
    // A line shorter than the reels gives row -1, for which SymbolAt finds nothing.
    const auto row_of = [&](int32 line) {
        const std::vector<int32>& rows = paylineDatas[size_t(line)];
        return size_t(column) < rows.size() ? rows[size_t(column)] : -1;
    };
    const auto first = std::find(rule.enabledColumns.begin(), rule.enabledColumns.end(), 1);
    // Only this column opens triggers, one for each line that has a symbol here. Later columns
    // extend those, so a line that starts without one is out for the spin.
    if (column == int32(first - rule.enabledColumns.begin())) {
        for (int32 line = 0; line < int32(paylineDatas.size()); ++line)
            if (const TriggerSymbol* symbol = SymbolAt(preset, column, row_of(line)))
                info.triggers.push_back(
                    {line, symbol->count, false, {{symbol->id, column, row_of(line), symbol->count}}});
        return;
    }
    for (TriggerInfo& trigger : info.triggers) {
        const int32 row = row_of(trigger.paylineIndex);
        if (const TriggerSymbol* symbol = SymbolAt(preset, column, row)) {
            trigger.symbols.push_back({symbol->id, column, row, symbol->count});
            trigger.count += symbol->count;
        } else if (rule.appearInaRow) {
            Cancel(trigger, column);
        }
        // Even the best outcome of the coming reels must reach startCount: with 3 needed, one
        // found and only the last column to come, 1 + 1 is too few and the line is given up.
        if ((next < 0 ? 0 : info.remainingCounts[size_t(next)]) + trigger.count < rule.startCount)
            Cancel(trigger, column);
    }
}

void ReelEffect::CountCells(size_t preset, int32 column, int32 next) {
    const ReelEffectPreset& rule = *presets[preset];
    ReelEffectInfo& info = infos[preset];
    // Cells count together wherever they are, so the preset has a single trigger, which belongs to
    // no line.
    if (info.triggers.empty()) info.triggers.emplace_back();
    TriggerInfo& trigger = info.triggers.front();
    bool found = false;
    for (int32 row = 0; row < reelGroup->Row(); ++row) {
        const TriggerSymbol* symbol = SymbolAt(preset, column, row);
        if (!symbol) continue;
        trigger.symbols.push_back({symbol->id, column, row, symbol->count});
        // With oncePerColumn, two symbols worth 1 in a column are both listed but raise the count
        // by only 1.
        if (!std::exchange(found, true) || !rule.oncePerColumn) trigger.count += symbol->count;
    }
    if (!found && rule.appearInaRow) Cancel(trigger, column);
    // With a startCount of 3, nothing found and a last column of three cells still to come, 3 is
    // enough to keep hoping; once no reel follows, the rest is 0 and the trigger is canceled.
    if ((next < 0 ? 0 : info.remainingCounts[size_t(next)]) + trigger.count < rule.startCount)
        Cancel(trigger, column);
}

void ReelEffect::Cancel(TriggerInfo& trigger, int32 column) const {
    // Both checks of a column may give up the same trigger, and later columns come here again; a
    // negative count shows that it is done.
    if (trigger.count < 0) return;
    std::erase_if(trigger.symbols, [&](const SymbolInfo& symbol) { return symbol.column == column; });
    // The marker drags the running sum in GetTriggeredSymbols below zero from this column on,
    // while earlier columns keep theirs. A count of 2 becomes -99999997, which no later symbols of
    // ordinary counts can lift back above zero.
    trigger.symbols.push_back({"", column, -1, MIN_COUNT});
    trigger.count += MIN_COUNT;
}

// Takes the best trigger instead of adding them up, since lines don't help each other. A canceled
// one is negative and so never beats the 0 it starts from.
int32 ReelEffect::TotalOf(const ReelEffectInfo& info) const {
    int32 most = 0;
    for (const TriggerInfo& trigger : info.triggers) {
        int32 count = trigger.count;
        // Held symbols count for every trigger, and a landed one only if it isn't among them by
        // id, column and row: two held, of which one is listed again beside a new one, make 3 if
        // each is worth 1.
        if (includeStickySymbols) {
            count = 0;
            for (const SymbolInfo& symbol : info.stickySymbols) count += symbol.count;
            for (const SymbolInfo& symbol : trigger.symbols)
                if (std::find(info.stickySymbols.begin(), info.stickySymbols.end(), symbol) ==
                    info.stickySymbols.end())
                    count += symbol.count;
        }
        most = std::max(most, count);
    }
    return most;
}

// With a startCount of 3, a total of 2 is enough, as one more would complete it; useMinCount sets
// a threshold of its own instead.
bool ReelEffect::Holds(size_t preset) const {
    const ReelEffectPreset& rule = *presets[preset];
    return infos[preset].totalCount >= (rule.useMinCount ? rule.minCount : rule.startCount - 1);
}

// For a startCount of 3, totals of 1, 2 and 3 give -1, 0 and 1.
int32 ReelEffect::GetLevelIndex(int32 presetIndex) const {
    return infos.at(size_t(presetIndex)).totalCount - GetPreset(presetIndex).startCount + 1;
}

// --- What has landed on a reel

std::vector<ReelEffect::TriggeredInfo> ReelEffect::GetTriggeredSymbols(int32 reelIndex) const {
    std::vector<TriggeredInfo> found;
    for (size_t i = 0; i < infos.size(); ++i) {
        if (presets[i]->disableWhenNotContinuous && !infos[i].isContinuousAppear) continue;
        for (const TriggerInfo& trigger : infos[i].triggers) {
            int32 sum = 0;
            for (const SymbolInfo& symbol : trigger.symbols) {
                // Symbols are listed in the order their reels were counted, so this break relies
                // on lower columns coming first.
                if (symbol.column > reelIndex) break;
                sum += symbol.count;
                const TriggeredInfo info{int32(i), symbol};
                // Several lines can cross one cell, so a symbol already found for this preset is
                // not added again.
                if (symbol.column == reelIndex && sum > 0 &&
                    std::find(found.begin(), found.end(), info) == found.end())
                    found.push_back(info);
            }
        }
    }
    return found;
}

std::vector<ReelEffect::TriggeredInfo> ReelEffect::GetCanceledSymbols(int32 reelIndex) {
    std::vector<TriggeredInfo> found;
    for (size_t i = 0; i < infos.size(); ++i) {
        for (TriggerInfo& trigger : infos[i].triggers) {
            // Sets the flag while testing it, so each canceled trigger is handed out once in a
            // spin; this is why the method isn't const.
            if (trigger.count >= 0 || std::exchange(trigger.isCanceled, true)) continue;
            for (const SymbolInfo& symbol : trigger.symbols) {
                if (symbol.column > reelIndex) break;
                const TriggeredInfo info{int32(i), symbol};
                // The empty id is the marker left by Cancel, not a symbol.
                if (!symbol.id.empty() && std::find(found.begin(), found.end(), info) == found.end())
                    found.push_back(info);
            }
        }
    }
    return found;
}

// --- What presets watch

void ReelEffect::DisableColumn(int32 presetIndex, const std::vector<int32>& columns) {
    ReelEffectInfo& info = infos.at(size_t(presetIndex));
    IndexList& enabled = GetPreset(presetIndex).enabledColumns;
    // Saved only by the first call, so a second one can't overwrite the original with columns
    // already switched off.
    if (info.originEnabledColumns.empty()) info.originEnabledColumns = enabled;
    for (const int32 column : columns)
        if (size_t(column) < enabled.size()) enabled[size_t(column)] = 0;
}

void ReelEffect::EnableColumn(int32 presetIndex) {
    IndexList& origin = infos.at(size_t(presetIndex)).originEnabledColumns;
    // Takes back all earlier DisableColumn calls at once and empties the copy, so that the next
    // one saves afresh. Does nothing if no column was disabled.
    if (!origin.empty()) GetPreset(presetIndex).enabledColumns = std::exchange(origin, {});
}

void ReelEffect::DisableColumnBySimbolID(const std::string& symbolID, const std::vector<int32>& columns) {
    for (int32 i = 0; i < PresetCount(); ++i)
        if (GetPreset(i).triggerSymbols.Find(symbolID)) DisableColumn(i, columns);
}

void ReelEffect::EnableColumnBySymbolID(const std::string& symbolID) {
    // Restores whole presets: columns that were switched off on account of another symbol of the
    // same preset return too.
    for (int32 i = 0; i < PresetCount(); ++i)
        if (GetPreset(i).triggerSymbols.Find(symbolID)) EnableColumn(i);
}

void ReelEffect::SetRows(int32 presetIndex, const std::vector<int32>& rows, int32 on) {
    ReelEffectPreset& preset = GetPreset(presetIndex);
    for (const int32 row : rows) {
        // Writes the whole row and saves nothing, so enabling it sets every column to 1, even
        // cells that were 0 before it was disabled. Rows outside the matrix, negative ones
        // included, are skipped.
        if (size_t(row) < preset.enabledRowsInMatrix.size())
            for (int32& cell : preset.enabledRowsInMatrix[size_t(row)]) cell = on;
    }
}

}  // namespace slots
