/*
 * A new item, a click or a shrink sets the open flag, and ShowMarks brings the content and both
 * marks in line with it. Expand also tells the list row that its size changed.
 */
#include "ui/widgets/parts/expanding_row.h"

#include "engine/lists/list_view.h"
#include "engine/ui/container.h"

namespace ui {

void gridItem_ExpandBase::SetItemData(int itemIndex) {
    // A row that goes from item 4 to item 7 closes; given item 4 again, it stays as it was.
    if (std::exchange(_itemIndex, itemIndex) != itemIndex) _isExpand = false;
    ShowMarks();
}

void gridItem_ExpandBase::DisableExpand(bool disable) {
    _isDisableExpand = disable;
    ShowMarks();
}

void gridItem_ExpandBase::OnClickExpandButton() {
    // Disabling blocks only the click: an open row stays open, and ShrinkAllItem still closes it.
    if (!_isDisableExpand) Expand(!_isExpand);
}

void gridItem_ExpandBase::Expand(bool expand) {
    _isExpand = expand;
    ShowMarks();
    TellList();
}

void gridItem_ExpandBase::TellList() {
    if (const engine::Ref<engine::ListRow> row = GetObject().Get<engine::ListRow>()) row->SizeChanged();
}

void gridItem_ExpandBase::ShowMarks() {
    if (_goExpandContent) _goExpandContent->SetActive(_isExpand);
    ShowExpandImage(!_isExpand);
    if (_goShrinkImage) _goShrinkImage->SetActive(_isExpand);
    OnExpandChanged();
}

void gridItem_ExpandBase::ShowExpandImage(bool show) {
    if (_goExpandImage) _goExpandImage->SetActive(show && !_isDisableExpand);
}

int gridItem_ExpandBase::GetExpandHeight() const {
    // Measured at the row's present width; a fraction is cut off, so 120.8 gives 120.
    return _goExpandContent ? int(engine::WantedSize(*_goExpandContent, GetObject().Size().x).y) : 0;
}

void gridItem_ExpandBase::SetExpandHeight(int height) {
    const auto view = GetObject().GetBelow<engine::ScrollView>(true);
    if (!view) return;
    engine::Cell::Of(view->GetObject()).SetSize({-1, float(height)});
    // A closed row tells the list when it opens, through Expand.
    if (_isExpand) TellList();
}

void gridItem_ExpandBase::ShowScrollBar(bool show) {
    if (const auto view = GetObject().GetBelow<engine::ScrollView>(true)) view->ShowBar(show);
}

int gridItem_ExpandBase::GetItemSize() const {
    const auto list = GetObject().GetBelow<engine::ListView>(true);
    if (!list || list->ShownRows().empty()) return 0;
    return int(list->ShownRows().front().row->Size().y);
}

}  // namespace ui
