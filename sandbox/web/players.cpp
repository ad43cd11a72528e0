#include "net/packets/web/news.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

// The services that the lobby asks as soon as it opens.
namespace sandbox {
namespace {

using namespace packets;

// Of the player `uno`; 0 is the one who asks.
Json Profile(User& user, const WebCall& call) {
    const int64_t number = call.Number("uno");
    const User* shown = number == 0 ? &user : user.world.FindUser(number);
    if (!shown) return {{"result", 1}};
    return {{"lv", shown->level},
            {"exp", 0},
            {"expn", 100},
            {"rp", 0},
            {"uid", std::to_string(shown->number)},
            {"i", shown->picture},
            {"frame_idx", 0},
            {"frame_lv", 0}};
}

const Routes rows{
    UserService("/profile", 2011, Profile),
    UserService("/profile", 1006,
                [](User&, const WebCall&) -> Json {
                    return {{"list", Json::array()}};
                }),
    UserService("/msg", 10,
                [](User&, const WebCall&) -> Json {
                    return {{"new", 0}};
                }),
    UserService<KRV_NEWS_LIST_REQ>("/news", [](User&, const auto&) { return KRV_NEWS_RES(); }),
};

}  // namespace
}  // namespace sandbox
