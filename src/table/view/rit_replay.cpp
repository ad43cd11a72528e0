/*
 * Runs the end of a multi-board hand as a chain of timed routines. Play resets what ran before,
 * shows the whole pot and starts PlayBoards. That deals each board with Deal, shares out its pot
 * with Pay and waits, then hands over to End, which clears the board and reports the hand.
 * mRitPotCount is the board that Deal and Pay work on, and mRitInfo marks the replay as on screen
 * until End or Clear drops it. A result with is_app_front set takes the same path without the
 * waits between cards.
 */
#include "table/view/rit_replay.h"

#include "app/constants.h"
#include "app/text/term.h"
#include "engine/base/log.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/effects/acquired_chips_fx.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using app::Street;
using engine::Seconds;
using Info = packets::P_RIT_Result_INFO;

// The member pointer picks which stack is shown: Play puts in rit_start_userChip when is_app_front
// is set, and PlayBoards finishes with userChip. Entries without a known seat, or whose seat has
// no user, are passed over.
void SetStacks(const TableInfo& table, const Info& result, int64 Info::UserData::*stack) {
    for (const Info::UserData& user : result.userDataList)
        if (const SeatPtr seat = table.GetSeatInfoByRealSeatIndex(user.seatIdx); seat && seat->mUserInfo)
            seat->mUserInfo->SetChip(user.*stack);
}

// Boards beyond kBoards are neither counted into the pot nor played.
int BoardCount(const Info& result) { return std::min(int(result.handDataList.size()), TableInfo::kBoards); }

// A negative pot counts as nothing, and each pot is capped at the largest int64 divided by
// kBoards, so the sum over at most that many boards can't overflow.
int64 TotalPot(const Info& result) {
    constexpr int64 kLargest = std::numeric_limits<int64>::max() / TableInfo::kBoards;
    int64 total = 0;
    for (int board = 0; board < BoardCount(result); ++board)
        total += std::clamp<int64>(result.handDataList[size_t(board)].mainPotChip, 0, kLargest);
    return total;
}

// The number of open cards is the index: 0 gives PreFlop, 3 Flop, 5 River. One or two cards make
// no street, and a negative count turns into a huge size_t, so both give None.
Street StreetOf(int open_cards) {
    constexpr Street kStreets[] = {Street::PreFlop, Street::None, Street::None,
                                   Street::Flop,    Street::Turn, Street::River};
    return size_t(open_cards) < std::size(kStreets) ? kStreets[open_cards] : Street::None;
}

}  // namespace

// The server names the player's hand on a single board only.
static void NameOwnHand(const SeatRing& ring, int board, int open, float delay) {
    const auto mine = ring.GetMyPlayerSeat();
    if (!mine || !mine->mSeatInfo || mine->mSeatInfo->mIsFoldedInGame) return;
    if (const auto rank = TableCommonFuction::CalcMyRank(ring.mGCKey, board, open))
        mine->_playerStatusPanel->DisplayHand(packets::_e_pkhand(rank->dwResult), delay);
}

HoldemGameTable& RitReplay::View() const { return *GetObject().GetAbove<HoldemGameTable>(); }

void RitReplay::Play(Result result) {
    HoldemGameTable& view = View();
    const TablePtr table = view.GetTableInfo();
    if (!table || !result) return;
    // Has to come before the new result is stored, because it also drops mRitInfo.
    Clear();
    mRitInfo = result;
    view._chipController->HidePot();
    if (result->is_app_front) SetStacks(*table, *result, &Info::UserData::rit_start_userChip);
    table->mTotalPotValue = table->mRitMultiPotValue = TotalPot(*result);
    view.UpdateUITotalPot(table->mTotalPotValue, table->mMoneyType, 0);
    view.UpdateUIPot();
    // The sequencer's state lasts as long as the replay runs, so that must have begun.
    boards_.Restart(*this, PlayBoards(table, result));
    view._fxController->Request(FXController::FXState::RunItMultiTime, view.mGCKey);
    view._tablePopupController->ClosePopup(ui::PopupType::WaitForProgress);
}

void RitReplay::StopBoards() { boards_.Stop(); }

void RitReplay::Clear() {
    boards_.Stop();
    end_.Stop();
    mRitInfo = nullptr;
    mRitPotCount = 0;
    mRitStreet = Street::None;
}

