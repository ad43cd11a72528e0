/*
 * Shows one of three pages about the account's address and starts unlinking or changing it.
 * SetType picks the page, and Ask puts a yes/no question before either action. The replies are
 * handled in email.cpp, not here.
 */
#include "account/email_popup.h"

#include "account/email_verification_popup.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/send.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

const ui::PopupClass<EmailPopup> email_popup_row(ui::PopupType::Email);

}  // namespace

bool EmailPopup::ShowPopup() {
    SetEmail(GetParam().GetString("Email"));
    // The type is optional; without it the panels and the title stay as they are.
    if (const Type* type = GetParam().GetObject<Type>("Type")) SetType(*type);
    return InstantiatePopup::ShowPopup();
}

void EmailPopup::SetType(Type type) {
    const struct {
        Type type;
        const char* title;
        engine::Ref<engine::Object> panel;
    } pages[] = {{Type::VerificationSuccess, "email_verification_success", _goVerificationSuccess},
                 {Type::LinkedState, "linked_mail_pop_title", _goLinkedState},
                 {Type::UnlinkedAndChange, "linked_mail_pop_link", _goUnlinkedAndChange}};
    // One pass shows the matching panel and hides the others. A type that is not in the table
    // hides all three and leaves the title alone.
    for (const auto& page : pages) {
        if (page.panel) page.panel->SetActive(page.type == type);
        if (page.type == type) _textTitle->SetTerm(page.title);
    }
}

// The account may learn of its address only later; there is nothing left to ask about.
void EmailPopup::OnClickVerificationSuccessConfirm() {
    if (const auto verification = ui::PopupManager::Instance()->Find<EmailVerificationPopup>())
        verification->CloseWithoutAsking();
    ClosePopup();
}

void EmailPopup::OnClickUnlinkEmail() {
    Ask("linked_mail_pop_unliked_btn", [] { session::Send(packets::P_Email_Unlinked_REQ{}); });
}
void EmailPopup::OnClickChangeEmail() {
    Ask("linked_mail_pop_link", [] { ui::ShowEmailVerificationPopup(); });
}

// The action is a plain function pointer, so it can't capture the popup and may run after
// ClosePopup. Closing comes first, so a change of address opens EmailVerificationPopup only after
// this popup has been told to close.
void EmailPopup::Ask(const char* title, void (*yes)()) {
    const auto answered = [this, yes](int button) {
        if (button != ui::MessageBoxPopup::Yes) return;
        ClosePopup();
        yes();
    };
    ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
                                                 ui::Answer(this, answered), app::Say("change_mail_pop_main"),
                                                 app::Say(title));
}

}  // namespace app
