#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "ui/widgets/buttons/combo_box.h"

namespace ui {

// An entry of a ComboBox. Its arrow shows the order, its mark that it is the chosen one.
class UserList_AscendingOrderCheck : public engine::Component {
public:
    using SelectItem = std::function<void(int index, SortOrder order)>;

    void Set(int index, std::string_view text, SelectItem selectItem, SortOrder sortOrder);
    void SetText(std::string_view text) { _text->Set(text); }
    std::string GetText() const { return _text->Get(); }
    void ChangeState(SortOrder order);
    void SetOrder(SortOrder order) { ChangeState(order); }
    SortOrder GetOrder() const { return _order; }
    void HideOrder();  // for boxes that don't sort
    void SetCheckMark(bool on);

private:
    void OnClick();

    engine::Ref<engine::Text> _text;
    engine::Ref<engine::Object> _goUpImage, _goDownImage, _goCheckImage;
    std::vector<engine::Ref<engine::Object>> _imglist;  // icons by entry; only its own is shown
    engine::Ref<engine::Image> _BackImage;
    engine::Color _setcolor{218, 218, 218}, _normalcolor{255, 255, 255};
    engine::Color _back_setcolor{255, 255, 255}, _back_normalcolor{255, 255, 255};
    bool is_Pc_Setting = false;  // a checked text is black

    SortOrder _order = SortOrder::DescendingPower;
    int _index = -1;
    SelectItem _selectItem;
    EXPOSE(UserList_AscendingOrderCheck, _text, _goUpImage, _goDownImage, _goCheckImage, _imglist, _BackImage,
           _setcolor, _normalcolor, _back_setcolor, _back_normalcolor, is_Pc_Setting, OnClick)
};

}  // namespace ui
