/*
 * Works out the price of an entry in money and tickets, takes it from the user, and gives it back
 * on withdrawal or cancellation.
 */
#include "sandbox/tournament/rules/stake.h"

#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/rules/ticket_box.h"

namespace sandbox {

Stake StakeFor(const TournamentTerms& terms, int buy_ins, bool with_ticket) {
    using Pay = TournamentTerms::Pay;
    if (terms.pay == Pay::Ticket || terms.pay == Pay::NamedTicket) return {buy_ins, 0, buy_ins};
    const int tickets = with_ticket ? 1 : 0;
    // Two buy-ins with a ticket cost that ticket and one full price.
    return {buy_ins, (buy_ins - tickets) * terms.Price(), tickets};
}

packets::_e_lcs_err_t Charge(User& user, const TournamentTerms& terms, const Stake& stake) {
    using enum packets::_e_lcs_err_t;
    if (stake.tickets > 0 && terms.ticket == 0) return can_not_buyin_ticket;
    if (stake.tickets > 0 && TicketsHeld(user, terms.ticket) < stake.tickets)
        return not_have_satellite_ticket;
    // Tickets were checked above but are taken only after the money, so a refusal at any step
    // leaves the user's tickets untouched.
    if (stake.money > 0 && !user.Add(terms.currency, -stake.money)) return lack_gold_tournaments;
    AddTickets(user, terms.ticket, -stake.tickets);
    user.world.parts.Get<Bank>().holds[terms.currency] += stake.money;
    return no_error;
}

void GiveBack(User& user, const TournamentTerms& terms, const Stake& stake) {
    AddTickets(user, terms.ticket, stake.tickets);
    PayPrize(user, terms.currency, stake.money);
}

}  // namespace sandbox
