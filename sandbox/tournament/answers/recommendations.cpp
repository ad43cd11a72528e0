#include "sandbox/lobby/recommendations.h"

#include "sandbox/tournament/schedule/programme.h"

namespace sandbox {
namespace {

// No game has these numbers. A recommendation outlasts its game, so clients go by its buy-in.
constexpr int32_t kFormerSitAndGoes = 8000;

// The first pick-and-go here is the recommended one.
constexpr int32_t kRecommendedChannel = 2;

void DescribeSingleTables(RecommendedSections& sections) {
    int64_t buy_in = 0;
    int room = 5;  // all recommendations have to fit into one frame
    for (const Series& series : Programme(TournamentTerms::Kind::SitAndGo)) {
        const TournamentTerms& terms = series.stages.front().terms;
        if (std::exchange(buy_in, terms.buy_in) == terms.buy_in) continue;
        if (room-- == 0) break;
        sections.push_back({.min_buyin = terms.buy_in,
                            .fee = terms.fee,
                            .max_seat = terms.seats,
                            .group_name = terms.name,
                            .sng_tour_no = kFormerSitAndGoes + terms.option,
                            .png_max_prize = terms.buy_in * terms.seats,
                            .sng_prize_rank = 2});
    }
    const auto first_channel = std::ssize(sections);
    for (const Series& series : Programme(TournamentTerms::Kind::PickAndGo)) {
        const TournamentTerms& terms = series.stages.front().terms;
        sections.insert(
            terms.option == kRecommendedChannel ? sections.begin() + first_channel : sections.end(),
            {.range_max_chip = std::numeric_limits<int64_t>::max(),
             .min_buyin = terms.buy_in,
             .group_name = terms.name,
             .is_png = true,
             .png_option_no = terms.option,
             .png_max_prize = terms.buy_in * JackpotMultiple(terms.buy_in)});
    }
}

const bool recommendations_described = (describe_single_tables = DescribeSingleTables) != nullptr;

}  // namespace
}  // namespace sandbox
