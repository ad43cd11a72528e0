// What a tournament adds between the hands: notices, breaks, more chips, and the player's result.
#include "app/text/server_time.h"
#include "net/packets/game/connection.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/screen/chip_demand.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/ranking_notice.h"
#include "table/sequencer/stage.h"
#include "tournament/model/tournament_manager.h"

namespace table {

using namespace packets;
using tournament::TournamentManager;

// Closes the tournament for the player and shows one of three popups. The flags are set before the
// view is told, so that the view finds the player already out.
static void EndMyTournament(const Stage& stage, TablePopupController::Reward reward,
                            TablePopupController::Rank ranks) {
    TableInfo& table = *stage.table;
    TournamentManager::Instance()->UpdateRegistList(table.mTourIndex, reward->entry_no, reward->re_entry_cnt,
                                                    true);
    TableCommonFuction::RequestBalance(true);
    table.mTourIsMyPlayEnd = true;
    // The player is out for good with this result, so neither an open offer to re-enter nor the
    // wait for one may outlast it.
    table.mTourAwaitsReEntry = table.mTourOffersReEntry = false;
    stage.view->ProcessTourMyPlayEnd();
    stage.view->UpdateUITourRanking(stage.table);

    // The rebuy's time is over, whatever its clock says.
    stage.popups->ClosePopup(ui::PopupType::TournamentRebuy);
    const UserPtr me = UserInfo::OfAccount();
    // A rank of zero means that there is no place to show, so this popup gets neither the player's
    // data nor the ranks. It is asked first and so holds for Spin and Go as well.
    if (reward->rank == 0)
        stage.popups->ShowTournamentFinishPopup(stage.gcKey, reward);
    else if (stage.IsSpinAndGo())
        stage.popups->ShowSpinAndGoResultPopup(stage.gcKey, me->_userNumber, me->_nickName,
                                               me->_avatarImageName, me->_country, reward, ranks,
                                               table.mSngMultiple);
    else
        stage.popups->ShowTournamentResultPopup(stage.gcKey, me->_userNumber, me->_nickName,
                                                me->_avatarImageName, me->_country, reward, ranks,
                                                table.mTourIsBountyTounament);
}

void NHPLOFXController::CorP_GENERAL_Rank_Change_NOTI(const Stage& stage,
                                                      const P_GENERAL_Rank_Change_NOTI& info) {
    // A reward kept from an earlier packet makes this change of ranks the player's own result, so
    // the reward has to come first. Taking it out uses it up: the next change is a plain notice
    // again, unless another reward has arrived.
    if (auto reward = Take(mP_TGM_Reward_NOTI).packet)
        EndMyTournament(stage, std::move(reward), stage.Share(info));
    else
        ShowRankingNotice(info, stage.gcKey);
}

void NHPLOFXController::CorP_TGM_BreakTime_NOTI(const Stage& stage, const P_TGM_BreakTime_NOTI& info) {
    TableInfo& table = *stage.table;
    stage.view->ShowRebuyButton(false);
    // The countdown of the blinds reads both flags each time round: the first makes it announce a
    // break, the second empties its line while the break lasts.
    table.mTourIsNextBreakTime = false;
    table.mTourIsBreakTime = true;
    // The break began when the notice came, not when its turn came here. After a wait of 4 seconds
    // the start is set 4 seconds back, and of a break of 300 seconds 296 are left.
    table.mTourBreakStartTime = engine::World::Get().clock.RealTime() - stage.Waited();
    table.mTourBreakTimeSeconds = info._info.breakTime;
    TournamentManager::Instance()->SetBreak(table.mTourIndex, true);
    if (!table.IsPlayingHand()) {  // otherwise the hand's end shows it
        stage.view->UpdateUIInfo(stage.table);
        stage.view->ShowTournamentBreakTimeUI(true, stage.gcKey, table.mTourBreakStartTime,
                                              table.mTourBreakTimeSeconds);
    }
    if (const auto button = stage.TableButton()) button->RefreshMultiButton();
    session::SendTo(stage.gcKey, P_TGM_Break_Time_Info_REQ{});
}

void NHPLOFXController::CorP_TGM_Enter_Final_Table_INFO(const Stage& stage,
                                                        const P_TGM_Enter_Final_Table_INFO& info) {
    if (const auto button = stage.TableButton()) button->mIsTournyFinalTable = true;
    stage.table->mTourIsFinalTable = true;
    // The flags and the table's colour change with any event of this kind, but the effect is
    // played only for the start of the stage.
    if (info.event_ty == P_TGM_Enter_Final_Table_INFO::Event_t::stage_start) stage.view->PlayFinalTableFX();
    stage.view->UpdateUITableColor();
}

void NHPLOFXController::CorP_TGM_Notice_NOTI(const Stage& stage, const P_TGM_Notice_NOTI& info) {
    using enum tour::e_notice_type;
    TableInfo& table = *stage.table;
    switch (info._code) {
        case game_start:
            table.mTourIsStart = true;
            // The countdown of the blinds takes the later of this time and that of the last blind
            // notice, so a level told before the start is counted from the start.
            table.mTourStartTime = app::GetCurrentUTCTime();
            return;
        case HFH_start:
        case HFH_end:
            // Both codes come through here, and the one that isn't the start clears the flag and
            // takes the display away.
            table.mTourIsHandForHand = info._code == HFH_start;
            return stage.view->ShowTournamentHandForHandUI(table.mTourIsHandForHand, stage.gcKey);
        case LR_end:
            table.mTourIsLateRegistrationEnd = true;
            return;
        case table_move:
            stage.view->mIsMoveTable = true;
            stage.view->PlayAnimationMoveTableSequence(true);
            return;
        case Rebuy_end:
            stage.view->ShowRebuyButton(false);
            stage.popups->ClosePopup(ui::PopupType::TournamentRebuy);
            return;
        case game_end:
            stage.view->ProcessTournamentEnd(stage.table);
            // A tournament without a buy-in is counted as a freeroll.
            if (table.mTourBuyinValue == 0)
                orvane::TrackingManager::Tracking_Freeroll_play3();
            else
                orvane::TrackingManager::Tracking_Tournament_play3();
            return;
        case pause_invoke_end:
            return stage.view->ShowGameType(true);
        case in_the_money:
            // Spectators get this notice too, and so do players who are already out but still
            // watching. Neither is to be listed as in the money.
            if (table.IsMyPlayerInTable() && !table.mTourIsMyPlayEnd)
                TournamentManager::Instance()->AddInTheMoneyList(info._tournament_id);
            return;
        default:
            return;
    }
}

// --- More chips

void NHPLOFXController::CorP_TGM_Rebuy_CMD(const Stage& stage, const P_TGM_Rebuy_CMD& info) {
    using enum _e_mtt_rebuy_type;
    if (!info.isOn) stage.view->ShowRebuyButton(false);
    // Two kinds of command share this packet. The ordinary one is only kept at the table, with its
    // on or off, for later use; the two end_rebuy kinds are an offer with a time limit and open
    // the popup at once.
    if (info.rebuy_ty != end_rebuy_single && info.rebuy_ty != end_rebuy_double) {
        stage.table->mTourRebuyCmd = stage.Share(info);
        stage.table->mTourIsUseRebuy = info.isOn;
        return;
    }
    stage.view->ShowRebuyButton(false);
    // The server's clock has run while the hand was being shown.
    const auto offer = std::make_shared<P_TGM_Rebuy_CMD>(info);
    // An offer of 20 seconds that has waited 6.7 has 14 left, as the wait is cut to whole seconds.
    // One that has waited longer than its time gets 0 and not a negative rest. The packet itself
    // is const, so the change is made in a copy.
    offer->end_rebuy_remain_times = std::max(0, info.end_rebuy_remain_times - int32(stage.Waited()));
    stage.table->mTourLastRebuy.Keep(offer, offer->end_rebuy_remain_times);
    stage.popups->ShowTournamentRebuyPopup(stage.gcKey, offer);
}

// In their turn: the result of the hand before would otherwise take the new chips away again.
static bool AddBoughtChips(const Stage& stage, int32 seat, int64 bought, int64 stack) {
    // Answers true only for the player's own seat. For others the chips are added and shown all
    // the same, but the callers stop there, as the wait, the balance and the popups are his alone.
    if (!stage.RequireSeat(seat) || !stage.AreAmounts({bought, stack})) return false;
    // The server sends the whole new stack beside the chips bought. The stack is set, not added
    // to, so the same packet twice does no harm; the bought amount serves only the effect.
    stage.SetStack(seat, stack);
    // What was still to come is in the stack now, and would be counted twice if it stayed.
    stage.Seat(seat)->mChipsToCome = 0;
    stage.RefreshSeat(seat);
    if (const auto view = stage.SeatView(seat)) view->DisplayRebuyEffect(true, stage.table->mBBValue, bought);
    return stage.Seat(seat)->mIsMySeat;
}

void NHPLOFXController::CorP_TGM_Rebuy_INFO(const Stage& stage, const P_TGM_Rebuy_INFO& info) {
    if (!AddBoughtChips(stage, info.seatIdx, info.add_chip, info.user_chip)) return;
    // The answer may have got lost. In a break, what he waits for may be the add-on.
    if (!stage.table->mTourIsUseAddOn) EndWaitForChips(stage.gcKey);
    TableCommonFuction::RequestBalance(true);
    stage.popups->ClosePopup(ui::PopupType::TournamentRebuy);  // if he was asked again meanwhile
}

void NHPLOFXController::CorP_TGM_Addon_INFO(const Stage& stage, const P_TGM_Addon_INFO& info) {
    if (!AddBoughtChips(stage, info.seatIdx, info.change_chip, info.user_chip)) return;
    // Ends the wait in any case, unlike a rebuy, which has to leave it alone while an add-on may
    // be what is awaited.
    EndWaitForChips(stage.gcKey);
    stage.view->ShowRebuyButton(true);
}

}  // namespace table
