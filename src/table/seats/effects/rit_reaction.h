#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/run_it_twice.h"
#include "table/model/seat_sides.h"

namespace table {

// Beside a seat: how often its player proposes to run the board, or the answer to that.
class RITReaction : public engine::Component {
public:
    enum class Type { ChatBubble, AcceptIcon };

    void Show(Type type, bool isMySelf, packets::_e_rit rit, bool isAccept);
    void Hide();
    void SetDirection(int32 seatIndex, SeatRingType ringType) {
        _uiDirection = SeatSide(SeatUse::Rit, ringType, seatIndex);
    }

private:
    engine::Ref<engine::Image> _imageAcceptIcon;
    engine::Ref<engine::Object> _goProposeChatBubble, _goProposeChatBubbleLeft;
    engine::Ref<engine::Text> _text, _textLeft;
    UIDirection _uiDirection = UIDirection::Left;
    EXPOSE(RITReaction, _imageAcceptIcon, _goProposeChatBubble, _goProposeChatBubbleLeft, _text, _textLeft)
};

}  // namespace table
