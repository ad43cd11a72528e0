/*
 * Turns the bingo cells and the two prize lists of the table's record into animations on the view.
 * Entering a table draws the board and, once it has opened, lights the cells that the hole cards
 * match; the end of a hand plays the jackpot, the marks and the prizes, in that order. Both prize
 * lists are emptied as they are read, so a prize isn't played again with the next hand. Each path
 * that lights or marks cells first asks whether the board is covered.
 */
#include "table/sequencer/bingo.h"

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "net/packets/game/table_state.h"

namespace table {

using engine::Ref;
using engine::Routine;
using engine::Seconds;
using namespace packets;

// In seconds. A hand with a jackpot and a bingo prize of the player's own holds the steps for 5 +
// 0.8 + 1.2 + 5 = 12.
constexpr double kPanOpenTime = 0.5, kJackpotTime = 5, kMarkTime = 0.8, kLineTime = 1.2, kPrizeTime = 5;

// The board would tell an audience which cards the player holds.
static bool IsBoardCovered(const Stage& stage) {
    return app::ProcessRole::isMultiClient && stage.CoversCards();
}

// Draws from the record, so the cells and both counts have to be stored there first.
static void ShowBoard(const Stage& stage) {
    const TableInfo& table = *stage.table;
    stage.view->SetBingoBoard(table.mAofBingoBoardConfigList, table.mAofRemainTryLimitCount,
                              table.mAofRemainResetEnableCount, true);
}

void HighlightBingoCards(const Stage& stage) {
    const Ref<PlayerHoleCards> hole_cards = stage.MyHoleCards();
    if (!hole_cards || !stage.HasBingo() || IsBoardCovered(stage)) return;
    const auto& cells = stage.table->mAofBingoBoardConfigList;
    const auto& cards = stage.table->GetMySeatInfo()->mHoleCardList;
    for (const _s_bingo_board_config& cell : cells) {
        for (size_t card = 0; card < cards.size(); ++card) {
            // A flagged cell is passed over. If the second card has the value 12, each open cell
            // with the number 12 lights up, and so does the card at index 1.
            if (cell.flag || cell.bingo_number != cards[card].Value()) continue;
            stage.view->PlayAnimationAofHighLight(cell.bingo_index);
            hole_cards->ShowBingoEffect(int32(card), true);
        }
    }
}

void RestoreBingo(const Stage& stage, const P_Table_Data_INFO& info) {
    TableInfo& table = *stage.table;
    stage.view->ShowAofUI(table.mSiNumber, table.mGameOptionNumber, stage.gcKey, !stage.HasBingo());
    if (!stage.HasBingo()) return;

    stage.view->SetBingoPrize(table.mAofBingoMaxPrizeValue, table.mSiNumber);
    // A packet without cells leaves the record's board and counts as they are.
    if (!info.bingo_board_config_list.empty()) {
        table.mAofBingoBoardConfigList = info.bingo_board_config_list;
        table.mAofRemainTryLimitCount = info.remain_try_limit_count;
        table.mAofRemainResetEnableCount = info.remain_reset_enable_count;
        ShowBoard(stage);
    }
    if (const Ref<PlayerSeat> mine = stage.MySeatView()) mine->Refresh(0);

    if (IsBoardCovered(stage)) return stage.view->PlayAnimationAofBingoPanClose();
    if (info.bingo_board_config_list.empty() && !(app::ProcessRole::isMultiClient && IsStreaming())) return;
    stage.view->PlayAnimationAofBingoPanOpen();
    // The stage is captured by value, since this runs half a second after RestoreBingo has
    // returned.
    const auto check = [stage] {
        if (stage.view->GetTableInfo() != stage.table) return;  // the view has gone to another table
        stage.view->CheckBingo();
        HighlightBingoCards(stage);
    };
    stage.view->After(kPanOpenTime, check, engine::CallClock::Real);
}

bool ShowJackpotWinner(const Stage& stage, const std::vector<_s_jackpot_user_prize_data>& winners) {
    const UserPtr user = winners.empty() ? nullptr : stage.table->GetUserInfo(winners.front().user_no);
    // On false, PlayJackpotAndBingo goes on to the marks without waiting the jackpot's five
    // seconds.
    if (!user || !stage.AreAmounts({winners.front().prize})) return false;
    stage.popups->ShowAOFJackPotPopup(stage.gcKey, user->_userNumber, user->_nickName, user->_avatarImageName,
                                      winners.front().prize, int32(stage.table->mSiNumber), user->_userlabel,
                                      user->_country);
    return true;
}

static void MarkBoard(const Stage& stage) {
    const auto& cells = stage.table->mAofBingoBoardConfigList;
    // A covered board gets no animations, but its record is still drawn below.
    if (!IsBoardCovered(stage)) {
        for (const _s_bingo_board_config& cell : cells)
            if (!cell.flag) stage.view->PlayAnimationAofNoHit(cell.bingo_index);
        for (const _s_bingo_board_config& cell : cells)
            if (cell.flag) stage.view->PlayAnimationAofBingo(cell.bingo_index);
    }
    if (const Ref<PlayerSeat> mine = stage.MySeatView()) {
        mine->Refresh(0);
        // Takes back the light that HighlightBingoCards put on the hole cards.
        for (const int32 card : {0, 1}) mine->_playerHoleCards->ShowBingoEffect(card, false);
    }
    ShowBoard(stage);
}

static Routine PlayBingoPrizes(const Stage& stage) {
    const auto prizes = std::exchange(stage.table->mAofBingoUserPrizeList, {});
    // Empty means that the player won nothing, which a prize of 0 doesn't. If the list names him
    // twice, the later amount counts.
    std::optional<int64> my_prize;
    for (const _s_bingo_user_prize_data& won : prizes) {
        if (!stage.AreAmounts({won.prize})) continue;
        if (won.user_no == app::AccountManager::Instance()->userNumber)
            my_prize = won.prize;
        else if (const Ref<PlayerSeat> seat_view = stage.ring->GetPlayerSeatOfUser(won.user_no))
            seat_view->Play_BingoEffect();
    }
    if (!my_prize) {
        // Others' prizes hold the table as long as his own would: 1.2 + 5 = 6.2 seconds. An empty
        // list takes no time.
        if (!prizes.empty()) co_await Seconds(kLineTime + kPrizeTime);
        co_return;
    }
    stage.view->SetBingoEff();
    co_await Seconds(kLineTime);
    // The effect may have ended during the wait; then the amount isn't played.
    if (!stage.view->IsBingoEff()) co_return;
    stage.view->PlayAnimationBingoEffect(*my_prize);
    co_await Seconds(kPrizeTime);
}

// The stage is held by reference across the waits, so the caller has to keep it alive until the
// routine ends.
Routine PlayJackpotAndBingo(const Stage& stage) {
    if (ShowJackpotWinner(stage, std::exchange(stage.table->mAofJackpotUserPrizeList, {})))
        co_await Seconds(kJackpotTime);
    MarkBoard(stage);
    co_await Seconds(kMarkTime);
    co_await PlayBingoPrizes(stage);
}

void NHPLOFXController::CorP_Jackpot_Prize_INFO(const Stage& stage, const P_Jackpot_Prize_INFO& info) {
    if (stage.IsAllInOrFold()) ShowJackpotWinner(stage, info.list_data);
}

// The prizes reach the record through their command, and the hand's result shows them.
void NHPLOFXController::CorP_Bingo_Board_Prize_INFO(const Stage&, const P_Bingo_Board_Prize_INFO&) {}

}  // namespace table
