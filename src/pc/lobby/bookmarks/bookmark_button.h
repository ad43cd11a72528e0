#pragma once

#include "app/enums.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace pc {

// The star that adds or removes one bookmark.
class BookmarkButton : public engine::Widget {
public:
    // The callback hears the player's choice, and changes the store.
    void Init(std::function<void(bool)> callback) { _callback = std::move(callback); }
    void SetBookmarkButton(bool isActive);  // calls nobody
    // Both in one: shows whether this item is marked, and stores the player's choice.
    void StandFor(app::BOOKMARK_KIND kind, std::string item);
    bool IsSet() const { return isActive; }

    void OnCreated() override;

private:
    void OnClick();

    engine::Ref<engine::Button> _btn_bookmark;
    engine::Ref<engine::Image> _img_bookmarkOn, _img_bookmarkOff;
    bool isActive = false;
    std::function<void(bool)> _callback;
    EXPOSE(BookmarkButton, _btn_bookmark, _img_bookmarkOn, _img_bookmarkOff)
};

}  // namespace pc
