// How a hand opens: antes, blinds, straddles and hole cards.
#include "app/game_setting_manager.h"
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "studio/debug.h"
#include "table/cards/hand_made_signal.h"
#include "table/modes/streaming_table_panel.h"
#include "table/sequencer/bingo.h"
#include "table/sequencer/stage.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;
using enum _e_select_flag;

// The pause after the player's own cards are opened, before bingo cards are highlighted.
constexpr double kOwnCardsTime = 0.7;

// --- Antes and blinds

void NHPLOFXController::CorP_Ante_INFO(const Stage& stage, const P_Ante_INFO& info) {
    // Sums only the entries that pass the tests: posts of 50, 50 and one with an impossible seat
    // give a pot of 100.
    int64 antes = 0;
    for (const P_Ante_INFO::SEAT_DATA& posted : info.seatDataList) {
        if (!stage.IsSeat(posted.seatIdx) || !stage.AreAmounts({posted.postedAnteChip})) continue;
        // The new sum is tested before this entry changes a stack, so the stacks and the pot stay
        // in step. A bad entry above is skipped alone, but a sum out of range ends the loop.
        if (!stage.AreAmounts({antes + posted.postedAnteChip})) break;
        // A valid index may have nobody on it. The ante still counts towards the pot then.
        if (const SeatPtr seat = stage.Seat(posted.seatIdx)) seat->mPostedAnteValue = posted.postedAnteChip;
        stage.SetStack(posted.seatIdx, posted.userChip);
        antes += posted.postedAnteChip;
    }
    stage.SetTotalPot(antes);
    stage.ShowPot(0, antes);
}

// Records who owes which blind before any chips move; CorP_Blind_INFO sets the seat's mark again
// when the blind is posted.
void NHPLOFXController::CorP_Blind_Seat_INFO(const Stage& stage, const P_Blind_Seat_INFO& info) {
    const int32 index = info._byte_seatIdx;
    if (!stage.IsSeat(index)) return;
    _e_select_flag blind{};
    switch (info._byte_blindType) {
        case _e_blind_type::SMALL:
            stage.table->SetSmallBlindSeatIndex(index);
            blind = CO_BTN_SMALL;
            break;
        case _e_blind_type::BIG:
            stage.table->SetBigBlindSeatIndex(index);
            blind = CO_BTN_BIG;
            break;
        case _e_blind_type::POST:
            stage.table->AddPostSeatIndex(index);
            blind = CO_BTN_POST;
            break;
        default:
            // An unknown type leaves before the seat is marked, so an earlier mark isn't
            // overwritten with an empty one.
            return;
    }
    // The table has noted the index already, even if nobody sits there.
    if (const SeatPtr seat = stage.Seat(index)) seat->mSelectFlag = blind;
}

// The order decides when a seat has more than one role: a big blind who is also a post seat is
// shown as the big blind. Without a role the seat's mark and icon stay as they are.
static std::optional<_e_select_flag> BlindOf(const TableInfo& table, int32 seat) {
    if (seat == table.mSBRealSeatIndex) return CO_BTN_SMALL;
    if (seat == table.mBBRealSeatIndex) return CO_BTN_BIG;
    if (table.IsPostSeat(seat)) return CO_BTN_POST;
    return std::nullopt;
}

