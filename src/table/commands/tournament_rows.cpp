// What a tournament's server tells a table beside the hand.
#include "app/text/server_time.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/tournament.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/commands/table_rows.h"
#include "table/model/pc_tables.h"
#include "table/model/table_window.h"
#include "table/model/tournament_joints.h"
#include "table/modes/tournament_break_time_ui.h"
#include "table/screen/chip_demand.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace table {
namespace {

using namespace packets;
using tournament::SpinAndGoManager;
using tournament::TournamentManager;

// As AtTable, for work that is also done while the table has no view yet.
template <class P>
auto InRecord(void (*work)(const Stage&, const P&)) {
    // The packet is held by a shared pointer and captured by value, because AfterTableData may
    // keep the work until older table data is through.
    return [work](std::shared_ptr<const P> info, int64 gcKey) {
        AfterTableData(gcKey, [=] {
            const Stage stage(CommandName<P>(), gcKey, info, 0);
            // The record alone is tested here. Work passed to InRecord must look at stage.view
            // itself before using it, while work under AtTable may use the view unchecked.
            if (stage.table) work(stage, *info);
        });
    };
}

// --- The tournament

void SetTourState(const Stage& stage, const P_TGM_State_Info& info) { stage.table->mTourState = info.state; }

// The record is filled first, since the window takes its name from there. A process without a
// table window has nothing more to do.
void SetTourData(const Stage& stage, const P_TGM_Tour_Data_Info& info) {
    TableInfo& table = *stage.table;
    table.mTourName = info.tour_name;
    table.mTourBuyinValue = info.buyin;
    table.mTourFeeValue = info.fee;
    table.mTourPrizeGuaranteeValue = info.prize_guarantee;
    table.mTourIsHoldemPubTounament = info.is_holdem_pub;
    table.mTourSitoutBlockLevel = info.mtt_sit_out_block_lv;
    if (!Window) return;
    Window->SetTableName(table.mTourName);
    Window->RefreshWindowTitle();
}

// Needs neither record nor view, only the table's key. That is why the same function can serve the
// lobby and the table's own row.
void NoteName(const P_TGM_Tour_Data_Info& info, int64 gcKey) {
    TournamentManager::Instance()->NameTournament(gcKey, info.tour_name);
}

void CountSitOuts(const Stage& stage, const P_TGM_Mtt_Sit_Out_Block_CNT_INFO& info) {
    stage.table->mTourSitoutBlockCnt = info.cur_cnt;
    stage.table->mTourSitoutBlockMax = info.max_cnt;
}

// The start goes into the record even without a view. An earlier start notice is taken down first,
// so that it can't stay up beside what is shown next.
void AnnounceStart(const Stage& stage, const P_TGM_GameStart_NOTI& info) {
    stage.table->mTourIsStart = true;
    if (!stage.view) return;
    stage.view->ShowTournamentStartNoticeUI(false, stage.gcKey, nullptr);
    // With isStart set, no waiting and 0 seconds left, play begins now. With 30 seconds left it
    // doesn't, and a multi-table tournament shows the notice with this packet instead. Other types
    // go straight to the game start, whatever the seconds say.
    const bool begins = info.isStart && !info.is_wait_Start && info._remain_secs < 1;
    if (begins || !IsMultiTable(stage.table->mTourType))
        stage.view->ShowGameStart(true);
    else
        stage.view->ShowTournamentStartNoticeUI(true, stage.gcKey, stage.Share(info));
}

void NoteLevel(const P_TGM_Level_NOTI& info, int64 gcKey) {
    TournamentManager::Instance()->AddTournamentInfo(info._tour_no, gcKey, info);
}

// Current and next level are stored together, before the window and the view are refreshed,
// because both draw on the record.
void SetLevel(const Stage& stage, const P_TGM_Level_NOTI& info) {
    TableInfo& table = *stage.table;
    const P_TGM_Level_NOTI::_s_level& level = info._levelInfo;
    table.mTourCurrLevel = level._curLevel;
    table.mTourCurrBlindsTime = level._curInterval;
    table.mTourTotalBlindsTime = level.curBlindInterval;
    // The count starts from the clock at the moment this runs, not from a time in the packet.
    table.mTourBlindCountingStartTime = app::GetCurrentUTCTime();
    table.mSBValue = level._curSB;
    // The exchange stores the new big blind and compares the old one with it, so a step down
    // counts as well. A stack of 8000 is 40 big blinds at 200 but 20 at 400, though no chip has
    // moved, so amounts shown that way must be drawn anew.
    const bool rises = std::exchange(table.mBBValue, level._curBB) != level._curBB;
    table.mAnteValue = level._curAnte;
    table.mTourNextLevel = level._nextLevel;
    table.mTourNextBlindsTime = level._nextInterval;
    table.mTourNextSBValue = level._nextSB;
    table.mTourNextBBValue = level._nextBB;
    table.mTourNextAnteValue = level._nextAnte;
    table.mTourIsNextBreakTime = level.nextIsBreakTime;
    if (Window) Window->RefreshWindowTitle();
    if (!stage.view) return;
    stage.view->UpdateUIInfo(stage.table);
    if (rises && table.mIsShowBBChip) stage.view->UpdateUIInGameOption(false);  // amounts count big blinds
}

// Only the codes for start and end matter here; other notices pass without effect. The row also
// hands the packet to the sequencer, which does the table's part.
void NoteStartOrEnd(const P_TGM_Notice_NOTI& info) {
    if (info._code == tour::e_notice_type::game_start)
        TournamentManager::Instance()->SetTournamentStart(info._tournament_id);
    if (info._code != tour::e_notice_type::game_end) return;
    SpinAndGoManager::Instance()->RemoveRegistList(info._tournament_id);
    TournamentManager::Instance()->SetTournamentEnd(info._tournament_id);
}

// Those that open by themselves with the break never lie over a question, the player's own result, or the
// button by which he can buy more chips in this break alone.
void ShowStandings(const Stage& stage, const P_TGM_Break_Time_Info_RES& reply) {
    // The notice may not exist yet, and then nobody can have asked by it.
    const auto notice = stage.view->_mttBreakTimeUI;
    const bool wanted = notice && notice->TakeWish();
    // A reply that was wished for opens whatever else is on the screen. Without a wish, one open
    // question or an add-on offer is enough to drop it.
    if (!wanted && (stage.view->Wants().kind != Want::Nothing || stage.view->OffersAddOn())) return;
    stage.popups->ShowTournamentBreakTimePopup(stage.gcKey, stage.Share(reply));
}

// --- The player's place

void SetRank(const Stage& stage, const P_TGM_Rank_INFO& info) {
    // The rank is kept even before there is a view to draw it.
    stage.table->mTourRank = info.rank;
    if (stage.view) stage.view->UpdateUITourRanking(stage.table);
}

// Runs under AtTable, which has checked the view; under InRecord the last line would need its own
// test.
void CountPlayers(const Stage& stage, const P_TGM_Player_Info& info) {
    stage.table->mTourTotalEntry = info.reg_players;
    stage.table->mTourRemainingPlayers = info.remain_players;
    stage.view->UpdateUITourRanking(stage.table);
}

// Touches only state that all tables share, so it needs no record. The flag is raised for first
// place and not lowered here for other ranks.
void NoteReward(const P_TGM_Reward_NOTI& info) {
    SpinAndGoManager::Instance()->OnGameEnded(info.png_ta_point_cur, info.png_ta_point_max);
    if (info.rank == 1) orvane::TrackingManager::IsShowReview = true;
}

void NoteRewardInLobby(std::shared_ptr<const P_TGM_Reward_NOTI> info, int64 gcKey) {
    NoteReward(*info);
    // The id is 0 outside the PC program's lobby process, or if the lobby knows no tournament for
    // this key. Then there is no entry to update and no window to note the result in, but the
    // popup below is still refreshed.
    if (const int32 id = PcLobby ? PcLobby->GetTournamentID(gcKey) : 0) {
        TournamentManager::Instance()->UpdateRegistList(id, info->entry_no, info->re_entry_cnt, true);
        NoteResultInWindow(gcKey, id, info);
    }
    UpdateTournamentInfoPopup(true);
}

// --- More chips

void TellThatRebuyIsCancelled() {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("rebuy_cancel_msg"), 2,
                                                 app::Toast::Icon::Fail);
}

