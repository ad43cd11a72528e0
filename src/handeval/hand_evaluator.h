#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "handeval/hand_analysis.h"

namespace handeval {

// The made hand; a larger value is a stronger one.
enum _e_pkhand {
    CX_PKHAND_NONE = 0,
    CX_PKHAND_ONEPAIR = 8,
    CX_PKHAND_TWOPAIR = 16,
    CX_PKHAND_THREECARD = 32,
    CX_PKHAND_STRAIGHT = 64,
    CX_PKHAND_FLUSH = 128,
    CX_PKHAND_FULLHOUSE = 256,
    CX_PKHAND_FOURCARD = 512,
    CX_PKHAND_STRAIGHTFLUSH = 1024,
    CX_PKHAND_ROYALFLUSH = 2048,
};

// All cards of requests and results are card values: suit * 13 + number, clover, diamond, heart, spade, with
// the Ace as number 0 and the King as 12. All rates are in hundredths of a percent.

struct _s_rank_req {
    std::vector<int> p_card_list;  // hole cards
    std::vector<int> b_card_list;  // board
};

struct _s_rank_res {
    int dwResult = CX_PKHAND_NONE;     // _e_pkhand
    int cTop = 0;                      // the leading card
    std::vector<int> cCard;            // the ranked cards, hole cards first
    std::vector<int> cCardOrgPos;      // hold'em: where each of cCardArrange lies in cCard
    std::vector<int> cCardArrange;     // hold'em: all cards, those that make the hand first
    std::vector<int> cCardMade;        // the best five in the same order
    std::vector<int> cCardMadeNumber;  // the number that names the hand ("pair of ..."), for two pair both

    void clear() { *this = {}; }
};

struct _player_info {
    int64_t user_no = 0;  // the caller's key: a user number or a seat
    std::vector<int> card_list;
};

struct _s_odds_req {
    std::vector<int> board_card_list;
    std::vector<_player_info> player_list;
    std::vector<int> dead_card_list;
};

struct _res_odd_info {
    int64_t user_no = 0;
    double win_rate = 0;  // of winning alone
    double tie_rate = 0;  // the share of split pots

    int finish_rate() const;  // both, rounded half to even
};

struct _s_odds_res {
    std::vector<_res_odd_info> res_odd_list;  // in the order of player_list
};

struct _s_outs_req {
    std::vector<int> board_card_list;
    std::vector<_player_info> player_list;  // the opponents of the leading hand
    std::vector<int> dead_card_list;
    _player_info top_player_info;  // the leading hand
};

// What lets an opponent beat the leading hand (lose) or split with it (tie): single cards, and for flushes
// suits.
struct _res_outs_info {
    int64_t user_no = 0;
    std::vector<int> lose_outs;
    std::vector<HandAnalysis::CARD_SHAPE> lose_flush_types;
    std::vector<int> tie_outs;
    std::vector<HandAnalysis::CARD_SHAPE> tie_flush_types;
};

struct _s_outs_res {
    std::vector<_res_outs_info> res_outs_list;  // in the order of player_list
};

struct _s_best_draw_req {
    std::vector<int> p_card_list;
    std::vector<int> b_card_list;
    std::vector<int> d_card_list;
};

struct _s_best_draw_res {
    int dwResult = CX_PKHAND_NONE;  // the best _e_pkhand that the next card can bring
    int rate = 0;                   // how often it does
};

// The cards that make a hand, as card values in display order, without kickers.
struct MadeHand {
    _e_pkhand category = CX_PKHAND_NONE;
    std::vector<int> cards;

    bool OfOneSuit() const {
        return category == CX_PKHAND_FLUSH || category == CX_PKHAND_STRAIGHTFLUSH ||
               category == CX_PKHAND_ROYALFLUSH;
    }
};

// The door to the evaluator.
//
// Each Calc operation answers false, and leaves the result as it was, when the request makes no sense: a
// wrong number of cards or players, a value that is no card, or a card that lies in two places.
class HandEvaluator {
public:
    // One to seven cards, hole cards and board together.
    static bool HO_Calc_Rank(const _s_rank_req& req, _s_rank_res& res);
    // Four hole cards and a board of three to five.
    static bool OM_Calc_Rank(const _s_rank_req& req, _s_rank_res& res);

    // Win rates of two to nine hands over all boards that can still come. Omaha before the flop takes
    // more than half a second: there, sample.
    static bool HO_Calc_Odds(const _s_odds_req& req, _s_odds_res& res);
    static bool OM_Calc_Odds(const _s_odds_req& req, _s_odds_res& res);
    static bool OM_Calc_Odds_monte(const _s_odds_req& req, _s_odds_res& res, int trials);

    // Hold'em before the flop, on the flop or on the turn, against one to eight opponents.
    static bool HO_Calc_Outs(const _s_outs_req& req, _s_outs_res& res);
    static bool HO_Calc_Best_Draw(const _s_best_draw_req& req, _s_best_draw_res& res);

    // Up to seven cards.
    static MadeHand get_rank_Hi(CardMask cards);
    static _e_pkhand Category(uint32_t hand_value);

    // Between card values and the evaluator's card indexes and masks. What is no card gives no bit.
    static constexpr int convert_to_cshap(int card_value) {
        return card_value / kRanks * kRanks + (card_value % kRanks + kRanks - 1) % kRanks;
    }
    static constexpr int convert_to_cplusplus(int index) {
        return index / kRanks * kRanks + (index % kRanks + 1) % kRanks;
    }
    static constexpr CardMask to_lib_card_mask(int card_value) {
        return card_value >= 0 && card_value < kCards ? MaskOf(convert_to_cshap(card_value)) : 0;
    }
    static CardMask to_lib_card_masks(const std::vector<int>& card_values);
    // Spades first, from the Ace down.
    static std::vector<int> transform_to_card_list(CardMask cards);
    // "c", "d", "h" or "s"
    static std::string_view get_card_shape_string(int shape);
};

}  // namespace handeval
