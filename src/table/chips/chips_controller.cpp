/*
 * Keeps the bets in front of the seats and the pots of one table, and moves the former into the
 * latter. Initialized has to come first: it takes the anchors from the seat ring and gives each
 * place a stack, which is then found by its display index. Amounts arrive as arguments or are read
 * from the table's record, looked up by mGCKey. Delayed bets and the collection of bets run as
 * routines, and Reset stops these before it empties the stacks they work on.
 */
#include "table/chips/chips_controller.h"

#include <algorithm>

#include "engine/ui/layout.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/seat_ring.h"

namespace table {
namespace {

using engine::Keep;
using engine::Ref;

// Bets lie for a moment before they are collected; the caller waits a little longer than both take.
constexpr float kCollectPause = 0.5f;
constexpr float kCollectFlight = 0.8f;
// Pause and flight take 0.5 + 0.8 = 1.3 seconds, which leaves 0.3 to spare; a change to either has
// to keep this one longer.
constexpr float kCollectTime = 1.6f;

template <class T>
Ref<T> At(const std::vector<Ref<T>>& list, int32 index) {
    // A negative index becomes a huge size_t, so this one test rejects both ends, and -1 gives
    // null.
    return size_t(index) < list.size() ? list[size_t(index)] : nullptr;
}

}  // namespace

// --- Setting up

void ChipsController::Initialized(Ref<SeatRing> seatRing, SeatRingType ringType, bool isTournament,
                                  int32 seatCount, MoneyType moneyType, packets::_e_si_no siNumber,
                                  packets::tour::_e_tour_type tourType) {
    // Runs while the old stacks are still listed, so that they go to the pool empty and hidden.
    Reset();
    mSeatRing = seatRing;
    mGCKey = seatRing->mGCKey;
    // A tournament overrides the type passed in, and Chips::Compose then takes amounts without
    // dividing them by 100.
    mMoneyType = isTournament ? MoneyType::Tournament : moneyType;
    mTrBettingChipSlotList = seatRing->GetTransformChip(ringType);
    mTrAcquiredChipSlotList = seatRing->GetTransformPlayerSeat(ringType);
    mTrMyBettingChipSlot = seatRing->GetTransformMyChip(ringType);
    mTrMyAcquiredChipSlot = seatRing->GetTransformMyPlayerSeat(ringType);

    // The exchange empties the list, so no stack is both in use and in the pool, and the new ones
    // are numbered from 0 again.
    for (const Ref<Chips>& stack : std::exchange(mBettingChipsList, {})) mChipObjectPool.push_back(stack);
    // A table of five or eight uses a larger ring, and its players turn through all places of that.
    const size_t places = std::min({kSeats, mTrBettingChipSlotList.size(),
                                    size_t(std::max(seatCount, TableCommonFuction::GetSeatCount(ringType)))});
    // The position in the list is the display index that the look-ups use. As places is at most
    // the length of mTrBettingChipSlotList, the anchor fetched here is in range.
    for (int32 seat = 0; size_t(seat) < places; ++seat) {
        const Ref<Chips> stack = GetOrNewChipsObject();
        stack->GetObject().SetParent(*GetBettingChipSlotTransform(seat), Keep::Nothing);
        stack->Initialize(mGCKey, seat, mMoneyType, GetChipTextDirection(ringType, seat),
                          GetChipBettingDirection(ringType, seat));
        stack->SetUseTooltip(true);
        mBettingChipsList.push_back(stack);
    }
    SetPotPosition(siNumber, tourType);
}

// The choice is kept in pot_place_, because HidePot moves the pots to another parent and Reset has
// to bring them back. A png_game table takes its own place even if IsAOFGame holds too.
void ChipsController::SetPotPosition(packets::_e_si_no siNumber, packets::tour::_e_tour_type tourType) {
    pot_place_ = tourType == packets::tour::_e_tour_type::png_game ? _trLinkPotPng
                 : app::IsAOFGame(siNumber)                        ? _trLinkPotAof
                                                                   : _trLinkPotNlh;
    _trLinkPot->SetParent(*pot_place_, Keep::Nothing);
}

// Moves the stack at the center between the player's own anchor and the ordinary one of that
// place. Only the parent changes, so the amount stays, and a repeated call does nothing.
void ChipsController::ToggleMyPlayerSeat(bool isMySeat, int32 centerSeatPos) {
    const Ref<Chips> stack = GetChips(centerSeatPos);
    const Anchor place = isMySeat ? mTrMyBettingChipSlot : At(mTrBettingChipSlotList, centerSeatPos);
    if (stack && place && stack->GetObject().Parent() != place.Get())
        stack->GetObject().SetParent(*place, Keep::Nothing);
}

// A stack from the pool still has the key, seat and direction of its last use, so Initialize must
// follow.
Ref<Chips> ChipsController::GetOrNewChipsObject() {
    if (mChipObjectPool.empty()) return engine::Layouts::Build<Chips>(*_trFlights, false);
    const Ref<Chips> stack = mChipObjectPool.back();
    mChipObjectPool.pop_back();
    return stack;
}

void ChipsController::Reset() {
    // The routines end first, or a collection halfway through could fill a pot again after it was
    // emptied here.
    collect_.Stop();
    rit_distribution_.Stop();
    for (engine::RoutineSlot& bet : bets_) bet.Stop();
    for (const auto& stack : mBettingChipsList) stack->Reset();
    for (const auto& pot : _goPots) pot->Reset();
    for (const auto& pot : _ritLinkPots) pot->Reset();
    // There is no place yet at the first Initialized, which calls Reset before SetPotPosition.
    if (pot_place_) _trLinkPot->SetParent(*pot_place_, Keep::Nothing);
    // Has to be 0 before SetSidepotExpand, which goes by this count to hide the pots and the
    // button.
    mPotCount = 0;
    SetSidepotExpand(false);
    ClearResultChipList();
}

void ChipsController::OnLocalize() {
    for (const auto& stack : mBettingChipsList) stack->OnLocalize();
    for (const auto& pot : _goPots) pot->OnLocalize();
    for (const auto& pot : _ritLinkPots) pot->OnLocalize();
}

// --- Look-ups

TablePtr ChipsController::Table() const { return TableCommonFuction::GetTableInfo(mGCKey); }

Ref<HoldemGameTable> ChipsController::View() const { return mSeatRing ? mSeatRing->mGameTable : nullptr; }

// False when the player has no seat at this table; the two anchor look-ups below then give the
// ordinary places.
bool ChipsController::IsMyPlace(int32 displayIndex) const {
    const SeatPtr mine = TableCommonFuction::GetMyPlayerSeatInfo(mGCKey);
    return mine && mine->mDisplaySeatIndex == displayIndex &&
           size_t(displayIndex) < mTrBettingChipSlotList.size();
}

Ref<Chips> ChipsController::GetChips(int32 displayIndex) const { return At(mBettingChipsList, displayIndex); }

ChipsController::Anchor ChipsController::GetBettingChipSlotTransform(int32 displayIndex) const {
    return IsMyPlace(displayIndex) && mTrMyBettingChipSlot ? mTrMyBettingChipSlot
                                                           : At(mTrBettingChipSlotList, displayIndex);
}

ChipsController::Anchor ChipsController::GetAcquiredChipSlotTransform(int32 displayIndex) const {
    return IsMyPlace(displayIndex) && mTrMyAcquiredChipSlot ? mTrMyAcquiredChipSlot
                                                            : At(mTrAcquiredChipSlotList, displayIndex);
}

ChipsController::Anchor ChipsController::GetPotTransform(int32 index) const {
    // Side pots from index 1 up share the second label's place, so _goPots needs two entries for
    // them. A negative index gives null.
    return index < 0 ? Anchor() : Anchor(_goPots[index == 0 ? 0 : 1]->GetObject());
}

UIDirection ChipsController::GetChipTextDirection(SeatRingType ringType, int32 seatIndex) {
    return SeatSide(SeatUse::ChipText, ringType, seatIndex);
}

// A side without a case of its own gives Left. None is never returned, as Chips would take it for
// a pot and let no bet fly in from the seat.
ChipBettingDirection ChipsController::GetChipBettingDirection(SeatRingType ringType, int32 seatIndex) {
    switch (SeatSide(SeatUse::Bet, ringType, seatIndex)) {
        case UIDirection::Right:
            return ChipBettingDirection::Right;
        case UIDirection::Top:
            return ChipBettingDirection::Up;
        case UIDirection::Bottom:
            return ChipBettingDirection::Down;
        default:
            return ChipBettingDirection::Left;
    }
}

std::string ChipsController::ShownBet(int32 displayIndex) const {
    const Ref<Chips> stack = GetChips(displayIndex);
    return stack ? stack->ShownText() : "";
}

std::string ChipsController::ShownPot(int32 index) const {
    const Ref<RunItMultiPot> pot = At(_goPots, index);
    return pot ? pot->ShownText() : "";
}

// --- Pots

void ChipsController::UpdateUIPotKRV(int32 potIndex, int64 pot, MoneyType /*moneyType*/, int64 /*bigBlind*/,
                                     bool stackAnimation) {
    // Uses the money type kept by Initialized and not the argument, so a tournament's pots are
    // split into chips like its bets.
    if (const Ref<RunItMultiPot> label = At(_goPots, potIndex)) {
        label->Show(pot != 0);
        if (pot != 0) label->SetPot(mGCKey, pot, mMoneyType, stackAnimation);
    }
    // Pots beyond the first side pot only count: the button beside that one lists them.
    if (pot != 0 && potIndex >= 0) SetPotCount(potIndex + 1);
}

// Goes up through the indexes, so the last pot that isn't 0 decides the count: {500, 200, 0} ends
// with mPotCount at 2. An empty list changes nothing.
void ChipsController::ShowPots(const TableInfo& table, const std::vector<int64>& pots, bool stackAnimation) {
    for (size_t i = 0; i < pots.size(); ++i)
        UpdateUIPotKRV(int32(i), pots[i], table.mMoneyType, table.mBBValue, stackAnimation);
}

// Without side pots and bets, the total below the board says the same.
void ChipsController::OnFixedFrame() {
    // Checked on each fixed frame, so a change to either amount takes effect without a call from
    // whoever made it.
    const TablePtr table = Table();
    if (table && !_goPots.empty()) _goPots[0]->ShowNumber(_goPots[0]->GetPot() != table->mTotalPotValue);
}

void ChipsController::SetPotCount(int32 count) {
    mPotCount = count;
    // A count of 1 leaves the labels and the button as they are; from 2 on, they are set anew and
    // folded.
    if (count > 1) SetSidepotExpand(false);
}

void ChipsController::SetSidepotExpand(bool isExpand) {
    expanded_ = isExpand;
    // With two labels, a count of 3 brings up the button and a count of 2 doesn't.
    _goSidePotExpand->SetActive(mPotCount > int32(_goPots.size()));
    // A height of -1 turns the picture upside down while the list is expanded.
    _trSidePotExpandImg->SetScale({1, isExpand ? -1.f : 1.f});
    for (size_t i = 0; i < _goPots.size(); ++i) _goPots[i]->Show(int32(i) < mPotCount);
}

void ChipsController::OnClickSidePotExpand() {
    const TablePtr table = Table();
    const auto view = View();
    if (table && view) view->ShowSidePotUI(true, table->mSidePotValueList);
}

void ChipsController::HidePot() {
    for (const auto& pot : _goPots) pot->Show(false);
    _goSidePotExpand->SetActive(false);
    // The pots stay under this parent until Reset or SetPotPosition puts them back under
    // pot_place_.
    _trLinkPot->SetParent(*_trLinkPotRit, Keep::Nothing);
}

void ChipsController::UpdateUIRitPot(int32 potIndex, int64 pot, MoneyType /*moneyType*/, bool refresh) {
    const Ref<RunItMultiPot> label = At(_ritLinkPots, potIndex);
    if (!label) return;
    // An amount of 0 hides the label, with refresh or without.
    if (pot == 0) return label->Show(false);
    label->SetPot(mGCKey, pot, mMoneyType);
    if (refresh) return;
    _lgRitPot->SetEnabled(true);
    label->Show(true);
}

void ChipsController::HideRitPot() {
    for (const auto& pot : _ritLinkPots) pot->Show(false);
}

// Draws the pots and bets again from the table's record, without animation. Once there is a
// mRitResultInfo, mRitMultiPotValue stands as the first pot and side pots are left out.
void ChipsController::UpdateUIChipText() {
    const TablePtr table = Table();
    if (!table) return;
    if (table->mRitResultInfo) {
        ShowPots(*table, {table->mRitMultiPotValue}, false);
    } else {
        // The total counts the bets too, but they still lie in front of their seats.
        int64 collected = table->mTotalPotValue;
        // A total of 1000 with bets of 200 and 100 still out leaves 700. Seats with bad-beat care
        // aren't in BettingSeats, so their chips aren't taken off.
        for (const int32 seat : BettingSeats()) collected -= GetChips(seat)->GetAmount();
        ShowPots(*table,
                 {table->mTotalDeadBlindValue ? table->mTotalDeadBlindValue : std::max<int64>(0, collected)},
                 false);
        // Comes after the total on purpose of order: if the list has entries, its first one
        // replaces the value just written at index 0.
        ShowPots(*table, table->mSidePotValueList, false);
    }
    // An amount of 0 keeps what each stack holds, writes its text anew and ends any flight.
    for (int32 seat = 0; size_t(seat) < mBettingChipsList.size(); ++seat)
        GetChips(seat)->DisplayBettingChips(0, TableCommonFuction::IsBadBeatCareUserInfo(mGCKey, seat));
}

// --- Bets

void ChipsController::PlayAnimationBettingChip(int32 displaySeatIndex, int64 chip,
                                               packets::_e_select_flag action, MoneyType /*moneyType*/,
                                               float delay, bool playSound, bool stackAnimation,
                                               ChipCategory chipCategory) {
    // Each place has a routine slot of its own, so a new bet replaces one still waiting there and
    // leaves the other seats alone.
    if (const Ref<Chips> stack = GetChips(displaySeatIndex))
        bets_[size_t(displaySeatIndex)].Restart(
            *this, CorBettingChip(stack, chip, action, delay, playSound, stackAnimation, chipCategory));
}

engine::Routine ChipsController::CorBettingChip(Ref<Chips> stack, int64 chip, packets::_e_select_flag action,
                                                float delay, bool playSound, bool stackAnimation,
                                                ChipCategory chipCategory) {
    if (delay > 0) co_await engine::Seconds(delay);
    stack->DisplayChips(chip, action, playSound, true, stackAnimation, false, chipCategory);
}

void ChipsController::ArrangeBettingChips(const TableInfo& tableInfo) {
    for (int32 place = 0; size_t(place) < mBettingChipsList.size(); ++place) {
        const Ref<Chips> stack = GetChips(place);
        // Emptied first, since a place without a seat is skipped below, and DisplayChips returns
        // early for an amount of 0 with an action such as check; either would leave the old bet
        // lying.
        stack->Reset();
        const SeatPtr seat = tableInfo.GetSeatInfoDisplaySeatIndex(place);
        if (!seat) continue;
        const bool care = seat->IsBadBeatCareChip();
        stack->DisplayChips(care ? seat->mBadBeatCareChipValue : seat->mBettingValue, seat->mSelectFlag, true,
                            true, false, care);
    }
    if (mSeatRing) mSeatRing->UpdateUIBadBeatCare(0);
}

// Hidden stacks keep their amounts, so BettingSeats still counts them.
void ChipsController::ShowAllBettingChips(bool isShow) {
    for (const auto& stack : mBettingChipsList) stack->Show(isShow);
}

// Brings flying bets to rest in front of their seats with their present amounts; empty stacks are
// left alone.
void ChipsController::StopAnimationBettingChip() {
    for (int32 seat = 0; size_t(seat) < mBettingChipsList.size(); ++seat)
        GetChips(seat)->DisplayBettingChips(0, TableCommonFuction::IsBadBeatCareUserInfo(mGCKey, seat));
    ClearResultChipList();
}

// The chips of bad-beat care stay in front of their seat.
std::vector<int32> ChipsController::BettingSeats() const {
    std::vector<int32> seats;
    for (int32 seat = 0; size_t(seat) < mBettingChipsList.size(); ++seat)
        if (GetChips(seat)->GetAmount() != 0 && !TableCommonFuction::IsBadBeatCareUserInfo(mGCKey, seat))
            seats.push_back(seat);
    return seats;
}

// Returns the seconds the caller has to wait, or 0 when there is nothing to collect. A second call
// during a collection starts it over.
float ChipsController::MoveAllBettingChips2Pot() {
    if (!Table() || BettingSeats().empty()) return 0;
    collect_.Restart(*this, CorMoveAllBettingChips2Pot());
    return kCollectTime;
}

engine::Routine ChipsController::CorMoveAllBettingChips2Pot() {
    co_await engine::Seconds(kCollectPause);
    // Table and bets are read after the pause, so a table that has gone ends the routine, and a
    // bet that came in meanwhile is collected too.
    const TablePtr table = Table();
    if (!table) co_return;
    for (const int32 seat : BettingSeats()) MoveChip2Pot(seat, 0, GetChips(seat)->GetAmount());
    co_await engine::Seconds(kCollectFlight);
    // A single side pot says no more than the total: {700} with a total of 1000 shows 1000, while
    // {700, 300} shows both entries.
    ShowPots(
        *table,
        table->mSidePotValueList.size() < 2 ? std::vector{table->mTotalPotValue} : table->mSidePotValueList,
        true);
    // Chips::Move leaves the amounts as they were, so BettingSeats still finds the stacks that
    // flew; Reset empties them and puts them back at their places.
    for (const int32 seat : BettingSeats()) GetChips(seat)->Reset();
    // Or they would come back when the ring is turned before the next street.
    for (const SeatPtr& seat : table->mSeatInfoList) seat->mBettingValue = 0;
}

// Sends a seat's piles to a pot one after the other, unfaded, and they vanish on arrival. Indexes
// above 1 go to the second label. A pot in view is met at its chips, a hidden one at the place of
// its label.
void ChipsController::MoveChip2Pot(int32 seatIndex, int32 potIndex, int64 chips) {
    const Ref<Chips> stack = GetChips(seatIndex);
    const Ref<RunItMultiPot> pot = At(_goPots, std::min(potIndex, 1));
    if (stack && pot)
        stack->Move(pot->IsShow() ? pot->GetChipLink() : GetPotTransform(potIndex), kCollectFlight, chips,
                    false, true, true, false);
}

}  // namespace table
