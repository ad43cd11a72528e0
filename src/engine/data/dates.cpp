/*
 * Reads, writes and converts dates, with moments and wall times as separate types that both count
 * 100 ns ticks. Reading goes through a Scanner, which the day, the time of day and the zone
 * consume in turn; the result is a wall time plus an optional offset, and ReadDate turns the two
 * into a moment. Writing splits a wall time into its parts and replaces runs of equal pattern
 * letters. Conversions keep the tick count and shift it by the zone's offset.
 */
#include "engine/data/dates.h"

#include <fmt/format.h>

#include <ctime>

#include "engine/data/numbers.h"
#include "engine/data/text.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kYear1 = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
constexpr UtcTime kYear10000 = std::chrono::sys_days(std::chrono::year(10000) / 1 / 1);
constexpr auto kKoreaAhead = 9h;

constexpr std::array kMonths = {"January", "February", "March",     "April",   "May",      "June",
                                "July",    "August",   "September", "October", "November", "December"};

// Changes only the type: 13:45 UTC becomes 13:45 on a wall. Callers add or subtract the offset
// themselves.
LocalTime SameFace(UtcTime time) { return LocalTime(time.time_since_epoch()); }
UtcTime SameFace(LocalTime time) { return UtcTime(time.time_since_epoch()); }

// Reads a date from left to right. Every call leaves the text as it was when it finds nothing.
class Scanner {
public:
    explicit Scanner(std::string_view text) : rest_(text) {}

    bool AtEnd() const { return rest_.empty(); }
    bool Skip(std::string_view wanted) {
        // substr stops at the end of the text, so a rest that is too short simply compares as
        // different.
        if (!EqualIgnoringCase(rest_.substr(0, wanted.size()), wanted)) return false;
        rest_.remove_prefix(wanted.size());
        return true;
    }
    void SkipBlanks() { rest_ = Trim(rest_); }

    // One of the characters, or 0.
    char OneOf(std::string_view wanted) {
        if (rest_.empty() || wanted.find(rest_[0]) == wanted.npos) return 0;
        char found = rest_[0];
        rest_.remove_prefix(1);
        return found;
    }
    // A number of `least` to `most` digits, or -1.
    int Digits(size_t least, size_t most) {
        size_t count = std::min(rest_.find_first_not_of("0123456789"), rest_.size());
        // A longer run fails as a whole and isn't read in part: Digits(1, 2) leaves "0930"
        // untouched, which ReadZone relies on.
        if (count < least || count > most) return -1;
        int number = NumberOr0<int>(rest_.substr(0, count));
        rest_.remove_prefix(count);
        return number;
    }
    // The digits behind a decimal point, as parts of a second.
    std::optional<Ticks> Fraction() {
        size_t count = std::min(rest_.find_first_not_of("0123456789"), rest_.size());
        if (count == 0) return {};
        // Seven digits make one second's ticks: "5" becomes 5000000, half a second. Digits beyond
        // the seventh are consumed but dropped.
        std::string digits(rest_.substr(0, std::min<size_t>(count, 7)));
        digits.resize(7, '0');
        rest_.remove_prefix(count);
        return Ticks(NumberOr0<int>(digits));
    }

private:
    std::string_view rest_;
};

// Year, month, day or, when the year stands last, month, day, year.
std::optional<LocalTime> ReadDay(Scanner& scan) {
    int first = scan.Digits(1, 4);
    char mark = scan.OneOf("-/.");
    int second = scan.Digits(1, 2);
    // Reads the second mark, which must equal the first: "2024-01/05" is refused.
    if (!mark || scan.OneOf("-/.") != mark) return {};
    int third = scan.Digits(1, 4);
    // No month or day is above 31, so 2024 in front is the year, while "01/05/2024" begins with
    // the month.
    bool year_first = first > 31;
    int year = year_first ? first : third;
    int month = year_first ? second : first;
    int day = year_first ? third : second;
    // Also catches the -1 of each failed read, before the casts to unsigned. Years of two digits
    // are refused: "01/05/24" gives year 24.
    if (year < 1000 || month < 1 || day < 1) return {};
    std::chrono::year_month_day date(std::chrono::year(year),
                                     std::chrono::month(static_cast<unsigned>(month)),
                                     std::chrono::day(static_cast<unsigned>(day)));
    // Refuses month 13 and 30 February.
    if (!date.ok()) return {};
    return LocalTime(std::chrono::local_days(date));
}

