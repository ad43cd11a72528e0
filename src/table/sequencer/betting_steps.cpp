// A round of betting: what each seat does, the bets going into the pot, and the next board cards.
#include "table/input/seat_requests.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/stage.h"
#include "table/sequencer/voices.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;
using enum _e_select_flag;

constexpr int32 kAllInSound = 8, kCheckSound = 10, kFoldSound = 11, kFirstAllInSound = 76;
constexpr double kBeforeCollecting = 0.2;
constexpr float kNoticeTime = 3;

// --- Actions

static void EndTurn(const Stage& stage, SeatInfo& seat, PlayerSeat& seat_view) {
    seat_view._timeGauge->Stop();
    seat.SetTime(0, 0, _e_time::none);
    if (const Ref<MultiTableButton> button = stage.TableButton()) button->ShowTimer(false);

    // The server has acted for the player, so no reply takes the buttons away and brings the popups back.
    if (!seat.mIsMySeat || !stage.view->IsMyTurn()) return;
    stage.input->SetControls(InputController::None);
    stage.popups->ResumePopup(0);
}

static void Fold(const Stage& stage, const SeatPtr& seat) {
    stage.PlaySoundIfShown(kFoldSound);
    seat->mIsInPlay = false;
    if (const Ref<MultiTableButton> button = stage.TableButton(); button && seat->mIsMySeat)
        button->ShowCard(false);
    stage.view->UpdateDisableStraddleToggle(seat, false);
}

static void PlayAllInSounds(const Stage& stage) {
    stage.PlaySoundIfShown(kAllInSound);
    if (stage.view->IsShow() && !stage.IsAllInOrFold() &&
        !std::exchange(stage.table->mIsPlayAllinSound, true))
        stage.PlaySoundIfShown(kFirstAllInSound);
}

// The packet has the chips that the seat adds now. The record's bet is taken as what lay there before: the
// stack on screen lags while chips are in flight.
static void PutInChips(const Stage& stage, SeatInfo& seat, const P_Select& action) {
    const _e_select_flag flag = action._int_btnFlags;
    const bool all_in = Has(flag, CO_BTN_ALLIN | CO_BTN_ALLIN_RAISE);
    if (all_in) PlayAllInSounds(stage);
    if (flag == CO_BTN_BET) seat.mBettingValue = 0;
    seat.mBettingValue +=
        Has(flag, CO_BTN_RAISE | CO_BTN_ALLIN_RAISE) ? action._long_raiseChip : action._long_betChip;
    stage.chips->PlayAnimationBettingChip(seat.mDisplaySeatIndex, seat.mBettingValue, flag,
                                          stage.table->mMoneyType, 0, !all_in && stage.view->IsShow(), true,
                                          ChipCategory::Bet);
}

// False for flags that aren't exactly one action.
static bool ShowAction(const Stage& stage, const SeatPtr& seat, const P_Select& action) {
    switch (action._int_btnFlags) {
        case CO_BTN_CHECK:
            stage.PlaySoundIfShown(kCheckSound);
            return true;
        case CO_BTN_FOLD:
            Fold(stage, seat);
            return true;
        case CO_BTN_BET:
        case CO_BTN_CALL:
        case CO_BTN_RAISE:
        case CO_BTN_ALLIN:
        case CO_BTN_ALLIN_RAISE:
            PutInChips(stage, *seat, action);
            return true;
        default:
            return false;
    }
}

Routine NHPLOFXController::CorP_Select_INFO(const Stage& stage, const P_Select_INFO& info) {
    const P_Select& action = info.rSelect;
    // Who left during the hand is folded once it is his turn.
    if (Has(action._int_btnFlags, CO_BTN_FOLD) && stage.IsSeat(info.seatIdx) && !stage.Seat(info.seatIdx))
        co_return;
    const SeatPtr seat = stage.RequireSeat(info.seatIdx);
    if (!seat || !stage.AreAmounts({action._long_betChip, action._long_raiseChip, info.curTotalPot}))
        co_return;
    const Ref<PlayerSeat> seat_view = stage.SeatView(info.seatIdx);
    const _e_select_flag flag = action._int_btnFlags;

    seat_view->SetAction(flag);
    if (stage.view->IsShow() && seat->mUserInfo)
        PlayVoiceSound(flag, seat->mIsMySeat, seat->mUserInfo->_avatarImageName, info.seatIdx);
    const bool folds = Has(flag, CO_BTN_FOLD);
    if (folds) seat->mIsFoldedInGame = true;
    const bool moves_on = folds && seat->mIsMySeat && !IsBehind() &&
                          TableCommonFuction::IsReserveMoveTable(stage.gcKey) &&
                          !TableCommonFuction::IsHeldByHand(*stage.table, *seat);
    // The server's clock had started before his, and ran out while another answer was on its way.
    const bool too_late =
        folds && seat->mIsMySeat && stage.input->IsTurnAnswered() && !stage.input->HasFolded();
    if (too_late)
        stage.popups->ShowTableNoticePopup(stage.gcKey, engine::Terms::Text("table_answer_late"), kNoticeTime,
                                           E_NOTICE_TYPE::Notice_Normal);
    EndTurn(stage, *seat, *seat_view);

    seat->mSelectFlag = flag;
    stage.SetStack(info.seatIdx, info.userChip);
    seat_view->_playerStatusPanel->DisplayActionText(flag, true, 0, 0);
    stage.SetTotalPot(info.curTotalPot + stage.table->mTotalDeadBlindValue);
    if (ShowAction(stage, seat, action)) co_await engine::EndOfFrame();
    if (moves_on) TableCommonFuction::StandUpToMove(stage.gcKey, *seat);
}

