#pragma once

#include "pc/window/menus/table_menu_item.h"
#include "table/screen/table_popup_base.h"

namespace pc {

// The menu for sitting out and coming back, at this table or at all.
class SitoutPopup : public table::TablePopupBase {
public:
    void Refresh();
    void OnFixedFrame() override { Refresh(); }  // the server, too, may sit him out

private:
    bool Fill() override;
    void Sitout(bool isOn, bool isAll);
    void Comeback(bool isAll);

    engine::Ref<TableMenuItem> _itemSitout, _itemSitoutAll, _itemComeback, _itemComebackAll;
    EXPOSE(SitoutPopup, _itemSitout, _itemSitoutAll, _itemComeback, _itemComebackAll)
};

}  // namespace pc
