#pragma once

#include <string_view>

#include "net/packets/core/types.h"

namespace handhistory {

// Which part of a text is the amount.
enum class AmountIn {
    FirstWord,  // "300 to 500". A word that is no number counts 0
    Digits,     // "(1,000 in chips)": all else but the sign and the point is passed over
};

// An amount as logs write it, "-1,234.56", without its fraction. One of more than 16 digits counts 0.
packets::int64 ReadAmount(std::string_view text, AmountIn where = AmountIn::FirstWord);
// With two digits of the fraction: "45.5" is 4550.
packets::int64 ReadHundredths(std::string_view text, AmountIn where = AmountIn::FirstWord);

}  // namespace handhistory
