/*
 * Builds the script command that opens a slot machine by its number. OpenMachine waits until the
 * server's list contains it, then opens a window in the PC program, or changes the scene on a
 * phone and waits until that is current.
 */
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
    // Searches anew at each call, because the list can change during the wait and an iterator kept
    // from before might no longer hold.
    const auto find = [&] {
        return std::find_if(machines.begin(), machines.end(),
                            [&](const auto& machine) { return int(machine.slot_id) == number; });
    };
    if (!stage.Wait(stage.patience, [&] { return find() != machines.end(); }))
        throw std::runtime_error("the server doesn't list the slot machine " + words[0]);
    if (app::ProcessRole::isMultiClient) return lobby::OpenSlotWindow(*find());
    // The list's entry also says whether the machine is upright, which the scene change needs.
    scenes->ChangeSlotScene(number, find()->slot_vertical);
    if (!stage.Wait(stage.patience, [&] { return scenes->GetCurrentSceneType() == ui::SceneType::Slot; }))
        throw std::runtime_error("there is no way to the slot machine " + words[0]);
}

}  // namespace

ScriptCommand SlotCommand() {
    // The last function only checks the word by reading it as a number; whether such a machine
    // exists shows when the command runs.
    return {"machine", 1, OpenMachine, [](const ScriptCommand::Words& words) { ScriptNumber(words[0]); }};
}

}  // namespace client
