/*
 * Turns the state of a Hand into the packets that clients show: cards, pots, bets, winning
 * chances, showdown and results. The functions keep no state and leave the hand as it is. RankOf
 * is the common base for naming a made hand, and ChancesOn for the odds. Showdown decides whose
 * cards are seen, and ResultOf needs its packet to name no hand that stayed hidden. Several lists
 * are matched by index alone, so their order matters.
 */
#include "sandbox/table/hand_packets.h"

#include <algorithm>
#include <bit>

#include "handeval/hand_evaluator.h"

namespace sandbox {

using namespace packets;
using handeval::HandEvaluator;

namespace {

// For records whose first member is a list of cards: the inner braces build that list from the two
// iterators.
template <class Record>
Record OnTheWire(const std::vector<int>& cards) {
    return {{cards.begin(), cards.end()}};
}

// Hole cards come first and the board after them; the positions in MadeHand count on this order.
Cards Together(Cards cards, const Cards& more) {
    cards.insert(cards.end(), more.begin(), more.end());
    return cards;
}

// Before the flop an Omaha hand is its best two cards.
handeval::_s_rank_res RankOf(Cards hole, const Cards& board) {
    handeval::_s_rank_res rank;
    if (hole.size() == 4 && !board.empty()) {
        HandEvaluator::OM_Calc_Rank({hole, board}, rank);
        return rank;
    }
    // Needs at least two hole cards. With exactly two, the loops only meet the pair they began
    // with; with four and no board, they compare all six pairs, and the first one wins a tie.
    Cards best{hole[0], hole[1]};
    for (size_t i = 0; i < hole.size(); ++i) {
        for (size_t k = i + 1; k < hole.size(); ++k)
            if (ValueOf({hole[i], hole[k]}, {}) > ValueOf(best, {})) best = {hole[i], hole[k]};
    }
    HandEvaluator::HO_Calc_Rank({best, board}, rank);
    return rank;
}

// One chance for each contender, in the order of hand.Contenders(). Callers rely on that to find
// the seat.
std::vector<int> ChancesOn(const Hand& hand, const Cards& board, const Cards& dead) {
    std::vector<Cards> hands;
    for (const Hand::Player* player : hand.Contenders()) hands.push_back(player->cards);
    return Chances(hands, board, dead);
}

// `dead` are the cards that earlier runs have used up.
P_RIT_Result_INFO::HAND_DATA RunOnTheWire(const Hand& hand, const Hand::Run& run, size_t shared,
                                          const Cards& dead) {
    P_RIT_Result_INFO::HAND_DATA data;
    for (const Hand::Share& share : run.shares) {
        data.mainPotChip += share.chips;
        data.resultList.push_back(
            {int8(share.seat), share.chips, MadeHand(hand.At(share.seat).cards, run.board)});
    }
    const auto contenders = hand.Contenders();
    // Starts behind the cards that the runs have in common, and count is the card's place on the
    // board from 1. With 3 shared cards of 5, it sends cards 4 and 5, each with new chances. With
    // none shared, cards 1 and 2 go without chances, which begin with the third.
    for (size_t count = shared + 1; count <= run.board.size(); ++count) {
        data.bCardList.push_back({uint8(count), uint16(run.board[count - 1])});
        if (count < 3) continue;
        auto& street = data.winProbList.emplace_back();
        street.bcardCnt = uint8(count);
        const auto chances = ChancesOn(hand, Cards(run.board.begin(), run.board.begin() + int(count)), dead);
        for (size_t i = 0; i < chances.size(); ++i)
            street.userWinProbList.push_back({int8(contenders[i]->seat), uint16(chances[i])});
    }
    return data;
}

}  // namespace

P_Stage_Number_INFO HandNumber(P_Stage_Number_INFO::StageNo_t type, int64 number) {
    P_Stage_Number_INFO info;
    info._byte_stageNoTy = type;
    info._long_stageNo = number;
    return info;
}

P_TablePot PotsOf(const Hand& hand) {
    P_TablePot pots;
    pots._long_totalPot = hand.TotalPot();
    for (const Hand::Pot& pot : hand.Pots()) pots._list_curPot.push_back(pot.chips);
    pots._byte_potCount = uint8(pots._list_curPot.size());
    for (const Hand::Player& player : hand.Players())
        if (player.bet > 0) pots._list_playerBetChip.push_back({uint8(player.seat), player.bet});
    return pots;
}

Cards BestFive(const Cards& hole, const Cards& board) { return RankOf(hole, board).cCardMade; }

P_CardHand MadeHand(const Cards& hole, const Cards& board) {
    const handeval::_s_rank_res rank = RankOf(hole, board);
    P_CardHand made;
    made._byte_isEnableHi = 1;
    made._uint_handResultHi = _e_pkhand(rank.dwResult);
    const Cards all = Together(hole, board);
    // Clients get positions instead of cards: the hole cards from 0 on, then the board. With two
    // hole cards, the third board card is at 4.
    for (const int card : rank.cCardMade)
        made.CardHiPos.push_back(uint8(std::ranges::find(all, card) - all.begin()));
    // Counts how many of the ranked cards come from the player's own hand; the number itself
    // becomes the enum value.
    const Cards ranked = HandEvaluator::get_rank_Hi(HandEvaluator::to_lib_card_masks(rank.cCard)).cards;
    made._uint_pcard_in_handResultHi = _e_pcard_in_hand(
        std::ranges::count_if(ranked, [&](int card) { return std::ranges::count(hole, card) > 0; }));
    return made;
}

P_CardHand MadeHand(const Hand& hand, const Hand::Player& player) {
    return MadeHand(player.cards, hand.Board());
}

// The codes count down from the royal flush, and each made hand is one bit from the pair's 8 on.
_e_game_log_subcode HandCode(const P_CardHand& made) {
    // A high card is below 8, so the division gives 0 and the code stays as it is. A pair gives 8
    // / 8 = 1 with a width of 1, one code lower; the value 32 gives 4 with a width of 3, three
    // codes lower.
    const int above_high_card = std::bit_width(uint32(made._uint_handResultHi) / 8);
    return _e_game_log_subcode(int(_e_game_log_subcode::hand_high_card) - above_high_card);
}

P_PCard OpenCards(const Hand::Player& player) { return OnTheWire<P_PCard>(player.cards); }
// Keeps the number of cards, so that clients can still show the right count of backs.
P_PCard ClosedCards(const Hand::Player& player) {
    return OnTheWire<P_PCard>(Cards(player.cards.size(), CARD_BLANK));
}

P_PCard_INFO HoleCards(const Hand& hand, int seat) {
    P_PCard_INFO info;
    for (const Hand::Player& player : hand.Players()) {
        info._list_seatPCard.push_back(
            {uint8(player.seat), player.seat == seat ? OpenCards(player) : ClosedCards(player)});
    }
    return info;
}

// With 3 cards before and 4 on the board now, it sends just the fourth, numbered 4. Without new
// cards the list stays empty.
P_BCard_INFO NewBoardCards(const Hand& hand, size_t cards_before) {
    P_BCard_INFO info;
    for (size_t i = cards_before; i < hand.Board().size(); ++i)
        info._list_bCardList.push_back({uint8(i + 1), uint16(hand.Board()[i])});
    return info;
}

// paid_before must have an entry for no more players than the hand has, in the order of
// hand.Players().
P_ChipTable_INFO CollectedBets(const Hand& hand, const std::vector<int64_t>& paid_before) {
    P_ChipTable_INFO info;
    info._rPot = PotsOf(hand);
    for (const Hand::Share& share : hand.Returned()) {
        // The hand may have paid its winners by now. Their winnings are taken off again, or the
        // stack would give the result away.
        const int64 stack = hand.At(share.seat).stack - hand.Won(share.seat);
        info.returnDataList.push_back({share.chips, uint8(share.seat), stack});
    }
    for (size_t i = 0; i < paid_before.size(); ++i) {
        const Hand::Player& player = hand.Players()[i];
        // What went in during this round alone: 250 paid by now and 100 before make 150. Chips
        // that came back no longer count in paid.
        const int64 bet = player.paid - paid_before[i];
        // Who got everything back is named too, so that clients clear away the bet.
        const bool got_back = std::ranges::count(hand.Returned(), player.seat, &Hand::Share::seat) > 0;
        if (bet > 0 || got_back) info._rPot._list_playerBetChip.push_back({uint8(player.seat), bet});
    }
    return info;
}

P_Win_Prob_INFO WinChances(const Hand& hand) {
    const auto contenders = hand.Contenders();
    const std::vector<int> chances = ChancesOn(hand, hand.Board(), {});
    P_Win_Prob_INFO info;
    // Chances and contenders share one order, so the index leads to the seat.
    for (size_t i = 0; i < chances.size(); ++i)
        info.seatDataList.push_back({uint8(contenders[i]->seat), uint16(chances[i])});
    return info;
}

P_Show_INFO Showdown(const Hand& hand, int first, bool everybody) {
    P_Show_INFO info;
    const auto& players = hand.Players();
    // If `first` is not among the players, start equals their number and the remainder below makes
    // it 0, so the round begins with the first player.
    const auto start = std::ranges::find(players, first, &Hand::Player::seat) - players.begin();
    uint32_t best = 0;
    for (size_t i = 0; i < players.size(); ++i) {
        const Hand::Player& player = players[(size_t(start) + i) % players.size()];
        if (player.folded) continue;
        const uint32_t value = hand.ValueOf(player);
        // Cards are shown if they at least equal the best hand so far, or if they won any chips,
        // as a side pot can go to a weaker hand. With values 50, 40 and 60 in this order, the
        // second player mucks unless he won something or everybody has to show.
        const bool shows = everybody || value >= best || hand.Won(player.seat) > 0;
        best = std::max(best, value);
        info.showDataList.push_back(
            {uint8(player.seat),
             shows ? _e_select_flag::CO_BTN_SHOWCARDS : _e_select_flag::CO_BTN_YOULOSTMUCK,
             shows ? OpenCards(player) : ClosedCards(player)});
    }
    return info;
}

P_Result_INFO ResultOf(const Hand& hand, const P_Show_INFO& shown) {
    P_Result_INFO info;
    for (const Hand::Player& player : hand.Players()) {
        RESULT_DATA result;
        result.seatIdx = uint8(player.seat);
        result.returnHiChip = hand.Won(player.seat);
        result.userChip = player.Chips();
        result.isFold = player.folded;
        result.is_winner = result.returnHiChip > 0;
        // Only a hand whose cards were shown is named. For a mucked or folded one, rCardHand keeps
        // its default, so the packet doesn't tell what it was.
        for (const auto& show : shown.showDataList) {
            if (show._byte_seatIdx == result.seatIdx &&
                show._uint_btnFlag == _e_select_flag::CO_BTN_SHOWCARDS)
                result.rCardHand = MadeHand(hand, player);
        }
        info.resultList.push_back(result);
    }
    for (const Hand::Pot& pot : hand.Pots()) {
        POT_RETURN& paid = info.potReturnList.emplace_back();
        paid.potChip = pot.chips;
        for (const Hand::Share& share : pot.shares)
            paid.returnChipList.push_back({int8(share.seat), share.chips});
    }
    info.potCount = uint8(info.potReturnList.size());
    info.rBCard = OnTheWire<P_BCard>(hand.Board());
    return info;
}

P_RIT_Result_INFO ResultOfRuns(const Hand& hand, size_t shared) {
    P_RIT_Result_INFO info;
    // The last number is the player's chips without the winnings, the one before it the chips with
    // them.
    for (const Hand::Player* player : hand.Contenders())
        info.userDataList.push_back(
            {int8(player->seat), player->Chips(), player->Chips() - hand.Won(player->seat)});
    // Each run's own cards are out of the deck for the later ones, so they are added after that
    // run is written. With 3 shared cards, the second run's chances leave out the first run's
    // fourth and fifth card, while the first run has no dead cards.
    Cards dead;
    for (const Hand::Run& run : hand.Runs()) {
        info.handDataList.push_back(RunOnTheWire(hand, run, shared, dead));
        dead.insert(dead.end(), run.board.begin() + int(shared), run.board.end());
    }
    return info;
}

}  // namespace sandbox
