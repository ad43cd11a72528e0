#pragma once

#include <optional>
#include <string>

#include "net/packets/core/types.h"

namespace slots {

using packets::int32;
using packets::int64;

// How a large amount is shortened.
struct KMBOption {
    int32 kiloStartingPoint = 0;  // so many digits more before units are used, and before each next one
    bool space = false;           // before the unit
    int32 minLength = 1;          // digits shown, with the decimals
    bool ignoreDecimalPointUnderKilos = false;
    bool ignorZeroDecimalPoint = false;
    int64 startingValue = 0;  // what is below it stays whole
    std::optional<int32> forceKMBUnitIndex;
    bool myriads = false;  // the units of Korean, in place of K, M, B, T and Q
};

// Amounts as all machines write them. Nothing is ever rounded up.
struct StringUtils {
    static std::string ToComma(int64 value);
    static std::string ToKMB(int64 value, const KMBOption& option);
    // Three digits, without idle zeros: "1.23M".
    static KMBOption GeneralKMBOption(int64 startingValue = 0, bool myriads = false);
    static std::string ToGeneralKMB(int64 value);  // in the player's language
    static int32 DigitCount(int64 value);          // a minus sign counts
};

}  // namespace slots
