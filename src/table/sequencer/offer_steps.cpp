// What is offered to players who are all-in: running the board several times, and bad-beat care. The steps
// open popups and go on; the popups count down and send the answers.
#include "engine/content/terms.h"
#include "net/packets/game/features.h"
#include "net/packets/game/run_it_twice.h"
#include "table/offers/wait_for_progress_popup.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/stage.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;
namespace PopupType = ui::PopupType;
using Progress = WaitForProgressPopup::EProgressType;
using Group = WaitForProgressPopup::EType;

constexpr float kBubbleTime = 2, kCareMarkDelay = 0.9f;
// Both questions, whether to propose and whether to accept, use the same popup; this value tells
// ShowRunItMultiPopup which of the two to put.
constexpr int32 kProposePanel = 0, kConfirmPanel = 1;

// --- The list of those for whom the hand waits

static Ref<WaitForProgressPopup> WaitingList(const Stage& stage) {
    // May come back null, so both users of the list test it before touching it.
    return stage.popups->GetPopup<WaitForProgressPopup>(PopupType::WaitForProgress);
}

// Takes out a whole group, not one seat's entry. Without a list there is nothing to do, so callers
// needn't check first.
static void StopWaitingFor(const Stage& stage, Group group) {
    if (const Ref<WaitForProgressPopup> list = WaitingList(stage)) list->DelInfo(group);
}

// The times stay 0 when an answer is reported. Only a question that is still open passes its
// clock.
static void ShowProgress(const Stage& stage, int32 seat, Progress progress, _e_rit runs = _e_rit::none,
                         uint16 remain_time = 0, uint16 total_time = 0) {
    stage.popups->ShowWaitForProgressPopup(stage.gcKey, seat, int32(progress), remain_time, total_time, runs);
}

// --- Running it twice or three times

static void ShowAnswerBubble(const Stage& stage, const SeatInfo& seat, bool accepts) {
    // The view is used without a test, so callers must have got the seat from RequireSeat first.
    stage.SeatView(seat.mRealSeatIndex)
        ->_communityController->ShowCommunityBubbleRitConfirm(stage.gcKey, accepts, seat.mIsMySeat,
                                                              kBubbleTime, false);
}

// The player who is asked gets the popup, and everybody else gets a line with a clock in the
// waiting list. The opponent's seat needs only a valid index, because nothing of his record is
// read here.
void NHPLOFXController::CorP_RIT_PROPOSE_CMD(const Stage& stage, const P_RIT_PROPOSE_CMD& info) {
    const SeatPtr seat = stage.RequireSeat(info.proposeSeatIdx);
    if (!seat || !stage.IsSeat(info.confirmSeatIdx)) return;
    // Closed before the branch, so that an earlier question also goes away when the new one is for
    // somebody else.
    stage.popups->ClosePopup(PopupType::RunItMultiTime);
    if (!seat->mIsMySeat)
        return ShowProgress(stage, info.proposeSeatIdx, Progress::RitPropose, _e_rit::none, info.timeCount,
                            info.max_timeCount);
    // The player now has to act himself, so the list must no longer tell him to wait. No number of
    // runs is chosen yet, hence _e_rit::none below, while the confirm panel gets the proposed one.
    StopWaitingFor(stage, Group::Rit);
    stage.popups->ShowRunItMultiPopup(stage.gcKey, info.proposeSeatIdx, info.proposeProb10k,
                                      info.confirmSeatIdx, info.confirmProb10k, info.timeCount,
                                      info.max_timeCount, _e_rit::none, kProposePanel, {});
}

// The proposer has chosen care over more runs, so the opponent's bubble shows a refusal of the
// runs although he wasn't the one to choose.
static void ShowCareInsteadOfRuns(const Stage& stage, int32 opponent) {
    const SeatPtr seat = stage.RequireSeat(opponent);
    if (!seat) return;
    if (seat->mIsMySeat)
        StopWaitingFor(stage, Group::Rit);
    else
        ShowProgress(stage, opponent, Progress::BbcConfirm);
    ShowAnswerBubble(stage, *seat, false);
}

