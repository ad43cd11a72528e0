/*
 * Gives the blinds of a level and converts between UTC and time played. Tournaments with hourly
 * breaks are measured on a play clock that gains 55 minutes in each hour; the others use plain
 * differences of UTC.
 */
#include "sandbox/tournament/rules/levels.h"

#include <algorithm>

namespace sandbox {
namespace {

constexpr int64_t kBigBlinds[kLastLevel] = {
    200,    300,    400,    600,    800,    1'200,  1'600,  2'400,   3'000,   4'000,   6'000,   8'000,
    12'000, 16'000, 24'000, 30'000, 40'000, 60'000, 80'000, 120'000, 160'000, 240'000, 300'000, 400'000};
constexpr int kFirstLevelWithAnte = 3;
constexpr int64_t kSecondsOfHour = 3600, kPlayedOfHour = kBreakAtMinute * 60;

// A clock that stands still during the breaks.
int64_t PlayClockAt(int64_t utc) {
    // At 10'600 this gives 2 * 3'300 + 3'300 = 9'900, the same as at the full hour, 10'800.
    return utc / kSecondsOfHour * kPlayedOfHour + std::min(utc % kSecondsOfHour, kPlayedOfHour);
}

}  // namespace

Blinds BlindsAt(int level) {
    const int64_t big = kBigBlinds[std::clamp(level, 1, kLastLevel) - 1];
    return {big / 2, big, level >= kFirstLevelWithAnte ? big / 8 : 0};
}

int LevelSeconds(const TournamentTerms& terms) {
    if (terms.level_seconds) return terms.level_seconds;
    using Speed = TournamentTerms::Speed;
    const int seconds = terms.speed == Speed::hyper_turbo ? 120 : terms.speed == Speed::turbo ? 240 : 600;
    return terms.IsSingleTable() ? seconds / 4 : seconds;
}

bool IsBreak(const TournamentTerms& terms, int64_t utc) {
    return terms.RestsHourly() && utc % kSecondsOfHour >= kPlayedOfHour;
}

int64_t SecondsPlayed(const TournamentTerms& terms, int64_t start, int64_t utc) {
    if (utc <= start) return 0;
    return !terms.RestsHourly() ? utc - start : PlayClockAt(utc) - PlayClockAt(start);
}

int64_t EndOfLevel(const TournamentTerms& terms, int64_t start, int level) {
    const int64_t seconds = int64_t(level) * LevelSeconds(terms);
    // Level 0 ends at the start itself. The conversion below would move a start within a break to
    // the next full hour.
    if (!terms.RestsHourly() || level == 0) return start + seconds;
    const int64_t played = PlayClockAt(start) + seconds;
    // Turns play time back into UTC: a 600-second level begun at 3'000 ends at play time 3'600,
    // which is 3'900.
    return played / kPlayedOfHour * kSecondsOfHour + played % kPlayedOfHour;
}

}  // namespace sandbox
