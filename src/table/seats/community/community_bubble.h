#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/run_it_twice.h"
#include "table/seats/community/seat_bubble.h"

namespace table {

std::string RitProposalText(packets::_e_rit rit);  // "Twice?"
engine::Sprite RitAnswerSprite(bool isAccept, bool isMe);

// What the seat's player has decided: a proposal, an answer, a straddle. Durations are real seconds; 0 stays.
class CommunityBubble : public SeatBubble {
public:
    enum class ETextType { None = -1, Common, Straddle, NolookAllin };

    // What is of the kind that shows already takes its place without popping up anew.
    void ShowText(ETextType type, const std::string& msg, float durationTime, bool isImmediate);
    void ShowImage(const engine::Sprite& sprite, float durationTime, bool isImmediate);
    void Hide(bool isImmediate);

private:
    void Show(ETextType type, float durationTime, bool isImmediate);

    engine::Ref<engine::Text> _textTitle, _text;
    engine::Ref<engine::Image> _image;
    std::optional<ETextType> shown_;  // None: the image
    EXPOSE(CommunityBubble, _textTitle, _text, _image)
};

}  // namespace table
