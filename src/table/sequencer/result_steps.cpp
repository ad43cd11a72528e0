// The end of a hand: pots, level-ups, bounties, settling, and telling the server that all was shown.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/last_played_game.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "net/packets/game/players.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/system/limits.h"
#include "table/input/action_controls.h"
#include "table/input/seat_requests.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/bingo.h"
#include "table/sequencer/pay_out.h"
#include "ui/popup/popup_manager.h"

namespace table {

using app::MoneyType;
using engine::Ref;
using engine::Routine;
using namespace packets;
using TourType = tour::_e_tour_type;

// All in seconds, as Hold and the toasts take them.
constexpr float kLevelUpTime = 1, kBountyTime = 4.15f, kBeforeHandEnd = 0.5f, kAfterHandEnd = 1,
                kToastTime = 2;

// --- Level-ups

constexpr int8 kNotMine = -1;

// Whose they are is settled at once: by the next result this screen may show another table, with the player
// in the seat of one who is on the list. Other players' entries lose their seat, and only cost the wait.
void NHPLOFXController::SetLevelUpInfo(int64 gcKey, LevelUpList levelUpInfoList) {
    // Without a seat of the player's own, every entry is marked as not his.
    const SeatPtr mine = TableCommonFuction::GetMyPlayerSeatInfo(gcKey);
    _levelUpInfo = std::move(levelUpInfoList);
    for (auto& level_up : _levelUpInfo)
        if (!mine || level_up.seat != mine->mRealSeatIndex) level_up.seat = kNotMine;
}

float NHPLOFXController::DisplayLevelUp(const TablePtr& tableInfo) {
    // Without a table the list is kept, not used up.
    if (!tableInfo || _levelUpInfo.empty()) return 0;
    // The list is emptied as it is read, so that the next result neither sets the level nor waits
    // for it again. The wait is the same whether one entry or several are in it, and whether or
    // not one is the player's.
    for (const auto& level_up : std::exchange(_levelUpInfo, {}))
        if (level_up.seat != kNotMine) app::AccountManager::Instance()->level = level_up.afterLevel;
    return kLevelUpTime;
}

// --- Bounties

// Answers the seconds that it takes. Only the first effect of each kind sounds.
static float PlayBountyFX(const Stage& stage, const P_TGM_Bounty_Chip_Info& info) {
    // Compares each seat's new bounty with the recorded one to choose the effect. In an mtt_game,
    // 500 that becomes 750 plays a win of 250 in gold; 0 that becomes 500 is just recorded, and so
    // is an unchanged amount. A bounty that is now 0 plays the loss.
    const TourType kind = stage.table->mTourType;
    const bool shows_wins = kind == TourType::mtt_game || kind == TourType::mtt_game_poker_chip;
    const MoneyType money = kind == TourType::mtt_game ? MoneyType::Gold : MoneyType::Poker_Chip;
    // A hidden table starts with both kinds already silent, so none of its effects sounds.
    bool silent_win = !stage.view->IsShow(), silent_loss = silent_win;
    float seconds = 0;
    for (const auto& entry : info.list_data) {
        const SeatPtr seat = stage.Seat(entry.seatIdx);
        const int64 bounty = entry.player_title_bounty_chip;
        if (!seat || !seat->mUserInfo || !stage.AreAmounts({bounty})) continue;
        // The record takes the new bounty before anything is decided, so it is right even for the
        // entries that show no effect.
        const int64 before = std::exchange(seat->mUserInfo->_bounty, bounty);
        if (bounty != 0 && (before == 0 || before == bounty)) continue;

        const Ref<PlayerSeat> seat_view = stage.SeatView(entry.seatIdx);
        // The exchange passes the old value on and leaves true behind: the first effect of the
        // kind gets the sound, later ones do not.
        if (bounty == 0)
            seat_view->PlayPortraitFX(PlayerPortraitFX::Type::BountyLose, 0, MoneyType::Gold,
                                      std::exchange(silent_loss, true));
        else if (shows_wins)
            seat_view->PlayPortraitFX(PlayerPortraitFX::Type::BountyWin, bounty - before, money,
                                      std::exchange(silent_win, true));
        // A loss adds no time of its own. Effects run side by side, so several wins still take one
        // kBountyTime and not a sum.
        if (bounty != 0) seconds = kBountyTime;
        seat_view->_playerHoleCards->Show(false);
        if (seat->mIsMySeat) seat_view->_playerStatusPanel->ResetHandText();
    }
    return seconds;
}

static Routine PlayBounties(const Stage& stage, const P_TGM_Bounty_Chip_Info& info) {
    // The effects start at once, and the seats are refreshed only after their time is up. Both
    // references must stay valid through the wait.
    co_await Hold(PlayBountyFX(stage, info));
    for (const auto& entry : info.list_data) stage.RefreshSeat(entry.seatIdx);
}

// --- The result

static void OfferToShowCards(const Stage& stage) {
    // This command is not received but made here, so that the action controls can offer the two
    // buttons as they would any other selection.
    const auto offer = std::make_shared<P_Select_CMD>();
    offer->_rSelect._int_btnFlags = _e_select_flag::CO_BTN_SHOWCARDS | _e_select_flag::CO_BTN_YOUWONDONTSHOW;
    stage.input->_actionControls->Set(stage.gcKey, offer);
    stage.input->SetControls(InputController::None);
}

// An automatic chip-down must be asked for before the hand ends, so the stack to come is judged.
static void CheckChipDown(const Stage& stage, const P_Result_INFO& info) {
    const SeatPtr mine = stage.table->GetMySeatInfo();
    if (!mine || !mine->mUserInfo || !stage.IsAllInOrFold()) return;
    UserInfo& player = *mine->mUserInfo;
    // The player's shares are put on the stack just for the check, and the stack is restored at
    // the end, because the pay-out has yet to be played. With 300 in front and shares of 500 and
    // 200, the button is judged by 1,000, and then the record holds 300 again.
    const int64 stack = player._chips;
    for (const POT_RETURN& pot : info.potReturnList)
        for (const POT_RETURN::ReturnChip& share : pot.returnChipList)
            if (share.seat == mine->mRealSeatIndex && stage.AreAmounts({share.chip, player._chips}))
                player.SetAddChip(share.chip);
    stage.view->CheckChipDownButtonEnable();
    player.SetChip(stack);
}

static void SendHandEnd(const Stage& stage) {
    // Setting the hand number to 0 marks this hand as reported. CorP_Auto_Settle_INFO looks for
    // that mark before it sends.
    stage.view->SendGameEndReq(std::exchange(stage.table->mHandNumber, 0), 0);
}

Routine NHPLOFXController::CorP_Result_INFO(const Stage& stage, const P_Result_INFO& sent) {
    // The packet is const, so a copy is cleared of players with an impossible seat or amount. The
    // copy lives in the routine's frame and so outlasts every wait below, which the pay-out
    // depends on.
    P_Result_INFO info = sent;
    std::erase_if(info.resultList, [&](const RESULT_DATA& player) {
        return !stage.IsSeat(player.seatIdx) || !stage.AreAmounts({player.returnHiChip, player.bbc_Chip});
    });
    // Offered before the pay-out starts, so the player can choose while the pots are being played.
    if (Take(mP_Show_PCard_Open_CMD).packet) OfferToShowCards(stage);
    stage.table->mIsResultState = true;
    stage.view->ShowSidePotUI(false);
    stage.SetBoard(info.rBCard._list_cardVal);
    // Must come before the pay-out: it adds the shares to the stack as it stood before them.
    CheckChipDown(stage, info);

    PayOut pay_out(stage, info);
    co_await pay_out.Play();
    // DisplayLevelUp is called only when Play has ended, so the account's level does not change
    // while the pots are still being played. Its second is added to the pay-out's own time.
    co_await Hold(pay_out.DisplayTime() + DisplayLevelUp(stage.table));

    // Who moves to another table has no part in what follows.
    const bool moves = stage.table->GetMySeatInfo() && TableCommonFuction::IsReserveMoveTable(stage.gcKey);
    // LeaveAfterHand is asked here only of a seated player with a move reserved. If it answers
    // true, the routine ends without bingo, bounties, the hand's end report or EndHand.
    if (moves && stage.view->LeaveAfterHand()) co_return;

    if (stage.HasBingo()) co_await PlayJackpotAndBingo(stage);
    // The pointer lives until the statement ends, which keeps the packet alive while PlayBounties
    // waits on a reference to it.
    if (const auto bounties = Take(mP_TGM_Bounty_Chip_Info).packet) co_await PlayBounties(stage, *bounties);
    co_await Hold(kBeforeHandEnd);
    if (!stage.view->LeaveAfterHand()) {
        // When the result is marked for settling, the report is left to CorP_Auto_Settle_INFO, so
        // that the settling is shown before the server hears of the end.
        if (!info.auto_settle) SendHandEnd(stage);
        co_await Hold(kAfterHandEnd);
    }
    // From here on the clean-up runs whether or not the player has left after the hand.
    if (stage.view->_streamingTablePanel) stage.view->_streamingTablePanel->ClearCard();
    stage.view->EndHand();
}

void NHPLOFXController::SetLastPlayInfo(int64 gcKey) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    // Someone who only watches leaves the earlier record as it is, and so do the two mtt kinds
    // below.
    if (!table || !table->IsMyPlayerInTable()) return;
    const TourType kind = table->mTourType;
    if (kind == TourType::mtt_game || kind == TourType::mtt_game_poker_chip) return;
    // A ring table, of kind none, is remembered by its smallest buy-in and the others by the
    // tournament's. Only png_game takes its option number from mSngOptionNo.
    app::LastPlayedGameManager::Instance()->SetLastPlayedGame({
        .SiNo = table->mSiNumber,
        .BuyIn = kind == TourType::none ? table->mMinBuyinValue : table->mTourBuyinValue,
        .MaxPlayers = table->GetSeatMaxCount(),
        .GameOptionNo = kind == TourType::png_game ? table->mSngOptionNo : table->mGameOptionNumber,
        .MttType = kind,
    });
}

