#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "engine/data/dates.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/seating.h"
#include "table/model/card.h"
#include "table/model/seat_info.h"
#include "table/model/time_chip_info.h"
#include "table/model/timed_offer.h"
#include "table/model/types.h"

namespace packets {
struct P_AII_Propose_CMD;
struct P_Allin_Reward_Info;
struct P_RIT_Result_INFO;
}  // namespace packets

namespace table {

class GameTable;

// Adds a hand to a history that is sorted by hand number and no longer than GameConfig allows. A hand without
// a number, or one that is there already, is ignored.
void AddToHistory(std::vector<packets::P_Hnd_Hst_Data>& history, const packets::P_Hnd_Hst_Data& hand);

// All that the client knows of one open table. The sequencer's steps and the table's commands write it; the
// views read it. Seat indices are the server's unless they say "display", and -1 means none.
struct TableInfo {
    enum class ETableType { NONE, NLH };
    enum eCommunityCard : int32 { Flop1 = 1, Flop2, Flop3, Turn, River };
    static constexpr int32 kBoards = 3;  // a hand can be run up to three times
    using Board = std::array<std::optional<Card>, River>;

    // --- Which table, and which game
    int64 mGCKey = 0;    // the key of its relay session
    int32 mIndex = 0;    // its slot, counted from 1; equal to the key
    uint32 mNumber = 0;  // at the game server
    int32 mDisplayNumber = 0;
    std::string mName;
    ETableType mType = ETableType::NONE;
    packets::_e_si_no mSiNumber{};
    packets::_e_game_limit mGameType{};
    packets::_e_game_option mGameOptionType{};
    int32 mGameOptionNumber = 0;
    app::BettingType mBettingType{};
    MoneyType mMoneyType = MoneyType::Gold;
    SeatRingType mRingType = SeatRingType::HeadsUp;
    int32 mMaxPlayer = 0;
    bool mIsReconnect = false;
    bool mIsExitPenalty = false;
    bool mIsGPSRestriction = false;
    int32 mCallTime = 0;
    engine::Ref<GameTable> mGameTable;

    void Apply(const packets::P_Table_Enter_Start_INFO& info, int64 gcKey);
    void Apply(const packets::P_Option_INFO& info);
    bool IsTounament() const;

    // --- Buying in
    int64 mMinBuyinValue = 0;
    int64 mMaxBuyinValue = 0;
    bool mMaxBuyinDayloss = false;  // the maximum is cut by the player's daily loss limit
    bool mMaxBuyinBetLimit = false;
    std::shared_ptr<const packets::P_Buyin_CMD> mBuyinInfo;  // kept for the start of the next hand
    TimedOffer<packets::P_Buyin_CMD> mBuyinDemand;           // to whom has a seat, and no chips yet
    // What the player chose in a popup. It is sent once the server has checked the player's limits.
    packets::_e_buyin_t mBuyinType{};
    int64 mBuyinCurrencyValue = 0;
    int64 mCurrentCurrencyValue = 0;
    packets::_e_gps mGpsType{};
    int32 mDoubbleBuyin = 0;
    int32 mUseTicket = 0;

    // The offer to a player who has gone broke, until the hand's result has been seen.
    std::shared_ptr<const packets::P_Allin_Reward_Info> IngameAllinMoneyInfo;

    // Takes the range from the server's demand. A player who left with more must bring that back.
    void SetBuyinRange(const packets::P_Buyin_CMD& info);
    bool IsReserveBuyIn() const { return mBuyinInfo != nullptr; }

    // --- Seats
    std::vector<SeatPtr> mSeatInfoList;  // the occupied ones
    int32 mDisplaySeatIndex = -1;        // the seat that the player last asked for
    int32 mDealerRealSeatIndex = 0;
    int32 mSBRealSeatIndex = 0;
    int32 mBBRealSeatIndex = 0;
    // The last seats that had them; these outlive the hand.
    int32 mPrevDealerRealSeatIndex = 0;
    int32 mPrevSBRealSeatIndex = 0;
    int32 mPrevBBRealSeatIndex = 0;
    std::vector<int32> mPostSeatIndexList;  // those that post a blind in this hand

    void AddSeatInfo(SeatPtr seatInfo);  // unless the table is full, or has this very record
    void RemoveSeatInfo(int32 displayIndex);
    bool IsFull(SeatRingType ringType) const;
    int32 GetPlayerCount() const { return int32(mSeatInfoList.size()); }
    int32 GetSeatMaxCount() const;
    // For seat numbers from packets, real or display.
    bool IsSeatIndex(int32 index) const { return index >= 0 && index < GetSeatMaxCount(); }
    // Null where there is none.
    SeatPtr GetSeatInfoDisplaySeatIndex(int32 displayIndex) const;
    SeatPtr GetSeatInfoByRealSeatIndex(int32 realIndex) const;
    SeatPtr GetMySeatInfo() const;
    UserPtr GetUserInfo(int64 userNumber) const;
    int32 GetMySeatIndex() const;  // display index
    bool IsMyPlayerInTable() const { return GetMySeatInfo() != nullptr; }
    // The player sits out, or will from the next hand on.
    bool IsSitout() const;
    bool mPcIsSitout = false;  // he has asked to. It ends when he does so, or comes back

