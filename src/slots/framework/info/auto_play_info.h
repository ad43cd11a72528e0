#pragma once

#include <vector>

#include "engine/core/event.h"
#include "net/packets/core/types.h"
#include "slots/framework/base/types.h"

namespace slots {

class SlotMachineInfo;

struct AppliedConditionValue {
    bool isActive = false;  // this value counts, not the edited one
    bool isOn = false;
    int64 value = 0;        // some conditions count it down
    int64 originValue = 0;  // when it was applied
};

struct EditConditionValue {
    bool isActive = false;
    bool isOn = false;
    int64 value = 0;
};

// What ends auto play. It has a value that the settings edit, and the one that was applied when auto play
// started:
//
//     condition.Edit(true, 50);   then CancelEdit(), or Apply()
//     condition.Execute();        the machine counts, and asks
//     condition.UpdateComplete();
class AutoPlayCondition {
public:
    AutoPlayCondition(const SlotMachineInfo& info, int64 min, int64 max, int64 defaultValue);
    AutoPlayCondition(const AutoPlayCondition&) = delete;
    virtual ~AutoPlayCondition() = default;

    virtual void Clear(bool resetValues, bool withoutNotify = false);
    void Edit(int64 value) { Edit(editValue.isOn, value); }
    void EditIsOn(bool isOn) { Edit(isOn, editValue.value); }
    virtual void Edit(bool isOn, int64 value, bool withoutNotify = false);  // within the limits
    virtual void CancelEdit(bool withoutNotify = false);
    void Apply(bool withoutNotify = false);
    virtual void Execute(bool withoutNotify = false);  // one step of counting
    virtual bool CheckComplete() const = 0;
    void UpdateComplete(bool withoutNotify = false);  // never takes IsComplete back

    bool IsOnWithApply() const { return appliedValue.isOn && enabled; }
    bool IsOnWithoutApply() const { return editValue.isOn && !appliedValue.isOn; }
    const AppliedConditionValue& AppliedValue() const { return appliedValue; }
    const EditConditionValue& EditValue() const { return editValue; }
    int64 MinValue() const { return minValue; }
    int64 MaxValue() const { return maxValue; }
    void SetMinValue(int64 value) { SetLimit(minValue, value, onMinValueChange); }
    void SetMaxValue(int64 value) { SetLimit(maxValue, value, onMaxValueChange); }
    int64 ClampValue(int64 value) const;

    int64 DefaultValue;
    bool IsComplete = false;
    bool enabled = true;  // a machine may do without it

    engine::Event<bool, const AppliedConditionValue&, const EditConditionValue&> onClear;  // with the values
    engine::Event<const EditConditionValue&> onEdit;
    engine::Event<const AppliedConditionValue&> onApply;
    engine::Event<const AppliedConditionValue&, const EditConditionValue&> onEditCancel, onUpdate, onComplete;
    engine::Event<int64> onMinValueChange, onMaxValueChange;

protected:
    void MirrorAppliedValue();  // into the edited one, unless the player is editing
    void NotifyUpdate(bool withoutNotify);

    const SlotMachineInfo& info;
    AppliedConditionValue appliedValue;
    EditConditionValue editValue;

private:
    static void SetLimit(int64& limit, int64 value, const engine::Event<int64>& changed);

    int64 minValue, maxValue;
};

// Spins left; the highest value is endless.
class SpinCountCondition : public AutoPlayCondition {
public:
    static constexpr int64 INFINITY_SPINS_MIN = -1, INFINITY_SPINS_MAX = 10000;

    explicit SpinCountCondition(const SlotMachineInfo& info)
        : AutoPlayCondition(info, 1, INFINITY_SPINS_MAX, 1) {}
    static bool CheckInfinitySpins(int64 value) {
        return value >= INFINITY_SPINS_MAX || value <= INFINITY_SPINS_MIN;
    }
    bool IsInfinitySpins() const { return CheckInfinitySpins(appliedValue.value); }
    using AutoPlayCondition::Edit;
    void Edit(bool isOn, int64 value, bool withoutNotify = false) override;
    void Execute(bool withoutNotify = false) override;
    bool CheckComplete() const override { return appliedValue.isOn && appliedValue.value == 0; }
};

// A balance above or below the present one. While it is off, its value stays a step away from the balance.
class CoinCondition : public AutoPlayCondition {
public:
    enum class ComparisonType { Below, Above };
    static constexpr int64 MIN_VALUE = 0, MAX_VALUE = 900000000000000000, VARIATION_VALUE = 100;

