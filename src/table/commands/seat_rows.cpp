// Seats: sitting down, sitting out and standing up, and registering for a sit-and-go at its table.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "table/commands/table_rows.h"
#include "table/model/card_define.h"
#include "table/model/pc_tables.h"
#include "table/model/table_window.h"
#include "table/modes/tournament_stand_by_ui.h"
#include "tournament/model/tournament_manager.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using enum _e_seat_state_t;
using tournament::TournamentManager;
using Code = _e_gcs_err_t;

// --- The answer to the player's own request

void SetSitout(const Stage& stage, bool isOut) {
    stage.input->SetSitout(isOut);
    // Cleared for either value of isOut; the state itself goes only to the input.
    stage.table->mPcIsSitout = false;
}

void DisableSeatButtons(const Stage& stage, bool isDisable) {
    stage.view->DisableEmojiButton(isDisable);
    stage.view->DisableHandHistoryButton(isDisable);
}

// The seat stays until the push that tells everybody has had its turn.
void StandUp(const Stage& stage, const SeatInfo& seat) {
    stage.input->ShowComebackButton(false);
    DisableSeatButtons(stage, true);
    // A move to another table that was reserved earlier is requested now that the player has given
    // up his seat. MoveWithoutSeat does the same when there was no seat to give up.
    if (seat.mIsMySeat && IsReserveMoveTable(stage.gcKey)) RequestTableMove(*stage.table);
}

// The reply carries two things: the seat's state as it now stands, and the flags that were added
// or removed. The state is taken over first, then the change is applied to it and its side effects
// follow.
void ChangeState(const Stage& stage, SeatInfo& seat, const P_Seat_RES& reply) {
    const _e_seat_state_t change = reply._uint_actSeatState;
    seat.mState = reply._uint_curSeatState;
    if (reply._byte_isAddAction) {
        seat.AddState(change);
        // Other additions need nothing more. SitDown relies on this: its SD_SITDOWN ends here and
        // the rest of the work is its own.
        if (!Has(change, SD_SITOUT)) return;
        SetSitout(stage, true);
        RemovePlayerPref_ReserveMoveTable(stage.gcKey);  // the last choice counts
        if (IsRingGame(stage.gcKey)) session::SendTo(stage.gcKey, P_Straddle_Reserv_REQ());  // cancels it
        return;
    }
    seat.RemoveState(change);
    // Sitting out is tested first, so a removal that names both flags counts as coming back to
    // play and not as standing up.
    if (Has(change, SD_SITOUT))
        SetSitout(stage, false);
    else if (Has(change, SD_SITDOWN))
        StandUp(stage, seat);
    stage.popups->ClosePopup(ui::PopupType::Community);
}

void SitDown(const Stage& stage, const P_Seat_RES& reply) {
    // The seat is built anew from the player's account. Its display index starts out equal to the
    // real one.
    const auto seat = std::make_shared<SeatInfo>(SeatInfo{.mUserInfo = UserInfo::OfAccount(),
                                                          .mGCKey = stage.gcKey,
                                                          .mRealSeatIndex = reply._seatIdx,
                                                          .mDisplaySeatIndex = reply._seatIdx,
                                                          .mIsMySeat = true});
    // This reply overtakes the sequencer, which may not have shown yet that the seat's last player has left.
    if (const SeatPtr before = stage.Seat(reply._seatIdx)) stage.view->RemoveSeat(before->mDisplaySeatIndex);
    DisableSeatButtons(stage, false);
    // The state is set before AddSeat, so the view receives a seat that is already in its new
    // state.
    ChangeState(stage, *seat, reply);
    stage.table->mPcIsSitout = stage.table->mHasGivenSeatBack = false;
    stage.view->AddSeat(seat);
    stage.chips->ArrangeBettingChips(stage.table);

    // Looked up only after AddSeat, since before that the player's new seat isn't in the view.
    const auto drawn = stage.MySeatView();
    if (drawn && IsStreaming() && drawn->mIsStreamingHandOn) drawn->ShowStremmingHandProtecter(true, false);
}

