/*
 * Shows the Save button while the pending settings differ from the saved ones, sends them on a
 * click and works out from later events whether they were taken. A signal reports edits of the
 * pending copy, and a delegate reports a new document. sent_ ties the click to the document that
 * follows it, and an edit in between breaks that tie.
 */
#include "settings/options/save_bar.h"

#include "app/delegate_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/table_joints.h"
#include "app/toasts.h"
#include "engine/content/terms.h"
#include "settings/options/pending.h"
#include "settings/options/push_consent.h"
#include "ui/popup/popup_host.h"

namespace settings {

using app::DelegateManager;
using app::SignalManager;

void SaveBar::OnShown() {
    SignalManager::Instance()->AddListener(app::ESignal::UpdateGameSetting, this,
                                           &SaveBar::OnUpdateGameSetting);
    DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this,
                                             &SaveBar::OnNewDocument);
    // The listeners are there only while the bar is shown, so the button has to catch up with what
    // changed before.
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
    CompareModifiedSetting();
    // The exchange clears sent_ whatever comes of it, so one click raises Saved at most once. A
    // document that still differs from the pending copy doesn't count as a success.
    if (!std::exchange(sent_, false) || IsModified()) return;
    // Only the PC program's lobby gets the server's answer itself; the windows get the new document.
    if (app::ProcessRole::IsChild())
        app::Toast::Wanted().Raise({engine::Terms::Text("krv_set_saves"), 0.5, app::Toast::Icon::Check});
    Saved.Raise();
}

void SaveBar::OnUpdateGameSetting(const studio::QNVariant&) {
    sent_ = false;
    CompareModifiedSetting();
}

void SaveBar::OnClickSave() {
    if (Allows && !Allows()) return;
    sent_ = true;
    // Must come before Send, because it notes the consent as it was before the save.
    FollowConsent();
    Send();
    // At a table the offer that is open may still be answered.
    const bool at_table = ui::Host().Scene() == ui::SceneType::GameRoom;
    if (!at_table && !PendingNumber("run_it_multi_time")) app::CloseRunItOffers();
    if (_gobtnSave) _gobtnSave->SetActive(false);
    constexpr double kPatience = 10;  // as long as the waiting sign shows
    // The button was hidden on sending, and this brings it back if the settings still differ after
    // ten seconds. A newer click cancels the older call, which would otherwise show the button too
    // early.
    CancelCall(patience_);
    patience_ = After(
        kPatience, [this] { CompareModifiedSetting(); }, engine::CallClock::Real);
    Sent.Raise();
}

}  // namespace settings
