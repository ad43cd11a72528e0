/*
 * Keeps the list of ticket kinds and, for each user, how many of each are held. Counts are created
 * on first use with the newcomer's gift, and each change is also booked to the ticket currency so
 * that the two agree.
 */
#include "sandbox/tournament/rules/ticket_box.h"

#include "sandbox/server/user.h"

namespace sandbox {
namespace {

using packets::_e_currency;

constexpr TicketKind kTicketKinds[] = {
    {kNightlyTicket, "Nightly Special ticket", TicketKind::Regular, 5'000'000, _e_currency::gold, 2},
    {kMajorTicket, "Weekend Major seat", TicketKind::Satellite, 22'000'000, _e_currency::gold, 0},
    {kChampionsTicket, "Champions' Cup seat", TicketKind::Satellite, 11'000'000, _e_currency::gold, 1},
    {kPubTicket, "Pub League pass", TicketKind::Named, 3'000'000, _e_currency::gold, 2},
    {kPickAndGoTicket, "Pick & Go ticket", TicketKind::PickAndGo, 1'000'000, _e_currency::gold, 3},
    {kChipTicket, "Chip Masters ticket", TicketKind::Regular, 55'000, _e_currency::poker_chip, 1},
    {kFestivalTicket, "Harbour Festival pass", TicketKind::LiveEvent, 0, _e_currency::gold, 1},
};

struct TicketBox {
    std::map<int32_t, int> counts;
};

std::map<int32_t, int>& TicketsOf(User& user) {
    auto& counts = user.parts.Get<TicketBox>().counts;
    // An empty map means the box was never used. Every kind gets an entry, even with a count of
    // zero, so the gift is given once and at() finds each known kind.
    if (!counts.empty()) return counts;
    for (const TicketKind& kind : kTicketKinds) {
        counts[kind.number] = kind.for_newcomers;
        user.Add(_e_currency::ticket, kind.for_newcomers);
    }
    return counts;
}

}  // namespace

_e_currency TicketsFor(_e_currency money) {
    return money == _e_currency::poker_chip ? _e_currency::poker_chip_ticket : _e_currency::ticket;
}

std::span<const TicketKind> TicketKinds() { return kTicketKinds; }

const TicketKind* TicketKindOf(int32_t number) {
    for (const TicketKind& kind : kTicketKinds)
        if (kind.number == number) return &kind;
    return nullptr;
}

int TicketsHeld(User& user, int32_t ticket) { return TicketKindOf(ticket) ? TicketsOf(user).at(ticket) : 0; }

bool AddTickets(User& user, int32_t ticket, int count) {
    // Comes before the look-up, so stakes without tickets pass even when the terms name no ticket.
    if (count == 0) return true;
    // A negative count takes tickets away, and the sum may not fall below zero.
    if (!TicketKindOf(ticket) || TicketsHeld(user, ticket) + count < 0) return false;
    TicketsOf(user).at(ticket) += count;
    user.Add(_e_currency::ticket, count);
    return true;
}

}  // namespace sandbox
