#pragma once

#include <string>

#include "net/packets/lobby/shared/tournament_lists.h"

namespace social {

// Kinds of tickets, as _ticket_buyin has them. Named ones pay for pick-and-goes too.
enum TicketKind { kNormalTicket, kSatelliteTicket, kLiveEventTicket, kNamedTicket, kPickAndGoTicket };

constexpr int kUsedTicket = 4;  // the look of all that were handed in

// The style of a drawn ticket, by the number that the server gives it.
std::string TicketStyle(int color);
std::string TicketStyle(const packets::P_Ticket_List_V2& ticket);

// "2026.12.31", or that there is no limit. What is no date reads as the earliest one.
std::string TicketEndText(const std::string& end_date);

}  // namespace social
