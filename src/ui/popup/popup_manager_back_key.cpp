/*
 * Turns a press of the back key into the nearest step back. Both handlers look at the last
 * instantiated popup: a sheet or back button inside it gets the key first, then the popup itself.
 * OnAOSBack can go on to the main lobby or to the question whether to quit, while OnAOSBackInGame
 * then leaves the key alone. They return true when the popup or something in it took the key.
 */
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "engine/ui/input.h"
#include "ui/popup/back_button.h"
#include "ui/popup/back_key.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {

constexpr int kLobbyMainPopup = 199;

void AskToQuit() {
    const int tables = Host().OpenTables();
    PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
        [](int button) {
            if (button == CommonPopup::Yes) Host().Quit();
        },
        tables > 0 ? app::Say("setting_exit_playgame", tables) : app::Say("exit_game"), {}, {}, {},
        TextAnchor::Left);
}

}  // namespace

bool TakesBackKey(const BasePopupMonoBehaviour& popup) {
    // A popup that was not asked for must have been open for kTimeToSee, or a press meant for what
    // lay below could close it unseen.
    const bool seen = popup.WasAskedFor() || popup.SecondsOpen() >= engine::UiInput::kTimeToSee;
    return popup.IsUseOnAosBack() && seen;
}

bool CloseSheetOf(const BasePopupMonoBehaviour& popup) {
    const auto popups = popup.GetObject().GetAllBelow<BasePopupMonoBehaviour>();
    const auto is_open = [&](const auto& one) {
        return one != &popup && !one->IsInstantiatePopup() && !one->IsClose();
    };
    // Searched from the end, so of several open sheets the last one listed closes first.
    const auto sheet = std::find_if(popups.rbegin(), popups.rend(), is_open);
    const bool has_sheet = sheet != popups.rend();
    const engine::Object& shown = has_sheet ? (*sheet)->GetObject() : popup.GetObject();
    const auto buttons = shown.GetAllBelow<BackButton>();
    // A back button goes before DisablePopup, so the sheet's own way of closing runs. Without a
    // sheet the popup's button is clicked even where TakesBackKey would refuse.
    if (!buttons.empty())
        buttons.back()->Click();
    else if (has_sheet)
        (*sheet)->DisablePopup();
    return has_sheet || !buttons.empty();
}

bool PopupManager::OnAOSBack() {
    if (IsShowInstantiatePopup()) {
        if (IsShowLoadingUI() || _isSkipABB || app::DataManager::Instance()->IsShowTooltip) return false;
        const engine::Ref<InstantiatePopup> last = _popupController->GetLastInstantiatePopup();
        if (!last) return false;
        if (CloseSheetOf(*last)) return true;
        const PopupKind& kind = last->GetPopupType();
        if (!kind.IsFullScreen()) {
            if (!TakesBackKey(*last)) return false;
            last->OnBackKey();
            return true;
        }
        // Of the full-screen popups only kLobbyMainPopup falls through to AskToQuit, as does a
        // lobby with no popup at all.
        if (kind.number != kLobbyMainPopup) {
            app::GameUIManager::Instance()->GotoMainLobby();
            return false;
        }
    }
    AskToQuit();
    return false;
}

bool PopupManager::OnAOSBackInGame() {
    if (IsShowLoadingUI() || app::DataManager::Instance()->IsShowTooltip || !_popupController) return false;
    const engine::Ref<InstantiatePopup> last = _popupController->GetLastInstantiatePopup();
    if (!last || last->GetPopupType().IsFullScreen()) return false;
    if (CloseSheetOf(*last)) return true;
    if (!TakesBackKey(*last)) return false;
    last->OnBackKey();
    return true;
}

}  // namespace ui
