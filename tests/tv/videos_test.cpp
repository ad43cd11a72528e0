/*
 * Plays through the video pages as a player would: the list with its tags and further pages, a
 * video's page with likes and replies, the film itself and the replay of a final table. The
 * fixture enters the lobby and opens the video tab before each test, so the first page has been
 * asked for before a test makes the web late or failing. Tests press widgets by name, wait in the
 * game's time, and then compare the list, the film's time, the stored place or the sandbox's own
 * records. A scenario has to be set before the press whose request it should meet.
 */
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "sandbox/tv/community.h"
#include "sandbox/web/routes.h"
#include "tests/harness/play_test.h"
#include "tv/finals/final_replay_popup.h"
#include "tv/player/youtube_video_player.h"
#include "tv/videos/krv_tv_list.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tv {
namespace {

using ui::PopupManager;

class VideosTest : public harness::PlayTest {
protected:
    VideosTest() {
        EnterLobby();
        ui::ShowNewsAndTVPopup(ui::enums::NewsAndTVPopup::E_TAB_TYPE::KRVTV);
        Wait(1);
    }
    static engine::Ref<KrvTvList> List() { return engine::World::Get().FindFirst<KrvTvList>(); }
    static YoutubeVideoPlayer& Player() { return *engine::World::Get().FindFirst<YoutubeVideoPlayer>(); }
    // Rows count from 0, so with 20 videos the index 20 is the place after the last one, where the
    // button for more stands. The short wait lets the list build that row before it is pressed.
    void LoadMore() {
        List()->GetLoopList().MoveTo(List()->TvInfoListCount());
        Wait(0.2);
        Press("_btnMore");
        Wait(0.5);
    }
    // Asks the server's records rather than the page, so a number that was changed on the screen
    // alone doesn't count.
    int Likes(int32 video) {
        return int(sandbox::DiscussionOf(Sandbox(), sandbox::VideoKind::Tv, video).liked_by.size());
    }
};

TEST_F(VideosTest, ALatePageNeverJoinsAnotherList) {
    EXPECT_EQ(List()->TvInfoListCount(), 20);
    // The delay meets the request for more. The tag's own list is there after half a second, while
    // the page for the old list is still on its way.
    Scenario("web /tv late 2");
    List()->GetLoopList().MoveTo(20);
    Wait(0.2);
    Press("_btnMore");
    Press("tag_4");
    Wait(0.5);
    const int tagged = List()->TvInfoListCount();
    // Fewer than a full page, so that rows joining from the other list would show in the count.
    EXPECT_LT(tagged, 20);
    EXPECT_GT(tagged, 0);
    // Longer than the delay of 2 seconds: the late page has come by now and must have been
    // dropped.
    Wait(3);
    EXPECT_EQ(List()->TvInfoListCount(), tagged);
    // A second press takes the tag off and brings the whole list back.
    Press("tag_4");
    Wait(0.5);
    EXPECT_EQ(List()->TvInfoListCount(), 20);
}

TEST_F(VideosTest, APageThatFailedIsAskedForAgain) {
    Scenario("web /tv status 500");
    // The failed page adds no rows, but the button must remain. The next two loads lead from 20 to
    // 45, so nothing was skipped.
    LoadMore();
    EXPECT_EQ(List()->TvInfoListCount(), 20);
    LoadMore();
    LoadMore();
    EXPECT_EQ(List()->TvInfoListCount(), 45);
    EXPECT_FALSE(PopupManager::Instance()->IsShowLoadingUI());

    // Here the first page of a list fails. There are no rows to keep, and a button to retry takes
    // their place.
    Scenario("web /tv status 500");
    Press("tag_2");
    Wait(0.5);
    Press("_btnRetry");
    Wait(0.5);
    EXPECT_GT(List()->TvInfoListCount(), 0);
}

TEST_F(VideosTest, EachLeadsToItsPage) {
    Press("video_0/_playButton");
    const auto& browser = dynamic_cast<engine::ScriptedBrowser&>(engine::Platform<engine::Browser>());
    // Asserted, because the last element of an empty list must not be read.
    ASSERT_FALSE(browser.opened.empty());
    const std::string& address = browser.opened.back();
    sandbox::HttpRequest request{.method = "GET"};
    // Only the part from "/watch" on is handed to the sandbox, which answers directly without a
    // browser or a connection.
    request.SetTarget(address.substr(address.find("/watch")));
    EXPECT_NE(sandbox::Answer(Sandbox(), request, "").body.find("The final table of"), std::string::npos)
        << address;
}

TEST_F(VideosTest, APageHasTheTitleOfItsRowInEachLanguage) {
    Do("press video_0/open\nwait 1\nexpect in _videoTitle The final table of\npress _btnBack\nwait 1");
    Do("language KO");
    // The popups are closed and opened anew, so that the rows are asked for in the new language.
    PopupManager::Instance()->CloseAllPopup();
    Wait(1);
    ui::ShowNewsAndTVPopup(ui::enums::NewsAndTVPopup::E_TAB_TYPE::KRVTV);
    Do("wait 1\nexpect in video_0 선데이 스페셜\npress video_0/open");
    Do("wait 1\nexpect in _videoTitle 선데이 스페셜");
}

TEST_F(VideosTest, EachPressSendsOneLike) {
    Do("press video_0/open\nwait 1");
    // The like goes on, off and on again. A press that sent two would undo itself and leave the
    // number as it was.
    for (const int liked : {1, 0, 1}) {
        Press("counts/_likeToggle");
        Wait(0.3);
        EXPECT_EQ(Likes(1), liked);
    }
    Do("press _btnBack\nwait 1\npress video_0/_likeToggle\nwait 0.3");  // the row shows the same numbers now
    EXPECT_EQ(Likes(1), 0);
}

TEST_F(VideosTest, AFilmGoesOnWhereItWasLeft) {
    Do("press video_0/open\nwait 6\npress _btnBack\nwait 1");
    // The place is stored in seconds under the video's own name when the page closes. Of the 6
    // seconds some pass before the film runs, hence about 5.5.
    const double left = engine::StoredPreferences().GetFraction("video_final-table");
    EXPECT_NEAR(left, 5.5, 1);
    Do("press video_0/open\nwait 0.5");
    EXPECT_GT(Film().Time(), left);
    // A tap on the picture brings up the controls, and the pause button can be pressed after it.
    Do("press _tap\npress _btnPause");
    const double paused = Film().Time();
    Do("wait 1\npress _btnPlay");
    // The second of waiting must not have moved the film.
    EXPECT_NEAR(Film().Time(), paused, 0.1);
    // Closed while it pauses, the film keeps the place from before.
    Do("press _btnPause\npress _btnBack\nwait 1");
    EXPECT_EQ(engine::StoredPreferences().GetFraction("video_final-table"), left);
}

TEST_F(VideosTest, TheBarOfAFilmLeadsWhereItSays) {
    Do("press video_0/open\nwait 3\npress _tap\npress _btnPause\npress _btnFullScreen\nwait 0.3");
    // A press on the slider meets its middle, which is 10 in a film of 20 seconds. The film is
    // paused and stays there.
    Do("expect in _totalTime 00:00:20\npress _progress/_slider\npress _mute");
    EXPECT_NEAR(Film().Time(), 10, 0.5);
    Do("press _btnClose\nwait 0.3");
    EXPECT_FALSE(Film().Playing());
    EXPECT_EQ(static_cast<engine::ScriptedVideo&>(Film()).volume, 0) << "it was muted in full screen";

    // At its end the film waits. It goes on from wherever the bar is moved to, or else begins again.
    Film().Seek(19);
    Do("press _btnPlay\nwait 2\npress _progress/_slider\npress _btnPlay\nwait 0.5");
    EXPECT_NEAR(Film().Time(), 10.5, 0.5);
    // From 10.5 the film has 9.5 seconds left, and 12 are enough to reach the end. Play without
    // moving the bar starts from 0.
    Do("wait 12\nexpect in _currentTime 00:00:20\npress _btnPlay\nwait 0.5");
    EXPECT_NEAR(Film().Time(), 0.5, 0.5);

    // About 5.5 seconds have been played when the program is paused. Coming back must not start
    // the film by itself.
    Do("wait 5\npause\nresume\nwait 0.5\nexpect in _currentTime 00:00:05\nexpect widget _btnPlay");
    EXPECT_FALSE(Film().Playing());

    // Popups go for the player's turn at a table.
    Do("press _btnPlay\nwait 1");
    const double left = Film().Time();
    const auto film = PopupManager::Instance()->GetPopupController()->GetLastInstantiatePopup();
    // Standing aside pauses the film as well. It waits for the player's press afterwards and goes
    // on from its place, not from the start.
    film->StandAside(true);
    Wait(1);
    EXPECT_FALSE(Film().Playing());
    film->StandAside(false);
    Do("wait 1\npress _btnPlay\nwait 1");
    EXPECT_GT(Film().Time(), left);
}

TEST_F(VideosTest, WordsThatWerentTakenStay) {
    Do("press video_0/open\nwait 1\npress counts/_replyButton\ntype A hand to remember");
    // The failure meets the first press on send. The field keeps its words, so the second press
    // sends them without typing them again, and the field closes once they are taken.
    Scenario("web /tv status 500");
    Do("press _btnSendReply\nwait 0.5\npress _btnSendReply\nexpect in reply_0 A hand to remember");
    EXPECT_FALSE(Sees("_goInput"));

    // Nor does he lose what he hasn't sent yet, for a press beside the field or the back key.
    Do("press counts/_replyButton\ntype Half a thought\nswipe 360 1000 360 700\nwait 0.5");
    EXPECT_FALSE(Sees("_goInput"));
    Do("press counts/_replyButton\nexpect in _textInputField Half a thought");

    // The back key leaves the field, closes it, and then the page. Whoever is signed out leaves the page at
    // once.
    Do("key Escape\nkey Escape\nwait 0.5");
    EXPECT_FALSE(Sees("_goInput"));
    EXPECT_TRUE(Sees("reply_0"));
    Do("key Escape\nwait 1");
    EXPECT_FALSE(Sees("reply_0"));
    // The unsent words outlive the page itself, not just the field.
    Do("press video_0/open\nwait 1\npress counts/_replyButton\nexpect in _textInputField Half a thought");
    Do("key Escape\nkey Escape\nwait 0.5\npress _tap\npress _btnFullScreen\nwait 0.5");
    // Closed while the film fills the screen, the popups must take the player with them.
    PopupManager::Instance()->CloseAllPopup();
    Wait(1);
    EXPECT_FALSE(engine::World::Get().FindFirst<YoutubeVideoPlayer>());
}

TEST_F(VideosTest, AFilmThatDoesntComeSaysSo) {
    // The films of these two videos can't be had, so trying again fails again. The page must still
    // close and leave no loading sign behind.
    for (const int missing : {5, 6}) {
        List()->Open(missing);
        EXPECT_TRUE(Until([&] { return Sees("_goFailed"); }, 10)) << missing;
        Do("press btn_again\nwait 1");
        EXPECT_TRUE(Sees("_goFailed"));
        Do("press _btnBack\nwait 1");
        EXPECT_FALSE(PopupManager::Instance()->IsShowLoadingUI());
    }
    // Nobody answers at all, and then somebody does.
    Scenario("web /videos/final-table/streams late 40");
    Do("press video_0/open\nwait 1");
    EXPECT_FALSE(Sees("_goFailed"));
    EXPECT_TRUE(Until([&] { return Sees("_goFailed"); }, 20));
    Do("press btn_again\nwait 1");
    EXPECT_FALSE(Sees("_goFailed"));
    EXPECT_TRUE(Film().Playing());
}

TEST_F(VideosTest, AFilmThatStallsSaysSo) {
    Do("press video_0/open\nwait 1");
    auto& film = dynamic_cast<engine::ScriptedVideo&>(Film());
    film.stalls = true;
    // A stall is borne for 8 seconds and reported within 3 more. The place is read while the film
    // stands still, to compare with where it goes on.
    Wait(8);
    EXPECT_FALSE(Sees("_goFailed"));
    const double place = Film().Time();
    EXPECT_TRUE(Until([&] { return Sees("_goFailed"); }, 3));
    film.stalls = false;
    Do("press btn_again\nwait 1\npress _tap\npress _btnFullScreen\nwait 0.5\nkey Escape\nwait 0.5");
    EXPECT_TRUE(Sees("_btnBack"));  // only the full screen is gone
    EXPECT_TRUE(Film().Playing());
    EXPECT_GT(Film().Time(), place) << "it goes on where it was";
}

TEST_F(VideosTest, ALinkToLessonsShowsThem) {
    // The other tab replaces the one that the fixture opened, so the list of videos must be gone.
    ui::ShowNewsAndTVPopup(ui::enums::NewsAndTVPopup::E_TAB_TYPE::TUTORIAL);
    Wait(1);
    EXPECT_TRUE(engine::World::Get().FindFirst<KrvTutorialList>());
    EXPECT_FALSE(List());
    Do("press video_0/open\nwait 1\nexpect text Your first hand of hold'em");
}

TEST_F(VideosTest, AFinalTableKeepsToItsHands) {
    Do("press tv_finals\nwait 1\npress final_0\nwait 1\npress _btnPlay\nwait 1");
    // The next hand can't be loaded, so the first press ends without a loading sign and without
    // moving on. The second press then reaches hand 2, where pressing next changes nothing.
    Scenario("web /tv status 500");
    Do("press _btnNext\nwait 1");
    EXPECT_FALSE(PopupManager::Instance()->IsShowLoadingUI());
    Do("press _btnNext\nwait 1\nexpect text Hand 2 of 2\ntry _btnNext\nwait 0.5\nexpect text Hand 2 of 2");
    // Two presses lead to X3, and the third goes round to X1.
    Do("press _speedButton\npress _speedButton\nexpect text X3\npress _speedButton\nexpect text X1");
    Do("press _btnPrevious\nwait 1\nexpect text Hand 1 of 2\npress _playCloseButton\nexpect widget _btnPlay");
}

}  // namespace
}  // namespace tv
