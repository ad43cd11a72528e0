/*
 * Lets the player browse videos, like them and discuss them, in three families: TV, tutorials and
 * final tables. Each family has a paged list, a like and comments, and the final tables add a way
 * to their hands. A comment is changed, liked or deleted by its own number, without that of the
 * video. Operations are distinct across the three families here, and a new request must not reuse
 * one within its service.
 */
#pragma once

#include "net/packets/web/video_comment.h"

// Videos: TV and tutorials with their comments, and the final tables of tournaments with their hands.
namespace packets {

struct KRVTV_COMMON_RES : WebRecord {
    // Stays -1 until the answer sets it, so a reply that never came can't be taken for one with
    // result 0.
    int32 result = -1;
    int32 mission_complete{};
    FIELDS(result, mission_complete)
};

// TV

struct KRVTV_TAG_Info : WebRecord {
    string tag_name;
    int32 tno{};
    FIELDS(tag_name, tno)
};

struct KRVTV_TAGLIST_REQ : WebRequest<8> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

struct KRVTV_TAGLIST_RES : WebList<KRVTV_TAG_Info> {};

struct KRVTV_Info : WebRecord {
    int32 order{};
    int32 vno{};
    string title;
    string link;
    int32 like_count{};
    int32 comment_count{};
    int32 my_like{};
    FIELDS(order, vno, title, link, like_count, comment_count, my_like)
};

// The title is what the player searches for.
struct KRVTV_LIST_REQ : WebRequest<1> {
    int32 tagNo{};
    // Lists of videos ask for 20 rows unless told otherwise. The comment lists of TV and tutorials
    // start at 0 instead, so there the caller has to set the number.
    int32 page_rows = 20;
    int32 page{};
    // The language at the time the request is built. The tutorial list has no such member.
    int32 lang = WebUser::Current().lang;
    string title;
    FIELDS(p, tagNo, userNo, page_rows, page, lang, title, Secret(loginSessionKey))
};

struct KRVTV_LIST_RES : WebList<KRVTV_Info> {};

struct KRVTV_LIKE_REQ : WebRequest<2> {
    int32 videoNo{};
    FIELDS(p, userNo, videoNo, Secret(loginSessionKey))
};

// The player has opened a video.
struct KRVTV_SHOW_REQ : WebRequest<18> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

// commentNo is the comment that this one answers, or 0.
struct KRVTV_REPLY_REQ : WebRequest<3> {
    int32 videoNo{};
    int32 commentNo{};
    string comment;
    FIELDS(p, userNo, videoNo, commentNo, comment, Secret(loginSessionKey))
};

struct KRVTV_REPLY_RES : WebRecord {
    int32 result = -1;
    // The number of the comment. The constructor of VideoComment takes such a number, so a new
    // comment can be shown at once and later be edited or deleted by it.
    int32 cno{};
    int32 mission_complete{};
    FIELDS(result, cno, mission_complete)
};

struct KRVTV_REPLYLIST_REQ : WebRequest<4> {
    int32 videoNo{};
    int32 page_rows{};
    int32 page{};
    FIELDS(p, userNo, videoNo, page_rows, page, Secret(loginSessionKey))
};

// Its elements have del as a bool; those of the final tables have an int32, and so the two lists
// need types of their own.
struct KRVTV_REPLYLIST_RES : WebList<KRVTV_REPLY_Info> {};

struct KRVTV_REPLYLIKE_REQ : WebRequest<5> {
    int32 commentNo{};
    FIELDS(p, userNo, commentNo, Secret(loginSessionKey))
};

struct KRVTV_REPLY_EDIT_REQ : WebRequest<6> {
    int32 commentNo{};
    string comment;
    FIELDS(p, userNo, commentNo, comment, Secret(loginSessionKey))
};

struct KRVTV_REPLY_DEL_REQ : WebRequest<7> {
    int32 commentNo{};
    FIELDS(p, userNo, commentNo, Secret(loginSessionKey))
};

// Tutorials. The service has other names for the same things here.

// tNo is the tag.
struct KRVTUTORIAL_LIST_REQ : WebRequest<19> {
    int32 tNo{};
    // Does the work of page_rows in the TV list, under the name that goes out to the service.
    // Renaming it in line with the others would change what is sent.
    int32 row = 20;
    int32 page{};
    string title;
    FIELDS(p, tNo, userNo, row, page, title, Secret(loginSessionKey))
};

// Tutorials come in the same record as TV videos, so code that shows one can show the other.
struct KRVTUTORIAL_LIST_RES : WebList<KRVTV_Info> {};

struct KRVTUTORIAL_LIKE_REQ : WebRequest<20> {
    // The video to like, which the TV request calls videoNo.
    int32 no{};
    FIELDS(p, userNo, no, Secret(loginSessionKey))
};

struct KRVTUTORIAL_SHOW_REQ : WebRequest<27> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

// ctype is the comment that this one answers, or 0.
struct KRVTUTORIAL_REPLY_REQ : WebRequest<21> {
    int32 vno{};
    int32 ctype{};
    string comment;
    FIELDS(p, userNo, vno, ctype, comment, Secret(loginSessionKey))
};

struct KRVTUTORIAL_REPLYLIST_REQ : WebRequest<22> {
    int32 vno{};
    int32 page_rows{};
    int32 page{};
    FIELDS(p, userNo, vno, page_rows, page, Secret(loginSessionKey))
};

// Final tables

struct KRVTV_FINAL_Info : WebRecord {
    int32 order{};
    int32 vno{};
    // Ties the video to a tournament, which is separate from vno, the number of the video itself.
    int32 tour_no{};
    string title;
    int32 like_count{};
    int32 comment_count{};
    int32 my_like{};
    FIELDS(order, vno, tour_no, title, like_count, comment_count, my_like)
};

struct KRVTV_FINAL_LIST_REQ : WebRequest<9> {
    int32 page_rows = 20;
    int32 page{};
    FIELDS(p, userNo, page_rows, page, Secret(loginSessionKey))
};

struct KRVTV_FINAL_LIST_RES : WebList<KRVTV_FINAL_Info> {};

struct KRVTV_FINAL_LIKE_REQ : WebRequest<10> {
    int32 videoNo{};
    FIELDS(p, userNo, videoNo, Secret(loginSessionKey))
};

struct KRVTV_FINAL_REPLY_REQ : WebRequest<11> {
    int32 videoNo{};
    int32 commentNo{};
    string comment;
    FIELDS(p, userNo, videoNo, commentNo, comment, Secret(loginSessionKey))
};

// Adds nothing to the TV reply, members and FIELDS included; the type of its own keeps request and
// reply paired by name.
struct KRVTV_FINAL_REPLY_RES : KRVTV_REPLY_RES {};

struct KRVTV_FINAL_REPLYLIST_REQ : WebRequest<12> {
    int32 videoNo{};
    int32 page_rows = 20;
    int32 page{};
    FIELDS(p, userNo, videoNo, page_rows, page, Secret(loginSessionKey))
};

struct KRVTV_FINAL_REPLYLIST_RES : WebList<KRVTV_FINAL_REPLY_Info> {};

struct KRVTV_FINAL_REPLYLIKE_REQ : WebRequest<13> {
    int32 commentNo{};
    FIELDS(p, userNo, commentNo, Secret(loginSessionKey))
};

struct KRVTV_FINAL_REPLY_EDIT_REQ : WebRequest<14> {
    int32 commentNo{};
    string comment;
    FIELDS(p, userNo, commentNo, comment, Secret(loginSessionKey))
};

struct KRVTV_FINAL_REPLY_DEL_REQ : WebRequest<15> {
    int32 commentNo{};
    FIELDS(p, userNo, commentNo, Secret(loginSessionKey))
};

struct KRVTV_FINAL_LOG_Info : WebRecord {
    // A record with one member, so the list gives the hands' numbers and not their content. Each
    // hand is then fetched by KRVTV_FINAL_HAND_REQ.
    int32 hNo{};
    FIELDS(hNo)
};

// Asks for the hands of a tournament.
struct KRVTV_FINAL_LOG_REQ : WebRequest<16> {
    int32 tiNo{};
    FIELDS(p, userNo, tiNo, Secret(loginSessionKey))
};

struct KRVTV_FINAL_LOG_RES : WebList<KRVTV_FINAL_LOG_Info> {};

struct KRVTV_FINAL_HAND_REQ : WebRequest<17> {
    // Both numbers are needed: tiNo as in the request for the list, and an hNo out of that list.
    // For hand 5, send the same tiNo with hNo 5.
    int32 tiNo{};
    int32 hNo{};
    FIELDS(p, userNo, tiNo, hNo, Secret(loginSessionKey))
};

// The hand in the encoded form of the replays.
struct KRVTV_FINAL_HAND_RES : WebRecord {
    int32 result = -1;
    // Text that has to be decoded before it can be played; check result first.
    string replay_log;
    FIELDS(result, replay_log)
};

}  // namespace packets
