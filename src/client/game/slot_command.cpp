#include "client/game/slot_command.h"

#include "app/data_manager.h"
#include "app/process_role.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/slot/slots.h"

namespace client {
namespace {

void OpenMachine(Stage& stage, const ScriptCommand::Words& words) {
    const auto scenes = app::SceneManager::Instance();
    const int number = int(ScriptNumber(words[0]));
    const auto& machines = app::DataManager::Instance()->SlotListInfo;
    // A phone's lobby has just asked for them, the PC program's does when it shows them.
    if (app::ProcessRole::isMultiClient) lobby::OpenGameList(lobby::LinkType::SLOT, false);
    stage.Wait(stage.patience, [&] { return !machines.empty(); });
    int upright = 1;
    for (const packets::_s_slot_info& machine : machines) {
        if (int(machine.slot_id) != number) continue;
        if (app::ProcessRole::isMultiClient) return lobby::OpenSlotWindow(machine);
        upright = machine.slot_vertical;
    }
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
