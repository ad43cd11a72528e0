/*
 * Fronts the dealing of one table: callers ask it for hole cards, streets of the board,
 * run-it-twice moves and rabbit cards, and it keeps the table key, seat ring and card and seat
 * counts behind them. Initialized takes those values, so it comes before a deal. The inline calls
 * about the board are passed on to _communityCardAniController, with the Board argument saying
 * which board is meant. They use that reference without a test, so it has to be set before they
 * are called.
 */
#pragma once

#include "net/packets/game/records.h"
#include "table/cards/community_card_ani_controller.h"

namespace table {

// Declared here because just a Ref to it is held; code that uses its members needs the full
// header.
class SeatRing;

// The dealer of one table, and the only way from the sequencer to the board. A deal answers the seconds that
// its caller should wait.
class CardDealingController : public engine::Component {
public:
    using Board = RunItTwiceBoard;
    using Number = CardDefine::Number;
    using Suit = CardDefine::Suit;

    void Initialized(int64 gcKey, engine::Ref<SeatRing> seatRing, int32 cardCount, int32 seatCount,
                     packets::_e_si_no siNumber, packets::tour::_e_tour_type tourType);
    void SetCommunityCardPosition(packets::_e_si_no siNumber, packets::tour::_e_tour_type tourType);
    void RefreshCardImage();
    void Reset() { ClearCommunityCard(); }

    // --- Hole cards, one lap of the table for each. Seats are display places.
    float PlayHoleCardDealing(const TablePtr& tableInfo);
    float PlayHoleCardDealing(const TableInfo& tableInfo);
    float HoleCardDealing(int32 firstCardDeaingSeatIndex, bool isSkipFx);
    // Answers a bool, unlike the deals above, which answer seconds; its own wait goes in as delay.
    bool PlayCardDealingAnimation(int32 seatIndex, int32 cardIndex, float delay, bool isSkipFx);

    // --- The board. During a showdown nobody waits for it.
    float FlopCardDealing(Number number1, Suit suit1, Number number2, Suit suit2, Number number3, Suit suit3,
                          Board board, bool isSkipFx);
    float TurnCardDealing(Number number, Suit suit, Board board, bool isRabbitHunting, bool isSkipFx);
    float RiverCardDealing(Number number, Suit suit, Board board, bool isRabbitHunting, bool isRit,
                           bool isSkipFx);
    // With the board alone given, the state is the zero value of its enum and effects are skipped.
    void RefreshCommunityCard(Board board, packets::_e_table_state_t state = {},
                              bool isSkipFx = true);  // from the record
    void ShowCommunityCard(Board board, const std::vector<Card>& cards);
    void ClearCommunityCard();
    float ClearUpCommunityCard(bool completely);

    void SetRitScale(packets::_e_rit rit, Board board) { _communityCardAniController->RITScale(rit, board); }
    void SetRitVerticalMove(packets::_e_rit rit, Board board, app::Street street) {
        _communityCardAniController->RITVerticalMove(rit, board, street);
    }
    void PlayAnimationDim(Board board) { _communityCardAniController->PlayDimAnimation(board); }
    void ShowSelectEffect(Board board, int32 cardIndex, bool isShow, bool isSelect);
    // Kept here as a flag, while the questions about shown cards below are put to the board
    // itself.
    bool IsShowSelectEffect() const { return mIsShowSelectEffect; }

    void ShowRabbitCommunityCard(const std::vector<uint16>& rabbitCardList);
    // Goes straight to the board. A braced list of plain numbers fits both overloads and won't
    // compile, so pass a typed vector.
    void ShowRabbitCommunityCard(const std::vector<int32>& rabbitCardList) {
        _communityCardAniController->ShowRabbitCommunityCard(rabbitCardList);
    }
    // CommunityCard::OnClick calls this for each click on a rabbit card, so the limit has to be
    // kept in here and not by the caller.
    void PlayAniamationRabbitCard();  // once in a hand

    engine::Ref<CommunityCardAniController> GetCommunityCardAniController() const {
        return _communityCardAniController;
    }
    int32 GetShowCommunityCardCount(Board board) const {
        return _communityCardAniController->GetShowCommunityCardCount(board);
    }
    bool IsShowCommunityCard(Board board) const {
        return _communityCardAniController->IsShowCommunityCard(board);
    }
    bool IsShowFlopCard(Board board) const { return _communityCardAniController->IsShowFlopCard(board); }
    bool IsShowTurnCard(Board board) const { return _communityCardAniController->IsShowTurnCard(board); }
    bool IsShowRiverCard(Board board) const { return _communityCardAniController->IsShowRiverCard(board); }
    std::vector<Card> ShownCards(Board board = Board::First) const {
        return _communityCardAniController->ShownCards(board);
    }

private:
    TablePtr Table() const;
    bool IsShow() const;
    TablePtr BeginStreet();
    engine::Routine CorRiverSound();
    engine::Routine CorCheckCardOpen();

    engine::Ref<CommunityCardAniController> _communityCardAniController;
    engine::Ref<engine::Object> _trLinkCommunityCardNlh, _trLinkCommunityCardPng, _trLinkCommunityCardAof;
    engine::Ref<engine::Object> _trLinkOrigin;  // where the hole cards come from

    int64 mGCKey = 0;
    engine::Ref<SeatRing> mSeatRing;
    int32 mCardCount = 0;
    int32 mSeatCount = 0;
    bool mIsPlayRabbit = false;
    bool mIsShowSelectEffect = false;
    engine::RoutineSlot watchdog_;
    EXPOSE(CardDealingController, _communityCardAniController, _trLinkCommunityCardNlh,
           _trLinkCommunityCardPng, _trLinkCommunityCardAof, _trLinkOrigin, PlayAniamationRabbitCard)
};

}  // namespace table
