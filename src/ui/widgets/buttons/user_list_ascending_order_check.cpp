/*
 * Fills one entry of a list and shows its icon, arrow and mark as it is told. A click hands the
 * stored index and order to the handler and changes nothing here by itself; a new order comes in
 * through ChangeState.
 */
#include "ui/widgets/buttons/user_list_ascending_order_check.h"

namespace ui {

void UserList_AscendingOrderCheck::Set(int index, std::string_view text, SelectItem selectItem,
                                       SortOrder sortOrder) {
    _index = index;
    SetText(text);
    _selectItem = std::move(selectItem);
    for (size_t i = 0; i < _imglist.size(); ++i)
        if (_imglist[i]) _imglist[i]->SetActive(int(i) == index);
    ChangeState(sortOrder);
}

void UserList_AscendingOrderCheck::ChangeState(SortOrder order) {
    _order = order;
    const bool up = order == SortOrder::AscendingOrder;
    if (_goUpImage) _goUpImage->SetActive(up);
    if (_goDownImage) _goDownImage->SetActive(!up);
}

void UserList_AscendingOrderCheck::HideOrder() {
    // _order stays as it is, so a click still reports it.
    if (_goUpImage) _goUpImage->SetActive(false);
    if (_goDownImage) _goDownImage->SetActive(false);
}

void UserList_AscendingOrderCheck::OnClick() {
    // The copy keeps the handler alive if it calls Set, which replaces _selectItem. An empty one
    // is skipped.
    if (const SelectItem select = _selectItem) select(_index, _order);
}

void UserList_AscendingOrderCheck::SetCheckMark(bool on) {
    // Without a mark object the colours of text and background stay as they are too.
    if (!_goCheckImage) return;
    _goCheckImage->SetActive(on);
    _text->SetColor(!on ? _normalcolor : is_Pc_Setting ? engine::Color{0, 0, 0} : _setcolor);
    _BackImage->SetTint(on ? _back_setcolor : _back_normalcolor);
}

}  // namespace ui
