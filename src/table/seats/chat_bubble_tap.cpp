/*
 * Fills the cells of the phrase picker and sends the phrase that is pressed. The list takes the
 * phrases' numbers from the shared table and has them ordered by last use.
 */
#include "table/seats/chat_bubble_tap.h"

#include "app/data_manager.h"
#include "table/seats/community/chat_bubble_object.h"

namespace table {

// Both the sending and the ordering pass this key, so they must go on naming the same one.
static constexpr std::string_view CHAT_BUBBLE_UNIQUE_KEY = "CHAT_BUBBLE_UNIQUE_KEY";

void ChatBubbleButton::Set(int64 gcKey, int32 index) {
    mGCKey = gcKey;
    mIndex = index;
    _text_Chat->Set(ChatPhrase(index));
}

void ChatBubbleButton::OnClickChatBubbleButton() {
    Send(packets::_e_emoji::chat_bubble, CHAT_BUBBLE_UNIQUE_KEY);
}

std::vector<int32> ChatBubbleTap::GetChatBubbleIndexList() {
    std::vector<int32> indexes;
    for (const auto& [number, texts] : app::DataManager::Instance()->chatBubbleStrings)
        indexes.push_back(number);
    return ByLastUse(std::move(indexes), CHAT_BUBBLE_UNIQUE_KEY);
}

}  // namespace table
