#pragma once

#include <string_view>

#include "net/packets/lobby/shared/account.h"

// The gifts that wait for a player. Any feature may send one:
//
//     SendGift(user, {.currency = _e_currency::gold, .cnt = 500'000, .notification_body = "Well played!"});
namespace sandbox {

class User;

// Gets its number here, and the player's client is told.
void SendGift(User& user, packets::_s_inbox_gitf_info gift);

// What the ticket box does for the inbox, which stands below it. Without it there are no tickets.
struct TicketDesk {
    int (*kinds_held)(User& user) = [](User&) { return 0; };
    bool (*give)(User& user, std::string_view ticket, int count) = [](User&, std::string_view, int) {
        return false;
    };
    static TicketDesk& Get();
};

}  // namespace sandbox
