#include "ui/popup/loading_popup.h"

#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

void LoadingPopup::Show(bool show, bool image, bool force) {
    if (_goLoadingImage) _goLoadingImage->SetActive(false);
    mCorShowLoadingImage.Stop();
    GetObject().SetActive(show);
    if (!show || !image || Host().Scene() == SceneType::Intro) return;
    if (force)
        ShowImage();
    else
        mCorShowLoadingImage.Restart(*this, ShowLoadingImage());
}

engine::Routine LoadingPopup::ShowLoadingImage() {
    co_await engine::RealSeconds(3);
    // What only tells something gives way. Questions wait for their answer below the overlay.
    PopupManager::Instance()->CloseAllMsgPopup(false);
    ShowImage();
}

void LoadingPopup::ShowImage() {
    if (_goLoadingImage) _goLoadingImage->SetActive(true);
}

}  // namespace ui
