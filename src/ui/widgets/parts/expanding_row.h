#pragma once
#include "engine/core/component.h"

namespace ui {

// A row of a list that opens to show more. Its layout is a column, so it grows with what it shows.
class gridItem_ExpandBase : public engine::Component {
public:
    // Rows are used again for other items: whoever fills them says whether this one is open.
    void SetItemData(bool expanded);
    void ShrinkAllItem() { Expand(false); }
    void DisableExpand(bool disable);
    bool IsExpanded() const { return _isExpand; }

protected:
    virtual void OnExpandChanged() {}

private:
    void OnClickExpandButton();
    void Expand(bool expand);
    void ShowMarks();

    engine::Ref<engine::Object> _goExpandContent;
    engine::Ref<engine::Object> _goExpandImage;  // "open", seen while it is closed
    engine::Ref<engine::Object> _goShrinkImage;  // "close"
    bool _isExpand = false;
    bool _isDisableExpand = false;
    EXPOSE(gridItem_ExpandBase, _goExpandContent, _goExpandImage, _goShrinkImage, OnClickExpandButton)
};

}  // namespace ui
