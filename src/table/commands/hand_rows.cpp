// The packets of a hand that do more than go to the sequencer.
#include "app/account/account_manager.h"
#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "engine/content/terms.h"
#include "net/packets/game/features.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/commands/table_rows.h"
#include "table/input/resume_shield.h"
#include "table/offers/run_it_multi_time_popup.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/toasts.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using enum _e_select_flag;
using app::GameSettingManager;
using app::ProcessRole;
using Code = _e_gcs_err_t;
using Sequencer = NHPLOFXController;

constexpr int kShowCardSound = 4;
constexpr float kPopupsReturnAfter = 1;  // seconds from the player's action, for the table's own popups

// --- Before the deal

// The player isn't asked: blinds are posted by themselves.
void PostBlind(const P_Blind_CMD& info, int64 gcKey) {
    // The table is looked up by its key here, as this handler isn't wrapped in AtTable and may run
    // without one.
    const TablePtr table = GetTableInfo(gcKey);
    // The last hand may still ask after the player has left.
    if (!table && GetHoldemGameTable(gcKey)) ReportMissing("Cmd_P_Blind_CMD", "TableInfo");
    if (!table) return;
    // After the program's return this is an old one, still unread: the server asks again with the whole
    // table.
    if (const auto view = GetHoldemGameTable(gcKey); view && view->_shield->IsUp()) return;
    P_Blind_REQ request;
    request._byte_betActionTy = _e_bet_action::ReserveBtn;
    request._uint_tableState = table->mState;
    request._rBlind = info._rBlind;
    // The other fields of the blind go back as they came. If none of the three flags below is
    // asked for, the request is sent with no flag at all.
    request._rBlind->_uint_btnFlags = {};
    // With both CO_BTN_BIG and CO_BTN_POST asked for, the loop first stores the big blind and then
    // overwrites it, so only CO_BTN_POST is sent.
    for (const _e_select_flag blind :
         {CO_BTN_BIG, CO_BTN_SMALL, CO_BTN_POST})  // the last that is asked for counts
        if (Has(info._rBlind._uint_btnFlags, blind)) request._rBlind->_uint_btnFlags = blind;
    session::SendTo(gcKey, request);
}

// Without a seat of the player's own, both values come out false and the button is hidden. With
// one, the state is also kept on the seat, where TakeChoiceBack finds it after a refusal.
void OfferWaitForBB(const Stage& stage, const P_Wait_for_BB_INFO& info) {
    const SeatPtr seat = stage.table->GetMySeatInfo();
    if (seat) {
        seat->mIsShowWaitForBBButton = info.isShow;
        seat->mWaitsForBB = info.isCheck;
    }
    stage.input->ShowWaitForBBButton(seat && info.isShow, seat && info.isCheck);
}

void ReserveStraddle(const Stage& stage, const P_Straddle_Reserv_INFO& info) {
    // The seat's record and its drawn view are looked up separately, so either can be absent
    // without stopping the other's update.
    if (const SeatPtr seat = stage.Seat(info.SeatIdx)) {
        seat->mIsStraddleOn = info.is_Accep;
        if (seat->mIsMySeat) stage.view->UpdateStraddleToggleUI();
    }
    if (const auto drawn = stage.SeatView(info.SeatIdx)) drawn->ShowReserveStraddleHUD(info.is_Accep, false);
}

// Applies one option the server has told, whether it came in the list or as a reply. WaitForBB is
// the only one stored on the seat here; the others go just to the toggles. The menus are refreshed
// last, after both are up to date.
void Choose(const Stage& stage, P_Change_User_Option_REQ::ChangeType_t option, bool on) {
    const SeatPtr seat = stage.table->GetMySeatInfo();
    if (seat && option == P_Change_User_Option_REQ::ChangeType_t::WaitForBB) seat->mWaitsForBB = on;
    stage.input->SetToggle(option, on);
    RefreshMenus(stage);
}

void SetToggles(const Stage& stage, const P_Change_User_Option_Data_INFO& info) {
    for (const auto& option : info.data_list) Choose(stage, option.changeTy, option.flag);
}

