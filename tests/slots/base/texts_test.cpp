/*
 * Checks the helpers that turn numbers, durations and text keys into what a player reads, mainly
 * at the borders where one form gives way to another. Several lines join two results into one
 * string, so both are compared at once. The last test adds terms and sets an override through
 * static calls, so it uses keys of its own and clears the override again.
 */
#include "engine/content/terms.h"
#include "slots/framework/base/slot_machine_localization.h"

namespace slots {
namespace {

TEST(StringUtilsTest, AForcedUnitIsThatOfTheLanguage) {
    EXPECT_EQ(StringUtils::ToKMB(12'345'678, {.forceKMBUnitIndex = 1, .myriads = true}), "1,234만");
    // Cut, not rounded: 12,345.6789 million becomes 12,345M, just as 1,234.5678 myriads became
    // 1,234 above.
    EXPECT_EQ(StringUtils::ToKMB(12'345'678'900, {.forceKMBUnitIndex = 1}), "12,345M");
}

TEST(StringUtilsTest, SmallForms) {
    EXPECT_EQ(StringUtils::ToCommaWithSign(0) + StringUtils::ToCommaWithSign(-1234), "+0-1,234");
    EXPECT_EQ(StringUtils::ToSingleUnit(9) + StringUtils::ToSingleUnit(10), "99+");
    // The second argument is how many leading digits are kept: 12345 goes up to 13000, 12000 is
    // there already, and 7 has too few digits to change.
    EXPECT_EQ(StringUtils::Ceiling(12345, 2), 13000);
    EXPECT_EQ(StringUtils::Ceiling(12000, 2), 12000);
    EXPECT_EQ(StringUtils::Ceiling(7, 2), 7);
    EXPECT_EQ(StringUtils::InsertSpaceBeforeUppercase("HelloWorld ABC"), "Hello World A B C");
}

TEST(StringUtilsTest, Times) {
    constexpr int64 kHour = 3600, kDay = 24 * kHour;
    EXPECT_EQ(StringUtils::ToHMS(3725), "1h 2m 5s");
    EXPECT_EQ(StringUtils::ToHMS(kDay), "24h 0m 0s");
    EXPECT_EQ(StringUtils::ToHMS(59) + StringUtils::ToHMS(0), "59s");
    EXPECT_EQ(StringUtils::ToSummeryDHM(2 * kDay + 300, 2), "2d 5m");
    EXPECT_EQ(StringUtils::ToNDaysLeft(3 * kDay + 5), "3DAYS LEFT");
    EXPECT_EQ(StringUtils::ToNDaysLeft(5 * kHour + 189), "05:03:09");
    EXPECT_EQ(StringUtils::ToNDaysLeft(-5), "00:00:00");
    EXPECT_EQ(StringUtils::ToSummaryDHMS(47 * kHour, "Ended"), "47:00:00");
    EXPECT_EQ(StringUtils::ToSummaryDHMS(0, "Ended") + StringUtils::ToSummaryDHMS(0), "Ended00:00:00");
    EXPECT_EQ(StringUtils::ToBoosterRewardHM(90) + StringUtils::ToBoosterRewardHM(150), "90min2h");
}

TEST(LocalizationTest, AnOverrideComesFirstWhereThereIsOne) {
    engine::Terms::Merge("key,EN\nbase_test_a,plain\nbase_test_a#xmas,festive\nbase_test_b,other\n", "test");
    EXPECT_EQ(LocalizationSystem::GetText("base_test_a"), "plain");
    LocalizationSystem::SetOverrideScriptID("xmas");
    EXPECT_EQ(LocalizationSystem::GetText("base_test_a"), "festive");
    // No base_test_b#xmas was merged, so the plain key answers.
    EXPECT_EQ(LocalizationSystem::GetText("base_test_b"), "other");
    LocalizationSystem::ClearOverrideScriptID();
    EXPECT_EQ(LocalizationSystem::GetText("base_test_none"), "base_test_none");
}

}  // namespace
}  // namespace slots
