/*
 * Looks up a phrase by number and language, and shows it over a seat for a short time. A phrase
 * that isn't found leaves an earlier bubble as it is.
 */
#include "table/seats/community/chat_bubble_object.h"

#include "app/data_manager.h"
#include "engine/content/terms.h"
#include "engine/data/text.h"

namespace table {

using namespace engine;

std::string ChatPhrase(int32 index) {
    const size_t language = Terms::CurrentIndex();
    for (const auto& [number, texts] : app::DataManager::Instance()->chatBubbleStrings)
        if (number == index && language < texts.size()) return texts[language];
    return {};
}

void ChatBubbleObject::ShowChatBubble(int32 index) {
    constexpr size_t kLongest = 18;
    const std::string phrase = ChatPhrase(index);
    if (phrase.empty() || !IsActive()) return;
    // Cancels the earlier bubble's shrink too: a phrase that comes 2 seconds after another would
    // otherwise vanish after half a second.
    HideChatBubble();
    _text_Chat->Set(CutCharacters(phrase, kLongest));
    PopUp(0.25);
    After(2.5, [this] { Shrink(0.3); });
}

void ChatBubbleObject::HideChatBubble() {
    CancelCalls();
    Shrink(0);
}

}  // namespace table
