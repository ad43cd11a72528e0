#pragma once

#include <functional>
#include <map>

#include "net/packets/core/packet.h"
#include "sandbox/server/clock.h"

namespace sandbox {

class User;
class World;

// Of a user: the lists and pages that the client has started and not ended. Each is looked at once a second,
// and pushed when it has changed. They end with the link.
class Views {
public:
    // A second start for the same tournament takes the place of the first, as when a window moves. A list has
    // the tournament 0. Once `look` has nothing, nothing more is pushed.
    template <class Push>
    static void Start(User& user, int32_t tournament, std::function<std::optional<Push>()> look) {
        Start(user, {Push::kPid, tournament}, [look]() -> std::unique_ptr<packets::Packet> {
            std::optional<Push> push = look();
            return push ? std::make_unique<Push>(std::move(*push)) : nullptr;
        });
    }
    template <class Push>
    static void End(User& user, int32_t tournament = 0) {
        Of(user).open_.erase({Push::kPid, tournament});
    }
    template <class Push>
    static void EndAll(User& user) {
        std::erase_if(Of(user).open_, [](const auto& view) { return view.first.first == Push::kPid; });
    }

    // Of all clients, by their pushes: "MTT_Prize_Change_INFO 9001", "SNG_List_Change_INFO".
    static std::vector<std::string> StillOpen(World& world);

private:
    using Key = std::pair<uint32_t, int32_t>;
    using Look = std::function<std::unique_ptr<packets::Packet>()>;
    struct View {
        Look look;
        std::string pushed;
        Timer timer;
    };

    static Views& Of(User& user);
    static void Start(User& user, Key key, Look look);
    static void Push(User& user, View& view);

    std::string session_;
    std::map<Key, View> open_;
};

// The rows from s_idx to before e_idx, and no more than fit into a frame. The push repeats the window as it
// was asked for, even where the list is shorter.
template <class Request, class Push, class Row>
std::vector<Row> WindowOf(const Request& request, Push& push, const std::vector<Row>& rows, int most = 80) {
    push.s_idx = request.s_idx;
    push.e_idx = request.e_idx;
    push.total_cnt = int32_t(rows.size());
    const int32_t first = std::clamp(request.s_idx, 0, push.total_cnt);
    const int32_t end = std::clamp(request.e_idx, first, std::min(first + most, push.total_cnt));
    return {rows.begin() + first, rows.begin() + end};
}

}  // namespace sandbox
