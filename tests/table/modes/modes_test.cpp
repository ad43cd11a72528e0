/*
 * Shows the extra displays of a sample table, such as bingo, piggy jackpot, tournament notices,
 * time attack and streaming panel, and reads back what the player would see. A test enters the
 * lobby first, makes a table, then calls the view or one of its displays and lets time run with
 * Wait before it looks. The view and its table record are checked side by side, because some
 * displays change the record when they end. Several tests repeat a call halfway, to prove that an
 * older countdown or board does not win over the newer one.
 */
#include "app/signal_manager.h"
#include "app/streaming_mode.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "table/model/table_info.h"
#include "table/modes/aof_ui.h"
#include "table/modes/piggy_jackpot_ui.h"
#include "table/modes/png_ui.h"
#include "table/modes/streaming_table_panel.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/modes/tournament_break_time_ui.h"
#include "table/modes/tournament_stand_by_ui.h"
#include "table/modes/tournament_start_notice_ui.h"
#include "table/samples/samples.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "tests/harness/play_test.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace table {
namespace {

using packets::_e_si_no;

class ModesTest : public harness::PlayTest {
protected:
    // The lobby has to be entered before the table is made. The record is taken from the view, so
    // what a test writes into it is what the displays read.
    void Open(_e_si_no game) {
        EnterLobby();
        view = ShowSampleTable(game, 4);
        record = view->GetTableInfo();
        Wait(0.5);
    }
    // A text below a switched-off parent counts as hidden too, so "(hidden)" can't be mistaken for
    // an old text that is still stored but out of sight.
    static std::string Says(engine::Component& display, std::string_view name) {
        const auto text = display.GetObject().Find(name);
        return text->ActiveInTree() ? text->Get<engine::Text>()->Get() : "(hidden)";
    }

