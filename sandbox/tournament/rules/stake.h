#pragma once

#include "net/packets/shared/errors.h"
#include "sandbox/tournament/rules/terms.h"

namespace sandbox {

class User;

// What is paid for an entry. The money waits in the bank (table/bank.h), which pays the prizes.
struct Stake {
    int buy_ins = 0;
    int64_t money = 0;
    int tickets = 0;
    bool insured = false;  // in a pick-and-go
};

// Where money is taken too, a ticket pays for one of the buy-ins.
Stake StakeFor(const TournamentTerms& terms, int buy_ins, bool with_ticket);
// All of it, or nothing and the reason.
packets::_e_lcs_err_t Charge(User& user, const TournamentTerms& terms, const Stake& stake);
void GiveBack(User& user, const TournamentTerms& terms, const Stake& stake);

}  // namespace sandbox
