/*
 * Sends the requests for reading, writing, editing, deleting and liking replies, and for reporting
 * likes and views of videos. The request depends on the kind of video, and the functions here
 * choose it so that callers needn't know the packets. The free functions return their routine for
 * the caller to run, while VideoReports starts its routines on itself, so they don't end with a
 * screen.
 */
#include "tv/model/reply_service.h"

#include "missions/model/completed.h"
#include "net/session/web_requests.h"

namespace tv {
namespace {

using namespace packets;
using session::SendPacketWebReq;

// With this overload the same loop can read both kinds of list: a plain reply passes through as it
// is.
KRVTV_REPLY_Info Common(const KRVTV_REPLY_Info& reply) { return reply; }
// Copies field by field, so a field that is added to the common reply has to be added here too, or
// it keeps its default for finals. ReplyThreads needs lv and comment_lv to put answers under their
// threads.
KRVTV_REPLY_Info Common(const KRVTV_FINAL_REPLY_Info& reply) {
    KRVTV_REPLY_Info common;
    common.nick = reply.nick;
    common.ui_img = reply.ui_img;
    common.date = reply.date;
    common.comment = reply.comment;
    common.like_count = reply.like_count;
    // Only a del of 1 becomes true; a 2 would become false.
    common.del = reply.del == 1;
    common.cno = reply.cno;
    common.uno = reply.uno;
    common.my_like = reply.my_like;
    common.lv = reply.lv;
    common.comment_lv = reply.comment_lv;
    return common;
}

// For requests whose reply matters only for the missions it completes.
const auto kCountForMissions = [](const KRVTV_COMMON_RES& reply) {
    missions::NoteCompleted(reply.mission_complete);
};

}  // namespace

engine::Routine LoadReplies(VideoKind kind, int32 video, int page,
                            std::function<void(const ReplyThreads::Page&)> take) {
    // Captures `take` by value, because the reply comes after this function has returned and its
    // parameters are gone. A page is handed over whole, in the server's order.
    const auto hand_over = [take](const auto& reply) {
        ReplyThreads::Page replies;
        for (const auto& info : reply.list) replies.push_back(Common(info));
        take(replies);
    };
    // The two wrappers name the reply type, which the generic lambda leaves open.
    const auto videos = [hand_over](const KRVTV_REPLYLIST_RES& reply) { hand_over(reply); };
    const auto finals = [hand_over](const KRVTV_FINAL_REPLYLIST_RES& reply) { hand_over(reply); };
    switch (kind) {
        case VideoKind::Tv:
            return SendPacketWebReq(
                KRVTV_REPLYLIST_REQ{.videoNo = video, .page_rows = kPageRows, .page = page}, videos);
        case VideoKind::Tutorial:
            return SendPacketWebReq(
                KRVTUTORIAL_REPLYLIST_REQ{.vno = video, .page_rows = kPageRows, .page = page}, videos);
        default:
            // No page_rows is sent for finals, so a caller can't count on kPageRows applying to
            // their pages.
            return SendPacketWebReq(KRVTV_FINAL_REPLYLIST_REQ{.videoNo = video, .page = page}, finals);
    }
}

engine::Routine WriteReply(VideoKind kind, int32 video, int32 parent, const std::string& text,
                           std::function<void(int32 cno)> done) {
    const auto written = [done](const KRVTV_REPLY_RES& reply) {
        missions::NoteCompleted(reply.mission_complete);
        done(reply.cno);
    };
    // Relies on the final's reply converting to KRVTV_REPLY_RES, which keeps the missions and the
    // new number in one place.
    const auto final_written = [written](const KRVTV_FINAL_REPLY_RES& reply) { written(reply); };
    switch (kind) {
        case VideoKind::Tv:
            return SendPacketWebReq(KRVTV_REPLY_REQ{.videoNo = video, .commentNo = parent, .comment = text},
                                    written);
        case VideoKind::Tutorial:
            // This request carries the parent in ctype, where the other two have commentNo.
            return SendPacketWebReq(KRVTUTORIAL_REPLY_REQ{.vno = video, .ctype = parent, .comment = text},
                                    written);
        default:
            return SendPacketWebReq(
                KRVTV_FINAL_REPLY_REQ{.videoNo = video, .commentNo = parent, .comment = text}, final_written);
    }
}

engine::Routine EditReply(VideoKind kind, int32 reply, const std::string& text, Done done) {
    // Tutorials share the TV request here and in DeleteReply, though WriteReply has one of their
    // own.
    if (kind == VideoKind::Final)
        return SendPacketWebReq(KRVTV_FINAL_REPLY_EDIT_REQ{.commentNo = reply, .comment = text}, done);
    return SendPacketWebReq(KRVTV_REPLY_EDIT_REQ{.commentNo = reply, .comment = text}, done);
}

engine::Routine DeleteReply(VideoKind kind, int32 reply, Done done) {
    if (kind == VideoKind::Final)
        return SendPacketWebReq(KRVTV_FINAL_REPLY_DEL_REQ{.commentNo = reply}, done);
    return SendPacketWebReq(KRVTV_REPLY_DEL_REQ{.commentNo = reply}, done);
}

// The empty callbacks mean that nobody hears of the outcome, so a screen that shows the like must
// change it by itself. Unlike LikeVideo, this notes no missions.
void VideoReports::LikeReply(VideoKind kind, int32 reply) {
    if (kind == VideoKind::Final)
        Start(SendPacketWebReq(KRVTV_FINAL_REPLYLIKE_REQ{.commentNo = reply}, [] {}));
    else
        Start(SendPacketWebReq(KRVTV_REPLYLIKE_REQ{.commentNo = reply}, [] {}));
}

void VideoReports::LikeVideo(VideoKind kind, int32 video) {
    if (kind == VideoKind::Tv)
        Start(SendPacketWebReq(KRVTV_LIKE_REQ{.videoNo = video}, kCountForMissions));
    else if (kind == VideoKind::Tutorial)
        Start(SendPacketWebReq(KRVTUTORIAL_LIKE_REQ{.no = video}, kCountForMissions));
    else
        Start(SendPacketWebReq(KRVTV_FINAL_LIKE_REQ{.videoNo = video}, kCountForMissions));
}

// Sends no video number, only that a film of this kind was opened. Finals are reported with the TV
// request.
void VideoReports::Watched(VideoKind kind) {
    if (kind == VideoKind::Tutorial)
        Start(SendPacketWebReq(KRVTUTORIAL_SHOW_REQ(), kCountForMissions));
    else
        Start(SendPacketWebReq(KRVTV_SHOW_REQ(), kCountForMissions));
}

}  // namespace tv
