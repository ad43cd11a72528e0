/*
 * Shows a star in one of two states and flips it on a click, then tells the callback the new
 * state. StandFor ties the star to one stored bookmark, by reading its state first and then
 * setting a callback that writes to the store.
 */
#include "pc/lobby/bookmarks/bookmark_button.h"

#include "app/bookmarks.h"

namespace pc {

using app::Bookmarks;

void BookmarkButton::OnCreated() { _btn_bookmark->Clicked.Add(this, &BookmarkButton::OnClick); }

void BookmarkButton::SetBookmarkButton(bool active) {
    isActive = active;
    _img_bookmarkOn->Show(active);
    _img_bookmarkOff->Show(!active);
}

void BookmarkButton::StandFor(app::BOOKMARK_KIND kind, std::string item) {
    SetBookmarkButton(Bookmarks::Instance()->isBookMaked(kind, item));
    Init([kind, item = std::move(item)](bool set) {
        if (set) return Bookmarks::Instance()->RegistBookMarkData(kind, item);
        Bookmarks::Instance()->Remove_BookMarkData(kind, item);
    });
}

void BookmarkButton::OnClick() {
    // A full store stops only adding: a star that is set can still be cleared.
    if (!isActive && Bookmarks::Instance()->isMaxBookMarkCount()) return;
    SetBookmarkButton(!isActive);
    // A copy, because the owner may fill the button anew in its callback.
    if (const auto callback = _callback) callback(isActive);
}

}  // namespace pc
