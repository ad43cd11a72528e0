/*
 * Sends a player's message and tells them how it went, even if the form is gone by then. ShowPopup
 * reads the parameters and puts back a kept draft, which typing keeps up to date for players with
 * an account. Send allows one request at a time, and its answer settles the draft, shows the
 * notice and then frees or closes the form.
 */
#include "lobby/welcome/contact_form.h"

#include "commands/boxes.h"
#include "engine/data/json.h"

namespace lobby {
namespace {

constexpr double kLongestOverlay = 5;  // seconds

bool HasArrived(const engine::HttpReply& reply) {
    if (!reply.Succeeded()) return false;
    const auto json = engine::ParseJson(reply.body, "contact");
    // Starts at a value that means failure: only a readable result of 0 counts as arrived, not
    // just a successful reply.
    int result = -1;
    return json && engine::TakeMember(*json, "result", result) && result == 0;
}

}  // namespace

void ContactForm::OnCreated() {
    InstantiatePopup::OnCreated();
    _inputContent->Changed.Add(this, [this](const std::string& text) {
        if (HasAccount()) social::Drafts::Instance()->Keep(Draft(), text);
    });
}

bool ContactForm::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    const auto* type = bag.GetObject<ui::ContactUsType>("Type");
    // A missing type falls back to Shop.
    _type = type ? *type : ui::ContactUsType::Shop;
    _userNumber = bag.GetLong("UserNumber");
    _textNickname->Set(bag.GetString("Nickname"));
    if (_goEmail) _goEmail->SetActive(!HasAccount());
    if (_goNickname) _goNickname->SetActive(HasAccount());
    // Set silently, so that restoring the draft doesn't count as typing.
    if (HasAccount()) _inputContent->SetSilent(social::Drafts::Instance()->Get(Draft()));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void ContactForm::OnValueChangeInput() { _buttonSend->SetInteractable(CheckInput() && !sends_); }

// The form may be hidden or closed by the time of the answer: a picture takes its time. The player is told
// all the same, and may go on playing.
void ContactForm::Send(ContactMessage message) {
    // Tests and sets in one step, so a second tap during a request is dropped.
    if (std::exchange(sends_, true)) return;
    OnValueChangeInput();
    message.type = _type;
    message.about = _userNumber;
    ui::PopupManager::Instance()->ShowLoadingUIWithTimeOut(kLongestOverlay);
    engine::TheHttp().Send(message.ToRequest(),
                           [self = engine::Ref(this), report = IsReport(), draft = Draft(),
                            text = _inputContent->Get()](const engine::HttpReply& reply) {
                               ui::PopupManager::Instance()->HideLoadingUI();
                               const bool arrived = HasArrived(reply);
                               if (arrived) social::Drafts::Instance()->Saved(draft, text);
                               commands::TellTerm(!arrived ? "contactus_send_failed"
                                                  : report ? "contactus_send_injury_success"
                                                           : "contactus_send_success");
                               if (self) self->OnAnswered(arrived);
                           });
}

void ContactForm::OnAnswered(bool arrived) {
    // Must be reset first, since OnValueChangeInput reads it to enable the button again. After a
    // failure the form stays open with its text.
    sends_ = false;
    OnValueChangeInput();
    if (arrived) ClosePopup();
}

}  // namespace lobby
