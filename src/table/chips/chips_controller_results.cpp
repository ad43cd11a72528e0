// Paying the pots out.
#include <algorithm>

#include "table/cards/table_sounds.h"
#include "table/chips/chips_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/seats/effects/acquired_chips_fx.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace table {
namespace {

using engine::Ref;

constexpr float kFlightTime = 1;
constexpr float kArrival = 0.6f;  // by then the chips are all but there

// Takes the real seat index, like the results themselves. One matching entry with a care amount
// above 0 is enough; empty results give false.
bool IsPaidByCare(const ChipsController::Results& results, int32 seat) {
    return std::any_of(results.begin(), results.end(),
                       [&](const auto& result) { return result.seatIdx == seat && result.bbc_Chip > 0; });
}

}  // namespace

// Pays one pot to the seats in potReturn. Pot 0 leaves from _goPots[0] and any higher index from
// _goPots[1], so potIndex 3 starts at the same place as potIndex 1. Stacks still in the air from
// an earlier payout are taken back first.
void ChipsController::PlayAnimationResultChipDistribution(const TablePtr& tableInfo,
                                                          const packets::POT_RETURN& potReturn,
                                                          const Results& resultList, int32 potIndex) {
    if (!tableInfo || !mSeatRing || potIndex < 0) return;
    ClearResultChipList();
    const Ref<RunItMultiPot> pot = _goPots[potIndex == 0 ? 0 : 1];
    for (const auto& [realIndex, chip] : potReturn.returnChipList) {
        const SeatPtr seat = tableInfo->GetSeatInfoByRealSeatIndex(realIndex);
        // A negative amount is skipped, but 0 goes on: Pay then refreshes the seat and stops
        // before the cheer.
        if (!seat || seat->IsEmpty() || chip < 0) continue;
        if (mSeatRing->IsShow()) Play(TableSound::PayOut);
        // Such a seat gets its flight and its chips from PlayAnimationResultChipBadBeatCare, so
        // neither is done here.
        if (IsPaidByCare(resultList, realIndex)) continue;
        if (const auto view = mSeatRing->GetPlayerSeat(seat->mDisplaySeatIndex))
            MoveChip2Player(chip, pot->GetChipLink(), view->_playerPortrait->GetObject(), kFlightTime, false);
        // Outside the test for a view: a seat that isn't drawn still gets its chips in the table's
        // record.
        Pay(*tableInfo, realIndex, chip, true);
    }
    // The flying stacks hang under _trFlights and not under the pot, and TakeOff has already read
    // the pot's position.
    pot->Show(false);
    if (potIndex > 0) _goSidePotExpand->SetActive(false);
}

// Here the chips fly from the player's own betting stack to the portrait. The list of flying
// stacks isn't cleared, so flights begun by PlayAnimationResultChipDistribution go on.
void ChipsController::PlayAnimationResultChipBadBeatCare(const TablePtr& tableInfo,
                                                         const Results& resultList) {
    if (!tableInfo || !mSeatRing) return;
    for (const packets::RESULT_DATA& result : resultList) {
        const SeatPtr seat = tableInfo->GetSeatInfoByRealSeatIndex(result.seatIdx);
        if (result.bbc_Chip < 1 || !seat || seat->IsEmpty()) continue;
        const auto view = mSeatRing->GetPlayerSeat(seat->mDisplaySeatIndex);
        const Ref<Chips> stack = GetChips(seat->mDisplaySeatIndex);
        if (view && stack) {
            MoveChip2Player(result.bbc_Chip, stack->GetObject(), view->_playerPortrait->GetObject(),
                            kFlightTime, true);
            stack->Reset();
        }
        // A seat that isn't a winner gets the chips too, but without the cheer.
        Pay(*tableInfo, result.seatIdx, result.bbc_Chip, result.is_winner);
    }
}

