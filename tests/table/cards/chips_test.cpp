/*
 * Checks how an amount breaks into piles of chips and how those piles travel from the bets to the
 * pots and on to the winners. Compose is tested alone; the other tests share a sample table with
 * six places and four players, whose chips controller is reset before each of them. Animations
 * advance while Pass steps the world, so a result is read after enough time has gone by.
 */
#include "table/chips/chips_controller.h"
#include "tests/table/cards/sample_table_test.h"

namespace table {
namespace {

using enum ChipUnit;
using enum packets::_e_select_flag;

// Gold counts in hundredths, so 1234'56 is composed as 1234 and 99 gives nothing, while the other
// two kinds are taken whole. Zeros make no pile and use up none of the three places: 90'107 gives
// 9, 1 and 7, sorted by height to 1, 7, 9. Of equal heights the higher unit comes first.
TEST(ChipPilesTest, AreTheThreeHighestDigitsWithTheLowestPileFirst) {
    const struct {
        int64 amount;
        MoneyType money;
        std::vector<Chips::Pile> piles;
    } kCases[] = {
        {1234'56, MoneyType::Gold, {{Chip_1k, 1}, {Chip_100, 2}, {Chip_10, 3}}},
        {99, MoneyType::Gold, {}},
        {5500, MoneyType::Tournament, {{Chip_1k, 5}, {Chip_100, 5}}},
        {90'107, MoneyType::Poker_Chip, {{Chip_100, 1}, {Chip_1, 7}, {Chip_10k, 9}}},
        {-500, MoneyType::Tournament, {}},
    };
    for (const auto& each : kCases)
        EXPECT_EQ(Chips::Compose(each.amount, each.money), each.piles) << each.amount;
}

class ChipsTest : public SampleTableTest {
protected:
    void SetUp() override {
        Open(packets::_e_si_no::HO_NORMAL, 6, 4);
        chips = view->_chipController;
        chips->Reset();
    }
    void Bet(const SeatInfo& seat, int64 amount, packets::_e_select_flag action = CO_BTN_BET,
             float delay = 0) {
        chips->PlayAnimationBettingChip(seat.mDisplaySeatIndex, amount, action, MoneyType::Gold, delay, false,
                                        true);
    }
    std::string BetOf(const SeatInfo& seat) { return chips->ShownBet(seat.mDisplaySeatIndex); }

    engine::Ref<ChipsController> chips;
};

TEST_F(ChipsTest, BetsGoToThePotsExceptThoseOfBadBeatCare) {
    Bet(Other(0), 600'00, CO_BTN_BET, 0.2f);
    Bet(Other(1), 250'00, CO_BTN_CALL, 0.2f);
    Pass(0.5);
    Bet(Other(1), 0, CO_BTN_FOLD);
    EXPECT_EQ(BetOf(Other(0)) + " " + BetOf(Other(1)), "600 250");

    // The total includes the bets still lying before the seats: 950 less 600 and 250 leaves 100.
    record->mTotalPotValue = 950'00;
    chips->UpdateUIChipText();
    EXPECT_EQ(chips->ShownPot(0), "100") << "without the bets";

    // The care value equals this seat's bet, which therefore stays while the other one moves.
    Other(1).mBadBeatCareChipValue = 250'00;
    record->mSidePotValueList = {400'00, 150'00, 50'00};
    Pass(chips->MoveAllBettingChips2Pot());
    EXPECT_EQ(BetOf(Other(0)) + " " + BetOf(Other(1)), " 250");
    EXPECT_EQ(chips->ShownPot(0) + " " + chips->ShownPot(1), "400 150");
    EXPECT_TRUE(chips->GetObject().Find("_goSidePotExpand")->Active());
    EXPECT_EQ(chips->MoveAllBettingChips2Pot(), 0);
}

TEST_F(ChipsTest, AResetEndsWhatIsUnderWay) {
    Bet(Other(0), 600'00);
    // The delay of 1 second outlasts the 0.7 that pass before Reset, so this bet is still pending
    // then and must not turn up later.
    Bet(Other(1), 600'00, CO_BTN_CALL, 1);
    record->mTotalPotValue = 1'200'00;
    chips->MoveAllBettingChips2Pot();
    Pass(0.7);
    chips->Reset();
    Pass(2);
    EXPECT_EQ(BetOf(Other(0)) + BetOf(Other(1)) + chips->ShownPot(0), "");

    // The piles that were in the air are back at their bet.
    const auto stack = chips->GetChips(Other(0).mDisplaySeatIndex);
    stack->DisplayBettingChips(123'00);
    Pass(0.1);
    for (const auto& pile : stack->GetObject().GetAllBelow<ChipSlot>())
        EXPECT_LT(
            std::abs(pile->GetObject().LocalPosition().x) + std::abs(pile->GetObject().LocalPosition().y),
            20);
}

TEST_F(ChipsTest, WinnersArePaidOnceAndTheFlyingStacksAreUsedAgain) {
    const auto seat = [&](size_t index) { return int8(Other(index).mRealSeatIndex); };
    const auto objects = [&] { return view->GetObject().GetAllBelow<Chips>(true).size(); };
    const packets::POT_RETURN pot{900'00, {{seat(0), 600'00}, {seat(1), 300'00}, {77, 5'00}}};
    packets::RESULT_DATA cared;
    cared.seatIdx = uint8(seat(1));
    // Care pays 320 in place of the 300 from the pot: 1 + 320 makes 321, not 621.
    cared.bbc_Chip = 320'00;
    size_t after_first = 0;
    for (int hand = 0; hand < 3; ++hand) {
        for (size_t i : {0, 1}) Other(i).mUserInfo->SetChip(1'00);
        chips->UpdateUIPotKRV(0, pot.potChip, MoneyType::Gold, 0, false);
        chips->PlayAnimationResultChipDistribution(record, pot, {cared}, 0);
        chips->PlayAnimationResultChipBadBeatCare(record, {cared});
        Pass(1);
        EXPECT_EQ(Other(0).mUserInfo->_chips, 601'00);
        EXPECT_EQ(Other(1).mUserInfo->_chips, 321'00);
        EXPECT_EQ(chips->ShownPot(0), "");
        const auto won = ViewOf(Other(0))._acquiredChipsFX->GetObject().GetBelow<engine::Text>();
        ASSERT_TRUE(won);
        EXPECT_EQ(won->Get(), "+600");
        Pass(2);
        EXPECT_FALSE(won->GetObject().ActiveInTree());
        // The first hand may create stacks; the later two must do with those.
        if (hand == 0) after_first = objects();
    }
    EXPECT_EQ(objects(), after_first);
}

}  // namespace
}  // namespace table
