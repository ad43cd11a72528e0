/*
 * Lays out a hand of cards for each seat of a ring and drives them all from made-up seat records.
 * Dealing, refreshing and opening first write what they need into a seat's record and then ask
 * that seat to draw or animate it. Initialize has to run first, since it builds the seats that the
 * other calls pick from.
 */
#include "table/cards/player_card_ani_controller.h"

#include <cmath>
#include <numbers>

#include "engine/ui/layout.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"

namespace table {

void PlayerCardAniController::Initialize(int64 gcKey, SeatRingType ringType,
                                         packets::_e_game_limit gameType) {
    if (std::exchange(_ringType, ringType) == ringType) return;
    _gcKey = gcKey;
    _holeCardCount = CardDefine::GetHoleCardCount(gameType);
    for (const auto& seat : std::exchange(seats_, {})) seat->GetObject().Destroy();
    const int32 count = TableCommonFuction::GetSeatCount(ringType);
    const int32 mine = TableCommonFuction::GetMyDisplaySeatIndex(ringType);
    for (int32 seat = 0; seat < count; ++seat) {
        const auto cards = seats_.emplace_back(engine::Layouts::Build<PlayerHoleCards>(*_trRing));
        // The own seat has angle 0 and stands at (0, -height / 2); in a ring of six the seat three
        // further on has angle pi and stands opposite.
        const float angle = 2 * std::numbers::pi_v<float> * float(seat - mine) / float(count);
        cards->GetObject().SetLocalPosition(
            {-std::sin(angle) * _trRing->Size().x / 2, -std::cos(angle) * _trRing->Size().y / 2});
        cards->Initialize(gcKey, gameType, ringType, seat, _trRing, seat == mine, false);
        cards->SetSeatInfo(std::make_shared<SeatInfo>());
        // A seat's Refresh goes by this record, not by the flag given to Initialize, so both must
        // agree.
        cards->_seatInfo->mIsMySeat = seat == mine;
    }
    ShowStremmingHandProtecter(false);
}

PlayerHoleCards& PlayerCardAniController::Seat(int32 seat, bool isMySeat) {
    // isMySeat overrules the seat number. Before Initialize, or with a number outside the ring,
    // at() throws.
    return *seats_.at(size_t(isMySeat ? TableCommonFuction::GetMyDisplaySeatIndex(_ringType) : seat));
}

float PlayerCardAniController::HoleCardDealing(int32 smallBlindSeat, bool isSkipFx) {
    constexpr float kSpacing = 0.05f;
    float delay = 0;
    for (int32 card = 0; card < _holeCardCount; ++card) {
        for (size_t i = 0; i < seats_.size(); ++i, delay += kSpacing) {
            // From small blind 4 in a ring of six the order is 4, 5, 0, 1, 2, 3; a negative seat
            // counts as 0.
            PlayerHoleCards& cards = *seats_[(size_t(std::max(0, smallBlindSeat)) + i) % seats_.size()];
            cards._seatInfo->mHoleCardList.assign(size_t(_holeCardCount), Card());
            cards._seatInfo->mIsFoldedInGame = false;
            isSkipFx ? cards.Refresh() : cards.PlayCardDealingAnimation(false, _trRing, card, delay);
        }
    }
    // Two cards for six seats make 12 steps of 0.05, so 0.6 seconds.
    return delay;
}

void PlayerCardAniController::Refresh(int32 seat, bool hasCards, bool isFolded, bool isMySeat) {
    PlayerHoleCards& cards = Seat(seat, isMySeat);
    cards._seatInfo->mHoleCardList.resize(hasCards ? size_t(_holeCardCount) : 0);
    cards._seatInfo->mIsFoldedInGame = isFolded;
    cards.Refresh();
}

void PlayerCardAniController::Reset() {
    for (const auto& seat : seats_) seat->Reset();
}

void PlayerCardAniController::RefreshCardImage() {
    for (const auto& seat : seats_) seat->RefreshCardImage();
    _stremmingHandProtecter->Refresh();
}

void PlayerCardAniController::PlayOpenAnimation(int32 seat, int32 card, bool isMySeat, const Card& face,
                                                bool isEndFrame) {
    if (card < 0 || card >= _holeCardCount) return;
    PlayerHoleCards& cards = Seat(seat, isMySeat);
    cards._seatInfo->mHoleCardList.resize(size_t(_holeCardCount));
    cards._seatInfo->mHoleCardList[size_t(card)] = face;
    // Forced, because an earlier card of this hand may have marked it as open already.
    cards.PlayOpenCardAnimation(true, true, card);
    if (isEndFrame) cards.OpenCard(true, false, true);
}

void PlayerCardAniController::PlayFoldAnimation(int32 seat, bool isMySeat) {
    Seat(seat, isMySeat).PlayFoldAnimation(false);
}

}  // namespace table