void RedrawMySeat(const Stage& stage, const P_Seat_RES& reply) {
    const auto drawn = stage.MySeatView();
    const bool removed = !reply._byte_isAddAction;
    // After standing up there is nothing to redraw, because the seat stays as it is until the push
    // removes it.
    if (!drawn || (removed && Has(reply._uint_actSeatState, SD_SITDOWN))) return;
    drawn->Refresh();
    // Only a return from sitting out takes the other branch, where the hole cards lose their grey
    // unless the player has folded this hand. Any other change updates the seat's cards.
    if (!removed || !Has(reply._uint_actSeatState, SD_SITOUT))
        stage.ring->UpdateUIPlayerSeatCard();
    else if (!stage.table->GetMySeatInfo()->mIsFoldedInGame)
        drawn->_playerHoleCards->SetFoldGrayColor(false);
}

// Applies the server's answer to the player's request. Only an added SD_SITDOWN makes a new seat;
// sitting out, coming back and standing up change the one that is there. For example, a removed
// SD_SITOUT goes through ChangeState to SetSitout(false), and RedrawMySeat then brightens the
// cards.
void ChangeMySeat(const Stage& stage, const P_Seat_RES& reply) {
    if (!stage.IsSeat(reply._seatIdx)) return;
    stage.view->HideReserveStraddleHUD(-1, true);
    if (reply._byte_isAddAction && Has(reply._uint_actSeatState, SD_SITDOWN))
        SitDown(stage, reply);
    else if (const SeatPtr seat = stage.RequireSeat(reply._seatIdx))
        ChangeState(stage, *seat, reply);
    RedrawMySeat(stage, reply);
    stage.view->UpdateAllDisableStraddleToggle(true);
}

// A template because the player's own reply and the push about any seat both end with it. The
// packet itself isn't read.
template <class P>
void RefreshSurroundings(const Stage& stage, const P&) {
    if (const auto button = stage.TableButton()) button->RefreshMultiButton();
    RefreshMenus(stage);
}

void TellNoMoney(const Stage& stage, const P_Seat_RES&) { ShowNoMoneyBox(*stage.table); }

// The seat was gone before he could stand up from it.
void MoveWithoutSeat(const Stage& stage, const P_Seat_RES&) {
    // Works only because StopWaitingForSeat, which sees the reply first, keeps the reservation for
    // not_sitdown.
    if (IsReserveMoveTable(stage.gcKey)) RequestTableMove(*stage.table);
}

// Two players at one place, or behind one address, may not share a table.
template <class P>
commands::RowOf<P> ForSeatRequest() {
    // The common start of the rows for taking a seat and for registering. Each caller adds its own
    // codes and steps to the row that is returned.
    return For<P>()
        .On(Code::same_gps_existence,
            [](const P&, int64 gcKey) { ShowNotice(gcKey, "clubgame_ingame_gps", 3); })
        .On(Code::same_ip_existence,
            [](const P&, int64 gcKey) { ShowNotice(gcKey, "clubgame_ingame_ip", 3); });
}

// After a success the demand for the buy-in follows. Who isn't let go to another table may ask again.
void StopWaitingForSeat(const P_Seat_RES& reply, int64 gcKey) {
    if (Succeeded(reply._enum_errCd)) return;
    // On already_sitdown the wait goes on, because the earlier request has succeeded and its
    // buy-in is still to come.
    if (reply._enum_errCd != Code::already_sitdown) AwaitSeat(gcKey, false);
    // For not_sitdown no seat is looked up, so the reserved move survives and MoveWithoutSeat can
    // still carry it out.
    const SeatPtr seat = reply._enum_errCd == Code::not_sitdown ? nullptr : GetMyPlayerSeatInfo(gcKey);
    // The exchange reads and clears the flag in one step. The reservation is dropped only if the
    // refused request was to stand up.
    if (seat && std::exchange(seat->mIsStandingUp, false)) RemovePlayerPref_ReserveMoveTable(gcKey);
}

// --- Any seat's change

