/*
 * Keeps a queue of user lists and lets one routine work through it: send the front list, wait for
 * the reply, write the tags into the seats, go on to the next. Ask fills the queue and starts the
 * routine, Clear ends both, and Show also works without a request.
 */
#include "table/view/user_tags.h"

#include <fmt/ranges.h>

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "engine/http/http.h"
#include "net/packets/core/json.h"
#include "table/model/table_info.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace table {
namespace {

struct TagsReply {
    struct Entry {
        std::string u;  // the user's number
        int32 c = 0;    // the tag
        int32 n = 0;    // not 0: there is a note
        FIELDS(u, c, n)
    };
    int32 result = -1;
    packets::List<Entry> list;
    FIELDS(result, list)
};

engine::HttpRequest RequestFor(const std::string& users) {
    const auto account = app::AccountManager::Instance();
    return engine::HttpRequest::Form(app::GameConfig::Current().Url(app::WebService::profile),
                                     {{"p", "1006"},
                                      {"userNo", std::to_string(account->userNumber)},
                                      {"loginSessionKey", account->sessionKey},
                                      {"unostr", users}});
}

}  // namespace

// Users 7 and 12 become the one entry "7,12", and so one request. While a routine is running the
// entry just waits its turn, and is then shown in the ring that the routine was started with.
void UserTags::Ask(const std::vector<int64>& users, engine::Ref<SeatRing> ring) {
    if (users.empty()) return;
    mUpdateUserTagQue.push_back(fmt::format("{}", fmt::join(users, ",")));
    if (!serving_.Running()) serving_.Restart(*this, Serve(ring));
}

void UserTags::Clear() {
    // The routine goes first: if it went on after the clear, it would pop from an empty queue.
    serving_.Stop();
    mUpdateUserTagQue.clear();
}

engine::Routine UserTags::Serve(engine::Ref<SeatRing> ring) {
    for (; !mUpdateUserTagQue.empty(); mUpdateUserTagQue.pop_front()) {
        // The callback owns a share of this, so a reply that comes after Clear still has somewhere
        // to be written.
        const auto reply = std::make_shared<std::optional<engine::HttpReply>>();
        engine::TheHttp().Send(RequestFor(mUpdateUserTagQue.front()),
                               [reply](const engine::HttpReply& received) { *reply = received; });
        co_await engine::Until([&reply] { return reply->has_value(); });

        const auto json =
            (*reply)->Succeeded() ? engine::ParseJson((*reply)->body, "user tags") : std::nullopt;
        const auto tags = json ? packets::FromJson<TagsReply>(*json) : std::nullopt;
        // The loop's pop_front still runs here, so a failed list is dropped, not asked for again.
        if (!tags || tags->result != 0) continue;
        for (const auto& entry : tags->list)
            Show(*ring, std::strtoll(entry.u.c_str(), nullptr, 10), entry.c, entry.n != 0);
    }
}

void UserTags::Show(SeatRing& ring, int64 user, std::optional<int32> tag, std::optional<bool> has_note) {
    const auto view = ring.GetPlayerSeatOfUser(user);
    const UserPtr player = view && view->GetSeatInfo() ? view->GetSeatInfo()->mUserInfo : nullptr;
    // The user may have left the seat while the request was out. Then nothing is stored or drawn.
    if (!player) return;
    player->_tag = tag.value_or(player->_tag);
    player->_isHaveNote = has_note.value_or(player->_isHaveNote);
    view->DisplayTag(player->_tag, view->IsMySeat(), player->_isHaveNote);
}

}  // namespace table
