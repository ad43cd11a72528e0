#pragma once

#include <functional>

#include "ui/widgets/parts/paged_list.h"

namespace tv {

// Fills a list from the web service, page by page: videos, final tables, replies.
//
//     loader_.Bind(*this, _list, [this](int page, auto done) { return SendPacketWebReq(..., done); });
//     loader_.Restart();
//
// Only one page is under way. A new beginning drops it, so it never joins another tag's or video's rows. One
// that failed, or came empty, is the next to be asked for.
class PageLoader {
public:
    using Arrived = std::function<void(size_t records, int rows)>;  // in this page, in the whole list
    using Ask = std::function<engine::Routine(int page, Arrived arrived)>;

    void Bind(engine::Component& owner, engine::Ref<ui::PagedList> list, Ask ask);
    void Restart();  // the owner has forgotten what it had
    // For OnShown: hiding the owner has ended what was under way.
    void Resume();

private:
    void Load();
    engine::Routine LoadPage(int page);

    engine::Component* owner_ = nullptr;
    engine::Ref<ui::PagedList> list_;
    Ask ask_;
    int currentPageNumber = 0;  // the last one that had something
    engine::RoutineSlot loading_;
};

}  // namespace tv
