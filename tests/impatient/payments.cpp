/*
 * Notices payments by comparing four balances after a frame with those at the call before, and
 * notes which requests were counted in between.
 */
#include "tests/impatient/payments.h"

#include "net/packets/core/declarations.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "tests/harness/playthrough.h"

namespace impatient {

void Payments::AfterFrame() {
    using enum packets::_e_currency;
    bool paid = false;
    for (const packets::_e_currency currency : {gold, ticket, jewel, poker_chip}) {
        const int64_t amount = play_.Player().Has(currency).amount;
        const auto [before, is_first] = balances_.try_emplace(currency, amount);
        // |= doesn't short-circuit, so each balance is brought up to date. From 500 to 400 is a
        // payment; the first amount seen isn't.
        paid |= std::exchange(before->second, amount) > amount && !is_first;
    }
    // Called even when nothing was paid, or old requests would be listed with the next payment.
    const std::string requests = NewRequests();
    if (paid) made.push_back(requests);
}

std::string Payments::NewRequests() {
    std::string names;
    for (const auto& [packet, count] : play_.Sandbox().parts.Get<sandbox::Asked>().times)
        if (std::exchange(asked_[packet], count) != count) names += packets::EntryName(packet, true) + " ";
    return names;
}

}  // namespace impatient
