#pragma once

#include "devtools/hands/hand_calculator.h"
#include "engine/ui/input_field.h"
#include "net/packets/shared/enums.h"
#include "table/cards/card_row.h"
#include "table/dealing/community_card.h"
#include "table/seats/labels/player_outs.h"

namespace devtools {

// Shows what any cards are worth: the best five by HandCalculator, the chances against a second hand, and the
// best draw. Cards are typed, "Ks Kh / Kd 7c 2h / 8h 9h" for hand, board and second hand, or dealt.
class TestHandCaculator : public engine::Component {
public:
    using Cards = HandCalculator::Cards;

    void OnFirstRun() override { PlayHandTest(); }
    void PlayHandTest();  // with what was typed
    void PlayRandomHandTest();
    void SetGameType(packets::_e_game_limit type);
    void SetCommunityCardCount(int count);
    void SaveScreenShot();

private:
    void OnClickHandTest() { PlayHandTest(); }
    void OnClickRandomHandTest() { PlayRandomHandTest(); }
    void OnClickAutoTest();  // a new hand every half second, until the next press
    engine::Routine AutoTest();
    size_t HoleCardCount() const;
    void Display();
    void ShowBoard();
    void ShowChances();
    std::string BestDraw() const;

    packets::_e_game_limit _gameType = packets::_e_game_limit::no_limit;
    int _communityCardCount = 5;
    bool _autoScreenShot = false;

    engine::Ref<engine::InputField> _cards;
    table::CardRow _holeCard, _againstCard, _resultCard;
    std::vector<engine::Ref<table::CommunityCard>> _communityCard;
    engine::Ref<engine::Text> textReulst, textChances;
    engine::Ref<table::PlayerOuts> _outs, _outsAgainst;

    Cards _holeCardList, _communityCardList, _againstCardList, _resultCardList;
    HandCalculator::Hands _resultHands = HandCalculator::Hands::None;
    engine::RoutineSlot auto_test_;
    EXPOSE(TestHandCaculator, _gameType, _communityCardCount, _autoScreenShot, _cards, _holeCard,
           _againstCard, _resultCard, _communityCard, textReulst, textChances, _outs, _outsAgainst,
           SetGameType, SetCommunityCardCount, SaveScreenShot, OnClickHandTest, OnClickRandomHandTest,
           OnClickAutoTest)
};

}  // namespace devtools
