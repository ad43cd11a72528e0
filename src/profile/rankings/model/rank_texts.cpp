/*
 * Turns ranks, points and UTC times into display texts, some of which depend on the current
 * language.
 */
#include "profile/rankings/model/rank_texts.h"

#include "app/text/dates.h"
#include "app/text/term.h"
#include "app/text/texts.h"

namespace rankings {

std::string RankText(packets::uint64 rank) {
    if (rank == 0) return "-";
    if (engine::Terms::Current().name == "EN") return app::GetRankText(int(rank));
    constexpr const char* kFirstThree[] = {"common_rank_first", "common_rank_second", "common_rank_third"};
    // Rank 0 has already returned, so rank - 1 can't wrap around and stays within 0 to 2 here.
    return rank <= 3 ? engine::Terms::Text(kFirstThree[rank - 1])
                     : app::FillTerm("rankingboard_reward_rainking", rank);
}

std::string PointsText(packets::uint64 points) { return engine::FillText("{0:#,0} Pts", points); }

// Whole division drops the remainder: 25,000 gives "2 Pts" and 9,999 gives "0 Pts"; "-" is only
// for exactly 0.
std::string VenuePointsText(packets::uint64 points) { return points ? PointsText(points / 10'000) : "-"; }

std::string DateText(std::string_view utc, DateForm form) {
    constexpr size_t kSeconds = 3;  // ":00"
    const bool english = engine::Terms::Current().name == "EN";
    std::string text = form.pc ? app::ConvertUTCToLocalTimeImmediately_PC_Renewal(utc, true, form.clock)
                               : app::ConvertUTCToLocalTimeImmediately(utc, true, form.clock, english, false);
    // Cuts the seconds off the end; an empty text is left alone.
    if (form.clock && text.size() > kSeconds) text.resize(text.size() - kSeconds);
    return text;
}

std::string PeriodText(std::string_view start, std::string_view end, DateForm form) {
    const std::string from = DateText(start, form), to = DateText(end, form);
    // Without an end the start stands alone, with no "~".
    return to.empty() ? from : from + " ~ " + to;
}

}  // namespace rankings
