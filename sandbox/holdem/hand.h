#pragma once

#include <cstdint>
#include <vector>

#include "sandbox/holdem/deck.h"
#include "sandbox/holdem/odds.h"

namespace sandbox {

// One hand of hold'em or Omaha: who may do what, and who gets which chips. It knows no clock and no packets.
//
//     Hand hand({.small_blind = 50, .big_blind = 100}, players, dealer, Deck(seed));
//     while (!hand.Over()) {
//         if (hand.Turn() < 0) hand.NextStreet();                  // cards come, chips are in the pots
//         else hand.Act(hand.Turn(), Hand::Move::Call);            // refused moves change nothing
//     }
//     for (const Pot& pot : hand.Pots()) ...
class Hand {
public:
    struct Stakes {
        int64_t small_blind = 0;
        int64_t big_blind = 0;
        int64_t ante = 0;
    };
    enum class Limit { None, Pot, AllInOrFold };
    struct Rules {
        int hole_cards;
        Limit limit;
    };
    static constexpr Rules kHoldem{2, Limit::None};
    static constexpr Rules kOmaha{4, Limit::Pot};
    static constexpr Rules kAllInOrFold{2, Limit::AllInOrFold};

    enum class Blind { None, Small, Big, Post };
    enum class Move { Fold, Check, Call, Raise };
    enum class Street { PreFlop, Flop, Turn, River, Over };

    struct Player {
        int seat = 0;
        int64_t stack = 0;
        bool owes_blind = false;  // sat down between the blinds, and posts a big one

        Cards cards;
        Blind blind = Blind::None;
        int64_t ante = 0;
        int64_t bet = 0;      // on this street
        int64_t paid = 0;     // in the whole hand, bets included
        int64_t granted = 0;  // from outside the pots; it can't be bet in this hand
        bool folded = false;
        bool may_raise = true;  // not after an all-in that was too small to be a raise
        bool to_act = true;

        bool AllIn() const { return stack == 0 && !folded; }
        int64_t Chips() const { return stack + granted; }
    };

    // What a player may put in now, as chips added.
    struct Offer {
        int64_t call = 0;       // 0: may check
        int64_t min_raise = 0;  // 0: may not raise. All-in may be less
        int64_t max_raise = 0;
    };

    struct Share {
        int seat;
        int64_t chips;
    };
    struct Pot {
        int64_t chips = 0;
        std::vector<int> seats;     // who can win it
        std::vector<Share> shares;  // who did; filled at the end
    };

    // One board, and the part of all pots that it decides.
    struct Run {
        Cards board;
        std::vector<Share> shares;
    };

    // At least two players with chips, in the order of their seats. `dealer` is one of their seats.
    Hand(const Stakes& stakes, std::vector<Player> players, int dealer, Deck deck,
         const Rules& rules = kHoldem);

    bool Over() const { return street_ == Street::Over; }
    Street Now() const { return street_; }
    int Turn() const { return turn_; }  // a seat, or -1 while nobody is to act
    Offer Options() const;              // of the one whose turn it is
    // `added` matters for a raise only, which is a bet where nobody has bet. Answers false for what the rules
    // refuse.
    bool Act(int seat, Move move, int64_t added = 0);

    // Whether the one whose turn it is may bet before looking: a straddle, or all-in.
    bool MayBetBlind() const;
    // Everybody has to call it, and its player acts last.
    void BetBlind(int64_t chips);

    // After a betting round: deals the next cards, or ends the hand after the river.
    void NextStreet();
    // Nobody can bet any more, though cards are still to come.
    bool ShowsHands() const;
    // Then: deals the rest of the board so many times, each for an equal part of the pots, and ends the hand.
    void RunOut(int boards);

    void Grant(int seat, int64_t chips) { Find(seat).granted += chips; }
    // After the end: takes up to so much of what the seat has won from this pot. Answers how much it was.
    int64_t Withhold(size_t pot, int seat, int64_t chips);

    const Rules& rules() const { return rules_; }
    int64_t Won(int seat) const;
    std::vector<const Player*> Contenders() const;          // who hasn't folded
    Cards NextCards(size_t count) const;                    // that would be dealt
    const std::vector<Run>& Runs() const { return runs_; }  // filled at the end; Board is the first one's
    const std::vector<int>& Board() const { return board_; }
    const std::vector<Player>& Players() const { return players_; }
    const Player& At(int seat) const;
    // The main pot first. While bets lie in front of the players, they are not in it.
    const std::vector<Pot>& Pots() const { return pots_; }
    // What nobody called, given back at the end of the last betting round.
    const std::vector<Share>& Returned() const { return returned_; }
    int64_t HighestBet() const;
    int64_t TotalPot() const;  // all chips put in and not given back, bets included
    // By HandAnalysis; larger is better.
    uint32_t ValueOf(const Player& player) const;

private:
    Player& Find(int seat);
    size_t After(size_t index) const { return (index + 1) % players_.size(); }
    void Pay(Player& player, int64_t chips);
    void PostBlinds(const Stakes& stakes, size_t dealer);
    void PassTurn(size_t from);
    void GatherBets();
    void ReturnUncalled();
    void BuildPots();
    std::vector<Share> Divide(int64_t chips, const std::vector<int>& seats, const Cards& board) const;
    void End(const std::vector<Cards>& boards);

    Rules rules_;
    std::vector<Player> players_;
    size_t dealer_;
    Deck deck_;
    std::vector<int> board_;
    Street street_ = Street::PreFlop;
    int turn_ = -1;
    int64_t big_blind_;
    int64_t last_raise_;  // the size that the next raise must reach
    std::vector<Pot> pots_;
    std::vector<Share> returned_;
    std::vector<Run> runs_;
};

}  // namespace sandbox
