/*
 * Answers social requests from two sides, lobby packets and numbered "/msg" web requests, out of
 * the same bonds and conversations. Both sides end in the same few functions: Change sets a bond
 * within its limit, Write stores a message, and ConversationOf and ConversationsOf hand out what
 * was written. Lists of players are first filtered by Others, then cut to a page by PageOf and
 * turned into rows by RowOf. Nothing is stored here, so what a packet changes shows in the next
 * web reply, and the reverse. The two tables at the end tie each request to its handler.
 */
#include <algorithm>

#include "engine/data/dates.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "net/packets/lobby/system/social.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/conversations.h"
#include "sandbox/social/people/people.h"
#include "sandbox/web/routes.h"

// Following, blocking and private chat: the lobby server's part, and that of the messenger service.
namespace sandbox {
namespace {

using namespace packets;

// --- Following and blocking

constexpr int32_t kListFull[] = {0, int32_t(_e_lcs_err_t::follower_user_max),
                                 int32_t(_e_lcs_err_t::block_user_max)};
// Indexed by Bond, like the list above, so the order must follow that enum: none, followed,
// blocked. The first entry only fills the place of Bond::none, for which Change has no way to
// fail.
constexpr int32_t kListFullOnWeb[] = {0, -20101, -20102};

// Returns false, with nothing changed, when the list for this bond is full. A target that already
// has the bond passes even then, so following the same player again at 100 still succeeds.
bool Change(User& user, int64_t target, Bond bond) {
    Bonds& bonds = BondsOf(user);
    if (bond != Bond::none && bonds.With(target) != bond && bonds.Count(bond) >= kMostBonds) return false;
    // One entry per target, so blocking a followed player ends the following and frees a place in
    // that list. Bond::none is stored, not erased: BondsOf takes an empty map for a newcomer's and
    // would fill it again.
    bonds.to[target] = bond;
    return true;
}

// Judges each target on its own: one that is unknown, is the user or meets a full list gets its
// code, and the rest are still changed. The reply has one result per target, in the order of the
// request.
template <class Reply, Bond bond>
Reply ChangeAll(User& user, const auto& request) {
    Reply reply;
    for (const int64_t target : request.target_user_nos) {
        int32_t code = 0;
        if (!user.world.FindUser(target) || target == user.number)
            code = int32_t(_e_lcs_err_t::end_user_state);
        else if (!Change(user, target, bond))
            code = kListFull[size_t(bond)];
        reply.results.push_back({target, _e_lcs_err_t(code)});
    }
    return reply;
}

// The web counterpart of ChangeAll, for a single target. An unknown player or the user's own
// number gives -1, success 0, and a full list the code from kListFullOnWeb.
template <Bond bond>
Json ChangeOnWeb(User& user, const WebCall& call) {
    const int64_t target = call.Number("uno");
    if (!user.world.FindUser(target) || target == user.number) return {{"result", -1}};
    return {{"result", Change(user, target, bond) ? 0 : kListFullOnWeb[size_t(bond)]}};
}

// --- Lists of players

std::string TimeOnWire(int64_t utc) {
    return engine::DateText(engine::FromUnixSeconds(utc), "yyyy-MM-dd HH:mm:ss");
}

// The user is the one who looks, the other the one who is shown; "r" and "new" depend on both.
// Asking for "new" goes through ConversationOf, which opens an empty conversation where there was
// none. ConversationsOf leaves such empty ones out, so they don't turn up among the user's
// conversations.
Json RowOf(User& user, User& shown) {
    return {{"uno", std::to_string(shown.number)},
            {"tier", shown.level},
            {"nick", shown.nickname},
            {"c", shown.country},
            {"i", shown.picture},
            {"r", int(BondsOf(user).With(shown.number))},
            {"on", int(IsOnline(shown))},
            {"p", GamesOf(shown)},
            {"uid", std::to_string(1'000'000 + shown.number)},
            {"st", LabelOf(shown)},
            {"login_dt", TimeOnWire(LastLoginOf(shown))},
            {"new", ConversationOf(user, shown.number).UnreadBy(user)},
            {"frame_idx", 0},
            {"frame_lv", 0},
            {"site", 1}};
}

// Pages count from 1. With 30 rows a page and 45 entries, page 2 starts at 30 and holds the last
// 15.
template <class T>
std::vector<T> PageOf(const std::vector<T>& all, const WebCall& call) {
    // The page is raised to at least 1 before the subtraction; page 0 would otherwise become a
    // huge unsigned offset.
    const size_t rows = size_t(call.Number("page_rows")),
                 from = rows * size_t(std::max<int64_t>(1, call.Number("page")) - 1);
    // A page behind the last one is empty. Without this the first iterator would lie past the end
    // of the list.
    if (from >= all.size()) return {};
    return {all.begin() + ptrdiff_t(from), all.begin() + ptrdiff_t(std::min(all.size(), from + rows))};
}

// The total counts everybody who fits, not only this page, so that the client can work out the
// number of pages. Rows are built for the page alone.
Json ListOf(User& user, const std::vector<User*>& people, const WebCall& call) {
    Json list = Json::array();
    for (User* one : PageOf(people, call)) list.push_back(RowOf(user, *one));
    return {{"tot", people.size()}, {"max", kMostBonds}, {"list", list}};
}

std::vector<User*> Others(User& user, const std::function<bool(const User&)>& fits) {
    std::vector<User*> found = KnownPlayers(user.world);
    std::erase_if(found, [&](const User* one) { return one == &user || !fits(*one); });
    return found;
}

// An empty search text is found in every name, so it lists all players with this bond. Case is
// folded on both sides of the comparison.
template <Bond bond>
Json WithBond(User& user, const WebCall& call) {
    const std::string part = engine::FoldCase(call.Text("search"));
    return ListOf(user,
                  Others(user,
                         [&](const User& one) {
                             return BondsOf(user).With(one.number) == bond &&
                                    engine::FoldCase(one.nickname).find(part) != std::string::npos;
                         }),
                  call);
}

Json Search(User& user, const WebCall& call) {
    const std::string part = engine::FoldCase(call.Text("search")), by = call.Text("sort1");
    auto found = Others(user, [&](const User& one) {
        return engine::FoldCase(one.nickname).find(part) != std::string::npos;
    });
    // Sorts by level for "L", by games for "P" and otherwise by name.
    std::ranges::stable_sort(found, [&](const User* a, const User* b) {
        // Swapping the two sides turns the order round but leaves equal players as they stood,
        // which reversing the finished list would not.
        if (call.Text("sort2") == "D") std::swap(a, b);
        if (by == "L") return a->level < b->level;
        if (by == "P") return GamesOf(*a) < GamesOf(*b);
        return engine::CompareNames(a->nickname, b->nickname) < 0;
    });
    return ListOf(user, found, call);
}

// No record of past games is consulted: these are the players with even numbers to whom the user
// has no bond. Number 32 is listed until the user follows or blocks it.
Json Recent(User& user, const WebCall& call) {
    return ListOf(user,
                  Others(user,
                         [&](const User& one) {
                             return one.number % 2 == 0 && BondsOf(user).With(one.number) == Bond::none;
                         }),
                  call);
}

Json About(User& user, const WebCall& call) {
    User* shown = user.world.FindUser(call.Number("uno"));
    if (!shown) return {{"result", -1}};
    Json list = Json::array();
    // Each game shows the same figures, worked out from the player's number. Player 31 has 489
    // games, so "h" reads "54/489".
    for (const int game : {101, 102, 1, 2, 201})
        list.push_back({{"sv", game},
                        {"h", std::to_string(GamesOf(*shown) / 9) + "/" + std::to_string(GamesOf(*shown))},
                        {"b", "1,250,000"}});
    return {{"tier", shown->level},
            {"nick", shown->nickname},
            {"uid", std::to_string(1'000'000 + shown->number)},
            {"relation", int(BondsOf(user).With(shown->number))},
            {"list", list}};
}

// --- Conversations

// A quotation mark travels as another character.
std::string TextOnWire(std::string text) {
    // The search goes on from the place just replaced. That is enough, since the new character
    // contains no quotation mark. P_Chatting_Send_REQ below turns it back.
    for (size_t at = 0; (at = text.find('"', at)) != std::string::npos;) text.replace(at, 1, "潓");
    return text;
}

// Up to the latest one, or before the given one; and what was fetched counts as read.
Json History(User& user, const WebCall& call) {
    constexpr size_t kPage = 30;
    User* partner = user.world.FindUser(call.Number("uno"));
    if (!partner) return {{"result", -1}};
    // Fetched before any message is looked at, because this call also brings in the welcome
    // letters and gifts.
    Conversation& conversation = ConversationOf(user, partner->number);
    const int64_t number = call.Number("seq");
    const bool older = call.Number("up") == 1;
    auto messages = conversation.SeenBy(user);
    // With "up" set to 1 only messages before "seq" stay, otherwise only those after it.
    std::erase_if(messages,
                  [&](const auto* one) { return older ? one->number >= number : one->number <= number; });
    // Only the first fetch and steps back are cut to a page; a client asking for news gets all of
    // it. Of 45 messages the first fetch returns the newest 30, and going up from the oldest of
    // these returns the other 15.
    if ((older || number == 0) && messages.size() > kPage)
        messages.erase(messages.begin(), messages.end() - kPage);
    // The mark goes to the newest message of the whole conversation, even if an older page was
    // asked for. An empty conversation has no last message to take the number from.
    if (!conversation.messages.empty()) conversation.Of(user).read = conversation.messages.back().number;
    Json list = Json::array();
    for (const auto* message : messages)
        list.push_back({{"seq", message->number},
                        {"my", int(message->from == user.number)},
                        {"chat", TextOnWire(message->text)},
                        {"dt", TimeOnWire(message->time)},
                        {"t", int(message->gold != 0)},
                        {"i", std::to_string(message->gold)}});
    return {{"nick", partner->nickname},
            {"img", partner->picture},
            {"relation", int(BondsOf(user).With(partner->number))},
            {"uid", std::to_string(1'000'000 + partner->number)},
            {"list", list}};
}

Json ListConversations(User& user, const WebCall& call) {
    Json list = Json::array();
    for (Conversation* conversation : PageOf(ConversationsOf(user), call)) {
        const User& partner = *user.world.FindUser(conversation->PartnerOf(user));
        // Taking the last one needs at least one visible message, which ConversationsOf ensures
        // for each conversation it returns.
        const auto& last = *conversation->SeenBy(user).back();
        list.push_back({{"num", conversation->number},
                        {"uno", std::to_string(partner.number)},
                        {"new", conversation->UnreadBy(user)},
                        {"n", partner.nickname},
                        {"chat", TextOnWire(last.text)},
                        {"dt", TimeOnWire(last.time)},
                        {"i", partner.picture},
                        {"r", int(BondsOf(user).With(partner.number))},
                        {"st", LabelOf(partner)},
                        {"tier", partner.level},
                        {"login_dt", TimeOnWire(LastLoginOf(partner))},
                        {"on", int(IsOnline(partner))},
                        {"frame_idx", 0},
                        {"frame_lv", 0},
                        {"country", partner.country}});
    }
    return {{"list", list}};
}

// Hides the messages from this user only: the partner still sees them, and whatever is written
// later gets a higher number and brings the conversation back.
void Delete(User& user, Conversation& conversation) {
    if (!conversation.messages.empty()) conversation.Of(user).deleted = conversation.messages.back().number;
}

Json DeleteConversations(User& user, const WebCall& call) {
    // The comma in front lets whole numbers be matched, each with a comma on both sides. In
    // "3,17," conversations 3 and 17 are found, but not 7.
    const std::string numbers = "," + call.Text("numstr");
    for (Conversation* conversation : ConversationsOf(user))
        if (numbers.find("," + std::to_string(conversation->number) + ",") != std::string::npos)
            Delete(user, *conversation);
    return Json::object();
}

Json CountUnread(User& user, const WebCall&) {
    int unread = 0;
    for (Conversation* conversation : ConversationsOf(user)) unread += conversation->UnreadBy(user);
    return {{"new", unread}};
}

// --- Rows

const Answers<User> people_answers{
    Answer<P_Set_Follower_REQ>([](User& user, const auto& request) {
        return ChangeAll<P_Set_Follower_RES, Bond::followed>(user, request);
    }),
    Answer<P_Set_Block_REQ>([](User& user, const auto& request) {
        return ChangeAll<P_Set_Block_RES, Bond::blocked>(user, request);
    }),
    Answer<P_Set_UnFollower_REQ>([](User& user, const auto& request) {
        // This and P_Set_UnBlock_REQ both set Bond::none, without asking which bond was there
        // before.
        return ChangeAll<P_Set_UnFollower_RES, Bond::none>(user, request);
    }),
    Answer<P_Set_UnBlock_REQ>([](User& user, const auto& request) {
        return ChangeAll<P_Set_UnBlock_RES, Bond::none>(user, request);
    }),
    Answer<P_Chatting_Send_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_Chatting_Send_RES>(request);
        std::string text = request.message;
        // The reverse of TextOnWire, so that the stored text has real quotation marks. The
        // character takes several bytes, hence the length from its own string.
        for (size_t at = 0; (at = text.find("潓", at)) != std::string::npos;)
            text.replace(at, std::string("潓").size(), "\"");
        reply.err = Write(user, request.target_user_no, text);
        return reply;
    }),
};

