#include "sandbox/table/hand_packets.h"

#include <algorithm>

#include "handeval/hand_evaluator.h"

namespace sandbox {

using namespace packets;
using handeval::HandEvaluator;

namespace {

int64 Won(const Hand& hand, int seat) {
    int64 chips = 0;
    for (const Hand::Pot& pot : hand.Pots())
        for (const Hand::Share& share : pot.shares) chips += share.seat == seat ? share.chips : 0;
    return chips;
}

std::vector<int> CardsOf(const Hand::Player& player) { return {player.cards.begin(), player.cards.end()}; }

template <class Cards>
Cards OnTheWire(const std::vector<int>& cards) {
    return {{cards.begin(), cards.end()}};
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

P_CardHand MadeHand(const Hand& hand, const Hand::Player& player) {
    const std::vector<int> hole_cards = CardsOf(player);
    handeval::_s_rank_res rank;
    HandEvaluator::HO_Calc_Rank({hole_cards, hand.Board()}, rank);

    P_CardHand made;
    made._byte_isEnableHi = 1;
    made._uint_handResultHi = _e_pkhand(rank.dwResult);
    made.CardHiPos.assign(rank.cCardOrgPos.begin(), rank.cCardOrgPos.begin() + std::ssize(rank.cCardMade));
    const std::vector<int> ranked =
        HandEvaluator::get_rank_Hi(HandEvaluator::to_lib_card_masks(rank.cCard)).cards;
    made._uint_pcard_in_handResultHi = _e_pcard_in_hand(
        std::ranges::count_if(ranked, [&](int card) { return std::ranges::count(hole_cards, card) > 0; }));
    return made;
}

P_PCard OpenCards(const Hand::Player& player) { return OnTheWire<P_PCard>(CardsOf(player)); }
P_PCard ClosedCards() { return {{CARD_BLANK, CARD_BLANK}}; }

P_PCard_INFO HoleCards(const Hand& hand, int seat) {
    P_PCard_INFO info;
    for (const Hand::Player& player : hand.Players()) {
        info._list_seatPCard.push_back(
            {uint8(player.seat), player.seat == seat ? OpenCards(player) : ClosedCards()});
    }
    return info;
}

P_BCard_INFO NewBoardCards(const Hand& hand, size_t cards_before) {
    P_BCard_INFO info;
    for (size_t i = cards_before; i < hand.Board().size(); ++i)
        info._list_bCardList.push_back({uint8(i + 1), uint16(hand.Board()[i])});
    return info;
}

P_ChipTable_INFO CollectedBets(const Hand& hand, const std::vector<int64_t>& paid_before) {
    P_ChipTable_INFO info;
    info._rPot = PotsOf(hand);
    for (const Hand::Share& share : hand.Returned()) {
        const int64 stack = hand.At(share.seat).stack - Won(hand, share.seat);
        info.returnDataList.push_back({share.chips, uint8(share.seat), stack});
    }
    for (size_t i = 0; i < paid_before.size(); ++i) {
        const Hand::Player& player = hand.Players()[i];
        const int64 bet = player.paid - paid_before[i];
        // Who got everything back is named too, so that clients clear away the bet.
        const bool got_back = std::ranges::count(hand.Returned(), player.seat, &Hand::Share::seat) > 0;
        if (bet > 0 || got_back) info._rPot._list_playerBetChip.push_back({uint8(player.seat), bet});
    }
    return info;
}

P_Win_Prob_INFO WinChances(const Hand& hand) {
    handeval::_s_odds_req request;
    request.board_card_list = hand.Board();
    for (const Hand::Player& player : hand.Players())
        if (!player.folded) request.player_list.push_back({player.seat, CardsOf(player)});
    handeval::_s_odds_res odds;
    HandEvaluator::HO_Calc_Odds(request, odds);

    P_Win_Prob_INFO info;
    for (const auto& player : odds.res_odd_list)
        info.seatDataList.push_back({uint8(player.user_no), uint16(player.finish_rate())});
    return info;
}

P_Show_INFO Showdown(const Hand& hand, int first, bool everybody) {
    P_Show_INFO info;
    const auto& players = hand.Players();
    const auto start = std::ranges::find(players, first, &Hand::Player::seat) - players.begin();
    uint32_t best = 0;
    for (size_t i = 0; i < players.size(); ++i) {
        const Hand::Player& player = players[(size_t(start) + i) % players.size()];
        if (player.folded) continue;
        const uint32_t value = hand.ValueOf(player);
        const bool shows = everybody || value >= best || Won(hand, player.seat) > 0;
        best = std::max(best, value);
        info.showDataList.push_back(
            {uint8(player.seat),
             shows ? _e_select_flag::CO_BTN_SHOWCARDS : _e_select_flag::CO_BTN_YOULOSTMUCK,
             shows ? OpenCards(player) : ClosedCards()});
    }
    return info;
}

P_Result_INFO ResultOf(const Hand& hand, const P_Show_INFO& shown) {
    P_Result_INFO info;
    for (const Hand::Player& player : hand.Players()) {
        RESULT_DATA result;
        result.seatIdx = uint8(player.seat);
        result.returnHiChip = Won(hand, player.seat);
        result.userChip = player.stack;
        result.isFold = player.folded;
        result.is_winner = result.returnHiChip > 0;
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

}  // namespace sandbox
