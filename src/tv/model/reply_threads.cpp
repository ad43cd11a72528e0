/*
 * Turns the server's flat pages of replies into threads with their answers. A reply of level 1
 * opens a thread, and those of level 2 belong to the thread with the same lv. rows_ holds the
 * number of answers of each thread in the order of replyDataList, and Find uses it to get from a
 * row to its reply, so the two must change together.
 */
#include "tv/model/reply_threads.h"

#include <algorithm>

namespace tv {
namespace {

constexpr int32 kThreadLevel = 1, kAnswerLevel = 2;

// Collects the answers from the same page only, in page order. If `top` has lv 7, the level 2
// replies with lv 7 become its children.
Reply ThreadOf(const packets::KRVTV_REPLY_Info& top, const ReplyThreads::Page& page) {
    auto thread = std::make_shared<ReplyData>(ReplyData{top, {}});
    for (const auto& info : page)
        if (info.comment_lv == kAnswerLevel && info.lv == top.lv)
            thread->children.push_back(std::make_shared<ReplyData>(ReplyData{info, {}}));
    return thread;
}

}  // namespace

bool ReplyData::IsChild(int32 cno) const {
    return std::ranges::any_of(children, [cno](const Reply& child) { return child->info.cno == cno; });
}

void ReplyThreads::Add(const Page& page) {
    // Pages of finals are appended as they come, without a look at which threads are already held.
    const bool merges = kind_ != VideoKind::Final;
    const auto held = [this](int32 cno) {
        return std::ranges::any_of(replyDataList,
                                   [cno](const Reply& thread) { return thread->info.cno == cno; });
    };
    std::vector<Reply> fresh;
    for (const auto& info : page)
        if (info.comment_lv == kThreadLevel && !(merges && held(info.cno)))
            fresh.push_back(ThreadOf(info, page));
    if (fresh.empty()) return;

    // Older threads may have answers on this page too. Each goes to the front, so new answers 4
    // and 5 end up as 5, 4 before the earlier ones. The fresh threads aren't in the list yet and
    // have theirs from ThreadOf.
    if (merges)
        for (const Reply& thread : replyDataList)
            for (const auto& info : page)
                if (info.comment_lv == kAnswerLevel && info.lv == thread->info.lv &&
                    !thread->IsChild(info.cno))
                    thread->children.insert(thread->children.begin(),
                                            std::make_shared<ReplyData>(ReplyData{info, {}}));
    for (const Reply& thread : fresh) {
        replyDataList.push_back(thread);
        rows_.Add(int(thread->children.size()));
    }
    // Merging may have added answers to older threads, whose counts in rows_ would then be too
    // low.
    if (merges) CountRows();
}

void ReplyThreads::AddOwn(const packets::KRVTV_REPLY_Info& reply, int32 parent) {
    const auto own = std::make_shared<ReplyData>(ReplyData{reply, {}});
    if (parent == 0) {
        replyDataList.insert(replyDataList.begin(), own);
    } else {
        const auto thread =
            std::ranges::find(replyDataList, parent, [](const Reply& r) { return r->info.cno; });
        // The answered thread isn't held, so nothing changes and the counts stay right.
        if (thread == replyDataList.end()) return;
        (*thread)->children.insert((*thread)->children.begin(), own);
    }
    // The new reply went in at the front, so adding one more count at the end wouldn't match the
    // list.
    CountRows();
}

ReplyThreads::Row ReplyThreads::Find(int row) const {
    const engine::TreeCounter::Place place = rows_.Find(row);
    // A row that belongs to no thread gives an empty Row, which callers have to expect.
    if (place.group < 0) return {};
    const Reply& thread = replyDataList[size_t(place.group)];
    return {place.IsChild() ? thread->children[size_t(place.child)] : thread, place.group, place.IsChild(),
            rows_.Expanded(place.group)};
}

void ReplyThreads::CountRows() {
    rows_.Clear();
    // Has to follow the list's order, since Find takes the group number as an index into
    // replyDataList.
    for (const Reply& thread : replyDataList) rows_.Add(int(thread->children.size()));
}

}  // namespace tv
