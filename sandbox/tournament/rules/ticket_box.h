#pragma once

#include <map>
#include <span>

#include "net/packets/shared/enums.h"

namespace sandbox {

class User;

enum TicketNumber : int32_t {
    kNightlyTicket = 1,
    kMajorTicket,
    kChampionsTicket,
    kPubTicket,
    kPickAndGoTicket,
    kChipTicket,
    kFestivalTicket,
};

struct TicketKind {
    enum Sort : uint8_t { Regular, Satellite, LiveEvent, Named, PickAndGo };  // as the client numbers them

    int32_t number;
    const char* name;
    Sort sort;
    int64_t value;  // the buy-in and fee that it pays
    packets::_e_currency currency;
    int for_newcomers;
};
// The currency of tickets for what is otherwise paid in this one.
packets::_e_currency TicketsFor(packets::_e_currency money);
std::span<const TicketKind> TicketKinds();
const TicketKind* TicketKindOf(int32_t number);

// A user's tickets. Their sum is the balance of the currency "ticket".
int TicketsHeld(User& user, int32_t ticket);
// False, and no change, when there aren't enough.
bool AddTickets(User& user, int32_t ticket, int count);

}  // namespace sandbox
