#pragma once

#include <map>

#include "net/packets/shared/enums.h"

namespace sandbox {

class User;
class World;

// Of the world: the other side of every premium, payout and prize. It may owe.
struct Bank {
    std::map<packets::_e_currency, int64_t> holds;
};

// The lobby then asks for the new amount.
void TellOfBalance(User& user, packets::_e_currency currency);
// To the user's account, and the lobby is told.
void PayIn(User& user, packets::_e_currency currency, int64_t chips);
// The same, out of the bank.
void PayPrize(User& user, packets::_e_currency currency, int64_t chips);

// In all accounts, on all tables and in the bank. Nothing that happens at a table changes it.
int64_t AllChips(World& world, packets::_e_currency currency);

}  // namespace sandbox
