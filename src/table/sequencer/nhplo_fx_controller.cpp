#include "table/sequencer/nhplo_fx_controller.h"

#include <algorithm>

#include "app/real_time.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/stage.h"

namespace table {

using engine::Routine;

// --- Entry points

#define ENTRY(PACKET, THEN)                                                                           \
    void NHPLOFXController::Push_##PACKET(std::shared_ptr<const packets::PACKET> info, int64 gcKey) { \
        m##PACKET.push_back({std::move(info), app::QNRealTime::time()});                              \
        THEN;                                                                                         \
    }
#define ENTRY_STEP(STATE, NUMBER, PACKET, ...) ENTRY(PACKET, Request(FXState::STATE, gcKey))
#define ENTRY_HELD(PACKET) ENTRY(PACKET, (void)gcKey)
TABLE_STEPS(ENTRY_STEP)
TABLE_HELD_PACKETS(ENTRY_HELD)

static bool EndsHand(FXController::FXState state) {
    return state == FXController::FXState::Rusult || state == FXController::FXState::RunItMultiTime;
}

// Cards that a player shows don't wait. But the player may: with all others after a move, or for the seat.
bool NHPLOFXController::IsThereWhoShows() const {
    const auto seat = mP_Show_PCard_Open_INFO.back().packet->_byte_seatIdx;
    const auto is_seat = [&](const auto& waiting) { return waiting.packet->_byte_seatIdx == seat; };
    return !IsExistReservedFXState(FXState::TableDataInfo) && !IsExistReservedFXState(FXState::ShowCard) &&
           std::ranges::none_of(mP_Seat_INFO, is_seat);
}

void NHPLOFXController::Request(FXState fxState, int64 gcKey) {
    if (fxState == FXState::StageNumberInfo) mTempRitConfirmCmdQue.clear();  // none outlives its hand
    if (EndsHand(fxState)) between_hands_ = true;
    if (fxState == FXState::BlindAndPostChips || fxState == FXState::HoleCardDealing) between_hands_ = false;
    SetFXState(fxState, gcKey, fxState == FXState::ShowCard && IsThereWhoShows());
    if (fxState == FXState::Rusult) SetLastPlayInfo(gcKey);
}

// The server doesn't repeat these, or what it sends before the whole table builds on them: where the player
// plays, who else sits there, and how the tournament goes.
bool NHPLOFXController::IsLasting(FXState fxState) {
    using enum FXState;
    static constexpr FXState kLasting[] = {
        TableEnterStart,       OptionInfo,      TableDataInfo, TableEnterComplete, SeatInfo, FinalTableNotice,
        FinalTableShuffleSeat, TourneyRangking, TourneyRebuy,
    };
    return std::ranges::find(kLasting, fxState) != std::end(kLasting);
}

void NHPLOFXController::Clear() {
    Drop(true);
    between_hands_ = false;
}

void NHPLOFXController::Drop(bool lasting_too) {
    // A turn may be offered before the table is sent anew, and its request has to name the present state.
    const auto view = mP_Table_State_INFO.empty() ? nullptr : GetObject().GetAbove<HoldemGameTable>();
    if (const TablePtr table = view ? view->GetTableInfo() : nullptr)
        table->mState = mP_Table_State_INFO.back().packet->_uint_tableState;
    FXController::Clear();
#define EMPTY_HELD(PACKET) m##PACKET.clear();
#define EMPTY_STEP(STATE, NUMBER, PACKET, ...) \
    if (lasting_too || !IsLasting(FXState::STATE)) EMPTY_HELD(PACKET)
    TABLE_STEPS(EMPTY_STEP)
    TABLE_HELD_PACKETS(EMPTY_HELD)
}

void NHPLOFXController::SkipToPresent() {
    // Before the server has answered, the next hand may have begun unheard.
    const bool knows_all = IsBehind();
    StopAllRoutines();  // the running step may belong to a hand that is long over
    const std::deque<FXState> waiting = Reserved();
    auto rewards = std::exchange(mP_TGM_Reward_NOTI, {});  // the rankings take them
    Drop(false);
    mP_TGM_Reward_NOTI = std::move(rewards);
    const auto view = GetObject().GetAbove<HoldemGameTable>();
    for (const FXState state : waiting)
        if (view && IsLasting(state)) SetFXState(state, view->GetGCKey());
    // The hand's end won't be shown any more, and this waited for it.
    if (view && knows_all && between_hands_)
        view->LeaveAfterHand();
    else if (const TablePtr table = view ? view->GetTableInfo() : nullptr)
        TableCommonFuction::ShowAllinMoney(*table);
}

bool NHPLOFXController::IsHandEnding() const {
    return EndsHand(GetState()) || std::ranges::any_of(Reserved(), EndsHand);
}

bool NHPLOFXController::CheckExistResultInfo() const {
    return !mP_GENERAL_Rank_Change_NOTI.empty() && !mP_TGM_Reward_NOTI.empty();
}

// --- Steps

// What all steps share. The packet is used up whatever happens.
template <class Packet, class Pace>
Routine NHPLOFXController::Play(Queue<Packet>& queue,
                                Pace (NHPLOFXController::*step)(const Stage&, const Packet&),
                                const char* name, Needs needs, int64 gcKey) {
    const Arrival<Packet> arrival = Take(queue);
    if (!arrival.packet) co_return;

    const Stage stage(name, gcKey, arrival.packet, arrival.time);
    if (needs != Needs::Nothing && !stage.HasRecord()) {
        co_await engine::NextFrame();
        co_return;
    }
    if (needs == Needs::View && !stage.HasView()) co_return;

    if constexpr (std::is_same_v<Pace, Timed>)
        co_await (this->*step)(stage, *arrival.packet);
    else
        (this->*step)(stage, *arrival.packet);
}

Routine NHPLOFXController::Step(FXState fxState, int64 gcKey) {
#define CASE(STATE, NUMBER, PACKET, NEEDS, PACE) \
    case FXState::STATE:                         \
        return Play(m##PACKET, &NHPLOFXController::Cor##PACKET, "Cor" #PACKET, Needs::NEEDS, gcKey);
    switch (fxState) {
        TABLE_STEPS(CASE)
        case FXState::RunItMultiTime:
            return CorRit(gcKey);
        default:
            return FXController::Step(fxState, gcKey);
    }
}

}  // namespace table
