#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "engine/content/terms.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {

constexpr int kLobbyMainPopup = 199;

void AskToQuit() {
    PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
        [](int button) {
            if (button == CommonPopup::Yes) Host().Quit();
        },
        engine::Terms::Text("exit_game"), {}, {}, {}, TextAnchor::Left);
}

// What a popup has opened within itself, as a list of tables over the list of games, closes before it.
bool CloseSheetOf(const InstantiatePopup& popup) {
    const auto popups = popup.GetObject().GetAllBelow<BasePopupMonoBehaviour>();
    const auto is_open = [](const auto& one) { return !one->IsInstantiatePopup() && !one->IsClose(); };
    const auto sheet = std::find_if(popups.rbegin(), popups.rend(), is_open);
    if (sheet == popups.rend()) return false;
    (*sheet)->DisablePopup();
    return true;
}

}  // namespace

bool PopupManager::OnAOSBack() {
    if (IsShowInstantiatePopup()) {
        if (IsShowLoadingUI() || _isSkipABB || app::DataManager::Instance()->IsShowTooltip) return false;
        const engine::Ref<InstantiatePopup> last = _popupController->GetLastInstantiatePopup();
        if (!last) return false;
        if (CloseSheetOf(*last)) return true;
        const PopupKind& kind = last->GetPopupType();
        if (!kind.IsFullScreen()) {
            if (!last->IsUseOnAosBack()) return false;
            last->ClosePopup();
            return true;
        }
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
    if (!last->IsUseOnAosBack()) return false;
    last->ClosePopup();
    return true;
}

}  // namespace ui
