/*
 * Turns events of the reels and the machine's mode into named operations, symbol visuals and
 * short-lived effects. The triggers subscribe once, to the reel group set in the layout or else
 * the one found in the machine, and filter each event by state, reel or mode before they act. The
 * visual changer listens to a symbol trigger instead, and the spawner waits to be called,
 * borrowing copies from a pool and giving them back.
 */
#include "slots/framework/triggers/reel_triggers.h"

#include "engine/core/world.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

using engine::Ref;

// --- States

void ReelStateTrigger::OnFirstRun() {
    if (!reelGroup) reelGroup = FindInMachine<ReelGroup>(*this);
    if (!reelGroup) return;
    auto& event = targetTiming == ReelStateTiming::Start ? reelGroup->OnStateStart : reelGroup->OnStateEnd;
    // The reel's index is ignored, so this fires once for each reel that passes through the state.
    event.Add(this, [this](int32, ReelState state, BaseReel&) {
        if (state != targetReelState) return;
        onReelStateChanged.Raise();
        if (!trigger.empty()) GetObject().Perform(trigger);
    });
}

void ReelStateConditionTrigger::OnFirstRun() {
    if (!reelGroup) reelGroup = FindInMachine<ReelGroup>(*this);
    if (reelGroup) reelGroup->OnStateEnd.Add(this, &ReelStateConditionTrigger::OnStateEnd);
    if (const Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>()) {
        // The event tells only of later changes, so the present mode is read first. Without a
        // machine it stays None, and only conditions for every mode can fit.
        currentReelMode = machine->CurrentReelMode();
        machine->OnChangeReelMode.Add(this, [this](ReelMode mode) { currentReelMode = mode; });
    }
}

void ReelStateConditionTrigger::OnStateEnd(int32 reelIndex, ReelState state, BaseReel&) {
    if (!isActivated || state != targetReelState) return;
    // Raised for any reel in the target state, whether or not a condition fits.
    OnReelStateMatched.Raise(reelIndex);
    // All fitting conditions run, in their order. Modes must be equal: with "2 Free Gallop", reel
    // 2 performs Gallop in Free but not in RespinOnFree.
    for (const ReelCondition& condition : conditions)
        if (condition.reelIndex == reelIndex &&
            (condition.reelMode == ReelMode::None || condition.reelMode == currentReelMode))
            GetObject().Perform(condition.OnFit);
}

// --- Modes

void ReelModeMatchTrigger::OnCreated() {
    const Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    if (!machine) return;
    // Called by hand once, so that the layout suits the mode the machine is already in.
    OnChangeReelModeHandler(machine->CurrentReelMode());
    machine->OnChangeReelMode.Add(this, &ReelModeMatchTrigger::OnChangeReelModeHandler);
}

ReelMode ReelModeMatchTrigger::GetValidReelMode(ReelMode mode) const {
    if (mode == ReelMode::RespinOnFree && !freeRespinEnable) return ReelMode::Free;
    if (mode == ReelMode::RespinOnRegular && !regularRespinEnable) return ReelMode::Regular;
    return mode;
}

void ReelModeMatchTrigger::OnChangeReelModeHandler(ReelMode mode) {
    const ReelMode valid = GetValidReelMode(mode);
    // Compares the modes after the mapping: from Free to RespinOnFree without freeRespinEnable
    // both are Free, and no operation runs.
    if (std::exchange(currentReelMode, valid) == valid) return;
    const std::pair<ReelMode, const IdList*> all[] = {{ReelMode::Regular, &regular},
                                                      {ReelMode::Free, &free},
                                                      {ReelMode::RespinOnRegular, &respinRegular},
                                                      {ReelMode::RespinOnFree, &respinFree},
                                                      {ReelMode::LinkRespin, &link}};
    // Every mode but the new one is told that it is off, also those that were not on, so the
    // operations for an end must bear being repeated. The order is that of the table: from Free to
    // Regular, the beginning of regular runs before the end of free.
    for (const auto& [own, operations] : all) {
        const bool isOn = own == valid;
        if (operations->size() == 1) GetObject().Perform(operations->front(), isOn);
        // The first operation is for the beginning, the second for the end; further ones are
        // ignored.
        if (operations->size() > 1) GetObject().Perform((*operations)[isOn ? 0 : 1]);
    }
}

