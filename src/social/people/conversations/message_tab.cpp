/*
 * Switches the tab between its normal bar and the one for deleting. No mode is stored here:
 * ShowBars reads ticking, emptiness and the number of ticks from the list whenever the list raises
 * Loaded or TicksChanged.
 */
#include "social/people/conversations/message_tab.h"

#include "app/text/term.h"
#include "ui/popup/popup_manager.h"

namespace social {

void MessageTab::OnCreated() {
    _conversations->Loaded.Add(this, &MessageTab::OnLoaded);
    _conversations->TicksChanged.Add(this, &MessageTab::ShowBars);
    // Sets the first state by hand, before either event has come.
    ShowBars();
}

void MessageTab::SetDeleting(bool deleting) {
    // An empty list does not enter the mode: a request to delete then passes false.
    _conversations->SetTicking(deleting && !_conversations->Conversations().empty());
}

void MessageTab::ShowBars() {
    const bool deleting = _conversations->IsTicking(), empty = _conversations->Conversations().empty();
    const int ticked = _conversations->Ticked();
    // With no conversations both bars are hidden, whatever the mode.
    _goDeleteUI->Show(deleting && !empty);
    _goNormalUI->Show(!deleting && !empty);
    _btnDelete->SetInteractable(!deleting && !empty);
    _btnDeleteConfirm->SetInteractable(ticked > 0);
    if (ticked > 0)
        _textDeleteCount->Set(app::FillTerm("friend_choice", ticked));
    else
        _textDeleteCount->SetTerm("freind_choice_messagedelet");
}

void MessageTab::OnClickDeleteBtn() {
    if (_conversations->Ticked() == 0) return;
    using Box = ui::MessageBoxPopup;
    ui::PopupManager::Instance()->ShowMessageBox(
        Box::E_MESSAGEBOX_TYPE::YESNO,
        ui::Answer(this,
                   [this](int button) {
                       // What is ticked is read when the answer comes, not when the question is
                       // asked.
                       if (button == Box::Yes) _conversations->DeleteTicked();
                   }),
        app::Say("friend_chat_commonpopup_remove"), app::Say("friend_chat_commonpopup_delet"),
        app::Say("common_confirm"), app::Say("common_cancel"), ui::TextAnchor::Left);
}

}  // namespace social
