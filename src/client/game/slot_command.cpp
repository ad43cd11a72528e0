#include "client/game/slot_command.h"

#include "app/data_manager.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/slot/slots.h"

namespace client {
namespace {

void OpenMachine(Stage& stage, const ScriptCommand::Words& words) {
    const auto scenes = app::SceneManager::Instance();
    const int number = int(ScriptNumber(words[0]));
    const auto& machines = app::DataManager::Instance()->SlotListInfo;
    stage.Wait(stage.patience, [&] { return !machines.empty(); });  // the lobby has just asked for them
    int upright = 1;
    for (const packets::_s_slot_info& machine : machines)
        if (int(machine.slot_id) == number) upright = machine.slot_vertical;
    scenes->ChangeSlotScene(number, upright);
    scenes->enteredSlotScene = true;
    if (!stage.Wait(stage.patience, [&] { return scenes->GetCurrentSceneType() == ui::SceneType::Slot; }))
        throw std::runtime_error("there is no way to the slot machine " + words[0]);
}

}  // namespace

ScriptCommand SlotCommand() {
    return {"machine", 1, OpenMachine, [](const ScriptCommand::Words& words) { ScriptNumber(words[0]); }};
}

}  // namespace client
