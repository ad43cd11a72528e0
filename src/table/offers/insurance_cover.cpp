/*
 * Works out what insuring a set of outs costs and pays. The number of ticked outs gives the odds,
 * the odds and the pot give the highest premium, and the premium is held below that.
 */
#include "table/offers/insurance_cover.h"

#include <algorithm>
#include <limits>

#include "engine/base/log.h"

namespace table {
namespace {

// The first entry is for one out. Both lists must be equally long, since GetOddsInfo checks the
// range against this one alone.
constexpr int32 kHoldemOdds[] = {310, 160, 110, 80, 60, 50, 40, 35, 30, 25, 23, 20, 18, 16, 14, 12, 10, 8, 6};
constexpr int32 kOmahaOdds[] = {240, 120, 80, 60, 45, 40, 32, 27, 23, 20, 17, 15, 13, 12, 11, 10, 8, 7, 6};
constexpr int32 kOtherOdds = 5;
constexpr size_t kDeck = 52;
// Leaves room to multiply by any odds.
constexpr int64 kLargestPot = std::numeric_limits<int64>::max() / 1000;

}  // namespace

int32 GetOddsInfo(packets::_e_si_no siNumber, int32 outsCount) {
    if (outsCount < 1 || outsCount > std::ssize(kHoldemOdds)) return kOtherOdds;
    // Nine outs read entry 8, which is 30, or 3 to 1; in the Omaha list it is 23.
    if (siNumber == packets::_e_si_no::HO_NORMAL) return kHoldemOdds[outsCount - 1];
    return siNumber == packets::_e_si_no::OM_NORMAL ? kOmahaOdds[outsCount - 1] : kOtherOdds;
}

InsuranceCover::InsuranceCover(const Pot& pot, packets::_e_si_no siNumber)
    : game_(siNumber),
      pot_(std::clamp<int64>(pot.potChip, 0, kLargestPot)),
      allowed_premium_(std::max<int64>(pot.maxPercentPremium, 0)) {
    // The losing outs go in first; the popup relies on that order to split them into two lists.
    for (const bool splits : {false, true})
        for (const uint16 card : splits ? pot.outsChopCardList : pot.outsLoseCardList) {
            if (card < kDeck && outs_.size() < kDeck)
                outs_.push_back({card, splits});
            else
                engine::LogWarning("Insurance: the out {} is skipped", card);
        }
    // Against two opponents the player starts with a third. This has to follow the loop, because
    // the highest premium depends on the ticked outs.
    premium_ = HighestPremium() / int64(pot.otherDataList.size() + 1);
}

void InsuranceCover::Toggle(size_t out) {
    if (IsLocked() || out >= outs_.size()) return;
    outs_[out].ticked = !outs_[out].ticked;
    if (TickedCount() > 0) SetPremium(premium_);  // fewer outs pay more, which lowers the highest premium
}

int32 InsuranceCover::TickedCount() const { return int32(TickedCards().size()); }

std::vector<uint16> InsuranceCover::TickedCards() const {
    std::vector<uint16> cards;
    for (const Out& out : outs_)
        if (out.ticked) cards.push_back(out.card);
    return cards;
}

int32 InsuranceCover::Odds() const { return TickedCount() > 0 ? GetOddsInfo(game_, TickedCount()) : 0; }

int64 InsuranceCover::Premium() const { return TickedCount() > 0 ? premium_ : 0; }

int64 InsuranceCover::HighestPremium() const {
    // A pot of 9000 at odds of 30 allows 3000, which pays exactly 9000. Rounding down keeps other
    // payouts within the pot.
    return std::min(allowed_premium_, pot_ * 10 / GetOddsInfo(game_, TickedCount()));
}

void InsuranceCover::SetPremium(int64 premium) { premium_ = std::clamp<int64>(premium, 0, HighestPremium()); }

}  // namespace table