std::optional<Ticks> ReadTimeOfDay(Scanner& scan) {
    int hour = scan.Digits(1, 2);
    if (hour < 0 || !scan.Skip(":")) return {};
    int minute = scan.Digits(1, 2);
    int second = 0;
    Ticks fraction{};
    if (scan.Skip(":")) {
        second = scan.Digits(1, 2);
        if (scan.Skip(".")) {
            auto read = scan.Fraction();
            if (!read) return {};
            fraction = *read;
        }
    }
    scan.SkipBlanks();
    bool afternoon = scan.Skip("PM");
    if (afternoon || scan.Skip("AM")) {
        if (hour < 1 || hour > 12) return {};
        // 12 counts as 0 here: 12 AM is hour 0, 12 PM is 12 and 1 PM is 13.
        hour = hour % 12 + (afternoon ? 12 : 0);
    }
    // A minute or second that couldn't be read is -1 and ends here too.
    if (hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return {};
    return std::chrono::hours(hour) + std::chrono::minutes(minute) + std::chrono::seconds(second) + fraction;
}

// How far ahead of UTC the text says it is; nothing when it says nothing. False when that can't be read.
bool ReadZone(Scanner& scan, std::optional<std::chrono::minutes>& ahead) {
    scan.SkipBlanks();
    // `ahead` stays empty, which lets the caller choose the zone.
    if (scan.AtEnd()) return true;
    if (scan.Skip("Z") || scan.Skip("GMT")) {
        ahead = 0min;
        return scan.AtEnd();
    }
    char sign = scan.OneOf("+-");
    int hours = scan.Digits(1, 2);
    int minutes = 0;
    if (hours < 0) {
        // Hours and minutes without a colon: "+0930" reads as 930, so 9 and 30. A failed read
        // gives minutes of -1 and hours of 0, and the check below refuses it by the minutes.
        hours = scan.Digits(4, 4);
        minutes = hours % 100;
        hours /= 100;
    } else if (scan.Skip(":")) {
        minutes = scan.Digits(2, 2);
    }
    if (!sign || hours < 0 || hours > 14 || minutes < 0 || minutes > 59 || !scan.AtEnd()) return false;
    ahead = std::chrono::minutes((sign == '-' ? -1 : 1) * (hours * 60 + minutes));
    return true;
}

std::optional<LocalTime> Read(std::string_view text, std::optional<std::chrono::minutes>& ahead) {
    Scanner scan(Trim(text));
    auto time = ReadDay(scan);
    // A date alone means midnight.
    if (!time || scan.AtEnd()) return time;
    if (!scan.Skip("T") && !scan.OneOf(" ")) return {};
    scan.SkipBlanks();
    auto of_day = ReadTimeOfDay(scan);
    if (!of_day || !ReadZone(scan, ahead)) return {};
    return *time + *of_day;
}

// What `count` equal letters of a pattern stand for.
std::string Field(char letter, size_t count, const DateParts& parts) {
    // The width is a least width of one or two: day 5 is "5" for d and "05" for dd, while 13 is
    // "13" for both.
    auto number = [&](int value) { return fmt::format("{:0{}}", value, std::min<size_t>(count, 2)); };
    switch (letter) {
        case 'y':
            return count > 2 ? fmt::format("{:04}", parts.year) : number(parts.year % 100);
        case 'M': {
            if (count < 3) return number(parts.month);
            std::string name = kMonths[static_cast<size_t>(parts.month - 1)];
            return count == 3 ? name.substr(0, 3) : name;
        }
        case 'd':
            return number(parts.day);
        case 'H':
            return number(parts.hour);
        case 'h':
            // Hour 0 gives 11 % 12 + 1 = 12, hour 12 gives 12 and hour 13 gives 1.
            return number((parts.hour + 11) % 12 + 1);
        case 'm':
            return number(parts.minute);
        case 's':
            return number(parts.second);
        case 'f':
            // Cut, not rounded: with 1234567 ticks, fff writes "123".
            return fmt::format("{:07}", parts.ticks).substr(0, count);
        case 't':
            return std::string(parts.hour < 12 ? "AM" : "PM").substr(0, count);
        default:
            return std::string(count, letter);
    }
}

}  // namespace

