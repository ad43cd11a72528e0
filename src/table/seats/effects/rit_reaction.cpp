/*
 * Pops up either a proposal's text or an answer's picture. Show begins with Hide, so that nothing
 * from the previous reaction stays beside the new one.
 */
#include "table/seats/effects/rit_reaction.h"

#include "engine/anim/tween.h"
#include "table/seats/community/community_bubble.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

void RITReaction::Show(Type type, bool isMySelf, packets::_e_rit rit, bool isAccept) {
    Hide();
    if (type == Type::AcceptIcon) {
        _imageAcceptIcon->Set(RitAnswerSprite(isAccept, isMySelf));
        _imageAcceptIcon->Show();
    } else {
        _text->Set(RitProposalText(rit));
        _textLeft->Set(RitProposalText(rit));
        // The left bubble needs both the direction and an object of its own; otherwise the common
        // one steps in.
        const bool left = _uiDirection == UIDirection::Left && _goProposeChatBubbleLeft;
        SetShown(left ? _goProposeChatBubbleLeft : _goProposeChatBubble, true);
    }
    Animate(*this, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
}

void RITReaction::Hide() {
    Tween::StopAll(*this);
    // Zero is also where the growth in Show starts from.
    GetObject().SetScale(0);
    _imageAcceptIcon->Hide();
    SetShown(_goProposeChatBubble, false);
    SetShown(_goProposeChatBubbleLeft, false);
}

}  // namespace table
