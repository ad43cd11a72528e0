#pragma once

#include <functional>
#include <string>

#include "engine/core/routine.h"
#include "studio/singleton.h"
#include "tv/model/reply_threads.h"

// What players do with videos and replies. The routines belong to the page that starts them, and their
// callbacks come only when all went well.
namespace tv {

using Done = std::function<void()>;

engine::Routine LoadReplies(VideoKind kind, int32 video, int page,
                            std::function<void(const ReplyThreads::Page&)> take);
// `parent` is the reply that is answered, or 0. The new one's number comes back.
engine::Routine WriteReply(VideoKind kind, int32 video, int32 parent, const std::string& text,
                           std::function<void(int32 cno)> done);
engine::Routine EditReply(VideoKind kind, int32 reply, const std::string& text, Done done);
engine::Routine DeleteReply(VideoKind kind, int32 reply, Done done);

// What counts for missions, or for others, whatever becomes of the screen: a like, a film that was opened.
// Liking and taking it back is the same request.
class VideoReports : public studio::QNMonoSingleton<VideoReports> {
public:
    void LikeReply(VideoKind kind, int32 reply);
    void LikeVideo(VideoKind kind, int32 video);
    void Watched(VideoKind kind);
    EXPOSE(VideoReports)
};

}  // namespace tv
