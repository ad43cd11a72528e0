#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "slots/framework/machine/machine_events.h"
#include "slots/framework/machine/machine_item.h"
#include "slots/framework/machine/machine_settings.h"
#include "slots/framework/machine/records.h"

namespace slots {

class AutoPlayCondition;
class BottomUI;
class BuyFeatureUI;
class SignalEffect;
class SlotMachineLocalization;
class SlotNotificationView;
class SpinRecord;
class SpinResult;
class TumblingReelController;
class WinSoundPlayer;
struct BuyFeatureOptions;
struct SlotPreset;
struct WinInfo;
struct WinSoundInfo;

ENUM(MaxbetType, int, Coin, Index)
ENUM(MachineUISkin, int, Default = 0, Lumbra = 10, A1 = 20, A1_Lounge = 21)
enum class GameUIType { All, Top, Machine, Side };
enum class SpinFailures { None, ShortOfCoins };

// Builds another bar than the common one.
using MakeMachineUI = std::function<engine::Ref<BottomUI>(MachineUiType, MachineUISkin, SlotOrientationType)>;

// What the host gives to a machine that it has just built.
struct MachineStart {
    EnterData enterData;
    BetData betData;
    MachineUISkin machineUiSkin = MachineUISkin::Default;
    engine::Ref<engine::Object> machineUiContainer;
    HoldType holdFeature = HoldType::Off;
    MaxbetType maxbetType = MaxbetType::Coin;
    std::string skin;
    double exchangeRate = 1;
    std::shared_ptr<const SlotPreset> slotPreset;                // null: upright, without a paytable
    std::shared_ptr<const BuyFeatureOptions> buyFeatureOptions;  // may be null
    MakeMachineUI CreateCustomMachineUI;                         // may be empty
};

// The root of every slot machine. It never talks to a server: it asks by events, and is handed the server's
// records.
//
// A machine is a subclass with a layout. It runs from state to state; a state is an exposed routine, known by
// its name. Each ends with NextState(name), and the first call in a state counts:
//
//     class SlotMachine1085 : public SlotMachine {
//         engine::Routine ResultEndState() override;   // replaces a state
//         engine::Routine PickGameState();             // adds one
//         EXPOSE(SlotMachine1085, PickGameState)
//     };
//
// Only what a machine has reason to replace is virtual. An override that only calls the base isn't written.
class SlotMachine : public engine::Component, public MachineEvents, public MachineSettings {
public:
    SlotMachine();
    ~SlotMachine() override;

    // --- Life (set_up.cpp)
    void Initialize(const MachineStart& start);                // a second call does nothing
    void SetForceUiOrientationType(SlotOrientationType type);  // before that only
    bool IsInitialized() const;                                // and out of EnterState
    void OnDestroyed() override;

    void Pause() { SetPause(true); }  // pauses nest
    void Resume() { SetPause(false); }
    void ForceResume();
    bool IsPause() const { return pauseCount > 0; }
    // Holds the machine between two states, and the popups that close by themselves.
    static void SetSystemPause(bool isPause);

    // --- What the player and the host do (spin.cpp)
    virtual void StartSpin();  // the spin button: spins, hurries the reels or skips the result
    void StartSpin(bool isPaid);
    virtual void StopSpin(const SpinData& spinData);  // the server's result
    virtual void ForceStop();
    virtual void SkipResult();
    bool IsResultSkipPossible() const;
    void Choice(const ChoiceData& choiceData);
    void SetChoiceIndex(int32 index);
    void SetSpecial(const SpecialData& specialData);

    // --- Money and bets (money.cpp)
    // The host has asked for another bet. Until SetBet brings it, spins and purchases wait: they would be
    // paid with the new one.
    void ExpectBet() { isBetExpected = true; }
    bool IsBetExpected() const { return isBetExpected; }
    void SetBet(const BetData& betData);
    void SetCoins(int64 coins);  // in IdleState and EnterState only
    int64 GetCurrentTotalBet() const;
    std::optional<int64> GetCurrentAverageBet() const;
    int64 GetNextTotalBet() const;
    int64 GetPrevTotalBet() const;
    bool IsFirstTotalBet() const;
    bool IsLastTotalBet() const;
    int64 GetMaxTotalBet() const;
    int64 GetMaxTotalBetForIndex() const;
    int64 GetMaxTotalBetForCoins() const;
    bool IsMaxTotalBet() const { return GetCurrentTotalBet() >= GetMaxTotalBet(); }
    void SetAverageBet(std::optional<int64> averageBet);
    void ClearAverageBet() { SetAverageBet({}); }
    int64 GetJackpotCoinsCount() const;
    int64 GetJackpotCoins(int32 index) const;
    bool HasEnoughCoinsForSpin() const;