void StreamHeldCards(const P_Table_Data_INFO::SEAT_DATA& seat, int64 gcKey) {
    // Goes on if at least one card shows a face; a hand of nothing but covered cards is of no use
    // to the stream.
    if (!std::ranges::any_of(seat.rPCard._list_cardVal, CardDefine::IsFaceValue)) return;
    // Recorded even while streaming is off; only the signal below depends on it.
    AddStreamedCards(gcKey, seat.rPCard._list_cardVal);
    if (!IsStreaming()) return;
    // The signal takes a hole card packet, so the one seat's cards are wrapped in a list of one
    // entry.
    P_PCard_INFO cards;
    cards._list_seatPCard.push_back({seat.byte_seatIdx, seat.rPCard});
    app::SignalManager::Instance()->EmitStreamingHandInfo(gcKey, cards);
}

void NoteTableInLobby(const P_Table_Data_INFO& info, int64 gcKey) {
    if (PcLobby) PcLobby->AddTableInfo(gcKey, info.png_option_no);
    // After a rejoin, only this says that the player has a seat, and cards.
    for (const P_Table_Data_INFO::SEAT_DATA& seat : info.seatDataList) {
        if (!PcLobby || seat.userData.userNo != app::AccountManager::Instance()->userNumber) continue;
        PcLobby->SetTableState(gcKey, SD_SITDOWN, true);
        // The state can hold several flags at once, so sitting out is tested as a bit. Sitting
        // down needs no test, as the player was found in a seat.
        if (uint32(seat.uint_seatState) & uint32(SD_SITOUT)) PcLobby->SetTableState(gcKey, SD_SITOUT, true);
        StreamHeldCards(seat, gcKey);
    }
}

// Passes the player's own changes on to the lobby and the stream; other players' pushes end at the
// first line.
void NoteSeatInLobby(const P_Seat_INFO& info, int64 gcKey) {
    if (info._userData.userNo != app::AccountManager::Instance()->userNumber) return;
    const bool added = info._byte_isAddAction;
    if (PcLobby) PcLobby->SetTableState(gcKey, info._uint_actSeatState, added);
    // The change is compared as a whole here, not bit by bit, so one that names several flags
    // emits no streaming state.
    if (info._uint_actSeatState == SD_SITOUT) EmitStreamingState(gcKey, LiveHandState::Sitout, added);
    // Sitting down means waiting for a hand, standing up means only watching.
    if (info._uint_actSeatState == SD_SITDOWN)
        EmitStreamingState(gcKey, added ? LiveHandState::Wait : LiveHandState::View, added);
}

void CountWaitingPlayers(const Stage& stage, const P_Seat_INFO&) {
    // The number comes from the table, not from the packet. The counter exists only while the
    // stand-by UI does.
    if (const auto counter = stage.view->_mttStandByUI) counter->UpdateUI(stage.table->GetPlayerCount());
}

// --- Sit-and-go

void OfferRegistration(const Stage& stage, const P_Registration_CMD& info) {
    // The packet can hide the button as well as show it. The tournament's values below are stored
    // either way.
    stage.view->ShowSNGRegisterButton(info.show_btn);
    stage.table->mTourBuyinValue = info.buyin;
    stage.table->mTourFeeValue = info.fee;
    stage.table->mTourIsDoubleBuyin = info.d_buyin_yn;
    stage.table->mTourStartChipValue = info.start_chip;
}

// After a success his seat follows.
void StopWaitingForEntry(const P_Registration_RES& reply, int64 gcKey) {
    // Only a refusal ends the wait here. After a success, EndRegistration ends it when the
    // player's seat is pushed.
    if (!Succeeded(reply.errCd)) AwaitSeat(gcKey, false);
}

// At a ring table, the buy-in follows.
void EndRegistration(const Stage& stage, const P_Seat_INFO& info) {
    const bool mine = info._userData.userNo == app::AccountManager::Instance()->userNumber;
    // All three must hold: the push is about this player, it adds a state, and the table belongs
    // to a tournament.
    if (!mine || !info._byte_isAddAction || !stage.table->IsTounament()) return;
    AwaitSeat(stage.gcKey, false);
    stage.view->ShowSNGRegisterButton(false);
}

