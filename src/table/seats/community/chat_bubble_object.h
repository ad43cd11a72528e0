#pragma once

#include "engine/ui/text.h"
#include "table/seats/community/seat_bubble.h"

namespace table {

// The phrase of that number in the player's language; empty for an unknown one.
std::string ChatPhrase(int32 index);

// A phrase that the seat's player has sent.
class ChatBubbleObject : public SeatBubble {
public:
    void ShowChatBubble(int32 index);
    void HideChatBubble();

private:
    engine::Ref<engine::Text> _text_Chat;
    EXPOSE(ChatBubbleObject, _text_Chat)
};

}  // namespace table
