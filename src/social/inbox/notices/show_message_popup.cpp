/*
 * Shows one notice from the popup's parameters and can delete it. Closing it, by hand or after a
 * deletion, makes the inbox's message page list its notices again.
 */
#include "social/inbox/notices/show_message_popup.h"

#include "social/inbox/notices/inbox_page_message.h"
#include "social/inbox/shell/inbox_pages.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

static const ui::PopupClass<InBoxShowMessagePopup> show_message_row(ui::PopupType::InboxShowMessage);

bool InBoxShowMessagePopup::ShowPopup() {
    _textFrom->Set(GetParam().GetString("from"));
    _textTitle->Set(GetParam().GetString("title"));
    _textMain->Set(GetParam().GetString("main"));
    // Null when the opener didn't pass it; the delete button is hidden then.
    const bool* deletable = GetParam().GetObject<bool>("isDeletable");
    _goDelete->SetActive(deletable && *deletable);
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

// The inbox below lists its notices anew.
void InBoxShowMessagePopup::ClosePopup() {
    InstantiatePopup::ClosePopup();
    const auto inbox = InboxPages::Current();
    const auto page = inbox ? inbox->Get<InBoxPage_Message>() : engine::Ref<InBoxPage_Message>();
    if (page) page->SendGetNotificationInfo();
}

void InBoxShowMessagePopup::OnClickDelete() {
    const int number = GetParam().GetInt("NotificationNumber");
    // DeleteNotice takes 0 as "all that were read", so a missing number must not get through. The
    // popup closes only once the deletion has succeeded.
    if (number > 0) DeleteNotice(number, this, [this] { ClosePopup(); });
}

}  // namespace social
