/*
 * Keeps the state of one open table and answers questions about it. Packets fill it through the
 * two Apply methods: the first fixes the ring, the second the kind of game and the stakes. Seat
 * lookups search one list of occupied seats, in which a record has a real index from the server
 * and a display index that ShiftSeat derives from it. Community cards are stored by board and
 * position behind a shared range check. Reset prepares the same seats for another hand, while
 * Clear lets the seats go.
 */
#include "table/model/table_info.h"

#include "app/config/game_config.h"
#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/streaming_mode.h"
#include "engine/base/log.h"
#include "table/model/amounts.h"
#include "table/model/game_kinds.h"
#include "table/model/table_common.h"

namespace table {
namespace {

using enum packets::_e_table_state_t;
using TableCommonFuction::GetSeatCount;

// Gives the first match or null. The test gets a dereferenced record, so the list must hold no
// null pointers; AddSeatInfo turns them away.
template <class Test>
SeatPtr FindSeat(const std::vector<SeatPtr>& seats, Test test) {
    const auto found = std::ranges::find_if(seats, [&](const SeatPtr& seat) { return test(*seat); });
    return found == seats.end() ? nullptr : *found;
}

template <class List, class Value>
void RemoveFirst(List& list, const Value& value) {
    if (const auto found = std::find(list.begin(), list.end(), value); found != list.end()) list.erase(found);
}

// A negative index clears the current position but leaves the previous one: after 4 and then -1,
// current is -1 and previous still 4.
void SetPosition(int32& current, int32& previous, int32 realIndex) {
    current = realIndex;
    if (realIndex >= 0) previous = realIndex;
}

// Guards the array accesses below. Flop1 to River are 1 to 5, so position - Flop1 runs from 0 to 4
// and fits a Board.
bool IsBoardPlace(int32 boardIndex, int32 position) {
    return boardIndex >= 0 && boardIndex < TableInfo::kBoards && position >= TableInfo::Flop1 &&
           position <= TableInfo::River;
}

// Places without a card are skipped, so the result can be shorter than last, and an index in it
// need not tell the card's position.
std::vector<Card> CardsUpTo(const TableInfo& table, int32 boardIndex, int32 last) {
    std::vector<Card> cards;
    for (int32 position = TableInfo::Flop1; position <= last; ++position)
        if (const auto card = table.GetCommunityCard(boardIndex, position)) cards.push_back(*card);
    return cards;
}

}  // namespace

void AddToHistory(std::vector<packets::P_Hnd_Hst_Data>& history, const packets::P_Hnd_Hst_Data& hand) {
    if (hand.stage_no == 0) return;
    // Needs the history to be sorted. The place found is both where the same hand would be and
    // where a new one must go to keep the order.
    const auto place =
        std::ranges::lower_bound(history, hand.stage_no, {}, &packets::P_Hnd_Hst_Data::stage_no);
    if (place != history.end() && place->stage_no == hand.stage_no) return;
    history.insert(place, hand);
    // The lowest number goes, which may be the hand just added: with a limit of 3, adding 4 to 5,
    // 6, 7 leaves 5, 6, 7.
    if (std::ssize(history) > app::GameConfig::Current().handHistoryMaxCount) history.erase(history.begin());
}

// --- Which table, and which game

void TableInfo::Apply(const packets::P_Table_Enter_Start_INFO& info, int64 gcKey) {
    mGCKey = gcKey;
    mIndex = int32(gcKey);
    // An odd size is logged but not refused. GetSeatRingType still finds a ring for it: 1 gives a
    // heads-up ring, 10 the full one.
    if (info.byte_max_seat < 2 || info.byte_max_seat > GetSeatCount(SeatRingType::FullRing))
        engine::LogWarning("P_Table_Enter_Start_INFO: no table has {} seats", info.byte_max_seat);
    mRingType = TableCommonFuction::GetSeatRingType(info.byte_max_seat, app::IsAOFGame(info.si_no));
    mMaxPlayer = info.byte_max_player;
    mIsReconnect = info.bool_isReconnect;
    mTourIndex = info.tournament_id;
    mNumber = info.table_no;
    mTourIsStart = info.isTourStart;
    mName = info.table_name;
    mIsFirstAutoSettle = true;
}

void TableInfo::Apply(const packets::P_Option_INFO& info) {
    // An amount that fails CheckAmount leaves the field at its earlier value, and the rest of the
    // packet is still applied.
    const auto take = [](int64& field, int64 amount) {
        if (CheckAmount("P_Option_INFO", amount)) field = amount;
    };
    mGameType = info._enum_gameLimitTy;
    mSiNumber = info.si_no;
    mGameOptionType = info._enum_gameOptionTy;
    mGameOptionNumber = info.game_option_no;
    mTourType = info.tour_type;
    take(mSBValue, info._long_SBlindChip);
    take(mBBValue, info._long_BBlindChip);
    take(mAnteValue, info._long_AnteChip);
    take(mMinBuyinValue, info._long_buyinMinChip);
    take(mMaxBuyinValue, info._long_buyinMaxChip);
    mIsExitPenalty = info.exit_penalty;
    take(mAofChipDownMinValue, info.chip_down_min);
    take(mAofChipDownMaxValue, info.chip_down_max);
    take(mAofBingoMaxPrizeValue, info.bingo_max_prize);
    mTourIsBountyTounament = info.is_p_bounty;
    mTourIsViewOnly = info.view_only_bits;
    // Reads mSiNumber, as the next line reads mGameType, so both must have been taken from the
    // packet by now.
    mMoneyType = KindOf(mSiNumber).money;
    mType = CardDefine::GetHoleCardCount(mGameType) > 0 ? ETableType::NLH : ETableType::NONE;
}

bool TableInfo::IsTounament() const { return app::IsTounamentGame(mSiNumber); }

// With a range of 100 to 200, a ratholingChip of 150 gives 150 to 200, and one of 350 gives 350 to
// 350, so the minimum doesn't pass the maximum. At 0 the range stays as sent.
void TableInfo::SetBuyinRange(const packets::P_Buyin_CMD& info) {
    mMaxBuyinDayloss = info.day_loss;
    mMaxBuyinBetLimit = info.bet_limit;
    mMinBuyinValue = info.ratholingChip > 0 ? info.ratholingChip : info.min;
    mMaxBuyinValue = std::max(info.max, info.ratholingChip);
}

// --- Seats

void TableInfo::AddSeatInfo(SeatPtr seatInfo) {
    // Compares pointers, not seat numbers: a second record for the same seat would be added. Full
    // means the ring's seats, not mMaxPlayer.
    if (seatInfo && !IsFull(mRingType) && std::ranges::count(mSeatInfoList, seatInfo) == 0)
        mSeatInfoList.push_back(std::move(seatInfo));
}

// For an empty seat the lookup gives null, which isn't in the list, so nothing is removed.
void TableInfo::RemoveSeatInfo(int32 displayIndex) {
    RemoveFirst(mSeatInfoList, GetSeatInfoDisplaySeatIndex(displayIndex));
}

bool TableInfo::IsFull(SeatRingType ringType) const { return GetPlayerCount() >= GetSeatCount(ringType); }

int32 TableInfo::GetSeatMaxCount() const { return GetSeatCount(mRingType); }

SeatPtr TableInfo::GetSeatInfoDisplaySeatIndex(int32 displayIndex) const {
    return FindSeat(mSeatInfoList,
                    [=](const SeatInfo& seat) { return seat.mDisplaySeatIndex == displayIndex; });
}

SeatPtr TableInfo::GetSeatInfoByRealSeatIndex(int32 realIndex) const {
    return FindSeat(mSeatInfoList, [=](const SeatInfo& seat) { return seat.mRealSeatIndex == realIndex; });
}

SeatPtr TableInfo::GetMySeatInfo() const {
    return FindSeat(mSeatInfoList, [](const SeatInfo& seat) { return seat.mIsMySeat; });
}

UserPtr TableInfo::GetUserInfo(int64 userNumber) const {
    const SeatPtr seat = FindSeat(mSeatInfoList, [=](const SeatInfo& one) {
        return one.mUserInfo && one.mUserInfo->_userNumber == userNumber;
    });
    return seat ? seat->mUserInfo : nullptr;
}

int32 TableInfo::GetMySeatIndex() const {
    const SeatPtr seat = GetMySeatInfo();
    return seat ? seat->mDisplaySeatIndex : -1;
}

// The wish in mPcIsSitout counts only while the player has a seat.
bool TableInfo::IsSitout() const {
    const SeatPtr seat = GetMySeatInfo();
    return seat && (seat->IsSitout() || mPcIsSitout);
}

// An index outside the ring, such as -1 for none, comes back unchanged. That check also rules out
// a ring of 0 seats before the division.
int32 TableInfo::GetShiftSeat(int32 offset, int32 realIndex) const {
    if (!IsSeatIndex(realIndex)) return realIndex;
    const int32 seats = GetSeatMaxCount();
    // The remainder of a negative offset is negative in C++, so seats is added before the last
    // modulo. Of nine seats, real seat 1 with offset -5 gives (1 - 5 + 9) % 9 = 5.
    return (realIndex + offset % seats + seats) % seats;
}

// Starts from the real index each time, so calls don't add up, and an offset of 0 makes the
// display indices equal to the real ones.
void TableInfo::ShiftSeat(int32 offset) {
    for (const SeatPtr& seat : mSeatInfoList)
        seat->mDisplaySeatIndex = GetShiftSeat(offset, seat->mRealSeatIndex);
}

void TableInfo::SetDealerButtonIndex(int32 realIndex) {
    SetPosition(mDealerRealSeatIndex, mPrevDealerRealSeatIndex, realIndex);
}

void TableInfo::SetSmallBlindSeatIndex(int32 realIndex) {
    SetPosition(mSBRealSeatIndex, mPrevSBRealSeatIndex, realIndex);
}

void TableInfo::SetBigBlindSeatIndex(int32 realIndex) {
    SetPosition(mBBRealSeatIndex, mPrevBBRealSeatIndex, realIndex);
}

void TableInfo::RemovePostSeatIndex(int32 realIndex) { RemoveFirst(mPostSeatIndexList, realIndex); }

bool TableInfo::IsPostSeat(int32 realIndex) const {
    return std::ranges::count(mPostSeatIndexList, realIndex) > 0;
}

// --- The hand

bool TableInfo::IsPlayState() const { return mState != CO_STATE_NONE && mState != CO_STATE_END; }

bool TableInfo::IsPlayingHand() const {
    return Has(mState, CO_STATE_ANTE | CO_STATE_BLIND | COG_STATE_SELECT);
}

void TableInfo::ResetBettingInfo() {
    for (const SeatPtr& seat : mSeatInfoList) seat->mBettingValue = 0;
}

// An invalid card or place is ignored, and a card that was there before stays.
void TableInfo::AddCommunityCards(int32 boardIndex, int32 position, CardDefine::Number number,
                                  CardDefine::Suit suit) {
    const Card card(number, suit);
    if (card.IsVaild() && IsBoardPlace(boardIndex, position))
        mCommunityCardList[size_t(boardIndex)][size_t(position - Flop1)] = card;
}

// Empty both for a place that doesn't exist and for a card that hasn't been dealt.
std::optional<Card> TableInfo::GetCommunityCard(int32 boardIndex, int32 position) const {
    if (!IsBoardPlace(boardIndex, position)) return {};
    return mCommunityCardList[size_t(boardIndex)][size_t(position - Flop1)];
}

std::vector<Card> TableInfo::GetCommunityCards(int32 boardIndex) const {
    return CardsUpTo(*this, boardIndex, River);
}

std::vector<Card> TableInfo::GetCommunityFlopCard(int32 boardIndex) const {
    return CardsUpTo(*this, boardIndex, Flop3);
}

void TableInfo::RemoveAIISeatList(int32 realIndex) { RemoveFirst(mAiiSeatList, realIndex); }

// --- Display

bool TableInfo::HidesOwnCards() const {
    return mIsShowStremmingHandProtecter && app::StreamingMode::Instance()->IsStreamingMode();
}

// The exchange stores the new value before the event goes out, so a listener that reads the field
// gets the new one. Setting the same value again announces nothing.
void TableInfo::SetShowBBChip(bool isShow) {
    if (std::exchange(mIsShowBBChip, isShow) != isShow)
        app::DelegateManager::Instance()->Emit(app::eDelegateEnum::UpdateShowBBChip);
}

// Depends on mSiNumber, so the answer fits the game only after P_Option_INFO has been applied.
void TableInfo::UpdateShowBBChip() {
    SetShowBBChip(KindOf(mSiNumber).family.shows_bb(*app::GameSettingManager::Instance()));
}

// --- Life cycle

void TableInfo::Reset() {
    ResetSeatInfo();
    // The mPrev fields are left alone, so they still name the last seats that had these positions.
    mDealerRealSeatIndex = mSBRealSeatIndex = mBBRealSeatIndex = -1;
    mTotalPotValue = mRitMultiPotValue = mTotalDeadBlindValue = 0;
    mIsResultState = mIsShowdown = mIsPlayAllinSound = false;
    mRitResultInfo = nullptr;
    mSidePotValueList.clear();
    mPostSeatIndexList.clear();
    mAiiSeatList.clear();
}

void TableInfo::ResetSeatInfo() {
    for (const SeatPtr& seat : mSeatInfoList) seat->Reset();
}

// Pots, positions and boards keep their values here; Reset covers the first two,
// ClearCommunityCards the boards.
void TableInfo::Clear() {
    for (const SeatPtr& seat : mSeatInfoList) seat->Clear();  // views may still hold it
    mSeatInfoList.clear();
    ClearTimeChipInfo();
    ClearTimeChipGaugeInfo();
    mIsPlayAllinSound = false;
}

}  // namespace table