// --- Chips that the server takes off the table

static void ExplainSettling(const P_Auto_Settle_INFO& info) {
    const auto popups = ui::PopupManager::Instance();
    if (info.auto_settle_type == _e_auto_settle_type::chip_down)
        return popups->ShowToastPopup(engine::Terms::Text("chipdown_tooltips"), kToastTime,
                                      app::Toast::Icon::Check);
    // Without loaded limits the text is still shown, with a limit of 0.
    const auto& limits = app::DataManager::Instance()->BetLimitInfo;
    popups->ShowToastPopup(
        app::FillTerm("krv_regulation_limit_wash_main",
                      app::DisplayChipText(limits ? limits->ring_gold : 0, MoneyType::Gold),
                      app::DisplayChipText(info.settle_chip, MoneyType::Gold)),
        kToastTime, app::Toast::Icon::Info);
}

void NHPLOFXController::CorP_Auto_Settle_INFO(const Stage& stage, const P_Auto_Settle_INFO& info) {
    const SeatPtr seat = stage.RequireSeat(info.seatIdx);
    if (!seat || !stage.AreAmounts({info.table_chip, info.settle_chip})) return;
    // The type is stored even when it is none. That case is then reported and goes no further: no
    // animation, and no report of the hand's end from here.
    seat->mAutoSettleType = info.auto_settle_type;
    if (info.auto_settle_type == _e_auto_settle_type::none) return stage.Report("_e_auto_settle_type.none");

    seat->mIsAutoSettle = true;
    // The seat is tested first, so another player's settling does not use up the one explanation
    // meant for this player.
    if (seat->mIsMySeat && std::exchange(stage.table->mIsFirstAutoSettle, false)) ExplainSettling(info);
    stage.SeatView(info.seatIdx)
        ->PlayAnimationAutoSettle(info.table_chip, info.settle_chip, seat->mIsMySeat, info.auto_settle_type,
                                  0);
    if (stage.table->mHandNumber != 0) SendHandEnd(stage);  // once, however many seats are settled
}

}  // namespace table
