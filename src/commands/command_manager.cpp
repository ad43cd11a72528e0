/*
 * Takes packets from the session and runs their commands in the world's Commands phase. An arrival
 * goes to the lobby's windows if they claim it, or else into the container of its server, found by
 * key. Step then runs a round over the containers, and further rounds with new network events when
 * it has fallen behind. OnCreated must come first, since it makes the lobby's container, on which
 * the clearing of the others relies.
 */
#include "commands/command_manager.h"

#include "commands/command_row.h"
#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/receipt.h"
#include "studio/debug.h"

namespace commands {

using studio::QNDebug;

constexpr double kLongestWait = 0.5;  // seconds
constexpr int kMostRounds = 1000;     // in a frame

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
    // Runs during the arrival itself, ahead of all that is still queued, and even for packets that
    // never become a queued command.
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
    // RunOneOfEach still holds the container, so erasing it alone would let ProcessCommand go on
    // to its next queue; emptied, it has nothing left to run.
    found->second->ClearAllCommand();  // it may be running one
    containers_.erase(found);
}

void CommandManager::ClearGSCommand() {
    // Ends at the lobby's container, which isn't removed; this needs kLobby to be the lowest key.
    while (containers_.rbegin()->first != session::kLobby)
        RemoveGSCommandContainer(containers_.rbegin()->first);
}

// Over those that are there now: what a command adds begins with the next round.
void CommandManager::RunOneOfEach() {
    // The copy of the map keeps the loop valid, and each container alive, while commands add or
    // remove servers.
    for (const auto& [key, container] : std::map(containers_)) container->ProcessCommand();
}

bool CommandManager::HasMore() const {
    return session::NetworkManager::Instance()->HasEvent() ||
           std::ranges::any_of(containers_, [](const auto& one) { return one.second->HasDue(); });
}

// Each event is taken with its command: a session's end, taken first, would drop those that wait. And a
// command may need the first run of what the one before it has built.
void CommandManager::Step() {
    engine::World& world = engine::World::Get();
    const double now = world.clock.Uptime();
    // Leaves caught_up_at_ as it was, so a pause counts as waiting and the first step after a long
    // one catches up.
    if (world.clock.Scale() == 0) return;
    RunOneOfEach();
    for (int round = 0; HasMore(); ++round) {
        // If all was caught up at 10.0, a step at 10.3 stops after its single round, while one at
        // 10.5 goes on. After the last permitted round caught_up_at_ stays old, so the next frame
        // continues at once.
        if (now - caught_up_at_ < kLongestWait || round == kMostRounds) return;
        world.hooks.FirstRuns();
        session::NetworkManager::Instance()->TakeEvent();
        RunOneOfEach();
    }
    caught_up_at_ = now;
}

}  // namespace commands
