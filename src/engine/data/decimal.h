// Exact arithmetic for money, shares and percentages, and whole numbers of any width. Slow to compile:
// include it where it is used, not in headers.
#pragma once
#include <boost/multiprecision/cpp_int.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

using BigInteger = boost::multiprecision::cpp_int;

// A number with 28 decimals. Sums, products and quotients that fit them are exact; what goes beyond is cut
// off.
//   Decimal(prize) * rate / 10000        stays exact where double doesn't
class Decimal {
public:
    static constexpr int kPlaces = 28;

    Decimal() = default;
    template <std::integral Number>
    Decimal(Number number) : units_(BigInteger(number) * One()) {}
    static std::optional<Decimal> Read(std::string_view text);  // "-12.50"

    Decimal operator-() const { return FromUnits(-units_); }
    Decimal& operator+=(const Decimal& other) { return units_ += other.units_, *this; }
    Decimal& operator-=(const Decimal& other) { return units_ -= other.units_, *this; }
    Decimal& operator*=(const Decimal& other) { return units_ = units_ * other.units_ / One(), *this; }
    Decimal& operator/=(const Decimal& other);  // throws std::domain_error for a divisor of 0

    friend Decimal operator+(Decimal a, const Decimal& b) { return a += b; }
    friend Decimal operator-(Decimal a, const Decimal& b) { return a -= b; }
    friend Decimal operator*(Decimal a, const Decimal& b) { return a *= b; }
    friend Decimal operator/(Decimal a, const Decimal& b) { return a /= b; }
    friend bool operator==(const Decimal& a, const Decimal& b) { return a.units_ == b.units_; }
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
        return a.units_.compare(b.units_) <=> 0;
    }

    // Cuts towards zero, as every amount from the server is cut.
    Decimal Cut(int decimals = 0) const;
    Decimal RoundToEven(int decimals = 0) const;
    int64_t ToInteger() const;  // without its decimals; the nearest possible value when it doesn't fit
    double ToDouble() const;

    std::string Text() const;  // every digit, no exponent, no zeros at the end

private:
    static const BigInteger& One();
    static Decimal FromUnits(BigInteger units);

    BigInteger units_;  // 10^-28 each
};

}  // namespace engine
