/*
 * Passes what happens in a machine on to handlers that a layout binds by event name.
 * SlotMachineEventTrigger repeats the machine's events through its own set, so handlers bind to
 * the trigger and not to the machine. The smaller triggers listen to the machine above them and
 * raise events of their own when a state or a grade of win fits. BindEvent tells by its result
 * whether a name could be bound.
 */
#include "slots/framework/triggers/machine_triggers.h"

#include "slots/framework/play/machine_wins.h"

namespace slots {

// --- SlotMachineEventTrigger

template <class Visit>
void SlotMachineEventTrigger::ForEachRelay(const Visit& visit) {
    // The one table of relayed events, used both to subscribe and to bind by name. An event
    // missing here is neither passed on nor found by BindEvent. The visitor has to be generic, as
    // the events differ in their arguments.
    visit("OnSkinChange", &MachineEvents::OnSkinChange);
    visit("OnStateChange", &MachineEvents::OnStateChange);
    visit("OnPayCoins", &MachineEvents::OnPayCoins);
    visit("OnEarnCoins", &MachineEvents::OnEarnCoins);
    visit("OnWinCoins", &MachineEvents::OnWinCoins);
    visit("OnTotalWinCoins", &MachineEvents::OnTotalWinCoins);
    visit("OnMoreCoins", &MachineEvents::OnMoreCoins);
    visit("OnChangeJackpotCoins", &MachineEvents::OnChangeJackpotCoins);
    visit("OnChangeReelMode", &MachineEvents::OnChangeReelMode);
    visit("OnChangeFreespins", &MachineEvents::OnChangeFreespins);
    visit("OnChoice", &MachineEvents::OnChoice);
    visit("OnAutoSpin", &MachineEvents::OnAutoSpin);
    visit("OnFastSpin", &MachineEvents::OnFastSpin);
    visit("OnForceStop", &MachineEvents::OnForceStop);
    visit("OnReelStripChanged", &MachineEvents::OnReelStripChanged);
}

void SlotMachineEventTrigger::OnCreated() {
    // A machine named by the layout comes first; the search below is only for when there is none.
    if (!slotMachine) slotMachine = GetObject().GetBelow<MachineWins>(true);
    RegisterEvent();
}

void SlotMachineEventTrigger::RegisterEvent() {
    // Ends earlier subscriptions, so that registering again doesn't raise each event twice.
    UnregisterEvent();
    if (!slotMachine) return;
    ForEachRelay([this]<class... Args>(const char*, engine::Event<Args...> MachineEvents::*event) {
        const engine::Subscription id = ((*slotMachine).*event).Add(this, [this, event](Args... args) {
            (events.*event).Raise(args...);
        });
        // Wrapped in a function because the events' types differ and couldn't share a list. It
        // checks the machine, which may be gone by the time it runs.
        subscribed.push_back([machine = slotMachine, event, id] {
            if (machine) ((*machine).*event).Remove(id);
        });
    });
}

void SlotMachineEventTrigger::UnregisterEvent() {
    // The list is emptied before the functions run, so none of them can be called a second time.
    for (const std::function<void()>& end : std::exchange(subscribed, {})) end();
}

bool SlotMachineEventTrigger::BindEvent(std::string_view name, const Handler& handler) {
    bool known = false;
    ForEachRelay([&]<class... Args>(const char* relay, engine::Event<Args...> MachineEvents::*event) {
        if (relay != name) return;
        // Set for a matching name even if the handler is empty, so the result tells whether the
        // event exists.
        known = true;
        // The mode is an enumeration, so it is handed to the handler as an integer; the other
        // events go through BindTo.
        if constexpr (std::is_same_v<engine::Event<Args...>, engine::Event<ReelMode>>) {
            if (handler) (events.*event).Bind(this, [handler](ReelMode mode) { handler(int64_t(mode)); });
        } else {
            BindTo(events.*event, handler);
        }
    });
    return known;
}

// --- Triggers inside a machine

void MachineStateTrigger::OnFirstRun() {
    if (const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>())
        machine->OnStateChange.Add(this, &MachineStateTrigger::OnStageChange);
}

void SlotMachineStateMatchTrigger::OnStageChange(const std::string& state) {
    // An inactive object lets the state pass, and isn't told of it later when it becomes active.
    if (GetObject().ActiveInTree() && state == targetState) onMatched.Raise();
}

bool SlotMachineStateMatchTrigger::BindEvent(std::string_view event, const Handler& handler) {
    return event == "onMatched" && BindTo(onMatched, handler);
}

void JackpotTrigger::OnStageChange(const std::string& state) {
    const bool jackpot = state == "HitJackpotState";
    // The old value is needed to raise the end just once, on the first state after the jackpot.
    // Going from "HitJackpotState" to two other states raises it for the first of them only.
    const bool before = std::exchange(isJackpot, jackpot);
    if (jackpot)
        onJackpotBegin.Raise();
    else if (before)
        onJackpotEnd.Raise();
}

bool JackpotTrigger::BindEvent(std::string_view event, const Handler& handler) {
    if (event == "onJackpotBegin") return BindTo(onJackpotBegin, handler);
    return event == "onJackpotEnd" && BindTo(onJackpotEnd, handler);
}

void WinCoinsTrigger::OnFirstRun() {
    const engine::Ref<MachineWins> machine = GetObject().GetAbove<MachineWins>();
    if (!machine) return;
    machine->MachineEvents::OnWinCoins.Add(this, &WinCoinsTrigger::OnWinCoins);
    machine->MachineEvents::OnJackpotWinCoins.Add(this, &WinCoinsTrigger::OnJackpotWinCoins);
}

void WinCoinsTrigger::OnWinCoins(int64, float duration, WinGrade grade, bool) {
    // Any grade beyond Mini counts as big. The flags only filter: the event carries the duration,
    // not the coins or the grade.
    const bool enabled = grade == WinGrade::None     ? enableNone
                         : grade == WinGrade::Normal ? enableNormal
                         : grade == WinGrade::Mini   ? enableMini
                                                     : enableBig;
    if (enabled) onWinCoinsOccured.Raise(duration);
}

void WinCoinsTrigger::OnJackpotWinCoins(int64, float duration) {
    // Jackpots come by an event of their own, without a grade, so a separate flag decides; the
    // handlers are the same as for other wins.
    if (enableJackpot) onWinCoinsOccured.Raise(duration);
}

bool WinCoinsTrigger::BindEvent(std::string_view event, const Handler& handler) {
    return event == "onWinCoinsOccured" && BindTo(onWinCoinsOccured, handler);
}

bool BgmChangingTrigger::BindEvent(std::string_view event, const Handler& handler) {
    return event == "onBgmChanging" && BindTo(onBgmChanging, handler);
}

}  // namespace slots
