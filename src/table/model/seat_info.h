#pragma once

#include <vector>

#include "net/packets/game/seating.h"
#include "table/model/card.h"
#include "table/model/types.h"
#include "table/model/user_info.h"

namespace table {

// One occupied seat of an open table.
struct SeatInfo {
    enum class AgreeAllInState : int32 { Wait, Agree, Disagree };

    // A player whom the server tells about. The display index is left to the caller.
    static SeatPtr From(int64 gcKey, int32 realIndex, const packets::P_User_Data& user);

    UserPtr mUserInfo;
    int64 mGCKey = -1;
    int32 mRealSeatIndex = 0;     // as the server counts
    int32 mDisplaySeatIndex = 0;  // its place in the drawn ring

    int64 mBettingValue = 0;  // in this betting round
    int64 mTotalBettingValue = 0;
    int64 mPostedAnteValue = 0;
    int64 mBadBeatCareChipValue = 0;
    int64 mChipsToCome = 0;  // bought during a hand. The next one begins with them

    packets::_e_seat_state_t mState{};
    bool mIsInPlay = false;  // takes part in this hand
    bool mIsMySeat = false;
    bool mIsFoldedInGame = false;
    bool mIsStandingUp = false;  // asked for in this hand, to move to another table
    bool mIsStraddleOn = false;  // reserved for the next hand
    packets::_e_select_flag mSelectFlag{};

    packets::_e_time mTimeInfoType{};
    uint16 mTimeCount = 0;     // seconds left at mStartTime
    uint16 mMaxTimeCount = 0;  // the timer's whole length
    double mStartTime = 0;     // real time

    packets::_e_auto_settle_type mAutoSettleType{};
    bool mIsAutoSettle = false;
    bool mIsSngInsurance = false;
    bool mIsShowWaitForBBButton = false;  // the server offers the choice
    bool mWaitsForBB = false;             // as it has confirmed it
    AgreeAllInState mStateAgreeAllIn = AgreeAllInState::Wait;

    packets::_e_pkhand mResultHand{};
    std::vector<Card> mHoleCardList;                  // in the order of dealing
    std::vector<Card> mResultCardList;                // the five that make the hand
    std::vector<packets::_e_pkhand> mResultHandList;  // one for each board

    // Both ask for all of the given bits.
    bool GetState(packets::_e_seat_state_t state) const { return (mState & state) == state; }
    bool GetSelectFlag(packets::_e_select_flag flag) const { return (mSelectFlag & flag) == flag; }
    void AddState(packets::_e_seat_state_t state) { mState |= state; }
    void RemoveState(packets::_e_seat_state_t state) { mState &= ~state; }

    bool IsEmpty() const { return !mUserInfo; }
    bool IsReserve() const { return GetState(packets::_e_seat_state_t::SD_SITReserve); }
    bool IsSitout() const { return GetState(packets::_e_seat_state_t::SD_SITOUT); }
    bool IsBadBeatCareChip() const { return mBadBeatCareChipValue > 0; }

    void SetTime(uint16 maxCount, uint16 count, packets::_e_time type);

    // A card beyond maxCardCount is dropped. An impossible value is logged, and lies face down.
    void AddHoleCards(int32 val, int32 maxCardCount);
    void AddHoleCards(CardDefine::Number number, CardDefine::Suit suit, int32 maxCardCount);
    void SetHoleCards(const std::vector<uint16>& values, int32 maxCardCount);
    void ClearHoleCards() { mHoleCardList.clear(); }
    int32 GetCardCount() const { return int32(mHoleCardList.size()); }
    bool IsCardOpen() const;  // it has cards, and all their faces are known

    // At most five, and none twice.
    void AddReusltCards(int32 val);
    void AddResultCards(CardDefine::Number number, CardDefine::Suit suit);
    void ClearResultCards() { mResultCardList.clear(); }
    void AddResultHand(packets::_e_pkhand hand) { mResultHandList.push_back(hand); }
    void ClearResultHand() { mResultHandList.clear(); }

    void Reset();  // for a new hand
    void Clear();  // the player has left
};

// Whether the table's data shows a seat that holds cards in this hand, but has folded or plays no more.
bool FoldCheck(const packets::P_Table_Data_INFO::SEAT_DATA& data);

}  // namespace table
