/*
 * Deals hole cards round the seats and lays out the board, with most sounds kept for a table that
 * is on show. Initialized has to come first: it sets the key, ring and counts used by the rest,
 * and starts a watchdog that fills gaps in the first board. Hole cards go through the seat ring to
 * each player's seat, while the streets go to the community card controller. The dealing methods
 * return a time in seconds, or 0 if there is no table to deal at.
 */
#include "table/dealing/card_dealing_controller.h"

#include "table/cards/player_hole_cards.h"
#include "table/cards/table_sounds.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace table {
namespace {

constexpr float kCardSpacing = 0.025f;  // seconds between two hole cards
constexpr float kRitControlsStay = 2;
constexpr float kRiverTurns = 1;  // seconds after it is dealt

}  // namespace

void CardDealingController::Initialized(int64 gcKey, engine::Ref<SeatRing> seatRing, int32 cardCount,
                                        int32 seatCount, packets::_e_si_no siNumber,
                                        packets::tour::_e_tour_type tourType) {
    mGCKey = _communityCardAniController->GCKey = gcKey;
    mSeatRing = seatRing;
    mCardCount = cardCount;
    // A table of five or eight uses a larger ring, and its players turn through all places of that.
    mSeatCount = std::max(seatCount, seatRing->GetSeatCount());
    RefreshCardImage();
    SetCommunityCardPosition(siNumber, tourType);
    // Comes last because the routine ends for good when Table() finds nothing, and that lookup
    // needs the key and the ring set above.
    watchdog_.Restart(*this, CorCheckCardOpen());
}

void CardDealingController::SetCommunityCardPosition(packets::_e_si_no siNumber,
                                                     packets::tour::_e_tour_type tourType) {
    // The tournament type is tested first, so it decides even if the game number would also pass
    // IsAOFGame.
    const auto& place = tourType == packets::tour::_e_tour_type::png_game ? _trLinkCommunityCardPng
                        : app::IsAOFGame(siNumber)                        ? _trLinkCommunityCardAof
                                                                          : _trLinkCommunityCardNlh;
    _communityCardAniController->GetObject().SetParent(*place, engine::Keep::Nothing);
}

void CardDealingController::RefreshCardImage() { _communityCardAniController->RefreshCardImage(); }

// Gives null without a ring, even if the record exists. Whoever gets a table from here may
// therefore use mSeatRing unchecked.
TablePtr CardDealingController::Table() const {
    return mSeatRing ? TableCommonFuction::GetTableInfo(mGCKey) : nullptr;
}

bool CardDealingController::IsShow() const { return mSeatRing && mSeatRing->IsShow(); }

// --- Hole cards

float CardDealingController::PlayHoleCardDealing(const TablePtr& tableInfo) {
    return tableInfo ? PlayHoleCardDealing(*tableInfo) : 0;
}

float CardDealingController::PlayHoleCardDealing(const TableInfo& tableInfo) {
    if (IsShow()) Play(TableSound::Deal);
    // The record names the dealer by his real seat, but the ring counts seats as displayed, so the
    // index is converted before the first receiver is sought.
    const int32 dealer =
        TableCommonFuction::ConvertToDisplaySeatIndex(tableInfo.mDealerRealSeatIndex, tableInfo);
    const int32 first = TableCommonFuction::GetFirstCardDeaingSeatIndex(dealer, tableInfo.mRingType);
    // The first part covers the starts of the cards; the flight time is added so that the last one
    // can land.
    return HoleCardDealing(first, false) + HoleCard::kFlightTime;
}

// Deals one card to each seat in turn, then the next round. With six seats and first seat 4 the
// order is 4, 5, 0, 1, 2, 3; a negative first seat counts as 0. Only a card that is really dealt
// moves the delay on, so empty seats leave no pause. Six players with two cards each give 12 steps
// of 0.025, or 0.3 seconds; with isSkipFx the result is 0.
float CardDealingController::HoleCardDealing(int32 firstCardDeaingSeatIndex, bool isSkipFx) {
    float delay = 0;
    for (int32 card = 0; card < mCardCount; ++card)
        for (int32 i = 0; i < mSeatCount; ++i)
            if (PlayCardDealingAnimation((std::max(0, firstCardDeaingSeatIndex) + i) % mSeatCount, card,
                                         delay, isSkipFx))
                delay += kCardSpacing;
    return delay;
}

bool CardDealingController::PlayCardDealingAnimation(int32 seatIndex, int32 cardIndex, float delay,
                                                     bool isSkipFx) {
    // The ring is tested before it is asked about the seat. False tells the caller that no card
    // flew and no time passed.
    if (isSkipFx || !mSeatRing || mSeatRing->IsEmptySeat(seatIndex) ||
        !mSeatRing->IsCardReceivableSeat(seatIndex))
        return false;
    mSeatRing->GetPlayerSeat(seatIndex)->_playerHoleCards->PlayCardDealingAnimation(IsShow(), _trLinkOrigin,
                                                                                    cardIndex, delay);
    return true;
}

// --- The board

