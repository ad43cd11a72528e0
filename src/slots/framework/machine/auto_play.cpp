/*
 * Turns auto play on and off and keeps it in step with its conditions. These step on at a spin's
 * stop, at coin syncs, at a feature's start and by a timer, and are checked for completion mostly
 * at the end of ResultEndState. A complete one goes into autoPlayCompleteConditions and, if
 * applied, clears itself and calls SetAutoSpin(false, false), which keeps that list.
 * CheckCompleteAllConditionsOfAutoPlay then empties the list and, for the skins that have the
 * popup, tells the player.
 */
#include "slots/framework/info/auto_play_data.h"
#include "slots/framework/info/auto_play_info.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {

using engine::Routine;

// The default-setting switches overwrite the machine's own intervals and rates; with a switch off,
// what the machine has set stays.
void SlotMachine::SetupAutoSpin(MachineUISkin uiSkin) {
    Info().AutoPlay().playModeCondition.enabled = useAutoPlayMode;
    Info().AutoPlay().featureCondition.enabled = useAutoPlayFeature;
    useAutoPlayPopupAndNotification = uiSkin == MachineUISkin::A1 || uiSkin == MachineUISkin::A1_Lounge;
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

// What is asked for isn't taken as the outcome: autoSpin becomes whatever the conditions say after
// they are applied or cleared. So isOn = true with no condition that applies leaves autoSpin
// false.
void SlotMachine::SetAutoSpin(bool isOn, bool clearAllCompleteConditions) {
    AutoPlayInfo& play = Info().AutoPlay();
    if (isOn) {
        play.ApplyAll();
    } else {
        play.ClearAll(false);
        timeConditionRoutine.Stop();
    }
    if (clearAllCompleteConditions) autoPlayCompleteConditions.clear();
    autoSpin = play.IsOnWithApply();
    if (autoSpin && play.timeCondition.IsOnWithApply())
        timeConditionRoutine.Restart(*this, UpdateTimeConditionOfAutoPlay());
    ShowAutoPlay();
    DispatchChangeAutoSpin(autoSpin);
    // The old delayed start is cancelled, whichever way auto play has been turned. Without this,
    // two quick calls would leave two starts pending, or one that outlives a stop.
    CancelCall(std::exchange(autoSpinStart, 0));
    if (autoSpin) autoSpinStart = After(AutoSpinStartDelay, [this] { StartAutoSpin(); });
}

// Elsewhere the next idle turn starts it; a press on the spin button would hurry the reels.
void SlotMachine::StartAutoSpin() {
    if (autoSpin && currentState == "IdleState") StartSpin();
}

// --- Play modes

void SlotMachine::UpdatePlayMode() {
    const AutoPlayInfo& play = Info().AutoPlay();
    // The chosen mode counts only while auto play is applied; otherwise the reels go back to
    // Normal even if the player's choice is still stored.
    playMode = play.IsOnWithApply() ? play.playModeCondition.GetPlayMode(true) : PlayMode::Normal;
    playModeInProgress = ConvertPlayModeInFeature(playMode);
    OnPlayModeInProgressChange.Raise(playModeInProgress);
}

// Features are never hurried, but for the respins of tumbling reels.
PlayMode SlotMachine::ConvertPlayModeInFeature(PlayMode mode) const {
    const bool respins = Info().IsRespin && tumblingReelControllerDic.empty();
    return Info().IsFreespin || Info().IsLinkRespin || respins ? PlayMode::Normal : mode;
}

// --- Conditions: at each check, some step on, and those that are complete stop auto play

bool SlotMachine::NeedToCheckAutoPlayConditinos() const {
    // A filled list alone is reason enough: auto play may already be off while the message about
    // its end is still due.
    return autoSpin || !autoPlayCompleteConditions.empty() || Info().AutoPlay().IsOnWithApply();
}

// The three flags choose the steps: execute moves the condition on, updateComplete asks whether it
// has been reached, and apply skips it unless it is in force. The list holds addresses, so a
// condition found complete at several checks is entered once.
void SlotMachine::UpdateAndAddCompleteConditionOfAutoPlay(AutoPlayCondition& condition, bool execute,
                                                          bool updateComplete, bool apply) {
    if (apply && !condition.IsOnWithApply()) return;
    if (execute) condition.Execute();
    if (updateComplete) condition.UpdateComplete();
    auto& complete = autoPlayCompleteConditions;
    if (condition.IsComplete && std::find(complete.begin(), complete.end(), &condition) == complete.end())
        complete.push_back(&condition);
}

// The name is taken by value because this is a coroutine: a reference could outlive its string
// while a feature's popup is awaited.
Routine SlotMachine::CheckAutoPlayConditionsOnStateStart(std::string state) {
    const std::pair<const char*, AutoPlayFeatureType> features[] = {
        {"FreespinStartState", AutoPlayFeatureType::FreeGame},
        {"LinkRespinStartState", AutoPlayFeatureType::LinkGame},
        {"ChoiceStartState", AutoPlayFeatureType::Choice}};
    // Unpaid spins don't count. The count just steps here; UpdateComplete is called for it later,
    // by UpdateResultConditions or CompleteFeatureCondition.
    if (state == "SpinPreStopState" && Info().isPaid)
        UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().spinCountCondition, true, false, true);
    for (const auto& [name, type] : features)
        if (state == name && IsValidAutoPlayFeatureType(type)) co_await WaitForCheckAutoPlayForFeatureStart();
}

