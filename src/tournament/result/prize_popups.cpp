/*
 * Fills the compact result popups from the reward notice. Fill does the shared work in a fixed
 * order: texts, trophy, prizes and buttons, then the FillMore hook, then the sounds. The plain
 * popup leaves the hook empty; the KRV one uses it for the knocked-out players and the ranking
 * points, and to withdraw the button for watching. The click handlers go on to watch or leave only
 * once CloseAnswered has agreed.
 */
#include "tournament/result/prize_popups.h"

#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/parts/leave_table.h"
#include "tournament/result/tournament_result_popup.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

// Both classes stand under one popup type. The plain one adds a path, and a caller that wants it
// passes the same string as Object_path, as its sample does.
const ui::PopupClass<TournamentPrizePopupKRV> prize_popup_row(ui::PopupType::TournamentPrize);
const ui::PopupClass<TournamentPrizePopup> plain_prize_popup_row(ui::PopupType::TournamentPrize,
                                                                 "Tournament/TournamentPrizePopup");

constexpr int kSoundFanfare = 14, kSoundTopThree = 18, kSoundPrize = 19, kSoundNoPrize = 20;

}  // namespace

// Each known type ends in Draw, which also makes the item visible. An unknown type draws nothing,
// so an item that SetPrizes has just hidden stays hidden.
void result_PrizeItem::SetPrizeItem(packets::_e_currency rewardType, int64 rewardAmount,
                                    std::string_view rewardName) {
    using enum packets::_e_currency;
    using app::MoneyType;
    switch (rewardType) {
        case gold:
            return Draw("icon_coin", app::DisplayChipText(rewardAmount, MoneyType::Gold));
        case poker_chip:
            return Draw("icon_pokerchip", app::DisplayChipText(rewardAmount, MoneyType::Poker_Chip));
        case tq_chip:
            return Draw("icon_tournamentchip", app::DisplayChipText(rewardAmount, MoneyType::Club_Chip));
        case ticket:
        case poker_chip_ticket:
            return Draw(rewardType == ticket ? "coin_ticket_small" : "chip_ticket_small",
                        fmt::format("{} X {}", rewardName, rewardAmount));
        case merchandise:
            // Merchandise has no icon, and its amount isn't shown.
            return Draw(nullptr, rewardName);
        case jewel:
            return Draw("icon_dia_01", engine::NumberText(rewardAmount, "#,0"));
        case reword_point:
            // The amount is held in hundredths. Integer division drops the rest, so 1,250 shows as
            // 12.
            return Draw("lumbra_cash_icon", engine::NumberText(rewardAmount / 100, "#,0"));
        default:
            return;
    }
}

void result_PrizeItem::Draw(const char* icon, std::string_view text) {
    GetObject().SetActive(true);
    _goIcon->Show(icon != nullptr);
    if (icon) _goIcon->Set("100.currency_icons", icon);
    _textPrize->Set(text);
}

bool TournamentPrizePopup::Fill() {
    const auto notice = Boxed<table::TablePopupController::Reward>("RewardInfo");
    // Without a notice, it stops before anything on the popup is changed.
    if (!notice) return false;
    const bool live = notice->is_live_event_prize, bubble = notice->is_bubble_protection;
    const bool paid = live || notice->first_amount || notice->second_amount;
    _goWinningHand->Set(notice->winning_hand);
    _goAbnormally->SetActive(notice->is_abnormally);
    _textTournamentName->Set(notice->tournament_name);
    _textRank->Set(RankText(notice->rank));
    // Bubble protection is tested first, because such a notice can carry an amount too and would
    // otherwise get the greeting for a paid place.
    _textGreeting->SetTerm(bubble ? "tournament_result_bubble"
                           : paid ? "tournament_result_congratulations"
                                  : "mtt_result_info");
    SetTrophy(_imageTrophy, *notice, paid);
    SetPrizes(*notice);
    // Watching needs a table whose tournament still runs. This must come before FillMore, which
    // may switch the button off again.
    _goWatchingBtn->SetActive(Table() && !Table()->mTourIsEnd);
    if (!Table()) _btnLeavePrize->GetBelow<engine::Text>()->SetTerm("common_ok");  // in the lobby already
    FillMore(*notice);

    const auto sounds = app::SoundManager::Instance();
    sounds->PlaySound(kSoundFanfare);
    // The fanfare plays for everyone, and bubble protection adds nothing to it. Otherwise a second
    // sound follows: a paid rank 2 gets 18, a paid rank 5 or a live event prize gets 19, and an
    // unpaid place gets 20.
    if (!bubble)
        sounds->PlaySound(!paid ? kSoundNoPrize : live || notice->rank > 3 ? kSoundPrize : kSoundTopThree);
    return true;
}

void TournamentPrizePopup::SetPrizes(const Notice& notice) {
    // Both items are hidden first, since the code below only ever shows them; a popup filled again
    // would otherwise keep an old prize.
    _prizeFirst->GetObject().SetActive(false);
    _prizeSecond->GetObject().SetActive(false);
    const bool bubble = notice.is_bubble_protection;
    // A live event prize is told by its title alone, and the amounts are passed over. With bubble
    // protection the amounts are shown instead.
    if (notice.is_live_event_prize && !bubble)
        return _prizeFirst->SetPrizeItem(notice.live_event_prize_title);
    if (notice.first_amount)
        _prizeFirst->SetPrizeItem(notice.first_type, notice.first_amount, notice.first_name);
    if (notice.second_amount)
        _prizeSecond->SetPrizeItem(notice.second_type, notice.second_amount, notice.second_name);
    if (notice.added_amount && !bubble)
        _prizeSecond->SetPrizeItem(notice.added_type, notice.added_amount, {});
}

void TournamentPrizePopup::OnClickWatching() {
    if (CloseAnswered()) KeepWatching(mGCKey);
}

void TournamentPrizePopup::OnClickLobby() {
    // With a table window, only the request is sent here: this branch neither closes the popup nor
    // calls LeaveTable.
    if (table::Window) return table::Window->Send_P_Table_Sort_REQ_PC(0);
    if (CloseAnswered()) LeaveTable(mGCKey, false);
}

void TournamentPrizePopupKRV::FillMore(const Notice& notice) {
    // Only takes the button away and never brings it back. Rank 2 or a live event prize loses it,
    // while rank 3 keeps what Fill decided. Under bubble protection the rank doesn't matter.
    if (!notice.is_bubble_protection && (notice.rank < 3 || notice.is_live_event_prize))
        _goWatchingBtn->SetActive(false);
    _goPreyPlayers->GetObject().SetActive(notice.total_preys_count > 0);
    // No kind of money is passed, so the rows appear without bounties.
    _goPreyPlayers->Set(notice);
    // Only a gain is shown: from 1,200 to 1,250 gives 50, while a loss or an unchanged score hides
    // the block.
    const int64 change = notice.rank_board_current_point - notice.rank_board_before_point;
    _goRankBoardChange->SetActive(change > 0);
    _textRankBoardCurrent->Set(
        app::FillTerm("krv_t_point", engine::NumberText(notice.rank_board_current_point, "N0")));
    _textRankBoardChange->SetNumber(change);
}

void TournamentPrizePopupKRV::OnClickExit() {
    if (CloseAnswered()) LeaveTable(mGCKey);
}

}  // namespace tournament