// Table and result are taken by value, so the routine keeps both alive across its waits, even once
// mRitInfo is dropped. The board that Deal and Pay get by reference lives in that result.
engine::Routine RitReplay::PlayBoards(TablePtr table, Result result) {
    HoldemGameTable& view = View();
    const bool skip = result->is_app_front;
    const int count = BoardCount(*result);
    const int64 total = TotalPot(*result);
    for (int index = 0; index < count; ++index) {
        const Board& board = result->handDataList[size_t(index)];
        const bool last = index + 1 == count;
        mRitPotCount = index;
        // Stays true if the routine is stopped half-way, which is why IsDealing also asks whether
        // the boards still run.
        dealing_ = true;
        co_await Deal(table, board, skip);
        dealing_ = false;

        co_await Seconds(0.01);
        // What is left shrinks by an equal whole share per board. A total of 1000 on three boards
        // leaves 667, then 334, and the last board is given 0 outright, so no remainder of the
        // division stays on the table.
        Pay(table, board, last ? 0 : total - total / count * (index + 1));
        float time = skip ? 0.5f : app::RUNITMULTI_WIN_DISPLAY_TIME;
        if (last) {
            // The level-up display lengthens the last wait by the time it returns.
            time += view._fxController->DisplayLevelUp(table);
            view.PlayAnimationBadBeatJackpot(0.6f);
            view.PlayAnimationPiggyJackpotPrize(0.6f);
        }
        co_await Seconds(time);
        // The rest only prepares the table for a next board.
        if (last) break;

        auto& dealer = *view._cardDealingController;
        dealer.SetRitScale(count >= 3 ? packets::_e_rit::three_times : packets::_e_rit::two_times,
                           RunItTwiceBoard(index));
        dealer.PlayAnimationDim(RunItTwiceBoard::First);
        dealer.PlayAnimationDim(RunItTwiceBoard::Second);
        view.HideSelectEffect();
    }
    // The server's final stacks replace what the single payouts have added up to.
    SetStacks(*table, *result, &Info::UserData::userChip);
    view._seatRing->UpdateUISeat();
    // End has a slot of its own, so StopBoards can't cut it off. It is started before this routine
    // finishes, so IsPlaying has no gap between the two.
    end_.Restart(*this, End(table, skip));
}

engine::Routine RitReplay::Deal(TablePtr table, const Board& board, bool skip) {
    CardDealingController& dealer = *View()._cardDealingController;
    const auto which = RunItTwiceBoard(mRitPotCount);
    // Until a new card falls, the street is that of the cards already open on this board.
    mRitStreet = StreetOf(dealer.GetShowCommunityCardCount(which));
    co_await Seconds(0.01);

    std::vector<Card> cards;
    for (const Info::ADD_BCARD& added : board.bCardList) {
        // A bad card or place ends the dealing of this board only; PlayBoards still goes on to pay
        // it.
        if (!CardDefine::IsFaceValue(added._ushort_cardVal)) {
            engine::LogWarning("P_RIT_Result_INFO: there is no card {}", added._ushort_cardVal);
            co_return;
        }
        if (added._byte_posNum < TableInfo::Flop1 || added._byte_posNum > TableInfo::River) {
            engine::LogWarning("P_RIT_Result_INFO: the board has no place {}", added._byte_posNum);
            co_return;
        }
        cards.push_back(Card::FromValue(added._ushort_cardVal));
        table->AddCommunityCards(mRitPotCount, added._byte_posNum, cards.back().mNumber, cards.back().mSuit);
    }
    const int missing = int(cards.size());
    // Five, two or one new cards continue the board from before the flop, from the flop or from
    // the turn. With another number nothing is dealt, and there is just a pause before the payout.
    if (missing != 5 && missing != 2 && missing != 1) {
        if (!skip) co_await Seconds(0.9);
        co_return;
    }

    size_t chances = 0;
    // Counts the open cards after each step. With five missing it starts at 3, because the flop
    // falls as one; with two missing at 4, with one at 5.
    for (int open = std::max(3, 6 - missing); open <= 5; ++open) {
        // The cards that were already open aren't in the list, so the index is shifted by them:
        // with two missing, the turn (open 4) is cards[0] and the river cards[1]. With five
        // missing, open 3 gives cards[2], the last of the flop.
        const Card& card = cards[size_t(open - 1 - (5 - missing))];
        mRitStreet = StreetOf(open);
        float time = 0;
        if (mRitStreet == Street::Flop) {
            dealer.FlopCardDealing(cards[0].mNumber, cards[0].mSuit, cards[1].mNumber, cards[1].mSuit,
                                   card.mNumber, card.mSuit, which, skip);
            time = CardDefine::FlopCardDealingTime(true, true);
        } else if (mRitStreet == Street::Turn) {
            dealer.TurnCardDealing(card.mNumber, card.mSuit, which, false, skip);
            time = CardDefine::TurnCardDealingTime(true);
        } else {
            dealer.RiverCardDealing(card.mNumber, card.mSuit, which, false, true, skip);
            time = CardDefine::RiverCardDealingTime(true, true);
        }
        NameOwnHand(*View()._seatRing, mRitPotCount, open, skip ? 0 : time);
        if (skip) continue;
        // The list has one entry per street dealt here, in order; when it runs out, the remaining
        // streets show no odds.
        if (chances < board.winProbList.size()) ShowWinProb(*table, board.winProbList[chances++], time, open);
        co_await Seconds(time + 0.3);
    }
}

