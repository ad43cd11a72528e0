// The whole table at once: on entering, after a reconnect, and when the program is back in front. Record and
// view are built anew from the packet.
#include "app/account/account_manager.h"
#include "engine/content/terms.h"
#include "net/session/network_manager.h"
#include "table/input/resume_shield.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/bingo.h"
#include "ui/popup/popup_manager.h"

namespace table {

using engine::Ref;
using namespace packets;
using enum _e_select_flag;
using enum _e_table_state_t;
using SeatData = P_Table_Data_INFO::SEAT_DATA;

constexpr double kSpinNoticeTime = 20;

// The server gives a number beyond the ring for a button or blind that nobody has.
static int32 SeatOrNone(const Stage& stage, int32 seat) { return stage.table->IsSeatIndex(seat) ? seat : -1; }

// The packets that would have ended a turn or an offer may be lost. What is still open is asked anew.
static void DropQuestions(const Stage& stage) {
    // Gauges, the wait on the seat, the time chip wish and the button's timer all belong to a turn
    // from before this packet. If the turn still runs, RestoreTimer sets its clock again from the
    // packet.
    stage.view->StopAllTimeGauge();
    TableCommonFuction::AwaitSeat(stage.gcKey, false);
    session::NetworkManager::Instance()->under_way.End(session::Wish::TimeChip(stage.gcKey));
    if (const Ref<MultiTableButton> button = stage.TableButton()) button->ShowTimer(false);
    stage.popups->ClosePopup(ui::PopupType::BadBeatCare);
    stage.popups->ClosePopup(ui::PopupType::RunItMultiTime);
    stage.popups->ClosePopup(ui::PopupType::WaitForProgress);
    // AlertPlayer pauses the popups for the player's turn, and the reply to his action would bring
    // them back. As that turn is dropped here, its reply may not come, so the popups are resumed
    // by hand.
    stage.popups->ResumePopup(0);
}

// Has to run before RestoreStraddle, which asks the table whether community cards lie there to
// tell if the bets have been collected.
static void RestoreBoard(const Stage& stage, const P_Table_Data_INFO& info) {
    stage.SetBoard(info.rBCard._list_cardVal);
    stage.dealer->RefreshCommunityCard(app::RunItTwiceBoard::First, info.tableState, true);
}

// With two or more pots the amounts are shown as sent. With one or none, the first pot is worked
// out from the total instead: a total of 500 with bets of 100 and 50 still in front of the seats
// shows 350. If an amount fails the check, no pot is set at all.
static void RestorePots(const Stage& stage, const P_TablePot& pot) {
    if (!stage.AreAmounts({pot._long_totalPot}) || !stage.AreAmounts(pot._list_curPot)) return;
    stage.table->mSidePotValueList = pot._list_curPot;
    stage.SetTotalPot(pot._long_totalPot);
    for (size_t i = 0; i < pot._list_curPot.size(); ++i) stage.ShowPot(int32(i), pot._list_curPot[i]);
    if (pot._list_curPot.size() > 1) return;

    // The total includes the bets, which still lie in front of the seats.
    int64 gathered = pot._long_totalPot;
    // The clamp keeps the rest from falling below zero when the bets don't fit the total. With a
    // total of 100 and bets of 80 and 50, the first leaves 20, the second counts as 20 only, and
    // the pot shows 0. A negative bet counts as nothing.
    for (const P_TablePot::BET_CHIP& bet : pot._list_playerBetChip)
        gathered -= std::clamp<int64>(bet._long_betChip, 0, gathered);
    stage.ShowPot(0, gathered);
}

// --- Seats

static SeatPtr SeatFrom(const Stage& stage, const SeatData& data) {
    // Only builds the seat; RestoreSeats puts it at the table through the view. Amounts that fail
    // the check are left as From gave them, except the stack, which becomes zero.
    const SeatPtr seat = SeatInfo::From(stage.gcKey, data.byte_seatIdx, data.userData);
    seat->mDisplaySeatIndex = stage.DisplayIndex(data.byte_seatIdx);
    seat->mState = data.uint_seatState;
    seat->mSelectFlag = data.lastBtnFlags;
    seat->mIsInPlay = data.isParticipate;
    seat->mIsFoldedInGame = FoldCheck(data);
    seat->mIsStraddleOn = data.is_straddle_reserv;
    if (stage.AreAmounts({data.player_bbc_chip})) seat->mBadBeatCareChipValue = data.player_bbc_chip;
    if (!stage.AreAmounts({data.userData.userChip})) seat->mUserInfo->SetChip(0);
    if (stage.AreAmounts({data.player_title_bounty_chip}))
        seat->mUserInfo->_bounty = data.player_title_bounty_chip;
    if (stage.AreAmounts({data.sumBuyin_of_tableSession}))
        seat->mUserInfo->_totalBuyIn = data.sumBuyin_of_tableSession;
    seat->mUserInfo->_winLoss = data.winLoss_of_tableSession;
    return seat;
}

// Must run before the seat is added, since the rest of the restoring goes by mIsMySeat. The result
// hand is taken over here for RestoreHoleCards, which names it beside the player's open cards.
static void TakeAsOwn(const Stage& stage, SeatInfo& seat, const SeatData& data) {
    seat.mIsMySeat = true;
    seat.mResultHand = data.handResultHi;
    seat.mIsSngInsurance = data.is_png_insurance;
    // EndMyTournament sets this when the player is out. Finding him in a seat again, for example
    // after a re-entry, means that he plays on.
    if (stage.table->IsTounament()) stage.table->mTourIsMyPlayEnd = false;
}

// Answers the entries that have a seat now.
static std::vector<const SeatData*> RestoreSeats(const Stage& stage, const P_Table_Data_INFO& info) {
    // The pointers lead into the packet's own list, so they may be used only as long as the packet
    // lives. Each stands for a seat that was added, which is why the later passes use the seat
    // without a null check.
    std::vector<const SeatData*> seated;
    for (const SeatData& data : info.seatDataList) {
        // An entry outside the ring is passed over, and so is one for a seat that is already
        // taken: of two entries for seat 3 the first counts, and the second gets neither cards nor
        // a straddle.
        if (!stage.IsSeat(data.byte_seatIdx) || stage.Seat(data.byte_seatIdx)) continue;
        const SeatPtr seat = SeatFrom(stage, data);
        if (data.userData.userNo == app::AccountManager::Instance()->userNumber)
            TakeAsOwn(stage, *seat, data);
        stage.view->AddSeat(seat);
        // Ends an effect left over from before, such as the one AlertPlayer starts for a turn. The
        // seat's view is asked for only after the seat has been added.
        stage.SeatView(data.byte_seatIdx)->StopPortraitFX();
        seated.push_back(&data);
    }
    stage.view->ArrangeByDisplaySeat(true);

    const SeatPtr mine = stage.table->GetMySeatInfo();
    if (mine) stage.input->SetSitout(mine->IsSitout());
    if (!mine) stage.view->SetDisableStraddleToggle(true);  // the seat may have been lost meanwhile
    stage.view->RefreshIngameAddButton();
    stage.view->DisableEmojiButton(!mine);
    stage.view->DisableHandHistoryButton(!mine);
    if (!mine) stage.view->OnUpdateTimeChipInfoCallback();  // a seat's time chips come right after this
    return seated;
}

static void RestoreHoleCards(const Stage& stage, const SeatData& data) {
    const List<uint16>& values = data.rPCard._list_cardVal;
    // A list that fails the check leaves the seat without cards, and its last action isn't written
    // either.
    if (!stage.AreCards(values)) return;
    SeatInfo& seat = *stage.Seat(data.byte_seatIdx);
    PlayerSeat& seat_view = *stage.SeatView(data.byte_seatIdx);
    PlayerHoleCards& cards = *seat_view._playerHoleCards;
    stage.SetHoleCards(seat, values);
    if (seat.mIsMySeat) stage.ShowCardsOnButton(seat);

    // One card that isn't blank is enough to count as known, so a hand of which a single card was
    // shown is opened too. An empty list, or one of blanks only, stays closed.
    const bool known = std::ranges::any_of(values, [](uint16 value) { return value != CARD_BLANK; });
    if (known && !seat.mIsMySeat) {
        cards.OpenCard(true, false, true);
        cards.Show(true);
    } else {
        cards.Refresh();
        cards._cardOpen = known;
        // Known cards get here only for the player's own seat, as those of others took the branch
        // above. So mResultHand is the one that TakeAsOwn has set.
        if (known) seat_view._playerStatusPanel->DisplayHand(seat.mResultHand, 0);
    }
    seat_view._playerStatusPanel->DisplayActionText(seat.mSelectFlag, false, 0, 0);
}

// Does for a running clock what CorP_Time_INFO does for a new one, but leaves the seat's last
// action alone: RestoreHoleCards has just written it.
static void RestoreTimer(const Stage& stage, const P_Table_Data_INFO& info) {
    const P_Time_Data& timer = info.rTD;
    // Stands before the returns below, because this remaining time is wanted even if the timer
    // names no seat that was restored.
    if (info.is_rit_result_app_front && timer._e_timeTy == _e_time::endWaitTime)
        stage.table->mRitFxRemainTime = timer._ushort_timeCount;
    if (timer._e_timeTy == _e_time::turnWaitTime && !stage.IsSeat(timer._byte_seatIdx)) return;
    const SeatPtr seat = stage.Seat(timer._byte_seatIdx);
    if (!seat || timer._e_timeTy == _e_time::none) return;
    stage.SetTimer(*seat, timer);
    stage.ContinueTimeChips(timer);
    stage.SeatView(timer._byte_seatIdx)->_timeGauge->UpdateUI(seat);
}

// --- Chips in front of the seats

static void RestoreBets(const Stage& stage, const P_Table_Data_INFO& info) {
    for (const P_TablePot::BET_CHIP& bet : info.rPot._list_playerBetChip) {
        const int32 index = bet._byte_seatIdx;
        // A bet may name a seat whose entry was missing or passed over. It is then skipped, though
        // RestorePots has still taken it off the total.
        const SeatPtr seat = stage.IsSeat(index) ? stage.Seat(index) : nullptr;
        if (!seat || !stage.AreAmounts({bet._long_betChip})) continue;
        if (Has(info.tableState, CO_STATE_BET_FIRST | CO_STATE_START_TIME)) {
            // The blind seats can be compared just as they were sent: index is a proven seat by
            // now, so the number given for a blind that nobody has matches none. A posted blind
            // comes last, so a seat in the small or big blind shows that icon.
            if (index == info.sblindSeatIdx)
                stage.ShowBlindIcon(index, CO_BTN_SMALL);
            else if (index == info.bblindSeatIdx)
                stage.ShowBlindIcon(index, CO_BTN_BIG);
            else if (seat->GetSelectFlag(CO_BTN_POST))
                stage.ShowBlindIcon(index, CO_BTN_POST);
        }
        stage.BetStack(index)->DisplayBettingChips(bet._long_betChip, false, ChipCategory::Bet);
        // RestoreStraddle compares this with the straddle, so the bets have to be restored first.
        seat->mBettingValue = bet._long_betChip;
    }
}

// Works from the seats, not from the packet: SeatFrom has already put the checked amount on each.
static void RestoreCareChips(const Stage& stage) {
    for (const SeatPtr& seat : stage.table->mSeatInfoList)
        if (seat->IsBadBeatCareChip())
            stage.BetStack(seat->mRealSeatIndex)
                ->DisplayChips(seat->mBadBeatCareChipValue, {}, true, true, false, true, ChipCategory::Bet);
    stage.ring->UpdateUIBadBeatCare(0);
}

static void RestoreStraddle(const Stage& stage, const SeatData& data) {
    const SeatPtr seat = stage.Seat(data.byte_seatIdx);
    // Comes before the returns below, since the toggle has to be right for seats without a
    // straddle as well.
    stage.view->UpdateDisableStraddleToggle(seat, true);

    // It no longer lies there once the seat has added to it, or the bets have been collected.
    const bool straddles = data.straddle_type == Stage::kStraddle;
    // With a straddle of 400, a bet of 400 or none listed means that it still lies there. Once the
    // seat has called up to 1200, or the flop is out, RestoreBets and RestorePots have shown all
    // there is.
    const bool lies_there =
        seat->mBettingValue <= data.straddle_account && stage.table->GetCommunityCards(0).empty();
    if (!stage.AreAmounts({data.straddle_account}) || data.straddle_account == 0 || !lies_there) return;
    if (!straddles && data.straddle_type != Stage::kNolookAllin) return;
    // Covers a straddle that the list of bets left out: the bet then goes from 0 to the straddle's
    // amount.
    seat->mBettingValue = data.straddle_account;
    stage.ShowStraddleBubble(data.byte_seatIdx, data.straddle_type, data.straddle_account, true);
    stage.BetStack(data.byte_seatIdx)
        ->DisplayChips(data.straddle_account, {}, false, true, false, false,
                       straddles ? ChipCategory::Straddle : ChipCategory::NolookAllin);
}

// --- Tournaments

static void RestoreSpinAndGo(const Stage& stage, const P_Table_Data_INFO& info) {
    TableInfo& table = *stage.table;
    table.mSngOptionNo = info.png_option_no;
    table.mSngMultiple = info.png_multiple;
    table.mSngPrizeValue = info.png_total_prize;
    table.mSngIsStart = info.png_is_start;
    table.mTourBuyinValue = info.png_buyin;
    stage.view->ShowSpinAndGoUI(info.png_is_start, info.png_multiple, info.png_total_prize,
                                !table.IsMyPlayerInTable());
    // Before the start there is only the matching to show, with the players' chips hidden. The
    // return keeps the steps of a running game, below, from closing that popup again.
    if (!info.png_is_start) {
        TableCommonFuction::ToggleHideUserChips(true, stage.gcKey);
        stage.popups->ShowSpinAndGoMatchingPopup(stage.gcKey, info.png_jackpot_multiple,
                                                 info.png_jackpot_spin_level);
        table.mIsEnterDelayCheck = false;
        return;
    }
    // The popup may still be open from the time before the start, if the game began while the
    // connection was gone.
    stage.popups->ClosePopup(ui::PopupType::PickAndGoMatching);
    if (info.png_spin_cnt != 0)
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("sys_notices"), kSpinNoticeTime,
                                                     app::Toast::Icon::Info);
}