const Routes people_routes{
    UserService("/msg", 1, About),
    UserService("/msg", 2, ChangeOnWeb<Bond::followed>),
    UserService("/msg", 3, ChangeOnWeb<Bond::none>),
    UserService("/msg", 4, ChangeOnWeb<Bond::blocked>),
    UserService("/msg", 5, ChangeOnWeb<Bond::none>),
    UserService("/msg", 10, CountUnread),
    UserService("/msg", 12, DeleteConversations),
    UserService("/msg", 13, History),
    UserService("/msg", 14,
                [](User& user, const WebCall& call) -> Json {
                    return {{"result", int(Write(user, call.Number("uno"), call.Text("chat")))}};
                }),
    UserService("/msg", 15,
                [](User& user, const WebCall& call) -> Json {
                    // Names the partner, where request 12 names conversations by their own
                    // numbers. If the two never wrote, an empty conversation is opened and Delete
                    // leaves it as it is.
                    Delete(user, ConversationOf(user, call.Number("uno")));
                    return Json::object();
                }),
    UserService("/msg", 1006, Search),
    UserService("/msg", 1007, Recent),
    UserService("/msg", 1008, WithBond<Bond::followed>),
    UserService("/msg", 1009, WithBond<Bond::blocked>),
    UserService("/msg", 1011, ListConversations),
};

}  // namespace
}  // namespace sandbox