// --- The end of a round

static void CorrectBet(const Stage& stage, const P_TablePot::BET_CHIP& bet) {
    const Ref<Chips> stack = stage.BetStack(bet._byte_seatIdx);
    if (!stack || !stage.AreAmounts({bet._long_betChip})) return;
    if (bet._long_betChip != 0)
        stack->DisplayChips(bet._long_betChip, {}, true, true, true, false, ChipCategory::Bet);
    if (const SeatPtr seat = stage.Seat(bet._byte_seatIdx)) seat->mBettingValue = bet._long_betChip;
}

Routine NHPLOFXController::CorP_ChipTable_INFO(const Stage& stage, const P_ChipTable_INFO& info) {
    const P_TablePot& pot = info._rPot;
    if (stage.AreAmounts(pot._list_curPot)) stage.table->mSidePotValueList = pot._list_curPot;
    if (stage.AreAmounts({pot._long_totalPot})) stage.SetTotalPot(pot._long_totalPot);
    for (const P_TablePot::BET_CHIP& bet : pot._list_playerBetChip) CorrectBet(stage, bet);
    for (const P_ChipTable_INFO::ReturnData& returned : info.returnDataList)
        stage.SetStack(returned.returnSeatIdx, returned.returnSeatUserChip);
    if (pot._list_playerBetChip.empty()) {
        // Antes alone may have put players all-in. Then the pot splits without a bet.
        for (size_t i = 0; pot._list_curPot.size() > 1 && i < pot._list_curPot.size(); ++i)
            stage.ShowPot(int32(i), pot._list_curPot[i]);
        co_return;
    }

    co_await Hold(kBeforeCollecting);
    stage.ring->HideBlindIcon(CO_BTN_SMALL);
    stage.ring->HideBlindIcon(CO_BTN_BIG);
    // The bets are drawn anew from the record when the player sits down or stands up.
    stage.table->ResetBettingInfo();
    co_await Hold(stage.chips->MoveAllBettingChips2Pot());
}

// --- The board

// Answers the seconds that it takes. Only a whole flop, a turn or a river is dealt.
static float Deal(CardDealingController& dealer, const std::vector<P_BCard_INFO::ADD_BCARD>& cards) {
    const auto number = [&](size_t i) { return CardDefine::GetCardNumber(cards[i]._ushort_cardVal); };
    const auto suit = [&](size_t i) { return CardDefine::GetCardSuit(cards[i]._ushort_cardVal); };
    constexpr auto kBoard = app::RunItTwiceBoard::First;
    if (cards.size() == 3)
        return dealer.FlopCardDealing(number(0), suit(0), number(1), suit(1), number(2), suit(2), kBoard,
                                      false);
    if (cards.size() != 1) return 0;
    switch (cards[0]._byte_posNum) {
        case TableInfo::Turn:
            return dealer.TurnCardDealing(number(0), suit(0), kBoard, false, false);
        case TableInfo::River:
            return dealer.RiverCardDealing(number(0), suit(0), kBoard, false, false, false);
        default:
            return 0;
    }
}

Routine NHPLOFXController::CorP_BCard_INFO(const Stage& stage, const P_BCard_INFO& info) {
    std::vector<P_BCard_INFO::ADD_BCARD> cards;
    for (const P_BCard_INFO::ADD_BCARD& card : info._list_bCardList)
        if (stage.AddToAllBoards(card._byte_posNum, card._ushort_cardVal)) cards.push_back(card);
    const float dealing_time = Deal(*stage.dealer, cards);
    stage.popups->ClosePopup(ui::PopupType::WaitForProgress);
    co_await Hold(dealing_time);
    stage.NameFoldedHand();
}

}  // namespace table
