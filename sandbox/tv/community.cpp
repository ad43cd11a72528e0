/*
 * Answers web requests about the comments and likes of videos. All of it lives in the world's
 * Discussions, where each video's discussion starts out with comments by residents. The routes at
 * the end unpack a request and pass its fields, with the kind of video where it matters, to
 * functions shared by all kinds. Comments puts the pages together, Write adds to a discussion, and
 * ChangeOwn alters what is there.
 */
#include "sandbox/tv/community.h"

#include <algorithm>

#include "engine/data/dates.h"
#include "sandbox/missions/missions.h"
#include "sandbox/server/residents.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

// The values of comment_lv. The lv beside it is the number of the thread, shared by its opening
// comment and the answers.
constexpr int32 kThread = 1, kAnswer = 2;

// Both counters run across all videos, so a comment's number alone is enough to find it or its
// likes.
struct Discussions {
    std::map<std::pair<VideoKind, int32>, Discussed> by_video;
    std::map<int32, std::set<int64_t>> liked_comments;
    int32 last_comment = 0, last_thread = 0;
};

string Now(World& world) {
    return engine::DateText(engine::FromUnixSeconds(world.clock.Utc()), "yyyy-MM-dd HH:mm:ss");
}

// With thread 0 the comment opens a thread of its own, otherwise it joins the one given. It goes
// in at the front, so the newest comes first, and callers read the result before they add another.
KRVTV_REPLY_Info& AddComment(World& world, Discussed& discussed, const User& writer, const string& text,
                             int32 thread) {
    Discussions& all = world.parts.Get<Discussions>();
    KRVTV_REPLY_Info comment;
    comment.nick = writer.nickname;
    comment.ui_img = writer.picture;
    comment.date = Now(world);
    comment.comment = text;
    comment.cno = ++all.last_comment;
    comment.uno = writer.number;
    comment.lv = thread ? thread : ++all.last_thread;
    comment.comment_lv = thread ? kAnswer : kThread;
    return *discussed.comments.insert(discussed.comments.begin(), comment);
}

// The choices depend only on the kind and number of the video, so they come out the same in each
// world. The dates are those of the first look.
void Begin(World& world, VideoKind kind, int32 video, Discussed& discussed) {
    constexpr const char* kOpinions[] = {
        "What a river. I had to stop the film there.",
        "She had him from the flop on.",
        "정말 대단한 콜이네요! 저라면 폴드했을 거예요.",
        "このブラフは真似できない。",
        "More of these, please. I could watch a whole evening of this table, with every fold and every look.",
        "加注的時機太完美了。"};
    constexpr const char* kAnswers[] = {"Same here!", "I saw it coming.", "저도요!"};
    const auto writer = [&](int32 number) -> User& {
        return AccountOf(world, kResidents[size_t(number) % std::size(kResidents)]);
    };
    discussed.likes = 37 + (video * 7919 + int32(kind) * 1237) % 4'000;
    // Video 1 gets 26 threads, except among the tutorials. Elsewhere the remainder decides: 10
    // gives 3 threads and 14 gives none.
    const int32 threads = video == 1 && kind != VideoKind::Tutorial ? 26 : video % 7;
    for (int32 i = 0; i < threads; ++i) {
        const auto opinion = size_t(i + video) % std::size(kOpinions);
        const int32 thread = AddComment(world, discussed, writer(i + video), kOpinions[opinion], 0).lv;
        // The front is the thread just opened, but only until its first answer takes that place.
        // Of 26 threads the first gets 78 % 20 = 18 likes.
        discussed.comments.front().like_count = (threads - i) * 3 % 20;
        for (int32 answer = 0; answer < i % 3; ++answer)
            AddComment(world, discussed, writer(i + answer + video + 1), kAnswers[size_t(answer)], thread);
    }
}

