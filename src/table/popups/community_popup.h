#pragma once

#include "table/screen/table_popup_base.h"
#include "table/seats/chat_bubble_tap.h"
#include "table/seats/emoticon_tap.h"

namespace table {

// The frame around the two pickers: emoticons and phrases. The server's answer to a pick closes it.
class CommunityPopup : public TablePopupBase {
public:
    // For two seconds: the server didn't take the pick.
    void ShowEmojiErrorUI();

private:
    bool Fill() override;

    engine::Ref<engine::Object> _goEmojiErrorUI;
    engine::Ref<EmoticonTap> _emojiTap;
    engine::Ref<ChatBubbleTap> _chatBubbleTap;
    EXPOSE(CommunityPopup, _goEmojiErrorUI, _emojiTap, _chatBubbleTap)
};

}  // namespace table