void NHPLOFXController::CorP_RIT_PROPOSE_INFO(const Stage& stage, const P_RIT_PROPOSE_INFO& info) {
    // Comes before the test of the seat's view, so the popup closes even when the proposer is
    // gone.
    stage.popups->ClosePopup(PopupType::RunItMultiTime);
    const Ref<PlayerSeat> proposer = stage.SeatView(info.proposeSeatIdx);
    if (!proposer) return;
    proposer->_playerStatusPanel->DisplayActionText({}, true, 0, 0);
    // This value isn't a number of runs, so it must branch off before the bubble and the list
    // below take ritTy as one.
    if (info.ritTy == _e_rit::bad_beat_care) return ShowCareInsteadOfRuns(stage, info.confirmSeatIdx);

    proposer->_communityController->ShowCommunityBubbleCommon(stage.gcKey, info.ritTy, kBubbleTime, false);
    // With none there is nothing left to decide and the group goes. Any other value stays in the
    // list as the proposer's choice, until the opponent's answer changes it.
    if (info.ritTy == _e_rit::none)
        StopWaitingFor(stage, Group::Rit);
    else
        ShowProgress(stage, info.proposeSeatIdx, Progress::RitDecision, info.ritTy);
}

// A request that was parked (isTemp) starts with a full clock. False when its seats aren't there.
static bool Run_P_RIT_CONFIRM_CMD(const Stage& stage, const P_RIT_CONFIRM_CMD& info, bool isTemp) {
    // Both seats are tested before anything on the screen changes, so a false answer leaves the
    // popup and the list as they were.
    const SeatPtr seat = stage.RequireSeat(info.confirmSeatIdx);
    if (!seat || !stage.IsSeat(info.proposeSeatIdx)) return false;
    stage.popups->ClosePopup(PopupType::RunItMultiTime);
    if (!seat->mIsMySeat) {
        ShowProgress(stage, info.confirmSeatIdx, Progress::RitConfirm, info.ritTy, info.timeCount,
                     info.max_timeCount);
        return true;
    }
    StopWaitingFor(stage, Group::Rit);
    stage.view->mCall = Want::Nothing;  // it may follow another question at once, and calls anew
    // For instance, with timeCount 4 and max_timeCount 15, a parked request opens with 15 and one
    // that comes straight from its step with 4.
    stage.popups->ShowRunItMultiPopup(
        stage.gcKey, info.proposeSeatIdx, info.proposeProb10k, info.confirmSeatIdx, info.confirmProb10k,
        isTemp ? info.max_timeCount : info.timeCount, info.max_timeCount, info.ritTy, kConfirmPanel, {});
    return true;
}

// While the bad-beat care popup is open the request is only parked, and CorP_Bad_Beat_Care_INFO
// takes it up when that answer comes. Only a failed request costs a frame; the other paths end
// without waiting.
Routine NHPLOFXController::CorP_RIT_CONFIRM_CMD(const Stage& stage, const P_RIT_CONFIRM_CMD& info) {
    if (stage.popups->GetPopup(PopupType::BadBeatCare)) {
        // The queue needs shared ownership, because the parked packet must outlive this step.
        mTempRitConfirmCmdQue.push_back(stage.Share(info));
    } else if (!Run_P_RIT_CONFIRM_CMD(stage, info, false)) {
        stage.Report(fmt::format("Run_P_RIT_CONFIRM_CMD == false (gcKey={})", stage.gcKey));
        co_await engine::NextFrame();
    }
}

// Another player's answer replaces his line in the list. For the player's own seat, only a refusal
// clears the group. The action text and the bubble follow in either case.
void NHPLOFXController::CorP_RIT_CONFIRM_INFO(const Stage& stage, const P_RIT_CONFIRM_INFO& info) {
    const SeatPtr seat = stage.RequireSeat(info.confirmSeatIdx);
    if (!seat) return;
    stage.popups->ClosePopup(PopupType::RunItMultiTime);
    if (!seat->mIsMySeat)
        ShowProgress(stage, info.confirmSeatIdx, info.is_Accep ? Progress::RitAgree : Progress::RitDeny,
                     info.ritTy);
    else if (!info.is_Accep)
        StopWaitingFor(stage, Group::Rit);
    stage.SeatView(info.confirmSeatIdx)->_playerStatusPanel->DisplayActionText({}, true, 0, 0);
    ShowAnswerBubble(stage, *seat, info.is_Accep);
}