// So many threads a page, each with its answers.
std::vector<KRVTV_REPLY_Info> Comments(User& user, VideoKind kind, int32 video, int32 page, int32 rows) {
    const Discussed& discussed = DiscussionOf(user.world, kind, video);
    const auto& liked = user.world.parts.Get<Discussions>().liked_comments;
    std::vector<KRVTV_REPLY_Info> found;
    int32 thread = 0;
    for (const auto& top : discussed.comments) {
        // Only opening comments are counted, since the test for them comes first. With 10 rows,
        // page 2 takes threads 10 to 19, counted from 0. Fewer than 1 row counts as 1, which keeps
        // the division from failing on 0.
        if (top.comment_lv != kThread || thread++ / std::max(rows, 1) != page - 1) continue;
        found.push_back(top);
        for (const auto& answer : discussed.comments)
            if (answer.comment_lv == kAnswer && answer.lv == top.lv) found.push_back(answer);
    }
    // These are copies, so the users' likes are added for this reply alone: 18 from the start and
    // two users show as 20. my_like depends on who asks.
    for (auto& comment : found) {
        const auto likes = liked.find(comment.cno);
        if (likes == liked.end()) continue;
        comment.like_count += int32(likes->second.size());
        comment.my_like = likes->second.contains(user.number);
    }
    return found;
}

// The two packet types are separate, so a field added to both has to be copied here as well.
KRVTV_FINAL_REPLY_Info ForFinal(const KRVTV_REPLY_Info& comment) {
    KRVTV_FINAL_REPLY_Info info;
    info.nick = comment.nick;
    info.ui_img = comment.ui_img;
    info.date = comment.date;
    info.comment = comment.comment;
    info.like_count = comment.like_count;
    info.del = comment.del;
    info.cno = comment.cno;
    info.uno = comment.uno;
    info.my_like = comment.my_like;
    info.lv = comment.lv;
    info.comment_lv = comment.comment_lv;
    return info;
}

KRVTV_REPLYLIST_RES List(User& user, VideoKind kind, int32 video, int32 page, int32 rows) {
    KRVTV_REPLYLIST_RES reply;
    for (const auto& comment : Comments(user, kind, video, page, rows)) reply.list.push_back(comment);
    return reply;
}

KRVTV_FINAL_REPLYLIST_RES FinalList(User& user, const KRVTV_FINAL_REPLYLIST_REQ& request) {
    KRVTV_FINAL_REPLYLIST_RES reply;
    for (const auto& comment :
         Comments(user, VideoKind::Final, request.videoNo, request.page, request.page_rows))
        reply.list.push_back(ForFinal(comment));
    return reply;
}

template <class Reply>
Reply Write(User& user, VideoKind kind, int32 video, int32 parent, const string& text) {
    Discussed& discussed = DiscussionOf(user.world, kind, video);
    // Stays 0, which opens a new thread, unless parent is a comment on this video. An answer to an
    // answer lands in the same thread, because both carry its lv.
    int32 thread = 0;
    for (const auto& comment : discussed.comments)
        if (comment.cno == parent) thread = comment.lv;
    Reply reply;
    reply.cno = AddComment(user.world, discussed, user, text, thread).cno;
    reply.mission_complete = Advance(user, _e_mission_rule::tv, kWriteComments);
    return reply;
}

// Somebody else's comments stay as they are.
template <class Change>
KRVTV_COMMON_RES ChangeOwn(User& user, int32 number, const Change& change) {
    // Edit and Delete are given no video, so all discussions are searched. The reply is the same
    // whether or not a comment was changed.
    for (auto& [video, discussed] : user.world.parts.Get<Discussions>().by_video)
        for (auto& comment : discussed.comments)
            if (comment.cno == number && comment.uno == user.number) change(comment);
    return {};
}
KRVTV_COMMON_RES Edit(User& user, int32 number, const string& text) {
    return ChangeOwn(user, number, [&](KRVTV_REPLY_Info& comment) {
        comment.comment = text;
        // Editing a deleted comment brings it back.
        comment.del = false;
    });
}
// The entry stays, emptied and marked, so its answers keep their thread and the pages don't shift.
KRVTV_COMMON_RES Delete(User& user, int32 number) {
    return ChangeOwn(user, number, [](KRVTV_REPLY_Info& comment) {
        comment.comment.clear();
        comment.del = true;
    });
}

