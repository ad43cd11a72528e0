/*
 * Implements decimals as whole numbers of 10^-28 units, so that adding and comparing are plain
 * integer work. Multiplying and dividing rescale by One(), and the integer division cuts what
 * doesn't fit. Read and Text convert by moving the decimal point within a string of digits.
 */
#include "engine/data/decimal.h"

#include <stdexcept>

#include "engine/data/numbers.h"
#include "engine/data/text.h"

namespace engine {
namespace {

// The exponent must not be negative, so Cut and RoundToEven take at most kPlaces decimals.
BigInteger PowerOf10(int exponent) {
    return boost::multiprecision::pow(BigInteger(10), static_cast<unsigned>(exponent));
}

}  // namespace

const BigInteger& Decimal::One() {
    static const BigInteger one = PowerOf10(kPlaces);
    return one;
}

Decimal Decimal::FromUnits(BigInteger units) {
    Decimal decimal;
    decimal.units_ = std::move(units);
    return decimal;
}

std::optional<Decimal> Decimal::Read(std::string_view text) {
    text = Trim(text);
    bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    size_t point = std::min(text.find('.'), text.size());
    std::string digits(text.substr(0, point));
    std::string decimals(text.substr(std::min(point + 1, text.size())));
    // Pads or cuts to 28 places, so that joining both parts gives units: "12.5" becomes 125 and 27
    // zeros.
    decimals.resize(kPlaces, '0');
    if ((point == 0 && text.size() < 2) || text.size() > 1000) return {};
    digits += decimals;
    if (digits.find_first_not_of("0123456789") != digits.npos) return {};
    digits.erase(0,
                 std::min(digits.find_first_not_of('0'), digits.size() - 1));  // a leading 0 would mean octal
    BigInteger units(digits);
    return FromUnits(negative ? BigInteger(-units) : units);
}

Decimal& Decimal::operator/=(const Decimal& other) {
    if (other.units_ == 0) throw std::domain_error("division by zero");
    // Multiplied first to keep the decimals: 1 / 3 gives 28 threes.
    units_ = units_ * One() / other.units_;
    return *this;
}

Decimal Decimal::Cut(int decimals) const {
    BigInteger step = PowerOf10(kPlaces - decimals);
    return FromUnits(units_ / step * step);
}

Decimal Decimal::RoundToEven(int decimals) const {
    BigInteger step = PowerOf10(kPlaces - decimals);
    BigInteger whole = units_ / step;
    BigInteger twice_rest = abs(BigInteger(units_ % step)) * 2;
    // Ties go to the even neighbour: 2.5 becomes 2, 3.5 becomes 4. The sign comes from units_,
    // since -0.7 has a whole part of 0.
    if (twice_rest > step || (twice_rest == step && whole % 2 != 0)) whole += units_ < 0 ? -1 : 1;
    return FromUnits(whole * step);
}

int64_t Decimal::ToInteger() const {
    BigInteger whole = units_ / One();
    if (whole > INT64_MAX) return INT64_MAX;
    if (whole < INT64_MIN) return INT64_MIN;
    return whole.convert_to<int64_t>();
}

double Decimal::ToDouble() const { return NumberOr0<double>(Text()); }

std::string Decimal::Text() const {
    std::string digits = BigInteger(abs(units_)).str();
    // At least 29 digits, so one stands before the point: 0.05 has 27 and gets two zeros.
    if (digits.size() <= kPlaces) digits.insert(0, kPlaces + 1 - digits.size(), '0');
    digits.insert(digits.size() - kPlaces, 1, '.');
    // The point is already in place and stops this, so 100 keeps its zeros.
    digits.erase(digits.find_last_not_of('0') + 1);
    if (digits.ends_with('.')) digits.pop_back();
    return units_ < 0 ? "-" + digits : digits;
}

}  // namespace engine
