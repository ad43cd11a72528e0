/*
 * Checks the rules of the table model: card values, seat rotation, boards, hand ranks, equity,
 * stored move requests, change events and developer switches. Tests that need a whole table enter
 * one through Open, fill it with Seat and Deal, and then ask the model or the free functions,
 * which find that table by its key 1. Preferences and the switches' file live in a temporary
 * folder.
 */
#include "table/model/table_info.h"

#include <gtest/gtest.h>

#include "app/config/game_config.h"
#include "app/delegate_manager.h"
#include "app/edition.h"
#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/store/preferences.h"
#include "table/model/table_common.h"
#include "table/model/test_manager.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using CardDefine::Number;
using CardDefine::Suit;

class TableModelTest : public testing::Test {
protected:
    TableModelTest() {
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        app::ProcessRole::Set(session::Role::phone);
    }

    TablePtr Open(uint8 seats) {
        P_Table_Enter_Start_INFO start;
        start.byte_max_seat = seats;
        const TablePtr table = EnterTable(start, 1);
        table->Clear();
        return table;
    }
    // The user number makes the seat an occupied one. The seat is returned even when the table
    // refuses it, so check the table to learn whether it was taken.
    static SeatPtr Seat(TableInfo& table, int32 index, bool mine = false) {
        const SeatPtr seat = SeatInfo::From(1, index, {.userNo = 100 + index});
        seat->mIsMySeat = mine;
        table.AddSeatInfo(seat);
        return seat;
    }
    static void Deal(TableInfo& table, std::initializer_list<const char*> cards) {
        int32 position = TableInfo::Flop1;
        for (const char* text : cards)
            table.AddCommunityCards(0, position++, Card(text).mNumber, Card(text).mSuit);
    }

    engine::TempFolder folder;
    engine::World world;
};

TEST(CardTest, ValuesAndTextsAgree) {
    for (int32 value = 0; value < 52; ++value)
        EXPECT_EQ(Card(Card::FromValue(value).ToString()).Value(), value);
    // Values run through thirteen cards a suit, with the ace first: clubs from 0, diamonds from
    // 13, hearts from 26, spades from 39. The king of spades is therefore 39 + 12 = 51.
    EXPECT_EQ(Card::FromValue(13).ToString(), "Ad");
    EXPECT_EQ(Card("kS").Value(), 51);
    // Whatever is no face ends up as 53, even 52.
    for (const int32 no_face : {52, 53, 60, -1}) EXPECT_EQ(Card::FromValue(no_face).Value(), 53);
    EXPECT_FALSE(Card("10h").IsVaild());
    EXPECT_TRUE(Card("A").IsBack());
    EXPECT_EQ(Card("As"), Card("Ac")) << "suits don't rank";
    // The win rate uses another order, with the two first and the ace last: hearts go from 26 for
    // the two to 26 + 12 = 38 for the ace. Don't mix these values with those of Card.
    EXPECT_EQ(CardDefine::GetCardValueForWinRate(Suit::Heart, Number::Ace), 38);
    EXPECT_EQ(CardDefine::GetCardValueForWinRate(Suit::Heart, Number::Two), 26);
    EXPECT_EQ(CardDefine::GetCardFrontImageFileName(39), "spade_ace_variation_0");
    EXPECT_EQ(CardDefine::GetCardFrontImageFileName(52), "back_back_variation_0");
    EXPECT_EQ(CardDefine::GetCardBackImageFileName(7, true, true, true, true),
              "card_deck_bounty_small_re_nooutline_handhistory");
}

TEST_F(TableModelTest, FromEverySeatThePlayerIsAtTheBottomAndTheOrderIsKept) {
    // The bottom place is half the number of seats, rounded down: 9 seats give 4.
    for (const auto& [seats, bottom] : {std::pair(2, 1), {3, 1}, {4, 2}, {6, 3}, {9, 4}}) {
        for (int32 mine = 0; mine < seats; ++mine) {
            const TablePtr table = Open(uint8(seats));
            EXPECT_EQ(ConvertToDisplaySeatIndex(mine, table), mine) << "nothing turns for a spectator";
            // Goes one past the last seat on purpose; the table must turn that one away.
            for (int32 seat = 0; seat <= seats; ++seat) Seat(*table, seat, seat == mine);
            ASSERT_EQ(table->GetPlayerCount(), seats) << "one was too many";

            table->ShiftSeat(GetRealToDisplaySeatOffset(table->mRingType, mine));
            for (int32 step = 0; step < seats; ++step) {
                // With 9 seats and the player on 7, three steps on is real seat (7 + 3) % 9 = 1,
                // shown at place (4 + 3) % 9 = 7.
                const int32 real = (mine + step) % seats, place = (bottom + step) % seats;
                EXPECT_EQ(ConvertToDisplaySeatIndex(real, table), place);
                EXPECT_EQ(table->GetSeatInfoByRealSeatIndex(real)->mDisplaySeatIndex, place);
            }
            for (const int32 impossible : {-1, seats, 255})
                EXPECT_FALSE(table->IsSeatIndex(ConvertToDisplaySeatIndex(impossible, table)));
        }
    }
}

