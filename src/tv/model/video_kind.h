#pragma once

#include <memory>

#include "net/packets/core/types.h"

namespace tv {

using packets::int32;
using packets::int64;

// Three kinds of videos have likes and replies, each with requests of its own.
enum class VideoKind { Tv, Tutorial, Final };

// How many videos or replies the service hands out at once. A shorter page is the last one, for now.
inline constexpr int32 kPageRows = 20;

// The numbers of a video or reply that players change. They stay in its record, which lists and pages share:
// so whoever shows them shows the same.
struct Counts {
    int32 number = 0;  // of the video or reply
    std::shared_ptr<int32> likes, my_like, replies;

    Counts() = default;
    template <class Record>
    requires requires(Record& record) { record.vno; }
    explicit Counts(const std::shared_ptr<Record>& record)
        : number(record->vno),
          likes(record, &record->like_count),
          my_like(record, &record->my_like),
          replies(record, &record->comment_count) {}
};

}  // namespace tv
