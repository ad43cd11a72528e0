/*
 * Spreads a prize of up to two currencies and added money over two cells. The row for a rank or a
 * range of ranks uses this, and so do the rows of entrants.
 */
#include "tournament/info/rows/item_mtt_info_popup_prize.h"

#include "tournament/model/currencies.h"

namespace tournament {

void PrizeCells::Show(const packets::_s_prize_info& prize) const {
    const auto put = [this](const engine::Ref<TournamentPrizeItem>& cell, packets::_e_currency currency,
                            int64 count, std::string_view name, bool bubble) {
        cell->GetObject().SetActive(true);
        cell->SetPrizeItem(currency, count, name, bubble, is2ndTournament, hasBounty);
    };
    const bool has_first = prize.curreny_1_Cnt != 0, has_second = prize.curreny_2_Cnt != 0;
    second->GetObject().SetActive(false);
    // With neither currency, the first cell is still filled, with a count of 0.
    if (has_first || !has_second)
        put(first, prize.curreny_1, prize.curreny_1_Cnt, prize.curreny_1_name, isBubble);
    // A second currency on its own moves up to the first cell.
    if (has_second)
        put(has_first ? second : first, prize.curreny_2, prize.curreny_2_Cnt, prize.curreny_2_name, isBubble);
    // Runs last to win the cell: counts of 500 and 20 with 100 added end as 500 and 100.
    if (prize.moneyAdd_Cnt != 0)
        put(second, CurrencyOf(is2ndTournament).currency, prize.moneyAdd_Cnt, "", false);
}

void Item_mtt_InfoPopup_Prize::Set(const packets::_s_prize_info& prize, bool is2ndTournament, bool isBounty) {
    const bool single = prize.ranking == prize.ranking_end;
    _textRank->Set(single ? std::to_string(prize.ranking)
                          : fmt::format("{} - {}", prize.ranking, prize.ranking_end));
    // A range gets no medal, not even 1 - 3.
    ShowMedal(_imageMedal, single ? prize.ranking : 0);
    PrizeCells{_prizeItem1, _prizeItem2, is2ndTournament, false, isBounty}.Show(prize);
}

}  // namespace tournament
