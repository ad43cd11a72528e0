/*
 * Moves chips from stacks to bets, from bets to pots and from pots to the winners. The constructor
 * takes antes and blinds, gives the turn to the first player and deals; Act checks a move against
 * Options and hands the turn on through PassTurn. When PassTurn finds nobody to ask, GatherBets
 * gives back what wasn't called and rebuilds the pots, and the caller goes on with NextStreet or
 * RunOut. End pays out, without waiting for the caller if only one player is left.
 */
#include "sandbox/holdem/hand.h"

#include <algorithm>

namespace sandbox {
namespace {

// Keeps one entry for a seat, however many boards or pots it wins.
void Add(std::vector<Hand::Share>& shares, const Hand::Share& more) {
    const auto share = std::ranges::find(shares, more.seat, &Hand::Share::seat);
    if (share == shares.end()) return shares.push_back(more);
    share->chips += more.chips;
}

}  // namespace

Hand::Hand(const Stakes& stakes, std::vector<Player> players, int dealer, Deck deck, const Rules& rules)
    : rules_(rules),
      players_(std::move(players)),
      deck_(std::move(deck)),
      big_blind_(stakes.big_blind),
      last_raise_(stakes.big_blind) {
    dealer_ = static_cast<size_t>(&Find(dealer) - players_.data());
    for (Player& player : players_) {
        // An ante counts as paid but not as a bet, so it reaches the pots without lowering what
        // its player has to call.
        player.ante = std::min(stakes.ante, player.stack);
        player.stack -= player.ante;
        player.paid = player.ante;
    }
    PostBlinds(stakes, dealer_);
    for (int round = 0; round < rules.hole_cards; ++round) {
        for (size_t i = After(dealer_), dealt = 0; dealt < players_.size(); i = After(i), ++dealt)
            players_[i].cards.push_back(deck_.Deal());
    }
}

// Two players: the dealer has the small blind, and acts first before the flop.
void Hand::PostBlinds(const Stakes& stakes, size_t dealer) {
    const size_t small = players_.size() == 2 ? dealer : After(dealer);
    const size_t big = After(small);
    players_[small].blind = Blind::Small;
    players_[big].blind = Blind::Big;
    Pay(players_[small], stakes.small_blind);
    Pay(players_[big], stakes.big_blind);
    // A posted blind is a real bet, but to_act stays true, so its player still gets a turn.
    // Whoever already has the small or big blind doesn't pay twice.
    for (Player& player : players_) {
        if (!player.owes_blind || player.blind != Blind::None || rules_.limit == Limit::AllInOrFold) continue;
        player.blind = Blind::Post;
        Pay(player, stakes.big_blind);
    }
    PassTurn(big);
}

void Hand::Pay(Player& player, int64_t chips) {
    // Whoever has too little goes all-in with the rest, so a stack never falls below zero here.
    chips = std::min(chips, player.stack);
    player.stack -= chips;
    player.bet += chips;
    player.paid += chips;
}

const Hand::Player& Hand::At(int seat) const { return const_cast<Hand*>(this)->Find(seat); }

// The seat must be one of this hand's, as the result is used without a check.
Hand::Player& Hand::Find(int seat) {
    return *std::find_if(players_.begin(), players_.end(), [&](const Player& p) { return p.seat == seat; });
}

int64_t Hand::HighestBet() const {
    // Short blinds don't lower what has to be called.
    int64_t highest = street_ == Street::PreFlop ? big_blind_ : 0;
    for (const Player& player : players_) highest = std::max(highest, player.bet);
    return highest;
}

int64_t Hand::TotalPot() const {
    int64_t total = 0;
    for (const Player& player : players_) total += player.paid;
    return total;
}

std::vector<const Hand::Player*> Hand::Contenders() const {
    std::vector<const Player*> contenders;
    for (const Player& player : players_)
        if (!player.folded) contenders.push_back(&player);
    return contenders;
}

Hand::Offer Hand::Options() const {
    if (turn_ < 0) return {};
    const Player& player = At(turn_);
    const int64_t highest = HighestBet();
    Offer offer{.call = std::min(highest - player.bet, player.stack)};
    // With nobody left who could answer a raise, only calling or folding makes sense.
    const bool others_can_call = std::any_of(players_.begin(), players_.end(), [&](const Player& other) {
        return &other != &player && !other.folded && other.stack > 0;
    });
    if (player.may_raise && others_can_call && player.stack > highest - player.bet) {
        offer.max_raise = player.stack;
        // With blinds of 50 and 100, a player without a bet calls 100 and raises with at least 100
        // - 0 + 100 = 200. By the pot it is at most 150 + 2 * 100 = 350: the call makes the pot
        // 250, which is then the raise.
        offer.min_raise = std::min(highest - player.bet + last_raise_, player.stack);
        // A raise by the pot is the call, and then as much as lies there after it.
        if (rules_.limit == Limit::Pot) offer.max_raise = std::min(player.stack, TotalPot() + 2 * offer.call);
        if (rules_.limit == Limit::AllInOrFold) offer.min_raise = player.stack;
    }
    return offer;
}

bool Hand::Act(int seat, Move move, int64_t added) {
    if (turn_ < 0 || seat != turn_) return false;
    Player& player = Find(seat);
    const Offer offer = Options();
    const int64_t before = HighestBet();
    const bool stays_cheaply = move == Move::Check || move == Move::Call;
    // Checking and calling are left only to those who can't raise, for example when the others are
    // all-in.
    if (rules_.limit == Limit::AllInOrFold && stays_cheaply && offer.max_raise > 0) return false;
    switch (move) {
        case Move::Fold:
            player.folded = true;
            break;
        case Move::Check:
            if (offer.call > 0) return false;
            break;
        case Move::Call:
            if (offer.call == 0) return false;
            Pay(player, offer.call);
            break;
        case Move::Raise:
            // min_raise never exceeds the stack, so an all-in below a full raise passes too.
            if (offer.max_raise == 0 || added < offer.min_raise || added > offer.max_raise) return false;
            Pay(player, added);
            break;
    }
    player.to_act = false;

    // A full raise lets everybody raise again; a smaller all-in must only be called.
    const int64_t raised_by = player.bet - before;
    for (Player& other : players_) {
        if (&other == &player || raised_by <= 0) continue;
        // Reads to_act before the next line sets it. After a raise from 100 to 300, an all-in of
        // 400 adds only 100 where 200 is needed: the raiser, who has acted, may only call, while
        // those yet to act may still raise.
        other.may_raise = raised_by >= last_raise_ || (other.may_raise && other.to_act);
        other.to_act = true;
    }
    // A short all-in doesn't make the next raise cheaper.
    last_raise_ = std::max(last_raise_, raised_by);
    PassTurn(static_cast<size_t>(&player - players_.data()));
    return true;
}

bool Hand::MayBetBlind() const {
    if (turn_ < 0 || street_ != Street::PreFlop || rules_.limit == Limit::AllInOrFold) return false;
    // True only before the first move of the hand, as Act clears to_act, and only if nobody is
    // all-in from a blind or ante.
    const auto untouched = [](const Player& player) { return player.to_act && player.stack > 0; };
    return HighestBet() == big_blind_ && At(turn_).bet == 0 && At(turn_).stack > big_blind_ &&
           std::ranges::all_of(players_, untouched);
}

void Hand::BetBlind(int64_t chips) {
    Player& player = Find(turn_);
    Pay(player, chips);
    // Unlike in Act, to_act stays true, so the turn comes back to this player after the others.
    // After a blind bet of 200 the next raise must go to 400. Only to be called when MayBetBlind
    // agrees.
    last_raise_ = player.bet;
    PassTurn(static_cast<size_t>(&player - players_.data()));
}

// To the next one who has something to decide, or to nobody.
void Hand::PassTurn(size_t from) {
    turn_ = -1;
    const auto can_bet = [](const Player& p) { return !p.folded && p.stack > 0; };
    // Say the big blind is all-in with 30 and the small blind of 50 has chips left. Its 50 already
    // covers the 30, so nobody is asked, and 20 go back to it.
    const bool alone = std::count_if(players_.begin(), players_.end(), can_bet) <= 1;
    int64_t all_in = 0;
    for (const Player& player : players_)
        if (player.AllIn()) all_in = std::max(all_in, player.bet);
    if (Contenders().size() > 1) {
        for (size_t i = After(from), asked = 0; asked < players_.size() && turn_ < 0; i = After(i), ++asked) {
            const Player& player = players_[i];
            // The last one with chips only decides whether to call, and only what the others have put in.
            if (can_bet(player) && player.to_act && !(alone && player.bet >= all_in)) turn_ = player.seat;
        }
    }
    if (turn_ < 0) GatherBets();
}

void Hand::GatherBets() {
    // The order matters: the pots are built from `paid`, which must be without the uncalled chips
    // by then, and those are found from the bets, which are cleared last.
    ReturnUncalled();
    BuildPots();
    for (Player& player : players_) player.bet = 0;
    if (Contenders().size() == 1) End({board_});
}

void Hand::ReturnUncalled() {
    returned_.clear();
    const auto most = std::max_element(players_.begin(), players_.end(),
                                       [](const Player& a, const Player& b) { return a.bet < b.bet; });
    // Bets of folded players count as well: with 500, 200 and a folded 300, only 200 go back.
    int64_t second = 0;
    for (const Player& player : players_)
        if (&player != &*most) second = std::max(second, player.bet);
    const int64_t uncalled = most->bet - second;
    if (uncalled <= 0) return;
    most->bet -= uncalled;
    most->paid -= uncalled;
    most->stack += uncalled;
    returned_.push_back({most->seat, uncalled});
}

// A pot for each amount at which somebody was all-in.
void Hand::BuildPots() {
    std::vector<int64_t> levels;
    for (const Player& player : players_)
        if (!player.folded) levels.push_back(player.paid);
    std::sort(levels.begin(), levels.end());
    levels.erase(std::unique(levels.begin(), levels.end()), levels.end());

    pots_.clear();
    int64_t below = 0;
    // If A is all-in with 100, B and C paid 300 and D folded after 150, the levels are 100 and
    // 300. The first pot gets 4 * 100 = 400 for A, B and C, the second 200 + 200 + 50 = 450 for B
    // and C.
    for (const int64_t level : levels) {
        Pot pot;
        for (const Player& player : players_) {
            // What folded players paid above the last level belongs to the last pot.
            const int64_t up_to = level == levels.back() ? player.paid : std::min(player.paid, level);
            pot.chips += std::max<int64_t>(up_to - below, 0);
            if (!player.folded && player.paid >= level) pot.seats.push_back(player.seat);
        }
        below = level;
        if (pot.chips > 0) pots_.push_back(std::move(pot));
    }
}

bool Hand::ShowsHands() const {
    return !Over() && turn_ < 0 && Contenders().size() > 1 &&
           std::count_if(players_.begin(), players_.end(),
                         [](const Player& p) { return !p.folded && p.stack > 0; }) <= 1;
}

void Hand::NextStreet() {
    if (Over() || turn_ >= 0) return;
    if (street_ == Street::River) return End({board_});
    // Relies on the order of the values in Street.
    street_ = static_cast<Street>(static_cast<int>(street_) + 1);
    for (int cards = street_ == Street::Flop ? 3 : 1; cards > 0; --cards) board_.push_back(deck_.Deal());
    last_raise_ = big_blind_;
    returned_.clear();
    // The limit that a short all-in set ends with its street. Folded players are marked too, but
    // PassTurn passes over them.
    for (Player& player : players_) player.to_act = player.may_raise = true;
    if (!ShowsHands()) PassTurn(dealer_);
}

void Hand::RunOut(int boards) {
    std::vector<Cards> all(static_cast<size_t>(boards), board_);
    // The boards share the cards that already lie there and draw the rest from one deck, so no
    // later card comes twice. At least one board is needed.
    for (Cards& board : all)
        while (board.size() < 5) board.push_back(deck_.Deal());
    board_ = all.front();
    End(all);
}

Cards Hand::NextCards(size_t count) const {
    // Deals from a copy, so the hand goes on as if nobody had looked.
    Deck rest = deck_;
    Cards cards(count);
    for (int& card : cards) card = rest.Deal();
    return cards;
}

uint32_t Hand::ValueOf(const Player& player) const { return sandbox::ValueOf(player.cards, board_); }

// The chip that can't be split goes to the first winner after the dealer.
std::vector<Hand::Share> Hand::Divide(int64_t chips, const std::vector<int>& seats,
                                      const Cards& board) const {
    uint32_t best = 0;
    std::vector<Share> shares;
    for (size_t i = After(dealer_), asked = 0; asked < players_.size(); i = After(i), ++asked) {
        if (std::ranges::count(seats, players_[i].seat) == 0) continue;
        // A lone player wins without a comparison, since the board may have fewer than five cards
        // when the others have folded.
        const uint32_t value = seats.size() == 1 ? 0 : sandbox::ValueOf(players_[i].cards, board);
        if (value < best) continue;
        if (value > best) shares.clear();
        best = value;
        shares.push_back({players_[i].seat, 0});
    }
    // The shares are in order from the dealer's left, so 10 chips among three become 4, 3 and 3.
    // There is a winner to divide by, because BuildPots takes its levels from players who haven't
    // folded.
    int64_t odd = chips % std::ssize(shares);
    for (Share& share : shares) share.chips = chips / std::ssize(shares) + (odd-- > 0 ? 1 : 0);
    return shares;
}

// What can't be split between the boards goes to the first ones.
void Hand::End(const std::vector<Cards>& boards) {
    street_ = Street::Over;
    for (const Cards& board : boards) {
        // Counted before this run is added, so the first board has index 0. A pot of 101 on two
        // boards gives 51 to the first and 50 to the second.
        const int64_t index = std::ssize(runs_), count = std::ssize(boards);
        Run& run = runs_.emplace_back(Run{.board = board});
        for (Pot& pot : pots_) {
            const int64_t part = pot.chips / count + (index < pot.chips % count ? 1 : 0);
            for (const Share& share : Divide(part, pot.seats, board)) {
                Find(share.seat).stack += share.chips;
                Add(pot.shares, share);
                Add(run.shares, share);
            }
        }
    }
}

int64_t Hand::Won(int seat) const {
    int64_t chips = 0;
    // Zero until End has filled the shares. Uncalled chips that came back aren't winnings, and
    // what Withhold took is already off.
    for (const Pot& pot : pots_)
        for (const Share& share : pot.shares) chips += share.seat == seat ? share.chips : 0;
    return chips;
}

int64_t Hand::Withhold(size_t pot, int seat, int64_t chips) {
    const auto share = std::ranges::find(pots_[pot].shares, seat, &Share::seat);
    if (share == pots_[pot].shares.end()) return 0;
    chips = std::min(chips, share->chips);
    // Share, pot and stack shrink together, so they still agree. The shares in runs_ stay as they
    // were paid out.
    share->chips -= chips;
    pots_[pot].chips -= chips;
    Find(seat).stack -= chips;
    return chips;
}

}  // namespace sandbox
