#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "slots/framework/core/machine_events.h"
#include "slots/framework/core/machine_settings.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

class BottomUI;
class ReelGroup;
class SlotMachineInfo;
class SlotMachineLocalization;
struct SlotPreset;
struct WinSoundInfo;

// What every part of a machine leans on: the server's records, the name of the state that runs, pauses and
// waits.
class MachineBase : public MachineSettings, public MachineEvents {
public:
    ~MachineBase() override;

    virtual void StartSpin() = 0;  // the spin button: spins, hurries the reels or skips the result

    SlotMachineInfo& Info() const { return *info; }
    SlotMachineLocalization* Localization() const;
    BottomUI* MachineUI() const;  // the bar

    const std::string& CurrentState() const { return currentState; }
    const std::string& PrevState() const { return prevState; }
    bool IsStateExecuted(const std::string& state) const;  // since the last idle
    bool IsInitialized() const;                            // and out of EnterState
    ReelMode CurrentReelMode() const { return reelMode; }
    engine::Ref<ReelGroup> MainReelGroup() const { return reelGroup; }
    // The sound of the win that is counted; null: it has none.
    const std::shared_ptr<const WinSoundInfo>& CurrentWinSound() const { return winSoundInfo; }
    PlayMode CurrentPlayModeInProgress() const { return playModeInProgress; }  // of the spin that runs

    void Pause() { SetPause(true); }  // pauses nest
    void Resume() { SetPause(false); }
    void ForceResume();
    bool IsPause() const { return pauseCount > 0; }

    void SetForceUiOrientationType(SlotOrientationType type);  // before the machine is initialised
    SlotOrientationType Orientation() const;
    const std::string& Skin() const { return skin; }
    void SetSkin(const std::string& name);
    bool ClosesByItself() const { return holdType != HoldType::On; }  // a popup of a feature

    static constexpr double& exchangeRate = SlotMachineUtils::exchangeRate;

protected:
    MachineBase();

    void NextState(const std::string& state);  // the first call in a state counts
    int32 AddExecutedState(const std::string& state) { return ++executedStates[state]; }
    // Game time, which stands still while the machine is paused. Costs no frame for 0 seconds.
    engine::Routine WaitForSeconds(float seconds, bool ignoreSkipResult);  // else a skip ends it
    // OnSlotMachineAwake, OnSlotMachineStart and OnSlotMachineExit reach every component below that exposes
    // them.
    void BroadcastMessage(std::string_view operation);
    SlotOrientationType PresetOrientation() const;

    std::unique_ptr<SlotMachineInfo> info;
    std::shared_ptr<const SlotPreset> slotPreset;
    engine::Ref<SlotMachineLocalization> localization;
    engine::Ref<BottomUI> machineUI;
    engine::Ref<ReelGroup> reelGroup;  // the main one
    ReelMode reelMode = ReelMode::None;
    std::shared_ptr<const WinSoundInfo> winSoundInfo;  // of the count that runs
    HoldType holdType = HoldType::Off;

    // A state may name its successor while the two are the same.
    std::string currentState = "EnterState", runningState;
    std::string prevState;
    std::map<std::string, int32> executedStates;  // how often since the last idle state
    PlayMode playModeInProgress = PlayMode::Normal;
    bool skipResult = false;  // the player has asked for it
    bool isInitialize = false, pauseStateTransition = false, isSystemPause = false;

private:
    void SetPause(bool isOn);

    std::string skin;
    std::optional<SlotOrientationType> forceUiOrientationType;
    int32 pauseCount = 0;
};

}  // namespace slots