TEST_F(TableModelTest, ASeatHoldsNoMoreCardsThanItMay) {
    SeatInfo seat;
    EXPECT_FALSE(seat.IsCardOpen());
    // The limit of 2 drops the third card. The 52 is no face, so the hand doesn't count as open
    // although one card is known.
    seat.SetHoleCards({0, 52, 1}, 2);
    EXPECT_EQ(seat.GetCardCount(), 2);
    EXPECT_FALSE(seat.IsCardOpen());
    seat.SetHoleCards({0, 13}, 2);
    EXPECT_TRUE(seat.IsCardOpen());

    // The second 0 is skipped as a duplicate, so the five kept are 0, 13, 26, 39 and 1. The 2
    // finds no room.
    for (const int32 value : {0, 0, 13, 26, 39, 1, 2}) seat.AddReusltCards(value);
    ASSERT_EQ(seat.mResultCardList.size(), 5u);
    EXPECT_EQ(seat.mResultCardList.back().Value(), 1);
}

TEST_F(TableModelTest, ANewHandKeepsSeatsAndTheLastDealer) {
    const TablePtr table = Open(6);
    const SeatPtr seat = Seat(*table, 4, true);
    seat->SetHoleCards({0, 1}, 2);
    seat->mBettingValue = table->mTotalPotValue = 50;
    table->SetDealerButtonIndex(4);
    table->AddSidePot(50);
    table->Reset();
    EXPECT_EQ(table->GetMySeatInfo(), seat);
    // One sum for three values that must each be back at zero.
    EXPECT_EQ(seat->GetCardCount() + seat->mBettingValue + table->mTotalPotValue, 0);
    EXPECT_TRUE(table->mSidePotValueList.empty());
    EXPECT_EQ(table->mDealerRealSeatIndex, -1);
    EXPECT_EQ(table->mPrevDealerRealSeatIndex, 4);
    table->Clear();
    EXPECT_TRUE(seat->IsEmpty()) << "a view that still holds it must not show the player";
}

TEST_F(TableModelTest, BoardsIgnoreWhatDoesNotExist) {
    TableInfo table;
    // The boards 3 and -1 and the positions 0 and 6 don't exist. The last pair is valid and puts
    // the ace of spades on position 2.
    for (const auto& [board, position] : {std::pair(3, 1), {-1, 1}, {0, 0}, {0, 6}, {0, 2}})
        table.AddCommunityCards(board, position, Number::Ace, Suit::Spade);
    // A card without a suit is ignored, so the turn stays empty.
    table.AddCommunityCards(0, TableInfo::Turn, Number::Ace, Suit::None);
    table.AddCommunityCards(0, TableInfo::Flop1, Number::Two, Suit::Heart);
    const std::vector<Card> cards = table.GetCommunityCards(0);
    ASSERT_EQ(cards.size(), 2u);
    // Ordered by position and not by arrival: the two on the first flop place was added last and
    // still comes first.
    EXPECT_EQ(cards[0].ToString() + cards[1].ToString(), "2hAs");
    EXPECT_TRUE(table.GetCommunityCards(3).empty());
}

TEST_F(TableModelTest, ThePlayersRankCountsOnlyOpenCardsAndKnowsOmaha) {
    const TablePtr table = Open(6);
    const SeatPtr seat = Seat(*table, 0, true);
    Deal(*table, {"2s", "7s", "9s", "Js", "3d"});
    seat->SetHoleCards({39, 0}, 2);  // the aces of spades and clubs
    // Two board cards are too few for a rank. With three there is the pair of aces, and the fourth
    // spade on the board makes the flush with the ace.
    EXPECT_FALSE(CalcMyRank(1, 0, 2));
    EXPECT_EQ(CalcMyRank(1, 0, 3)->dwResult, handeval::CX_PKHAND_ONEPAIR);
    EXPECT_EQ(CalcMyRank(1, 0, 4)->dwResult, handeval::CX_PKHAND_FLUSH);
    table->mSiNumber = _e_si_no::OM_NORMAL;
    // Aces of spades and clubs, queen of clubs, king of diamonds. Omaha takes exactly two cards
    // from the hand, and a flush here would need two spades among them.
    seat->SetHoleCards({39, 0, 11, 25}, 4);
    EXPECT_EQ(CalcMyRank(1, 0, 4)->dwResult, handeval::CX_PKHAND_ONEPAIR) << "one spade isn't enough";
}

