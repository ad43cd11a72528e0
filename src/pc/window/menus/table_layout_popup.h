#pragma once

#include "pc/window/menus/table_menu_item.h"
#include "table/screen/table_popup_base.h"

namespace pc {

// The menu for the size of this window, and the arrangement of all.
class TableLayoutPopup : public table::TablePopupBase {
public:
    void ApplyLayout(size_t index);  // its place among the saved ones
    void RefreshApplyLayoutButton();

private:
    bool Fill() override;
    void Bind(const engine::Ref<TableMenuItem>& item,
              std::function<void()> action);  // it closes the menu too

    engine::Ref<TableMenuItem> _itemDefaultSize, _itemTableMode, _itemSortTile, _itemSortCascade, _itemLayout;
    std::vector<engine::Ref<TableMenuItem>> _itemLayoutSettings;
    EXPOSE(TableLayoutPopup, _itemDefaultSize, _itemTableMode, _itemSortTile, _itemSortCascade, _itemLayout,
           _itemLayoutSettings)
};

}  // namespace pc
