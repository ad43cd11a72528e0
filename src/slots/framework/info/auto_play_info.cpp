/*
 * Keeps for each auto play condition two values: the one being edited in the settings and the one
 * applied to the running play. Edit fills the first, Apply copies it to the second, Execute
 * advances or refreshes it, and UpdateComplete checks whether the goal is reached. Clear ends the
 * cycle, with or without a return to the defaults. AutoPlayInfo owns the conditions and runs such
 * steps over them through one list of pointers.
 */
#include "slots/framework/info/auto_play_info.h"

#include <algorithm>

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

AutoPlayCondition::AutoPlayCondition(const SlotMachineInfo& machine, int64 min, int64 max, int64 defaultValue)
    : DefaultValue(defaultValue), info(machine), minValue(min), maxValue(max) {}

void AutoPlayCondition::SetLimit(int64& limit, int64 value, const engine::Event<int64>& changed) {
    // An unchanged limit raises no event, so limits can be set again at each step.
    if (limit == value) return;
    limit = value;
    changed.Raise(value);
}

int64 AutoPlayCondition::ClampValue(int64 value) const {
    // The minimum is applied last and wins if it should lie above the maximum.
    return std::max(minValue, std::min(value, maxValue));
}

void AutoPlayCondition::Clear(bool resetValues, bool withoutNotify) {
    // The applied value always goes off. Without resetValues the edited one keeps its switch and
    // number, so that the same settings can be applied again.
    appliedValue.isActive = appliedValue.isOn = IsComplete = editValue.isActive = false;
    if (resetValues) {
        editValue.isOn = false;
        appliedValue.value = editValue.value = DefaultValue;
    }
    if (!withoutNotify) onClear.Raise(resetValues, appliedValue, editValue);
}

void AutoPlayCondition::Edit(bool isOn, int64 value, bool withoutNotify) {
    editValue = {true, isOn, ClampValue(value)};
    // Puts the applied value on hold, not off: isOn stays, and CancelEdit can bring it back.
    appliedValue.isActive = false;
    if (!withoutNotify) onEdit.Raise(editValue);
}

void AutoPlayCondition::CancelEdit(bool withoutNotify) {
    if (!editValue.isActive) return;
    editValue.isActive = false;
    // The settings show what is running again. If nothing was applied, the edited switch and
    // number stay as they are.
    if (appliedValue.isOn) {
        appliedValue.isActive = true;
        MirrorAppliedValue();
    }
    if (!withoutNotify) onEditCancel.Raise(appliedValue, editValue);
}

void AutoPlayCondition::Apply(bool withoutNotify) {
    // The number goes in twice: the first is counted down, the second remembers the start. After
    // one of 50 spins they are 49 and 50.
    appliedValue = {true, editValue.isOn, editValue.value, editValue.value};
    IsComplete = editValue.isActive = false;
    if (!withoutNotify) onApply.Raise(appliedValue);
}

// For conditions with nothing to count; others override it.
void AutoPlayCondition::Execute(bool withoutNotify) { NotifyUpdate(withoutNotify); }

void AutoPlayCondition::UpdateComplete(bool withoutNotify) {
    if (!CheckComplete()) return;
    IsComplete = enabled;
    if (!withoutNotify) onComplete.Raise(appliedValue, editValue);
}

void AutoPlayCondition::MirrorAppliedValue() {
    // While an edit is open the applied value isn't active, so a countdown doesn't overwrite what
    // the player is choosing.
    if (appliedValue.isActive) editValue = {true, appliedValue.isOn, appliedValue.value};
}

void AutoPlayCondition::NotifyUpdate(bool withoutNotify) {
    if (!withoutNotify) onUpdate.Raise(appliedValue, editValue);
}

// --- Spins

void SpinCountCondition::Edit(bool isOn, int64 value, bool withoutNotify) {
    // Endless spins go around the clamp of the base, and INFINITY_SPINS_MAX is stored whatever the
    // limits are.
    if (!CheckInfinitySpins(value)) return AutoPlayCondition::Edit(isOn, value, withoutNotify);
    editValue.isOn = isOn;
    editValue.value = INFINITY_SPINS_MAX;
    if (!withoutNotify) onEdit.Raise(editValue);
}

