#pragma once

#include "engine/base/files.h"
#include "engine/ui/testing.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/machine/slot_machine.h"
#include "tests/harness/log/errors.h"

namespace slots {

class CabinetMachine : public SlotMachine {
    EXPOSE(CabinetMachine)
};

// A machine in its cabinet, its server, and a player who presses the bar's buttons.
struct TestCabinet : engine::TestScreen {
    static constexpr int64 kBet = 10'000;

    explicit TestCabinet(engine::Vec2 usual = {720, 1280}) : engine::TestScreen(usual) {
        room.Add<engine::SafeArea>();
    }
    void Enter(int32 id = 1008, const std::string& cabinet = "title='Triple Bell' hero='🔔' jackpots='4'",
               const std::string& reels = "ground='slot-reel-ivory'");
    void StepTo(const std::string& state);
    void Tap(engine::Vec2 pixel);  // from the upper left corner
    engine::Picture Shot();

    engine::Object& room = canvas.AddChild("room");
    sandbox::World server{1, 0};
    engine::TempFolder folder;
    sandbox::slots::Play* play = nullptr;
    CabinetMachine* machine = nullptr;
    BottomUI* bar = nullptr;
    std::shared_ptr<const SlotPreset> preset;
    std::string around = "Cabinet";  // what stands around the reels
    std::string cheat;               // the feature that the next spins bring
    std::vector<int64> asked;        // for a bet
    bool answersBets = true;
};

}  // namespace slots
