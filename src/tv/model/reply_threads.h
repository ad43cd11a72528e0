#pragma once

#include <memory>
#include <vector>

#include "engine/lists/tree_counter.h"
#include "net/packets/web/videos.h"
#include "tv/model/video_kind.h"

namespace tv {

// A reply and the answers to it, which have none themselves.
struct ReplyData {
    packets::KRVTV_REPLY_Info info;
    std::vector<std::shared_ptr<ReplyData>> children;

    bool IsChild(int32 cno) const;
};
using Reply = std::shared_ptr<ReplyData>;

// The replies to one video, in threads that open and close.
class ReplyThreads {
public:
    using Page = packets::List<packets::KRVTV_REPLY_Info>;

    explicit ReplyThreads(VideoKind kind = VideoKind::Tv) : kind_(kind) {}

    // Puts a page of the service behind what is there. The pages shift as players write: of videos, replies
    // that are there already are passed over, and new answers join their threads. Final tables only append.
    void Add(const Page& page);
    // What the player wrote, and the service has numbered. Answers go to the thread of `parent`, if it is
    // here. Every thread opens.
    void AddOwn(const packets::KRVTV_REPLY_Info& reply, int32 parent);

    int Rows() const { return rows_.Rows(); }
    struct Row {
        Reply reply;  // none: there is no such row
        int thread = -1;
        bool is_child = false;
        bool expanded = false;
    };
    Row Find(int row) const;
    void OnExpandClicked(int thread) { rows_.SetExpanded(thread, !rows_.Expanded(thread)); }

private:
    void CountRows();

    VideoKind kind_;
    std::vector<Reply> replyDataList;
    engine::TreeCounter rows_;
};

}  // namespace tv
