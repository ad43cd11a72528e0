/*
 * Answers a client's packet that asks for the pictures of several users, given as one text of
 * numbers.
 */
#include <sstream>

#include "engine/data/numbers.h"
#include "net/packets/lobby/system/profile.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

// The services that the lobby asks as soon as it opens.
namespace sandbox {
namespace {

using namespace packets;

// "7,1001"
std::vector<int64_t> NumbersIn(const std::string& text) {
    std::vector<int64_t> numbers;
    std::istringstream list(text);
    for (std::string word; std::getline(list, word, ',');)
        numbers.push_back(engine::ReadNumber<int64_t>(word).value_or(0));
    return numbers;
}

P_User_Img_RES Pictures(User& user, const P_User_Img_REQ& request) {
    P_User_Img_RES reply;
    reply.gc_key = request.gc_key;
    for (const int64_t number : NumbersIn(request.user_list)) {
        const User* shown = user.world.FindUser(number);
        // The index is the count before the entry is added, so it starts at 0. An unknown user
        // gets an empty picture.
        reply.datas.push_back({int32(reply.datas.size()), number, shown ? shown->picture : ""});
    }
    return reply;
}

const Answers<User> answers{Answer<P_User_Img_REQ>(Pictures)};

}  // namespace
}  // namespace sandbox
