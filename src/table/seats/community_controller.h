#pragma once

#include "app/enums.h"
#include "engine/core/component.h"
#include "net/packets/game/run_it_twice.h"
#include "table/model/types.h"
#include "table/seats/community/chat_bubble_object.h"
#include "table/seats/community/community_bubble.h"
#include "table/seats/community/emoticon.h"

namespace table {

// What a seat says: an emoticon or a phrase that its player sent, or a bubble for what the player decided.
// Durations are real seconds; 0 stays.
class CommunityController : public engine::Component {
public:
    void Init();  // hides all of it
    void Enable_Community(int64 gcKey, int32 seatIndex, app::SeatRingType ringType);

    // The numbers come from other players: unknown ones show nothing.
    void ShowEmoticon(int32 index);
    void ShowChatBubble(int32 index);

    void ShowCommunityBubbleCommon(int64 gcKey, const std::string& msg, float durationTime, bool isImmediate);
    void ShowCommunityBubbleCommon(int64 gcKey, packets::_e_rit rit, float durationTime, bool isImmediate);
    void ShowCommunityBubbleStraddle(int64 gcKey, int64 amount, float durationTime, bool isImmediate);
    void ShowCommunityBubbleNolookAllin(int64 gcKey, int64 amount, float durationTime, bool isImmediate);
    void ShowCommunityBubbleRitConfirm(int64 gcKey, bool isRitAccept, bool isMe, float durationTime,
                                       bool isImmediate);
    void HideCommunityBubble(bool isImmediate);

    void OnSuspended() override { Init(); }

private:
    void ShowText(int64 gcKey, CommunityBubble::ETextType type, const std::string& msg, float durationTime,
                  bool isImmediate);

    engine::Ref<Emoticon> _emoticon;
    engine::Ref<ChatBubbleObject> _chatBubble;
    engine::Ref<CommunityBubble> _communityBubble;
    std::vector<engine::Ref<engine::Object>>
        _transformChatBubbles;  // above the portrait, and below for a seat at the top
    EXPOSE(CommunityController, _emoticon, _chatBubble, _communityBubble, _transformChatBubbles)
};

}  // namespace table
