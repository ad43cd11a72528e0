#include "settings/options/save_bar.h"

#include "app/delegate_manager.h"
#include "app/signal_manager.h"
#include "app/table_joints.h"
#include "settings/options/pending.h"

namespace settings {

using app::DelegateManager;
using app::SignalManager;

void SaveBar::OnShown() {
    SignalManager::Instance()->AddListener(app::ESignal::UpdateGameSetting, this,
                                           &SaveBar::OnUpdateGameSetting);
    DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this,
                                             &SaveBar::OnNewDocument);
    consent_.Begin();
    CompareModifiedSetting();
}

void SaveBar::OnHidden() {
    if (const auto signals = SignalManager::Instance())
        signals->RemoveListener(app::ESignal::UpdateGameSetting, this, &SaveBar::OnUpdateGameSetting);
    if (const auto delegates = DelegateManager::Instance())
        delegates->RemoveListener(app::eDelegateEnum::UpdateGameSetting, this, &SaveBar::OnNewDocument);
}

void SaveBar::CompareModifiedSetting() {
    if (_gobtnSave) _gobtnSave->SetActive(IsModified());
}

void SaveBar::OnNewDocument() {
    consent_.Follow();
    CompareModifiedSetting();
}

void SaveBar::OnClickSave() {
    if (Allows && !Allows()) return;
    Send();
    if (!PendingNumber("run_it_multi_time")) app::CloseRunItOffers();
    if (_gobtnSave) _gobtnSave->SetActive(false);
    Sent.Raise();
}

}  // namespace settings
