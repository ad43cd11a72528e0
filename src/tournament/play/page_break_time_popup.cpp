/*
 * Lists a tournament's players by rank, with stack, prize and bounty, and the player's own row
 * apart. Set stores the data and UpdateUI draws it; the list then asks OnGetItemByIndex for its
 * rows. Each row reads the big blind switch as it is filled, so a switch takes effect through
 * another UpdateUI.
 */
#include "tournament/play/page_break_time_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/players.h"
#include "engine/data/text.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "tournament/info/rows/info_rows.h"
#include "tournament/model/currencies.h"

namespace tournament {

using packets::_e_currency;

// Of more than 13 characters, the first 10.
static std::string ShortTicketName(const std::string& name) {
    // A name of 13 characters stays whole; one of 14 becomes 10 and three dots, so the result is
    // never longer than 13.
    return engine::CountCharacters(name) > 13 ? engine::CutCharacters(name, 10) + "..." : name;
}

void Item_BreakTimeUser::Set(const RankedPlayer& player, int64_t gcKey, bool isShowBB) {
    constexpr engine::Color kLeavingOut{102, 102, 102, 255}, kPlaying{255, 255, 255, 255};
    const table::TablePtr table = table::TableCommonFuction::GetTableInfo(gcKey);
    const bool out = player.stack == 0;
    _goMyBg->SetActive(player.user_no == app::AccountManager::Instance()->userNumber);
    _textRank->SetNumber(player.ranking);
    _textName->Set(player.user_name);
    app::SetHighlightPlayer_TMP(player.user_label, "#ffffff", _textName, _imgLabel);
    // After the highlight, which is handed the same text, so that the grey of a player who is out
    // has the last word.
    if (out) _textName->SetColor(kLeavingOut);

    _textChip->SetColor(out ? kLeavingOut : kPlaying);
    if (out)
        _textChip->Set("-");
    else if (isShowBB && table)
        _textChip->Set(app::DisplayBBChipText(player.stack, table->mBBValue));
    else
        _textChip->SetNumber(player.stack);

    const RankedPlayer::PrizeData& prize = player.prize_data;
    // Either of the two prizes is enough to count as paid.
    const bool paid = prize.curreny_1 != _e_currency{} || prize.curreny_2 != _e_currency{};
    // Someone out without a prize gets the one mark; whoever is paid or still plays gets the
    // other. Without the table neither shows, and the prize texts below are left alone.
    _goPrizeLeavingOut->SetActive(table && out && !paid);
    _goPrizePass->SetActive(table && (paid || !out));
    if (!table) return;
    // The dash stands for no prize. A money prize overwrites it in ShowPrize, and with a ticket
    // alone it stays hidden.
    _textCoin->Set("-");
    _textCoin->Show(!paid);
    _textTicket->Hide();
    _imgPrizeIcon->Hide();
    ShowPrize(prize.curreny_1, prize.curreny_1_Cnt, prize.curreny_1_name);
    ShowPrize(prize.curreny_2, prize.curreny_2_Cnt, prize.curreny_2_name);
    _textBounty->Show(table->mTourIsBountyTounament);
    _textBounty->Set(fmt::format(
        "({})", player.bounty_cnt < 1 ? "-" : CurrencyOf(table->mSiNumber).Text(player.bounty_cnt)));
}

void Item_BreakTimeUser::ShowPrize(_e_currency currency, int64_t amount, const std::string& name) {
    if (IsTicketOnly(int(currency))) {
        _textTicket->Set(fmt::format("{}x{}", ShortTicketName(name), amount));
        _textTicket->Show();
    } else if (IsMoneyOnly(int(currency))) {
        // The prize's own currency decides here, while the bounty goes by the table's game.
        const Currency& money = CurrencyOf(currency == _e_currency::poker_chip);
        _textCoin->Set(money.Text(amount));
        _textCoin->Show();
        _imgPrizeIcon->Set(money.Icon());
        _imgPrizeIcon->Show();
    }
}

void Page_BreakTimePopup::Set(int64_t gcKey, packets::List<RankedPlayer> players, const RankedPlayer* mine) {
    mGCKey = gcKey;
    players_ = std::move(players);
    // Players who share a rank keep the order in which they came.
    std::ranges::stable_sort(players_, {}, &RankedPlayer::ranking);
    // A copy, since UpdateUI needs it again after the caller's pointer may be gone.
    mine_ = mine ? std::optional(*mine) : std::nullopt;
    _btnBB->SetSilent(false);
    // Starts empty; UpdateUI sets the count once the players are stored, as the callback reads
    // them.
    _rankItems->Init(0, this, &Page_BreakTimePopup::OnGetItemByIndex);
    UpdateUI();
}

void Page_BreakTimePopup::UpdateUI() {
    _rankItems->SetCount(int(players_.size()), false, true);
    _myItem->GetObject().SetActive(mine_.has_value());
    if (mine_) _myItem->Set(*mine_, mGCKey, _btnBB->On());
}

engine::Ref<engine::Object> Page_BreakTimePopup::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(players_)) return {};
    const auto row = NewInfoRow<Item_BreakTimeUser>(list, index);
    row->Set(players_[size_t(index)], mGCKey, _btnBB->On());
    return row->GetObject();
}

}  // namespace tournament
