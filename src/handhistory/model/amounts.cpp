#include "handhistory/model/amounts.h"

namespace handhistory {

using packets::int64;

int64 ReadHundredths(std::string_view text, AmountIn where) {
    constexpr int64 kTooMuch = 10'000'000'000'000'000;
    if (where == AmountIn::FirstWord) {
        text = text.substr(0, text.find(' '));
        const size_t sign = text.starts_with('-') || text.starts_with('+');
        if (text.find_first_not_of("0123456789,.", sign) != text.npos) return 0;
    }
    int64 whole = 0, fraction = 0;
    int place = -1;  // what the next digit of the fraction is worth; -1 before the point
    for (const char letter : text) {
        if (letter == '.' && place < 0) place = 10;
        if (letter < '0' || letter > '9') continue;
        if (place < 0) {
            whole = whole * 10 + (letter - '0');
            if (whole >= kTooMuch) return 0;
        } else {
            fraction += (letter - '0') * place;
            place /= 10;
        }
    }
    return (whole * 100 + fraction) * (text.find('-') == text.npos ? 1 : -1);
}

int64 ReadAmount(std::string_view text, AmountIn where) { return ReadHundredths(text, where) / 100; }

}  // namespace handhistory
