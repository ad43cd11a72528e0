/*
 * Follows hole cards and community cards on a sample table from dealing to showdown. The tests
 * change the seats or the table's record, let the views play or refresh, and read back the faces
 * on display as one string. Animations need time, so Pass moves the clock before a result that
 * depends on them is read. Much of it guards against leftovers: a face, position, tilt or cover
 * from one hand must not appear in the next.
 */
#include "engine/ui/layout.h"
#include "table/cards/grid_item_cheat_card.h"
#include "table/cards/hand_made_signal.h"
#include "table/cards/player_card_ani_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "tests/table/cards/sample_table_test.h"

namespace table {
namespace {

using enum RunItTwiceBoard;
using packets::_e_si_no;

// "Kd ?? 2h"
std::string Names(const std::vector<Card>& cards) {
    std::string names;
    for (const Card& card : cards)
        names += (names.empty() ? "" : " ") + (card.IsBack() ? "??" : card.ToString());
    return names;
}

class CardsTest : public SampleTableTest {
protected:
    PlayerHoleCards& Hand(const SeatInfo& seat) { return *ViewOf(seat)._playerHoleCards; }
    CardDealingController& Dealer() { return *view->_cardDealingController; }
    CommunityCardAniController& Board() { return *Dealer().GetCommunityCardAniController(); }
    void Flop() { Board().PlayFlopAnimation(Card("Kd"), Card("7c"), Card("2h"), First, false); }
};

TEST_F(CardsTest, OnlySeatsWithCardsAreDealtAndNoFaceShowsBeforeItIsOpened) {
    Open(_e_si_no::HO_NORMAL, 6, 4);
    SeatInfo& mine = *record->GetMySeatInfo();
    // Every seat gets two unknown cards and counts as playing, so that the two exceptions below
    // are the only differences between them.
    for (const SeatPtr& seat : record->mSeatInfoList) {
        seat->mHoleCardList.assign(2, Card());
        seat->mIsFoldedInGame = false;
        Hand(*seat).Reset();
    }
    mine.mHoleCardList = {Card("As"), Card("Td")};
    Other(1).ClearHoleCards();
    // The result is the time the dealing takes. The 0.7 that pass next are longer, so all cards
    // have landed.
    EXPECT_NEAR(Dealer().PlayHoleCardDealing(record), 0.475, 1e-4);
    Pass(0.7);
    // The record already knows As and Td, yet they lie covered until they are opened.
    EXPECT_EQ(Names(Hand(mine).ShownCards()), "?? ??");
    EXPECT_EQ(Names(Hand(Other(0)).ShownCards()), "?? ??");
    EXPECT_EQ(Names(Hand(Other(1)).ShownCards()), "");

    EXPECT_TRUE(Hand(mine).PlayOpenCardAnimation(false, true));
    // Refused, since the hand is open already. The other seat is refused because its cards are
    // unknown and there is no face to show.
    EXPECT_FALSE(Hand(mine).PlayOpenCardAnimation(false, true));
    EXPECT_FALSE(Hand(Other(0)).PlayOpenCardAnimation(false, true));
    EXPECT_EQ(Names(Hand(mine).ShownCards()), "As Td");
    Hand(mine).Streaming_Show(false, true);
    EXPECT_EQ(Names(Hand(mine).ShownCards()), "?? ??");
}

TEST_F(CardsTest, AFoldedHandLeavesAndTheNextOneLiesWhereItDid) {
    Open(_e_si_no::HO_NORMAL, 6, 3);
    SeatInfo& seat = Other();
    PlayerHoleCards& hand = Hand(seat);
    // Seats the player anew with two unknown cards, as the start of the next hand would.
    const auto deal = [&] {
        seat.mIsFoldedInGame = false;
        seat.mHoleCardList.assign(2, Card());
        hand.Refresh();
    };
    deal();
    const engine::Object& fan = *hand.GetObject().Find("_smallCardCanvasGroup");
    // Place and tilt are taken before the first fold, so both rounds are compared with the
    // untouched hand and a small shift can't add up unnoticed.
    const engine::Vec2 place = fan.WorldPosition();
    const float tilt = fan.Child(1).Rotation();
    for (const double after : {0.2, 1.0}) {  // while the cards fly, and when they are gone
        hand.PlayFoldAnimation(false);
        // The record loses the cards at once, while their pictures are still flying.
        EXPECT_EQ(seat.GetCardCount(), 0);
        Pass(after);
        // At 0.2 the card is still to be seen, at 1.0 it is gone. Dealing has to restore the hand
        // from either state.
        EXPECT_EQ(fan.Child(1).Active(), after < 0.5);
        deal();
        Pass(1);
        EXPECT_EQ(Names(hand.ShownCards()), "?? ??");
        EXPECT_EQ(fan.WorldPosition(), place);
        EXPECT_FLOAT_EQ(fan.Child(1).Rotation(), tilt);
    }
}

TEST_F(CardsTest, OneShownCardBringsNoFaceOfAnEarlierHandWithIt) {
    Open(_e_si_no::HO_NORMAL, 6, 3);
    SeatInfo& seat = Other();
    seat.mHoleCardList = {Card("9s"), Card("9h")};
    Hand(seat).Refresh();
    // The second card is unknown now. Its figure showed 9h a moment ago and has to go back to a
    // cover.
    seat.mHoleCardList = {Card("4c"), Card()};
    Hand(seat).Refresh();
    EXPECT_EQ(Names(Hand(seat).ShownCards()), "4c ??");
}

TEST_F(CardsTest, TheOmahaOutlineFollowsItsOwnTableAndLeavesTheWinningMarksAlone) {
    Open(_e_si_no::OM_NORMAL, 6, 3);
    SeatInfo& mine = *record->GetMySeatInfo();
    mine.mHoleCardList = {Card("As"), Card("Ad"), Card("9h"), Card("8h")};
    Hand(mine).Refresh();
    record->ClearCommunityCards();
    int32 position = TableInfo::Flop1;
    for (const Card card : {Card("Kh"), Card("4h"), Card("2c"), Card("Jh")})
        record->AddCommunityCards(0, position++, card.mNumber, card.mSuit);
    // Lets the outlines settle, then names the hole cards whose figure is playing an outline clip.
    const auto outlined = [&] {
        Pass(0.5);
        std::vector<Card> cards;
        for (const auto& figure : Hand(mine).GetObject().GetAllBelow<CardFigure>())
            if (figure->CurrentClip().ends_with("Outline")) cards.push_back(figure->ShownCard());
        return Names(cards);
    };
    // With the first three cards, Kh 4h 2c, the pair of aces is the best hand. With Jh as the
    // fourth there are five hearts, so the outline moves to 9h 8h.
    app::SignalManager::Instance()->EmitUpdateHandMade(0, 3, 0, record->mGCKey);
    EXPECT_EQ(outlined(), "As Ad");
    // Carries the key of another table, so the outline must stay as it is.
    app::SignalManager::Instance()->EmitUpdateHandMade(0, 5, 0, record->mGCKey + 1);
    EXPECT_EQ(outlined(), "As Ad");
    app::SignalManager::Instance()->EmitUpdateHandMade(0, 4, 0, record->mGCKey);
    EXPECT_EQ(outlined(), "9h 8h");

    // The signal is delayed by 0.2 and falls due after the result state has begun. outlined waits
    // 0.5, so a late outline would be seen replacing the winning marks.
    app::SignalManager::Instance()->EmitUpdateHandMade(0, 4, 0.2f, record->mGCKey);
    record->mIsResultState = true;
    for (int32 card = 0; card < 4; ++card) Hand(mine).ShowSelectEffect(card, true, card >= 2);
    EXPECT_EQ(outlined(), "");
}

TEST_F(CardsTest, AFurtherRunSharesTheStreetsBeforeIt) {
    Open(_e_si_no::HO_NORMAL, 6, 3);
    // Reads the second run's board, including the cards it shares with the first.
    const auto run = [&] {
        std::vector<Card> cards;
        for (const auto& figure : Board().GetCommunityCard(Second, true))
            cards.push_back(figure->ShownCard());
        return Names(cards);
    };
    Flop();
    Board().PlayTurnAnimation(Card("3s"), First, true);
    Board().PlayRiverAnimation(Card("4s"), First, false, true);
    // The second run gets only a river of its own. Flop and turn come from the first, and 4s, the
    // first run's river, must not appear.
    Board().PlayRiverAnimation(Card("Ah"), Second, true, true);
    EXPECT_EQ(run(), "Kd 7c 2h 3s Ah");
    // A turn of its own takes the place of the shared 3s, while the river stays.
    Board().PlayTurnAnimation(Card("Qh"), Second, true);
    EXPECT_EQ(run(), "Kd 7c 2h Qh Ah");

    // A card that lies on the showdown's layer comes home too.
    const auto lit = Board().GetCommunityCard(First)[1];
    const engine::Vec2 home = lit->GetObject().WorldPosition();
    // Asks for the second run's card 1, which is the shared 7c of the first. So the first run's
    // figure lights up and moves to a layer outside the board.
    Dealer().ShowSelectEffect(Second, 1, true, true);
    EXPECT_EQ(lit->CurrentClip(), "02_Select/02_Select_B");
    EXPECT_FALSE(lit->GetObject().IsBelow(Board().GetObject()));
    // Both calls are needed: one clears the boards, the other the showdown. Afterwards the figure
    // is below the board again and in its old place.
    Dealer().Reset();
    view->ClearShowdownResultObject();
    EXPECT_EQ(Names(Dealer().ShownCards(First)) + Names(Dealer().ShownCards(Second)), "");
    EXPECT_TRUE(lit->GetObject().IsBelow(Board().GetObject()));
    EXPECT_NEAR(lit->GetObject().WorldPosition().x, home.x, 0.01);
}

TEST_F(CardsTest, TheBoardFollowsTheRecordAndKeepsItsRabbitCards) {
    Open(_e_si_no::HO_NORMAL, 6, 3);
    record->ClearCommunityCards();
    int32 position = TableInfo::Flop1;
    for (const Card card : {Card("Ac"), Card("Tc"), Card("5d")})
        record->AddCommunityCards(0, position++, card.mNumber, card.mSuit);
    Dealer().Reset();
    // Reset has emptied the board, so the turn is played where no flop lies. The three cards
    // before it are taken from the record.
    Board().PlayTurnAnimation(Card("3s"), First, true);
    Pass(1.2);
    EXPECT_EQ(Names(Dealer().ShownCards()), "Ac Tc 5d 3s") << "the gap is filled";
    // 3s was only played and never entered in the record, so a refresh takes it away.
    Dealer().RefreshCommunityCard(First);
    EXPECT_EQ(Names(Dealer().ShownCards()), "Ac Tc 5d");

    // 99 is no card, and the whole pair is turned down: the count stays at 3 and not even the 7 is
    // shown.
    Dealer().ShowRabbitCommunityCard(std::vector<int32>{7, 99});
    EXPECT_EQ(Dealer().GetShowCommunityCardCount(First), 3);
    Dealer().ShowRabbitCommunityCard(std::vector<int32>{7, 8});
    // The rabbit cards aren't in the record either, but unlike 3s they have to survive a refresh.
    Dealer().RefreshCommunityCard(First);
    EXPECT_EQ(Dealer().GetShowCommunityCardCount(First), 5);
    const auto covers = [&] {
        int count = 0;
        // The comma adds to the count and then returns false, so the walk goes on through the
        // other parts.
        Board().GetObject().Walk([&](engine::Object& part) {
            return count += part.Name() == "cover" && part.ActiveInTree(), false;
        });
        return count;
    };
    // Opening the cards removes both covers. The second round shows that they are back after a
    // Reset.
    for (int hand = 0; hand < 2; ++hand) {
        EXPECT_EQ(covers(), 2);
        Dealer().PlayAniamationRabbitCard();
        Pass(1);
        EXPECT_EQ(covers(), 0);
        Dealer().Reset();
        Dealer().ShowRabbitCommunityCard(std::vector<int32>{7, 8});
    }
}

TEST_F(CardsTest, EveryCardHasItsPictureAndAnUnknownOneABack) {
    const auto card = engine::Layouts::Build<CardBase>(canvas);
    const auto figure = engine::Layouts::Build<CardFigure>(canvas);
    const auto picture = card->GetObject().Find("_imageCard")->Get<engine::Image>();
    for (int32 value = 0; value < 52; ++value) {
        card->DisplayCard(value);
        EXPECT_FALSE(picture->GetSprite().Empty()) << value;
        figure->SetFace(Card::FromValue(value), 0);
        // Jumps to the end of the opening clip, where the face is turned up, without playing it.
        figure->PoseAtEnd("01_CardOpen/02_Turn_NoMoving");
        EXPECT_EQ(figure->ShownCard().Value(), value);
        EXPECT_FALSE(figure->GetObject().GetBelow<CardSkin>()->GetSprite().Empty()) << value;
    }
    const engine::Sprite last = picture->GetSprite();
    // 200 lies outside the 52 cards. The picture must be neither empty nor the one left over from
    // card 51.
    card->DisplayCard(200);
    EXPECT_FALSE(picture->GetSprite().Empty());
    EXPECT_NE(picture->GetSprite(), last);
    // Back as number and suit means no card at all, so the object is hidden even though its face
    // is asked for.
    card->SetCard(CardDefine::Number::Back, CardDefine::Suit::Back, CardDefine::Face::Front);
    EXPECT_FALSE(card->GetObject().Active());
}

TEST_F(CardsTest, TheRingForTestScreensDealsToEverySeat) {
    const auto ring = engine::Layouts::Build<PlayerCardAniController>(canvas);
    ring->Initialize(0, SeatRingType::SixMax, packets::_e_game_limit::no_limit);
    EXPECT_NEAR(ring->HoleCardDealing(0, false), 0.6, 1e-4);
    Pass(1.2);
    // Opens only card 0 of seat 1. Its second card stays covered, and so does the last of the six
    // seats.
    ring->PlayOpenAnimation(1, 0, false, Card("As"), false);
    const auto hands = ring->GetObject().GetAllBelow<PlayerHoleCards>();
    EXPECT_EQ(Names(hands.at(1)->ShownCards()), "As ??");
    EXPECT_EQ(Names(hands.at(5)->ShownCards()), "?? ??");
}

TEST_F(CardsTest, ACardOfADevelopersDeckIsTickedUntilItIsTapped) {
    const auto cell = engine::Layouts::Build<gridItem_CheatCard>(canvas);
    cell->UpdateInfo(12);
    EXPECT_TRUE(cell->GetCardCheck());
    cell->Perform("OnClickCard");
    EXPECT_FALSE(cell->GetCardCheck());
    // The cell is used again for another card. It starts ticked and doesn't keep the state the tap
    // left behind.
    cell->UpdateInfo(40);
    EXPECT_TRUE(cell->GetCardCheck());
    EXPECT_EQ(cell->GetCardIndex(), 40);
}

}  // namespace
}  // namespace table
