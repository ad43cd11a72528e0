#include "handhistory/model/day_search.h"

#include <gtest/gtest.h>

namespace handhistory {
namespace {

using Requests = std::vector<std::string>;

// Asks until there is something to show. The server has two games a page: those of the day and page that
// `starts` names.
Requests Load(DaySearch& search, std::map<std::string, std::vector<const char*>> starts) {
    Requests asked;
    packets::P_Game_History_Depth_1_RES reply;
    do {
        const auto request = search.NextRequest();
        asked.push_back(request.date + " " + std::to_string(request.page_cnt));
        reply.datas.clear();
        for (const char* start : starts[asked.back()]) reply.datas.push_back({.start_date = start});
    } while (!search.Take(reply));
    return asked;
}

const engine::LocalTime kDay = *engine::ReadWallTime("2024-03-07 12:00:00");

TEST(DaySearchTest, TheZoneTellsWhichDaysOfKoreaAreAsked) {
    for (const auto& [zone, days] : std::map<int, Requests>{{-1, {"2024-03-08 1", "2024-03-07 1"}},
                                                            {0, {"2024-03-07 1"}},
                                                            {1, {"2024-03-07 1", "2024-03-06 1"}}}) {
        DaySearch search(kDay, zone, 0, 2);
        EXPECT_EQ(Load(search, {}), days);
        EXPECT_FALSE(search.HasMore());
    }
}

TEST(DaySearchTest, AFullPageOfAnotherDaysGamesDoesNotEndTheSearch) {
    const std::string own = engine::DateText(engine::ToKorea(engine::FromLocal(kDay)), "yyyy-MM-dd HH:mm:ss");
    const char* other = "2024-03-09 12:00:00";
    DaySearch search(kDay, -1, 0, 2);
    EXPECT_EQ(Load(search, {{"2024-03-08 1", {other, other}}, {"2024-03-08 2", {own.c_str(), own.c_str()}}}),
              Requests({"2024-03-08 1", "2024-03-07 1", "2024-03-08 2"}));
    EXPECT_EQ(search.Games().size(), 2u);
    EXPECT_TRUE(search.HasMore());
}

}  // namespace
}  // namespace handhistory