// Who leaves while blinds are posted and cards dealt is still named here, and his blind stays in the pot.
void NHPLOFXController::CorP_Blind_INFO(const Stage& stage, const P_Blind_INFO& info) {
    TableInfo& table = *stage.table;
    const P_Blind& posted = info.rBlind;
    if (!stage.IsSeat(info.seatIdx) ||
        !stage.AreAmounts({posted._long_betChip, posted._long_deadChip, info.curTotalPot}))
        return;

    // Dead chips add up over the packets, while curTotalPot replaces its last value. With 50 dead
    // and a curTotalPot of 150 the total is 200; if the next packet brings no dead chips and 250,
    // it is 300.
    table.mTotalDeadBlindValue += posted._long_deadChip;
    if (table.mTotalDeadBlindValue != 0) stage.ShowPot(0, table.mTotalDeadBlindValue, true);
    stage.SetTotalPot(table.mTotalDeadBlindValue + info.curTotalPot);
    const SeatPtr seat = stage.Seat(info.seatIdx);
    if (!seat) return;
    // Only the live part counts as the seat's bet. CorP_Straddle_INFO later subtracts it from what
    // a straddle adds.
    seat->mBettingValue = posted._long_betChip;
    if (const auto blind = BlindOf(table, info.seatIdx)) {
        stage.ShowBlindIcon(info.seatIdx, *blind);
        seat->mSelectFlag = *blind;
    }
    stage.SetStack(info.seatIdx, info.userChip);
    stage.BetStack(info.seatIdx)->DisplayBettingChips(posted._long_betChip, false, ChipCategory::Bet);
}

// --- Straddles

void NHPLOFXController::CorP_Straddle_Reserv_INFO(const Stage& stage, const P_Straddle_Reserv_INFO& info) {
    // The record and the view are updated apart from each other, so one is kept right when the
    // other is missing.
    if (const SeatPtr seat = stage.Seat(info.SeatIdx)) seat->mIsStraddleOn = info.is_Accep;
    if (const Ref<PlayerSeat> seat_view = stage.SeatView(info.SeatIdx))
        seat_view->ShowReserveStraddleHUD(info.is_Accep, false);
}

void NHPLOFXController::CorP_Straddle_CMD(const Stage& stage, const P_Straddle_CMD& info) {
    const SeatPtr seat = stage.RequireSeat(info.SeatIdx);
    if (!seat || !stage.AreAmounts({info.straddle_account, info.no_look_allin_account})) return;
    if (seat->mIsMySeat) {
        // If the setting is off or a no-look all-in has been made, the player's own seat gets
        // neither the popup nor the turn effect. Other seats get just the effect.
        if (!app::GameSettingManager::Instance()->IsStradle() || stage.table->mIsExcuteNolookAllin) return;
        stage.popups->ShowStraddlePopup(stage.gcKey, info.TimeCount, info.max_timeCount,
                                        info.straddle_account, info.no_look_allin_account,
                                        info.is_straddle_butt_activ);
    }
    stage.SeatView(info.SeatIdx)->ShowMyTurnEffect(true, false, false);
}

void NHPLOFXController::CorP_Straddle_INFO(const Stage& stage, const P_Straddle_INFO& info) {
    // Done before the tests, so the toggle is updated even if the rest of the packet is dropped.
    stage.view->UpdateDisableStraddleToggle(stage.table->GetMySeatInfo(), false);
    const Ref<PlayerSeat> seat_view = stage.SeatView(info.SeatIdx);
    if (!seat_view || !stage.AreAmounts({info.account, info.userchip})) return;

    stage.ShowStraddleBubble(info.SeatIdx, info.action, info.account, false);
    // With an amount of 0 no chips move and no stack changes, but the bubble is shown and the turn
    // effect still ends.
    if (const SeatPtr seat = stage.Seat(info.SeatIdx); seat && info.account > 0) {
        const bool straddles = info.action == Stage::kStraddle;
        // The old bet has to be fetched as the new one is stored, because the total below needs
        // both.
        const int64 blind = std::exchange(seat->mBettingValue, info.account);  // is in the total already
        stage.chips->PlayAnimationBettingChip(seat->mDisplaySeatIndex, info.account,
                                              straddles ? CO_BTN_BET : CO_BTN_ALLIN, stage.table->mMoneyType,
                                              0, true, true,
                                              straddles ? ChipCategory::Straddle : ChipCategory::NolookAllin);
        stage.SetStack(info.SeatIdx, info.userchip);
        // Only the difference is new money: a straddle of 200 over a blind of 100 raises the total
        // by 100. The lower bound of 0 keeps the total from shrinking if the amount is below the
        // blind.
        stage.SetTotalPot(stage.table->mTotalPotValue + std::max<int64>(info.account - blind, 0));
    }
    seat_view->ShowMyTurnEffect(false, false, false);
}