    // --- Bar, paytable and bought features (show/bar.cpp)
    BottomUI* MachineUI() const;
    virtual void SetActiveUI(bool isOn, GameUIType uiType, bool animation);
    virtual void OnStartButtonClicked() { StartSpin(); }
    void OnTotalBetButtonClicked(int64 totalBet);  // asks the host for it, in IdleState only
    void OnPaytableButtonClicked() { OnPaytable.Raise(); }
    void OpenPaytable(PaytableType type);
    bool ContainsPaytable(PaytableType type) const;
    bool ContainsPaytableAny() const;

    // --- Auto play (auto_play.cpp)
    bool AutoSpin() const { return autoSpin; }
    void SetAutoSpin(bool isOn, bool clearAllCompleteConditions = true);
    PlayMode CurrentPlayMode() const { return playMode; }
    PlayMode CurrentPlayModeInProgress() const { return playModeInProgress; }  // of the spin that runs
    void SetPlayMode(PlayMode mode) { playMode = mode; }
    const AutoPlayData& CurrentAutoPlayData() const { return *currentAutoPlayData; }

    // --- What it is made of
    SlotMachineInfo& Info() const { return *info; }
    SpinRecord& GetSpinRecord() const { return *spinRecord; }
    MachineItemGroup& MachineGroup() const { return *machineGroup; }
    MachineItem& MainMachine() const { return machineGroup->MainItem(); }
    engine::Ref<ReelGroup> MainReelGroup() const { return reelGroup; }
    SlotMachineLocalization* Localization() const;
    ReelMode CurrentReelMode() const { return reelMode; }
    const std::string& CurrentState() const { return currentState; }
    const std::string& PrevState() const { return prevState; }
    bool IsStateExecuted(const std::string& state) const;  // since the last idle
    const std::string& Skin() const { return skin; }
    void SetSkin(const std::string& name);
    bool FastSpin() const { return fastSpin; }
    void SetFastSpin(bool isOn);
    bool IsForceStop() const { return isForceStop; }
    bool IsTumblingReelGroupActive() const;  // the main reels tumble
    engine::Ref<TumblingReelController> GetTumblingReelGroups(const ReelGroup& group) const;
    const std::shared_ptr<const WinSoundInfo>& CurrentWinSound() const { return winSoundInfo; }
    SlotOrientationType Orientation() const;
    bool ClosesByItself() const { return holdType != HoldType::On; }  // a popup of a feature
    // The machine's own layout of a common popup, which has its number behind the name: GrandJackpot1052.
    // Else the common one. An upright machine takes its portrait twin, if there is one.
    std::string GetPopupNameForOrientation(const std::string& landscapePopupName) const;