static void RestoreTournament(const Stage& stage, const P_Table_Data_INFO& info) {
    TableInfo& table = *stage.table;
    // The number of players is that of the packet's entries, so it also counts any that
    // RestoreSeats passed over.
    if (table.mTourType == tour::_e_tour_type::sng_game && !table.mTourIsStart)
        stage.view->ShowTournamentStandByUI(true, stage.gcKey, int32(info.seatDataList.size()),
                                            table.mMaxPlayer);
    stage.view->UpdateUIClearTournament();
    table.mTourFinalTableIndex = info.f_t_img;
    if (stage.IsSpinAndGo()) RestoreSpinAndGo(stage, info);
}

// The order of the steps matters. Cards, bets and straddles need the seats, the folded hand is
// named from the cards, and the straddle is judged by both the board and the bets.
void NHPLOFXController::CorP_Table_Data_INFO(const Stage& stage, const P_Table_Data_INFO& info) {
    TableInfo& table = *stage.table;
    // The old seats have to be gone before RestoreSeats runs: it passes over any seat that is
    // taken, and would keep the old one in place of the packet's.
    table.Clear();
    stage.view->Reset();
    stage.view->_shield->OnTableSent();
    DropQuestions(stage);
    // Commands still waiting in this queue belong to the table as it was before the packet.
    mTempRitConfirmCmdQue.clear();
    table.mState = info.tableState;
    table.SetDealerButtonIndex(SeatOrNone(stage, info.dealerSeatIdx));
    RestoreBoard(stage, info);
    RestorePots(stage, info.rPot);

    const std::vector<const SeatData*> seated = RestoreSeats(stage, info);
    for (const SeatData* data : seated) RestoreHoleCards(stage, *data);
    stage.NameFoldedHand();
    RestoreTimer(stage, info);
    RestoreBets(stage, info);
    RestoreCareChips(stage);
    for (const SeatData* data : seated) RestoreStraddle(stage, *data);

    stage.view->GetUserTagInfo();
    if (const Ref<MultiTableButton> button = stage.TableButton()) button->RefreshMultiButton();
    RestoreTournament(stage, info);
    if (Window) {
        stage.view->SetStreaming(IsStreaming(), table.mIsShowStremmingHandProtecter);
        Window->RefreshWindowTitle();
    }
    if (stage.IsAllInOrFold()) RestoreBingo(stage, info);
}

}  // namespace table
