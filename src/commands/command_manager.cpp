#include "commands/command_manager.h"

#include "commands/command_row.h"
#include "engine/core/world.h"
#include "net/session/receipt.h"
#include "studio/debug.h"

namespace commands {

using studio::QNDebug;

void CommandManager::OnCreated() {
    session::SetCommands(this);
    containers_[session::kLobby] = std::make_shared<CommandContainer>();
    engine::World::Get().In(engine::Phase::Commands, [self = engine::Ref<CommandManager>(this)] {
        if (self) self->Step();
    });
}

void CommandManager::OnDestroyed() { session::SetCommands(nullptr); }

void CommandManager::Push(const session::Arrival& arrival) {
    const Command command(arrival.packet, arrival.gc_key);
    PcWindows* const windows = PcWindows::OfLobby();
    if (windows && arrival.gc_key == session::kLobby && windows->Route(command)) return;
    const Row* row = command.GetRow();
    if (!row) return QNDebug::Log("CommandManager", "nothing reacts to {}", arrival.receipt.Name());
    if (row->at_once) row->at_once(command);
    if (arrival.receipt.start == session::Receipt::Start::command) Push(command);
}

void CommandManager::Push(Command command) {
    if (!command.GetRow()) return QNDebug::Log("CommandManager", "nothing reacts to {}", command.Name());
    const int64 gc_key = command.GetGCKey();
    if (CommandContainer* container = Find(gc_key)) return container->Push(std::move(command));
    QNDebug::LogErr("CommandManager::Push()", "Not exist key=({}), type={}", gc_key, command.Name());
}

CommandContainer* CommandManager::Find(int64 gc_key) const {
    const auto found = containers_.find(gc_key);
    return found == containers_.end() ? nullptr : found->second.get();
}

void CommandManager::AddGSCommandContainer(int64 gsKey) {
    auto& container = containers_[gsKey];
    if (!container) container = std::make_shared<CommandContainer>();
}

void CommandManager::RemoveGSCommandContainer(int64 gsKey) {
    if (gsKey == session::kLobby) return;
    const auto found = containers_.find(gsKey);
    if (found == containers_.end()) return;
    found->second->ClearAllCommand();  // it may be running one
    containers_.erase(found);
}

void CommandManager::ClearGSCommand() {
    while (containers_.rbegin()->first != session::kLobby)
        RemoveGSCommandContainer(containers_.rbegin()->first);
}

// Over those that are there now: what a command adds begins with the next frame.
void CommandManager::Step() {
    if (engine::World::Get().clock.Scale() == 0) return;
    for (const auto& [key, container] : std::map(containers_)) container->ProcessCommand();
}

}  // namespace commands
