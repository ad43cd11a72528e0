#pragma once

#include "engine/ui/toggle.h"
#include "social/people/conversations/message_row.h"
#include "ui/popup/base_popup.h"

namespace social {

// The older lobby's list of conversations. Its rows lead to the chat that also shows gifts of gold.
class UserMessagePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    void OnCreated() override;

private:
    void ShowMode();
    void OnClickTransferRecord();
    void OnClickUser();
    void OnClickDeleteUI();
    void OnClickDeleteAll(bool all) { _conversations->TickAll(all); }
    void OnClickDeleteMessage() { _conversations->DeleteTicked(); }

    engine::Ref<ConversationList> _conversations;
    engine::Ref<engine::Widget> _objTopUI, _goBottomUI;
    engine::Ref<engine::Control> _goDelBtn;
    engine::Ref<engine::Toggle> _toggleDeleteAll;
    EXPOSE(UserMessagePopup, _conversations, _objTopUI, _goBottomUI, _goDelBtn, _toggleDeleteAll,
           OnClickTransferRecord, OnClickUser, OnClickDeleteUI, OnClickDeleteAll, OnClickDeleteMessage)
};

class gridItem_UserMessageItem : public item_krvMessage {
public:
    void ShowIn(ConversationList& list, const UserMessageInfo& info, int index) override;

protected:
    std::string TimeText(engine::UtcTime time) const override;
    void OpenChat() override;
    EXPOSE(gridItem_UserMessageItem)
};

// "PM 03:07", "Yesterday", "Monday", "2024.01.05".
std::string MessageTimeText(engine::UtcTime time);
// Of the name of a player whom one follows, or has blocked.
const char* RelationColor(int relation);

}  // namespace social
