/*
 * Takes a snapshot of a table through the eyes of one user. TruthOf first fills in the taken seats
 * and finds the user's own, then AddHand adds bets, boards and cards of a hand, if there is one.
 * That order is needed: AddHand looks up the seats and uses the user's own seat to decide which
 * cards to show.
 */
#include "sandbox/table/truth.h"

#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

namespace sandbox {
namespace {

void AddHand(const HandInPlay& play, Clock::Duration now, TableTruth& truth) {
    const Hand& hand = play.hand();
    truth.hand = play.number();
    truth.turn = play.Asked();
    truth.turn_left = std::chrono::duration<double>(play.TurnEnds() - now).count();
    truth.posting = play.IsPosting();
    truth.over = play.IsShown();
    truth.total_pot = play.Pot();
    // The hand's own board stands for the first run, so the loop begins with run 1. Three runs
    // give three boards.
    truth.boards = {hand.Board()};
    for (size_t run = 1; run < hand.Runs().size(); ++run) truth.boards.push_back(hand.Runs()[run].board);
    if (!truth.over)
        for (const Hand::Pot& pot : hand.Pots()) truth.pots.push_back(pot.chips);

    for (const Hand::Player& player : hand.Players()) {
        // Seats that were left are missing from the map, and at() would throw for them.
        if (!play.StillSits(player)) continue;
        TableTruth::Player& seat = truth.seats.at(player.seat);
        seat.bet = player.bet;
        seat.folded = player.folded;
        if (!play.IsDealt()) continue;
        const bool sees = player.seat == truth.own_seat || play.LiesOpen(player);
        // Hidden cards keep their count: four cards of another player become four blanks.
        seat.cards = sees ? player.cards : Cards(player.cards.size(), packets::CARD_BLANK);
    }
}

}  // namespace

TableTruth TruthOf(World& world, int32_t table_number, int64_t user_number) {
    // The cast gives null both for a missing table and for one of another kind, and either yields
    // an empty result.
    const auto* table = dynamic_cast<const PokerTable*>(world.tables.At(table_number));
    if (!table) return {};
    TableTruth truth{.dealer = table->dealer()};
    for (const Seat& seat : table->ring().seats) {
        if (!seat.user || seat.left) continue;
        truth.seats[seat.index] = {
            .user = seat.user->number, .stack = seat.chips, .care = seat.care, .plays = seat.plays};
        if (seat.user->number == user_number) truth.own_seat = seat.index;
    }
    truth.is_watched = std::ranges::any_of(table->ring().clients, [&](const Ring::Client& client) {
        return client.watcher->user.number == user_number;
    });
    if (table->hand()) AddHand(*table->hand(), world.clock.Now(), truth);
    return truth;
}

}  // namespace sandbox
