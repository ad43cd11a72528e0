/*
 * Declares the picker of chat phrases and its cell. The cell shows one phrase and sends it when
 * pressed; the picker supplies the order of the numbers, through a static function that can be
 * called without a picker.
 */
#pragma once

#include "engine/ui/text.h"
#include "table/seats/community/picker.h"

namespace table {

class ChatBubbleButton : public PickerCell {
public:
    void Set(int64 gcKey, int32 index) override;
    void OnClickChatBubbleButton();

private:
    engine::Ref<engine::Text> _text_Chat;
    EXPOSE(ChatBubbleButton, _text_Chat, OnClickChatBubbleButton)
};

// The phrases that the player can send to the table.
class ChatBubbleTap : public Picker {
public:
    void reFreshWithGCKey(int64 gcKey) { Refill(gcKey); }
    static std::vector<int32> GetChatBubbleIndexList();

private:
    std::vector<int32> Order() const override { return GetChatBubbleIndexList(); }
    EXPOSE(ChatBubbleTap)
};

}  // namespace table
