/*
 * Draws the end of a hand: a player's result, a panel for each run of the board, and the shares of
 * a bad-beat jackpot. ShowdownTypeOf sorts the result into one type, and Draw lets that type
 * decide which parts appear. Parts that stay hidden get their texts too, so a row drawn again for
 * another hand doesn't keep the old amounts.
 */
#include "handhistory/rows/showdown_rows.h"

#include "app/text/amounts.h"
#include "engine/draw/styles.h"
#include "engine/ui/container.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/parts/row_pool.h"

namespace handhistory {

bool IsAllInOrFold(const Hand& hand) {
    const auto game = packets::_e_si_no(hand.game_type);
    return game == packets::_e_si_no::HO_AOF || game == packets::_e_si_no::HO_AOF_SECOND;
}

// The order of the checks decides where several apply: runs come before all else, and an
// all-in-or-fold win with a bounty is AOF. With both a bounty and care, BOUNTY wins, and the pot
// is shown in place of the care.
HISTORY_SHOWDOWN_TYPE ShowdownTypeOf(const Hand& hand, const ActionUserInfo& player) {
    using enum HISTORY_SHOWDOWN_TYPE;
    if (!hand.runs.empty()) return RIT;
    if (!player.won) return player.care > 0 ? LOSE_BBC : LOSE;
    if (IsAllInOrFold(hand)) return AOF;
    if (player.bounty != 0) return BOUNTY;
    return player.care > 0 ? WIN_BBC : COMMON;
}

void item_HandHistory_rit_detail::UpateInfo(const ShownHand& shown, size_t run, int64 user_no) {
    // Null where the player won nothing in this run. In the run-twice sample, user 1 gets 20,300
    // and the hand's name in run 0, and the losing word with both texts empty in run 1.
    const Run::Win* win = shown.hand.runs[run].WinOf(user_no);
    _textRitCnt->Set(RunCaption(run));
    _textWinLose->SetTerm(win ? "common_win" : "common_lose");
    _textWinLose->SetColor(engine::Styles::Color(win ? "brass" : "dim"));
    _comCard->ShowBoard(shown.hand.runs[run].board);
    ShowText(_textWinLossJokbo, win ? win->made.Text() : "");
    ShowText(_textWinPot, win ? shown.Amount(win->amount) : "");
}

void Item_HandHistory_showdown::Draw(const ShownHand& shown, const StreetEntry&,
                                     const ActionUserInfo& player) {
    using enum HISTORY_SHOWDOWN_TYPE;
    const Hand& hand = shown.hand;
    const HISTORY_SHOWDOWN_TYPE type = ShowdownTypeOf(hand, player);
    // With one name or none in the showdown there was nothing to compare, so ShowHole gets an
    // empty list and the cards lie face down. Hands with runs show them regardless.
    const bool isShow = hand.showdown.size() > 1 || type == RIT;
    const bool cared_for = type == LOSE_BBC || type == WIN_BBC;
    // Kept for OnClickJackpotInfo, which is given no hand; each Draw overwrites all three.
    _JackpotMoney = player.jackpot;
    _handNumber = hand.number;
    _isPokerChip = app::GetMoneyType(hand.game_type) == app::MoneyType::Poker_Chip;

    _handCard->ShowHole(isShow ? player.cards : Cards(), hand.omaha);
    _ObjCommon->SetActive(player.won && type != RIT);
    _comCard->ShowBoard(hand.board);
    ShowText(_textHand, isShow ? player.made.Text() : "");
    // Who took the care is paid that, in place of the pot.
    ShowText(_textWinMoney, cared_for ? "" : shown.Amount(player.win));
    ShowBox(_textBadBeatMoney, cared_for, shown.Amount(player.care));

    _ObjAOF->SetActive(type == AOF);
    _textJackpotMoney->Set(shown.Amount(player.jackpot));
    _textBingoMoney->Set(shown.Amount(player.bingo));
    _textBountyTitle->SetTerm(BountyTerm(hand));
    ShowBox(_textBountyMoney, type == BOUNTY, shown.Amount(player.bounty));

    // Zeros stand in where there is no insurance, so the texts below can be set without a check.
    const Insurance insurance = player.insurance.value_or(Insurance());
    _ObjInsurance->SetActive(player.insurance.has_value());
    _textPremium->Set(shown.Amount(insurance.premium));
    _textPayout->Set(shown.Amount(insurance.payout));
    DrawRuns(shown, player.user_no);
}

void Item_HandHistory_showdown::DrawRuns(const ShownHand& shown, int64 user_no) {
    _ObjRIT->SetActive(!shown.hand.runs.empty());
    ui::RowPool panels(*_ObjRIT);
    for (size_t run = 0; run < shown.hand.runs.size(); ++run)
        panels.Next<item_HandHistory_rit_detail>().UpateInfo(shown, run, user_no);
}

void Item_HandHistory_showdown::OnClickJackpotInfo() {
    if (_JackpotMoney > 0 && _handNumber != 0)
        return table::ShowAOFUserDetailPopup(int32(_handNumber), _isPokerChip);
    ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                 app::Say("aof_error_jackpot_null"), {}, {}, {},
                                                 ui::TextAnchor::Left);
}

void BadBeatPayee::Draw(const ShownHand& shown, const BadBeatShare& share) {
    _player->Draw(shown, share.user_no);
    GetObject().Get<engine::Surface>()->SetStyle(GroundStyle(share.user_no == shown.hand.viewer));
    const bool winner = share.role == BadBeatShare::Role::Winner;
    _textMainTitle->SetTerm(winner ? "bbjackpot_handhistory_get" : "bbjackpot_handhistory_other");
    _textMainMoney->Set(shown.Amount(share.amount));
}

void Item_HandHistory_showdown_bbj::UpdateInfo(const ShownHand& shown, const StreetEntry&) {
    ui::RowPool main(*_obj_main), rest(*_obj_rest_of_player);
    bool has_rest = false, among_rest = false;
    for (const BadBeatShare& share : shown.hand.bad_beat_jackpot) {
        if (share.role != BadBeatShare::Role::Rest) {
            main.Next<BadBeatPayee>().Draw(shown, share);
            continue;
        }
        rest.Next<PlayerLine>().Draw(shown, share.user_no);
        // One text serves all Rest shares and the last one read stays, so the figure holds for the
        // whole group only while their amounts are equal.
        _textRestofplayerMoney->Set(shown.Amount(share.amount));
        has_rest = true;
        among_rest |= share.user_no == shown.hand.viewer;
    }
    // One bubble lies behind the whole group, so its style is settled after the loop, once it's
    // known whether the viewer is in it.
    _imgRestofplayerBubble->SetStyle(GroundStyle(among_rest));
    _imgRestofplayerBubble->Show(has_rest);
}

}  // namespace handhistory
