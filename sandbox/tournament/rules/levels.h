#pragma once

#include "sandbox/tournament/rules/terms.h"

// Blind levels, and the clock that raises them. Levels count from 1.
namespace sandbox {

constexpr int kLastLevel = 24;
// Scheduled tournaments all rest in the last minutes of each hour, and their levels wait meanwhile.
constexpr int kBreakAtMinute = 55, kBreakMinutes = 60 - kBreakAtMinute;

struct Blinds {
    int64_t small, big, ante;
};
Blinds BlindsAt(int level);  // those of the last level last for ever
int LevelSeconds(const TournamentTerms& terms);

bool IsBreak(const TournamentTerms& terms, int64_t utc);
int64_t SecondsPlayed(const TournamentTerms& terms, int64_t start, int64_t utc);
int64_t EndOfLevel(const TournamentTerms& terms, int64_t start, int level);  // in UTC

}  // namespace sandbox
