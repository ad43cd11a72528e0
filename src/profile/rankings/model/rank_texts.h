#pragma once

#include <string>
#include <string_view>

#include "net/packets/core/types.h"

// Places, points and periods as rankings write them.
namespace rankings {

std::string RankText(packets::uint64 rank);      // "22nd"; "-" for none
std::string PointsText(packets::uint64 points);  // "1,234 Pts"
// Venues and their players have points in ten-thousandths. Without any: "-".
std::string VenuePointsText(packets::uint64 points);

// "05/13/2026 ~ 05/20/2026": whichever of the two UTC texts there is, in local time. PC pages write
// "2026.05.13" in every language.
struct DateForm {
    bool pc = false;
    bool clock = false;  // with hour and minute
};
std::string PeriodText(std::string_view start, std::string_view end, DateForm form);
std::string DateText(std::string_view utc, DateForm form);

}  // namespace rankings