    // He has given his seat back before buying in, and hasn't taken another one. The news that he had sat
    // down may still wait for its turn.
    bool mHasGivenSeatBack = false;

    // Turning the ring, so that the player sits at the bottom.
    int32 GetShiftSeat(int32 offset, int32 realIndex) const;
    void ShiftSeat(int32 offset);
    void RestoreSeat() { ShiftSeat(0); }

    void SetDealerButtonIndex(int32 realIndex);
    void SetSmallBlindSeatIndex(int32 realIndex);
    void SetBigBlindSeatIndex(int32 realIndex);
    void AddPostSeatIndex(int32 realIndex) { mPostSeatIndexList.push_back(realIndex); }
    void RemovePostSeatIndex(int32 realIndex);
    bool IsPostSeat(int32 realIndex) const;

    // --- The hand
    int64 mHandNumber = 0;
    packets::_e_table_state_t mState{};
    // A betting round. What the player sets or chooses belongs to one, or to its hand.
    struct Round {
        uint32 table = 0;
        int64 hand = 0;
        packets::_e_table_state_t state{};
        bool IsSameHand(const Round& other) const { return table == other.table && hand == other.hand; }
        friend bool operator==(const Round&, const Round&) = default;
    };
    Round GetRound() const { return {mNumber, mHandNumber, mState}; }
    int64 mSBValue = 0;
    int64 mBBValue = 0;
    int64 mAnteValue = 0;
    int64 mTotalPotValue = 0;
    int64 mTotalDeadBlindValue = 0;
    std::vector<int64> mSidePotValueList;  // the main pot first
    std::array<Board, kBoards> mCommunityCardList;
    bool mIsShowdown = false;
    bool mIsResultState = false;
    bool mIsExcuteNolookAllin = false;
    bool mIsExitNextRound = false;
    bool mIsPlayAllinSound = false;  // it has been played in this hand
    bool mIsFirstAutoSettle = true;

    bool IsPlayState() const;    // between a hand's start and its end
    bool IsPlayingHand() const;  // antes, blinds or a betting round
    void ClearHandNumber() { mHandNumber = 0; }
    void AddSidePot(int64 val) { mSidePotValueList.push_back(val); }
    void ClearSidePot() { mSidePotValueList.clear(); }
    void ResetBettingInfo();  // a betting round begins

    // Positions count from Flop1. A board or position that doesn't exist has no cards and takes none.
    void AddCommunityCards(int32 boardIndex, int32 position, CardDefine::Number number,
                           CardDefine::Suit suit);
    std::optional<Card> GetCommunityCard(int32 boardIndex, int32 position) const;
    std::vector<Card> GetCommunityCards(int32 boardIndex) const;
    std::vector<Card> GetCommunityFlopCard(int32 boardIndex) const;
    std::optional<Card> GetCommunityTurnCard(int32 boardIndex) const {
        return GetCommunityCard(boardIndex, Turn);
    }
    std::optional<Card> GetCommunityRiverCard(int32 boardIndex) const {
        return GetCommunityCard(boardIndex, River);
    }
    void ClearCommunityCards() { mCommunityCardList = {}; }

    // --- Running it twice, and all-in insurance
    std::shared_ptr<const packets::P_RIT_Result_INFO> mRitResultInfo;
    int64 mRitMultiPotValue = 0;  // one board's share of the pot
    uint16 mRitFxRemainTime = 0;
    std::shared_ptr<const packets::P_AII_Propose_CMD>
        mAiiProposeInfo;             // the last offer to the player, or null
    std::vector<int8> mAiiSeatList;  // those who are still deciding

    void RemoveAIISeatList(int32 realIndex);
    int32 GetAIISeatListCount() const { return int32(mAiiSeatList.size()); }

    // --- Time chips, history, display
    TimeChipInfo mTimeChipInfo;
    TimeChipGaugeInfo mTimeChipGaugeInfo;
    std::vector<packets::P_Hnd_Hst_Data> mHandHistoryList;
    bool mIsShowBBChip = false;                 // amounts are shown in big blinds
    bool mIsShowStremmingHandProtecter = true;  // while a game is streamed, the own cards are covered
    bool HidesOwnCards() const;                 // from an audience, at this moment