// --- Hole cards

static void TakeHoleCards(const Stage& stage, const P_PCard_INFO& info) {
    for (const P_PCard_INFO::SEAT_PCARD& dealt : info._list_seatPCard) {
        const List<uint16>& values = dealt._rPCards._list_cardVal;
        // The index is tested before the lookup. A seat that is missing or has impossible cards is
        // skipped alone, and the others still get theirs.
        const SeatPtr seat = stage.IsSeat(dealt._byte_seatIdx) ? stage.Seat(dealt._byte_seatIdx) : nullptr;
        if (!seat || !stage.AreCards(values)) continue;
        stage.SetHoleCards(*seat, values);
        if (seat->mIsMySeat && !stage.view->IsShow()) stage.ShowCardsOnButton(*seat);
    }
}

// False when cards that should lie face up don't.
static bool OpenOwnCards(const Stage& stage) {
    // Without a view of the player's own there is nothing to open, and true keeps the caller from
    // redrawing.
    const Ref<PlayerSeat> seat_view = stage.MySeatView();
    if (!seat_view) return true;
    const SeatPtr seat = stage.table->GetMySeatInfo();
    seat_view->Refresh(0);
    seat_view->_playerHoleCards->_cardOpen = false;
    // Covered cards count as opened, and the animation isn't even started for them.
    const bool opened =
        stage.CoversCards() || seat_view->_playerHoleCards->PlayOpenCardAnimation(false, true, -1);

    stage.ShowCardsOnButton(*seat);
    if (IsStreaming() && stage.view->_streamingTablePanel) stage.view->_streamingTablePanel->SetCard(*seat);
    // False needs both: the animation didn't open the cards, and the seat's record says that they
    // should be open.
    return opened || !seat->IsCardOpen();
}

static void RedrawOwnCards(const Stage& stage) {
    if (const Ref<PlayerHoleCards> hole_cards = stage.MyHoleCards()) hole_cards->Refresh();
    if (stage.IsSpinAndGo())
        studio::QNDebug::LogErr("", "Player Card Open Erorr PNG[{}]", stage.table->mSngMultiple);
    else
        studio::QNDebug::LogErr("", "Player Card Open Erorr");
}

// The cards are recorded first, so the dealing finds them in the table it is given. Opening waits
// until the dealing is over, and a failed opening is redrawn after the pause.
Routine NHPLOFXController::CorP_PCard_INFO(const Stage& stage, const P_PCard_INFO& info) {
    TakeHoleCards(stage, info);
    co_await Hold(stage.dealer->PlayHoleCardDealing(stage.table));
    const bool opened = OpenOwnCards(stage);
    co_await Hold(kOwnCardsTime);
    HighlightBingoCards(stage);
    if (!opened) RedrawOwnCards(stage);
}

// Needs the player's hole cards on record, so it has to come after CorP_PCard_INFO has stored
// them.
void NHPLOFXController::CorP_CardHand_INFO(const Stage& stage, const P_CardHand_INFO& info) {
    const SeatPtr seat = stage.table->GetMySeatInfo();
    if (!seat) return stage.Report("MySeatInfo == null");
    if (seat->mHoleCardList.empty()) return stage.Report("MyHoleCard == null");

    const _e_pkhand hand = info._rCardHand._uint_handResultHi;
    // The result is recorded only while the cards are closed, and not at spin-and-go tables. The
    // hand's name is displayed in either case.
    if (!stage.IsSpinAndGo() && !seat->IsCardOpen()) seat->mResultHand = hand;
    // When all are in, the board's step doesn't wait for its cards.
    const float delay = stage.table->mIsShowdown ? stage.StreetDealingTime() : 0;
    stage.MySeatView()->_playerStatusPanel->DisplayHand(hand, delay);
    // Carries the same delay as the panel, so both change together. The count is that of the first
    // board, for instance 3 after the flop.
    app::SignalManager::Instance()->EmitUpdateHandMade(0, int32(stage.table->GetCommunityCards(0).size()),
                                                       delay, stage.gcKey);
}

}  // namespace table
