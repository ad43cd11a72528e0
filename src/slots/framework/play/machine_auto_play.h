/*
 * Lets a machine spin on its own, as a layer on top of MachinePopups. The public part is a switch
 * and a play mode; the protected part is called as states start and end, and
 * MachineMoney::SetCoins calls CheckAutoPlayConditionsOnSyncCoin once it has set the balance.
 * Conditions that are met wait in autoPlayCompleteConditions while their message is pending.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "slots/framework/play/machine_popups.h"

namespace slots {

class AutoPlayCondition;

enum class SpinFailures { None, ShortOfCoins };

// Spins that start by themselves: how fast they play, and what ends them.
class MachineAutoPlay : public MachinePopups {
public:
    ~MachineAutoPlay() override;

    bool AutoSpin() const { return autoSpin; }
    void SetAutoSpin(bool isOn, bool clearAllCompleteConditions = true);
    PlayMode CurrentPlayMode() const { return playMode; }
    void SetPlayMode(PlayMode mode) { playMode = mode; }
    // Dereferences the pointer unchecked, so it may be called only once currentAutoPlayData holds
    // an object.
    const AutoPlayData& CurrentAutoPlayData() const { return *currentAutoPlayData; }
    bool HasEnoughCoinsForSpin() const;

protected:
    MachineAutoPlay();

    // --- For machines with features of their own
    engine::Routine WaitForCheckAutoPlayForFeatureStart();
    engine::Routine WaitForCheckAutoPlayConditionsOnCustomFeature(std::optional<int64> coins = {},
                                                                  std::optional<int64> winCoins = {});
    void CheckAutoPlayForFeatureStart();
    bool NeedToCheckAutoPlayConditinos() const;
    bool IsValidAutoPlayFeatureType(AutoPlayFeatureType type) const;
    // The base version raises OnAutoSpin; an override that doesn't call it keeps listeners from
    // hearing of the change.
    virtual void DispatchChangeAutoSpin(bool isOn) { OnAutoSpin.Raise(isOn); }

    // --- For the states
    void SetupAutoSpin(MachineUISkin uiSkin);
    void UpdatePlayMode();  // for the spin that starts
    void UpdateAutoPlayData();
    // Takes the name by value, so that a suspended routine keeps its own copy; the plain method
    // for a state's end can do with a reference.
    engine::Routine CheckAutoPlayConditionsOnStateStart(std::string state);
    void CheckAutoPlayConditionsOnStateEnd(const std::string& state);
    void CheckAutoPlayConditionsOnSyncCoin();

    SpinFailures spinFailures = SpinFailures::None;

private:
    void StartAutoSpin();
    void ShowAutoPlay();
    PlayMode ConvertPlayModeInFeature(PlayMode mode) const;
    void UpdateResultConditions();
    void StopByCompleteConditions(bool coinsOnly);
    bool CompleteFeatureCondition();
    void UpdateAndAddCompleteConditionOfAutoPlay(AutoPlayCondition& condition, bool execute,
                                                 bool updateComplete, bool apply);
    void CheckCompleteAutoPlayConditionAndClear(AutoPlayCondition& condition);
    engine::Routine CheckCompleteAllConditionsOfAutoPlay();
    engine::Routine UpdateTimeConditionOfAutoPlay();
    std::string AutoPlayStartText() const;
    engine::Routine OpenAutoPlayStopPopup(std::vector<AutoPlayCondition*> complete);
    std::string AutoPlayStopText(const std::vector<AutoPlayCondition*>& complete) const;

    bool autoSpin = false;
    PlayMode playMode = PlayMode::Normal;
    std::unique_ptr<AutoPlayData> currentAutoPlayData;
    // Plain pointers that own nothing: a condition has to outlive its entry here.
    std::vector<AutoPlayCondition*> autoPlayCompleteConditions;  // their message is pending
    bool useAutoPlayPopupAndNotification = false;
    engine::CallId autoSpinStart = 0;
    engine::RoutineSlot timeConditionRoutine;
};

}  // namespace slots
