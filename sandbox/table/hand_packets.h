#pragma once

#include "net/packets/game/hand.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/play.h"
#include "net/packets/game/run_it_twice.h"
#include "sandbox/holdem/hand.h"

// What a hand looks like in the protocol.
namespace sandbox {

packets::P_Stage_Number_INFO HandNumber(packets::P_Stage_Number_INFO::StageNo_t type, int64_t number);

packets::P_TablePot PotsOf(const Hand& hand);

// With the cards that make the hand, its kickers included; they are counted from the hole cards on.
packets::P_CardHand MadeHand(const Cards& hole, const Cards& board);
packets::P_CardHand MadeHand(const Hand& hand, const Hand::Player& player);
packets::_e_game_log_subcode HandCode(const packets::P_CardHand& made);  // in hand histories
Cards BestFive(const Cards& hole, const Cards& board);

packets::P_PCard OpenCards(const Hand::Player& player);
packets::P_PCard ClosedCards(const Hand::Player& player);
// Open only for the player on `seat`.
packets::P_PCard_INFO HoleCards(const Hand& hand, int seat);

// The cards that came after `cards_before`.
packets::P_BCard_INFO NewBoardCards(const Hand& hand, size_t cards_before);

// The end of a betting round. `paid_before` is what each player had put in when it began.
packets::P_ChipTable_INFO CollectedBets(const Hand& hand, const std::vector<int64_t>& paid_before);

// Of all who can still win, with a complete or an incomplete board.
packets::P_Win_Prob_INFO WinChances(const Hand& hand);

// `first` shows first. After that a hand is only shown if it isn't beaten by one that lies open, or wins a
// pot.
packets::P_Show_INFO Showdown(const Hand& hand, int first, bool everybody);
// Without a showdown, `shown` is empty.
packets::P_Result_INFO ResultOf(const Hand& hand, const packets::P_Show_INFO& shown);
// In its place when there are several boards, which had `shared` cards in common.
packets::P_RIT_Result_INFO ResultOfRuns(const Hand& hand, size_t shared);

}  // namespace sandbox
