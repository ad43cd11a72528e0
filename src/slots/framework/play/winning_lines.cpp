/*
 * Shows the symbols and lines that a spin has won. HitSymbols lights them all once on each machine
 * item, waits, and, if ValidRepeatWinningLines agrees, starts one routine for each item that goes
 * on showing them in turns. Such a routine ends by itself only after a round with nothing to show,
 * so it takes StopRepeatWinningLines to end the others. The routines hold a pointer to the spin
 * result all that time. The same ignore set filters the wins in both stages.
 */
#include "engine/core/world.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group_helper.h"

// The winning symbols and lines: all at once, then again and again until the next spin.
namespace slots {

using engine::Routine;
using engine::Seconds;

// A set bit leaves out the feature of that number: with the value 8, which is bit 3, wins of
// feature 3 take no part. Features from 32 up have no bit and always take part; they are tested
// first, because shifting a 32-bit value by 32 or more is undefined.
bool MachineWins::ExistFeatureInPaylineIgnoreType(int32 feature, PaylineIgnoreType ignore) {
    return feature >= 32 || !Has(ignore, PaylineIgnoreType(uint32_t(1) << feature));
}

// One win that takes part, on any of the machines, is enough. No wins at all gives false.
bool MachineWins::IsValidPaylineExceptIgnoreType(PaylineIgnoreType ignore) const {
    const SpinResult& result = Info().GetSpinResult();
    for (int32 i = 0; i < result.GetWinInfoCountOfAllMachines(); ++i)
        if (ExistFeatureInPaylineIgnoreType(result.GetWinInfoFromAllMachines(i)->feature, ignore))
            return true;
    return false;
}

// Rows stand in the order in which the wins first hit them: on one reel, a win with row 1 and
// another with rows 1 and 2 give 1, 2. The ignore set plays no part here, so wins of ignored
// features count too.
std::vector<std::vector<int32>> MachineWins::HitPositions(int32 item) const {
    const SpinResult& result = Info().GetSpinResult();
    std::vector<std::vector<int32>> rows(size_t(reelGroup->Column()));
    for (int32 i = 0; i < result.GetWinInfoCount(item); ++i) {
        const WinInfo& win = *result.GetWinInfo(item, i);
        // A win may list more or fewer reels than the group has columns; only those that both have
        // are read.
        for (size_t reel = 0; reel < std::min(rows.size(), win.hitSymbolPositions.size()); ++reel)
            for (const int32 row : win.hitSymbolPositions[reel])
                if (std::find(rows[reel].begin(), rows[reel].end(), row) == rows[reel].end())
                    rows[reel].push_back(row);
    }
    return rows;
}

Routine MachineWins::HitSymbols(float delayTime) {
    if (IsSkipSymbolHitOnTumblingReel() || !IsValidPaylineExceptIgnoreType(paylineIgnoreType)) co_return;
    const SpinResult& result = Info().GetSpinResult();
    co_await HitSymbosAllBeforeRepeatWinningLines(&result, delayTime, 0);
    // Asked after the wait, so it goes by the play mode and state of that moment and not of the
    // start.
    if (!ValidRepeatWinningLines()) co_return;
    machineGroup->ForEach([&](MachineItem& item) { ResetToIdle(item); });
    StartRepeatWinningLines(result, repeatWinningLines, paylineIgnoreType);
}

Routine MachineWins::HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                          int32 hitVisualIndex) {
    machineGroup->ForEachWithIndex([&](MachineItem& item, int32 index) {
        HitAll(item, index, *result, paylineIgnoreType, hitVisualIndex);
    });
    co_await WaitForSeconds(delay, false);
}

// Starts from idle, so callers needn't reset the item first. HitOne doesn't do so, which lets
// several wins be lit together: its callers reset.
void MachineWins::HitAll(MachineItem& item, int32 index, const SpinResult& result, PaylineIgnoreType ignore,
                         int32 hitVisualIndex) {
    ResetToIdle(item);
    item.GroupHelper().HitAllSymbols(index, result, ignore, SymbolVisualType::Hit, hitVisualIndex,
                                     !ignoreStickySymbolsLineWin, true);
    item.DrawAllLines(result, ignore, index);
}

void MachineWins::HitOne(MachineItem& item, const WinInfo& win, PaylineIgnoreType ignore,
                         int32 hitVisualIndex, bool clearLines) {
    item.GroupHelper().HitSymbols(win, ignore, SymbolVisualType::Hit, hitVisualIndex,
                                  !ignoreStickySymbolsLineWin, true);
    item.DrawLine(win, ignore, clearLines);
}

void MachineWins::ResetToIdle(MachineItem& item) {
    item.GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, keepVisualTypesWhenHit, 0,
                                           !ignoreStickySymbolsLineWin);
}

// The order matters. Turbo, or a machine without a repeat type, rules out even a jackpot. Then a
// win of Mini or more, or a jackpot, repeats even in auto spin. Smaller wins repeat only in manual
// play outside respins, and within free spins only at their start or end: a small win halfway
// through gives false.
bool MachineWins::ValidRepeatWinningLines() {
    if (playModeInProgress == PlayMode::Turbo || repeatWinningLines == WinningLinesRepeatType{}) return false;
    const SpinResult& result = Info().GetSpinResult();
    if (result.WinGrade >= WinGrade::Mini || result.IsJackpot()) return true;
    if (AutoSpin() || Info().IsRespin) return false;
    return !Info().IsFreespin || Info().IsFreespinStart || Info().IsFreespinEnd;
}

