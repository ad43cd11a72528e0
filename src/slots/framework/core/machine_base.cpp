/*
 * Keeps what the parts of a machine share: the name of its state, nested pauses, the skin and the
 * orientation. A state's successor is accepted only while the state that runs is still the current
 * one. Pauses are counted, and just the steps between 0 and 1 switch the flag that WaitForSeconds
 * watches and the spins of the reel groups below.
 */
#include "slots/framework/core/machine_base.h"

#include "engine/core/world.h"
#include "slots/framework/base/slot_machine_localization.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

using engine::NextFrame;
using engine::Routine;
using engine::Until;

// Defined here, where SlotMachineInfo is a complete type: the header only declares it, and the
// unique_ptr that owns it must be able to delete it.
MachineBase::MachineBase() = default;
MachineBase::~MachineBase() = default;

BottomUI* MachineBase::MachineUI() const { return machineUI.Get(); }

SlotMachineLocalization* MachineBase::Localization() const { return localization.Get(); }

bool MachineBase::IsInitialized() const {
    if (!isInitialize) engine::LogWarning("[SlotMachine] Initialization is required.");
    return isInitialize && currentState != "EnterState";
}

void MachineBase::BroadcastMessage(std::string_view operation) {
    for (const engine::Ref<engine::Component>& component : GetObject().GetAllBelow<engine::Component>(true))
        if (component) engine::RunGuarded(operation, [&] { component->Perform(operation); });
}

void MachineBase::SetSkin(const std::string& name) {
    if (skin == name) return;
    skin = name;
    OnSkinChange.Raise(name);
}

// --- States

void MachineBase::NextState(const std::string& state) {
    // Once another name is set the two differ, so a later call in the same state is dropped.
    if (currentState == runningState) currentState = state;
}

bool MachineBase::IsStateExecuted(const std::string& state) const { return executedStates.contains(state); }

Routine MachineBase::WaitForSeconds(float seconds, bool ignoreSkipResult) {
    const engine::Clock& clock = engine::World::Get().clock;
    for (float passed = 0; passed < seconds && (ignoreSkipResult || !skipResult);) {
        co_await NextFrame();
        // Frames that pass in a pause add nothing: a wait of 1 second that is paused halfway still
        // has its other half to go.
        if (!pauseStateTransition) passed += clock.GameStep();
    }
    // A skip can end the loop during a pause, and the caller must still not go on before the pause
    // is over.
    co_await Until([&] { return !pauseStateTransition; });
}

// --- Pauses

void MachineBase::ForceResume() {
    // Folds nested pauses into one, so that the call below finds a count of 1 and really resumes.
    if (pauseCount > 0) pauseCount = 1;
    SetPause(false);
}

void MachineBase::SetPause(bool isOn) {
    engine::LogInfo("current pauseCount : {}", pauseCount);
    // With a count of 2, a resume only lowers it to 1 and the reels stay paused.
    if (pauseCount == (isOn ? 0 : 1)) {
        engine::LogInfo("Slotmachine pause : {0}", isOn);
        pauseStateTransition = isOn;
        for (const engine::Ref<ReelGroup>& group : GetObject().GetAllBelow<ReelGroup>(true))
            group->SetPauseSpins(isOn);
    }
    // One resume too many stays at 0. A count of -1 would make the next pause miss the test for 0
    // above.
    pauseCount = std::max(0, pauseCount + (isOn ? 1 : -1));
}

// --- Orientation

void MachineBase::SetForceUiOrientationType(SlotOrientationType type) {
    if (isInitialize) return engine::LogWarning("초기화(Initialize) 전에만 설정 가능 함.");
    forceUiOrientationType = type;
}

SlotOrientationType MachineBase::PresetOrientation() const {
    return slotPreset ? slotPreset->orientation : SlotOrientationType::Portrait;
}

SlotOrientationType MachineBase::Orientation() const {
    return forceUiOrientationType.value_or(PresetOrientation());
}

}  // namespace slots