void SlotMachine::UpdateResultConditions() {
    AutoPlayInfo& play = Info().AutoPlay();
    // These two also follow the balance while they are off.
    UpdateAndAddCompleteConditionOfAutoPlay(play.coinUpCondition, true, true, false);
    UpdateAndAddCompleteConditionOfAutoPlay(play.coinDownCondition, true, true, false);
    // These three aren't stepped here: the timer and the spin's stop have already moved two of
    // them, and a second Execute would count the same spin or interval twice.
    UpdateAndAddCompleteConditionOfAutoPlay(play.multipleWinCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.timeCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.spinCountCondition, false, true, true);
}

// Stopping goes condition by condition, as several can be complete at one result. With coinsOnly,
// the win, time and spin count conditions stay on, and a complete one waits in the list for a
// later check.
void SlotMachine::StopByCompleteConditions(bool coinsOnly) {
    AutoPlayInfo& play = Info().AutoPlay();
    CheckCompleteAutoPlayConditionAndClear(play.coinUpCondition);
    CheckCompleteAutoPlayConditionAndClear(play.coinDownCondition);
    if (coinsOnly) return;
    CheckCompleteAutoPlayConditionAndClear(play.multipleWinCondition);
    CheckCompleteAutoPlayConditionAndClear(play.timeCondition);
    CheckCompleteAutoPlayConditionAndClear(play.spinCountCondition);
}

void SlotMachine::CheckAutoPlayConditionsOnStateEnd(const std::string& state) {
    if (state != "ResultEndState") return;
    UpdateResultConditions();
    StopByCompleteConditions(Info().IsStackedTotalWin);
    // Started and not awaited, as this method isn't a routine. While wins are being stacked the
    // message is put off, and the list keeps its entries.
    if (!Info().IsStackedTotalWin) Start(CheckCompleteAllConditionsOfAutoPlay());
    if (autoSpin && !Info().AutoPlay().IsOnWithApply()) SetAutoSpin(false);
}

// Passes a changed balance to the coin conditions without asking whether they are complete; that
// is left to the next result, so a sync alone doesn't stop auto play.
void SlotMachine::CheckAutoPlayConditionsOnSyncCoin() {
    UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().coinUpCondition, true, false, false);
    UpdateAndAddCompleteConditionOfAutoPlay(Info().AutoPlay().coinDownCondition, true, false, false);
}

// Keeps the list: all that are complete count for the message.
void SlotMachine::CheckCompleteAutoPlayConditionAndClear(AutoPlayCondition& condition) {
    if (!condition.IsOnWithApply() || !condition.IsComplete) return;
    // Must come before Clear, so that the status is taken while the condition still holds its
    // state.
    UpdateAutoPlayData();
    condition.Clear(true);
    SetAutoSpin(false, false);
}

