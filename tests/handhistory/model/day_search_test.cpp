/*
 * Checks which pages DaySearch asks a paged server for, and which games it keeps for one day by
 * the viewer's clock. Requests and games carry Korean dates, so a day elsewhere can touch two of
 * them, and the search goes through the later one first. LoadAll plays the caller's part: HasMore,
 * NextRequest, Take, and round again until nothing more is wanted. The zone comes from TZ, which
 * each test sets before it builds the search.
 */
#include "handhistory/model/day_search.h"

#include <gtest/gtest.h>

namespace handhistory {
namespace {

using Texts = std::vector<std::string>;

// The server's pages have two games.
constexpr int kPageSize = 2;

// Asks for all games of the day. `games` are the server's, the latest first. Answers what was asked.
Texts LoadAll(DaySearch& search, const Texts& games) {
    Texts asked;
    while (search.HasMore()) {
        const auto request = search.NextRequest();
        asked.push_back(request.date.substr(8) + " " + std::to_string(request.page_cnt));
        packets::P_Game_History_Depth_1_RES reply;
        int found = 0;
        // `found` counts only games of the asked date, since && stops at the others. The third has
        // found == 2, so 2 / 2 + 1 puts it on page 2.
        for (const std::string& start : games)
            if (start.starts_with(request.date) && found++ / kPageSize + 1 == request.page_cnt)
                reply.datas.push_back({.start_date = start});
        search.Take(reply);
    }
    return asked;
}

TEST(DaySearchTest, ADayIsInOrderInEachZone) {
    const struct {
        const char* description;
        const char* zone;
        int faster_than_korea;
        Texts games;  // on the 6th to the 9th, by the clocks of Korea
        // WEST+5 is 14 hours behind Korea, so its 7th runs from 14:00 on the Korean 7th to 14:00
        // on the 8th: "08 13" is kept, "08 14" is not. Only a page that isn't full ends a date, so
        // two full pages are followed by a request for a third.
        Texts asked, own;
    } kCases[] = {
        {"Nothing", "WEST+5", -1, {}, {"08 1", "07 1"}, {}},
        {"Nothing at home", "KST-9", 0, {}, {"07 1"}, {}},
        {"Nothing in the east", "EAST-12", 1, {}, {"07 1", "06 1"}, {}},
        {"Several pages of both days",
         "WEST+5",
         -1,
         {"08 15", "08 14", "08 13", "08 12", "08 03", "07 23", "07 20", "07 14", "07 13"},
         {"08 1", "08 2", "08 3", "07 1", "07 2", "07 3"},
         {"08 13", "08 12", "08 03", "07 23", "07 20", "07 14"}},
        {"The later day ends with a page",
         "WEST+5",
         -1,
         {"08 02", "08 01", "07 20"},
         {"08 1", "08 2", "07 1"},
         {"08 02", "08 01", "07 20"}},
        {"In the east",
         "EAST-12",
         1,
         {"07 22", "07 20", "07 19", "07 01", "06 23", "06 21", "06 20"},
         {"07 1", "07 2", "07 3", "06 1", "06 2"},
         {"07 20", "07 19", "07 01", "06 23", "06 21"}},
    };
    const auto whole = [](Texts times) {
        for (std::string& time : times) time = "2024-03-" + time + ":00:00";
        return times;
    };
    for (const auto& each : kCases) {
        SCOPED_TRACE(each.description);
        setenv("TZ", each.zone, 1);
        DaySearch search(*engine::ReadWallTime("2024-03-07 12:00:00"), each.faster_than_korea, 0, kPageSize);
        EXPECT_EQ(LoadAll(search, whole(each.games)), each.asked);
        Texts own;
        for (const auto& game : search.Games()) own.push_back(game.start_date);
        EXPECT_EQ(own, whole(each.own));
    }
    // TZ belongs to the whole process, so tests that run later would inherit the last zone.
    unsetenv("TZ");
}

// A page that has other days' games alone isn't worth a look: the next one is asked at once.
TEST(DaySearchTest, AFullPageOfAnotherDaysGamesDoesNotEndTheSearch) {
    setenv("TZ", "WEST+5", 1);
    DaySearch search(*engine::ReadWallTime("2024-03-07 12:00:00"), -1, 0, kPageSize);
    const auto take = [&](const char* start) {
        packets::P_Game_History_Depth_1_RES reply;
        reply.datas.resize(kPageSize, {.start_date = start});
        return search.Take(reply);
    };
    // 20:00 in Korea is 06:00 on the 8th here, outside the day; 10:00 is 20:00 on the 7th, inside
    // it.
    EXPECT_FALSE(take("2024-03-08 20:00:00"));
    EXPECT_TRUE(take("2024-03-08 10:00:00"));
    EXPECT_TRUE(search.HasMore());
    unsetenv("TZ");
}

}  // namespace
}  // namespace handhistory