void SetToggle(const Stage& stage, const P_Change_User_Option_RES& reply) {
    Choose(stage, reply._changeTy, reply._flag);
    // The other options are finished once Choose has run; only sitting out next hand has messages
    // of its own.
    if (reply._changeTy != P_Change_User_Option_REQ::ChangeType_t::SitoutNextHand) return;
    // Switching the option off withdraws the toast, whether or not the player is in a hand.
    if (!reply._flag) return ui::TakeToastBack.Raise(engine::Terms::Text("sitout_next_hand"));
    const SeatPtr seat = stage.table->GetMySeatInfo();
    // With no hand in play, or when already sitting out, there is no later moment to announce, and
    // a reserved table move is left alone.
    if (!seat || !seat->mIsInPlay || seat->IsSitout()) return;
    RemovePlayerPref_ReserveMoveTable(stage.gcKey);  // the last choice counts
    TellAfterHand("sitout_next_hand");
}

// The button shows what was pressed, and not what holds.
void TakeChoiceBack(const Stage& stage, const P_Change_User_Option_RES&) {
    using enum P_Change_User_Option_REQ::ChangeType_t;
    // The seat's mWaitsForBB changes only on word from the server, never on the press itself, so
    // it still holds the value to go back to.
    if (const SeatPtr seat = stage.table->GetMySeatInfo())
        stage.input->SetToggle(WaitForBB, seat->mWaitsForBB);
}

// --- Hole cards

void CountHand() {
    // The exchange returns the old count and leaves 1 behind. In a run that starts at 0, the first
    // hand sends both events and the later ones only the second.
    if (std::exchange(app::ThisRun::count_RingGameRound, 1) == 0)
        orvane::TrackingManager::Tracking_Game_Hand();
    orvane::TrackingManager::Tracking_Ringgame_play3();
}

// The only cards whose faces the server sends are the player's.
void StreamHoleCards(const P_PCard_INFO& info, int64 gcKey) {
    // One face value among a seat's cards is enough to pick that seat; its whole list is then
    // passed on. When no seat has one, as when the player has no cards, nothing is added.
    const auto mine = std::ranges::find_if(info._list_seatPCard, [](const auto& seat) {
        return std::ranges::any_of(seat._rPCards._list_cardVal, CardDefine::IsFaceValue);
    });
    if (mine != info._list_seatPCard.end()) AddStreamedCards(gcKey, mine->_rPCards._list_cardVal);
    // The cards above are added whether or not a stream is on; this signal goes out only during
    // one.
    if (IsStreaming()) app::SignalManager::Instance()->EmitStreamingHandInfo(gcKey, info);
}

// --- The player's turn

void StreamTimer(const P_Time_INFO& info, int64 gcKey) {
    // Timers of the other players are left out by comparing the user number.
    if (IsStreaming() && info._rTD.user_no == app::AccountManager::Instance()->userNumber)
        app::SignalManager::Instance()->EmitStreamingTimeInfo(gcKey, info);
}

// Serves the replies to an action and to a timeout alike. A refused one says nothing, since the
// action hasn't ended.
template <class P>
void StreamActionEnd(const P& reply, int64 gcKey) {
    if (reply._errCd == Code::no_error) EmitStreamingState(gcKey, LiveHandState::ActionEnd);
}

// Without a seat of the player's own the answer is false.
bool SitsOut(const P_Select_Reserve_INFO&, int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    return seat && seat->IsSitout();
}

// Takes the controls away and marks the action as done. Popups come back after the delay only for
// a player who sits at the table; for an onlooker they aren't resumed here.
void EndTurn(const Stage& stage) {
    stage.input->SetControls(InputController::None);
    stage.input->mIsActionComplete = true;
    if (stage.table->IsMyPlayerInTable()) stage.popups->ResumePopup(kPopupsReturnAfter);
}