TablePtr CardDealingController::BeginStreet() {
    // Shared start of flop, turn and river. A null result makes them return 0 before they touch
    // the board.
    const TablePtr table = Table();
    if (table) mSeatRing->PlayAnimationHideRitUI(kRitControlsStay);
    return table;
}

float CardDealingController::FlopCardDealing(Number number1, Suit suit1, Number number2, Suit suit2,
                                             Number number3, Suit suit3, Board board, bool isSkipFx) {
    const TablePtr table = BeginStreet();
    if (!table) return 0;
    // Only the sound depends on whether the table is on show; the board is laid out in either
    // case.
    if (IsShow() && !isSkipFx) Play(TableSound::Flop);
    _communityCardAniController->PlayFlopAnimation({number1, suit1}, {number2, suit2}, {number3, suit3},
                                                   board, isSkipFx);
    return CardDefine::FlopCardDealingTime(!table->mIsShowdown, false);
}

float CardDealingController::TurnCardDealing(Number number, Suit suit, Board board, bool /*isRabbitHunting*/,
                                             bool isSkipFx) {
    const TablePtr table = BeginStreet();
    if (!table) return 0;
    if (IsShow() && !isSkipFx) Play(TableSound::Turn);
    _communityCardAniController->PlayTurnAnimation({number, suit}, board, isSkipFx);
    return CardDefine::TurnCardDealingTime(!table->mIsShowdown);
}

float CardDealingController::RiverCardDealing(Number number, Suit suit, Board board, bool /*isRabbitHunting*/,
                                              bool isRit, bool isSkipFx) {
    const TablePtr table = BeginStreet();
    if (!table) return 0;
    // The sound runs in a routine of its own, so that the card's animation needn't wait for it.
    if (!isSkipFx) Start(CorRiverSound());
    _communityCardAniController->PlayRiverAnimation({number, suit}, board, isRit, isSkipFx);
    return CardDefine::RiverCardDealingTime(!table->mIsShowdown, false);
}

engine::Routine CardDealingController::CorRiverSound() {
    co_await engine::Seconds(kRiverTurns);
    // Asked after the wait, since the table may have been hidden or shown in that second.
    if (IsShow()) Play(TableSound::River);
}

void CardDealingController::RefreshCommunityCard(Board board, packets::_e_table_state_t /*state*/,
                                                 bool /*isSkipFx*/) {
    const TablePtr table = Table();
    if (!table) return;
    const std::vector<Card> cards = table->GetCommunityCards(int32(board));
    // Fewer than three cards make no flop, so the board is cleared; three, four or five are shown
    // as they stand in the record.
    cards.size() >= 3 ? ShowCommunityCard(board, cards) : ClearCommunityCard();
}

void CardDealingController::ShowCommunityCard(Board board, const std::vector<Card>& cards) {
    if (!cards.empty()) _communityCardAniController->ShowCommunityCard(board, cards);
}

void CardDealingController::ClearCommunityCard() {
    // Lets the rabbit cards play again, as PlayAniamationRabbitCard does nothing while this is
    // set.
    mIsPlayRabbit = false;
    _communityCardAniController->ClearCommunityCard();
}

// Resets only the select flag; the cards themselves are taken away by ClearCommunityCard.
float CardDealingController::ClearUpCommunityCard(bool /*completely*/) {
    mIsShowSelectEffect = false;
    return 1;
}

void CardDealingController::ShowSelectEffect(Board board, int32 cardIndex, bool isShow, bool isSelect) {
    // The ring is needed for its game table, which is passed on below.
    if (!mSeatRing) return;
    mIsShowSelectEffect = isShow;
    _communityCardAniController->ShowSelectEffect(board, cardIndex, isShow, isSelect, mSeatRing->mGameTable);
}

void CardDealingController::ShowRabbitCommunityCard(const std::vector<uint16>& rabbitCardList) {
    ShowRabbitCommunityCard(std::vector<int32>(rabbitCardList.begin(), rabbitCardList.end()));
}

void CardDealingController::PlayAniamationRabbitCard() {
    // The exchange sets the flag and returns its old value, so a repeated call neither sounds nor
    // animates twice.
    if (std::exchange(mIsPlayRabbit, true)) return;
    Play(TableSound::Rabbit);
    _communityCardAniController->PlayRabbitCardAniamation();
}

// A street whose packet was lost leaves a gap before the next one, which the record can fill.
engine::Routine CardDealingController::CorCheckCardOpen() {
    for (;;) {
        co_await engine::Seconds(1);
        const TablePtr table = Table();
        // The table has closed, so the watchdog stops itself.
        if (!table) co_return;
        // One street is filled per second. If only the river lies there, the turn is added first;
        // once that shows, the next pass finds the flop missing and adds it.
        if (!IsShowFlopCard(Board::First) && IsShowTurnCard(Board::First))
            _communityCardAniController->ShowFlopCard(table->GetCommunityCards(0), Board::First);
        else if (!IsShowTurnCard(Board::First) && IsShowRiverCard(Board::First))
            _communityCardAniController->ShowTurnCard(table->GetCommunityCards(0), Board::First);
    }
}

}  // namespace table
