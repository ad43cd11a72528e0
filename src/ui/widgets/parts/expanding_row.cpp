#include "ui/widgets/parts/expanding_row.h"

#include "engine/lists/list_row.h"

namespace ui {

void gridItem_ExpandBase::SetItemData(bool expanded) {
    _isExpand = expanded;
    ShowMarks();
}

void gridItem_ExpandBase::DisableExpand(bool disable) {
    _isDisableExpand = disable;
    ShowMarks();
}

void gridItem_ExpandBase::OnClickExpandButton() {
    if (!_isDisableExpand) Expand(!_isExpand);
}

void gridItem_ExpandBase::Expand(bool expand) {
    _isExpand = expand;
    ShowMarks();
    if (const engine::Ref<engine::ListRow> row = GetObject().Get<engine::ListRow>()) row->SizeChanged();
}

void gridItem_ExpandBase::ShowMarks() {
    if (_goExpandContent) _goExpandContent->SetActive(_isExpand);
    if (_goExpandImage) _goExpandImage->SetActive(!_isExpand && !_isDisableExpand);
    if (_goShrinkImage) _goShrinkImage->SetActive(_isExpand);
    OnExpandChanged();
}

}  // namespace ui
