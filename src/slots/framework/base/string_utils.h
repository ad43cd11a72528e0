#pragma once

#include <optional>
#include <string>
#include <string_view>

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
    static std::string ToCommaWithSign(int64 value);  // "+1,234", "+0"
    static std::string ToCurrency(double amount);     // "$1,234.50"
    static std::string ToSingleUnit(int64 count);     // "9+" above 9
    static std::string ToKMB(int64 value, const KMBOption& option);
    // Three digits, without idle zeros: "1.23M".
    static KMBOption GeneralKMBOption(int64 startingValue = 0, bool myriads = false);
    static std::string ToGeneralKMB(int64 value);
    // Holds amounts of so many digits, and longer ones, to one unit.
    static void SetForceUnitKMB(KMBOption& option, int64 winCoins, int32 kmbMaxLength, int32 forceUnitIndex);
    static int32 DigitCount(int64 value);                                  // a minus sign counts
    static int64 Ceiling(int64 value, int32 digits);                       // 12345 with 2 of them: 13000
    static std::string InsertSpaceBeforeUppercase(std::string_view text);  // HelloWorld: "Hello World"

    // --- Times, from seconds
    static std::string ToHMS(int64 seconds);                          // "1h 2m 5s"
    static std::string ToSummeryDHM(int64 seconds, int32 unitCount);  // "2d 5m"
    static std::string ToNDaysLeft(int64 seconds);                    // "3DAYS LEFT", "05:03:09"
    static std::string ToSummaryDHMS(int64 seconds, std::string_view endMessage = {});  // "2d 1h", "47:03:09"
    static std::string ToBoosterRewardHM(int64 minutes);                                // "90min", "2h"
};

}  // namespace slots
