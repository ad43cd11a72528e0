/*
 * Edits a working copy of the key bindings and makes it count only on saving. A row's button
 * starts the capture in Begin, OnFrame then watches for a key, Take assigns it and Stop ends the
 * waiting. GetList redraws all rows from the copy and compares it with the manager's bindings to
 * decide whether there is anything to save, so it must follow every change to either.
 */
#include "pc/lobby/settings/pc_setting_hot_key_tab.h"

#include "app/game_setting_manager.h"
#include "app/key_bindings.h"
#include "app/text/term.h"
#include "app/toasts.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/settings/pc_page_setting.h"

namespace pc {
namespace {

using app::HotKeyManager;
using app::HotKeyType;
using engine::Terms;
using enum HotKeyType;

// In the layout's order: my turn, windows, amount, seat.
const std::vector<HotKeyType> kGroups[] = {
    {Fold, CheckCall, Raise, Allin},
    {NextFocus, PrevFocus, TileSort, CascadeSort, DefaultWindowSize},
    {BettingButton1, BettingButton2, BettingButton3, BettingButton4, BettingPlus, BettingMinus, InputFocus,
     AddUnit1, AddUnit2, AddUnit3},
    {Sitout, SitoutAllTable, Comeback, ComebackAllTable, ExitAfterHandEnd, ExitAfterHandEndAllTable, Exit}};

// One string serves as the row's object name and as the term for its label.
std::string NameOf(HotKeyType type) { return "hotkey_" + std::string(packets::ToText(type)); }

void Tell(const std::string& text, app::Toast::Icon icon) { app::Toast::Wanted().Raise({text, 2, icon}); }

// The one that is held, or was until this frame; None for none. A binding has one at most.
engine::Key HeldModifier() {
    const engine::UiInput& input = engine::Ui::Get().input;
    // The order decides when several are held: Control and Shift together give Control. A right
    // key is reported as its left twin, so both sides make the same binding.
    const std::pair<engine::Key, engine::Key> kPairs[] = {
        {engine::Key::LeftControl, engine::Key::RightControl},
        {engine::Key::LeftAlt, engine::Key::RightAlt},
        {engine::Key::LeftShift, engine::Key::RightShift},
        {engine::Key::LeftCommand, engine::Key::RightCommand}};
    const auto holds = [&](engine::Key key) { return input.Held(key) || input.WentUp(key); };
    for (const auto& [left, right] : kPairs)
        if (holds(left) || holds(right)) return left;
    return engine::Key::None;
}

}  // namespace

// --- A row

void Item_PC_Hotkey::Set(HotKeyType type) {
    type_ = type;
    GetObject().SetName(NameOf(type));
    _name->SetTerm(NameOf(type));
}

void Item_PC_Hotkey::SetKey(const std::string& key) {
    if (key.empty())
        _key->SetTerm("krv_use_key_input");
    else
        _key->Set(key);
    _key->SetStyle(key.empty() ? "pc-caption" : "pc-strong");
    _none_btn->SetActive(!key.empty());
}

// When the row doesn't wait, the text is left as it is, so SetKey has to come first to put the key
// back in place of the prompt.
void Item_PC_Hotkey::Mark(bool waits) {
    _on->SetActive(waits);
    if (waits) _key->SetTerm("setting_press_key");
}

// --- The tab

void PC_SettingHotKeyTab::OnCreated() {
    // If the layout has fewer groups than the table above, the actions of the remaining ones get
    // no row.
    for (size_t group = 0; group < std::min(_groups.size(), std::size(kGroups)); ++group) {
        for (const HotKeyType type : kGroups[group]) {
            const auto row = engine::Layouts::Build<Item_PC_Hotkey>(*_groups[group]);
            row->Set(type);
            row->SetPressed.Add(this, &PC_SettingHotKeyTab::Begin);
            row->NonePressed.Add(this, &PC_SettingHotKeyTab::Clear);
            Hotkey_List.push_back(row);
        }
    }
}

void PC_SettingHotKeyTab::OnShown() {
    // Showing the tab starts again from the stored bindings, so unsaved edits are gone. The
    // manager gets the same set, and so the save button starts disabled.
    bindings_ = app::KeyBindings::Load();
    HotKeyManager::Instance()->SetHotKeyDic(bindings_);
    Set_Disable_HotKey(app::GameSettingManager::Instance()->IsHotkeyOnOff());
    GetList();
}

// Leaving in the middle of a capture must give Tab its usual work back and clear mIsSetting.
void PC_SettingHotKeyTab::OnHidden() { Stop(); }

void PC_SettingHotKeyTab::Set_Disable_HotKey(bool onoff) {
    if (obj_disable_hotykey) obj_disable_hotykey->SetActive(!onoff);
}

void PC_SettingHotKeyTab::GetList() {
    for (const auto& row : Hotkey_List) {
        // An action without a key has no entry in the map; it isn't stored as an empty binding.
        const auto binding = bindings_.find(row->Type());
        row->SetKey(binding == bindings_.end() ? "" : HotKeyManager::TextOf(binding->second, false));
        row->Mark(capturing_ == row->Type());
    }
    btn_saveKey->SetInteractable(bindings_ != HotKeyManager::Instance()->GetHotKeyDic());
}

// --- Waiting for a key

// Escape ends it. Meanwhile Tab and Enter are keys like any other.
void PC_SettingHotKeyTab::Begin(HotKeyType type) {
    // Pressing another row's button during a capture simply moves it there: the settings below are
    // made again with the same values, and GetList takes the mark off the old row.
    capturing_ = type;
    engine::UiInput& input = engine::Ui::Get().input;
    input.SetFocus(nullptr);
    input.tab_moves_focus = false;
    HotKeyManager::Instance()->mIsSetting = true;
    input.TakeBack(this, [this] { Stop(); });
    GetList();
}

void PC_SettingHotKeyTab::Stop() {
    // Callers may stop without knowing whether a capture runs. In that case nothing is redrawn
    // either, which is why those that change the bindings afterwards call GetList themselves.
    if (!capturing_) return;
    capturing_.reset();
    engine::UiInput& input = engine::Ui::Get().input;
    input.tab_moves_focus = true;
    input.TakeBack(this, {});
    HotKeyManager::Instance()->mIsSetting = false;
    GetList();
}

void PC_SettingHotKeyTab::OnFrame() {
    if (!capturing_) return;
    const engine::UiInput& input = engine::Ui::Get().input;
    // The search ends before RightShift. If two keys go down in one frame, the one with the lower
    // number is taken.
    for (int key = 1; key < int(engine::Key::RightShift); ++key)
        if (input.WentDown(engine::Key(key)) && engine::Key(key) != engine::Key::Escape)
            return Take(engine::Key(key));
}

// Plain digits belong to the amounts.
void PC_SettingHotKeyTab::Take(engine::Key key) {
    const app::Hotkey hotkey{HeldModifier(), key};
    // A fixed key is refused and the capture ends, with the action's old binding untouched.
    if (HotKeyManager::IsFixedHotKey(hotkey.firstKey, key)) {
        Tell(Terms::Text("common_option_hotkey_notice"), app::Toast::Icon::Fail);
        return Stop();
    }
    const HotKeyType type = *capturing_;
    // The walk is over a copy, since erasing from the map being walked would invalidate the
    // iterator. If Fold has F and Raise is given F, Fold loses its entry here and Raise gets it
    // below. An action given its own key again is passed over.
    for (const auto& [other, binding] : HotKeyManager::HotKeyDic(bindings_)) {
        if (other == type || !(binding == hotkey)) continue;
        bindings_.erase(other);
        Tell(app::FillTerm("setting_key_moved", Terms::Text(NameOf(other))), app::Toast::Icon::Info);
    }
    // Set before Stop, whose redraw then shows the new key and enables saving if the set has
    // changed.
    bindings_[type] = hotkey;
    Stop();
}

void PC_SettingHotKeyTab::Clear(HotKeyType type) {
    // The capture ends first, even if it belongs to another row.
    Stop();
    bindings_.erase(type);
    GetList();
}

void PC_SettingHotKeyTab::OnClickDefault_Btn() {
    Stop();
    // The defaults are only a proposal until they are saved, like any other edit.
    bindings_ = app::KeyBindings::Defaults();
    GetList();
}

void PC_SettingHotKeyTab::OnClickSave_Btn() {
    Stop();
    // The store and the manager are brought up to date before the lobby sends, as that call is
    // handed no bindings. GetList comes after SetHotKeyDic, so it finds both sets equal and
    // disables the save button.
    app::KeyBindings::Save(bindings_);
    HotKeyManager::Instance()->SetHotKeyDic(bindings_);
    GetList();
    if (const auto lobby = PCLobbyNetworkManager::Instance()) lobby->Send_P_HotKey_Data_INFO_PC();
    if (const auto page = GetObject().GetAbove<PCPage_Setting>()) page->HotkeySave();
}

}  // namespace pc