// --- Symbols

void ReelSymbolVisualChanger::OnCreated() {
    if (!reelGroup) reelGroup = FindInMachine<ReelGroup>(*this);
    if (!symbolTrigger) symbolTrigger = GetObject().Get<ReelEffectSymbolTrigger>();
    if (!symbolTrigger || !reelGroup) return;
    if (symbolTriggerType == TriggerType::Appeared)
        symbolTrigger->onSymbolAppeared.Add(this,
                                            [this](const ReelEffect::TriggeredInfo& info) { Execute(info); });
    else
        symbolTrigger->onSymbolCanceled.Add(this,
                                            [this](const std::vector<ReelEffect::TriggeredInfo>& infos) {
                                                for (const ReelEffect::TriggeredInfo& info : infos)
                                                    Execute(info);
                                            });
}

void ReelSymbolVisualChanger::Execute(const ReelEffect::TriggeredInfo& info) {
    const Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    const ReelMode mode = machine ? machine->CurrentReelMode() : ReelMode::Regular;
    const bool isFree = mode == ReelMode::Free || mode == ReelMode::RespinOnFree;
    const bool isRegular = mode == ReelMode::Regular || mode == ReelMode::RespinOnRegular;
    // A mode that is neither free nor regular, such as LinkRespin, passes only with All. Without a
    // machine the mode counts as Regular.
    if ((reelModeTarget == ReelModeTarget::Free && !isFree) ||
        (reelModeTarget == ReelModeTarget::Regular && !isRegular))
        return;
    const Ref<BaseReel> reel = reelGroup->GetReel(info.symbolInfo.column);
    const int32 row = info.symbolInfo.row;
    if (info.symbolInfo.id != targetSymbolID || !reel || row < 0 || row >= reel->mainSymbolsLength) return;
    const Ref<Symbol> symbol = reel->GetMainSymbol(row);
    // The event's id was checked above, but another symbol may lie in that row by now; it is
    // changed only if its own id is accepted too.
    if (!symbol || (symbol->symbolID != targetSymbolID && !additionalTargetIDs.Contains(symbol->symbolID)))
        return;
    symbol->SetVisual(symbolVisualType, symbolVisualTypeIndex);
    for (const int32 index : addVisualIndices)
        if (index != symbolVisualTypeIndex) symbol->SetVisual(symbolVisualType, index);
    OnExecuteEvent.Raise(info);
}

// --- Effects on reels

void ReelPrefabSpawner::OnFilled() {
    // The prefab serves as a pattern and stays switched off; ShowAndHide switches on its copies.
    if (prefab) prefab->SetActive(false);
}

void ReelPrefabSpawner::SpawnReelEffect(int32 reelIndex) {
    if (!reelGroup) reelGroup = FindInMachine<ReelGroup>(*this);
    if (const Ref<BaseReel> reel = reelGroup ? reelGroup->GetReel(reelIndex) : nullptr)
        SpawnReelEffect(*reel);
}

void ReelPrefabSpawner::SpawnReelEffect(BaseReel& reel) {
    // The place is worked out once, here, and not again while the copy is shown.
    if (prefab) Start(ShowAndHide(reel.GetObject().WorldPosition() + offsetPosition));
}

engine::Routine ReelPrefabSpawner::ShowAndHide(engine::Vec2 place) {
    const Ref<engine::Object> copy = engine::World::Get().pools.Take(*prefab, GetObject());
    shown.push_back(copy);
    copy->SetWorldPosition(place);
    copy->SetActive(true);
    co_await engine::Seconds(duration);
    // Taken off the list before it goes back, so that OnHidden cannot return the same copy again.
    std::erase(shown, copy);
    engine::World::Get().pools.Return(*copy);
}

void ReelPrefabSpawner::OnHidden() {
    // Copies still out go back without waiting for their duration. The list is emptied first, so
    // IsPlaying is already false meanwhile.
    for (const Ref<engine::Object>& copy : std::exchange(shown, {}))
        if (copy) engine::World::Get().pools.Return(*copy);
}

}  // namespace slots