    inline static double exchangeRate = 0;  // of coins, for what players read

protected:
    // --- Set-up
    virtual std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                   SlotOrientationType orientation,
                                                                   JackpotWinType jackpotWinType);
    virtual void PostInitialize(const EnterData& enterData);
    virtual void ReelStripJumpToStartIndex(const EnterData& enterData);
    virtual void SetupPopups();
    virtual void RemovePopups();
    virtual void SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                         SlotOrientationType orientation);
    virtual engine::Ref<BottomUI> CreateUI(MachineUiType uiType, MachineUISkin uiSkin,
                                           SlotOrientationType orientation);
    virtual void SetUiContainer(engine::Ref<engine::Object> container);
    virtual void OnBuyFeaturePurchased(const std::string& /*buyFeatureType*/) {}
    // OnSlotMachineAwake, OnSlotMachineStart and OnSlotMachineExit reach every component below that exposes
    // them.
    void BroadcastMessage(std::string_view operation);

    // --- States (states.cpp, feature_states.cpp, show/hits.cpp)
    void NextState(const std::string& state);
    int32 AddExecutedState(const std::string& state) { return ++executedStates[state]; }
    virtual engine::Routine EnterState();
    virtual engine::Routine IdleState();
    virtual engine::Routine BuyFeatureState();
    virtual engine::Routine PrepareTumblingState();
    virtual engine::Routine SpinStartState();
    virtual engine::Routine SpinUpdateState();
    virtual engine::Routine SpinPreStopState();
    virtual engine::Routine SpinStopState();
    virtual engine::Routine SpinEndState();
    virtual engine::Routine ResultStartState();
    virtual engine::Routine HitState();
    virtual engine::Routine HitNormalState();
    virtual engine::Routine HitBigwinState();
    virtual engine::Routine HitJackpotState();
    virtual engine::Routine ResultEndState();
    virtual engine::Routine RespinStartState();
    virtual engine::Routine RespinEndState();
    virtual engine::Routine ScatterState();
    virtual engine::Routine FreespinStartState();
    virtual engine::Routine FreespinEndState();
    virtual engine::Routine ChoiceStartState();
    virtual engine::Routine ChoiceEndState();
    virtual engine::Routine ExtraspinState();
    virtual engine::Routine LinkRespinScatterState();
    virtual engine::Routine LinkRespinStartState();
    virtual engine::Routine LinkRespinEndState();
    engine::Routine MaxWinState();

    // The state before ResultEndState, and the one after it: each feature once between two idle turns.
    virtual std::string GetStateBeforeEnd();
    virtual std::string GetStateAfterEnd();
    virtual float GetResultEndDelay();
    // Game time, which stands still while the machine is paused. Costs no frame for 0 seconds.
    engine::Routine WaitForSeconds(float seconds, bool ignoreSkipResult);  // else a skip ends it
    engine::Routine ReadyToResultSkip(float delay);
    virtual engine::Routine WaitForSpinSignalEffect();
    engine::Routine WaitForBigwinSignalEffect();
    // Until no visible symbol of the main reels plays that animation any more.
    engine::Routine WaitForEndOfSymbolsSkeletonAnimation(std::string animationName, int32 track,
                                                         std::optional<int32> reelColumn = {});
    // Asks the server for an action in the middle of a feature, and waits for the answer. Without one the
    // host leads out.
    engine::Routine AskSpecial(std::string act);
    bool IsFreeFeatureEnabled() const;
    bool IsTumblingSpin() const;
    bool IsSkipSymbolHitOnTumblingReel() const;

    // --- Reels and symbols (reels.cpp)
    virtual engine::Routine ChangeReels();
    virtual void UpdateEnableReelGroupList();
    void TryChangeReelStrip(BaseReel& reel);
    virtual void SetMachineGroupForSpin(PlayMode mode);
    void CreateReelStopInfo();
    void SetReelMode(ReelMode mode);
    static ReelMode CalculateReelMode(bool isFreeSpin, bool isLinkRespin, bool isRespin);
    virtual void OnReelModeChanged(ReelMode /*mode*/) {}
    void UpdateVariableSymbols(ReelGroup& group);
    virtual void SaveSymbols(bool includeStickySymbol);
    virtual void LoadSymbols();
    void RestoreReelsBeforeFreeGames();
    // Which reels of an awake machine item spin; an empty list is all of them.
    void SetSpinReelIndexAt(int32 item, std::vector<int32> reels) {
        spinReelIndexList[size_t(item)] = std::move(reels);
    }
    void SetSpinReelIndex(std::vector<int32> reels) { SetSpinReelIndexAt(0, std::move(reels)); }
    void ResetSpinReelIndexAll();
    virtual void ShowDimPanel();
    virtual void HideDimPanel();

    // --- Wins (show/hits.cpp, winning_lines.cpp)
    virtual engine::Routine HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins,
                                      bool dispatchWinCoins, bool hitSymbols);
    virtual engine::Routine HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins,
                                      bool dispatchWinCoins, bool hitSymbols);
    virtual engine::Routine HitJackpot(int32 jackpotGrade, int64 winCoins, int64 totalWinCoins,
                                       bool dispatchWinCoins, bool hitSymbols);
    // What a feature has won: a normal win or a big one, by its size.
    engine::Routine HitByGrade(int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins, bool hitSymbols);
    // Into the bar, and silently: after a popup, which had the sound.
    engine::Routine CountWin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool isJackpot = false);
    // The rows that a machine item's wins hit, for each reel, and each once.
    std::vector<std::vector<int32>> HitPositions(int32 item) const;
    virtual bool IsWinPopupSkip() const { return playModeInProgress == PlayMode::Turbo; }
    virtual bool IsJackpot(const SpinResult& result, int32 highestGrade) const;
    static bool IsBigWin(WinGrade grade) { return grade > WinGrade::Mini; }
    bool IsBigWin(int64 winCoins) const;
    virtual engine::Routine HitSymbols(float delayTime);
    virtual void HitScatterSymbols();
    void HitLinkSymbols();
    virtual engine::Routine TotalFreespinBigWin();
    // Back to the base game, after the result. A machine may hide it behind a transition.
    virtual engine::Routine LeaveFreespins();
    virtual void BeforeOpeningResult();

    // --- Winning lines repeat until the next spin. `item` counts the awake machine items. The result is the
    // machine's own, and lives as long as it.
    virtual bool ValidRepeatWinningLines();
    void StartRepeatWinningLines(const SpinResult& result, WinningLinesRepeatType repeat,
                                 PaylineIgnoreType ignore);
    virtual void StopRepeatWinningLines(bool resetAllSymbolsVisual);
    bool IsRepeatWinningLinesOn() const { return !repeatWinningLinesRoutineList.empty(); }
    virtual engine::Routine RepeatWinningLines(int32 item, const SpinResult* result,
                                               WinningLinesRepeatType repeat, PaylineIgnoreType ignore);
    void HitSymbolInRepeatWinningLinesForJackpot(int32 item, const WinInfo& win, PaylineIgnoreType ignore,
                                                 int32 hitVisualIndex);
    virtual engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win,
                                                                   PaylineIgnoreType ignore, bool isSkip,
                                                                   float delay, int32 hitVisualIndex);
    virtual engine::Routine HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                                PaylineIgnoreType ignore, float delay,
                                                                int32 hitVisualIndex);
    virtual engine::Routine HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                                 int32 hitVisualIndex);
    bool IsValidPaylineExceptIgnoreType(PaylineIgnoreType ignore) const;
    // Whether wins of that feature take part.
    static bool ExistFeatureInPaylineIgnoreType(int32 feature, PaylineIgnoreType ignore);

    // --- Popups: each opens one and waits until it has closed (show/popups.cpp). Without a name they take
    // the common one for this orientation.
    virtual engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name = {},
                                             float alpha = 0.5f);
    virtual engine::Routine OpenFreespinPopup(std::string name = {}, std::optional<int32> freeSpinCount = {});
    virtual engine::Routine OpenResultWinPopup(std::string name = {}, float alpha = 0.5f);
    virtual engine::Routine OpenResultLosePopup(std::string name = {});
    virtual engine::Routine OpenExtraSpinPopup(std::string name = {});
    engine::Routine OpenChoicePopup(std::string name = {});
    engine::Routine OpenBigWinPopup(WinGrade grade, int64 winCoins);
    engine::Routine OpenMaxWinPopup();
    std::function<void()> ShareCallback();  // empty: the popup offers no sharing
    engine::Routine OpenMessagePopup(std::string title, std::string message, std::string button,
                                     bool pauseSystem);

    // --- Money
    bool PayCoins(int64 cost);
    void EarnCoins(int64 coins);
    void EarnPearls(int64 pearls) { OnEarnPearls.Raise(pearls); }
    void EarnTickets(int64 tickets) { OnEarnTickets.Raise(tickets); }
    // What the balance and win differ from the server's record by; empty if they agree.
    std::string CheckEarnCoinValidity(int64 earnCoin) const;
    void UpdateLineBetSummary();

    // --- Events that a machine may change. All others are raised directly.
    virtual void DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot = false,
                                  bool ignorePlayMode = false);
    virtual void DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode = false);
    // The first when a result comes, the other at all other times.
    virtual void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots);
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots, bool isReset);
    virtual void UpdateJackpotCoins();
    virtual void DispatchChangeReelMode(ReelMode mode) { OnChangeReelMode.Raise(mode); }
    virtual void DispatchChangeAutoSpin(bool isOn) { OnAutoSpin.Raise(isOn); }
    virtual void DispatchKenoSpecialRequest(const std::vector<int32>& extras) { OnKenoRequest.Raise(extras); }
    virtual void DispatchReelStripChanged() { OnReelStripChanged.Raise(); }
    void DispatchError(const std::string& title, const std::string& message, bool debugOnly);

    // --- Auto play, for machines with features of their own
    engine::Routine WaitForCheckAutoPlayForFeatureStart();
    engine::Routine WaitForCheckAutoPlayConditionsOnCustomFeature(std::optional<int64> coins = {},
                                                                  std::optional<int64> winCoins = {});
    void CheckAutoPlayForFeatureStart();
    bool NeedToCheckAutoPlayConditinos() const;
    bool IsValidAutoPlayFeatureType(AutoPlayFeatureType type) const;
    void UpdateAutoPlayData();

    // --- State that machines read and change
    engine::Ref<ReelGroup> reelGroup;  // the main one
    std::vector<engine::Ref<MachineItem>> machineItems;
    engine::Ref<SignalEffect> signalEffect;
    engine::Ref<WinSoundPlayer> winSoundPlayer;
    std::shared_ptr<const WinSoundInfo> winSoundInfo;  // of the count that runs
    std::shared_ptr<const SlotPreset> slotPreset;
    HoldType holdType = HoldType::Off;
    bool skipResult = false;       // the player has asked for it
    bool validSkipResult = false;  // and may
    bool isBuyFetureSpin = false;  // the spin that runs was bought
    bool forceAutoSpinWithoutPayOnce = false;
    bool isForceAutoSpinWithoutPay = false;
    SpinFailures spinFailures = SpinFailures::None;
    std::vector<engine::Ref<ReelGroup>> enableReelGroupList;
    std::vector<std::vector<int32>> spinReelIndexList;  // for each awake item