// Needs a seat that exists and a set mSeatRing, as neither is tested here; both callers check them
// first. The record is changed before the view is refreshed.
void ChipsController::Pay(const TableInfo& table, int32 realIndex, int64 chips, bool cheer) {
    const SeatPtr seat = table.GetSeatInfoByRealSeatIndex(realIndex);
    seat->mUserInfo->SetAddChip(chips);
    const auto view = mSeatRing->GetPlayerSeat(seat->mDisplaySeatIndex);
    if (!view) return;
    view->Refresh(0);
    if (chips == 0) return;
    // The cheer is timed at 0.6 of a flight that lasts 1, so it overlaps the landing.
    if (cheer) view->PlayAnimationAcquireChip(kArrival);
    if (view->_acquiredChipsFX)
        view->_acquiredChipsFX->Play(mGCKey, chips, table.mBBValue, mMoneyType, seat->mIsMySeat, true,
                                     kArrival);
}

void ChipsController::PlayAnimationResultRitDistribution(const TablePtr& tableInfo,
                                                         const RitResults& potReturnList, int32 potIndex) {
    if (tableInfo)
        rit_distribution_.Restart(*this, CorResultRitDistribution(tableInfo, potReturnList, potIndex));
}

// The table pointer and the results are taken by value because the routine goes on after its
// caller has returned; references could dangle after the first wait.
engine::Routine ChipsController::CorResultRitDistribution(TablePtr tableInfo, RitResults results,
                                                          int32 potIndex) {
    co_await engine::NextFrame();
    // Tested after the wait, since the ring is read only from here on.
    if (!mSeatRing) co_return;
    for (const auto& result : results) {
        const SeatPtr seat = tableInfo->GetSeatInfoByRealSeatIndex(result.seatIdx);
        if (!seat || result.returnHiChip == 0) continue;
        if (mSeatRing->IsShow()) Play(TableSound::PayOut);
        MoveRitChip2Player(seat->mDisplaySeatIndex, potIndex, result.returnHiChip);
    }
}

void ChipsController::MoveRitChip2Player(int32 seatIndex, int32 potIndex, int64 chips) {
    // The cast turns a negative index into a huge one, so a single comparison turns away both -1
    // and an index past the end.
    if (!mSeatRing || !GetChips(seatIndex) || size_t(potIndex) >= _ritLinkPots.size()) return;
    const Ref<RunItMultiPot> pot = _ritLinkPots[size_t(potIndex)];
    _lgRitPot->SetEnabled(false);  // the other pots stay where they lie
    // When this run's own pot is hidden, the chips leave from the main pot instead. This has to be
    // asked before the pot is hidden below.
    TakeOff((pot->IsShow() ? pot : _goPots[0])->GetChipLink())
        ->Move(GetAcquiredChipSlotTransform(seatIndex), kFlightTime, chips, true, true, true, false);
    pot->Show(false);
    if (const auto view = mSeatRing->GetPlayerSeat(seatIndex)) view->PlayAnimationAcquireChip(kFlightTime);
}

void ChipsController::MoveChip2Player(int64 amount, Anchor from, Anchor to, float time, bool isBbcChip) {
    TakeOff(from)->Move(to, time, amount, true, false, false, isBbcChip);
}

// A stack without a number, which stays in the air until the list is cleared.
Ref<Chips> ChipsController::TakeOff(const Anchor& from) {
    const Ref<Chips> stack = GetOrNewChipsObject();
    stack->Initialize(mGCKey, -1, mMoneyType, UIDirection::Left, ChipBettingDirection::None);
    stack->SetUseTooltip(false);
    stack->GetObject().SetParent(*_trFlights, engine::Keep::Nothing);
    // Set after the parent, because the change of parent keeps nothing of the former place.
    stack->GetObject().SetWorldPosition(from->WorldPosition());
    stack->Show(true);
    mResultChipList.push_back(stack);
    return stack;
}

// The exchange empties the member before the loop, so each stack goes back to the pool once and a
// second call finds nothing to do.
void ChipsController::ClearResultChipList() {
    for (const Ref<Chips>& stack : std::exchange(mResultChipList, {})) {
        stack->Reset();
        mChipObjectPool.push_back(stack);
    }
}

}  // namespace table
