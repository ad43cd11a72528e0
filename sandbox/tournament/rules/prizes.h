#pragma once

#include "sandbox/tournament/rules/terms.h"

namespace sandbox {

struct Prize {
    int64_t money = 0;
    int32_t ticket = 0;
    bool operator==(const Prize&) const = default;
};

// One for each paid place, the winner's first. With the tickets at their value they add up to the pool.
std::vector<Prize> SharePool(const TournamentTerms& terms, int64_t pool, int entries);

constexpr int kPercentPaid = 15;  // of the entries of a scheduled tournament

}  // namespace sandbox