// The view starts its replay when the packet arrives, and just after asking for this state. By the state's
// turn the replay may be over, and it may be stopped at any time.
Routine NHPLOFXController::CorRit(int64 gcKey) {
    co_await engine::NextFrame();
    const Ref<HoldemGameTable> view = TableCommonFuction::GetHoldemGameTable(gcKey);
    // The view is tested at each poll before it is asked, so a null view ends the wait.
    co_await engine::Until([&] { return !view || !view->IsPlayingRit(); });
}

// --- Bad-beat care

void NHPLOFXController::CorP_Bad_Beat_Care_CMD(const Stage& stage, const P_Bad_Beat_Care_CMD& info) {
    const SeatPtr seat = stage.RequireSeat(info.SeatIdx);
    // An amount that fails the test drops the packet before any popup is closed or opened.
    if (!seat || !stage.AreAmounts({info.bbc_pot_cnt})) return;
    stage.popups->ClosePopup(PopupType::BadBeatCare);
    if (!seat->mIsMySeat)
        return ShowProgress(stage, info.SeatIdx, Progress::BbcPropose, _e_rit::none, info.TimeCount,
                            info.max_timeCount);
    StopWaitingFor(stage, Group::BadBeatCare);
    stage.popups->ShowBadBeatCarePopup(stage.gcKey, info.bbc_pot_cnt, info.Prob10k, info.TimeCount,
                                       info.max_timeCount);
}

// A refusal shows only a bubble and leaves the seat's care value alone. An accepted amount is
// stored even when it is 0, but 0 puts no chips on the table.
static void ShowCareAnswer(const Stage& stage, SeatInfo& seat, const P_Bad_Beat_Care_INFO& info) {
    if (!info.is_Accep)
        return stage.SeatView(info.SeatIdx)
            ->_communityController->ShowCommunityBubbleCommon(
                stage.gcKey, engine::Terms::Text("bbcare_cancel"), kBubbleTime, false);
    if (info.bbc_pot_cnt != 0)
        stage.BetStack(info.SeatIdx)
            ->DisplayChips(info.bbc_pot_cnt, {}, true, true, true, true, ChipCategory::Bet);
    seat.mBadBeatCareChipValue = info.bbc_pot_cnt;
    stage.ring->UpdateUIBadBeatCare(kCareMarkDelay);
}

void NHPLOFXController::CorP_Bad_Beat_Care_INFO(const Stage& stage, const P_Bad_Beat_Care_INFO& info) {
    const SeatPtr seat = stage.RequireSeat(info.SeatIdx);
    if (!seat || !stage.AreAmounts({info.bbc_pot_cnt})) return;
    // The care question must be gone before a parked request opens its own popup.
    stage.popups->ClosePopup(PopupType::BadBeatCare);
    // Who takes the care doesn't run the board again.
    if (seat->mIsMySeat && !mTempRitConfirmCmdQue.empty()) {
        // The request leaves the queue whatever the answer is, so it can't come up again in a
        // later hand. The local pointer keeps the packet alive during the call below.
        const auto parked = std::move(mTempRitConfirmCmdQue.front());
        mTempRitConfirmCmdQue.pop_front();
        if (!info.is_Accep) Run_P_RIT_CONFIRM_CMD(stage, *parked, true);
    } else if (const Ref<WaitForProgressPopup> list = WaitingList(stage); list && !seat->mIsMySeat) {
        // If another player accepts, the entries about running the board go as well; if he
        // refuses, only the care group goes. The player's own answer leaves the list alone here,
        // since the step that opened his popup has already removed that group.
        if (info.is_Accep) {
            list->TempClearInfo();
            list->DelInfo(Group::Rit);
        }
        list->DelInfo(Group::BadBeatCare);
    }
    ShowCareAnswer(stage, *seat, info);
}

}  // namespace table