// The chips come after the hand, with a push of their own.
void AwaitEndOfHand(const TableInfo& table) {
    // The amount comes from the stored rebuy command, not from the server's answer, so without
    // that command or a seat nothing is counted.
    const SeatPtr seat = table.GetMySeatInfo();
    if (!seat || !table.mTourRebuyCmd) return;
    // Amounts add up: 3000 already waiting and a rebuy of 5000 make 8000.
    seat->mChipsToCome += table.mTourRebuyCmd->add_chips;
    TableCommonFuction::ShowChipsToCome(table);
}

// Clears the whole sum that AwaitEndOfHand has built up, not just the last rebuy. A player without
// a seat is still told.
void CancelAfterHand(const P_TGM_Rebuy_INFO&, int64 gcKey) {
    if (const SeatPtr seat = TableCommonFuction::GetMyPlayerSeatInfo(gcKey)) seat->mChipsToCome = 0;
    TellThatRebuyIsCancelled();
}

void OnRebuyAnswered(const Stage& stage, const P_TGM_Rebuy_RES& reply) {
    using enum _e_mtt_rebuy_type;
    // On success, only a single rebuy reserved during play is counted as chips to come. In every
    // success the last rebuy is forgotten and the question closed.
    if (Succeeded(reply.errCd)) {
        if (reply.is_play_rebuy_reserve && reply.rebuy_ty == play_rebuy_single) AwaitEndOfHand(*stage.table);
        stage.table->mTourLastRebuy = {};
        stage.popups->ClosePopup(ui::PopupType::TournamentRebuy);  // if he was asked again meanwhile
        return;
    }
    // The type in the record tells what was asked. With none, no refusal is shown; a single rebuy
    // also gets its button back, so that the player can try again.
    const _e_mtt_rebuy_type asked = stage.table->mTourRebuyType;
    if (asked != none) TellRefusal(stage, reply);
    if (asked == play_rebuy_single) stage.view->ShowRebuyButton(true);
    AskForChipsAgain(stage.gcKey);  // he may have lost all meanwhile
}

