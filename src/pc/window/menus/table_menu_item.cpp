/*
 * Draws one menu line and passes its clicks on. The owner sets the check mark, the disabled look
 * and the hot key text; a click changes none of them and just calls back.
 */
#include "pc/window/menus/table_menu_item.h"

#include "app/game_setting_manager.h"
#include "engine/content/terms.h"

namespace pc {

static constexpr engine::Color COLOR_ENABLE{181, 181, 181, 255};
static constexpr engine::Color COLOR_DISABLE{84, 84, 84, 255};

void TableMenuItem::SetCheck(bool isOn) {
    mIsCheckOn = isOn;
    _goCheckOn->SetActive(isOn);
}

// The words take their colour from the button's look.
void TableMenuItem::SetDisable(bool isDisable) {
    mIsDisable = isDisable;
    _imageIcon->SetTint(isDisable ? COLOR_DISABLE : COLOR_ENABLE);
    GetObject().Get<engine::Button>()->SetInteractable(!isDisable);
}

void TableMenuItem::SetShortCut(app::HotKeyType type) {
    const std::string keys = app::HotKeyManager::Instance()->GetHotKeyText(type, false);
    // A hot key without keys gets the text for none, so the place isn't blank.
    _textShortCutMsg->Set(keys.empty() ? engine::Terms::Text("krv_hotkey_none") : keys);
    _textShortCutMsg->Show(app::GameSettingManager::Instance()->IsHotkeyOnOff());
}

void TableMenuItem::OnClick() {
    // An unchecked line passes true, a checked one false. The mark stays until the owner calls
    // SetCheck.
    if (mOnClickCallback) mOnClickCallback(!mIsCheckOn);
}

}  // namespace pc