int64_t TicksSinceYear1(UtcTime time) { return (time - kYear1).count(); }
UtcTime FromTicksSinceYear1(int64_t ticks) {
    constexpr int64_t kAll = (kYear10000 - kYear1).count();
    // Clamped before the addition, so no count can overflow it. The last possible value is one
    // tick before the year 10000, which keeps years at four digits.
    return kYear1 + Ticks(std::clamp<int64_t>(ticks, 0, kAll - 1));
}

int64_t UnixSeconds(UtcTime time) {
    // Rounds down before 1970 too: half a second before the epoch is -1, where a plain cast would
    // give 0.
    return std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count();
}
UtcTime FromUnixSeconds(int64_t seconds) {
    // Clamped while still in seconds: as ticks, 10^12 seconds would be 10^19 and overflow 64 bits.
    return UtcTime(std::chrono::seconds(std::clamp(seconds, UnixSeconds(kYear1), UnixSeconds(kYear10000) - 1)));
}

LocalTime ToLocal(UtcTime time) {
    tzset();  // the player may have gone to another zone: localtime_r alone keeps to the first one
    std::time_t seconds = UnixSeconds(time);
    std::tm parts{};
    if (!localtime_r(&seconds, &parts)) return SameFace(time);
    // The offset includes summer time. It is added to the full time, so parts of a second survive.
    return SameFace(time) + std::chrono::seconds(parts.tm_gmtoff);
}

UtcTime FromLocal(LocalTime time) {
    // What held half a day earlier decides, as long as it gives this time: summer's rule in the hour that
    // comes twice, winter's in the one that is left out.
    UtcTime guess = SameFace(time);
    // With UTC+1 in winter and UTC+2 in summer, an autumn 02:30 that comes twice finds +2 here and
    // becomes 00:30 UTC, the first of the two.
    Ticks before = ToLocal(guess - 12h) - SameFace(guess - 12h);
    if (ToLocal(guess - before) == time) return guess - before;
    // Needed shortly after a change: at 08:00 on the spring day the earlier offset is still +1 and
    // leads to 09:00, while the later +2 fits. For a skipped 02:30 neither fits, and +1 gives
    // 01:30 UTC, shown as 03:30.
    Ticks after = ToLocal(guess + 12h) - SameFace(guess + 12h);
    return ToLocal(guess - after) == time ? guess - after : guess - before;
}

LocalTime ToKorea(UtcTime time) { return SameFace(time) + kKoreaAhead; }
UtcTime FromKorea(LocalTime time) { return SameFace(time) - kKoreaAhead; }

std::optional<UtcTime> ReadDate(std::string_view text, Zone without_zone) {
    std::optional<std::chrono::minutes> ahead;
    auto time = Read(text, ahead);
    if (!time) return {};
    // An offset in the text wins over `without_zone`: 13:45+09:00 is 04:45 UTC.
    if (ahead) return SameFace(*time) - *ahead;
    if (without_zone == Zone::Local) return FromLocal(*time);
    return without_zone == Zone::Korea ? FromKorea(*time) : SameFace(*time);
}

std::optional<LocalTime> ReadWallTime(std::string_view text) {
    std::optional<std::chrono::minutes> ahead;
    // The zone must still be readable, but its offset is dropped.
    return Read(text, ahead);
}

DateParts PartsOf(LocalTime time) {
    // Rounding down keeps the remainder from being negative, so times before 1970 split correctly
    // as well.
    auto day = std::chrono::floor<std::chrono::days>(time);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss clock(time - day);
    return {int(date.year()),
            int(unsigned(date.month())),
            int(unsigned(date.day())),
            int(clock.hours().count()),
            int(clock.minutes().count()),
            int(clock.seconds().count()),
            int(clock.subseconds().count()),
            int(std::chrono::weekday(day).c_encoding())};
}

std::string DateText(LocalTime time, std::string_view pattern) {
    DateParts parts = PartsOf(time);
    std::string text;
    while (!pattern.empty()) {
        size_t used = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
        if (pattern[0] == '\'') {
            // Without a closing quote the literal runs to the end of the pattern. Two quotes in a
            // row write nothing.
            size_t end = std::min(pattern.find('\'', 1), pattern.size());
            text += pattern.substr(1, end - 1);
            used = std::min(end + 1, pattern.size());
        } else {
            text += Field(pattern[0], used, parts);
        }
        pattern.remove_prefix(used);
    }
    return text;
}

std::string DateText(UtcTime time, std::string_view pattern) { return DateText(SameFace(time), pattern); }

}  // namespace engine
