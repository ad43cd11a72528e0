#pragma once

#include <map>
#include <set>
#include <vector>

#include "net/packets/web/videos.h"
#include "sandbox/server/world.h"

namespace sandbox {

enum class VideoKind { Tv, Tutorial, Final };

// What players think of a video, or wrote about it. The first likes and comments are the house players'.
struct Discussed {
    packets::int32 likes = 0;
    std::set<int64_t> liked_by;
    std::vector<packets::KRVTV_REPLY_Info> comments;  // the newest thread first, its answers anywhere
};
Discussed& DiscussionOf(World& world, VideoKind kind, packets::int32 video);

template <class Info>
void PutCounts(User& user, VideoKind kind, packets::int32 video, Info& info) {
    const Discussed& discussed = DiscussionOf(user.world, kind, video);
    info.like_count = discussed.likes + packets::int32(discussed.liked_by.size());
    info.comment_count = packets::int32(discussed.comments.size());
    info.my_like = discussed.liked_by.contains(user.number);
}

}  // namespace sandbox
