#pragma once

#include "net/packets/core/enumeration.h"
#include "table/popups/table_menu_mobile_item.h"
#include "table/screen/table_popup_base.h"

namespace table {

ENUM(TableMenuBtnType, int, PlayContinue, Return, AddChip, Setting, Sitout, StandUp, MoveTable, ExitReserve,
     Exit, Lobby, Host, Counter, CallTime, MainLobby, TileTable, CascadeTable)

// What drops from a table's menu button. The questions that it asks outlive it, and act on the table by its
// key.
class TableMenuPopup : public TablePopupBase {
public:
    using BtnType = TableMenuBtnType;

    // Again whenever the player's seat changes while the menu is open.
    void UpdateUIItems();
    void OnFrame() override;

private:
    bool Fill() override;
    void SetPosition(engine::Ref<engine::Object> parent);
    engine::Ref<TableMenuMobileItem> Item(BtnType type) const;
    void AddItem(BtnType type, bool isDisable = false);
    void UpdateMoveItem();
    bool CanSitout(const TableInfo& table) const;
    void UpdateSitoutItem(const TableInfo& table);
    void OnClickItem(BtnType type);

    std::vector<engine::Ref<TableMenuMobileItem>> items_;
    engine::Ref<engine::Object> _trBase;
    bool is_busy_ = false;
    EXPOSE(TableMenuPopup, _trBase)
};

}  // namespace table
