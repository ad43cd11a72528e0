/*
 * Runs auto play: switches it on and off, steps its conditions and tells the player why it
 * stopped. SetAutoSpin applies or clears the settings, runs the timer and schedules the first
 * spin. State changes then step the conditions, and those that complete gather in
 * autoPlayCompleteConditions. CheckCompleteAllConditionsOfAutoPlay empties that list into a single
 * message. The list must therefore survive from the stop until the message routine takes it, and a
 * data snapshot must come before the conditions are cleared.
 */
#include "slots/framework/play/machine_auto_play.h"

#include "slots/framework/base/slot_machine_localization.h"
#include "slots/framework/info/auto_play_data.h"
#include "slots/framework/info/auto_play_info.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/slot_preset.h"

namespace slots {

using engine::Routine;

MachineAutoPlay::MachineAutoPlay() : currentAutoPlayData(std::make_unique<AutoPlayData>()) {}
// Defaulted here and not in the header, because destroying the unique_ptr member needs the
// complete AutoPlayData.
MachineAutoPlay::~MachineAutoPlay() = default;

void MachineAutoPlay::SetupAutoSpin(MachineUISkin uiSkin) {
    Info().AutoPlay().playModeCondition.enabled = useAutoPlayMode;
    Info().AutoPlay().featureCondition.enabled = useAutoPlayFeature;
    useAutoPlayPopupAndNotification = uiSkin == MachineUISkin::A1 || uiSkin == MachineUISkin::A1_Lounge;
    // Each default flag overwrites the values it guards; with the flag off, the values already set
    // stay.
    if (useTurboAutoSpinDefaultSetting) {
        turboAutoSpinInterval = 0.25f;
        turboAutoSpinReelTimeRate = 3;
    }
    if (useFastAutoSpinDefaultSetting) {
        fastAutoSpinInterval = 0.4f;
        fastAutoSpinReelTimeRate = 1.2f;
    }
    if (useTurboAutoSpinWinAnimDurationDefaultSetting) turboAutoSpinWinAnimDuration = 0;
}

void MachineAutoPlay::SetAutoSpin(bool isOn, bool clearAllCompleteConditions) {
    AutoPlayInfo& play = Info().AutoPlay();
    if (isOn) {
        play.ApplyAll();
    } else {
        play.ClearAll(false);
        timeConditionRoutine.Stop();
    }
    if (clearAllCompleteConditions) autoPlayCompleteConditions.clear();
    // Read back from the settings, not copied from isOn: switching on with no condition applied
    // leaves auto spin off.
    autoSpin = play.IsOnWithApply();
    if (autoSpin && play.timeCondition.IsOnWithApply())
        timeConditionRoutine.Restart(*this, UpdateTimeConditionOfAutoPlay());
    ShowAutoPlay();
    DispatchChangeAutoSpin(autoSpin);
    // Drops a start that is still pending, so switching off cancels it and switching on twice
    // within the delay doesn't spin twice.
    CancelCall(std::exchange(autoSpinStart, 0));
    if (autoSpin) autoSpinStart = After(AutoSpinStartDelay, [this] { StartAutoSpin(); });
}

// Elsewhere the next idle turn starts it; a press on the spin button would hurry the reels.
void MachineAutoPlay::StartAutoSpin() {
    // Tested when the delay ends, not when it begins, as the state may have changed meanwhile.
    if (autoSpin && currentState == "IdleState") StartSpin();
}

// An exact match is enough: 100 coins cover a bet of 100, 99 do not.
bool MachineAutoPlay::HasEnoughCoinsForSpin() const { return Info().coins >= Info().CurrentTotalBet(); }

// --- Play modes

void MachineAutoPlay::UpdatePlayMode() {
    const AutoPlayInfo& play = Info().AutoPlay();
    playMode = play.IsOnWithApply() ? play.playModeCondition.GetPlayMode(true) : PlayMode::Normal;
    // playMode keeps the player's choice, while playModeInProgress is what holds right now. In a
    // free spin, Turbo stays in the first and the second becomes Normal.
    playModeInProgress = ConvertPlayModeInFeature(playMode);
    OnPlayModeInProgressChange.Raise(playModeInProgress);
}

// Features are never hurried, but for the respins of tumbling reels.
PlayMode MachineAutoPlay::ConvertPlayModeInFeature(PlayMode mode) const {
    // A respin counts only while there are no tumbling controllers. With one present, Turbo stays
    // Turbo unless a free spin or link respin is also running.
    const bool respins = Info().IsRespin && tumblingReelControllerDic.empty();
    return Info().IsFreespin || Info().IsLinkRespin || respins ? PlayMode::Normal : mode;
}

// --- Conditions: at each check, some step on, and those that are complete stop auto play

bool MachineAutoPlay::NeedToCheckAutoPlayConditinos() const {
    // Stays true after auto spin has gone off while completed conditions still wait for their
    // message.
    return autoSpin || !autoPlayCompleteConditions.empty() || Info().AutoPlay().IsOnWithApply();
}

void MachineAutoPlay::UpdateAndAddCompleteConditionOfAutoPlay(AutoPlayCondition& condition, bool execute,
                                                              bool updateComplete, bool apply) {
    // With apply set, a condition that is off is neither stepped nor listed.
    if (apply && !condition.IsOnWithApply()) return;
    if (execute) condition.Execute();
    if (updateComplete) condition.UpdateComplete();
    auto& complete = autoPlayCompleteConditions;
    // Listed once, by address, however often it is checked. The pointers lead into the settings
    // held by Info(), which must outlive the list.
    if (condition.IsComplete && std::find(complete.begin(), complete.end(), &condition) == complete.end())
        complete.push_back(&condition);
}

Routine MachineAutoPlay::CheckAutoPlayConditionsOnStateStart(std::string state) {
    const std::pair<const char*, AutoPlayFeatureType> features[] = {
        {"FreespinStartState", AutoPlayFeatureType::FreeGame},
        {"LinkRespinStartState", AutoPlayFeatureType::LinkGame},
        {"ChoiceStartState", AutoPlayFeatureType::Choice}};
    // Only paid spins count. Completion isn't updated here but at the end of the result, so with a
    // limit of 10 the tenth spin still plays out before auto play stops.
    if (state == "SpinPreStopState" && Info().isPaid)
        UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().spinCountCondition, true, false, true);
    for (const auto& [name, type] : features)
        if (state == name && IsValidAutoPlayFeatureType(type)) co_await WaitForCheckAutoPlayForFeatureStart();
}