void SpinCountCondition::Execute(bool withoutNotify) {
    // Endless spins aren't counted down. The test is for isOn, so others count on even while an
    // edit is open.
    if (!appliedValue.isOn || IsInfinitySpins()) return;
    appliedValue.value--;
    MirrorAppliedValue();
    NotifyUpdate(withoutNotify);
}

// --- Balance

CoinCondition::CoinCondition(const SlotMachineInfo& machine, ComparisonType type)
    : AutoPlayCondition(machine, 0, 0, 0), comparisonType(type) {
    // The zeros given to the base are only placeholders, as the limits depend on the balance.
    UpdateMinMaxValue();
}

// Zero is a valid balance here; only a negative number means that none was set by hand.
int64 CoinCondition::GetCoins() const { return coinsOfManually >= 0 ? coinsOfManually : info.coins; }

int64 CoinCondition::GetAutoValue(int64 min, int64 max) const {
    const int64 step = comparisonType == ComparisonType::Above ? VARIATION_VALUE : -VARIATION_VALUE;
    // Proposes a goal one VARIATION_VALUE above or below the balance, held within the limits.
    return std::max(min, std::min(SlotMachineUtils::Add(GetCoins(), step), max));
}

void CoinCondition::UpdateMinMaxValue() {
    // The goal next to the balance becomes the near limit: the minimum for Above, the maximum for
    // Below. The far limit stays constant.
    const int64 value = GetAutoValue(MIN_VALUE, MAX_VALUE);
    const bool above = comparisonType == ComparisonType::Above;
    SetMaxValue(above ? MAX_VALUE : value);
    SetMinValue(above ? value : MIN_VALUE);
}

void CoinCondition::Clear(bool resetValues, bool withoutNotify) {
    // Read first, because the Clear of the base switches the applied value off.
    const bool keepsValue = !resetValues && appliedValue.isOn;
    AutoPlayCondition::Clear(resetValues);
    if (!keepsValue) {
        // The limits have to be renewed before the proposal, which is clamped to them.
        UpdateMinMaxValue();
        appliedValue.value = editValue.value = GetAutoValue(MinValue(), MaxValue());
    }
    if (!withoutNotify) onClear.Raise(resetValues, appliedValue, editValue);
}

void CoinCondition::CancelEdit(bool withoutNotify) {
    if (!editValue.isActive) return;
    AutoPlayCondition::CancelEdit();
    // With neither value on there is no choice to preserve, so the proposal follows the present
    // balance.
    if (!appliedValue.isOn && !editValue.isOn) {
        UpdateMinMaxValue();
        editValue.value = GetAutoValue(MinValue(), MaxValue());
    }
    if (!withoutNotify) onEditCancel.Raise(appliedValue, editValue);
}

void CoinCondition::Execute(bool withoutNotify) {
    UpdateMinMaxValue();
    // An applied goal stays fixed; only the limits move with the balance.
    if (appliedValue.isOn) return;
    const int64 coins = GetCoins();
    const bool isAhead =
        comparisonType == ComparisonType::Below ? coins >= editValue.value : coins <= editValue.value;
    // A goal that is switched on is kept as long as the balance hasn't passed it. With Above, a
    // goal of 1000 and a balance of 1200, it is switched off and proposed anew.
    if (editValue.isOn && isAhead) return;
    editValue.isOn = false;  // the balance has passed it already
    editValue.value = GetAutoValue(MinValue(), MaxValue());
    NotifyUpdate(withoutNotify);
}

bool CoinCondition::CheckComplete() const {
    if (!IsOnWithApply() || info.IsStackedTotalWin) return false;
    const int64 coins = GetCoins();
    // Reaching the goal exactly is enough.
    return comparisonType == ComparisonType::Below ? coins <= appliedValue.value
                                                   : coins >= appliedValue.value;
}

// --- Win, time, play mode, feature

bool MultipleWinCondition::CheckComplete() const {
    if (!IsOnWithApply() || info.IsStackedTotalWin) return false;
    const int64 win = winCoinsOfManually >= 0 ? winCoinsOfManually : info.TotalWinCoins;
    // The value is a multiple of the total bet: 10 at a bet of 500 needs a win of 5000.
    return win >= SlotMachineUtils::Multiply(appliedValue.value, info.CurrentTotalBet());
}

