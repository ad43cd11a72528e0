// Cards turned face up, and the chances of those who are all-in.
#include "table/sequencer/stage.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;

constexpr float kOpenTime = 0.4f, kAfterShowdown = 0.15f, kAllInOpenTime = 0.45f, kShowCardTime = 0.2f;
// Stands in the place of a card's index, so it must stay outside the range of real ones.
constexpr int32 kAllCards = -1;

// Seats open one after another, as each holds the step for kOpenTime. Three shown hands take 3 ×
// 0.4 + 0.15 = 1.35 seconds; an entry that is skipped costs no time.
Routine NHPLOFXController::CorP_Show_INFO(const Stage& stage, const P_Show_INFO& info) {
    for (const P_Show_INFO::Show_Data& shown : info.showDataList) {
        if (!Has(shown._uint_btnFlag, _e_select_flag::CO_BTN_SHOWCARDS)) continue;
        // A copy, since the blanks are taken out below and the packet is const.
        List<uint16> values = shown._rPCard._list_cardVal;
        const SeatPtr seat = stage.RequireSeat(shown._byte_seatIdx);
        if (!seat || !stage.AreCards(values)) continue;

        // AreCards lets blanks pass as hidden cards, so they have to be removed before the values
        // reach the record.
        std::erase(values, CARD_BLANK);
        stage.SetHoleCards(*seat, values);
        const Ref<PlayerSeat> seat_view = stage.SeatView(shown._byte_seatIdx);
        seat_view->_playerHoleCards->PlayOpenCardAnimation(false, true, kAllCards);
        // Names the hand only for the player's own seat, and only if a result hand is recorded and
        // at least one card was left after the blanks went.
        if (stage.IsSpinAndGo() && seat->mIsMySeat && seat->mResultHand != _e_pkhand{} && !values.empty())
            seat_view->_playerStatusPanel->DisplayHand(seat->mResultHand, kOpenTime);
        co_await Hold(kOpenTime);
    }
    co_await Hold(kAfterShowdown);
}

Routine NHPLOFXController::CorP_PCard_Show_INFO(const Stage& stage, const P_PCard_Show_INFO& info) {
    // Set before the seat is checked, because CorP_Win_Prob_INFO shows no chances until it is
    // true. One bad entry must not keep back those of the whole table.
    stage.table->mIsShowdown = true;
    const SeatPtr seat = stage.RequireSeat(info.seatIdx);
    if (seat && stage.AreCards(info.pcard._list_cardVal)) {
        stage.SetHoleCards(*seat, info.pcard._list_cardVal);
        const Ref<PlayerSeat> seat_view = stage.SeatView(info.seatIdx);
        seat_view->_playerHoleCards->PlayOpenCardAnimation(false, true, kAllCards);
        if (info.isValidWinProb)
            seat_view->DisplayWinProb(true, info.winProb10k, info.winProbTop ? Equity::Win : Equity::Loss, 0,
                                      0, 5);
    }
    // Held even if nothing was opened, so the pace does not depend on the check.
    co_await Hold(kAllInOpenTime);
}

// All of them, or else the last one that is shown.
static int32 CardToOpen(const List<uint16>& values, int32 hole_card_count) {
    // With two hole cards, a blank followed by a king gives count 1 and answers index 1; two real
    // cards give kAllCards. If all are blank the answer is 0. A list shorter than the hand can
    // never answer kAllCards.
    int32 count = 0, last = 0;
    for (int32 i = 0; i < std::min(int32(values.size()), hole_card_count); ++i) {
        if (values[size_t(i)] == CARD_BLANK) continue;
        ++count;
        last = i;
    }
    return count == hole_card_count ? kAllCards : last;
}

// Runs beside the current step.
Routine NHPLOFXController::CorP_Show_PCard_Open_INFO(const Stage& stage, const P_Show_PCard_Open_INFO& info) {
    const List<uint16>& values = info._rPCard._list_cardVal;
    const SeatPtr seat = stage.RequireSeat(info._byte_seatIdx);
    if (!seat || !stage.AreCards(values)) co_return;
    stage.SetHoleCards(*seat, values);
    // Judged after the record was filled, so it catches a list that left no cards in it.
    if (seat->mHoleCardList.empty()) co_return stage.Report("HoleCards == null or Count == 0");

    // The player's own cards get no opening here, but the step still takes its time.
    if (!seat->mIsMySeat) {
        const int32 card = CardToOpen(values, CardDefine::GetHoleCardCount(stage.table->mGameType));
        stage.HoleCards(info._byte_seatIdx)->PlayOpenCardAnimation(true, !stage.CoversCards(), card);
    }
    co_await Hold(kShowCardTime);
}

void NHPLOFXController::CorP_Win_Prob_INFO(const Stage& stage, const P_Win_Prob_INFO& info) {
    std::vector<PlayerEquity> equities;
    // Impossible seats are dropped first, as DisplayIndex and the ring are given the rest
    // untested.
    for (const P_Win_Prob_INFO::SeatData& chance : info.seatDataList)
        if (stage.IsSeat(chance.seatIdx))
            equities.push_back({stage.DisplayIndex(chance.seatIdx), chance.winProb10k});
    if (!stage.table->mIsShowdown) return;
    // The entries are built from seat and chance alone; _type is read only after the sorting.
    TableCommonFuction::SortEquity(equities);
    // The chances go out with the dealing time and card count of the current street, so they
    // belong to the board as it will be once its cards have landed.
    for (const PlayerEquity& equity : equities)
        stage.ring->GetPlayerSeat(equity._displaySeatIndex)
            ->DisplayWinProb(true, equity._equity, equity._type, stage.StreetDealingTime(), 0,
                             stage.StreetCardCount());
}

}  // namespace table
