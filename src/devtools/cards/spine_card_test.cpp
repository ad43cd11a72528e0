/*
 * Plays the card animations of a table by calling the two card controllers directly, with fixed
 * cards. The first run deals to the seats of the ring that is set, and the exposed methods then
 * open the player's own hand or play a street of the board.
 */
#include "app/enums.h"
#include "table/cards/community_card_ani_controller.h"
#include "table/cards/player_card_ani_controller.h"
#include "table/model/table_common.h"

namespace devtools {

using app::SeatRingType;
using table::Card;

// Deals to all seats and opens a board, by the controllers alone.
class SpineCardTest : public engine::Component {
public:
    void PlayerCard(SeatRingType ring) {
        // Stored because OpenCards later looks up the player's own seat by it; with another ring
        // the index could be a different one.
        _ringType = ring;
        _playerCardAniController->Initialize(0, ring, packets::_e_game_limit::no_limit);
        _playerCardAniController->Reset();
        _playerCardAniController->HoleCardDealing(0, false);
    }
    void OpenCards() {
        const int mine = table::TableCommonFuction::GetMyDisplaySeatIndex(_ringType);
        // The two positions of the hand show the card values 39 and 40.
        for (const int card : {0, 1})
            _playerCardAniController->PlayOpenAnimation(mine, card, true, Card::FromValue(39 + card), false);
    }
    // Streets 0, 1 and 2 are flop, turn and river; any other number does nothing. Each is played
    // by itself, and turn and river show the same card.
    void CommunityCard(int street) {
        constexpr auto kBoard = app::RunItTwiceBoard::First;
        if (street == 0)
            _communityCardAniController->PlayFlopAnimation(Card("As"), Card("Ad"), Card("Ah"), kBoard, false);
        if (street == 1) _communityCardAniController->PlayTurnAnimation(Card("Ks"), kBoard, false);
        if (street == 2) _communityCardAniController->PlayRiverAnimation(Card("Ks"), kBoard, false, false);
    }
    // The board's covered cards call it.
    void PlayAniamationRabbitCard() { _communityCardAniController->PlayRabbitCardAniamation(); }
    void OnFirstRun() override { PlayerCard(_ringType); }

private:
    SeatRingType _ringType = SeatRingType::SixMax;
    engine::Ref<table::PlayerCardAniController> _playerCardAniController;
    engine::Ref<table::CommunityCardAniController> _communityCardAniController;
    EXPOSE(SpineCardTest, _ringType, _playerCardAniController, _communityCardAniController, PlayerCard,
           OpenCards, CommunityCard, PlayAniamationRabbitCard)
};

}  // namespace devtools
