/*
 * Turns the server's reply and the stored balance into limits in the whole coins or chips that
 * players see, and does the sums for a chosen amount. Of builds the terms; Fit and Total then work
 * with the unit, limits and fee rate it has set. ObstacleText explains terms that forbid sending,
 * while WhyClosed looks at the reply alone.
 */
#include "social/inbox/transfer/transfer_terms.h"

#include <algorithm>

#include "app/text/game_labels.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/limits.h"

namespace social {

static constexpr packets::int64 kWhole = 10'000;  // in hundredths of a percent

TransferTerms TransferTerms::Of(packets::_e_currency currency,
                                const packets::P_Gold_Transfer_Before_RES& reply, int64 stored_balance) {
    TransferTerms terms{
        .currency = currency, .fee_rate = std::max(0, reply.transfer_fee_rate), .allowed = reply.available};
    const int64 unit = terms.Stored(1);
    terms.balance = stored_balance / unit;
    terms.must_hold = reply.transfer_limit / unit;
    terms.least = std::max<int64>(1, reply.transfer_min / unit);
    // The balance may have fallen since, and must pay for the fee, too.
    const int64 parts = kWhole + terms.fee_rate;
    // The same as stored_balance * kWhole / parts, split so that the product doesn't overflow. A
    // stored balance of 10500 at a rate of 500 gives 10000, which leaves 500 for the fee.
    const int64 affordable = stored_balance / parts * kWhole + stored_balance % parts * kWhole / parts;
    terms.most = std::max<int64>(0, std::min(reply.transfer_balance, affordable) / unit);
    return terms;
}

TransferTerms::int64 TransferTerms::Fit(int64 amount) const {
    // The inner max keeps the bounds of clamp in order when most is below least. With least 10 and
    // most 57, an amount of 80 becomes 57, then 50.
    return Steps(std::clamp(amount, least, std::max(least, most))) * least;
}

TransferTerms::int64 TransferTerms::Total(int64 amount) const {
    const int64 stored = Stored(amount);
    // At a rate of 500, 50 gold are 5000 stored with a fee of 250; the result is 52, as the
    // division drops the fraction.
    const int64 fee = stored / kWhole * fee_rate + stored % kWhole * fee_rate / kWhole;  // never overflows
    return (stored + fee) / Stored(1);
}

std::string ObstacleText(const TransferTerms& terms, const packets::P_Gold_Transfer_Before_RES& reply) {
    if (terms.MaySend()) return {};
    if (!terms.allowed)
        return app::FillTerm("transfer_limit_txt", int(reply.vip_lv),
                             app::GetRakeRewardNoToString(reply.rake_reward_no));
    return engine::Terms::Text(terms.HasEnough() ? "c_coin_minor_inbox" : "c_coin_error_txt");
}

const char* WhyClosed(const packets::P_Gold_Transfer_Before_RES& reply) {
    if (!reply.view) return "c_coin_disable_status";
    return reply.maintenance ? "c_con_maintanance_guide" : nullptr;
}

}  // namespace social
