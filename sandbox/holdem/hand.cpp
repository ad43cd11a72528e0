#include "sandbox/holdem/hand.h"

#include <algorithm>

#include "handeval/hand_analysis.h"

namespace sandbox {
namespace {

handeval::CardMask MaskOfCard(int card) {
    const int number = card % 13;  // Ace 0 to King 12; masks count from Two to Ace
    return handeval::MaskOf(card / 13 * 13 + (number + 12) % 13);
}

}  // namespace

Hand::Hand(const Stakes& stakes, std::vector<Player> players, int dealer, Deck deck)
    : players_(std::move(players)),
      deck_(std::move(deck)),
      big_blind_(stakes.big_blind),
      last_raise_(stakes.big_blind) {
    dealer_ = static_cast<size_t>(&Find(dealer) - players_.data());
    for (Player& player : players_) {
        player.ante = std::min(stakes.ante, player.stack);
        player.stack -= player.ante;
        player.paid = player.ante;
    }
    PostBlinds(stakes, dealer_);
    for (int round = 0; round < 2; ++round) {
        for (size_t i = After(dealer_), dealt = 0; dealt < players_.size(); i = After(i), ++dealt)
            players_[i].cards[static_cast<size_t>(round)] = deck_.Deal();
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
    for (Player& player : players_) {
        if (!player.owes_blind || player.blind != Blind::None) continue;
        player.blind = Blind::Post;
        Pay(player, stakes.big_blind);
    }
    PassTurn(big);
}

void Hand::Pay(Player& player, int64_t chips) {
    chips = std::min(chips, player.stack);
    player.stack -= chips;
    player.bet += chips;
    player.paid += chips;
}

const Hand::Player& Hand::At(int seat) const { return const_cast<Hand*>(this)->Find(seat); }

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

int Hand::Contenders() const {
    return static_cast<int>(
        std::count_if(players_.begin(), players_.end(), [](const Player& p) { return !p.folded; }));
}

Hand::Offer Hand::Options() const {
    if (turn_ < 0) return {};
    const Player& player = At(turn_);
    const int64_t highest = HighestBet();
    Offer offer{.call = std::min(highest - player.bet, player.stack)};
    const bool others_can_call = std::any_of(players_.begin(), players_.end(), [&](const Player& other) {
        return &other != &player && !other.folded && other.stack > 0;
    });
    if (player.may_raise && others_can_call && player.stack > highest - player.bet) {
        offer.max_raise = player.stack;
        offer.min_raise = std::min(highest - player.bet + last_raise_, player.stack);
    }
    return offer;
}

bool Hand::Act(int seat, Move move, int64_t added) {
    if (turn_ < 0 || seat != turn_) return false;
    Player& player = Find(seat);
    const Offer offer = Options();
    const int64_t before = HighestBet();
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
            if (offer.max_raise == 0 || added < offer.min_raise || added > offer.max_raise) return false;
            Pay(player, added);
            break;
    }
    player.to_act = false;

    // A full raise lets everybody raise again; a smaller all-in must only be called.
    const int64_t raised_by = player.bet - before;
    for (Player& other : players_) {
        if (&other == &player || raised_by <= 0) continue;
        other.may_raise = raised_by >= last_raise_ || (other.may_raise && other.to_act);
        other.to_act = true;
    }
    last_raise_ = std::max(last_raise_, raised_by);
    PassTurn(static_cast<size_t>(&player - players_.data()));
    return true;
}

// To the next one who has something to decide, or to nobody.
void Hand::PassTurn(size_t from) {
    turn_ = -1;
    const auto can_bet = [](const Player& p) { return !p.folded && p.stack > 0; };
    const bool alone = std::count_if(players_.begin(), players_.end(), can_bet) <= 1;
    int64_t all_in = 0;
    for (const Player& player : players_)
        if (player.AllIn()) all_in = std::max(all_in, player.bet);
    if (Contenders() > 1) {
        for (size_t i = After(from), asked = 0; asked < players_.size() && turn_ < 0; i = After(i), ++asked) {
            const Player& player = players_[i];
            // The last one with chips only decides whether to call, and only what the others have put in.
            if (can_bet(player) && player.to_act && !(alone && player.bet >= all_in)) turn_ = player.seat;
        }
    }
    if (turn_ < 0) GatherBets();
}

void Hand::GatherBets() {
    ReturnUncalled();
    BuildPots();
    for (Player& player : players_) player.bet = 0;
    if (Contenders() == 1) End();
}

void Hand::ReturnUncalled() {
    returned_.clear();
    const auto most = std::max_element(players_.begin(), players_.end(),
                                       [](const Player& a, const Player& b) { return a.bet < b.bet; });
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
    return !Over() && turn_ < 0 && Contenders() > 1 &&
           std::count_if(players_.begin(), players_.end(),
                         [](const Player& p) { return !p.folded && p.stack > 0; }) <= 1;
}

void Hand::NextStreet() {
    if (Over() || turn_ >= 0) return;
    if (street_ == Street::River) return End();
    street_ = static_cast<Street>(static_cast<int>(street_) + 1);
    for (int cards = street_ == Street::Flop ? 3 : 1; cards > 0; --cards) board_.push_back(deck_.Deal());
    last_raise_ = big_blind_;
    returned_.clear();
    for (Player& player : players_) player.to_act = player.may_raise = true;
    if (!ShowsHands()) PassTurn(dealer_);
}

uint32_t Hand::ValueOf(const Player& player) const {
    handeval::CardMask cards = MaskOfCard(player.cards[0]) | MaskOfCard(player.cards[1]);
    for (const int card : board_) cards |= MaskOfCard(card);
    return handeval::HandAnalysis::Evaluate(cards);
}

// The chip that can't be split goes to the first winner after the dealer.
void Hand::End() {
    street_ = Street::Over;
    for (Pot& pot : pots_) {
        uint32_t best = 0;
        std::vector<size_t> winners;
        for (size_t i = After(dealer_), asked = 0; asked < players_.size(); i = After(i), ++asked) {
            if (std::find(pot.seats.begin(), pot.seats.end(), players_[i].seat) == pot.seats.end()) continue;
            const uint32_t value = pot.seats.size() == 1 ? 0 : ValueOf(players_[i]);
            if (!winners.empty() && value < best) continue;
            if (value > best) winners.clear();
            best = value;
            winners.push_back(i);
        }
        const int64_t count = static_cast<int64_t>(winners.size());
        int64_t odd = pot.chips % count;
        for (const size_t i : winners) {
            const int64_t chips = pot.chips / count + (odd-- > 0 ? 1 : 0);
            players_[i].stack += chips;
            pot.shares.push_back({players_[i].seat, chips});
        }
    }
}

}  // namespace sandbox
