/*
 * Opens the inbox as a popup, unless the lobby shows it as a page, and returns to the main lobby
 * on closing. It also links the pages' tickets to the popup of tournaments they pay for.
 */
#include "social/inbox/shell/inbox_popup.h"

#include "app/game_ui_manager.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

const ui::PopupClass<InBox> inbox_popup_row(ui::PopupType::InBox);

const studio::Receiver usable_tickets(tournament::UpdateUsableTickets, [] {
    if (const auto inbox = ui::PopupManager::Instance()->Find<InBox>()) inbox->Update_UsablePopup();
});

}  // namespace

void InBox::OnCreated() {
    InstantiatePopup::OnCreated();
    _pages->Open_UseAblePopup.Add(this, [this](const auto& ticket) { useAblePopup->UpdateInfo(ticket); });
}

bool InBox::ShowPopup() {
    if (ShowInboxPage()) return ClosePopupImmediate(), true;
    _pages->Start();
    return InstantiatePopup::ShowPopup();
}

void InBox::ClosePopup() {
    // Going to the lobby closes the popups above it, this one too.
    if (IsClose()) return;
    // Closing comes first, so that the second call, caused by going to the lobby, finds IsClose()
    // true and stops.
    InstantiatePopup::ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

}  // namespace social
