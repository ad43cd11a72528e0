/*
 * Shows and hides the loading overlay through the scene's PopupController, and keeps the times of
 * a request and its answer. Each Show method begins with NewOverlay, which cancels a pending hide
 * and notes when the request was made; hides end in HideForceLoading, which stores that time with
 * the time of the answer. _lockHide keeps ordinary hides off an overlay that was shown with a
 * lock.
 */
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace ui {

// A hide that still waits belongs to an older overlay.
PopupController* PopupManager::NewOverlay() {
    mCorDoHideLoadingUI.Stop();
    if (const auto asked_at = AskedAt()) waits_since_ = asked_at;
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
    // A locked overlay yields to a hide with `lock` or to a direct HideForceLoading.
    if (_lockHide && !lock) return;
    mCorDoHideLoadingUI.Restart(*this, DoHideLoadingUI(delay));
}

void PopupManager::Uncover() {
    if (_popupController && !_popupController->IsServerSilent()) HideLoadingUI();
}

engine::Routine PopupManager::DoHideLoadingUI(double delay) {
    // Stopping the routine during this wait leaves both the overlay and the lock as they are.
    if (delay > 0) co_await engine::RealSeconds(delay);
    HideForceLoading();
    _lockHide = false;
}

void PopupManager::ShowForceLoading() {
    if (PopupController* scene = NewOverlay()) scene->ShowLoadingUI(true, true);
}

void PopupManager::HideForceLoading() {
    // The exchange clears waits_since_, so a second hide does not move the time of the answer.
    if (const auto asked_at = std::exchange(waits_since_, {})) {
        asked_at_ = *asked_at;
        answered_at_ = engine::World::Get().clock.RealTime();
    }
    if (_popupController) _popupController->HideLoadingUI();
}

// An answer's command runs a few frames after the overlay has gone.
std::optional<double> PopupManager::AskedAt() const {
    constexpr double kUntilShown = 0.3;
    const double now = engine::World::Get().clock.RealTime();
    if (engine::Ui::Get().input.Handling()) return now;
    // Asked at 10.0 and answered at 12.0, an overlay shown at 12.2 still counts from 10.0; one at
    // 12.4 does not.
    if (answered_at_ >= 0 && now - answered_at_ < kUntilShown) return asked_at_;
    return {};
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