void AddRegistration(const P_Registration_RES& reply) {
    TournamentManager::Instance()->AddRegistList(reply.tour_no, reply.table_no, int(reply.errCd) == 1, 0, 0);
}

void NoteRegistrationInLobby(const P_Registration_RES& reply) {
    // The popup is updated after a refusal as well, but only no_error itself adds the
    // registration.
    UpdateTournamentInfoPopup(false);
    if (reply.errCd == Code::no_error) AddRegistration(reply);
}

// The balance on the lobby's link may have overtaken this reply: taking the change off here would count it
// twice.
void PayRegistration(const P_Registration_RES& reply) {
    // Only a fee paid in gold changes this balance, so other currencies ask for nothing.
    if (reply.currency == _e_currency::gold) session::Send(P_Get_Balance_REQ());
}

void NoteCancellationInLobby(const P_Registration_Cancel_RES& reply) {
    // A refused cancellation leaves the registration in the list.
    if (!Failed(reply.errCd, "Cmd_P_Registration_Cancel_RES"))
        TournamentManager::Instance()->RemoveRegistList(reply.tour_no);
}

// Serves a granted cancellation as well as a player who confirms leaving after the start. With a
// table window, the window sends the request to close; without one, it goes straight to the
// table's session.
void LeaveTournament(const P_Registration_Cancel_RES& reply, int64 gcKey) {
    TournamentManager::Instance()->RemoveRegistList(reply.tour_no);
    Window ? Window->Send_P_Close_REQ_PC(gcKey, false) : session::SendTo(gcKey, P_Close_REQ());
}

void AskToLeaveStartedTournament(const P_Registration_Cancel_RES& reply, int64 gcKey) {
    // The reply is copied into the callback, since the answer comes after this function has
    // returned. On a no, registration and table stay as they are.
    commands::Ask(app::Say("table_leave_sng_start"), [reply, gcKey](bool yes) {
        if (yes) LeaveTournament(reply, gcKey);
    });
}

// A code listed without a handler is expected and needs no message here. The steps in First see
// refusals too, which is how the wait for a seat ends before a code's own handler runs.
const Rows seat_rows{
    Queued(&NHPLOFXController::Push_P_Table_Data_INFO).InLobby(NoteTableInLobby),
    ForSeatRequest<P_Seat_RES>()
        .Direct()
        .First(StopWaitingForSeat)
        .On(Code::only_view_site, [] { commands::TellTerm("ingame_sit_error"); })
        .On(Code::already_sitdown)  // on a slow network he has pressed twice
        .On(Code::not_sitdown, AtTable(MoveWithoutSeat))
        .On(Code::buyin_balance_lack, AtTable(TellNoMoney))
        .On(Code::loss_limite)  // a packet of its own explains it
        .Does(AtTable(ChangeMySeat))
        .Does(AtTable(RefreshSurroundings<P_Seat_RES>)),
    Queued(&NHPLOFXController::Push_P_Seat_INFO)
        .InLobby(NoteSeatInLobby)
        .Does(AtTable(RefreshSurroundings<P_Seat_INFO>))
        .Does(AtTable(CountWaitingPlayers))
        .Does(AtTable(EndRegistration)),

    For<P_Registration_CMD>().Does(AtTable(OfferRegistration)),
    ForSeatRequest<P_Registration_RES>()
        .First(StopWaitingForEntry)
        .InLobby(NoteRegistrationInLobby)
        .On(Code::no_error_value_1)
        .On(Code::buyin_duplicate_cid, [] { commands::TellTerm("krv_ci_block_sng"); })
        .On(Code::db_insufficient_currency, AtTable(TellRefusal<P_Registration_RES>))
        .On(Code::sng_reg_fail_start, [] { commands::TellTerm("krv_sitngo_entry_errory"); })
        .Does(AddRegistration)
        .Does(PayRegistration),
    For<P_Registration_Cancel_RES>()
        .InLobby(NoteCancellationInLobby)
        .On(Code::sng_reg_cancel_fail_start, AskToLeaveStartedTournament)
        .Does(LeaveTournament),
};

}  // namespace
}  // namespace table
