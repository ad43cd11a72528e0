#pragma once
#include "engine/core/component.h"

namespace ui {

// A row of a list that opens to show more. Its layout is a column, so it grows with what it shows.
class gridItem_ExpandBase : public engine::Component {
public:
    // Rows are used again for other items. A row stays open only while it shows the same one.
    void SetItemData(int itemIndex);
    void ShrinkAllItem() { Expand(false); }
    void DisableExpand(bool disable);
    bool IsExpanded() const { return _isExpand; }
    // The "open" mark never shows while opening is disabled.
    void ShowExpandImage(bool show);

    // What the row grows by when it opens, in whole layout units.
    int GetExpandHeight() const;

    // --- For rows that hold a scroll view. Without one these do nothing, or answer 0.
    void SetExpandHeight(int height);
    void ShowScrollBar(bool show);
    int GetItemSize() const;  // the height of an item in the inner list

protected:
    virtual void OnExpandChanged() {}

private:
    void OnClickExpandButton();
    void Expand(bool expand);
    void ShowMarks();
    void TellList();

    engine::Ref<engine::Object> _goExpandContent;
    engine::Ref<engine::Object> _goExpandImage;  // "open", seen while it is closed
    engine::Ref<engine::Object> _goShrinkImage;  // "close"
    int _itemIndex = -1;
    bool _isExpand = false;
    bool _isDisableExpand = false;
    EXPOSE(gridItem_ExpandBase, _goExpandContent, _goExpandImage, _goShrinkImage, OnClickExpandButton)
};

}  // namespace ui