void RitReplay::ShowWinProb(const TableInfo& table, const Info::WinProb& chances, float delay, int open) {
    std::vector<PlayerEquity> equities;
    // The server counts seats by their real index, while the seat ring is asked by display index.
    for (const auto& user : chances.userWinProbList)
        equities.push_back(
            {TableCommonFuction::ConvertToDisplaySeatIndex(user.seatIdx, table), user.winProb10k});
    TableCommonFuction::SortEquity(equities);
    for (const PlayerEquity& equity : equities)
        if (const auto seat = View()._seatRing->GetPlayerSeat(equity._displaySeatIndex))
            seat->DisplayWinProb(true, equity._equity, equity._type, delay, mRitPotCount, open);
}

void RitReplay::ShowWinner(TableInfo& table, const Info::RESULT_DATA& winner) {
    const SeatPtr seat = table.GetSeatInfoByRealSeatIndex(winner.seatIdx);
    if (!seat) return;
    const packets::P_CardHand& hand = winner.rCardHand;
    // The table's data is updated before the seat's view is looked up, so it is right even if no
    // view is found.
    if (seat->mUserInfo) seat->mUserInfo->SetAddChip(winner.returnHiChip);
    seat->AddResultHand(hand._uint_handResultHi);

    HoldemGameTable& view = View();
    const auto place = view._seatRing->GetPlayerSeat(seat->mDisplaySeatIndex);
    if (!place) return;
    view.ShowSelectEffect(table.mGameType, place->GetHoleCards(), hand.CardHiPos,
                          RunItTwiceBoard(mRitPotCount), winner.returnHiChip, true, false);
    place->Refresh();
    // A share of zero still marks the cards above, but names no winning hand and sends no chips.
    if (winner.returnHiChip == 0) return;
    if (hand._byte_isEnableHi)
        view.UpdateUIWinnerHand(true, hand._uint_handResultHi, hand._uint_pcard_in_handResultHi, true);
    if (place->_acquiredChipsFX)
        place->_acquiredChipsFX->Play(table.mGCKey, winner.returnHiChip, table.mBBValue, table.mMoneyType,
                                      seat->mIsMySeat, true, 1);
}

void RitReplay::Pay(const TablePtr& table, const Board& board, int64 left) {
    for (const Info::RESULT_DATA& winner : board.resultList) ShowWinner(*table, winner);
    HoldemGameTable& view = View();
    table->mRitMultiPotValue = left;
    view._chipController->UpdateUIPotKRV(0, left, table->mMoneyType, table->mBBValue, false);
    view.ClearShowdownResultObject();
    view._chipController->PlayAnimationResultRitDistribution(table, board.resultList, mRitPotCount);
}

engine::Routine RitReplay::End(TablePtr table, bool skip) {
    // The toast lasts for what remains after this wait: with 8 s left in mRitFxRemainTime and a
    // skipped replay, it shows for 5 s.
    const double delay = skip ? 3 : 1;
    co_await Seconds(delay);
    // The others still watch the replay that this player has skipped.
    if (skip && table->mRitFxRemainTime > delay)
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("sys_notices"),
                                                     table->mRitFxRemainTime - delay, app::Toast::Icon::Info);
    HoldemGameTable& view = View();
    view._cardDealingController->ClearUpCommunityCard(true);
    // The request carries the hand number, so it must go out before that is cleared.
    if (!view.LeaveAfterHand()) view.SendGameEndReq(table->mHandNumber, 0);
    table->ClearHandNumber();
    view._tablePopupController->ClosePopup(ui::PopupType::HandMade);
    mRitInfo = nullptr;
    // Comes last, so that what the sequencer starts next finds IsOnScreen false.
    view._fxController->DoNextReservedFXState();
}

}  // namespace table
