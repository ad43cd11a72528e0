/*
 * Builds a page at its first opening and keeps it; open_ remembers which page is shown, so that
 * Leave, Close and Refresh do nothing before an opening or after a close.
 */
#include "lobby/lists/hosts/list_page_slot.h"

namespace lobby {

void ListPageSlot::Open(const ListOpening& opening) {
    GetObject().SetActive(true);
    if (!page_) page_ = kPageBuilders[int(opening.page)](GetObject());
    _goUnavailable->SetActive(!page_);
    open_ = opening.page;
    if (page_) page_->OpenPage(opening);
}

void ListPageSlot::Leave() {
    if (page_ && open_) page_->LeavePage();
}

void ListPageSlot::Close() {
    if (std::exchange(open_, std::nullopt) && page_) page_->ClosePage();
}

void ListPageSlot::Refresh() {
    if (page_ && open_) page_->RefreshPage(*open_);
}

}  // namespace lobby
