/*
 * Gives a sequencer step its table, looked up by key, with the checks and changes that steps
 * share. The constructor accepts a missing table or view without complaint; HasRecord and HasView
 * report it, and the other methods use the record and the view's parts on the strength of those
 * two answers. Server seat numbers pass through IsSeat and DisplayIndex before they reach the ring
 * or the chips. Changes go to the record first, and the view is then refreshed from it or given
 * the same value.
 */
#include "table/sequencer/stage.h"

#include <fmt/format.h>

#include "app/real_time.h"
#include "app/sound/sound_manager.h"
#include "app/streaming_mode.h"
#include "engine/base/log.h"
#include "table/model/amounts.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/table_lookups.h"

namespace table {

using engine::Ref;
using namespace packets;
using enum _e_table_state_t;

constexpr float kBlindIconTime = 2.2f, kStraddleBubbleTime = 5;

// A negative time counts as none, so callers may pass a computed sum as it is.
engine::Routine Hold(double seconds) {
    if (seconds > 0) co_await engine::Seconds(seconds);
}

static std::vector<int32> HoleCardValues(const SeatInfo& seat) {
    std::vector<int32> values;
    for (const Card& card : seat.mHoleCardList) values.push_back(card.Value());
    return values;
}

bool IsStreaming() { return app::StreamingMode::Instance()->IsStreamingMode(); }

// The step's name is kept for the messages. The packet is held untyped, so its data lives at least
// as long as this stage; Share gives out typed pointers into it that keep it alive still longer.
Stage::Stage(const char* step, int64 key, std::shared_ptr<const void> packet, double arrival)
    : gcKey(key),
      table(TableCommonFuction::GetTableInfo(key)),
      view(TableCommonFuction::GetHoldemGameTable(key)),
      step_(step),
      packet_(std::move(packet)),
      arrival_(arrival) {
    // All the parts belong to the view and stay null without it.
    if (!view) return;
    ring = view->_seatRing;
    chips = view->_chipController;
    dealer = view->_cardDealingController;
    input = view->_inputController;
    popups = view->_tablePopupController;
}

// The arrival must be on the same real-time clock, or the difference means nothing.
float Stage::Waited() const { return float(app::QNRealTime::time() - arrival_); }

// --- Checks

void Stage::Report(std::string_view what) const {
    TableCommonFuction::ShowQaExceptionPopup(fmt::format("Failed to [{}] {}", step_, what));
}

// Last news may still wait of a table that is gone: the link was lost, or the player has left.
bool Stage::HasRecord() const {
    // A record missing while the view is still there is reported; if both are gone, the answer is
    // a quiet false.
    if (!table && view) Report(fmt::format("TableInfo == null (gcKey={})", gcKey));
    return table != nullptr;
}

bool Stage::HasView() const {
    // The order matters: without a view every part is null as well, so the view comes first and
    // the report names the cause and not a consequence. One report is made at most.
    const std::pair<bool, const char*> parts[] = {
        {bool(view), "HoldemGameTable"},  {bool(ring), "SeatRing"},
        {bool(chips), "ChipsController"}, {bool(dealer), "CardDealingController"},
        {bool(input), "InputController"}, {bool(popups), "TablePopupController"}};
    for (const auto& [exists, name] : parts) {
        if (exists) continue;
        Report(fmt::format("{} == null", name));
        return false;
    }
    return true;
}

bool Stage::IsSeat(int32 seat) const {
    // Needs the record. A number out of range only goes to the log, while RequireSeat reports a
    // valid seat that has nobody's record.
    if (table->IsSeatIndex(seat)) return true;
    engine::LogWarning("{}: the table has no seat {}", step_, seat);
    return false;
}

SeatPtr Stage::RequireSeat(int32 seat) const {
    if (!IsSeat(seat)) return nullptr;
    SeatPtr found = Seat(seat);
    if (!found) Report(fmt::format("SeatInfo == null(SeatIndex={})", seat));
    return found;
}

bool Stage::AreCards(const std::vector<uint16>& values) const {
    // CARD_BLANK is the highest value that passes. An empty list passes too, and only the first
    // wrong value is logged.
    const auto wrong = std::ranges::find_if(values, [](uint16 value) { return value > CARD_BLANK; });
    if (wrong != values.end()) engine::LogWarning("{}: {} is no card", step_, *wrong);
    return wrong == values.end();
}

bool Stage::AreAmounts(const std::vector<int64>& amounts) const {
    // Stops at the first amount that CheckAmount refuses, so later ones go unchecked; an empty
    // list passes.
    return std::ranges::all_of(amounts, [&](int64 amount) { return CheckAmount(step_, amount); });
}

// --- Look-ups

int32 Stage::DisplayIndex(int32 seat) const {
    return TableCommonFuction::ConvertToDisplaySeatIndex(seat, table);
}

Ref<PlayerSeat> Stage::SeatView(int32 seat) const {
    // Needs the ring, so HasView must have answered true. A seat that the table lacks gives null,
    // and HoleCards passes that null on.
    return IsSeat(seat) ? ring->GetPlayerSeat(DisplayIndex(seat)) : nullptr;
}

Ref<PlayerSeat> Stage::MySeatView() const {
    const SeatPtr mine = table->GetMySeatInfo();
    // The player's record holds the server's number, so it takes the same way through IsSeat as
    // any other seat.
    return mine ? SeatView(mine->mRealSeatIndex) : nullptr;
}

Ref<PlayerHoleCards> Stage::HoleCards(int32 seat) const {
    const Ref<PlayerSeat> seat_view = SeatView(seat);
    return seat_view ? seat_view->_playerHoleCards : nullptr;
}

Ref<PlayerHoleCards> Stage::MyHoleCards() const {
    const Ref<PlayerSeat> seat_view = MySeatView();
    return seat_view ? seat_view->_playerHoleCards : nullptr;
}

Ref<Chips> Stage::BetStack(int32 seat) const {
    return IsSeat(seat) ? chips->GetChips(DisplayIndex(seat)) : nullptr;
}

Ref<MultiTableButton> Stage::TableButton() const { return TableCommonFuction::GetMultiTableButton(gcKey); }

bool Stage::IsSpinAndGo() const { return table->mTourType == tour::_e_tour_type::png_game; }

bool Stage::IsAllInOrFold() const { return TableCommonFuction::IsAOFGame(table->mSiNumber); }

bool Stage::HasBingo() const { return IsAllInOrFold() && !TableCommonFuction::IsAOFHeadsUp(gcKey); }

bool Stage::CoversCards() const {
    // The panel exists only for some views, so it is tested before its switch is read.
    return IsStreaming() && view->_streamingTablePanel && view->_streamingTablePanel->mIsOn;
}

int32 Stage::StreetCardCount() const {
    // Any state other than the last two streets counts as 3, even one before the flop.
    // StreetDealingTime differs there and answers 0.
    return table->mState == CO_STATE_BET_LAST ? 5 : table->mState == CO_STATE_BET_THIRD ? 4 : 3;
}

float Stage::StreetDealingTime() const {
    if (table->mState == CO_STATE_BET_SECOND) return CardDefine::FlopCardDealingTime(true, false);
    if (table->mState == CO_STATE_BET_THIRD) return CardDefine::TurnCardDealingTime(true);
    if (table->mState == CO_STATE_BET_LAST) return CardDefine::RiverCardDealingTime(true, false);
    return 0;
}

// --- Record and view together

void Stage::SetStack(int32 seat, int64 amount) const {
    const SeatPtr record = Seat(seat);
    // An amount that is refused leaves the old stack in the record, and the refresh then runs on
    // that.
    if (record && record->mUserInfo && AreAmounts({amount})) record->mUserInfo->SetChip(amount);
    RefreshSeat(seat);
}

void Stage::SetHoleCards(SeatInfo& seat, const std::vector<uint16>& values) const {
    // The game type decides how many cards a hand has, whatever the length of the list.
    seat.SetHoleCards(values, CardDefine::GetHoleCardCount(table->mGameType));
}

void Stage::SetTotalPot(int64 amount) const {
    table->mTotalPotValue = amount;
    view->UpdateUITotalPot(amount, table->mMoneyType, 0);
}

bool Stage::AddToAllBoards(int32 position, uint16 value) const {
    // Place and card are both checked before the first board is touched, so a refusal leaves all
    // boards as they were.
    if (position < TableInfo::Flop1 || position > TableInfo::River) {
        engine::LogWarning("{}: the board has no place {}", step_, position);
        return false;
    }
    if (!AreCards({value})) return false;
    for (int32 board = 0; board < TableInfo::kBoards; ++board)
        table->AddCommunityCards(board, position, CardDefine::GetCardNumber(value),
                                 CardDefine::GetCardSuit(value));
    return true;
}

void Stage::SetBoard(const std::vector<uint16>& values) const {
    table->ClearCommunityCards();
    // Places count from 1: the third value, at index 2, goes to place 3. A refused card is
    // skipped, and those after it keep their own places.
    for (size_t i = 0; i < values.size(); ++i) AddToAllBoards(int32(i) + 1, values[i]);
}

void Stage::NameFoldedHand() const {
    const SeatPtr mine = table->GetMySeatInfo();
    if (!mine || !mine->mIsFoldedInGame) return;
    // The rank is worked out from the cards open on the first board, and nothing is shown when
    // CalcMyRank has no answer.
    const auto open = int32(table->GetCommunityCards(0).size());
    if (const auto rank = TableCommonFuction::CalcMyRank(gcKey, 0, open))
        MySeatView()->_playerStatusPanel->DisplayHand(_e_pkhand(rank->dwResult), 0);
}

void Stage::RefreshSeat(int32 seat) const {
    if (const Ref<PlayerSeat> seat_view = SeatView(seat)) seat_view->Refresh(0);
}

void Stage::ShowPot(int32 index, int64 amount, bool stackAnimation) const {
    chips->UpdateUIPotKRV(index, amount, table->mMoneyType, table->mBBValue, stackAnimation);
}

void Stage::ShowBlindIcon(int32 seat, _e_select_flag blind) const {
    // A post is drawn from its own seat, which needs both the server's number and the display
    // index; the other blinds are drawn in relation to the dealer's seat.
    if (blind == _e_select_flag::CO_BTN_POST)
        ring->ShowBlindIconPB(table->mRingType, seat, DisplayIndex(seat), kBlindIconTime, 0);
    else
        ring->ShowBlindIcon(table->mRingType, blind, DisplayIndex(seat),
                            DisplayIndex(table->mDealerRealSeatIndex), kBlindIconTime, 0);
}

void Stage::ShowStraddleBubble(int32 seat, int32 action, int64 amount, bool isImmediate) const {
    // The caller must have made sure of the seat, as its view is used at once. An action other
    // than the two below shows nothing.
    CommunityController& bubbles = *SeatView(seat)->_communityController;
    if (action == kStraddle)
        bubbles.ShowCommunityBubbleStraddle(gcKey, amount, kStraddleBubbleTime, isImmediate);
    if (action == kNolookAllin)
        bubbles.ShowCommunityBubbleNolookAllin(gcKey, amount, kStraddleBubbleTime, isImmediate);
}

void Stage::ShowCardsOnButton(const SeatInfo& seat) const {
    if (const Ref<MultiTableButton> button = TableButton()) button->SetCard(HoleCardValues(seat));
}

void Stage::SetTimer(SeatInfo& seat, const P_Time_Data& timer) const {
    // The record keeps the numbers as sent together with the arrival time, and the button gets
    // them corrected for the wait. With a maximum of 20, 15 left and 2.7 seconds waited, it is
    // given 15 - 2 = 13 left and 5 + 2.7 = 7.7 gone. What is left does not fall below 0.
    seat.SetTime(timer._ushort_max_timeCount, timer._ushort_timeCount, timer._e_timeTy);
    seat.mStartTime = arrival_;
    if (!seat.mIsMySeat) return;
    const int32 gone_when_sent = timer._ushort_max_timeCount - timer._ushort_timeCount;
    if (const Ref<MultiTableButton> button = TableButton())
        button->SetTime(std::max(timer._ushort_timeCount - int32(Waited()), 0),
                        Waited() + float(gone_when_sent));
}

void Stage::ContinueTimeChips(const P_Time_Data& timer) const {
    // Both the maximum and the count must be positive; otherwise the gauge is left alone. The
    // first flag passed on below is true once the ordinary time is at 0.
    if (timer.total_time_chip_time_max_count <= 0 || timer.total_time_chip_time_count <= 0) return;
    table->SetTimeChipGaugeInfo(timer._byte_seatIdx, timer.total_time_chip_time_max_count,
                                timer.total_time_chip_time_count, timer._ushort_timeCount == 0, true);
}

void Stage::PlaySoundIfShown(int32 sound) const {
    // Several tables may be open at once, and only one that is shown should be heard.
    if (view->IsShow()) app::SoundManager::Instance()->PlaySound(sound);
}

}  // namespace table