// The record is set before the button is processed, because the view is handed that record.
void OfferAddOn(const Stage& stage, const P_TGM_Addon_CMD& info) {
    stage.table->mTourIsUseAddOn = info._use;
    stage.table->mTourAddOnType = info._type;
    stage.view->mAddonCmdInfo = stage.Share(info);
    stage.view->ProcessTourAddonButton(stage.table, !info.addon_limit);
    const auto standings = stage.popups->GetPopup(ui::PopupType::TournamentBreakTime);
    // The counterpart of the test in ShowStandings: whichever comes first, standings that opened
    // by themselves don't cover the add-on button. Those the player asked for stay open.
    if (standings && stage.view->OffersAddOn() && !standings->WasAskedFor()) standings->ClosePopup();
}

void ShowAddOnTerms(const Stage& stage, const P_TGM_AddonCheck_RES& reply) {
    if (stage.table->mTourIsUseAddOn)  // the break may be over
        stage.popups->ShowTournamentAddOnPopup(stage.gcKey, stage.Share(reply));
}

void OnAddOnAnswered(const Stage& stage, const P_TGM_Addon_RES& reply) {
    // A refusal leaves the offer in the record, so its terms can still be shown.
    if (!Succeeded(reply._errCd)) return TellRefusal(stage, reply);
    // Once bought, the offer is gone, and a late reply with terms is dropped by ShowAddOnTerms.
    stage.table->mTourIsUseAddOn = false;
    stage.table->mTourAddOnType = _e_mtt_addon_type::no;
    TableCommonFuction::RequestBalance(true);
    if (!stage.view) return;
    stage.view->ShowAddOnButton(false, false);
    stage.view->ShowRebuyButton(false);
}

// Choose the wrapper by what the work touches: InRecord if it tests the view itself, AtTable if it
// relies on it, Queued if the sequencer is to do it. Where a row has both a note and InRecord
// work, the note stands apart because it must not depend on a record.
const Rows tournament_rows{
    For<P_TGM_State_Info>().Does(InRecord(SetTourState)),
    For<P_TGM_Tour_Data_Info>().InLobby(NoteName).Does(NoteName).Does(InRecord(SetTourData)),
    For<P_TGM_Mtt_Sit_Out_Block_CNT_INFO>().Does(InRecord(CountSitOuts)),
    For<P_TGM_GameStart_NOTI>().Does(InRecord(AnnounceStart)),
    For<P_TGM_Level_NOTI>().InLobby(NoteLevel).Does(NoteLevel).Does(InRecord(SetLevel)),
    Queued(&NHPLOFXController::Push_P_TGM_Notice_NOTI).InLobby(NoteStartOrEnd).First(NoteStartOrEnd),
    Queued(&NHPLOFXController::Push_P_TGM_Enter_Final_Table_INFO),
    Queued(&NHPLOFXController::Push_P_TGM_Bounty_Chip_Info),
    Queued(&NHPLOFXController::Push_P_TGM_BreakTime_NOTI),
    For<P_TGM_Break_Time_Info_RES>().IgnoresErrors().Does(AtTable(ShowStandings)),

    For<P_TGM_Rank_INFO>().Does(InRecord(SetRank)),
    For<P_TGM_Player_Info>().Does(AtTable(CountPlayers)),
    Queued(&NHPLOFXController::Push_P_TGM_Reward_NOTI).InLobby(NoteRewardInLobby).First(NoteReward),

    Queued(&NHPLOFXController::Push_P_TGM_Rebuy_CMD),
    For<P_TGM_Rebuy_RES>()
        .On(_e_gcs_err_t::rebuy_overflow_chip, TellThatRebuyIsCancelled)
        .First([](const P_TGM_Rebuy_RES&, int64 gcKey) { EndWaitForChips(gcKey); })
        .IgnoresErrors()
        .Does(AtTable(OnRebuyAnswered)),
    For<P_TGM_Rebuy_INFO>()
        .On(_e_gcs_err_t::rebuy_overflow_chip, CancelAfterHand)
        .SilentErrors()
        .Does(Push(&NHPLOFXController::Push_P_TGM_Rebuy_INFO)),
    For<P_TGM_Addon_CMD>().Does(AtTable(OfferAddOn)),
    For<P_TGM_AddonCheck_RES>().Does(AtTable(ShowAddOnTerms)),
    For<P_TGM_Addon_RES>()
        .First([](const P_TGM_Addon_RES&, int64 gcKey) { EndWaitForChips(gcKey); })
        .IgnoresErrors()
        .Does(InRecord(OnAddOnAnswered)),
    Queued(&NHPLOFXController::Push_P_TGM_Addon_INFO),
};

}  // namespace
}  // namespace table
