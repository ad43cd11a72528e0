/*
 * Looks ahead at the cards to come: which of them let an opponent overtake or equal the leading
 * hand, and which best category a hand can reach with its next card. HO_Calc_Outs tries each
 * arrival, compares the hands by table value and files what helps in the opponent's lose or tie
 * Outs; when all are in, Cards and FlushTypes turn these into lists. HO_Calc_Best_Draw just counts
 * categories and needs no Outs.
 */
#include <algorithm>
#include <map>
#include <tuple>

#include "handeval/request_cards.h"

namespace handeval {
namespace {

// The coming cards that turn the game one way for one opponent.
class Outs {
public:
    // `made` is the opponent's hand once `arrival` has come. Only cards that make the hand count, not
    // kickers.
    void Add(CardMask arrival, const MadeHand& made) {
        // An arrival outside the made cards adds nothing, so winning by a high card or a better
        // kicker leaves no out.
        const CardMask outs = arrival & HandEvaluator::to_lib_card_masks(made.cards);
        // Straight and royal flushes go by suit as well: such an arrival gives a suit and no
        // single card.
        CardMask& cards = made.OfOneSuit() ? flushes_ : by_category_[made.category];
        cards |= outs;
    }

    // Single cards, those of one number together: the most frequent number first, then the highest.
    std::vector<int> Cards(bool preflop) const {
        std::vector<int> cards = HandEvaluator::transform_to_card_list(preflop ? PreflopCards() : AllCards());
        const auto order = [&](int card) {
            const auto same = std::count_if(cards.begin(), cards.end(),
                                            [&](int other) { return other % kRanks == card % kRanks; });
            // Nines of clover and spade (8 and 47) come before the Ace of hearts (26), as two go
            // before one. Between equal counts the Ace is high, and the card value settles the
            // rest.
            return std::tuple(-same, -(HandEvaluator::convert_to_cshap(card) % kRanks), card);
        };
        // The comparison counts within `cards`, so that list must stay unchanged while a copy is
        // sorted.
        std::vector<int> sorted = cards;
        std::sort(sorted.begin(), sorted.end(), [&](int a, int b) { return order(a) < order(b); });
        return sorted;
    }

    std::vector<HandAnalysis::CARD_SHAPE> FlushTypes() const {
        std::vector<HandAnalysis::CARD_SHAPE> suits;
        for (int suit = 0; suit < kSuits; ++suit) {
            if (RanksOfSuit(flushes_, suit)) suits.push_back(HandAnalysis::CARD_SHAPE(suit));
        }
        return suits;
    }

private:
    CardMask Of(_e_pkhand category) const {
        const auto found = by_category_.find(category);
        return found == by_category_.end() ? 0 : found->second;
    }

    CardMask AllCards() const {
        CardMask all = 0;
        for (const auto& [category, cards] : by_category_) all |= cards;
        return all;
    }

    // Nearly every card is in some flop that helps. What tells something are the cards that make sets, else
    // pairs.
    CardMask PreflopCards() const {
        // Straights and full houses are collected before the flop too, but are not reported from
        // here.
        if (const CardMask sets = Of(CX_PKHAND_THREECARD) | Of(CX_PKHAND_FOURCARD)) return sets;
        const CardMask two_pair = Of(CX_PKHAND_TWOPAIR);
        return two_pair ? two_pair : Of(CX_PKHAND_ONEPAIR);
    }

    std::map<_e_pkhand, CardMask> by_category_;
    CardMask flushes_ = 0;
};

struct Opponent {
    CardSum hand;
    Outs lose;
    Outs tie;
};

}  // namespace

bool HandEvaluator::HO_Calc_Outs(const _s_outs_req& req, _s_outs_res& res) {
    const size_t board_cards = req.board_card_list.size();
    if (board_cards != 0 && board_cards != 3 && board_cards != 4) return false;
    if (req.player_list.empty() || req.player_list.size() > HandAnalysis::OTHER_MAX_SEAT) return false;
    RequestCards cards;
    CardMask board, dead;
    std::vector<CardMask> leader, hands;
    if (!cards.Read(req.board_card_list, board) || !cards.Read(req.dead_card_list, dead) ||
        !cards.ReadHands({req.top_player_info}, HandAnalysis::HO_POCKET_COUNT, leader) ||
        !cards.ReadHands(req.player_list, HandAnalysis::HO_POCKET_COUNT, hands))
        return false;

    std::vector<Opponent> opponents;
    for (CardMask hand : hands) opponents.push_back({SumOf(hand), {}, {}});
    const CardSum board_sum = SumOf(board), leader_sum = SumOf(leader[0]);
    const HandTables& tables = HandTables::Get();
    const bool preflop = board_cards == 0;
    // Before the flop an arrival is a whole flop, later it is the one next card; from the flop the
    // search goes no further than the turn.
    HandAnalysis::Hands(0, cards.seen(), preflop ? 3 : 1, [&](const CardSum& arrival) {
        const CardSum open = board_sum + arrival;
        const uint32_t leading = tables.Value(open + leader_sum);
        uint32_t best = leading;
        for (const Opponent& opponent : opponents) best = std::max(best, tables.Value(open + opponent.hand));

        for (Opponent& opponent : opponents) {
            const CardSum hand = open + opponent.hand;
            // An opponent who beats the leading hand but loses to another opponent gets no out
            // from this arrival.
            if (tables.Value(hand) != best) continue;
            const MadeHand made = get_rank_Hi(hand.mask);
            // Drops hands that lie on the board alone: with a flop of 999 and Ace-King on both
            // sides, the three Nines owe nothing to the opponent's cards.
            if (preflop && !(to_lib_card_masks(made.cards) & opponent.hand.mask)) continue;
            (best > leading ? opponent.lose : opponent.tie).Add(arrival.mask, made);
        }
    });

    res.res_outs_list.clear();
    for (size_t i = 0; i < opponents.size(); ++i) {
        const auto& [hand, lose, tie] = opponents[i];
        res.res_outs_list.push_back({req.player_list[i].user_no, lose.Cards(preflop), lose.FlushTypes(),
                                     tie.Cards(preflop), tie.FlushTypes()});
    }
    return true;
}

bool HandEvaluator::HO_Calc_Best_Draw(const _s_best_draw_req& req, _s_best_draw_res& res) {
    RequestCards cards;
    CardMask pocket, board, dead;
    if (!cards.Read(req.p_card_list, pocket) || !cards.Read(req.b_card_list, board) ||
        !cards.Read(req.d_card_list, dead))
        return false;
    // With a full board no card comes any more.
    if (req.p_card_list.size() != HandAnalysis::HO_POCKET_COUNT ||
        req.b_card_list.size() >= HandAnalysis::MAX_BOARD_COUNT)
        return false;

    int boards = 0;
    std::map<_e_pkhand, int> reached;
    const HandTables& tables = HandTables::Get();
    HandAnalysis::Hands(pocket | board, dead, HandAnalysis::bitCount(pocket | board) + 1,
                        [&](const CardSum& hand) {
                            ++boards;
                            ++reached[Category(tables.Value(hand))];
                        });
    res = {};
    // No card was left to come, so the result stays at no hand with a rate of zero.
    if (boards == 0) return true;
    // The enum values grow with strength, so the last key of the map is the best category reached.
    const auto& [category, count] = *reached.rbegin();
    // The division drops the fraction: nine flush cards among 47 unseen ones give 90000 / 47 =
    // 1914.
    res = {category, count * 10000 / boards};
    return true;
}

}  // namespace handeval
