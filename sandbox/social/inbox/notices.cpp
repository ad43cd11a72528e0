/*
 * Keeps each player's letters from the service and serves them to web calls as JSON. The routes
 * get the list through NoticesOf, which writes the first letters once; Add numbers each letter and
 * puts it in front. Opening a letter marks it read, which lowers the count from UnreadNotices and
 * lets a delete of all read letters take it.
 */
#include "sandbox/social/inbox/notices.h"

#include <algorithm>

#include "engine/data/dates.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

struct Notice {
    int number;
    std::string sender, title, body;
    int64_t sent;  // UTC seconds
    bool read = false;
};

struct Notices {
    bool opened = false;
    int last_number = 0;
    std::vector<Notice> list;  // the newest first
};

void Add(User& user, Notices& notices, std::string sender, std::string title, std::string body,
         int64_t hours_ago) {
    // Numbers start at 1 and aren't reused after a delete, which leaves 0 free to mean all in
    // Delete.
    notices.list.insert(notices.list.begin(), {++notices.last_number, std::move(sender), std::move(title),
                                               std::move(body), user.world.clock.Utc() - 3'600 * hours_ago});
}

Notices& NoticesOf(User& user) {
    Notices& notices = user.parts.Get<Notices>();
    if (std::exchange(notices.opened, true)) return notices;
    // The oldest goes in first, 75, 26 and then 3 hours ago, since each Add lands in front of the
    // one before.
    Add(user, notices, "", "House rules",
        "Act in turn, keep your chat friendly, and leave a seat that you don't use. Whoever disturbs a game "
        "is asked to leave the table.",
        75);
    Add(user, notices, "Tournament desk", "Sunday Special: 10,000,000 guaranteed",
        "Late entry stays open for six levels. Tickets from this week's satellites are in your ticket box.",
        26);
    Add(user, notices, "", "New card decks in the shop",
        "Violet, blue and brass backs have arrived. You can try the violet deck for a few hours: it is "
        "already in your inbox.",
        3);
    return notices;
}

// The pointer leads into the vector, so it holds only until a letter is added or deleted.
Notice* Find(User& user, int64_t number) {
    auto& list = NoticesOf(user).list;
    const auto found = std::ranges::find(list, number, &Notice::number);
    return found == list.end() ? nullptr : &*found;
}

Json PageOfNotices(User& user, const WebCall& call) {
    const auto& list = NoticesOf(user).list;
    const size_t rows = size_t(std::clamp<int64_t>(call.Number("page_rows"), 1, 100));
    Json page = Json::array();
    // Pages count from 1, and page 0 is taken as 1. With three letters and page_rows 2, page 2
    // starts at index 2 and holds one row; a page past the end is an empty list.
    for (size_t i = rows * size_t(std::max<int64_t>(call.Number("page") - 1, 0));
         i < list.size() && page.size() < rows; ++i)
        page.push_back(
            {{"num", list[i].number},
             {"sender", Say(user, list[i].sender)},
             {"new", int(!list[i].read)},
             {"c", 0},
             {"t", Say(user, list[i].title)},
             {"dt", engine::DateText(engine::FromUnixSeconds(list[i].sent), "yyyy-MM-dd HH:mm:ss")}});
    return {{"list", page}};
}

Json Open(User& user, const WebCall& call) {
    Notice* notice = Find(user, call.Number("num"));
    if (!notice) return {{"result", 1}};
    notice->read = true;
    return {{"c", 0},
            {"sender", Say(user, notice->sender)},
            {"t", Say(user, notice->title)},
            {"b", Say(user, notice->body)}};
}

// 0 deletes all that were read.
Json Delete(User& user, const WebCall& call) {
    // A number that matches nothing deletes nothing and gets the same empty answer. With 0, unread
    // letters stay.
    const int64_t number = call.Number("num");
    std::erase_if(NoticesOf(user).list,
                  [&](const Notice& notice) { return number == 0 ? notice.read : notice.number == number; });
    return Json::object();
}

const Routes notices_rows{
    UserService("/inbox", 11, PageOfNotices),
    UserService("/inbox", 12, Open),
    UserService("/inbox", 13, Delete),
};

}  // namespace

void SendNotice(User& user, std::string title, std::string body, std::string sender) {
    Add(user, NoticesOf(user), std::move(sender), std::move(title), std::move(body), 0);
    user.Send(packets::P_Gift_Reload_INFO());
}

int UnreadNotices(User& user) { return int(std::ranges::count(NoticesOf(user).list, false, &Notice::read)); }

}  // namespace sandbox
