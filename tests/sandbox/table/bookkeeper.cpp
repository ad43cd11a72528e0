/*
 * Replays a poker table from the packets one client gets and checks them against its own count.
 * Take finds the handler for a packet in a table of rows, checks what came right before, and lets
 * the handler compare the packet with the seats, pot, board and turn kept so far, then update
 * them. The blinds, moves and board cards set acted_last_ and last_raise_, from which the next
 * turn and the least raise follow. Stakes gather in Seat::paid over the hand, and OnResult shares
 * them out anew to check the winnings. Packets must be fed in the order they arrived.
 */
#include "tests/sandbox/table/bookkeeper.h"

#include <gtest/gtest.h>

#include <numeric>

#include "handeval/hand_evaluator.h"

namespace sandbox {

using namespace packets;
using handeval::HandEvaluator;
using Flag = _e_select_flag;
using State = _e_table_state_t;

struct Bookkeeper::Row {
    uint32 pid;
    uint32 directly_after;  // 0: anywhere
    void (*take)(Bookkeeper&, const Arrived&);
};

namespace {

// Gives handlers with different packet types one plain signature, so that they fit into one array.
// The private handlers can be named there because the array lives inside Take, a member.
template <class Packet, void (Bookkeeper::*take)(const Packet&)>
void Call(Bookkeeper& bookkeeper, const Arrived& packet) {
    (bookkeeper.*take)(packet.As<Packet>());
}

// The cards are taken by value, so adding the board doesn't touch the seat's own. With an empty
// board the cards are valued alone, as CheckHand does with the best five.
uint32_t ValueOf(std::vector<uint16> cards, const std::vector<uint16>& board) {
    cards.insert(cards.end(), board.begin(), board.end());
    return handeval::HandAnalysis::Evaluate(HandEvaluator::to_lib_card_masks({cards.begin(), cards.end()}));
}

}  // namespace

void Bookkeeper::Take(const Arrived& packet) {
    constexpr uint32 kState = P_Table_State_INFO::kPid;
#define ROW(PACKET, AFTER, FUNCTION) \
    Row { PACKET::kPid, AFTER, Call<PACKET, &Bookkeeper::FUNCTION> }
    static const Row rows[] = {
        ROW(P_Option_INFO, P_Table_Enter_Start_INFO::kPid, OnOption),
        ROW(P_Table_Data_INFO, 0, OnTable),
        ROW(P_Seat_INFO, 0, OnSeat),
        ROW(P_Buyin_INFO, 0, OnBuyIn),
        ROW(P_Table_State_INFO, 0, OnState),
        ROW(P_Stage_Number_INFO, kState, OnNumber),
        ROW(P_Dealer_Seat_INFO, P_Stage_Number_INFO::kPid, OnDealer),
        ROW(P_Sit_Play_INFO, 0, OnSitPlay),
        ROW(P_Blind_Seat_INFO, 0, OnBlindSeat),
        ROW(P_Ante_INFO, P_Blind_Seat_INFO::kPid, OnAntes),
        ROW(P_Blind_INFO, 0, OnBlind),
        ROW(P_PCard_INFO, kState, OnCards),
        ROW(P_BCard_INFO, kState, OnBoard),
        ROW(P_CardHand_INFO, 0, OnOwnHand),
        ROW(P_Time_INFO, 0, OnTime),
        ROW(P_Select_CMD, P_Time_INFO::kPid, OnOffer),
        ROW(P_Select_INFO, 0, OnMove),
        ROW(P_ChipTable_INFO, 0, OnBets),
        ROW(P_PCard_Show_INFO, 0, OnOpenHand),
        ROW(P_Win_Prob_INFO, 0, OnChances),
        ROW(P_Show_INFO, kState, OnShow),
        ROW(P_Result_INFO, 0, OnResult),
    };
#undef ROW
    SCOPED_TRACE(testing::Message() << EntryName(packet.pid, false) << " in hand " << hand_number);
    for (const Row& row : rows) {
        // A packet without a row is passed over here, yet it still becomes last_pid_ below. It
        // therefore breaks a "directly after" rule if it slips in between two packets.
        if (row.pid != packet.pid) continue;
        if (row.directly_after) {
            EXPECT_EQ(EntryName(last_pid_, false), EntryName(row.directly_after, false));
        }
        row.take(*this, packet);
    }
    // Set only after the handler ran, because OnState and OnOwnHand look at last_pid_ for the
    // packet before their own.
    last_pid_ = packet.pid;
}

// The next seat that can still act, going round the nine: after 7 come 8, 0, 1 and so on. The
// ninth step is the seat itself, so a lone player with chips follows himself. Seats moved up by
// kReplaced are never reached, and -1 means nobody can act.
int Bookkeeper::NextAfter(int seat) const {
    for (int step = 1; step <= 9; ++step) {
        const auto next = seats_.find((seat + step) % 9);
        if (next == seats_.end()) continue;
        if (next->second.plays && !next->second.folded && next->second.chips > 0) return next->first;
    }
    return -1;
}

int Bookkeeper::Contenders() const {
    return int(
        std::ranges::count_if(seats_, [](auto& seat) { return seat.second.plays && !seat.second.folded; }));
}

// In the first round the bet to match is at least the big blind, even if its owner had less: with
// a blind of 100 and only 60 posted, the others still face 100.
int64 Bookkeeper::HighestBet() const {
    int64 highest = state_ == State::CO_STATE_BET_FIRST ? big_blind_ : 0;
    for (const auto& [index, seat] : seats_) highest = std::max(highest, seat.bet);
    return highest;
}

// Moves chips from the stack into the round's bet, the hand's stake and the pot together, so the
// three never drift apart. The packet's figures are those after the payment, hence the checks come
// last.
void Bookkeeper::Pay(Seat& seat, int64 chips, int64 chips_left, int64 pot_told) {
    seat.chips -= chips;
    seat.bet += chips;
    seat.paid += chips;
    pot_ += chips;
    EXPECT_EQ(seat.chips, chips_left);
    EXPECT_GE(seat.chips, 0);
    EXPECT_EQ(pot_, pot_told);
}

// Table and seats

void Bookkeeper::OnOption(const P_Option_INFO& packet) { big_blind_ = packet._long_BBlindChip; }

void Bookkeeper::OnTable(const P_Table_Data_INFO& packet) {
    seats_.clear();
    state_ = packet.tableState;
    for (const auto& data : packet.seatDataList)
        seats_[data.byte_seatIdx] = {.user = data.userData.userNo, .chips = data.userData.userChip};
}

void Bookkeeper::OnSeat(const P_Seat_INFO& packet) {
    if (packet._uint_actSeatState != _e_seat_state_t::SD_SITDOWN) return;
    // Makes an empty entry for a seat not known yet. Its user is 0, which is what the check for a
    // free seat expects.
    Seat& seat = seats_[packet._byte_seatIdx];
    if (packet._byte_isAddAction) {
        // A player who folded and left still has chips in the pot, so his record moves from seat
        // 4, say, to 13, and the exchange leaves seat 4 empty. One who left without folding stays
        // put, and a newcomer then fails the check below.
        if (seat.gone && seat.folded) seats_[packet._byte_seatIdx + kReplaced] = std::exchange(seat, {});
        EXPECT_EQ(seat.user, 0) << "the seat was taken";
        // A newcomer starts with no chips; they come with OnBuyIn.
        seat = {.user = packet._userData.userNo};
    } else if (seat.plays) {
        seat.gone = true;  // what it has bet stays in the hand
    } else {
        seats_.erase(packet._byte_seatIdx);
    }
}

void Bookkeeper::OnBuyIn(const P_Buyin_INFO& packet) {
    if (!Succeeded(packet.errCd)) return;
    Seat& seat = seats_.at(packet.seat);
    EXPECT_FALSE(seat.plays) << "no chips come in the middle of a hand";
    // The change is added first, then the new stack has to equal the total the packet tells.
    EXPECT_EQ(seat.chips += packet.changeChip, packet.userChip);
}

// Opening

void Bookkeeper::OnState(const P_Table_State_INFO& packet) {
    // Keeps the old state for comes_after, while state_ already holds the new one for the handlers
    // that follow.
    const State before = std::exchange(state_, packet._uint_tableState);
    const auto comes_after = [&](std::initializer_list<State> states) {
        EXPECT_TRUE(std::ranges::count(states, before)) << ToText(before) << " before " << ToText(state_);
    };
    switch (state_) {
        case State::CO_STATE_START_TIME:
            comes_after({State::CO_STATE_NONE, State::CO_STATE_END});
            // Only the user and the chips outlive a hand. Cards, stakes and flags fall back to
            // their defaults, and OnSitPlay marks anew who plays.
            for (auto& [index, seat] : seats_) seat = {.user = seat.user, .chips = seat.chips};
            board_.clear();
            pot_ = 0;
            opened_ = 0;
            return;
        case State::CO_STATE_BET_FIRST:
            // OnBlindSeat counts a blind up and OnBlind counts it down, so 0 means that all the
            // blinds announced have been paid.
            EXPECT_EQ(blinds_to_come_, 0);
            return comes_after({State::CO_STATE_START_TIME});
        case State::CO_STATE_BET_SECOND:
            return comes_after({State::CO_STATE_BET_FIRST});
        case State::CO_STATE_BET_THIRD:
            return comes_after({State::CO_STATE_BET_SECOND});
        case State::CO_STATE_BET_LAST:
            return comes_after({State::CO_STATE_BET_THIRD});
        case State::CO_STATE_SHOW:
            return comes_after({State::CO_STATE_BET_LAST});
        case State::CO_STATE_END:
            // The end may follow any state, since a hand is over as soon as all but one have
            // folded. What it needs instead is the result right before it.
            EXPECT_EQ(EntryName(last_pid_, false), EntryName(P_Result_INFO::kPid, false));
            return;
        default:
            ADD_FAILURE() << ToText(state_);
    }
}

void Bookkeeper::OnNumber(const P_Stage_Number_INFO& packet) {
    // A hand's number is told at its start, where it has to grow, and again with another type,
    // where it must be unchanged. Only that second packet adds to hands.
    if (packet._byte_stageNoTy == P_Stage_Number_INFO::StageNo_t::StageNo_HandStart) {
        EXPECT_GT(packet._long_stageNo, hand_number);
        hand_number = packet._long_stageNo;
    } else {
        EXPECT_EQ(packet._long_stageNo, hand_number);
        ++hands;
    }
}

void Bookkeeper::OnDealer(const P_Dealer_Seat_INFO& packet) { dealer_ = packet._byte_dealerSeatIdx; }

void Bookkeeper::OnSitPlay(const P_Sit_Play_INFO& packet) {
    seats_.at(packet._seatIdx).plays = packet._isPlay;
}

void Bookkeeper::OnBlindSeat(const P_Blind_Seat_INFO& packet) {
    EXPECT_EQ(pot_, 0) << "before any is paid";
    EXPECT_TRUE(seats_.at(packet._byte_seatIdx).plays);
    ++blinds_to_come_;
    // The big blind counts as the last to have acted, so the first turn falls to the next seat
    // that can act after it.
    if (packet._byte_blindType == _e_blind_type::BIG) acted_last_ = packet._byte_seatIdx;
    if (packet._byte_blindType != _e_blind_type::SMALL) return;
    // With two players the dealer posts the small blind himself. With players on 3, 5 and 8 and
    // the dealer on 3, it is seat 5; with only 3 and 5 it is seat 3.
    EXPECT_EQ(packet._byte_seatIdx, Contenders() == 2 ? dealer_ : NextAfter(dealer_));
}

void Bookkeeper::OnAntes(const P_Ante_INFO& packet) {
    EXPECT_EQ(int(packet.seatDataList.size()), Contenders());
    for (const auto& ante : packet.seatDataList) {
        Seat& seat = seats_.at(ante.seatIdx);
        // Antes don't go through Pay, because they are no part of the round's bet: they raise the
        // stake and the pot but take nothing off what a player has to call.
        EXPECT_EQ(seat.chips -= ante.postedAnteChip, ante.userChip);
        seat.paid += ante.postedAnteChip;
        pot_ += ante.postedAnteChip;
    }
}

void Bookkeeper::OnBlind(const P_Blind_INFO& packet) {
    Pay(seats_.at(packet.seatIdx), packet.rBlind._long_betChip, packet.userChip, packet.curTotalPot);
    // The least raise starts at one big blind, whatever was really posted.
    last_raise_ = big_blind_;
    --blinds_to_come_;
}

void Bookkeeper::OnCards(const P_PCard_INFO& packet) {
    EXPECT_EQ(int(packet._list_seatPCard.size()), Contenders());
    for (const auto& dealt : packet._list_seatPCard) {
        Seat& seat = seats_.at(dealt._byte_seatIdx);
        EXPECT_TRUE(seat.plays);
        seat.cards = dealt._rPCards._list_cardVal;
        ASSERT_EQ(seat.cards.size(), 2u);
        // Only the client's own cards may be readable; all others must come as blanks. Once he has
        // left the seat, his cards count as a stranger's too.
        const bool is_own = seat.user == user_ && !seat.gone;
        for (const uint16 card : seat.cards) EXPECT_EQ(card < CARD_BLANK, is_own);
    }
}

void Bookkeeper::OnBoard(const P_BCard_INFO& packet) {
    // The flop brings three cards, the turn and the river one each.
    EXPECT_EQ(packet._list_bCardList.size(), board_.empty() ? 3u : 1u);
    for (const auto& card : packet._list_bCardList) {
        board_.push_back(card._ushort_cardVal);
        // Positions count from 1, so the size after adding the card is its position: the turn card
        // is 4.
        EXPECT_EQ(card._byte_posNum, board_.size());
    }
    // From the flop on, betting starts with the first seat after the dealer that can act, and the
    // least raise is back at a big blind.
    acted_last_ = dealer_;
    last_raise_ = big_blind_;
}

void Bookkeeper::OnOwnHand(const P_CardHand_INFO& packet) {
    EXPECT_TRUE(last_pid_ == P_PCard_INFO::kPid || last_pid_ == P_BCard_INFO::kPid);
    for (const auto& [index, seat] : seats_)
        if (seat.user == user_ && !seat.gone) CheckHand(packet._rCardHand, seat);
}

// The positions are those of a hand that is worth as much as all cards together.
void Bookkeeper::CheckHand(const P_CardHand& hand, const Seat& seat) const {
    std::vector<uint16> best;
    // Positions 0 and 1 are the player's own cards and the board starts at 2, so position 4 is the
    // third board card.
    for (const uint8 position : hand.CardHiPos)
        best.push_back(position < 2 ? seat.cards.at(position) : board_.at(position - 2u));
    // Two cards before the flop, five from then on.
    EXPECT_EQ(best.size(), std::min<size_t>(5, 2 + board_.size()));
    const uint32_t value = ValueOf(seat.cards, board_);
    // Comparing values rather than cards lets any choice pass that is worth as much, for example
    // when two cards of equal rank could fill the same place.
    EXPECT_EQ(ValueOf(best, {}), value);
    EXPECT_EQ(uint32(hand._uint_handResultHi), uint32(HandEvaluator::Category(value)));
    EXPECT_EQ(hand._byte_isEnableHi, 1);
}

// Betting

void Bookkeeper::OnTime(const P_Time_INFO& packet) {
    const P_Time_Data& time = packet._rTD;
    EXPECT_EQ(time._e_timeTy, _e_time::turnWaitTime);
    EXPECT_EQ(time._ushort_timeCount, 15);
    EXPECT_EQ(time._ushort_max_timeCount, 15);
    // Holds at the start of a round as well, since the big blind or the dealer then stands in for
    // the last to act.
    EXPECT_EQ(time._byte_seatIdx, NextAfter(acted_last_));
    EXPECT_EQ(time.user_no, seats_.at(time._byte_seatIdx).user);
    turn_ = time._byte_seatIdx;
}

void Bookkeeper::OnOffer(const P_Select_CMD& packet) {
    const Seat& seat = seats_.at(packet._byte_seatIdx);
    EXPECT_EQ(seat.user, user_) << "only who has to act is asked";
    EXPECT_EQ(packet._byte_seatIdx, turn_);
    EXPECT_EQ(packet._long_userChip, seat.chips);
    EXPECT_EQ(packet._long_betPotChip, pot_);

    const P_Select& offer = packet._rSelect;
    // With 200 as the highest bet and 50 already in, 150 are left to call.
    const int64 to_call = HighestBet() - seat.bet;
    EXPECT_TRUE(Has(offer._int_btnFlags, Flag::CO_BTN_FOLD));
    EXPECT_EQ(Has(offer._int_btnFlags, Flag::CO_BTN_CHECK), to_call == 0);
    // A plain call has to leave chips behind. Whoever has just enough or less can only go all in,
    // so the flag must be off.
    EXPECT_EQ(Has(offer._int_btnFlags, Flag::CO_BTN_CALL), to_call > 0 && to_call < seat.chips);
    // While nobody has bet, the same field carries the least bet instead, which is checked further
    // down.
    if (HighestBet() > 0) {
        EXPECT_EQ(offer._long_betChip, std::min(to_call, seat.chips));
    }
    if (Has(offer._int_btnFlags, Flag::CO_BTN_BET | Flag::CO_BTN_RAISE)) {
        const int64 least = HighestBet() > 0 ? offer._long_raiseChip : offer._long_betChip;
        // These are chips to add, not the new total: with 150 to call and a last raise of 100 the
        // least is 250. With no bet yet it is one big blind.
        EXPECT_EQ(least, to_call + last_raise_);
        EXPECT_EQ(offer._long_maxRaiseChip, seat.chips);
    }
}

void Bookkeeper::OnMove(const P_Select_INFO& packet) {
    Seat& seat = seats_.at(packet.seatIdx);
    const Flag move = packet.rSelect._int_btnFlags;
    // Players who have gone are folded without a turn of their own.
    if (!seat.gone) {
        EXPECT_EQ(packet.seatIdx, turn_);
    }
    // This holds for players who have gone too: they fold when the order comes round to them.
    EXPECT_EQ(packet.seatIdx, NextAfter(acted_last_));
    acted_last_ = packet.seatIdx;
    turn_ = -1;

    // Has to be read before Pay, which raises the seat's own bet and with it the highest.
    const int64 highest = HighestBet();
    const bool raises = Has(move, Flag::CO_BTN_RAISE | Flag::CO_BTN_ALLIN_RAISE);
    // The amount stands in one of two fields, depending on the move, and is what the move adds to
    // the seat's bet.
    const int64 added = raises ? packet.rSelect._long_raiseChip : packet.rSelect._long_betChip;
    Pay(seat, added, packet.userChip, packet.curTotalPot);
    // The all-in flags must be there exactly when this move takes the last chip.
    EXPECT_EQ(added > 0 && seat.chips == 0, Has(move, Flag::CO_BTN_ALLIN | Flag::CO_BTN_ALLIN_RAISE));
    switch (move) {
        case Flag::CO_BTN_FOLD:
            seat.folded = true;
            [[fallthrough]];
        case Flag::CO_BTN_CHECK:
            EXPECT_EQ(added, 0);
            // A fold falls through to here and, like a check, adds nothing, but only a check needs
            // the bet to be level with the highest.
            if (!seat.folded) {
                EXPECT_EQ(seat.bet, highest);
            }
            break;
        case Flag::CO_BTN_CALL:
            EXPECT_EQ(seat.bet, highest);
            break;
        // An opening bet is a raise over 0, so after its own check it shares the rule below and
        // must reach the last raise, which starts as the big blind.
        case Flag::CO_BTN_BET:
            EXPECT_EQ(highest, 0);
            [[fallthrough]];
        case Flag::CO_BTN_RAISE:
            EXPECT_GE(seat.bet, highest + last_raise_);
            break;
        // All in may go over the highest bet by less than a full raise.
        case Flag::CO_BTN_ALLIN_RAISE:
            EXPECT_GT(seat.bet, highest);
            break;
        case Flag::CO_BTN_ALLIN:
            // Either a call for less or just enough, or an opening bet with all the player has.
            EXPECT_TRUE(highest == 0 || seat.bet <= highest);
            break;
        default:
            ADD_FAILURE() << ToText(move);
    }
    // Going from 200 to 500 makes the next least raise 300. An all-in from 200 to 250 adds only 50
    // and leaves the old size in force, and a fold gives a negative number that changes nothing.
    last_raise_ = std::max(last_raise_, seat.bet - highest);
}

void Bookkeeper::OnBets(const P_ChipTable_INFO& packet) {
    // What nobody could call goes back before bets are compared: 500 against an all-in of 300
    // returns 200. Otherwise the bettor would stand above the rest and the round would look
    // unfinished.
    for (const auto& back : packet.returnDataList) {
        Seat& seat = seats_.at(back.returnSeatIdx);
        seat.bet -= back.returnChip;
        seat.paid -= back.returnChip;
        pot_ -= back.returnChip;
        EXPECT_EQ(seat.chips += back.returnChip, back.returnSeatUserChip);
    }
    int64 highest = 0, bets = 0;
    // HighestBet won't do here, because in the first round it never falls below the big blind,
    // while this needs the bets as they really stand.
    for (const auto& [index, seat] : seats_) highest = std::max(highest, seat.bet);
    for (const auto& bet : packet._rPot._list_playerBetChip) {
        EXPECT_EQ(bet._long_betChip, DealtInAt(bet._byte_seatIdx).bet);
        bets += bet._long_betChip;
    }
    for (auto& [index, seat] : seats_) {
        if (seat.plays && !seat.folded && seat.chips > 0) {
            EXPECT_EQ(seat.bet, highest) << "the round isn't over";
        }
        // The listed bets were added up above and the known ones are taken off here, so anything
        // but 0 at the end means that the list leaves out somebody's bet. The exchange also clears
        // the bets for the next round.
        bets -= std::exchange(seat.bet, 0);
    }
    EXPECT_EQ(bets, 0) << "bets are missing";

    const auto& pots = packet._rPot._list_curPot;
    EXPECT_EQ(packet._rPot._long_totalPot, pot_);
    EXPECT_EQ(std::accumulate(pots.begin(), pots.end(), int64{0}), pot_);
    EXPECT_EQ(packet._rPot._byte_potCount, pots.size());
}

// Showdown and result

void Bookkeeper::OnOpenHand(const P_PCard_Show_INFO& packet) {
    EXPECT_LT(board_.size(), 5u);
    const auto can_bet = [](auto& seat) {
        return seat.second.plays && !seat.second.folded && seat.second.chips > 0;
    };
    // Hands are opened before the board is full only when betting is over, that is with at most
    // one contender who still has chips.
    EXPECT_LE(std::ranges::count_if(seats_, can_bet), 1) << "somebody can still bet";
    Seat& seat = seats_.at(packet.seatIdx);
    EXPECT_FALSE(seat.folded);
    seat.cards = packet.pcard._list_cardVal;
    EXPECT_TRUE(packet.isValidWinProb);
    // Counted with the first hand opened, so several open hands make one run-out.
    if (++opened_ == 1) ++run_outs;
}

void Bookkeeper::OnChances(const P_Win_Prob_INFO& packet) {
    EXPECT_EQ(int(packet.seatDataList.size()), Contenders());
    EXPECT_EQ(opened_, Contenders()) << "the hands lie open first";
    int sum = 0;
    for (const auto& seat : packet.seatDataList) sum += seat.winProb10k;
    // Rounding may move each chance by up to one in 10,000: three equal ones of 3,333 make 9,999.
    EXPECT_NEAR(sum, 10'000, Contenders());
}

void Bookkeeper::OnShow(const P_Show_INFO& packet) {
    ++showdowns;
    EXPECT_EQ(int(packet.showDataList.size()), Contenders());
    for (const auto& show : packet.showDataList) {
        Seat& seat = seats_.at(show._byte_seatIdx);
        EXPECT_FALSE(seat.folded);
        // Hands that were opened for a run-out can't be hidden any more at the showdown.
        if (opened_ > 0) {
            EXPECT_EQ(show._uint_btnFlag, Flag::CO_BTN_SHOWCARDS);
        }
        // Empty cards mark a hand that wasn't shown. Shares then takes it as lost, and OnResult
        // expects no hand value for it.
        seat.cards =
            show._uint_btnFlag == Flag::CO_BTN_SHOWCARDS ? show._rPCard._list_cardVal : std::vector<uint16>();
    }
}

// Layer by layer: the smallest stake that is left, from everybody who has any, goes to the best hand among
// them.
std::map<int, double> Bookkeeper::Shares() const {
    // With stakes of 100, 300 and 300 the first layer is 100 from three, 300 chips for the best of
    // all. The next is 200 from two, 400 chips for the better of those. Doubles keep the fractions
    // of a split pot.
    std::map<int, double> won;
    std::map<int, int64> left;
    for (const auto& [index, seat] : seats_)
        if (seat.paid > 0) left[index] = seat.paid;
    std::vector<int> winners;
    while (!left.empty()) {
        int64 layer = std::numeric_limits<int64>::max();
        for (const auto& [index, stake] : left) layer = std::min(layer, stake);
        std::vector<int> best;
        uint32_t best_value = 0;
        for (const auto& [index, stake] : left) {
            const Seat& seat = seats_.at(index);
            // Who doesn't show has lost.
            if (seat.folded || (Contenders() > 1 && seat.cards.empty())) continue;
            // A last contender wins without a showdown and his cards may be unknown, so he gets 1,
            // which beats the starting value of 0.
            const uint32_t value = Contenders() > 1 ? ValueOf(seat.cards, board_) : 1;
            if (value > best_value) best.clear();
            if (value >= best_value) best.push_back(index);
            best_value = std::max(best_value, value);
        }
        // Kept from layer to layer: if someone folded after paying 300 while the others stand at
        // 200, his last 100 go to the winners of the layer below.
        if (!best.empty()) winners = best;  // above that lie only chips of those who folded
        for (const int winner : winners)
            won[winner] += double(layer * int64(left.size())) / double(winners.size());
        for (auto& [index, stake] : left) stake -= layer;
        std::erase_if(left, [](auto& stake) { return stake.second == 0; });
    }
    return won;
}

void Bookkeeper::OnResult(const P_Result_INFO& packet) {
    EXPECT_EQ(packet.potCount, packet.potReturnList.size());
    EXPECT_EQ(packet.rBCard._list_cardVal, board_);
    // Counts hands with more than one pot, not the pots themselves.
    side_pots += packet.potCount > 1;
    std::map<int, int64> won;
    for (const auto& pot : packet.potReturnList) {
        int64 chips = 0;
        for (const auto& share : pot.returnChipList) {
            won[share.seat] += share.chip;
            chips += share.chip;
        }
        EXPECT_EQ(chips, pot.potChip);
        // The pots must use up the whole pot_, so after the loop nothing may be left.
        pot_ -= chips;
    }
    EXPECT_EQ(pot_, 0);

    // Must run before the loop below, which clears plays: Shares counts the contenders by that
    // flag.
    std::map<int, double> expected = Shares();
    EXPECT_EQ(int(packet.resultList.size()),
              int(std::ranges::count_if(seats_, [](auto& seat) { return seat.second.plays; })));
    for (const RESULT_DATA& result : packet.resultList) {
        SCOPED_TRACE(testing::Message() << "seat " << int(result.seatIdx));
        // The result names the table's own seat number, and a player who folded and was replaced
        // is kept nine further on. Without the detour his result would be held against the
        // newcomer.
        Seat& seat = DealtInAt(result.seatIdx);
        EXPECT_EQ(result.returnHiChip, won[result.seatIdx]);
        // The server pays whole chips where Shares has fractions, so one chip per pot is allowed
        // as a difference.
        EXPECT_NEAR(double(result.returnHiChip), expected[result.seatIdx], packet.potCount) << "odd chips";
        EXPECT_EQ(seat.chips += result.returnHiChip, result.userChip);
        EXPECT_EQ(result.isFold, seat.folded);
        EXPECT_EQ(result.is_winner, result.returnHiChip > 0);
        // A hand value belongs only to cards laid open at a showdown. A win by folding, a fold and
        // a hidden hand must come without one.
        const bool shown = state_ == State::CO_STATE_SHOW && !seat.folded && !seat.cards.empty();
        EXPECT_EQ(result.rCardHand._byte_isEnableHi, shown);
        if (shown) CheckHand(result.rCardHand, seat);
        // The hand is over for this seat, so buying in is allowed again and standing up removes it
        // at once.
        seat.plays = false;
    }
    // Those who left had to stay until their stakes were settled. This also drops the ones moved
    // out of a newcomer's way.
    std::erase_if(seats_, [](auto& seat) { return seat.second.gone; });
    EXPECT_EQ(packet.auto_settle, 0);
}

}  // namespace sandbox