TEST_F(TableModelTest, WhoLeads) {
    using enum Equity;
    // The expected types stand in the order after sorting, lowest chance first: 70 and 30 become
    // 30 with Loss and 70 with Win. Equal leaders tie, and a lone player gets no type.
    const std::pair<std::vector<uint16>, std::vector<Equity>> cases[] = {{{70, 30}, {Loss, Win}},
                                                                         {{50, 50}, {Tie, Tie}},
                                                                         {{40, 20, 40}, {Loss, Tie, Tie}},
                                                                         {{20, 60, 20}, {Loss, Loss, Win}},
                                                                         {{100}, {None}}};
    for (const auto& [chances, expected] : cases) {
        std::vector<PlayerEquity> list;
        for (const uint16 chance : chances) list.push_back({._equity = chance});
        SortEquity(list);
        EXPECT_TRUE(std::ranges::equal(list, expected, {}, &PlayerEquity::_type)) << chances[0];
    }
}

TEST_F(TableModelTest, ReservedMovesAreStoredOnceAndSurviveRubbish) {
    engine::Preferences& stored = engine::StoredPreferences();
    // Empty parts, letters and a number with something behind it are dropped, which leaves 2 and
    // 5.
    stored.SetText(PLAYERPREF_KEY_RESERVE_MOVETABLE, "2,,x,5,7y");
    EXPECT_EQ(ReadPlayerPref_ReserveMoveTable(), (std::vector<int64>{2, 5}));
    // The list grows to 2, 5, 1 since known keys aren't added again. Removing 5 then leaves 2, 1,
    // and the unknown 9 changes nothing.
    for (const int64 key : {1, 2, 1}) AddPlayerPref_ReserveMoveTable(key);
    for (const int64 key : {5, 9}) RemovePlayerPref_ReserveMoveTable(key);
    EXPECT_EQ(stored.GetText(PLAYERPREF_KEY_RESERVE_MOVETABLE), "2,1");
    ClearPlayerPref_ReserveMoveTable();
    EXPECT_FALSE(IsReserveMoveTable(2));
}

struct Listener : engine::Tracked {
    int heard = 0;
    void Hear() { ++heard; }
};

TEST_F(TableModelTest, OnlyRealChangesAreAnnounced) {
    Listener listener;
    for (const auto news :
         {app::eDelegateEnum::UpdateTimeChipInfo, app::eDelegateEnum::UpdateTimeChipGaugeInfo,
          app::eDelegateEnum::UpdateShowBBChip})
        app::DelegateManager::Instance()->AddListener(news, &listener, &Listener::Hear);
    TableInfo table;
    world.Step(0.01);
    table.mTimeChipInfo.SetCount(3, 10);
    table.SetShowBBChip(false);
    // With 20 of 30 seconds left, the start is set back by 10, so the gauge goes on from where it
    // should stand.
    table.SetTimeChipGaugeInfo(2, 30, 20, false, true);
    EXPECT_EQ(listener.heard, 0);
    EXPECT_DOUBLE_EQ(table.mTimeChipGaugeInfo.mStartTime, world.clock.RealTime() - 10);
    table.mTimeChipInfo.Init(_e_time_chip_type::ring, 5, 3, 10);
    table.SetShowBBChip(true);
    // The count for chips that weren't set up and the display mode that was already off brought no
    // event; the two calls above bring one each.
    EXPECT_EQ(listener.heard, 2);
}

TEST_F(TableModelTest, DeveloperSwitchesKeepTheirValuesUnlessTheFileHasANumber) {
    const auto file = folder.Path() / "Test.ini";
    const auto switches = TestManager::Instance();
    const auto of_developers = app::IsTestBuild.Replace([] { return true; });
    // Nothing has been written yet, so this also shows that a missing file leaves the defaults.
    switches->Load(file);
    EXPECT_EQ(switches->displayAcquiredChipsTime, 1.5f);
    engine::WriteFile(file,
                      "[TableFX]\nDisplayHandTime=2.5\nDisplayWinnerTime=soon\nDisplayAcquiredChipsTime=\n["
                      "Check]\nWhiteList=2\n");
    // Switched on first, so that the 2 in the file is seen to switch it off.
    TestManager::SetWhiteList(true);
    switches->Load(file);
    EXPECT_EQ(switches->displayHandTime, 2.5f);
    EXPECT_EQ(switches->displayWinnerTime, 1);
    EXPECT_EQ(switches->displayAcquiredChipsTime, 1.5f);
    EXPECT_FALSE(app::GameConfig::Current().isWhiteList);

    engine::WriteFile(file, "[Check]\nWhiteList=1\n");
    for (const bool for_developers : {false, true}) {
        // Replaces the outer replacement for one round. The same file with a 1 must have no effect
        // unless the build is one for developers.
        const auto build = app::IsTestBuild.Replace([=] { return for_developers; });
        switches->Load(file);
        EXPECT_EQ(app::GameConfig::Current().isWhiteList, for_developers) << "a way round the maintenance";
    }
}

}  // namespace
}  // namespace table
