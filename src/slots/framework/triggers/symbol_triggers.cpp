/*
 * Performs named operations when a symbol shows a certain visual, or when a run of symbols lands
 * on a reel. The first trigger listens to the symbol above it only while shown, and remembers
 * whether the last visual matched. The second reads the rows of each reel at the end of its
 * slowdown.
 */
#include "slots/framework/triggers/symbol_triggers.h"

#include <algorithm>

#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

void SymbolVisualTrigger::OnShown() {
    symbol = GetObject().GetAbove<Symbol>();
    if (symbol) symbol->onVisualActivationChange.Add(this, &SymbolVisualTrigger::OnVisualActivation);
}

void SymbolVisualTrigger::OnHidden() {
    if (symbol) symbol->onVisualActivationChange.Remove(this, &SymbolVisualTrigger::OnVisualActivation);
}

bool SymbolVisualTrigger::CheckCondition(const Symbol& shown) const {
    const SymbolVisualInfo visual = checkSubstitute ? shown.Resolve(shown.GetVisual()) : shown.GetVisual();
    return visual == SymbolVisualInfo{visualType, visualIndex};
}

// Asks the symbol for its present visual and ignores the type that came with the event.
void SymbolVisualTrigger::OnVisualActivation(Symbol& shown, SymbolVisualType, bool activation) {
    if (!activation) return;
    const bool holds = CheckCondition(shown);
    // The exchange stores the new answer and yields the old one. For Idle, Hit, Hit, Idle with Hit
    // as target: nothing, Trigger, Trigger again, Cancel.
    if (std::exchange(triggered, holds) && !holds) Cancel();
    if (holds) Trigger();
}

void SymbolsAppearedTrigger::OnFirstRun() {
    const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    if (!reelGroup && machine) reelGroup = machine->GetObject().GetBelow<ReelGroup>(true);
    if (reelGroup) reelGroup->OnStateEnd.Add(this, &SymbolsAppearedTrigger::OnStateEnd);
}

void SymbolsAppearedTrigger::OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown) return;
    std::vector<std::string> mainSymbols;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        mainSymbols.push_back(reel.GetMainSymbol(row)->symbolID);
    if (!IsMainSymbolsIncludesTargetSymbols(mainSymbols, SplitIds(targetSymbolChunk))) return;
    onSymbolsAppeared.Raise(reelIndex);
    if (!appeared.empty()) GetObject().Perform(appeared, int64_t(reelIndex));
}

bool SymbolsAppearedTrigger::IsMainSymbolsIncludesTargetSymbols(
    const std::vector<std::string>& mainSymbols, const std::vector<std::string>& targetSymbols) {
    // The ids must be adjacent and in order: 8,8 is found in 5,8,8 but not in 8,5,8. An empty list
    // would be found in any reel, hence the first check.
    return !targetSymbols.empty() &&
           std::search(mainSymbols.begin(), mainSymbols.end(), targetSymbols.begin(), targetSymbols.end()) !=
               mainSymbols.end();
}

}  // namespace slots