void MachineAutoPlay::UpdateResultConditions() {
    AutoPlayInfo& play = Info().AutoPlay();
    // These two also follow the balance while they are off.
    UpdateAndAddCompleteConditionOfAutoPlay(play.coinUpCondition, true, true, false);
    UpdateAndAddCompleteConditionOfAutoPlay(play.coinDownCondition, true, true, false);
    // These three are only checked for completion, not stepped: the spin count steps in
    // SpinPreStopState and the time in its own routine. Stepping them here would count twice.
    UpdateAndAddCompleteConditionOfAutoPlay(play.multipleWinCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.timeCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.spinCountCondition, false, true, true);
}

void MachineAutoPlay::StopByCompleteConditions(bool coinsOnly) {
    AutoPlayInfo& play = Info().AutoPlay();
    CheckCompleteAutoPlayConditionAndClear(play.coinUpCondition);
    CheckCompleteAutoPlayConditionAndClear(play.coinDownCondition);
    // During a stacked total win just the balance limits may stop auto play; the others stay
    // listed for a later check.
    if (coinsOnly) return;
    CheckCompleteAutoPlayConditionAndClear(play.multipleWinCondition);
    CheckCompleteAutoPlayConditionAndClear(play.timeCondition);
    CheckCompleteAutoPlayConditionAndClear(play.spinCountCondition);
}

