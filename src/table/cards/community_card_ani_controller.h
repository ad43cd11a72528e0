#pragma once

#include <vector>

#include "engine/anim/animation_controller.h"
#include "net/packets/game/run_it_twice.h"
#include "table/cards/card_figure.h"

namespace table {

class HoldemGameTable;

// The board: five cards, and five more for each further run of the hand. Which cards are shown is its only
// memory of what has been dealt.
class CommunityCardAniController : public engine::Component {
public:
    using Board = RunItTwiceBoard;
    using Cards = std::vector<Card>;
    using Figures = std::vector<engine::Ref<CardFigure>>;

    int64 GCKey = 0;

    void PlayFlopAnimation(const Card& first, const Card& second, const Card& third, Board board,
                           bool isSkipFx);
    void PlayTurnAnimation(const Card& card, Board board, bool isSkipFx);
    void PlayRiverAnimation(const Card& card, Board board, bool isRit, bool isSkipFx);

    // At once, neither lit nor dimmed. Of a further run only the cards that lie there already are drawn.
    void ShowCommunityCard(Board board, const Cards& cards) { Redraw(board, cards, GCKey); }
    void ShowCommunityCardJackpotDetail(Board board, const Cards& cards) { Redraw(board, cards, 0); }
    void ShowFlopCard(const Cards& cards, Board board) { ShowStreet(cards, board, 0, 3); }
    void ShowTurnCard(const Cards& cards, Board board) { ShowStreet(cards, board, 3, 4); }
    void ShowRiverCard(const Cards& cards, Board board) { ShowStreet(cards, board, 4, 5); }
    void ClearCommunityCard();

    // A selected card is lit and lifted onto the table's showdown layer; any other one is dimmed.
    void ShowSelectEffect(Board board, int32 cardIndex, bool isShow, bool isSelect,
                          engine::Ref<HoldemGameTable> gameTable);
    void PlayDimAnimation(Board board);

    // The cards that would have come lie covered until the animation is played.
    void ShowRabbitCommunityCard(const std::vector<int32>& values);
    void PlayRabbitCardAniamation();

    void RITScale(packets::_e_rit rit, Board board);
    void RITScaleCard(float scale, Board board);
    void RITVerticalMove(packets::_e_rit rit, Board board, app::Street street);
    void ResetPosition();
    void ResetScale();

    void SetCommunityCardDataAsset(int32 index);  // the deck of the backs
    void RefreshCardImage();
    void RefreshCardImageJackpotDetail();

    // isRunOnly: the five that make that run, with the streets that it shares with the first board.
    Figures GetCommunityCard(Board board, bool isRunOnly = false) const;
    static std::string GetCommunityCardAnimationName(size_t index);
    int32 GetShowCommunityCardCount(Board board) const;
    bool IsShowCommunityCard(Board board) const { return IsShow(board, 0); }
    bool IsShowFlopCard(Board board) const {
        return IsShow(board, 0) && IsShow(board, 1) && IsShow(board, 2);
    }
    bool IsShowTurnCard(Board board) const { return IsShow(board, 3); }
    bool IsShowRiverCard(Board board) const { return IsShow(board, 4); }
    // What the player sees on that board, without the cards of a rabbit hunt.
    Cards ShownCards(Board board) const;

    void OnCreated() override { Prepare(); }

private:
    // Where the layout has put a card.
    struct Home {
        engine::Ref<CardFigure> card;
        engine::Ref<engine::Object> parent;
        engine::Placement place;
    };

    void Prepare();
    bool IsShow(Board board, size_t index) const;
    bool IsRabbit(size_t index) const { return _aniRabbitHunting[index]->GetObject().Active(); }
    void Open(Board board, size_t index, const Card& card, const std::string& clip, bool isSkipFx);
    void ShowStreet(const Cards& cards, Board board, size_t from, size_t to);
    void Redraw(Board board, const Cards& cards, int64 gcKey);
    void UpdateEmptyPlaces();

    Figures _communityCardSG1st, _communityCardSG2nd, _communityCardSG3rd;
    std::vector<engine::Ref<engine::AnimationController>> _aniRabbitHunting;  // by position
    std::vector<engine::Ref<engine::Object>> _goEmptyPlace;                   // outlines of the cards to come

    std::vector<Home> homes_;
    bool _rabbitHuntingPlay = false;
    EXPOSE(CommunityCardAniController, _communityCardSG1st, _communityCardSG2nd, _communityCardSG3rd,
           _aniRabbitHunting, _goEmptyPlace)
};

}  // namespace table
