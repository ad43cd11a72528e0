#pragma once

#include "table/cards/player_hole_cards.h"
#include "table/cards/stremming_hand_protecter.h"

namespace table {

// The hole cards of a whole ring in one view, for test screens that have no table with seats. It keeps a
// made-up record for each seat, which a PlayerHoleCards draws.
class PlayerCardAniController : public engine::Component {
public:
    void Initialize(int64 gcKey, SeatRingType ringType, packets::_e_game_limit gameType);
    int64 GetGCKey() const { return _gcKey; }
    // Also to empty seats. Answers the seconds until the last card has left.
    float HoleCardDealing(int32 smallBlindSeat, bool isSkipFx);
    void Refresh(int32 seat, bool hasCards, bool isFolded, bool isMySeat);
    void Reset();
    void RefreshCardImage();

    void PlayOpenAnimation(int32 seat, int32 card, bool isMySeat, const Card& face, bool isEndFrame);
    void Streaming_PlayOpenAnimation(bool isOpen) { Seat(0, true).Streaming_Show(isOpen, false); }
    void PlayFoldAnimation(int32 seat, bool isMySeat);
    void ShowSelectEffect(int32 seat, int32 card, bool isMySeat, bool isShow, bool isSelect) {
        Seat(seat, isMySeat).ShowSelectEffect(card, isShow, isSelect);
    }
    void ShowBingoEffect(bool isShow, int32 card) { Seat(0, true).ShowBingoEffect(card, isShow); }
    void ShowStremmingHandProtecter(bool isShow) { _stremmingHandProtecter->GetObject().SetActive(isShow); }
    void ShowOpenCard(int32 seat, bool isShow, bool isMySeat) { Seat(seat, isMySeat).Show(isShow); }
    void ShowCard(int32 seat, bool isShow, bool isMySeat) { ShowOpenCard(seat, isShow, isMySeat); }
    void ShowHiddenCard(int32 seat, bool isShow) { Seat(seat, false).ShowSmallCards(isShow); }
    bool IsShowOpenCard(int32 seat, bool isMySeat) { return Seat(seat, isMySeat).IsShow(); }

private:
    PlayerHoleCards& Seat(int32 seat, bool isMySeat);

    engine::Ref<engine::Object> _trRing;  // the seats stand around its area, the dealer in its middle
    engine::Ref<StremmingHandProtecter> _stremmingHandProtecter;

    std::vector<engine::Ref<PlayerHoleCards>> seats_;
    int64 _gcKey = 0;
    SeatRingType _ringType = SeatRingType::None;
    int32 _holeCardCount = 0;
    EXPOSE(PlayerCardAniController, _trRing, _stremmingHandProtecter)
};

}  // namespace table