void MachineAutoPlay::CheckAutoPlayConditionsOnStateEnd(const std::string& state) {
    if (state != "ResultEndState") return;
    UpdateResultConditions();
    StopByCompleteConditions(Info().IsStackedTotalWin);
    // Started before the SetAutoSpin below, which can empty the list that this routine reads.
    if (!Info().IsStackedTotalWin) Start(CheckCompleteAllConditionsOfAutoPlay());
    if (autoSpin && !Info().AutoPlay().IsOnWithApply()) SetAutoSpin(false);
}

void MachineAutoPlay::CheckAutoPlayConditionsOnSyncCoin() {
    UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().coinUpCondition, true, false, false);
    UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().coinDownCondition, true, false, false);
}

// Keeps the list: all that are complete count for the message.
void MachineAutoPlay::CheckCompleteAutoPlayConditionAndClear(AutoPlayCondition& condition) {
    if (!condition.IsOnWithApply() || !condition.IsComplete) return;
    // Must run before the clearing, or the snapshot would describe settings that are already gone.
    UpdateAutoPlayData();
    condition.Clear(true);
    SetAutoSpin(false, false);
}

// Tells the player why auto play has stopped, and waits until that is read.
Routine MachineAutoPlay::CheckCompleteAllConditionsOfAutoPlay() {
    // Takes the whole list at once, so conditions that complete while the popup is open go into a
    // fresh list and none is reported twice.
    const std::vector<AutoPlayCondition*> complete = std::exchange(autoPlayCompleteConditions, {});
    if (complete.empty()) co_return;
    if (useAutoPlayPopupAndNotification) UpdateAutoPlayData();
    // Cleared even when no popup is shown. The stop text reads AppliedValue() after this, so it
    // depends on Clear(true) keeping that value.
    for (AutoPlayCondition* condition : complete) condition->Clear(true);
    if (useAutoPlayPopupAndNotification) co_await OpenAutoPlayStopPopup(complete);
}

Routine MachineAutoPlay::UpdateTimeConditionOfAutoPlay() {
    TimeCondition& time = Info().AutoPlay().timeCondition;
    do {
        // Waits before the first step: with 60 seconds per value, nothing is counted until a
        // minute has passed. The loop only marks the condition complete; the stop itself comes
        // with the next result or feature check.
        co_await engine::Seconds(time.secondsPerValue);
        UpdateAndAddCompleteConditionOfAutoPlay(time, true, true, true);
    } while (!time.IsTimeUp);
}

// --- Features that stop auto play

bool MachineAutoPlay::IsValidAutoPlayFeatureType(AutoPlayFeatureType type) const {
    // Both values are bit masks. If the setting is 5 (4 + 1), a type of 4 passes and a type of 2
    // gives 0 and fails.
    return useAutoPlayFeature && (int(type) & int(autoPlayFeatureType)) != 0;
}

bool MachineAutoPlay::CompleteFeatureCondition() {
    AutoPlayInfo& play = Info().AutoPlay();
    if (!play.featureCondition.IsOnWithApply()) return false;
    // Checked before the feature, so a spin limit reached by the triggering spin is listed too,
    // and the message then has two reasons.
    UpdateAndAddCompleteConditionOfAutoPlay(play.spinCountCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.featureCondition, true, true, true);
    return true;
}

Routine MachineAutoPlay::WaitForCheckAutoPlayForFeatureStart() {
    if (!CompleteFeatureCondition()) co_return;
    // Holds the calling state until the message has been read. CheckAutoPlayForFeatureStart does
    // the same work without waiting.
    co_await CheckCompleteAllConditionsOfAutoPlay();
    SetAutoSpin(false);
}

void MachineAutoPlay::CheckAutoPlayForFeatureStart() {
    if (!CompleteFeatureCondition()) return;
    Start(CheckCompleteAllConditionsOfAutoPlay());
    SetAutoSpin(false);
}

