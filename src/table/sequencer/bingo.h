// The bingo board of all-in-or-fold tables, and their jackpot, as the steps play them.
#pragma once

#include "net/packets/game/jackpots.h"
#include "table/sequencer/stage.h"

namespace table {

// Lights the open cells that the player's hole cards would hit, and those cards.
void HighlightBingoCards(const Stage& stage);
// The table was entered, perhaps in the middle of a hand.
void RestoreBingo(const Stage& stage, const packets::P_Table_Data_INFO& info);
// Only the first winner is shown, if still at the table. Answers whether one was.
bool ShowJackpotWinner(const Stage& stage, const std::vector<packets::_s_jackpot_user_prize_data>& winners);
// After the pots: the jackpot, the board's new marks, and its prizes.
engine::Routine PlayJackpotAndBingo(const Stage& stage);

}  // namespace table
