/*
 * Turns a finished hand into the record that the histories are written from. The PlayedHand
 * constructor pays antes, blinds and deeds once more through a ChipTracker, which yields the pot
 * and the stack at every step. PlayAlone makes such a record without a table: it lets the habits
 * of house players decide until the hand is over, then hands the deeds to that constructor. The
 * remaining methods put amounts, cards and made hands into text, covering what the viewer may not
 * see.
 */
#include "sandbox/table/history/played_hand.h"

#include <fmt/format.h>

#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/user.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/scenes.h"

namespace sandbox {
namespace {

using namespace packets;

// `index` counts from the small blind, so the last one is the button. Up to four players never
// reach the table of middle positions, and it ends at nine: there, index 4 reads `kMiddle[4][2]`,
// which is `seat_pos_utg_2`.
_e_game_log_subcode PositionOf(const Hand::Player& player, size_t index, size_t count) {
    using enum _e_game_log_subcode;
    // Between the big blind and the cut-off, for five players and more.
    static const std::vector<_e_game_log_subcode> kMiddle[] = {
        {seat_pos_utg},
        {seat_pos_utg, seat_pos_mp},
        {seat_pos_utg, seat_pos_utg_1, seat_pos_mp},
        {seat_pos_utg, seat_pos_utg_1, seat_pos_mp, seat_pos_mp_1},
        {seat_pos_utg, seat_pos_utg_1, seat_pos_utg_2, seat_pos_mp, seat_pos_mp_1}};
    if (index < 2) return index == 0 ? seat_pos_sb : seat_pos_bb;
    if (index + 1 == count)
        return count == 3 && player.blind == Hand::Blind::Post ? seat_pos_co : seat_pos_btn;
    return index + 2 == count ? seat_pos_co : kMiddle[count - 5][index - 2];
}

Hand::Rules RulesOf(const HandSetting& setting) {
    // Tournaments leave first, since GameOf is only asked about ring games.
    if (setting.IsTournament()) return Hand::kHoldem;
    const RingGame& game = GameOf(setting.kind);
    if (game.IsAllInOrFold()) return Hand::kAllInOrFold;
    return game.limit == _e_game_limit::pot_limit ? Hand::kOmaha : Hand::kHoldem;
}

// Follows the chips through a hand.
struct ChipTracker {
    PlayedHand::Step Pay(int seat, _e_select_flag flag, int64 chips) {
        // A player who can't cover the amount pays what is left. Antes go to the pot but not into
        // `bets`, so EndRound never takes them for an uncalled bet.
        chips = std::min(chips, stacks[seat]);
        pot += chips;
        if (flag != _e_select_flag::CO_BTN_ANTE) bets[seat] += chips;
        return {seat, flag, chips, stacks[seat] -= chips};
    }

    // Gives back what nobody called.
    std::optional<PlayedHand::Step> EndRound() {
        // The two empty entries make sure there is a highest and a second bet even if nobody or
        // just one player paid. Bets of 300 and 100 return 200, a lone bet of 400 returns in full,
        // and equal top bets return nothing.
        std::vector<std::pair<int64, int>> sorted{{0, -1}, {0, -1}};
        for (const auto& [seat, chips] : std::exchange(bets, {})) sorted.emplace_back(chips, seat);
        std::ranges::sort(sorted, std::greater());
        const int64 uncalled = sorted[0].first - sorted[1].first;
        if (uncalled == 0) return {};
        pot -= uncalled;
        return PlayedHand::Step{sorted[0].second, {}, uncalled, stacks[sorted[0].second] += uncalled};
    }

