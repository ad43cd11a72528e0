#pragma once

#include "pc/window/menus/table_menu_item.h"
#include "table/screen/table_popup_base.h"

namespace pc {

// The ways to leave a table, offered when the player closes its window.
class TableExitPopup : public table::TablePopupBase {
public:
    void Refresh();
    void OnFixedFrame() override { ShowWhetherItMoves(); }

private:
    bool Fill() override;
    bool IsBusy() const;
    void ShowWhetherItMoves();
    void MoveTable();
    void Exit();
    void ExitAfterHandEnd(bool isOn, bool isAll);

    engine::Ref<TableMenuItem> _itemMoveTable, _itemExit, _itemExitAfterHandEnd,
        _itemExitAfterHandEndAllTable;
    EXPOSE(TableExitPopup, _itemMoveTable, _itemExit, _itemExitAfterHandEnd, _itemExitAfterHandEndAllTable)
};

}  // namespace pc
