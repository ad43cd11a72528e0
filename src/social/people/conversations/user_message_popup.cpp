/*
 * Runs the older list of conversations and the rows that belong to it. Opening ends any ticking
 * and loads from the first page, and later changes of the ticks come back through TicksChanged to
 * ShowMode. The rows reuse item_krvMessage and replace the colour of the name, the wording of the
 * time and the chat that opens.
 */
#include "social/people/conversations/user_message_popup.h"

#include "app/text/dates.h"
#include "app/text/periods.h"
#include "app/text/program.h"
#include "commands/lobby/balance_hooks.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

const ui::PopupClass<UserMessagePopup> user_message_popup_row(ui::PopupType::UserMessage);

}  // namespace

void UserMessagePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _conversations->TicksChanged.Add(this, &UserMessagePopup::ShowMode);
}

bool UserMessagePopup::ShowPopup() {
    _objTopUI->Show(!app::ThisRun::isBlock);
    // The popup can be closed while ticking, so the mode is reset before the list is loaded.
    _conversations->SetTicking(false);
    _conversations->Load();
    return InstantiatePopup::ShowPopup();
}

void UserMessagePopup::ClosePopup() {
    commands::RefreshMessageCount();
    InstantiatePopup::ClosePopup();
}

void UserMessagePopup::ShowMode() {
    const int ticked = _conversations->Ticked();
    _goBottomUI->Show(_conversations->IsTicking());
    _goDelBtn->SetInteractable(ticked > 0);
    // Set silently, since a reported change would reach OnClickDeleteAll: unticking one of five
    // would then untick the other four. The test for more than zero keeps an empty list, where 0
    // equals 0, from showing as all ticked.
    _toggleDeleteAll->SetSilent(ticked > 0 && ticked == std::ssize(_conversations->Conversations()));
}

void UserMessagePopup::OnClickDeleteUI() { _conversations->SetTicking(!_conversations->IsTicking()); }
void UserMessagePopup::OnClickTransferRecord() { ui::ShowTransferRecordPopup(0); }

void UserMessagePopup::OnClickUser() {
    ui::ShowUserListPopup();
    ClosePopup();
}

void gridItem_UserMessageItem::ShowIn(ConversationList& list, const UserMessageInfo& info, int index) {
    item_krvMessage::ShowIn(list, info, index);
    // Comes after the base call, which also works on the nickname, so that this colour is the last
    // one set.
    Nickname()->SetColor(engine::Styles::Color(RelationColor(info._relation)));
}

std::string gridItem_UserMessageItem::TimeText(engine::UtcTime time) const { return MessageTimeText(time); }
void gridItem_UserMessageItem::OpenChat() { ui::ShowUserMessageDetailPopup(Info()._userNo, Info()._st); }

std::string MessageTimeText(engine::UtcTime time) {
    const engine::LocalTime then = engine::ToLocal(time);
    // Cut to whole local days, so that calendar days are counted: Monday 23:50 seen on Wednesday
    // at 00:10 is 2 days ago.
    const auto day = [](engine::LocalTime at) { return std::chrono::floor<std::chrono::days>(at); };
    const auto ago = (day(app::GetCurrentTime()) - day(then)).count();
    // From 7 days on a weekday would be ambiguous, as it repeats today's. Today, yesterday and
    // dates ahead go to GetDateString too.
    return ago >= 2 && ago <= 6 ? app::GetDayOfWeekstring(engine::PartsOf(then).weekday)
                                : app::GetDateString(time, true);
}

const char* RelationColor(int relation) {
    return relation == kFollowed ? "blue" : relation == kBlocked ? "red" : "ivory";
}

}  // namespace social