void OnActionAnswered(const Stage& stage, const P_Select_RES& reply) {
    const Code code = reply._errCd;
    // The table was sent anew since the request, and the turn on screen has had none.
    const SelectPtr& turn = stage.input->_actionControls->GetInfo();
    // A refusal is dropped when a turn is on screen that the player hasn't answered yet: it
    // belongs to an earlier request, and going on would take the buttons of the new turn away. A
    // success is never dropped here.
    if (!Succeeded(code) && turn && !stage.input->IsAnswered(turn) && stage.view->IsAction()) return;
    // The turn ends only if ShowError returns false. On that path a code other than no_error also
    // raises the QA popup, while a plain success goes straight to EndTurn.
    if (!app::ShowError(code, "Cmd_P_Select_RES")) {
        if (code != Code::no_error)
            ShowQaExceptionPopup(fmt::format("[Cmd_P_Select_RES] ErrorCode({})", ToText(code)));
        EndTurn(stage);
    }
    // Comes after EndTurn, which may just have cleared the controls. The player is alerted only
    // when OnSelectRefused returns true.
    if (!Succeeded(code) && stage.input->OnSelectRefused()) stage.AlertPlayer();
}

// --- The end of the hand

// Win rates are worked out from the record, before the step that turns these cards has played.
void StoreShownCards(const Stage& stage, const P_PCard_Show_INFO& info) {
    const SeatPtr seat = stage.Seat(info.seatIdx);
    // A seat without cards in the record is left as it is, and the list is stored only when all of
    // it passes AreCards.
    if (seat && seat->GetCardCount() > 0 && stage.AreCards(info.pcard._list_cardVal))
        stage.SetHoleCards(*seat, info.pcard._list_cardVal);
}

void AnnounceResult(const Stage& stage, const P_Result_INFO&) {
    stage.popups->ClosePopup(ui::PopupType::NoticeMessage);
    stage.popups->ClosePopup(ui::PopupType::TimeChip);
    app::DelegateManager::Instance()->Emit(app::eDelegateEnum::UpdateEndGame);
}

void OfferToShowCards(const Stage& stage, const P_Show_PCard_Open_CMD& info) {
    // At a showdown the offer goes to the sequencer, to take its turn among the steps of the hand.
    // Otherwise it is shown at once.
    if (stage.table->mIsShowdown) {
        stage.view->_fxController->Push_P_Show_PCard_Open_CMD(stage.Share(info), stage.gcKey);
    } else {
        // Built here and not received: a turn with just the two buttons, show or don't show, so
        // that the usual action controls can display it.
        const auto offer = std::make_shared<P_Select_CMD>();
        offer->_rSelect._int_btnFlags = CO_BTN_SHOWCARDS | CO_BTN_YOUWONDONTSHOW;
        stage.input->SetControls(InputController::None);
        stage.input->_actionControls->Set(stage.gcKey, offer);
    }
    // Holds for both branches, so the betting controls are hidden even while the offer still waits
    // in the sequencer.
    if (ProcessRole::isMultiClient) stage.input->_bettingControls->Show(false);
}

void OfferRabbitCards(const Stage& stage, const P_Show_Rabbit_Card_INFO& info) {
    // With the setting off or a card that fails the check, neither the button nor the cards
    // appear.
    if (!GameSettingManager::Instance()->IsRabbitHunting() || !stage.AreCards(info.cardList)) return;
    stage.input->ShowRabbitHuntingButton(true);
    stage.dealer->ShowRabbitCommunityCard(info.cardList);
}

// Removes what the table can't show from the results, in place: users, winners and win rates with
// an impossible seat, and users and winners with an impossible amount. One bad amount of a user's
// two is enough to drop that user.
void DropImpossible(const Stage& stage, P_RIT_Result_INFO& info) {
    std::erase_if(info.userDataList, [&](const auto& user) {
        return !stage.IsSeat(user.seatIdx) || !stage.AreAmounts({user.rit_start_userChip, user.userChip});
    });
    for (auto& run : info.handDataList) {
        // The run itself stays, with its pot set to 0, so the later runs keep their places in
        // handDataList.
        if (!stage.AreAmounts({run.mainPotChip})) run.mainPotChip = 0;
        std::erase_if(run.resultList, [&](const auto& winner) {
            return !stage.IsSeat(winner.seatIdx) || !stage.AreAmounts({winner.returnHiChip});
        });
        for (auto& street : run.winProbList)
            std::erase_if(street.userWinProbList,
                          [&](const auto& user) { return !stage.IsSeat(user.seatIdx); });
    }
}

