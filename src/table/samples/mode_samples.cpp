// Each display on a table, with sample data.
#include "table/model/table_info.h"
#include "table/modes/aof_ui.h"
#include "table/modes/piggy_jackpot_ui.h"
#include "table/modes/png_ui.h"
#include "table/modes/streaming_table_panel.h"
#include "table/modes/table_display_number.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/modes/tournament_start_notice_ui.h"
#include "table/samples/samples.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/popup/popup_sample.h"

namespace table {
namespace {

using packets::_e_si_no;

// Opens a four-seat table and plays the bingo display up to a hit. It returns the view so that
// other samples can add their own display on top.
HoldemGameTable& Bingo() {
    HoldemGameTable& view = ShowSampleTable(_e_si_no::HO_AOF, 4);
    std::vector<packets::_s_bingo_board_config> board;
    // Cell 0 gets card 13, cell 1 gets 32, cell 2 gets 51 and cell 3 wraps round to 18. As 19 and
    // 52 share no factor, the 16 cards all differ. Cells 0, 5 and 10 are marked and 15 is not: on
    // a grid four cells wide that is a diagonal with its last cell open.
    for (int8 cell = 0; cell < 16; ++cell)
        board.push_back({cell, uint16((cell * 19 + 13) % 52), cell % 5 == 0 && cell < 15});
    AofUI& display = *view._aofUI;
    display.GetObject().SetActive(true);  // Show would ask the server
    display.InitBingoBoard();
    display.SetJackPot(1'284'500);
    display.SetBingoPrize(20'000'00, _e_si_no::HO_AOF);
    display.SetBingoCard(board, 7, 0, true);
    display.PlayAnimationBingoPanOpen();
    display.SetBingo();
    display.PlayAnimationHit(2);
    return view;
}

// Builds on the bingo table, so both displays can be seen together and checked for overlap.
void Piggy() {
    HoldemGameTable& view = Bingo();
    view._piggyJackpotUI->GetObject().SetActive(true);
    view._piggyJackpotUI->SetJackpotValue(368'200'00);
    view.SetPiggyPrizeInfo(3, 42'000'00);
    view._seatRing->GetPlayerSeat(0)->ShowPiggyJackpotHUD(true, 12'400'00, true);
}

// A nine-seat tournament with its ranking button filled in. Every call asks for a table again, and
// each tournament notice below starts from this one.
HoldemGameTable& Tournament() {
    HoldemGameTable& view = ShowSampleTable(_e_si_no::HO_TOURNEY, 9);
    const auto button = view.GetObject().GetBelow<TounamentRankingButton>(true);
    button->Show(true, false);
    button->UpdateRanking(14, 1'260, 2'048, true, false);
    return view;
}

void Start() {
    // The display takes the server's packet by shared pointer, so the sample makes one itself,
    // with 95 seconds left.
    const auto notice = std::make_shared<packets::P_TGM_GameStart_NOTI>();
    notice->_remain_secs = 95;
    Tournament().ShowTournamentStartNoticeUI(true, 1, notice);
}

void PickAndGo() {
    HoldemGameTable& view = ShowSampleTable(_e_si_no::HO_TOURNEY_PNG, 3);
    // This state goes into the program-wide manager and not into the table, so it outlasts the
    // sample's view.
    tournament::SpinAndGoManager::Instance()->SetTimeAttack(
        {1, 50'250, 50'000, tournament::SpinAndGoManager::Completed});
    view.ShowSpinAndGoUI(true, 120, 600'000'00, false);
}

void Streaming() {
    HoldemGameTable& view = ShowSampleTable(_e_si_no::HO_NORMAL, 6);
    view._streamingTablePanel->Show(true);
    view._streamingTablePanel->GetObject().SetAnchoredPosition({});  // no window makes room for it here
    // Uses the player's own seat from the sample record. His two kings and the one on the flop are
    // the three of a kind that the hand text below names.
    view._streamingTablePanel->SetCard(*view.GetTableInfo()->GetMySeatInfo());
    view._tableDisplayNumber->Show(true);
    view._tableDisplayNumber->SetNumber(2);
    view._streamingTablePanel->SetHandText("common_triple");
}

// Each row ties a screen name to a scene. The break starts at the present clock time, so its 300
// seconds have only just begun when it is shown.
const ui::PopupSample kModeSamples[] = {
    {"AofUI", [] { Bingo(); }},
    {"BingoCelebration", [] { Bingo().PlayAnimationBingoEffect(20'000'00); }},
    {"PiggyJackpotUI", Piggy},
    {"TournamentStartNoticeUI", Start},
    {"TournamentStandByUI", [] { Tournament().ShowTournamentStandByUI(true, 1, 7, 9); }},
    {"TournamentHandForHandUI", [] { Tournament().ShowTournamentHandForHandUI(true, 1); }},
    {"TournamentBreakTimeUI",
     [] { Tournament().ShowTournamentBreakTimeUI(true, 1, engine::World::Get().clock.RealTime(), 300); }},
    {"PngUI", PickAndGo},
    {"StreamingTablePanel", Streaming},
};

}  // namespace
}  // namespace table