    std::map<int, int64> stacks, bets;  // by seat
    int64 pot = 0;
};

}  // namespace

PlayedHand::PlayedHand(const HandSetting& setting, const Hand& hand,
                       const std::vector<HandInPlay::Deed>& deeds, HandNotes hand_notes)
    : HandSetting(setting), runs(hand.Runs()), notes(std::move(hand_notes)) {
    using enum _e_select_flag;
    for (const Hand::Player& player : hand.Players()) players.push_back({player, 0, hand.Won(player.seat)});
    // Puts the small blind first, which PositionOf counts on. If nobody has that blind the order
    // stays as it is.
    std::rotate(players.begin(), std::ranges::find(players, Hand::Blind::Small, &Player::blind),
                players.end());

    ChipTracker chips;
    for (size_t i = 0; i < players.size(); ++i) {
        Player& player = players[i];
        player.position = PositionOf(player, i, players.size());
        // The hand knows only the chips at its end, so the start is found by taking the gain off:
        // 1200 left after winning 200 began as 1000.
        chips.stacks[player.seat] = player.start = player.Chips() - player.Gain();
        if (player.ante > 0) antes.push_back(chips.Pay(player.seat, CO_BTN_ANTE, player.ante));
    }
    for (const Player& player : players) {
        // Indexed by the value of Hand::Blind, so both must keep the same order.
        constexpr _e_select_flag kFlags[] = {{}, CO_BTN_SMALL, CO_BTN_BIG, CO_BTN_POST};
        const int64 blind = player.blind == Hand::Blind::Small ? stakes.small_blind : stakes.big_blind;
        if (player.blind != Hand::Blind::None)
            blinds.push_back(chips.Pay(player.seat, kFlags[int(player.blind)], blind));
    }
    // The empty flag is what marks a straddle among the blinds.
    if (notes.straddle.seat >= 0) blinds.push_back(chips.Pay(notes.straddle.seat, {}, notes.straddle.chips));

    // A round exists for each street whose cards were dealt: a hand that ended on the flop has
    // two. The pot noted is the one before the round's betting, and for the first round it already
    // holds antes and blinds.
    for (const size_t cards : {0, 3, 4, 5}) {
        if (cards > hand.Board().size()) break;
        const auto street = Hand::Street(rounds.size());
        Round& round =
            rounds.emplace_back(Round{{hand.Board().begin(), hand.Board().begin() + int(cards)}, chips.pot});
        // Runs over all deeds instead of a filtered list, because the time chips are keyed by the
        // position in the whole list.
        for (size_t i = 0; i < deeds.size(); ++i) {
            if (deeds[i].street != street) continue;
            round.steps.push_back(chips.Pay(deeds[i].seat, deeds[i].flag, deeds[i].added));
            round.steps.back().time_chips = notes.time_chips.contains(i) ? notes.time_chips[i] : 0;
        }
        round.uncalled = chips.EndRound();
    }
}

// `seat` must belong to one of the players.
const PlayedHand::Player& PlayedHand::At(int seat) const {
    return *std::ranges::find(players, seat, &Player::seat);
}

int64_t PlayedHand::PrizeOf(int seat, _e_game_log_code prize_kind) const {
    int64_t sum = 0;  // one hand may bring several bounties
    for (const HandNotes::Prize& prize : notes.prizes)
        if (prize.seat == seat && prize.kind == prize_kind) sum += prize.chips;
    return sum;
}

std::string PlayedHand::Money(int64_t chips) const {
    const int64 unit = currency == _e_currency::gold ? 100 : 1, size = std::abs(chips);
    std::string text = std::to_string(size / unit);
    // Goes from right to left, so that a comma doesn't shift the places still to come. For gold,
    // 1234567 becomes "12,345.67", 1500 becomes "15" and -50 becomes "-0.50".
    for (auto at = std::ssize(text) - 3; at > 0; at -= 3) text.insert(size_t(at), ",");
    if (size % unit != 0) text += fmt::format(".{:02}", size % unit);
    return chips < 0 ? '-' + text : text;
}

std::string PlayedHand::StakesText() const {
    return Money(stakes.small_blind) + '/' + Money(stakes.big_blind);
}

std::string PlayedHand::LabelsText() const {
    std::string text;
    for (const Player& player : players)
        text += fmt::format("{}{}:0:{}", text.empty() ? "" : ",", player.user->number, player.user->country);
    return text;
}

std::string PlayedHand::CardsFor(const User& viewer, const Player& player) const {
    if (player.shown || player.user == &viewer) return CardsText(player.cards);
    return player.cards.size() == 4 ? "b b b b" : "b b";
}

std::pair<_e_game_log_subcode, std::string> PlayedHand::MadeFor(const User& viewer, const Player& player,
                                                                const Cards& board) const {
    // A fold is told to everybody, even on a short board. Otherwise the result stays empty until
    // five cards lie open and the viewer may see the hand.
    if (player.folded) return {_e_game_log_subcode::hand_fold, ""};
    if (board.size() < 5 || !(player.shown || player.user == &viewer)) return {};
    return {HandCode(MadeHand(player.cards, board)), CardsText(BestFive(player.cards, board)).substr(0, 1)};
}

PlayedHand PlayAlone(const HandSetting& setting, const std::vector<const User*>& users,
                     std::vector<int64_t>& stacks, uint64_t seed) {
    std::vector<Hand::Player> seated;
    // The position in `users` is the seat, and `stacks` needs an entry for each; it is overwritten
    // with the chips at the end.
    for (size_t seat = 0; seat < users.size(); ++seat) seated.push_back({int(seat), stacks[seat]});
    Hand hand(setting.stakes, seated, setting.dealer, Deck(seed), RulesOf(setting));
    // Cards and decisions come from the same seed, so equal arguments play out the same hand.
    std::mt19937_64 random(seed);
    const bool wild = random() % 3 == 0;  // so that a short game has some large pots too
    std::vector<HandInPlay::Deed> deeds;
    while (!hand.Over()) {
        const int seat = hand.Turn();
        if (seat < 0) {
            hand.NextStreet();
            continue;
        }
        const HousePlayer& habits = HousePlayers()[size_t(seat) % HousePlayers().size()];
        const Choice choice =
            Allowed(hand, wild ? HousePlayer::DecideWildly(hand, random) : habits.Decide(hand, random));
        // Has to be asked before Act, as the announcement is made from the state in which the
        // player chooses.
        const auto told = Announcement(hand, choice).rSelect;
        deeds.push_back({seat, hand.Now(), told._int_btnFlags, told._long_betChip + told._long_raiseChip});
        hand.Act(seat, choice.move, choice.added);
    }

    PlayedHand played(setting, hand, deeds, {});
    for (PlayedHand::Player& player : played.players) {
        player.user = users[size_t(player.seat)];
        // If all but one folded, nobody shows, not even the winner.
        player.shown = !player.folded && hand.Contenders().size() > 1;
        stacks[size_t(player.seat)] = player.Chips();
    }
    return played;
}

}  // namespace sandbox
