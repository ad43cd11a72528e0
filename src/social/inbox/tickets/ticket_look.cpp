/*
 * Turns a ticket's numbers and end date into style names and display text.
 */
#include "social/inbox/tickets/ticket_look.h"

#include "engine/content/terms.h"
#include "engine/data/dates.h"

namespace social {

std::string TicketStyle(int color) {
    constexpr const char* kLooks[] = {"default", "red",  "orange", "blue",  "used",
                                      "basic",   "gold", "silver", "bronze"};
    // 6 gives "ticket-gold"; -1 and 9 lie outside the table and give "ticket-default".
    const bool known = color >= 0 && size_t(color) < std::size(kLooks);
    return std::string("ticket-") + kLooks[known ? color : 0];
}

// Use outranks colour, and colour outranks kind. A live event ticket goes by its colour even at 0,
// which gives "ticket-default", while a normal ticket with colour 0 gets "ticket-normal".
std::string TicketStyle(const packets::P_Ticket_List_V2& ticket) {
    if (ticket._ticket_use != 0) return TicketStyle(kUsedTicket);
    if (ticket._ticket_buyin == kLiveEventTicket || ticket._ticket_color != 0)
        return TicketStyle(ticket._ticket_color);
    switch (ticket._ticket_buyin) {
        case kSatelliteTicket:
            return "ticket-satellite";
        case kPickAndGoTicket:
            return "ticket-pick-and-go";
        default:
            return "ticket-normal";
    }
}

std::string TicketEndText(const std::string& end_date) {
    if (end_date.empty()) return engine::Terms::Text("clubgame_unlimited");
    const auto date = engine::ReadWallTime(end_date);
    return date ? engine::DateText(*date, "yyyy.MM.dd") : "0001.01.01";
}

}  // namespace social