void TimeCondition::Clear(bool resetValues, bool withoutNotify) {
    // Otherwise Execute would return at once in the next run and count nothing.
    IsTimeUp = false;
    AutoPlayCondition::Clear(resetValues, withoutNotify);
}

void TimeCondition::Execute(bool withoutNotify) {
    if (!appliedValue.isOn || IsTimeUp) return;
    // Decided before the value is lowered, and the value doesn't fall below 1: from 2, the first
    // call leaves 1 and the second sets IsTimeUp. So a value of n takes n calls.
    IsTimeUp = appliedValue.value <= 1;
    appliedValue.value = std::max<int64>(appliedValue.value - 1, 1);
    MirrorAppliedValue();
    NotifyUpdate(withoutNotify);
}

PlayMode PlayModeCondition::ConvertValueToPlayMode(int64 value) {
    // Numbers other than 1 and 2 mean Normal, the counterpart of the 0 below.
    return value == 1 ? PlayMode::Fast : value == 2 ? PlayMode::Turbo : PlayMode::Normal;
}

int64 PlayModeCondition::ConvertPlayModeToValue(PlayMode playMode) {
    return playMode == PlayMode::Fast ? 1 : playMode == PlayMode::Turbo ? 2 : 0;
}

void PlayModeCondition::SetEnabled(bool& enabledMode, bool value, PlayMode mode) {
    if (enabledMode == value) return;
    enabledMode = value;
    onChangePlayModeEnabled.Raise(mode, value);
}

void PlayModeCondition::Edit(bool /*isOn*/, int64 value, bool withoutNotify) {
    const PlayMode mode = ConvertValueToPlayMode(value);
    const bool isOff =
        (mode == PlayMode::Turbo && !enableTurboMode) || (mode == PlayMode::Fast && !enableFastMode);
    // Passed on as off whatever the caller says, since a mode is a choice and not a goal. A mode
    // that isn't enabled leaves the former value in place.
    AutoPlayCondition::Edit(false, isOff ? editValue.value : value, withoutNotify);
}

void FeatureCondition::Execute(bool withoutNotify) {
    if (!IsOnWithApply()) return;
    // Only the running value drops to the minimum. It isn't mirrored, so the settings keep their
    // number.
    appliedValue.value = MinValue();
    NotifyUpdate(withoutNotify);
}

// --- All

AutoPlayInfo::AutoPlayInfo(const SlotMachineInfo& info)
    : spinCountCondition(info),
      coinUpCondition(info, CoinCondition::ComparisonType::Above),
      coinDownCondition(info, CoinCondition::ComparisonType::Below),
      multipleWinCondition(info),
      timeCondition(info),
      playModeCondition(info),
      featureCondition(info),
      conditions{&spinCountCondition, &coinUpCondition,   &coinDownCondition, &multipleWinCondition,
                 &timeCondition,      &playModeCondition, &featureCondition} {
    // Gives the conditions their starting values; the coin goals take theirs from the balance.
    ClearAll(true);
}

void AutoPlayInfo::ApplyAll() {
    for (AutoPlayCondition* condition : conditions) {
        // A condition that runs but was switched off in the settings is included too, since Apply
        // is what turns it off. The play mode is never on and has to be named.
        const bool isOn = condition->AppliedValue().isOn || condition->EditValue().isOn;
        if (isOn || condition == &playModeCondition) condition->Apply();
    }
}

void AutoPlayInfo::ClearAll(bool resetValues) {
    for (AutoPlayCondition* condition : conditions) condition->Clear(resetValues);
}

void AutoPlayInfo::ClearAllCompleteConditions(bool resetValues) {
    // Conditions that aren't complete run on untouched.
    for (AutoPlayCondition* condition : conditions)
        if (condition->IsComplete) condition->Clear(resetValues);
}

bool AutoPlayInfo::IsOnWithApply() const {
    return std::any_of(conditions.begin(), conditions.end(), [](auto* c) { return c->IsOnWithApply(); });
}

bool AutoPlayInfo::IsOnWithoutApply() const {
    return std::any_of(conditions.begin(), conditions.end(), [](auto* c) { return c->IsOnWithoutApply(); });
}

bool AutoPlayInfo::IsComplete() const {
    // A single complete condition is enough.
    return std::any_of(conditions.begin(), conditions.end(), [](auto* c) { return c->IsComplete; });
}

}  // namespace slots
