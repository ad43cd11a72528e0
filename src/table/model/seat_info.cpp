/*
 * Maintains the record of one seat: its player, its timer and its cards. Cards arrive as packet
 * values and are split into number and suit before they are stored, so a hidden card is kept as a
 * back. Reset ends a hand but keeps the player; Clear does the same and then empties the seat.
 */
#include "table/model/seat_info.h"

#include "app/real_time.h"
#include "engine/base/log.h"

namespace table {

using CardDefine::Number;
using CardDefine::Suit;

SeatPtr SeatInfo::From(int64 gcKey, int32 realIndex, const packets::P_User_Data& user) {
    auto seat = std::make_shared<SeatInfo>();
    seat->mGCKey = gcKey;
    seat->mRealSeatIndex = realIndex;
    seat->mUserInfo = UserInfo::From(user);
    return seat;
}

// The start is the moment of this call, so elapsed time is measured from here.
void SeatInfo::SetTime(uint16 maxCount, uint16 count, packets::_e_time type) {
    mTimeInfoType = type;
    mTimeCount = count;
    mMaxTimeCount = maxCount;
    mStartTime = app::QNRealTime::time();
}

void SeatInfo::AddHoleCards(int32 val, int32 maxCardCount) {
    // A bad value is only logged. It is still added, as a back, so the number of cards stays
    // right.
    if (!CardDefine::IsCardValue(val)) engine::LogWarning("Table {}: {} is no card", mGCKey, val);
    AddHoleCards(CardDefine::GetCardNumber(val), CardDefine::GetCardSuit(val), maxCardCount);
}

void SeatInfo::AddHoleCards(Number number, Suit suit, int32 maxCardCount) {
    // Cards beyond the maximum are dropped without a word.
    if (GetCardCount() < maxCardCount) mHoleCardList.emplace_back(number, suit);
}

void SeatInfo::SetHoleCards(const std::vector<uint16>& values, int32 maxCardCount) {
    ClearHoleCards();
    for (const uint16 value : values) AddHoleCards(value, maxCardCount);
}

// One back is enough to make the hand closed, and so is having no cards at all.
bool SeatInfo::IsCardOpen() const {
    return !mHoleCardList.empty() && std::ranges::none_of(mHoleCardList, &Card::IsBack);
}

void SeatInfo::AddReusltCards(int32 val) {
    AddResultCards(CardDefine::GetCardNumber(val), CardDefine::GetCardSuit(val));
}

void SeatInfo::AddResultCards(Number number, Suit suit) {
    // Compares both parts, since the operator of Card looks at the number alone: with it the king
    // of spades would keep out the king of hearts. A hand has at most five result cards.
    const auto same = [&](const Card& card) { return card.mNumber == number && card.mSuit == suit; };
    if (mResultCardList.size() < 5 && std::ranges::none_of(mResultCardList, same))
        mResultCardList.emplace_back(number, suit);
}

void SeatInfo::Reset() {
    ClearHoleCards();
    ClearResultCards();
    ClearResultHand();
    // Also sets the start time to now, though no timer is running.
    SetTime(0, 0, packets::_e_time::none);
    mBettingValue = mTotalBettingValue = mPostedAnteValue = mBadBeatCareChipValue = 0;
    mIsFoldedInGame = mIsStandingUp = false;
    mAutoSettleType = packets::_e_auto_settle_type::none;
    mStateAgreeAllIn = AgreeAllInState::Wait;
}

// Index -1 stands for no place, on the table as well as on the screen.
void SeatInfo::Clear() {
    Reset();
    mUserInfo = nullptr;
    mIsMySeat = false;
    mRealSeatIndex = mDisplaySeatIndex = -1;
    mIsShowWaitForBBButton = mWaitsForBB = false;
    mChipsToCome = 0;
}

// Someone who was dealt no cards or takes no part in the hand hasn't folded. For the others a last
// action of fold counts, and so does a seat state without SD_SITPLAY, whatever the last action
// was.
bool FoldCheck(const packets::P_Table_Data_INFO::SEAT_DATA& data) {
    if (data.rPCard._list_cardVal.empty() || !data.isParticipate) return false;
    return data.lastBtnFlags == packets::_e_select_flag::CO_BTN_FOLD ||
           !Has(data.uint_seatState, packets::_e_seat_state_t::SD_SITPLAY);
}

}  // namespace table