// True when the like is now set. If erase removed one, the && stops there; otherwise insert adds
// it.
bool Switch(std::set<int64_t>& likes, int64_t user) {
    return likes.erase(user) == 0 && likes.insert(user).second;
}
KRVTV_COMMON_RES LikeComment(User& user, int32 number) {
    Switch(user.world.parts.Get<Discussions>().liked_comments[number], user.number);
    return {};
}
KRVTV_COMMON_RES LikeVideo(User& user, VideoKind kind, int32 video) {
    KRVTV_COMMON_RES reply;
    // Taking a like back doesn't advance the mission.
    if (Switch(DiscussionOf(user.world, kind, video).liked_by, user.number))
        reply.mission_complete = Advance(user, _e_mission_rule::tv, kLikeVideos);
    return reply;
}

// The answer to one kind of request, in terms of its fields.
template <class Request, class Function>
Route Tv(Function function) {
    return UserService<Request>("/tv", function);
}

const Routes community_routes{
    Tv<KRVTV_REPLYLIST_REQ>(
        [](User& user, const auto& r) { return List(user, VideoKind::Tv, r.videoNo, r.page, r.page_rows); }),
    Tv<KRVTUTORIAL_REPLYLIST_REQ>([](User& user, const auto& r) {
        return List(user, VideoKind::Tutorial, r.vno, r.page, r.page_rows);
    }),
    Tv<KRVTV_FINAL_REPLYLIST_REQ>(FinalList),
    Tv<KRVTV_REPLY_REQ>([](User& user, const auto& r) {
        return Write<KRVTV_REPLY_RES>(user, VideoKind::Tv, r.videoNo, r.commentNo, r.comment);
    }),
    Tv<KRVTUTORIAL_REPLY_REQ>([](User& user, const auto& r) {
        return Write<KRVTV_REPLY_RES>(user, VideoKind::Tutorial, r.vno, r.ctype, r.comment);
    }),
    Tv<KRVTV_FINAL_REPLY_REQ>([](User& user, const auto& r) {
        return Write<KRVTV_FINAL_REPLY_RES>(user, VideoKind::Final, r.videoNo, r.commentNo, r.comment);
    }),
    Tv<KRVTV_REPLY_EDIT_REQ>([](User& user, const auto& r) { return Edit(user, r.commentNo, r.comment); }),
    Tv<KRVTV_FINAL_REPLY_EDIT_REQ>(
        [](User& user, const auto& r) { return Edit(user, r.commentNo, r.comment); }),
    Tv<KRVTV_REPLY_DEL_REQ>([](User& user, const auto& r) { return Delete(user, r.commentNo); }),
    Tv<KRVTV_FINAL_REPLY_DEL_REQ>([](User& user, const auto& r) { return Delete(user, r.commentNo); }),
    Tv<KRVTV_REPLYLIKE_REQ>([](User& user, const auto& r) { return LikeComment(user, r.commentNo); }),
    Tv<KRVTV_FINAL_REPLYLIKE_REQ>([](User& user, const auto& r) { return LikeComment(user, r.commentNo); }),
    Tv<KRVTV_LIKE_REQ>([](User& user, const auto& r) { return LikeVideo(user, VideoKind::Tv, r.videoNo); }),
    Tv<KRVTUTORIAL_LIKE_REQ>(
        [](User& user, const auto& r) { return LikeVideo(user, VideoKind::Tutorial, r.no); }),
    Tv<KRVTV_FINAL_LIKE_REQ>(
        [](User& user, const auto& r) { return LikeVideo(user, VideoKind::Final, r.videoNo); }),
};

}  // namespace

// Begin runs only for a new entry, so a later look doesn't fill the discussion again. References
// into a map stay valid while other videos are added.
Discussed& DiscussionOf(World& world, VideoKind kind, int32 video) {
    const auto [entry, added] = world.parts.Get<Discussions>().by_video.try_emplace({kind, video});
    if (added) Begin(world, kind, video, entry->second);
    return entry->second;
}

}  // namespace sandbox