Routine MachineAutoPlay::WaitForCheckAutoPlayConditionsOnCustomFeature(std::optional<int64> coins,
                                                                       std::optional<int64> winCoins) {
    AutoPlayInfo& play = Info().AutoPlay();
    // The given amounts stand in for the real balance and win during this one check; without them
    // the current figures are used.
    play.coinUpCondition.SetCoinsManually(coins.value_or(Info().coins));
    play.coinDownCondition.SetCoinsManually(coins.value_or(Info().coins));
    play.multipleWinCondition.SetWinCoinsManually(winCoins.value_or(Info().TotalWinCoins));
    UpdateResultConditions();
    StopByCompleteConditions(false);
    // Removed before the wait below, so that checks made while the popup is open use the real
    // figures again.
    play.coinUpCondition.ClearCoinsManually();
    play.coinDownCondition.ClearCoinsManually();
    play.multipleWinCondition.ClearWinCoinsManually();
    if (!Info().IsStackedTotalWin) co_await CheckCompleteAllConditionsOfAutoPlay();
    if (autoSpin && !play.IsOnWithApply()) SetAutoSpin(false);
}

// --- What the player reads of it

void MachineAutoPlay::ShowAutoPlay() {
    const bool tells = autoSpin && useAutoPlayPopupAndNotification && HasEnoughCoinsForSpin();
    // Raised with an empty string as well, so that a listener can take down the earlier text.
    OnAutoPlayText.Raise(tells ? AutoPlayStartText() : std::string());
}

std::string MachineAutoPlay::AutoPlayStartText() const {
    switch (Info().AutoPlay().playModeCondition.GetPlayMode(true)) {
        case PlayMode::Turbo:
            return localization->GetTurboAutoModeStart();
        case PlayMode::Fast:
            return localization->GetFastAutoModeStart();
        default:
            return localization->GetAutoModeStart();
    }
}

engine::Routine MachineAutoPlay::OpenAutoPlayStopPopup(std::vector<AutoPlayCondition*> complete) {
    co_await OpenMessagePopup(localization->GetTitleOfAutoModeStop(), AutoPlayStopText(complete),
                              localization->GetTitleOfAutoModeOkButton(), true);
}

std::string MachineAutoPlay::AutoPlayStopText(const std::vector<AutoPlayCondition*>& complete) const {
    // Several reasons share one general text. The list must not be empty, as front() needs an
    // element; the message routine returns early in that case.
    if (complete.size() > 1) return localization->GetAutoModeStop();
    const AutoPlayInfo& play = Info().AutoPlay();
    const AutoPlayCondition* const why = complete.front();
    const int64 value = why->AppliedValue().originValue;
    // The reason is found by address, which works because the list points at these very members
    // and not at copies.
    if (why == &play.coinUpCondition)
        return localization->GetAutoModeStopBalanceHigher(SlotMachineUtils::CurrencyExchange(value));
    if (why == &play.coinDownCondition)
        return localization->GetAutoModeStopBalanceLower(SlotMachineUtils::CurrencyExchange(value));
    if (why == &play.multipleWinCondition) return localization->GetAutoModeStopMultiple(value);
    if (why == &play.timeCondition) return localization->GetAutoModeStopTime(value);
    if (why == &play.spinCountCondition) return localization->GetAutoModeStopSpin(value);
    return why == &play.featureCondition ? localization->GetAutoModeStopFeature() : std::string();
}

void MachineAutoPlay::UpdateAutoPlayData() {
    AutoPlayData data(Info(), slotPreset ? slotPreset->name : std::string(), playModeInProgress,
                      spinFailures == SpinFailures::ShortOfCoins);
    // Compared before the new data replaces the old. Unchanged data is still stored, but neither
    // logged nor raised, so two calls for one stop needn't notify twice.
    const bool changed = data.IsNewsAfter(*currentAutoPlayData);
    *currentAutoPlayData = std::move(data);
    if (!changed) return;
    engine::LogInfo("{}", currentAutoPlayData->ToString());
    OnAutoPlayDataChange.Raise(*currentAutoPlayData);
}

}  // namespace slots
