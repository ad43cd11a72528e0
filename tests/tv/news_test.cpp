// Lists that end with their last page, however far they are wheeled.
#include "engine/lists/snapping_carousel.h"
#include "engine/ui/driver.h"
#include "pc/lobby/news/page_tv.h"
#include "tests/harness/play_test.h"
#include "tv/news/news_list.h"

namespace tv {
namespace {

class NewsTest : public harness::PlayTest {};

TEST_F(NewsTest, TheNewsAreLoadedOnceAndMarkedUntilTheyAreRead) {
    EnterLobby();
    Do("press menuAlarm\nexpect widget news_0\nwait 1");
    // Counted before the list is wheeled, to show that reaching its end adds no banners a second
    // time.
    const auto banners = engine::World::Get().FindFirst<engine::SnappingCarousel>();
    const int dots = banners->DotCount();
    // Opening the article is what takes the mark from news_1. news_0 stays unopened and must keep
    // its own.
    Do("press news_1\nexpect widget _btnCloseArticle\npress _btnCloseArticle\nwait 0.5");
    for (int turn = 0; turn < 3; ++turn) {
        Screen().Wheel("_loopListView", -30);
        Wait(0.5);
    }
    EXPECT_EQ(banners->DotCount(), dots);
    // Three turns of -30 make -90, so 90 leads back to the top, where both rows can be seen again.
    Screen().Wheel("_loopListView", 90);
    Wait(0.5);
    EXPECT_TRUE(Sees("news_0/_new"));
    EXPECT_FALSE(Sees("news_1/_new"));
}

TEST_F(NewsTest, TheyComeInThePlayersLanguage) {
    EnterLobby();
    Do("language KO\nwait 1\npress menuAlarm\nexpect text 점검이 끝났습니다");
}

class PcNewsTest : public harness::PcPlayTest {};

TEST_F(PcNewsTest, TheEndOfAListLeavesItAsItIs) {
    EnterLobby();
    Do("press _btnNews\nexpect widget news_0\nwait 1\npress news_2/_button\nwait 0.5");
    // The same expectation stands before and after the wheeling, so the open article must survive
    // the end of the list beside it.
    const std::string article = "expect in _detailPanel Harbour Festival: registration is open";
    Do(article);
    for (int turn = 0; turn < 3; ++turn) {
        Screen().Wheel("_newslist/_loopListView", -30);
        Wait(0.5);
    }
    Do(article);

    Do("press tab_videos\nexpect widget video_0\nwait 0.5");
    for (int turn = 0; turn < 3; ++turn) {
        Screen().Wheel("_page_tv/_loopListView", -30);
        Wait(0.5);
    }
    // The first row is out of sight, which proves that the wheel did move this list.
    EXPECT_FALSE(Sees("video_0"));
}

}  // namespace
}  // namespace tv