    CoinCondition(const SlotMachineInfo& info, ComparisonType type);
    // Another balance than the machine's, as long as that lags behind.
    void SetCoinsManually(int64 coins) { coinsOfManually = coins; }
    void ClearCoinsManually() { coinsOfManually = -1; }
    int64 GetCoins() const;
    void UpdateMinMaxValue();

    void Clear(bool resetValues, bool withoutNotify = false) override;  // tells onClear twice
    void CancelEdit(bool withoutNotify = false) override;               // tells onEditCancel twice
    void Execute(bool withoutNotify = false) override;
    bool CheckComplete() const override;

private:
    int64 GetAutoValue(int64 min, int64 max) const;

    const ComparisonType comparisonType;
    int64 coinsOfManually = -1;
};

// A win, in total bets.
class MultipleWinCondition : public AutoPlayCondition {
public:
    explicit MultipleWinCondition(const SlotMachineInfo& info) : AutoPlayCondition(info, 50, 1000, 50) {}
    void SetWinCoinsManually(int64 coins) { winCoinsOfManually = coins; }
    void ClearWinCoinsManually() { winCoinsOfManually = -1; }
    bool CheckComplete() const override;

private:
    int64 winCoinsOfManually = -1;
};

// Hours left. The machine counts one down after each secondsPerValue.
class TimeCondition : public AutoPlayCondition {
public:
    explicit TimeCondition(const SlotMachineInfo& info) : AutoPlayCondition(info, 1, 48, 1) {}
    void Clear(bool resetValues, bool withoutNotify = false) override;
    void Execute(bool withoutNotify = false) override;
    bool CheckComplete() const override { return appliedValue.isOn && IsTimeUp; }

    float secondsPerValue = 3600;
    bool IsTimeUp = false;  // the value stays at 1
};

// 0 normal, 1 fast, 2 turbo. It ends nothing, and is never on: auto play always applies it.
class PlayModeCondition : public AutoPlayCondition {
public:
    explicit PlayModeCondition(const SlotMachineInfo& info) : AutoPlayCondition(info, 0, 2, 0) {}
    static PlayMode ConvertValueToPlayMode(int64 value);
    static int64 ConvertPlayModeToValue(PlayMode playMode);
    PlayMode GetPlayMode(bool applied) const {
        return ConvertValueToPlayMode(applied ? appliedValue.value : editValue.value);
    }
    bool EnableFastMode() const { return enableFastMode; }
    bool EnableTurboMode() const { return enableTurboMode; }
    void SetEnableFastMode(bool value) { SetEnabled(enableFastMode, value, PlayMode::Fast); }
    void SetEnableTurboMode(bool value) { SetEnabled(enableTurboMode, value, PlayMode::Turbo); }

    using AutoPlayCondition::Edit;
    void Edit(bool isOn, int64 value, bool withoutNotify = false) override;
    bool CheckComplete() const override { return false; }

    engine::Event<PlayMode, bool> onChangePlayModeEnabled;

private:
    void SetEnabled(bool& enabledMode, bool value, PlayMode mode);

    bool enableFastMode = true, enableTurboMode = true;
};

// A feature starts: the machine asks only then.
class FeatureCondition : public AutoPlayCondition {
public:
    explicit FeatureCondition(const SlotMachineInfo& info) : AutoPlayCondition(info, 0, 0, 0) {}
    void Execute(bool withoutNotify = false) override;
    bool CheckComplete() const override { return IsOnWithApply() && appliedValue.value <= MinValue(); }
};

// The auto play of one machine.
class AutoPlayInfo {
public:
    explicit AutoPlayInfo(const SlotMachineInfo& info);

    void ApplyAll();  // what is on, and always the play mode
    void ClearAll(bool resetValues);
    void ClearAllCompleteConditions(bool resetValues);
    bool IsOnWithApply() const;  // auto play runs
    bool IsOnWithoutApply() const;
    bool IsComplete() const;

    SpinCountCondition spinCountCondition;
    CoinCondition coinUpCondition, coinDownCondition;
    MultipleWinCondition multipleWinCondition;
    TimeCondition timeCondition;
    PlayModeCondition playModeCondition;
    FeatureCondition featureCondition;
    const std::vector<AutoPlayCondition*> conditions;  // all, in this order
};

}  // namespace slots
