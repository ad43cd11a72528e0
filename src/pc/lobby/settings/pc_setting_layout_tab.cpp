/*
 * Shows the places for table layouts, lets the player choose and name one, and saves or applies
 * the windows' arrangement under its index. Set empties the rows and Load fills in those that are
 * stored, while _sel_index holds the choice, or -1 for none. ShowButtons works out from the
 * choice, its name and the number of open tables what can be done, so it runs after each change to
 * one of them.
 */
#include "pc/lobby/settings/pc_setting_layout_tab.h"

#include "app/game_setting_manager.h"
#include "app/hot_keys.h"
#include "app/toasts.h"
#include "engine/ui/surface.h"
#include "pc/desktop/table_layouts.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "table/model/pc_tables.h"

namespace pc {
namespace {

using app::Toast;

// Without a network manager there are no tables to count, so the callers need no case of their own
// for it.
int OpenTables() {
    const auto lobby = PCLobbyNetworkManager::Instance();
    return lobby ? lobby->GetOpenedTableCount() : 0;
}

void TellShortly(const char* term, Toast::Icon icon) {
    Toast::Wanted().Raise({engine::Terms::Text(term), 0.5, icon});
}

void Sort(Table_Sort_Type type) {
    // A count above 0 proves that the manager exists, so it is used without another test.
    if (OpenTables() > 0) PCLobbyNetworkManager::Instance()->TableSort(type);
}

}  // namespace

// --- A place

void Item_PC_Layout::Set(int index, const std::string& name, bool isload) {
    _index = index;
    GetObject().SetName("layout" + std::to_string(index));
    _loaded = isload;
    // Indexes count from 0, while the player sees 1 for the first place.
    _number->SetNumber(index + 1);
    _name->SetSilent(name);
    _state->SetTerm(isload ? "setting_layout_saved" : "setting_layout_free");
}

void Item_PC_Layout::Set_On(bool onoff) { _on->SetActive(onoff); }

// Whoever goes to the name has chosen the place.
void Item_PC_Layout::OnFrame() {
    const bool focused = _name->Focused();
    // The exchange comes first so that the new state is kept whether or not the rest is tested.
    // Only the step from unfocused to focused selects; otherwise the choice would be raised again
    // in every frame that the field has focus.
    if (!std::exchange(was_focused_, focused) && focused) OnClick();
}

// --- All four

void PC_SettingLayoutTab::OnCreated() {
    for (const auto& row : _vList) {
        row->Selected.Add(this, &PC_SettingLayoutTab::OnClick_Layout);
        row->Renamed.Add(this, &PC_SettingLayoutTab::ShowButtons);
    }
    // Opening or closing tables changes what the buttons may do, even if nothing is touched in
    // this tab.
    table::PcTables::Changed.Add(this, &PC_SettingLayoutTab::ShowButtons);
}

void PC_SettingLayoutTab::Set() {
    // Load writes only to places that have a stored layout, so the others must be emptied here or
    // they would keep an old name.
    for (int i = 0; i < std::ssize(_vList); ++i) {
        _vList[size_t(i)]->Set(i, "", false);
        _vList[size_t(i)]->Set_On(false);
    }
    _sel_index = -1;
    Load();
    ShowButtons();
    ShowKeys();
}

void PC_SettingLayoutTab::ShowKeys() {
    const auto show = [](engine::Text& text, app::HotKeyType type) {
        const std::string key = app::HotKeyManager::Instance()->GetHotKeyText(type, false);
        // An action without a key shows the term for none, and neither text appears while the
        // player has hotkey display turned off.
        text.Set(key.empty() ? engine::Terms::Text("krv_hotkey_none") : key);
        text.Show(app::GameSettingManager::Instance()->IsShowHotkey());
    };
    show(*_textHotkey_tileSort, app::HotKeyType::TileSort);
    show(*_textHotkey_cascadeSort, app::HotKeyType::CascadeSort);
}

void PC_SettingLayoutTab::Load() {
    GlobalFunctionPC::LoadLayoutList();
    for (const TableLayout& layout : GlobalFunctionPC::GetTableLayoutList())
        if (layout.layoutIndex >= 0 && layout.layoutIndex < std::ssize(_vList))
            _vList[size_t(layout.layoutIndex)]->Set(layout.layoutIndex, layout.name, true);
}

void PC_SettingLayoutTab::OnClick_Layout(int index) {
    _sel_index = index;
    for (int i = 0; i < std::ssize(_vList); ++i) _vList[size_t(i)]->Set_On(i == index);
    ShowButtons();
}

void PC_SettingLayoutTab::ShowButtons() {
    const bool tables = OpenTables() > 0;
    const auto selected = _sel_index >= 0 ? _vList[size_t(_sel_index)] : engine::Ref<Item_PC_Layout>();
    // Saving needs a name and applying needs a stored layout. With one table open, a free place
    // that has been given a name offers save but not apply.
    _btn_save->SetActive(selected && tables && !selected->Get_name().empty());
    _btn_apply->SetActive(selected && tables && selected->Get_load());
    if (_goNoTables) _goNoTables->SetActive(!tables);
}

void PC_SettingLayoutTab::OnClick_LayOutSave() {
    // Needs a chosen place: -1 turns into a huge index, for which at() throws. The save button is
    // inactive without a choice.
    const std::string name = _vList.at(size_t(_sel_index))->Get_name();
    if (name.empty()) return TellShortly("krv_notice_name_done", Toast::Icon::Fail);
    if (OpenTables() == 0) return TellShortly("krv_notice_table_none_open", Toast::Icon::Fail);
    const bool saved =
        GlobalFunctionPC::SaveTableLayout(_sel_index, name, app::GameSettingManager::IsHorizontalMode());
    TellShortly(saved ? "krv_notice_rayouts" : "setting_layout_failed",
                saved ? Toast::Icon::Check : Toast::Icon::Fail);
    // Reading the list again marks the place as saved, and then ShowButtons can offer to apply it.
    // It also puts stored names back over unsaved changes in other places.
    Load();
    ShowButtons();
}

// All tables are upright in this version, so every layout fits them.
void PC_SettingLayoutTab::OnClick_LayOutApply() {
    if (OpenTables() == 0) return TellShortly("krv_notice_table_none_open", Toast::Icon::Fail);
    // The index goes on unchecked; ShowButtons offers this button only for a chosen place with a
    // stored layout.
    GlobalFunctionPC::LoadTableLayout(_sel_index);
    TellShortly("krv_notice_rayouts_done", Toast::Icon::Check);
}

void PC_SettingLayoutTab::LayOutApply() {
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Broadcast_P_Table_Custom_Layout_REQ_PC(_sel_index);
}

void PC_SettingLayoutTab::OnClickTileSort() { Sort(Table_Sort_Type::Tile); }
void PC_SettingLayoutTab::OnClickCascadeSort() { Sort(Table_Sort_Type::Cascade); }

}  // namespace pc
