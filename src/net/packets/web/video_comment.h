#pragma once

#include "engine/data/dates.h"
#include "net/packets/web/request.h"

namespace packets {

// comment_lv: 1 is a comment on the video, 2 the answer to one.
template <class Flag>
class VideoComment : public WebRecord {
public:
    string nick;
    string ui_img;
    string date;
    string comment;
    int32 like_count{};
    Flag del{};
    int32 cno{};
    int64 uno{};
    int32 my_like{};
    int32 lv{};
    int32 comment_lv{};
    FIELDS(nick, ui_img, date, comment, like_count, del, cno, uno, my_like, lv, comment_lv)

    VideoComment() = default;
    // What the player has just posted, to show it before the list comes again.
    VideoComment(string text, int32 number, int32 level, int32 comment_level, engine::LocalTime now)
        : nick(WebUser::Current().name),
          ui_img(WebUser::Current().avatar),
          date(engine::DateText(now, "yyyy-M-d")),
          comment(std::move(text)),
          cno(number),
          uno(WebUser::Current().userNo),
          lv(level),
          comment_lv(comment_level) {}
};

// On TV and tutorial videos.
struct KRVTV_REPLY_Info : VideoComment<bool> {
    using VideoComment::VideoComment;
};

// On final tables, whose service says the same with a number.
struct KRVTV_FINAL_REPLY_Info : VideoComment<int32> {
    using VideoComment::VideoComment;
};

}  // namespace packets
