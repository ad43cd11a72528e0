// What an entry costs, and whether the player can pay it. Every confirmation shows one Quote and sends that
// same Quote, so that what is shown is what is charged.
#pragma once

#include <functional>
#include <string>

#include "engine/core/routine.h"
#include "engine/data/numbers.h"
#include "tournament/model/currencies.h"
#include "tournament/model/go_to_table.h"

namespace packets {
struct _s_club_list_info;
struct _s_list_info;
struct _s_mtt_krv_lobby_detail_base_data;
}  // namespace packets

namespace tournament {

struct MTT_ListInfo;

struct Offer {
    TournamentTable table;  // its game says what is played for
    int32 start_time = -1;
    int64 buyin = 0;
    int64 fee = 0;
    int64 starting_chips = 0;
    int buyin_type = 0;          // money alone, tickets alone (see currencies.h), or else either
    bool allows_double = false;  // two entries at once, for twice the chips
    bool is_holdem_pub = false;  // each entry takes one ticket of a certain name
    bool re_entry = false;

    const Currency& Money() const { return CurrencyOf(table.game); }
    int64 Cost() const { return engine::CappedSum(buyin, fee); }
    bool NeedsTicket() const { return is_holdem_pub || IsTicketOnly(buyin_type); }
    bool TakesTicket() const { return NeedsTicket() || (!IsMoneyOnly(buyin_type) && buyin > 0); }
};
Offer OfferOf(const MTT_ListInfo& entry, const packets::_s_mtt_krv_lobby_detail_base_data& detail,
              bool re_entry);
Offer OfferOf(const packets::_s_list_info& entry, bool re_entry);
Offer OfferOf(const packets::_s_club_list_info& entry, int32 club, bool re_entry);

// What the player has.
struct Means {
    int64 balance = 0;
    int32 tickets = 0;  // that pay for this tournament
};
// What the player has switched on. A wish for what isn't offered counts for nothing.
struct Wish {
    bool twice = false;
    bool ticket = false;
};

struct Quote {
    int32 entries = 1;
    int32 tickets = 0;  // are taken
    int64 charge = 0;   // is taken from the balance: with a ticket and two entries, one entry's cost
    int64 buyin = 0, fee = 0, chips = 0;  // of all entries together

    bool offers_double = false;
    bool offers_ticket = false;  // the player may choose between ticket and money
    bool lacks_money = false;
    bool lacks_tickets = false;
    bool Payable() const { return !lacks_money && !lacks_tickets; }
};
Quote QuoteOf(const Offer& offer, const Means& means, const Wish& wish);

// Sends the registration; its reply's command does the rest. False on a phone that has no free place. The PC
// program registers all the same: entering the table tells of the limit.
bool Register(const Offer& offer, const Quote& quote);
// Only the request, and none while the last one for that tournament is unanswered. `gc_key`: of the table at
// which the player enters again.
void SendRegistration(const Offer& offer, int32 entries, bool ticket, int64 gc_key = 0);
// Gives the seat up. Where the reply gets lost, it is asked for once more, which does no harm; then the
// player is told that nobody knows. Of the second time `again` tells: the server may know of no seat by then.
engine::Routine CancelRegistration(int32 tournament, bool isPokerChip, std::function<void()> again);

bool IsUnanswered(int32 tournament);  // a registration for it is under way, or one of its tables is
bool IsAsked(int32 tournament);       // the registration itself has no answer yet
bool MayRegister(int32 tournament);   // none is; else the player is told
// The same, and one is from now on. For who sends a request that was built elsewhere, and may tell the player
// elsewhere.
bool BeginRegistration(int32 tournament, bool tell = true);
// Answered. Some refusals say 0: they don't know which tournament they belong to.
void EndRegistration(int32 tournament);

}  // namespace tournament
