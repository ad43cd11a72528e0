#include "pc/lobby/server/who_asked.h"

#include "engine/core/world.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"

namespace pc {
namespace {

constexpr double kPatience = 10;  // seconds, as long as a window waits

double TimeNow() { return engine::World::Get().clock.RealTime(); }

}  // namespace

void WhoAsked::Note(packets::int64 window, Players players) {
    questions_.push_back({window, std::move(players), TimeNow()});
}

// A refusal may name nobody. It goes to the oldest question.
packets::int64 WhoAsked::Take(const Players& players) {
    const auto lobby = PCLobbyNetworkManager::Instance();
    std::erase_if(questions_, [&](const Question& question) {
        return TimeNow() - question.asked_at > kPatience ||
               !lobby->records.IsProcessConnected(question.window);
    });
    const auto found = std::ranges::find_if(questions_, [&](const Question& question) {
        return players.empty() || std::ranges::find_first_of(players, question.players) != players.end();
    });
    if (found == questions_.end()) return 0;
    const packets::int64 window = found->window;
    questions_.erase(found);
    return window;
}

}  // namespace pc
