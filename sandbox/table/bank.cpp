/*
 * Moves chips between the bank and the users' accounts and tells the lobby of each change.
 * AllChips adds up every place where chips can lie, as a check that none appear or vanish.
 */
#include "sandbox/table/bank.h"

#include "net/packets/lobby/system/balance_and_profile.h"
#include "sandbox/server/world.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/poker_table.h"

namespace sandbox {

using namespace packets;

void TellOfBalance(User& user, _e_currency currency) {
    P_Balance_Update_Event_INFO balance;
    balance.updateCurrencyList.push_back(uint8(currency));
    user.Send(balance);
}

// Nothing is paid and no notice goes out for zero chips.
void PayIn(User& user, _e_currency currency, int64_t chips) {
    if (chips == 0) return;
    user.Add(currency, chips);
    TellOfBalance(user, currency);
}

// Taken from the bank and added to the account in equal amounts, so AllChips stays the same.
void PayPrize(User& user, _e_currency currency, int64_t chips) {
    user.world.parts.Get<Bank>().holds[currency] -= chips;
    PayIn(user, currency, chips);
}

int64_t AllChips(World& world, _e_currency currency) {
    // Opened later, their accounts would look like new money.
    for (const HousePlayer& player : HousePlayers()) AccountOf(world, player);
    int64_t chips = world.parts.Get<Bank>().holds[currency];
    for (const auto& [number, user] : world.users()) chips += user.Has(currency).amount;
    for (const auto& [number, entry] : world.tables.All()) {
        // Tables of another kind or currency are passed over.
        const auto* table = dynamic_cast<const PokerTable*>(entry.table.get());
        if (table && table->currency() == currency) chips += table->Chips();
    }
    return chips;
}

}  // namespace sandbox
