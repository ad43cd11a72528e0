/*
 * Fills the menu for the window's size, the table's orientation and the arrangement of all tables.
 * Bind gives each line an action that runs once CloseAnswered has agreed. The default size is set
 * on this window directly, the orientation is a setting change, and sorting and saved layouts are
 * requests over the link. The list from GlobalFunctionPC decides how many layout lines are shown
 * and what each one applies.
 */
#include "pc/window/menus/table_layout_popup.h"

#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "app/text/term.h"
#include "pc/desktop/table_layouts.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"

namespace pc {
namespace {

using app::GameSettingManager;
using Link = PCTableNetworkManager;

const ui::PopupClass<TableLayoutPopup> layout_row(ui::PopupType::Layout);

// The present mode is the new value: a horizontal table asks for "verticaltable" as true, a
// vertical one for false.
void FlipTableMode() { app::RequestSettingChange("verticaltable", GameSettingManager::IsHorizontalMode()); }

void RestoreSize() {
    if (const auto window = PCTableWindow::Instance()) window->SetDefaultSize(true);
}

}  // namespace

bool TableLayoutPopup::Fill() {
    // Loaded first, as RefreshApplyLayoutButton below reads this list.
    GlobalFunctionPC::LoadLayoutList();
    Bind(_itemDefaultSize, RestoreSize);
    Bind(_itemTableMode, FlipTableMode);
    Bind(_itemSortTile, [] { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::Tile); });
    Bind(_itemSortCascade, [] { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::Cascade); });
    Bind(_itemLayout, Link::Send_P_Lobby_Layout_Page_REQ_PC);
    for (size_t i = 0; i < _itemLayoutSettings.size(); ++i)
        Bind(_itemLayoutSettings[i], [this, i] { ApplyLayout(i); });

    _itemDefaultSize->SetShortCut(app::HotKeyType::DefaultWindowSize);
    _itemSortTile->SetShortCut(app::HotKeyType::TileSort);
    _itemSortCascade->SetShortCut(app::HotKeyType::CascadeSort);
    _itemTableMode->SetText(engine::Terms::Text(GameSettingManager::IsHorizontalMode() ? "krv_common_h_t_c"
                                                                                       : "krv_common_w_t_c"));
    RefreshApplyLayoutButton();
    return true;
}

void TableLayoutPopup::Bind(const engine::Ref<TableMenuItem>& item, std::function<void()> action) {
    item->Init([this, action = std::move(action)](bool) {
        // If CloseAnswered refuses, the action is dropped.
        if (CloseAnswered()) action();
    });
}

void TableLayoutPopup::RefreshApplyLayoutButton() {
    const auto& saved = GlobalFunctionPC::GetTableLayoutList();
    for (size_t i = 0; i < _itemLayoutSettings.size(); ++i) {
        _itemLayoutSettings[i]->Show(i < saved.size());
        // The name uses the layout's own number, counted from one. Where layouts 0 and 2 are
        // saved, the lines read 1 and 3, and the second one sends 2.
        if (i < saved.size())
            _itemLayoutSettings[i]->SetText(
                app::FillTerm("krv_common_table_rayouts_add", saved[i].layoutIndex + 1));
    }
}

// The lobby finds a layout by its own number, which differs from its place when one before it is unused.
void TableLayoutPopup::ApplyLayout(size_t index) {
    const auto& saved = GlobalFunctionPC::GetTableLayoutList();
    // This can be called from outside the menu, so a place without a saved layout does nothing.
    if (index >= saved.size()) return;
    // The orientation is requested before the layout, and only if the two differ.
    if (saved[index].isHorizontal != GameSettingManager::IsHorizontalMode()) FlipTableMode();
    Link::Send_P_Table_Custom_Layout_REQ_TableToLobby_PC(saved[index].layoutIndex);
}

}  // namespace pc
