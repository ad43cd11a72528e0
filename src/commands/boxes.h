#pragma once

#include <functional>

#include "app/text/errors.h"
#include "ui/popup/popup_manager.h"

// Short ways to tell the player something, and to ask. Texts are shown as they stand.
namespace commands {

// With one button. `closed` comes once, when it was pressed.
inline void Tell(app::Words text, std::function<void()> closed = {}, app::Words title = {}) {
    ui::MessageBoxPopup::OnCloseMessageBox answer;
    if (closed) answer = [closed = std::move(closed)](int) { closed(); };
    ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK,
                                                 std::move(answer), std::move(text), std::move(title), {}, {},
                                                 ui::TextAnchor::Left);
}
inline void TellTerm(std::string_view term, std::function<void()> closed = {}) {
    Tell(app::Say(term), std::move(closed));
}

// Gives back the box, for who may have to close it without an answer.
inline engine::Ref<ui::CommonPopup> Ask(app::Words text, std::function<void(bool yes)> answered,
                                        app::Words title = {}, app::Words yes_button = {}) {
    return ui::PopupManager::Instance()->ShowMessageBox(
        ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
        [answered = std::move(answered)](int button) { answered(button == ui::MessageBoxPopup::Yes); },
        std::move(text), std::move(title), std::move(yes_button), {}, ui::TextAnchor::Left);
}

inline void HideWait() { ui::PopupManager::Instance()->HideLoadingUI(); }

// For codes that don't come to a row. Answers whether it was an error, told or not.
inline bool IsError(packets::_e_lcs_err_t code, std::string_view command) {
    app::ShowError(code, command);
    return !packets::Succeeded(code);
}

}  // namespace commands