// Tells the player why auto play has stopped, and waits until that is read.
Routine SlotMachine::CheckCompleteAllConditionsOfAutoPlay() {
    // The whole list is taken out first. A second call while the popup is open then finds it empty
    // and opens nothing.
    const std::vector<AutoPlayCondition*> complete = std::exchange(autoPlayCompleteConditions, {});
    if (complete.empty()) co_return;
    if (useAutoPlayPopupAndNotification) UpdateAutoPlayData();
    for (AutoPlayCondition* condition : complete) condition->Clear(true);
    if (useAutoPlayPopupAndNotification) co_await OpenAutoPlayStopPopup(complete);
}

// --- Features that stop auto play

bool SlotMachine::IsValidAutoPlayFeatureType(AutoPlayFeatureType type) const {
    // autoPlayFeatureType is a set of bits. If it were 5, a type of value 1 or 4 would pass and
    // one of value 2 wouldn't.
    return useAutoPlayFeature && (int(type) & int(autoPlayFeatureType)) != 0;
}

// True means that the feature condition was in force, not that it is complete. The spin count is
// checked first, so if both are complete and new to the list, it stands ahead of the feature in
// the message.
bool SlotMachine::CompleteFeatureCondition() {
    AutoPlayInfo& play = Info().AutoPlay();
    if (!play.featureCondition.IsOnWithApply()) return false;
    UpdateAndAddCompleteConditionOfAutoPlay(play.spinCountCondition, false, true, true);
    UpdateAndAddCompleteConditionOfAutoPlay(play.featureCondition, true, true, true);
    return true;
}

// Holds the feature's start until the message is done, and turns auto play off after that.
// CheckAutoPlayForFeatureStart is for callers that can't wait: it starts the message and turns
// auto play off at once.
Routine SlotMachine::WaitForCheckAutoPlayForFeatureStart() {
    if (!CompleteFeatureCondition()) co_return;
    co_await CheckCompleteAllConditionsOfAutoPlay();
    SetAutoSpin(false);
}

void SlotMachine::CheckAutoPlayForFeatureStart() {
    if (!CompleteFeatureCondition()) return;
    Start(CheckCompleteAllConditionsOfAutoPlay());
    SetAutoSpin(false);
}

// Checks the conditions in the midst of a feature, with amounts given by the caller or, without
// them, those of Info. The manual amounts must stay set through both the update and the stop, and
// be cleared afterwards, or later checks would go on using them.
Routine SlotMachine::WaitForCheckAutoPlayConditionsOnCustomFeature(std::optional<int64> coins,
                                                                   std::optional<int64> winCoins) {
    AutoPlayInfo& play = Info().AutoPlay();
    play.coinUpCondition.SetCoinsManually(coins.value_or(Info().coins));
    play.coinDownCondition.SetCoinsManually(coins.value_or(Info().coins));
    play.multipleWinCondition.SetWinCoinsManually(winCoins.value_or(Info().TotalWinCoins));
    UpdateResultConditions();
    StopByCompleteConditions(false);
    play.coinUpCondition.ClearCoinsManually();
    play.coinDownCondition.ClearCoinsManually();
    play.multipleWinCondition.ClearWinCoinsManually();
    if (!Info().IsStackedTotalWin) co_await CheckCompleteAllConditionsOfAutoPlay();
    if (autoSpin && !play.IsOnWithApply()) SetAutoSpin(false);
}

// Waits before it counts, so the first step comes after one full interval. Reaching the limit just
// puts the condition in the list; the stop follows at a later check, so a spin under way can
// finish.
Routine SlotMachine::UpdateTimeConditionOfAutoPlay() {
    TimeCondition& time = Info().AutoPlay().timeCondition;
    do {
        co_await engine::Seconds(time.secondsPerValue);
        UpdateAndAddCompleteConditionOfAutoPlay(time, true, true, true);
    } while (!time.IsTimeUp);
}

// --- The status

void SlotMachine::UpdateAutoPlayData() {
    AutoPlayData data(Info(), slotPreset ? slotPreset->name : std::string(), playModeInProgress,
                      spinFailures == SpinFailures::ShortOfCoins);
    // Compared before the move below overwrites the old status. The new one is stored even when it
    // isn't news; just the log and the event are skipped.
    const bool changed = data.IsNewsAfter(*currentAutoPlayData);
    *currentAutoPlayData = std::move(data);
    if (!changed) return;
    engine::LogInfo("{}", currentAutoPlayData->ToString());
    OnAutoPlayDataChange.Raise(*currentAutoPlayData);
}

}  // namespace slots
