// All-in insurance, jackpots and bingo.
#include "app/process_role.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "net/packets/game/insurance.h"
#include "table/commands/table_rows.h"
#include "table/modes/aof_ui.h"
#include "table/seats/effects/acquired_chips_fx.h"

namespace table {
namespace {

using namespace packets;

// --- Insurance

// The notice opens the offer when it closes.
void AnnounceInsurance(const Stage& stage) {
    stage.popups->ShowTableNoticePopup(stage.gcKey, "", 3.5f, E_NOTICE_TYPE::Notice_Insurance);
}

// Takes the offer as a whole or not at all: each pot's amounts, its cards and the seats of its
// rivals must pass the stage's checks. An offer with an empty pot list passes too, since there is
// nothing in it to fail.
void OfferInsurance(const Stage& stage, const P_AII_Propose_CMD& info) {
    const auto is_possible = [&](const P_AII_Propose_CMD::InsuranceData& pot) {
        return stage.AreAmounts(
                   {pot.potChip, pot.maxPercentPremium, pot.mandatoryPremium, pot.investmentChip}) &&
               stage.AreCards(pot.outsLoseCardList) && stage.AreCards(pot.outsChopCardList) &&
               std::ranges::all_of(pot.otherDataList,
                                   [&](const auto& rival) { return stage.IsSeat(rival.seatIdx); });
    };
    if (!std::ranges::all_of(info.insurDataList, is_possible)) return;
    // The offer is stored before the notice is shown, because the notice opens it when it closes.
    stage.table->mAiiProposeInfo = stage.Share(info);
    AnnounceInsurance(stage);
}

// Replaces the list of seats still to decide, from which NoteDecision then takes one seat after
// another.
void NoteWhoDecides(const Stage& stage, const P_AII_Propose_CMD_INFO& info) {
    stage.table->mAiiSeatList = info.selectingSeatList;
    // Seats the table doesn't have must go: NoteDecision removes only valid seats, so a wrong one
    // would stay in the list and keep the popups open.
    std::erase_if(stage.table->mAiiSeatList, [&](int32 seat) { return !stage.IsSeat(seat); });
    // A watcher has no seat and still gets the notice. With seats 2 and 5 deciding, the player at
    // seat 3 is told here, while the one at seat 2 is told by OfferInsurance.
    const SeatPtr mine = stage.table->GetMySeatInfo();
    // If the player is one of them, the offer brings its own notice.
    if (!mine || std::ranges::count(info.selectingSeatList, mine->mRealSeatIndex) == 0)
        AnnounceInsurance(stage);
}

void NoteDecision(const Stage& stage, const P_AII_Propose_INFO& info) {
    if (stage.IsSeat(info.seatIdx)) stage.table->RemoveAIISeatList(info.seatIdx);
    // Both conditions must hold before the popups close: the packet reports the selection as
    // complete, and no seat is left in the list. The seat is removed first, so the last decision
    // counts itself.
    if (!info.isCompletionSelect || stage.table->GetAIISeatListCount() > 0) return;
    stage.popups->ClosePopup(ui::PopupType::AllinInsurance);
    stage.popups->ClosePopup(ui::PopupType::NoticeMessage);
}

// Adds up the forced premiums of the player's own seat over all pots and shows them as one notice.
// With 300 and 200 for seat 4 and 400 for seat 2, the player at seat 4 reads 500.
void TellForcedPremium(const Stage& stage, const P_AII_Mandatory_INFO& info) {
    const SeatPtr mine = stage.table->GetMySeatInfo();
    int64 premium = 0;
    // A pot that fails a check is left out and the others still count. The running sum is checked
    // together with the premium that is about to be added to it.
    for (const auto& pot : info.mandatoryDataList)
        if (stage.IsSeat(pot.seat) && stage.AreAmounts({premium, pot.mandatoryPremium}) && mine &&
            pot.seat == mine->mRealSeatIndex)
            premium += pot.mandatoryPremium;
    // Nothing was forced on this player, or he has no seat, so there is no notice.
    if (premium == 0) return;
    const MoneyType money = stage.table->mMoneyType;
    stage.popups->ShowNoticeMessage(
        app::FillTerm("insurance_mandatory", app::DisplayChipText(premium, money)), 1.5f,
        ui::NoticeMessage::Type::Normal);
}

// Each payout stands alone: one with an unknown or empty seat or a bad amount is skipped, and the
// rest are still paid.
void PayInsurance(const Stage& stage, const P_AII_Payout_INFO& info) {
    for (const auto& payout : info.payoutDataList) {
        const SeatPtr seat = stage.RequireSeat(payout.seatIdx);
        if (!seat || seat->IsEmpty() || !stage.AreAmounts({payout.userChip, payout.changeChip})) continue;
        const auto drawn = stage.SeatView(payout.seatIdx);
        if (const auto gain = drawn->_acquiredPayOutChipsFX)
            gain->Play(stage.gcKey, payout.changeChip, stage.table->mBBValue, stage.table->mMoneyType,
                       seat->mIsMySeat, true, 0);
        // The stack is replaced by userChip, not raised by changeChip, which serves only the
        // effect. A payout that is applied twice therefore leaves the same stack.
        seat->mUserInfo->SetChip(payout.userChip);
        if (info.isTurnCard) drawn->Refresh();  // after the river, the result shows the stack
    }
}

// --- Jackpots. They are kept for the result's step.

template <class Winner>
bool ArePrizes(const Stage& stage, const std::vector<Winner>& winners) {
    // The winner types differ from packet to packet, but each has a prize. An empty list counts as
    // valid, so a caller that needs a winner must check for one itself.
    return std::ranges::all_of(winners,
                               [&](const Winner& winner) { return stage.AreAmounts({winner.prize}); });
}

void KeepBadBeatJackpot(const Stage& stage, const P_Bad_Beat_Jackpot_INFO& info) {
    // The emptiness test must come first, since front() on an empty vector is undefined. The first
    // winner's table number decides for the whole packet.
    if (info.datas.empty() || uint32(info.datas.front().table_no) != stage.table->mNumber) return;
    const auto has_cards = [&](const BAD_BEAT_JACKPOT_RESULT_DATA& winner) {
        return stage.AreCards({winner.card_num.begin(), winner.card_num.end()});
    };
    // One bad prize or card drops the whole packet, and whatever was kept before stays.
    if (ArePrizes(stage, info.datas) && std::ranges::all_of(info.datas, has_cards))
        stage.view->mBadBeatJackpotInfo = stage.Share(info);
}

// One winner with a bad prize or seat drops the whole list, whereas FillPiggyBank skips just the
// bad entry.
void KeepPiggyJackpot(const Stage& stage, const P_AoF_Omaha_Jackpot_Prize_INFO& info) {
    const auto has_seat = [&](const auto& winner) { return stage.IsSeat(winner.seat_index); };
    if (ArePrizes(stage, info.list_data) && std::ranges::all_of(info.list_data, has_seat))
        stage.view->mPiggyJackpotPrizeInfo = stage.Share(info);
}

void KeepAllInOrFoldJackpot(const Stage& stage, const P_Jackpot_Prize_INFO& info) {
    // The new list replaces the old one; nothing is merged.
    if (stage.IsAllInOrFold()) stage.table->mAofJackpotUserPrizeList = info.list_data;
}

// Only the player's own prizes reach the view. Entries for other seats are passed over.
void FillPiggyBank(const Stage& stage, const P_Piggy_Prize_INFO& info) {
    for (const auto& prize : info.list_data) {
        if (!stage.IsSeat(prize.seat_index) || !stage.AreAmounts({prize.prize})) continue;
        if (const SeatPtr seat = stage.Seat(prize.seat_index); seat && seat->mIsMySeat)
            stage.view->SetPiggyPrizeInfo(prize.rank, prize.prize);
    }
}

// --- Bingo

void ShowBingoBoard(const Stage& stage, int32 tries, int32 resets) {
    // Draws the board from the table's stored list, so callers must bring that list up to date
    // first.
    stage.table->mAofRemainTryLimitCount = tries;
    stage.table->mAofRemainResetEnableCount = resets;
    stage.view->SetBingoBoard(stage.table->mAofBingoBoardConfigList, tries, resets, true);
}

void StartBingo(const Stage& stage, const P_Bingo_Board_Init_INFO& info) {
    if (!stage.IsAllInOrFold()) return;
    stage.table->mAofBingoBoardConfigList = info.list_data;
    // Ends the wait that AwaitNewBingoBoard began when the reset was granted.
    stage.view->SetAofResetFlag(false);
    ShowBingoBoard(stage, info.try_limit_count, info.reset_enable_count);
    // The board's hits would give covered cards away.
    if (app::ProcessRole::isMultiClient && stage.CoversCards())
        stage.view->PlayAnimationAofBingoPanClose();
    else
        stage.view->PlayAnimationAofBingoPanOpen();
    // The callback holds its own copy of the view, because it runs half a second after this call
    // and its stage reference.
    stage.view->After(
        0.5, [view = stage.view] { view->CheckBingo(); }, engine::CallClock::Real);
}

void MarkBingoCells(const Stage& stage, const P_Bingo_Board_Change_INFO& info) {
    if (!stage.IsAllInOrFold()) return;
    // A reference, so that the flags are set in the table's own list, which ShowBingoBoard draws
    // below.
    auto& board = stage.table->mAofBingoBoardConfigList;
    for (const int8 cell : info.list_data) {
        // The sign is tested before the cast, as -1 would become a huge index. On a board of nine
        // cells, 0 to 8 are marked and 9 is logged; with no board at all, cells are ignored
        // without a warning.
        if (cell >= 0 && cell < std::ssize(board))
            board[size_t(cell)].flag = true;
        else if (!board.empty())
            engine::LogWarning("Cmd_P_Bingo_Board_Change_INFO: the board has no cell {}", cell);
    }
    // The counters are taken over and the board is redrawn even if no cell was marked.
    ShowBingoBoard(stage, info.try_limit_count, info.reset_enable_count);
}

void KeepBingoPrizes(const Stage& stage, const P_Bingo_Board_Prize_INFO& info) {
    if (stage.IsAllInOrFold()) stage.table->mAofBingoUserPrizeList = info.list_data;
}

void AwaitNewBingoBoard(const Stage& stage, const P_Bingo_Board_Reset_RES&) {
    if (!stage.IsAllInOrFold()) return;
    // The flag stays set until StartBingo brings the new board and clears it.
    stage.view->SetAofResetFlag(true);
    stage.view->PlayAnimationAofBingoPanClose();
}

void OfferNewBingoBoardAgain(const Stage& stage, const P_Bingo_Board_Reset_RES&) {
    // A refusal leaves the board and the reset flag as they are and tells only the all-in-or-fold
    // UI, which may not exist.
    if (stage.view->_aofUI) stage.view->_aofUI->OnResetRefused();
}

// Ties each packet to its handler. The handlers want a Stage, which AtTable supplies. A bingo
// reset has two ways out: a refusal goes to OfferNewBingoBoardAgain, a success to
// AwaitNewBingoBoard.
const Rows prize_rows{
    For<P_AII_Propose_CMD>().Does(AtTable(OfferInsurance)),
    For<P_AII_Propose_CMD_INFO>().Does(AtTable(NoteWhoDecides)),
    For<P_AII_Propose_INFO>().Does(AtTable(NoteDecision)),
    For<P_AII_Mandatory_INFO>().Does(AtTable(TellForcedPremium)),
    For<P_AII_Payout_INFO>().Does(AtTable(PayInsurance)),

    For<P_Bad_Beat_Jackpot_INFO>().Does(AtTable(KeepBadBeatJackpot)),
    For<P_AoF_Omaha_Jackpot_Prize_INFO>().Does(AtTable(KeepPiggyJackpot)),
    For<P_Jackpot_Prize_INFO>().Does(AtTable(KeepAllInOrFoldJackpot)),
    For<P_Piggy_Prize_INFO>().Does(AtTable(FillPiggyBank)),

    For<P_Bingo_Board_Init_INFO>().Does(AtTable(StartBingo)),
    For<P_Bingo_Board_Change_INFO>().Does(AtTable(MarkBingoCells)),
    For<P_Bingo_Board_Prize_INFO>().Does(AtTable(KeepBingoPrizes)),
    For<P_Bingo_Board_Reset_RES>()
        .OnError(AtTable(OfferNewBingoBoardAgain))
        .Does(AtTable(AwaitNewBingoBoard)),
};

}  // namespace
}  // namespace table
