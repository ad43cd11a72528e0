/*
 * Declares a row that keeps a copy of its conversation, so that a press can be answered without
 * asking the list for the data again. Derived rows change the wording of the time and the chat
 * that opens by overriding TimeText and OpenChat, and reach the private data through Info and
 * Nickname.
 */
#pragma once

#include "engine/data/dates.h"
#include "engine/ui/image.h"
#include "social/people/conversations/conversation_list.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// One conversation in a list: its partner, the last message and how many are new. It opens the chat.
class item_krvMessage : public ConversationRow {
public:
    void ShowIn(ConversationList& list, const UserMessageInfo& info, int index) override;

    void OnClickMsg();
    void OnClickProfile();

protected:
    // ShowTime calls it just for dates that were read and lie after year 1, so an override need
    // not handle missing ones.
    virtual std::string TimeText(engine::UtcTime time) const;
    virtual void OpenChat();
    const UserMessageInfo& Info() const { return _messageInfo; }
    engine::Ref<engine::Text> Nickname() const { return _textNick; }

private:
    void ShowTime();

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textLevel, _textNick, _textLastMsg, _textLastMsgTime, _textMsgAlretCount;
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::Widget> _goOnline, _goMsgAlret, _goDeleteCheck, _goDeleteCheckOn, _goSelected;

    engine::Ref<ConversationList> list_;
    UserMessageInfo _messageInfo;
    // Stays -1 until the first ShowIn.
    int _index = -1;
    EXPOSE(item_krvMessage, _playerPortrait, _textLevel, _textNick, _textLastMsg, _textLastMsgTime,
           _textMsgAlretCount, _img_badge, _goOnline, _goMsgAlret, _goDeleteCheck, _goDeleteCheckOn,
           _goSelected, OnClickMsg, OnClickProfile)
};

}  // namespace social
