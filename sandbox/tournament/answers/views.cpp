/*
 * Keeps a client's open lists current. Start stores a look function under its key and pushes at
 * once; Push then sets a timer to call itself again, and sends only content that differs from the
 * last. The chain stops when the user has left the lobby, the session has changed or the look has
 * nothing. Of clears views left from an earlier session.
 */
#include "sandbox/tournament/answers/views.h"

#include <fmt/format.h>

#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"

namespace sandbox {

Views& Views::Of(User& user) {
    Views& views = user.parts.Get<Views>();
    if (std::exchange(views.session_, user.session_key) != user.session_key) views.open_.clear();
    return views;
}

void Views::Start(User& user, Key key, Look look) {
    View& view = Of(user).open_[key];
    view.look = std::move(look);
    view.pushed.clear();
    Push(user, view);
}

void Views::Push(User& user, View& view) {
    if (!user.lobby || user.session_key != user.parts.Get<Views>().session_) return;
    const std::unique_ptr<packets::Packet> push = view.look();
    if (!push) return;
    const std::string content = packets::ToJson(*push).dump();
    if (content != std::exchange(view.pushed, content)) user.Send(*push);
    // The captured view stays valid while other views come and go, because std::map does not move
    // its nodes.
    view.timer.Start(user.world.clock, std::chrono::seconds(1), [&user, &view] { Push(user, view); });
}

std::vector<std::string> Views::StillOpen(World& world) {
    std::vector<std::string> names;
    for (const auto& [number, user] : world.users()) {
        if (!user.lobby) continue;
        for (const auto& [key, view] : Of(world.GetUser(number)).open_) {
            const std::string name(packets::EntryName(key.first, false));
            names.push_back(key.second ? fmt::format("{} {}", name, key.second) : name);
        }
    }
    return names;
}

}  // namespace sandbox