// A tumbling machine in turbo doesn't stop for its hits, but in free games.
bool MachineWins::IsSkipSymbolHitOnTumblingReel() const {
    // Turbo matters here only under auto spin, and is read from the auto play condition, where
    // ValidRepeatWinningLines goes by playModeInProgress.
    if (!IsTumblingReelGroupActive() || !AutoSpin()) return false;
    return !Info().InFreespins() && Info().AutoPlay().playModeCondition.GetPlayMode(true) == PlayMode::Turbo;
}

// --- The repeat

void MachineWins::StartRepeatWinningLines(const SpinResult& result, WinningLinesRepeatType repeat,
                                          PaylineIgnoreType ignore) {
    machineGroup->ForEachWithIndex([&](MachineItem&, int32 index) {
        // The handle stays in the list even when its routine has ended by itself, so
        // IsRepeatWinningLinesOn tells that a repeat was started and not yet stopped.
        repeatWinningLinesRoutineList.push_back(Start(RepeatWinningLines(index, &result, repeat, ignore)));
    });
}

void MachineWins::StopRepeatWinningLines(bool resetAllSymbolsVisual) {
    hitSymbolsRoutine.Stop();
    // The list is emptied before the first routine stops, so IsRepeatWinningLinesOn is already
    // false while they are being stopped.
    for (const engine::RoutineHandle& routine : std::exchange(repeatWinningLinesRoutineList, {}))
        routine.Stop();
    if (!resetAllSymbolsVisual) return;
    OnWinUnlit.Raise();
    machineGroup->ForEach([](MachineItem& item) {
        item.ClearLines();  // they join symbols that are lit
        // Passes 0 and false where ResetToIdle passes the machine's own settings for hits, as the
        // show is over.
        item.GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, false);
    });
}

// Each round shows the jackpot wins together, then single wins one by one, then all at once, as
// far as `repeat` has them. With single and all lines, three wins and a hitAnimationTime of 2, a
// round takes 3 * 2 + 2 = 8 seconds if no line is skipped. `result` must outlive the routine.
Routine MachineWins::RepeatWinningLines(int32 item, const SpinResult* result, WinningLinesRepeatType repeat,
                                        PaylineIgnoreType ignore) {
    const engine::Clock& clock = engine::World::Get().clock;
    // A null win takes no part, so the steps below may dereference any win that passes.
    const auto takes_part = [&](int32 i) {
        const WinInfo* win = result->GetWinInfo(item, i);
        return win && ExistFeatureInPaylineIgnoreType(win->feature, ignore);
    };
    for (bool shown = true; shown;) {
        shown = false;
        const auto began = clock.FrameNumber();
        if (Has(repeat, WinningLinesRepeatType::JackpotSymbols) && result->JackpotGrade >= 0) {
            // One reset before the loop, and one pause after it: the jackpot wins add up to a
            // single picture.
            ResetToIdle(*machineGroup->GetEnableItem(item));
            for (int32 i = 0; i < result->GetWinInfoCount(item); ++i) {
                if (!takes_part(i) || result->GetWinInfo(item, i)->jackpot < 2) continue;
                HitSymbolInRepeatWinningLinesForJackpot(item, *result->GetWinInfo(item, i), ignore, 0);
                shown = true;
            }
            // This is the first step of the round, so `shown` can only come from jackpot wins
            // here.
            if (shown) co_await Seconds(hitAnimationTime);
        }
        if (Has(repeat, WinningLinesRepeatType::SingleLine)) {
            for (int32 i = 0; i < result->GetWinInfoCount(item); ++i) {
                if (!takes_part(i)) continue;
                const WinInfo& win = *result->GetWinInfo(item, i);
                const bool skips = win.oriPos == 0 && skipRepeatWinningSingleLineWithoutPos;
                // A skipped win is still drawn, but without its delay the next step replaces it at
                // once.
                co_await HitSymbolInRepeatWinningLinesForSingle(item, win, ignore, skips, hitAnimationTime,
                                                                0);
                shown = true;
            }
        }
        // This looks at the wins of all machines, so an item without wins of its own keeps going
        // round as long as another item has some.
        if (Has(repeat, WinningLinesRepeatType::AllLines) && IsValidPaylineExceptIgnoreType(ignore)) {
            co_await HitSymbolInRepeatWinningLinesForAll(item, result, ignore, hitAnimationTime, 0);
            shown = true;
        }
        // Without this, a round in which each line is skipped would start over within the same
        // frame for ever, and the game would freeze.
        if (clock.FrameNumber() == began) co_await engine::NextFrame();  // all were lines without a pause
    }
}

void MachineWins::HitSymbolInRepeatWinningLinesForJackpot(int32 item, const WinInfo& win,
                                                          PaylineIgnoreType ignore, int32 hitVisualIndex) {
    HitOne(*machineGroup->GetEnableItem(item), win, ignore, hitVisualIndex, false);
}

// Takes the win by value, so the routine owns its copy across the wait.
Routine MachineWins::HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win, PaylineIgnoreType ignore,
                                                            bool isSkip, float delay, int32 hitVisualIndex) {
    ResetToIdle(*machineGroup->GetEnableItem(item));
    HitOne(*machineGroup->GetEnableItem(item), win, ignore, hitVisualIndex, true);
    if (!isSkip) co_await Seconds(delay);
}

Routine MachineWins::HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                         PaylineIgnoreType ignore, float delay,
                                                         int32 hitVisualIndex) {
    HitAll(*machineGroup->GetEnableItem(item), item, *result, ignore, hitVisualIndex);
    co_await Seconds(delay);
}

}  // namespace slots
