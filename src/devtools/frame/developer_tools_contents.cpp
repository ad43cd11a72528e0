/*
 * Starts the pages of the developer tools when they are first needed and answers their common
 * keyboard questions. SetActive shows or hides a page on each call but runs Initialize only at the
 * first switching on, after the target is shown.
 */
#include "devtools/frame/developer_tools_contents.h"

#include "engine/ui/ui.h"
#include "engine/ui/widget.h"
#include "slots/framework/machine/slot_machine.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"

namespace devtools {

using engine::Key;

// True for the first call only.
bool DeveloperToolsContents::PreInitialize() { return !std::exchange(isPreinitialize, true); }

void DeveloperToolsContents::SetActive(bool on) {
    isOn = on;
    ShowTarget(on);
    if (on && !std::exchange(isInitialize, true)) Initialize();
}

// The keypad for amounts takes digits, too.
bool DeveloperToolsContents::IgnoreShortcut() {
    if (ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SlotNumericInputPopup)) return true;
    const engine::Ref<engine::Widget> focus = engine::Ui::Get().input.Focus();
    return focus && focus->Is("InputField");
}

bool DeveloperToolsContents::AnyShiftKey() {
    const engine::UiInput& input = engine::Ui::Get().input;
    return input.Held(Key::LeftShift) || input.Held(Key::RightShift);
}

int32 DeveloperToolsContents::DigitKey() {
    const engine::UiInput& input = engine::Ui::Get().input;
    // Number 10 stands for the 0 key, since 10 % 10 is 0; that leaves 0 to mean no key. The sum
    // needs key codes that run on from 0 to 9.
    for (int32 number = 1; number <= 10; ++number)
        for (const Key zero : {Key::Digit0, Key::Keypad0})
            if (input.WentDown(Key(int(zero) + number % 10))) return number;
    return 0;
}

slots::SlotMachine* SlotMachineContents::SlotMachine() const {
    if (!slotMachine) slotMachine = engine::World::Get().FindFirst<slots::SlotMachine>();
    return slotMachine.Get();
}

void SlotMachineContents::SetActive(bool on) {
    // Without a machine only the target changes, and Initialize waits for a later call that finds
    // one.
    SlotMachine() ? DeveloperToolsContents::SetActive(on) : ShowTarget(on);
}

}  // namespace devtools
