/*
 * Describes what the client asks about achievements and the records that the answers fill. A
 * request takes its operation, user and session key from WebRequest while it is built, and its
 * FIELDS has to name these inherited members beside its own. The list replies share WebList, so
 * result stays -1 until an answer sets it. Editing the frame is answered with a result alone.
 */
#pragma once

#include "net/packets/web/request.h"

// Achievements. No service takes these yet.
namespace packets {

struct ACHIEVEMENT_Info : WebRecord {
    int32 no{};
    int32 item_no{};
    string title;
    int32 cnt{};
    int32 category{};
    int32 item_idx{};
    int32 grade{};
    FIELDS(no, item_no, title, cnt, category, item_idx, grade)
};

struct ACHIEVEMENT_LIST_REQ : WebRequest<13> {
    // The player whose achievements are wanted, as opposed to userNo, who asks. It starts at 0,
    // and so do the page members, so the caller has to fill them in.
    int64 target_user_no{};
    int32 page_rows{};
    int32 page{};
    FIELDS(p, userNo, Secret(loginSessionKey), target_user_no, page_rows, page)
};

struct ACHIEVEMENT_LIST_RES : WebList<ACHIEVEMENT_Info> {};

struct ACHIEVEMENT_DETAIL_Info : WebRecord {
    int32 no{};
    int32 item_idx{};
    string reg_date;
    int32 collect_type{};
    // A number despite its name; the text of the entry is in ttg_title.
    int32 collect_title{};
    int32 collect_rank{};
    int32 collect_point{};
    string ttg_title;
    FIELDS(no, item_idx, reg_date, collect_type, collect_title, collect_rank, collect_point, ttg_title)
};

struct ACHIEVEMENT_DETAIL_LIST_REQ : WebRequest<14> {
    int64 target_user_no{};
    int32 item_no{};
    int32 page_rows{};
    int32 page{};
    FIELDS(p, userNo, Secret(loginSessionKey), target_user_no, item_no, page_rows, page)
};

struct ACHIEVEMENT_DETAIL_LIST_RES : WebList<ACHIEVEMENT_DETAIL_Info> {};

struct ACHIEVEMENT_VIEW_ALL_Info : WebRecord {
    int32 item_no{};
    int32 cnt{};
    FIELDS(item_no, cnt)
};

struct ACHIEVEMENT_VIEW_ALL_LIST_REQ : WebRequest<15> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

struct ACHIEVEMENT_VIEW_ALL_LIST_RES : WebList<ACHIEVEMENT_VIEW_ALL_Info> {};

struct ACHIEVEMENT_FRAME_Info : WebRecord {
    int32 frame_no{};
    FIELDS(frame_no)
};

struct ACHIEVEMENT_FRAME_LIST_REQ : WebRequest<16> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

struct ACHIEVEMENT_FRAME_LIST_RES : WebList<ACHIEVEMENT_FRAME_Info> {};

struct ACHIEVEMENT_FRAME_EDIT_REQ : WebRequest<17> {
    int32 frame_no{};
    FIELDS(p, userNo, Secret(loginSessionKey), frame_no)
};

struct ACHIEVEMENT_FRAME_EDIT_RES : WebRecord {
    int32 result = -1;
    FIELDS(result)
};

}  // namespace packets