private:
    // --- Set-up, in this order
    void SetupSoundAndText();
    void SetupMachineItems();
    ReelMode ModeOnEnter() const;
    void SetupSignalEffect();
    void SetupTumblingReelGroups();
    void SetupSlotNotificationView();
    void SetupBuyFeature(std::shared_ptr<const BuyFeatureOptions> options);
    void PostInitializeLegacy(const EnterData& enterData);  // for an entry without reel strips
    void SetupFSM();
    void DestoryUI();
    void SetPause(bool isOn);
    SlotOrientationType PresetOrientation() const;

    // --- The runner of the states
    engine::Routine StartFSM();
    engine::Routine RunState();
    engine::Routine EndState(engine::RoutineHandle state);
    void PreProcessingOnState(const std::string& state);

    void RefuseSpin();  // for lack of coins
    bool HasAllSymbols(const SpinData& spinData) const;
    void SetIsForceStop(bool isOn);
    void ShowBalance();
    void ShowAutoPlay();
    bool IsManualPlay() const;
    float ChooseWinSound(WinGrade grade, int64 winCoins);
    std::shared_ptr<const WinSoundInfo> FindWinSound(int64 winCoins) const;  // null: the machine has none
    float WinSoundDuration() const;
    void StopMusic(float fadeOut);
    engine::Routine HitWhileCounting(float winDuration);
    engine::Routine OpenTotalBigWin();
    void HitAll(MachineItem& item, int32 index, const SpinResult& result, PaylineIgnoreType ignore,
                int32 hitVisualIndex);
    void HitOne(MachineItem& item, const WinInfo& win, PaylineIgnoreType ignore, int32 hitVisualIndex,
                bool clearLines);
    void ResetWinCoins() { DispatchWinCoins(0, 0, WinGrade::None); }
    void ResetReelsLook();
    void ResetToIdle(MachineItem& item);

    // --- Auto play
    void SetupAutoSpin(MachineUISkin uiSkin);
    void StartAutoSpin();
    std::string AutoPlayStartText() const;
    engine::Routine OpenAutoPlayStopPopup(std::vector<AutoPlayCondition*> complete);
    std::string AutoPlayStopText(const std::vector<AutoPlayCondition*>& complete) const;
    void UpdateResultConditions();
    void StopByCompleteConditions(bool coinsOnly);
    bool CompleteFeatureCondition();
    void UpdatePlayMode();
    PlayMode ConvertPlayModeInFeature(PlayMode mode) const;
    engine::Routine CheckAutoPlayConditionsOnStateStart(std::string state);
    void CheckAutoPlayConditionsOnStateEnd(const std::string& state);
    void CheckAutoPlayConditionsOnSyncCoin();
    void UpdateAndAddCompleteConditionOfAutoPlay(AutoPlayCondition& condition, bool execute,
                                                 bool updateComplete, bool apply);
    void CheckCompleteAutoPlayConditionAndClear(AutoPlayCondition& condition);
    engine::Routine CheckCompleteAllConditionsOfAutoPlay();
    engine::Routine UpdateTimeConditionOfAutoPlay();

    std::unique_ptr<SlotMachineInfo> info;
    std::unique_ptr<SpinRecord> spinRecord;
    std::unique_ptr<MachineItemGroup> machineGroup;
    std::unique_ptr<AutoPlayData> currentAutoPlayData;
    std::map<const ReelGroup*, engine::Ref<TumblingReelController>> tumblingReelControllerDic;
    engine::Ref<BottomUI> machineUI;
    engine::Ref<SlotMachineLocalization> localization;
    engine::Ref<SlotNotificationView> slotNotificationView;
    std::vector<engine::Ref<BuyFeatureUI>> buyFeatureUIList;
    MakeMachineUI CreateCustomMachineUI;

    std::string currentState = "EnterState", prevState, runningState;
    std::map<std::string, int32> executedStates;  // how often since the last idle state
    ReelMode reelMode = ReelMode::None;
    PlayMode playMode = PlayMode::Normal, playModeInProgress = PlayMode::Normal;
    MaxbetType maxbetType = MaxbetType::Coin;
    std::optional<SlotOrientationType> forceUiOrientationType;
    std::string skin, summaryFormat;
    std::optional<int64> boughtFeaturePrice;  // of the spin that runs
    int32 pauseCount = 0;
    int32 specialAnswers = 0;  // so far
    bool isInitialize = false, pauseStateTransition = false, isSystemPause = false;
    bool autoSpin = false, fastSpin = false, isForceStop = false;
    bool isBetExpected = false;
    std::optional<bool> spinAfterBet;  // paid or not: it was asked for while the bet changed

    std::vector<AutoPlayCondition*> autoPlayCompleteConditions;  // their message is pending
    bool useAutoPlayPopupAndNotification = false;
    engine::CallId autoSpinStart = 0;
    engine::RoutineSlot timeConditionRoutine, hitSymbolsRoutine;
    std::vector<engine::RoutineHandle> repeatWinningLinesRoutineList;

    EXPOSE(SlotMachine, updateSummary, summary, summaryLetterCase, useLineFormatSummary, summaryLines,
           showFreespinCounting, defaultReelTimeRate, forceSpinStopReelTimeRate, updateNextReelType,
           changeSymbolsByTotalbet, reelChangeDelay, machineItemsStopType, removeSymboDelayTime,
           FreeSpinInterval, saveSymbolsBeforeFreespins, saveSymbolsWithValues, saveSymbolsWithReels,
           muteBgmWhenFreeSpinPopupOpens, muteBgmWhenExtraPopupOpens, freespinResultDelay,
           showTotalFreeSpinBigwin, freespinResultBigwinDelay, respinResultDelayForAllSpins,
           enableScatterOnRow, scatterRowIndex, ignoreSpinSignalEffectOnBuyFeature, resetJackpotCoins,
           enabledJackpotGrade, jackpotType, jackpotWinType, repeatWinningLines,
           skipRepeatWinningSingleLineWithoutPos, ignoreStickySymbolsLineWin, paylineIgnoreType,
           includeFeatureToLineWin, keepVisualTypesWhenHit, hitDelayTime, bigwinDelayTime, bigwinHitDelayTime,
           jackpotDelayTime, jackpotHitDelayTime, hitAnimationTime, hitAnimationTimeInAuto,
           scatterHitDelayTime, scatterHitAnimationTime, linkHitDelayTime, linkHitAnimationTime,
           maxwinDelayTime, winCoinDuration, useShare, useVibrate,
           useTurboAutoSpinWinAnimDurationDefaultSetting, turboAutoSpinWinAnimDuration, AutoSpinStartDelay,
           AutoSpinInterval, useAutoPlayMode, useFastAutoSpinDefaultSetting, fastAutoSpinInterval,
           fastAutoSpinReelTimeRate, useTurboAutoSpinDefaultSetting, turboAutoSpinInterval,
           turboAutoSpinReelTimeRate, useAutoPlayFeature, autoPlayFeatureType, EnterState, IdleState,
           BuyFeatureState, PrepareTumblingState, SpinStartState, SpinUpdateState, SpinPreStopState,
           SpinStopState, SpinEndState, ResultStartState, HitState, HitNormalState, HitBigwinState,
           HitJackpotState, ResultEndState, RespinStartState, RespinEndState, ScatterState,
           FreespinStartState, FreespinEndState, ChoiceStartState, ChoiceEndState, ExtraspinState,
           LinkRespinScatterState, LinkRespinStartState, LinkRespinEndState, MaxWinState)
};

}  // namespace slots
