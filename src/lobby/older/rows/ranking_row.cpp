/*
 * Fills one row of a tournament's ranking from either of two sources. Both overloads of Set go
 * through ShowPlayer, which resets the prizes and shows the stack with its colours. The one for a
 * rank change then replaces the stack by prizes if there are any, so it has to do so after that
 * call.
 */
#include "lobby/older/rows/ranking_row.h"

#include "app/text/players.h"

namespace lobby {

static constexpr engine::Color kOwnRow{255, 251, 153}, kStillIn{255, 255, 255}, kFinished{164, 164, 164};

void gridItem_TournamentRankingListItem::ShowPlayer(int rank, const std::string& name,
                                                    const std::string& flag, int64_t stack, int myRanking) {
    _textRanking->Set(rank == 0 ? "-" : std::to_string(rank));
    _textNickname->Set(name);
    _imageFlag->Set(app::GetNationalSprite(flag));
    // A stack of 0 means the player is out: the word replaces the number, and the chips disappear.
    stack == 0 ? _textStack->SetTerm("common_out") : _textStack->SetNumber(stack);
    _textStack->Show();
    _imageChips->Show(stack != 0);
    // A row may have shown prizes before, so both are hidden here, and only a rank change with
    // prizes fills them again.
    _prizeItem_1st->GetObject().SetActive(false);
    _prizeItem_2nd->GetObject().SetActive(false);

    const bool own = rank != 0 && rank == myRanking;  // before the start, nobody has a rank
    _textRanking->SetColor(own ? kOwnRow : kStillIn);
    _textNickname->SetColor(own ? kOwnRow : kStillIn);
    // The player's own row is tested first, so it keeps its colour even when the stack is 0.
    _textStack->SetColor(own ? kOwnRow : stack != 0 ? kStillIn : kFinished);
}

void gridItem_TournamentRankingListItem::Set(int index, int rank, const std::string& nickname,
                                             const std::string& flag, int64_t stack, int myRanking) {
    // Every second row gets a ground, beginning with index 1.
    _imageBackground->Show(index % 2 != 0);
    ShowPlayer(rank, nickname, flag, stack, myRanking);
}

void gridItem_TournamentRankingListItem::Set(const packets::P_MTT_InGame_Rank_Change& rankInfo,
                                             int myRanking) {
    _imageBackground->Hide();
    // Later entries are numbered after the name, as in "Okada [2]"; a first entry adds nothing.
    const std::string entry = rankInfo.entry_no > 1 ? fmt::format(" [{}]", rankInfo.entry_no) : "";
    ShowPlayer(rankInfo.ranking, rankInfo.user_name + entry, rankInfo.flag, rankInfo.stack, myRanking);
    // Gives the name the stack's colour, so the name of a player who is out turns grey as well,
    // while the rank stays white.
    _textNickname->SetColor(_textStack->GetColor());

    const auto& prize = rankInfo.prize_data;
    if (prize.curreny_1_Cnt == 0 && prize.curreny_2_Cnt == 0) return;
    _textStack->Hide();
    _imageChips->Hide();
    if (prize.curreny_1_Cnt != 0)
        _prizeItem_1st->SetPrizeItem(prize.curreny_1, prize.curreny_1_Cnt, prize.curreny_1_name,
                                     prize.is_bubble);
    // Added money goes before the second currency, as there is only one place left for either.
    if (prize.moneyAdd_Cnt != 0)
        _prizeItem_2nd->SetPrizeItem(packets::_e_currency(prize.moneyAdd), prize.moneyAdd_Cnt, "");
    else if (prize.curreny_2_Cnt != 0)
        _prizeItem_2nd->SetPrizeItem(prize.curreny_2, prize.curreny_2_Cnt, prize.curreny_2_name,
                                     prize.is_bubble);
}

}  // namespace lobby
