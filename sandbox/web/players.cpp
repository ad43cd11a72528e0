#include <sstream>

#include "engine/data/numbers.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/web/news.h"
#include "sandbox/server/world.h"
#include "sandbox/web/player_tags.h"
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

// "7,1001"
std::vector<int64_t> NumbersIn(const std::string& text) {
    std::vector<int64_t> numbers;
    std::istringstream list(text);
    for (std::string word; std::getline(list, word, ',');)
        numbers.push_back(engine::ReadNumber<int64_t>(word).value_or(0));
    return numbers;
}

Json Tags(User& user, const WebCall& call) {
    const auto& tags = user.world.parts.Get<PlayerTags>().tags;
    Json list = Json::array();
    for (const int64_t number : NumbersIn(call.Text("unostr")))
        if (tags.contains(number))
            list.push_back({{"u", std::to_string(number)}, {"c", tags.at(number)}, {"n", 0}});
    return {{"list", list}};
}

P_User_Img_RES Pictures(User& user, const P_User_Img_REQ& request) {
    P_User_Img_RES reply;
    reply.gc_key = request.gc_key;
    for (const int64_t number : NumbersIn(request.user_list)) {
        const User* shown = user.world.FindUser(number);
        reply.datas.push_back({int32(reply.datas.size()), number, shown ? shown->picture : ""});
    }
    return reply;
}

const Answers<User> answers{Answer<P_User_Img_REQ>(Pictures)};
const Routes players_rows{
    UserService("/profile", 2011, Profile),
    UserService("/profile", 1006, Tags),
    UserService("/msg", 10,
                [](User&, const WebCall&) -> Json {
                    return {{"new", 0}};
                }),
    UserService<KRV_NEWS_LIST_REQ>("/news", [](User&, const auto&) { return KRV_NEWS_RES(); }),
};

}  // namespace
}  // namespace sandbox
