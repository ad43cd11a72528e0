/*
 * Fills the jackpot banners from the servers' prize lists and, for all-in-or-fold, with the latest
 * winner. Both kinds of SetBannerInfo pick the sum of one game and hand it to ShowPrize, which
 * shows the banner and records game_. The winner comes later by a web request, and ShowWinner and
 * OnClickHelp then read game_ to choose the currency and the help page.
 */
#include "lobby/lists/banners/jackpot_banners.h"

#include "app/game_kind.h"
#include "app/text/amounts.h"
#include "app/ui_util.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/web/jackpots.h"
#include "net/session/web_requests.h"
#include "table/screen/popup_kinds.h"

namespace lobby {

using packets::_e_si_no;

// A new game restarts the counter at 0, since the amount on show may be in another currency. Gold
// loses its hundredths by whole division: 12345 shows as 123, while 12345 chips stay 12345.
void JackpotBanner::ShowPrize(_e_si_no game, int64_t prize) {
    constexpr int64_t kCents = 100;  // gold comes in hundredths
    const bool chips = app::IsTableCurrencyPokerChip(game);
    Show();
    if (!counted_ || game != game_) textCounter_jackpotPrize->initValue(0);
    counted_ = true;
    game_ = game;
    _img_icon->Set("001.lobby", chips ? "jackpot_pokerchip" : "jackpot_coin");
    textCounter_jackpotPrize->SetValue(chips ? prize : prize / kCents);
}

void JackpotBanner::OnClick_JackpotUserList() {
    if (callback_JackpotUserList) callback_JackpotUserList();
}

// --- Bad beat

void BBJackpotBanner::SetBannerInfo(const Prizes& info, _e_si_no siNumber) {
    const auto& sums = info.accumulate_info_list;
    // A game that the reply leaves out counts as a jackpot of 0.
    const auto own = std::ranges::find(sums, siNumber, &packets::_s_jackpot_accumulate_prize_info::si_no);
    ShowPrize(siNumber, own == sums.end() ? 0 : own->prize);
}

void BBJackpotBanner::OnClick_Help() { table::ShowBBJHelpPopup(); }

// --- All-in-or-fold

void AOF_JackpotUserBanner::SetBannerInfo(const Prizes& info, _e_si_no curSino) {
    // Whatever is not HO_AOF is treated as HO_AOF_SECOND, so game has just these two values. The
    // comparison below must come before ShowPrize, which overwrites game_.
    const _e_si_no game = curSino == _e_si_no::HO_AOF ? curSino : _e_si_no::HO_AOF_SECOND;
    // What it knows of the other currency must not stand under this one's icon.
    if (game != game_) {
        _accumulate_prize = 0;
        obj_info->SetActive(false);
        obj_NoData->SetActive(true);
    }
    // A reply without this game leaves the last known sum standing, unlike the bad-beat banner,
    // which falls back to 0.
    for (const auto& sum : info.accumulate_info_list)
        if (sum.si_no == game) _accumulate_prize = sum.prize;
    ShowPrize(game, _accumulate_prize);
    app::UIUtil::SetChipImage(app::GetMoneyType(game), img_jackpotWinnerPrizeIcon);

    packets::KRV_NEWLY_JACKPOT_USERINFO_REQ request;
    request.si_no = int(game);
    winner_request_.Restart(
        *this,
        session::SendJackpotHistoryPacketWebReq(
            request, [this](const packets::KRV_NEWLY_JACKPOT_USERINFO_RES& winner) { ShowWinner(winner); }));
}

void AOF_JackpotUserBanner::ShowWinner(const packets::KRV_NEWLY_JACKPOT_USERINFO_RES& winner) {
    // An empty nick means that nobody has won yet: the "no data" object takes the place of the
    // winner's details, and the portrait is left alone.
    obj_NoData->SetActive(winner.nick.empty());
    obj_info->SetActive(!winner.nick.empty());
    text_jackpotWinnerPrize->Set(
        app::DisplayChipPirzeText(winner.jackpot_reward, app::GetMoneyType(game_), true, false));
    if (winner.nick.empty()) return;
    text_jackpotUserName->Set(winner.nick);
    portrait_jackpotUser->SetAvatar(winner.img);
    portrait_jackpotUser->SetFrame(winner.frame_idx, winner.frame_lv);
    portrait_jackpotUser->DisplayNationalFlag(winner.country);
    portrait_jackpotUser->SetUserBadge(packets::_e_client_label(winner.st), "#DADADA", text_jackpotUserName);
}

void AOF_JackpotUserBanner::OnClickHelp() {
    table::ShowAOFHelpPopup(game_ == _e_si_no::HO_AOF ? table::RingGameList::AOF
                                                      : table::RingGameList::AOF_SE);
}

}  // namespace lobby
