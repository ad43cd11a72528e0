#pragma once

#include "engine/ui/widget.h"
#include "slots/framework/core/machine_events.h"

// What happens to a machine, told to its layout. Each event is an attribute that names an operation:
//
//     <SlotMachineStateMatchTrigger targetState="HitJackpotState" onMatched="ShowFireworks"/>
namespace slots {

class MachineWins;

// Raises the machine's events once more, by the same names: <SlotMachineEventTrigger
// OnStateChange="SetText"/>. An operation gets the event's first value.
class SlotMachineEventTrigger : public engine::Widget {
public:
    void RegisterEvent();
    void UnregisterEvent();

    void OnCreated() override;
    void OnDestroyed() override { UnregisterEvent(); }

    engine::Ref<MachineWins> slotMachine;  // else the one at its object or below
    MachineEvents events;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    template <class Visit>
    static void ForEachRelay(const Visit& visit);

    std::vector<std::function<void()>> subscribed;  // each ends one
    EXPOSE(SlotMachineEventTrigger, slotMachine)
};

// Follows the states of the machine that it lies in.
class MachineStateTrigger : public engine::Widget {
public:
    void OnFirstRun() override;
    virtual void OnStageChange(const std::string& state) = 0;
    EXPOSE(MachineStateTrigger)
};

class SlotMachineStateMatchTrigger : public MachineStateTrigger {
public:
    void OnStageChange(const std::string& state) override;

    engine::Event<> onMatched;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    std::string targetState;
    EXPOSE(SlotMachineStateMatchTrigger, targetState)
};

class JackpotTrigger : public MachineStateTrigger {
public:
    void OnStageChange(const std::string& state) override;

    engine::Event<> onJackpotBegin, onJackpotEnd;  // the end comes with the state after the jackpot

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    bool isJackpot = false;
    EXPOSE(JackpotTrigger)
};

class WinCoinsTrigger : public engine::Widget {
public:
    void OnFirstRun() override;

    engine::Event<float> onWinCoinsOccured;  // how long the win counts, in seconds

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    void OnWinCoins(int64 coins, float duration, WinGrade grade, bool coinInit);
    void OnJackpotWinCoins(int64 coins, float duration);

    bool enableNone = true, enableNormal = true, enableMini = false;
    bool enableBig = true;  // and all that is greater
    bool enableJackpot = true;
    EXPOSE(WinCoinsTrigger, enableNone, enableNormal, enableMini, enableBig, enableJackpot)
};

// Turns a switch of the layout into the name of a mood: "regular" or "free".
class BgmChangingTrigger : public engine::Widget {
public:
    void OnRegular(bool value) { Change(value, "regular"); }
    void OnFree(bool value) { Change(value, "free"); }

    engine::Event<const std::string&> onBgmChanging;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    void Change(bool value, const char* mood) {
        if (value) onBgmChanging.Raise(mood);
    }
    EXPOSE(BgmChangingTrigger, OnRegular, OnFree)
};

}  // namespace slots
