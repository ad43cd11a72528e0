#pragma once

#include "engine/ui/text.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"

namespace app {

// The account's e-mail address, just verified or linked for long, with the ways to change and unlink it.
class EmailPopup : public ui::InstantiatePopup {
public:
    using Type = ui::EmailType;

    bool ShowPopup() override;
    void SetEmail(const std::string& address) { _textEmail->Set(address); }
    void SetType(Type type);

private:
    void OnClickLinkedChange() { SetType(Type::UnlinkedAndChange); }
    void OnClickVerificationSuccessConfirm();
    void OnClickUnlinkEmail();
    void OnClickChangeEmail();
    void Ask(const char* title, void (*yes)());

    engine::Ref<engine::Text> _textTitle, _textEmail;
    engine::Ref<engine::Object> _goVerificationSuccess, _goLinkedState, _goUnlinkedAndChange;
    EXPOSE(EmailPopup, _textTitle, _textEmail, _goVerificationSuccess, _goLinkedState, _goUnlinkedAndChange,
           OnClickLinkedChange, OnClickVerificationSuccessConfirm, OnClickUnlinkEmail, OnClickChangeEmail)
};

}  // namespace app
