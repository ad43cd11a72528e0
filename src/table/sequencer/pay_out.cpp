/*
 * Turns a hand's result into a sequence of pots, each shown and paid before the next one starts.
 * Play finds the winners of a pot, lights up their hands, sends off the chips and then waits. The
 * last winner and the display time carry over from one pot to the next, so one object must play
 * the pots in order. Stage and result are held by reference and must outlive the routine.
 */
#include "table/sequencer/pay_out.h"

#include "table/model/test_manager.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;

constexpr float kHiddenHandTime = 0.5f, kChipFlightTime = 1, kJackpotDelay = 0.6f;
constexpr auto kBoard = app::RunItTwiceBoard::First;

// Exactly one player who hasn't folded means that the others gave up: five folds among six give
// false, four give true.
PayOut::PayOut(const Stage& stage, const P_Result_INFO& result)
    : stage_(stage),
      result_(result),
      is_showdown_(std::ranges::count(result.resultList, false, &RESULT_DATA::isFold) != 1) {}

Routine PayOut::Play() {
    int32 index = 0;
    for (const POT_RETURN& pot : result_.potReturnList) {
        // A pot that is left out takes no index, so the next one played is treated as the first.
        if (!IsPossible(pot)) continue;
        const Winners winners = WinnersOf(pot);
        co_await ShowWinners(winners, index == 0);
        Distribute(pot, index++);
        co_await Hold(display_time_ + kChipFlightTime);
    }
}

// One bad share rules out the whole pot, so it is never paid in part.
bool PayOut::IsPossible(const POT_RETURN& pot) const {
    return stage_.AreAmounts({pot.potChip}) &&
           std::ranges::all_of(pot.returnChipList, [&](const POT_RETURN::ReturnChip& share) {
               return stage_.IsSeat(share.seat) && stage_.AreAmounts({share.chip});
           });
}

// The winners come in the order of resultList, without those who have left their seats. The
// pointers lead into result_, so nothing is copied.
PayOut::Winners PayOut::WinnersOf(const POT_RETURN& pot) const {
    Winners winners;
    for (const RESULT_DATA& player : result_.resultList)
        for (const POT_RETURN::ReturnChip& share : pot.returnChipList)
            if (share.seat == player.seatIdx && stage_.Seat(share.seat)) winners.push_back(&player);
    return winners;
}

// The hand of one who also won the pot before is lit already.
Routine PayOut::ShowWinners(const Winners& winners, bool first_pot) {
    // Only a sole winner can match. After a pot shared by seats 2 and 5, last_winner_ is 5, so a
    // next pot won by 5 alone skips the display.
    const bool same_winner = winners.size() == 1 && winners.front()->seatIdx == last_winner_;
    if (!winners.empty()) last_winner_ = winners.back()->seatIdx;
    if (same_winner) {
        // Play waits for this time after paying, so it must be set on this path too.
        display_time_ = TestManager::Instance()->GetDisplayWinnerTime();
        co_return;
    }
    // The last pot's highlight has to go and the board be put back before other cards light up.
    if (!first_pot && stage_.dealer->IsShowSelectEffect()) {
        stage_.view->HideSelectEffect();
        const float clean_up_time = stage_.dealer->ClearUpCommunityCard(false);
        stage_.dealer->RefreshCommunityCard(kBoard, _e_table_state_t::CO_STATE_BET_LAST, true);
        co_await Hold(clean_up_time);
    }
    display_time_ = DisplayHandResult(winners);
    co_await Hold(display_time_);
    stage_.view->ClearShowdownResultObject();
}

// Answers the seconds for which it is to be seen.
float PayOut::DisplayHandResult(const Winners& winners) const {
    // The first winner whose hand can't be seen ends the loop with the short time.
    for (const RESULT_DATA* winner : winners) {
        const SeatPtr seat = stage_.Seat(winner->seatIdx);
        if (!seat) continue;  // the player has stood up while the board was put back
        const Ref<PlayerSeat> seat_view = stage_.SeatView(winner->seatIdx);
        const Ref<PlayerHoleCards> cards = seat_view->_playerHoleCards;
        const P_CardHand& hand = winner->rCardHand;
        if (!cards->_cardOpen || !cards->IsShow() || !hand._byte_isEnableHi || !seat->IsCardOpen())
            return kHiddenHandTime;

        if (winner->returnHiChip != 0) {
            stage_.view->UpdateUIWinnerHand(true, hand._uint_handResultHi, hand._uint_pcard_in_handResultHi,
                                            false);
            stage_.view->AddShowdownResultObject(seat_view->GetObject());
            seat_view->StopPortraitFX();
        }
        if (stage_.dealer->IsShowCommunityCard(kBoard)) {
            stage_.view->ShowSelectEffect(stage_.table->mGameType, cards, hand.CardHiPos, kBoard,
                                          winner->returnHiChip, is_showdown_, seat->mIsFoldedInGame);
        }
    }
    return TestManager::Instance()->GetDisplayHandTime();
}

void PayOut::Distribute(const POT_RETURN& pot, int32 index) const {
    stage_.view->PlayAnimationBadBeatJackpot(kJackpotDelay);
    if (stage_.IsAllInOrFold()) stage_.view->PlayAnimationPiggyJackpotPrize(kJackpotDelay);
    stage_.chips->PlayAnimationResultChipDistribution(stage_.table, pot, result_.resultList, index);
    // The care chips belong to the hand and not to a pot, so they fly once, with the first pot
    // played.
    if (index != 0) return;
    stage_.chips->PlayAnimationResultChipBadBeatCare(stage_.table, result_.resultList);
    stage_.ring->HideBadBeatCarePanel();
}

}  // namespace table
