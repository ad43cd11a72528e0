#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "slots/framework/play/machine_wins.h"

namespace slots {

class SignalEffect;
class SpinRecord;
struct BuyFeatureOptions;

enum class GameUIType { All, Top, Machine, Side };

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
// Here stand a machine's life, its spins and its states. What they are played with stands in layers below, a
// file for each, which the README lists: reels, popups, auto play, money and wins.
//
// Only what a machine has reason to replace is virtual. An override that only calls the base isn't written.
class SlotMachine : public MachineWins {
public:
    SlotMachine();
    ~SlotMachine() override;

    // --- Life (set_up.cpp)
    void Initialize(const MachineStart& start);  // a second call does nothing
    void OnDestroyed() override;
    SpinRecord& GetSpinRecord() const { return *spinRecord; }

    // --- What the player and the host do (spin.cpp)
    void StartSpin() override;
    void StartSpin(bool isPaid);
    virtual void StopSpin(const SpinData& spinData);  // the server's result
    virtual void ForceStop();
    virtual void SkipResult();
    bool IsResultSkipPossible() const;
    void Choice(const ChoiceData& choiceData);
    void SetSpecial(const SpecialData& specialData);

    // --- The bar (bar.cpp)
    virtual void SetActiveUI(bool isOn, GameUIType uiType, bool animation);
    virtual void OnStartButtonClicked() { StartSpin(); }
    void OnPaytableButtonClicked() { OnPaytable.Raise(); }

protected:
    // --- Set-up
    virtual std::unique_ptr<SlotMachineInfo> CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                   SlotOrientationType orientation,
                                                                   JackpotWinType jackpotWinType);
    virtual void PostInitialize(const EnterData& enterData);
    virtual void SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                         SlotOrientationType orientation);
    virtual engine::Ref<BottomUI> CreateUI(MachineUiType uiType, MachineUISkin uiSkin,
                                           SlotOrientationType orientation);
    virtual void SetUiContainer(engine::Ref<engine::Object> container);

    // --- The road of a spin (states.cpp)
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
    // The state before ResultEndState, and the one after it: each feature once between two idle turns.
    virtual std::string GetStateBeforeEnd();
    virtual std::string GetStateAfterEnd();
    virtual float GetResultEndDelay();
    virtual void SetMachineGroupForSpin(PlayMode mode);
    void SetReelsForSpin(ReelGroup& group, PlayMode mode) const;
    virtual engine::Routine WaitForSpinSignalEffect();
    engine::Routine WaitForBigwinSignalEffect();
    bool IsFreeFeatureEnabled() const;
    bool IsTumblingSpin() const;

    // --- Features (feature_states.cpp)
    virtual engine::Routine ScatterState();
    virtual std::string GetStateAfterScatter();
    virtual engine::Routine FreespinStartState();
    virtual engine::Routine FreespinEndState();
    virtual engine::Routine ExtraspinState();
    virtual engine::Routine ChoiceStartState();
    virtual engine::Routine ChoiceEndState();
    virtual engine::Routine RespinStartState();
    virtual engine::Routine RespinEndState();
    virtual engine::Routine LinkRespinScatterState();
    virtual engine::Routine LinkRespinStartState();
    virtual engine::Routine LinkRespinEndState();
    engine::Routine MaxWinState();
    virtual void HitScatterSymbols();
    void HitLinkSymbols();
    virtual void BeforeOpeningResult();
    virtual engine::Routine TotalFreespinBigWin();
    // Back to the base game, after the result. A machine may hide it behind a transition.
    virtual engine::Routine LeaveFreespins();
    // Asks the server for an action in the middle of a feature, and waits for the answer. Without one the
    // host leads out.
    engine::Routine AskSpecial(std::string act);
    virtual void DispatchKenoSpecialRequest(const std::vector<int32>& extras) { OnKenoRequest.Raise(extras); }

    engine::Ref<SignalEffect> signalEffect;
    bool isBuyFetureSpin = false;  // the spin that runs was bought
    bool forceAutoSpinWithoutPayOnce = false;

private:
    // --- Set-up, in this order
    void SetupSoundAndText();
    void SetupSignalEffect();
    void SetupBuyFeature(const BuyFeatureOptions* options);
    void PostInitializeLegacy(const EnterData& enterData);  // for an entry without reel strips
    void SetupFSM();
    void DestoryUI();

    // --- The runner of the states
    engine::Routine StartFSM();
    engine::Routine RunState();
    engine::Routine EndState(engine::RoutineHandle state);
    void PreProcessingOnState(const std::string& state);

    void RefuseSpin();  // for lack of coins
    bool HasAllSymbols(const SpinData& spinData) const;
    engine::Routine OpenTotalBigWin();

    std::unique_ptr<SpinRecord> spinRecord;
    MakeMachineUI CreateCustomMachineUI;
    std::optional<int64> boughtFeaturePrice;  // of the spin that runs
    int32 specialAnswers = 0;                 // so far

    EXPOSE(SlotMachine, EnterState, IdleState, BuyFeatureState, PrepareTumblingState, SpinStartState,
           SpinUpdateState, SpinPreStopState, SpinStopState, SpinEndState, ResultStartState, HitState,
           HitNormalState, HitBigwinState, HitJackpotState, ResultEndState, RespinStartState, RespinEndState,
           ScatterState, FreespinStartState, FreespinEndState, ChoiceStartState, ChoiceEndState,
           ExtraspinState, LinkRespinScatterState, LinkRespinStartState, LinkRespinEndState, MaxWinState)
};

}  // namespace slots
