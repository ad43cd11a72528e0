#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace ui {

// A hide that still waits belongs to an older overlay.
PopupController* PopupManager::NewOverlay() {
    mCorDoHideLoadingUI.Stop();
    return _popupController.Get();
}

void PopupManager::ShowLoadingUIWaitingForResponse(double seconds, bool image) {
    if (PopupController* scene = NewOverlay()) scene->ShowLoadingUIWaitingForResponse(seconds, image);
}

void PopupManager::ShowLoadingUI(bool lock, bool force) {
    PopupController* const scene = NewOverlay();
    if (!scene) return;
    _lockHide = lock;
    scene->ShowLoadingUI(true, force);
}

void PopupManager::ShowLoadingUIWithTimeOut(double seconds) {
    if (PopupController* scene = NewOverlay()) scene->ShowLoadingUIWithTimeOut(seconds);
}

void PopupManager::HideLoadingUI(bool lock, double delay) {
    if (_lockHide && !lock) return;
    mCorDoHideLoadingUI.Restart(*this, DoHideLoadingUI(delay));
}

engine::Routine PopupManager::DoHideLoadingUI(double delay) {
    if (delay > 0) co_await engine::RealSeconds(delay);
    HideForceLoading();
    _lockHide = false;
}

void PopupManager::ShowForceLoading() {
    if (PopupController* scene = NewOverlay()) scene->ShowLoadingUI(true, true);
}

void PopupManager::HideForceLoading() {
    if (_popupController) _popupController->HideLoadingUI();
}

bool PopupManager::IsShowLoadingUI() const { return _popupController && _popupController->IsShowLoadingUI(); }

void PopupManager::OnHidden() {
    mCorDoHideLoadingUI.Stop();
    mCorDoShowEnterLobbyPopup.Stop();
}

WaitGuard::~WaitGuard() {
    if (auto manager = PopupManager::Instance()) manager->HideLoadingUI();
}

}  // namespace ui
