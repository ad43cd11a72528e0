#pragma once

#include <span>

#include "sandbox/tournament/rules/terms.h"

// What the card room offers, again and again.
namespace sandbox {

struct Series {
    struct Stage {
        TournamentTerms terms;
        int64_t after = 0;  // seconds from the start of the first stage
    };
    int64_t first;  // seconds from the first look at the schedule to the first start; it may be past
    int64_t every;
    std::vector<Stage> stages;
};

const std::vector<Series>& Programme(TournamentTerms::Kind kind);

enum TournamentTag : int32_t {
    kDailyTag = 1,
    kTurboTag,
    kBountyTag,
    kSatelliteTag,
    kSeriesTag,
    kOmahaTag,
    kChipDailyTag,
    kChipTurboTag,
    kFreerollTag,
    kChipFreerollTag,
};
struct TagName {
    int32_t id;
    const char* name;
    packets::_e_currency currency;
};
std::span<const TagName> TagNames();

// The multiples of a pick-and-go, each with its chance in a thousand; what remains is the jackpot's.
struct Multiple {
    int times, chance;
};
constexpr Multiple kMultiples[] = {{2, 620}, {3, 250}, {4, 80}, {6, 32}, {10, 12}, {25, 5}};
// The highest multiple. Clients draw it on the game's box, by the buy-in.
constexpr int JackpotMultiple(int64_t buy_in) { return buy_in > 1'000'000'00 ? 200 : 500; }

}  // namespace sandbox
