/*
 * Passes what a seat has to say on to its three displays: the emoticon, the chat bubble and the
 * community bubble. Enable_Community prepares the chat bubble with its place and table key, so it
 * has to run before the first phrase. The community bubble instead receives the key with each
 * call. Its text variants all meet in ShowText, while the answer about running the board goes out
 * as a picture. A display that isn't set is skipped.
 */
#include "table/seats/community_controller.h"

#include "app/text/amounts.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

using TextType = CommunityBubble::ETextType;

// Empty for a table that isn't open.
static std::string AmountText(int64 gcKey, int64 amount) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    // The open table decides how the amount reads: its money type, its switch for showing BB and
    // its BB value all go into the text.
    return table ? app::DisplayChipText(amount, table->mMoneyType, table->mIsShowBBChip, table->mBBValue)
                 : "";
}

void CommunityController::Init() {
    // This also runs when the component is suspended, so it must cope with displays that are
    // hidden already or not set.
    if (_emoticon) _emoticon->HideEmoticon();
    if (_chatBubble) _chatBubble->HideChatBubble();
    HideCommunityBubble(true);
}

void CommunityController::Enable_Community(int64 gcKey, int32 seatIndex, SeatRingType ringType) {
    if (!_chatBubble) return;
    // The comparison serves as an index: seat 0 in a ring of four or six gives 1, and every other
    // case gives 0. If the list has no such entry, the bubble keeps the home it had.
    const size_t anchor =
        seatIndex == 0 && (ringType == SeatRingType::FourMax || ringType == SeatRingType::SixMax);
    if (anchor < _transformChatBubbles.size()) _chatBubble->SetHome(_transformChatBubbles[anchor]);
    _chatBubble->SetGCKey(gcKey);
}

void CommunityController::ShowEmoticon(int32 index) {
    if (_emoticon) _emoticon->Display(index);
}

void CommunityController::ShowChatBubble(int32 index) {
    if (_chatBubble) _chatBubble->ShowChatBubble(index);
}

void CommunityController::ShowText(int64 gcKey, TextType type, const std::string& msg, float durationTime,
                                   bool isImmediate) {
    if (!_communityBubble) return;
    // The key goes in ahead of the text, so that the bubble knows its table by the time it starts
    // to show.
    _communityBubble->SetGCKey(gcKey);
    _communityBubble->ShowText(type, msg, durationTime, isImmediate);
}

void CommunityController::ShowCommunityBubbleCommon(int64 gcKey, const std::string& msg, float durationTime,
                                                    bool isImmediate) {
    ShowText(gcKey, TextType::Common, msg, durationTime, isImmediate);
}

void CommunityController::ShowCommunityBubbleCommon(int64 gcKey, packets::_e_rit rit, float durationTime,
                                                    bool isImmediate) {
    ShowText(gcKey, TextType::Common, RitProposalText(rit), durationTime, isImmediate);
}

void CommunityController::ShowCommunityBubbleStraddle(int64 gcKey, int64 amount, float durationTime,
                                                      bool isImmediate) {
    // If the table isn't open, the amount becomes an empty text, but the call still reaches the
    // bubble with its type.
    ShowText(gcKey, TextType::Straddle, AmountText(gcKey, amount), durationTime, isImmediate);
}

void CommunityController::ShowCommunityBubbleNolookAllin(int64 gcKey, int64 amount, float durationTime,
                                                         bool isImmediate) {
    ShowText(gcKey, TextType::NolookAllin, AmountText(gcKey, amount), durationTime, isImmediate);
}

void CommunityController::ShowCommunityBubbleRitConfirm(int64 gcKey, bool isRitAccept, bool isMe,
                                                        float durationTime, bool isImmediate) {
    if (!_communityBubble) return;
    _communityBubble->SetGCKey(gcKey);
    // The picture depends on both the answer and whose it is, so the same answer can look
    // different on the player's own seat.
    _communityBubble->ShowImage(RitAnswerSprite(isRitAccept, isMe), durationTime, isImmediate);
}

void CommunityController::HideCommunityBubble(bool isImmediate) {
    if (_communityBubble) _communityBubble->Hide(isImmediate);
}

}  // namespace table
