#pragma once

#include "lobby/lists/rings/ring_row.h"
#include "pc/lobby/bookmarks/bookmark_button.h"

namespace pc {

// One group in the PC's list. A click selects it, and its star bookmarks it.
class Item_RingGameList_PC : public lobby::RingRow {
public:
    using RingRow::UpdateInfo;
    void UpdateInfo(const lobby::Group& group, lobby::RowOptions options, bool isSelected,
                    std::function<void(const lobby::Group&)> callback_selected);
    void SetSelected(bool isSelected);

    void OnCreated() override;

private:
    void Enter() override;
    void OnSelectItem();
    void OnChange_BookMark(bool wanted);
    void ShowBookmark();

    engine::Ref<BookmarkButton> _btn_bookMark;
    engine::Ref<engine::Text> _text_enter;
    std::function<void(const lobby::Group&)> _callback_selected;
    EXPOSE(Item_RingGameList_PC, _btn_bookMark, _text_enter, OnSelectItem)
};

}  // namespace pc
