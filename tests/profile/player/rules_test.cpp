// What profiles compute. The tours show the rest.
#include <gmock/gmock.h>

#include "app/data_manager.h"
#include "engine/ui/testing.h"
#include "profile/model/achievements.h"
#include "profile/model/profile_service.h"
#include "profile/player/editing/editing_popups.h"
#include "profile/player/view/my_game_setting.h"

namespace profile {
namespace {

using testing::ElementsAre;

// Checks the calculations behind profiles by calling them directly with small inputs: percentages,
// escaped notes, nickname letters, buy-ins, level progress and the order of rewards. Only the
// level test needs an engine world, as its table lives in the shared DataManager.
TEST(Shares, AddUpToAHundred) {
    // The last share takes what the rounded others leave: 17 five times is 85, so the sixth gets
    // 15. Halves go to the even number, 12.5 to 12 and 37.5 to 38. With nothing counted, all stay
    // 0.
    const struct {
        std::vector<int> counts, percents;
    } cases[] = {{{1, 1, 1, 0}, {33, 33, 33, 1}},
                 {{1, 1, 1, 1, 1, 1}, {17, 17, 17, 17, 17, 15}},
                 {{1, 1, 4}, {17, 17, 66}},
                 {{1, 3, 4}, {12, 38, 50}},
                 {{0, 0, 0}, {0, 0, 0}}};
    for (const auto& one : cases) EXPECT_EQ(SharesOf(one.counts), one.percents);
}

TEST(Memo, AnyTextComesBackAsItWas) {
    // "%41" would come back as "A" if the percent sign weren't escaped itself.
    for (const std::string memo : {"100% + more = 3", "%41 a+b", "블러프 %", "a&b?#\n"})
        EXPECT_EQ(UnescapeMemo(EscapeMemo(memo)), memo);
    // A bare plus is read as a space.
    EXPECT_EQ(UnescapeMemo("old+note"), "old note");
}

TEST(Nickname, LettersAndDigitsOfTheCardRoomsLanguages) {
    for (const char32_t letter : std::u32string_view(U"aZ9가ひカー々漢"))
        EXPECT_TRUE(IsNicknameLetter(letter)) << uint32_t(letter);
    // Accented and full-width letters are refused too, not only signs and spaces.
    for (const char32_t letter : std::u32string_view(U" _-é!Ａ😀"))
        EXPECT_FALSE(IsNicknameLetter(letter)) << uint32_t(letter);
}

TEST(BuyIn, CountsEverythingThatWasBoughtAgain) {
    packets::P_MTT_Profile_RES reply;
    reply.buyin = 100;
    reply.buyin_cnt = 1;
    EXPECT_EQ(TotalBuyIn(reply), 100);
    reply.re_entry_max_cnt = 3;
    reply.re_entry_cur_cnt = 3;  // the first entry is one of them
    EXPECT_EQ(TotalBuyIn(reply), 300);
    // 100 for each buy-in, times 2, times 3 entries makes 600.
    reply.buyin_cnt = 2;
    EXPECT_EQ(TotalBuyIn(reply), 600);
}

class Levels : public testing::Test, protected engine::TestWorld {
protected:
    // Runs before the base classes are destroyed, so the world is still whole when it quits.
    ~Levels() override { world.Quit(); }
};

TEST_F(Levels, EachTakesTheSamePartOfTheWay) {
    auto& levels = app::DataManager::Instance()->list_achievements_condition_data;
    // Five levels take a fifth of the bar each, however far apart they start. 15 has passed 10,
    // worth 0.2, and is halfway to 20, worth another 0.1.
    for (const int start : {10, 20, 40, 80, 160})
        levels.push_back({.achievement_no = 7, .check_start = start});
    EXPECT_FLOAT_EQ(LevelProgress(7, 0).part, 0);
    EXPECT_FLOAT_EQ(LevelProgress(7, 15).part, 0.3f);
    EXPECT_EQ(LevelProgress(7, 40).reached, 3u);
    EXPECT_FLOAT_EQ(LevelProgress(7, 500).part, 1);
    EXPECT_FLOAT_EQ(LevelProgress(8, 500).part, 0);  // the table doesn't know it
}

TEST(Rewards, BadgesThenTrophiesThenFrames) {
    packets::List<UserAchievement> earned(4);
    earned[0].frame_img_code = 3;
    earned[0].frame_level = 2;
    earned[1].trophy_img_code = 5;
    earned[2].badge_img_code = 8;
    // It has a picture but its level is still 0, so it must not appear among the rewards.
    earned[3].frame_img_code = 4;  // not reached yet
    const RewardLines lines(earned);
    ASSERT_EQ(lines.badges.size(), 1u);
    std::vector<std::string> others;
    for (const Reward& reward : lines.others) others.push_back(reward.picture.Sprite());
    EXPECT_THAT(others, ElementsAre("trophy_5", "frame_3_2"));
}

}  // namespace
}  // namespace profile