    engine::Ref<HoldemGameTable> view;
    TablePtr record;
};

// The last cell comes first, and one that no board has is among them.
std::vector<packets::_s_bingo_board_config> BoardWith(std::set<int> hits) {
    // Both strangers are marked as hit. If they were taken in, the number of stamps would exceed
    // the number of hits asked for.
    std::vector<packets::_s_bingo_board_config> board{{-3, 0, true}, {16, 0, true}};
    for (int8 cell = 15; cell >= 0; --cell) board.push_back({cell, uint16(cell), hits.contains(cell)});
    return board;
}

TEST_F(ModesTest, BingoLinesGoByTheCellsOwnNumbers) {
    Open(_e_si_no::HO_AOF);
    AofUI& aof = *view->_aofUI;
    const auto stamps = [&] {
        const auto cells = aof.GetObject().GetAllBelow<BingoCard>(true);
        return std::count_if(cells.begin(), cells.end(), [](const auto& cell) { return cell->IsBingo(); });
    };
    aof.Show(true, _e_si_no::HO_AOF, 7, record->mGCKey, false);
    // The cells form four rows of four, numbered from 0. So 4 to 7 is a row, steps of 4 make a
    // column and 3, 6, 9, 12 a diagonal. 2 to 5 are four neighbours by number but break over two
    // rows, and 0, 5, 10 lacks 15 to be a diagonal.
    const std::pair<std::set<int>, bool> kCases[] = {{{4, 5, 6, 7}, true},
                                                     {{1, 5, 9, 13}, true},
                                                     {{3, 6, 9, 12}, true},
                                                     {{2, 3, 4, 5}, false},
                                                     {{0, 5, 10}, false}};
    for (const auto& [hits, bingo] : kCases) {
        // The same display takes one board after the other, so stamps left over from the board
        // before would spoil the count as well.
        aof.SetBingoCard(BoardWith(hits), 0, 0, true);
        aof.PlayAnimationBingoPanOpen();
        aof.SetBingo();
        EXPECT_EQ(aof.IsBingo(), bingo) << *hits.begin();
        EXPECT_EQ(stamps(), std::ssize(hits));
    }
    EXPECT_EQ(Says(aof, "_textCount"), "-");

    // The link is lost between the reset and its new board.
    aof.SetResetFlag(true);
    aof.Show(true, _e_si_no::HO_AOF, 7, record->mGCKey, false);
    aof.SetBingoCard(BoardWith({7}), 0, 0, true);
    // The board before had three hits and this one has one, so a single stamp proves that the old
    // board is gone although the display was shown anew in between.
    aof.SetBingo();
    EXPECT_EQ(stamps(), 1);

    Wait(1);
    packets::P_RingGame_Jackpot_Prize_Info_RES prizes;
    auto& group = prizes.group_info_list.emplace_back();
    auto& sum = prizes.accumulate_info_list.emplace_back();
    // The sum and the group belong together by this number, and the group's option 7 is the one
    // that Show was given. Without both matches there would be no prize to work out.
    sum.si_no = group.si_no = decltype(group.si_no)(104);
    group.game_option_no = 7;
    group.prize_rate = 250;
    sum.prize = 1'234'567;
    app::SignalManager::Instance()->EmitAofJackpotPrizeInfo(prizes);
    Wait(1.5);
    // 1,234,567 times 250 is 308,641,750, and a millionth of that is 308.64, of which the whole
    // part is shown.
    EXPECT_EQ(Says(aof, "textCounter_jackpotPrize"), "308");

    aof.Show(false, _e_si_no::HO_AOF, 0, 0, true);
    aof.Show(true, _e_si_no::HO_AOF, 7, record->mGCKey, true);
    // 0 to 3 is a full row that would be a bingo at a larger table. The last argument of Show
    // above makes this one heads-up, where the board is neither stamped nor counted.
    aof.SetBingoCard(BoardWith({0, 1, 2, 3}), 5, 0, true);
    EXPECT_FALSE(aof.IsBingo()) << "heads-up";
    EXPECT_EQ(stamps(), 0);
}

TEST_F(ModesTest, BingoAndJackpotCoverNoPlayerOfAnyRing) {
    // Panels and portraits hang below different parents, so their areas can be compared only in
    // world coordinates. Two opposite corners are carried over, which takes in the scale of the
    // parents.
    const auto place = [](engine::Object& object) {
        const engine::Rect area = object.Area();
        const engine::Vec2 from = object.ToWorld().Apply({area.x, area.y});
        const engine::Vec2 to = object.ToWorld().Apply({area.Right(), area.Bottom()});
        return engine::Rect{from.x, from.y, to.x - from.x, to.y - from.y};
    };
    EnterLobby();
    for (const int seats : {3, 4, 6, 9}) {
        HoldemGameTable& table = ShowSampleTable(_e_si_no::HO_AOF, seats);
        AofUI& aof = *table._aofUI;
        aof.Show(true, _e_si_no::HO_AOF, 7, table.mGCKey, false);
        aof.SetBingoCard(BoardWith({}), 0, 0, true);
        aof.PlayAnimationBingoPanOpen();
        Wait(1);
        // Only active panels count, since a hidden one may lie over a portrait without covering
        // it. Each panel is held against the portraits of the whole ring, not just the nearest.
        for (const auto& panel : aof.GetObject().Children())
            for (const auto& portrait : table._seatRing->GetObject().GetAllBelow<ui::PlayerPortrait>())
                EXPECT_FALSE(panel->Active() && place(*panel).Overlaps(place(portrait->GetObject())))
                    << seats << " seats: " << panel->Name();
        // The table goes before the next size is shown, and the second after it lets the removal
        // finish, so that the rings don't pile up.
        GameTableController::Current()->RemoveGameTable(table.GetTableInfo()->mIndex);
        Wait(1);
    }
}

TEST_F(ModesTest, ThePiggyGrowsCrashesAndStartsAgain) {
    Open(_e_si_no::HO_AOF);
    PiggyJackpotUI& piggy = *view->_piggyJackpotUI;
    piggy.Show();
    const auto bank = piggy.GetObject().GetBelow<FxPiggyJackpot>();
    // Rank 7 ends in the fifth stack, the highest one, and 6 then changes nothing, because the
    // bank is already full. The clip after rank 3 is "4to5" and not "3to5", so it is named by the
    // last step alone.
    for (const auto& [rank, clip] : {std::pair{3, "2to3"}, {7, "4to5"}, {6, "5_NoChange"}}) {
        view->SetPiggyPrizeInfo(rank, 420'00);
        Wait(1);
        EXPECT_EQ(bank->ClipName(), std::string("Aof_PiggyJackpot_stack_") + clip);
    }
    // Amounts are in hundredths: 1,234,567 is 12,345.67 and is shown as 12,345, while the other
    // player's 50,000 becomes +500.
    piggy.SetCrash(1'234'567);
    PlayerSeat& other = *view->_seatRing->GetPlayerSeat(0);
    other.ShowPiggyJackpotHUD(true, 500'00);
    Wait(2);
    const auto label = other.GetObject().GetBelow<PiggyJackpotHUD>();
    EXPECT_EQ(Says(piggy, "_txGainCounter"), "12,345");
    EXPECT_EQ(Says(*label, "_textValue"), "+500");
    // Two seconds after the amounts were readable the crash is over. The bank is back in its empty
    // idle clip, its value is 0 and the label at the seat has gone by itself.
    Wait(2);
    EXPECT_EQ(bank->ClipName(), "Aof_PiggyJackpot_stack_0_Idle");
    EXPECT_EQ(Says(piggy, "_txMaxValue"), "0");
    EXPECT_EQ(Says(*label, "_textValue"), "(hidden)");
}

TEST_F(ModesTest, TournamentNoticesEndByThemselvesUnlessShownAgain) {
    Open(_e_si_no::HO_TOURNEY);
    // The break is noted in two places, with the manager and in the table's record. Both are set
    // by hand here, so that the end of the countdown can be seen to clear both.
    tournament::TournamentManager::Instance()->SetBreak(record->mTourIndex, true);
    record->mTourIsBreakTime = true;
    view->ShowTournamentBreakTimeUI(true, record->mGCKey, Client().clock.RealTime(), 3);
    // The break lasts 3 seconds from now, yet it still stands at 3.5 and is over by 4.7, so the
    // display closes a little after its count.
    Wait(3.5);
    EXPECT_TRUE(record->mTourIsBreakTime);
    Wait(1.2);
    EXPECT_FALSE(record->mTourIsBreakTime || view->_mttBreakTimeUI->IsShow());
    EXPECT_FALSE(
        tournament::TournamentManager::Instance()->GetTournamentInfo(record->mTourIndex)->isBreakTime);

    const auto notice = std::make_shared<packets::P_TGM_GameStart_NOTI>();
    notice->_remain_secs = 2;
    view->ShowTournamentStartNoticeUI(true, record->mGCKey, notice);
    Wait(2.2);  // it is leaving
    // The first showing is already on its way out. Its end must not take the second one along,
    // which is why the notice is looked for 1 second later and again after 3, when the second has
    // run out too.
    view->ShowTournamentStartNoticeUI(true, record->mGCKey, notice);
    Wait(1);
    EXPECT_TRUE(view->_mttStartNoticeUI->IsShow());
    Wait(2);
    EXPECT_FALSE(view->_mttStartNoticeUI->IsShow());

    view->ShowTournamentStandByUI(true, record->mGCKey, 3, 4);
    EXPECT_EQ(Says(*view->_mttStandByUI, "_txtCount"), "(3/4)");
    // Four of four are there, so the display has nothing left to wait for and closes.
    view->_mttStandByUI->UpdateUI(4);
    EXPECT_FALSE(view->_mttStandByUI->IsShow());

    // The button is looked for among inactive objects too, because it is shown only by the next
    // call.
    TounamentRankingButton& rank = *view->GetObject().GetBelow<TounamentRankingButton>(true);
    rank.Show(true, false);
    rank.UpdateRanking(0, 1'200, 2'000, true, true);
    EXPECT_EQ(Says(rank, "_txtRankCount"), "<color=#FFD300>1,200</color> / 2,000");
    rank.UpdateRanking(0, 1'200, 2'000, false, false);
    EXPECT_EQ(Says(rank, "_txtRankCount"), "-/-");
}

TEST_F(ModesTest, TheTimeAttackShowsEvenTheFirstPointsButNotToWatchers) {
    Open(_e_si_no::HO_TOURNEY_PNG);
    const auto attack = tournament::SpinAndGoManager::Instance();
    attack->SetTimeAttack({1, 305, 123'440, tournament::SpinAndGoManager::Running});
    PngUI& display = *view->_pngUI;
    const auto gauge = display.GetObject().Find("_imgProgressGauge")->Get<engine::Image>();
    view->ShowSpinAndGoUI(true, 50, 0, false);
    // 305 of 123,440 is about 0.0025, too thin to be seen, so the gauge starts at 0.04 as soon as
    // there are points. With 0 points it is truly empty.
    EXPECT_FLOAT_EQ(gauge->Shown(), 0.04f);
    EXPECT_EQ(Says(display, "_txProgressPoint"),
              "<color=#FFC105>3.05 / </color><color=#FFFFFF>1,234.4 Pts</color>");
    attack->_rankPoint = 0;
    // Writing the points alone draws nothing; the display takes them up on this signal.
    app::SignalManager::Instance()->EmitSngTimeAttack();
    EXPECT_EQ(gauge->Shown(), 0);
    view->ShowSpinAndGoUI(true, 50, 0, true);
    EXPECT_EQ(Says(display, "_txProgressPoint"), "(hidden)");
}

TEST_F(ModesTest, TheStreamingPanelHoldsTheCardsThatTheTableCovers) {
    Open(_e_si_no::HO_NORMAL);
    StreamingTablePanel& panel = *view->_streamingTablePanel;
    panel.Show(true);
    panel.SetCard(*record->GetMySeatInfo());
    const auto shown = [&] { return panel.GetObject().GetAllBelow<CardBase>().size(); };
    const auto hand = view->_seatRing->GetMyPlayerSeat()->_playerHoleCards;
    // The first press covers the hand at the table and the second opens it again. The panel keeps
    // its two cards both times, since it is where the player reads them while the table hides
    // them.
    for (const bool covered : {true, false}) {
        panel.OnClickOnOffButton();
        EXPECT_EQ(record->mIsShowStremmingHandProtecter, covered);
        EXPECT_EQ(hand->ShownCards().at(0).IsBack(), covered);
        EXPECT_EQ(shown(), 2u);
    }
    panel.SetState(LiveHandState::Sitout, true);
    // Cards that come in while sitting out are kept but not shown. They appear with the next
    // state, without being sent again.
    panel.SetCard(std::vector{4, 9});
    EXPECT_EQ(shown(), 0u);
    panel.SetState(LiveHandState::Wait, true);
    EXPECT_EQ(shown(), 2u);
    // Two equal cards can't be a hand, so the panel shows none.
    panel.SetCard(std::vector{4, 4});
    EXPECT_EQ(shown(), 0u);
    EXPECT_EQ(Says(panel, "_textState"), "(hidden)");
}

TEST_F(ModesTest, StreamingThatBeginsInMidHandCoversTheCardsForGood) {
    Open(_e_si_no::HO_NORMAL);
    app::StreamingMode::Instance()->SetStreamingMode(true);
    // The mode of the whole program is switched on first, then this table is told. An ASSERT is
    // used because the checks below mean nothing if the table refuses.
    ASSERT_TRUE(GameTableController::Current()->ToggleStreamingMode(record->mGCKey, true));
    EXPECT_EQ(view->_streamingTablePanel->GetObject().GetAllBelow<CardBase>().size(), 2u);
    const auto hand = view->_seatRing->GetMyPlayerSeat()->_playerHoleCards;
    // Drawing the hand anew and taking off its fold colour both touch the cards after the cover
    // was laid, and neither may turn them face up.
    hand->Refresh();
    EXPECT_TRUE(hand->ShownCards().at(0).IsBack());
    hand->SetFoldGrayColor(false);  // as when the player comes back from sitting out
    EXPECT_TRUE(hand->ShownCards().at(0).IsBack());
}

}  // namespace
}  // namespace table
