#pragma once

#include <map>
#include <string>

#include "handhistory/model/hand.h"

namespace handhistory {

using Portraits = std::map<int64, std::string>;  // by user number

// What `Hand::WinRates` gives. Nothing while they are being worked out.
using WinRates = std::optional<std::vector<int32>>;

// What every row is drawn from.
struct ShownHand {
    const Hand& hand;
    const Portraits& portraits;
    const WinRates& win_rates;
    bool isDisplayBB = false;

    std::string Amount(int64 amount) const;
};

// "-1.5K", or in big blinds.
std::string AmountText(const Hand& hand, int64 amount, bool isDisplayBB);
// 4550 is "45.5%".
std::string PercentText(int32 hundredths);
const char* BountyTerm(const Hand& hand);
// "Run 2", for the index 1.
std::string RunCaption(size_t run);

}  // namespace handhistory