void PlayRuns(const Stage& stage, const P_RIT_Result_INFO& info) {
    // The packet is const, so the cleaning works on a copy. The table keeps that same copy and the
    // view plays from it.
    const auto possible = std::make_shared<P_RIT_Result_INFO>(info);
    DropImpossible(stage, *possible);
    stage.table->mRitResultInfo = possible;
    stage.view->ProcessRit(stage.table->mRitResultInfo);
}

void AddDecisionTime(const P_RIT_Buy_Add_Time_RES& reply, int64 gcKey) {
    // Asked for before the popup is looked up, so the balance is brought up to date even if the
    // popup has been closed.
    session::SendQuietly(P_Get_Balance_REQ());  // the lobby's link may have told it already
    const auto popups = GetTablePopupController(gcKey);
    // Either the table's popup controller or the popup may be gone by the time the reply comes;
    // then the counts are not shown.
    if (const auto popup =
            popups ? popups->GetPopup<RunItMultiTimePopup>(ui::PopupType::RunItMultiTime) : nullptr)
        popup->AddTimeCount(reply.addTimeCount, reply.remainTimeCount);
}

// Time gauges and controls go first, so the player has no turn left to act on when the toast
// appears.
void OnOpponentLeft(const Stage& stage, const P_Exit_Penalty_INFO&) {
    stage.view->StopAllTimeGauge();
    stage.input->SetControls(InputController::None);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("table_leave_win"), 2.5,
                                                 app::Toast::Icon::Info);
}

// Ties each packet to its handlers. Those that take a Stage are wrapped in AtTable; those that
// take the key, such as PostBlind and AddDecisionTime, look up what they need and must cope with
// its absence. Queued rows also name the sequencer's method for the packet. The reply to an action
// ignores errors because OnActionAnswered sorts out the refusals itself.
const Rows hand_rows{
    For<P_Blind_CMD>().Does(PostBlind),
    For<P_Wait_for_BB_INFO>().Does(AtTable(OfferWaitForBB)),
    For<P_Straddle_Reserv_INFO>().Does(AtTable(ReserveStraddle)),
    For<P_Change_User_Option_Data_INFO>().Does(AtTable(SetToggles)),
    For<P_Change_User_Option_RES>().OnError(AtTable(TakeChoiceBack)).Does(AtTable(SetToggle)),
    Queued(&Sequencer::Push_P_PCard_INFO).InLobby(StreamHoleCards).Does(CountHand),

    Queued(&Sequencer::Push_P_Time_INFO).InLobby(StreamTimer),
    Queued(&Sequencer::Push_P_Select_Reserve_INFO).First(SitsOut),
    For<P_Select_RES>()
        .InLobby(StreamActionEnd<P_Select_RES>)
        .On(Code::not_your_turn)
        .IgnoresErrors()
        .Does(AtTable(OnActionAnswered)),
    For<P_Timeout_RES>().InLobby(StreamActionEnd<P_Timeout_RES>).IgnoresErrors(),

    Queued(&Sequencer::Push_P_PCard_Show_INFO).Does(AtTable(StoreShownCards)),
    Queued(&Sequencer::Push_P_Result_INFO).Does(AtTable(AnnounceResult)),
    For<P_Show_PCard_Open_CMD>().Does(AtTable(OfferToShowCards)),
    For<P_Show_PCard_Open_RES>().On(Code::invalid_table_state).Does([] {
        app::SoundManager::Instance()->PlaySound(kShowCardSound);
    }),
    For<P_Show_Rabbit_Card_INFO>().Does(AtTable(OfferRabbitCards)),
    For<P_RIT_Result_INFO>().Does(AtTable(PlayRuns)),
    For<P_RIT_Buy_Add_Time_RES>()
        .First([](const P_RIT_Buy_Add_Time_RES&, int64 gcKey) {
            // Ends the pending time chip wish of this one table, as the key is part of it.
            session::NetworkManager::Instance()->under_way.End(session::Wish::TimeChip(gcKey));
        })
        .Does(AddDecisionTime),
    For<P_Exit_Penalty_INFO>().Does(AtTable(OnOpponentLeft)),
};

}  // namespace
}  // namespace table
