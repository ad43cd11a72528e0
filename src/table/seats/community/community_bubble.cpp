/*
 * Shows a text or a picture in a seat's bubble, and builds the text and the picture for running it
 * twice. ShowText and ShowImage set the content, then Show picks the visible parts, the animation
 * and the time of hiding.
 */
#include "table/seats/community/community_bubble.h"

#include "table/model/table_common.h"

namespace table {

using namespace engine;

static constexpr double MAX_SCALE_ANIMATION_TIME = 0.3;

std::string RitProposalText(packets::_e_rit rit) {
    const std::string text = TableCommonFuction::GetRITString(rit, false);
    // The term for none gets no question mark, since it proposes nothing.
    return text.empty() || rit == packets::_e_rit::none ? text : text + "?";
}

Sprite RitAnswerSprite(bool isAccept, bool isMe) {
    // Gives names such as "me-ok" and "opponent-no".
    return Sprites::Find("014.ingame", std::string(isMe ? "me" : "opponent") + (isAccept ? "-ok" : "-no"));
}

void CommunityBubble::ShowText(ETextType type, const std::string& msg, float durationTime, bool isImmediate) {
    if (msg.empty()) return Hide(true);
    _text->Set(msg);
    Show(type, durationTime, isImmediate);
}

void CommunityBubble::ShowImage(const Sprite& sprite, float durationTime, bool isImmediate) {
    _image->Set(sprite);
    Show(ETextType::None, durationTime, isImmediate);
}

void CommunityBubble::Show(ETextType type, float durationTime, bool isImmediate) {
    if (!IsActive()) return;
    _image->Show(type == ETextType::None);
    _text->Show(type != ETextType::None);
    _textTitle->Show(type > ETextType::Common);
    if (type > ETextType::Common)
        _textTitle->SetTerm(type == ETextType::Straddle ? "straddle" : "nolookallin");

    // Hide empties shown_, so the next bubble pops up again whatever its type.
    const double pop = isImmediate || shown_ == type ? 0 : MAX_SCALE_ANIMATION_TIME;
    shown_ = type;
    PopUp(pop);
    // Drops the hiding that an earlier bubble has planned, which would cut this one short. With 2
    // seconds asked for, the new one hides after 2.3 when it pops up, or after 2 when it doesn't.
    CancelCalls();
    if (durationTime > 0)
        After(
            pop + durationTime, [this] { Hide(false); }, CallClock::Real);
}

void CommunityBubble::Hide(bool isImmediate) {
    shown_.reset();
    CancelCalls();
    Shrink(isImmediate ? 0 : MAX_SCALE_ANIMATION_TIME);
}

}  // namespace table