    void SetTimeChipGaugeInfo(int32 realIndex, int32 totalTime, int32 remainTime, bool isImmediate,
                              bool ignoreCallback) {
        mTimeChipGaugeInfo.Set(realIndex, totalTime, remainTime, isImmediate, ignoreCallback);
    }
    void ClearTimeChipInfo() { mTimeChipInfo.Clear(); }
    void ClearTimeChipGaugeInfo() { mTimeChipGaugeInfo.Clear(); }
    void AddHandHistoryList(const packets::P_Hnd_Hst_Data& hand) { AddToHistory(mHandHistoryList, hand); }
    void SetShowBBChip(bool isShow);  // a change is announced as UpdateShowBBChip
    void UpdateShowBBChip();          // from the player's setting for this kind of game

    // --- All-in or fold
    int64 mAofChipDownMinValue = 0;
    int64 mAofChipDownMaxValue = 0;
    bool mAofIsAutoChipDown = false;
    int32 mAofRemainTryLimitCount = 0;
    int32 mAofRemainResetEnableCount = 0;
    int64 mAofBingoMaxPrizeValue = 0;
    std::vector<packets::_s_bingo_board_config> mAofBingoBoardConfigList;
    std::vector<packets::_s_bingo_user_prize_data> mAofBingoUserPrizeList;      // of this hand
    std::vector<packets::_s_jackpot_user_prize_data> mAofJackpotUserPrizeList;  // of this hand

    // --- In a window of the PC program
    bool mPcIsExitAfterHandEnd = false;
    bool mPcIsExitAfterHandEndAllTable = false;
    bool mPcIsSitoutAllTable = false;
    bool mIsEnterDelayCheck = false;  // the next timer must allow for the time that the window took to open

    // --- Pick-and-go
    int32 mSngOptionNo = 0;
    int32 mSngMultiple = 0;
    int64 mSngPrizeValue = 0;
    bool mSngIsStart = false;

    // --- Tournaments
    std::string mTourName;
    packets::tour::_e_tour_type mTourType{};
    packets::tour::_e_state mTourState{};
    int32 mTourIndex = 0;  // the tournament's number, or 0
    int32 mTourRank = 0;
    int32 mTourTotalEntry = 0;
    int32 mTourRemainingPlayers = 0;
    int32 mTourFinalTableIndex = 0;
    int32 mTourIsViewOnly = 0;  // 1 forbids sitting down
    bool mTourIsStart = false;
    bool mTourIsEnd = false;
    bool mTourIsMyPlayEnd = false;
    bool mTourAwaitsReEntry = false;  // asked for. One that he doesn't get is offered again
    bool mTourOffersReEntry = false;  // again, once he has read why he didn't get it
    bool mTourIsPlayInTheMoneyEffect = false;
    bool mTourIsHandForHand = false;
    bool mTourIsFinalTable = false;
    bool mTourIsBountyTounament = false;
    bool mTourIsHoldemPubTounament = false;
    bool mTourIsLateRegistrationEnd = false;
    engine::UtcTime mTourStartTime{};
    engine::UtcTime mTourEndTime{};

    // Blind levels and breaks. Lengths are seconds.
    engine::UtcTime mTourBlindCountingStartTime{};
    int32 mTourCurrLevel = 0;
    int32 mTourNextLevel = 0;
    int64 mTourCurrBlindsTime = 0;
    int64 mTourNextBlindsTime = 0;
    int64 mTourTotalBlindsTime = 0;
    int64 mTourNextSBValue = 0;
    int64 mTourNextBBValue = 0;
    int64 mTourNextAnteValue = 0;
    bool mTourIsNextBreakTime = false;
    bool mTourIsBreakTime = false;
    double mTourBreakStartTime = 0;  // real time
    int32 mTourBreakTimeSeconds = 0;

    // Entry, rebuy and add-on.
    int64 mTourBuyinValue = 0;
    int64 mTourFeeValue = 0;
    int64 mTourStartChipValue = 0;
    int64 mTourPrizeGuaranteeValue = 0;
    bool mTourIsDoubleBuyin = false;
    bool mTourIsUseRebuy = false;
    bool mTourIsUseAddOn = false;
    packets::_e_mtt_rebuy_type mTourRebuyType{};
    packets::_e_mtt_addon_type mTourAddOnType{};
    std::shared_ptr<const packets::P_TGM_Rebuy_CMD> mTourRebuyCmd;  // the open offer
    TimedOffer<packets::P_TGM_Rebuy_CMD> mTourLastRebuy;            // to who has lost all

    // From this blind level on, the player may sit out only so often.
    int32 mTourSitoutBlockLevel = 0;
    int32 mTourSitoutBlockCnt = 0;
    int32 mTourSitoutBlockMax = 0;
    bool IsSitOutBlock() const { return mTourSitoutBlockLevel > 0; }

    // --- Life cycle
    void Reset();  // a hand begins; the seats, the state and the boards stay
    void ResetSeatInfo();
    void Clear();  // the seats and time chips go
};

}  // namespace table
