#pragma once

#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "tests/harness/log/errors.h"

namespace slots {

// Notes what its layout tells it.
class StageMachine : public SlotMachine {
public:
    void Note(std::string what) { notes += what + ' '; }
    std::string TakeNotes() { return std::exchange(notes, {}); }

private:
    std::string notes;
    EXPOSE(StageMachine, Note)
};

// A machine with a bar and whatever a test puts over its reels, and a server that answers at once.
class StageTest : public testing::Test, protected engine::TestScreen {
protected:
    void Enter(const std::string& parts);
    void StepTo(const std::string& state);

    engine::TempFolder folder;
    StageMachine* machine = nullptr;
    int64 win = 0;  // of the next spins; the bet is 100
    int64 coins = 1'000'000;
};

}  // namespace slots
