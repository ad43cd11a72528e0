/*
 * Walks the program's instantiated popups and closes each one that no exemption covers; the spared
 * kind and CommonPopup stay, and without a controller nothing happens.
 */
#include "table/view/program_popups.h"

#include "ui/popup/lasting.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {

void CloseProgramPopups(const ui::PopupKind& spared) {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    if (!program) return;
    for (const auto& popup : program->GetInstantiatePopupList()) {
        if (!popup || popup->IsOfLobby() || popup->MustAnswer() || ui::IsHalfWritten(*popup)) continue;
        if (popup->GetPopupType() == spared || popup->GetPopupType() == ui::PopupType::CommonPopup) continue;
        // Set first, so the popup already carries no action when it closes.
        popup->SetPopupActionType(ui::PopupAction::ActionType::NONE);
        popup->ClosePopup();
    }
}

}  // namespace table
