#pragma once

#include "engine/base/files.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/message_popup.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/symbol.h"
#include "tests/harness/log/errors.h"

namespace slots {

// A machine of 3 x 3 with nothing of its own, but a state that can be put on the road.
class PlainMachine : public SlotMachine {
public:
    using SlotMachine::CheckAutoPlayForFeatureStart;
    using SlotMachine::IsRepeatWinningLinesOn;
    using SlotMachine::machineItems;
    using SlotMachine::skipResult;
    using SlotMachine::spinFailures;

    std::string detour;  // after SpinEndState
    int32 picks = 0;
    bool picksFail = false;

    engine::Routine SpinEndState() override {
        if (!detour.empty()) NextState(detour);
        co_await SlotMachine::SpinEndState();
    }
    engine::Routine PickGameState() {
        picks++;
        if (picksFail) throw std::runtime_error("no cards");
        co_await engine::NextFrame();
        NextState("ResultStartState");
    }

    // What was lit, each once in a row: all wins, or a line by its number.
    std::vector<std::string> hits;
    void Note(std::string hit) {
        if (hits.empty() || hits.back() != hit) hits.push_back(std::move(hit));
    }
    engine::Routine HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                         int32 visual) override {
        Note("all");
        co_await SlotMachine::HitSymbosAllBeforeRepeatWinningLines(result, delay, visual);
    }
    engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win, PaylineIgnoreType ignore,
                                                           bool isSkip, float delay, int32 visual) override {
        Note("line " + std::to_string(win.paylineIndex));
        co_await SlotMachine::HitSymbolInRepeatWinningLinesForSingle(item, win, ignore, isSkip, delay,
                                                                     visual);
    }
    engine::Routine HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                        PaylineIgnoreType ignore, float delay,
                                                        int32 visual) override {
        Note("all");
        co_await SlotMachine::HitSymbolInRepeatWinningLinesForAll(item, result, ignore, delay, visual);
    }
    EXPOSE(PlainMachine, PickGameState)
};

// The host of one machine: answers each spin a fifth of a second later with the next result.
class MachineTest : public testing::Test, protected engine::TestScreen {
protected:
    MachineTest() { Build(); }
    void Build();

    // A result without a win. `win` adds a line that pays as much.
    SpinData Result(int64 win = 0);
    void Play(SpinData result) { results.push_back(std::move(result)); }
    void Spin(int64 win = 0) {
        Play(Result(win));
        machine->StartSpin();
    }
    // Until that state starts. Fails after a minute of game time.
    void StepTo(const std::string& state);
    void StepToIdle() { StepTo("IdleState"); }
    std::vector<int32> Shown();  // row by row from the top

    engine::TempFolder folder;
    PlainMachine* machine = nullptr;
    std::vector<SpinData> results;
    std::vector<std::string> states;  // since the last TakeStates
    std::vector<std::string> TakeStates() { return std::exchange(states, {}); }
    int64 balance = 10000, earned = 0;
    int64 machineCoins = 0;  // what the machine reckoned when it came to idle
    int mores = 0;
    std::string error;

private:
    void Answer();

    int64 serverCoins = balance;
};

// As a player who has read them.
inline void CloseMessages() {
    if (const auto message = PopupSystem::Get()->GetObject().GetBelow<MessagePopup>()) message->Close();
}

}  // namespace slots
