/*
 * Asks for a list's pages one after another through the owner's own request. Bind must come first:
 * Restart and Load use the owner, list and request without a check.
 */
#include "tv/parts/page_loader.h"

namespace tv {

void PageLoader::Bind(engine::Component& owner, engine::Ref<ui::PagedList> list, Ask ask) {
    owner_ = &owner;
    list_ = list;
    ask_ = std::move(ask);
    list_->PageWanted.Add(&owner, [this] { Load(); });
}

void PageLoader::Restart() {
    currentPageNumber = 0;
    list_->Restart();
    Load();
}

void PageLoader::Resume() {
    // A list that still loads with no routine running has lost its request, so the page is asked
    // for again.
    if (list_ && list_->IsLoading() && !loading_.Running()) Load();
}

void PageLoader::Load() { loading_.Restart(*owner_, LoadPage(currentPageNumber + 1)); }

engine::Routine PageLoader::LoadPage(int page) {
    constexpr size_t kPageRows = 20;  // a shorter page is the last one for now
    bool arrived = false;
    co_await ask_(page, [&](size_t records, int rows) {
        arrived = true;
        if (records > 0) currentPageNumber = page;
        list_->ShowRows(size_t(rows), records >= kPageRows);
    });
    if (!arrived) list_->ShowFailure();
}

}  // namespace tv
