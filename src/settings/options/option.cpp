/*
 * Ties a settings line to one key of the pending document. SetKey derives the caption and the note
 * from the key, and while the line is shown it listens on two channels for updates and redraws
 * from the pending value. Edits go through Change.
 */
#include "settings/options/option.h"

#include "app/delegate_manager.h"
#include "app/signal_manager.h"
#include "settings/options/pending.h"

namespace settings {

using app::DelegateManager;
using app::SignalManager;

void Option::OnCreated() {
    // Lines whose layout names no key stay unbound until their own code calls SetKey.
    if (!key_.empty()) SetKey(key_);
}

void Option::SetKey(std::string key) {
    key_ = std::move(key);
    GetObject().SetName(key_);
    const std::string caption = "setting_" + (words_.empty() ? key_ : words_), note = caption + "_note";
    caption_->SetTerm(caption);
    // A term without a text comes back as itself, which is how a missing note is noticed; the note
    // is then hidden.
    const bool explained = engine::Terms::Text(note) != note;
    if (explained) note_->SetTerm(note);
    note_->Show(explained);
}

void Option::OnShown() {
    SignalManager::Instance()->AddListener(app::ESignal::UpdateGameSetting, this, &Option::OnSignal);
    DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this, &Option::OnUpdate);
    // Changes made while the line was hidden weren't heard, so it catches up here.
    ShowPending();
}

void Option::OnHidden() {
    // The managers may already be gone when the program closes, hence the tests.
    if (const auto signals = SignalManager::Instance())
        signals->RemoveListener(app::ESignal::UpdateGameSetting, this, &Option::OnSignal);
    if (const auto delegates = DelegateManager::Instance())
        delegates->RemoveListener(app::eDelegateEnum::UpdateGameSetting, this, &Option::OnUpdate);
}

void OptionSwitch::ShowPending() {
    toggle_->SetSilent(PendingNumber(Key()));
    // With needs_ set, the switch can be used only while that other setting isn't 0.
    toggle_->SetInteractable(needs_.empty() || PendingNumber(needs_));
}

void OptionSwitch::OnToggled(bool on) {
    Change(Key(), on);
    if (!also_.empty()) Change(also_, on);
}

}  // namespace settings
