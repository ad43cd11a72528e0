/*
 * Turns a hand's amounts, percentages and run numbers into the words that the rows show.
 */
#include "handhistory/rows/shown_hand.h"

#include <fmt/format.h>

#include "app/text/amounts.h"
#include "app/text/term.h"

namespace handhistory {

std::string ShownHand::Amount(int64 amount) const { return AmountText(hand, amount, isDisplayBB); }

std::string AmountText(const Hand& hand, int64 amount, bool isDisplayBB) {
    // The sign is put on apart, so the formatter gets the size alone: -1500 goes in as 1500 and
    // has "-" set before it.
    return (amount < 0 ? "-" : "") + app::HandHistoryChipText(std::abs(amount), isDisplayBB, hand.big_blind);
}

std::string PercentText(int32 hundredths) { return fmt::format("{}%", hundredths / 100.0); }

const char* BountyTerm(const Hand& hand) {
    const bool chips = app::GetMoneyType(hand.game_type) == app::MoneyType::Poker_Chip;
    return chips ? "handhistory_get_bounty_chip" : "handhistory_get_bounty_coin";
}

std::string RunCaption(size_t run) { return app::FillTerm("handhistory_nvs", int(run) + 1); }

}  // namespace handhistory
